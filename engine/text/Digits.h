#pragma once

#include <string>
#include <string_view>

/// Large amounts can be read when groups of three digits stand a little apart. Only what is drawn has the gaps.
std::string groupDigits(std::string_view text);
/// Draws as it stands what isn't an amount, whatever digits it has: a name, a code, what somebody typed.
std::string keepDigits(std::string_view text);
/// Without the gaps and without what keeps digits together.
std::string plainDigits(std::string_view text);
