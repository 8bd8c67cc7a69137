/*
 * Paints what belongs to a settlement and decides where it may stand. A Thing has a kind, a foot
 * and a size, and paint() turns it into a picture in a square above that foot. layRow() makes
 * houses along a front, and Settlers keeps those Things that find room among the sites, the
 * earlier Things and the ground. Whoever settles first keeps the place, so large or important
 * things should come first. Shadows and haze work on a finished list, in its order; the list is
 * not sorted here.
 */
#include "sandbox/painter/town/Settlement.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/outdoors/Foliage.h"
#include "sandbox/painter/outdoors/Plants.h"

using namespace ink;

namespace settlement {

namespace {

void well(Brush& brush) {
    using diorama::Place;
    diorama::Diorama art;
    art.round({0, 0, 0}, 19, {0, 0, 15}, 18, diorama::kWall);
    // The wall is a solid drum, so the water is a thin disc on top of it. With a radius of 14
    // against 18 it leaves a rim of stone.
    art.round({0, 0, 15}, 14, {0, 0, 15.3f}, 14, diorama::kRiver);
    for (const float x : {-17.0f, 17.0f}) art.round({x, 0, 12}, 1.8f, {x, 0, 46}, 1.8f, diorama::kTimber);
    art.round({-17, 0, 42}, 1.2f, {17, 0, 42}, 1.2f, diorama::kTimber);
    art.round({0, 0, 44}, 27, {0, 0, 64}, 0.5f, diorama::kStraw);
    art.paint(brush, {50, 84});
}

void haystack(Brush& brush) {
    brush.ellipse({62, 88}, 46, 12).fillOut(0x1b2140, 0x1b2140, 0.6f, 0);
    brush.curve({{14, 86}, {22, 52}, {46, 24}, {56, 24}, {78, 52}, {86, 86}, {50, 95}})
        .fillAlong({20, 40}, 0xf0d48c, {84, 80}, 0x80603c)
        .line(0x543a22, 1.6f, 0.8f);
    brush
        .gather([&] {
            // A straw starts at 0.14 of its x near the tip and ends at the full x on the ground,
            // so the lines fan out with the stack's shape.
            for (const float x : steps(-32, 34, 7.5f))
                brush.bend({{50 + 0.14f * x, 27}, {50 + 0.8f * x, 58}, {50 + x, 90}});
        })
        .line(0x7c5c34, 1.4f, 0.5f);
    brush.path({{50, 28}, {50, 12}}).line(0x54381f, 3);
}

/// Whether something of this size can stand there without hiding the foot of a building or being hidden by it.
bool isClearOf(const Site& site, Point foot, float size) {
    // Within this distance sideways the two can overlap on the canvas. A site of 100 and a thing
    // of 20 give 47 + 8.4 = 55.4.
    const float reach = site.size * 0.47f + size * 0.42f;
    const float aside = std::abs(foot.x - site.middle.x);
    if (aside >= reach) return true;
    const float share = 1 - aside / reach;
    const float inFront = foot.y - (site.middle.y + site.size * 0.25f);
    // Clear means well behind the site's foot line or far enough before it. For the same site with
    // its middle at {0, 0}, that line is at 25: straight below, a foot must be lower than 25 + 41
    // + 6 = 72, but 27.7 to the side the share is 0.5 and 51.5 will do. Behind, it has to be above
    // -5.
    return inFront < -(site.size * 0.3f) || inFront > (site.size * 0.24f + size * 0.85f) * share + 6;
}

}  // namespace

// Counts how often a ray to the right of the point crosses the border; an odd number means inside.
// No closing edge is added, so the border must end with its first point. A border of fewer than
// two points holds nothing.
bool isInside(const Line& border, Point at, float margin) {
    bool inside = false;
    for (size_t i = 0; i + 1 < border.size(); ++i) {
        const Point a = border[i];
        const Point b = border[i + 1];
        // The margin is measured to the corners, not to the edges between them, so it holds along
        // the whole border just where its points lie close together.
        if (margin > 0 && (a - at).length() < margin) return false;
        // Comparing both ends with the same > counts a corner on the ray once and skips level
        // edges, which would otherwise divide by zero.
        if ((a.y > at.y) != (b.y > at.y) && at.x < (b.x - a.x) * (at.y - a.y) / (b.y - a.y) + a.x) inside = !inside;
    }
    return inside;
}

float distance(const Line& line, Point from) {
    // A line with fewer than two points has no stretch to measure, and the result is then 1e6,
    // farther than anything.
    float square = 1e12f;
    for (size_t i = 0; i + 1 < line.size(); ++i) {
        const Point way = line[i + 1] - line[i];
        const Point to = from - line[i];
        // The share is where the nearest point lies on the stretch, held between its ends. From
        // {0, 0} to {10, 0}, a point at {13, 4} gets 1, and so a distance of 5 from the end. The
        // 0.01 avoids dividing by zero when two points coincide.
        const float share =
            std::clamp((to.x * way.x + to.y * way.y) / (way.x * way.x + way.y * way.y + 0.01f), 0.0f, 1.0f);
        const Point aside = to - way * share;
        square = std::min(square, aside.x * aside.x + aside.y * aside.y);
    }
    return std::sqrt(square);
}

// Measures to the points of a street, not to the stretches between them, so sparse points make the
// distance too long in between. The result is from the street's edge and is negative on the street
// itself. Without streets it is 1e6.
float distance(const std::vector<Street>& streets, Point from) {
    float shortest = 1e6f;
    for (const Street& street : streets) {
        float square = 1e12f;
        for (const Point& at : street.line) {
            // Depth looks half as long.
            const Point way{at.x - from.x, (at.y - from.y) * 1.6f};
            // With a point 10 straight below and a width of 12, the distance is 16 - 6 = 10; 10 to
            // the side gives 4.
            square = std::min(square, way.x * way.x + way.y * way.y);
        }
        shortest = std::min(shortest, std::sqrt(square) - street.width / 2);
    }
    return shortest;
}

bool isWood(Point at, float share) {
    // Three sine waves make patches without any stored map or dice, so a point gets the same
    // answer each time. Their sum stays between -3 and 3.
    const float waves = std::sin(at.x * 0.023f + 1) + std::sin(at.y * 0.037f + 2) + std::sin((at.x + at.y) * 0.011f);
    // A share of 0 asks for more than 2, 0.5 for more than 0 and 1 for more than -2. The share is
    // a tendency, not an exact part of the land: even at 0 some spots are wooded, and at 1 some
    // are not.
    return waves > 2 - 4 * share;
}

void shine(Brush& brush, Point sun) {
    brush.sunlit([&] {
        // A clear morning: what lies far from the middle of the land falls into a blue shade.
        brush.ellipse(sun, 1200, 900).fillOut(0x707888, 0x34487c, 0.04f, 0.42f);
        // The warm glow lies up and to the left of the given point and fades to nothing at its
        // edge, so it has no visible border over the shade.
        brush.ellipse(sun - Point{60, 40}, 420, 290).fillOut(0xfff8ec, 0xd8d4cc, 0.24f, 0);
    });
}

void bridge(Brush& brush, Point middle, Point way) {
    if (!brush.reaches({middle.x - 70, middle.y - 70, 140, 140})) return;
    using diorama::Kind;
    using diorama::Place;
    constexpr diorama::Matter kStones{{0xf4e8d0, 0xc8b8a8, 0x645868}, Kind::Stones};
    constexpr diorama::Matter kPaving{{0xdcc49c, 0xb09878, 0x5c4c48}, Kind::Stones};
    constexpr float kHalf = 46;
    constexpr float kArch = 0.56f;
    constexpr float kStep = 0.125f;
    // The land is seen from a height: what leads towards us looks shorter than it is.
    constexpr float kSlope = 0.53f;
    // The direction is given as it looks on the canvas, and dividing by the slope turns it back
    // into ground. A bridge that leads straight towards us is thus 46 / 0.53 = 86.8 long to either
    // side, and looks like 46. The direction must not be zero, as the next lines divide by the
    // length.
    const Place along = Place{way.x, way.y / kSlope, 0} * kHalf;
    const float length = std::sqrt(along * along);
    // A quarter turn of the direction, brought to a length of 1, so that multiplying by 12 gives
    // the edge of the deck.
    const Place across = Place{-along.near, along.x, 0} * (1 / length);
    const float turn = std::atan2(along.near, along.x) * 180 / std::numbers::pi_v<float>;
    // It rises towards its middle, and has an arch there.
    const auto deckAt = [](float share) { return 2 + 11 * (1 - share * share); };
    // The opening is 9 high in the middle and closes at a share of 0.56. Beyond that the value
    // under the root would be negative, so it is held at 0 and the wall reaches the ground.
    const auto archAt = [](float share) { return 9 * std::sqrt(std::max(1 - share * share / (kArch * kArch), 0.0f)); };
    diorama::Diorama art;
    // The range ends half a step early so that rounding can't add a seventeenth piece beyond the
    // far end.
    for (const float share : steps(-1, 1 - kStep / 2, kStep)) {
        const float next = share + kStep;
        const float middling = share + kStep / 2;
        const Place from = along * share + Place{0, 0, deckAt(share)};
        const Place to = along * next + Place{0, 0, deckAt(next)};
        art.board(from, to, across * 12, 2, kPaving);
        // The wall starts at the arch and ends 5 above the deck as a parapet. Near the middle that
        // leaves about 13 + 5 - 9 = 9 of stone.
        const float foot = archAt(middling);
        // Pieces are 2 percent longer than their step, so they overlap and no cracks show where
        // they meet.
        const Size wall{1.02f * kStep * length, 2.4f};
        for (const float side : {-12.0f, 12.0f})
            art.block(along * middling + across * side + Place{0, 0, foot},
                      {wall.width, wall.height, deckAt(middling) + 5 - foot}, kStones, turn);
    }
    // Four pillars close the parapets, one at either end of both sides.
    for (const float share : {-1.0f, 1.0f})
        for (const float side : {-12.0f, 12.0f}) art.block(along * share + across * side, {5, 5, 11}, kStones, turn);
    art.paint(brush, middle);
}

void paint(Brush& brush, const Thing& thing) {
    constexpr Ink kLoads[] = {kGold, kEmerald, kWood, kRuby};
    constexpr Ink kCloths[] = {kRuby, kSapphire, kAmber, kEmerald};
    constexpr int kBelowStraw[] = {2, 4, 8, 10};
    // The foot is in the middle of the square, 0.95 of the way down, which leaves a little room
    // below it.
    const Rect place{thing.foot.x - thing.size / 2, thing.foot.y - thing.size * 0.95f, thing.size, thing.size};
    // Shadows fall a little beyond it.
    if (!brush.reaches({place.x - 20, place.y, place.width + 40, place.height + 20})) return;
    // The looks come from the position, so a thing is the same in each painting without storing
    // anything. A foot at {24, 62} gives 24 * 7 + 62 = 230. Moving a thing may change how it
    // looks.
    const auto number = static_cast<int>(thing.foot.x) * 7 + static_cast<int>(thing.foot.y);
    // The product can be too big for 32 bits, and casting such a float to unsigned directly is
    // undefined. Going through 64 bits makes it wrap instead.
    Dice dice(static_cast<unsigned>(static_cast<int64_t>(thing.foot.x * thing.foot.y * 971)));
    brush.within(place, [&] {
        switch (thing.kind) {
            case Thing::Hut:
                return building::cottage(brush, dice.pick(kBelowStraw), thing.isTurned);
            case Thing::Cottage:
                return building::cottage(brush, static_cast<int>(100 * dice.share()), thing.isTurned);
            case Thing::InRow:
                return building::houseInRow(brush, number, thing.turn);
            case Thing::Bakery:
                return building::cottage(brush, 0, false);
            case Thing::Oak:
                return foliage::broad(brush, number);
            case Thing::Poplar:
                return foliage::slender(brush, number);
            case Thing::Fir:
                return foliage::fir(brush);
            case Thing::Birch:
                return foliage::birch(brush);
            case Thing::Cherry:
                return foliage::cherry(brush);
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
                // The stall is drawn small for its canvas, so it gets a box 2.8 times as big. The
                // box is shifted to keep the foot in place: 2.8 * 50 - 90 = 50 and 2.8 * 92 - 166
                // = 91.6.
                return brush.within({-90, -166, 280, 280}, [&] {
                    building::stall(brush, {50, 92}, dice.pick(kCloths), kAmber);
                });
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
            case Thing::Washing:
                return building::washing(brush);
            case Thing::Beds:
                return building::kitchenGarden(brush);
            case Thing::Cart:
                // As with the stall, but 3 times as big: the foot at {54, 98} comes to {52, 94}.
                return brush.within({-110, -200, 300, 300}, [&] { prop::cart(brush, {54, 98}, dice.pick(kLoads)); });
        }
    });
}

// Things are painted in the order given, so the caller has to sort them from back to front, as
// building::hamlet() does.
void paintInHaze(Brush& brush, const std::vector<Thing>& things, float haze) {
    brush.lit([&] { std::ranges::for_each(things, [&](const Thing& thing) { paint(brush, thing); }); },
              [&] { brush.box(brush.all()).fill(0xc2c3a6, haze); });
}

std::vector<Thing> layRow(const Line& fronts, float size) {
    /// Of a house's size: how broad it is, and how far its front is from its foot.
    constexpr float kBroad = 0.56f;
    constexpr float kFront = 0.085f;
    /// Depth looks shorter.
    constexpr float kSlope = 0.53f;
    /// Models are shared by houses that look nearly the same way.
    constexpr int kTurnStep = 8;
    std::vector<Thing> row;
    // The way already gone is carried over from one stretch to the next, so the houses keep their
    // spacing around a bend instead of starting anew at its corner.
    float way = 0;
    for (size_t i = 1; i < fronts.size(); ++i) {
        const Point from = fronts[i - 1];
        const Point along = fronts[i] - from;
        // Length and turn are taken on the ground, with the depth stretched back, so houses on a
        // slanting front are spaced like those on a level one.
        const float length = std::hypot(along.x, along.y / kSlope);
        const float turn = std::atan2(along.y / kSlope, along.x) * 180 / std::numbers::pi_v<float>;
        // A size of 35 puts a house every 19.6. On a front of 48 they stand at 0, 19.6 and 39.2,
        // and the next stretch begins with 58.8 - 48 = 10.8. The size must be above zero, or this
        // never ends.
        for (; way < length; way += kBroad * size)
            row.push_back({.kind = Thing::InRow,
                           .foot = from + along * (way / length) + Point{0, kFront * size},
                           .size = size,
                           .turn = kTurnStep * static_cast<int>(std::lround(turn / kTurnStep))});
        way -= length;
    }
    return row;
}

void worker(Brush& brush, Point foot, townsfolk::Who who, townsfolk::Deed deed) {
    constexpr int kFiner = 3;
    constexpr float kHigh = 20;
    // People are 20 high whatever the scene, so scenes have to be built to that scale.
    brush.finely(kFiner, [&] { townsfolk::paintOnGround(brush, foot, kHigh, {who, deed}); });
}

void throwShadows(Brush& brush, const std::vector<Thing>& things, float length) {
    const auto lay = [&](float far, float opacity) {
        brush
            .gather([&] {
                for (const Thing& thing : things) {
                    // This relies on the order of the kinds: those after Pine cast no shadow here,
                    // except the mill, and those up to Bakery get the shape of a house. A new kind
                    // has to be put in the right part of the list.
                    if (thing.kind > Thing::Pine && thing.kind != Thing::Mill) continue;
                    const auto at = [&](float x, float y) { return thing.foot + Point{x, y} * thing.size; };
                    // Shadows fall to the right, so the checked box starts one size left of the
                    // foot and ends two sizes right of it. A longer shadow than that needs a wider
                    // box.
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
    // A long faint layer and a short one over it make shadows darker near their thing. With a
    // length of 0.4 they reach 0.28 and 0.144 of its size further.
    lay(0.7f * length, 0.3f);
    lay(0.36f * length, 0.36f);
}

bool Settlers::isFree(const Thing& thing) const {
    const auto isClear = [&](const Site& site) { return isClearOf(site, thing.foot, thing.size); };
    if (!std::all_of(m_vecSites.begin(), m_vecSites.end(), isClear)) return false;
    for (const Thing& other : things) {
        // Depth counts 1.5 times, so things may stand closer behind each other than side by side.
        // Two trees of 20 need 40 * 0.43 = 17.2 sideways but about 11.5 in depth.
        const Point way{other.foot.x - thing.foot.x, (other.foot.y - thing.foot.y) * 1.5f};
        // Houses stand close together.
        const bool areHouses = other.kind <= Thing::Bakery && thing.kind <= Thing::Bakery;
        const float least = (other.size + thing.size) * (areHouses ? 0.34f : 0.43f);
        if (way.x * way.x + way.y * way.y < least * least) return false;
    }
    return m_oIsGround(thing.foot, thing.size);
}

// Adds the thing at the end of the list if there is room and tells whether it did. A refusal
// leaves the list as it was.
bool Settlers::settle(const Thing& thing) {
    if (!isFree(thing)) return false;
    things.push_back(thing);
    return true;
}

void Settlers::settleRow(std::vector<Thing> row) {
    // The row is checked against what stood there before it, and joins the list afterwards. Houses
    // from layRow() are 0.56 of their size apart, less than the 0.68 that isFree() asks of two
    // equal houses, so settling them one by one would make them drive each other out.
    std::erase_if(row, [this](const Thing& thing) { return !isFree(thing); });
    things.insert(things.end(), row.begin(), row.end());
}

// Tries are attempts, not a number of things: those that find no room are dropped, so a crowded
// area gets fewer.
void Settlers::scatter(Thing::Kind kind, int tries, float smallest, float largest) {
    for (int i = 0; i < tries; ++i) {
        const Point foot{m_oDice.between(m_oArea.x, m_oArea.right()), m_oDice.between(m_oArea.y, m_oArea.top())};
        const float size = m_oDice.between(smallest, largest);
        // The dice are thrown for the turn even if the place is taken. A try therefore uses up the
        // same throws either way, and later ones don't depend on whether it succeeded.
        settle({kind, foot, size, m_oDice.share() < 0.5f});
    }
}

void Settlers::line(const std::vector<Street>& streets, Thing::Kind kind, float size, float farthest) {
    constexpr float kStep = 6;
    // The distance is the outer loop, so places right beside the streets are offered along all of
    // them before any further out. With a farthest of 18 there are rounds at 0, 6 and 12.
    for (float away = 0; away < farthest; away += kStep) {
        for (const Street& street : streets) {
            for (size_t i = 1; i < street.line.size(); ++i) {
                // Two successive points of a street must differ, since the next step divides by
                // the length between them.
                const Point along = street.line[i] - street.line[i - 1];
                // Depth looks shorter.
                const Point aside = Point{-along.y, along.x * 0.62f} / along.length();
                for (const float side : {-1.0f, 1.0f}) {
                    // Places are tried beside the street's points, except its first, so their
                    // density follows that of the points. A street 12 wide and a size of 20 start
                    // at 6 + 7.6 = 13.6 from the middle line.
                    const Point middle = street.line[i] + aside * (side * (street.width / 2 + size * 0.38f + away));
                    // The foot is moved down by 0.35 of the size, since the picture rises above
                    // it. settle() refuses what would overlap, for instance at crossings or on the
                    // inner side of a bend.
                    settle({kind, middle + Point{0, size * 0.35f}, size, along.x * along.y < 0});
                }
            }
        }
    }
}

}  // namespace settlement
