/*
 * Works out the line along which a march is drawn over a region's tiles. findRide looks among the
 * rides known in this session and otherwise has planRide go through the path leg by leg. For each
 * leg findWay runs a RideSearch, which finds the cheapest row of tiles and straightens it, and
 * roundBends softens the result. Cells are corners of tiles: cell (x, y) is touched by the columns
 * x - 1 and x and the rows y - 1 and y, so a ride starts and ends beside its cells.
 */
#include "uikit/maps/RidingGround.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <map>
#include <numbers>
#include <optional>
#include <queue>
#include <string_view>
#include <utility>

#include "base/Format.h"
#include "base/Lifetime.h"
#include "base/NodeId.h"
#include "base/NodeType.h"
#include "engine/visuals/TileMapFile.h"
#include "localdb/NodeMgr.h"
#include "model/world/Scouted.h"
#include "protocol/VLProtocol.pb.h"

namespace {

// What a tile costs whoever crosses it.
constexpr float kOnRoad = 1;
constexpr float kOpen = 1.6f;
// High, but not forbidden: one such tile costs as much as 25 open ones (25 * 1.6 = 40). So riders
// make long detours around it, yet still find a way where nothing else is left.
constexpr float kBarred = 40;
constexpr std::pair<std::string_view, float> kCosts[] = {{"farm", 3},         {"pasture", 3},    {"wood", 5},
                                                         {"find", 8},         {"lake", kBarred}, {"mountains", kBarred},
                                                         {"marvel", kBarred}, {"sight", kBarred}};
/// In addition, before a place and where its roofs or towers are seen.
constexpr float kBefore = 2;
constexpr float kRoofs = 3;
constexpr float kTowers = 9;
/// The same for whoever sets out from there or goes there.
constexpr float kOwnRoofs = 0.5f;
constexpr float kOwnTowers = 6;

/// Of the way from the middle of his goal to the nearest tile's: there he stops.
constexpr float kDoor = 0.55f;
/// In cells, from the straight way.
constexpr int kFarthest = 7;
/// Of a bend's legs, in cells.
constexpr float kRounded = 0.5f;

// As the sides of a road are numbered: north, east, south and west.
constexpr int kBeside[][2] = {{0, -1}, {1, 0}, {0, 1}, {-1, 0}};
// In the same turn as the sides, but these have no bit in a tile's road: roads don't lead over
// corners.
constexpr int kAcross[][2] = {{1, -1}, {1, 1}, {-1, 1}, {-1, -1}};

Obstacle getObstacle(NodeType type) {
    const bool isTall = type == NodeType::City || type == NodeType::SmallWonder || type == NodeType::MiddleWonder ||
                        type == NodeType::WorldBoss;
    return isTall ? Obstacle::Tall : Obstacle::Low;
}

/// Whoever hasn't seen a place yet knows where villages and wonders are.
Obstacle findKnown(int land, int x, int y) {
    // What was seen goes before the built-in list, so a place that is known to be barren is no
    // obstacle, even if the list has one there.
    if (const getMapInfo_NodeInfo* seen = findSeenPlace(combine(land, x, y)))
        return seen->nodetype() == kBarrenNode ? Obstacle::None : getObstacle(NodeType{seen->nodetype()});
    const StaticNode* place = NodeMgr::sharedInstance().getNodeInfo(x, y);
    // A city in the list is only ground for one; it counts once somebody has seen it there.
    const bool isFree = place == nullptr || place->nodeType == NodeType::City;
    return isFree ? Obstacle::None : getObstacle(place->nodeType);
}

/// Turns softly where the way bends.
std::vector<Point> roundBends(const std::vector<Point>& way) {
    // Each bend becomes a curve of five points whose control point is the bend itself. It begins
    // half a cell before the bend, but at most in the middle of the leg: on a leg of 4 cells after
    // 0.5, on one of 0.8 after 0.4. So the curves of two neighbouring bends can't overlap. The way
    // must have at least one point.
    constexpr int kSteps = 4;
    std::vector<Point> round{way.front()};
    for (size_t i = 1; i + 1 < way.size(); ++i) {
        const auto toward = [bend = way[i]](Point other) {
            const Point leg = other - bend;
            return bend + leg * std::min(0.5f, kRounded / leg.length());
        };
        const Point from = toward(way[i - 1]);
        const Point to = toward(way[i + 1]);
        for (int step = 0; step <= kSteps; ++step) {
            const float t = static_cast<float>(step) / kSteps;
            const Point next = from * ((1 - t) * (1 - t)) + way[i] * (2 * t * (1 - t)) + to * (t * t);
            // Where two curves meet in the middle of a short leg, the same point would come twice.
            if ((next - round.back()).length() > 0.01f) round.push_back(next);
        }
    }
    if (way.size() > 1) round.push_back(way.back());
    return round;
}

/// The cheapest way over the part of a ground that lies between two cells.
class RideSearch {
public:
    // Copies the tiles of a rectangle that reaches 7 tiles beyond both cells, so that places can
    // raise their costs without touching the ground itself. From (10, 10) to (13, 10) it takes the
    // columns 3 to 19 and the rows 3 to 16. Tiles and cells are counted from its left upper corner
    // from here on.
    RideSearch(const RidingGround& ground, Point from, Point to, const RidingGround::FindObstacle& find)
        : m_oFrom(from),
          m_oTo(to),
          m_iLeft(static_cast<int>(std::min(from.x, to.x)) - kFarthest),
          m_iTop(static_cast<int>(std::min(from.y, to.y)) - kFarthest),
          m_iColumns(static_cast<int>(std::abs(from.x - to.x)) + 2 * kFarthest),
          m_iRows(static_cast<int>(std::abs(from.y - to.y)) + 2 * kFarthest) {
        for (int i = 0; i < m_iColumns * m_iRows; ++i)
            m_vecTiles.push_back(ground.getTile(m_iLeft + i % m_iColumns, m_iTop + i / m_iColumns));
        m_vecBesidePlaces.resize(m_vecTiles.size());
        // Tall places raise the cost of up to two rows above them, so those that stand one row
        // below the last corners count as well.
        for (int y = 0; y <= m_iRows + 1; ++y) {
            for (int x = 0; x <= m_iColumns; ++x) {
                const Obstacle obstacle = find(m_iLeft + x, m_iTop + y);
                if (obstacle != Obstacle::None) surround(x, y, obstacle == Obstacle::Tall);
            }
        }
    }

