// What nearly every file of the game includes of the layers below it, compiled once.
//
// Templates that a body in one of these headers uses are made anew in every file, used or not. So
// bodies that touch containers stand in the .cpp files.
#include "common.h"
#include "engine/app/app.h"
#include "engine/scene/world.h"
#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch.h"
#include "framework/engine.h"
#include "framework/events/time_event.h"
#include "framework/game/events.h"
#include "framework/game/session.h"
#include "framework/ui/ui_base.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/math.h"
#include "framework/util/message_box.h"
#include "net/conn/game_socket.h"
#include "tables/base/sc_pool.h"
#include "tables/base/table.h"
