/*
 * Loads bundles on demand and hands their contents to the engine, then answers requests for
 * figures, icons and pictures with instances or drawable names. Each request first tries the
 * bundle whose name follows from the id or name, and then asks the engine whether it knows the
 * thing. Where something is missing, a role becomes the plain soldier and an icon the default one,
 * while others come back empty. Paths and dependencies come from the asset list, so that list must
 * be set before bundles can be found.
 */
#include "services/resource_manager.h"

#include "engine/app/app.h"
#include "engine/draw/canvas.h"
#include "engine/service/bundle.h"
#include "engine/service/files.h"
#include "engine/ui/figure.h"
#include "engine/ui/puppets.h"
#include "framework/game/glo_data.h"
#include "framework/res/instances.h"
#include "framework/util/math.h"
#include "framework/util/message_box.h"
#include "tables/base/sc_pool.h"

namespace {

constexpr int kPlainSoldier = 14011;
constexpr int kDefaultAtlas = 6;
constexpr int kDefaultIcon = 999999;
constexpr std::string_view kFigureMark = "SD";  // begins the names of figures and their bundles

std::string figureBundle(int resId) {
  return formatted("SD{0}_bytes", resId);
}

std::string pictureBundle(std::string_view name) {
  return formatted("{0}_png.bytes", name);
}

std::shared_ptr<Bundle> readBundle(const std::string& path) {
  // The data folder goes first, so a downloaded file wins over the one in the package. The result
  // is null when neither place has the file.
  auto file = files::read(ResourceTools::f_GetLocalMainPath() / path);
  if (!file && gloData().glo_iPackType != 0)
    file = files::read(ResourceTools::f_GetStreamingMainPath() / path);
  return file ? Bundle::read(*file) : nullptr;
}

void makeKnown(const BundleAsset& asset) {
  const std::string text(asset.content.begin(), asset.content.end());
  App& app = App::get();
  switch (asset.kind) {
    case AssetKind::Picture:
      app.canvas().addPicture(asset.name, asset.content);
      break;
    case AssetKind::Sound:
      app.sound().add(asset.name, asset.content);
      break;
    case AssetKind::Figure:
      // Figures are known by their number alone: "SD14011" becomes "14011", which is the name that
      // knowsFigure and instanceOf ask for.
      Puppets::get().addFigure(
          asset.name.substr(asset.name.starts_with(kFigureMark) ? kFigureMark.size() : 0), text);
      break;
    case AssetKind::Template:
      app.templates().add(asset.name, text);
      break;
    case AssetKind::Text:
    case AssetKind::Data:
      break;
  }
}

// A picture, or a name that the engine can draw.
bool canBeDrawn(std::string_view sprite) {
  return App::get().canvas().pictureSize(sprite) != Vec2{};
}

Handle<Node> instanceOf(int resId) {
  ccResourceManager& models = ccResourceManager::GetInstance();
  const std::string name = figureBundle(resId);
  // The first request for an id builds a model and registers it; this and later requests get
  // instances of that model.
  if (!models.f_CheckIsHave(name)) {
    const Handle<Node> model = models.node().addChild(name);
    model->add<Figure>().figure(std::to_string(resId));
    models.f_RegResource(name, model);
  }
  const Handle<Node> made = models.f_Instantiate(name);
  // An instance may have been used before, so place, speed and animation are set back.
  made->resetPlace();
  made->get<Figure>()->speed(1);
  made->get<Figure>()->play("", false);  // nobody goes on from where he was left, such as fallen
  return made;
}

}  // namespace

ResourceManager& resources() {
  return App::get().single<ResourceManager>();
}

void ResourceManager::m_ResourceSC(std::shared_ptr<const ResourceSC> list) {
  list_ = std::move(list);
  // The new list may have other versions of the same paths, so each bundle is read again when it
  // is next asked for.
  loaded_.clear();
}

