// The card battle between servers: each day everybody is dealt heroes, lines six of them up, and
// fights rivals who had to do the same. All of them are equally far raised: what counts is the
// choice.
#include <set>

#include "net/messages/arena.h"
#include "server/awards.h"
#include "server/fight/fight.h"
#include "server/game_data.h"
#include "server/people/outfit.h"
#include "server/people/strangers.h"
#include "server/today.h"
#include "tables/cards/card.h"

namespace server {

namespace {

// The first hand of a day is not counted in kDeals, so a player sees at most four.
constexpr int kFights = 10, kDeals = 3;  // of a day

using Formation = std::array<int32_t, 6>;

// A zero in the first slot of the cards or of the formation means that they have not been filled
// yet; no separate flags are kept.
struct CardHand {
  CMsg_SC_CrossCardBattleRandCard cards;
  CMsg_SC_CrossCardBattleFormation formation;
  CMsg_SC_CrossCardBattlePlayer rivals;
  int32_t deals = 0;  // after the first one
  int32_t wins = 0, losses = 0;
  FIELDS(cards, formation, rivals, deals, wins, losses)

  bool isDealt() const { return cards.aRandCardTempId.front() != 0; }
  bool isLinedUp() const { return formation.aCardTempId.front() != 0; }
  int32_t fightsLeft() const { return kFights - wins - losses; }
};

// What is paid at the end of the day.
struct CardPrize {
  // The day of the latest fight, won or lost. Payment waits until the clock shows another day.
  int32_t day = 0;
  int32_t wins = 0;
  FIELDS(day, wins)
};

// Only begin asks this. The other requests need a dealt hand or a saved formation, which nobody
// has before begin has let him in.
bool isOpen(const Player& player) {
  constexpr int kDaysBefore = 7;
  return dayOfPlayer(player) > kDaysBefore;
}

// --- Heroes ---

std::vector<int32_t> drawHeroes(Realm& realm, std::size_t count) {
  constexpr int kHero = 2, kPurple = 4, kRed = 6;
  std::vector<int32_t> all, drawn;
  for (const CardDT* card : gameData().m_CardSC.f_GetAll())
    if (card->iCardType == kHero && kPurple <= card->iImportant && card->iImportant <= kRed)
      all.push_back(card->iId);
  // Sampling takes no entry twice, but keeps the order of the table; hence the shuffle afterwards.
  // If fewer heroes qualify than are asked for, fewer come back.
  std::ranges::sample(all, std::back_inserter(drawn), static_cast<std::ptrdiff_t>(count),
                      realm.random);
  std::ranges::shuffle(drawn, realm.random);
  return drawn;
}

// Rivals take the best of what they were dealt, as far as each of them has looked.
void lineUpRival(Realm& realm, Formation& heroes) {
  constexpr int kLeast = 14, kDealt = 20;
  // Who has seen 20 heroes tends to have a better best six than who has seen 14, so rivals differ
  // in strength.
  const int seen = std::uniform_int_distribution(kLeast, kDealt)(realm.random);
  std::vector<int32_t> offered = drawHeroes(realm, static_cast<std::size_t>(seen));
  // Heroes of equal rank keep their shuffled order, so chance decides which of them make the six.
  std::ranges::stable_sort(offered, std::greater(), [](int32_t hero) {
    return gameData().m_CardSC.f_GetSC(hero)->iImportant;
  });
  std::ranges::copy_n(offered.begin(), std::ssize(heroes), heroes.begin());
  // Without this the best heroes would stand in the first positions every time.
  std::ranges::shuffle(heroes, realm.random);
}

// Builds the side on a temporary player, so nothing that the real one owns or has raised counts.
// Both sides of a fight come from here and differ only in heroes and their positions.
Side sideOf(Realm& realm, const Formation& heroes) {
  constexpr int16_t kLevel = 60;
  constexpr int kBreakthroughs = 5;
  Player general(realm);
  general.put(SC_ClothArrayInfo{{0, 1, 2, 3, 4, 5}});
  for (uint8_t position = 0; const int32_t hero : heroes)
    place(
        general, position++,
        {.card = {.tempId = static_cast<int16_t>(hero), .lv = kLevel}, .evolved = kBreakthroughs});
  return lineUp(general);
}

// --- What the player is told ---

void tellState(Player& player) {
  const CardHand& hand = today<CardHand>(player);
  // The first two numbers are what remains, not what is used: after 3 wins, 2 losses and one new
  // deal they are 5 and 2.
  player.push(
      CMsg_SC_CrossCardBattleInfor{.iBattleTimes = static_cast<uint8_t>(hand.fightsLeft()),
                                   .iReflashTimes = static_cast<uint8_t>(kDeals - hand.deals),
                                   .iWinningTimes = static_cast<uint8_t>(hand.wins),
                                   .iLostingTimes = static_cast<uint8_t>(hand.losses)});
}

// Overwrites the hand in place. Counting the deal and telling the player are left to the callers.
void deal(Player& player) {
  auto& cards = today<CardHand>(player).cards.aRandCardTempId;
  std::ranges::copy(drawHeroes(player.realm, cards.size()), cards.begin());
}

int32_t begin(Player& player, ReadBuf& /*request*/) {
  if (!isOpen(player)) return eOR_OutOfTimeRange;
  CardHand& hand = today<CardHand>(player);
  // Asking again on the same day shows the same hand and does not deal another.
  if (!hand.isDealt()) deal(player);
  tellState(player);
  player.push(hand.cards);
  player.push(hand.formation);
  return OR_Succeed;
}

int32_t dealAnew(Player& player, ReadBuf& /*request*/) {
  CardHand& hand = today<CardHand>(player);
  // A new hand after lining up would leave a formation of heroes who are not in it.
  if (!hand.isDealt() || hand.isLinedUp()) return eOR_ParamErr;
  if (hand.deals >= kDeals) return eOR_TimesLimit;
  ++hand.deals;
  deal(player);
  tellState(player);
  player.push(hand.cards);
  return OR_Succeed;
}

// Once they are lined up, they only change their places.
int32_t saveFormation(Player& player, ReadBuf& request) {
  const auto wanted = request.f_ReadObj<CMsg_SC_CrossCardBattleFormation>();
  if (!wanted) return eOR_ParamErr;
  CardHand& hand = today<CardHand>(player);
  // A set drops duplicates, so a hero named twice makes it smaller than six and is refused below.
  // It is also sorted, which std::ranges::includes needs.
  const std::set<int32_t> heroes(wanted->aCardTempId.begin(), wanted->aCardTempId.end());
  const auto& before = hand.formation.aCardTempId;
  const std::set<int32_t> offered =
      hand.isLinedUp()
          ? std::set<int32_t>(before.begin(), before.end())
          : std::set<int32_t>(hand.cards.aRandCardTempId.begin(), hand.cards.aRandCardTempId.end());
  // Six different heroes out of the same six can only be a new order of them, which is how a saved
  // formation stays limited to changes of place.
  if (!hand.isDealt() || heroes.size() != before.size() || !std::ranges::includes(offered, heroes))
    return eOR_ParamErr;
  hand.formation = *wanted;
  player.push(hand.formation);
  return OR_Succeed;
}

// --- Fights ---

int32_t refusalFor(const CardHand& hand) {
  // Callers take any value other than zero as a refusal, so this relies on OR_Succeed being zero.
  if (!hand.isLinedUp()) return eOR_CrossCardBattleNoRegedit;
  return hand.fightsLeft() < 1 ? eOR_CrossCardBattleIsResult : OR_Succeed;
}

int32_t offerRivals(Player& player, ReadBuf& /*request*/) {
  CardHand& hand = today<CardHand>(player);
  if (const int32_t refusal = refusalFor(hand)) return refusal;
  for (CMsg_SC_CrossUser& rival : hand.rivals.aPlayer) {
    const Stranger stranger = drawStranger(player.realm, player.level());
    // This replaces the whole entry, formation included, so the heroes must be lined up after it.
    // They are stored, and challenge fights the very line-up that was shown.
    rival = {.userId = stranger.id, .iServerId = stranger.server, .szRoleName = stranger.name};
    lineUpRival(player.realm, rival.aFormation);
  }
  player.push(hand.rivals);
  return OR_Succeed;
}

int32_t challenge(Player& player, ReadBuf& request) {
  const int64_t id = request.f_ReadLong();
  CardHand& hand = today<CardHand>(player);
  if (const int32_t refusal = refusalFor(hand)) return refusal;
  const auto rival = std::ranges::find(hand.rivals.aPlayer, id, &CMsg_SC_CrossUser::userId);
  // Zero is refused by itself, as it could otherwise match an entry that holds no rival.
  if (id == 0 || rival == hand.rivals.aPlayer.end()) return eOR_UserNotFound;
  constexpr double kReady = 1.05;  // who attacks strikes first; this makes up for it
  Side rivals = sideOf(player.realm, rival->aFormation);
  scale(rivals, kReady);
  const bool isWon = fight(player, sideOf(player.realm, hand.formation.aCardTempId), rivals).isWon;
  ++(isWon ? hand.wins : hand.losses);
  CardPrize& prize = player.state<CardPrize>();
  // Set after a defeat too. Wins still unpaid from an earlier day are added to and wait along with
  // today's.
  prize.day = player.realm.clock.day();
  prize.wins += isWon;
  tellState(player);
  player.push(CMsg_SC_CrossCardBattleResult{.iResult = isWon});
  return OR_Succeed;
}

void payForWins(Player& player) {
  constexpr uint8_t kWon = 15;  // row of the award-centre table
  constexpr int kScore = 20, kSycee = 2;
  using enum EM_ResourceType;
  CardPrize& prize = player.state<CardPrize>();
  if (prize.wins == 0 || prize.day == player.realm.clock.day()) return;
  // Emptied before paying, so a second call finds nothing to pay. Seven wins bring 140 score and
  // 14 sycee.
  const int32_t wins = std::exchange(prize.wins, 0);
  leaveInAwardCentre(player, kWon, {wins, 0},
                     {{Money, eUserAttr_CrossServerScore, wins * kScore},
                      {Money, eUserAttr_Sycee, wins * kSycee}});
}

}  // namespace

// The handlers build on each other through the day's hand: begin deals, saveFormation needs the
// cards, offerRivals needs the formation, and challenge needs the formation and a stored rival.
void addCardBattle(Realm& realm) {
  realm.on(SocketCommand::CS_CrossCardBattleInfor, begin);
  realm.on(SocketCommand::CS_CrossCardRandCard, dealAnew);
  realm.on(SocketCommand::CS_CrossCardSaveFormation, saveFormation);
  realm.on(SocketCommand::CS_CrossCardRandUser, offerRivals);
  realm.on(SocketCommand::CS_CrossCardBattle, challenge);
  realm.payWhenDue(payForWins);
}

}  // namespace server
