/*
 * Checks a name step by step and returns the first fault, so a later check can rely on the earlier
 * ones.
 */
#include "playerdata/role_name.h"

#include "playerdata/block_word_pool.h"
#include "playerdata/data_pool.h"
#include "tables/game/game_param_const.h"
#include "tables/util/common_tools.h"

std::optional<EM_NameFault> f_CheckRoleName(std::string& name) {
  if (name.empty()) return EM_NameFault::Empty;
  if (!pools().m_BlockWordPool->f_CheckValidity(name)) return EM_NameFault::Blocked;
  if (CommonTools::f_CheckLength(name, true) < 0) return EM_NameFault::BadCharacter;
  // Both limits count bytes, so a Chinese character takes up several.
  if (name.size() > GameParamConst::RoleNameByteMaxNum) return EM_NameFault::TooLong;
  if (name.size() < GameParamConst::RoleNameByteMinNum) return EM_NameFault::TooShort;
  return std::nullopt;
}
