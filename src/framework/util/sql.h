// One connection to a local SQLite file.
#pragma once

#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

class SqlError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// The rows of a query, one after the other.
class SqlReader {
 public:
  bool Read();                         // goes to the next row; false behind the last one
  std::string text(int column) const;  // of the current row

 private:
  friend class ccSQL;
  SqlReader(sqlite3* connection, const std::string& query);
  std::shared_ptr<sqlite3_stmt> statement_;
  bool rowWaits_ = false;  // the first row was fetched when the query ran
};

// Errors of the database are raised as SqlError.
class ccSQL {
 public:
  // iType tells how the connection text is written: 1 = "data source=FILE", 0 = "URI=file:FILE".
  explicit ccSQL(const std::string& connectionString, int iType = 1);

  void ConnectDB();
  void CloseDB();
  SqlReader& CreateTable(const std::string& name, const std::vector<std::string>& col,
                         const std::vector<std::string>& colType);
  // Runs the statement. The reader stays good until the next query.
  SqlReader& ExecuteQuery(const std::string& sqlQuery);
  // The number in the first column of the last row, or 0.
  int ExecuteSelectNum(const std::string& sqlQuery);
  // How many rows the statement changed.
  int ExecuteSQL(const std::string& sqlQuery);

 private:
  std::string connectionText_;
  std::shared_ptr<sqlite3> connection_;
  std::unique_ptr<SqlReader> reader_;
};
