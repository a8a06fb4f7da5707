/*
 * Keeps small values between runs in two stores: passwords go to the protected one, everything
 * else to the plain settings. Each access turns the data type into a key through keyOf, and the
 * password's key also depends on the user name saved at that moment. Changing the name therefore
 * changes which password is found, which is why f_SetAccount and f_DeleteAllLocalData work in a
 * fixed order.
 */
#include "tables/prefs/local_data_manager.h"

#include <array>

#include "engine/app/app.h"
#include "engine/core/log.h"
#include "framework/util/parse.h"

namespace {

// Indexed by the enum's number, so the order must match LocalDataType: String_ServerID is 5 and
// gives "localdataString_ServerID". Changing a text here cuts off values already saved under it.
constexpr std::array<std::string_view, 10> kNames{
    "Float_MusicVolumn", "Float_EffectVolumn", "String_UserName", "String_Password",
    "Int_BattleSpeed",   "String_ServerID",    "Bool_ShowLog",    "Long_LastLoginUserID",
    "FirstGuidance",     "String_ServerID2"};

engine::Settings& settings() {
  return engine::App::get().settings();
}
engine::Secrets& secrets() {
  return engine::App::get().secrets();
}

std::string plainKeyOf(LocalDataType dataType) {
  return "localdata" + std::string(kNames.at(static_cast<std::size_t>(dataType)));
}

bool isSecret(LocalDataType dataType) {
  return dataType == LocalDataType::String_Password;
}

// A password lies under the name that it belongs to, so it is never taken for another's.
std::string passwordKeyOf(std::string_view name) {
  // For the name "ann" this gives "localdataString_Password/ann".
  return plainKeyOf(LocalDataType::String_Password).append("/").append(name);
}

std::string keyOf(LocalDataType dataType) {
  return isSecret(dataType)
             ? passwordKeyOf(settings().getText(plainKeyOf(LocalDataType::String_UserName)))
             : plainKeyOf(dataType);
}

// Earlier versions kept it without the name.
std::optional<std::string> savedPassword() {
  const auto password = secrets().get(keyOf(LocalDataType::String_Password));
  return password ? password : secrets().get(plainKeyOf(LocalDataType::String_Password));
}

// Both keys have to go, or savedPassword would fall back to the one without a name.
void removePassword() {
  secrets().remove(keyOf(LocalDataType::String_Password));
  secrets().remove(plainKeyOf(LocalDataType::String_Password));
}

}  // namespace

void LocalDataManager::f_SetLocalData(LocalDataType dataType, int value) {
  settings().set(keyOf(dataType), value);
}

void LocalDataManager::f_SetLocalData(LocalDataType dataType, float value) {
  settings().set(keyOf(dataType), value);
}

// Stored as the number 1 or 0; the bool read takes only 1 as true.
void LocalDataManager::f_SetLocalData(LocalDataType dataType, bool value) {
  settings().set(keyOf(dataType), value ? 1 : 0);
}

// Stored as decimal text, which the int64_t read parses back.
void LocalDataManager::f_SetLocalData(LocalDataType dataType, int64_t value) {
  settings().set(keyOf(dataType), std::to_string(value));
}

void LocalDataManager::f_SetLocalData(LocalDataType dataType, std::string_view value) {
  if (isSecret(dataType)) {
    secrets().set(keyOf(dataType), value);
  } else {
    settings().set(keyOf(dataType), value);
  }
}

void LocalDataManager::f_SetAccount(std::string_view name, std::string_view password) {
  // The new password is written first, so a failure here leaves the old account whole.
  if (!secrets().set(passwordKeyOf(name), password)) return;
  // Must be read before the next line overwrites it.
  const std::string last = read(LocalDataType::String_UserName, std::string());
  f_SetLocalData(LocalDataType::String_UserName, name);
  // The old password goes last, once the new name is in place. With an unchanged name it would be
  // the password just written, so it stays.
  if (last != name) secrets().remove(passwordKeyOf(last));
}

int LocalDataManager::read(LocalDataType dataType, int none) {
  return settings().getInt(keyOf(dataType), none);
}

float LocalDataManager::read(LocalDataType dataType, float none) {
  return settings().getFloat(keyOf(dataType), none);
}

bool LocalDataManager::read(LocalDataType dataType, bool none) {
  return settings().getInt(keyOf(dataType), none) == 1;
}

// Missing or empty text gives the default silently; text that is no integer gives it too, but with
// an error line.
int64_t LocalDataManager::read(LocalDataType dataType, int64_t none) {
  const std::string text = settings().getText(keyOf(dataType));
  if (text.empty()) return none;
  const auto value = parseNumber<int64_t>(text);
  if (!value) engine::logError("保存的数据不是整数：" + text);
  return value.value_or(none);
}

std::string LocalDataManager::read(LocalDataType dataType, const std::string& none) {
  return isSecret(dataType) ? savedPassword().value_or(none)
                            : settings().getText(keyOf(dataType), none);
}

bool LocalDataManager::f_HasLocalData(LocalDataType dataType) {
  return isSecret(dataType) ? savedPassword().has_value() : settings().has(keyOf(dataType));
}

void LocalDataManager::f_DeleteLocalData(LocalDataType dataType) {
  isSecret(dataType) ? removePassword() : settings().remove(keyOf(dataType));
}

void LocalDataManager::f_DeleteAllLocalData() {
  // Has to come before removeAll: the password's key needs the saved user name, and the password
  // itself is not in the settings.
  f_DeleteLocalData(LocalDataType::String_Password);
  settings().removeAll();
}

void LocalDataManager::reportMissing() {
  engine::logError(
      "获取数据失败，试着利用方法'HasLocalData'去检查是否有该数据和利用方法'SetLocalData'"
      "去初始化数据!");
  engine::logError("或者利用方法‘SetLocalDataIfDataNotExist’一键判断数据是否存在并初始化!");
}
