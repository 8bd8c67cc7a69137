#pragma once

class Node;
class Troop;
struct MarchPlan;

/// All steps to a march lie on the pop-up that led to them, and close with it.
void closeWayToMarch(Node* step);
/// The same once a troop has set out: wherever he began, the player sees it leave for the region. Null when it is gone.
void showDeparture(Node* step, const Troop* troop, const MarchPlan& plan);
