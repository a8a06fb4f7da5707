// Where trace and assertion texts go: to one receiver, if there is any. Nothing is ever stopped.
#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/core/format.h"
#include "engine/core/log.h"

// Gets 0 for a trace text and 1 for an assertion, on whatever thread wrote it.
using ccMessageBoxCallback = std::function<void(int iMessageType, const std::string& strMsg)>;

// What both boxes can do; each has its own receiver. Without one no text is put together.
template <class Box>
class MessageBoxBase {
 public:
  // Replaces the receiver; an empty one removes it.
  static void f_RegLogCall(ccMessageBoxCallback receiver) {
    isHeard_ = static_cast<bool>(receiver);
    receiver_ =
        receiver ? std::make_shared<const ccMessageBoxCallback>(std::move(receiver)) : nullptr;
  }
  // The values go into the places of the text: ASSERT("没有找到商品 {0}", iId)
  template <class... A>
  static void DEBUG(std::string_view strMsg, const A&... values) {
    send(0, strMsg, values...);
  }
  template <class... A>
  static void ASSERT(std::string_view strMsg, const A&... values) {
    send(1, strMsg, values...);
  }

 protected:
  static inline std::atomic<bool> logs_ = false;

 private:
  template <class... A>
  static void send(int type, std::string_view text, const A&... values) {
    if (!logs_ && !isHeard_) return;
    const std::string line =
        sizeof...(A) == 0 ? std::string(text) : engine::formatted(text, values...);
    if (logs_) engine::logLine(type == 0 ? engine::LogKind::Info : engine::LogKind::Error, line);
    if (const auto receiver = receiver_.load()) (*receiver)(type, line);
  }

  static inline std::atomic<bool> isHeard_ = false;  // asking this costs less than the receiver
  static inline std::atomic<std::shared_ptr<const ccMessageBoxCallback>> receiver_;
};

// The game's.
class MessageBox : public MessageBoxBase<MessageBox> {};

// That of the state machines, which can also write to the engine log.
class MachineMessageBox : public MessageBoxBase<MachineMessageBox> {
 public:
  static void f_OpenLog() { logs_ = true; }
  static void f_CloseLog() { logs_ = false; }
};
