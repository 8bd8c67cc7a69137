#pragma once

#include <string_view>

// What players type to log in to the game's own accounts. A refusal tells them why.

/// 4 to 20 letters and digits.
bool isUidValid(std::string_view userId);

/// The password box that is checked.
enum class PasswordField { Login = 0, Current = 1, New = 2 };
/// 6 to 20 letters and digits.
bool isPwdValid(std::string_view password, PasswordField field);
