// The parts of a printed record.
#include "net/codec/record_text.h"

namespace wire {

void Printer::next(char opening) {
  if (text_.back() != opening) text_ += ' ';
}

void Printer::addName(std::string_view name) {
  next('{');
  text_.append(name) += '=';
}

void Printer::addText(std::string_view text) {
  text_.append("\"").append(text) += '"';
}

}  // namespace wire
