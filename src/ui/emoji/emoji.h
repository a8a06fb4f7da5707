// The little pictures of chat lines.
#pragma once

#include <string>
#include <string_view>

// Players send them as "#12@". As labels show them each code is a picture and every "@" is gone; a
// "#" without the number of an emoji stays.
std::string f_ShowEmojis(std::string_view text);
// The code that a line gets for one of them, and its sprite.
std::string f_EmojiCode(int emoji);
std::string f_EmojiSprite(int emoji);
inline constexpr int kEmojis = 16;  // from 1 on
