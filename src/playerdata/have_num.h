// How many of something the player has.
#pragma once

#include "net/messages/values.h"

int f_GetResourceHaveNum(EM_ResourceType type, int id);
