/*
 * Works out the height and colour of a painted stretch of land point by point, and sets trees on
 * it. The constructor lays down fields of waves, roughness and distances to the way, clearings,
 * water and walls, which the other methods read. To make a picture, look gives getSpot to a
 * Terrain as its source, has plant add the trees, and only then asks for the result. In getSpot
 * the ledges come first, since their height shifts where much of the rest is read; then follows
 * water or ground, and on ground the road, mountains and walls.
 */
#include "sandbox/painter/LandPlot.h"

#include <algorithm>
#include <cmath>

#include "sandbox/painter/Brush.h"

namespace land {

using model::blend;

namespace {

constexpr float kCliff = 42;
constexpr float kCaveWall = 54;
constexpr float kWall = 30;
constexpr int kHighest = 170;
// Stands for no shore or wall nearby, so that a real distance below it wins the min or max it is
// compared in.
constexpr float kFar = 400;

/// Signs, and the names below them, take so much room around a gate.
float measureRoom(const Lie& lie, Point at) {
    // Room is negative inside a clearing and grows with the distance from it, so the least value
    // wins. The way itself keeps 24 free on each side.
    float room = settlement::distance(lie.way, at) - 24;
    // An ellipse whose centre lies 22 below the gate, reaching 74 to each side and about 57 up and
    // down.
    for (const Point gate : lie.way) room = std::min(room, std::hypot(at.x - gate.x, 1.3f * (at.y - gate.y - 22)) - 74);
    for (const settlement::Site& site : lie.sites) {
        const Point way = at - site.middle;
        // For a site of size 100 the ellipse is 52 to each side and 26 up and down, around a point
        // 6 above its middle.
        room = std::min(room, std::hypot(way.x, 2 * (way.y + 0.06f * site.size)) - 0.52f * site.size);
    }
    return room;
}

// Depth is above 0 in water and below 0 on land, and its amount is the distance to the shore. The
// order matters: a basin replaces the plain answer of sea or land, isles then cut into the water,
// and streams come last, so that they run through land and isles alike.
float measureDepth(const Lie& lie, Point at) {
    float depth = lie.isSea ? kFar : -kFar;
    if (!lie.basin.empty()) {
        settlement::Line border(lie.basin);
        // The basin is stored open; its first point is repeated to measure the last side, too.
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

float measureWalls(const Lie& lie, Point at) {
    float nearest = kFar;
    for (const settlement::Line& wall : lie.walls) nearest = std::min(nearest, settlement::distance(wall, at));
    return nearest;
}

/// With what throws its shadow on the picture, or rises into it.
Rect getAll(const Size& size) {
    return {-80, -60, size.width + 90, size.height + 70 + kHighest};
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
      m_oDepth(getAll(size), [&lie](Point at) { return measureDepth(lie, at); }),
      m_oWalls(getAll(size), [&lie](Point at) { return measureWalls(lie, at); }) {
    int number = 400;
    // Mountains are kept in the order of lie.mountains, as raiseMountains pairs the two lists by
    // index. Each gets its own number, from 401 up, to differ from the others.
    for (const Rect& area : lie.mountains) m_vecMountains.emplace_back(climate, area.size(), ++number);
}

// Something of size 22 needs room above 8.8 both at its foot and 15.4 further up the picture, more
// than 13.2 to the nearest wall, and ledges that raise the ground by less than 8.4.
bool Plot::isFree(Point foot, float size) const {
    // It rises before what lies behind it.
    return std::min(m_oRoom.at(foot), m_oRoom.at(foot - Point{0, 0.7f * size})) > 0.4f * size &&
           m_oWalls.at(foot) > 0.6f * size && getStep(foot).height < 0.2f * kCliff;
}

// Bends and roughness make the shore wander. The same weights stand in getSpot; change both
// together, or trees will no longer keep their distance from the shore that is drawn.
float Plot::getDepth(Point at) const {
    return m_oDepth.at(at) + 9 * m_oBends.at(at) + 3 * m_oRagged.at(at);
}

Plot::Step Plot::getStep(Point at) const {
    constexpr float kFace = 15;
    // It breaks off in ledges, with rubble on them.
    const auto climb = [&](float share) {
        // Two flat ledges, each followed by a rise. Without roughness a share of 0.25 gives 0, 0.5
        // and 0.75 both give 0.5, and 1 gives 1.
        const float ledges = 2 * std::clamp(share + 0.2f * m_oRagged.at(at), 0.0f, 1.0f);
        const float ledge = std::floor(ledges);
        return (ledge + smooth(0.5f, 1, ledges - ledge)) / 2;
    };
    Step step;
    for (const Ledge& ledge : m_oLie.ledges) {
        const float run = smooth(0, 110, std::min(at.x - ledge.left, ledge.right - at.x));
        // The edge is moved down by the cliff's height, because raised ground appears higher up.
        // With run 1 and no bend, the rim 15 behind the edge is drawn at ledge.y + 42 - 15 - 42,
        // close to ledge.y.
        const float edge = ledge.y + kCliff * run + 34 * m_oBends.at({at.x, ledge.y});
        const float behind = edge - at.y;
        if (run <= 0 || behind <= 0) continue;
        // Behind its edge the land falls again, so that all of it is seen.
        step.height += kCliff * run * (behind < kFace ? climb(behind / kFace) : smooth(190, kFace, behind));
        // Once one ledge shows rock here, later ones can't take it back, while their heights add
        // up.
        step.isRock = step.isRock || behind < kFace + 4;
    }
    return step;
}

float Plot::getCaveWall(Point at, float rough) const {
    // What rises before a hall would hide it.
    float room = kFar;
    // Looks 0, 27 and 54 up the picture and keeps the least room, so the wall stays down if a hall
    // lies in any of these places.
    for (const float up : {0.0f, 0.5f, 1.0f}) room = std::min(room, m_oRoom.at(at - Point{0, up * kCaveWall}));
    return smooth(10, 24, room + 14 * m_oBends.at(at) + 6 * rough);
}

float Plot::getDune(Point at) const {
    const float wave = at.y / 150 + at.x / 420 + 0.9f * m_oBends.at(at) + 10;
    // Rises from 0 to 1 over the first 0.76 of a wave and falls back over the rest: phases 0.38
    // and 0.88 both give 0.5. Down the picture a wave is about 150 long.
    const float phase = wave - std::floor(wave);
    // Long before its crest, and short behind it.
    return phase < 0.76f ? phase / 0.76f : (1 - phase) / 0.24f;
}

Terrain::Spot Plot::getWater(Point at, float depth, float rough) const {
    const float ripple = m_oPebbles.at({at.x * 0.4f, at.y * 1.4f});
    const Slope& water = m_oClimate.water;
    if (m_oLie.isBurning) {
        // Below 0.3 the crust blends into the darker glow, above it that glow into the brighter
        // one; both halves meet at water.bottom. This branch leaves isWater unset, as floes do.
        const float heat = smooth(2, 16, depth) + 0.5f * rough + 0.3f * ripple;
        return {.color = heat < 0.3f ? blend(0x2a0c08, water.bottom, heat / 0.3f)
                                     : blend(water.bottom, water.top, (heat - 0.3f) / 0.7f)};
    }
    const float floe = m_oRagged.at(at * 0.42f) + 0.5f * m_oBends.at(at);
    if (m_oLie.hasFloes && depth > 14 && floe > 0.2f)
        return {.height = 4 * smooth(0.2f, 0.24f, floe), .color = blend(0xa8d4ec, 0xfafdff, (floe - 0.2f) * 9)};
    const uint32_t color =
        blend(water.top, water.bottom, smooth(4, 70, depth) + 0.2f * m_oBends.at(at) + 0.2f * ripple);
    // Strongest within 1 of the shore and gone at 5, apart from the crests of ripples further out.
    const float foam = std::max(0.8f * smooth(5, 1, depth), 0.5f * smooth(0.5f, 0.7f, ripple));
    return {.color = blend(color, 0xf6fbf6, foam), .isWater = true};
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

void Plot::raiseWall(Terrain::Spot& spot, Point at, float pebble) const {
    constexpr float kHalf = 8;
    const float off = m_oWalls.at(at);
    if (off > kHalf) return;
    // Merlons stand only on the outer 4 of each side. As fmod keeps the sign of its first
    // argument, 1000 is added: a sum of -20 gives 4 instead of -4, which would count as a merlon
    // like every negative sum.
    const bool isMerlon = off > kHalf - 4 && std::fmod(at.x + at.y + 1000, 16) < 9;
    spot.height += kWall + (isMerlon ? 6 : 0);
    spot.color = blend(m_oClimate.rock.middle, m_oClimate.rock.light, 0.6f + 0.5f * pebble);
}

void Plot::tread(Terrain::Spot& spot, Point seen, float rough, float pebble) const {
    // It winds a little.
    const float bend = 26 * m_oBends.at(seen * 0.9f);
    const float off = m_oWay.at(seen + Point{bend, -bend}) + 5 * rough + 2 * pebble;
    // Grass stands between the ruts.
    const float rut = smooth(4.5f, 1.5f, std::abs(off - 5));
    const uint32_t earth = blend(m_oClimate.road.middle, m_oClimate.road.light, 0.1f + 0.5f * rut + 0.7f * pebble);
    // It is worn where people wait, too.
    const float worn = 0.34f * smooth(-10, -54, m_oRoom.at(seen) + 16 * rough);
    spot.color = mixed(spot.color, earth, std::max(0.7f * smooth(13, 7, off), worn));
}

Terrain::Spot Plot::getSpot(Point at) const {
    const Step step = getStep(at);
    // Where the raised point shows in the picture. Shore, road and clearings are read here, so
    // that they stay where they were laid out even on top of a ledge.
    const Point seen = at - Point{0, step.height};
    const float rough = m_oRagged.at(at);
    const float depth = m_oDepth.at(seen) + 9 * m_oBends.at(seen) + 3 * rough;
    // Water returns early and so takes no road, mountain or wall.
    if (depth > 0) {
        Terrain::Spot water = getWater(seen, depth, rough);
        water.height += step.height;
        return water;
    }
    const float pebble = m_oPebbles.at(at);
    Terrain::Spot spot = m_oGround.getSpot(at);
    const float bank = (m_oLie.hasFloes ? 10.0f : 4.0f) * smooth(0, 5, -depth);
    // Hills and dunes flatten to nothing at clearings and shores, and have their full height from
    // 80 away.
    const float free = smooth(0, 80, std::min(m_oRoom.at(seen), -depth));
    spot.height = step.height + bank + 0.9f * (spot.height - 10) * free;
    spot.color = mixed(m_oClimate.shore, spot.color, smooth(3, 11, -depth));
    if (m_oLie.hasDunes) spot.height += 30 * free * getDune(at);
    const float layer = 0.2f * std::sin(step.height * 0.4f) + 1.1f * m_oRagged.at(seen * 0.8f);
    const uint32_t rock = blend(m_oClimate.rock.middle, m_oClimate.rock.light, 0.4f + layer);
    if (m_oLie.isCave) {
        const float wall = getCaveWall(at, rough);
        spot.height += kCaveWall * wall + 12 * wall * rough;
        spot.color = mixed(spot.color, wall < 0.96f ? rock : m_oClimate.hill.bottom, smooth(0.03f, 0.3f, wall));
    }
    const float snow = smooth(50, -50, seen.y - m_oLie.snowline + 160 * m_oBends.at(at) + 60 * rough);
    // Bare rock replaces the colours so far, snow included. The road is trodden in afterwards and
    // shows on both.
    spot.color = step.isRock ? rock : mixed(spot.color, m_oClimate.cap, 0.92f * snow);
    tread(spot, seen, rough, pebble);
    raiseMountains(spot, at);
    raiseWall(spot, at, pebble);
    return spot;
}

void Plot::plant(Terrain& terrain, const Rect& area) const {
    constexpr float kApart = 15;
    const int first = static_cast<int>((area.y - 60) / kApart);
    for (int row = first; static_cast<float>(row) * kApart < area.top() + kHighest; ++row) {
        for (int column = -4; column * kApart < m_oSize.width + 30; ++column) {
            // Luck hangs only on column, row and seed, not on the area, so parts of a plot drawn
            // one by one agree on their trees.
            const auto luck = [&](int seed) { return chance(column, row, 410 + seed); };
            const Point foot{(static_cast<float>(column) + luck(1)) * kApart,
                             (static_cast<float>(row) + luck(2)) * kApart};
            const float wood = 2 * m_oLie.woods - 1 + 1.6f * m_oBends.at(foot * 0.8f) + 0.3f * luck(3);
            // Six in a hundred places accept a far lower value, which scatters single trees
            // outside the woods.
            if (wood < (luck(4) < 0.06f ? -0.7f : 0.0f)) continue;
            const float size = 0.9f + 0.7f * luck(5);
            const bool isPointed = luck(6) < m_oClimate.firs;
            if (!isFree(foot, 22 * size) || getDepth(foot) > -12) continue;
            terrain.grow(model::tree(m_oClimate, foot, size, isPointed, luck(7)));
        }
    }
}

Grain Plot::look(const Rect& area) const {
    const int highest = m_vecMountains.empty() ? 100 : kHighest;
    Terrain terrain(area, highest, [this](Point at) { return getSpot(at); });
    plant(terrain, area);
    return terrain.look(m_oClimate.light);
}

}  // namespace land
