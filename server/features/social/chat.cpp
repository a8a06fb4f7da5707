// Chat lines, what those who are always there have to say, and what players may know of each other.
#include <ranges>

#include "net/conn/chat_socket.h"
#include "server/chance.h"
#include "server/people/legions.h"
#include "server/people/looks.h"
#include "server/people/others.h"
#include "server/people/soon.h"

namespace server {

namespace {

using enum EM_ChatChan;

constexpr int32_t kMostBytes = 400;

void hear(Player& reader, Player& writer, EM_ChatChan channel, std::string_view text) {
  if (isOther(writer.id)) introduce(reader, writer);
  reader.push(std::vector{sMSG_CHAT2C_Notice{static_cast<uint8_t>(channel), writer.id}},
              {.values = {}, .text = text});
}

bool isComrade(Player& player, Player& writer) {
  const Legion* legion = legionOf(player);
  return legion && legion == legionOf(writer);
}

// --- What the others say ---

constexpr const char* kWorldLines[] = {
    "有没有人一起讨伐叛军？#3@",  "抽到关羽了！#1@",           "精英副本第三章怎么过？",
    "求好友，每天送精力",         "虎牢关的吕布也太强了吧#5@", "今天的日常任务做完了，收工",
    "新手求问，体力先刷哪一章？", "法宝终于集齐了#2@",         "过关斩将又差一颗星……",
    "大家的主力都是哪一国的？",
};
constexpr const char* kLegionLines[] = {
    "今天祭天了吗？",
    "兄弟们，加油#1@",
    "谁有空帮我打一下叛军？",
    "军团又升级了#2@",
};
constexpr const char* kAnswers[] = {
    "你好啊，将军#1@",  "刚下线吃饭，回来再聊",
    "好的，没问题",     "哈哈，彼此彼此#2@",
    "有空一起讨伐叛军", "承蒙关照",
    "收到！",
};

struct Answers {
  int64_t who = 0, whom = 0;
  FIELDS(who, whom)
};

void answer(Realm& realm, const Answers& act) {
  Player *player = realm.find(act.whom), *other = realm.find(act.who);
  if (player && other) hear(*player, *other, eChan_Private, pick(realm, kAnswers));
}

void chatter(Realm& realm) {
  std::uniform_int_distribution<int64_t> draw(kFirstOther, kLastKnown);
  Player& other = *realm.find(draw(realm.random));
  const char* line = pick(realm, kWorldLines);
  for (const auto& player : realm.players()) hear(*player, other, eChan_World, line);
}

// A comrade has something to say as well.
void chatterInLegions(Realm& realm) {
  for (const auto& player : realm.players()) {
    const Legion* legion = legionOf(*player);
    if (!legion) continue;
    std::vector<int64_t> speaker;
    std::ranges::sample(std::views::filter(legion->members, isOther), std::back_inserter(speaker),
                        1, realm.random);
    for (const int64_t one : speaker)
      hear(*player, *realm.find(one), eChan_Legion, pick(realm, kLegionLines));
  }
}

// --- Answers ---

// A line also comes back to its writer, who sees by that that it was heard.
int32_t say(Player& writer, ReadBuf& request) {
  const auto channel = static_cast<EM_ChatChan>(request.f_ReadByte());
  const int64_t partner = request.f_ReadLong();
  const int32_t length = request.f_ReadInt();
  if (length < 1 || length > kMostBytes) return eOR_ParamErr;
  const Bytes bytes = request.f_ReadBuf(length).value_or(Bytes());
  const std::string text(bytes.begin(), bytes.end());
  if (channel == eChan_Legion && !legionOf(writer)) return eOR_ParamErr;
  for (const auto& player : writer.realm.players()) {
    const bool isMeant = channel == eChan_World ||
                         (channel == eChan_Legion && isComrade(*player, writer)) ||
                         (channel == eChan_Private && player->id == partner);
    if (isMeant || player.get() == &writer) hear(*player, writer, channel, text);
  }
  if (channel == eChan_Private && isOther(partner))
    soon(writer.realm, Answers{partner, writer.id}, 4, 20);
  return OR_Succeed;
}

int32_t showPlayer(Player& player, ReadBuf& request) {
  Player* other = player.realm.find(request.f_ReadLong());
  if (!other) return eOR_UserNotFound;
  introduce(player, *other);
  return OR_Succeed;
}

}  // namespace

void addChat(Realm& realm) {
  constexpr int kEvery = 150, kLegionsEvery = 420;  // seconds
  realm.on(ChatSocketCommand::CR_Chat, say);
  realm.on(ChatSocketCommand::CR_UserExtra, showPlayer);
  realm.every(kEvery, [&realm] { chatter(realm); });
  realm.every(kLegionsEvery, [&realm] { chatterInLegions(realm); });
  whenDue<Answers>(realm, [&realm](const Answers& act) { answer(realm, act); });
}

}  // namespace server
