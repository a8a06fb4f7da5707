/*
 * Shows the training slots as cards and turns taps into requests to the training pool.
 * f_CustomAwake builds one card for each slot, and from then on a position in items_ is also the
 * slot's number in the pool, used both for drawing and for asking. The paying buttons first check
 * prices, tokens or free places on the spot, then send the request with handlers for success and
 * failure. The page keeps no training state of its own: drawing reads the pool again each time.
 */
#include "dungeon/training/tarining_page.h"

#include "dungeon/training/tarining_and_tactical_pool.h"
#include "framework/game/events.h"
#include "framework/util/message_box.h"
#include "playerdata/base_goods_pool.h"
#include "playerdata/user_data_unit.h"
#include "tables/game/game_param.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/red_dots.h"
#include "ui/ui_tool.h"

namespace {

// Texts of the translation table.
enum Text {
  // The values are keys of that table and have to change together with it. Prices is filled with
  // three values and NoSycee with one, in the order in which the calls pass them.
  Prices = 1619,
  NoFreePlace = 1620,
  NoSycee = 1621,
  NoMoney = 1622,
  NoAwards = 1623,
  Trained = 1624,
  TrainingFailed = 1625,
  Collected = 1626,
  CollectingFailed = 1627,
  TrainingAllFailed = 1628,
  CollectingAllFailed = 1629,
  SyceeTrainingFailed = 1630,
};

using Pool = TariningAndTacticalPool;

Pool& pool() {
  return *pools().m_TariningAndTacticalPool;
}

// A parameter without a row counts as a price of 0.
int priceOf(int which) {
  const GameParamDT* row = tables().m_GameParamSC.f_GetSC(which);
  return row ? row->iParam1 : 0;
}

int tokens() {
  return pools().m_BaseGoodsPool->f_GetHaveNumByTemplate(Pool::TariningGoodsId);
}

// One token, free time above 0 or enough money is sufficient by itself: with no tokens, no free
// time and a price of 500, having 500 passes and 499 does not. The answer is for a single
// training, also when Btn_OneKeyTarining asks.
bool canPay() {
  return tokens() > 0 || pool().f_GetFreeTime() > 0 ||
         pools().m_UserData->f_GetProperty(eUserAttr_Money) >= priceOf(Pool::kMoneyPrice);
}

// A slot counts as free while its awardId is 0. Btn_OneKeyGet looks at TimeStamp instead.
bool hasFreePlace() {
  return std::ranges::count(pool().m_TariningInfo().m_TariningInfo, 0, &TariningInfoItem::awardId) >
         0;
}

}  // namespace

void TariningPage::f_CustomAwake() {
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money});
  UITool::f_LoadTexture(f_GetObject("Bg"), "UI/TextureRemove/Tarining/Texture_TariningBg");
  bind("SyceeTarining", &TariningPage::Btn_SyceeTarining);
  bind("OneKeyTarining", &TariningPage::Btn_OneKeyTarining);
  bind("OneKeyGetAward", &TariningPage::Btn_OneKeyGet);
  bind("Btn_Tactical", &TariningPage::Btn_OpenTactical);
  bind("Btn_Close", &TariningPage::f_GoBack);
  const Handle<Node> grid = f_GetObject("ItemParent");
  // Cards and slots must stay in the same order and number, since UpdateMainUI and f_Update use
  // one index for both, and at() throws when the pool has fewer slots than there are cards.
  for (int i = 0; i < std::ssize(pool().m_TariningInfo().m_TariningInfo); ++i) {
    const Handle<Node> object = f_GetObject("Item")->copyTo(*grid, "Item" + std::to_string(i));
    object->active(true);
    const auto item = object->get<TariningItem>();
    // These two clicks do not go through bind, so its check for moving cards does not cover them;
    // GetAwardSend makes that check itself.
    f_RegClickEvent(item->ItemBg, this, [this, i] { OneTariningSend(i); });
    f_RegClickEvent(item->Btn_GetAward, this, [this, i] { GetAwardSend(i); });
    items_.push_back(item);
  }
  uiEvents().f_AddListener(UIMessageDef::UI_UPDATE_USERINFOR, {this, &TariningPage::UpdateGUI});
}

void TariningPage::bind(const char* button, void (TariningPage::*handler)()) {
  f_RegClickEvent(button, this, [this, handler] {
    if (!IsTween()) (this->*handler)();
  });
}

bool TariningPage::IsTween() const {
  return std::ranges::any_of(items_, [](const auto& item) { return item->IsTween(); });
}

void TariningPage::InitRaddot() {
  UITool::f_BindReddot(f_GetObject("Btn_Tactical"), {EM_ReddotMsgType::TacticalStdySkill});
}

