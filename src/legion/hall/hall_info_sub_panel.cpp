/*
 * Fills a panel of the hall with the legion's data and carries out what its leaders may do there:
 * write two texts, see the applicants and dissolve the legion. Both texts share one path from
 * f_Write to f_SendText, steered by a HallText with their labels, limits and request. The other
 * two actions check the permission first, and dissolving also needs the player's consent. Answers
 * come back through the parent window's f_Wait.
 */
#include "framework/ui/ui_manage.h"
#include "legion/hall/legion_hall_page.h"
#include "legion/legion_dialogs.h"
#include "legion/legion_infor.h"
#include "playerdata/data_pool.h"
#include "ui/painters.h"
#include "ui/popups/params.h"
#include "ui/tell_failure.h"
#include "ui/ui_tool.h"

// A text of the legion that its leaders write. The numbers are texts of the translation table.
struct HallText {
  int label, hint;
  // Holds the greatest length in bytes, not characters, and the texts for an empty, too long or
  // blocked input.
  LegionTextRule rule;
  int done, failed;
  // The request that stores the text. As a member pointer it lets f_SendText serve both texts
  // without telling them apart.
  void (LegionInfor::*send)(const std::string& text, SocketCallbackDT callbacks);
};

namespace {

// Texts of the translation table.
enum Text {
  Level = 525,
  Chief,
  Members,
  Title,
  // The numbers jump because others lie between them: 529 and 530, for instance, belong to
  // kNotice.
  Yes = 531,
  No,
  TooManyMembers = 543,
  SureToDissolve,
  Dissolved,
  InBattle,
  DissolvingFailed,
};

constexpr int kEmpty = 533, kTooLong = 534, kBlocked = 429;
// Must live as long as the program, like kManifesto: f_Write and f_SendText keep references to it
// in callbacks that run after they have returned.
constexpr HallText kNotice = {529,
                              530,
                              {.most = LegionConst::LEGION_NOTICE_BYTE_LIMIT,
                               .empty = kEmpty,
                               .tooLong = kTooLong,
                               .blocked = kBlocked},
                              535,
                              536,
                              &LegionInfor::f_LegionNotice};
constexpr HallText kManifesto = {538,
                                 539,
                                 {.most = LegionConst::LEGION_MANIFESTO_BYTE_LIMIT,
                                  .empty = kEmpty,
                                  .tooLong = kTooLong,
                                  .blocked = kBlocked},
                                 540,
                                 541,
                                 &LegionInfor::f_LegionManifesto};

LegionPlayerPool& players() {
  return *pools().m_LegionPlayerPool;
}

}  // namespace

void HallInfoSubPanel::f_Init(UIFramwork& parentUI) {
  HallSubPanel::f_Init(parentUI);
  f_RegClickEvent(mNoticeBtn, this, [this] { f_Write(kNotice); });
  f_RegClickEvent(mManifestoBtn, this, [this] { f_Write(kManifesto); });
  f_RegClickEvent(mApplicantListBtn, this, &HallInfoSubPanel::f_ShowApplicants);
  f_RegClickEvent(mDissolveBtn, this, &HallInfoSubPanel::f_Dissolve);
}

void HallInfoSubPanel::f_Update() {
  using enum EM_LegionOperateType;
  // The player has to be in a legion when this runs, since the pointer is followed at once.
  const LegionInfoPoolDT& legion = *pools().m_LegionInfor->f_getUserLegion();
  // Puts the usual text in place of an empty one for display only; the legion's data stays empty.
  const auto orElse = [](const std::string& text, const char* usual) {
    return text.empty() ? usual : asWritten(text);
  };
  mLegionIcon->sprite(UITool::f_GetIconSprite(legion.Icon));
  mInfoLegionName->text(asWritten(legion.LegionName));
  mLevelLabel->text(CommonTools::f_GetTransLanguage(Level) + std::to_string(legion.Lv));
  mChiefLabel->text(CommonTools::f_GetTransLanguage(Chief) +
                    pools().m_GeneralPlayerPool->f_GetName(legion.MasterUserId));
  mMemberLabel->text(formatted("{0}{1}/{2}", CommonTools::f_GetTransLanguage(Members),
                               players().m_iMemberNum(), LegionTool::f_GetMemberLimit(legion.Lv)));
  f_ShowLegionExp(mExpSlider);
  mNoticeLabel->text(orElse(legion.Notice, LegionConst::LEGION_NOTICE_DEFAULT_VALUE));
  mManifestoLabel->text(orElse(legion.Manifesto, LegionConst::LEGION_MANIFESTO_DEFAULT_VALUE));
  // Hides the buttons that the player's position does not permit. Applicants and dissolving are
  // checked once more at the click, as the position may have changed since this was drawn.
  for (const auto& [button, what] : {std::pair(mNoticeBtn, SetNotice),
                                     {mManifestoBtn, SetManifesto},
                                     {mApplicantListBtn, ApplicantList},
                                     {mDissolveBtn, DissolveLegion}})
    button->active(LegionTool::f_IsEnoughPermission(what, false));
}

