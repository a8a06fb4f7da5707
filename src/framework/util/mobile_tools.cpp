// Labels and values of the device's properties.
#include "framework/util/mobile_tools.h"

#include "engine/app/app.h"

std::string MobileTools::GetMobileInfo() {
  const engine::Device& device = engine::App::get().device();
  const std::pair<const char*, std::string> properties[] = {
      {"DM", device.model()},
      {"OS", device.system()},
      {"PT", device.processor()},
      {"PC", std::to_string(device.processorCount())},
      {"SMS", std::to_string(device.memoryMegabytes())}};
  std::string info;
  // The inner parentheses make a std::string first; without them two character pointers would be
  // added, which does not compile. The lines keep the order of the table above.
  for (const auto& [label, value] : properties) info += label + (": " + value) + "\n";
  return info;
}
