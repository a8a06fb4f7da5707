// The lands of one player: how far each of them is, who patrols it, and what has befallen him.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "framework/pool/base_pool.h"
#include "net/messages/battle.h"
#include "playerdata/award.h"
#include "tables/challenges/patrol_land.h"
#include "tables/challenges/patrol_land_skill.h"
#include "tables/challenges/patrol_type.h"

enum class EM_PatrolState {
  Lock,       // another land has to be conquered before
  CanAttack,  // it can be fought for
  CanPatrol,  // it is the player's
  Patroling,
  GetAward,  // the hero is back, and what he has brought waits
};

enum class EM_PatrolType { Low = 1, Mid, Hight };

// Something that has happened on a patrol.
struct PatrolEventNode {
  int64_t m_iEventTime = 0;
  int m_iEventId = 0;
  std::optional<ResourceCommonDT> m_AwardDt = {};
  int m_iAwardMultiple = 0;       // how many times the usual it is
  bool m_bIsSkillDouble = false;  // also by the skill of the land
  int64_t friendId = 0;           // who has calmed the land; 0 = it is about something else
  std::string cardName = {};      // of the hero, and how many hours he patrols
  int patrolTime = 0;

  // The part of the award that is owed to the skill of the land.
  int f_GetSkillAward() const {
    return m_bIsSkillDouble ? m_AwardDt->mResourceNum / m_iAwardMultiple : 0;
  }
  // A line of the log. Friends have their names as soon as they are known.
  std::string m_szEventDesc() const;
};

struct PatrolLandNode {
  explicit PatrolLandNode(const PatrolLandDT& row);

  const PatrolLandDT* m_Template;
  EM_PatrolState m_State;
  int m_iLv = 0;  // of its skill
  int m_iTotalHours = 0;
  int m_iCardId = 0;  // who patrols, or has patrolled
  const PatrolTypeDT* m_PatrolTypeTemplate = nullptr;
  int64_t m_iBeginTime = 0, m_iEndTime = 0;  // 0 = nobody patrols
  std::vector<PatrolEventNode> m_EventList;  // of this patrol

  int m_iTemplateId() const { return m_Template->iId; }
  bool m_bIsRiot() const { return isRiot_ && m_State == EM_PatrolState::Patroling; }
  std::string m_szUnlockLandName() const;  // of the land that has to be conquered before
  std::string m_szCardName() const;
  std::string f_GetIcon() const { return formatted("Icon_Land{0:d2}", m_iTemplateId()); }
  AwardList f_GetAwards() const;  // that the hero has found until now

  // --- Time ---
  // Until the patrol is over; negative when it is, or when there is none. The game's time is a
  // little behind the server's, by which the patrol has begun.
  int64_t f_GetTimeGap(int64_t now) const { return m_iEndTime - std::max(now, m_iBeginTime); }
  // Until something happens the next time; none when nothing will.
  std::optional<int64_t> f_GetEventTimeGap(int64_t now) const;
  // Whether something must have happened since this was asked the last time.
  bool f_IsEventDue(int64_t now);
  // The patrol is over, also when the server has not said so yet.
  bool f_IsBack(int64_t now) const;

  // --- What the server says ---
  void f_Unlock();  // the land before it was conquered
  void f_UpdateInfo(const CMsg_SC_PatrolInitNode& message);
  void f_AddEvent(const CMsg_SC_PatrolEventInfoNode& message);

 private:
  int64_t eventSteps(int64_t now) const;

  bool isRiot_ = false;
  int64_t checkedAt_ = 0;
};

// The skill of a land, which makes some awards larger.
struct PatrolSkillNode {
  explicit PatrolSkillNode(const PatrolLandNode& land);

  const PatrolLandDT* m_LandTemplate;
  int m_iLvMax, m_iLv;
  const PatrolLandSkillDT* m_Template;      // of this level
  const PatrolLandSkillDT* m_LvUpTemplate;  // of the next one, or of the last
  int m_iTotalTime;                         // hours of patrolling there
  bool m_bIsLock;                           // the land is not the player's yet
};

struct PatrolPoolDT : BasePoolDT<int64_t> {
  explicit PatrolPoolDT(int64_t userId);

  std::vector<PatrolLandNode> m_PatrolLands;

  bool m_bIsSelf() const;
  PatrolLandNode* f_GetPatrolLandNode(int landId);  // null when there is no such land
  bool f_HasLand(EM_PatrolState state) const;
  void f_UpdateLandInfo(const CMsg_SC_PatrolInitNode& message);
};
