/*
 * Turns a tutorial step into the node to point at and the node to tap. The step's szBtnName is
 * split into page, place and button: the page's panel must be active in the scene, the place is
 * looked for below that panel, and the button from the place outwards. A miss at one stage empties
 * those after it, so the caller gets nullopt and no half-filled target.
 */
#include "home/guidance/guidance_target.h"

#include "engine/app/in_sight.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/math.h"
#include "tables/game/guidance.h"

namespace {

enum Part { kPage, kPlace, kButton, kParts };

std::vector<std::string> partsOf(const GuidanceDT& step) {
  std::vector<std::string> parts = ccMath::f_String2ArrayString(step.szBtnName, ";");
  // Missing parts become empty strings, so the indexes kPage, kPlace and kButton stay valid.
  parts.resize(kParts);
  return parts;
}

Handle<Node> panelOf(const std::string& pageName) {
  const Handle<ccUIBase> page = ccUIManage::GetInstance().f_GetUIHandler(pageName);
  const Handle<Node> panel = page ? page->m_Panel() : nullptr;
  return panel && panel->activeInScene() ? panel : nullptr;
}

// The nearest of that name: the place itself, on it, below it, or beside it.
Handle<Node> buttonAt(const Handle<Node>& place, const Handle<Node>& panel,
                      const std::string& name) {
  for (Handle<Node> node = place; node; node = node->parent()) {
    if (node->name() == name) return node;
    if (const Handle<Node> below = findShown({node}, name)) return below;
    if (node == panel) return nullptr;
  }
  return nullptr;
}

}  // namespace

std::optional<GuidanceTarget> f_FindTarget(const GuidanceDT& step) {
  const std::vector<std::string> parts = partsOf(step);
  const Handle<Node> panel = panelOf(parts[kPage]);
  const Handle<Node> place = panel ? findShown({panel}, parts[kPlace]) : nullptr;
  const Handle<Node> button = place ? buttonAt(place, panel, parts[kButton]) : nullptr;
  if (!button) return std::nullopt;
  // Comes before touchPoint, so that a row outside the view of its list can still become the
  // target.
  bringInSight(*place);
  if (!touchPoint(*button)) return std::nullopt;
  // What lies on a button tells whether it is offered, such as a red dot.
  return GuidanceTarget{place->isBelow(*button) ? button : place, button};
}

bool f_IsPageOpen(const GuidanceDT& step) {
  return static_cast<bool>(panelOf(partsOf(step)[kPage]));
}
