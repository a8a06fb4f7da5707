// What happens before anyone can log in, step by step: version text, tables, assets.
#pragma once

#include <memory>
#include <string>

#include "boot/update/download_manager.h"
#include "framework/machine/machine_manager.h"
#include "services/resource_list.h"

struct EM_ResManagerStatic {
  enum : int {
    Loop,
    Ver,
    LoadSC = 3,
    DispSC,
    Login,
    UpdateRes,
    UpdateResForServer = 8,
    DownNewApk
  };
};

// A request that is made again, after ever longer pauses, until it brings something useful. Each
// failure tells the player, by MessageDef::GAMEMESSAGEBOX.
class ResManagerState_Fetch : public ccMachineStateBase {
 public:
  using ccMachineStateBase::ccMachineStateBase;
  ~ResManagerState_Fetch() override;
  void f_Execute() override;

 protected:
  virtual std::string url() const = 0;
  // False when it is of no use.
  virtual bool accept(const HttpResult& result) = 0;

 private:
  std::shared_ptr<HttpRequest> request_;
  Pause pause_;
};

// Asks what is the newest of everything.
class ResManagerState_Ver : public ResManagerState_Fetch {
 public:
  ResManagerState_Ver() : ResManagerState_Fetch(EM_ResManagerStatic::Ver) {}
  const std::string& tableVersion() const { return tableVersion_; }
  const std::string& f_GetResourceMD5() const { return resourceMd5_; }  // of the asset list

 private:
  std::string url() const override;
  bool accept(const HttpResult& result) override;

  std::string tableVersion_, resourceMd5_;
};

// Gets hold of the table file: the one of the last time, or with the data true a new one.
class ResManagerState_LoadSC : public ResManagerState_Fetch {
 public:
  ResManagerState_LoadSC() : ResManagerState_Fetch(EM_ResManagerStatic::LoadSC) {}
  void f_Enter(const Arg& update) override;

 private:
  std::string url() const override;
  bool accept(const HttpResult& result) override;
};

// A table file, on its way into the tables.
struct TableFile {
  std::vector<uint8_t> content;
  bool isNew = false;
};

// Fills the tables. Only a file that does so takes the place of the last one.
class ResManagerState_DispSC : public ccMachineStateBase {
 public:
  ResManagerState_DispSC() : ccMachineStateBase(EM_ResManagerStatic::DispSC) {}
  void f_Enter(const Arg& file) override;
};

// Sees whether there is another asset list, or something of the last one is missing here.
class ResManagerState_UpdateRes : public ccMachineStateBase {
 public:
  ResManagerState_UpdateRes() : ccMachineStateBase(EM_ResManagerStatic::UpdateRes) {}
  void f_Enter(const Arg& data) override;
  void f_Execute() override { downloads_.f_Update(); }

 private:
  bool isUpToDate() const;
  void onList();

  DownloadManager downloads_;
};

// Fetches all assets of the new list that are missing or old, then keeps the list.
class ResManagerState_UpdateResForServer : public ccMachineStateBase {
 public:
  ResManagerState_UpdateResForServer()
      : ccMachineStateBase(EM_ResManagerStatic::UpdateResForServer) {}
  void f_Enter(const Arg& list) override;
  void f_Execute() override { downloads_.f_Update(); }

 private:
  void onFile(const Arg& row);
  void onAll();

  std::shared_ptr<const ResourceSC> list_;
  int left_ = 0, total_ = 0;
  static constexpr std::size_t kMostBytes = std::size_t{64} << 20;  // of an asset
  DownloadManager downloads_{kMostBytes};
};

// A newer client is out: its page takes over, and nothing else happens.
class ResManagerState_DownNewApk : public ccMachineStateBase {
 public:
  ResManagerState_DownNewApk() : ccMachineStateBase(EM_ResManagerStatic::DownNewApk) {}
  void f_Enter(const Arg& data) override;
};
