// Lists that the server tells as a whole each time that they are asked for.
#pragma once

#include <utility>

#include "framework/pool/base_pool.h"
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

// The same for the records of a pool.
//   ask(LegionSocketCmd::CS_LegionRedPacketInfo, f_EmptyForAnswer(*this, std::move(callbacks)));
template <class Record>
SocketCallbackDT f_EmptyForAnswer(ccBasePool<Record>& pool, SocketCallbackDT callbacks) {
  callbacks.m_ccCallbackFail = {&pool,
                                [&pool, before = pool.f_GetAll(),
                                 then = std::move(callbacks.m_ccCallbackFail)](const Arg& code) {
                                  pool.f_Clear();
                                  for (const auto& record : before) pool.f_Save(record);
                                  then(code);
                                }};
  pool.f_Clear();
  return callbacks;
}
