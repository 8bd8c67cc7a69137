#pragma once

// What the server says to a login, beside the usual statuses.

inline constexpr int kTokenInvalid = 27000;
inline constexpr int kWelcomeBack = 27100;
