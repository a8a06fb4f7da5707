/*
 * Builds a Puppet from a text of one statement per line. Lines are first collected into one flat
 * list, with the lines of each used part put where its "use" stands. Colours are then read from
 * the whole list before any other statement, and the finished parts are sorted into drawing order.
 * Shapes, tracks, moods and events belong to the part or clip opened last, which part_ and clip_
 * remember, so the order of lines matters. A line that throws Unsound is logged with its place,
 * and reading goes on.
 */
#include "engine/ui/puppet_text.h"

#include <algorithm>
#include <map>

#include "engine/core/log.h"
#include "engine/core/words.h"
#include "engine/scene/field_text.h"

namespace engine {

namespace {

constexpr std::string_view kUse = "use", kColor = "color";

struct Line {
  std::string place;  // file and number, for the log
  std::vector<std::string> words;
};

// Thrown where a line cannot be understood; the reader logs it and goes on with the next one.
struct Unsound {
  std::string what;
};

float number(std::string_view word) {
  float value = 0;
  if (!fieldFromText(value, word)) throw Unsound{"不是数字：" + std::string(word)};
  return value;
}

// Splits at the first comma: "3,-4" becomes x 3 and y -4.
Vec2 pair(std::string_view word) {
  const std::size_t comma = word.find(',');
  if (comma == word.npos) throw Unsound{"不是坐标：" + std::string(word)};
  return {number(word.substr(0, comma)), number(word.substr(comma + 1))};
}

class Reader {
 public:
  explicit Reader(const PuppetParts& parts) : parts_(parts) {}

  Puppet read(std::string_view name, std::string_view text) {
    collect(std::string(name), text);
    // Colours come first, so a shape may use one defined further down. The last definition of a
    // name holds for the whole text, which lets a text recolour a part it uses.
    for (const Line& line : lines_)
      if (line.words[0] == kColor) understand(line, &Reader::color);
    for (const Line& line : lines_)
      if (line.words[0] != kColor) understand(line, &Reader::statement);
    // The sort must be stable: parts of equal order keep the order in which they were written. It
    // also moves parts about, so part_ must not be used afterwards.
    std::ranges::stable_sort(puppet_.parts, {}, &Puppet::Part::order);
    // Empties the reader, so each Reader can read only once.
    return std::move(puppet_);
  }

 private:
  // All lines with those of the used parts in their places.
  void collect(const std::string& name, std::string_view text) {
    int number = 0;
    while (!text.empty()) {
      const std::size_t end = std::min(text.find('\n'), text.size());
      // Blank lines and remarks are counted too, so the logged number matches the text.
      Line line{name + ":" + std::to_string(++number), words(text.substr(0, end))};
      // The last line may lack a newline; the minimum keeps the prefix within the text.
      text.remove_prefix(std::min(end + 1, text.size()));
      if (line.words.empty() || line.words[0][0] == '#') continue;
      if (line.words[0] == kUse)
        use(line);
      else
        lines_.push_back(std::move(line));
    }
  }

  void use(const Line& line) {
    for (std::size_t i = 1; i < line.words.size(); ++i) {
      const std::string& name = line.words[i];
      // A part that uses itself adds nothing new.
      if (std::ranges::find(using_, name) != using_.end()) continue;
      // Holds only the parts being expanded right now, from the outermost inwards. Since the name
      // is taken off again below, one part may be used several times, just not within itself.
      using_.push_back(name);
      if (const auto text = parts_(name))
        collect(name, *text);
      else
        logError("图形 " + line.place + " 没有这个部件：" + name);
      using_.pop_back();
    }
  }

  void understand(const Line& line, void (Reader::*read)(const Line&)) {
    // Whatever a statement changed before it threw stays changed, so statements check their words
    // before they touch the puppet.
    try {
      (this->*read)(line);
    } catch (const Unsound& unsound) {
      logError("图形 " + line.place + " " + unsound.what);
    }
  }

