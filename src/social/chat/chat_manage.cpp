/*
 * Runs the chat window: three channels share one view and one input field. ChatType_ is the
 * channel on show and the one written to, shown_ the id of the last line handed to the view, while
 * the private partner lives in ChatPool. New lines come in through RECEIVEMESSAGE and ShowAllChat;
 * Chat_Send checks the text step by step and hands it to the pool, which reports a refusal back.
 */
#include "social/chat/chat_manage.h"

#include "engine/ui/touch.h"
#include "framework/game/events.h"
#include "legion/legion_infor.h"
#include "playerdata/block_word_pool.h"
#include "playerdata/data_pool.h"
#include "playerdata/general_player_pool.h"
#include "playerdata/user_data_unit.h"
#include "social/chat/chat_param.h"
#include "social/chat/chat_pool.h"
#include "ui/dialog/dialog_pool.h"
#include "ui/emoji/emoji_extension.h"
#include "ui/red_dots.h"
#include "ui/texts/texts.h"
#include "ui/texts/trimmed.h"
#include "ui/ui_tool.h"

namespace {

using enum EM_ChatChan;

// Texts of the translation table.
enum Text { LevelTooLow = 1147, Empty, WithEmojis, Blocked, TooLong, CommandDone, TooSoon };

// The last value that is still silent: 10 may not write, 11 may.
constexpr int kMostSilentVip = 10;  // experience
constexpr int kLevel = 20;

struct Channel {
  EM_ChatChan channel;
  const char* button;
  EM_ReddotMsgType dot;
};
// Every channel that can be shown needs a row here, as showChannel uses the result of its search
// unchecked.
constexpr Channel kChannels[] = {
    {eChan_World, "WorldBtn", EM_ReddotMsgType::ChatWordNewMsg},
    {eChan_Legion, "GroupBtn", EM_ReddotMsgType::ChatLegionNewMsg},
    {eChan_Private, "PrivateBtn", EM_ReddotMsgType::ChatPrivateNewMsg}};

// Words for those who test stories: whether dialogs are told only once.
constexpr std::pair<std::string_view, bool> kCommands[] = {{"DialogLimitOn", false},
                                                           {"DialogLimitOff", true}};

bool carryOut(std::string_view word) {
  // The whole word has to match, capitals included. Anything else is left to be sent as ordinary
  // text.
  const auto* command =
      std::ranges::find(kCommands, word, &std::pair<std::string_view, bool>::first);
  if (command == std::end(kCommands)) return false;
  pools().m_DialogPool->m_IgnoreDialogLimit = command->second;
  return true;
}

// Why the player can't write yet; empty when he can.
std::string whySilent() {
  const UserDataUnit& player = *pools().m_UserData;
  // Both conditions must hold, and the VIP one is reported first. Level 20 is enough, 19 is not.
  if (player.f_GetProperty(eUserAttr_Vip) <= kMostSilentVip) return "需要充值50元及以上方可发言";
  if (player.f_GetProperty(eUserAttr_Level) < kLevel)
    return CommonTools::f_GetTransLanguage(LevelTooLow);
  return "";
}

void tellLimit() {
  constexpr int kBytesOfOne = 3;  // Chinese character
  const int most = ChatPool::kMostBytes;
  // Names the limit twice, in Chinese characters and in bytes: 90 bytes would be told as 30
  // characters.
  UITool::Ui_Trip(TooLong, most / kBytesOfOne, most);
}

ChatPool& pool() {
  return *pools().m_ChatPool;
}

}  // namespace

void ChatManage::f_CustomAwake() {
  f_CloseBy({"Back", "MaskClose"});
  for (const Channel& one : kChannels)
    f_RegClickEvent(one.button, this, [this, channel = one.channel] { showChannel(channel); });
  f_RegClickEvent("EmojiBtn", this, [this] { f_GetObject("SeleEmoji")->active(true); });
  f_RegClickEvent("Send", this, &ChatManage::Chat_Send);
  uiEvents().f_AddListener(UIMessageDef::RECEIVEMESSAGE, {this, &ChatManage::ShowAllChat});
  // The partner may have got onto the black list.
  uiEvents().f_AddListener(UIMessageDef::UI_FRIENDDATA_UPDATE, {this, [this] {
                                                                  // While the page is closed nothing is lost, since
                                                                  // UI_OPEN updates it anyway.
                                                                  if (f_IsOpen()) UpdateGUI();
                                                                }});
}

void ChatManage::InitRaddot() {
  for (const Channel& one : kChannels) UITool::f_BindReddot(f_GetObject(one.button), {one.dot});
}

void ChatManage::UpdateReddotUI() {
  for (const Channel& one : kChannels) pools().m_ReddotMessagePool->f_ForceUpdateUI(one.dot);
}

