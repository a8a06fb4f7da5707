/*
 * Creates the player's role under its node when shown and starts "Win", if creation succeeded.
 */
#include "ui/windows/cheering_leader.h"

#include "tables/game/game_param_const.h"
#include "ui/painters.h"

void CheeringLeader::onShow() {
  const Handle<Figure> leader = UITool::f_CreateRole(&node(), GameParamConst::PlayerRoleId);
  if (leader) leader->play("Win", true);
}
