/*
 * Plays out a fight between two sides and records each turn as heads and hits. The constructor
 * makes units of the fighters, run lets the living act by place until one side has fallen or the
 * turns are used up, and act leads through a single turn: choose a skill, burn, use it, wear off
 * buffs, tell what is left to tell. These steps share attack_, which act fills afresh and hands
 * over at its end, so tell belongs inside act. Chance comes from the generator that the caller
 * lends.
 */
#include "server/fight/bout.h"

#include <cmath>
#include <set>

#include "framework/util/math.h"
#include "server/game_data.h"
#include "tables/battle/buf.h"
#include "tables/battle/magic.h"
#include "tables/cards/card.h"

namespace server {

namespace {

using Role = EM_RoleProperty;

constexpr int kMostTurns = 15;
constexpr int kPlaces = 6, kFiles = 3, kMiddleFile = 1;  // of a side: two lines of three
constexpr int64_t kFirstFreeId = 1'000'000'000'000;      // no card has such an id

// Has to stay a single digit, because changeAnger puts the new value into the last decimal place.
constexpr int kMostAnger = 9;
constexpr int kAngerOfABlow = 2, kAngerOfAWound = 1;

// Rates in ten-thousandths.
constexpr int kWhole = 10'000, kPercent = 100;
constexpr int kHitRate = 9'500, kCritRate = 1'000;
constexpr double kCritical = 1.5;
constexpr double kForce = 2;   // of every blow, so that equals fight for some seven turns
constexpr double kLuck = 0.1;  // so much more or less
constexpr double kOfASkillLevel = 0.01;

// Rows of the buff table.
enum Buff { Stronger = 1, Shielded, Weaker, Stunned, Burning, Silenced, Discouraged };

constexpr uint8_t kOrdinary = 1;  // a hit that is none of EM_HitResult

// Columns of the skill table.
constexpr int kJoint = 3;                          // iClass
constexpr int kOwnSide = 2;                        // iTarget, iBufTarget1
constexpr int kMagic = 2;                          // iType
// Comparisons with File rely on this order: what is greater reaches across files.
enum Reach { One = 1, File, FrontLine, All = 6 };  // iTartgetNum, iBufTargetNum1

// Place 4 is in file 4 % 3 = 1 and, being at least 3, in the line behind.
int fileOf(int place) {
  return place % kFiles;
}

bool isBehind(int place) {
  return place >= kFiles;
}

// 2'000 gives 1.2 and -2'000 gives 0.8, so a reduction is passed with its sign turned.
double raisedBy(int rate) {
  return 1 + static_cast<double>(rate) / kWhole;
}

// An iPara of 30 gives 0.3. The buff must have a row in the table.
double percentOf(int buff) {
  return gameData().m_BufSC.f_GetSC(buff)->iPara / 100.0;
}

int modelOf(int card) {
  const CardDT* row = gameData().m_CardSC.f_GetSC(card);
  return row ? row->iStatelId1 : 0;
}

// Changes anger, and says it as hits do: the change and what it is now are digits.
uint8_t changeAnger(int& anger, int by) {
  // From 4 to 6 gives 200 + 20 + 6 = 226, from 6 to 1 gives 100 + 50 + 1 = 151. The change is
  // taken after clamping, so a gain at 9 is told as a plain 9. A gain above 4 might not fit the
  // byte: 5 that lead to 6 would make 256.
  enum { Lost = 100, Gained = 200 };
  const int before = std::exchange(anger, std::clamp(anger + by, 0, kMostAnger));
  const int change = anger - before;
  if (change == 0) return static_cast<uint8_t>(anger);
  return static_cast<uint8_t>((change < 0 ? Lost : Gained) + std::abs(change) * 10 + anger);
}

}  // namespace

Bout::Bout(std::mt19937& random, const Side& own, const Side& enemies) : random_(random) {
  for (const bool isEnemy : {false, true}) {
    for (const Fighter& fighter : isEnemy ? enemies : own) {
      // The fight counts hit points here and leaves the role as it was, so roles can still tell
      // the beginning after run.
      Unit& unit = units_.emplace_back(
          Unit{.fighter = fighter, .isEnemy = isEnemy, .hp = fighter.role.m_iMaxHp});
      unit.anger = unit.of(Role::Anger);
      // Heroes of another player may have ids that this one's have too, and monsters have none.
      int64_t& id = unit.fighter.role.m_iId;
      // At place 2 an enemy gets the first free id + 8, an own fighter without an id gets + 2;
      // with places below 6 the two ranges do not meet.
      if (isEnemy || id == 0) id = kFirstFreeId + unit.place() + (isEnemy ? kPlaces : 0);
    }
  }
  // Own units were added first, so the stable sort has them act before the enemy of the same
  // place: own 0, enemy 0, own 1, enemy 1. Later code keeps pointers to units, so units_ must not
  // be sorted or resized after this.
  std::ranges::stable_sort(units_, {}, &Unit::place);
}

std::vector<stRoleInfor> Bout::roles() const {
  // The enemy of place 2 goes to slot 8. Slots of empty places keep a default role, so that there
  // are twelve in any case.
  std::vector<stRoleInfor> roles(2 * kPlaces);
  for (const Unit& unit : units_)
    roles.at(unit.place() + (unit.isEnemy ? kPlaces : 0)) = unit.fighter.role;
  return roles;
}

FightResult Bout::run() {
  // Asked before each unit as well as before each turn: a turn breaks off with the last fall, and
  // targetsOf can count on finding somebody.
  const auto isOver = [this] { return living(false).empty() || living(true).empty(); };
  while (!isOver() && std::ssize(turns_) < kMostTurns) {
    Turn& turn = turns_.emplace_back();
    for (Unit& unit : units_)
      if (unit.isAlive() && !isOver()) turn.push_back(act(unit));
  }

  // Only the enemies are asked about. If one still stands after the last turn the fight is lost,
  // and against an empty side it is won in 0 turns.
  FightResult result{
      .isWon = living(true).empty(), .turns = static_cast<int>(turns_.size()), .damage = damage_};
  int64_t hp = 0, mostHp = 0;
  for (const Unit& unit : units_) {
    if (unit.isEnemy) continue;
    result.fallen += !unit.isAlive();
    // The last blow may have pushed hit points below zero, which must not eat into what the others
    // have left.
    hp += std::max<int64_t>(unit.hp, 0);
    mostHp += unit.fighter.role.m_iMaxHp;
  }
  // Rounds down, so 1 of 300 gives 0. The divisor of at least 1 is for a side without fighters.
  result.hpPercent = static_cast<int>(hp * 100 / std::max<int64_t>(mostHp, 1));
  return result;
}

// The pointers lead into units_ and come in the order of acting.
Bout::Units Bout::living(bool enemies) {
  Units living;
  for (Unit& unit : units_)
    if (unit.isAlive() && unit.isEnemy == enemies) living.push_back(&unit);
  return living;
}

// Draws from 1 to 10'000, so 9'500 succeeds in 95 of 100 cases, 0 or less fails and 10'000 or more
// succeeds.
bool Bout::happens(int rate) {
  return std::uniform_int_distribution(1, kWhole)(random_) <= rate;
}

// --- Somebody's turn ---

Bout::Attack Bout::act(Unit& unit) {
  // Chosen even for a unit that is stunned or about to burn to death, since the head names a skill
  // in those cases too.
  const MagicDT& skill = choose(unit);
  attack_ = {.head = {.m_iId = unit.id(), .m_iMagicId = skill.iId, .m_iStayPos = eStay_Passes},
             .hits = {}};
  // Burning comes before the skill, so who dies of it strikes no more. Buffs wear off after the
  // skill, so they still count for it.
  burn(unit);
  if (unit.isAlive() && !unit.buffs.contains(Stunned)) use(unit, skill);
  wearOff(unit);
  tellOfAll();
  attack_.head.m_iAnger = unit.anger;
  attack_.head.iHits = static_cast<int>(attack_.hits.size());
  return std::move(attack_);
}

void Bout::burn(Unit& unit) {
  const auto fire = unit.buffs.find(Burning);
  if (fire == unit.buffs.end()) return;
  unit.hp -= fire->second.damage;
  if (unit.isEnemy) damage_ += fire->second.damage;
  // The burn itself is told as fatal; with isGone set, tellOfAll does not tell the same fall
  // again.
  unit.isGone = !unit.isAlive();
  tell(unit, EM_AttackType::eBufBegin,
       {.m_iCirt = unit.isGone ? uint8_t{eHit_Fatal} : kOrdinary,
        .m_iHp = ccMath::f_ToInt(-fire->second.damage)});
}

// Each better skill needs all that the lesser one needs: great takes enough anger and no silence,
// joint also takes its living partners, greatest also an awakened hero. The anger is measured by
// the price of great for all three. Ordinary is the way out and must not be null.
const MagicDT& Bout::choose(const Unit& unit) {
  const auto& [ordinary, great, joint, greatest] = unit.fighter.skills;
  if (!great || unit.anger < great->iMp || unit.buffs.contains(Silenced)) return *ordinary;
  if (!joint || joint->iClass != kJoint || !isTogether(unit, *joint)) return *great;
  return unit.fighter.isAwakened && greatest ? *greatest : *joint;
}

void Bout::use(Unit& unit, const MagicDT& skill) {
  const Units targets = targetsOf(unit, skill);
  const bool helps = skill.iTarget == kOwnSide;
  // Skills wider than a file are shown before the whole side. The front target is read only for
  // narrower ones, where targetsOf leaves the chosen one first.
  if (helps)
    attack_.head.m_iStayPos = eStay_Home;
  else if (skill.iTartgetNum > File)
    attack_.head.m_iStayPos = unit.isEnemy ? eStay_BeforeAllOfA : eStay_BeforeAllOfB;
  else
    attack_.head.m_iStayPos =
        (unit.isEnemy ? eStay_BeforeA : eStay_BeforeB) + targets.front()->place();
  // A skill with a price uses up anger, one without a price brings some, whether or not it hits.
  changeAnger(unit.anger, skill.iMp > 0 ? -skill.iMp : kAngerOfABlow);
  Units reached;
  for (Unit* target : targets) {
    // With 300 for hitting against 800 for dodging, 9'500 becomes 9'000. Help does not miss.
    const int hitRate = kHitRate + unit.of(Role::HitR) - target->of(Role::DodgeR);
    if (helps) {
      heal(unit, *target, skill);
    } else if (happens(hitRate)) {
      strike(unit, *target, skill);
    } else {
      tell(*target, EM_AttackType::eBase, {.m_iCirt = eHit_Miss});
      // Who was missed is not among the reached, so the buff passes him by.
      continue;
    }
    reached.push_back(target);
  }
  layBuff(unit, reached, skill);
}

void Bout::wearOff(Unit& unit) {
  // Only the buffs of the unit whose turn ends are counted down. Stunned units come here too, or
  // they would stay stunned.
  for (auto& [buff, burden] : unit.buffs) --burden.turns;
  std::erase_if(unit.buffs, [](const auto& buff) { return buff.second.turns < 1; });
}

// Who falls does so when all pieces of the blow have been seen.
void Bout::tellOfAll() {
  for (Unit& unit : units_) {
    if (unit.isGone) continue;
    const int buffs = digitsOf(unit);
    // The new digits are stored before tell runs, because tell sends shownBuffs.
    if (std::exchange(unit.shownBuffs, buffs) != buffs) tell(unit, EM_AttackType::eRoleEndEffect);
    unit.isGone = !unit.isAlive();
    if (unit.isGone) tell(unit, EM_AttackType::eBufEnd, {.m_iCirt = eHit_Fatal});
  }
}

// The effects that show his buffs, each a decimal digit.
int Bout::digitsOf(const Unit& unit) {
  // Sorts 1 and 3 give 1 + 100 = 101. The set lets two buffs of one sort count once; added twice
  // they would turn the digit into a 2.
  std::set<int> effects;
  for (const auto& [buff, burden] : unit.buffs)
    effects.insert(gameData().m_BufSC.f_GetSC(buff)->iSort);
  int digits = 0;
  for (const int effect : effects) digits += static_cast<int>(std::pow(10, effect - 1));
  return digits;
}

// --- Parts of it ---

bool Bout::isTogether(const Unit& unit, const MagicDT& joint) {
  // The unit is among its own friends, so its own card is found as well. Partners are known by
  // their model, and a card of 0 asks for nobody.
  const Units friends = living(unit.isEnemy);
  return std::ranges::all_of(
      std::array{joint.iGroupHero1, joint.iGroupHero2, joint.iGroupHero3}, [&](int card) {
        return card == 0 || std::ranges::any_of(friends, [&](const Unit* other) {
                 return other->fighter.model == modelOf(card);
               });
      });
}

// The first of them is whom the skill is meant for: who stands in front, and opposite if he can;
// or who needs help most.
Bout::Units Bout::targetsOf(const Unit& unit, const MagicDT& skill) {
  const bool helps = skill.iTarget == kOwnSide;
  Units targets = living(unit.isEnemy == helps);
  // A striker at place 1 who faces 0, 2 and 4 picks 0: place 4 is opposite but behind, and the
  // stable sort leaves 0 before 2. For help the smallest share of hit points decides first.
  std::ranges::stable_sort(targets, {}, [&](const Unit* other) {
    const double left = static_cast<double>(other->hp) / other->fighter.role.m_iMaxHp;
    return std::tuple(helps ? left : 0, isBehind(other->place()),
                      fileOf(other->place()) != fileOf(unit.place()));
  });
  // Copied as a number, since erasing moves the pointers about.
  const int first = targets.front()->place();
  // FrontLine keeps the line of the first target, which is the back one when nobody stands in
  // front.
  std::erase_if(targets, [&](const Unit* other) {
    const int place = other->place();
    return (skill.iTartgetNum == One && place != first) ||
           (skill.iTartgetNum == File && fileOf(place) != fileOf(first)) ||
           (skill.iTartgetNum == FrontLine && isBehind(place) != isBehind(first));
  });
  // An effect that there is once for all is shown with the last of them.
  if (skill.iTartgetNum > File)
    std::ranges::stable_sort(
        targets, {}, [](const Unit* other) { return fileOf(other->place()) == kMiddleFile; });
  return targets;
}

int64_t Bout::attackOf(const Unit& unit, const MagicDT& skill) {
  // The skill's text is a percentage: 200 attack with "150" gives 300, which luck spreads from 270
  // to 330. Luck is drawn for each target anew.
  double attack = unit.of(Role::Atk) * ccMath::atoi(skill.szSpellDamage) / 100.0;
  if (unit.buffs.contains(Stronger)) attack *= 1 + percentOf(Stronger);
  if (unit.buffs.contains(Weaker)) attack *= 1 - percentOf(Weaker);
  return std::llround(attack * std::uniform_real_distribution(1 - kLuck, 1 + kLuck)(random_));
}

double Bout::practice(const Unit& unit) {
  return 1 + kOfASkillLevel * unit.fighter.skillLevel;
}

void Bout::strike(const Unit& by, Unit& target, const MagicDT& skill) {
  const bool isCritical = happens(kCritRate + by.of(Role::CritR) - target.of(Role::AntiknockR));
  const auto attack = static_cast<double>(attackOf(by, skill));
  const int defence = target.of(skill.iType == kMagic ? Role::MDef : Role::Def);
  // Attack 1'000 against defence 500 gives 2 * 1'000 * 1'000 / 1'501, about 1'332. Defence thus
  // weakens a blow without cancelling it, and the 1 keeps the divisor above zero.
  double damage = kForce * attack * attack / (attack + std::max(defence, 0) + 1);
  damage *= practice(by) * raisedBy(by.of(Role::DamageR)) * raisedBy(-target.of(Role::InjurySR));
  if (target.buffs.contains(Shielded)) damage *= 1 - percentOf(Shielded);
  if (isCritical) damage *= kCritical;

  // Even the weakest hit takes one point.
  const int64_t hurt = std::max<int64_t>(std::llround(damage), 1);
  target.hp -= hurt;
  if (target.isEnemy) damage_ += hurt;
  // A discouraging skill takes one anger with each hit, whatever layBuff draws afterwards, instead
  // of the one that a wound brings.
  const bool discourages = skill.iBufId1 == Discouraged;
  tell(target, EM_AttackType::eBase,
       {.m_iCirt = isCritical ? uint8_t{eHit_Critical} : kOrdinary,
        .m_iHp = ccMath::f_ToInt(-hurt),
        .m_iAnger = changeAnger(target.anger, discourages ? -1 : kAngerOfAWound)});
}

void Bout::heal(const Unit& by, Unit& target, const MagicDT& skill) {
  // Help grows with the helper's attack, buffs and luck, but knows neither defence nor critical
  // hits.
  const int64_t healed = std::llround(practice(by) * static_cast<double>(attackOf(by, skill)));
  target.hp += healed;
  tell(target, EM_AttackType::eBase, {.m_iCirt = kOrdinary, .m_iHp = ccMath::f_ToInt(healed)});
}

void Bout::layBuff(Unit& by, const Units& struck, const MagicDT& skill) {
  if (skill.iBufLive1 == 0) return;
  // One means the unit itself, any other number all living friends. A buff for the other side goes
  // to whoever was reached, without a look at this number.
  const bool onlyHim = skill.iBufTargetNum1 == One;
  const Units friends = onlyHim ? Units{&by} : living(by.isEnemy);
  for (Unit* unit : skill.iBufTarget1 == kOwnSide ? friends : struck) {
    if (!unit->isAlive() || !happens(skill.iBufRand1 * kPercent)) continue;
    // His own turn, which ends now, does not count.
    unit->buffs[skill.iBufId1] = {
        .turns = skill.iBufLive1 + (unit == &by),
        .damage = std::llround(by.of(Role::Atk) * percentOf(skill.iBufId1))};
  }
}

void Bout::tell(const Unit& unit, EM_AttackType kind, stBeAttackInfor hit) {
  hit.m_iId = unit.id();
  hit.m_iIsBaseAttack = static_cast<uint8_t>(kind);
  // These are the buffs last told, so a new one appears with the closing hit of tellOfAll and not
  // with the blow.
  hit.m_iBuf1 = unit.shownBuffs;
  if (hit.m_iAnger == 0) hit.m_iAnger = static_cast<uint8_t>(unit.anger);
  attack_.hits.push_back(hit);
}

}  // namespace server
