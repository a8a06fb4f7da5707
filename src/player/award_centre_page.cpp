/*
 * Lists the awards in the pool and sends a request for the one whose button is clicked. Each row
 * finds its title and text in a table by the kind of award, and the award's two parameters replace
 * the marks in the text. Opening the page also asks for the players named in some awards, and the
 * rows are refreshed as the answers arrive. Success and failure both end in the same check, which
 * closes the page once the pool is empty.
 */
#include "player/award_centre_page.h"

#include "challenges/rebels/rebel_rules.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "framework/ui/ui_manage.h"
#include "net/messages/halves.h"
#include "playerdata/data_pool.h"
#include "playerdata/general_player_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/game/award_centre.h"
#include "tables/game/game_param_const.h"
#include "tables/util/common_tools.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

namespace {

// Kinds of awards whose parameters are more than numbers.
enum Kind { RebelFound = 2, RebelBeaten = 3, Valentine = 32 };

// An index outside the list gives an empty text, so an unknown number from an award does no harm.
std::string entryOf(std::initializer_list<const char*> names, int index) {
  return index >= 0 && index < std::ssize(names) ? names.begin()[index] : "";
}

int64_t playerOf(const AwardPoolDT& award) {
  return f_TwoInt2Long(award.m_Param[0], award.m_Param[1]);
}

std::string describe(const AwardPoolDT& award, std::string text) {
  const auto [first, second] = award.m_Param;
  const auto put = [&text](std::string_view mark, const std::string& value) {
    text = CommonTools::f_Replace(text, mark, value);
  };
  switch (award.m_CenterAwardType) {
    case RebelFound:
      put(GameParamConst::ReplaceFlag,
          RebelRules::f_GetTitle(second) + RebelRules::f_GetName(first, second));
      break;
    case RebelBeaten:
      put(GameParamConst::ReplaceFlag, pools().m_GeneralPlayerPool->f_GetName(playerOf(award)));
      break;
    case Valentine:
      // Counted from 0: a first parameter of 3 gives the fourth name, and 4 gives none.
      put(GameParamConst::ReplaceFlag, entryOf({"甄姬", "黄月英", "小乔", "貂蝉"}, first));
      put(GameParamConst::ReplaceFlag2, std::to_string(second));
      break;
    default:
      put(GameParamConst::ReplaceFlag, std::to_string(first));
      // A second parameter of 0 counts as absent, and its mark would stay in the text. With 5 and
      // 0, only the first mark is replaced.
      if (second != 0) put(GameParamConst::ReplaceFlag2, std::to_string(second));
  }
  return text;
}

}  // namespace

void AwardCentrePage::f_CustomAwake() {
  f_CloseBy({"Close", "MaskClose"});
}

void AwardCentrePage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  UpdateGUI();
  rows_.f_ResetView();
  for (const Award& award : pools().m_AwardPool->f_GetAll()) {
    if (award->m_CenterAwardType != RebelBeaten) continue;
    // describe takes the name from this same pool, so the rows are filled again when the player's
    // data has been read.
    pools().m_GeneralPlayerPool->f_ReadInfor(playerOf(*award), EM_ReadPlayerStep::Base,
                                             {this, [this] { rows_.f_UpdateView(); }});
  }
}

void AwardCentrePage::UpdateGUI() {
  constexpr int kRowPitch = 292, kRows = 5;
  rows_.f_Show(kRowPitch, 1, 0, kRows, f_GetObject("AwardParent"), f_GetObject("AwardDetails"),
               &pools().m_AwardPool->f_GetAll(), {this, &AwardCentrePage::UpdateAwardItem});
}

void AwardCentrePage::UpdateAwardItem(Node& row, const Award& award) {
  // A kind without an entry in the table leaves both texts empty, but its goods are shown and it
  // can still be taken.
  const AwardCentreDT* texts = tables().m_AwardCentreSC.f_GetSC(award->m_CenterAwardType);
  setText(row, "Name", texts ? std::string(texts->szTitle) : "");
  setText(row, "Desc", texts ? describe(*award, std::string(texts->szDesc)) : "");
  const Handle<Node> goods = row.child("AwardGoods");
  UITool::f_SetItems(goods, award->m_Goods);
  goods->get<ScrollView>()->pivot(Pivot::Left);  // below each other in all rows
  goods->get<ScrollView>()->reset();
  f_RegClickEvent(row.child("Get"), this, [this, award] { Award_Get(award); });
}

void AwardCentrePage::Award_Get(const Award& award) {
  // The award is captured by value, as GetSuc needs its goods when the answer comes, after this
  // call has returned.
  pools().m_AwardPool->f_Get(award->iId(), f_Wait({this, [this, award] { GetSuc(award); }},
                                                  {this, &AwardCentrePage::GetFaill}));
}

void AwardCentrePage::GetSuc(const Award& award) {
  if (!award->m_Goods.empty()) ccUIManage::f_Open(GainAwardShowParam{award->m_Goods});
  closeWhenEmpty();
}

void AwardCentrePage::GetFaill() {
  UITool::Ui_Trip("领奖失败");
  // Checked after a failure as well, so that the page does not stay open with nothing to take.
  closeWhenEmpty();
}

void AwardCentrePage::closeWhenEmpty() {
  if (pools().m_AwardPool->f_Count() == 0) UI_CLOSE();
}
