/*
 * Offers the red packets in two views, one for taking shares and one for giving packets away, and
 * passes the player's choices to the pool. Opening it asks the pool for the packets; their arrival
 * is broadcast as UI_SELF_LEGION_INFO_UPDATE, which leads back to UpdateGUI. That method redraws
 * both views from the pool, whichever is seen. The page itself holds only the chosen kind and the
 * scroll list, so counts and limits are read afresh at each use. Taking and giving check the day's
 * counts here before anything is sent, and results return through callbacks bound to the page.
 */
#include "legion/packets/legion_red_packet_page.h"

#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "legion/legion_dialogs.h"
#include "legion/members_only.h"
#include "playerdata/data_pool.h"
#include "ui/money.h"
#include "ui/painters.h"
#include "ui/red_dots.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

namespace {

// Texts of the translation table.
enum Text {
  // Names without a number go on from the one before: LeftToday is 719 and Taken is 723. A name
  // put in between moves those behind it, up to the next explicit number, to other texts.
  SentToday = 718,
  LeftToday,
  OfSycee,
  NothingLeft,
  QueryFailed,
  Taken,
  IsGone = 725,
  LimitReached,
  TakingFailed,
  Sent = 729,
  MostADay = 732,
};

constexpr int kHostess = 11191;  // the model who stands beside the packets
constexpr auto kDot = EM_ReddotMsgType::LegionRedPacket;

// The button names serve twice: f_CustomAwake fills and wires them, UpdateGUI marks the chosen
// one. A new kind needs a row here, one in the pool's kKinds and a button in the layout.
constexpr std::pair<const char*, EM_RedPacket> kChoices[] = {
    {"BtnRed200", EM_RedPacket::Packet200},
    {"BtnRed500", EM_RedPacket::Packet500},
    {"BtnRed1000", EM_RedPacket::Packet1000},
};

LegionRedPacketPool& pool() {
  return *pools().m_LegionRedPacketPool;
}

// The giver pays the whole content, so Packet500 costs 500 Sycee. A type that kKinds lacks would
// come out at 0.
ResourceCommonDT priceOf(EM_RedPacket type) {
  return moneyOf(eUserAttr_Sycee, f_GetRedPacketKind(static_cast<int>(type)).iSycee);
}

}  // namespace

void LegionRedPacketPage::f_CustomAwake() {
  f_ForMembersOnly(*this);
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money, eUserAttr_LegionContribution});
  UITool::f_CreateRole(f_GetObject("RoleParent"), HeroLook::ofModel(kHostess), 1);
  f_RegClickEvent("BackBtn", this, &LegionRedPacketPage::f_GoBack);
  f_RegClickEvent("BtnReceiveTap", this, [this] { ShowContent(false); });
  f_RegClickEvent("BtnSendTap", this, [this] { ShowContent(true); });
  f_RegClickEvent("BtnSendPage", this, [this] { ShowContent(true); });
  f_RegClickEvent("BtnRank", this, [] { ccUIManage::f_Open("LegionRedRankPage"); });
  f_RegClickEvent("BtnSendMoney", this, &LegionRedPacketPage::f_Give);
  for (const auto& [button, type] : kChoices) {
    const RedPacketKind& kind = f_GetRedPacketKind(static_cast<int>(type));
    const Handle<Node> choice = f_GetObject(button);
    choice->child("Icon")->get<Sprite>()->sprite(kind.icon);
    setText(*choice, "Name",
            std::to_string(kind.iSycee) + CommonTools::f_GetTransLanguage(OfSycee));
    setText(*choice, "Shares", formatted("共{0}份", kind.iCount));
    // A click only changes the choice and redraws the mark and the price. Nothing is sent before
    // BtnSendMoney.
    f_RegClickEvent(choice, this, [this, type] {
      emRedPacket = type;
      UpdateGUI();
    });
  }
  uiEvents().f_AddListener(UIMessageDef::UI_SELF_LEGION_INFO_UPDATE,
                           {this, &LegionRedPacketPage::UpdateGUI});
}

void LegionRedPacketPage::InitRaddot() {
  UITool::f_BindReddot(f_GetObject("BtnReceiveTap"), {kDot});
}

void LegionRedPacketPage::UpdateReddotUI() {
  pools().m_ReddotMessagePool->f_ForceUpdateUI(kDot);
}

// Shows at once what the pool still holds, then asks for news. The view is reset only after
// UpdateGUI has handed the new packets to the list.
void LegionRedPacketPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  ShowContent(false);
  const auto show = [this] {
    UpdateGUI();
    packets_.f_ResetView();
  };
  pool().f_GetRedPacketInfo(f_Wait({this, show}, QueryFailed));
}

void LegionRedPacketPage::ShowContent(bool isGiving) {
  // Set from code as well, because UI_OPEN and BtnSendPage come here without a click on the tab
  // itself.
  f_GetObject<Toggle>(isGiving ? "BtnSendTap" : "BtnReceiveTap")->on(true);
  f_GetObject("ReceiveMoneyTap")->active(!isGiving);
  f_GetObject("SendMoneyTap")->active(isGiving);
  UpdateGUI();
}

