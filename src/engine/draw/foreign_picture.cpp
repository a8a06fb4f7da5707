/*
 * Turns foreign bytes into a surface, but first reads the size they state and refuses empty or too
 * large pictures before pixels are unpacked. The first bytes tell PNG and JPEG apart, and the rest
 * is tried as SVG. Bytes that end early or make no sense give a size of 0, so one check turns them
 * away too.
 */
#include "engine/draw/foreign_picture.h"

#include <SDL_image.h>

#include <algorithm>
#include <pugixml.hpp>
#include <string_view>

namespace engine {

namespace {

constexpr int kLongestSide = 4096;
constexpr std::string_view kPngStart = "\x89PNG\r\n\x1A\n";
constexpr std::string_view kJpegStart = "\xFF\xD8";

// A big-endian number of so many bytes; 0 past the end.
uint32_t numberAt(std::string_view bytes, std::size_t at, std::size_t size) {
  uint32_t number = 0;
  if (at + size > bytes.size()) return 0;
  for (const char byte : bytes.substr(at, size)) number = number << 8 | static_cast<uint8_t>(byte);
  return number;
}

struct Size {
  uint32_t width = 0, height = 0;
};

// Segments follow each other: marker, length, content. One of them starts the frame.
Size jpegSize(std::string_view bytes) {
  for (std::size_t at = kJpegStart.size(); at < bytes.size();) {
    const uint32_t marker = numberAt(bytes, at, 2);
    const uint32_t length = numberAt(bytes, at + 2, 2);
    const bool isOther = marker == 0xFFC4 || marker == 0xFFC8 || marker == 0xFFCC;
    // The frame's content is one byte of precision, then height, then width: hence 5 and 7 from
    // the marker.
    if (marker >= 0xFFC0 && marker <= 0xFFCF && !isOther)
      return {numberAt(bytes, at + 7, 2), numberAt(bytes, at + 5, 2)};
    // A length counts its own two bytes, so less than 2 is broken. Past the end both numbers are
    // 0, which stops here too.
    if (marker < 0xFF00 || length < 2) return {};
    at += 2 + length;
  }
  return {};
}

Size svgSize(std::string_view bytes) {
  pugi::xml_document document;
  document.load_buffer(bytes.data(), bytes.size());
  // A missing node or attribute reads as 0, so text that is no SVG has no size.
  const pugi::xml_node svg = document.child("svg");
  return {svg.attribute("width").as_uint(), svg.attribute("height").as_uint()};
}

}  // namespace

SDL_Surface* readForeignPicture(std::span<const uint8_t> content) {
  const std::string_view bytes(reinterpret_cast<const char*>(content.data()), content.size());
  const bool isPng = bytes.starts_with(kPngStart), isJpeg = bytes.starts_with(kJpegStart);
  const Size size = isPng    ? Size{numberAt(bytes, 16, 4), numberAt(bytes, 20, 4)}
                    : isJpeg ? jpegSize(bytes)
                             : svgSize(bytes);
  if (size.width < 1 || size.height < 1 || std::max(size.width, size.height) > kLongestSide)
    return nullptr;
  SDL_RWops* file = SDL_RWFromConstMem(content.data(), static_cast<int>(content.size()));
  // The 1 lets the loader close the file; the SVG loader leaves that to us.
  if (isPng || isJpeg) return IMG_LoadTyped_RW(file, 1, isPng ? "PNG" : "JPG");
  // Drawn in this size, whatever else may stand in there.
  SDL_Surface* picture = IMG_LoadSizedSVG_RW(file, size.width, size.height);
  SDL_RWclose(file);
  return picture;
}

}  // namespace engine
