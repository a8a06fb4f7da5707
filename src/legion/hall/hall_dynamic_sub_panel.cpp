/*
 * Lists the legion's news from the player pool, one line each, with textOf choosing the wording by
 * the kind of news.
 */
#include "legion/hall/legion_hall_page.h"
#include "playerdata/data_pool.h"

namespace {

std::string textOf(const LegionNews& news) {
  switch (news.kind) {
    case LegionNews::Joined:
      return formatted("{0}加入了军团", news.who);
    case LegionNews::Left:
      return formatted("{0}离开了军团", news.who);
    case LegionNews::Contributed:
      return formatted("{0}今日为军团贡献了{1}点", news.who, news.value);
    case LegionNews::Promoted:
      return formatted("{0}成为{1}", news.who, LegionTool::f_GetPosDesc(news.value));
  }
  // Reached only by a kind without a case above; its row stays blank.
  return {};
}

}  // namespace

void HallDynamicSubPanel::f_Update() {
  constexpr int kLine = 66, kLines = 12;
  const std::vector<LegionNews>& news = pools().m_LegionPlayerPool->f_GetNews();
  // Redrawn both ways, so the tip also disappears once there is news.
  mNullTip->active(news.empty());
  news_.f_Show(kLine, 1, 0, kLines, mNewsParent, mNewsItem, &news,
               {this, [](Node& row, const LegionNews& one) { setText(row, "Text", textOf(one)); }});
}
