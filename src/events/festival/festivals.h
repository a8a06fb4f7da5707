// Whether there is a festival, for the way in.
#pragma once

bool f_IsOpenNewYearAct();
