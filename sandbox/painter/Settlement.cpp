/*
 * Paints what stands in a settlement and finds places for it. soften() turns a few points into a
 * dense line, which isInside() and the distance to streets rely on, since they measure to points
 * and not to the pieces between. Settlers tests each candidate against the sites, against what
 * already stands and against the caller's ground, so things settled earlier keep later ones away.
 * paint() draws one thing in a square of its own, and throwShadows() lays the shadows of many
 * together. Larger y lies lower in the picture and nearer to the viewer.
 */
#include "sandbox/painter/Settlement.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Foliage.h"
#include "sandbox/painter/Masonry.h"
#include "sandbox/painter/Plants.h"
#include "sandbox/painter/Props.h"

using namespace ink;

namespace settlement {

namespace {

// The dice come from paint(), seeded by the place, so a garden keeps its crops whenever it is
// painted again.
void garden(Brush& brush, Dice& dice) {
    constexpr uint32_t kCrops[] = {0x7fb04a, 0xd9c04e, 0x5f9440, 0xcf6f4c};
    brush.polygon({{50, 98}, {6, 76}, {50, 54}, {94, 76}}).fill(0x8a6540).line(kWood.middle, 2.5f);
    for (int row = 0; row < 5; ++row) {
        const float back = 5 + static_cast<float>(row) * 8.5f;
        // Rows start along the lower left edge of the field and run parallel to its upper left
        // one: the first begins at 15, 77.5, the last at 49, 94.5.
        const Point from{50 - 40 + back, 76 + back / 2 - 1};
        const uint32_t crop = dice.pick(kCrops);
        for (int plant = 0; plant < 6; ++plant) {
            brush.circle(from + Point{6.5f, -3.25f} * static_cast<float>(plant), 3.4f).fill(crop).line(0x2f4a1e, 0.8f);
        }
    }
}

void well(Brush& brush) {
    using namespace masonry;
    // The wall ends at 84 - 16 = 68, which is where the water lies. The roof comes last, as it
    // covers the upper ends of the posts.
    tower(brush, {50, 84}, 20, 16, kStone);
    brush.ellipse({50, 68}, 14, 7).fill(kWater.dark);
    for (const float x : {32.0f, 68.0f}) brush.path({{x, 70}, {x, 34}}).line(kWood.dark, 4);
    cone(brush, {50, 40}, 27, 20, kThatch);
}

void haystack(Brush& brush) {
    brush.ellipse({62, 88}, 46, 12).fillOut(0x1b2140, 0x1b2140, 0.6f, 0);
    brush.curve({{14, 86}, {22, 52}, {46, 24}, {56, 24}, {78, 52}, {86, 86}, {50, 95}})
        .fillAlong({20, 40}, 0xf0d48c, {84, 80}, 0x80603c)
        .line(0x543a22, 1.6f, 0.8f);
    brush
        .gather([&] {
            // Straws fan out from the top: the one for x = -32 starts at 45.5, passes 24.4 and
            // ends at 18.
            for (const float x : steps(-32, 34, 7.5f))
                brush.bend({{50 + 0.14f * x, 27}, {50 + 0.8f * x, 58}, {50 + x, 90}});
        })
        .line(0x7c5c34, 1.4f, 0.5f);
    brush.path({{50, 28}, {50, 12}}).line(0x54381f, 3);
}

/// Whether something of this size can stand there without hiding the foot of a building or being hidden by it.
bool isClearOf(const Site& site, Point foot, float size) {
    // Beyond this distance to the side the two cannot cover each other, whatever their depth.
    // Returning there also keeps the division below away from a reach of zero.
    const float reach = site.size * 0.47f + size * 0.42f;
    const float aside = std::abs(foot.x - site.middle.x);
    if (aside >= reach) return true;
    // Falls from 1 straight before the site to 0 at the edge of reach, so less distance in front
    // is asked for towards the sides.
    const float share = 1 - aside / reach;
    const float inFront = foot.y - (site.middle.y + site.size * 0.25f);
    // For a site of 100 and a thing of 20 on its middle line, the foot must lie over 5 above the
    // site's middle or over 72 below it.
    return inFront < -(site.size * 0.3f) || inFront > (site.size * 0.24f + size * 0.85f) * share + 6;
}

}  // namespace

// Draws a cubic curve through all the given points, with 12 pieces between neighbours: 5 points
// become 49. It needs at least one point, and a single one comes back unchanged.
Line soften(const Line& points) {
    constexpr int kPieces = 12;
    const auto last = static_cast<int>(points.size()) - 1;
    // Past either end the outermost point is repeated, so the first and last piece need no case of
    // their own.
    const auto at = [&](int i) { return points[static_cast<size_t>(std::clamp(i, 0, last))]; };
    Line line;
    for (int i = 0; i < last; ++i) {
        // The two inner control points lie a sixth of the way between the neighbours on either
        // side, which makes adjoining pieces meet in the same direction.
        const Point leave = at(i) + (at(i + 1) - at(i - 1)) / 6;
        const Point arrive = at(i + 1) - (at(i + 2) - at(i)) / 6;
        for (int piece = 0; piece < kPieces; ++piece) {
            const float t = static_cast<float>(piece) / kPieces;
            const float s = 1 - t;
            line.push_back(at(i) * (s * s * s) + leave * (3 * s * s * t) + arrive * (3 * s * t * t) +
                           at(i + 1) * (t * t * t));
        }
    }
    // Each piece stops short of its end, where t would be 1, because the next one begins there;
    // the very last point has to be added by hand.
    line.push_back(at(last));
    return line;
}

// Counts how often a ray to the right crosses the border; an odd number means inside. The border
// must repeat its first point at the end, or the closing edge is missed. In a square from 0 to 10
// the point 5, 5 crosses just the right edge and so lies inside.
bool isInside(const Line& border, Point at, float margin) {
    bool inside = false;
    for (size_t i = 0; i + 1 < border.size(); ++i) {
        const Point a = border[i];
        const Point b = border[i + 1];
        // The margin is measured to the border's points, not to its edges, so it holds only as
        // well as they are dense.
        if (margin > 0 && (a - at).length() < margin) return false;
        // Level edges fail the first test, which keeps the division from meeting a zero height.
        if ((a.y > at.y) != (b.y > at.y) && at.x < (b.x - a.x) * (at.y - a.y) / (b.y - a.y) + a.x) inside = !inside;
    }
    return inside;
}

// Gives the distance to the nearest piece of the line, or 1e6 if there are fewer than two points.
float distance(const Line& line, Point from) {
    float nearest = 1e6f;
    for (size_t i = 0; i + 1 < line.size(); ++i) {
        const Point way = line[i + 1] - line[i];
        const Point to = from - line[i];
        // The share says how far along the piece the nearest place lies, held between its ends.
        // The 0.01 avoids dividing zero by zero where two points coincide.
        const float share =
            std::clamp((to.x * way.x + to.y * way.y) / (way.x * way.x + way.y * way.y + 0.01f), 0.0f, 1.0f);
        nearest = std::min(nearest, (to - way * share).length());
    }
    return nearest;
}

// Measures to the edge of the nearest street, so the result is negative on the street itself and
// 1e6 without streets. Beside a street 7 wide, a point 10 to the side counts as 6.5 away, one 10
// below as 12.5.
float distance(const std::vector<Street>& streets, Point from) {
    float shortest = 1e6f;
    for (const Street& street : streets) {
        float square = 1e12f;
        for (const Point& at : street.line) {
            // Depth looks half as long.
            const Point way{at.x - from.x, (at.y - from.y) * 1.6f};
            square = std::min(square, way.x * way.x + way.y * way.y);
        }
        // Squares were enough to find the nearest point; the root is taken once for each street.
        shortest = std::min(shortest, std::sqrt(square) - street.width / 2);
    }
    return shortest;
}

// Three slow waves add up to between -3 and 3. A share of 0.5 asks for a sum above 0, a share of 1
// for one above -2, so share is a threshold and not an exact part of the area.
bool isWood(Point at, float share) {
    const float waves = std::sin(at.x * 0.023f + 1) + std::sin(at.y * 0.037f + 2) + std::sin((at.x + at.y) * 0.011f);
    return waves > 2 - 4 * share;
}

void shine(Brush& brush, Point sun) {
    brush.sunlit([&] {
        // A golden evening: the middle of the land lies in the sun, the rest in a blue shade.
        brush.ellipse(sun, 1200, 900).fillOut(0x586074, 0x2a3468, 0.06f, 0.86f);
        brush.ellipse(sun - Point{60, 40}, 400, 270).fillOut(0xf4cc94, 0xc8a880, 0.34f, 0);
        // Between clouds the sun falls in broad beams.
        brush.soft(46, [&] {
            for (const auto& [x, wide] : {std::pair{-330.0f, 70.0f}, {-130.0f, 130.0f}, {120.0f, 50.0f}}) {
                // Both ends shift by the same x, so the beams fall with one slant, 590 to the
                // right over 920 down, and widen to 1.8 times on the way.
                const Point from = sun + Point{x - 330, -520};
                const Point to = sun + Point{x + 260, 400};
                brush.polygon({from, from + Point{wide, 0}, to + Point{wide * 1.8f, 0}, to})
                    .fillDown(0xffe4b0, 0xf4cc94, 0.24f);
            }
        });
    });
}

// way should have a length of 1, so that the ends lie 37 from the middle. Parts are painted from
// far to near, each covering what lies behind it.
void bridge(Brush& brush, Point middle, Point way) {
    if (!brush.reaches({middle.x - 60, middle.y - 50, 120, 110})) return;
    constexpr float kHalf = 37;
    // Along it from -1 to 1, aside from -1 at the far wall to 1 at the near one.
    const auto at = [&](float along, float aside, float up) {
        // The roadway arches 9 up in the middle and comes down to 0 at the ends; the far edge lies
        // 13 higher in the picture, the near one 13 lower.
        return middle + way * (kHalf * along) + Point{0, 13 * aside - 9 * (1 - along * along) - up};
    };
    // Goes out along one edge and back along the other, which makes one closed outline. The limit
    // of 1.01 lets the steps reach 1 in spite of rounding.
    const auto strip = [&](float aside, float up, float otherAside, float otherUp) {
        Line line;
        for (const float along : steps(-1, 1.01f, 0.125f)) line.push_back(at(along, aside, up));
        for (const float along : steps(-1, 1.01f, 0.125f)) line.push_back(at(-along, otherAside, otherUp));
        return line;
    };
    brush.soft(4, [&] { brush.polygon(strip(0.4f, -8, 1.2f, -26)).fill(0x10243c, 0.6f); });
    const auto wall = [&](float aside) {
        brush.polygon(strip(aside, 6, aside, -1)).fillAlong(at(-1, 0, 0), 0xd8c8a8, at(1, 0, 0), 0x7c7078);
        brush
            .gather([&] {
                for (const float along : steps(-0.9f, 1, 0.2f)) brush.path({at(along, aside, 5), at(along, aside, -1)});
            })
            .line(0x4c4040, 0.7f, 0.6f);
        brush.polygon(strip(aside, 8.4f, aside, 5.6f)).fill(0xf0e0c0).line(0x54464a, 0.8f);
    };
    // The far wall has to come before the roadway, and the near one after the arch at the very
    // end.
    wall(-1);
    brush.polygon(strip(-1, 0, 1, 0)).fillAlong(at(-1, 0, 0), 0xd8bc90, at(1, 0, 0), 0xa48c74);
    brush
        .gather([&] {
            for (const float along : steps(-0.96f, 1, 0.08f)) brush.path({at(along, -1, 0), at(along, 1, 0)});
            for (const float aside : {-0.6f, -0.2f, 0.2f, 0.6f}) brush.path(strip(aside, 0, aside, 0));
        })
        .line(0x6c5848, 0.7f, 0.4f);
    // The near side stands in the water, with an arch.
    brush.polygon(strip(1, 0, 1, -15)).fillDown(0xb4a490, 0x685c64).line(0x443a40, 0.9f);
    // Sits 22 below the middle: 13 for the near side, less the 9 of the rise, plus 18 down.
    const Point arch = at(0, 1, -18);
    brush
        .curve({arch + Point{-17, 7}, arch + Point{-17, 7}, arch + Point{-13, -5}, arch + Point{0, -11},
                arch + Point{13, -5}, arch + Point{17, 7}, arch + Point{17, 7}})
        .fillDown(0x0e1c2c, 0x2a6078)
        .line(0xd8c8a8, 1.6f);
    wall(1);
}

// The thing gets a square of its own size, drawn in units of a hundredth, with its foot 95 down: a
// size of 40 at 100, 200 fills 80 to 120 across and 162 to 202 down.
void paint(Brush& brush, const Thing& thing) {
    constexpr Ink kLoads[] = {kGold, kEmerald, kWood, kRuby};
    constexpr Ink kCloths[] = {kRuby, kSapphire, kAmber, kEmerald};
    const Rect place{thing.foot.x - thing.size / 2, thing.foot.y - thing.size * 0.95f, thing.size, thing.size};
    // Shadows fall a little beyond it.
    if (!brush.reaches({place.x - 20, place.y, place.width + 40, place.height + 20})) return;
    // Shape and colours follow from the place alone, so a thing looks the same in each painting,
    // and moving it changes its looks.
    const auto number = static_cast<int>(thing.foot.x) * 7 + static_cast<int>(thing.foot.y);
    // The way through a signed 64-bit number keeps a negative product defined, which a direct cast
    // to unsigned would not.
    Dice dice(static_cast<unsigned>(static_cast<int64_t>(thing.foot.x * thing.foot.y * 971)));
    brush.within(place, [&] {
        switch (thing.kind) {
            case Thing::Cottage:
                return building::cottage(brush, static_cast<int>(100 * dice.share()), thing.isTurned);
            case Thing::Bakery:
                return building::cottage(brush, 0, false);
            case Thing::Garden:
                return garden(brush, dice);
            case Thing::Oak:
                return foliage::broad(brush, number);
            case Thing::Poplar:
                return foliage::slender(brush, number);
            case Thing::Tree:
                return plant::tree(brush);
            case Thing::Pine:
                return plant::pine(brush);
            case Thing::Bush:
                return foliage::bush(brush, number);
            case Thing::BareTree:
                return plant::bareTree(brush);
            case Thing::SnowyPine:
                return plant::snowyPine(brush);
            case Thing::SnowyBush:
                return plant::snowyBush(brush);
            case Thing::DeadTree:
                return plant::deadTree(brush);
            case Thing::Cactus:
                return plant::cactus(brush);
            case Thing::Thorns:
                return plant::thorns(brush);
            case Thing::Well:
                return well(brush);
            case Thing::Hay:
                return haystack(brush);
            case Thing::Stall:
                return building::stall(brush, {50, 92}, dice.pick(kCloths), kAmber);
            case Thing::Orchard:
                return building::appleGarden(brush);
            case Thing::Fold:
                return building::sheepfold(brush);
            case Thing::Flowers:
                return building::flowerGarden(brush);
            case Thing::Mill:
                return building::waterMill(brush);
            case Thing::Geese:
                return building::geese(brush);
            case Thing::Children:
                return building::children(brush);
            case Thing::Cart:
                // The cart is painted in a frame three times as large; its 54, 98 there comes to
                // 52, 94 in the thing's own square.
                return brush.within({-110, -200, 300, 300}, [&] { prop::cart(brush, {54, 98}, dice.pick(kLoads)); });
        }
    });
}

// length counts in sizes of the thing. With length 1, the long shadow of a house of 30 ends 36 to
// the right of its foot and about 8 below.
void throwShadows(Brush& brush, const std::vector<Thing>& things, float length) {
    const auto lay = [&](float far, float opacity) {
        brush
            .gather([&] {
                for (const Thing& thing : things) {
                    // This and the house test below go by the order of Thing::Kind: a kind put in
                    // before Pine gets a shadow, one before Bakery that of a house.
                    if (thing.kind > Thing::Pine && thing.kind != Thing::Mill) continue;
                    const auto at = [&](float x, float y) { return thing.foot + Point{x, y} * thing.size; };
                    if (!brush.reaches(
                            {thing.foot.x - thing.size, thing.foot.y - thing.size, thing.size * 3, thing.size * 2}))
                        continue;
                    if (thing.kind <= Thing::Bakery) {
                        brush.polygon({at(-0.35f, -0.2f), at(0.1f, -0.42f), at(0.45f + far, -0.2f + far * 0.3f),
                                       at(0.5f + far, 0.02f + far * 0.34f), at(0.06f + far * 0.4f, 0.1f + far * 0.3f)});
                    } else {
                        brush.polygon({at(-0.06f, -0.04f), at(0.3f, -0.18f), at(0.4f + far, -0.16f + far * 0.35f),
                                       at(0.52f + far, 0.02f + far * 0.35f), at(0.36f + far, 0.12f + far * 0.35f),
                                       at(0.14f, 0.08f)});
                    }
                }
            })
            .fill(0x182446, opacity);
    };
    // A long faint layer and a short stronger one overlap, so shadows are darkest near the foot
    // and thin out.
    lay(0.7f * length, 0.3f);
    lay(0.36f * length, 0.36f);
}

// Asks the caller's ground last, once the sites and neighbours have let the place pass.
bool Settlers::isFree(const Thing& thing) const {
    const auto isClear = [&](const Site& site) { return isClearOf(site, thing.foot, thing.size); };
    if (!std::all_of(m_vecSites.begin(), m_vecSites.end(), isClear)) return false;
    for (const Thing& other : things) {
        const Point way{other.foot.x - thing.foot.x, (other.foot.y - thing.foot.y) * 1.5f};
        // Houses stand close together.
        const bool areHouses = other.kind <= Thing::Bakery && thing.kind <= Thing::Bakery;
        // Two houses of 30 need 20.4 between their feet, a house and a tree of 30 need 25.8; depth
        // counts 1.5 times, so less is enough one behind the other.
        const float least = (other.size + thing.size) * (areHouses ? 0.34f : 0.43f);
        if (way.x * way.x + way.y * way.y < least * least) return false;
    }
    return m_oIsGround(thing.foot, thing.size);
}

bool Settlers::settle(const Thing& thing) {
    if (!isFree(thing)) return false;
    things.push_back(thing);
    return true;
}

// Everything is tested before anything is added, so members of the row are held against what stood
// there before, but not against each other. That lets a row stand closer than settle() would
// allow.
void Settlers::settleRow(std::vector<Thing> row) {
    std::erase_if(row, [this](const Thing& thing) { return !isFree(thing); });
    things.insert(things.end(), row.begin(), row.end());
}

// tries counts attempts, not results: a place that isn't free is given up without another throw.
void Settlers::scatter(Thing::Kind kind, int tries, float smallest, float largest) {
    for (int i = 0; i < tries; ++i) {
        const Point foot{m_oDice.between(m_oArea.x, m_oArea.right()), m_oDice.between(m_oArea.y, m_oArea.top())};
        const float size = m_oDice.between(smallest, largest);
        settle({kind, foot, size, m_oDice.share() < 0.5f});
    }
}

void Settlers::line(const std::vector<Street>& streets, Thing::Kind kind, float size, float farthest) {
    constexpr float kStep = 6;
    // Goes round all the streets at one distance before moving 6 further out, so the places next
    // to the streets fill first and later rounds take the gaps.
    for (float away = 0; away < farthest; away += kStep) {
        for (const Street& street : streets) {
            for (size_t i = 1; i < street.line.size(); ++i) {
                const Point along = street.line[i] - street.line[i - 1];
                // Depth looks shorter.
                const Point aside = Point{-along.y, along.x * 0.62f} / along.length();
                for (const float side : {-1.0f, 1.0f}) {
                    // At a width of 10 and a size of 30, the first middle lies 16.4 from the
                    // centre of an upright street. Neighbouring points must differ, as aside is
                    // divided by their distance.
                    const Point middle = street.line[i] + aside * (side * (street.width / 2 + size * 0.38f + away));
                    // The foot lies below the middle by 0.35 of the size. Things turn where the
                    // street climbs to the right.
                    settle({kind, middle + Point{0, size * 0.35f}, size, along.x * along.y < 0});
                }
            }
        }
    }
}

}  // namespace settlement
