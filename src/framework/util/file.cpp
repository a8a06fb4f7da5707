// Files by folder and name, over the engine's whole-file helpers.
#include "framework/util/file.h"

#include <filesystem>
#include <stdexcept>

#include "engine/app/app.h"
#include "engine/service/files.h"
#include "framework/util/zip_tools.h"

namespace files = engine::files;

namespace {

std::string lineFile(const std::string& path, const std::string& name) {
  return path + "//" + name;
}

}  // namespace

bool ccFile::f_ExistsFile(const std::string& strfile) {
  return std::filesystem::is_regular_file(strfile);
}

bool ccFile::f_CreateFile(const std::string& path, const std::string& name) {
  return f_ExistsFile(path + name) || files::write(path + name, {});
}

bool ccFile::f_SaveFileForByte(const std::string& strPath, const std::string& strFileName,
                               std::span<const uint8_t> bBuf) {
  return files::write(strPath + strFileName, bBuf);
}

std::vector<uint8_t> ccFile::f_ReadFileForByte(const std::string& strPath,
                                               const std::string& strFileName) {
  auto content = files::read(strPath + strFileName);
  if (!content) throw std::runtime_error("文件无法读取 " + strPath + strFileName);
  return *std::move(content);
}

bool ccFile::f_SaveFileForString(const std::string& path, const std::string& name,
                                 std::string_view info) {
  return files::append(lineFile(path, name), std::string(info) + "\n");
}

std::optional<std::vector<std::string>> ccFile::LoadFile(const std::string& path,
                                                         const std::string& name) {
  const auto text = files::readText(lineFile(path, name));
  if (!text) return std::nullopt;
  std::vector<std::string> lines;
  for (std::string_view rest = *text; !rest.empty();) {
    const std::size_t end = rest.find('\n');
    lines.emplace_back(rest.substr(0, end));
    if (lines.back().ends_with('\r')) lines.back().pop_back();
    rest.remove_prefix(end == std::string_view::npos ? rest.size() : end + 1);
  }
  return lines;
}

void ccFile::f_DeleteFile(const std::string& path, const std::string& name) {
  files::remove(lineFile(path, name));
}

std::string ccFile::f_ReadResData(const std::string& strFilePath) {
  for (const std::string& folder : engine::App::get().options().assetFolders)
    if (const auto packed = files::read(files::Path(folder) / (strFilePath + ".bytes")))
      return ZipTools::ccUnCompressText(*packed);
  throw std::runtime_error("资源不存在 " + strFilePath);
}
