/*
 * Finds known font files in the folders of the system and picks an opened font for each character.
 * The first call of fontFor() or hasPictures() creates the one Fonts object, which searches the
 * folders and opens up to three fonts; later calls share them. fontFor() changes the size of a
 * shared font and takes no lock itself, so callers hold lockFonts() from asking for a font until
 * they are done with it.
 */
#include "engine/draw/fonts.h"

#include <cstdlib>
#include <filesystem>
#include <span>
#include <string>
#include <system_error>
#include <unordered_map>

#include "engine/core/log.h"

namespace engine {

namespace {

namespace fs = std::filesystem;

struct FontFile {
  const char* name;
  int face;  // of the file's faces, the one for simplified Chinese
};

// In the order in which they are liked.
constexpr FontFile kPlain[] = {{"LXGWWenKai-Bold.ttf", 0},
                               {"LXGWWenKai-Medium.ttf", 0},
                               {"NotoSansCJK-Medium.ttc", 2},
                               {"NotoSansCJK-Regular.ttc", 2},
                               {"SourceHanSansSC-Medium.otf", 0},
                               {"NotoSansSC-Regular.otf", 0},
                               {"PingFang.ttc", 2},
                               {"msyh.ttc", 0},
                               {"wqy-microhei.ttc", 0},
                               {"wqy-zenhei.ttc", 0},
                               {"DroidSansFallbackFull.ttf", 0}};
constexpr FontFile kBold[] = {
    {"NotoSerifCJK-Bold.ttc", 2}, {"NotoSansCJK-Bold.ttc", 2}, {"SourceHanSansSC-Bold.otf", 0},
    {"NotoSansSC-Bold.otf", 0},   {"PingFang.ttc", 8},         {"msyhbd.ttc", 0}};

constexpr FontFile kPictures[] = {{"NotoColorEmoji.ttf", 0}};

std::vector<fs::path> fontFolders() {
  std::vector<fs::path> folders = {"/usr/share/fonts", "/usr/local/share/fonts",
                                   "/System/Library/Fonts", "/Library/Fonts", "C:/Windows/Fonts"};
  if (const char* home = std::getenv("HOME")) {
    folders.push_back(fs::path(home) / ".local/share/fonts");
    folders.push_back(fs::path(home) / ".fonts");
  }
  return folders;
}

// Arrows, signs, faces and other little pictures.
bool isSign(char32_t character) {
  return (character >= 0x2190 && character <= 0x2BFF) ||
         (character >= 0x1F000 && character <= 0x1FFFF);
}

class Fonts {
 public:
  Fonts() {
    if (TTF_Init() != 0) {
      logError(std::string("文字绘制无法启动：") + TTF_GetError());
      // The fonts stay null, and get() then gives null for every character.
      return;
    }
    const auto files = filesByName();
    plain_ = open(files, kPlain);
    bold_ = open(files, kBold);
    pictures_ = open(files, kPictures);
    // Each stands in for the other, so after this both are set or neither is, and get() has to
    // check only one.
    if (!plain_) plain_ = bold_;
    if (!bold_) bold_ = plain_;
    if (!plain_) logError("系统中没有中文字体，请安装 fonts-noto-cjk");
  }

  TTF_Font* get(char32_t character, int pixels, bool bold) {
    if (!plain_) return nullptr;
    TTF_Font* font = bold ? bold_ : plain_;
    TTF_Font* other = bold ? plain_ : bold_;
    // The other weight comes before the coloured pictures: a character in the wrong weight is
    // preferred to one from the picture font.
    for (TTF_Font* one : {font, other, pictures_}) {
      if (!one || !TTF_GlyphIsProvided32(one, character)) continue;
      TTF_SetFontSize(one, pixels);
      return one;
    }
    if (isSign(character)) return nullptr;  // a box would say less than nothing
    TTF_SetFontSize(font, pixels);
    // No font has the character, so the wanted one draws its mark for missing characters.
    return font;
  }
  // Without the check for null, a missing font would equal a picture font that was not found.
  bool hasPictures(const TTF_Font* font) const { return font && font == pictures_; }

 private:
  using Files = std::unordered_map<std::string, fs::path>;

  static Files filesByName() {
    Files files;
    std::error_code error;
    for (const fs::path& folder : fontFolders())
      for (auto at = fs::recursive_directory_iterator(
               folder, fs::directory_options::skip_permission_denied, error);
           !error && at != fs::recursive_directory_iterator(); at.increment(error))
        files.emplace(at->path().filename().string(), at->path());
    return files;
  }

  // A file that is missing or does not open is passed over for the next in the list. The size
  // given here does not matter, as get() sets one each time.
  static TTF_Font* open(const Files& files, std::span<const FontFile> liked) {
    constexpr int kAnySize = 28;
    for (const FontFile& file : liked) {
      const auto found = files.find(file.name);
      if (found == files.end()) continue;
      if (TTF_Font* font = TTF_OpenFontIndex(found->second.string().c_str(), kAnySize, file.face)) {
        TTF_SetFontHinting(font, TTF_HINTING_LIGHT);
        return font;
      }
    }
    return nullptr;
  }

  TTF_Font* plain_ = nullptr;
  TTF_Font* bold_ = nullptr;
  TTF_Font* pictures_ = nullptr;
};

Fonts& fonts() {
  static Fonts fonts;
  return fonts;
}

}  // namespace

// The lock is handed to the caller and lasts as long as the returned object. A thread that holds
// it must not ask for it again, since the mutex is not recursive.
std::unique_lock<std::mutex> lockFonts() {
  static std::mutex fonts;
  return std::unique_lock(fonts);
}

TTF_Font* fontFor(char32_t character, int pixels, bool bold) {
  return fonts().get(character, pixels, bold);
}

bool hasPictures(const TTF_Font* font) {
  return fonts().hasPictures(font);
}

}  // namespace engine
