// Statements over the SQLite library.
#include "framework/util/sql.h"

#include <sqlite3.h>

#include "framework/engine.h"
#include "framework/util/math.h"

namespace {

constexpr std::string_view kSource = "data source=";
constexpr std::string_view kUri = "URI=";

[[noreturn]] void fail(sqlite3* connection) {
  // The message belongs to the latest failed call on this connection, so it has to be fetched
  // before another call replaces it.
  throw SqlError(sqlite3_errmsg(connection));
}

}  // namespace

SqlReader::SqlReader(sqlite3* connection, const std::string& query) {
  sqlite3_stmt* statement = nullptr;
  // Only the first statement of the text is compiled; whatever follows it is ignored.
  if (sqlite3_prepare_v2(connection, query.c_str(), -1, &statement, nullptr) != SQLITE_OK)
    fail(connection);
  statement_.reset(statement, &sqlite3_finalize);
  // Stepping at once makes statements such as INSERT take effect even if nobody calls Read. A row
  // fetched here is held back for the first Read.
  rowWaits_ = Read();
}

bool SqlReader::Read() {
  if (std::exchange(rowWaits_, false)) return true;
  if (!statement_) return false;
  const int result = sqlite3_step(statement_.get());
  if (result == SQLITE_ROW) return true;
  if (result != SQLITE_DONE) fail(sqlite3_db_handle(statement_.get()));
  // Stepping a finished statement again would restart it. Without the statement, later calls just
  // return false.
  statement_.reset();
  return false;
}

std::string SqlReader::text(int column) const {
  const auto* text = sqlite3_column_text(statement_.get(), column);
  // An SQL NULL comes as a null pointer and is read as an empty text.
  return text ? reinterpret_cast<const char*>(text) : std::string();
}

ccSQL::ccSQL(const std::string& connectionString, int iType) {
  // Any other iType leaves the text empty, and ConnectDB then raises an error.
  if (iType == 1) connectionText_ = std::string(kSource) + connectionString;
  if (iType == 0) connectionText_ = std::string(kUri) + "file:" + connectionString;
}

void ccSQL::ConnectDB() {
  logInfo(connectionText_);
  if (connectionText_.empty()) throw SqlError("没有数据库");
  const bool isUri = connectionText_.starts_with(kUri);
  // "data source=a.db" opens "a.db". Of "URI=file:a.db" the part "file:a.db" remains, which SQLite
  // understands only with the URI flag.
  const std::string file = connectionText_.substr(isUri ? kUri.size() : kSource.size());
  const int flags = SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE | (isUri ? SQLITE_OPEN_URI : 0);
  sqlite3* connection = nullptr;
  const int result = sqlite3_open_v2(file.c_str(), &connection, flags, nullptr);
  // A failed open usually still yields a handle that must be closed, so it gets its owner before
  // the check. The previous connection is replaced only on success.
  const std::shared_ptr<sqlite3> opened(connection, &sqlite3_close_v2);
  if (result != SQLITE_OK) fail(connection);
  connection_ = opened;
}

void ccSQL::CloseDB() {
  // The reader goes first because sqlite3_close_v2 keeps the connection alive while a statement is
  // unfinished.
  reader_.reset();
  connection_.reset();
}

SqlReader& ccSQL::CreateTable(const std::string& name, const std::vector<std::string>& col,
                              const std::vector<std::string>& colType) {
  if (col.size() != colType.size()) throw SqlError("columns.Length != colType.Length");
  std::string query = "CREATE TABLE " + name + " (";
  for (std::size_t i = 0; i < col.size(); ++i)
    query += (i > 0 ? ", " : "") + col[i] + " " + colType[i];
  return ExecuteQuery(query + ")");
}

SqlReader& ccSQL::ExecuteQuery(const std::string& sqlQuery) {
  if (!connection_) throw SqlError("数据库没有连接");
  // The new query runs before the old reader is destroyed, so a query that fails leaves the old
  // one in place.
  reader_.reset(new SqlReader(connection_.get(), sqlQuery));
  return *reader_;
}

int ccSQL::ExecuteSelectNum(const std::string& sqlQuery) {
  int number = 0;
  for (SqlReader& rows = ExecuteQuery(sqlQuery); rows.Read();)
    number = FrameworkMath::atoi(rows.text(0));
  return number;
}

int ccSQL::ExecuteSQL(const std::string& sqlQuery) {
  // The counter runs over the life of the connection, hence the difference. A SELECT gives 0.
  // Without a connection ExecuteQuery raises the error.
  const int before = connection_ ? sqlite3_total_changes(connection_.get()) : 0;
  for (SqlReader& rows = ExecuteQuery(sqlQuery); rows.Read();) {
  }
  return sqlite3_total_changes(connection_.get()) - before;
}
