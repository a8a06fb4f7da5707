#include "engine/draw/writing.h"

#include <opencc/SimpleConverter.hpp>
#include <utility>

#include "engine/app/app.h"
#include "engine/core/format.h"

namespace engine {

namespace {

// Where the dictionaries take the rarer of two words, or one that is said otherwise in Taiwan.
// Their own list of such words is made for computers: it makes 重新整理令 of 刷新令.
constexpr std::pair<std::string_view, std::string_view> kBetter[] = {
    {"揹包", "背包"},     {"徵", "征"},     {"鬱郁", "鬱鬱"},     {"收下里面", "收下裡面"},
    {"突破錶", "突破表"}, {"點贊", "點讚"}, {"信息", "資訊"},     {"服務器", "伺服器"},
    {"登錄", "登入"},     {"在線", "線上"}, {"網絡", "網路"},     {"賬號", "帳號"},
    {"周基金", "週基金"}, {"幾率", "機率"}, {"已線上", "已上線"}, {"所制", "所製"},
    {"補籤", "補簽"},     {"已贊", "已讚"}, {"熔鍊", "熔煉"},     {"到賬", "到帳"},
    {"幷州", "并州"},     {"隻讀", "唯讀"}, {"盡快", "儘快"},     {"副本里", "副本裡"},
    {"祭天后", "祭天後"}, {"割須", "割鬚"}};

}  // namespace

// Some texts are traditional already, as a whole or in parts. Since a character such as 征 stands
// for two others, all of them are made simple first.
struct Writing::Converter {
  opencc::SimpleConverter simple{"t2s.json"}, traditional{"s2tw.json"};

  std::string convert(const std::string& text) const {
    std::string result = traditional.Convert(simple.Convert(text));
    for (const auto& [usual, better] : kBetter)
      for (std::size_t at = 0; (at = result.find(usual, at)) != std::string::npos;
           at += better.size())
        result.replace(at, usual.size(), better);
    return result;
  }
};

Writing::Writing() = default;
Writing::~Writing() = default;

void Writing::traditional(bool on) {
  if (on == traditional()) return;
  converter_ = on ? std::make_unique<Converter>() : nullptr;
}

std::string Writing::shown(std::string_view text) const {
  std::string all;
  while (!text.empty()) {
    const std::string_view own = text.substr(0, text.find(kWrittenBegins));
    all += converter_ ? converter_->convert(std::string(own)) : own;
    text.remove_prefix(own.size());
    if (text.empty()) break;
    text.remove_prefix(1);
    const std::string_view written = text.substr(0, text.find(kWrittenEnds));
    const bool isOurs = converter_ && isOurs_ && isOurs_(written);
    all += isOurs ? converter_->convert(std::string(written)) : written;
    text.remove_prefix(std::min(written.size() + 1, text.size()));
  }
  return all;
}

std::string simplified(std::string_view text) {
  static const opencc::SimpleConverter converter("t2s.json");
  return converter.Convert(std::string(text));
}

Writing& writing() {
  return App::get().single<Writing>();
}

}  // namespace engine
