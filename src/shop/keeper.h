// Who sells in a shop.
#pragma once

#include "ui/ui_framwork.h"

// Puts a role model behind the counter of UI/Shop/Counter, before a landscape of his own.
void f_ShowKeeper(const UIFramwork& page, int model);
