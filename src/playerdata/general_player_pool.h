// Other players, as far as this client has heard of them: one record for all features.
#pragma once

#include <string>
#include <vector>

#include "net/messages/friends.h"
#include "playerdata/lists/list_pool.h"

// How much is known of a player.
enum class EM_ReadPlayerStep : uint8_t {
  Base,     // name, head, frame, VIP level
  Extend1,  // and level, battle power, legion, when he was last there
  Extend2,  // and his place in the legion
};

struct BasePlayerPoolDT : BasePoolDT<int64_t> {
  int m_iSex = 0;  // 0 = male, 1 = female, or the card that stands for him
  std::string m_szName;
  int m_iVip = 0;
  int m_iFrameId = 0;

  int m_iLv = 0;
  int m_iBattlePower = 0;
  std::string m_szLegion;
  int m_iOfflineTime = 0;  // 0 = he is online

  int m_iLegionPostion = 0;
  int m_iTotalContri = 0, m_iTodayContri = 0;

  int m_CardId() const;  // the hero as whom he is shown
  EM_ReadPlayerStep m_eReadPlayerStep() const { return step_; }

  void f_SaveBase(const UserView& view);
  void f_SaveExtrend(const UserExtra& extra);
  void f_SaveLegion(int post, int todayContribution, int totalContribution);

 private:
  // What is known is not forgotten.
  void knows(EM_ReadPlayerStep step) { step_ = std::max(step_, step); }

  EM_ReadPlayerStep step_ = EM_ReadPlayerStep::Base;
};

class GeneralPlayerPool : public BasePool<BasePlayerPoolDT> {
 public:
  using Receive = Callback<const Ref&>;

  void RegSocketMessage() override;

  // Hands over the record, now or when the server has told so much. Who asks with an equal callback
  // for another player does not want the first one any more.
  void f_ReadInfor(int64_t userId, EM_ReadPlayerStep step, Receive receive);
  // Of anybody, also of the player himself; empty while it is not known.
  std::string f_GetName(int64_t userId) const;  // for texts, see asWritten()
  // The one record of this player, with what he is seen as now.
  Ref f_AddPlayer(int64_t userId, const UserView& view);
  // The player himself, as the others see him now.
  Ref f_GetSelf();

 private:
  struct Question {
    int64_t userId;
    EM_ReadPlayerStep step;
    Receive receive;
  };

  static void ask(const Question& question);
  void onLineBack();
  void onBase(const RC_UserView& player);
  void onExtra(const RC_UserExtra& player);
  void answer(const Ref& player, EM_ReadPlayerStep told);

  std::vector<Question> questions_;
};
