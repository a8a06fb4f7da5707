/*
 * Leads the start of the client through a chain of machine states, each of which names the next
 * one and its data with f_SetComplete. The version text comes first, then the table file is found
 * and loaded, then either the page for a new client opens or the assets are compared, fetched if
 * need be, and the login follows. Later states read the table version and the digest of the asset
 * list back from the Ver state, so that one must have accepted an answer before them. The settings
 * get a version or list digest only after its file is in place, so a start that was broken off is
 * made good by the next.
 */
#include "boot/update/load_states.h"

#include "engine/app/app.h"
#include "engine/service/files.h"
#include "engine/ui/label.h"
#include "framework/game/events.h"
#include "framework/game/glo_data.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/math.h"
#include "framework/util/message_box.h"
#include "framework/util/parse.h"
#include "net/messages/result_codes.h"
#include "services/resource_manager.h"
#include "tables/base/sc_pool.h"
#include "tables/game/server_infor.h"

namespace {

constexpr std::size_t kShortestAnswer = 4;
// Goes along with the version text too, since both kinds of request are made in f_Execute.
constexpr std::size_t kMostBytes = std::size_t{16} << 20;  // of a table file, which is packed
constexpr const char* kTableVersionKey = "Ver";
constexpr const char* kAssetDigestKey = "ResMD5";
constexpr const char* kAssetList = "Resource.csv";

Settings& settings() {
  return App::get().settings();
}

std::filesystem::path tableFile() {
  return ResourceTools::f_GetLocalMainPath() / "ccData.xlscc";
}

std::filesystem::path assetList() {
  return ResourceTools::f_GetLocalMainPath() / kAssetList;
}

// Takes the place of the other one when all its files are here.
std::filesystem::path freshAssetList() {
  return ResourceTools::f_GetLocalMainPath() / "Resource.csvtmp";
}

// Changes no state, so the machine stays where it is and the caller's next f_Execute can try
// again.
void reportFailure(const std::string& what) {
  MessageBox::DEBUG("網路錯誤 {0}", what);
  gameEvents().f_Broadcast(MessageDef::GAMEMESSAGEBOX, OR_Error_WIFIConnectTimeOut);
}

// The cast relies on the state registered under Ver being a ResManagerState_Ver. The reference
// points into that state and is good only while it lives.
const ResManagerState_Ver& newest(const ccMachineStateBase& state) {
  return static_cast<const ResManagerState_Ver&>(
      *state.f_GetOtherStateBase(EM_ResManagerStatic::Ver));
}

// What the last update left, with what the package brings.
std::shared_ptr<const ResourceSC> knownAssets() {
  auto known = std::make_shared<ResourceSC>();
  if (const auto list = files::readText(assetList())) known->f_LoadSCForData(*list);
  // The package's list counts under the same condition under which isOutOfDate falls back on
  // packed digests.
  if (gloData().glo_iPackType != 0)
    if (const auto list = files::readText(ResourceTools::f_GetStreamingMainPath() / kAssetList))
      known->f_LoadSCForData(*list);
  return known;
}

}  // namespace

// --- Requests ---

ResManagerState_Fetch::~ResManagerState_Fetch() {
  if (request_) request_->cancel();
}

// Works by polling: one call starts the request, later ones ask whether it is done, so there is at
// most one under way.
void ResManagerState_Fetch::f_Execute() {
  if (!request_) {
    // No pause begins here, so once the network is back only a pause from an earlier answer can
    // hold the request up.
    if (App::get().device().network() == Network::None) return reportFailure("没有网络");
    if (pause_.isOver()) request_ = App::get().http().get(url(), {}, {.mostBytes = kMostBytes});
  } else if (request_->done()) {
    pause_.begin();  // whoever comes back has not got anywhere with it
    // Emptying request_ lets a later call ask anew. The result is a copy of its own, because the
    // request may be gone at the end of this line.
    const HttpResult result = std::exchange(request_, nullptr)->result();
    // The order matters: accept sees only answers that arrived well and have at least four bytes.
    if (!result.ok())
      reportFailure(result.error);
    else if (result.body.size() < kShortestAnswer || !accept(result))
      reportFailure("内容无效");
  }
}