void LegionRedPacketPage::UpdateGUI() {
  constexpr int kLine = 236, kWide = 550, kLines = 5;
  // Ends in "2/5" when two were given today.
  f_SetText("LabelSendHintLeft",
            formatted("{0}{1}/{2}", CommonTools::f_GetTransLanguage(SentToday),
                      pool().m_curSendPacketTimes(), LegionRedPacketPool::m_DaySendPacketTimes));
  f_SetText("TodayLeftRecvTimes",
            CommonTools::f_GetTransLanguage(LeftToday, pool().m_TodayLeftRecvTimes()));
  for (const auto& [button, kind] : kChoices)
    f_GetObject(button)->child("Chosen")->active(kind == emRedPacket);
  UITool::f_SetPrice(f_GetObject("SendCost"), priceOf(emRedPacket));
  const auto& packets = pool().f_GetAll();
  f_GetObject("NullTip")->active(packets.empty());
  packets_.f_Show(kLine, 2, kWide, kLines, f_GetObject("ItemParent"), f_GetObject("RedPacketItem"),
                  &packets, {this, &LegionRedPacketPage::OnItemUpdate});
}

// m_Kind needs no null check, since the pool sets it for each packet before the list is announced.
void LegionRedPacketPage::OnItemUpdate(Node& row, const Ref& packet) {
  const RedPacketKind& kind = *packet->m_Kind;
  const bool isEmpty = packet->f_IsEmpty();
  row.child("Icon")->get<Sprite>()->sprite(kind.icon);
  setText(row, "Player", pools().m_GeneralPlayerPool->f_GetName(packet->m_PlayerId));
  setText(row, "Name",
          formatted("{0}{1}（{2}/{3}）", kind.iSycee, CommonTools::f_GetTransLanguage(OfSycee),
                    packet->m_CurCount, kind.iCount));
  const Handle<Node> progress = row.child("Progress");
  // A kind unknown to this client has 0 Sycee; its bar is drawn full instead of dividing by zero.
  // The cast keeps the fraction: 150 of 200 gives 0.75, where whole numbers would give 0.
  progress->get<Slider>()->value(kind.iSycee == 0 ? 1 : float(packet->m_CurSycee) / kind.iSycee);
  setText(*progress, "Text", formatted("({0} / {1})", packet->m_CurSycee, kind.iSycee));
  // Exactly one of the three is active. Emptiness comes first, so an empty packet shows BtnLock
  // even if the player had a share of it.
  row.child("BtnLock")->active(isEmpty);
  row.child("HasGet")->active(!isEmpty && packet->m_MyIsGet);
  row.child("BtnGet")->active(!isEmpty && !packet->m_MyIsGet);
  // The handler keeps its own copy of the Ref, so the packet outlives its removal from the pool
  // for as long as the button can call f_Take.
  f_RegClickEvent(row.child("BtnGet"), this, [this, packet] { f_Take(*packet); });
}

// --- Taking ---

void LegionRedPacketPage::f_Take(const LegionRedPacketPoolDT& packet) {
  // Spares the request when the server's last count leaves no share for today.
  if (pool().m_TodayLeftRecvTimes() < 1) return UITool::Ui_Trip(NothingLeft);
  // Receives the amount from the server's share message, which arrives ahead of the result of the
  // request.
  const auto onShare = [](int sycee) {
    ccUIManage::f_Open(GainAwardShowParam{{{EM_ResourceType::Money, eUserAttr_Sycee, sycee}}});
  };
  // Copies the id instead of holding on to the packet, because the answer comes after this method
  // has returned.
  const auto onFailed = [this, id = packet.iId()](const Arg& code) {
    f_OnTakingFailed(id, code.toInt());
  };
  pool().f_ReceiveRedPacket(packet.iId(),
                            f_Wait({this, [] { UITool::Ui_Trip(Taken); }}, {this, onFailed}),
                            {this, onShare});
}

// Chooses the message by the server's code. Only eOR_OutOfTimeRange also removes the packet, which
// recounts the red dot; after a reached limit or another failure the packet stays in the pool.
void LegionRedPacketPage::f_OnTakingFailed(int64_t packetId, int code) {
  if (code == eOR_TimesLimit) return UITool::Ui_Trip(LimitReached);
  if (code != eOR_OutOfTimeRange) return UITool::Ui_Trip(UITool::f_GetFailure(TakingFailed, code));
  UITool::Ui_Trip(IsGone);
  pool().f_Remove(packetId);
}

// --- Giving ---

void LegionRedPacketPage::f_Give() {
  // With four given today a fifth still goes out; with five the player is told the limit, before
  // the price is looked at.
  if (pool().m_curSendPacketTimes() >= LegionRedPacketPool::m_DaySendPacketTimes)
    return UITool::Ui_Trip(MostADay, LegionRedPacketPool::m_DaySendPacketTimes);
  if (!UITool::f_IsEnough(priceOf(emRedPacket))) return;
  // Does not add a packet to the list: that arrives by SC_LegionRedPacketInfo and redraws the page
  // through the listener.
  const auto onSent = [this] {
    UITool::Ui_Trip(Sent);
    packets_.f_ResetView();
  };
  pool().f_SendRedPacket(emRedPacket, f_Wait({this, onSent}));
}
