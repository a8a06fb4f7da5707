/*
 * Turns the ways that a table row names for a resource into entries the player can choose from. A
 * way to a dungeon tab from Main to Legend is unfolded into one entry for each stage that drops
 * the resource; another way gives a single entry. A stage entry carries its chapter and its place
 * in mTollgateList, from which f_GetTimesHint reads the fights left at the moment it is called.
 */
#include "ui/getway/get_ways.h"

#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/game/get_way.h"
#include "tables/util/common_tools.h"
#include "ui/navigation.h"

namespace {

constexpr std::string_view kDungeon = "DungeonChapterPage", kPatrol = "PatrolPage";
constexpr int kDailyDungeon = 4;

// Texts of the translation table.
constexpr int kLimit = 1654, kDailyName = 1655, kOtherName = 1656, kDailyDesc = 1657,
              kOtherDesc = 1658, kDrops = 1659;

using Ways = std::vector<GetWayPageItem>;

std::string text(int id) {
  return CommonTools::f_GetTransLanguage(id);
}

bool isDropped(const DungeonTollgateDT& stage, int resourceId) {
  return std::ranges::any_of(pools().m_AwardPool->f_GetAwardPoolDTByAwardId(stage.iPond),
                             [&](const auto& award) { return award.mResourceId == resourceId; });
}

void addStages(Ways& ways, const GetWayDT::Way& way, int resourceId) {
  const DungeonPool& dungeon = *pools().m_DungeonPool;
  for (const DungeonPool::Ref& chapter : dungeon.f_GetAllForData1(way.tab)) {
    const bool isLocked = dungeon.f_CheckChapterLockState(*chapter);
    for (int i = 0; i < static_cast<int>(chapter->mTollgateList.size()); ++i) {
      const DungeonTollgateDT& stage = *chapter->mTollgateList[i].mTollgateTemplate;
      if (!isDropped(stage, resourceId)) continue;
      // The index counts from 0 and the pass number itself is included: with mTollgatePassNum 3
      // the stages at 0 to 3 are open and the one at 4 is not. A locked chapter closes all of its
      // stages.
      ways.push_back({.mGetWayID = way.page,
                      .mParam = way.tab,
                      .mGetWayName = way.name,
                      .mDecri = formatted("[{0}-{1}]{2}", chapter->m_ChapterTemplate->szChapterName,
                                          stage.szTollgateName, text(kDrops)),
                      .isOpen = !isLocked && i <= chapter->mTollgatePassNum,
                      .mDungeonPoolDT = chapter,
                      .SelectDungeonTollgateIndex = i});
    }
  }
}

void addPlace(Ways& ways, const GetWayDT::Way& way, int resourceId) {
  GetWayPageItem place{.mGetWayID = way.page,
                       .mParam = way.tab,
                       .mGetWayName = way.name,
                       .mDecri = way.desc,
                       .isOpen = UITool::f_IsOpenPage(way.page, way.tab)};
  if (way.page == kPatrol)  // there the heroes bring what is theirs
    place.mDecri = ResourceCommonDT(EM_ResourceType::Card, resourceId, 0).mName() + place.mDecri;
  // Only dungeon tabs that hasStages turned down come here; texts chosen by tab replace those of
  // the table.
  if (way.page == kDungeon) {
    place.mGetWayName = text(way.tab == kDailyDungeon ? kDailyName : kOtherName);
    place.mDecri = text(way.tab == kDailyDungeon ? kDailyDesc : kOtherDesc);
  }
  ways.push_back(std::move(place));
}

bool hasStages(const GetWayDT::Way& way) {
  return way.page == kDungeon && way.tab >= static_cast<int>(EM_DungeonType::Main) &&
         way.tab <= static_cast<int>(EM_DungeonType::Legend);
}

}  // namespace

std::string GetWayPageItem::f_GetTimesHint() const {
  // Entries from addPlace have no chapter, so this test has to come before mTollgateList is read.
  if (!mDungeonPoolDT || !mDungeonPoolDT->mInitByServer) return "";
  const DungeonTollgatePoolDT& stage = mDungeonPoolDT->mTollgateList[SelectDungeonTollgateIndex];
  const std::string limit = formatted(text(kLimit), stage.mTollgateTemplate->iCountLimit);
  return formatted("  ({0}/{1})", stage.f_GetLeftTimes(), limit);
}

std::optional<Ways> f_GetWays(int resourceId) {
  const GetWayDT* row = tables().m_GetWaySC.f_GetSC(resourceId);
  // A row that yields no entry gives an empty list instead, so a caller can tell the two apart.
  if (!row) return std::nullopt;
  Ways ways;
  for (const GetWayDT::Way& way : row->ways()) {
    if (way.page.empty()) continue;
    if (hasStages(way))
      addStages(ways, way, resourceId);
    else
      addPlace(ways, way, resourceId);
  }
  // Stable, so that table and stage order survive within the open and within the closed entries.
  std::ranges::stable_partition(ways, &GetWayPageItem::isOpen);
  return ways;
}
