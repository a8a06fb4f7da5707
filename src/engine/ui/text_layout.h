// Breaks a marked-up text into lines of coloured pieces.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/vec.h"

namespace engine {

// "[RRGGBB]" and "[RRGGBBAA]" push a colour, "[-]" pops it; any other bracket is plain text.
// Chinese breaks anywhere except before closing punctuation; Latin words stay whole.
class TextLayout {
 public:
  struct Rules {
    int font = 28;
    bool bold = false;
    float letterSpacing = 0;
    float width = 0;  // 0 = lines end at "\n" only
    bool markup = true;
  };
  // A run of text in one colour on one line.
  struct Piece {
    uint32_t begin, end;  // bytes of the text
    int line;
    float left;       // from the start of its line
    float lineWidth;  // of the whole line, without the blanks at its end
    Color color;
    bool coloured;  // by the markup, else it has the label's colour
  };

  // Keeps offsets into the text, not the text itself.
  void set(std::string_view text, const Rules& rules);

  const std::vector<Piece>& pieces() const { return pieces_; }
  int lineCount() const { return lineCount_; }
  float width() const { return width_; }     // of the widest line
  bool cutWord() const { return cutWord_; }  // a word alone was wider than the line

 private:
  struct Place {
    uint32_t byte = 0;
    float x = 0;    // of the pen
    float ink = 0;  // right end of what can be seen before it
  };

  void openPiece(uint32_t begin);
  void closePiece(uint32_t end);
  void wrap(uint32_t end);
  void endLine(float width);

  std::vector<Piece> pieces_;
  std::vector<Color> colors_;
  std::size_t lineStart_ = 0;  // its first piece
  Place pen_, breakAt_;        // breakAt_.byte 0 = this line cannot be broken yet
  int lineCount_ = 0;
  float width_ = 0;
  bool cutWord_ = false;
};

// The same text with its lines ending at commas and full stops, about as long as each other, where
// that takes no more than so many lines. Else, or where lines end already, as it was.
std::string withLinesAtPauses(std::string_view text, const TextLayout::Rules& rules, int lines);

}  // namespace engine
