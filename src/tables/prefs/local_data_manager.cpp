#include "tables/prefs/local_data_manager.h"

#include <array>

#include "engine/app/app.h"
#include "engine/core/log.h"
#include "framework/util/parse.h"

namespace {

constexpr std::array<std::string_view, 10> kNames{
    "Float_MusicVolumn", "Float_EffectVolumn", "String_UserName", "String_Password",
    "Int_BattleSpeed",   "String_ServerID",    "Bool_ShowLog",    "Long_LastLoginUserID",
    "FirstGuidance",     "String_ServerID2"};

std::string keyOf(LocalDataType dataType) {
  return "localdata" + std::string(kNames.at(static_cast<std::size_t>(dataType)));
}

bool isSecret(LocalDataType dataType) {
  return dataType == LocalDataType::String_Password;
}

engine::Settings& settings() {
  return engine::App::get().settings();
}
engine::Secrets& secrets() {
  return engine::App::get().secrets();
}

}  // namespace

void LocalDataManager::f_SetLocalData(LocalDataType dataType, int value) {
  settings().set(keyOf(dataType), value);
}

void LocalDataManager::f_SetLocalData(LocalDataType dataType, float value) {
  settings().set(keyOf(dataType), value);
}

void LocalDataManager::f_SetLocalData(LocalDataType dataType, bool value) {
  settings().set(keyOf(dataType), value ? 1 : 0);
}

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

int LocalDataManager::read(LocalDataType dataType, int none) {
  return settings().getInt(keyOf(dataType), none);
}

float LocalDataManager::read(LocalDataType dataType, float none) {
  return settings().getFloat(keyOf(dataType), none);
}

bool LocalDataManager::read(LocalDataType dataType, bool none) {
  return settings().getInt(keyOf(dataType), none) == 1;
}

int64_t LocalDataManager::read(LocalDataType dataType, int64_t none) {
  const std::string text = settings().getText(keyOf(dataType));
  if (text.empty()) return none;
  const auto value = parseNumber<int64_t>(text);
  if (!value) engine::logError("保存的数据不是整数：" + text);
  return value.value_or(none);
}

std::string LocalDataManager::read(LocalDataType dataType, const std::string& none) {
  const std::string key = keyOf(dataType);
  return isSecret(dataType) ? secrets().get(key).value_or(none) : settings().getText(key, none);
}

bool LocalDataManager::f_HasLocalData(LocalDataType dataType) {
  const std::string key = keyOf(dataType);
  return isSecret(dataType) ? secrets().get(key).has_value() : settings().has(key);
}

void LocalDataManager::f_DeleteLocalData(LocalDataType dataType) {
  const std::string key = keyOf(dataType);
  isSecret(dataType) ? secrets().remove(key) : settings().remove(key);
}

void LocalDataManager::f_DeleteAllLocalData() {
  settings().removeAll();
  f_DeleteLocalData(LocalDataType::String_Password);
}

void LocalDataManager::reportMissing() {
  engine::logError(
      "获取数据失败，试着利用方法'HasLocalData'去检查是否有该数据和利用方法'SetLocalData'"
      "去初始化数据!");
  engine::logError("或者利用方法‘SetLocalDataIfDataNotExist’一键判断数据是否存在并初始化!");
}
