// What players own and spend: stacks that hold a number, and single pieces.
#include "net/messages/goods.h"

#include "server/player.h"

namespace server {

namespace {

template <class Stack>
bool changeStack(Player& player, int32_t kind, int32_t by) {
  Stack stack;
  for (const Stack& one : player.all<Stack>()) {
    if (one.tempId == kind) stack = one;
  }
  auto& [id, tempId, count] = stack;
  if (count + by < 0) return false;
  if (id == 0) id = player.newId();
  tempId = kind;
  count += by;
  if (count > 0) {
    player.put(stack);
  } else {
    player.remove<Stack>(id);
  }
  return true;
}

template <class Piece>
bool changePieces(Player& player, int32_t kind, int32_t by) {
  std::vector<Piece> pieces = player.all<Piece>();
  std::erase_if(pieces, [kind](const Piece& piece) { return piece.tempId != kind; });
  if (std::ssize(pieces) + by < 0) return false;
  for (int i = 0; i < -by; ++i) player.remove<Piece>(pieces[i].id);
  for (int i = 0; i < by; ++i) {
    Piece piece{.id = player.newId(), .tempId = static_cast<decltype(Piece::tempId)>(kind)};
    if constexpr (requires { piece.lv; }) piece.lv = 1;
    if constexpr (requires { piece.Num; }) piece.Num = 1;
    player.put(piece);
  }
  return true;
}

}  // namespace

bool Player::change(EM_ResourceType type, int32_t id, int32_t by) {
  switch (type) {
    case EM_ResourceType::Money: {
      const auto which = static_cast<EM_UserAttr>(id);
      if (attribute(which) + by < 0) return false;
      attribute(which, attribute(which) + by);
      return true;
    }
    case EM_ResourceType::Good:
      return changeStack<SC_ItemInit>(*this, id, by);
    case EM_ResourceType::AwakenEquip:
      return changeStack<SC_AwakenEquipInfo>(*this, id, by);
    case EM_ResourceType::Card:
      return changePieces<SC_CardInit>(*this, id, by);
    case EM_ResourceType::CardFragment:
      return changeStack<SC_CardFragmentInfo>(*this, id, by);
    case EM_ResourceType::Equip:
      return changePieces<SC_EquipInfo>(*this, id, by);
    case EM_ResourceType::EquipFragment:
      return changeStack<SC_EquipFragmentInfo>(*this, id, by);
    case EM_ResourceType::Treasure:
      return changePieces<SC_TreasureInfo>(*this, id, by);
    case EM_ResourceType::TreasureFragment:
      return changeStack<SC_TreasureFragmentInfo>(*this, id, by);
    case EM_ResourceType::Fashion:
      return changePieces<SC_FashionInfo>(*this, id, by);
  }
  throw std::invalid_argument("no such resource: " + std::to_string(static_cast<int>(type)));
}

int Player::level() const {
  for (const SC_CardInit& card : all<SC_CardInit>()) {
    if (card.tempId == attribute(eUserAttr_MainCard)) return card.lv;
  }
  return 0;
}

}  // namespace server
