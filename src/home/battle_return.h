// Leads a player who comes back from a fight on to where he wants to be.
#pragma once

class ccUIBase;

// False when nothing is left to be done.
bool f_Battle2MenuProcess(ccUIBase& home);
