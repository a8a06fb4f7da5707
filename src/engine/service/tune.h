// Music and sounds written as text in numbered notation, and played by a few simple instruments.
//
//   key d4                  what 1 sounds like
//   beat 0.5                seconds
//   loops                   what still sounds at the end goes on at the start
//   loud 1.4                beside others, for great moments; by itself each sound is equally loud
//   zither 0.8   1 2 3 5 | 6 - 5 3_ 2_ | 1+5 - - 0
//   flute 0.5    0 0 0 0 | 1' - - -
//
// A line names an instrument (zither, flute, bell, drum, wind) and how loud it is; its next line
// goes on where this one ended. ' and , after a note are octaves up and down, _ halves it, "-"
// makes it a beat longer ("-_" half a beat), 0 is silence, + joins notes to a chord.
#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace engine {

// The whole tune as a WAV file. Words that mean nothing cost a warning line.
std::vector<uint8_t> playTune(std::string_view text);

}  // namespace engine
