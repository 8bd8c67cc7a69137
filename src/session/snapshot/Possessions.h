#pragma once

class loginToCp;

/// Reads what the player has besides his cities: props, the main line's mission, the dungeon's last copy, and the
/// heroes that the tavern offers.
void readPossessions(const loginToCp& login);
