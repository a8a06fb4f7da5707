// The lucky symbol: silver for ingots, so many times a day, and a box for every tenth time.
#include "activities/daily/activity_common_data.h"
#include "playerdata/privileges.h"
#include "server/awards.h"
#include "server/game_data.h"
#include "server/realm.h"
#include "server/today.h"
#include "tables/activities/act_lucky_level_config.h"
#include "tables/util/row_or_last.h"

namespace server {

namespace {

using enum EM_ResourceType;
using Activities = ActivityCommonData;  // the player's client and the server go by the same numbers

// Both fields are about the same day: the boxes that may be opened depend on how many symbols were
// bought on it.
struct Symbols {
  int32_t bought = 0;
  int32_t boxes = 0;  // those taken: a decimal digit for each, the first one leftmost
  FIELDS(bought, boxes)
};

int32_t tellSymbols(Player& player, ReadBuf& /*request*/) {
  const Symbols& symbols = today<Symbols>(player);
  player.push(SC_LuckySymbol{player.realm.clock.seconds(), symbols.bought, symbols.boxes});
  return OR_Succeed;
}

int32_t buySymbol(Player& player, ReadBuf& request) {
  Symbols& symbols = today<Symbols>(player);
  if (symbols.bought >= player.privilege(EM_VipPrivilege::LuckySymbols)) return eOR_TimesLimit;
  const SC_Pool& tables = gameData();
  // The price goes by the number of the coming purchase: with none bought yet it is looked up
  // under 1, after three under 4. The silver goes by the player's level instead.
  const ActLuckySymbolDT* symbol = f_GetRowOrLast(tables.m_ActLuckySymbolSC, symbols.bought + 1);
  const ActLuckyLevelConfigDT* silver = tables.m_ActLuckyLevelConfigSC.f_GetSC(player.level());
  // Both rows have to be there before the costs are taken, or a player could pay and get no
  // silver.
  if (!symbol || !silver) return eOR_NotDT;
  if (const int32_t refusal = takeCosts(player, {{Money, eUserAttr_Sycee, symbol->iBuyPrice}}))
    return refusal;
  player.give(Money, eUserAttr_Money, silver->iCoinCost);
  ++symbols.bought;
  return tellSymbols(player, request);
}

int32_t openBox(Player& player, ReadBuf& request) {
  const int box = request.f_ReadByte();
  Symbols& symbols = today<Symbols>(player);
  if (box < 1 || box > Activities::kSymbolBoxes) return eOR_ParamErr;
  // The count needed is also the id of the row with the box's awards. At ten symbols a box, box 3
  // needs 30 purchases and reads row 30.
  const int needed = box * Activities::kSymbolsABox;
  const ActLuckySymbolDT* row = gameData().m_ActLuckySymbolSC.f_GetSC(needed);
  if (symbols.bought < needed || !row) return eOR_NotAllowBuyCond;
  // Boxes are numbered from 1 in the request, but their digits are counted from 0.
  if (Activities::f_IsTaken(symbols.boxes, box - 1)) return eOR_TimesLimit;
  giveAwards(player, Activities::f_GetAwards(*row));
  int flag = 1;
  // Finds the decimal place of the box, counted from the right. If there were four boxes, box 1
  // would add 1000 and box 4 would add 1, so 1010 would mean that the first and third are taken.
  // Adding is right only because the check above has found the digit still 0; a second time would
  // make it 2.
  for (int place = Activities::kSymbolBoxes; place > box; --place) flag *= 10;
  symbols.boxes += flag;
  return tellSymbols(player, request);
}

}  // namespace

void addLuckySymbol(Realm& realm) {
  realm.on(SocketCommand::CS_QueryLuckySymbol, tellSymbols);
  realm.on(SocketCommand::CS_LuckySymbol, buySymbol);
  realm.on(SocketCommand::CS_GetTreasureBox, openBox);
}

}  // namespace server
