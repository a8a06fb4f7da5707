// Asset bundles: one file with named, typed assets.
//
// Layout, little-endian: "ASB1", uint32 number of assets, then for each uint8 kind, uint16 length
// and text of its name, uint32 length and bytes of its content.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

enum class AssetKind : uint8_t {
  Picture = 1,
  Sound = 2,
  Figure = 3,
  Template = 4,
  Text = 5,
  Data = 6
};

struct BundleAsset {
  AssetKind kind = AssetKind::Data;
  std::string name;
  std::vector<uint8_t> content;
};

class Bundle {
 public:
  // None when the bytes are no whole bundle.
  static std::shared_ptr<Bundle> read(std::span<const uint8_t> bytes);
  static std::vector<uint8_t> write(std::span<const BundleAsset> assets);

  const std::vector<BundleAsset>& assets() const { return assets_; }
  const BundleAsset* find(std::string_view name) const;
  const BundleAsset* find(AssetKind kind, std::string_view name) const;

 private:
  std::vector<BundleAsset> assets_;
};

}  // namespace engine
