#include "team/arrangement/cloth_array_page.h"

#include <numeric>

#include "engine/ui/label.h"
#include "framework/game/events.h"
#include "team/team_pool.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

// By their places in the fight, when the page opens.
constexpr const char* kButtons[] = {"BtnOneHand",  "BtnTwoHand",  "BtnThreeHand",
                                    "BtnFourHand", "BtnFiveHand", "BtnSixHand"};

void bringToFront(Node& button) {
  button.siblingIndex(button.parent()->childCount() - 1);
}

}  // namespace

void ClothArrayPage::f_CustomAwake() {
  UITool::f_LoadTexture(f_GetObject("TexBg"), "UI/TextureRemove/MainMenu/Tex_ClothArrayBg");
  for (const char* button : {"BtnBlack", "BtnClose"})
    f_RegClickEvent(button, this, &ClothArrayPage::f_Leave);
  for (int i = 0; i < std::ssize(kButtons); ++i)
    f_RegPressEvent(kButtons[i], this, &ClothArrayPage::OnDrag, i);
}

void ClothArrayPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  UpdateGUI();
}

void ClothArrayPage::UI_CLOSE(const Arg& data) {
  UIFramwork::UI_CLOSE(data);
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_ClothArrayPage_CLOSE);
}

void ClothArrayPage::UpdateGUI() {
  heroes_ = pools().m_ClosethArrayData->CheckClothArray();
  std::iota(standing_.begin(), standing_.end(), 0);
  for (std::size_t i = 0; i < heroes_.size(); ++i) {
    const Handle<Node> button = f_GetObject(kButtons[i]);
    const auto card = pools().m_TeamPool->f_GetFormationPosCardPoolDT(heroes_[i]);
    button->active(card != nullptr);
    if (!card) continue;
    UITool::f_CreateRole(button->child("Point"), *card);
    setText(button, "Name", UITool::f_GetCardName(*card));
  }
  showPlaces();
}

// Those in front hide those behind them.
void ClothArrayPage::showPlaces() {
  constexpr int kFromBehind[] = {3, 0, 4, 1, 5, 2};
  for (const int place : kFromBehind) {
    const Handle<Node> button = f_GetObject(kButtons[standing_.at(place)]);
    button->position(f_GetObject("Places")->child(place)->position());
    bringToFront(*button);
  }
}

// --- Dragging ---

void ClothArrayPage::OnDrag(Node& button, const Arg& isPressed, const Arg& index) {
  if (isPressed.toBool()) return bringToFront(button);
  // Who stood there takes the place that becomes free.
  std::swap(*std::ranges::find(standing_, index.toInt()), standing_.at(nearestPlace(button)));
  showPlaces();
}

int ClothArrayPage::nearestPlace(const Node& button) const {
  const std::vector<Handle<Node>> places = f_GetObject("Places")->children();
  const auto nearest = std::ranges::min_element(places, {}, [&](const Handle<Node>& place) {
    const Vec2 way = place->position().xy() - button.position().xy();
    return std::hypot(way.x, way.y);
  });
  return static_cast<int>(nearest - places.begin());
}

void ClothArrayPage::f_Leave() {
  UI_CLOSE();
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_MODELINFOR);
  const auto fail = [](const Arg& code) {
    UITool::Ui_Trip("布阵没有保存，" + UITool::f_GetError(code.toInt()));
  };
  ClothArrayData::Array array;
  std::ranges::transform(standing_, array.begin(), [this](int button) { return heroes_[button]; });
  pools().m_ClosethArrayData->CommitData(array, {{}, {this, fail}});
}
