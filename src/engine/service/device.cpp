// What Linux tells about the device.
#include "engine/service/device.h"

#include <SDL.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <sodium.h>

#include <algorithm>
#include <fstream>
#include <memory>
#include <string_view>

#include "engine/core/log.h"

namespace engine {

namespace {

// The value in the first line that starts with this name, as in "model name : ..."; or nothing.
std::string valueIn(const char* file, std::string_view name = {}) {
  // Stripped from both ends of the value, so PRETTY_NAME="Some Linux" gives Some Linux without the
  // quotes.
  constexpr const char* kAround = " \t:=\"";
  std::ifstream in(file);
  // A file that cannot be opened yields no lines, and so an empty value.
  for (std::string line; std::getline(in, line);) {
    // An empty name fits the first line, which is how files holding a single value are read.
    if (!line.starts_with(name)) continue;
    const std::size_t start = line.find_first_not_of(kAround, name.size());
    // The name is there but nothing except separators follows. Past this point the last character
    // to keep lies at or behind start, so the length below is at least 1.
    if (start == std::string::npos) return {};
    return line.substr(start, line.find_last_not_of(kAround) + 1 - start);
  }
  return {};
}

std::string orElse(std::string text, const char* none) {
  return text.empty() ? none : text;
}

// Judges one address of one interface. Whatever is connected and not named like a mobile link
// counts as Wired, wireless networks such as "wlan0" included.
Network kindOf(const ifaddrs& entry) {
  // getifaddrs lists interfaces without an address too, with a null pointer here.
  if (!entry.ifa_addr) return Network::None;
  const int family = entry.ifa_addr->sa_family;
  const bool isInternet = family == AF_INET || family == AF_INET6;
  const bool isConnected = (entry.ifa_flags & IFF_RUNNING) && !(entry.ifa_flags & IFF_LOOPBACK);
  if (!isInternet || !isConnected) return Network::None;
  const std::string_view name = entry.ifa_name;
  const bool isMobile =
      name.starts_with("wwan") || name.starts_with("rmnet") || name.starts_with("ppp");
  return isMobile ? Network::Mobile : Network::Wired;
}

}  // namespace

Network Device::network() const {
  ifaddrs* first = nullptr;
  if (getifaddrs(&first) != 0) return Network::None;
  // Frees the whole list on return; the entries belong to it and must not be freed singly.
  const std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> list(first, &freeifaddrs);
  Network best = Network::None;
  for (const ifaddrs* entry = first; entry; entry = entry->ifa_next) {
    // Relies on the order None, Mobile, Wired in the enum: with both "wwan0" and "eth0" connected
    // the answer is Wired.
    best = std::max(best, kindOf(*entry));
  }
  return best;
}

std::string Device::model() const {
  return orElse(valueIn("/sys/devices/virtual/dmi/id/product_name"), "PC");
}

std::string Device::system() const {
  return orElse(valueIn("/etc/os-release", "PRETTY_NAME"), "Linux");
}

std::string Device::processor() const {
  // The file repeats this line for the processors; the first one is taken. Empty where the system
  // has no such line.
  return valueIn("/proc/cpuinfo", "model name");
}

int Device::processorCount() const {
  return SDL_GetCPUCount();
}

int Device::memoryMegabytes() const {
  return SDL_GetSystemRAM();
}

std::string Device::id() const {
  // The system's own id is meant for this machine only, so others get a value derived from it.
  const std::string own = orElse(valueIn("/etc/machine-id"), "three_kingdoms");
  constexpr std::size_t kLength = 16;
  unsigned char hash[kLength];
  // Hashing without a key gives the same result for the same input, which keeps the id stable
  // between starts.
  crypto_generichash(hash, kLength, reinterpret_cast<const unsigned char*>(own.data()), own.size(),
                     nullptr, 0);
  // Two hex digits per byte and the closing zero: 2 * 16 + 1 = 33.
  char text[2 * kLength + 1];
  return sodium_bin2hex(text, sizeof(text), hash, kLength);
}

void Device::openAddress(const std::string& address) {
  const bool isWeb = address.starts_with("http://") || address.starts_with("https://");
  // The test for the scheme comes first, so other addresses do not reach SDL. Both kinds of
  // failure end in the same log line.
  if (!isWeb || SDL_OpenURL(address.c_str()) != 0) logError("无法打开网址 " + address);
}

std::string Device::clipboard() const {
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return copied_;
  // SDL allocates the text for the caller, who must give it back with SDL_free.
  const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), &SDL_free);
  return text ? text.get() : "";
}

void Device::clipboard(const std::string& text) {
  // Stored in either case, because clipboard() falls back on it while SDL's video part is not
  // running.
  copied_ = text;
  if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text.c_str());
}

}  // namespace engine
