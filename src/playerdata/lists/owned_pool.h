// Pools of what the player owns: cards, goods, pieces of equipment, treasures, fragments.
#pragma once

#include "framework/util/math.h"
#include "net/messages/values.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "playerdata/lists/list_pool.h"
#include "tables/base/table.h"

// A single thing, or a stack of things, of a kind that a table describes:
//
//   struct TreasurePoolDT : OwnedDT<TreasureDT> {
//     TreasurePoolDT() : OwnedDT(tables().m_TreasureSC) {}
//     const TreasureDT* m_TreasureDT() const { return m_Row(); }
//
//     int m_lvRefine = 0;
//   };
template <class Row>
class OwnedDT : public BasePoolDT<int64_t> {
 public:
  int m_iNum = 1;

  // Id of the kind's row. Queries by iData1 and by iData5 find it.
  int m_iTempleteId() const { return iData5(); }
  void m_iTempleteId(int id) {
    iData1(id);
    iData5(id);
    row_ = table_->f_GetSC(id);
  }
  // Never null: what this client does not know yet reads as an empty row, of quality 0.
  const Row* m_Row() const {
    static const Row unknown;
    return row_ ? row_ : &unknown;
  }
  bool isKnown() const { return row_ != nullptr; }

 protected:
  explicit OwnedDT(const TableOf<Row>& table) : table_(&table) {}

 private:
  const TableOf<Row>* table_;
  const Row* row_ = nullptr;
};

// Tells the award pool of everything that the player gains. What is only counted has less to say:
// see stack_pool.h.
//
//   class TreasurePool : public OwnedPool<TreasurePoolDT, SC_TreasureInfo> {
//    public:
//     TreasurePool()
//         : OwnedPool(EM_ResourceType::Treasure, SocketCommand::SC_TreasureInfo,
//                     SocketCommand::SC_TreasureRemove) {}
//
//    private:
//     void f_Read(TreasurePoolDT& treasure, const SC_TreasureInfo& message) override {
//       treasure.m_iTempleteId(message.tempId);
//       treasure.m_lvRefine = message.lvRefine;
//     }
//   };
template <class Record, SockBaseDT Message>
class OwnedPool : public ListPool<Record, Message> {
 public:
  using typename ListPool<Record, Message>::Ref;
  using typename ListPool<Record, Message>::List;

  // How many of a kind the player has.
  int f_GetHaveNumByTemplate(int templateId) const {
    int64_t num = 0;
    for (const Ref& one : this->f_GetAll())
      num += one->m_iTempleteId() == templateId ? one->m_iNum : 0;
    return ccMath::f_ToInt(num);
  }
  // Those that can be shown to the player.
  List f_GetAllKnown() const {
    List known;
    std::ranges::copy_if(this->f_GetAll(), std::back_inserter(known), &Record::isKnown);
    return known;
  }

 protected:
  OwnedPool(EM_ResourceType type, CommandId list, std::optional<CommandId> removal = {})
      : ListPool<Record, Message>(list, removal), type_(type) {}

 private:
  void f_Take(const Ref& record, const Message& message, EM_Change change) override {
    const int64_t before = change == EM_Change::Changed ? record->m_iNum : 0;
    ListPool<Record, Message>::f_Take(record, message, change);
    pools().m_AwardPool->f_AddAward(type_, record->m_iTempleteId(), record->m_iNum - before);
  }

  const EM_ResourceType type_;
};
