// How the player's pools are written, and the one pool that mirrors a list of the server's.
#pragma once

#include <memory>
#include <optional>
#include <set>

#include "framework/game/events.h"
#include "framework/game/session.h"
#include "framework/pool/base_pool.h"
#include "framework/util/message_box.h"
#include "net/conn/base_socket.h"
#include "net/messages/common.h"

// Keyed records, and the two steps in which Data_Pool sets up a new pool.
template <class Record>
class BasePool : public ccBasePool<Record> {
 public:
  BasePool() : ccBasePool<Record>(typeName(typeid(Record))) {}

  virtual void f_Init() {}            // what it starts with
  virtual void RegSocketMessage() {}  // what it listens for
};

// What the server tells of a record. The first three are the numbers that its lists carry.
enum class EM_Change { Start, Gained, Changed, Removed };

// The server sends the whole list at the start of a game, then what is new, what has changed, and
// the ids of what has gone. A pool says how it reads a message, and what else has to happen:
//
//   struct ArenaShopPoolDT : BasePoolDT<int64_t> { int m_iTimes = 0; };
//
//   class ArenaShopPool : public ListPool<ArenaShopPoolDT, SC_ArenaShop> {
//    public:
//     ArenaShopPool() : ListPool(SocketCommand::SC_ArenaShopInfo) {}
//
//    private:
//     void f_Read(ArenaShopPoolDT& goods, const SC_ArenaShop& message) override {
//       goods.m_iTimes = message.times;
//     }
//     void f_ListChanged() override { f_CheckRedPoint(); }
//   };
//
// The key of a record is the first number of its message. For cards, goods, pieces and everything
// else that is owned there is more in owned_pool.h.
template <class Record, SockBaseDT Message>
class ListPool : public BasePool<Record> {
 public:
  using typename BasePool<Record>::Ref;

  // A pool that listens for more calls this one too.
  void RegSocketMessage() override {
    BaseSocket& socket = socketOf(list_);
    socket.f_RegMessage(list_, this, &ListPool::Callback_SocketData_Update);
    if (!removal_) return;  // such lists may come one part a request
    socket.f_RegMessage(*removal_, this, &ListPool::Callback_Del);
    gameEvents().f_AddListener(MessageDef::TheLineIsBack, {this, &ListPool::forgetOthers});
  }

 protected:
  // The message that carries the list, and the one with the id of what has gone.
  explicit ListPool(CommandId list, std::optional<CommandId> removal = {})
      : list_(list), removal_(removal) {}

  // Takes over what the server says of a record, which may be new.
  virtual void f_Read(Record& record, const Message& message) = 0;
  // The record is in the pool now, or has just left it.
  virtual void f_Changed(const Ref& /*record*/, EM_Change /*change*/) {}
  // Everything that came together is done.
  virtual void f_ListChanged() {}

  // Reads the message and calls f_Changed; for pools that have to compare before and after.
  virtual void f_Take(const Ref& record, const Message& message, EM_Change change) {
    f_Read(*record, message);
    if (change != EM_Change::Changed) this->f_Save(record);
    f_Changed(record, change);
  }

  bool addsUnknown = false;  // a change may be the first that is heard of a record

 private:
  // One record that makes trouble does not cost the rest of the list.
  void Callback_SocketData_Update(const RecordList<Message>& messages) {
    const auto change = static_cast<EM_Change>(messages.values[0]);
    if (change < EM_Change::Start || change > EM_Change::Changed) return;
    if (login_ != session().m_iLogins) named_.clear();
    login_ = session().m_iLogins;
    for (const Message& message : messages) {
      named_.insert(firstNumber(message));
      guarded(this->m_strRegDTName(), [&] { take(message, change); });
    }
    f_ListChanged();
  }

  // After a broken line the list comes again, in as many messages as it takes. What has gone
  // meanwhile is in none of them.
  void forgetOthers() {
    if (login_ != session().m_iLogins) return;
    for (const Ref& record : typename BasePool<Record>::List(this->f_GetAll()))
      if (!named_.contains(record->iId())) remove(record);
    f_ListChanged();
  }

  // What is there already is brought up to date.
  void take(const Message& message, EM_Change change) {
    Ref record = this->f_GetForId(firstNumber(message));
    if (record) return f_Take(record, message, EM_Change::Changed);
    if (change == EM_Change::Changed) {
      if (!addsUnknown)
        return MessageBox::ASSERT("无此{0}的资料，更新失败", this->m_strRegDTName());
      change = EM_Change::Gained;
    }
    record = std::make_shared<Record>();
    record->iId(firstNumber(message));
    f_Take(record, message, change);
  }

  void Callback_Del(const stPoolDelData& message) {
    const Ref record = this->f_GetForId(message.iId);
    if (!record) return;
    remove(record);
    f_ListChanged();
  }

  void remove(const Ref& record) {
    this->f_Delete(record->iId());
    f_Changed(record, EM_Change::Removed);
  }

  const CommandId list_;
  const std::optional<CommandId> removal_;
  int login_ = 0;            // of the list that is there
  std::set<int64_t> named_;  // all that has been heard of since then
};
