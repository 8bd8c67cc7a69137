#pragma once

#include <string_view>

#include "localdb/Texts.h"

inline constexpr int kShortestName = 4;
inline constexpr int kLongestName = 12;
/// The server's answer where another lord or alliance is called so.
inline constexpr int kNameTaken = 11009;
/// Why a name can't be taken; none when it can.
Text findNameFault(std::string_view name);
/// Names of lords and cities: 4 to 12 letters or digits, and no forbidden word. A refusal tells the player why.
bool isNameValid(std::string_view name);
/// The same for a name that somebody bears already, whatever its words.
bool isNameComplete(std::string_view name);
/// Messages: 1 to 300, where characters of other languages count twice. A refusal tells the player why.
bool isMessageValid(std::string_view text);
