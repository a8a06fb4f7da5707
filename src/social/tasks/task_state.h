// How far a task is: daily ones, achievements, and those of events.
#pragma once

enum class EM_TaskState { Finish, Unfinished, AlreadyAward };  // Finish = its award can be taken
