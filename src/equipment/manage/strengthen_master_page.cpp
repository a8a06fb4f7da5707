/*
 * Shows for one hero how far each strengthen master has got, what the present and the next level
 * of it give, and how far each worn piece is on the way to the next. Opening fixes the hero in
 * wearer_ and picks a master; a click on a button changes master_, and UpdateGUI then draws
 * everything from these two. Levels come from the team pool, and rows are found by counting
 * through the master table. A click on a piece leads to the line-up page with the box of that
 * piece on the fitting tab.
 */
#include "equipment/manage/strengthen_master_page.h"

#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "equipment/gear_boxes.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/message_box.h"
#include "playerdata/privileges.h"
#include "playerdata/properties/property_gain.h"
#include "team/team_pool.h"
#include "ui/lists/grid_util.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

using enum EM_Master;

struct Kind {
  EM_Master master;
  const char* button;
  int texts;  // the first of four in the translation table: heading, master, what to do, level
};
// Every master that the page can show needs a row, because kindOf dereferences what it finds
// without a check. The texts lie in blocks of four: the first master uses 1695 to 1698, the second
// 1699 to 1702.
constexpr Kind kKinds[] = {{EquipIntensify, "BtnEquipIntensify", 1695},
                           {EquipRefine, "BtnEquipRefine", 1699},
                           {TreasureIntensify, "BtnTreasureIntensify", 1703},
                           {TreasureRefine, "BtnTreasureRefine", 1707}};

// Texts of the translation table.
constexpr int kLevel = 1711, kReachFirst = 1712, kTop = 1713, kTooMany = 1714, kBothDefences = 1715;
constexpr int kEquipRefineOpensAt = 1716, kNoTreasureRefine = 1717;

constexpr bool isOfTreasures(EM_Master master) {
  return master == TreasureIntensify || master == TreasureRefine;
}
constexpr bool isRefined(EM_Master master) {
  return master == EquipRefine || master == TreasureRefine;
}

// Null before the first level and behind the last one.
const MasterDT* rowOf(EM_Master master, int level) {
  // Counts level down over the rows of this master, so the table must hold them in ascending
  // order. Asked for level 2, the first match leaves 1 and the second leaves 0 and is returned.
  // Asked for 0, the first match already gives -1, so no row fits and the result is null.
  for (const MasterDT* row : tables().m_MasterSC.f_GetAll())
    if (row->isOf(master) && --level == 0) return row;
  return nullptr;
}

std::string textOf(const PropertyGain& gain) {
  return UITool::f_GetProName(gain.propertyId) + "+" +
         UITool::f_GetPercentagePro(gain.propertyId, gain.value);
}

// Four lines at most: where a master gives five things, both defences share one.
std::vector<std::string> linesOf(const MasterDT& row) {
  constexpr std::size_t kMost = 4;
  std::vector<PropertyGain> gains = {{row.iProID1, row.iPro1},
                                     {row.iProId2, row.iPro},
                                     {row.iProId3, row.iPro3},
                                     {row.iProId4, row.iPro4},
                                     {row.iProId5, row.iPro5}};
  // What gives nothing is dropped before the lines are made, so that an index into gains is also
  // the index of its line.
  std::erase_if(gains, [](const PropertyGain& gain) { return gain.value < 1; });
  std::vector<std::string> lines;
  std::ranges::transform(gains, std::back_inserter(lines), textOf);
  if (lines.size() <= kMost) return lines;
  // Gives the index of the property, or gains.size() if it is not there.
  const auto lineOf = [&](int property) {
    return std::ranges::find(gains, property, &PropertyGain::propertyId) - gains.begin();
  };
  const auto defence = lineOf(EM_RoleProperty::Def), magic = lineOf(EM_RoleProperty::MDef);
  const std::string last = std::move(lines.back());
  lines.pop_back();
  // Past the check above there are five gains, and four lines are left after the pop. A defence in
  // the fifth place has index 4 and a missing one has 5, so both end up here and the first four
  // lines are shown as they are.
  if (std::max(defence, magic) >= std::ssize(lines)) {
    MessageBox::ASSERT(CommonTools::f_GetTransLanguage(kTooMany));
    return lines;
  }
  // The value is read from Def alone, so the shared line holds for both only where the table gives
  // both defences the same.
  lines[defence] = CommonTools::f_GetTransLanguage(kBothDefences) + "+" +
                   UITool::f_GetPercentagePro(EM_RoleProperty::Def, gains[defence].value);
  // The place of the second defence goes to the line taken off the end. With A, Def, MDef, B, C
  // the result is A, both defences, C, B.
  lines[magic] = last;
  return lines;
}

