// Data that the server is asked for once, or once a day, however many want it. After a broken line
// they may be out of date, and the next one asks again.
#pragma once

#include <functional>
#include <vector>

#include "net/conn/base_socket.h"

//   void ShopResourcePool::f_GetNewShop(SocketCallbackDT callbacks) {
//     loaded_.f_Load(std::move(callbacks), [](SocketCallbackDT answer) {
//       GameSocket::GetInstance().f_Ask(SocketCommand::CS_ShopResourceInfo, std::move(answer));
//     });
//   }
//   LoadGate loaded_{LoadGate::Again::NextDay};
class LoadGate : public Tracked {
 public:
  enum class Again { Never, NextDay };

  explicit LoadGate(Again again = Again::Never) : again_(again) {}

  // Calls back at once when the data are there. Else it asks, and everybody who comes meanwhile
  // hears the same answer. After a failure the next one asks again.
  void f_Load(SocketCallbackDT callbacks, const std::function<void(SocketCallbackDT)>& ask);
  bool f_IsLoaded() const;
  bool f_WasLoaded() const { return loadedAt_ != 0; }  // though it may be out of date

 private:
  void onLoaded(const Arg& result);
  void onFailed(const Arg& result);

  Again again_;
  int64_t loadedAt_ = 0;  // server time; 0 = not yet
  int login_ = 0;
  std::vector<SocketCallbackDT> waiting_;
};
