/*
 * Enters pages, panels and smaller components of the UI in the table of component types, each
 * under a string equal to its class name. A template names such a type in its class attribute, as
 * the GiftPanel example of SubPanelBase does, so the strings are a contract with the templates:
 * when a class is renamed in C++, either its old string stays or the templates change with it. The
 * header of each type has to be included here, since add takes the type itself as a template
 * argument.
 */
#include "ui/types.h"

#include "engine/scene/component_type.h"
#include "ui/count_chooser.h"
#include "ui/detail_page.h"
#include "ui/dialog/dialog_page.h"
#include "ui/discount_item.h"
#include "ui/emoji/emoji_extension.h"
#include "ui/emoji/emoji_manage.h"
#include "ui/gallery/gallery_page.h"
#include "ui/gallery/movement_strip.h"
#include "ui/gallery/sample_page.h"
#include "ui/getway/get_way_page.h"
#include "ui/lists/scroll_arrows.h"
#include "ui/lists/shrinks_to_list.h"
#include "ui/notice/common_help_page.h"
#include "ui/notice/game_notice_page.h"
#include "ui/popups/label_popup_menu_page.h"
#include "ui/popups/popup_menu_page.h"
#include "ui/score_boxes.h"
#include "ui/screen_adaptive.h"
#include "ui/tabs/award_steps.h"
#include "ui/texts/language_setting.h"
#include "ui/tips/add_pro_trip_page.h"
#include "ui/tips/dele_trip.h"
#include "ui/tips/label_center_tip_page.h"
#include "ui/tips/label_tip_page.h"
#include "ui/tips/pay_tip_page.h"
#include "ui/tips/tap_hint.h"
#include "ui/tips/wait_tip_page.h"
#include "ui/top_money_page.h"
#include "ui/windows/award_pages.h"
#include "ui/windows/award_tip_page.h"
#include "ui/windows/buy_times_page.h"
#include "ui/windows/cheering_leader.h"
#include "ui/windows/choose_award_page.h"
#include "ui/windows/count_pages.h"
#include "ui/windows/gain_equip_show_page.h"
#include "ui/windows/item_detail_pages.h"
#include "ui/windows/select_award.h"
#include "ui/windows/window_gallery.h"

// Not every class of the UI stands here. TipUIAniTemplate is put on a node from code, by AddAni,
// and WindowPage and AwardWindow serve as bases for other pages.
void registerUiTypes(ComponentTypes& types) {
  types.add<SamplePage>("SamplePage");
  types.add<GalleryPage>("GalleryPage");
  types.add<MovementStrip>("MovementStrip");
  types.add<CountChooser>("CountChooser");
  types.add<TopMoneyPage>("TopMoneyPage");
  types.add<DiscountItem>("DiscountItem");
  types.add<GetWayPage>("GetWayPage");
  types.add<GetWayTab>("GetWayTab");
  types.add<GetWayList>("GetWayList");
  types.add<ScreenAdaptive>("ScreenAdaptive");
  types.add<ScreenEdge>("ScreenEdge");
  types.add<ScrollArrows>("ScrollArrows");
  types.add<ScrollMore>("ScrollMore");
  types.add<ShrinksToList>("ShrinksToList");
  types.add<TapHint>("TapHint");
  types.add<CheeringLeader>("CheeringLeader");
  // A panel can be of this type itself: its f_RegEvent and f_UnregEvent do nothing, so it just
  // shows and hides mPanel.
  types.add<SubPanelBase>("SubPanelBase");
  types.add<AwardSteps>("AwardSteps");
  types.add<ScoreBoxes>("ScoreBoxes");
  types.add<LanguageSetting>("LanguageSetting");
  types.add<EmojiExtension>("EmojiExtension");
  types.add<EmojiManage>("EmojiManage");
  types.add<InputEmoji>("InputEmoji");
  types.add<DeleTrip>("DeleTrip");
  types.add<AddProTripPage>("AddProTripPage");
  types.add<LabelTipPage>("LabelTipPage");
  types.add<LabelTipItem>("LabelTipItem");
  types.add<LabelCenterTipPage>("LabelCenterTipPage");
  // This is the name of the class, not of the page, which its header opens as PayTipPage.
  types.add<PccaccyTipPage>("PccaccyTipPage");
  types.add<WaitTipPage>("WaitTipPage");
  types.add<CommonHelpPage>("CommonHelpPage");
  types.add<GameNoticePage>("GameNoticePage");
  types.add<LabelPopupMenuPage>("LabelPopupMenuPage");
  types.add<DialogPage>("DialogPage");
  types.add<DialogItem>("DialogItem");
  types.add<PopupMenuPage>("PopupMenuPage");
  types.add<TopPopupMenuPage>("TopPopupMenuPage");
  types.add<SelectPage>("SelectPage");
  types.add<ResourceCommonItemDetailPage>("ResourceCommonItemDetailPage");
  types.add<ResourceCommonItemDetail2Page>("ResourceCommonItemDetail2Page");
  types.add<GainAwardShowPage>("GainAwardShowPage");
  types.add<GainEquipShowPage>("GainEquipShowPage");
  types.add<ItemsShowPage>("ItemsShowPage");
  // PreviewBoxPage and BoxGetSubPage derive from this one, yet have lines of their own, as each is
  // opened with its own kind of parameter.
  types.add<AwardGetSubPage>("AwardGetSubPage");
  types.add<PreviewBoxPage>("PreviewBoxPage");
  types.add<BoxGetSubPage>("BoxGetSubPage");
  types.add<AwardTipPage>("AwardTipPage");
  // A single tip, not a page: AwardTipPage passes this name to f_Tell and fills the AwardTipItem
  // that it gets.
  types.add<AwardTipItem>("AwardTipItem");
  types.add<ChooseAwardPage>("ChooseAwardPage");
  types.add<SelectAward>("SelectAward");
  types.add<MutiOperatePage>("MutiOperatePage");
  types.add<SellPage>("SellPage");
  types.add<LegionDungeonBuyPage>("LegionDungeonBuyPage");
  types.add<WindowGallery>("WindowGallery");
}
