/*
 * Tells which assets must be fetched, by comparing each row's digest with the one in the settings
 * under its path. f_SaveDownLoadSucResource writes that entry after a download and isOutOfDate
 * reads it. The table keeps an index by path beside its rows.
 */
#include "boot/update/resource_list.h"

#include <stdexcept>

#include "engine/app/app.h"
#include "engine/service/files.h"
#include "framework/game/glo_data.h"

using namespace engine;

namespace {

constexpr std::string_view kLineEnd = "\r\n";
constexpr int kHeadings = 2;

bool isOutOfDate(const ResourceDT& row, const ResourceSC& known) {
  const std::string stored = App::get().settings().getText(row.strPath);
  // With nothing stored in a packed client, the package's row decides and no local file is looked
  // for.
  if (stored.empty() && gloData().glo_iPackType != 0) {
    const ResourceDT* packed = known.f_GetSC(row.strPath);
    return !packed || packed->Md5 != row.Md5;
  }
  return stored != row.Md5 ||
         !std::filesystem::exists(ResourceTools::f_GetLocalMainPath() / std::string(row.strPath));
}

}  // namespace

void ResourceSC::loadKept(std::string_view list) {
  for (int i = 0; i < kHeadings; ++i) {
    const std::size_t end = list.find(kLineEnd);
    // A list with fewer than two line ends has no rows to load.
    if (end == list.npos) return;
    list.remove_prefix(end + kLineEnd.size());
  }
  loadRows(list, kLineEnd, ",");
}

void ResourceSC::SaveItem(std::unique_ptr<NBaseSCDT> DataDT) {
  const auto& row = static_cast<const ResourceDT&>(*DataDT);
  // Checked before the table takes the row, so a bad id, a refused path or a duplicate leaves both
  // table and index unchanged.
  if (row.iId < 1 || !files::isInside(row.strPath) || f_GetSC(row.strPath))
    throw std::runtime_error("资源路径无效 " + row.strPath);
  TableOf::SaveItem(std::move(DataDT));
  // Moving the pointer leaves the row where it was. The index entry is good only while the table
  // keeps that row.
  byPath_[row.strPath] = &row;
}

const ResourceDT* ResourceSC::f_GetSC(std::string_view strPath) const {
  const auto found = byPath_.find(strPath);
  return found == byPath_.end() ? nullptr : found->second;
}

std::filesystem::path ResourceTools::f_GetLocalMainPath() {
  return App::get().options().dataFolder / gloData().glo_ProName;
}

std::filesystem::path ResourceTools::f_GetStreamingMainPath() {
  // Needs at least one asset folder, since front() of an empty list is undefined.
  return std::filesystem::path(App::get().options().assetFolders.front()) / gloData().glo_ProName;
}

std::string ResourceTools::f_GetServerMainPath() {
  return gloData().glo_strCDNResource() + "Android";
}

std::vector<const ResourceDT*> ResourceTools::f_GetNeedUpdateFileList(const ResourceSC& newest,
                                                                      const ResourceSC& known) {
  std::vector<const ResourceDT*> needed;
  for (const ResourceDT* row : newest.f_GetAll())
    if (isOutOfDate(*row, known)) needed.push_back(row);
  return needed;
}

void ResourceTools::f_SaveDownLoadSucResource(const ResourceDT& row) {
  App::get().settings().set(row.strPath, row.Md5);
}
