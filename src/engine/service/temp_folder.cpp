/*
 * Makes an empty folder under the system's temporary one, where mkdtemp fills the six X with a
 * free name, and ignores errors when deleting it.
 */
#include "engine/service/temp_folder.h"

#include <cstdlib>
#include <stdexcept>
#include <system_error>

namespace engine {

TempFolder::TempFolder() {
  std::string name = std::filesystem::temp_directory_path() / "three-kingdoms-XXXXXX";
  if (!mkdtemp(name.data())) throw std::runtime_error("无法建立临时文件夹");
  path_ = name;
}

TempFolder::~TempFolder() {
  std::error_code ignored;
  std::filesystem::remove_all(path_, ignored);
}

}  // namespace engine
