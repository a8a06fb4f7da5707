// Reads puppets from the text files below assets/Figures and assets/Effects.
//
//   # 关羽: green robe, long beard, glaive.       a comment
//   use warrior            takes over all lines of the part warrior; later lines replace earlier
//   color robe 2f7d4f      shapes name their colours; robe-20 is darker, robe+20 lighter, robe/50
//                          half transparent, #ffffff a colour of its own
//   size 1.1               or 1.2,1.1: wider than high
//   outline 3              of the shapes that follow, instead of 2
//   bone head on chest 0,40               a joint, in the coordinates of the one that carries it
//   bone ray on root 0,0 copies 8 turn 45 late 0.1 spread 20,5
//   part beard on head 62 [when calm]     on a bone, in drawing order, in some moods only
//     fill COLOR x,y x,y x,y!             smooth outlined area; "!" makes a corner
//     oval COLOR x,y width,height [turn]
//     band COLOR width x,y x,y            brush stroke; 8-2 runs from thick to thin
//     spot, disc, line                    the same three without outline
//     ring COLOR x,y radius width         glow COLOR x,y radius         word COLOR height x,y TEXT
//     above                               what follows covers the outlines of what came before
//   without beard          drops a part
//   clip Skill_1 1.2       an animation and its seconds
//                          "round" behind them: made to be looped; "as Skill_2": begins as a copy
//     head turn 0:0 0.3:-10 1.2:0         bone, x y turn wide high size alpha, time:value
//     mood 0.2 fierce
//     event 0.5 OnPlaySound 1 magic_12    number and text may be missing
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/ui/puppet.h"

namespace engine {

// Finds the text that a "use" line names.
using PuppetParts = std::function<std::optional<std::string>(const std::string& name)>;

// Unsound lines are passed over, with an error line each that names the file and the line.
Puppet readPuppet(std::string_view name, std::string_view text, const PuppetParts& parts);

}  // namespace engine
