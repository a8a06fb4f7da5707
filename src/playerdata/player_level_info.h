// Follows the player's level while experience comes in that the server has not confirmed yet.
#pragma once

// The experience of a level as a part of the way to the next one; 1 at the top.
float f_GetExpPercent(int level, int exp);

// The running fight's or sweep's: staticValue().m_Param<PlayerLevelInfo>()
class PlayerLevelInfo {
 public:
  void f_UpdateInfo();  // begins with what the server has told
  void f_UpdateInfo(int lv, int exp);
  void f_AddExp(int exp);

  int m_iLv() const { return startLevel_; }
  int m_iExp() const { return startExp_; }
  float f_GetStartPercent() const { return f_GetExpPercent(startLevel_, startExp_); }
  int m_iAddLv() const { return level_; }           // as it stands now
  int m_iAddExp() const { return exp_; }            // of the next level; 0 at the top
  int m_iTotalAddExp() const { return totalExp_; }  // all that has come in

 private:
  int startLevel_ = 0, startExp_ = 0;
  int level_ = 0, exp_ = 0;
  int totalExp_ = 0;
};
