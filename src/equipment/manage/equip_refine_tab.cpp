/*
 * Feeds refine stones to the shown piece while a button is held, and opens the window for many
 * levels at once. Held stones go into draft_ first, and the display is worked out from the piece
 * and the draft together, so it moves without waiting for the server. The draft is sent when a
 * level is reached, some time after release, when the tab stops, or before the window opens. From
 * then until the answer isSending_ blocks further stones and keeps the draft alive, since the
 * answer still needs its piece.
 */
#include "equipment/manage/equip_refine_tab.h"

#include "engine/ui/label.h"
#include "equipment/manage/one_key_equip_refine.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/privileges.h"
#include "playerdata/user_data_unit.h"
#include "ui/ask_in_turn.h"
#include "ui/lists/grid_util.h"
#include "ui/needs.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

using enum EM_ResourceType;

// Both the greying in UpdateGUI and the check on a click read this one condition, so the look of
// the button and its effect agree.
constexpr Unlock kOneKey{"一键精炼", EquipPool::m_OneKeyRefineLv, EM_VipPrivilege::RefineOneKey};

constexpr int kFasterAfter = 50;  // stones

// Texts of the translation table.
constexpr int kTop = 1743, kNoStones = 1744, kRisen = 1746;

}  // namespace

void EquipRefineTab::f_CustomAwake() {
  const auto draw = [this](Node& place, const int& stone) {
    UITool::f_SetItem(place.child("Item"), {Good, stone, 0});
    f_RegPressEvent(place.child("Touch"), this, &EquipRefineTab::OnStone, stone);
  };
  // The cells are made once, in the order of f_GetRefineStones. UpdateGUI finds them again by
  // index and renews just their numbers.
  GridUtil::f_SetGridView(f_GetObject("Refine_Props"), f_GetObject("Refine_Prop"),
                          f_GetRefineStones(), {this, draw});
  f_RegClickEvent("OneKeyRefine", this, &EquipRefineTab::OneKeyRefine);
}

void EquipRefineTab::UpdateGUI() {
  const EquipDT& row = *equip().m_EquipDT();
  // The level includes stones not yet sent, so it can be ahead of m_lvRefine.
  const LevelReached now = draft_.f_GetReached(equip());
  // A need of 0 means that there is no further level. The same test guards holding a button and
  // the window.
  const bool isTop = need()(now.level) == 0;
  const auto levelText = [](int level) { return formatted("{0}/{1}", level, kTopRefineOfEquip); };
  f_ShowSteps("Refine_Steps",
              {{"精炼等级", levelText(now.level), isTop ? "" : levelText(now.level + 1)},
               f_GetStep(row.iRefinProId1, row.iRefinPro1 * now.level, row.iRefinPro1, !isTop),
               f_GetStep(row.iRefinProId2, row.iRefinPro2 * now.level, row.iRefinPro2, !isTop)});
  f_ShowProgress("Refine_Exp", now, need());
  UITool::f_GreyUntil(*f_GetObject("OneKeyRefine"), kOneKey);
  const std::vector<int> stones = f_GetRefineStones();
  for (std::size_t i = 0; i < stones.size(); ++i) {
    const Handle<Node> place = f_GetObject("Refine_Props")->child(static_cast<int>(i));
    setText(place, "Num", std::to_string(draft_.f_GetLeft(stones[i])));
  }
}

LevelNeed EquipRefineTab::need() const {
  return f_GetEquipRefineNeed(equip().m_EquipDT()->iColour);
}

// --- While a button is held ---

void EquipRefineTab::OnStone(Node& touch, const Arg& isPressed, const Arg& stone) {
  constexpr double kSent = 1.5;  // seconds
  // Ends the repeating use on release, and on a new press also the pending send, so that quick
  // taps gather in one draft.
  cancelWaits();
  isBusy_ = false;
  if (isPressed.toBool())
    f_Hold(stone.toInt(), touch.parent());
  else
    after(kSent, {this, [this] { f_Send(); }});
}

