#include "engine/draw/outline.h"

namespace engine {

namespace {

FT_Library library() {
  static const FT_Library only = [] {
    FT_Library made = nullptr;
    if (FT_Init_FreeType(&made) != 0) throw std::runtime_error("无法绘制图形");
    return made;
  }();
  return only;
}

}  // namespace

void rasterise(std::span<const Corner> outline, const SDL_Rect& area, FT_SpanFunc run, void* user) {
  // Versions of FreeType differ in these types.
  using Tag = std::remove_pointer_t<decltype(FT_Outline::tags)>;
  using Index = std::remove_pointer_t<decltype(FT_Outline::contours)>;
  using Count = decltype(FT_Outline::n_points);
  static const std::vector<Tag> kSharp(0x7fff, FT_CURVE_TAG_ON);
  if (outline.size() < 3 || outline.size() > kSharp.size()) return;
  auto last = static_cast<Index>(outline.size() - 1);
  // FreeType only reads what it could change here.
  FT_Outline shape{.n_contours = 1,
                   .n_points = static_cast<Count>(outline.size()),
                   .points = const_cast<Corner*>(outline.data()),
                   .tags = const_cast<Tag*>(kSharp.data()),
                   .contours = &last,
                   .flags = FT_OUTLINE_NONE};
  FT_Raster_Params how{};
  how.flags = FT_RASTER_FLAG_AA | FT_RASTER_FLAG_DIRECT | FT_RASTER_FLAG_CLIP;
  how.clip_box = {area.x, area.y, area.x + area.w, area.y + area.h};
  how.gray_spans = run;
  how.user = user;
  FT_Outline_Render(library(), &shape, &how);
}

}  // namespace engine
