#pragma once

#include <cstdint>
#include <string>

/// "14 Nov 22:17", of a server time, as people write it in the player's language.
std::string describeDate(int64_t millis);
