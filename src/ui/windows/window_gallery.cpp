/*
 * Shows a page of buttons, each of which opens another window with sample data, and beside them
 * one chest box per state. The table kWindows pairs a label with a plain function; f_CustomAwake
 * hands it to the grid helper, which dresses one button per row, and a click runs that row's
 * function. Nothing is opened or looked up before the click. Some samples are written out here,
 * while others are read from the player's pools at that moment, so the entries about the second
 * hero need a player who has one in the team.
 */
#include "ui/windows/window_gallery.h"

#include "battle/battle_finish_param.h"
#include "cards/card_texts.h"
#include "cards/details/fate_pages.h"
#include "cards/details/skill_pages.h"
#include "engine/ui/label.h"
#include "equipment/manage/one_key_transure_up_lv.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/award_pool.h"
#include "playerdata/base_goods_pool.h"
#include "playerdata/data_pool.h"
#include "tables/base/sc_pool.h"
#include "team/team_pool.h"
#include "ui/lists/grid_util.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

namespace {

using enum EM_ResourceType;

constexpr int kEnergyPill = 200;
constexpr int kBox = 313;        // goods that leave a choice of heroes
// The award tip entry also uses the number before this one, 1303, so a change here moves both of
// its awards.
constexpr int kBoxAward = 1304;  // an award of five things

// One thing of each of eight resource types, as type, id and number. For Money the id is a user
// attribute instead of a row of a goods table. Four entries share this list, so a change shows in
// the gain, claim, card-turning and victory windows alike.
AwardList someThings() {
  return {{Money, eUserAttr_Sycee, 888}, {Good, 200, 10},       {Card, 1201, 1},
          {CardFragment, 1300, 30},      {Equip, 3016, 1},      {EquipFragment, 4000, 12},
          {Treasure, 5012, 1},           {AwakenEquip, 2101, 3}};
}

AwardList allGoods() {
  AwardList all;
  // The id serves as the number too: goods 200 are listed with a count of 200. Counts therefore
  // differ from row to row.
  for (const BaseGoodsDT* goods : tables().m_BaseGoodsSC.f_GetAll())
    all.emplace_back(Good, goods->iId, goods->iId);
  return all;
}

// None for players who have none.
std::shared_ptr<BaseGoodsPoolDT> ownedBox() {
  // The search goes by template id, and the first match is taken.
  for (const auto& goods : pools().m_BaseGoodsPool->f_GetAll())
    if (goods->m_iTempleteId() == kBox) return goods;
  // The entry for SelectAward hands this null on as the page's argument.
  return nullptr;
}

// The treasure, property and skill entries dereference the result at once, so they need a hero in
// this position.
std::shared_ptr<TeamPoolDT> secondHero() {
  return pools().m_TeamPool->f_GetForId(eFormationPos_Assist1);
}

// Looked up at each click, so the upgrade window gets what the hero wears then.
TreasurePool::Ref wornTreasure() {
  return secondHero()->f_GetTreasurePoolDT(eEquipPare_MagicLeft);
}

// The function is a plain pointer, which a lambda converts to only if it captures nothing. An
// entry has to reach what it needs through global access such as pools() or gallery().
struct Window {
  const char* name;
  void (*open)();
};

// The page gets its own shared copy, because callers pass a temporary that is gone when the click
// has been handled.
void showThing(const ResourceCommonDT& thing) {
  ccUIManage::f_Open("ResourceCommonItemDetailPage", std::make_shared<ResourceCommonDT>(thing));
}

// f_GotoPage wants the page it starts from, and the entries cannot capture it, so it is found by
// its name. The string must stay the name under which the manage class knows this page.
Handle<ccUIBase> gallery() {
  return ccUIManage::GetInstance().f_GetUIHandler("WindowGallery");
}

// A label becomes the name of its button's node as well. Two equal labels would give two buttons
// that a search by name cannot tell apart.
const std::vector<Window> kWindows = {
    {"道具信息", [] { showThing({Good, kEnergyPill, 10}); }},
    {"宝箱信息", [] { showThing({Good, kBox, 1}); }},
    {"武将信息", [] { showThing({Card, 1201, 1}); }},
    {"恭喜获得", [] { ccUIManage::f_Open(GainAwardShowParam{someThings()}); }},
    {"获得武将", [] { UITool::f_GotoPage(*gallery(), EquipSythesis{{{Card, 1201, 1}}}); }},
    {"合成装备", [] { UITool::f_GotoPage(*gallery(), EquipSythesis{{{Equip, 3016, 3}}}); }},
    {"十连招募",
     [] {
       // largeQuality is set by hand beside the ten heroes; the two shorter uses of EquipSythesis
       // above leave it at its default.
       UITool::f_GotoPage(*gallery(), EquipSythesis{.things = {{Card, 1109, 1},
                                                               {Card, 1207, 1},
                                                               {Card, 1100, 1},
                                                               {Card, 1217, 1},
                                                               {Card, 1303, 1},
                                                               {Card, 1308, 1},
                                                               {Card, 1101, 1},
                                                               {Card, 1311, 1},
                                                               {Card, 1403, 1},
                                                               {Card, 1416, 1}},
                                                    .largeQuality = 5});
     }},
    {"法宝置换", [] { UITool::f_GotoPage(*gallery(), "TransmigrationTreasurePage"); }},
    {"法宝升级", [] { ccUIManage::f_Open(OneKeyTransureUpLvParam{wornTreasure()}); }},
    {"奖励提示",
     [] {
       // One click opens the tip twice in a row, first with award 1303 and then with 1304, each
       // under its own title.
       ccUIManage::f_Open(AwardTipPageParam{"首次通关奖励", kBoxAward - 1});
       ccUIManage::f_Open(AwardTipPageParam{"通关奖励", kBoxAward});
     }},
    {"物品一览", [] { ccUIManage::f_Open(ItemShowPageParam{"物品一览", allGoods()}); }},
    {"副本宝箱",
     [] {
       ccUIManage::f_Open(BoxGetSubPageParam{
           .mBoxId = kBoxAward, .mExtradInfo = "12", .mBoxState = EM_BoxGetState::CanGet});
     }},
    {"关卡宝箱",
     [] {
       // This entry names the box type, while the one above keeps the default. Together with the
       // preview below, the three entries cover CanGet, Lock and AlreadyGet.
       ccUIManage::f_Open(BoxGetSubPageParam{.mBoxId = kBoxAward,
                                             .mExtradInfo = "虎牢关前三英战吕布",
                                             .mBoxType = EM_BoxType::Tollgate,
                                             .mBoxState = EM_BoxGetState::Lock});
     }},
    {"宝箱预览",
     [] {
       ccUIManage::f_Open(PreviewBoxPageParam{.iAwardId = kBoxAward,
                                              .szTitle = "宝箱预览",
                                              .szDesc = "累计登录七天可领取",
                                              .AwardGetState = EM_BoxGetState::AlreadyGet});
     }},
    {"领取奖励",
     [] {
       ccUIManage::f_Open(AwardGetSubPageParam{.m_eGetState = EM_BoxGetState::CanGet,
                                               .m_szTitle = "首充奖励",
                                               .m_szContent = "充值任意金额可领取",
                                               .m_AwardList = someThings()});
     }},
    {"首充好礼", [] { ccUIManage::f_Open("FirstRechargePage"); }},
    {"使用购买", [] { ccUIManage::f_Open(GoodUseAndBuyPageParam{kEnergyPill}); }},
    {"选择奖励", [] { ccUIManage::f_Open("SelectAward", ownedBox()); }},
    {"翻牌", [] { ccUIManage::f_Open(ChooseAwardParam{someThings(), 2}); }},
    {"批量出售",
     [] {
       ccUIManage::f_Open(
           SellPageParam{.goods = {Good, 200, 99}, .moneyType = eUserAttr_Money, .SellNum = 500});
     }},
    {"批量合成",
     [] {
       // The 13 in the hint is plain text and does not follow canUserTimes; change the two
       // together.
       ccUIManage::f_Open(MutiOperateParam{.goods = {CardFragment, 1201, 130},
                                           .canUserTimes = 13,
                                           .userHint = "最多可合成13次",
                                           .title = "批量合成"});
     }},
    {"转盘", [] { ccUIManage::f_Open("TurntablePage"); }},
    {"往日节日", [] { ccUIManage::f_Open("OldFestivalsPage"); }},
    {"排行榜", [] { ccUIManage::f_Open("RankListPage"); }},
    {"获取途径", [] { ccUIManage::f_Open(GetWayPageParam{Money, eUserAttr_GodSoul}); }},
    {"战斗胜利",
     [] {
       ccUIManage::f_Open(
           BattleFinishParam{.StarNum = 3, .listAward = someThings(), .EnergyCost = 6});
     }},
    {"战斗失败", [] { ccUIManage::f_Open(BattleFinishParam{}); }},
    {"武将属性",
     [] {
       ccUIManage::f_Open("CardPropertyDetailPage",
                          std::make_shared<RoleProperty>(pools().m_TeamPool->f_GetCardAllProperty(
                              *secondHero()->m_CardPoolDT)));
     }},
    {"武将技能",
     [] {
       // Index 1 is the second skill, so the hero's table row must have at least two.
       const CardDT& card = *secondHero()->m_CardPoolDT->m_CardDT();
       ccUIManage::f_Open("SkillIntroDetailPage", CardTexts::f_GetSkill(*card.m_aMagicDT()[1]));
     }},
    {"军团技能",
     [] {
       ccUIManage::f_Open(SkillInfoPageParam{.iconId = 3,
                                             .mSkillName = "擂鼓",
                                             .mCurLevelName = "当前等级：12",
                                             .mContent = "全体军团成员的武将攻击提升120点"});
     }},
    {"武将缘分", [] { ccUIManage::f_Open("FateIntroDetailPage", eFormationPos_Assist1); }},
    {"豪华签到", [] { ccUIManage::f_Open("ActivityGallery"); }},
    {"阵容变化",
     [] {
       // The changes hold a large rise, a rise of one, a fall and a zero, so that each sign is
       // seen in one picture.
       ccUIManage::f_Open(FateTripParam{.m_TeamPoolDT = secondHero(),
                                        .m_Pro = {320, 1, -15, 0},
                                        .m_Hp = 4800,
                                        .m_MasterLevel = {3, 0, 0, 2}});
     }},
};

}  // namespace

void WindowGallery::f_CustomAwake() {
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money, eUserAttr_Fame, 105, 108});
  GridUtil::f_SetGridView(f_GetObject("Buttons"), f_GetObject("Button"), kWindows,
                          {this, [this](Node& button, const Window& window) {
                             button.name(window.name);
                             button.getBelow<Label>()->text(window.name);
                             // Only the function pointer is captured, by value, so the click
                             // handler does not lean on the row reference it was made from.
                             f_RegClickEvent(&button, this, [open = window.open] { open(); });
                           }});
  using enum EM_BoxGetState;
  // Type, text and last argument are the same for the three boxes, so the state alone makes them
  // look different.
  GridUtil::f_SetGridView(f_GetObject("Boxes"), f_GetObject("Box"),
                          std::vector{Lock, CanGet, AlreadyGet},
                          {[](Node& box, const EM_BoxGetState& state) {
                            UITool::f_SetBox(&box, EM_BoxType::Chapter, state, "12", true);
                          }});
}
