/*
 * Plays seeded fights until a win rate is decided, and narrows down by bisection the strength that
 * reaches it.
 */
#include "support/strength.h"

#include <cmath>

#include "server/fight/bout.h"

namespace test {

bool winsMostly(const server::Side& heroes, const server::Side& enemies) {
  constexpr int kFights = 60;
  // The fixed seed makes the same sides give the same answer on each run.
  std::mt19937 random(1);
  int won = 0, lost = 0;
  // Stops as soon as the outcome is certain: at 45 wins of 60, or at the 16th loss, after which 45
  // can no longer be reached.
  while (won * 4 < kFights * 3 && lost * 4 <= kFights)
    ++(server::Bout(random, heroes, enemies).run().isWon ? won : lost);
  return won * 4 >= kFights * 3;
}

double partNeeded(const server::Side& heroes, const server::Side& enemies) {
  constexpr int kSteps = 11;
  double enough = 8, tooLittle = 1.0 / 128;
  // The bounds lie a factor of 1024 apart, and each step takes the square root of that factor.
  // After 11 steps they differ by about 0.3 percent. The result is the upper bound, which stays 8
  // if no tried part wins.
  for (int step = 0; step < kSteps; ++step) {
    const double part = std::sqrt(enough * tooLittle);
    server::Side others = heroes;
    server::scale(others, part);
    (winsMostly(others, enemies) ? enough : tooLittle) = part;
  }
  return enough;
}

}  // namespace test