const Kind& kindOf(EM_Master master) {
  return *std::ranges::find(kKinds, master, &Kind::master);
}

std::string wordOf(EM_Master master, int which) {
  return CommonTools::f_GetTransLanguage(kindOf(master).texts + which);
}

}  // namespace

struct StrengthenMasterPage::Piece {
  std::shared_ptr<EquipPoolDT> equip;  // this or the other one
  std::shared_ptr<TreasurePoolDT> treasure;
  int level = 0;  // that counts for the master
};

void StrengthenMasterPage::f_CustomAwake() {
  f_CloseBy({"BtnBlack"});
  for (const Kind& kind : kKinds)
    f_RegClickEvent(kind.button, this, &StrengthenMasterPage::OnMaster, kind.master);
}

// Begins with the first for whom the hero wears enough.
void StrengthenMasterPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  const TeamPool& team = *pools().m_TeamPool;
  wearer_ = team.f_GetForId(team.CurrentSelectCardPos);
  if (!wearer_) return MessageBox::ASSERT("StrengthenMasterPage 没有选中武将");
  // Level 0 keeps the button: the hero wears all that counts but has not reached the first level.
  // Only -1 hides it.
  for (const Kind& kind : kKinds) f_GetObject(kind.button)->active(levelOf(kind.master) >= 0);
  f_GetObject<Layout>("UIGridMenu")->layOut();
  master_ = levelOf(EquipIntensify) >= 0 ? EquipIntensify : TreasureIntensify;
  UpdateGUI();
}

void StrengthenMasterPage::UI_UNHOLD(const Arg& data) {
  UIFramwork::UI_UNHOLD(data);
  uiEvents().f_Broadcast(UIMessageDef::UI_UPDATE_MODELINFOR);
}

void StrengthenMasterPage::OnMaster(Node&, const Arg& master) {
  master_ = master.toEnum<EM_Master>();
  UpdateGUI();
}

int StrengthenMasterPage::levelOf(EM_Master master) const {
  return pools().m_TeamPool->f_GetMasterLevel(master, wearer_->m_eFormationPos());
}

void StrengthenMasterPage::UpdateGUI() {
  f_GetObject<Toggle>(kindOf(master_).button)->on(true);
  GridUtil::f_SetGridView(f_GetObject("Items"), f_GetObject("Item"), pieces(),
                          {this, &StrengthenMasterPage::OnPiece});
  setText(f_GetObject("LabelMasterTitle4"), "Label", wordOf(master_, 3));
  const int level = levelOf(master_);
  // now is null at level 0 and next is null at the top. showMaster then clears the gains and shows
  // the hint passed to it instead.
  const MasterDT *now = rowOf(master_, level), *next = rowOf(master_, level + 1);
  showMaster("MasterNow", level, now,
             CommonTools::f_GetTransLanguage(kReachFirst, wordOf(master_, 2)));
  // At the top there is no further level to name, so this block repeats the one reached.
  showMaster("MasterNext", next ? level + 1 : level, next,
             wordOf(master_, 1) + CommonTools::f_GetTransLanguage(kTop));
}

