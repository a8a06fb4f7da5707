// What every file of the game starts from: the engine's core and the words shared by all folders.
#pragma once

#include "engine/core/arg.h"
#include "engine/core/callback.h"
#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/format.h"
#include "engine/core/log.h"
#include "engine/core/tracked.h"
#include "engine/core/vec.h"

using namespace engine;

// The callback of events, timers, requests and pages: it takes one argument, or none.
//   ccCallback(this, &ShopPage::OnBought)
using ccCallback = Callback<const Arg&>;

// Stands for "none" or "all of it" wherever an id, a type or a length is expected.
inline constexpr int kNone = -99;
