// Chat lines, what those who are always there have to say, and what players may know of each other.
#include "server/features/social/chat.h"

#include <numeric>

#include "net/conn/chat_socket.h"
#include "server/features/social/talk.h"
#include "server/people/friends.h"
#include "server/people/legions.h"
#include "server/people/looks.h"
#include "server/people/others.h"
#include "server/people/soon.h"

namespace server {

namespace {

using enum EM_ChatChan;

// Counted in bytes of the encoded text, so a line in a script with several bytes to a character
// holds fewer characters.
constexpr int32_t kMostBytes = 400;

// What those who are always there have said lately.
struct LinesOfOthers {
  std::vector<std::string> last;
  FIELDS(last)
};

void remember(Realm& realm, std::string_view text) {
  constexpr std::size_t kMost = 50;
  std::vector<std::string>& last = realm.state<LinesOfOthers>().last;
  // hear calls this once for each listener. Without the check, one line said to 50 players would
  // push out all the others.
  if (std::ranges::find(last, text) != last.end()) return;
  if (last.size() >= kMost) last.erase(last.begin());
  last.emplace_back(text);
}

// What was said to him in private while he was away.
struct MissedLine {
  int64_t writer = 0;
  std::string text;
  FIELDS(writer, text)
};
struct MissedLines {
  std::vector<MissedLine> last;
  FIELDS(last)
};

void keepForLater(Player& reader, const Player& writer, std::string_view text) {
  constexpr std::size_t kMost = 20;
  // A line from someone on the reader's black list is dropped, not kept.
  if (reader.state<Relations>().black.contains(writer.id)) return;
  std::vector<MissedLine>& last = reader.state<MissedLines>().last;
  // The list is full at 20 lines, and the oldest makes room for the new one.
  if (last.size() >= kMost) last.erase(last.begin());
  last.push_back({writer.id, std::string(text)});
}

// Every line reaches its reader through here, whether typed, invented or kept for later. Private
// lines to someone outside the chat go to keepForLater. For a writer who is one of the others, the
// reader is introduced to him before the line is pushed.
void hear(Player& reader, Player& writer, EM_ChatChan channel, std::string_view text) {
  if (channel == eChan_Private && !reader.isInChat()) return keepForLater(reader, writer, text);
  if (isOther(writer.id)) {
    introduce(reader, writer);
    remember(reader.realm, text);
  }
  reader.push(std::vector{sMSG_CHAT2C_Notice{static_cast<uint8_t>(channel), writer.id}},
              {.values = {}, .text = text});
}

void tellMissedLines(Player& reader) {
  // The list is emptied before the loop. Should hear keep a line again, it goes into the new list
  // and not into the one being walked. Lines whose writer can no longer be found are dropped.
  for (const auto& [writer, text] : std::exchange(reader.state<MissedLines>().last, {}))
    if (Player* one = reader.realm.find(writer)) hear(reader, *one, eChan_Private, text);
}

bool isComrade(Player& player, Player& writer) {
  const Legion* legion = legionOf(player);
  // The first test keeps two players without a legion from passing as comrades, since both
  // pointers would be null and equal.
  return legion && legion == legionOf(writer);
}

// --- What the others say ---

struct Answers {
  // Ids and not pointers, because the answer comes later and is looked up anew. If either of the
  // two is gone by then, nothing is said.
  int64_t who = 0, whom = 0;
  FIELDS(who, whom)
};

void answer(Realm& realm, const Answers& act) {
  Player *player = realm.find(act.whom), *other = realm.find(act.who);
  if (player && other) hear(*player, *other, eChan_Private, answerTalk(realm));
}

// One of those who are there now.
Player* drawSpeaker(Realm& realm, const std::vector<int64_t>& all) {
  std::vector<Player*> present;
  // The list may also hold real players, as a legion's members do. Only others who can be found
  // and are not away may speak.
  for (const int64_t id : all)
    if (Player* one = isOther(id) ? realm.find(id) : nullptr; one && awaySince(*one) == 0)
      present.push_back(one);
  // This must come before the draw: with nobody present the upper bound would be -1, which the
  // distribution does not allow.
  if (present.empty()) return nullptr;
  // Both bounds of the distribution are inclusive, so the highest index is one less than the size.
  const auto last = static_cast<int>(present.size()) - 1;
  return present.at(std::uniform_int_distribution(0, last)(realm.random));
}

void chatter(Realm& realm) {
  // The parentheses make a list of kLastKnown elements, which iota fills with consecutive ids from
  // kFirstOther on. Braces would make a list of one element.
  std::vector<int64_t> known(kLastKnown);
  std::iota(known.begin(), known.end(), kFirstOther);
  Player* speaker = drawSpeaker(realm, known);
  if (!speaker) return;
  const std::string line = worldTalk(realm, *speaker);
  for (const auto& player : realm.players()) hear(*player, *speaker, eChan_World, line);
}

void chatterInLegions(Realm& realm) {
  for (auto& [id, legion] : realm.state<Legions>().byId) {
    // Without listeners no speaker is drawn and no line is made up. The line is made once for each
    // legion, so all its listeners read the same.
    const std::vector<Player*> listeners = listenersOf(realm, legion);
    Player* speaker = listeners.empty() ? nullptr : drawSpeaker(realm, legion.members);
    if (!speaker) continue;
    const std::string line = legionTalk(realm, legion, *speaker);
    for (Player* reader : listeners) hear(*reader, *speaker, eChan_Legion, line);
  }
}

// --- Answers ---

// A line also comes back to its writer, who sees by that that it was heard.
int32_t say(Player& writer, ReadBuf& request) {
  const auto channel = static_cast<EM_ChatChan>(request.f_ReadByte());
  const int64_t partner = request.f_ReadLong();
  const int32_t length = request.f_ReadInt();
  // The length comes from the client and is checked before that many bytes are read.
  if (length < 1 || length > kMostBytes) return eOR_ParamErr;
  const Bytes bytes = request.f_ReadBuf(length).value_or(Bytes());
  const std::string text(bytes.begin(), bytes.end());
  if (channel == eChan_Legion && !legionOf(writer)) return eOR_ParamErr;
  // One pass serves all channels. With an unknown channel isMeant stays false, and the line only
  // comes back to its writer.
  for (const auto& player : writer.realm.players()) {
    const bool isMeant = channel == eChan_World ||
                         (channel == eChan_Legion && isComrade(*player, writer)) ||
                         (channel == eChan_Private && player->id == partner);
    if (isMeant || player.get() == &writer) hear(*player, writer, channel, text);
  }
  // The partner becomes the speaker and the writer the one spoken to, so the roles are swapped in
  // Answers.
  if (channel == eChan_Private && isOther(partner) && partner != kMissing)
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

bool isLineOfOthers(Realm& realm, std::string_view text) {
  return std::ranges::any_of(realm.state<LinesOfOthers>().last, [text](std::string_view line) {
    // Only the part before the first '#' is compared, so "Hello#12" matches "Hello". In a line
    // without one, find returns npos and substr yields the whole line.
    return line.substr(0, line.find('#')) == text;
  });
}

void addChat(Realm& realm) {
  constexpr int kEvery = 150, kLegionsEvery = 420;  // seconds
  realm.on(ChatSocketCommand::CR_Chat, say);
  realm.on(ChatSocketCommand::CR_UserExtra, showPlayer);
  // Missed lines wait until the login to the chat has been handled, as hear would put them back
  // for a reader who is not in the chat.
  realm.after(ChatSocketCommand::CR_Login, tellMissedLines);
  realm.every(kEvery, [&realm] { chatter(realm); });
  realm.every(kLegionsEvery, [&realm] { chatterInLegions(realm); });
  whenDue<Answers>(realm, [&realm](const Answers& act) { answer(realm, act); });
}

}  // namespace server
