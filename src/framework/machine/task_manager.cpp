// The runner of a task, and what its switches do.
#include "framework/machine/task_manager.h"

#include "framework/events/engine_root.h"

ccTaskManager& ccTaskManager::GetInstance() {
  return EngineRoot::component<ccTaskManager>();
}

int ccTaskManager::f_Add(Routine Proc, bool bAutoStart) {
  const int id = newId();
  auto task = std::make_shared<Task>();
  task->procedure = std::move(Proc);
  tasks_.emplace(id, task);
  if (bAutoStart) start(id, task);
  return id;
}

bool ccTaskManager::f_Start(int iTaskId) {
  const auto found = tasks_.find(iTaskId);
  if (found == tasks_.end()) return false;
  start(iTaskId, found->second);
  return true;
}

bool ccTaskManager::f_Pause(int iTaskId) {
  const auto found = tasks_.find(iTaskId);
  return found != tasks_.end() && (found->second->isPaused = true);
}

bool ccTaskManager::f_Stop(int iTaskId) {
  const auto found = tasks_.find(iTaskId);
  return found != tasks_.end() && (found->second->isStopped = true);
}

void ccTaskManager::f_Remove(int iTaskId) {
  f_Stop(iTaskId);
  tasks_.erase(iTaskId);
}

void ccTaskManager::f_PauseAll() {
  for (const auto& [id, task] : tasks_) task->isPaused = true;
}
void ccTaskManager::f_StopAll() {
  for (const auto& [id, task] : tasks_) task->isStopped = true;
}
void ccTaskManager::f_ResumeAll() {
  for (const auto& [id, task] : tasks_) start(id, task);
}

int ccTaskManager::newId() {
  constexpr int kLastId = 20000;
  int id = 0;
  do {
    id = nextId_;
    nextId_ = id < kLastId ? id + 1 : 1;
  } while (tasks_.contains(id));
  return id;
}

void ccTaskManager::start(int id, const std::shared_ptr<Task>& task) {
  if (!std::exchange(task->isPaused, false)) task->isStopped = false;
  if (!std::exchange(task->hasRunner, true)) run(runner(id, task));
}

Routine ccTaskManager::runner(int id, std::shared_ptr<Task> task) {
  co_await nextFrame();
  while (!task->isStopped) {
    Wait wait = nextFrame();
    if (!task->isPaused) {
      const bool isFine = guarded("task", [&] { wait = task->procedure.step(); });
      if (!isFine || task->procedure.done()) break;
    }
    co_await wait;
  }
  f_Remove(id);
}
