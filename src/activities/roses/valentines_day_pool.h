// Roses for four ladies: what the player has given, and the boxes that open for it.
#pragma once

#include <array>

#include "net/conn/base_socket.h"
#include "net/messages/activity.h"
#include "playerdata/award.h"

struct GameParamDT;
struct SC_CenterAwardNode;

// Pages hear of news by UIMessageDef::UI_UPDATE_USERINFOR.
class ValentinesDayPool : public Tracked {
 public:
  static constexpr int kRose = 370;  // good
  static constexpr std::array kLadies{1119, 1217, 1302, 1409};
  static constexpr int kBoxes = 4;
  enum Row { Gifts = 45, Scores, Boxes, Days = 49 };  // of the game parameters

  void RegSocketMessage();

  // What such a row says of a box; 0 when it is missing.
  static int f_GetParam(const GameParamDT* row, int box);
  // A decimal digit for each box, the first one leftmost; missing ones are 0.
  static bool f_IsTaken(int flags, int box);

  int m_iGrade() const { return state_.uScore; }  // love points
  bool f_IsTaken(int box) const { return f_IsTaken(state_.uBoxFlag, box); }
  int f_GetRoses(int lady) const { return state_.uNum.at(static_cast<std::size_t>(lady)); }
  int64_t f_GetEnd() const;
  AwardList m_ValentinesDayAwardList;  // what the last roses have brought

  void f_ValentinesInfo(SocketCallbackDT callbacks);
  void f_ValentinesSendRose(int lady, int roses, SocketCallbackDT callbacks);
  void f_ValentinesGetBox(int box, SocketCallbackDT callbacks);

 private:
  void _AddMessage(const SC_ValentineSendRoseInit& state);
  void _AddAward(const SC_CenterAwardNode& award);

  SC_ValentineSendRoseInit state_;
};
