// The rankings: the strongest players, and the strongest legions.
#pragma once

#include "home/ranks/rank_list_pool.h"
#include "ui/lists/paged_view.h"
#include "ui/ui_framwork.h"

// Switches between the two sub panels. f_CustomAwake has to find them before UI_OPEN or a tab can
// use them.
class RankListPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void f_ShowPower();
  void f_ShowLegion();

  Handle<SubPanelBase> m_PowerSubPanel_, m_LegionSubPanel_;
};

// One of the two, with the player's own place below it.
template <class Record>
class RankListSubPanel : public SubPanelBase {
 public:
  void f_Open() override {
    // A panel that is already open keeps its list and its own row as they are.
    if (mPanel->active()) return;
    SubPanelBase::f_Open();
    // Hidden before the view opens, because f_UpdateSelfItem, which the view calls, decides
    // whether the row appears. The other way round, this line could hide it again.
    mSelfItemGo->active(false);
    view_.f_Open(f_GetRankList(), mRankItemParent, mRankItem);
  }

  FIELDS_AFTER(SubPanelBase, mRankItemParent, mRankItem, mSelfItemGo)

 protected:
  using Entry = std::shared_ptr<Record>;
  // Returns the pool's own list by reference, so the view works on the shared records and not on a
  // copy.
  virtual PagedList<Record>& f_GetRankList() const = 0;
  virtual void f_RankListUpdateByInfo(Node& row, const Entry& entry) = 0;
  virtual void f_UpdateSelfItem() = 0;

  Handle<Node> mRankItemParent, mRankItem, mSelfItemGo;
  // Both callbacks are virtual and pure in this class. The view reaches the derived panel through
  // them, so it must not call them before that panel is fully built.
  PagedView<Record> view_{{.itemSize = 140, .rowColNum = 9},
                          {this, &RankListSubPanel::f_RankListUpdateByInfo},
                          {this, &RankListSubPanel::f_UpdateSelfItem}};
};

// The first of them stands beside the list.
class RankListPowerSubPanel : public RankListSubPanel<RankListPowerPoolDT> {
 public:
  FIELDS_AFTER(RankListSubPanel, mRoleParent)

 private:
  PagedList<RankListPowerPoolDT>& f_GetRankList() const override;
  void f_RankListUpdateByInfo(Node& row, const Entry& entry) override;
  void f_UpdateSelfItem() override;
  void f_OnPraiseBtnClick(const RankListPowerPoolDT& entry);
  void f_OnPraised();
  static void f_OnPlayerIconClick(const RankListPowerPoolDT& entry);

  Handle<Node> mRoleParent;
  // 0 stands for an empty list, and for the time before the first draw.
  int mRole_ = 0;  // the card of who stands there
};

class RankListLegionSubPanel : public RankListSubPanel<RankListLegionPoolDT> {
 public:
  FIELDS_AFTER(RankListSubPanel, mNullLegionTip)

 private:
  PagedList<RankListLegionPoolDT>& f_GetRankList() const override;
  void f_RankListUpdateByInfo(Node& row, const Entry& entry) override;
  void f_UpdateSelfItem() override;

  Handle<Node> mNullLegionTip;
};
