// Lists that the server tells as a whole each time that they are asked for.
#pragma once

#include <utility>

#include "net/conn/base_socket.h"

// Empties the list for those that come with the answer. Without an answer it is as before: nobody
// takes for the truth that there is nothing.
//   ask(ChatSocketCommand::CR_FriendsPatrol, f_EmptyForAnswer(*this, friends_,
//   std::move(callbacks)));
template <class List>
SocketCallbackDT f_EmptyForAnswer(Tracked& owner, List& list, SocketCallbackDT callbacks) {
  callbacks.m_ccCallbackFail = {&owner,
                                [&list, before = std::exchange(list, {}),
                                 then = std::move(callbacks.m_ccCallbackFail)](const Arg& code) {
                                  list = before;
                                  then(code);
                                }};
  return callbacks;
}
