#pragma once

class World;

// Each subject of the world registers the messages that it answers.

/// The way into the game, new accounts, and what keeps a session going.
void addLogin(World& world);
