/*
 * Paints the picture that the region map's tiles are cut from, and the same kinds of landscape for
 * other pictures. For the tiles, the ground comes first, then a cell for each entry of kWays, then
 * the pieces, each clipped to its own place. Meadows and relief turn a smooth level function into
 * shaded ground, and the free ways function draws brooks and roads along lines its caller gives.
 * Layers are laid from below upwards throughout, so the order of the calls decides what covers
 * what. Chance comes from fixed seeds or plain counting, and a picture comes out alike each time.
 */
#include "sandbox/painter/LandTiles.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Diorama.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/Hills.h"
#include "sandbox/painter/LandGround.h"
#include "sandbox/painter/LandModels.h"
#include "sandbox/painter/LandPieces.h"

using namespace ink;
using namespace settlement;

namespace land {

namespace {

/// Hollows, meadows and rises, with ledges of rock between them: those that look to the upper left lie in the light,
/// the others throw a shadow on the ground below. The level tells how high the ground lies, from 0 to 2, and a ledge is
/// so wide to each side.
template <class Level>
void ground(Brush& brush, const Climate& climate, const Rect& area, float grain, float ledge, const Level& level) {
    // How high it lies, how steep it is, where slopes in the light are above 0, and how much shadow falls on it.
    const auto colorOf = [&](float height, float slope, float shadow) {
        // Height 2 falls in the upper band with a share of 1, so no colour beyond ground[2] is
        // read. Height 1.5 is half ground[1] and half ground[2].
        const int above = height < 1 ? 0 : 1;
        const float share = height - static_cast<float>(above);
        const uint32_t grass = mixed(climate.ground[above], climate.ground[above + 1], share);
        if (slope == 0 && shadow == 0) return grass;
        // A face of rock is pale at its rim and dark at its foot.
        const uint32_t side =
            slope > 0 ? climate.lightBlade
                      : mixed(mixed(climate.rock.dark, climate.shadow, 0.3f), climate.rock.light, 0.15f + 0.7f * share);
        return mixed(mixed(grass, side, std::abs(slope) * (slope > 0 ? 0.6f : 1)), climate.shadow, 0.3f * shadow);
    };
    // Every other height is the mean of its neighbours.
    const auto heightAt = [&](Point at) {
        const float here = level(at);
        // Turns the level into terraces: flat at 0, 1 and 2, with a slope around 0.5 and 1.5. With
        // a ledge of 0.14, levels up to 0.36 give 0 and those from 0.64 to 1.36 give 1.
        return smooth(0.5f - ledge, 0.5f + ledge, here) + smooth(1.5f - ledge, 1.5f + ledge, here);
    };
    const auto heightsAt = [&](float y, Point shift) {
        std::vector<float> heights;
        // Starts two pixels left of the area, so index 2 is its first pixel and index 1 its left
        // neighbour. Only every second height is asked of the level; the mean of two is put in
        // between.
        for (const float x : steps(area.x - 2 * grain, area.right() + grain, 2 * grain)) {
            const float height = heightAt(Point{x, y} + shift);
            if (!heights.empty()) heights.push_back((heights.back() + height) / 2);
            heights.push_back(height);
        }
        return heights;
    };
    // What stands so far towards the sun throws its shadow here.
    constexpr Point kSunward{-11, -9};
    // The height is rounded up to an even number, because each pass of the loop below paints two
    // rows. An area 125 high at grain 2 gets 64 rows.
    Grain picture{static_cast<int>(std::ceil(area.width / grain)),
                  2 * static_cast<int>(std::ceil(area.height / grain / 2))};
    picture.pixels.reserve(static_cast<size_t>(picture.width * picture.height));
    const auto paintRow = [&](const std::vector<float>& heights, const std::vector<float>& above,
                              const std::vector<float>& sunward) {
        for (size_t i = 2; i < static_cast<size_t>(picture.width) + 2; ++i) {
            // Faces that look down the picture are seen whole.
            const float rise = 0.7f * (heights[i] - heights[i - 1]) + 1.3f * (heights[i] - above[i]);
            // Steps between pixels grow with the grain, so dividing by it keeps the shading alike:
            // a rise of 0.1 at grain 2 and of 0.05 at grain 1 both give 0.55. Tiny rises become
            // exactly 0, which lets colorOf return plain grass at once.
            const float slope = std::abs(rise) < 0.003f * grain ? 0 : std::clamp(rise * 11 / grain, -1.0f, 1.0f);
            // Ground towards the sun that lies half a level higher already throws the full shadow.
            const float shadow = std::clamp((sunward[i] - heights[i]) * 2, 0.0f, 1.0f);
            picture.pixels.push_back(0xff000000 | colorOf(heights[i], slope, shadow));
        }
    };
    std::vector<float> above = heightsAt(area.y - 2 * grain, {});
    std::vector<float> here = heightsAt(area.y, {});
    std::vector<float> sunward = heightsAt(area.y, kSunward);
    const auto mix = [](std::vector<float>& some, const std::vector<float>& others) {
        std::ranges::transform(some, others, some.begin(), [](float one, float other) { return (one + other) / 2; });
    };
    // Each pass paints the row at here and the one between here and below. Above must first become
    // the mean of the row before and this one, since paintRow compares neighbouring pixel rows and
    // the heights are two rows apart. Sunward is mixed only after the first of the two rows has
    // used it.
    for (int row = 1; row <= picture.height / 2; ++row) {
        const float y = area.y + static_cast<float>(2 * row) * grain;
        const std::vector<float> below = heightsAt(y, {});
        const std::vector<float> sunwardBelow = heightsAt(y, kSunward);
        mix(above, here);
        paintRow(here, above, sunward);
        std::vector<float> between(here);
        mix(between, below);
        mix(sunward, sunwardBelow);
        paintRow(between, here, sunward);
        sunward = sunwardBelow;
        above = here;
        here = below;
    }
    // Printed at its full rounded size, so that pixels keep the width of the grain even if the
    // last ones reach past the area.
    brush.box(area).print(picture, {area.x, area.y, static_cast<float>(picture.width) * grain,
                                    static_cast<float>(picture.height) * grain});
}

/// Grass, or on sand what the wind has drawn.
void tuft(Brush& brush, const Climate& climate, Point at, float size, uint32_t color, float opacity) {
    if (!climate.hasGrass) {
        brush.bend(std::array{at - Point{size * 1.6f, 0}, at - Point{size * 0.4f, 2}, at + Point{size * 1.6f, 0}})
            .line(color, 1.4f, opacity);
        return;
    }
    // One stroke through five points: three tips with two feet between them.
    brush
        .path({at + Point{-0.7f, -0.8f} * size, at - Point{0.2f * size, 0}, at - Point{0, size},
               at + Point{0.2f * size, 0}, at + Point{0.6f, -0.8f} * size})
        .line(color, 1.3f, opacity);
}

/// Grass along the borders, and here and there a few flowers or stones.
template <class Level>
void grow(Brush& brush, const Climate& climate, const Rect& area, Dice& dice, int tries, const Level& level) {
    for (int i = 0; i < tries; ++i) {
        const Point at{dice.between(area.x + 6, area.right() - 6), dice.between(area.y + 10, area.top() - 4)};
        const float here = level(at);
        // The borders lie around the levels where ground puts its ledges, near 0.55 and 1.5.
        // Elsewhere only every ninth try leaves a tuft, and a fainter one.
        const bool isBorder = std::abs(here - 0.55f) < 0.09f || std::abs(here - 1.5f) < 0.07f;
        // A size is drawn from the dice only for tufts that are painted, so another border width
        // also moves everything that follows.
        if (isBorder || i % 9 == 0)
            tuft(brush, climate, at, dice.between(4, 7), i % 3 == 0 ? climate.lightBlade : climate.darkBlade,
                 isBorder ? 0.75f : 0.45f);
        if (i % 43 != 5) continue;
        const uint32_t flower = dice.pick(climate.flowers);
        for (const Point petal : {Point{0, 0}, Point{7, 3}, Point{-5, 5}, Point{3, 8}})
            brush.circle(at + petal, 1.7f).fill(flower, 0.9f);
    }
}

/// Through the middles of a tile's sides, and a little beyond them.
std::vector<Point> wayThrough(const Rect& area, int from, int to, float sway) {
    const Point middle{area.x + area.width / 2, area.y + area.height / 2};
    const auto side = [&](int which) {
        // South is positive, as y grows down the picture. Both directions use half the width, so
        // the tile has to be square.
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
    // Opposite sides cancel out, while neighbouring ones add up to a corner.
    const bool isStraight = start + end == Point{};
    // Swapping x and y turns the offset across the way. In a tile 100 wide, a way from the north
    // with a sway of 17 passes 17 to the left of the middle. Ways that turn a corner ignore the
    // sway.
    const Point aside = Point{start.y, start.x} * (sway / 50);
    // Three points in a row on the axis of the side make the way leave the tile straight and
    // through the middle of its edge, where the neighbour's way takes it up. The last one lies 15
    // outside a tile of 100, so that the line's end doesn't show.
    std::vector<Point> way{middle + start * 1.3f, middle + start * 1.0f, middle + start * 0.74f};
    if (isStraight) {
        way.insert(way.end(), {middle + aside});
    } else {
        // From north to east in a tile of 100 this is 13 right of the middle and 13 above it,
        // which cuts the corner softly.
        way.push_back(middle + (start + end) * 0.26f);
    }
    way.insert(way.end(), {middle + end * 0.74f, middle + end * 1.0f, middle + end * 1.3f});
    return way;
}

std::vector<Point> moved(std::vector<Point> way, Point by) {
    for (Point& at : way) at = at + by;
    return way;
}

/// Its left bank lies in the shade, and the sun glitters beside the other one.
void brook(Brush& brush, const Climate& climate, const std::vector<Point>& way, float width) {
    // From here each layer is narrower than the one before and moved further to the lower right,
    // so more of the dark bank stays visible on the upper left.
    brush.bend(moved(way, {1, 1})).line(climate.ground[0], width + 13, 0.3f).line(climate.ground[0], width + 8, 0.5f);
    brush.bend(way).line(mixed(climate.shore, climate.ground[1], 0.35f), width + 3);
    brush.bend(moved(way, {-0.6f, -1})).line(mixed(climate.shadow, climate.water.bottom, 0.35f), width, 0.9f);
    brush.bend(moved(way, {1, 1.5f})).line(climate.water.bottom, width - 3);
    brush.bend(moved(way, {1.8f, 2.2f})).line(climate.water.top, width * 0.5f, 0.45f);
    brush.bend(moved(way, {2.4f, 2.8f})).line(mixed(climate.water.top, 0xfff0d0, 0.6f), width * 0.2f, 0.5f);
    const Line bent = settlement::soften(way);
    brush
        .gather([&] {
            // Every seventh point gets a glint, turned by an angle that follows from its index. No
            // dice are needed, and the glints stay within about a quarter of the width from the
            // middle.
            for (size_t i = 3; i < bent.size(); i += 7) {
                const float turn = static_cast<float>(i) * 2.4f;
                const Point at = bent[i] + Point{std::sin(turn), std::cos(turn)} * (width * 0.26f);
                const float half = width * (0.07f + 0.08f * std::abs(std::sin(3 * turn)));
                brush.path({at - Point{half, 0}, at + Point{half, 0}});
            }
        })
        .line(0xfff6e0, 1, 0.8f);
}

/// Worn into the ground, with the ruts of carts.
void road(Brush& brush, const Climate& climate, const std::vector<std::vector<Point>>& ways, float width) {
    const auto lay = [&](Point shift, uint32_t color, float wide, float opacity) {
        // Each layer is laid along all ways before the next one starts. Finishing one way after
        // the other would draw the dark border of the later one across the earlier where they
        // meet.
        for (const auto& way : ways) brush.bend(moved(way, shift)).line(color, wide, opacity);
    };
    lay({0.6f, 0.8f}, climate.ground[0], width + 5, 0.4f);
    lay({-0.5f, -0.8f}, mixed(climate.road.dark, climate.ground[1], 0.3f), width, 0.9f);
    lay({0.4f, 0.6f}, climate.road.middle, width - 1.5f, 1);
    lay({0.8f, 1}, climate.road.light, width * 0.62f, 0.75f);
    lay({}, climate.road.middle, width * 0.3f, 0.7f);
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
            // The deck is 11 high in the middle and falls to 6.05 at the outermost blocks.
            const float up = 11 - 0.55f * step * step;
            const bool isOpen = std::abs(i) < 2;
            // The three middle blocks hang 4 thick below the deck and leave the arch open; the
            // others stand on the ground.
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
    // The model is built for a brook 18 wide, which gives a picture of 100; other widths scale it.
    const float size = width * 100 / 18;
    brush.within({middle.x - size / 2, middle.y - size / 2, size, size}, [&] {
        art.paint(brush, {50, isAcross ? 45.0f : 44.0f});
    });
}

void way(Brush& brush, const Climate& climate, const Rect& area, int index) {
    constexpr int kSides[] = {kNorth, kEast, kSouth, kWest};
    const auto sidesOf = [&](int mask) {
        std::vector<int> sides;
        // Sides come out in the order north, east, south, west, whatever the mask; the ways below
        // are joined up in this order.
        std::ranges::copy_if(kSides, std::back_inserter(sides), [mask](int side) { return (mask & side) != 0; });
        return sides;
    };
    // The way is laid out from 0, 0 and only moved to its place when printed, as the model gets
    // just the size of the area.
    const Rect tile{0, 0, area.width, area.height};
    const auto lead = [&](int from, int to, float sway) { return soften(wayThrough(tile, from, to, sway)); };
    const Way& kind = kWays[index];
    Line brook;
    if (kind.brook != 0) {
        const std::vector<int> sides = sidesOf(kind.brook);
        // Each brook in kWays has exactly two sides, which this relies on. With a road it runs
        // straight, so that both cross in the middle, where the bridge is put. Otherwise even and
        // odd entries sway to opposite sides, which tells equal neighbours in the table apart.
        brook = lead(sides[0], sides[1], kind.road != 0 ? 0 : index % 2 == 0 ? 17 : -17);
    }
    const std::vector<int> sides = sidesOf(kind.road);
    std::vector<Line> roads;
    // Each side is joined to the next one. Only a road with two sides and no brook may sway; at
    // junctions and bridges the lines have to meet in the middle.
    for (size_t i = 1; i < sides.size(); ++i)
        roads.push_back(lead(sides[i - 1], sides[i], kind.brook != 0 || sides.size() > 2 ? 0 : 6));
    // The chain leaves north and west unjoined at a crossing of four, so this closes the ring.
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
    // Only the visible part is painted, but the ground is made for the size of the whole country,
    // so that parts cut from it belong to one landscape.
    const Rect seen = brush.sight().intersection(country);
    if (seen.height > 0) brush.box(seen).print(Ground(climate, country.size()).look(seen), seen);
    for (int i = 0; i < static_cast<int>(std::size(kWays)); ++i) {
        // Ways fill the rows below the ground in the order of kWays, 12 to a row: entry 13 lies in
        // the second column of their second row. As wayTile numbers tiles by the same index, the
        // table can't be reordered on its own.
        const Rect area = placeOf(i % kTiles, kGroundRows + i / kTiles, 1, 1);
        if (!brush.reaches(area)) continue;
        brush.box(area);
        brush.inside([&] { way(brush, climate, area, i); });
    }
    // One counter for each kind, which needs Find to stay the last in the enum.
    std::array<int, Piece::Find + 1> numbers{};
    // The counter also goes up for pieces the brush doesn't reach, so a piece keeps its number,
    // whichever part is painted.
    for (const Piece& piece : kPieces)
        paint(brush, land, piece.kind, placeOf(piece.x, piece.y, piece.columns, piece.rows), numbers[piece.kind]++);
}

void meadows(Brush& brush, const Climate& climate) {
    const auto level = [](Point at) {
        // The point is shifted by long and short waves before the level is read, which makes the
        // borders wind. The level itself stays between -0.12 and 2.12, around meadow height 1.
        const Point bent = at + Point{60 * std::sin(at.y * 0.0117f + 1), 50 * std::sin(at.x * 0.0131f)} +
                           Point{16 * std::sin(at.y * 0.041f), 13 * std::sin(at.x * 0.047f + 2)};
        return 1 + 0.62f * std::sin(bent.x * 0.0088f + 0.5f) * std::sin(bent.y * 0.0081f) +
               0.5f * std::sin(bent.y * 0.0143f - bent.x * 0.0061f + 2);
    };
    Dice dice(5);
    ground(brush, climate, brush.all(), 2, 0.14f, level);
    // One try for each 250 of area, which is 1920 for a picture of 800 by 600. It has to follow
    // ground, which would cover the tufts.
    grow(brush, climate, brush.all(), dice, static_cast<int>(brush.width() * brush.height() / 250), level);
}

void relief(Brush& brush, const Climate& climate, const Rect& area) {
    const auto level = [](Point at) {
        const Point bent = at + Point{26 * std::sin(at.y * 0.031f + 1), 22 * std::sin(at.x * 0.034f)} +
                           Point{7 * std::sin(at.y * 0.07f), 6 * std::sin(at.x * 0.075f + 2)};
        return 1 + 0.7f * std::sin(bent.x * 0.021f + 0.5f) * std::sin(bent.y * 0.024f) +
               0.5f * std::sin(bent.y * 0.034f - bent.x * 0.015f + 2);
    };
    // Only what is seen of it.
    constexpr float kPart = 128;
    // Parts start at multiples of 128, not at the area's corner: an x of 300 starts at 256. As the
    // level depends on the place alone and grain 1 divides a part evenly, neighbouring parts fit
    // together.
    for (const float x : steps(std::floor(area.x / kPart) * kPart, area.right(), kPart)) {
        for (const float y : steps(std::floor(area.y / kPart) * kPart, area.top(), kPart)) {
            const Rect part{x, y, kPart, kPart};
            if (brush.reaches(part)) ground(brush, climate, part, 1, 0.3f, level);
        }
    }
}

void ways(Brush& brush, const Climate& climate, const std::vector<Point>& water, float width,
          const std::vector<std::vector<Point>>& roads) {
    if (!water.empty()) brook(brush, climate, water, width);
    // Roads are half as wide as the brook and lie over it, until a bridge covers the crossing.
    road(brush, climate, roads, width / 2);
    const Line wet = water.empty() ? Line{} : settlement::soften(water);
    for (const auto& line : roads) {
        const Line way = settlement::soften(line);
        // Finds the first point of the road that comes nearer to the water than width / 2.7, about
        // 6.7 for a width of 18. A road therefore gets one bridge at most, and without water none.
        const auto crossing = std::ranges::find_if(way, [&](Point at) {
            return std::ranges::any_of(wet, [&](Point other) { return (other - at).length() < width / 2.7f; });
        });
        // A road that starts in the water gets no bridge: its direction is taken from the point
        // before the crossing, and there is none before the first.
        if (crossing != way.end() && crossing != way.begin())
            bridge(brush, climate, *crossing, *crossing - crossing[-1], width);
    }
}

void paint(Brush& brush, int land, Piece::Kind kind, const Rect& area, int number) {
    if (!brush.reaches(area)) return;
    brush.box(area);
    // Clips to the area and passes on to the overload that takes a climate, so this is no
    // recursion.
    brush.inside([&] { paint(brush, climateOf(land), kind, area, number); });
}

}  // namespace land
