// Which sprite name looks like what.
#include "looks/looks.h"

#include "engine/draw/looks.h"
#include "engine/ui/text_colors.h"
#include "looks/parts.h"

namespace looks {

using namespace theme;

namespace {

// Turns a sprite's name into a picture, a size and a text by means of one table, kLooks, whose
// rows pair a name pattern with a painter and its settings. paint, sizeOf and textOn each drop the
// folders from the name and then ask lookOf for the first row that fits, so they agree on the row.
// What follows the first underscore goes on to the painter as the name, from which backgrounds and
// goods can draw their variety. use() hands these functions to the engine's Looks, along with the
// named colours and the text colours, and has to run before the engine can find any of them there.
struct Look {
  std::string_view name;  // with a star at its end: all names that begin so; "#": all numbers
  Vec2 size;              // by itself
  LookPainter paint;
  // An alpha of 0 leaves the choice to paint, which then takes colorOfName of the sprite's name.
  Color color;
  // What textOn gives for this row, either a word such as "cross" or characters to be written. If
  // it is empty, textOn falls back on the sprite's own name, but just for the kinds listed in
  // kWritten.
  std::string_view sign;
};

constexpr Color kPlain = Color::hex(0x9a6a3c);
constexpr Color kWhite = Color::hex(0xc9c4b8);
constexpr Color kSilver = Color::hex(0xb9bdc4);
constexpr Color kBronze = Color::hex(0xb5791f);
// Known by its alpha of 0 alone, which paint tests. A row can therefore not ask for a fully
// transparent colour of its own.
constexpr Color kOfName{0, 0, 0, 0};  // one that the name picks

// The first that fits counts.
constexpr Look kLooks[] = {
    // Buttons
    {"Btn_Close*", {72, 72}, paintRoundButton, kRed, "cross"},
    {"Btn_Back", {72, 72}, paintRoundButton, kPlain, "back"},
    {"Btn_Left", {64, 64}, paintRoundButton, kPlain, "left"},
    {"Btn_Right", {64, 64}, paintRoundButton, kPlain, "right"},
    {"Btn_Add", {48, 48}, paintRoundButton, kGreen, "plus"},
    {"Btn_Minus", {48, 48}, paintRoundButton, kPlain, "minus"},
    {"Btn_Dice", {72, 72}, paintDice, kRed, ""},
    {"Btn_Help", {56, 56}, paintRoundButton, kBlue, "?"},
    {"Btn_Tab_On", {180, 64}, paintTabOn, kPaper, ""},
    {"Btn_Tab_Off", {180, 64}, paintTabOff, kWood, ""},
    {"Btn_Ok*", {220, 80}, paintButton, kBronze, ""},
    {"Btn_Yellow*", {220, 80}, paintButton, kBronze, ""},
    {"Btn_Red*", {220, 80}, paintButton, kRed, ""},
    {"Btn_Green*", {220, 80}, paintButton, kGreen, ""},
    {"Btn_Blue*", {220, 80}, paintButton, kBlue, ""},
    {"Btn_*", {220, 80}, paintButton, kPlain, ""},

    // Frames
    {"Frame_Window", {1200, 800}, paintWindow, kWood, ""},
    {"Frame_Title", {520, 84}, paintTitle, kRed, ""},
    {"Frame_TopBar", {1920, 96}, paintTopBar, kWood, ""},
    {"Frame_Heading", {700, 12}, paintHeading, kGold, ""},
    {"Frame_Row", {900, 120}, paintRow, kPaper, ""},
    {"Frame_Cell", {110, 110}, paintCell, kWood, ""},
    {"Frame_Input", {360, 64}, paintInput, kPaper, ""},
    {"Frame_Tip", {800, 70}, paintTip, kNight, ""},
    {"Frame_CardBack", {320, 440}, paintCardBack, kRed, ""},
    {"Frame_Lacquer", {260, 56}, paintLacquer, kNight, ""},
    {"Frame_Scroll", {316, 724}, paintScroll, kRed, ""},
    {"Mask", {1920, 1080}, paintMask, kNight, ""},

    // Quality frames, by colour and by number
    {"Frame_White", {110, 110}, paintQuality, kWhite, ""},
    {"Frame_Green", {110, 110}, paintQuality, kGreen, ""},
    {"Frame_Blue", {110, 110}, paintQuality, kBlue, ""},
    {"Frame_Purple", {110, 110}, paintQuality, kPurple, ""},
    {"Frame_Orange", {110, 110}, paintQuality, kOrange, ""},
    {"Frame_Red", {110, 110}, paintQuality, kRed, ""},
    {"Frame_Gold", {110, 110}, paintQuality, kGold, ""},
    {"Quality_1", {110, 110}, paintQuality, kWhite, ""},
    {"Quality_2", {110, 110}, paintQuality, kGreen, ""},
    {"Quality_3", {110, 110}, paintQuality, kBlue, ""},
    {"Quality_4", {110, 110}, paintQuality, kPurple, ""},
    {"Quality_5", {110, 110}, paintQuality, kOrange, ""},
    {"Quality_6", {110, 110}, paintQuality, kRed, ""},
    {"Quality_7", {110, 110}, paintQuality, kGold, ""},
    {"Icon_White", {110, 110}, paintQuality, kWhite, ""},
    {"Icon_Green", {110, 110}, paintQuality, kGreen, ""},
    {"Icon_Blue", {110, 110}, paintQuality, kBlue, ""},
    {"Icon_Purple", {110, 110}, paintQuality, kPurple, ""},
    {"Icon_Oragen", {110, 110}, paintQuality, kOrange, ""},
    {"Icon_Red", {110, 110}, paintQuality, kRed, ""},
    {"Icon_Gold", {110, 110}, paintQuality, kGold, ""},
    {"Frame_*", {400, 300}, paintPanel, kPaper, ""},
    {"Border_*", {400, 300}, paintPanel, kPaper, ""},

    // Bars
    {"Bar_Back", {300, 24}, paintBarBack, kWood, ""},
    {"Bar_Thumb", {24, 120}, paintThumb, kGold, ""},
    {"Bar_Red", {300, 24}, paintBar, Color::hex(0xcf4634), ""},
    {"Bar_Green", {300, 24}, paintBar, Color::hex(0x63b04d), ""},
    {"Bar_Blue", {300, 24}, paintBar, Color::hex(0x4d93cc), ""},
    {"Bar_*", {300, 24}, paintBar, kGold, ""},

    // Signs
    {"Star", {40, 40}, paintStar, kGold, ""},
    {"Star_Off", {40, 40}, paintStarOff, kGold, ""},
    {"Icon_RMStar", {40, 40}, paintStar, kGold, ""},
    {"Icon_RMStar2", {40, 40}, paintStarOff, kGold, ""},
    {"Icon_DungeonStar", {40, 40}, paintStar, kGold, ""},
    {"Icon_DungeonStarGrey", {40, 40}, paintStarOff, kGold, ""},
    {"Reddot", {28, 28}, paintDot, Color::hex(0xd93a26), ""},
    {"Emoji_*", {40, 40}, paintEmoji, Color::hex(0xf6cf57), ""},
    {"Icon_Wait", {88, 88}, paintWait, kGold, ""},
    {"Check", {40, 40}, paintBareSign, Color::hex(0x6cbf55), "check"},
    {"Check_Box", {44, 44}, paintInput, kPaper, ""},
    {"Arrow_Left", {40, 40}, paintBareSign, kGold, "left"},
    {"Arrow_Right", {40, 40}, paintBareSign, kGold, "right"},
    {"Arrow_Up", {40, 40}, paintBareSign, kGold, "up"},
    {"Arrow_Down", {40, 40}, paintBareSign, kGold, "down"},
    {"Icon_Plus*", {48, 48}, paintBareSign, kGold, "plus"},
    {"Lock", {40, 48}, paintLock, kGold, ""},

    // Money
    {"Icon_Sycee", {48, 48}, paintIngot, kGold, ""},
    {"Icon_Money", {48, 48}, paintCoin, kSilver, ""},

    // Marks
    {"Icon_Wei", {48, 48}, paintSeal, kBlue, "魏"},
    {"Icon_Shu", {48, 48}, paintSeal, kGreen, "蜀"},
    {"Icon_Wu", {48, 48}, paintSeal, kRed, "吴"},
    {"Icon_Qun", {48, 48}, paintSeal, kPurple, "群"},
    {"Icon_Fight*", {48, 48}, paintSeal, kRed, "战"},
    {"Label_Pu", {48, 48}, paintSeal, kBlue, "普"},
    {"Label_Ji", {48, 48}, paintSeal, kOrange, "技"},
    {"Label_He", {48, 48}, paintSeal, kRed, "合"},
    {"Icon_InField", {64, 40}, paintSeal, kGreen, "上阵"},
    {"Icon_partner", {64, 40}, paintSeal, kBlue, "援军"},
    {"Icon_ChiefFlag", {48, 48}, paintSeal, kRed, "帅"},
    {"Icon_DeputyFlag", {48, 48}, paintSeal, kOrange, "副"},
    {"Icon_NormalFlag", {48, 48}, paintSeal, kBlue, "员"},
    {"Icon_LegionBattleWin", {64, 64}, paintSeal, kRed, "胜"},
    {"Icon_LegionBattleLose", {64, 64}, paintSeal, kWood, "败"},
    {"Vip_ (*", {72, 40}, paintVip, kRed, ""},

    // Written with a brush
    {"Ink_*", {700, 300}, paintWriting, kNight, ""},
    {"Seal_*", {80, 80}, paintSeal, kRed, ""},

    // Chests: waiting, ready to be opened, emptied
    {"Icon_Box", {96, 96}, paintChest, kPlain, ""},
    {"Icon_BoxOpen", {96, 96}, paintChest, kRed, "ready"},
    {"Icon_BoxGet", {96, 96}, paintChest, Color::hex(0x8a7b6c), "open"},

    // Pictures
    {"Dais", {1500, 400}, paintDais, kPaper, ""},
    {"Shadow", {230, 62}, paintShadow, kWoodDark, ""},
    {"Light", {230, 150}, paintShadow, Color::hex(0xfff2cf), ""},
    {"Bg_Login", {1920, 1080}, paintLogin, kPaper, ""},
    {"Bg_Paper", {1920, 1080}, paintPaper, kPaper, ""},
    {"Bg_Home", {1920, 1080}, paintHome, kPaper, ""},
    {"Bg_Hall*", {1920, 1080}, paintHall, kPaper, ""},
    {"Bg_*", {1920, 1080}, paintLandscape, kPaper, ""},
    {"battlebg*", {1920, 1080}, paintBattlefield, kPaper, ""},
    {"Texture_RunningMan", {1920, 1080}, paintBattlefield, kPaper, "4"},
    {"Flare", {16, 540}, paintFlare, kPaper, ""},
    {"Streak", {600, 12}, paintStreak, Color::hex(0xffffff), ""},
    {"Tex_LoadingBg", {1920, 1080}, paintLogin, kPaper, ""},
    {"Tex_MainMenuBg", {1920, 1080}, paintHome, kPaper, ""},
    {"CommonBg", {1920, 1080}, paintHall, kPaper, ""},
    {"RebelBg", {1920, 1080}, paintBattlefield, kPaper, ""},
    {"Tex_ClothArrayBg", {1920, 1080}, paintBattlefield, kPaper, "1"},
    {"Texture_TariningBg", {1920, 1080}, paintDrillGround, kPaper, ""},
    {"Tex*", {1920, 1080}, paintLandscape, kPaper, ""},

    // Portraits and goods
    {"Item_*", {100, 100}, paintItem, kOfName, ""},
    {"#", {100, 100}, paintItem, kOfName, ""},
    {"Hero_*", {100, 100}, paintHero, kOfName, ""},
    {"Icon_*", {100, 100}, paintHero, kOfName, ""},
};

// Compares with case, and a star counts only as the last character of a pattern. It may stand for
// nothing at all: "Btn_Ok*" fits "Btn_Ok" as well as "Btn_Ok2".
bool fits(std::string_view sprite, std::string_view pattern) {
  // The empty name needs its own test, since a search for anything but digits finds nothing in it
  // and would let it pass as a number.
  if (pattern == "#")
    return !sprite.empty() && sprite.find_first_not_of("0123456789") == std::string_view::npos;
  if (!pattern.ends_with('*')) return sprite == pattern;
  pattern.remove_suffix(1);
  return sprite.starts_with(pattern);
}

// A single picture is known by the end of its path.
std::string_view withoutFolders(std::string_view name) {
  // Without a slash rfind gives npos, and adding 1 wraps that to 0, so the whole name stays.
  // "a/b/Bg_Home" becomes "Bg_Home", and a name that ends in a slash becomes empty. The result
  // points into the characters of the argument.
  return name.substr(name.rfind('/') + 1);
}

// Expects a name without folders, since patterns are compared from its first character. Where
// patterns overlap, the order of kLooks decides: "Frame_Red" meets its own row before "Frame_*",
// and "Icon_Sycee" is a coin of its own while an unlisted "Icon_" name falls through to the heroes
// at the end. A narrow row placed below a wider one that covers it would never be reached. The
// pointer leads into the table itself, so it stays valid; it is null if no row fits.
const Look* lookOf(std::string_view sprite) {
  const auto found =
      std::ranges::find_if(kLooks, [&](const Look& look) { return fits(sprite, look.name); });
  return found == std::end(kLooks) ? nullptr : found;
}

}  // namespace

// Gives the theme's colour for a word, spelled exactly as in the list, or null for any other word.
const Color* theme::named(std::string_view name) {
  // Has to be static, because the caller gets a pointer into this array, which would otherwise be
  // gone on return.
  static constexpr std::pair<std::string_view, Color> kNames[] = {
      {"ink", kInk},       {"soft", kInkSoft}, {"paper", kPaperLight}, {"gold", kGoldLight},
      {"red", kRed},       {"green", kGreen},  {"blue", kBlue},        {"purple", kPurple},
      {"orange", kOrange}, {"night", kNight}};
  const auto found = std::ranges::find(kNames, name, &std::pair<std::string_view, Color>::first);
  return found == std::end(kNames) ? nullptr : &found->second;
}

namespace {

// Without what says its kind.
std::string_view nameOf(std::string_view sprite) {
  // Cuts after the first underscore only: "Item_12" gives "12", "Bg_Hall_2" gives "Hall_2".
  // Without an underscore npos + 1 wraps to 0 and the whole name stays, so the sprites "12" and
  // "Item_12" reach their painter, paintItem, under the same name.
  return sprite.substr(std::min(sprite.size(), sprite.find('_') + 1));
}

// A sign, or the name itself.
std::string_view textOn(std::string_view sprite) {
  constexpr std::string_view kWritten[] = {"Ink_", "Seal_", "Item_"};
  sprite = withoutFolders(sprite);
  const Look* look = lookOf(sprite);
  // A sign in the table goes before the name: "Icon_Wei" gives its one character. "Seal_X" has a
  // row without a sign and gives "X", while "Frame_Row" gives an empty text.
  if (look && !look->sign.empty()) return look->sign;
  const bool isWritten = std::ranges::any_of(
      kWritten, [=](std::string_view start) { return sprite.starts_with(start); });
  return isWritten ? nameOf(sprite) : "";
}

// Returns false, with nothing drawn, when no row fits, which leaves the caller to deal with the
// unknown sprite. The row's sign is not read here: the painter sees only the text passed in, so a
// caller that wants the sign has to get it from textOn first.
bool paint(Brush& brush, std::string_view sprite, std::string_view text) {
  sprite = withoutFolders(sprite);
  const Look* look = lookOf(sprite);
  if (!look) return false;
  const std::string_view name = nameOf(sprite);
  // "Btn_Red2" keeps the red of its row, while "Hero_5" has a row with alpha 0 and takes
  // colorOfName("5"). The braces fill a LookStyle in the order colour, text, name.
  look->paint(brush, {look->color.a > 0 ? look->color : colorOfName(name), text, name});
  return true;
}

// Gives the size from the table, which does not depend on any brush, or an empty Vec2 for a sprite
// that no row fits.
Vec2 sizeOf(std::string_view sprite) {
  const Look* look = lookOf(withoutFolders(sprite));
  return look ? look->size : Vec2{};
}

// Packs three forms of one colour: as written, for dark ground and for paper. All three are plain
// numbers, so the compiler would not notice if two were swapped. In kQualities the written green
// 0x3cff00 goes with a softer 0x8fdc6a on dark and a deep 0x2f7d32 on paper.
constexpr TextColor color(uint32_t written, uint32_t onDark, uint32_t onPaper) {
  return {Color::hex(written), Color::hex(onDark), Color::hex(onPaper)};
}

// Of quality, from white to gold, as names of heroes and things write them.
constexpr TextColor kQualities[] = {
    color(0xffffff, 0xf4efe4, 0x6b5c4c), color(0x3cff00, 0x8fdc6a, 0x2f7d32),
    color(0x00b9fd, 0x6cc3f0, 0x1f6fa0), color(0xff00ff, 0xd59bff, 0x8a3fb5),
    color(0xffa000, 0xffb04d, 0xb3610f), color(0xff0000, 0xff7a66, 0xc0271d),
    color(0xfffc00, 0xffe27a, 0x8c6a00),
};

}  // namespace

void use() {
  // Passes on all entries of kQualities, whatever their number, so a new quality needs no change
  // here.
  textColors({std::begin(kQualities), std::end(kQualities)});
  // Replaces the whole set at once, so anything put there before is lost. The members must be
  // named in the order in which Looks declares them, or this does not compile. The functions keep
  // no state between calls, and a second call of use() assigns the same values again.
  Looks::get() = {.text = textOn,
                  .paint = paint,
                  .size = sizeOf,
                  .color = theme::named,
                  .ground = theme::kNight};
}

}  // namespace looks
