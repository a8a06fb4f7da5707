// A table whose rows lie in a record pool with integer keys.
#pragma once

#include <string>
#include <string_view>

#include "framework/pool/base_pool.h"

template <class Row>
class BaseSC {
 public:
  virtual ~BaseSC() = default;

  void Create(std::string strRegDTName) { m_aDataPool = ccBasePool<Row>(std::move(strRegDTName)); }
  // A table reads its rows from this text.
  virtual void DispData(std::string_view /*ppSQL*/) {}

  const std::string& m_strRegDTName() const { return m_aDataPool.m_strRegDTName(); }
  int FindIndex(int iId) const { return m_aDataPool.f_FindIndex(iId); }
  int f_Count() const { return m_aDataPool.f_Count(); }

 protected:
  ccBasePool<Row> m_aDataPool;
};
