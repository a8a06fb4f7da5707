// Step-wise procedures on the main thread that can be paused, resumed and stopped by an id.
#pragma once

#include <map>
#include <memory>

#include "framework/events/dispatcher_mono.h"

//   Routine load() { ...; co_await nextFrame(); ... }
//   ccTaskManager::GetInstance().f_Add(load());
class ccTaskManager : public FLEventDispatcherMono {
 public:
  static ccTaskManager& GetInstance();

  int m_iTaskNum() const { return static_cast<int>(tasks_.size()); }
  int f_Add(Routine Proc, bool bAutoStart = true);  // gives the task's id
  // These answer false when there is no such task. A start also ends a pause.
  bool f_Start(int iTaskId);
  bool f_Pause(int iTaskId);
  bool f_Stop(int iTaskId);  // it goes before its next step, unless it is started again
  void f_Remove(int iTaskId);
  void f_PauseAll();
  void f_StopAll();
  void f_ResumeAll();

 private:
  struct Task {
    Routine procedure;
    bool isPaused = false;
    bool isStopped = false;
    bool hasRunner = false;
  };

  int newId();
  void start(int id, const std::shared_ptr<Task>& task);
  Routine runner(int id, std::shared_ptr<Task> task);

  std::map<int, std::shared_ptr<Task>> tasks_;
  int nextId_ = 1000;
};
