#pragma once

class loginToCp;

/// Brings the model, whether new or filled, to what the login reply says of the player: the role, his cities and all
/// that he has there, marches, battles and enemies. False, and nothing changes, when the reply has no role or no city.
bool applySnapshot(const loginToCp& login);
/// Only the login that begins a game knows the lord's titles; pushes tell what becomes of them.
void syncTitles(const loginToCp& login);
/// The rest of the reply, which the game needs but not the prologue: queues, counters, props, heroes in training, the
/// mission and the tavern.
void syncNormal(const loginToCp& login);
