/*
 * Keeps what the server tells about the cross-server battle and sends the player's requests for
 * it. Requests go out through ask; the data come back as separate messages, whose handlers fill
 * the fields that the pages read. f_Init has to build the ranking lists before onRanks can fill
 * them, and RegSocketMessage has to run before messages can arrive here. A fight runs from
 * f_MatchBattle, which clears the last one, over onEnemy to onResult.
 */
#include "pvp/crossserver/cross_server_battle_pool.h"

#include "framework/game/events.h"
#include "framework/util/message_box.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/privileges.h"
#include "playerdata/user_data_unit.h"
#include "pvp/servers.h"
#include "tables/base/sc_pool.h"
#include "tables/game/game_param.h"

namespace {

GameSocket& game() {
  return GameSocket::GetInstance();
}

// Who is in none yet belongs to the first one.
template <class Row>
const Row& rowOf(const TableOf<Row>& table, int id) {
  // Static, because the caller gets a reference. It stands in when the table lacks row 1 as well.
  static const Row none;
  const Row* row = table.f_GetSC(id);
  if (!row) row = table.f_GetSC(1);
  return row ? *row : none;
}

std::shared_ptr<CrossServerBattleRankPoolDT> rankOf(const CMsg_SC_CrossRankNode& node) {
  const CrossServerBattleTitleDT* title =
      tables().m_CrossServerBattleTitleSC.f_GetSC(node.uRankTitle);
  auto rank = std::make_shared<CrossServerBattleRankPoolDT>();
  rank->m_Rank = node.uRankIdx;
  rank->m_TitleName = title ? std::string(title->szName) : "";
  rank->m_ServerName = f_GetServerName(node.uServerId);
  rank->m_PlayerName = node.szRoleName;
  rank->m_PlayerPower = node.uPower;
  return rank;
}

}  // namespace

void CrossServerBattlePool::f_Init() {
  for (const CrossServerBattleZoneDT* zone : tables().m_CrossServerBattleZoneSC.f_GetAll()) {
    const auto askForPage = [id = zone->iId](int page, SocketCallbackDT answer) {
      ask(SocketCommand::CS_CrossRank, std::move(answer), static_cast<int16_t>(id),
          static_cast<uint8_t>(page));
    };
    ranks_.try_emplace(zone->iId, PageRule{.isFresh = PageRule::forToday(), .pages = 10},
                       askForPage);
  }
  gameEvents().f_AddListener(MessageDef::TheNextDay, {this, &CrossServerBattlePool::onNextDay});
}

void CrossServerBattlePool::RegSocketMessage() {
  using Pool = CrossServerBattlePool;
  game().f_RegMessage(SocketCommand::SC_CrossBattleInfor, this, &Pool::onInfo);
  game().f_RegMessage(SocketCommand::SC_CrossBattlePlayer, this, &Pool::onEnemy);
  game().f_RegMessage(SocketCommand::SC_CrossBattleResult, this, &Pool::onResult);
  game().f_RegMessage(SocketCommand::SC_CrossRank, this, &Pool::onRanks);
  game().f_RegMessage(SocketCommand::SC_CrossRankSelf, this, &Pool::onOwnRank);
}

// --- The player ---

int CrossServerBattlePool::BattleBuyTimesLimit() const {
  return GetTimesByVip(EM_VipPrivilege::CrossServerFights, pools().m_UserData->m_iVipLv());
}

int CrossServerBattlePool::BuyTimesSyceeParam() {
  constexpr int kUsual = 10;
  const GameParamDT* row =
      tables().m_GameParamSC.f_GetSC(static_cast<int>(EM_NeedLevel::CrossServerBattle));
  return row ? row->iParam3 : kUsual;
}

const CrossServerBattleZoneDT& CrossServerBattlePool::ZoneTemplate() const {
  return rowOf(tables().m_CrossServerBattleZoneSC, info_.iZone);
}

const CrossServerBattleTitleDT& CrossServerBattlePool::TitleTemplate() const {
  return rowOf(tables().m_CrossServerBattleTitleSC, info_.iCrossLv);
}

