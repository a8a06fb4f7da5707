/*
 * Decides which rows of the server table a player sees, what state each is in, and where the next
 * login goes. shownServers filters the table; selectServerOfLastTime narrows the result further
 * and looks up the two ids in the local data. A choice passes through selectServer, which copies
 * the address into gloData and the id and name into the session. rememberServer takes the id from
 * that session, so a server has to be selected before it is remembered.
 */
#include "boot/login/servers.h"

#include <algorithm>

#include "engine/app/app.h"
#include "framework/game/glo_data.h"
#include "framework/game/session.h"
#include "framework/util/math.h"
#include "services/sdk/sdk_component.h"
#include "tables/base/sc_pool.h"
#include "tables/prefs/local_data_manager.h"
#include "tables/util/common_tools.h"

namespace {

constexpr int64_t kNewFor = 2 * 24 * 60 * 60;  // seconds after the opening

// Whole entries are compared: with the list "a;bc" the channel "bc" is locked and "b" is not.
bool isLocked(const ServerInforDT& row, const std::string& channel) {
  return std::ranges::count(ccMath::f_String2ArrayString(row.szLockChanel, ";"), channel) > 0;
}

// A row without an opening time counts as open.
bool hasOpened(const ServerInforDT& row) {
  return row.szAutoOpenTime.empty() || CommonTools::f_CheckServerTimeOpen(row.szAutoOpenTime);
}

bool isPreheated(const ServerInforDT* row) {
  return row->iServState == static_cast<int>(EM_ServerState::Preheat);
}

// Null when nothing is saved, and also when the saved server is not among the given ones, so a
// server that players may not enter is not offered as recent.
const ServerInforDT* serverOf(LocalDataType dataType,
                              const std::vector<const ServerInforDT*>& servers) {
  if (!LocalDataManager::f_HasLocalData(dataType)) return nullptr;
  const auto id = LocalDataManager::f_GetLocalData<std::string>(dataType);
  const auto found = std::ranges::find_if(
      servers, [&](const ServerInforDT* row) { return std::to_string(row->iServerId) == id; });
  return found == servers.end() ? nullptr : *found;
}

}  // namespace

ServerChoice& serverChoice() {
  return App::get().single<ServerChoice>();
}

EM_ServerState f_GetServerState(const ServerInforDT& row) {
  const auto listed = static_cast<EM_ServerState>(row.iServState);
  // Only New and Hot depend on the clock; the other states are passed on as the table has them.
  if (listed != EM_ServerState::New && listed != EM_ServerState::Hot) return listed;
  if (row.szAutoOpenTime.empty()) return EM_ServerState::Hot;
  const int64_t opened =
      ccMath::DateTime2time_t(CommonTools::f_GetDateTimeByTimeStr2(row.szAutoOpenTime));
  // The limit itself still counts as new: opened at second 1000000, a server is New up to 1172800
  // and Hot from 1172801.
  return App::get().clock().utcSeconds() <= opened + kNewFor ? EM_ServerState::New
                                                             : EM_ServerState::Hot;
}

std::vector<const ServerInforDT*> shownServers() {
  const std::string channel = storeSDK().f_GetSdkChannelType();
  std::vector<const ServerInforDT*> shown;
  std::ranges::copy_if(tables().m_ServerInforSC.f_GetAll(), std::back_inserter(shown),
                       [&](const ServerInforDT* row) {
                         return !isLocked(*row, channel) && hasOpened(*row) &&
                                row->iServState != static_cast<int>(EM_ServerState::UnOpen);
                       });
  return shown;
}

void selectServer(const ServerInforDT& row) {
  serverChoice().selectServerDT = &row;
  gloData().glo_strSvrIP = row.szIP;
  gloData().glo_iSvrPort = row.iPort;
  session().m_iServerId = row.iServerId;
  session().m_strServerName = row.szName;
}

void selectServerOfLastTime() {
  std::vector<const ServerInforDT*> open = shownServers();
  // Players cannot enter a preheated server yet, so it must not be selected for them.
  std::erase_if(open, isPreheated);
  ServerChoice& choice = serverChoice();
  // Stays null if no server is open; SwichAccountPage tests for that before it logs in.
  choice.selectServerDT = nullptr;
  choice.mNearSelectServer1 = serverOf(LocalDataType::String_ServerID, open);
  choice.mNearSelectServer2 = serverOf(LocalDataType::String_ServerID2, open);
  if (choice.mNearSelectServer1)
    selectServer(*choice.mNearSelectServer1);
  else if (!open.empty())
    selectServer(*open.back());
}

void rememberServer() {
  using enum LocalDataType;
  const std::string current = std::to_string(session().m_iServerId);
  const auto last =
      LocalDataManager::f_GetLocalDataIfNotExitSetData<std::string>(String_ServerID, current);
  // The same server again must not fill both places. With 5 and 3 saved, a login to 7 leaves 7 and
  // 5, and a login to 5 changes nothing.
  if (last == current) return;
  LocalDataManager::f_SetLocalData(String_ServerID2, last);
  LocalDataManager::f_SetLocalData(String_ServerID, current);
}
