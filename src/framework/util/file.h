// Whole files by folder and name, and the packed texts that come with the program.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

// The operations on bytes put folder and name together as they stand, so the folder ends in "/";
// those on lines put "//" between them. What writes answers false, after a line in the log, when
// the disk has not taken it.
class ccFile {
 public:
  static bool f_ExistsFile(const std::string& strfile);
  // An empty file, with its folder, unless it is there already.
  static bool f_CreateFile(const std::string& path, const std::string& name);
  // Replaces the whole file; a stop half-way leaves the old one.
  static bool f_SaveFileForByte(const std::string& strPath, const std::string& strFileName,
                                std::span<const uint8_t> bBuf);
  // Raises std::runtime_error when the file is missing.
  static std::vector<uint8_t> f_ReadFileForByte(const std::string& strPath,
                                                const std::string& strFileName);

  static bool f_SaveFileForString(const std::string& path, const std::string& name,
                                  std::string_view info);  // adds a line
  // Its lines, or none when it cannot be read.
  static std::optional<std::vector<std::string>> LoadFile(const std::string& path,
                                                          const std::string& name);
  static void f_DeleteFile(const std::string& path, const std::string& name);

  // A text packed as ZipTools::ccUnCompressText reads it, from "<path>.bytes" in the assets.
  // Raises std::runtime_error when there is none.
  static std::string f_ReadResData(const std::string& strFilePath);
  static std::string f_ReadResDungeonData() { return f_ReadResData("DungeonData/state23"); }
};
