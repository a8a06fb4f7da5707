#include "home/main_menu.h"

#include "engine/ui/sprite.h"

void MainMenu::f_CustomAwake() {
  f_GetObject<Texture>("TexBg")->path("UI/TextureRemove/MainMenu/Tex_MainMenuBg");
}
