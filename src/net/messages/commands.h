// The numbers of all commands. Three enumerations share one number space.
//
// The .def files hold a line for each command; the catalogue of messages is made from the same
// lines.
//   REQUEST(id, name, connection)                      the client sends it, and hears the result
//   REQUEST(id, name, connection, answering one)       the result comes on the other connection
//   MESSAGE(id, name, connection, route mode, record)  the client receives it; some go both ways
//   KNOWN(id, name)                                    no message of the client's carries it
#pragma once

#include <cstdint>

#define REQUEST(id, name, ...) name = id,
#define MESSAGE(id, name, connection, mode, Record) name = id,
#define KNOWN(id, name) name = id,

enum class SocketCommand : int32_t {
#include "net/messages/socket_commands.def"
};

enum class LegionSocketCmd : int32_t {
#include "net/messages/legion_commands.def"
};

enum class ChatSocketCommand : int32_t {
#include "net/messages/chat_commands.def"
};

#undef REQUEST
#undef MESSAGE
#undef KNOWN

// A command of any of the three, or its plain number.
class CommandId {
 public:
  constexpr CommandId(int32_t id) : id_(id) {}
  constexpr CommandId(SocketCommand command) : id_(static_cast<int32_t>(command)) {}
  constexpr CommandId(LegionSocketCmd command) : id_(static_cast<int32_t>(command)) {}
  constexpr CommandId(ChatSocketCommand command) : id_(static_cast<int32_t>(command)) {}
  constexpr operator int32_t() const { return id_; }

 private:
  int32_t id_;
};