// --- Texts ---

// The box stays until the text is good.
void HallInfoSubPanel::f_Write(const HallText& text) {
  const auto close = [] { ccUIManage::f_Close(LabelPopupMenuPageParam::kPage); };
  ccUIManage::f_Open(
      LabelPopupMenuPageParam{.AutoClose = false,
                              .PageTitle = CommonTools::f_GetTransLanguage(Title),
                              .LabelTitel = CommonTools::f_GetTransLanguage(text.label),
                              .DefaultLabel = CommonTools::f_GetTransLanguage(text.hint),
                              .MostBytes = text.rule.most,
                              .BtnLabel1 = CommonTools::f_GetTransLanguage(Yes),
                              .BtnHandle1 = {this,
                                             [this, &text, close](const Arg& written) {
                                               std::string good = written.text();
                                               // A text that fails the check ends the handler here,
                                               // with the box still open for another try.
                                               if (!f_CheckLegionText(good, text.rule)) return;
                                               close();
                                               // Sends the copy that went through the check, not
                                               // the raw input. The box is closed by now, so if the
                                               // server refuses, the player only gets the failure
                                               // text and has to write again.
                                               f_SendText(text, good);
                                             }},
                              .BtnLabel2 = CommonTools::f_GetTransLanguage(No),
                              .BtnHandle2 = close});
}

// Only the reference to the HallText is captured for the answer, which may come much later; the
// written text is handed over in the call itself.
void HallInfoSubPanel::f_SendText(const HallText& text, std::string written) {
  (*pools().m_LegionInfor.*text.send)(
      written, mParentUI->f_Wait({this, [&text] { UITool::Ui_Trip(text.done); }}, text.failed));
}

// --- Who may join, and the end ---

void HallInfoSubPanel::f_ShowApplicants() {
  if (!LegionTool::f_IsEnoughPermission(EM_LegionOperateType::ApplicantList, true)) return;
  // Runs when the list of applicants is there. Only then does the hall close, so it stays open
  // while the request is under way.
  const auto show = [this] {
    mParentUI->UI_CLOSE();
    ccUIManage::f_Open("LegionApplicantPage");
  };
  players().f_ExecuteAfterApplicantList(mParentUI->f_Wait({this, show}));
}

void HallInfoSubPanel::f_Dissolve() {
  if (!LegionTool::f_IsEnoughPermission(EM_LegionOperateType::DissolveLegion, true)) return;
  // Exactly the limit is still allowed; one member more is refused before the player is asked.
  if (players().m_iMemberNum() > LegionConst::LEGION_DISSOLVE_MEMBER_LIMIT)
    return UITool::Ui_Trip(TooManyMembers, LegionConst::LEGION_DISSOLVE_MEMBER_LIMIT);
  const auto onFailed = [](const Arg& code) {
    // A legion in battle has a text of its own; other codes go to the handler that f_TipFailure
    // returns.
    if (code.toInt() == eOR_LegionInBattle) return UITool::Ui_Trip(InBattle);
    f_TipFailure(DissolvingFailed)(code);
  };
  // Nothing is sent until the player agrees in the dialog opened below, which receives this as its
  // action.
  const auto dissolve = [this, onFailed] {
    players().f_LegionDissolve(
        mParentUI->f_Wait({this, [] { UITool::Ui_Trip(Dissolved); }}, {this, onFailed}));
  };
  f_AskInLegion({Title, CommonTools::f_GetTransLanguage(SureToDissolve), Yes, No},
                {this, dissolve});
}
