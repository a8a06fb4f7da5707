// What a player may call himself.
#pragma once

#include <optional>
#include <string>

// In the order in which they are looked for; both pages that ask for a name have a text for each.
enum class EM_NameFault { Empty, Blocked, BadCharacter, TooLong, TooShort };

// None when the name is good. Blocked words are masked in it.
std::optional<EM_NameFault> f_CheckRoleName(std::string& name);
