#pragma once

#include <optional>
#include <string>
#include <string_view>

// Keeps texts that nobody else may read. The key is made at first use and lies in a file that only this user can open.

/// The text, enciphered; empty when that isn't possible.
std::string protect(std::string_view text);
bool isProtected(std::string_view stored);
/// None when this device did not encipher it, or it was changed since.
std::optional<std::string> unprotect(std::string_view stored);
