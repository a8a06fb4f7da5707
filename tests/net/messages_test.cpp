// The forms of message bodies, and the catalogue of messages.
#include <gtest/gtest.h>

#include <map>
#include <set>
#include <stdexcept>

#include "net/codec/socket_buf.h"
#include "net/messages/catalogue.h"
#include "net/messages/common.h"
#include "net/messages/goods.h"

namespace {

// Checks how message bodies are put together and cut apart, and how the catalogue finds the layout
// of a command. The body tests pass parts through joinBody and cutBody, or build damaged bodies by
// hand to see what cutBody still recovers. The catalogue tests look entries up and use the mode
// and record of one to print what messageBody laid out.
TEST(MessageBody, ComesApartAsItWasPutTogether) {
  const Bytes records(3 * 8, 7);
  for (const RouteMode mode : kRouteModes) {
    // One and EndString hold a single 8-byte record, the other modes all 24 bytes. The count
    // differs too: 1 for a single record, 24 bytes for the plain buffers, 3 records otherwise.
    const bool one = mode == RouteMode::One || mode == RouteMode::EndString;
    const bool plain = mode == RouteMode::Buffer || mode == RouteMode::Buffer1;
    const std::span<const uint8_t> content = std::span(records).first(one ? 8 : 24);
    const MessageBody parts{.values = {4, 5, 6},
                            .count = one     ? 1
                                     : plain ? 24
                                             : 3,
                            .bytes = content,
                            .text = mode == RouteMode::EndString ? "你好" : ""};
    Bytes body = joinBody(mode, parts);

    const MessageBody back = cutBody(mode, 8, body);
    EXPECT_TRUE(back.whole);
    EXPECT_EQ(back.count, parts.count);
    EXPECT_TRUE(std::ranges::equal(back.bytes, content));
    EXPECT_EQ(back.text, parts.text);
    for (std::size_t i = 0; i < leadingValues(mode); ++i) {
      EXPECT_EQ(back.values[i], parts.values[i]);
    }

    body.pop_back();
    // Buffer alone stays whole without its last byte, since nothing in such a body contradicts the
    // shorter length.
    EXPECT_EQ(cutBody(mode, 8, body).whole, mode == RouteMode::Buffer);
  }
}

TEST(MessageBody, KeepsTheWholeRecordsOfACutList) {
  CreateSocketBuf body;
  body.f_Add(1000000);
  body.f_Add(Bytes(17));
  const MessageBody parts = cutBody(RouteMode::Each, 8, body.f_GetBuf());
  EXPECT_FALSE(parts.whole);
  // The count stays as the sender claimed it, while the bytes end at the last whole record: 17
  // bytes hold two records of 8, and the odd byte is dropped.
  EXPECT_EQ(parts.count, 1000000);
  EXPECT_EQ(parts.bytes.size(), 16u);
}

TEST(MessageBody, TakesNoNegativeCount) {
  CreateSocketBuf body;
  body.f_Add(1);
  body.f_Add(-5);
  body.f_Add(Bytes(16));
  EXPECT_TRUE(cutBody(RouteMode::List1, 8, body.f_GetBuf()).bytes.empty());
  EXPECT_FALSE(cutBody(RouteMode::Buffer1, 8, body.f_GetBuf()).whole);
}

TEST(Catalogue, KnowsEveryCommandOnce) {
  std::map<int, std::string_view> names;
  std::set<std::pair<int, int>> seen;
  for (const MessageInfo& info : messageCatalogue()) {
    // emplace returns the entry already there when the number is known, so a command listed twice
    // must have the same name both times.
    EXPECT_EQ(names.emplace(info.command, info.name).first->second, info.name) << info.command;
    for (const int connection : {1, 2}) {
      // The connection is a set of bits, so an entry for both connections is counted once under 1
      // and once under 2.
      if ((static_cast<int>(info.connection) & connection) == 0) continue;
      EXPECT_TRUE(seen.emplace(info.command, connection).second) << info.name;
    }
  }
}

TEST(Catalogue, FindsByNumberConnectionAndName) {
  const MessageInfo* cards = findMessage(SocketCommand::SC_CardInit, Connection::Game);
  ASSERT_TRUE(cards);
  EXPECT_EQ(cards->name, "SC_CardInit");
  EXPECT_EQ(cards->record->size, 34u);
  EXPECT_EQ(findMessage(SocketCommand::SC_CardInit, Connection::Chat), nullptr);
  EXPECT_EQ(findMessage("SC_CardInit"), cards);
  EXPECT_TRUE(findMessage(SocketCommand::CONTROL_CTG_OperateResult, Connection::Chat));
  EXPECT_EQ(findMessage(12345), nullptr);
  EXPECT_EQ(findMessage("SC_Nothing"), nullptr);
}

TEST(Catalogue, LaysOutTheBodyOfACommand) {
  const std::vector<SC_ItemInit> goods{{.id = 1, .tempId = 101, .iNum = 20}, {.id = 2}};
  const Bytes body = messageBody<SC_ItemInit>(SocketCommand::SC_ItemInfo, goods, {.values = {2}});
  const MessageInfo* info = findMessage(SocketCommand::SC_ItemInfo);
  // The leading value 2 comes first, then the count 2; fields left unset in the second record
  // print as zeros.
  EXPECT_EQ(printBody(info->mode, *info->record, body),
            "2 2: {id=1 tempId=101 iNum=20} {id=2 tempId=0 iNum=0}");
  EXPECT_THROW(messageBody(SocketCommand::SC_ItemInfo, SC_Award{}), std::invalid_argument);
  EXPECT_THROW(messageBody(SocketCommand::CS_SellItem, SC_Award{}), std::invalid_argument);
}

}  // namespace