// Who looks for somebody to write to has perhaps written already.
void ChatManage::UI_OPEN(const Arg& data) {
  // Read before the base class opens the page. It tells a fresh opening, which empties the field,
  // from a second call, which keeps what the player was typing.
  const bool wasOpen = isOpened();
  UIFramwork::UI_OPEN(data);
  const auto talk = data.object<ChatParam>();
  // Set before showChannel below, which draws the partner's name.
  if (talk) pool().m_Partner(talk->partner);
  f_GetObject("SeleEmoji")->active(false);
  if (!wasOpen) f_GetObject<Input>("Input")->text("");
  showChannel(talk ? eChan_Private : eChan_World);
}

void ChatManage::showChannel(EM_ChatChan channel) {
  ChatType_ = channel;
  f_GetObject<Toggle>(std::ranges::find(kChannels, channel, &Channel::channel)->button)->on(true);
  // Lines first, then the partner and the hint in the input field.
  ShowAllChat();
  UpdateGUI();
}

// Whose name is not known yet is named when it is.
void ChatManage::UpdateGUI() {
  const int64_t partner = pool().m_Partner();
  const std::string name = pools().m_GeneralPlayerPool->f_GetName(partner);
  // Three cases: no partner gives the request to choose one, a partner without a known name leaves
  // the text blank, and a known name is shown.
  f_SetText("Partner", partner == 0   ? "点玩家头像，选择私聊对象"
                       : name.empty() ? ""
                                      : formatted("与 {0} 私聊", name));
  const std::string reason = whySilent();
  f_GetObject<Input>("Input")->placeholder(reason.empty() ? CommonTools::f_GetTransLanguage(Empty)
                                                          : reason);
  // The answer calls this method again, which then finds the name.
  if (partner != 0 && name.empty())
    pools().m_GeneralPlayerPool->f_ReadInfor(partner, EM_ReadPlayerStep::Base,
                                             {this, &ChatManage::UpdateGUI});
}

// Those that have come since the view saw the last one.
void ChatManage::ShowAllChat() {
  // Returning here also keeps the channel from being marked as seen while nobody looks at it.
  if (!f_IsOpen()) return;
  const Handle<EmojiExtension> view = f_GetObject<EmojiExtension>("Chat");
  for (const ChatPool::Ref& line : pool().f_GetAll()) {
    if (line->iId() <= shown_) continue;
    view->Add(line->m_Char, line->m_Chan, line->m_Id);
    shown_ = line->iId();
  }
  const auto isHere = [this](const ChatPool::Ref& line) { return line->m_Chan == ChatType_; };
  // Shown when the current channel has no line at all, even if others have.
  f_GetObject("Quiet")->active(std::ranges::none_of(pool().f_GetAll(), isHere));
  pool().f_Seen(ChatType_);
}

// Who adds an emoji is not held up: that is how it has always been. The field takes no more than a
// line may have.
void ChatManage::Chat_Send() {
  if (const std::string reason = whySilent(); !reason.empty()) return UITool::Ui_Trip(reason);

  const Handle<Input> input = f_GetObject<Input>("Input");
  input->selected(true);
  std::string text = input->text();
  if (trimmed(text).empty()) return UITool::Ui_Trip(Empty);
  // Both signs anywhere in the text are enough, in either order. It lifts four checks: blocked
  // words, length, commands and the pause.
  const bool hasEmojis = text.find('@') != text.npos && text.find('#') != text.npos;
  if (!hasEmojis && !pools().m_BlockWordPool->f_CheckValidity(text)) {
    input->text(text);
    return UITool::Ui_Trip(Blocked);
  }
  if (!hasEmojis && text.size() > ChatPool::kMostBytes) return tellLimit();
  // Stands before the pause, so a command works even right after a message, and it returns before
  // anything is sent.
  if (!hasEmojis && carryOut(trimmed(text))) return UITool::Ui_Trip(CommandDone);
  if (!hasEmojis && !pool().f_MayWrite()) return UITool::Ui_Trip(TooSoon, ChatPool::kPause);
  // From here on the checks hold for texts with emojis too, as without a partner or a legion there
  // is nobody to write to.
  if (ChatType_ == eChan_Private && pool().m_Partner() == 0)
    return UITool::Ui_Trip("请先选择私聊对象");
  if (ChatType_ == eChan_Legion && !pools().m_LegionInfor->f_IsMember())
    return UITool::Ui_Trip("你还没有加入军团");
  // Emptied at once rather than on the answer, so the player can go on typing; the callback keeps
  // a copy of the text.
  input->text("");
  const auto refused = [this, input, text](const Arg& code) {
    UITool::Ui_Trip(UITool::f_GetError(code.toInt()));
    // The refused text comes back only into an empty field, so that it doesn't overwrite something
    // newer.
    if (input->text().empty()) input->text(text);
    f_GetObject<EmojiExtension>("Chat")->Clear();
    // With the view cleared, starting again from 0 makes ShowAllChat add every line the pool still
    // has.
    shown_ = 0;
    ShowAllChat();
  };
  pool().f_Send(ChatType_, text, {this, refused});
}
