// What the player sees of everything that can be gained, owned or paid.
#pragma once

#include <string>

#include "net/messages/values.h"

struct ResourceInfo {
  std::string name;
  int icon = 0;
  int quality = 1;  // 1 white to 7 gold
  std::string desc;
};

ResourceInfo f_GetResourceInfo(EM_ResourceType type, int id);
