/*
 * Turns the server's report of a grab into a coloured line of text and an award to show.
 */
#include "equipment/grab/grab_texts.h"

#include "tables/util/common_tools.h"
#include "ui/texts/texts.h"

std::string f_GetGrabHint(int fragmentId, std::string none) {
  constexpr int kWon = 787;
  // Ids of 0 or less mean no fragment; the caller's text is then returned as it came.
  if (fragmentId <= 0) return none;
  const ResourceCommonDT fragment(EM_ResourceType::TreasureFragment, fragmentId, 1);
  return "[f8be40]" + CommonTools::f_GetTransLanguage(kWon) + "[-]" +
         UITool::f_GetImporentForName(fragment.mImportant(), fragment.mName());
}

ResourceCommonDT f_GetGrabAward(const SC_GrabTreasureNode& award) {
  return {static_cast<EM_ResourceType>(award.resourceType), award.resourceId, award.resourceNum};
}
