#pragma once

#include <climits>
#include <functional>
#include <vector>

#include "engine/core/Curve.h"
#include "engine/core/Geometry.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/town/Townsfolk.h"

class Brush;

/// Where people live between the player's buildings: their roads, houses, gardens and trees.
namespace settlement {

using Line = std::vector<Point>;
using ::soften;
/// Inside the closed line, and so far from its points.
bool isInside(const Line& border, Point at, float margin = 0);

/// To the nearest place on it.
float distance(const Line& line, Point from);

struct Street {
    Line line;
    float width;
};
/// From the edge of the nearest one.
float distance(const std::vector<Street>& streets, Point from);

/// Trees like to stand together; so much of the land is theirs.
bool isWood(Point at, float share);
/// The sun on the middle of the land; around it all falls into the blue.
void shine(Brush& brush, Point sun);

/// A road over a river, on an arch between two low walls; it goes this way there.
void bridge(Brush& brush, Point middle, Point way);

/// Where the player's buildings stand, and how large their pictures are.
struct Site {
    Point middle;
    float size;
};

/// What fills the ground between the roads and the buildings to come.
struct Thing {
    enum Kind {
        /// Below straw, as the first ones are.
        Hut,
        Cottage,
        /// Wall to wall with its neighbours, its front to the street.
        InRow,
        Bakery,
        /// Broad and tall trees of the home country.
        Oak,
        Poplar,
        Fir,
        Birch,
        Cherry,
        Tree,
        Pine,
        Bush,
        BareTree,
        SnowyPine,
        SnowyBush,
        DeadTree,
        Cactus,
        Thorns,
        Well,
        Hay,
        Stall,
        Cart,
        /// Where people work among trees, sheep or beds.
        Orchard,
        Fold,
        Flowers,
        Mill,
        Geese,
        /// Behind a house.
        Washing,
        Beds
    };
    Kind kind;
    Point foot;
    float size;
    /// A house whose long side looks to the right.
    bool isTurned = false;
    /// So many degrees a house in a row looks away from us.
    int turn = 0;
    /// How often the town has grown until it stands.
    int since = 0;
    /// How often it has grown when something else takes its place.
    int until = INT_MAX;
};
void paint(Brush& brush, const Thing& thing);
/// All of them, with so much haze before them.
void paintInHaze(Brush& brush, const std::vector<Thing>& things, float haze);
/// Houses of a size, wall to wall, whose fronts stand along a line.
std::vector<Thing> layRow(const Line& fronts, float size);
/// Where the sun stands low, houses and trees throw long shadows to the lower right, or so much shorter ones.
void throwShadows(Brush& brush, const std::vector<Thing>& things, float length = 1);

/// Somebody of the town at work.
void worker(Brush& brush, Point foot, townsfolk::Who who, townsfolk::Deed deed);

/// Those who look for free ground, where they neither hide a building nor are hidden by it.
class Settlers {
public:
    /// The function tells where there is ground for something of a size.
    Settlers(Dice& dice, const Rect& area, std::vector<Site> sites,
             std::function<bool(Point foot, float size)> isGround)
        : m_oDice(dice), m_oArea(area), m_vecSites(std::move(sites)), m_oIsGround(std::move(isGround)) {}

    /// False when there is no room for it.
    bool settle(const Thing& thing);
    /// Neighbours, who may stand wall to wall.
    void settleRow(std::vector<Thing> row);
    void scatter(Thing::Kind kind, int tries, float smallest, float largest);
    /// In rows along the streets, as near to them as there is room, and no farther than told.
    void line(const std::vector<Street>& streets, Thing::Kind kind, float size, float farthest);

    std::vector<Thing> things;

private:
    bool isFree(const Thing& thing) const;

    Dice& m_oDice;
    Rect m_oArea;
    std::vector<Site> m_vecSites;
    std::function<bool(Point, float)> m_oIsGround;
};

}  // namespace settlement
