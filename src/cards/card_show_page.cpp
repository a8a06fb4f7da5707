/*
 * Shows the heroes of one camp in a grid of quality groups, each with a grid of its own for the
 * cards, and greys those that the player lacks. A tab leads to f_ShowCamp, which first notes the
 * owned templates, then sorts the card table into groups and hands them to OnGroup; that one
 * passes its cards on to OnCard. A click opens the card box with a hero made up for the purpose.
 */
#include "cards/card_show_page.h"

#include "cards/card_box.h"
#include "cards/card_pool.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/data_pool.h"
#include "tables/util/common_tools.h"
#include "ui/lists/grid_util.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"

namespace {

constexpr int kRedHeroes = 1137;  // and the titles of the other groups
constexpr int kBest = 6, kLeast = 2;

// In the order of their numbers, from 1.
constexpr const char* kCamps[] = {"BtnWei", "BtnShu", "BtnWu", "BtnGroupHero"};

}  // namespace

void CardShowPage::f_CustomAwake() {
  f_CloseBy({"BtnBlack", "BtnClose"});
  for (int camp = 1; const char* tab : kCamps) {
    f_GetObject<Toggle>(tab)->onChange({this, [this, camp](bool on) {
                                          if (on) f_ShowCamp(camp);
                                        }});
    ++camp;
  }
}

void CardShowPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  baseUI_ = data.handle<ccUIBase>();
  const Handle<Toggle> first = f_GetObject<Toggle>(kCamps[0]);
  // A first tab that is on already gets its camp drawn directly; otherwise switching it on leads
  // there by the handler from f_CustomAwake.
  first->on() ? f_ShowCamp(1) : first->on(true);
}

void CardShowPage::f_ShowCamp(int camp) {
  owned_.clear();
  for (const auto& card : pools().m_CardPool->f_GetAll()) owned_.insert(card->m_iTempleteId());
  std::vector<Group> groups;
  // Best quality first: 6 stands at index 0 and 2 at index 4. The range check below keeps the
  // index inside the list.
  for (int quality = kBest; quality >= kLeast; --quality) groups.push_back({quality});
  for (const CardDT* card : tables().m_CardSC.f_GetAll())
    if (card->iCardCamp == camp && card->iImportant >= kLeast && card->iImportant <= kBest)
      groups[static_cast<std::size_t>(kBest - card->iImportant)].cards.push_back(card);
  GridUtil::f_SetGridView(f_GetObject("CardItemParent"), f_GetObject("CardGroup"), groups,
                          {this, &CardShowPage::OnGroup});
  f_GetObject<ScrollView>("CardView")->reset();
}

void CardShowPage::OnGroup(Node& part, const Group& group) {
  // The title texts run against the quality: 6 takes 1137, 2 takes 1141.
  part.find("Title/Label")
      ->get<Label>()
      ->text(UITool::f_GetImporentForName(
          group.quality, CommonTools::f_GetTransLanguage(kRedHeroes + kBest - group.quality)));
  GridUtil::f_SetGridView(part.child("Cards"), f_GetObject("CardItemExample"), group.cards,
                          {this, &CardShowPage::OnCard});
}

void CardShowPage::OnCard(Node& cell, const CardDT* const& card) {
  UITool::f_SetItem(&cell, {EM_ResourceType::Card, card->iId, 0});
  const bool isOwned = owned_.contains(card->iId);
  for (const char* part : {"Icon", "Border"}) cell.child(part)->get<Sprite>()->grey(!isOwned);
  // Keeps the pointer to the table row, not the reference to it, because the groups are local to
  // f_ShowCamp.
  f_RegClickEvent(&cell, this, [this, card] { f_LookAt(*card); });
}

void CardShowPage::f_LookAt(const CardDT& card) {
  // With just the template set, he keeps the defaults: level 1, no experience and no breakthrough.
  const auto hero = std::make_shared<CardPoolDT>();
  hero->m_iTempleteId(card.iId);
  const Handle<ccUIBase> below =
      baseUI_ ? baseUI_ : ccUIManage::GetInstance().f_GetUIHandler("MainMenu");
  UITool::f_GotoFromWindow(*this, below, CardBox{hero, CardBox::OpenType::handbook});
}
