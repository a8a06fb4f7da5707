// Shops that always have the same goods, and count how often the player has bought each: the item
// shop, and those of the tower, the legion, for reputation and between servers.
#pragma once

#include <set>

#include "framework/game/events.h"
#include "framework/util/math.h"
#include "playerdata/lists/list_pool.h"
#include "playerdata/lists/load_gate.h"
#include "tables/base/table.h"

// A good, by its row in the shop's table.
template <class Row>
struct SoldDT : BasePoolDT<int64_t> {
  const Row* m_Template = nullptr;  // never null in a pool
  int m_iBuyTimes = 0;
};

// Other numbers stand for "as many as one likes".
constexpr bool isShopLimit(int limit) {
  constexpr int kUnlimited = 999999;
  return limit > 0 && limit < kUnlimited;
}

// When purchases are counted anew. Tables that do not say do it every day.
enum class EM_ShopRefresh { Never, Day, Week };

// A shop names its table, the message with an id and a number for each good that was bought, and
// the request that brings all of them; and says how it is bought:
//
//   using ShopReputationPoolDT = SoldDT<ReputationShopDT>;
//   class ShopReputationPool : public GoodsPool<ShopReputationPoolDT, SC_QueryReputation> {
//    public:
//     ShopReputationPool()
//         : GoodsPool(tables().m_ReputationShopSC, SocketCommand::SC_QueryReputation,
//                     SocketCommand::CS_QueryReputation) {}
//     void f_Buy(int id, SocketCallbackDT callbacks);
//   };
template <class Record, SockBaseDT Message>
class GoodsPool : public BasePool<Record> {
 public:
  using typename BasePool<Record>::Ref;
  using Row = std::remove_cvref_t<decltype(*Record().m_Template)>;

  void f_Init() override {
    for (const Row* row : table_.f_GetAll()) {
      const auto goods = std::make_shared<Record>();
      goods->iId(row->iId);
      goods->m_Template = row;
      this->f_Save(goods);
    }
    gameEvents().f_AddListener(MessageDef::TheNextDay, {this, &GoodsPool::startDay});
  }
  void RegSocketMessage() override {
    socketOf(list_).f_RegMessage(list_, this, &GoodsPool::onBought);
  }

  bool f_IsKnown() const { return isKnown_; }  // what has been bought; until then nothing is sold
  // Asks for it once a day.
  void f_GetNewShop(SocketCallbackDT callbacks) {
    loaded_.f_Load(std::move(callbacks), [this](SocketCallbackDT answer) {
      named_.clear();
      const ccCallback onAll(this, [this, loaded = answer.m_ccCallbackSuc](const Arg& result) {
        forgetOthers();
        isKnown_ = true;
        loaded(result);
      });
      socketOf(question_).f_Ask(question_, {onAll, answer.m_ccCallbackFail});
    });
  }

 protected:
  GoodsPool(const TableOf<Row>& table, CommandId list, CommandId question)
      : table_(table), list_(list), question_(question) {}

 private:
  void onBought(const RecordList<Message>& goods) {
    for (const auto& [id, times] : goods) {
      named_.insert(id);
      if (const Ref bought = this->f_GetForId(id))
        bought->m_iBuyTimes = times;
      else
        MessageBox::ASSERT("{0} 没有商品 {1}", this->m_strRegDTName(), id);
    }
  }

  // The server names only what was bought, and nothing at all to who has bought nothing.
  void forgetOthers() {
    for (const Ref& goods : this->f_GetAll())
      if (!named_.contains(goods->iId())) goods->m_iBuyTimes = 0;
  }

  void startDay() {
    constexpr int kMonday = 1;
    const bool isNewWeek = ccMath::f_GetDayOfWeekByTime(BaseSocket::f_GetServerTime()) == kMonday;
    for (const Ref& goods : this->f_GetAll()) {
      const EM_ShopRefresh refresh = refreshOf(*goods->m_Template);
      if (refresh == EM_ShopRefresh::Day || (refresh == EM_ShopRefresh::Week && isNewWeek))
        goods->m_iBuyTimes = 0;
    }
  }
  static EM_ShopRefresh refreshOf(const Row& row) {
    if constexpr (requires { row.iRefreshType; })
      return static_cast<EM_ShopRefresh>(row.iRefreshType);
    else
      return EM_ShopRefresh::Day;
  }

  const TableOf<Row>& table_;
  const CommandId list_, question_;
  std::set<int64_t> named_;  // since the server was last asked
  bool isKnown_ = false;
  LoadGate loaded_{LoadGate::Again::NextDay};
};
