// The asset list: which bundles the content server has, and which of them are out of date here.
#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "tables/base/table.h"

struct ResourceDT : NBaseSCDT {
  int iType = 0;
  int iPriority = 0;
  int iIsInResource = 0;
  RowText strPath;         // below the main paths; unique
  RowText Md5;             // of the file
  RowText m_aDenpendency;  // ids of the bundles that it needs, "3;7"

  FIELDS(iType, iPriority, iIsInResource, strPath, Md5, m_aDenpendency)
};

class ResourceSC : public TableOf<ResourceDT> {
 public:
  // Two lines of headings, then a row in each line.
  void loadKept(std::string_view list) override;
  // Of several rows with one path the first counts. Raises when it leads out of the assets' folder.
  void SaveItem(std::unique_ptr<NBaseSCDT> DataDT) override;

  using TableOf::f_GetSC;
  const ResourceDT* f_GetSC(std::string_view strPath) const;

 private:
  std::map<std::string_view, const ResourceDT*> byPath_;
};

class ResourceTools {
 public:
  // Where the client keeps its table file and its assets.
  static std::filesystem::path f_GetLocalMainPath();
  // Where the assets lie that came with the client. Only with a full package.
  static std::filesystem::path f_GetStreamingMainPath();
  static std::string f_GetServerMainPath();

  // What has to be fetched so that all of this list is there. The known one is that of the last
  // update, with what the package brings.
  static std::vector<const ResourceDT*> f_GetNeedUpdateFileList(const ResourceSC& newest,
                                                                const ResourceSC& known);
  // The stored copy of this file is the one of the row.
  static void f_SaveDownLoadSucResource(const ResourceDT& row);
  // The stored copy is of no use: the next start fetches it again.
  static void f_ForgetResource(const ResourceDT& row);
};
