/*
 * Raises the equipment that one hero wears to a common level. f_Start gathers the pieces, finds
 * the lowest level among them and the highest that the money reaches, and opens the chooser;
 * f_Strengthen turns the chosen number into one request for each piece that is below it. Both rely
 * on pieces_, lowest_ and whyNot_, so after a failure f_Start has to gather them again.
 */
#include "team/lineup/one_inten.h"

#include "playerdata/user_data_unit.h"
#include "team/lineup/place_gain.h"
#include "team/team_pool.h"
#include "ui/ask_in_turn.h"
#include "ui/count_chooser.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"

namespace {

// Texts of the translation table.
constexpr int kWearsNothing = 82, kIsThere = 84, kFailed = 85, kLevels = 86, kLucky = 87;
constexpr int kMoneyFor = 89, kNoMoney = 90;

int money() {
  return pools().m_UserData->f_GetProperty(eUserAttr_Money);
}

// What the requests of one tap have brought together.
struct Strengthened {
  int levels = 0, lucky = 0;

  void add(const SC_EquipIntensify& result) {
    // Lucky levels count in both sums: realTimes 3 and critTimes 1 add 4 levels, 1 of them lucky.
    levels += result.realTimes + result.critTimes;
    lucky += result.critTimes;
  }
  void tell() const {
    UITool::Ui_Trip(CommonTools::f_GetTransLanguage(kLevels) + " + " + std::to_string(levels) +
                    "  " + CommonTools::f_GetTransLanguage(kLucky) + std::to_string(lucky));
  }
};

}  // namespace

void OneInten::f_Init(UIFramwork& parentUI) {
  SubPanelBase::f_Init(parentUI);
  f_RegClickEvent(parentUI.f_GetObject("Close"), this, &OneInten::f_Close);
  f_RegClickEvent(parentUI.f_GetObject("Suc"), this, &OneInten::f_Strengthen);
}

void OneInten::f_Start(EM_FormationPos position) {
  position_ = position;
  pieces_.clear();
  if (const auto entry = pools().m_TeamPool->f_GetForId(position))
    std::ranges::copy_if(entry->m_aEquipPoolDT, std::back_inserter(pieces_),
                         [](const auto& piece) { return piece != nullptr; });
  if (pieces_.empty()) return UITool::Ui_Trip(kWearsNothing);
  lowest_ = (*std::ranges::min_element(pieces_, {}, &EquipPoolDT::m_lvIntensify))->m_lvIntensify;
  // The chooser starts at what leaves at least one coin and ends at what all the money reaches. If
  // the next two levels cost 90 in all and the player has 90, start is one level above lowest_ and
  // most is two. Both calls need lowest_ to be set.
  int start = highestFor(money() - 1), most = highestFor(money());
  std::string what = "将穿戴的装备全部强化至";
  whyNot_ = kIsThere;
  // The money can't take the whole set one level further, though the table allows it. So a part of
  // the set is tried.
  if (most == lowest_ && most < EquipPool::f_GetEquipIntenMax()) {
    std::vector<EquipPool::Ref> some = lowestFor(money());
    if (some.empty()) {
      whyNot_ = kNoMoney;
      what = CommonTools::f_GetTransLanguage(whyNot_);
    } else {
      what = formatted("银币有限，先将其中{0}件强化至", some.size());
      pieces_ = std::move(some);
      lowest_ = pieces_.front()->m_lvIntensify;
      // lowestFor picks from a single level and pays for one step each, so exactly one level more
      // can be reached.
      start = most = lowest_ + 1;
    }
  }
  if (start == lowest_) start = most;  // the money is just enough
  f_Open();
  mParentUI->f_SetText("IntenFor", what);
  mParentUI->f_GetObject<CountChooser>("IntenNum")
      ->f_Start(
          {.start = start,
           .least = lowest_,
           .limits = {{EquipPool::f_GetEquipIntenMax()},
                      {most, CommonTools::f_GetTransLanguage(most > 0 ? kMoneyFor : kNoMoney)}}},
          {this, [this](int level) {
             UITool::f_SetPrice(mParentUI->f_GetObject("Gold"),
                                {EM_ResourceType::Money, eUserAttr_Money, costOf(level)});
           }});
}

int OneInten::costOf(int level) const {
  int cost = 0;
  // For level 10, pieces at 7 and 9 are asked for the price of 3 levels and of 1.
  for (const auto& piece : pieces_) cost += piece->f_GetEquipIntenCon(level - piece->m_lvIntensify);
  return cost;
}

// Behind the last level of the table nothing costs more.
int OneInten::highestFor(int money) const {
  int level = lowest_;
  for (int cost = 0; level < EquipPool::f_GetEquipIntenMax(); ++level) {
    // The sum is counted from the present levels each time. With 100 coins and sums of 40, 90 and
    // 150 it stops two levels above lowest_.
    const int next = costOf(level + 1);
    if (next <= cost || next > money) break;
    cost = next;
  }
  return level;
}

// Those furthest behind that so much takes to the next level, when it is too little for all of
// them. The lowest may be too dear, and others not.
std::vector<EquipPool::Ref> OneInten::lowestFor(int money) const {
  std::vector<EquipPool::Ref> some;
  // Ends at the first level where something can be paid, so the result shares one level. With 50
  // coins and prices of 30, 30 and 10 there, the first and the third are taken.
  for (int level = lowest_; some.empty() && level < EquipPool::f_GetEquipIntenMax(); ++level) {
    for (const auto& piece : pieces_) {
      const int cost = piece->f_GetEquipIntenCon(1);
      if (piece->m_lvIntensify != level || cost == 0 || cost > money) continue;
      money -= cost;
      some.push_back(piece);
    }
  }
  return some;
}

void OneInten::f_Strengthen() {
  const int level = mParentUI->f_GetObject<CountChooser>("IntenNum")->f_Count();
  if (level == lowest_) return UITool::Ui_Trip(whyNot_);
  EquipPool& pool = *pools().m_EquipPool;
  // Shared, because the answers come in after this method has returned.
  const auto sum = std::make_shared<Strengthened>();
  std::vector<RequestStep> steps;
  for (const auto& piece : pieces_) {
    if (piece->m_lvIntensify >= level) continue;
    steps.push_back([&pool, sum, level, id = piece->iId()](SocketCallbackDT callbacks) {
      const auto next = [&pool, sum, callbacks](const Arg& code) {
        // Added before success is passed on, while the pool still holds the answer to this
        // request.
        sum->add(pool.m_EquipIntensify());
        callbacks.m_ccCallbackSuc(code);
      };
      pool.f_LevelUp(id, level, {next, callbacks.m_ccCallbackFail});
    });
  }
  // PlaceGain is made before the first request goes out, so that it knows the hero as he was.
  const auto tell = [sum, gain = PlaceGain(position_)] {
    if (sum->levels == 0) return;
    sum->tell();
    gain.f_Tell();
  };
  const auto succeed = [this, tell] {
    tell();
    f_Close();
  };
  // Some pieces may have been strengthened already.
  const auto fail = [this, tell] {
    tell();
    UITool::Ui_Trip(kFailed);
    // Levels and money may have changed with the requests that went through, so everything is
    // counted anew.
    f_Start(position_);
  };
  f_AskInTurn(std::move(steps), mParentUI->f_Wait({this, succeed}, ccCallback(this, fail)));
}
