// Chat lines, and what players may know of each other.
#include "net/messages/friends.h"
#include "server/people/looks.h"
#include "server/realm.h"

namespace server {

namespace {

// A line goes to the player it names and back to its writer, or to everyone when it names none.
int32_t say(Player& writer, ReadBuf& request) {
  const uint8_t channel = request.f_ReadByte();
  const int64_t reader = request.f_ReadLong();
  const Bytes bytes = request.f_ReadBuf(request.f_ReadInt()).value_or(Bytes());
  const std::string text(bytes.begin(), bytes.end());
  for (const auto& player : writer.realm.players())
    if (reader == 0 || player->id == reader || player.get() == &writer)
      player->push(std::vector{sMSG_CHAT2C_Notice{channel, writer.id}}, {.text = text});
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
  realm.on(ChatSocketCommand::CR_Chat, say);
  realm.on(ChatSocketCommand::CR_UserExtra, showPlayer);
}

}  // namespace server
