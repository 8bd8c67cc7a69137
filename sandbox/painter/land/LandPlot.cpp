/*
 * Builds a land out of distances and waves, and paints parts of it as a model of heights. The
 * constructor turns the Lie into fields: how far the way is, how much room is left around what
 * shall be seen, and how deep the water is. paint() gives getSpot() to a Terrain as its source of
 * height and colour, and plant() adds the trees before the look is printed. getSpot() starts with
 * the cliffs, since the fields hold places as they are seen, and raised ground is seen higher up.
 */
#include "sandbox/painter/land/LandPlot.h"

#include <algorithm>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Numbers.h"

namespace land {

using model::blend;

namespace {

constexpr float kCliff = 42;
constexpr float kCaveWall = 54;
constexpr int kHighestMountain = 170;
constexpr float kFar = 400;

/// Signs, and the names below them, take so much room around a gate.
float measureRoom(const Lie& lie, Point at) {
    // Below 0 inside what shall stay free. Each shape can only lower the result, so the tightest
    // one counts. A stop takes an ellipse reaching 74 to each side, around a point 22 below it;
    // that of a site is 1.04 times its size wide and half as high.
    float room = settlement::distance(lie.way, at) - 24;
    for (const Point gate : lie.stops)
        room = std::min(room, std::hypot(at.x - gate.x, 1.3f * (at.y - gate.y - 22)) - 74);
    for (const settlement::Site& site : lie.sites) {
        const Point way = at - site.middle;
        room = std::min(room, std::hypot(way.x, 2 * (way.y + 0.06f * site.size)) - 0.52f * site.size);
    }
    return room;
}

// Above 0 in water, below 0 on land. A basin replaces the first value, even at sea. Isles then cut
// into the water, and streams come last, so that they cross isles too: 4 from the line of a stream
// 20 wide, it is 10 - 4 = 6 deep.
float measureDepth(const Lie& lie, Point at) {
    float depth = lie.isSea ? kFar : -kFar;
    if (!lie.basin.empty()) {
        settlement::Line border(lie.basin);
        border.push_back(border.front());
        const float shore = settlement::distance(border, at);
        depth = settlement::isInside(border, at) ? shore : -shore;
    }
    for (const settlement::Site& isle : lie.isles)
        depth = std::min(depth, std::hypot(at.x - isle.middle.x, 1.7f * (at.y - isle.middle.y)) - isle.size / 2);
    for (const settlement::Street& stream : lie.streams)
        depth = std::max(depth, stream.width / 2 - settlement::distance(stream.line, at));
    return depth;
}

/// A piece of a sheet that has broken, and how far its nearest edge is.
struct Plate {
    float edge;
    float luck;
};

// Each cell of a grid holds one middle, and the 3 by 3 cells around the point are searched for the
// two nearest. Half the difference of their distances is about the way to the crack between them:
// for size 26 and distances of 0.3 and 0.7 it is 26 * 0.4 / 2 = 5.2.
Plate findPlate(Point at, float size) {
    // They are seen from the side.
    const Point cell{at.x / size, 1.6f * at.y / size};
    const int left = static_cast<int>(std::floor(cell.x));
    const int top = static_cast<int>(std::floor(cell.y));
    float nearest = kFar;
    float next = kFar;
    float luck = 0;
    for (int i = 0; i < 9; ++i) {
        const int x = left + i % 3 - 1;
        const int y = top + i / 3 - 1;
        const Point middle{static_cast<float>(x) + chance(x, y, 421), static_cast<float>(y) + chance(x, y, 422)};
        const float far = (middle - cell).length();
        // Has to come before nearest changes: when a closer middle turns up, max() gives the old
        // nearest, which is now the second.
        next = std::min(next, std::max(far, nearest));
        if (far < nearest) {
            nearest = far;
            luck = chance(x, y, 423);
        }
    }
    return {size * (next - nearest) / 2, luck};
}

/// With what throws its shadow on the picture, or rises into it.
Rect getAll(const Size& size) {
    return {-80, -60, size.width + 90, size.height + 70 + kHighestMountain};
}

}  // namespace

Plot::Plot(const Climate& climate, const Lie& lie, const Size& size)
    : m_oClimate(climate),
      m_oLie(lie),
      m_oSize(size),
      m_oGround(climate, {1200, 1000}),
      m_oRagged(size, 15, 402),
      m_oPebbles(size, 4, 403),
      m_oBends(getAll(size), [waves = model::Waves(size, 80, 401)](Point at) { return waves.at(at); }),
      m_oWay(getAll(size), [&lie](Point at) { return settlement::distance(lie.way, at); }),
      m_oRoom(getAll(size), [&lie](Point at) { return measureRoom(lie, at); }),
      m_oDepth(getAll(size), [&lie](Point at) { return measureDepth(lie, at); }) {
    // The massifs keep the order of lie.mountains, because raiseMountains() pairs the two by
    // index.
    int number = 400;
    for (const Rect& area : lie.mountains) m_vecMountains.emplace_back(climate, area.size(), ++number);
}

// Something of size 22 needs more than 8.8 of room at its foot and also 15.4 above it, on ground
// that a cliff raises by less than 8.4. Water is not looked at here; plant() asks getDepth() for
// that.
bool Plot::isFree(Point foot, float size) const {
    // It rises before what lies behind it.
    return std::min(m_oRoom.at(foot), m_oRoom.at(foot - Point{0, 0.7f * size})) > 0.4f * size &&
           getStep(foot).height < 0.2f * kCliff;
}

// The waves have the same weights as in getSpot(). Change both together, or trees no longer keep
// their distance from the shore that is painted.
float Plot::getDepth(Point at) const {
    return m_oDepth.at(at) + 9 * m_oBends.at(at) + 3 * m_oRagged.at(at);
}

Plot::Face Plot::getFace(const Ledge& ledge, float x) const {
    // The foot moves down by as much as the cliff is high, so its upper edge is seen near ledge.y:
    // at least 110 from both ends it is 42 high, with its foot 42 lower. At the ends the height is
    // 0, and getStep() skips the ledge.
    const float run = smooth(0, 110, std::min(x - ledge.left, ledge.right - x));
    return {ledge.y + kCliff * run + 34 * m_oBends.at({x, ledge.y}), kCliff * run};
}

Plot::Step Plot::getStep(Point at) const {
    constexpr float kFace = 15;
    // It breaks off in ledges, with rubble on them.
    const auto climb = [&](float share) {
        // Two steps, each flat in its first half and rising in its second. Without raggedness, a
        // share of 0.25 still gives 0, while 0.5 and 0.75 both give 0.5.
        const float ledges = 2 * std::clamp(share + 0.2f * m_oRagged.at(at), 0.0f, 1.0f);
        const float ledge = std::floor(ledges);
        return (ledge + smooth(0.5f, 1, ledges - ledge)) / 2;
    };
    Step step;
    for (const Ledge& ledge : m_oLie.ledges) {
        const Face face = getFace(ledge, at.x);
        const float behind = face.foot - at.y;
        if (face.height <= 0 || behind <= 0) continue;
        // Behind its edge the land falls again, so that all of it is seen.
        step.height += face.height * (behind < kFace ? climb(behind / kFace) : smooth(190, kFace, behind));
        step.isRock = step.isRock || behind < kFace + 4;
    }
    return step;
}

float Plot::getCaveWall(Point at, float rough) const {
    // What rises before a hall would hide it.
    float room = kFar;
    for (const float up : {0.0f, 0.5f, 1.0f}) room = std::min(room, m_oRoom.at(at - Point{0, up * kCaveWall}));
    return smooth(10, 24, room + 14 * m_oBends.at(at) + 6 * rough);
}

// The crests follow each other about every 170 down the picture, and slant across it. A phase of
// 0.38 on the long side and one of 0.88 on the short side both give 0.5.
float Plot::getDune(Point at) const {
    const float wave = at.y / 170 + at.x / 560 + 0.34f * m_oBends.at(at * 0.6f) + 10;
    const float phase = wave - std::floor(wave);
    // Long before its crest, and short behind it.
    return phase < 0.76f ? phase / 0.76f : (1 - phase) / 0.24f;
}

Terrain::Spot Plot::getLava(Point at, float depth, float rough) const {
    const Slope& fire = m_oClimate.water;
    // Far from a crack only the luck of the plate warms it: 0.5 makes a heat of 0.2, which is 0.4
    // of the way from dark crust to fire.bottom.
    const Plate crust = findPlate(at, 26);
    // It is hottest in its middle, and where the crust has cracked.
    const float heat = smooth(3, 24, depth) * smooth(7, 1, crust.edge + 3 * rough) + 0.4f * crust.luck;
    return {.height = 1.6f * smooth(1, 4, crust.edge),
            .color = heat < 0.5f ? blend(0x38120c, fire.bottom, 2 * heat) : blend(fire.bottom, fire.top, 2 * heat - 1)};
}

Terrain::Spot Plot::getWater(Point at, float depth, float rough) const {
    if (m_oLie.isBurning) return getLava(at, depth, rough);
    const float ripple = m_oPebbles.at({at.x * 0.4f, at.y * 1.4f});
    const Slope& water = m_oClimate.water;
    if (m_oLie.hasFloes && depth > 9) {
        // Luck is held against a bound that sinks with the depth, from 0.5 at 40 to 0 at 70. The
        // outer 2.6 of each plate stays water, which leaves gaps of about 5 between floes.
        const Plate floe = findPlate(at, 44);
        // They lie along the shore, and leave open water to ships.
        const bool isIce = floe.luck < smooth(70, 10, depth) && m_oRoom.at(at) > 0;
        if (isIce && floe.edge > 2.6f) return {.height = 3, .color = blend(0x9cc8e4, 0xf4f9fd, (floe.edge - 2.6f) / 2)};
    }
    const uint32_t color =
        blend(water.top, water.bottom, smooth(4, 70, depth) + 0.2f * m_oBends.at(at) + 0.2f * ripple);
    const float foam = std::max(0.8f * smooth(5, 1, depth), 0.5f * smooth(0.5f, 0.7f, ripple));
    return {.color = blend(color, 0xf6fbf6, foam), .isWater = !m_oLie.hasFloes};
}

void Plot::raiseMountains(Terrain::Spot& spot, Point at) const {
    for (size_t i = 0; i < m_vecMountains.size(); ++i) {
        const Rect& area = m_oLie.mountains[i];
        if (!area.contains(at)) continue;
        const Terrain::Spot rock = m_vecMountains[i].getSpot(at - area.origin());
        spot.height += rock.height;
        spot.color = mixed(spot.color, rock.color, rock.opacity);
    }
}

void Plot::tread(Terrain::Spot& spot, Point seen, float rough, float pebble) const {
    const float off = m_oWay.at(seen) + 5 * rough + 2 * pebble;
    // Grass stands between the ruts.
    const float rut = smooth(4.5f, 1.5f, std::abs(off - 8));
    const uint32_t earth = blend(m_oClimate.road.middle, m_oClimate.road.light, 0.1f + 0.5f * rut + 0.7f * pebble);
    // It is worn where people wait, too.
    const float worn = 0.34f * smooth(-10, -54, m_oRoom.at(seen) + 16 * rough);
    spot.color = mixed(spot.color, earth, std::max(0.85f * smooth(17, 12, off), worn));
}

Terrain::Spot Plot::getSpot(Point at) const {
    const Step step = getStep(at);
    const Point seen = at - Point{0, step.height};
    const float rough = m_oRagged.at(at);
    const float depth = m_oDepth.at(seen) + 9 * m_oBends.at(seen) + 3 * rough;
    if (depth > 0) {
        Terrain::Spot water = getWater(seen, depth, rough);
        // A stream takes on the height of the cliff it crosses, and so falls down its face.
        // Returning here keeps road, snow and mountains off the water.
        water.height += step.height;
        return water;
    }
    const float pebble = m_oPebbles.at(at);
    Terrain::Spot spot = m_oGround.getSpot(at);
    const float bank = (m_oLie.hasFloes ? 10.0f : 4.0f) * smooth(0, 5, -depth);
    // Comes down to 0 at the shore and where no room is left. It scales both the bumps of the
    // ground and the dunes, which keeps the way and the sites level.
    const float free = smooth(0, 80, std::min(m_oRoom.at(seen), -depth));
    spot.height = step.height + bank + 0.9f * (spot.height - 10) * free;
    spot.color = mixed(m_oClimate.shore, spot.color, smooth(3, 11, -depth));
    if (m_oLie.hasDunes) spot.height += 17 * free * getDune(at);
    const float layer = 0.2f * std::sin(step.height * 0.4f) + 1.1f * m_oRagged.at(seen * 0.8f);
    const uint32_t rock = blend(m_oClimate.rock.middle, m_oClimate.rock.light, 0.4f + layer);
    if (m_oLie.isCave) {
        const float wall = getCaveWall(at, rough);
        spot.height += kCaveWall * wall + 12 * wall * rough;
        spot.color = mixed(spot.color, wall < 0.96f ? rock : m_oClimate.hill.bottom, smooth(0.03f, 0.3f, wall));
    }
    const float snow = smooth(50, -50, seen.y - m_oLie.snowline + 160 * m_oBends.at(at) + 60 * rough);
    // Bare rock replaces the colours so far, snow and cave walls included; the glow, the road and
    // the mountains still go over it.
    spot.color = step.isRock ? rock : mixed(spot.color, m_oClimate.cap, 0.92f * snow);
    if (m_oLie.isBurning) spot.color = mixed(spot.color, m_oClimate.water.bottom, 0.5f * smooth(46, 0, -depth));
    tread(spot, seen, rough, pebble);
    raiseMountains(spot, at);
    return spot;
}

// At most one tree grows in each cell of a grid. Its luck hangs on column and row, not on the
// area, so that parts painted one by one agree. Rows go on beyond the area, because what stands
// there rises into it.
void Plot::plant(Terrain& terrain, const Rect& area) const {
    constexpr float kApart = 15;
    if (m_oLie.woods <= 0) return;
    const int first = static_cast<int>((area.y - 60) / kApart);
    for (int row = first; static_cast<float>(row) * kApart < area.top() + kHighestMountain; ++row) {
        for (int column = -4; column * kApart < m_oSize.width + 30; ++column) {
            const auto luck = [&](int seed) { return chance(column, row, 410 + seed); };
            const Point foot{(static_cast<float>(column) + luck(1)) * kApart,
                             (static_cast<float>(row) + luck(2)) * kApart};
            // With woods at 0.3 and bends at 0, this lies between -0.4 and -0.1: too little for a
            // wood, but enough for a lone tree in the few cells whose bound is -0.7.
            const float wood = 2 * m_oLie.woods - 1 + 1.6f * m_oBends.at(foot * 0.8f) + 0.3f * luck(3);
            if (wood < (luck(4) < 0.06f ? -0.7f : 0.0f)) continue;
            // A few old ones stand out, and each kind keeps to itself.
            const float size = 0.85f + 0.6f * luck(5) + (luck(8) < 0.12f ? 0.6f : 0);
            const bool isPointed = 0.5f * luck(6) + 0.5f + 1.6f * m_oBends.at(foot * 1.4f) < 1.5f * m_oClimate.firs;
            if (!isFree(foot, 22 * size) || getDepth(foot) > -12) continue;
            terrain.grow(model::tree(m_oClimate, foot, size, isPointed, luck(7)));
        }
    }
}

void Plot::paint(Brush& brush, const Rect& area) const {
    const int highest = m_vecMountains.empty() ? 100 : kHighestMountain;
    Terrain terrain(
        area, highest, [this](Point at) { return getSpot(at); }, Terrain::finenessFor(brush.pixels()));
    plant(terrain, area);
    brush.box(area).print(terrain.look(m_oClimate.light), area);
}

}  // namespace land
