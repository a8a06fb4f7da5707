/*
 * Tries to raise the stars of the shown piece, one try at a time or in a series. A try checks the
 * maximum and the chosen payment, sends the request and compares the piece afterwards with a copy
 * from before. In a series the answer starts the next try after a pause, until a star is gained, a
 * check or the server refuses, or the player steps in. isTrying_ keeps two requests from
 * overlapping, and run_ tells answers for the present piece from those that came too late.
 */
#include "equipment/manage/equip_star_tab.h"

#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "playerdata/privileges.h"
#include "tables/equipment/equip_up_star.h"
#include "ui/needs.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

using enum EM_ResourceType;

constexpr Unlock kAuto{"自动升星", kNone, EM_VipPrivilege::AutoStarUp};

// Texts of the translation table.
constexpr int kStars = 1736, kAllStars = 1737, kTop = 1738;
constexpr int kNearer = 1750, kRisen = 1751;
// Indexed by Payment, like kButtons, so the order of the enum must be kept in both. The 0 belongs
// to kUndecided.
constexpr int kTooLittle[] = {0, 1739, 1741, 1740};  // by payment

// Go by the index, not by the names: GoldUp is the button of kSilver and MoneyUp that of kIngots.
constexpr const char* kButtons[] = {"", "GoldUp", "MoneyUp", "FragmentUp"};

const EquipUpStarDT& rowOf(const EquipPoolDT& equip) {
  // Stands in when the piece has no row, so that callers need no null check.
  static const EquipUpStarDT none;
  const EquipUpStarDT* row = equip.f_GetEquipUpStar();
  return row ? *row : none;
}

}  // namespace

void EquipStarTab::f_CustomAwake() {
  for (const Payment payment : {kSilver, kIngots, kFragments})
    f_RegClickEvent(kButtons[payment], this, &EquipStarTab::OnPayment, payment);
  f_RegClickEvent("UpStar_BtnUp", this, &EquipStarTab::UpStar_BtnUp);
  f_RegClickEvent("UpStar_BtnAuto", this, &EquipStarTab::UpStar_BtnAuto);
}

void EquipStarTab::UpdateGUI() {
  const EquipUpStarDT& row = rowOf(equip());
  const bool isTop = equip().m_sstars >= equip().m_iMaxStars();
  const auto starText = [](int stars) { return CommonTools::f_GetTransLanguage(kStars, stars); };
  // The need is the same whatever level is asked about, as the row already belongs to the present
  // star. At the top it is 0, for no further one.
  const LevelNeed need = [&](int) { return isTop ? 0 : row.iUpExp; };
  // A part of what the next one gives is there before it is full.
  const int begun = isTop ? 0 : row.iAddPro * equip().m_sexpStars / std::max(row.iUpExp, 1);
  // With an iAddPro of 40, an iAddNum of 10 and 30 of 100 points, 12 of the 40 are counted
  // already, and the step still to come shows 40 + 10 - 12 = 38. The divisor is at least 1, so a
  // row without points does not divide by zero.
  f_ShowSteps("UpStar_Steps", {{"星级", starText(equip().m_sstars),
                                isTop ? CommonTools::f_GetTransLanguage(kAllStars)
                                      : starText(equip().m_sstars + 1)},
                               f_GetStep(row.iProId, equip().f_GetEquipStarPro() + begun,
                                         row.iAddPro + row.iAddNum - begun, !isTop)});
  f_ShowProgress("UpStar_StarExp", {equip().m_sstars, equip().m_sexpStars}, need);
  f_SetText("UpStar_SucRate", isTop ? "" : UITool::f_GetStarSucRate(equip()));
  f_SetText("UpStar_Lucky", std::to_string(equip().m_slucky));
  f_GetObject("Raising")->active(!isTop);
  UITool::f_GreyUntil(*f_GetObject("UpStar_BtnAuto"), kAuto);
  showPayments();
}

// --- Paying ---

ResourceCommonDT EquipStarTab::costOf(Payment payment) const {
  const EquipUpStarDT& row = rowOf(equip());
  switch (payment) {
    case kSilver:
      return {Money, eUserAttr_Money, row.iSilverNum1};
    case kIngots:
      return {Money, eUserAttr_Sycee, row.iGoldNum2};
    case kFragments:
      return {EquipFragment, row.iDebrisId, row.iDebrisNum};
    default:
      return {};
  }
}

