#pragma once

// The ways in which a game session ends. All lead back to the login scenes.

/// The player goes to another server, or logs in anew, with the same account.
void change();

/// The player leaves the account. Builds with the game's own accounts can forget it on this device.
void logout(bool deleteLocalAccount);
/// The same, and the platform shows its login.
void logout1(bool deleteLocalAccount);
/// The server has sent the player away: the login scene tells him why.
void logoutFor(int status);
