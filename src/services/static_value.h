// What the running client keeps in mind across pages and scenes. Account and server: session().
#pragma once

#include <map>
#include <memory>
#include <typeindex>

enum class EM_Scene { Login, GameMain, BattleMain };

struct StaticValue {
  bool m_isLoadResources = false;  // tables and assets are there, and the player's data can come
  bool isStartGame = false;        // the server has started the game: scenes may come
  bool m_isPlayMusic = true, m_isPlaySound = true;
  EM_Scene m_curScene = EM_Scene::Login;

  // The record that one page or scene leaves for the next: how the coming battle is fought, where
  // the player wants to be after it. Empty at first, and again for another account.
  //   staticValue().m_Param<BattleCommonConfig>().m_iTollgateId = 12;
  template <class Record>
  Record& m_Param() {
    std::shared_ptr<void>& record = params_[typeid(Record)];
    if (!record) record = std::make_shared<Record>();
    return *static_cast<Record*>(record.get());
  }
  void f_ReInit() { params_.clear(); }

 private:
  std::map<std::type_index, std::shared_ptr<void>> params_;
};

// That of the running application.
StaticValue& staticValue();
