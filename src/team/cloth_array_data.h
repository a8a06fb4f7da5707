// Where the heroes of the line-up stand in a fight.
#pragma once

#include "net/conn/base_socket.h"
#include "net/messages/goods.h"
#include "team/team_places.h"

class ClothArrayData : public Tracked {
 public:
  // The place of the line-up whose hero stands there; eFormationPos_INVALID = nobody. The first
  // three stand in front.
  using Array = std::array<EM_FormationPos, 6>;

  ClothArrayData() { array_.fill(eFormationPos_INVALID); }
  void RegSocketMessage();
  const Array& m_aClothArrayTeamPoolID() const { return array_; }
  // The same with a place for everyone who has none.
  Array CheckClothArray() const;
  // Tells the server, unless it has told the same: then that has succeeded at once.
  void CommitData(const Array& array, SocketCallbackDT callbacks = {}) const;
  // Whenever the line-up has changed, and with the main scene.
  void CheckAndCommitClothArray() const { CommitData(CheckClothArray()); }

 private:
  void onArray(const SC_ClothArrayInfo& message);

  Array array_;
  bool isKnown_ = false;
};
