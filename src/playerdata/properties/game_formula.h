// Formulas that have to give the server's numbers, digit by digit.
#pragma once

struct LegionSkillDT;

namespace GameFormula {

// --- What a fight or a sweep pays for what it costs, at the player's level ---
int f_EnergyCost2Exp(int level, int energyCost);
int f_VigorCost2Exp(int level, int vigorCost);
int f_EnergyCost2Money(int level, int energyCost);
int f_VigorCost2Money(int level, int vigorCost);
// What the legion's skill adds to such experience: as far as the player has learned it, or at
// another level; null = not learned.
int f_Exp2AddExp(int exp);
int f_Exp2AddExp(int exp, const LegionSkillDT* skill);

// --- What further attempts cost, in ingots ---
int f_TollgateResetCost(int resets);  // of a stage, after so many resets today
int f_RMEliteBuyTimesCost(int bought);
// The first one of a day costs the price, each further one as much more.
int f_CrossServerBattleBuyTimesCost(int price, int bought, int buying);

}  // namespace GameFormula
