// Leads a player who comes back from a fight on to where he wants to be.
#pragma once

#include "battle/battle_config.h"

class ccUIBase;

// False when nothing is left to be done.
bool f_Battle2MenuProcess(ccUIBase& home);
