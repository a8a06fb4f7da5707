#include "engine/draw/writing.h"

#include <opencc/SimpleConverter.hpp>

#include "engine/app/app.h"

namespace engine {

struct Writing::Converter : opencc::SimpleConverter {
  using SimpleConverter::SimpleConverter;
};

Writing::Writing() = default;
Writing::~Writing() = default;

void Writing::traditional(bool on) {
  if (on == traditional()) return;
  converter_ = on ? std::make_unique<Converter>("s2twp.json") : nullptr;
}

std::string Writing::shown(const std::string& text) const {
  return converter_ ? converter_->Convert(text) : text;
}

Writing& writing() {
  return App::get().single<Writing>();
}

}  // namespace engine
