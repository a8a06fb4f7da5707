#include "ui/types.h"

#include "engine/scene/component_type.h"
#include "ui/count_chooser.h"
#include "ui/dialog/dialog_page.h"
#include "ui/discount_item.h"
#include "ui/emoji_extension.h"
#include "ui/gallery_page.h"
#include "ui/getway/get_way_page.h"
#include "ui/language_setting.h"
#include "ui/notice/common_help_page.h"
#include "ui/notice/game_notice_page.h"
#include "ui/popups/label_popup_menu_page.h"
#include "ui/popups/popup_menu_page.h"
#include "ui/sample_page.h"
#include "ui/screen_adaptive.h"
#include "ui/tips/dele_trip.h"
#include "ui/tips/label_center_tip_page.h"
#include "ui/tips/label_tip_page.h"
#include "ui/tips/wait_tip_page.h"
#include "ui/top_money_page.h"

void registerUiTypes(ComponentTypes& types) {
  types.add<SamplePage>("SamplePage");
  types.add<GalleryPage>("GalleryPage");
  types.add<CountChooser>("CountChooser");
  types.add<TopMoneyPage>("TopMoneyPage");
  types.add<DiscountItem>("DiscountItem");
  types.add<GetWayPage>("GetWayPage");
  types.add<GetWayList>("GetWayList");
  types.add<ScreenAdaptive>("ScreenAdaptive");
  types.add<ScreenEdge>("ScreenEdge");
  types.add<LanguageSetting>("LanguageSetting");
  types.add<EmojiExtension>("EmojiExtension");
  types.add<DeleTrip>("DeleTrip");
  types.add<LabelTipPage>("LabelTipPage");
  types.add<LabelTipItem>("LabelTipItem");
  types.add<LabelCenterTipPage>("LabelCenterTipPage");
  types.add<WaitTipPage>("WaitTipPage");
  types.add<CommonHelpPage>("CommonHelpPage");
  types.add<GameNoticePage>("GameNoticePage");
  types.add<LabelPopupMenuPage>("LabelPopupMenuPage");
  types.add<DialogPage>("DialogPage");
  types.add<DialogItem>("DialogItem");
  types.add<PopupMenuPage>("PopupMenuPage");
  types.add<TopPopupMenuPage>("TopPopupMenuPage");
  types.add<SelectPage>("SelectPage");
}
