#pragma once

/// Asks for what the login doesn't bring: heroes, equipment, requests of friends and allies, and what was said and done
/// while the player was away. The session needs them at its beginning, and anew after each lost connection.
void reqLists();
