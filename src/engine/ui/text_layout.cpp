// Measures characters, and decides where lines end.
#include "engine/ui/text_layout.h"

#include <algorithm>
#include <charconv>

#include "engine/core/utf8.h"
#include "engine/draw/text_metrics.h"

namespace engine {

namespace {

// Widths are sums of floats; without this a text could wrap at exactly the width it was measured
// to have.
constexpr float kRoundingSlack = 0.01F;
constexpr char32_t kFirstWide = 0x2E80;  // Chinese characters and punctuation lie above

constexpr std::u32string_view kClosing = U"，。、；：？！…—～·％”’）》〉】」』〕,.;:?!)]}%";
constexpr std::u32string_view kPauses = U"，。；？！…";
constexpr std::u32string_view kOpening = U"（《〈【「『〔“‘([{";

bool has(std::u32string_view set, char32_t character) {
  return set.find(character) != std::u32string_view::npos;
}

bool mayBreak(char32_t before, char32_t next) {
  if (next == ' ') return false;  // blanks hang over the end of the line
  if (before == ' ') return true;
  // Two narrow characters stay together, which keeps Latin words whole. Where at least one is
  // wide, only the punctuation on either side can forbid the break.
  if (before < kFirstWide && next < kFirstWide) return false;
  return !has(kClosing, next) && !has(kOpening, before);
}

// Takes a colour mark off the front of the text; false when there is none.
bool takeMark(std::string_view& text, std::vector<Color>& colors) {
  if (text.starts_with("[-]")) {
    if (!colors.empty()) colors.pop_back();
    text.remove_prefix(3);
    return true;
  }
  // Ten bytes hold the longest mark, eight digits in brackets. Without a "]" the npos less 1 is a
  // huge number and fails the test below.
  const std::size_t digits = text.substr(0, 10).find(']') - 1;
  if (digits != 6 && digits != 8) return false;
  uint32_t value = 0;
  const char* const end = text.data() + 1 + digits;
  // All digits must be hexadecimal. On false the text is untouched, and the caller goes on to take
  // the bracket as a plain character.
  if (std::from_chars(text.data() + 1, end, value, 16).ptr != end) return false;
  // Of eight digits the last two are the alpha: 2F7D4F80 gives the colour 2F7D4F and 128 / 255,
  // about 0.5.
  const uint32_t rgb = digits == 8 ? value >> 8 : value;
  colors.push_back(Color::hex(rgb, digits == 8 ? static_cast<float>(value & 255) / 255 : 1));
  text.remove_prefix(digits + 2);
  return true;
}

// Up to its pauses, each with what closes it.
std::vector<std::string_view> clausesOf(std::string_view text) {
  std::vector<std::string_view> clauses;
  std::size_t begin = 0;
  bool paused = false;
  for (std::string_view rest = text; !rest.empty();) {
    const std::size_t at = text.size() - rest.size();
    const char32_t character = takeCharacter(rest);
    // A clause ends only before the first character that closes nothing, so 好。”走 becomes 好。” and
    // 走.
    if (paused && !has(kClosing, character)) {
      clauses.push_back(text.substr(begin, at - begin));
      begin = at;
      paused = false;
    }
    paused = paused || has(kPauses, character);
  }
  clauses.push_back(text.substr(begin));
  return clauses;
}

}  // namespace

std::string withLinesAtPauses(std::string_view text, const TextLayout::Rules& rules, int lines) {
  std::string same(text);
  if (text.find('\n') != text.npos) return same;
  const std::vector<std::string_view> clauses = clausesOf(text);
  if (static_cast<int>(clauses.size()) < lines) return same;
  std::vector<float> widths;
  TextLayout layout;
  for (const std::string_view clause : clauses) {
    // The width of 0 measures each clause unbroken. The layout leaves out the spacing behind the
    // last character, which has to be added because another clause may follow on the same line.
    layout.set(clause, {rules.font, rules.bold, rules.letterSpacing, 0, rules.markup});
    widths.push_back(layout.width() + rules.letterSpacing);
  }
  // The clauses as lines of at most this width; empty when they take too many.
  const auto broken = [&](float width) {
    std::string all;
    float line = 0;
    int count = 1;
    for (std::size_t i = 0; i < clauses.size(); ++i) {
      if (widths[i] > width) return std::string();
      if (line + widths[i] > width) {
        all += '\n';
        line = 0;
        ++count;
      }
      all += clauses[i];
      line += widths[i];
    }
    return count <= lines ? all : std::string();
  };
  constexpr float kStep = 8;  // the least difference that anybody sees
  std::string best;
  // Narrows the lines until the clauses no longer fit, and keeps the last result that did. Four
  // clauses of 100 in two lines, from a width of 390: first 300 and 100, at 206 two lines of 200,
  // at 198 it would take four. A rules.width of 0 skips the loop and returns the text as it was.
  for (float width = rules.width; width > 0; width -= kStep) {
    std::string narrower = broken(width);
    if (narrower.empty()) break;
    best = std::move(narrower);
  }
  return best.empty() ? same : best;
}

void TextLayout::set(std::string_view text, const Rules& rules) {
  pieces_.clear();
  colors_.clear();
  lineStart_ = 0;
  pen_ = breakAt_ = {};
  lineCount_ = 0;
  width_ = 0;
  cutWord_ = false;
  if (text.empty()) return;

  TextMetrics& metrics = TextMetrics::get();
  char32_t before = 0;
  openPiece(0);
  for (std::string_view rest = text; !rest.empty();) {
    const auto at = static_cast<uint32_t>(rest.data() - text.data());
    if (rules.markup && rest.front() == '[' && takeMark(rest, colors_)) {
      closePiece(at);
      openPiece(static_cast<uint32_t>(rest.data() - text.data()));
      continue;
    }
    const char32_t character = takeCharacter(rest);
    if (character == '\n') {
      closePiece(at);
      endLine(pen_.ink);
      pen_ = breakAt_ = {};
      openPiece(at + 1);
      before = 0;
      continue;
    }
    const float advance = metrics.advance(character, rules.font, rules.bold);
    // Noted before the character is added and before the overflow is tested, so the character that
    // overflows can itself be the one to start the next line.
    if (before != 0 && mayBreak(before, character)) breakAt_ = {at, pen_.x, pen_.ink};
    // One wrap may not be enough. With a width of 100, a break at 5, the pen at 100 and a
    // character of 10, the first leaves 95 + 10, still too wide, and the second cuts the word. A
    // pen at 0 stops the loop, so a character wider than the line stands there alone.
    while (rules.width > 0 && character != ' ' && pen_.x > 0 &&
           pen_.x + advance > rules.width + kRoundingSlack)
      wrap(at);
    pen_.x += advance;
    // Taken before the letter spacing is added, so neither that nor blanks at the end count for
    // the line's width.
    if (character != ' ') pen_.ink = pen_.x;
    pen_.x += rules.letterSpacing;
    before = character;
  }
  closePiece(static_cast<uint32_t>(text.size()));
  endLine(pen_.ink);
}

void TextLayout::openPiece(uint32_t begin) {
  const bool coloured = !colors_.empty();
  pieces_.push_back(
      {begin, begin, lineCount_, pen_.x, 0, coloured ? colors_.back() : Color(), coloured});
}

void TextLayout::closePiece(uint32_t end) {
  pieces_.back().end = end;
  // Marks that follow each other directly leave no empty piece. An empty line has none either, but
  // endLine still counts it.
  if (pieces_.back().begin == end) pieces_.pop_back();
}

// Ends the line at the last place where it may be broken; what stands behind that moves down.
void TextLayout::wrap(uint32_t end) {
  if (breakAt_.byte == 0) {
    breakAt_ = {end, pen_.x, pen_.ink};
    cutWord_ = true;
  }
  const Place from = breakAt_;
  // The last piece is still open and its end is out of date; the search below needs the true one.
  pieces_.back().end = end;
  auto moved =
      std::ranges::find_if(pieces_.begin() + static_cast<std::ptrdiff_t>(lineStart_), pieces_.end(),
                           [&](const Piece& piece) { return piece.end > from.byte; });
  // Nothing reaches beyond the break: a new piece in the same colour starts there. If the break
  // lies inside a piece, that is split in two; if it lies at its start, the piece moves down
  // whole.
  if (moved == pieces_.end()) {
    moved = pieces_.insert(moved, pieces_.back());
    moved->begin = from.byte;
    moved->left = from.x;
  } else if (moved->begin < from.byte) {
    moved = pieces_.insert(moved + 1, *moved);
    moved->begin = from.byte;
    moved->left = from.x;
    (moved - 1)->end = from.byte;
  }
  const auto first = moved - pieces_.begin();
  for (auto piece = moved; piece != pieces_.end(); ++piece) {
    ++piece->line;
    // With a break at x 60, what stood at 60 now starts its line at 0, and a pen at 95 goes on at
    // 35.
    piece->left -= from.x;
  }
  for (auto piece = pieces_.begin() + static_cast<std::ptrdiff_t>(lineStart_);
       piece != pieces_.begin() + first; ++piece)
    piece->lineWidth = from.ink;
  width_ = std::max(width_, from.ink);
  ++lineCount_;
  lineStart_ = static_cast<std::size_t>(first);
  // When only blanks precede the pen, its ink lies before the break and would turn negative.
  pen_ = {end, pen_.x - from.x, std::max(0.0F, pen_.ink - from.x)};
  // The old place belongs to the finished line; used again, it would break at a byte that is
  // already behind.
  breakAt_ = {};
}

void TextLayout::endLine(float width) {
  // Until the line ends its pieces carry no valid lineWidth; wrap does the same for the lines that
  // it ends.
  for (std::size_t i = lineStart_; i < pieces_.size(); ++i) pieces_[i].lineWidth = width;
  width_ = std::max(width_, width);
  ++lineCount_;
  lineStart_ = pieces_.size();
}

}  // namespace engine
