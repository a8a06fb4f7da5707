// Every page of the game: its name, where its template lies, and below which object of the scene it
// is put.
#pragma once

namespace UIProfabPool {

// The objects that the scenes have for pages.
inline constexpr const char* strLoginSceneUIRoot = "LoginMain";
inline constexpr const char* strGameMainSceneUIRoot = "GameMain";
inline constexpr const char* strBattleSceneUIRoot = "BattleMain";
inline constexpr const char* strCommonUIRoot = "CommonUI";  // pages of all scenes, above the others

void f_Init();  // once, before the first page is opened

}  // namespace UIProfabPool
