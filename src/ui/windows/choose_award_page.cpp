/*
 * Lets the player turn one of three cards, though the touch decides just the place: the card he
 * picks shows the award at mChooseIndex. The first tap starts f_TurnAll, which turns that card,
 * then the other two, waits and leaves through f_Return. Once the cards are turned, a tap on the
 * background leaves earlier. f_Return closes the page before it calls the opener back.
 */
#include "ui/windows/choose_award_page.h"

#include <utility>

#include "engine/app/app.h"
#include "engine/ui/label.h"
#include "engine/ui/tween.h"
#include "framework/util/message_box.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

constexpr int kCards = 3;
constexpr double kTimeRotate = 0.33;  // for a card to show its edge, as the template has it
constexpr double kTimeToRead = 2;     // then the page closes by itself

}  // namespace

void ChooseAwardPage::f_CustomAwake() {
  for (int i = 0; i < kCards; ++i)
    f_RegClickEvent(cardAt(i), this, &ChooseAwardPage::f_ChoseAwardClick, i);
  f_RegClickEvent("BlackBG", this, &ChooseAwardPage::f_BlackBGHandle);
}

Handle<Node> ChooseAwardPage::cardAt(int index) const {
  return f_GetObject("Choose" + std::to_string(index + 1));
}

void ChooseAwardPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  // A routine left from an earlier opening must stop before the flags are reset, or it could turn
  // cards and close the page under the new parameters.
  cancel(turning_);
  mAlreadyClick_ = mOverFlag_ = false;
  const auto param = data.object<ChooseAwardParam>();
  if (!param || param->mListData.size() < kCards) {
    chooseAwardParam_.reset();
    return MessageBox::ASSERT("参数错误，无法正常运行抽牌界面");
  }
  chooseAwardParam_ = param;
  if (param->mChooseIndex < 0 || param->mChooseIndex >= std::ssize(param->mListData)) {
    UITool::Ui_Trip("夺宝奖励错误，该奖励未在奖池列表中!");
    // The list has at least three entries here, so 0 is a valid index.
    param->mChooseIndex = 0;
  }
  for (int i = 0; i < kCards; ++i) {
    cardAt(i)->child("AwardItem")->active(false);
    cardAt(i)->child("Animator")->scale(1);
  }
  f_SetText("Content", "");
}

void ChooseAwardPage::f_ChoseAwardClick(Node&, const Arg& index) {
  // The exchange lets the first tap through and stops later ones, so just one routine runs per
  // opening.
  if (!chooseAwardParam_ || std::exchange(mAlreadyClick_, true)) return;
  turning_ = run(f_TurnAll(index.toInt()));
}

Routine ChooseAwardPage::f_TurnAll(int touched) {
  f_Turn(touched, chooseAwardParam_->mListData[chooseAwardParam_->mChooseIndex]);
  // Twice 0.33 covers both halves of a turn. The two turns take 1.32 seconds together, and with
  // the time to read the page closes after about 3.3.
  co_await seconds(2 * kTimeRotate);
  f_Congratulate();
  // The list holds at least two awards, one for each remaining card; taking them off the end shows
  // no entry twice.
  AwardList others = otherAwards();
  for (int i = 0; i < kCards; ++i) {
    if (i == touched) continue;
    f_Turn(i, others.back());
    others.pop_back();
  }
  co_await seconds(2 * kTimeRotate);
  mOverFlag_ = true;
  co_await seconds(kTimeToRead);
  f_Return();
}

// The back gets narrow; then the front, which waits as long, gets wide.
void ChooseAwardPage::f_Turn(int card, const ResourceCommonDT& award) {
  cardAt(card)->child("Animator")->get<Tween>()->restart();
  const Handle<Node> front = cardAt(card)->child("AwardItem");
  UITool::f_SetItem(front->child("Item"), award);
  front->active(true);
}

AwardList ChooseAwardPage::otherAwards() const {
  AwardList others = chooseAwardParam_->mListData;
  // Erases by position, so an equal award elsewhere in the list can still appear on another card.
  others.erase(others.begin() + chooseAwardParam_->mChooseIndex);
  for (int i = static_cast<int>(others.size()) - 1; i > 0; --i)
    std::swap(others[i], others[App::get().random().range(0, i + 1)]);
  return others;
}

void ChooseAwardPage::f_Congratulate() {
  const ResourceCommonDT& award = chooseAwardParam_->mListData[chooseAwardParam_->mChooseIndex];
  const std::string name = award.mName();
  UITool::Ui_Trip(formatted("恭喜你获得了{0}", name));
  f_SetText("Content", formatted("[FAEF45FF]恭喜你获得了[-]{0}",
                                 UITool::f_GetImporentForName(award.mImportant(), name)));
}

void ChooseAwardPage::f_BlackBGHandle() {
  if (mOverFlag_) f_Return();
}

void ChooseAwardPage::f_Return() {
  cancel(turning_);
  // Taking the parameters out of the member first means that a second call finds null and does not
  // repeat the callback, and that the callback may open the page anew without losing its new
  // parameters.
  const auto param = std::exchange(chooseAwardParam_, nullptr);
  UI_CLOSE();
  if (param) param->mOnReturnCallback(param->mObj);
}
