/*
 * Acts on the note that a fight leaves in staticValue() and opens the page that follows from it.
 * After a lost fight the note's first parameter picks a page for improving; after others kWays
 * names the page, with the challenge menu for the rest. The note is taken out when read, and pages
 * other than those for improving receive it as their argument.
 */
#include "home/battle_return.h"

#include <algorithm>

#include "battle/battle_config.h"
#include "framework/util/message_box.h"
#include "home/guidance/guidance_pool.h"
#include "playerdata/data_pool.h"
#include "services/static_value.h"
#include "tables/util/common_tools.h"
#include "ui/navigation.h"

namespace {

using enum EM_Battle2MenuProcess;

// Fights that do not stand here were started in the challenge menu.
struct Way {
  EM_Battle2MenuProcess fight;
  const char* page;
};
constexpr Way kWays[] = {{Dungeon, "DungeonChapterPage"},
                         {CrusadeRebel, "RebelArmy"},
                         {LegionDungeon, "LegionMenuPage"},
                         {LegionBattle, "LegionMenuPage"}};

// By EM_BattleLoseProcess.
constexpr const char* kImprovements[] = {"ShopPage", "CardBagPage", "EquipBagPage", "LineUpPage"};

bool improve(ccUIBase& home, const std::vector<Arg>& choice) {
  constexpr int kUnknownChoice = 43;  // of the translation table
  const int index = choice.empty() ? kNone : choice[0].toInt();
  // The choice is an index into the table: 1 opens "CardBagPage", while 4 is already outside and
  // only gets reported.
  if (index >= 0 && index < static_cast<int>(std::size(kImprovements)))
    return UITool::f_GotoPage(home, kImprovements[index]);
  MessageBox::ASSERT("{0}", CommonTools::f_GetTransLanguage(kUnknownChoice));
  return false;
}

}  // namespace

bool f_Battle2MenuProcess(ccUIBase& home) {
  // The exchange leaves a fresh note behind, so the same fight is not handled again on the next
  // call.
  const auto note = std::make_shared<Battle2MenuProcessParam>(
      std::exchange(staticValue().m_Param<Battle2MenuProcessParam>(), {}));
  if (note->m_emType == None) return false;
  if (note->m_emType == BattleLose) return improve(home, note->m_Params);
  const auto* way = std::ranges::find(kWays, note->m_emType, &Way::fight);
  const bool isBack =
      UITool::f_GotoPage(home, way == std::end(kWays) ? "ChallengeMenuPage" : way->page, 0, note);
  // This happens after the page was asked for, and whether or not it opened.
  if (note->m_emType == Dungeon)
    pools().m_GuidancePool->f_ChangeGuidanceType(EM_GuidanceType::OutDungeon);
  return isBack;
}
