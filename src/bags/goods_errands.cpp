/*
 * Turns the text of a button into a function that leads the player to the right page. kWays pairs
 * text ids with these functions, and f_GetErrand finds the entry whose text equals the caption.
 * Several of the functions first check a level, a date or the player's belongings, and show a
 * message instead when the check fails.
 */
#include "bags/goods_errands.h"

#include "cards/card_box.h"
#include "cards/card_pool.h"
#include "equipment/equip_pool.h"
#include "equipment/gear_boxes.h"
#include "equipment/treasure_pool.h"
#include "playerdata/data_pool.h"
#include "playerdata/privileges.h"
#include "playerdata/user_data_unit.h"
#include "tables/base/sc_pool.h"
#include "tables/game/translate_language.h"
#include "ui/navigation.h"
#include "ui/ui_tool.h"

namespace {

constexpr int kNoSkyYet = 269, kNoTreasure = 272, kNoEquip = 274;
constexpr int kNoValentine = 278, kArtifactsOpenAt = 279;

int level() {
  return pools().m_UserData->f_GetProperty(eUserAttr_Level);
}

void goToCard(ccUIBase& from, const CardPool::Ref& card, CardBox::BoxType tab) {
  // No card means nothing happens, not even a message.
  if (!card) return;
  const auto box = std::make_shared<CardBox>(CardBox{card, CardBox::OpenType::Bag, tab});
  // The tab is passed twice, as the page's number and inside the box, and both must agree.
  UITool::f_GotoPage(from, CardBox::kPage, static_cast<int>(tab), box);
}

// The leader is not raised like the others.
template <CardBox::BoxType tab>
void raiseHero(ccUIBase& from) {
  const CardPool::List& cards = pools().m_CardPool->f_GetAll();
  // With three cards this takes cards[1], and with a single card cards[0]. An empty list does
  // nothing.
  if (!cards.empty()) goToCard(from, cards[cards.size() > 1 ? 1 : 0], tab);
}

void raiseSky(ccUIBase& from) {
  constexpr int kTooLow = 9;
  // The bound is the last level refused: 9 gets the message, 10 goes on.
  if (level() <= kTooLow) return UITool::Ui_Trip(kNoSkyYet);
  raiseHero<CardBox::BoxType::Sky>(from);
}

void raiseArtifact(ccUIBase& from) {
  const int openAt = CardPool::f_GetArtifactUpgradeNeedRoleLv(0);
  // A level equal to openAt is enough. The number also goes into the message.
  if (level() < openAt) return UITool::Ui_Trip(kArtifactsOpenAt, openAt);
  goToCard(from, pools().m_CardPool->f_GetPlayerRolePoolDT(), CardBox::BoxType::Artifact);
}

void refineTreasure(ccUIBase& from) {
  const TreasurePool::List& treasures = pools().m_TreasurePool->f_GetAll();
  const auto treasure = std::ranges::find_if(treasures, [](const TreasurePool::Ref& one) {
    // isKnown comes first because the table entry is dereferenced right after it. The first
    // treasure in pool order that passes is taken.
    return one->isKnown() && one->m_TreasureDT()->canBeRefined();
  });
  if (treasure == treasures.end()) return UITool::Ui_Trip(kNoTreasure);
  UITool::f_GotoPage(from, TreasureBox{*treasure, TreasureBox::BoxType::Refine});
}

void refineEquip(ccUIBase& from) {
  const EquipPool::List& equips = pools().m_EquipPool->f_GetAll();
  // Must precede front(), which needs a list that is not empty.
  if (equips.empty()) return UITool::Ui_Trip(kNoEquip);
  constexpr auto kTab = EquipBox::BoxTye::Refine;
  UITool::f_GotoPage(from, EquipBox::kPage, static_cast<int>(kTab),
                     std::make_shared<EquipBox>(EquipBox{equips.front(), kTab}));
}

// From the same level on as on the home page.
void celebrateValentine(ccUIBase& from) {
  constexpr const char* kPage = "ValentinesDayPage";
  // While the page is not yet open to the player, this message is skipped and f_GotoPage is called
  // whatever the day.
  if (UITool::f_IsOpenPage(kPage) && !f_IsValentine()) return UITool::Ui_Trip(kNoValentine);
  UITool::f_GotoPage(from, kPage);
}

struct Way {
  int caption;
  GoodsErrand go;
};
constexpr Way kWays[] = {
    {257, raiseHero<CardBox::BoxType::Refine>},
    {258, refineEquip},
    {259, refineTreasure},
    {260, raiseHero<CardBox::BoxType::Awaken>},
    {261, raiseSky},
    {262, [](ccUIBase& from) { UITool::f_GotoPage(from, "BattleFormPage"); }},
    {264, raiseHero<CardBox::BoxType::Inten>},
    {265, [](ccUIBase& from) { UITool::f_GotoPage(from, Places::kRecruiting); }},
    {266, celebrateValentine},
    {267, raiseArtifact},
    {268, raiseArtifact},
};

}  // namespace

GoodsErrand f_GetErrand(std::string_view caption) {
  const auto way = std::ranges::find_if(kWays, [=](const Way& one) {
    // The comparison is by wording, not by id, so a caption that differs in one character finds
    // nothing. An id without a text is skipped, and if two ids had the same text, the earlier
    // entry would win.
    const TranslateLanguageDT* text = tables().m_TranslateLanguageSC.f_GetSC(one.caption);
    return text && text->szChinese == caption;
  });
  return way == std::end(kWays) ? nullptr : way->go;
}
