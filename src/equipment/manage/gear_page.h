// The page of something that heroes wear, equipment or a treasure: it stands on the left with who
// wears it, and on the right are all the ways to look at it and to raise it.
#pragma once

#include "team/team_pool_dt.h"
#include "team/team_red_points.h"
#include "ui/detail_page.h"
#include "ui/texts/gear_texts.h"

// What there is to read of it: UI/Gear/IntroTab.
struct GearFacts {
  int level = 0, refined = 0;
  std::vector<PropertyGain> gives = {}, refinedGives = {};  // by its levels, and by refining
  UITool::MasterTexts master = {}, refineMaster = {};
  std::string story = {};
  struct SuitPiece {
    int equipId = 0;
    bool isWorn = false;  // by the same hero
  };
  std::vector<SuitPiece> suit = {};
  std::string suitGives = {};
};

class GearPage : public DetailPage {
 public:
  void f_CustomAwake() override;
  void UpdateGUI() override;
  virtual void UpdateHead();  // it has changed
  virtual GearFacts f_Facts() const = 0;

 protected:
  struct Way {
    // Whose place of the line-up has led here: there it can be changed.
    std::shared_ptr<TeamPoolDT> wearer = {};
    bool isLookedAt = false;     // by somebody who does not own it
    bool isAboveWindow = false;  // which waits too
  };
  void f_Open(Way way, int tab);
  const Way& f_Way() const { return way_; }

  struct Gear {
    int64_t id = 0;
    EM_EquipPart part = eEquipPart_INVALID;
    EquipRedPoint can = {};
  };
  virtual Gear f_Gear() const = 0;
  // Shows what the hero wears at this place, if anything.
  virtual bool f_Take(const TeamPoolDT& wearer, EM_EquipPart part) = 0;

 private:
  void UI_Step(Node& button, const Arg& step);
  void UI_Chage();
  void UI_Down();
  void UI_Exit() { f_Leave(way_.isAboveWindow); }

  Way way_;
};

class GearIntroTab : public DetailTab {
 public:
  void UpdateGUI() override;

 private:
  void showFacts(const char* grid, int level, const char* levelName,
                 const std::vector<PropertyGain>& gives);
  void showText(const char* label, const std::string& text);
  void showSuit(const GearFacts& facts);
};
