// Reads and writes asset bundles; what is read may come from anybody.
#include "engine/service/bundle.h"

#include <algorithm>
#include <limits>
#include <optional>
#include <stdexcept>

namespace engine {

namespace {

constexpr std::string_view kMark = "ASB1";

// Takes values off the front of the bytes; nothing once they run out.
class Reader {
 public:
  // Keeps a view, not a copy: the bytes must outlive the reader and the spans it hands out.
  explicit Reader(std::span<const uint8_t> bytes) : rest_(bytes) {}

  // All or nothing: when too few bytes are left, none are taken.
  std::optional<std::span<const uint8_t>> bytes(std::size_t count) {
    if (count > rest_.size()) return std::nullopt;
    const auto taken = rest_.first(count);
    rest_ = rest_.subspan(count);
    return taken;
  }

  template <class Number>
  std::optional<Number> number() {
    const auto taken = bytes(sizeof(Number));
    if (!taken) return std::nullopt;
    Number value = 0;
    // The lowest byte comes first whatever the machine's own order: 0x2C 0x01 gives 0x2C + 0x01 *
    // 256 = 300.
    for (std::size_t i = 0; i < sizeof(Number); ++i) {
      value = static_cast<Number>(value | Number{(*taken)[i]} << (8 * i));
    }
    return value;
  }

  // A run of bytes behind its length.
  template <class Length>
  std::optional<std::span<const uint8_t>> counted() {
    // If the content is cut short, its length has already been taken. The reader is then out of
    // step, so callers must give up and not try again.
    const auto length = number<Length>();
    return length ? bytes(*length) : std::nullopt;
  }

  bool atEnd() const { return rest_.empty(); }

 private:
  std::span<const uint8_t> rest_;
};

// The reads must stay in the order of the layout. They are checked together afterwards, and the
// kind is tested before the cast: 0 or 7 makes the asset invalid.
std::optional<BundleAsset> readAsset(Reader& reader) {
  const auto kind = reader.number<uint8_t>();
  const auto name = reader.counted<uint16_t>();
  const auto content = reader.counted<uint32_t>();
  const bool known = kind && *kind >= static_cast<uint8_t>(AssetKind::Picture) &&
                     *kind <= static_cast<uint8_t>(AssetKind::Data);
  if (!known || !name || !content) return std::nullopt;
  return BundleAsset{static_cast<AssetKind>(*kind),
                     {name->begin(), name->end()},
                     {content->begin(), content->end()}};
}

// Counterpart of Reader::number: 300 as uint16 becomes 0x2C 0x01.
template <class Number>
void writeNumber(std::vector<uint8_t>& to, Number value) {
  for (std::size_t i = 0; i < sizeof(Number); ++i) {
    to.push_back(static_cast<uint8_t>(value >> (8 * i)));
  }
}

template <class Length, class Content>
void writeCounted(std::vector<uint8_t>& to, const Content& content) {
  // Tested before the cast, which would cut the length: a name of 65536 bytes would be written
  // with length 0 and shift everything behind it.
  if (content.size() > std::numeric_limits<Length>::max()) {
    throw std::length_error("资源包中的内容过长");
  }
  writeNumber(to, static_cast<Length>(content.size()));
  to.insert(to.end(), content.begin(), content.end());
}

}  // namespace

std::shared_ptr<Bundle> Bundle::read(std::span<const uint8_t> bytes) {
  Reader reader(bytes);
  const auto mark = reader.bytes(kMark.size());
  if (!mark || !std::ranges::equal(*mark, kMark)) return nullptr;
  const auto count = reader.number<uint32_t>();
  if (!count) return nullptr;
  auto bundle = std::make_shared<Bundle>();
  // The count is not used to reserve memory. An asset takes at least 1 + 2 + 4 = 7 bytes, so a
  // count that is too large ends the loop as soon as the bytes run out.
  for (uint32_t i = 0; i < *count; ++i) {
    auto asset = readAsset(reader);
    if (!asset) return nullptr;
    bundle->assets_.push_back(std::move(*asset));
  }
  // Bytes left over after the last asset also make the bundle invalid.
  return reader.atEnd() ? bundle : nullptr;
}

// Raises std::length_error when a name or content does not fit its length field.
std::vector<uint8_t> Bundle::write(std::span<const BundleAsset> assets) {
  std::vector<uint8_t> bytes(kMark.begin(), kMark.end());
  writeNumber(bytes, static_cast<uint32_t>(assets.size()));
  for (const BundleAsset& asset : assets) {
    writeNumber(bytes, static_cast<uint8_t>(asset.kind));
    writeCounted<uint16_t>(bytes, asset.name);
    writeCounted<uint32_t>(bytes, asset.content);
  }
  return bytes;
}

// Takes the first match in bundle order, whatever its kind. The pointer leads into the bundle and
// is valid as long as that lives.
const BundleAsset* Bundle::find(std::string_view name) const {
  const auto found = std::ranges::find(assets_, name, &BundleAsset::name);
  return found == assets_.end() ? nullptr : &*found;
}

// For names that several kinds share, such as a picture and a sound.
const BundleAsset* Bundle::find(AssetKind kind, std::string_view name) const {
  const auto found = std::ranges::find_if(
      assets_, [&](const BundleAsset& asset) { return asset.kind == kind && asset.name == name; });
  return found == assets_.end() ? nullptr : &*found;
}

}  // namespace engine
