#pragma once

#include <optional>
#include <string>

#include "base/Host.h"

/// What the platform is told of the player's role. Nothing, and a log line, without one.
std::optional<Host::RoleTexts> getRoleTexts();

// These tell the platform nothing when there is no role.

/// The player is in the game.
void jntInGame();
/// The role was made just now.
void googleAwardsRoleSelected();
void jntRoleUpdate();
/// The player has left; the platform shows its login again.
void jntLogoutAndShowLoginUI();
/// Asks the platform to take the money for an order.
void jntSubmitPayment(const std::string& orderId, int goodsId, float price);

/// Fills in what the last button of the settings page says.
void jntSetLastButtonName(std::string& name);