// --- Version text: "tables-x-x-x-assets:servers:collect logs:every so many seconds:client" ---

std::string ResManagerState_Ver::url() const {
  return gloData().glo_strLoadVer();
}

bool ResManagerState_Ver::accept(const HttpResult& result) {
  enum Field : std::size_t { Versions, Servers, CollectLogs, LogSeconds, Client, Count };
  constexpr std::size_t kAssetPart = 4;
  const auto fields = ccMath::f_String2ArrayString(result.text(), ":");
  // Everything that can make the text useless is checked before anything is stored, so a refused
  // answer leaves the old values alone.
  const auto client = fields.size() < Count ? std::nullopt : parseNumber<int>(fields[Client]);
  if (!client) return false;

  // From "12-0-0-0-ab" come table version "12" and asset digest "ab". With fewer than five parts
  // the digest is empty.
  const auto versions = ccMath::f_String2ArrayString(fields[Versions], "-");
  tableVersion_ = versions.front();
  resourceMd5_ = versions.size() > kAssetPart ? versions[kAssetPart] : "";
  tables().m_ServerInforSC.clear();
  tables().m_ServerInforSC.f_LoadSCForData(fields[Servers]);

  GloData& data = gloData();
  data.glo_iAutoUpdateLog = ccMath::atoi(fields[CollectLogs]);
  data.glo_iAutoUpdateLogTime = ccMath::atoi(fields[LogSeconds]);
  // Any number other than the client's own counts, a lower one too.
  data.glo_iHaveNewApk = *client == data.glo_iVer ? 0 : 1;
  MessageBox::DEBUG("当前版本 {0}-{1}", data.glo_iVer, *client);
  uiEvents().f_Broadcast(MessageDef::START_LOG);
  // The data is true when the stored version differs, which makes LoadSC skip the local file.
  f_SetComplete(EM_ResManagerStatic::LoadSC, settings().getText(kTableVersionKey) != tableVersion_);
  return true;
}

// --- Tables ---

void ResManagerState_LoadSC::f_Enter(const Arg& update) {
  // With true, or when the local file can't be read, nothing is completed here, and f_Execute goes
  // on to download it.
  if (update.toBool()) return;
  if (auto content = files::read(tableFile()))
    f_SetComplete(EM_ResManagerStatic::DispSC,
                  std::make_shared<TableFile>(TableFile{std::move(*content), false}));
}

std::string ResManagerState_LoadSC::url() const {
  return gloData().glo_strLoadAllSC() + "ccData_A.bytes";
}

// Takes any content, since only DispSC finds out whether it loads. True there means that the file
// still has to be written.
bool ResManagerState_LoadSC::accept(const HttpResult& result) {
  f_SetComplete(EM_ResManagerStatic::DispSC,
                std::make_shared<TableFile>(TableFile{result.body, true}));
  return true;
}

void ResManagerState_DispSC::f_Enter(const Arg& file) {
  const auto tableData = file.object<TableFile>();
  try {
    tables().f_LoadSC(tableData->content);
  } catch (const std::exception& error) {
    reportFailure(formatted("脚本文件损坏 {0}", error.what()));
    // True keeps LoadSC from reading the same broken file again. Its pause has already begun if
    // the file was downloaded.
    return f_SetComplete(EM_ResManagerStatic::LoadSC, true);
  }
  // Comes after loading, so a broken file never replaces the last one. If writing fails, the old
  // version stays in the settings and the next start downloads again.
  if (tableData->isNew && files::write(tableFile(), tableData->content)) {
    settings().set(kTableVersionKey, newest(*this).tableVersion());
    MessageBox::DEBUG("更新脚本版本为：{0}", newest(*this).tableVersion());
  }
  f_SetComplete(gloData().glo_iHaveNewApk == 1 ? EM_ResManagerStatic::DownNewApk
                                               : EM_ResManagerStatic::UpdateRes);
}

