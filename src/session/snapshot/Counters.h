#pragma once

class loginToCp;

/// Reads the main city's queues, and the player's limited actions as they stand now.
void readCounters(const loginToCp& login);
