#pragma once

class Building;

// What a higher town hall has brought waits as a building site until the player lets his builders begin. The server
// knows nothing of it: after the next login it is built.

void addSite(const Building& building);
bool isSite(const Building& building);
void removeSite(const Building& building);

/// The one that is built next, by the guide and the mission's banner. Null without any.
const Building* getNextSite();
/// The player needs this one before the others.
void preferSite(const Building& building);
