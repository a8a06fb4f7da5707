// What the content server may send: the list of assets, bundles, and the figures in them.
#include "engine/service/bundle.h"
#include "engine/ui/puppet_text.h"
#include "fuzz.h"
#include "services/resource_list.h"

namespace {

// Hands any bytes to the readers of asset lists, bundles and figure texts. Results are dropped and
// no exception is caught, so an input counts as survived when the reader returns. Each target has
// a function with good inputs, from which damaged ones are made.
std::string_view textOf(const uint8_t* data, std::size_t size) {
  return {reinterpret_cast<const char*>(data), size};
}

}  // namespace

int fuzz_assetList(const uint8_t* data, std::size_t size) {
  // A new ResourceSC for each input: nothing carries over, and a failure can be repeated from its
  // bytes alone.
  ResourceSC().f_LoadSCForData(textOf(data, size));
  return 0;
}

FuzzInputs good_assetList() {
  // Has an empty line and a last line that is cut off.
  return {bytesOf("a\r\nb\r\n1,5,2,0,a_png.bytes,d1,\r\n\r\n2,1,2,0,sub/b_bytes,d2,1;7\r\n3,1")};
}

int fuzz_bundle(const uint8_t* data, std::size_t size) {
  engine::Bundle::read({data, size});
  return 0;
}

FuzzInputs good_bundle() {
  const std::vector<engine::BundleAsset> assets = {{engine::AssetKind::Picture, "7200", {1, 2, 3}},
                                                   {engine::AssetKind::Figure, "SD1", {}}};
  return {engine::Bundle::write(assets)};
}

int fuzz_figureText(const uint8_t* data, std::size_t size) {
  // Answers every name with the same bone, so no files are needed.
  const auto part = [](const std::string&) { return std::optional<std::string>("bone a on root"); };
  engine::readPuppet("figure", textOf(data, size), part);
  return 0;
}

FuzzInputs good_figureText() {
  // Holds many kinds of lines, since changed inputs reach only what they start near to.
  return {
      bytesOf("use warrior\nsize 1.2,1.1\ncolor robe 2f7d4f\nbone head on root 0,40\n"
              "bone ray on head 0,0 copies 8 turn 45 late 0.1 spread 20,5\n"
              "part beard on head 62 when calm\n  fill robe-20 0,0 10,20 30,5!\n"
              "  band robe/50 8-2 0,0 5,5 9,9\n  ring #ffffff 0,0 10 2\n"
              "clip Skill_1 1.2\n  head turn 0:0 0.3:-10 1.2:0\n  event 0.5 OnHit 1 magic_12\n"
              "clip Skill_2 1 as Skill_1\nwithout beard\n")};
}
