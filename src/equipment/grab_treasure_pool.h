// Grabbing treasure fragments from opponents.
#pragma once

#include <optional>

#include "net/conn/base_socket.h"
#include "net/messages/battle.h"

class GrabTreasurePool : public Tracked {
 public:
  static constexpr int m_OnKeyGrabTreasureOpenLv = 80;  // the player's level that opens the series
  static constexpr int kVigorCost = 2;                  // of a fight, also within a series

  void RegSocketMessage();

  // --- Requests; opponents are named by their index ---
  void f_RequestRobotInfo(int fragmentId, SocketCallbackDT callbacks);
  void f_GrabTreasure(int fragmentId, int robotIndex, SocketCallbackDT callbacks);
  void f_GrabTreasureSweep(int fragmentId, int robotIndex, SocketCallbackDT callbacks);
  void f_GrabTreasureOneKey(int treasureId, SocketCallbackDT callbacks);
  void f_TreasureSynthes(int treasureId, int num, SocketCallbackDT callbacks);

  // --- What they have brought, once they have succeeded ---
  const std::array<SC_GrabTreasureInfoNode, 6>& robotInfoArray() const { return robots_; }
  const std::optional<SC_GrabTreasure>& m_GrabTreasure() const { return grab_; }
  const std::vector<SC_GrabTreasure>& m_SweepGrabs() const { return sweep_; }
  // Of a series, until somebody empties the list.
  std::vector<OneKeyFragmentInfo> m_GrabTreasureOneKeyResult;

  // --- What the player wants; pages come back to it, also after a fight ---
  int curSelectTreasure = 0;               // the treasure that he looked at last; 0 = none yet
  int curTreasureFlagClickID = 0;          // the fragment that he fights for
  bool m_IsNeedChangeToRobotPage = false;  // the last fight did not bring it: he tries again
  bool mbIsAutoGoods = false;              // a series may use up vigour pills

 private:
  void onRobots(const SC_GrabTreasureInfo& info) { robots_ = info.grabTreasureInfoNodeInfo; }
  void onGrab(const SC_GrabTreasure& grab) { grab_ = grab; }
  void onSweep(const SC_GrabTreasure& grab) { sweep_.push_back(grab); }
  void onOneKey(const OneKeyFragmentInfo& grab) { m_GrabTreasureOneKeyResult.push_back(grab); }

  std::array<SC_GrabTreasureInfoNode, 6> robots_;
  std::optional<SC_GrabTreasure> grab_;
  std::vector<SC_GrabTreasure> sweep_;
};
