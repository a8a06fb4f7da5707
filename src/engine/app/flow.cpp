/*
 * Runs scripted steps against a live App and fails at the first one that does not hold. play reads
 * lines, splitLine cuts them into words, and step looks up the first word among the commands, runs
 * it and then turns frames until the application is no longer busy. Commands act through touch and
 * read the screen through find, so they meet just what is shown. Failures travel as exceptions up
 * to play, which takes a picture and reports the line. Game time advances in turn, which first
 * waits in real time for pending answers.
 */
#include "engine/app/flow.h"

#include <algorithm>
#include <chrono>
#include <ctime>
#include <fstream>
#include <iostream>
#include <thread>

#include "engine/app/app.h"
#include "engine/app/in_sight.h"
#include "engine/app/touches.h"
#include "engine/draw/canvas.h"
#include "engine/ui/label.h"
#include "engine/ui/touch.h"

namespace engine {

namespace {

using namespace std::chrono_literals;

constexpr double kLongWait = 60;        // from here on nobody looks at single frames
constexpr double kLongWaitFrame = 0.1;  // which can be longer then
constexpr auto kAnswerWait = 1ms;
// Real time, unlike Flow::timeout, since the game's time stands still while an answer is awaited.
constexpr auto kLongestAnswer = 60s;
constexpr int kWatchedPause = 18;  // frames
constexpr int kDragSteps = 10;

[[noreturn]] void fail(const std::string& what) {
  throw std::runtime_error(what);
}

// That this thread has had: other programs do not count.
std::chrono::nanoseconds processorTime() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec);
}

// Words of a line; "..." is one word, # starts a comment.
Flow::Words splitLine(std::string_view line) {
  // An unquoted word runs to the next space, a quoted one to the closing quote, or to the end of
  // the line if there is none. The line: type "a b" # x gives the two words type and a b.
  Flow::Words words;
  for (std::size_t at = 0; at < line.size();) {
    if (line[at] == ' ' || line[at] == '\t') {
      ++at;
    } else if (line[at] == '#') {
      break;
    } else {
      const bool quoted = line[at] == '"';
      const std::size_t start = at + (quoted ? 1 : 0);
      const std::size_t end = std::min(line.find(quoted ? '"' : ' ', start), line.size());
      words.emplace_back(line.substr(start, end - start));
      at = end + 1;
    }
  }
  return words;
}

// That of a field, or of each label that can be seen.
std::vector<std::string> textsOf(const Handle<Node>& node) {
  if (const Handle<Input> input = node->getBelow<Input>(false)) return {input->text()};
  std::vector<std::string> texts;
  for (const Handle<Label>& label : node->allBelow<Label>(false)) texts.push_back(label->text());
  // The list is never empty, so expect can name its first entry in the message.
  if (texts.empty()) texts.emplace_back();
  return texts;
}

}  // namespace

Flow::Flow(App& app, std::filesystem::path shots) : app_(app), shots_(std::move(shots)) {
  addCommand("tap", [this](const Words& words) {
    const Vec2 at = touchPoint(word(words, 1));
    touch([&](Touches& touches) { touches.tap(at); });
    turn();
  });
  addCommand("maybe", [this](const Words& words) {
    // The word after the inner command is taken as the path to look for. When it is there, the
    // rest of the line runs as a full step of its own; otherwise nothing happens and the flow goes
    // on.
    if (find(word(words, 2))) step({words.begin() + 1, words.end()});
  });
  addCommand("hold", [this](const Words& words) {
    const Vec2 at = touchPoint(word(words, 1));
    touch([&](Touches& touches) { touches.press(at); });
    pass(number(words, 2));
    touch([](Touches& touches) { touches.release(touches.pointer()); });
  });
  addCommand("drag", [this](const Words& words) {
    const Vec2 from = touchPoint(word(words, 1));
    const Vec2 way{static_cast<float>(number(words, 2)), static_cast<float>(number(words, 3))};
    touch([&](Touches& touches) { touches.press(from); });
    // One frame for each part of the way, so the game sees a movement and not a jump: a drag of
    // 300 units moves 30 in each of ten frames.
    for (int i = 1; i <= kDragSteps; ++i) {
      const Vec2 at = from + way * (static_cast<float>(i) / kDragSteps);
      touch([&](Touches& touches) { touches.move(at); });
      turn();
    }
    touch([&](Touches& touches) { touches.release(from + way); });
  });
  addCommand("wheel", [this](const Words& words) {
    const Vec2 at = touchPoint(word(words, 1));
    const auto notches = static_cast<float>(number(words, 2));
    touch([&](Touches& touches) { touches.wheel(at, notches); });
  });
  addCommand("type", [this](const Words& words) {
    touch([&](Touches& touches) { touches.type(word(words, 1)); });
  });
  addCommand("key", [this](const Words& words) {
    touch([&](Touches& touches) { touches.key(word(words, 1)); });
  });
  addCommand("allow", [this](const Words& words) { allowed_.push_back(word(words, 1)); });
  addCommand("shot", [this](const Words& words) { shot(word(words, 1)); });
  addCommand("scene", [this](const Words& words) {
    const auto load = app_.world().loadScene(word(words, 1));
    waitUntil("scene " + word(words, 1), [&] { return load->done(); });
  });
  addCommand("include", [this](const Words& words) {
    const std::filesystem::path file = folder_ / word(words, 1);
    // folder_ stays that of the file given to play, so includes inside an included file are looked
    // up from there too.
    include(std::filesystem::exists(file) ? file : folder_.parent_path() / file.filename());
  });
  addCommand("expect", [this](const Words& words) { expect(words); });
  addCommand("wait", [this](const Words& words) {
    const std::string& what = word(words, 1);
    // The fixed words come first and a leading digit means seconds, so objects with such names
    // cannot be waited for by this command.
    if (what == "gone") return waitUntil(what, [&] { return !find(word(words, 2)); });
    if (what == "quit") return waitUntil(what, [&] { return app_.quitting(); });
    if (what == "scene")
      return waitUntil(what, [&] { return app_.world().sceneName() == word(words, 2); });
    if (std::isdigit(static_cast<unsigned char>(what.front()))) return pass(number(words, 1));
    waitUntil(what, [&] { return static_cast<bool>(find(what)); });
  });
}

