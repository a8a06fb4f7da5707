// How far the player is in the tutorial: the step that comes next, what starts a run of steps, and
// what the server keeps of it.
#pragma once

#include <vector>

#include "net/conn/base_socket.h"

struct GuidanceDT;

// The numbers stand in the tables, and in what the server keeps.
enum class EM_GuidanceType {
  FirstLogin = 1,
  UpLevel = 2,
  Dungeon = 3,
  GetAward = 4,
  OnDungeon = 5,
  OutDungeon = 6,
  DungeonResult = 7,
  RebelArmy = 8,
  Hand = 9
};

// A run goes on from its first row as long as the ids follow each other. While one is on, the
// overlay "GamePrefab/Guidance" is there and points at what to tap, through all scenes.
class GuidancePool : public Tracked {
 public:
  ~GuidancePool() override;
  void RegSocketMessage();

  // --- Runs ---
  bool IsEnter() const { return static_cast<bool>(overlay_); }
  // Begins, or goes on, with the current step. Experienced players need no tutorial.
  void f_Enter();
  // Something has happened that may start a run. While one is on, nothing else does.
  void f_ChangeGuidanceType(EM_GuidanceType tType);
  // The award box that the player opens now; runs wait for some of them.
  void Condition(int box) { condition_ = box; }
  void f_Skip();  // the player knows all this
  // What it would show is nowhere: the player has done that by himself. Only the first login waits.
  void f_GiveUp();
  void f_End();  // the overlay goes

  // The level whose novelty is shown. The player may have passed it when he hears of it.
  int f_GetToldLevel() const;

  // --- Steps ---
  const GuidanceDT* m_GuidanceDT() const;  // the current one; null = nothing is left to show
  // The one before it, until the server has agreed to what it led to.
  const GuidanceDT* f_GetUnconfirmed() const;
  // Its button was tapped. One that leads back to the current step changes nothing.
  void f_Pass(const GuidanceDT& step);

 private:
  void IGuidanceID(int step);
  void f_SaveNewbie(const GuidanceDT& passed);
  void f_ChangeSave(const GuidanceDT& passed);
  void f_SaveData();
  void f_SaveNewbieStep(const RecordList<CMsc_SC_NewbieStep>& steps);
  void restore();
  // What a step asks for counts when the server has agreed; a fight does when it is won.
  void onResult(const stGameCommandReturn& result);
  void onDungeonFinish(const struct SC_DungeonFinishInfo& fight);
  void f_Confirm();
  // The resume step of a kind, kFinished, or 0 when it has not begun.
  int f_GetProgress(EM_GuidanceType type) const;

  int iGuidanceID_ = 0;
  EM_GuidanceType type_ = EM_GuidanceType::FirstLogin;
  std::vector<CMsc_SC_NewbieStep> tNewbieStepArr_;  // in the order in which they began
  int condition_ = 0;
  int toldLevel_ = 0;                    // the one that began the run
  const GuidanceDT* unsaved_ = nullptr;  // a passed step whose resume point the server lacks
  bool m_OtherSave_ = false;             // and may have now
  bool isSaving_ = false;
  bool isSave_ = false;  // since the login: what the server tells is no news any more
  Handle<Node> overlay_;
};
