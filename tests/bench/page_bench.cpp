// How fast pages open, and what a frame costs without its pixels.
#include "bench.h"
#include "engine/app/app.h"
#include "engine/ui/label.h"

using namespace engine;

namespace {

// Measures the engine with pages made from generated text, without assets, game tables or drawing.
// Stage owns the app, registers a template under a path and opens it with one turn. One benchmark
// compares a path that is new with one opened before; the other keeps a page and times its frames,
// with or without changed texts.
struct Stage {
  App app{{.window = false,
           .draws = false,
           .simulatedClock = true,
           .seed = 1,
           .dataFolder = std::filesystem::temp_directory_path(),
           .assetFolders = {}}};

  // A page of rows with a frame, an icon and two texts each.
  void addTemplate(const std::string& path, int nodes) {
    std::string text = "<page>";
    // A round adds four objects, the row, its two labels and the icon, so 200 objects take 50
    // rounds. The root comes on top.
    for (int i = 0; i < nodes / 4; ++i) {
      const std::string number = std::to_string(i);
      text += "<sprite sprite='Frame_Row' pos='0 " + number + "' size='900 120'>" +
              "<label name='Name" + number + "' pos='-200 20' size='300 40' text='" + number +
              "号武将的名字'/><label pos='-200 -20' size='300 0' font='24' "
              "text='[ffd060]统帅[-]三军，所向披靡'/></sprite><sprite sprite='Icon_Gold'/>";
    }
    app.templates().add(path, text + "</page>");
  }
  Handle<Node> open(const std::string& path) {
    const Handle<Node> page = app.world().create(path, app.world().root());
    app.turn(kFrame);
    return page;
  }
};

void openPage(benchmark::State& state, bool cold) {
  Stage stage;
  int opened = 0;
  stage.addTemplate("page", 200);
  // Opened once off the clock, so the warm case never meets its template for the first time.
  stage.open("page")->destroy();
  for ([[maybe_unused]] const auto turn : state) {
    state.PauseTiming();
    // Cold rounds use page1, page2 and so on, with the same contents each time.
    const std::string path = cold ? "page" + std::to_string(++opened) : "page";
    if (cold) stage.addTemplate(path, 200);
    // Whatever the destroyed page and the new template leave to the next frame is done before the
    // timer resumes.
    stage.app.turn(kFrame);
    state.ResumeTiming();
    const Handle<Node> page = stage.open(path);
    state.PauseTiming();
    page->destroy();
    state.ResumeTiming();
  }
}
BENCHMARK_CAPTURE(openPage, cold, true)
    ->Name("Open a page of 200 objects for the first time")
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(openPage, warm, false)
    ->Name("Open a page of 200 objects again")
    ->Unit(benchmark::kMillisecond);

void frame(benchmark::State& state, int changedTexts) {
  Stage stage;
  stage.addTemplate("page", 1000);
  const Handle<Node> page = stage.open("page");
  const std::vector<Handle<Label>> labels = page->allBelow<Label>();
  int count = 0;
  for ([[maybe_unused]] const auto turn : state) {
    ++count;
    // The running count gives every label a text other than the one it had a frame ago. The number
    // must not exceed that of the labels, 500 here.
    for (int i = 0; i < changedTexts; ++i)
      labels[static_cast<std::size_t>(i)]->text("战力 " + std::to_string(count + i));
    stage.app.turn(kFrame);
  }
}
BENCHMARK_CAPTURE(frame, idle, 0)
    ->Name("A frame of 1,000 objects, idle")
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(frame, changing, 50)
    ->Name("A frame of 1,000 objects, 50 texts changed")
    ->Unit(benchmark::kMillisecond);

}  // namespace
