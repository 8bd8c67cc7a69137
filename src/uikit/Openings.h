#pragma once

class Building;
class Node;

// Screens that open from several places.

/// The screen of a building; null when there is none.
Node* openBuilding(Building* building);
/// The stages, or the march through one that was interrupted.
void openCopies();