    // An A* search. The estimate is the distance left at the price of a road, less the one cell at
    // which the goal counts as reached; no way can be cheaper, so the first tile beside the goal
    // that is taken from the queue ends the best one.
    std::vector<Point> run() {
        struct Step {
            float cost;
            int tile;
            // The other way round, because a priority_queue gives out its greatest element first.
            bool operator<(const Step& other) const { return cost > other.cost; }
        };
        std::priority_queue<Step> open;
        m_vecReached.assign(m_vecTiles.size(), {});
        const auto reach = [&](int tile, float cost, int before) {
            Reached& there = m_vecReached[static_cast<size_t>(tile)];
            if (cost >= there.cost) return;
            there = {cost, before};
            open.push({cost + kOnRoad * std::max(0.0f, (getMiddle(tile) - m_oTo).length() - 1), tile});
        };
        for (int tile = 0; tile < m_iColumns * m_iRows; ++tile) {
            // He may set out from any tile that touches his cell, and pays only what it costs more
            // than open land: nothing on a meadow, 3.4 in a wood, besides what places add.
            if (isBeside(tile, m_oFrom)) reach(tile, at(tile).cost - kOpen, -1);
        }
        std::vector<bool> isDone(m_vecTiles.size());
        while (!open.empty()) {
            const int tile = open.top().tile;
            open.pop();
            // A tile is queued again whenever a cheaper way to it turns up; its dearer entries are
            // left over and skipped here.
            if (isDone[static_cast<size_t>(tile)]) continue;
            isDone[static_cast<size_t>(tile)] = true;
            if (isBeside(tile, m_oTo)) return straighten(tile);
            const float cost = m_vecReached[static_cast<size_t>(tile)].cost;
            for (int side = 0; side < 4; ++side) {
                // Half of each tile is paid, by the side that is crossed: 1 from road to road, 1.6
                // over open land, 1.3 where the road leads to this side on one tile only. side + 2
                // is the same side seen from the neighbour.
                if (const int next = getNext(tile, kBeside[side]); next >= 0)
                    reach(next, cost + (getHalf(tile, side) + getHalf(next, (side + 2) % 4)) / 2, tile);
                if (const int next = getNext(tile, kAcross[side]); next >= 0)
                    reach(next, cost + getCostAcross(tile, next), tile);
            }
        }
        return {m_oFrom, m_oTo};
    }

private:
    struct Reached {
        float cost = 1e9f;
        // -1 marks a tile where a ride starts; there straighten stops going back.
        int before = -1;
    };

