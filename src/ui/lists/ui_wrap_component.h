// Lists of any length that scroll: a few row objects are made once, and the one that leaves the
// view on one side comes back on the other with the record of its new place.
#pragma once

#include <memory>
#include <vector>

#include "engine/ui/panel.h"
#include "framework/engine.h"

// The records of a list, and what its page does with one of them.
struct WrapRows {
  virtual ~WrapRows() = default;
  virtual int count() const = 0;
  virtual void fill(Node& item, int index) const = 0;
  virtual void click(Node& item, int index) const = 0;
  virtual bool isClickable() const = 0;
};

template <class Record>
struct WrapRowsOf final : WrapRows {
  std::shared_ptr<const std::vector<Record>> list;
  Callback<Node&, const Record&> onUpdate, onClick;

  int count() const override { return static_cast<int>(list->size()); }
  void fill(Node& item, int index) const override { onUpdate(item, Record((*list)[index])); }
  void click(Node& item, int index) const override { onClick(item, Record((*list)[index])); }
  bool isClickable() const override { return static_cast<bool>(onClick); }
};

// Distances between the middles of rows, and how many objects there are. They stand in lines; with
// a vertical scroll view a line has itemNum objects side by side and the next one is below it.
struct WrapLayout {
  int itemSize = 100;       // from line to line
  int itemNum = 1;          // in a line
  int itemExtraSize = 100;  // from one to the next in a line
  int rowColNum = 8;        // lines: as many as can be seen and two more
};

// Does the work, on the object that holds the rows. That stands below a scroll view; when the
// contents of this start at the bottom right, lines run upwards or to the left.
class UIWrapBase : public Component {
 public:
  void f_InitData(const WrapLayout& layout, const Node& itemTemplate,
                  std::shared_ptr<WrapRows> rows);
  const std::shared_ptr<WrapRows>& rows() const { return rows_; }
  void f_UpdateView();
  void f_ResetView();
  void f_ViewGotoRealIdx(int realIdx, int showNumPrePage);

 private:
  bool CacheScrollView();
  void ResetChildPositions();
  void WrapContent();
  void UpdateItem(Node& item);
  void GOClickHandle(Node& item);
  bool isIndex(int index) const { return rows_ && index >= 0 && index < rows_->count(); }
  Vec2 positionOf(int index) const;
  int GetRealIndex(Vec2 position) const;
  void tellLength();

  WrapLayout layout_;
  std::shared_ptr<WrapRows> rows_;
  std::vector<Handle<Node>> mChildren_;
  Handle<ScrollView> mScroll_;
  Vec2 along_{0, -1}, across_{1, 0};  // the way from line to line, and within one
};

// A list is given to a component by its address, which shows it as it is at each redraw, or as a
// copy, which the component keeps.
template <class Record>
std::shared_ptr<const std::vector<Record>> wrapList(const std::vector<Record>* live) {
  return {std::shared_ptr<void>(), live};
}
template <class Record>
std::shared_ptr<const std::vector<Record>> wrapList(std::vector<Record> own) {
  return std::make_shared<const std::vector<Record>>(std::move(own));
}
template <class List>
using WrapRecord = typename std::remove_pointer_t<List>::value_type;

// What a page keeps of its list.
//   ranks_.f_Show(220, 1, 800, 8, f_GetObject("RankItemParent"), f_GetObject("RankItem"),
//                 &pool.f_GetAll(), {this, &ArenaRankPage::OnRankUpdate});
//   void OnRankUpdate(Node& item, const std::shared_ptr<ArenaRankDT>& rank);
class UIWrapComponent {
 public:
  // Makes the list, with the numbers of WrapLayout in their order. Once it is there, this only
  // takes the records and redraws.
  template <class List, class Record = WrapRecord<List>>
  void f_Show(int itemSize, int itemNum, int itemExtraSize, int rowColNum, const Handle<Node>& grid,
              const Handle<Node>& itemTemplate, List records,
              std::type_identity_t<Callback<Node&, const Record&>> onUpdate,
              std::type_identity_t<Callback<Node&, const Record&>> onClick = {}) {
    if (base_) {
      f_UpdateList(std::move(records));
      return f_UpdateView();
    }
    auto rows = std::make_shared<WrapRowsOf<Record>>();
    rows->list = wrapList(std::move(records));
    rows->onUpdate = std::move(onUpdate);
    rows->onClick = std::move(onClick);
    base_ = &grid->add<UIWrapBase>();
    base_->f_InitData({itemSize, itemNum, itemExtraSize, rowColNum}, *itemTemplate, rows);
  }

  // Other records of the same kind, seen at the next redraw.
  template <class List, class Record = WrapRecord<List>>
  void f_UpdateList(List records) {
    if (!base_) return;
    const auto rows = std::dynamic_pointer_cast<WrapRowsOf<Record>>(base_->rows());
    if (rows) rows->list = wrapList(std::move(records));
  }

  // Without a list these do nothing.
  void f_UpdateView() {  // redraws what can be seen
    if (base_) base_->f_UpdateView();
  }
  void f_ResetView() {  // back to the start
    if (base_) base_->f_ResetView();
  }
  // Shows the line of this record, as the last one of a view that has room for so many records.
  void f_ViewGotoRealIdx(int realIdx, int showNumPrePage) {
    if (base_) base_->f_ViewGotoRealIdx(realIdx, showNumPrePage);
  }

 private:
  Handle<UIWrapBase> base_;
};