bool ResourceManager::f_Load(std::string_view strPath) {
  const ResourceDT* row = list_->f_GetSC(strPath);
  if (!row) return false;
  if (loaded_.contains(strPath)) return true;
  const std::shared_ptr<Bundle> bundle = readBundle(row->strPath);
  if (!bundle) {
    MessageBox::ASSERT("加载本地资源失败 {0}", row->strPath);
    ResourceTools::f_ForgetResource(*row);
    return false;
  }
  // Noted before the dependencies are loaded, so two bundles that need each other do not call
  // f_Load without end. A bundle that could not be read is not noted, and the next request tries
  // it again.
  loaded_.insert(row->strPath);
  for (const int id : ccMath::f_String2ArrayInt(row->m_aDenpendency, ";"))
    if (const ResourceDT* needed = list_->f_GetSC(id)) f_Load(needed->strPath);
  // The needed bundles have had their turn by now. One of them failing does not make this one
  // fail.
  for (const BundleAsset& asset : bundle->assets()) makeKnown(asset);
  return true;
}

bool ResourceManager::knowsFigure(int resId) {
  // The result is ignored on purpose of the next line: what counts is whether the engine knows the
  // figure, wherever it came from.
  f_Load(figureBundle(resId));
  return Figure::known(std::to_string(resId));
}

Handle<Node> ResourceManager::f_CreateRole(int iResId) {
  return instanceOf(f_PreloadRoleRes(iResId) ? iResId : kPlainSoldier);
}

Handle<Node> ResourceManager::f_CreateMagic(int iResId) {
  if (knowsFigure(iResId)) return instanceOf(iResId);
  MessageBox::ASSERT("无此资源。{0}", figureBundle(iResId));
  return nullptr;
}

bool ResourceManager::f_PreloadRoleRes(int iResId) {
  if (knowsFigure(iResId)) return true;
  MessageBox::DEBUG("无此资源。{0} 显示 {1}", figureBundle(iResId), kPlainSoldier);
  return false;
}

void ResourceManager::f_DestorySD(Handle<Node> model) {
  ccResourceManager::GetInstance().f_UnInstantiate(model);
}

Handle<Node> ResourceManager::f_CreateReddot(Node& parent) {
  return parent.world().create("UI/UIPrefab/Reddot", parent);
}

std::string ResourceManager::f_CreateIcon(const PngAtlasDT& atlas, int iIconId) {
  // Tried in turn: the icon by its number, the atlas name as a picture of its own, and then icon
  // 999999 of atlas 6. An unknown icon 55 of atlas 3 thus calls this method once more with the
  // default pair.
  const std::string icon = std::to_string(iIconId);
  if (f_Load(pictureBundle(atlas.szFileName)) && App::get().canvas().hasPicture(icon)) return icon;
  if (canBeDrawn(atlas.szFileName)) return atlas.szFileName;
  MessageBox::DEBUG("无此图标资源。{0} 显示{1}", pictureBundle(atlas.szFileName), kDefaultIcon);
  const PngAtlasDT* standIn = tables().m_PngAtlasSC.f_GetSC(kDefaultAtlas);
  // Ends the recursion: when the default icon itself is missing, the answer is empty.
  const bool isStandIn = standIn == &atlas && iIconId == kDefaultIcon;
  return standIn && !isStandIn ? f_CreateIcon(*standIn, kDefaultIcon) : "";
}

std::string ResourceManager::f_CreateSprite(const std::string& strName) {
  f_Load(pictureBundle(strName));
  if (canBeDrawn(strName)) return strName;
  MessageBox::ASSERT("无此资源。{0}", pictureBundle(strName));
  return "";
}

std::string ResourceManager::f_CreateResourceTexture2D(const std::string& strPath) {
  if (App::get().canvas().hasPicture(strPath)) return strPath;
  // Keeps what follows the last slash: "UI/Bg_Main" gives "Bg_Main". Without a slash, rfind
  // returns npos, and adding 1 wraps to 0, which keeps the whole text.
  std::string name = strPath.substr(strPath.rfind('/') + 1);
  std::string bundle = name;
  for (char& c : bundle) c = static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
  // The bundle is sought in lower case, "bg_main_png.bytes", but the picture in it by the name as
  // it was given.
  if (f_Load(pictureBundle(bundle)) && App::get().canvas().hasPicture(name)) return name;
  if (canBeDrawn(strPath)) return strPath;
  MessageBox::ASSERT("无此资源{0}", strPath);
  return "";
}
