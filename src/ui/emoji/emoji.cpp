/*
 * Translates between emoji numbers, the codes in chat text and the sprite names.
 */
#include "ui/emoji/emoji.h"

#include <algorithm>
#include <charconv>

#include "engine/core/utf8.h"
#include "engine/draw/text_metrics.h"

std::string f_ShowEmojis(std::string_view text) {
  std::string shown;
  while (!text.empty()) {
    const char first = text.front();
    const std::size_t end = std::min(text.find_first_not_of("0123456789", 1), text.size());
    int emoji = 0;
    // A number too big for an int leaves emoji at 0, so it fails the range test below.
    if (first == '#') std::from_chars(text.data() + 1, text.data() + end, emoji);
    // All digits belong to the code: "#012" is no emoji.
    const bool isEmoji =
        emoji >= 1 && emoji <= kEmojis && text.substr(0, end) == "#" + std::to_string(emoji);
    if (isEmoji)
      engine::appendCharacter(shown, engine::kFirstPicture + static_cast<char32_t>(emoji));
    else if (first != '@')
      shown += first;
    // For "#99" just the "#" is taken here, and the digits follow as plain text in the next
    // rounds.
    text.remove_prefix(isEmoji ? end : 1);
  }
  return shown;
}

std::string f_EmojiCode(int emoji) {
  return "#" + std::to_string(emoji) + "@";
}

std::string f_EmojiSprite(int emoji) {
  return "Emoji_" + std::to_string(emoji);
}