void CrossServerBattlePool::onInfo(const CMsg_SC_CrossBattleInfor& info) {
  // Stored before the broadcast, so that listeners already read the new values.
  info_ = info;
  uiEvents().f_Broadcast(UIMessageDef::UI_CrossServerBattle_TimesUpdate, BattleBuyTimes());
}

// Whoever is there at midnight has his fights again, and buys more at the first price.
void CrossServerBattlePool::onNextDay() {
  // A zone of 0 is the state before any info has named one; then nothing is asked for here.
  const bool isKnown = info_.iZone != 0;
  if (isKnown) f_CrossServerBattleInit({});
}

void CrossServerBattlePool::f_CrossServerBattleInit(SocketCallbackDT callbacks) {
  loaded_.f_Load(std::move(callbacks), [](SocketCallbackDT answer) {
    ask(SocketCommand::CS_CrossBattleInfor, std::move(answer));
  });
}

void CrossServerBattlePool::f_BuyTimes(int count, SocketCallbackDT callbacks) {
  // The count travels as one byte, so it has to be within 0 to 255.
  ask(SocketCommand::CS_CrossBattleBuyTims, std::move(callbacks), static_cast<uint8_t>(count));
}

// --- Fights ---

void CrossServerBattlePool::f_MatchBattle(SocketCallbackDT callbacks) {
  const CrossServerBattleZoneDT& zone = ZoneTemplate();
  // The page takes an empty enemy_ for nobody found, and IsFinish takes an empty result_ for a
  // fight still open, so both are cleared before asking.
  enemy_.reset();
  result_.reset();
  // Reckoned now, because onInfo may change streak and zone before the result is shown. With 20
  // for a win, 5 a streak step and a streak of 3, a win brings 20 + 5 * 3 = 35.
  winScore_ = zone.iWinAward + zone.iWinSteakAward * Winstreak();
  loseScore_ = zone.iLoseAward;
  ask(SocketCommand::CS_CrossBattle, std::move(callbacks));
}

void CrossServerBattlePool::onEnemy(const CMsg_SC_CrossBattlePlayer& enemy) {
  // Stands in for a card id of 0, so that the page still has an id to draw the opponent by.
  constexpr int kUnknown = 1000;
  enemy_ = {.m_ServerName = f_GetServerName(enemy.iServerId),
            .m_PlayerName = std::string(enemy.szRoleName.view()),
            .m_CardId = enemy.iTempId == 0 ? kUnknown : enemy.iTempId,
            .m_FrameId = enemy.uFrameId,
            .m_Power = enemy.power};
}

// It ends the request, if its own result has not done so already.
void CrossServerBattlePool::onResult(const CMsg_SC_CrossBattleResult& result) {
  // Stored first, so that whoever the answer calls back finds the result in the pool.
  result_ = result;
  game().answer(CommandId(SocketCommand::CS_CrossBattle), result.iOperateResult);
}

// --- Rankings ---

void CrossServerBattlePool::onRanks(const RecordList<CMsg_SC_CrossRankNode>& nodes) {
  // The first value of the message is the zone id. Lists exist for the zones of the table; records
  // for another zone are reported and dropped.
  const auto zone = ranks_.find(nodes.values[0]);
  if (zone == ranks_.end())
    return MessageBox::ASSERT("跨服战排行榜，服务发送不存在的战区 排行数据，zoneId:{0}",
                              nodes.values[0]);
  for (const CMsg_SC_CrossRankNode& node : nodes) zone->second.f_Add(rankOf(node));
}

void CrossServerBattlePool::onOwnRank(const CMsg_SC_CrossRankNode& node) {
  ownRank_ = *rankOf(node);
}

void CrossServerBattlePool::f_RankListSelf(SocketCallbackDT callbacks) {
  ownRankLoaded_.f_Load(std::move(callbacks), [](SocketCallbackDT answer) {
    ask(SocketCommand::CS_CrossRankSelf, std::move(answer));
  });
}
