#include "shop/shop_page.h"

#include "framework/ui/ui_manage.h"
#include "playerdata/data_pool.h"
#include "shop/recruit_page.h"

namespace {

constexpr int kNoRecruiting = 1103;
constexpr int kNorAd = 206, kGenAd = 207;  // tickets

}  // namespace

void ShopPage::f_CustomAwake() {
  f_RegClickEvent("BtnReturn", this, &ShopPage::f_GoBack);
  f_RegClickEvent("BtnCardShow", this,
                  [this] { ccUIManage::f_Open("CardShowPage", Handle(this)); });
  f_ShowMoney({eUserAttr_Sycee, kNorAd, kGenAd});
}

void ShopPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  UpdateGUI();
  pools().m_ShopLotteryPool->f_GetLotteryShopInfo(
      f_Wait({this, &ShopPage::UpdateGUI}, kNoRecruiting));
}

void ShopPage::UpdateGUI() {
  const Handle<RecruitPage> recruiting = f_GetObject<RecruitPage>("ObjRecruitContent");
  recruiting->RefreshUI();
  recruiting->UpdateReddotUI();
}
