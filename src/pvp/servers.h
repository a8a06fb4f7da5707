// The servers from which opponents come.
#pragma once

#include <string>

std::string f_GetServerName(int serverId);  // empty for one that is not on the list
