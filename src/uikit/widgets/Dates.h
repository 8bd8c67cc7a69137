#pragma once

#include <cstdint>
#include <string>

class Label;

/// "5 min ago" or "just now", of what was at a server time.
std::string describeAge(int64_t millis);

enum class DateSide : uint8_t { Left, Right, Below };
/// The date itself, small beside a text that tells how long ago it was.
void uiAddDate(const Label& age, int64_t millis, DateSide side);
