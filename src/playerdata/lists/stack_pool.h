// Pools of what is only counted: fragments, awakening items, materials.
#pragma once

#include "playerdata/lists/owned_pool.h"
#include "playerdata/reddot_message_pool.h"

// Their messages are an id, a kind and a number.
template <class Record, SockBaseDT Message>
class StackPool : public OwnedPool<Record, Message> {
 protected:
  using OwnedPool<Record, Message>::OwnedPool;

  void f_Read(Record& stack, const Message& message) override {
    const auto& [id, kind, num] = message;
    stack.m_iTempleteId(kind);
    stack.m_iNum = num;
  }
};

// Fragments of which so many make one card or piece: canCompose() of the record tells whether there
// are enough. A red dot counts the stacks that are.
template <class Record, SockBaseDT Message>
class FragmentPool : public StackPool<Record, Message> {
 public:
  // Other scenes forget the red dots; the main scene has them counted again.
  void f_ReCheckRedPoint() {
    const auto ready = std::ranges::count_if(this->f_GetAll(), &Record::canCompose);
    pools().m_ReddotMessagePool->f_MsgSet(dot_, static_cast<int>(ready));
  }

 protected:
  FragmentPool(EM_ResourceType type, CommandId list, CommandId removal, EM_ReddotMsgType dot)
      : StackPool<Record, Message>(type, list, removal), dot_(dot) {}

 private:
  void f_ListChanged() override { f_ReCheckRedPoint(); }

  const EM_ReddotMsgType dot_;
};
