/*
 * Asks the server for another player's formation and turns the answer into the same kind of
 * entries that the player's own team uses. RegSocketMessage ties the answer to onTeam, so it has
 * to run before a query can fill the team. Each answer replaces the whole team.
 */
#include "team/visit/view_player_line_up_pool.h"

#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "tables/cards/fashionable_dress.h"

namespace {

// Null for an empty place, and for what this client does not know.
template <class Piece, class Message>
std::shared_ptr<Piece> pieceOf(const Message& message) {
  // The template id goes in first, because isKnown is asked of the filled piece.
  auto piece = std::make_shared<Piece>();
  piece->m_iTempleteId(message.tempId);
  piece->m_lvIntensify = message.lvIntensify;
  piece->m_lvRefine = message.lvRefine;
  return piece->isKnown() ? piece : nullptr;
}

std::shared_ptr<CardPoolDT> cardOf(const OtherCardInfo& hero) {
  auto card = std::make_shared<CardPoolDT>();
  card->f_UpdateInfo(
      {.tempId = hero.tempId, .lv = hero.lv, .evolveId = hero.evolveId, .lvAwaken = hero.lvAwaken});
  return card->isKnown() ? card : nullptr;
}

}  // namespace

void ViewPlayerLineUpPool::RegSocketMessage() {
  GameSocket::GetInstance().f_RegMessage(SocketCommand::SC_QueryOtherFormation, this,
                                         &ViewPlayerLineUpPool::onTeam);
}

void ViewPlayerLineUpPool::f_QueryPlayerTeam(int64_t playerId, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_QueryOtherFormation, std::move(callbacks), playerId);
}

void ViewPlayerLineUpPool::onTeam(const RecordList<OtherCardInfo>& heroes) {
  constexpr std::size_t kLeadersDress = 2;  // of the numbers in front
  team_ = {};
  // Fewer heroes leave the remaining places null; of 8, only the first 6 would be taken.
  for (std::size_t position = 0; position < std::min(heroes.size(), team_.size()); ++position) {
    const OtherCardInfo hero = heroes[position];
    const auto card = cardOf(hero);
    // Skips the hero but not his place: those after him keep their own positions.
    if (!card) continue;
    const auto entry = team_[position] = std::make_shared<TeamPoolDT>();
    entry->iId(static_cast<int64_t>(position));
    entry->m_CardPoolDT = card;
    // Writes one place for each piece in the message, so the entry's array must have at least as
    // many.
    std::ranges::transform(hero.otherEquipInfo, entry->m_aEquipPoolDT.begin(),
                           pieceOf<EquipPoolDT, OtherEquipInfo>);
    std::ranges::transform(hero.otherTreasureInfo, entry->m_aTreamPoolDT.begin(),
                           pieceOf<TreasurePoolDT, OtherTreasureInfo>);
  }
  // The dress comes once per message, not with a hero's record, and needs a leader to wear it.
  if (const auto& leader = team_[eFormationPos_Main])
    leader->m_CardPoolDT->m_FashionableDressDT =
        tables().m_FashionableDressSC.f_GetSC(heroes.values[kLeadersDress]);
}
