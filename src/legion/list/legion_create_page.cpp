/*
 * Lets a player found a legion. The flag grid is built when the page is made; opening the page
 * then clears the name, shows the price and marks the first flag. The create button runs the local
 * checks and asks a question, and only a yes sends the request. The chosen flag stays in _iIconId
 * from the click until that request.
 */
#include "legion/list/legion_create_page.h"

#include "engine/ui/sprite.h"
#include "legion/legion_dialogs.h"
#include "legion/legion_infor.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "ui/lists/grid_util.h"
#include "ui/money.h"
#include "ui/painters.h"
#include "ui/tell_failure.h"
#include "ui/ui_tool.h"

namespace {

// Texts of the translation table.
enum Text {
  NameHint = 453,
  JustLeft,
  NameBlocked,
  NeedsVip,
  NameEmpty,
  NameShort,
  NameLong,
  Question,
  Title,
  Yes,
  No,
  Founded,
  NameTaken,
  Failed,
};

constexpr LegionTextRule kName = {.least = LegionConst::LEGION_NAME_BYTE_MIN_NUM,
                                  .most = LegionConst::LEGION_NAME_BYTE_MAX_NUM,
                                  .empty = NameEmpty,
                                  .tooShort = NameShort,
                                  .tooLong = NameLong,
                                  .blocked = NameBlocked};
constexpr int kCost = LegionConst::LEGION_CREATE_COST;

}  // namespace

void LegionCreatePage::f_CustomAwake() {
  WindowPage::f_CustomAwake();
  f_RegClickEvent("CreateBtn", this, &LegionCreatePage::f_CreateLegion);
  f_GetObject<Input>("LegionNameInput")->placeholder(CommonTools::f_GetTransLanguage(NameHint));
  const auto& flags = LegionConst::LEGION_ICON_LIST;
  // The parentheses matter: braces would make a vector of two iterators instead of copying the
  // icons between them.
  GridUtil::f_SetGridView(f_GetObject("FlagGrid"), f_GetObject("FlagItem"),
                          std::vector(flags.begin(), flags.end()),
                          {this, &LegionCreatePage::f_OnFlag});
}

void LegionCreatePage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  f_GetObject<Input>("LegionNameInput")->text("");
  UITool::f_SetPrice(f_GetObject("CostLabel"), moneyOf(eUserAttr_Sycee, kCost));
  f_SelectFlag(LegionConst::LEGION_ICON_LIST.front());
}

void LegionCreatePage::f_OnFlag(Node& flag, uint8_t icon) {
  flag.child("Icon")->get<Sprite>()->sprite(UITool::f_GetIconSprite(icon));
  f_RegClickEvent(&flag, this, [this, icon] { f_SelectFlag(icon); });
}

void LegionCreatePage::f_SelectFlag(uint8_t icon) {
  _iIconId = icon;
  // Child and icon are paired by position, so the grid must keep the order of LEGION_ICON_LIST and
  // hold no more children than there are icons, as at() throws beyond the end. Choosing the third
  // icon lights the mark of the third child and puts out the others.
  for (int i = 0; const Handle<Node>& flag : f_GetObject("FlagGrid")->children())
    flag->child("FlagSelect")->active(LegionConst::LEGION_ICON_LIST.at(i++) == icon);
}

void LegionCreatePage::f_CreateLegion() {
  if (!pools().m_LegionInfor->f_IsJoinAgainTime()) return UITool::Ui_Trip(JustLeft);
  if (pools().m_UserData->m_iVipLv() < LegionConst::LEGION_CREATE_VIPLV)
    return UITool::Ui_Trip(NeedsVip, LegionConst::LEGION_CREATE_VIPLV);
  if (!UITool::f_IsEnough(moneyOf(eUserAttr_Sycee, kCost))) return;
  const Handle<Input> input = f_GetObject<Input>("LegionNameInput");
  std::string name = input->text();
  const bool isGood = f_CheckLegionText(name, kName);
  // The check may change the text, so the field gets it back even when the name is refused.
  input->text(name);
  if (!isGood) return;
  // The name is captured by copy, since the answer comes after this method has returned.
  f_AskInLegion({Title, CommonTools::f_GetTransLanguage(Question, kCost), Yes, No},
                {this, [this, name] { f_Found(name); }});
}

// The page with the list leads him into his legion.
void LegionCreatePage::f_Found(const std::string& name) {
  constexpr uint8_t kFrame = 0;  // the only one
  const auto onFounded = [this] {
    UITool::Ui_Trip(Founded);
    UI_CLOSE();
  };
  const auto onFailed = [](const Arg& code) {
    if (code.toInt() == eOR_LegionDuplicateName) return UITool::Ui_Trip(NameTaken);
    f_TellFailure(Failed)(code);
  };
  // The flag is read only now, after the yes, while the name is the one that was checked.
  pools().m_LegionInfor->f_LegionFound(_iIconId, kFrame, name,
                                       f_Wait({this, onFounded}, {this, onFailed}));
}
