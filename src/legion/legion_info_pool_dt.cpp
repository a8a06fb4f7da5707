/*
 * Fills a legion's record from a server message and its joined text, and answers whether the
 * legion has room for a player.
 */
#include "legion/legion_info_pool_dt.h"

#include "legion/legion_tool.h"
#include "net/messages/legion.h"

namespace {

// Texts may come with the zeros that filled their field.
std::string readText(std::string_view text) {
  std::string read(text);
  std::erase(read, '\0');
  return read;
}

// Takes off the part before the next "#".
std::string cutOff(std::string_view& text) {
  // With "A#B#C" the part is "A" and "B#C" remains. Without a "#" the whole text is the part, and
  // the second min keeps the removal within the view, which ends up empty.
  const std::size_t length = std::min(text.find('#'), text.size());
  const std::string_view part = text.substr(0, length);
  text.remove_prefix(std::min(length + 1, text.size()));
  return readText(part);
}

}  // namespace

void LegionInfoPoolDT::f_UpdateInfo(const CMsg_RTC_LegionInfo& message, std::string_view text) {
  iId(message.id);
  MasterUserId = message.chiefId;
  FoundTime = message.foundTime;
  Icon = message.iconId;
  Frame = message.frameId;
  Lv = message.lv;
  Exp = message.exp;
  MemberNum = message.memNum;
  LegionName = cutOff(text);
  Manifesto = cutOff(text);
  // Takes all that is left, so a further "#" would stay in the notice.
  Notice = readText(text);
}

bool LegionInfoPoolDT::f_IsFull() const {
  return MemberNum >= LegionTool::f_GetMemberLimit(Lv);
}

bool LegionInfoPoolDT::f_Takes(int playerLevel) const {
  // The least level is read out of the manifesto, so a change of that text can change who may
  // join.
  return !f_IsFull() && playerLevel >= LegionTool::f_GetLeastLevel(Manifesto);
}