double Flow::number(const Words& words, std::size_t index) {
  if (index >= words.size()) fail("少了一个数字");
  std::size_t used = 0;
  double value = 0;
  try {
    // Both exceptions of stod are logic errors and leave used at 0. Text behind the number fails
    // as well: for "3x" used is 1 while the word has 2 characters.
    value = std::stod(words[index], &used);
  } catch (const std::logic_error&) {
  }
  if (used == 0 || used != words[index].size()) fail("不是数字：" + words[index]);
  return value;
}

const std::string& Flow::word(const Words& words, std::size_t index) {
  if (index >= words.size()) fail("这一步没有写完");
  return words[index];
}

void Flow::addCommand(std::string name, Command command) {
  // A command added later under the same name replaces the earlier one.
  commands_.insert_or_assign(std::move(name), std::move(command));
}

bool Flow::play(const std::filesystem::path& file, int behindLine) {
  std::ifstream text(file);
  if (!text) {
    std::cerr << "无法打开流程文件 " << file.string() << '\n';
    return false;
  }
  folder_ = file.parent_path();
  std::string line;
  for (int number = 1; std::getline(text, line); ++number) {
    if (number <= behindLine) continue;
    try {
      const Words words = splitLine(line);
      if (words == Words{"restart"}) {
        restartsAt_ = number;
        return true;
      }
      step(words);
    } catch (const std::exception& error) {
      shot("failed");
      std::cerr << file.string() << ':' << number << ": " << line << "\n  " << error.what() << '\n';
      return false;
    }
  }
  return true;
}

void Flow::include(const std::filesystem::path& file) {
  std::ifstream text(file);
  if (!text) fail("无法打开流程文件 " + file.string());
  std::string line;
  for (int number = 1; std::getline(text, line); ++number) {
    try {
      step(splitLine(line));
    } catch (const std::exception& error) {
      // Each level of include puts its own file and line in front, so the final report shows the
      // whole path to the failing step.
      fail(file.filename().string() + ":" + std::to_string(number) + ": " + line + "\n  " +
           error.what());
    }
  }
}

// An empty line or a mere comment costs no frame. Any other step gets at least one turn after its
// command, and errors are checked once nothing is pending, so those caused by a late answer count
// against the step that asked.
void Flow::step(const Words& words) {
  if (words.empty()) return;
  const auto command = commands_.find(words.front());
  if (command == commands_.end()) fail("没有这种步骤：" + words.front());
  command->second(words);
  if (watched) rest();
  do turn();
  while (app_.busy());  // an answer can come in pieces, and lead to the next question
  checkErrors();
}

void Flow::touch(const std::function<void(Touches&)>& act) {
  const auto start = processorTime();
  act(app_.touches());
  // Kept apart because touches happen between frames; runFrame adds it to the next one.
  touching_ += processorTime() - start;
}