    RidingGround::Tile& at(int tile) { return m_vecTiles[static_cast<size_t>(tile)]; }
    const RidingGround::Tile& at(int tile) const { return m_vecTiles[static_cast<size_t>(tile)]; }
    Point getMiddle(int tile) const {
        return {static_cast<float>(m_iLeft + tile % m_iColumns) + 0.5f,
                static_cast<float>(m_iTop + tile / m_iColumns) + 0.5f};
    }
    // The middles of the four tiles around a corner are 0.71 away from it, the next ones 1.58.
    bool isBeside(int tile, Point cell) const { return (getMiddle(tile) - cell).length() < 1; }
    int getNext(int tile, const int (&way)[2]) const {
        const int x = tile % m_iColumns + way[0];
        const int y = tile / m_iColumns + way[1];
        return x >= 0 && y >= 0 && x < m_iColumns && y < m_iRows ? y * m_iColumns + x : -1;
    }
    /// From its middle to a side, twice.
    float getHalf(int tile, int side) const {
        const RidingGround::Tile& one = at(tile);
        // A road replaces the cost of its tile but not what places add. That makes bridges: on a
        // tile with a brook below a road from west to east, the way to east or west costs 1 and to
        // north or south 40.
        return (one.road & 1 << side) != 0 ? kOnRoad + m_vecBesidePlaces[static_cast<size_t>(tile)] : one.cost;
    }

    /// Nobody squeezes through between two tiles.
    float getCostAcross(int tile, int next) const {
        const int columns = next % m_iColumns - tile % m_iColumns;
        // These are the two tiles that touch the same corner from the other sides. Over a meadow
        // the step costs 1.41 * 1.6 = 2.26; with a lake at one of them it costs 15.8.
        const float around = at(tile + columns).cost + at(next - columns).cost;
        return std::numbers::sqrt2_v<float> * (at(tile).cost + at(next).cost + around) / 4;
    }

    /// What stands at a corner is seen from there upwards.
    void surround(int x, int y, bool isTall) {
        const Point cell{static_cast<float>(m_iLeft + x), static_cast<float>(m_iTop + y)};
        const bool isOwn = cell == m_oFrom || cell == m_oTo;
        // Adds to both columns beside the cell. The amount is kept apart as well, since roads
        // leave out the tile's own cost; several places near a tile add up.
        const auto add = [&](int row, float cost) {
            for (const int column : {x - 1, x}) {
                if (column < 0 || column >= m_iColumns || row < 0 || row >= m_iRows) continue;
                const int tile = row * m_iColumns + column;
                at(tile).cost += cost;
                m_vecBesidePlaces[static_cast<size_t>(tile)] += cost;
            }
        };
        const float towers = isOwn ? kOwnTowers : kTowers;
        const float roofs = isOwn ? kOwnRoofs : kRoofs;
        // Row y lies below the cell, y - 1 and y - 2 above it. A strange village makes its lower
        // tiles dearer by 2 and its upper ones by 3; at either end of the ride the lower ones cost
        // nothing more and the upper ones 0.5.
        if (!isOwn) add(y, kBefore);
        add(y - 1, isTall ? towers : roofs);
        if (isTall) add(y - 2, towers);
    }

    /// Straight over the land, whatever roads there are.
    float getLineCost(Point from, Point to) const {
        constexpr float kStep = 0.2f;
        const float length = (to - from).length();
        const int steps = static_cast<int>(std::ceil(length / kStep));
        float cost = 0;
        for (int step = 0; step < steps; ++step) {
            const Point on = from + (to - from) * ((static_cast<float>(step) + 0.5f) / static_cast<float>(steps));
            cost += at((static_cast<int>(on.y) - m_iTop) * m_iColumns + static_cast<int>(on.x) - m_iLeft).cost;
        }
        return cost * length / static_cast<float>(steps);
    }
    /// Nobody rides from tile to tile over a meadow.
    std::vector<Point> straighten(int last) const {
        std::vector<int> tiles;
        for (int tile = last; tile >= 0; tile = m_vecReached[static_cast<size_t>(tile)].before) tiles.push_back(tile);
        std::ranges::reverse(tiles);
        const auto getCost = [&](size_t i) { return m_vecReached[static_cast<size_t>(tiles[i])].cost; };
        std::vector<Point> way{getMiddle(tiles.front())};
        for (size_t from = 0; from + 1 < tiles.size();) {
            constexpr float kAlike = 0.05f;
            // In tiles: nobody looks all over the land for the next bend.
            constexpr size_t kFarthestBend = 24;
            size_t to = std::min(from + kFarthestBend, tiles.size() - 1);
            while (to > from + 1 &&
                   getLineCost(getMiddle(tiles[from]), getMiddle(tiles[to])) > getCost(to) - getCost(from) + kAlike)
                --to;
            way.push_back(getMiddle(tiles[to]));
            from = to;
        }
        // He stops short of his goal: the last middle is 0.71 cells away from it, so the ride ends
        // at 0.39.
        way.push_back(m_oTo + (way.back() - m_oTo) * kDoor);
        return way;
    }

