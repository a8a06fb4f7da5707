/*
 * Shows up to two recent servers and a list of those from shownServers, and turns a tap on one of
 * them into the choice for the next login. Both kinds of item pass through showServer, which ties
 * the table row to the click. The click selects the server, closes the page and broadcasts the row
 * to whoever shows the name. The recent servers are read from serverChoice and are null until
 * selectServerOfLastTime has found them.
 */
#include "boot/login/select_server_page.h"

#include <algorithm>

#include "boot/login/servers.h"
#include "engine/ui/grid.h"
#include "framework/game/events.h"
#include "ui/ui_tool.h"

// The state equals at most one of the five, so at most one mark is lit.
void SelectServerItem::f_SetData(EM_ServerState state, const std::string& name) {
  labelSerName->text(name);
  objNew->active(state == EM_ServerState::New);
  objHot->active(state == EM_ServerState::Hot);
  objMaintain->active(state == EM_ServerState::Maintain);
  objUnhindered->active(state == EM_ServerState::Unhindered);
  objPreheat->active(state == EM_ServerState::Preheat);
}

void SelectServerPage::f_CustomAwake() {
  f_CloseBy({"BtnBlack"});
}

void SelectServerPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  InitNearServInfoData();
  InitListServerInfoData();
}

void SelectServerPage::InitNearServInfoData() {
  const ServerChoice& choice = serverChoice();
  const std::pair<const char*, const ServerInforDT*> recent[] = {
      {"NearServerItem1", choice.mNearSelectServer1},
      {"NearServerItem2", choice.mNearSelectServer2}};
  for (const auto& [item, server] : recent) {
    f_GetObject(item)->active(server);
    if (server) showServer(*f_GetObject(item), *server);
  }
  f_GetObject<Grid>("ItemGrid")->layOut();
  f_GetObject("LabelNoRecent")->active(!choice.mNearSelectServer1 && !choice.mNearSelectServer2);
}

void SelectServerPage::InitListServerInfoData() {
  constexpr int kLineHeight = 110, kInLine = 2, kItemWidth = 600, kLines = 7, kShownAtOnce = 8;
  const std::vector<const ServerInforDT*> servers = shownServers();
  const auto last = std::ranges::find(servers, serverChoice().mNearSelectServer1);
  // The list opens at the most recent server; if that is not listed, at the last one. With 12
  // servers and no recent one this is index 11.
  const int start =
      static_cast<int>(last == servers.end() ? servers.size() - 1 : last - servers.begin());
  list_.f_Show(
      kLineHeight, kInLine, kItemWidth, kLines, f_GetObject("ItemRoot"), f_GetObject("ServerItem"),
      servers,
      {this, [this](Node& item, const ServerInforDT* server) { showServer(item, *server); }});
  list_.f_ResetView();
  list_.f_ViewGotoRealIdx(start, kShownAtOnce);
}

void SelectServerPage::showServer(Node& item, const ServerInforDT& server) {
  item.get<SelectServerItem>()->f_SetData(f_GetServerState(server), server.szName);
  // The address of the row is handed on, so the row must outlive the item.
  f_RegClickEvent(&item, this, &SelectServerPage::OnServerItemClick, &server);
}

void SelectServerPage::OnServerItemClick(Node&, const Arg& row) {
  const ServerInforDT& server = *row.row<ServerInforDT>();
  // A preheated server is listed but cannot be chosen: the page stays open and the old choice
  // stands.
  if (f_GetServerState(server) == EM_ServerState::Preheat)
    return UITool::Ui_Trip("该服务器即将开启，敬请期待");
  // Selected before the broadcast, so that listeners already find the new choice.
  selectServer(server);
  UI_CLOSE();
  uiEvents().f_Broadcast(UIMessageDef::UI_LOGINSERVERNAME, &server);
}
