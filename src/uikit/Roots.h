#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "base/Lifetime.h"
#include "engine/core/Geometry.h"
#include "engine/core/Ref.h"

class Layer;
class MenuItem;
class Node;
class Troop;

// From one root layer to another. The music ends; the new root begins its own. A root that isn't there doesn't open,
// which the player is told.

bool showInnerCity();
/// The region map shows this land.
bool showLand(int land);
/// The same, with the place in its middle.
bool showNode(int64_t nodeId);
/// The same with the rebels' camp that lies nearest to the player's city.
bool showRebels();
/// And with the nearest free place that the player's best troop can take; his own land where there is none.
bool showEasyGoal();
bool showOuterCity();
/// The map where the troop is, with the troop in its middle or the way that it marches. False for one on another map,
/// or gone.
bool showTroop(const Ref<Troop>& troop);
struct RegionSwitch {
    /// Not until the city has heard what the activities have for the player: it may want to show him one.
    inline static bool& sm_bIsReady = ofSession(false);
};
/// To the root layer with this tag. The button hears no second tap while the scene changes.
void goToRoot(int rootTag, MenuItem* button);

/// Back to the map or city that the player sees now, and to the page or window that he has open there, as things are by
/// then.
std::function<void()> getWayBack();
/// What goes on as soon as the next map or city is there.
std::function<void()>& nextStep();

/// Closes all screens that a node lies in, so that the map or city is seen.
void uncoverRoot(Node* inside);
/// The same for all pages and windows.
void uncoverRoot();

/// Closes the small windows and boxes that lie in front of a node.
void closeInFrontOf(const Node& node);

/// What the bars and buttons over a root layer cover, in the window.
std::vector<Rect> getCoveredAreas(const Node* root);
/// The largest part of the window that the bars and buttons over a root layer leave free; by itself of the one that
/// runs.
Rect getFreeArea(const Node* root = nullptr);
/// What lies over every map and city: the two bars, the layer of boxes and toasts, and the novice guide.
void addRootParts(Layer* root);
