// Chests that are filled by stars, by a stage or by points.
#pragma once

enum class EM_BoxType { Chapter, Tollgate, Task };
// What the player can do with one; Invalid = there is none.
enum class EM_BoxGetState { Lock, CanGet, AlreadyGet, Invalid };
