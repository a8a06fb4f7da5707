// Where a legion is run: what it says of itself, its members and their posts, and what goes on.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "legion/legion_player_pool.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/window_page.h"

class LegionHallPage : public WindowPage {
 public:
  void f_CustomAwake() override;
  void InitRaddot() override;
  void UpdateReddotUI() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;

 private:
  void f_UpdateByType(const char* panel);
};

// Its panels draw themselves anew with their page.
class HallSubPanel : public SubPanelBase {
 public:
  void f_Open() override;
  virtual void f_Update() = 0;
};

// Flag, level and texts of the legion. Its leaders change the texts, let others in, dissolve it.
class HallInfoSubPanel : public HallSubPanel {
 public:
  void f_Init(UIFramwork& parentUI) override;
  void f_Update() override;

  FIELDS_AFTER(HallSubPanel, mApplicantListBtn, mDissolveBtn, mNoticeBtn, mManifestoBtn,
               mNoticeLabel, mManifestoLabel, mLegionIcon, mLevelLabel, mChiefLabel, mMemberLabel,
               mInfoLegionName, mExpSlider)

  Handle<Node> mApplicantListBtn;

 private:
  void f_Write(const struct HallText& text);
  void f_SendText(const struct HallText& text, std::string written);
  void f_ShowApplicants();
  void f_Dissolve();

  Handle<Node> mDissolveBtn, mNoticeBtn, mManifestoBtn, mExpSlider;
  Handle<Label> mNoticeLabel, mManifestoLabel, mLevelLabel, mChiefLabel, mMemberLabel,
      mInfoLegionName;
  Handle<Sprite> mLegionIcon;
};

class HallMemberSubPanel : public HallSubPanel {
 public:
  void f_Open() override;
  void f_Update() override;

  FIELDS_AFTER(HallSubPanel, mLegionMemberParent, mLegionMemberItem)

 private:
  using Ref = LegionPlayerPool::Ref;

  void f_UpdateByInfo(Node& row, const Ref& member);
  void f_Look(const LegionPlayerPoolDT& member);
  void f_Quit();
  void f_Appoint(const LegionPlayerPoolDT& member);
  void f_Depose(const LegionPlayerPoolDT& member);
  void f_HandOver(const LegionPlayerPoolDT& member);
  void f_KickOut(const LegionPlayerPoolDT& member);
  void f_Impeach(const LegionPlayerPoolDT& member);

  Handle<Node> mLegionMemberParent, mLegionMemberItem;
  UIWrapComponent members_;

  friend struct MemberButton;
};

// What has happened in the legion while the player was there.
class HallDynamicSubPanel : public HallSubPanel {
 public:
  void f_Update() override;

  FIELDS_AFTER(HallSubPanel, mNewsParent, mNewsItem, mNullTip)

 private:
  Handle<Node> mNewsParent, mNewsItem, mNullTip;
  UIWrapComponent news_;
};
