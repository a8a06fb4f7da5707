// What the window with another player's line-up is opened with.
#pragma once

#include <cstdint>
#include <string>

//   ccUIManage::f_Open(ViewPlayerLineUpPageParam{player->iId(), player->m_szName});
struct ViewPlayerLineUpPageParam {
  static constexpr const char* kPage = "ViewPlayerLineUpPage";
  int64_t userId = 0;
  std::string szName = {};
};
