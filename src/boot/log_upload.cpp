/*
 * Collects log lines in a buffer that the log callback fills and SaveLog empties with one HTTP
 * post. f_StartLog sets both up; until then SaveLog does nothing. The buffer is shared with the
 * callback, and a mutex guards it, because lines may come from several threads.
 */
#include "boot/log_upload.h"

#include <mutex>

#include "engine/app/app.h"
#include "framework/game/glo_data.h"
#include "framework/game/session.h"
#include "framework/util/message_box.h"

struct LogUpload::Lines {
  void add(int type, const std::string& line) {
    if (alsoToEngineLog) logLine(type == 0 ? LogKind::Info : LogKind::Error, line);
    const std::lock_guard lock(mutex);
    text += line + "\n";
    ++count;
  }
  int waiting() {
    const std::lock_guard lock(mutex);
    return count;
  }
  std::string take() {
    const std::lock_guard lock(mutex);
    count = 0;
    return std::exchange(text, {});
  }

  const bool alsoToEngineLog = gloData().m_bDebugLog;  // read here, on the main thread
  std::mutex mutex;
  std::string text;
  int count = 0;
};

LogUpload::~LogUpload() {
  if (lines_) MessageBox::f_RegLogCall({});
}

void LogUpload::f_StartLog() {
  if (gloData().glo_iAutoUpdateLog != 1) return;
  sentAt_ = App::get().clock().realTime();
  if (lines_) return;
  lines_ = std::make_shared<Lines>();
  // The callback holds its own share of the buffer, so a line that arrives late still has
  // somewhere to go.
  MessageBox::f_RegLogCall(
      [lines = lines_](int type, const std::string& line) { lines->add(type, line); });
}

void LogUpload::SaveLog() {
  if (!lines_) return;
  const int waiting = lines_->waiting();
  const int64_t player = session().m_iUserId;
  const double now = App::get().clock().realTime();
  // Above the limit the login decides, not the time: with a limit of 50, 51 lines go out at once
  // for a known player, and otherwise wait for one.
  const bool isMuch = waiting > gloData().glo_iMaxLogSize;
  const bool isDue =
      isMuch ? player > 0 : waiting > 0 && now - sentAt_ > gloData().glo_iAutoUpdateLogTime;
  if (!isDue) return;
  sentAt_ = now;
  App::get().http().post(
      gloData().glo_strSaveLog(),
      {{"iUserId", player > 0 ? std::to_string(player) : App::get().device().id()},
       {"strLog", lines_->take()}});
}
