// Short lists: an object for each record, below an object that lays them out.
#pragma once

#include <vector>

#include "engine/ui/grid.h"
#include "framework/engine.h"

class GridUtil {
 public:
  // Shows as many of the grid's children as there are records, and makes what is missing from the
  // template; surplus ones hide. Without resetPos they stay where they are.
  //   GridUtil::f_SetGridView(f_GetObject("AwardParent"), f_GetObject("AwardItem"), awards,
  //                           {this, &SignPage::OnAward});
  //   void OnAward(Node& item, const ResourceCommonDT& award);
  template <class Record>
  static void f_SetGridView(const Handle<Node>& grid, const Handle<Node>& itemTemplate,
                            const std::vector<Record>& list,
                            std::type_identity_t<Callback<Node&, const Record&>> onItem = {},
                            bool resetPos = true) {
    const std::vector<Handle<Node>> children = grid->children();
    for (std::size_t i = list.size(); i < children.size(); ++i) children[i]->active(false);
    for (std::size_t i = 0; i < list.size(); ++i) {
      const Handle<Node> item = i < children.size() ? children[i] : itemTemplate->copyTo(*grid);
      item->active(true);
      onItem(*item, list[i]);
    }
    if (resetPos) grid->get<Layout>()->layOut();
  }
};