void TariningPage::UpdateReddotUI() {
  pools().m_ReddotMessagePool->f_ForceUpdateUI(EM_ReddotMsgType::TacticalStdySkill);
}

void TariningPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  UpdateMainUI();
  // The page has already been drawn from what the pool holds, so it does not stay blank until the
  // answer. Success has no handler here; f_Update hands the cards the pool's current slots.
  pool().f_TrainingSendInfo(f_Wait({}));
}

void TariningPage::UI_UNHOLD(const Arg& data) {
  UIFramwork::UI_UNHOLD(data);
  UpdateMainUI();
}

void TariningPage::UpdateMainUI() {
  f_GetObject("lianbingchang_lianbing_01")->active(false);
  for (std::size_t i = 0; i < items_.size(); ++i)
    items_[i]->UpdateItem(pool().m_TariningInfo().m_TariningInfo.at(i));
  UpdateGUI();
}

void TariningPage::f_Update() {
  // UpdateMainUI hides this node; here it is the common goal handed to the cards.
  const Handle<Node> goal = f_GetObject("lianbingchang_lianbing_01");
  for (std::size_t i = 0; i < items_.size(); ++i)
    items_[i]->f_Follow(pool().m_TariningInfo().m_TariningInfo.at(i), goal);
}

void TariningPage::UpdateGUI() {
  f_SetText("DescLabel", CommonTools::f_GetTransLanguage(Prices, pool().f_GetFreeTime(),
                                                         priceOf(Pool::kMoneyPrice),
                                                         priceOf(Pool::kSyceePrice)));
  const Handle<Node> goods = f_GetObject("TariningGoods");
  UITool::f_SetItem(goods, {EM_ResourceType::Good, Pool::TariningGoodsId, tokens()});
  if (tokens() == 0) setText(goods, "Num", "0");  // a cell tells of none by saying nothing
}

// --- Training ---

void TariningPage::OneTariningSend(int slot) {
  if (!canPay()) return UITool::Ui_Trip(NoMoney);
  pool().f_TrainingTransSend(slot,
                             f_Wait({this, [] { UITool::Ui_Trip(Trained); }}, TrainingFailed));
}

void TariningPage::Btn_SyceeTarining() {
  if (!hasFreePlace()) return UITool::Ui_Trip(NoFreePlace);
  const int price = priceOf(Pool::kSyceePrice);
  // Tokens and free time do not count here: the sycee must cover the whole price, which the
  // message names.
  if (pools().m_UserData->f_GetProperty(eUserAttr_Sycee) < price)
    return UITool::Ui_Trip(NoSycee, price);
  pool().f_TacticalTransSycee(f_Wait({}, SyceeTrainingFailed));
}

void TariningPage::Btn_OneKeyTarining() {
  if (!hasFreePlace()) return UITool::Ui_Trip(NoFreePlace);
  if (!canPay()) return UITool::Ui_Trip(NoMoney);
  pool().f_OneKeyMoneyTrainingTransSend(f_Wait({}, TrainingAllFailed));
}

// --- Awards ---

// One by one they say nothing of how it went.
void TariningPage::GetAwardSend(int slot) {
  if (IsTween()) return;
  const auto onSuccess = [] {
    pools().m_ReddotMessagePool->f_MsgSubtract(EM_ReddotMsgType::TariningGetAward);
    MessageBox::DEBUG("{0}", CommonTools::f_GetTransLanguage(Collected));
  };
  const auto onFail = [](const Arg& code) {
    MessageBox::DEBUG("{0}{1}", CommonTools::f_GetTransLanguage(CollectingFailed), code.toInt());
  };
  pool().f_TrainingGetAward(slot, f_Wait({this, onSuccess}, {this, onFail}));
}

void TariningPage::Btn_OneKeyGet() {
  // A TimeStamp other than 0 in one slot is enough to send the request; it is not compared with
  // the clock here.
  const auto waits = [](const TariningInfoItem& slot) { return slot.TimeStamp != 0; };
  if (std::ranges::none_of(pool().m_TariningInfo().m_TariningInfo, waits))
    return UITool::Ui_Trip(NoAwards);
  const auto onSuccess = [] {
    // One request collects for all slots, so the message is reset, where GetAwardSend subtracts
    // from it.
    pools().m_ReddotMessagePool->f_MsgReset(EM_ReddotMsgType::TariningGetAward);
  };
  pool().f_TacticalPickupOneKey(f_Wait({this, onSuccess}, CollectingAllFailed));
}

void TariningPage::Btn_OpenTactical() {
  UITool::f_GotoPage(*this, "TacticalPage");
}