  static const std::string& word(const Line& line, std::size_t index) {
    if (index >= line.words.size()) throw Unsound{"这一行不完整"};
    return line.words[index];
  }

  // --- Colours ---
  void color(const Line& line) { colors_[word(line, 1)] = colorOf(word(line, 2)); }

  // Reads a name or colour value, then an optional change in percent, then an optional opacity in
  // percent. "skin-30/50" is skin with 30 percent less of each channel and half its alpha. As the
  // first "+", "-" or "/" ends the name, a colour with one of these in its name can't be found.
  Color colorOf(std::string_view text) const {
    const std::size_t slash = text.find('/'), change = text.find_first_of("+-");
    const std::string_view name = text.substr(0, std::min(slash, change));
    Color color;
    if (const auto found = colors_.find(name); found != colors_.end())
      color = found->second;
    else if (!fieldFromText(color, name.substr(name.starts_with('#') ? 1 : 0)))
      throw Unsound{"没有这种颜色：" + std::string(text)};
    // Without a slash its position is npos, so a change is still before it and its number runs to
    // the end. A plus is skipped, while a minus stays and makes the number negative.
    if (change < slash)
      color = shaded(color, number(text.substr(change + (text[change] == '+' ? 1 : 0),
                                               slash - change - (text[change] == '+' ? 1 : 0))));
    if (slash != text.npos) color.a *= number(text.substr(slash + 1)) / 100;
    return color;
  }

  // --- Statements ---
  void statement(const Line& line) {
    const std::string& keyword = line.words[0];
    // Keywords are tried before anything else, so a bone named like one of them can't be animated.
    // Size, outline and bone leave the open part or clip open.
    if (keyword == "size") return size(line);
    if (keyword == "outline") return void(outline_ = number(word(line, 1)));
    if (keyword == "bone") return bone(line);
    if (keyword == "part") return part(line);
    if (keyword == "without") return without(line);
    if (keyword == "clip") return clip(line);
    // While a clip is open, all remaining lines are its own; a shape needs a new "part" line
    // first.
    if (clip_) return clipLine(line);
    if (!part_) throw Unsound{"这一行不属于任何部件：" + keyword};
    shape(line);
  }

  void size(const Line& line) {
    const std::string& text = word(line, 1);
    // One number scales both directions alike, a pair each on its own.
    puppet_.scale = text.find(',') == text.npos ? Vec2{number(text), number(text)} : pair(text);
  }

  int boneOf(const std::string& name) const {
    const auto found = std::ranges::find(puppet_.bones, name, &Puppet::Bone::name);
    if (found == puppet_.bones.end()) throw Unsound{"没有这个关节：" + name};
    return static_cast<int>(found - puppet_.bones.begin());
  }

  void bone(const Line& line) {
    Puppet::Bone bone;
    bone.name = word(line, 1);
    std::size_t i = 2;
    if (i < line.words.size() && line.words[i] == "on") {
      // The parent must already be known, so a new bone always gets a higher index than its
      // parent, as drawing requires.
      bone.parent = boneOf(word(line, i + 1));
      i += 2;
    }
    bone.at = pair(word(line, i++));
    // Properties come as pairs of name and value; a name without a value makes word throw.
    for (; i < line.words.size(); i += 2) {
      const std::string &what = line.words[i], &value = word(line, i + 1);
      if (what == "rest")
        bone.turn = number(value);
      else if (what == "copies")
        bone.copies = static_cast<int>(number(value));
      else if (what == "turn")
        bone.turnEach = number(value);
      else if (what == "late")
        bone.lateEach = number(value);
      else if (what == "spread")
        bone.spread = pair(value);
      else
        throw Unsound{"关节没有这种属性：" + what};
    }
    // A known name is overwritten in place, so its index stays the same for the parts, tracks and
    // child bones that refer to it.
    const auto same = std::ranges::find(puppet_.bones, bone.name, &Puppet::Bone::name);
    if (same == puppet_.bones.end())
      puppet_.bones.push_back(std::move(bone));
    else
      *same = std::move(bone);
  }