void StrengthenMasterPage::showMaster(const char* block, int level, const MasterDT* row,
                                      const std::string& hint) {
  const Handle<Node> object = f_GetObject(block);
  setText(object, "LabelLevel",
          wordOf(master_, 1) + CommonTools::f_GetTransLanguage(kLevel, level));
  setText(object, "LabelHint", row ? "" : hint);
  GridUtil::f_SetGridView(
      object->child("Props"), f_GetObject("Prop"), row ? linesOf(*row) : std::vector<std::string>{},
      {[](Node& label, const std::string& line) { label.get<Label>()->text(line); }});
}

// --- What the hero wears ---

std::vector<StrengthenMasterPage::Piece> StrengthenMasterPage::pieces() const {
  // Takes either kind of piece, since both pools' entries have the same two level fields.
  const auto levelIn = [this](const auto& piece) {
    return isRefined(master_) ? piece.m_lvRefine : piece.m_lvIntensify;
  };
  std::vector<Piece> pieces;
  if (isOfTreasures(master_)) {
    // Empty slots are skipped, so a Piece has exactly one of its two pointers set, and OnPiece and
    // f_Goto can tell the kind by equip alone.
    for (const auto& one : wearer_->m_aTreamPoolDT)
      if (one) pieces.push_back({{}, one, levelIn(*one)});
  } else {
    for (const auto& one : wearer_->m_aEquipPoolDT)
      if (one) pieces.push_back({one, {}, levelIn(*one)});
  }
  return pieces;
}

void StrengthenMasterPage::OnPiece(Node& item, const Piece& piece) {
  const auto& [equip, treasure, level] = piece;
  UITool::f_SetItem(
      item.child("Cell"),
      equip ? ResourceCommonDT{EM_ResourceType::Equip, equip->m_iTempleteId(), 0}
            : ResourceCommonDT{EM_ResourceType::Treasure, treasure->m_iTempleteId(), 0});
  const MasterDT* next = rowOf(master_, levelOf(master_) + 1);
  const Handle<Node> bar = item.child("SliderProgress");
  // With level 30 and a next row that asks for 40 the bar stands at 0.75. A piece that is ahead of
  // the others can give more than 1. Without a next row the bar is full.
  bar->get<Slider>()->value(next ? static_cast<float>(level) / static_cast<float>(next->iLv) : 1);
  setText(bar, "Text", formatted("{0}/{1}", level, next ? std::to_string(next->iLv) : "max"));
  // The piece is captured by value: the vector from pieces() is gone by the time of the click, and
  // the copied shared pointer keeps the entry alive.
  f_RegClickEvent(item.child("Cell"), this, [this, piece] { f_Goto(piece); });
}

void StrengthenMasterPage::f_Goto(const Piece& piece) {
  const auto& [equip, treasure, level] = piece;
  // Both checks concern refining only and come before the page is left, so the player gets the
  // reason here instead of arriving at a tab he cannot use.
  if (equip && isRefined(master_) && !f_GetIsOpensystem(EM_NeedLevel::EquipRefine))
    return UITool::Ui_Trip(kEquipRefineOpensAt, f_GetSysOpenLevel(EM_NeedLevel::EquipRefine));
  if (treasure && isRefined(master_) && !treasure->m_TreasureDT()->canBeRefined())
    return UITool::Ui_Trip(kNoTreasureRefine);
  const Handle<ccUIBase> lineUp = ccUIManage::GetInstance().f_GetUIHandler("LineUpPage");
  if (equip) {
    using enum EquipBox::BoxTye;
    UITool::f_GotoFromWindow(*this, lineUp,
                             EquipBox{.tEquipPoolDT = equip,
                                      .tType = isRefined(master_) ? Refine : Inten,
                                      .oType = EquipBox::OpenType::Master});
  } else {
    using enum TreasureBox::BoxType;
    UITool::f_GotoFromWindow(*this, lineUp,
                             TreasureBox{.tTreasurePoolDT = treasure,
                                         .tType = isRefined(master_) ? Refine : Inten,
                                         .IsShowChange = true,
                                         .IsMastr = true});
  }
}