// The first that is possible is chosen until the player takes another one.
void EquipStarTab::showPayments() {
  for (const Payment payment : {kSilver, kIngots, kFragments}) {
    const ResourceCommonDT cost = costOf(payment);
    f_GetObject(kButtons[payment])->active(cost.mResourceNum > 0);
    UITool::f_SetPrice(f_GetObject(kButtons[payment])->child("Price"), cost);
    // Moves on while the present choice costs nothing. With silver at 0 and ingots at 20, an
    // undecided choice first becomes silver, then ingots, and stays there. A choice of the
    // player's that has a price is left alone.
    if (costOf(payment_).mResourceNum == 0) payment_ = payment;
  }
  f_GetObject<Toggle>(kButtons[payment_])->on(true);
  f_GetObject<Layout>("UpStar_UpOptions")->layOut();
}

void EquipStarTab::OnPayment(Node&, const Arg& payment) {
  // A series must not go on with another payment than the one it was started with.
  setAuto(false);
  payment_ = payment.toEnum<Payment>();
}

// --- Tries ---

void EquipStarTab::UpStar_BtnUp() {
  setAuto(false);
  f_Try();
}

void EquipStarTab::UpStar_BtnAuto() {
  if (isAuto_) return setAuto(false);
  if (!UITool::f_IsUnlocked(kAuto)) return;
  // Set before the try, so that a failed check can switch it off again. If a single try is still
  // on its way, f_Try does nothing, but its answer then carries the series on.
  setAuto(true);
  f_Try();
}

void EquipStarTab::setAuto(bool isAuto) {
  isAuto_ = isAuto;
  // Drops the next try that is waiting for its pause. A request already sent is not called back,
  // but with isAuto_ off its answer starts no other.
  cancelWaits();
  setText(f_GetObject("UpStar_BtnAuto"), "Label", isAuto ? "停止" : "自动升星");
}

void EquipStarTab::f_Stop() {
  EquipTab::f_Stop();
  setAuto(false);
  payment_ = kUndecided;
  isTrying_ = false;
  // Makes the answers still on their way stale, which is why isTrying_ can be cleared above and
  // the next piece tried at once.
  ++run_;
}

void EquipStarTab::f_Try() {
  if (isTrying_) return;
  if (!UITool::f_HasAll(page(), {{.isMet = equip().m_sstars < equip().m_iMaxStars(), .tip = kTop},
                                 UITool::f_Cost(costOf(payment_), kTooLittle[payment_])}))
    return setAuto(false);
  isTrying_ = true;
  // An answer that comes after the player has gone on still tells what the piece is like now.
  const auto tried = [this, run = run_, before = equip()] {
    run == run_ ? OnTried(before) : page().UpdateGUI();
  };
  const auto refused = [this, run = run_](const Arg& code) {
    // A late refusal changes nothing on the piece and must not end a try or a series begun since.
    if (run != run_) return;
    isTrying_ = false;
    setAuto(false);
    UITool::Ui_Trip(UITool::f_GetError(code.toInt()));
  };
  pools().m_EquipPool->f_EquipUpStar(equip().iId(), payment_, {{this, tried}, {this, refused}});
}

void EquipStarTab::OnTried(const EquipPoolDT& before) {
  constexpr double kPause = 0.2;  // seconds
  // Must be cleared before the next try, which would otherwise return at once.
  isTrying_ = false;
  const bool hasRisen = equip().m_sstars > before.m_sstars;
  UpdateGUI();
  page().UpdateHead();
  if (hasRisen) {
    // Ends the series at each new star, so the check at the end schedules nothing more.
    setAuto(false);
    page().f_Celebrate("zr_zbsx_01", AudioEffectType::EquipStar);
    UITool::Ui_Trip(kRisen);
  } else if (equip().m_sexpStars > before.m_sexpStars) {
    UITool::Ui_Trip(kNearer);
  }
  if (isAuto_) after(kPause, {this, &EquipStarTab::f_Try});
}
