// What a private talk is opened with.
#pragma once

#include <cstdint>

struct ChatParam {
  static constexpr const char* kPage = "ChatManage";
  int64_t partner = 0;
};
