// One land: the player conquers it, sends a hero there, follows what befalls him, and collects what
// he brings. On a friend's land he can calm a riot.
#pragma once

#include "cards/hero_look.h"
#include "challenges/patrol/patrol_pool.h"
#include "ui/window_page.h"

struct PatrolLandPageParam {
  static constexpr const char* kPage = "PatrolLandPage";
  PatrolPool::Ref patrol = {};
  int landId = 0;
};

// What can be seen and done depends on how far the land is.
class PatrolLandPanel : public SubPanelBase {
 public:
  void f_Show(const PatrolLandPageParam& land);
  void f_Renew() override { f_Refresh(); }
  // The server has told something, also that it refuses.
  virtual void f_Refresh() {}
  virtual void f_UpdateTime() {}

 protected:
  virtual void f_Start() = 0;

  const PatrolPoolDT& patrol() const { return *land_.patrol; }
  PatrolLandNode& land() const { return *land_.patrol->f_GetPatrolLandNode(land_.landId); }
  Handle<Node> object(std::string_view name) const { return mParentUI->f_GetObject(name); }
  template <class T>
  Handle<T> object(std::string_view name) const {
    return mParentUI->f_GetObject<T>(name);
  }
  void f_Write(std::string_view label, const std::string& text) const;
  void f_SetRole(const HeroLook& look) const;

 private:
  PatrolLandPageParam land_;
};

class PatrolLandPage : public WindowPage {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_CLOSE(const Arg& data) override;
  void f_Update() override;
  void UpdateGUI() override;

 private:
  std::shared_ptr<PatrolLandPageParam> param_;
  Handle<PatrolLandPanel> panel_;
};
