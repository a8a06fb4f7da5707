// Numbers that are known by their index.
#pragma once

#include <array>
#include <cstdint>
#include <span>

#include "framework/util/message_box.h"

// An index that has no place reads as 0, and writing there changes nothing.
template <int Size>
class BaseProperty {
 public:
  static constexpr int kSize = Size;

  int f_GetProperty(int iIndex) const { return isPlace(iIndex) ? _aData[iIndex] : 0; }
  void f_UpdateProperty(int iIndex, int iData) {
    if (isPlace(iIndex))
      _aData[iIndex] = iData;
    else
      MessageBox::DEBUG("没有这个属性 {0}", iIndex);
  }
  void f_AddProperty(int iIndex, int iData) {
    f_UpdateProperty(iIndex, f_GetProperty(iIndex) + iData);
  }
  void f_Copy(std::span<const int32_t> aData, int iStartPos = 0) {
    for (const int32_t value : aData) f_UpdateProperty(iStartPos++, value);
  }
  void f_Reset() { _aData.fill(0); }

 private:
  static bool isPlace(int index) { return index >= 0 && index < Size; }

  std::array<int32_t, Size> _aData{};
};
