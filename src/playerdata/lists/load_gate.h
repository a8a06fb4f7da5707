// Data that the server is asked for once, or once a day, however many want it.
#pragma once

#include <functional>
#include <vector>

#include "net/conn/base_socket.h"

//   void ShopResourcePool::f_GetNewShop(SocketCallbackDT callbacks) {
//     loaded_.f_Load(std::move(callbacks), [](SocketCallbackDT answer) {
//       ask(SocketCommand::CS_ShopResourceInfo, std::move(answer));
//     });
//   }
//   LoadGate loaded_{LoadGate::Again::NextDay};
//
// When a line that was broken is back, whichever of the two it was, and with "next day" when a day
// begins, the gate asks by itself for what was there, or was on its way: the pages are drawn anew
// after that.
class LoadGate : public Tracked {
 public:
  enum class Again { Never, NextDay };
  using Ask = std::function<void(SocketCallbackDT)>;

  explicit LoadGate(Again again = Again::Never);

  // Calls back at once when the data are there. Else it asks, and everybody who comes meanwhile
  // hears the same answer. After a failure the next one asks again.
  void f_Load(SocketCallbackDT callbacks, Ask ask);
  bool f_IsLoaded() const { return isLoaded_; }
  void f_Forget() { isLoaded_ = isLost_ = false; }  // they mean nothing any more

 private:
  void askAnew();
  void onLoaded(const Arg& result);
  void onFailed(const Arg& result);

  bool isLoaded_ = false;
  bool isLost_ = false;  // the line took the last answer along
  Ask ask_;              // the last one
  std::vector<SocketCallbackDT> waiting_;
};