    Point m_oFrom;
    Point m_oTo;
    int m_iLeft;
    int m_iTop;
    int m_iColumns;
    int m_iRows;
    std::vector<RidingGround::Tile> m_vecTiles;
    /// What is added on their roads.
    std::vector<float> m_vecBesidePlaces;
    std::vector<Reached> m_vecReached;
};

/// "way_5_10": a brook from north to south below a road from west to east.
RidingGround::Tile readTile(const std::string& type) {
    int brook = 0;
    int road = 0;
    // The brook makes the whole tile dear, while the road keeps its sides as bits: 10 = 2 + 8 is
    // east and west.
    if (std::sscanf(type.c_str(), "way_%d_%d", &brook, &road) == 2) return {brook != 0 ? kBarred : kOpen, road};
    const auto* kind = std::ranges::find_if(kCosts, [&type](const auto& one) { return type.starts_with(one.first); });
    return {kind != std::end(kCosts) ? kind->second : kOpen, 0};
}

const RidingGround* findGround(int land) {
    // Kept by file, since several lands share one. A file that couldn't be read is remembered as
    // empty and not tried again. Pointers into a std::map stay valid when others are added.
    static std::map<std::string, std::optional<RidingGround>> grounds;
    const auto [ground, isNew] = grounds.try_emplace(getGroundFile(land));
    if (const auto map = isNew ? TileMapFile::read(ground->first) : std::nullopt) ground->second.emplace(*map);
    return ground->second ? &*ground->second : nullptr;
}

std::vector<Point> planRide(const std::vector<Point>& path, int land) {
    const RidingGround* ground = findGround(land);
    // Without a ground the march is drawn straight from cell to cell.
    if (ground == nullptr) return path;
    std::vector<Point> ride;
    for (size_t leg = 1; leg < path.size(); ++leg) {
        // A cell that comes twice in a row makes no leg.
        if (path[leg] == path[leg - 1]) continue;
        const std::vector<Point> way =
            ground->findWay(path[leg - 1], path[leg], [land](int x, int y) { return findKnown(land, x, y); });
        ride.insert(ride.end(), way.begin(), way.end());
    }
    return ride;
}

}  // namespace

std::string getGroundFile(int land) {
    return land == 1 || land == 3 ? formatStr("AdrMain/battle_map_%d.tmx", land) : "AdrMain/battle_map.tmx";
}

RidingGround::RidingGround(const TileMapFile& map)
    : m_iColumns(map.columns), m_iRows(map.rows), m_vecTiles(static_cast<size_t>(map.columns * map.rows)) {
    std::map<uint32_t, Tile> kinds;
    for (const auto& [tile, type] : map.types) kinds[tile] = readTile(type);
    for (const TileMapFile::Layer& layer : map.layers) {
        for (size_t i = 0; i < layer.tiles.size(); ++i) {
            // Later layers lie over earlier ones. A tile without a type leaves what was found
            // below it, or open land.
            if (const auto kind = kinds.find(layer.tiles[i]); kind != kinds.end()) m_vecTiles[i] = kind->second;
        }
    }
}

RidingGround::Tile RidingGround::getTile(int x, int y) const {
    const bool isInside = x >= 0 && y >= 0 && x < m_iColumns && y < m_iRows;
    // Beyond the edge all is barred and has no road, so a search near it stays on the map if it
    // can.
    return isInside ? m_vecTiles[static_cast<size_t>(y * m_iColumns + x)] : Tile{kBarred, 0};
}

std::vector<Point> RidingGround::findWay(Point from, Point to, const FindObstacle& findObstacle) const {
    return roundBends(RideSearch(*this, from, to, findObstacle).run());
}

std::vector<Point> findRide(const std::vector<Point>& path, int land) {
    struct Known {
        int land;
        std::vector<Point> path;
        std::vector<Point> ride;
    };
    struct Rides {
        int chart = 0;
        std::vector<Known> known = {};
    };
    static Rides& rides = ofSession<Rides>();
    // Whoever learns of a new place rides around it.
    if (std::exchange(rides.chart, getChartNumber()) != getChartNumber()) rides.known.clear();
    const auto isIt = [&](const Known& one) { return one.land == land && one.path == path; };
    const auto found = std::ranges::find_if(rides.known, isIt);
    if (found != rides.known.end()) return found->ride;
    return rides.known.emplace_back(land, path, planRide(path, land)).ride;
}
