#pragma once

#include <string>

// What is kept of a password: enough to know it again, and not enough to learn it.

std::string sealPassword(const std::string& password);
bool isSealOf(const std::string& seal, const std::string& password);
