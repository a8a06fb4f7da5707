// Keyed records and the ordered pool that keeps them.
#pragma once

#include <algorithm>
#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <unordered_map>
#include <vector>

#include "framework/engine.h"

// A record with its key and five numbers by which a pool finds and sorts it. What the numbers mean
// is up to the derived record. A copy is a record of its own.
template <class K>
class BasePoolDT : public Shared {
 public:
  using Key = K;

  const K& iId() const { return iId_; }
  void iId(K id) { iId_ = std::move(id); }
  const K& iData0() const { return iId_; }

  int32_t iData1() const { return iData1_; }
  void iData1(int32_t value) { iData1_ = value; }
  int32_t iData2() const { return iData2_; }
  void iData2(int32_t value) { iData2_ = value; }
  int32_t iData3() const { return iData3_; }
  void iData3(int32_t value) { iData3_ = value; }
  int32_t iData4() const { return iData4_; }
  void iData4(int32_t value) { iData4_ = value; }
  int32_t iData5() const { return iData5_; }
  void iData5(int32_t value) { iData5_ = value; }

 private:
  K iId_{};
  int32_t iData1_ = 0, iData2_ = 0, iData3_ = 0, iData4_ = 0, iData5_ = 0;
};

// Records in the order of saving, until a sort changes it. A key is in the pool at most once, and
// no record changes its key there. Queries by number search the list from the front; a miss gives
// none.
//   struct CardPoolDT : BasePoolDT<int64_t> { ... };
//   ccBasePool<CardPoolDT> cards("CardPoolDT");
template <class Record>
class ccBasePool : public Tracked {
 public:
  using Key = typename Record::Key;
  using Ref = std::shared_ptr<Record>;
  using List = std::vector<Ref>;

  // The name is that of the record type, for error texts.
  explicit ccBasePool(std::string strRegDTName = {}) : m_strRegDTName_(std::move(strRegDTName)) {}

  const std::string& m_strRegDTName() const { return m_strRegDTName_; }
  int f_Count() const { return static_cast<int>(records_.size()); }
  // The pool's own list, also to be sorted.
  List& f_GetAll() { return records_; }
  const List& f_GetAll() const { return records_; }

  // A key that is there already is an error; with AutoUpdate the stored record just stays.
  void f_Save(Ref record, bool AutoUpdate = false) {
    if (!record) throw std::invalid_argument("没有可保存的数据 " + m_strRegDTName_);
    if (f_GetForId(record->iId())) {
      if (AutoUpdate) return;
      throw std::logic_error("目标键值已经存在 " + m_strRegDTName_);
    }
    byKey_.emplace(record->iId(), record);
    records_.push_back(std::move(record));
  }

  // False when there is none.
  bool f_Delete(const Key& iId) {
    const auto known = byKey_.find(iId);
    if (known == byKey_.end()) return false;
    records_.erase(std::ranges::find(records_, known->second));
    byKey_.erase(known);
    return true;
  }

  void f_Clear() {
    records_.clear();
    byKey_.clear();
  }

  // --- By key ---
  Ref f_GetForId(const Key& iId) const {
    const auto known = byKey_.find(iId);
    return known == byKey_.end() ? nullptr : known->second;
  }
  List f_GetAllForId(const Key& iId) const { return all(keyOf, iId); }
  bool f_CheckHaveForId(const Key& iId) const { return f_GetForId(iId) != nullptr; }
  int f_FindIndex(const Key& iId) const {
    const auto found = std::ranges::find(records_, iId, keyOf);
    return found == records_.end() ? -1 : static_cast<int>(found - records_.begin());
  }
  void f_SortId() { sort(keyOf); }

  // --- By one of the five numbers ---
  Ref f_GetForData1(int iData) const { return first(data1, iData); }
  Ref f_GetForData2(int iData) const { return first(data2, iData); }
  Ref f_GetForData3(int iData) const { return first(data3, iData); }
  Ref f_GetForData4(int iData) const { return first(data4, iData); }
  Ref f_GetForData5(int iData) const { return first(data5, iData); }
  List f_GetAllForData1(int iData) const { return all(data1, iData); }
  List f_GetAllForData2(int iData) const { return all(data2, iData); }
  List f_GetAllForData3(int iData) const { return all(data3, iData); }
  List f_GetAllForData4(int iData) const { return all(data4, iData); }
  List f_GetAllForData5(int iData) const { return all(data5, iData); }
  bool f_CheckHaveForData1(int iData) const { return f_GetForData1(iData) != nullptr; }
  bool f_CheckHaveForData2(int iData) const { return f_GetForData2(iData) != nullptr; }
  bool f_CheckHaveForData3(int iData) const { return f_GetForData3(iData) != nullptr; }
  bool f_CheckHaveForData4(int iData) const { return f_GetForData4(iData) != nullptr; }
  bool f_CheckHaveForData5(int iData) const { return f_GetForData5(iData) != nullptr; }
  void f_SortData1() { sort(data1); }
  void f_SortData2() { sort(data2); }
  void f_SortData3() { sort(data3); }
  void f_SortData4() { sort(data4); }
  void f_SortData5() { sort(data5); }

 private:
  static const Key& keyOf(const Ref& record) { return record->iId(); }
  static int data1(const Ref& record) { return record->iData1(); }
  static int data2(const Ref& record) { return record->iData2(); }
  static int data3(const Ref& record) { return record->iData3(); }
  static int data4(const Ref& record) { return record->iData4(); }
  static int data5(const Ref& record) { return record->iData5(); }

  template <class Field, class Value>
  Ref first(Field field, const Value& value) const {
    const auto found = std::ranges::find(records_, value, field);
    return found == records_.end() ? nullptr : *found;
  }
  template <class Field, class Value>
  List all(Field field, const Value& value) const {
    List found;
    std::ranges::copy_if(records_, std::back_inserter(found),
                         [&](const Ref& record) { return field(record) == value; });
    return found;
  }
  template <class Field>
  void sort(Field field) {
    std::ranges::stable_sort(records_, {}, field);
  }

  std::string m_strRegDTName_;
  List records_;
  std::unordered_map<Key, Ref> byKey_;
};
