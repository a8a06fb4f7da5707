// Festivals, for the home page.
#pragma once

bool f_IsOpenNewYearAct();  // any of them takes place
void f_QueryFestivals();    // has what waits there counted anew
