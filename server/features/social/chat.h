// What those who are always there say.
#pragma once

#include <string_view>

namespace server {

class Realm;

// Whether it is one of their last lines, as far as its first emoji.
bool isLineOfOthers(Realm& realm, std::string_view text);

}  // namespace server