// --- Assets ---

void ResManagerState_UpdateRes::f_Enter(const Arg& /*data*/) {
  DownloadManager::f_RemoveParts(ResourceTools::f_GetLocalMainPath());
  // Has to come before isUpToDate, which reads this list back from resources().
  resources().m_ResourceSC(knownAssets());
  if (isUpToDate()) {
    MessageBox::DEBUG("当前平台不需要更新资源列表");
    return f_SetComplete(EM_ResManagerStatic::Login);
  }
  MessageBox::DEBUG("当前平台需要更新资源列表");
  ccUIManage::f_Close("ShowLogoPage");
  ccUIManage::f_Open("ResLoadPage", true);
  downloads_.f_RegDownload(ResourceTools::f_GetServerMainPath() + "/" + kAssetList,
                           freshAssetList(), {this, &ResManagerState_UpdateRes::onList}, {},
                           newest(*this).f_GetResourceMD5());
}

bool ResManagerState_UpdateRes::isUpToDate() const {
  const std::string& digest = newest(*this).f_GetResourceMD5();
  const ResourceSC& known = resources().m_ResourceSC();
  // Comparing the list with itself leaves just the assets whose stored digest is wrong or whose
  // file is missing. A packed asset with nothing stored matches its own row.
  return settings().getText(kAssetDigestKey) == digest && hasDigest(assetList(), digest) &&
         ResourceTools::f_GetNeedUpdateFileList(known, known).empty();
}

void ResManagerState_UpdateRes::onList() {
  const auto list = std::make_shared<ResourceSC>();
  list->f_LoadSCForData(files::readText(freshAssetList()).value_or(""));
  f_SetComplete(EM_ResManagerStatic::UpdateResForServer, list);
}

void ResManagerState_UpdateResForServer::f_Enter(const Arg& list) {
  // The rows handed to the downloads are plain pointers into this list, so it must be held until
  // the last onFile.
  list_ = list.object<ResourceSC>();
  const auto needed = ResourceTools::f_GetNeedUpdateFileList(*list_, resources().m_ResourceSC());
  left_ = total_ = static_cast<int>(needed.size());
  MessageBox::DEBUG("准备更新资源.{0}", total_);
  if (needed.empty()) return onAll();
  downloads_.f_RegCompleteCallBack({this, &ResManagerState_UpdateResForServer::onAll});
  for (const ResourceDT* row : needed)
    downloads_.f_RegDownload(ResourceTools::f_GetServerMainPath() + "/" + row->strPath,
                             ResourceTools::f_GetLocalMainPath() / std::string(row->strPath),
                             {this, &ResManagerState_UpdateResForServer::onFile}, row, row->Md5);
}

void ResManagerState_UpdateResForServer::onFile(const Arg& row) {
  // Saved for each file, so that after a break the next start fetches only the rest.
  ResourceTools::f_SaveDownLoadSucResource(*row.row<ResourceDT>());
  --left_;
  // After three files of ten this sends "7;10".
  uiEvents().f_Broadcast(UIMessageDef::UI_RESOURCELOADPROGRESS,
                         formatted("{0};{1}", left_, total_));
}

void ResManagerState_UpdateResForServer::onAll() {
  std::error_code error;
  std::filesystem::rename(freshAssetList(), assetList(), error);
  // If the rename failed, the old digest stays, and the next start fetches the list again. The
  // login goes ahead either way.
  if (!error) settings().set(kAssetDigestKey, newest(*this).f_GetResourceMD5());
  resources().m_ResourceSC(list_);
  f_SetComplete(EM_ResManagerStatic::Login);
}

// --- A newer client ---

void ResManagerState_DownNewApk::f_Enter(const Arg& /*data*/) {
  for (const char* page : {"ShowLogoPage", "ResLoadPage"}) ccUIManage::f_Close(page);
  // No next state is set, so the chain ends here without a login.
  ccUIManage::f_Open("DownLoadNewApk");
}
