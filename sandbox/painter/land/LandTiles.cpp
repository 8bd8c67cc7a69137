/*
 * Paints the sheet of tiles for a land: open country in the first rows, then the tiles with roads
 * and brooks, and the pieces at places of their own. tiles() works out where each one lies and
 * leaves out what the brush does not reach. For a way, the masks of its sides become soft lines,
 * model::ways() turns these into a picture, and a bridge is set on top where road and brook meet.
 * paint() also serves a single piece, clipped to its area in the same manner.
 */
#include "sandbox/painter/land/LandTiles.h"

#include <algorithm>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/buildings/Diorama.h"
#include "sandbox/painter/land/LandGround.h"
#include "sandbox/painter/land/LandModels.h"
#include "sandbox/painter/land/LandPieces.h"

using namespace ink;
using namespace settlement;

namespace land {

namespace {

/// Through the middles of a tile's sides, and a little beyond them.
std::vector<Point> wayThrough(const Rect& area, int from, int to, float sway) {
    // Half the width is used in both directions, so the tile has to be square. The last three
    // points at either end lie on one line, so that a way crosses the border straight and at its
    // middle, and meets that of the next tile.
    const Point middle{area.x + area.width / 2, area.y + area.height / 2};
    const auto side = [&](int which) {
        return Point{which == kEast   ? 1.0f
                     : which == kWest ? -1.0f
                                      : 0.0f,
                     which == kSouth   ? 1.0f
                     : which == kNorth ? -1.0f
                                       : 0.0f} *
               (area.width / 2);
    };
    const Point start = side(from);
    const Point end = side(to);
    const bool isStraight = start + end == Point{};
    // Swapping x and y turns the direction by a right angle. In a tile 100 wide that is entered
    // from the north, a sway of 17 makes (-50, 0) * 0.34, which is 17 to the left. Corners take no
    // sway.
    const Point aside = Point{start.y, start.x} * (sway / 50);
    std::vector<Point> way{middle + start * 1.3f, middle + start * 1.0f, middle + start * 0.74f};
    if (isStraight) {
        way.insert(way.end(), {middle + aside});
    } else {
        way.push_back(middle + (start + end) * 0.26f);
    }
    way.insert(way.end(), {middle + end * 0.74f, middle + end * 1.0f, middle + end * 1.3f});
    return way;
}

/// Of stone, with an arch over a brook of this width and two low walls; the road leads across the picture or up.
void bridge(Brush& brush, const Climate& climate, Point middle, Point way, float width) {
    const bool isAcross = std::abs(way.x) > std::abs(way.y);
    using diorama::Diorama;
    const Diorama::Matter walls{climate.rock, Diorama::Matter::Kind::Stones};
    const Diorama::Matter deck{climate.road};
    Diorama art;
    if (isAcross) {
        constexpr float kHalf = 10;
        // It rises to its middle.
        for (int i = -3; i <= 3; ++i) {
            const auto step = static_cast<float>(i);
            // The deck is 11 high in the middle and about 6 at both ends. The three blocks in the
            // middle are only 4 thick and leave the arch open below them; the others stand on the
            // ground.
            const float up = 11 - 0.55f * step * step;
            const bool isOpen = std::abs(i) < 2;
            art.block({7 * step, 0, isOpen ? up - 4 : 0}, {7, 2 * kHalf, isOpen ? 4 : up}, walls);
            art.block({7 * step, 0, up}, {7, 2 * kHalf, 0.4f}, deck);
            for (const float near : {-kHalf, kHalf}) art.block({7 * step, near, up - 1}, {7, 1.8f, 4}, walls);
        }
        for (const float x : {-9.4f, 9.4f}) art.block({x, kHalf - 2, 0}, {3, 5, 8}, walls);
    } else {
        constexpr float kLong = 62;
        art.block({0, 0, 0}, {17, kLong, 6}, walls);
        art.block({0, 0, 6}, {14, kLong, 0.4f}, deck);
        for (const float x : {-8.0f, 8.0f}) {
            art.block({x, 0, 5}, {2, kLong, 4.4f}, walls);
            for (const float near : {-kLong / 2, kLong / 2}) art.block({x, near, 0}, {3.4f, 4, 12}, walls);
        }
    }
    // The bridge is drawn for a brook 18 wide, which makes its picture 100 wide; other widths
    // scale it as a whole.
    const float size = width * 100 / 18;
    brush.within({middle.x - size / 2, middle.y - size / 2, size, size}, [&] {
        art.paint(brush, {50, isAcross ? 45.0f : 44.0f});
    });
}

void way(Brush& brush, const Climate& climate, const Rect& area, int index) {
    constexpr int kSides[] = {kNorth, kEast, kSouth, kWest};
    const auto sidesOf = [&](int mask) {
        std::vector<int> sides;
        std::ranges::copy_if(kSides, std::back_inserter(sides), [mask](int side) { return (mask & side) != 0; });
        return sides;
    };
    const Rect tile{0, 0, area.width, area.height};
    const auto lead = [&](int from, int to, float sway) { return soften(wayThrough(tile, from, to, sway)); };
    const Way& kind = kWays[index];
    Line brook;
    if (kind.brook != 0) {
        const std::vector<int> sides = sidesOf(kind.brook);
        // A brook without a road swings to one side or the other by its index. With a road it runs
        // straight through the middle, where the bridge is set. Its mask needs two sides, or
        // sides[1] does not exist.
        brook = lead(sides[0], sides[1], kind.road != 0 ? 0 : index % 2 == 0 ? 17 : -17);
    }
    const std::vector<int> sides = sidesOf(kind.road);
    std::vector<Line> roads;
    // Joins each side to the one after it: two sides make one road, three make two. Four make
    // three, and the line below closes the ring. Only a lone road without a brook may sway.
    for (size_t i = 1; i < sides.size(); ++i)
        roads.push_back(lead(sides[i - 1], sides[i], kind.brook != 0 || sides.size() > 2 ? 0 : 9));
    if (sides.size() == 4) roads.push_back(lead(sides[0], sides[3], 0));
    brush.box(area).print(model::ways(climate, area.size(), brook, roads), area);
    if (kind.brook != 0 && kind.road != 0)
        bridge(brush, climate, {area.x + area.width / 2, area.y + area.height / 2},
               kind.road == 10 ? Point{1, 0} : Point{0, 1}, 18);
}

Rect placeOf(int x, int y, int columns, int rows) {
    constexpr float kSide = kTile;
    return {static_cast<float>(x) * kSide, static_cast<float>(y) * kSide, static_cast<float>(columns) * kSide,
            static_cast<float>(rows) * kSide};
}

}  // namespace

void tiles(Brush& brush, int land) {
    const Climate& climate = climateOf(land);
    const Rect country = placeOf(0, 0, kTiles, kGroundRows);
    const Rect seen = brush.sight().intersection(country);
    // The ground is laid out for the whole country, though only the part in sight is painted, so
    // its pattern does not depend on that part.
    if (seen.height > 0) Ground(quiet(climate), country.size()).paint(brush, seen);
    for (int i = 0; i < static_cast<int>(std::size(kWays)); ++i) {
        const Rect area = placeOf(i % kTiles, kGroundRows + i / kTiles, 1, 1);
        if (!brush.reaches(area)) continue;
        brush.box(area);
        brush.inside([&] { way(brush, climate, area, i); });
    }
    std::array<int, Piece::Sight + 1> numbers{};
    // Pieces are counted by kind, and those out of sight count too, since the number goes up
    // before paint() can return. So a piece keeps its number, whatever part of the sheet is
    // painted: the third of a kind is 2.
    for (const Piece& piece : kPieces)
        paint(brush, land, piece.kind, placeOf(piece.x, piece.y, piece.columns, piece.rows), numbers[piece.kind]++);
}

void paint(Brush& brush, int land, Piece::Kind kind, const Rect& area, int number) {
    if (!brush.reaches(area)) return;
    brush.box(area);
    brush.inside([&] { paint(brush, climateOf(land), kind, area, number); });
}

}  // namespace land