  void part(const Line& line) {
    // Closed before anything can throw: after a faulty "part" line, its shapes are reported
    // instead of landing in the previous part.
    clip_ = nullptr;
    part_ = nullptr;
    Puppet::Part part;
    part.name = word(line, 1);
    part.bone = boneOf(word(line, 3));
    part.order = static_cast<int>(number(word(line, 4)));
    // Words 2 and 5 are passed over without a check; moods begin at word 6. With exactly six words
    // the range is empty and the part shows in every mood.
    if (line.words.size() > 5) part.moods.assign(line.words.begin() + 6, line.words.end());
    part.layers.emplace_back();
    // Replaces an earlier part of the same name. This must come after all checks, so that a faulty
    // line keeps the old part, and before the insertion, or it would remove the new one.
    drop(part.name);
    part_ = &puppet_.parts.emplace_back(std::move(part));
  }

  void without(const Line& line) {
    for (std::size_t i = 1; i < line.words.size(); ++i) drop(line.words[i]);
    // Erasing moves the parts behind the gap, so part_ could point to the wrong one.
    part_ = nullptr;
    clip_ = nullptr;
  }

  void drop(const std::string& part) {
    std::erase_if(puppet_.parts, [&](const Puppet::Part& other) { return other.name == part; });
  }

  // --- Shapes ---
  void shape(const Line& line) {
    const std::string& keyword = line.words[0];
    if (keyword == "above") {
      // A new layer's outlines are drawn over the fills of the layers before it.
      part_->layers.emplace_back();
      return;
    }
    Puppet::Shape shape;
    shape.color = colorOf(word(line, 1));
    if (keyword == "glow") {
      shape.kind = Puppet::Shape::Kind::Glow;
      shape.middle = pair(word(line, 2));
      shape.size = number(word(line, 3));
    } else if (keyword == "word") {
      shape.kind = Puppet::Shape::Kind::Word;
      shape.size = number(word(line, 2));
      shape.middle = pair(word(line, 3));
      shape.word = word(line, 4);
    } else {
      shape.area = area(line);
      // Only these three get an outline. Their counterparts "spot", "disc" and "line" build the
      // same areas without one, and "ring" has none either.
      if (keyword == "fill" || keyword == "oval" || keyword == "band")
        shape.outline = grown(shape.area, outline_);
    }
    part_->layers.back().push_back(std::move(shape));
  }

  static Area area(const Line& line) {
    const std::string& keyword = line.words[0];
    if (keyword == "fill" || keyword == "spot") return smoothArea(points(line, 2));
    if (keyword == "oval" || keyword == "disc") {
      const float turn = line.words.size() > 4 ? number(line.words[4]) : 0;
      return ovalArea(pair(word(line, 2)), pair(word(line, 3)), turn);
    }
    if (keyword == "ring")
      return ringArea(pair(word(line, 2)), number(word(line, 3)), number(word(line, 4)));
    if (keyword == "band" || keyword == "line") {
      const std::string& widths = word(line, 2);
      // "8-3" runs from width 8 to width 3; "8" alone keeps 8 all along.
      const std::size_t dash = widths.find('-');
      const float first = number(widths.substr(0, dash));
      const float last = dash == widths.npos ? first : number(widths.substr(dash + 1));
      return strokeArea(points(line, 3), first, last);
    }
    throw Unsound{"没有这种图形：" + keyword};
  }

  static std::vector<ShapePoint> points(const Line& line, std::size_t from) {
    std::vector<ShapePoint> all;
    for (std::size_t i = from; i < line.words.size(); ++i) {
      std::string_view text = line.words[i];
      // A trailing "!" marks a sharp corner, as in "10,20!".
      const bool corner = text.ends_with('!');
      if (corner) text.remove_suffix(1);
      all.push_back({pair(text), corner});
    }
    if (all.size() < 2) throw Unsound{"图形的点太少"};
    return all;
  }

