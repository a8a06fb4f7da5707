// Chances and small geometry.
#include <cmath>
#include <numbers>

#include "engine/app/app.h"
#include "engine/ui/panel.h"
#include "framework/util/math.h"

namespace {

constexpr float kDegrees = 180 / std::numbers::pi_v<float>;

// -1, 0 or 1
int order(float a, float b) {
  // Equal values give 0, and the difference of the two comparisons keeps the result within -1 to
  // 1, so callers can use it as a table index.
  return (a > b) - (a < b);
}

}  // namespace

int ccMath::f_GetRand(int iStart, int iEnd) {
  return App::get().random().range(iStart, iEnd);
}
float ccMath::f_GetRand(float iStart, float iEnd) {
  return App::get().random().range(iStart, iEnd);
}

Vec3 ccMath::f_GetRandIsPosRang(Vec3 Pos, float fRandRange) {
  // Both offsets are drawn independently, so the corners of the square can be reached too.
  const float x = f_GetRand(-fRandRange, fRandRange);
  const float z = f_GetRand(-fRandRange, fRandRange);
  return Pos + Vec3{x, 0, z};
}

int ccMath::isEnlarge(Vec2 oldP1, Vec2 oldP2, Vec2 newP1, Vec2 newP2) {
  return order((oldP1 - oldP2).length(), (newP1 - newP2).length());
}

bool ccMath::PointIsInEllipse(float fTestX, float fTestY, float fX, float fY, float fR, float fSy) {
  // Dividing the height by fSy turns the ellipse into a circle of radius fR. With fR 10 and fSy
  // 0.5, a point 4 above the centre counts as 8 and is inside; one 5 above counts as 10 and is
  // not.
  return Vec2{fTestX - fX, (fTestY - fY) / fSy}.length() < fR;
}

int ccMath::f_CheckPointIsLeftRight(Vec3 Pos1, Vec3 Pos2) {
  return order(Pos2.x, Pos1.x);
}

int ccMath::f_CheckPointIsWay(Vec3 Pos1, Vec3 Pos2) {
  static constexpr int kWays[3][3] = {{1, 4, 0}, {7, -1, 6}, {2, 5, 3}};  // by x, then by y
  // Adding 1 turns -1, 0, 1 into the indices 0, 1, 2. From (0, 0) to (5, 0) x gives row 0 and y
  // column 1, so the code is 4.
  return kWays[order(Pos1.x, Pos2.x) + 1][order(Pos1.y, Pos2.y) + 1];
}

float ccMath::f_Angle2X(Vec3 Pos) {
  return std::atan2(Pos.x, Pos.z) * kDegrees;
}

float ccMath::f_Angle_360(Vec3 from, Vec3 to) {
  const float lengths = from.length() * to.length();
  if (lengths == 0) return 360;
  const float cosine = (from.x * to.x + from.y * to.y + from.z * to.z) / lengths;
  // Rounding can push the cosine slightly past 1, for which acos would give NaN.
  const float angle = std::acos(std::clamp(cosine, -1.f, 1.f)) * kDegrees;
  // The sign of the cross product in the xy plane tells the side: from (1, 0) to (0, 1) is 90, the
  // other way round 270. Equal directions give 360, not 0.
  return from.x * to.y - from.y * to.x > 0 ? angle : 360 - angle;
}

std::array<Vec3, 4> ccMath::f_GetUiCameraSize(const Node& uiRoot) {
  return uiRoot.getBelow<Panel>()->worldCorners();
}
