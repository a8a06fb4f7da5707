// Finds figures, icons and pictures by the ids and names of the game data, and loads the bundles
// that they come in.
#pragma once

#include <memory>
#include <set>
#include <string>
#include <string_view>

#include "engine/scene/node.h"
#include "framework/engine.h"
#include "services/resource_list.h"
#include "tables/game/png_atlas.h"

class ResourceManager {
 public:
  // --- Bundles: files with pictures, sounds, figures and templates ---
  const ResourceSC& m_ResourceSC() const { return *list_; }
  void m_ResourceSC(std::shared_ptr<const ResourceSC> list);
  // Makes all that a bundle holds known to the engine, by its names. False, with a line in the log,
  // when it cannot be read; just false when the list has no such path.
  bool f_Load(std::string_view strPath);

  // --- Figures, for an object of the caller; f_DestorySD gives them back ---
  // An unknown hero looks like the plain soldier.
  Handle<Node> f_CreateRole(int iResId);
  // None when there is no such effect.
  Handle<Node> f_CreateMagic(int iResId);
  void f_DestorySD(Handle<Node> model);
  bool f_PreloadRoleRes(int iResId);  // false when there is no such hero
  Handle<Node> f_CreateReddot(Node& parent);

  // --- Names for sprites and textures; empty = there is no such picture ---
  // One that is missing looks like that of 999999.
  std::string f_CreateIcon(const PngAtlasDT& atlas, int iIconId);
  std::string f_CreateSprite(const std::string& strName);
  std::string f_CreateResourceTexture2D(const std::string& strPath);

 private:
  bool knowsFigure(int resId);

  std::shared_ptr<const ResourceSC> list_ = std::make_shared<ResourceSC>();
  std::set<std::string, std::less<>> loaded_;
};

// That of the running application.
ResourceManager& resources();
