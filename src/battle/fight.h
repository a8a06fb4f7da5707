// The way into a fight and out of it again, the same for all modes.
#pragma once

#include "battle/battle_config.h"
#include "ui/ui_framwork.h"

// For the request with which a mode's page starts a fight: touches are kept away until the answer
// is there; then the fight begins, or a tip tells why not, as UIFramwork::f_Wait does it.
//   pools().m_ArenaPool->f_Challenge(rank, f_Fight(*this, {EM_Fight_Enum::eFight_Arena}, 985));
SocketCallbackDT f_Fight(UIFramwork& page, const BattleCommonConfig& fight, int failText = kNone);
// With a step of the page's own for a refusal.
SocketCallbackDT f_Fight(UIFramwork& page, const BattleCommonConfig& fight, ccCallback onFail);

// For a mode that has something to show before it: its own step follows the answer, and this that.
SocketCallbackDT f_Fight(UIFramwork& page, const BattleCommonConfig& fight, ccCallback onReady,
                         ccCallback onFail);
void f_EnterBattle();

// To the main scene, which leads on to where the fight was started.
void f_LeaveBattle();
// The same after a lost fight, to where the player improves what he chose.
void f_ProcessBattleLose(EM_BattleLoseProcess chosen);
