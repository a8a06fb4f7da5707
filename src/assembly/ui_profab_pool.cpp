// The table of all pages.
#include "assembly/ui_profab_pool.h"

#include "engine/core/words.h"
#include "framework/ui/ui_manage.h"

namespace {

using namespace UIProfabPool;

// One row stands for all pages that share both a root and a directory. A directory can need more
// than one row: UI/UIPrefab/Login comes once below LoginMain and once below CommonUI, for
// ForceResLoadPage and NoticePanel. The members point at string literals, so a row owns nothing
// and the table can be built while compiling.
struct Folder {
  // One of the four root constants from the header. It is handed on unchanged as the last argument
  // of the registration, so it has to be the exact name of the object in the scene.
  const char* root;
  // Written without a slash at the end, since f_Init puts one between path and page: UI/UIPrefab
  // and CreateRolePage give UI/UIPrefab/CreateRolePage.
  const char* path;  // of the templates, which are named like their pages
  // Names with spaces between them. Where a list runs over several lines the compiler joins the
  // literals with nothing in between, so each line but the last must end in a space. Without it
  // "ShowLogoPage" and "SelectServerPage" would become the single name
  // ShowLogoPageSelectServerPage, and neither page would be registered.
  const char* pages;
};

// A page name is the key by which the page is registered, and none comes twice here; keep it so
// when adding one. Spelling counts, even where it looks odd: TariningPage and ShopMutiCommonPage
// are written the same way in the tables of ways.cpp, and the name is also the last part of the
// template's path. Renaming a page therefore means changing this table, the template and each
// place that names the page. The order of rows plays no part in the path or root that a page gets.
constexpr Folder kFolders[] = {
    {strLoginSceneUIRoot, "UI/UIPrefab/Login",
     "RegisterPage SwichAccountPage ResLoadPage DownLoadNewApk LoginPage ShowLogoPage "
     "SelectServerPage"},
    {strLoginSceneUIRoot, "UI/UIPrefab", "CreateRolePage"},
    {strCommonUIRoot, "UI/UIPrefab/Login", "ForceResLoadPage NoticePanel"},
    {strCommonUIRoot, "UI/UIPrefab/GameMain/Dungeon", "DungeonFirstWinPage BattleFormFragmentPage"},
    {strCommonUIRoot, "UI/UIPrefab/CommonUI",
     "LoadingPage LookPlayerInfoPage BoxGetSubPage AwardGetSubPage CardPropertyDetailPage "
     "ResourceCommonItemDetailPage ResourceCommonItemDetail2Page GainAwardShowPage AwardTipPage "
     "ItemsShowPage GetWayPage BuyPage SellPage ResetLevelWindowPage SelectPage "
     "MutiOperatePage ViewPlayerLineUpPage GoodUseAndBuyPage UseGoodOnekeyPage BuyGoodOnekeyPage "
     "LevelUpPage CommonBoxPage"},
    {strCommonUIRoot, "UI/UIPrefab/CommonUI/Dialog", "DialogPage"},
    {strCommonUIRoot, "UI/UIPrefab/CommonUI/Tip",
     "LabelTipPage LabelCenterTipPage LabelPopupMenuPage PopupMenuPage TopPopupMenuPage "
     "WaitTipPage PayMaskPage PayTipPage AddProTripPage"},
    {strBattleSceneUIRoot, "UI/UIPrefab/GameMain/Arena", "ArenaFinishPage"},
    {strBattleSceneUIRoot, "UI/UIPrefab/BattleScene",
     "GrabTreasureFinishPage ChooseAwardPage BattleFinishPage RebelArmyFinish FitSkillPage"},
    {strBattleSceneUIRoot, "LegionRes/UIPrefab/Dungeon", "LegionDungeonFinishPage"},
    {strBattleSceneUIRoot, "LegionRes/UIPrefab/Battle/new", "LegionBattleFinishPage"},
    {strBattleSceneUIRoot, "UI/UIPrefab/GameMain/RunningMan",
     "RunningManBattleFinishPage RunningManEliteFinishPage"},
    {strBattleSceneUIRoot, "UI/UIPrefab/GameMain/PatrolPage", "PatrolBattleFinishPage"},
    {strBattleSceneUIRoot, "UI/UIPrefab/GameMain/CrossServerBattle", "CrossServerBattleFinishPage"},
    {strBattleSceneUIRoot, "UI/UIPrefab/GameMain/CardBattle", "CardBattleFinishPage"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain",
     "MainMenu UserInfoPage ConnectGMPage BugReportPage RenamePage RecommendTeamPage ShopPage "
     "ShowVip CommonHelpPage SleepTimePage BattleFormPage ChallengeMenuPage"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/CardShow", "CardShowPage"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/ClothArray",
     "LineUpPage ClothArrayPage StrengthenMasterPage SkillIntroDetailPage FateIntroDetailPage "
     "SelectCardPage SelectEquipPage"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/CardProperty", "CardProperty"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/ChatManage", "ChatManage"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/RebelArmy", "RebelArmy"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/RebelAymyTriggen", "RebelAymyTriggen"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/Bag",
     "CardBagPage EquipBagPage AwakenEquipBagPage SelectAward TreasureBagPage GoodsBagPage"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/EquipManage",
     "EquipManage OneKeyEquipRefine GainEquipShowPage"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/TreasureManage",
     "TreasureManage OneKeyTransureUpLv"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/Dungeon",
     "DungeonChapterPage DungeonTollgatePage DungeonSweepPage SelectDifficultyPage"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/ShopStore",
     "ShopStorePage ShopCommonPage ShopMutiCommonPage"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/Activity",
     "ActivityPage ActivityGallery TimeDiscountPage LimitGodEquipActPage FirstRechargePage "
     "RankGiftPage "
     "SkyFortunePage"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/NewYearAct",
     "NewYearActPage ValentinesDayPage OldFestivalsPage"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/Task", "TaskPage"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/Award", "Award"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/Recycle", "Recycle"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/FateTrip", "FateTrip"},
    {strGameMainSceneUIRoot, "LegionRes/UIPrefab",
     "LegionSacrifice LegionUpSuc LegionCreatePage LegionListPage LegionMenuPage LegionHallPage "
     "LegionApplicantPage LegionSkillPage SkillInfoPage LegionRedPacketPage LegionRedRankPage "
     "LegionRankPage"},
    {strGameMainSceneUIRoot, "LegionRes/UIPrefab/Manor", "Manor"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/SevenDayActivityPage",
     "SevenDayActivityPage EveryDayHotSalePage"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/Tarining", "TariningPage TacticalPage"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/CardChange", "CardChangePage"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/GrabTreasure",
     "TransmigrationTreasurePage GrabTreasurePage SelectOpponentPage OneKeyGrabTreasurePage "
     "GrabSweepResultPage"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/Turntable", "TurntablePage"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/Friend",
     "FriendPage AddFriendPage RecommendFriendPage"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/Arena",
     "ArenaPage ArenaRankPage ArenaSweepPage ArenaBreakAwardPage"},
    {strGameMainSceneUIRoot, "LegionRes/UIPrefab/Dungeon",
     "LegionChapterPage LegionTollgatePage LegionTollgateChallengePage LegionChapterAwardPage "
     "LegionChapterResetPage LegionTollgateAwardPage LegionTollgateAwardPreviewPage "
     "LegionDungeonBuyPage"},
    {strGameMainSceneUIRoot, "LegionRes/UIPrefab/Battle/new",
     "LegionBattlePage LegionBattleGatePage LegionBattleChallengePage LegionBattleAwardPage "
     "LegionBattleListPage"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/RunningMan",
     "RunningManPage RunningManChallengePage RunningManBuffAddPage RunningManRankPage "
     "RunningManElitePage RunningManSweepPage RunningManAwardPage"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/PatrolPage",
     "PatrolPage PatrolLandPage PatrolSkillPage PatrolVisitFriendPage PatrolSelectTypePage "
     "PatrolSelectTimePage PatrolSelectCardPage PatrolOnekeyPage PatrolAwardOnekeyPage "
     "PatrolPacifyAwardPage"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/CrossServerBattle",
     "CrossServerBattlePage CrossServerBattleRankPage"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/CardBattle",
     "CardBattlePage CardBattleClothPage"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/RankList", "RankListPage"},
    {strGameMainSceneUIRoot, "UI/UIPrefab/GameMain/GameNotice", "GameNoticePage"},
};

}  // namespace

// Turns each name in the table into one registration of three strings: the page, its template's
// path and its root. For CardBagPage these are "CardBagPage",
// "UI/UIPrefab/GameMain/Bag/CardBagPage" and "GameMain". No page is opened here, and a page that
// has no name in the table is not registered by this function.
void UIProfabPool::f_Init() {
  // The outer loop takes the rows from top to bottom, the inner one the names of a row from left
  // to right. The first row alone yields seven registrations, from RegisterPage to
  // SelectServerPage, all with the root LoginMain. A row with a single name, such as DialogPage,
  // goes the same way and yields one.
  for (const Folder& folder : kFolders)
    for (const std::string& page : words(folder.pages))
      ccUIManage::GetInstance().f_RegProfab(page, formatted("{0}/{1}", folder.path, page),
                                            folder.root);
}
