// The head row of a line-up: UI/Team/Heads.
#pragma once

#include "engine/scene/node.h"

struct CardPoolDT;

// By EM_FormationPos. The last two are there only for the player's own line-up.
constexpr const char* kTeamHeads[] = {"BtnCardMain",    "BtnCardAssist1",  "BtnCardAssist2",
                                      "BtnCardAssist3", "BtnCardAssist4",  "BtnCardAssist5",
                                      "BtnCardPet",     "BtnCardReinforce"};

// UI/Team/Head: who stands there. Without anybody it says whether the place is free, or at which
// level of the player it will be.
void f_ShowHead(const Handle<Node>& head, const CardPoolDT* card, int opensAt);
