// What scrolling through a long list costs.
#include <numeric>

#include "bench.h"
#include "engine/app/app.h"
#include "engine/ui/label.h"
#include "ui/lists/ui_wrap_component.h"

using namespace engine;

namespace {

// Times how a wrapping list copes with 10,000 records when it moves by one row per frame. The page
// comes from a small template written here, so no assets or game tables are needed.
// UIWrapComponent gets the records, the hidden item and ListPage::fill, which writes a record into
// an item.
constexpr int kRecords = 10'000, kRowHeight = 120;

struct ListPage : Component {
  void fill(Node& item, const int& record) {
    item.child("Name")->get<Label>()->text("第 " + std::to_string(record) + " 名");
    item.child("Power")->get<Label>()->text("战力 " + std::to_string(record * 37));
  }
};

void scrollList(benchmark::State& state) {
  App app{{.window = false,
           .simulatedClock = true,
           .seed = 1,
           .dataFolder = std::filesystem::temp_directory_path(),
           .assetFolders = {}}};
  // The names have to match those that f_Show, fill and the search for the view use below.
  app.templates().add("page",
                      "<node><scroll name='View' size='900 700'><node name='Rows'/></scroll>"
                      "<sprite name='Item' sprite='Frame_Row' size='900 110' hidden='true'>"
                      "<label name='Name' size='300 40'/><label name='Power' size='300 40'/>"
                      "</sprite></node>");
  const Handle<Node> made = app.world().create("page", app.world().root());
  // The list is given their address, so they are declared before it and outlive it.
  std::vector<int> records(kRecords);
  std::iota(records.begin(), records.end(), 1);
  UIWrapComponent list;
  list.f_Show(kRowHeight, 1, 900, 8, made->find("View/Rows"), made->child("Item"), &records,
              {&made->add<ListPage>(), &ListPage::fill});
  const Handle<ScrollView> view = made->child("View")->get<ScrollView>();
  app.turn(kFrame);
  float way = 0;
  for ([[maybe_unused]] const auto turn : state) {
    way += kRowHeight;
    // The limit is 9,990 rows, or 1,198,800, which leaves ten rows at the end.
    if (way > kRowHeight * (kRecords - 10)) way = 0, view->reset();
    view->moveBy({0, kRowHeight});  // one row goes, one comes
    app.turn(kFrame);
  }
}
BENCHMARK(scrollList)
    ->Name("One scroll step of a list of 10,000 records")
    ->Unit(benchmark::kMillisecond);

}  // namespace
