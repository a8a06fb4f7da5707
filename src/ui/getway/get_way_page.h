// Where the player can obtain something, and the way there.
#pragma once

#include <map>

#include "engine/ui/panel.h"
#include "ui/getway/get_ways.h"
#include "ui/ui_framwork.h"
#include "ui/windows/params.h"

// What the player was looking for when he went into a fight, so that he finds it again after it:
//   staticValue().m_Param<GetWayToBattleParam>() = {EM_GetWayToBattle::CardBag, type, id};
enum class EM_GetWayToBattle { None = 1, CardBag, EquipBag, LineUpPage };
struct GetWayToBattleParam {
  EM_GetWayToBattle em_GetWayToBattle = EM_GetWayToBattle::None;
  EM_ResourceType m_GetWayResourceType{};
  int m_GetWayResourId = 0;
};

// The list of places; other pages can have it as well:
//   <include path="UI/Common/GetWayList" id="GetWay"/>
//   f_GetObject<GetWayList>("GetWay")->f_Show({EM_ResourceType::Equip, id}, *this);
class GetWayList : public Component {
 public:
  // False, after a tip, when nobody knows where it comes from. The player leaves from the host, and
  // finds it again when he comes back.
  bool f_Show(const GetWayPageParam& wanted, ccUIBase& host);

  FIELDS(view_, grid_, item_)

 private:
  void askForStages();
  void draw();
  void drawWay(Node& item, const GetWayPageItem& way);
  void OnGotoClick(Node& button, const Arg& way);

  Handle<ScrollView> view_;
  Handle<Node> grid_, item_;
  Handle<ccUIBase> host_, asking_;
  std::vector<GetWayPageItem> ways_;
};

class GetWayPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_CLOSE(const Arg& data = {}) override;
  void UI_UNHOLD(const Arg& data) override;
  void UpdateGUI() override;

 private:
  std::map<int, GetWayPageParam> wanted_;  // by place: it may be opened again while it waits
};