void Flow::runFrame(double seconds) {
  // Moving the start back by the touch time puts both into one figure: 2 ms of touching and 5 ms
  // of frame are reported as 7. The exchange clears the sum, so it is counted once.
  const auto start = processorTime() - std::exchange(touching_, {});
  app_.turn(seconds);
  if (onFrame) onFrame(processorTime() - start);
}

void Flow::turn(double frame) {
  const auto start = std::chrono::steady_clock::now();
  // Frames of zero seconds let answers arrive without moving simulated time, so a slow answer does
  // not change what the flow sees. The real frame follows when nothing is pending.
  while (app_.busy()) {
    if (std::chrono::steady_clock::now() - start > kLongestAnswer) fail("一直没有等到回答");
    std::this_thread::sleep_for(kAnswerWait);
    runFrame(0);
  }
  runFrame(frame);
  if (watched || !app_.clock().isSimulated())
    std::this_thread::sleep_for(std::chrono::duration<double>(frame));
}

// For who watches. In the game no time passes, or the next step would meet another moment of it.
void Flow::rest() {
  // 18 frames of 1/30 s make a pause of 0.6 s.
  for (int frame = 0; frame < kWatchedPause; ++frame) {
    runFrame(0);
    std::this_thread::sleep_for(std::chrono::duration<double>(kFrame));
  }
}

void Flow::pass(double seconds) {
  // Waiting 120 s takes about 1200 frames of 0.1 s instead of 3600 short ones.
  const double frame = seconds < kLongWait ? kFrame : kLongWaitFrame;
  for (double passed = 0; passed < seconds; passed += frame) turn(frame);
}

void Flow::waitUntil(const std::string& what, const std::function<bool()>& holds) {
  // The condition is tested before the first frame, so something that already holds takes no time.
  // It also comes before the look at quitting, which lets "wait quit" succeed where other waits
  // fail.
  for (double passed = 0; !holds(); passed += kFrame) {
    if (passed > timeout || app_.quitting()) fail("没有等到：" + what);
    turn();
    checkErrors();
  }
}

void Flow::checkErrors() {
  // Goes through all recorded errors each time, so an allow has to come before the step that
  // causes the error, and then stays in force for the rest of this Flow.
  for (const std::string& error : log_.errors()) {
    const auto names = [&](const std::string& part) { return error.find(part) != error.npos; };
    if (std::ranges::none_of(allowed_, names)) fail("日志里有错误：" + error);
  }
}

void Flow::expect(const Words& words) {
  const std::string& path = word(words, 1);
  const std::string& want = word(words, 2);
  // The fixed words are handled before texts, so a label that reads "shown" or "on" cannot be
  // checked by its text. "gone" comes before the test for a missing node, because there a missing
  // node is the success.
  if (path == "log") {
    if (log_.count(want) == 0) fail("日志里没有这一行");
    return;
  }
  const Handle<Node> node = find(path);
  if (want == "gone") {
    if (node) fail("还在屏幕上");
    return;
  }
  if (!node) fail("屏幕上没有 " + path);
  if (want == "shown") return;
  if (want == "on" || want == "off") {
    const Handle<Toggle> toggle = node->getBelow<Toggle>();
    if (!toggle || toggle->on() != (want == "on")) fail("开关不是这个状态");
    return;
  }
  const std::vector<std::string> texts = textsOf(node);
  // The whole text of one label has to match, not a part of it.
  if (std::ranges::find(texts, want) == texts.end()) fail("文字是 \"" + texts.front() + "\"");
}

void Flow::shot(const std::string& name) {
  if (shots_.empty()) return;
  std::filesystem::create_directories(shots_);
  // Updated and painted here regardless of App::turn, which may have skipped painting, so the
  // picture shows the present state.
  app_.canvas().update();
  app_.canvas().paint();
  if (!app_.canvas().savePicture(shots_ / (name + ".png"))) fail("图片没有保存：" + name);
}

Handle<Node> Flow::find(const std::string& path) const {
  return findShown(app_.world().roots(), path);
}

Vec2 Flow::touchPoint(const std::string& path) const {
  const Handle<Node> node = find(path);
  if (!node) fail("屏幕上没有 " + path);
  // The engine:: is needed: inside the class the plain name means this method. No point means that
  // the node cannot be reached, and the message then names what lies at its centre, if anything
  // does.
  if (const std::optional<Vec2> point = engine::touchPoint(*node)) return *point;
  const Handle<Node> above = app_.touches().objectAt(shownRect(*node).centre());
  fail(path + " 碰不到，" + (above ? "上面是 " + above->name() : "那里没有可触摸的对象"));
}

}  // namespace engine
