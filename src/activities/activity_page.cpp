#include "activities/activity_page.h"

#include "engine/scene/world.h"
#include "net/messages/values.h"
#include "ui/lists/grid_util.h"
#include "ui/ui_tool.h"

struct Activity {
  EM_ActivityType type;
  int name;          // text of the translation table
  const char* view;  // template, whose root is a SubPanelBase
};

namespace {

constexpr int kNotThere = 1931;  // text

// In the order of their buttons.
const std::vector<Activity> kActivities = {
    {EM_ActivityType::ExchangeCode, 1288, "ExchangeCodeExample"},
};

}  // namespace

void ActivityPage::f_CustomAwake() {
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money, eUserAttr_Energy});
  f_RegClickEvent("BtnReturn", this, &ActivityPage::f_GoBack);
}

void ActivityPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  auto wanted = std::ranges::find(kActivities, data.toEnum<EM_ActivityType>(), &Activity::type);
  if (wanted == kActivities.end()) {
    wanted = kActivities.begin();
    if (!data.isNone()) UITool::Ui_Trip(kNotThere);
  }
  OnActBtnClick(*wanted);
}

void ActivityPage::OnActBtnClick(const Activity& activity) {
  for (const auto& [type, content] : contents_) content->f_Close();
  shown_ = activity.type;
  f_LoadViewContent(activity)->f_Open();
  GridUtil::f_SetGridView(f_GetObject("ActBtnItemParent"), f_GetObject("ActBtnItemExample"),
                          kActivities, {this, &ActivityPage::OnShowActBtnItem});
}

void ActivityPage::OnShowActBtnItem(Node& button, const Activity& activity) {
  const std::string name = CommonTools::f_GetTransLanguage(activity.name);
  button.child("Name")->get<Label>()->text(name);
  button.child("BtnBgDown")->active(activity.type == shown_);
  button.child("BtnBgDown")->child("Name")->get<Label>()->text(name);
  f_RegClickEvent(&button, this, [this, &activity] { OnActBtnClick(activity); });
}

Handle<SubPanelBase> ActivityPage::f_LoadViewContent(const Activity& activity) {
  Handle<SubPanelBase>& content = contents_[activity.type];
  if (!content) {
    const std::string path = formatted("UI/UIPrefab/GameMain/Activity/{0}", activity.view);
    content = world().create(path, *f_GetObject("ItemRoot"))->get<SubPanelBase>();
    content->f_Init(*this);
  }
  return content;
}