  // --- Clips ---
  void clip(const Line& line) {
    part_ = nullptr;
    clip_ = nullptr;
    Puppet::Clip clip;
    if (word(line, 2) == "as") {
      const Puppet::Clip* other = puppet_.clip(word(line, 3));
      if (!other) throw Unsound{"没有这个动作：" + word(line, 3)};
      // Copies tracks, events, moods, length and looping. The copy is made before the erasing
      // below, so a clip may even build on the earlier one of its own name.
      clip = *other;
    } else {
      clip.length = std::max(number(line.words[2]), kShortestClip);
      clip.loops = line.words.size() > 3 && line.words[3] == "round";
    }
    clip.name = word(line, 1);
    std::erase_if(puppet_.clips, [&](const Puppet::Clip& same) { return same.name == clip.name; });
    clip_ = &puppet_.clips.emplace_back(std::move(clip));
  }

  void clipLine(const Line& line) {
    const std::string& first = line.words[0];
    if (first == "mood") {
      // Appended as written, and moodAt takes the last match, so moods must be written in order of
      // time.
      clip_->moods.emplace_back(number(word(line, 1)), word(line, 2));
    } else if (first == "event") {
      FigureEvent event;
      event.name = word(line, 2);
      if (line.words.size() > 3) event.number = static_cast<int>(number(line.words[3]));
      if (line.words.size() > 4) event.text = line.words[4];
      // An event beyond the end is moved to it: at 1.5 in a clip of length 1 it happens at 1.
      const float time = std::clamp(number(word(line, 1)), 0.0F, clip_->length);
      // Keeps the events sorted by time; those at the same time stay in written order.
      const auto after =
          std::ranges::upper_bound(clip_->events, time, {}, &std::pair<float, FigureEvent>::first);
      clip_->events.insert(after, {time, std::move(event)});
    } else {
      track(line);
    }
  }

  void track(const Line& line) {
    const int bone = boneOf(line.words[0]);
    const std::string& channel = word(line, 1);
    std::string keys;
    // The line was split at its spaces, so the keys are joined again for the curve to be read as
    // one text.
    for (std::size_t i = 2; i < line.words.size(); ++i) keys += line.words[i] + " ";
    Curve curve;
    if (!fieldFromText(curve, keys)) throw Unsound{"关键帧无效：" + keys};
    using Joint = Puppet::Joint;
    static const std::map<std::string, std::vector<float Joint::*>> channels{
        {"x", {&Joint::x}},         {"y", {&Joint::y}},
        {"turn", {&Joint::turn}},   {"wide", {&Joint::wide}},
        {"high", {&Joint::high}},   {"size", {&Joint::wide, &Joint::high}},
        {"alpha", {&Joint::alpha}},
    };
    const auto found = channels.find(channel);
    if (found == channels.end()) throw Unsound{"关节不会这样动：" + channel};
    for (float Joint::* value : found->second) {
      // A later line replaces the track of the same bone and value, which is how a clip made with
      // "as" alters what it copied. After "size", a "wide" line replaces the width and leaves the
      // height.
      std::erase_if(clip_->tracks, [&](const Puppet::Track& track) {
        return track.bone == bone && track.value == value;
      });
      clip_->tracks.push_back({bone, value, curve});
    }
  }

  // Keeps the length above zero, since passTime divides by it for looping clips.
  static constexpr float kShortestClip = 0.01F;

  const PuppetParts& parts_;
  std::vector<std::string> using_;
  std::vector<Line> lines_;
  std::map<std::string, Color, std::less<>> colors_;
  Puppet puppet_;
  float outline_ = 2;  // how far it reaches beyond an area
  // At most one of these two is set. Both point into vectors of puppet_, so whatever adds or
  // removes parts or clips must set them anew.
  Puppet::Part* part_ = nullptr;
  Puppet::Clip* clip_ = nullptr;
};

}  // namespace

Puppet readPuppet(std::string_view name, std::string_view text, const PuppetParts& parts) {
  return Reader(parts).read(name, text);
}

}  // namespace engine
