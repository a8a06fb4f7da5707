// Emojis in chat lines: which codes are pictures, and where they stand in a text.
#include "ui/emoji.h"

#include "engine/core/utf8.h"
#include "support/app_test.h"

using namespace engine;

namespace {

TEST(EmojiTest, CodesBecomePictures) {
  std::string one, sixteen;
  appendCharacter(one, 0xE001);
  appendCharacter(sixteen, 0xE010);
  const std::pair<const char*, std::string> cases[] = {
      {"a#1b", "a" + one + "b"},
      {"#16@#1@", sixteen + one},
      {"甲@乙", "甲乙"},
      {"#a ##", "#a ##"},
      {"#17", "#17"},
      {"#01", "#01"},
      {"#1234567890123", "#1234567890123"},
  };
  for (const auto& [text, shown] : cases) EXPECT_EQ(f_ShowEmojis(text), shown) << text;
  EXPECT_EQ(f_ShowEmojis(f_EmojiCode(16)), sixteen);
}

using EmojiLabelTest = test::AppTest;

TEST_F(EmojiLabelTest, PicturesTakeTheRoomOfACharacter) {
  const Handle<Label> label = make("<label font='30' size='150 0'/>")->get<Label>();
  label->text(f_ShowEmojis("一#1二#2"));
  EXPECT_EQ(label->textSize().x, 120);
  label->text(f_ShowEmojis("一二三四五#1"));
  EXPECT_EQ(label->lineCount(), 2);
}

}  // namespace
