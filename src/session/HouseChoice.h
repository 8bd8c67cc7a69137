#pragma once

// A lord of Ambrel looks like one without a house until the server has noted his last step of the prologue. This device
// remembers that he has chosen, until a login tells of that step.

/// The step itself.
inline constexpr int kHouseChosen = 14;

/// The lord who plays has chosen his house.
void keepHouseChoice();
bool isHouseChoiceKept();
/// Tells the server of it, where it doesn't know yet.
void reportHouseChoice();
