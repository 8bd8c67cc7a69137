#pragma once

class Building;

/// Whether the building may have another level. If not, the player is told what is too low.
bool checkUpgradeLevels(const Building& building);