void EquipRefineTab::f_Hold(int stone, const Handle<Node>& place) {
  constexpr double kGoesOn = 1, kPace = 0.1;  // seconds
  if (isSending_) return;
  // The first stone ties the draft to the piece shown now. Sending and the answer go by this
  // pointer, not by the page, which may have moved on by then.
  if (draft_.used.empty()) draft_.equip = page().Equip();
  if (need()(draft_.f_GetReached(equip()).level) == 0) return UITool::Ui_Trip(kTop);
  if (draft_.f_GetLeft(stone) < 1) return UITool::Ui_Trip(kNoStones);
  held_ = stone;
  place_ = place;
  used_ = 0;
  isBusy_ = true;
  // The timer starts before the first use, so that useStones can cancel it if nothing can be used.
  // The direct call makes a short tap count as well.
  every(kGoesOn, kPace, {this, &EquipRefineTab::useStones});
  useStones();
}

// Faster and faster, up to the next level.
void EquipRefineTab::useStones() {
  const int level = draft_.f_GetReached(equip()).level, left = draft_.f_GetLeft(held_);
  // The amount grows with what this press has used: 1 at a time up to 49, 2 from 50, 3 from 100.
  if (!draft_.f_Use(held_, 1 + used_ / kFasterAfter)) return cancelWaits();
  // Counts what the draft really took, which is the difference in stones left, rather than the
  // amount asked for.
  used_ += left - draft_.f_GetLeft(held_);
  const Handle<Node> flying = f_GetObject("FlyingStone")->copyTo(*place_);
  UITool::f_SetIconSprite(flying->child("Icon"), Good, held_);
  flying->active(true);
  flying->destroyAfter(1);
  UpdateGUI();
  // Reaching a level ends the press and sends the draft, so the celebration can follow from the
  // server's answer.
  if (draft_.f_GetReached(equip()).level > level) f_Stop();
}

// --- What the server makes of it ---

void EquipRefineTab::f_Stop() {
  EquipTab::f_Stop();
  f_Send();
}

void EquipRefineTab::f_Forget() {
  // A draft on its way must stay, because OnRefined reads the level from its piece. The answer
  // clears it.
  if (!isSending_) draft_ = {};
  EquipTab::f_Forget();
}

void EquipRefineTab::f_Send(Callback<> then) {
  // With nothing to send, the next step runs at once. While an earlier draft is on its way, the
  // call is dropped together with its next step.
  if (draft_.used.empty()) return then();
  if (isSending_) return;
  isSending_ = true;
  std::vector<RequestStep> steps;
  // One request for each kind of stone, asked one after another. Id, stone and number are copied,
  // so the steps do not depend on the draft.
  for (const auto& [stone, num] : draft_.used) {
    steps.push_back([id = draft_.equip->iId(), stone = stone, num = num](SocketCallbackDT then) {
      pools().m_EquipPool->f_Refine(id, stone, num, std::move(then));
    });
  }
  // Noted before the first request, as the answers change the piece.
  const int level = draft_.equip->m_lvRefine;
  f_AskInTurn(std::move(steps), f_Wait({this,
                                        [this, level, then] {
                                          OnRefined(level);
                                          then();
                                        }},
                                       {this, &EquipRefineTab::OnRefused}));
}

void EquipRefineTab::OnRefined(int levelBefore) {
  // Compared before the draft is emptied, since that lets go of the piece.
  const bool hasRisen = draft_.equip->m_lvRefine > levelBefore;
  draft_ = {};
  isSending_ = false;
  page().UpdateHead();
  if (!hasRisen) return;
  page().f_Celebrate("zhenrong_zbjl_01", AudioEffectType::EquipRefine);
  UITool::Ui_Trip(kRisen);
}

// The stones come back.
void EquipRefineTab::OnRefused(const Arg& code) {
  draft_ = {};
  isSending_ = false;
  UITool::Ui_Trip(UITool::f_GetError(code.toInt()));
}

// --- Many levels at once ---

void EquipRefineTab::OneKeyRefine() {
  if (!UITool::f_IsUnlocked(kOneKey)) return;
  if (need()(equip().m_lvRefine) == 0) return UITool::Ui_Trip(kTop);
  // The delayed send is no longer needed, as the draft goes out right here. The window opens after
  // the answer, so it counts with the stones and the level that are left.
  cancelWaits();
  f_Send({this, [this] {
            const auto redraw = [this] { page().UpdateGUI(); };
            ccUIManage::f_Open(OneKeyRefineParam{page().Equip(), {this, redraw}});
          }});
}
