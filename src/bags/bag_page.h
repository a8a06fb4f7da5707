// The frame of all bags: tabs over what the player owns, how full the bag is, and what is new in
// it.
#pragma once

#include <functional>
#include <vector>

#include "playerdata/data_pool.h"
#include "playerdata/reddot_message_pool.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/ui_framwork.h"

// What a tab lists, two things a line: assets/UI/Bags/List.xml
class BagList : public Component {
 public:
  UIWrapComponent rows;
  Handle<Node> grid, item, none;
  FIELDS(grid, item, none)
};

struct BagTab {
  const char* button;  // ids of its toggle and of its BagList
  const char* list;
  EM_ReddotMsgType news;                       // what has come since the player saw the tab
  std::vector<EM_ReddotMsgType> waiting = {};  // what else there is to do
  int capacityText = 0;  // stands before how full the bag is; 0 = it holds any number of these
};

// A bag names its tabs and draws a row; everything else happens here. Its template is made of the
// parts in assets/UI/Bags.
//
//   void CardBagPage::f_CustomAwake() {
//     BagPage::f_CustomAwake();
//     f_AddTab({"Btn_CardPage", "CardDragObj", CardBagNewGoods, {}, kCapacity},
//              &Data_Pool::m_CardPool, {this, &CardBagPage::OnCard}, {this,
//              &CardBagPage::OnChoose});
//   }
//   void OnCard(Node& row, const CardPool::Ref& card);
//
// Opened with a number, it begins with that tab, counted from 0. Rows come in the order of their
// pool, and are drawn anew when the player comes back, and after each answer to f_Wait.
class BagPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void InitRaddot() override;
  void UI_OPEN(const Arg& tab) override;
  void UpdateReddotUI() override;
  void UpdateGUI() override;

 protected:
  template <class Pool>
  void f_AddTab(BagTab tab, PoolOf<Pool> Data_Pool::* pool,
                std::type_identity_t<Callback<Node&, const typename Pool::Ref&>> onRow,
                std::type_identity_t<Callback<Node&, const typename Pool::Ref&>> onClick = {}) {
    // A tap on the picture in a row does the same as one beside it.
    const auto draw = [=, this](Node& row, const typename Pool::Ref& thing) {
      onRow(row, thing);
      const Handle<Node> picture = onClick ? row.child("Cell") : nullptr;
      if (picture)
        f_RegClickEvent(picture, this, [onClick, thing, row = Handle<Node>(&row)] {
          if (row) onClick(*row, thing);
        });
    };
    addTab(std::move(tab), [=, this](BagList& list) {
      Pool& owned = *(pools().*pool);
      owned.f_SortList();
      auto known = owned.f_GetAllKnown();
      list.none->active(known.empty());
      list.rows.f_Show(kLine, kInLine, kColumn, kLines, list.grid, list.item, std::move(known),
                       {this, draw}, onClick);
      return owned.f_Count();
    });
  }

 private:
  // Draws the rows, and tells how many things there are.
  using Fill = std::function<int(BagList& list)>;
  struct Tab : BagTab {
    Fill fill;
  };

  // Of the rows, as the template has them: from one to the next, and how many can be seen.
  static constexpr int kLine = 188, kInLine = 2, kColumn = 800, kLines = 7;

  void addTab(BagTab tab, Fill fill);
  void f_Change(int tab, bool isOn);
  void f_Begin(int tab);

  std::vector<Tab> tabs_;
  int current_ = 0;
};
