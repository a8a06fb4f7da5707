// Instances of scene objects that are given back and used again instead of being destroyed.
#pragma once

#include <string>
#include <variant>
#include <vector>

#include "framework/events/dispatcher_mono.h"
#include "framework/pool/base_pool.h"

// An instance that lies unused for over 60 s is destroyed. A model without instances in use is
// released 60 s after its last use; its owner then hears of it and can drop what it was made from.
// Misuse raises std::logic_error.
class ccResourceManager : public FLEventDispatcherMono {
 public:
  static ccResourceManager& GetInstance();

  // The model is a template of the assets, or an object, which is taken over and hidden.
  void f_RegResource(const std::string& strModelName, std::string templatePath,
                     ccCallback CallbackRecycle = {}, Arg data = {});
  void f_RegResource(const std::string& strModelName, Handle<Node> object,
                     ccCallback CallbackRecycle = {}, Arg data = {});
  void f_UnRegResource(const std::string& strModelName);
  bool f_CheckIsHave(const std::string& strModelName) const;

  // An active instance. Whoever asks puts it below an object of theirs; one that is still without a
  // place at the next sweep counts as lost.
  Handle<Node> f_Instantiate(const std::string& strModelName);
  void f_UnInstantiate(Handle<Node> Obj);

  void f_ClearCatch();  // destroys all instances
  void f_Clear();       // and forgets the models

  void onCreate() override;

 private:
  struct FreeInstance {
    Handle<Node> object;
    double givenBackAt;
  };
  struct Model : BasePoolDT<std::string> {
    std::variant<std::string, Handle<Node>> origin;
    double lastUse = 0;
    std::vector<FreeInstance> free;
    std::vector<Handle<Node>> inUse;
    ccCallback recycled;
    Arg data;

    void destroyInstances();
  };

  void add(const std::string& name, std::variant<std::string, Handle<Node>> origin,
           ccCallback recycled, Arg data);
  Handle<Node> make(const Model& model) const;
  void release(const std::shared_ptr<Model>& model);
  void sweep();
  bool destroyOldInstance();
  bool isUnused(Model& model) const;
  double now() const;
  bool isLongAgo(double time) const;

  ccBasePool<Model> models_{"ccResourceManager"};
};
