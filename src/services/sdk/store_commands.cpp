/*
 * Lets a flow play the phone's store: the second word of a "store" command picks a handler in
 * kOrders, which gets all the words. "open" puts a FakeChannelSDK into channelSDK(), and the other
 * handlers change or question that same object through store(), so "open" has to come before them.
 */
#include "services/sdk/store_commands.h"

#include <algorithm>
#include <map>
#include <stdexcept>

#include "services/sdk/fake_channel_sdk.h"

namespace {

using Words = Flow::Words;  // "store", what to do, and with what

FakeChannelSDK& store() {
  auto* const open = dynamic_cast<FakeChannelSDK*>(channelSDK().get());
  // The cast gives null for no SDK at all as well as for one of another kind, so both end here.
  if (!open) throw std::runtime_error("还没有商店：store open");
  return *open;
}

ChannelLogin playerOf(const Words& words) {
  return {Flow::word(words, 2), Flow::word(words, 3), "token"};
}

// "store pay" looks its word up with at(), so a word outside this table raises std::out_of_range.
const std::map<std::string, EM_PccaccyResult, std::less<>> kPayResults = {
    {"succeeds", EM_PccaccyResult::Success},
    {"cancelled", EM_PccaccyResult::Cancel},
    {"failed", EM_PccaccyResult::Failed},
    {"unheard", EM_PccaccyResult::Invalid}};

void expectAsked(const Words& words) {
  const std::string& what = Flow::word(words, 2);
  // The start of an entry is enough, so entries may go on with details after the word.
  if (std::ranges::none_of(store().asked,
                           [&](const auto& asked) { return asked.starts_with(what); }))
    throw std::runtime_error("游戏没有向商店提出：" + what);
}

const std::map<std::string, Flow::Command, std::less<>> kOrders = {
    {"open", [](const Words&) { channelSDK() = std::make_unique<FakeChannelSDK>(); }},
    {"player", [](const Words& words) { store().player = playerOf(words); }},
    {"refuse",
     [](const Words& words) { store().failingLogins = static_cast<int>(Flow::number(words, 2)); }},
    {"switch", [](const Words& words) { store().switchAccount(playerOf(words)); }},
    {"asked", expectAsked},
    {"again", [](const Words&) { store().tellAgain(); }},
    {"pay", [](const Words& words) { store().payResult = kPayResults.at(Flow::word(words, 2)); }},
};

}  // namespace

void addStoreCommands(Flow& flow) {
  flow.addCommand("store", [](const Words& words) {
    const auto order = kOrders.find(Flow::word(words, 1));
    if (order == kOrders.end()) throw std::runtime_error("商店不懂：" + words[1]);
    order->second(words);
  });
}
