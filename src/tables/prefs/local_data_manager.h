// What the client remembers on this device: volumes, the account, the battle speed, recent servers.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// The first part of a name tells the kind: f_GetLocalData<float>(LocalDataType::Float_MusicVolumn)
enum class LocalDataType {
  Float_MusicVolumn,
  Float_EffectVolumn,
  String_UserName,
  String_Password,  // of that user; lies in the protected store
  Int_BattleSpeed,
  String_ServerID,
  Bool_ShowLog,
  Long_LastLoginUserID,
  FirstGuidance,  // an int: the last saved tutorial step
  String_ServerID2
};

// Every change is saved at once. Kinds are int, float, bool, int64_t and std::string.
class LocalDataManager {
 public:
  static void f_SetLocalData(LocalDataType dataType, int value);
  static void f_SetLocalData(LocalDataType dataType, float value);
  static void f_SetLocalData(LocalDataType dataType, bool value);
  static void f_SetLocalData(LocalDataType dataType, int64_t value);
  static void f_SetLocalData(LocalDataType dataType, std::string_view value);
  static void f_SetLocalData(LocalDataType dataType, const char* value) {
    f_SetLocalData(dataType, std::string_view(value));
  }
  // False, and nothing is written, when there is a value already.
  template <class T>
  static bool f_SetLocalDataIfDataNotExist(LocalDataType dataType, const T& value) {
    if (f_HasLocalData(dataType)) return false;
    f_SetLocalData(dataType, value);
    return true;
  }

  // Zero, false or empty, with an error line, when there is none.
  template <class T>
  static T f_GetLocalData(LocalDataType dataType) {
    if (!f_HasLocalData(dataType)) reportMissing();
    return read(dataType, T());
  }
  template <class T>
  static T f_GetLocalDataIfNotExitSetData(LocalDataType dataType, const T& defaultValue) {
    f_SetLocalDataIfDataNotExist(dataType, defaultValue);
    return read(dataType, defaultValue);
  }

  // The account and its password in one step: a stop half-way leaves the last one.
  static void f_SetAccount(std::string_view name, std::string_view password);

  static bool f_HasLocalData(LocalDataType dataType);
  static void f_DeleteLocalData(LocalDataType dataType);
  // Also what other code keeps in the stored settings.
  static void f_DeleteAllLocalData();

 private:
  static int read(LocalDataType dataType, int none);
  static float read(LocalDataType dataType, float none);
  static bool read(LocalDataType dataType, bool none);
  static int64_t read(LocalDataType dataType, int64_t none);
  static std::string read(LocalDataType dataType, const std::string& none);
  static void reportMissing();
};
