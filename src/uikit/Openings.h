#pragma once

class Building;
class Node;
class getMapInfo_NodeInfo;

// Screens that open from several places.

/// The screen of a building; null when there is none.
Node* openBuilding(Building* building);
/// The stages, or the march through one that was interrupted.
void openCopies();
/// The same in the place of the one that is open.
void goOnWithCopies(Node* open);
/// What a troop shall do on a node of the map, and which one goes there. All of it opens on the pop-up that tells of
/// the node, and closes with it as soon as the troop has set out. A player without a troop is offered to form one
/// first.
void openMilitary(const getMapInfo_NodeInfo& node, Node* popup);
