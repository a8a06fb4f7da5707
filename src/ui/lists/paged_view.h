// A list on a page that grows while the player scrolls: whenever he reaches its end, the next rows
// are asked for.
#pragma once

#include "playerdata/lists/paged_list.h"
#include "ui/lists/ui_wrap_component.h"

// What all of them have in common.
class PagedViewBase : public Tracked {
 protected:
  explicit PagedViewBase(Callback<> onShown);
  void open(PagedListBase& list, const Handle<ScrollView>& view);
  virtual void showRows() = 0;

  UIWrapComponent rows_;

 private:
  void onFirst(int result, bool isNew);
  void onRest();
  void onNext(int result, bool isNew);
  void onAnswer(int result);
  void onLineBack();

  Callback<> onShown_;
  Handle<PagedListBase> list_;
  Handle<ScrollView> view_;
  bool isAsking_ = false;
  bool isMissing_ = false;  // not even its first page has come
};

//   PagedView<ArenaRankDT> ranks_{{.itemSize = 144}, {this, &ArenaRankPage::OnRank},
//                                 {this, &ArenaRankPage::ShowOwnRank}};
//   void ArenaRankPage::UI_OPEN(const Arg& data) {
//     UIFramwork::UI_OPEN(data);
//     ranks_.f_Open(pools().m_ArenaPool->f_GetRanks(), f_GetObject("ItemParent"),
//                   f_GetObject("RankItem"));
//   }
//   void OnRank(Node& row, const std::shared_ptr<ArenaRankDT>& rank);
template <class Record>
class PagedView : public PagedViewBase {
 public:
  using Ref = std::shared_ptr<Record>;

  // Draws a row; then, whenever rows have come, what else belongs to the list.
  PagedView(WrapLayout layout, Callback<Node&, const Ref&> onRow, Callback<> onShown = {})
      : PagedViewBase(std::move(onShown)), layout_(layout), onRow_(std::move(onRow)) {}

  // From its start. One page may show several lists in turns.
  void f_Open(PagedList<Record>& list, const Handle<Node>& grid, const Handle<Node>& item) {
    grid_ = grid;
    item_ = item;
    records_ = &list.f_GetAll();
    open(list, grid->getAbove<ScrollView>());
  }
  void f_UpdateView() { rows_.f_UpdateView(); }  // after a record has changed

 private:
  void showRows() override {
    rows_.f_Show(layout_.itemSize, layout_.itemNum, layout_.itemExtraSize, layout_.rowColNum, grid_,
                 item_, records_, onRow_);
  }

  WrapLayout layout_;
  Callback<Node&, const Ref&> onRow_;
  Handle<Node> grid_, item_;
  const std::vector<Ref>* records_ = nullptr;
};
