// Facts about the device and what it can do for us. Tests put another one in its place.
#pragma once

#include <string>

namespace engine {

enum class Network { None, Mobile, Wired };

class Device {
 public:
  virtual ~Device() = default;
  virtual Network network() const;
  virtual std::string model() const;
  virtual std::string system() const;
  virtual std::string processor() const;
  virtual int processorCount() const;
  virtual int memoryMegabytes() const;
  virtual std::string id() const;                        // the same at every start
  virtual void openAddress(const std::string& address);  // http and https only
  // What was copied last, here or elsewhere. Without a window it stays here.
  virtual std::string clipboard() const;
  virtual void clipboard(const std::string& text);

 private:
  std::string copied_;
};

}  // namespace engine
