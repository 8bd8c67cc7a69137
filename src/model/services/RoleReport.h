#pragma once

#include <optional>

#include "base/Host.h"

/// What the platform is told of the player's role. Nothing, and a log line, without one.
std::optional<Host::RoleTexts> getRoleTexts();

/// Tells the platform that the player has left; it shows its login again.
void jntLogoutAndShowLoginUI();
