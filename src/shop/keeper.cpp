/*
 * Dresses the counter for one model number: the role goes to RoleParent, and the landscape is the
 * texture ending in the same number, so 14031 needs Tex_Shop14031.
 */
#include "shop/keeper.h"

#include "engine/ui/sprite.h"
#include "services/resource_manager.h"
#include "ui/painters.h"

void f_ShowKeeper(const UIFramwork& page, int model) {
  const std::string scene = "UI/TextureRemove/Host/Tex_Shop" + std::to_string(model);
  UITool::f_CreateRole(page.f_GetObject("RoleParent"), HeroLook::ofModel(model));
  page.f_GetObject("Scene")->get<Texture>()->path(resources().f_CreateResourceTexture2D(scene));
}
