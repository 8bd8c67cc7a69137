#pragma once

/// Makes the rooms that every session has from its login on: what the player owns, what he has done, and what waits for
/// him. They end with the session.
void createRooms();
