#pragma once

#include <climits>

#include "engine/core/Ref.h"

class Building;
class Email;
class Node;

// Screens that open from several places.

/// A full screen that slides up over the city or the map.
void openFromBelow(const char* screen, int tag = INT_MIN);
/// The player's alliance, or the way into one.
void openAlliance();
/// The screen of a building; null when there is none.
Node* openBuilding(Building* building);
/// A wonder's page or a village's card, wherever the player is.
void openPlace(int nodeId);
/// The same on the map, where he sees who sets out.
void visitPlace(int nodeId);
/// Of a battle. Then it is read.
void openReport(const Ref<Email>& report);
/// The player knows them and hasn't tried as often as he may today.
bool canEnterCopies();
/// The stages, or the march through one that was interrupted.
void openCopies();
/// The same in the place of the one that is open.
void goOnWithCopies(Node* open);
