#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/actions/Action.h"
#include "engine/core/Callback.h"
#include "engine/core/Color.h"
#include "engine/core/Geometry.h"
#include "model/world/Coord.h"

class Animation;
class Node;
class Sprite;

/// A march over a map, from cell to cell.
struct MarchWay {
    std::vector<Point> path;
    int speed = 0;
    /// When it set out, by the server's clock.
    int64_t millisBegin = 0;
    /// Where a cell lies on the map, for the factor of the layout.
    std::function<Point(Point coord, float factor)> toPosition = getPosiFromCoord;
    /// As it is seen where it doesn't lead straight from cell to cell.
    std::vector<Point> bends = {};
};

/// The figure and the flag as they go from one cell to the other. Rows count downwards.
Ref<Animation> getAnimHero(Point from, Point to);
Ref<Animation> getAnimFlag(Point from, Point to);

/// By the server's clock.
int64_t getArrival(const MarchWay& way);
/// Tells the player who rides where, and when he is there.
void tellOfMarch(const std::string& who, const std::string& goal, const MarchWay& way);
/// Draws the part of the way that still lies ahead.
void addRouteSegments(Node& map, const MarchWay& way);
/// The same with a cross at its end. Null when the march has arrived.
Ref<Node> createRoute(const MarchWay& way);
/// An arrow that hops above a place; it has room for its hops. Null without its picture.
Ref<Node> createPointer();

/// How somebody looks on his way from one cell to the other.
using Stride = std::function<Ref<Animation>(Point from, Point to)>;
/// Takes a sprite along the way, always to where the march is by the server's clock. Null when it has arrived.
Ref<Action> getActions(const MarchWay& way, const Stride& look = getAnimHero);
/// The same for the flag, which only turns.
Ref<Action> getActions_(const MarchWay& way);
/// Takes somebody along who walks so many cells behind it, and looks to the right by himself. He isn't seen before he
/// has left the gate.
Ref<Action> walkBehind(const MarchWay& way, float cells);
/// Gives a figure its look, and sends it on its way. It goes when it has arrived; false when it already has.
bool sendMarch(Sprite& figure, const MarchWay& way, const Stride& look, const Callback<Node*>& arrived = {});
/// The same for somebody who stands for all, with a flag.
bool sendMarch(Sprite& figure, const MarchWay& way, Color flag, const Callback<Node*>& arrived = {});
/// A figure that can't be touched. Null when the march has arrived.
Ref<Sprite> createMarch(const MarchWay& way, Color flag, const Callback<Node*>& arrived = {});
/// The fight where a march has ended, for ever.
Ref<Sprite> createBattle();
