// Requests that go out one after another and stop at the first that fails.
#pragma once

#include <functional>
#include <vector>

#include "net/conn/base_socket.h"

// Sends one request with these callbacks.
using RequestStep = std::function<void(SocketCallbackDT callbacks)>;

// Each goes out when the one before it has succeeded. The callbacks hear once: when all have
// succeeded, or why one has not.
//   std::vector<RequestStep> steps;
//   for (const int64_t id : ids)
//     steps.push_back([=](SocketCallbackDT callbacks) { pool.f_Sell(id, std::move(callbacks)); });
//   f_AskInTurn(std::move(steps), f_Wait({this, &BagPage::OnSold}));
void f_AskInTurn(std::vector<RequestStep> steps, SocketCallbackDT callbacks);
