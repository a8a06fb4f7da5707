// The bar that shows how far the next VIP level is.
#pragma once

#include "engine/ui/slider.h"
#include "framework/engine.h"

// "UI/Common/Progress"; at the top it is full.
void f_ShowVipExp(Slider& bar);
