#pragma once

#include "engine/core/Geometry.h"

class Node;
class Soldier;

// Lines about a kind of soldiers on parchment, whose places are fractions of the plate.

/// How he attacks and defends, large; of scouts how they march.
void uiAddMainStrengths(Node* plate, const Soldier& soldier, Point place);
/// What he is good at, with the sign of those whom he stops.
void uiAddFeature(Node* plate, const Soldier& soldier, float x, float y);

/// So many of them the player needs to stop the riders; 0 where none come, or others stop them.
int countGuardsNeeded(const Soldier& soldier);
/// What pictures of the place are called where soldiers are drilled, or defences stand. While riders come one sees
/// them.
const char* getTrainingGround(bool isDefence);
/// The upper half of a window about a kind of soldiers: one of them in the field or on the wall, what he is good at,
/// and his description. In a tall window he is larger.
void uiAddSoldierHead(Node* panel, const Soldier& soldier);
