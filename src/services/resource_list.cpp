/*
 * Reads the asset list into a table that finds rows by id and by path, and works out which files
 * have to be fetched. What has been downloaded is remembered in the settings, one entry for each
 * path, holding the digest, size and time of the stored file. f_GetNeedUpdateFileList compares
 * these entries with the newest list; f_SaveDownLoadSucResource writes them and f_ForgetResource
 * removes them.
 */
#include "services/resource_list.h"

#include <stdexcept>

#include "engine/app/app.h"
#include "engine/service/files.h"
#include "framework/engine.h"
#include "framework/game/glo_data.h"

using namespace engine;

namespace {

constexpr std::string_view kLineEnd = "\r\n";
constexpr int kHeadings = 2;

// A prefix, or a path could be that of another setting.
std::string keyOf(const ResourceDT& row) {
  return "asset:" + row.strPath;
}

std::filesystem::path fileOf(const ResourceDT& row) {
  return ResourceTools::f_GetLocalMainPath() / std::string(row.strPath);
}

// The digest with the size and time of the file, which tell that nobody has touched it since.
std::string stateOf(const ResourceDT& row) {
  std::error_code error;
  const auto size = std::filesystem::file_size(fileOf(row), error);
  const auto time = std::filesystem::last_write_time(fileOf(row), error);
  // For instance "ab12 2048 99". A missing file gives an empty text, which isOutOfDate never takes
  // for a match.
  return error ? "" : formatted("{0} {1} {2}", row.Md5, size, time.time_since_epoch().count());
}

bool isOutOfDate(const ResourceDT& row, const ResourceSC& known) {
  const std::string stored = App::get().settings().getText(keyOf(row));
  // Without an entry, a package that brings assets is judged by its own list: the same digest
  // means that nothing has to be fetched. Otherwise the entry must equal the present state, so a
  // new digest in the list and a changed file both lead to a download.
  if (stored.empty() && gloData().glo_iPackType != 0) {
    const ResourceDT* packed = known.f_GetSC(row.strPath);
    return !packed || packed->Md5 != row.Md5;
  }
  return stored.empty() || stored != stateOf(row);
}

}  // namespace

void ResourceSC::loadKept(std::string_view list) {
  for (int i = 0; i < kHeadings; ++i) {
    const std::size_t end = list.find(kLineEnd);
    // A list with fewer than two line ends has no rows and loads nothing.
    if (end == list.npos) return;
    list.remove_prefix(end + kLineEnd.size());
  }
  loadRows(list, kLineEnd, ",");
}

void ResourceSC::SaveItem(std::unique_ptr<NBaseSCDT> DataDT) {
  const auto& row = static_cast<const ResourceDT&>(*DataDT);
  if (f_GetSC(row.strPath)) return;  // a package lists again what the last update has
  // Checked before the row enters an index, so a refused row leaves no pointer behind.
  if (row.iId < 1 || !files::isInside(row.strPath))
    throw std::runtime_error("资源路径无效 " + row.strPath);
  index_.add(row.iId, &row);  // who shares an id is found by the path alone
  // The key is only a view and the value a plain pointer. Both rely on the row staying in rows_,
  // which owns it; moving the unique_ptr there does not move the row itself.
  byPath_[row.strPath] = &row;
  rows_.push_back(std::move(DataDT));
}

const ResourceDT* ResourceSC::f_GetSC(std::string_view strPath) const {
  const auto found = byPath_.find(strPath);
  return found == byPath_.end() ? nullptr : found->second;
}

std::filesystem::path ResourceTools::f_GetLocalMainPath() {
  return App::get().options().dataFolder / gloData().glo_ProName;
}

std::filesystem::path ResourceTools::f_GetStreamingMainPath() {
  return std::filesystem::path(App::get().options().assetFolders.front()) / gloData().glo_ProName;
}

std::string ResourceTools::f_GetServerMainPath() {
  return gloData().glo_strCDNResource() + "Android";
}

std::vector<const ResourceDT*> ResourceTools::f_GetNeedUpdateFileList(const ResourceSC& newest,
                                                                      const ResourceSC& known) {
  // The pointers belong to the newest list, which has to outlive the result.
  std::vector<const ResourceDT*> needed;
  for (const ResourceDT* row : newest.f_GetAll())
    if (isOutOfDate(*row, known)) needed.push_back(row);
  return needed;
}

void ResourceTools::f_SaveDownLoadSucResource(const ResourceDT& row) {
  // Call it after the file has been written, because size and time are read from the disk.
  App::get().settings().set(keyOf(row), stateOf(row));
}

void ResourceTools::f_ForgetResource(const ResourceDT& row) {
  App::get().settings().remove(keyOf(row));
}
