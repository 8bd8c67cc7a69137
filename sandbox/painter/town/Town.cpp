/*
 * Paints the whole town in its landscape at a given stage of growth, from the sky down to the
 * lamps in the streets. A Plan first lays out streets, river, wall, woods and houses, and from
 * these draws two charts, whose colours are marks that tell the ground what lies where. The
 * function town then only reads the Plan and paints layer over layer, roughly from far to near, so
 * the order of its calls decides what hides what. Chance starts from fixed numbers here, and many
 * painters first ask whether the brush reaches their place and leave at once if it doesn't.
 */
#include <algorithm>
#include <array>
#include <cmath>
#include <span>
#include <tuple>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/Numbers.h"
#include "sandbox/painter/Shared.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/town/HillWall.h"
#include "sandbox/painter/town/Settlement.h"
#include "sandbox/painter/town/TownGround.h"
#include "sandbox/painter/town/TownPlan.h"
#include "sandbox/painter/town/TownWall.h"

using namespace ink;
using namespace settlement;

namespace scenery {

namespace {

// Exactly this stage, not this one and later ones: with any other number the town has its fence, a
// low edge in the chart of what is built, and neither sluice nor breach.
bool hasGreatWall(int growth) {
    return growth == kGrownTown;
}

/// From the right over the gate to the left; it comes from beyond the edges.
Line layMoat(const Line& wall) {
    Line moat;
    for (size_t i = 0; i < wall.size(); ++i) {
        // Begins halfway through the wall's points and wraps around: of 40 points it takes 20 to
        // 39, then 0 to 19. The lower points have to follow each other without a break, or the
        // moat would cut straight across the town.
        const Point& at = wall[(i + wall.size() / 2) % wall.size()];
        // The higher a point lies, the farther it is pushed from the middle at 576. For x = 976
        // that is 400 * 0.035 = 14 at y = 640 and below, but 400 * 0.125 = 50 at y = 540.
        const float out = 0.035f + std::max(0.0f, 640 - at.y) * 0.0009f;
        if (at.y > 500) moat.push_back(at + Point{(at.x - 576) * out, 26});
    }
    return moat;
}

/// Of the stones before a row of houses.
constexpr float kPavement = 22;

/// The parts of a chart's colours.
constexpr uint32_t kPaved = 0xff0000;
// Each mark has a colour channel of its own, so at a soft edge a place can be partly one and
// partly another.
constexpr uint32_t kTrodden = 0x00ff00;
constexpr uint32_t kWet = 0x0000ff;

/// From each door and square a path leads to the nearest street, or to a neighbour who has one.
void treadPaths(Brush& brush, const std::vector<Street>& streets, const std::vector<Thing>& town) {
    constexpr float kBroad = 9;
    // All places a path may lead to. There has to be at least one street point, because getNearest
    // takes what min_element finds without asking whether there is anything. It measures to the
    // points of a street, not to the lines between them.
    std::vector<Point> ways;
    for (const Street& street : streets) ways.insert(ways.end(), street.line.begin(), street.line.end());
    const auto getNearest = [&ways](Point door) {
        return *std::ranges::min_element(ways, {}, [door](Point at) { return (at - door).length(); });
    };
    std::vector<std::pair<float, Point>> doors;
    for (const Thing& house : town) {
        // Counts on the order of Thing::Kind, where the houses come first and Bakery is the last
        // of them. A new kind of house has to go before it; lightLamps counts on the same.
        if (house.kind <= Thing::Bakery) doors.emplace_back((getNearest(house.foot) - house.foot).length(), house.foot);
    }
    for (const Point square : kSquares) doors.emplace_back((getNearest(square) - square).length(), square);
    // Those nearest to a street go first, and each door joins the ways once it has its path. So a
    // house 60 from the street, but 25 from a neighbour already joined, gets a path of 25 to him.
    // The distances serve only for this order; the way itself is looked for anew.
    std::ranges::sort(doors, {}, &std::pair<float, Point>::first);
    for (const auto& [far, door] : doors) {
        const Point way = getNearest(door) - door;
        brush.bend({door, door + way * 0.5f + Point{-way.y, way.x} * 0.14f, door + way}).line(kTrodden, kBroad);
        ways.push_back(door);
    }
}

/// So large a part of the ground around one of the player's buildings.
Brush& partOf(Brush& brush, const Site& site, float share) {
    // Share 1 touches the sides of the yard, and 1.3 goes beyond them. The shape is only laid down
    // here; the caller fills or lines it.
    const Rect yard = yardOf(site);
    const Point half{yard.width / 2, yard.height / 2};
    return brush.ellipse(yard.origin() + half, share * half.x, share * half.y);
}

void drawSites(Brush& brush, float share, uint32_t color) {
    for (const Site& site : kSites) partOf(brush, site, share).fill(color);
}

/// Of the ground around each of the player's buildings.
constexpr float kPavedYard = 0.8f;

Chart drawSurface(const std::vector<Street>& streets, int growth, const Street& river, const Line& wall,
                  const std::vector<Thing>& town) {
    const Age& age = ageOf(growth);
    return Chart([&](Brush& brush) {
        // Earth, stone and water follow in this order, because each covers the last. The trodden
        // line is 8 wider than the street, so 4 of earth remain on either side of the paving, and
        // the river cuts through the streets that cross it.
        brush.soft(5, [&] {
            drawYards(brush, town, kTrodden);
            treadPaths(brush, streets, town);
            for (const Point square : kSquares)
                brush.ellipse(square, kSquareReach.width, kSquareReach.height).fill(kTrodden);
            for (const Street& street : streets) brush.path(street.line).line(kTrodden, street.width + 8);
        });
        brush.soft(2, [&] {
            // Streets are paved in the order of their list, so the important ones have to stand
            // first, and an Age must not ask for more than there are.
            for (const Street& street : std::span(streets).first(age.pavedStreets))
                brush.path(street.line).line(kPaved, street.width);
            const uint32_t ground = age.pavedStreets > 0 ? kPaved : kTrodden;
            brush.ellipse({576, 606}, 118, 55).fill(ground);
            if (age.pavesYards) {
                drawSites(brush, kPavedYard, kPaved);
                for (const Point square : kSquares)
                    brush.ellipse(square, kSquareReach.width, kSquareReach.height).fill(kPaved);
                brush.path({kSquares[0], kSquares[1]}).line(kPaved, kPavement);
            }
            for (const Line& pavement : layPavements(growth)) brush.path(pavement).line(ground, kPavement);
        });
        brush.soft(5, [&] {
            brush.path(river.line).line(kWet, river.width + 2);
            // It is wider where it turns.
            for (const auto& [bend, reach] : kPools) brush.ellipse(bend, reach, 0.8f * reach).fill(kWet);
            brush.path(layMoat(wall)).line(kWet, 46);
            brush.ellipse(kPond + Point{0, 3}, 38, 17).fill(kWet);
        });
    });
}

/// What throws a shadow besides the trees, and the lawns of the player's buildings.
Chart drawBuilt(const Line& wall, float wallHeight, const std::vector<Thing>& town) {
    return Chart([&](Brush& brush) {
        brush.polygon(wall).fill(0x00ff00);
        // This colour holds the green of the ground within the wall and adds blue, so a site still
        // counts as inside.
        brush.soft(8, [&] { drawSites(brush, 1, 0x00ffff); });
        drawRoofs(brush, town);
        // A copy, since the wall belongs to the Plan and others still need it where it is. Its
        // line comes last and so lies over roofs and sites.
        Line middle(wall);
        for (Point& at : middle) at.y -= 6;
        brush.path(middle).line(builtUpTo(wallHeight), 10);
    });
}

/// Where everything lies.
struct Plan {
    explicit Plan(int howGrown) : growth(howGrown) {
        for (auto* things : {&woods, &town}) {
            // Whoever stands lower in the picture is nearer, and has to be painted later to cover
            // those behind. This runs after all members are set, so the charts have seen the
            // houses in their first order.
            std::sort(things->begin(), things->end(),
                      [](const Thing& one, const Thing& other) { return one.foot.y < other.foot.y; });
        }
    }

    // Members are set in the order in which they stand here: age needs growth, woods and town need
    // the dice, the wall and more, and ground needs nearly all of them. Moved up, one of them
    // would read what isn't there yet.
    int growth;
    const Age& age = ageOf(growth);
    Dice dice{11};
    std::vector<Street> streets = layStreets();
    Street river = layRiver();
    Line wall = layWall();
    std::vector<Thing> woods = growWoods(wall, river, dice);
    std::vector<Thing> town = settleTown(streets, wall, dice, growth);
    TownGround ground{{.horizon = kHorizon,
                       .hill = {kHill + Point{0, kHillHeight}, kHillReach, kHillHeight, age.pavedStreets > 0},
                       .surface = drawSurface(streets, growth, river, wall, town),
                       .built = drawBuilt(wall, hasGreatWall(growth) ? 46 : 12, town)}};
};

/// A kerb runs around the player's buildings, and the light is brighter there.
void distinguishSites(Brush& brush) {
    // Leaves out the first two sites and the last: of 12 it takes those from 2 to 10. With fewer
    // than three sites the count would wrap around.
    for (const Site& site : std::span(kSites).subspan(2, std::size(kSites) - 3)) {
        partOf(brush, site, kPavedYard).line(0x5c4a40, 3, 0.36f).line(0xf0e0c0, 1.6f, 0.7f);
        brush.sunlit([&] { partOf(brush, site, 1.3f).fillOut(0xfff4d0, 0xc0b8a0, 0.5f, 0); });
    }
}

/// Rings and rays of darker stones around the fountain.
void adorn(Brush& brush) {
    constexpr Point kFountain{576, 606};
    const auto around = [&](float turn, float way) {
        return kFountain + Point{std::cos(turn) * way, std::sin(turn) * way * 0.46f};
    };
    for (const float reach : {62.0f, 88.0f, 114.0f})
        brush.ellipse(kFountain, reach, reach * 0.46f).line(0x5c4a40, 2.6f, 0.42f).line(0xe8d4b0, 1, 0.4f);
    brush
        .gather([&] {
            // A ray every 30 degrees, twelve in all. The end at 6.2 comes before 0.2 + 6.28 =
            // 6.48, where the first one would be drawn again.
            for (const float turn : steps(0.2f, 6.2f, 0.5236f)) brush.path({around(turn, 62), around(turn, 113)});
        })
        .line(0x5c4a40, 1.6f, 0.34f);
}

/// Its middle is free of everybody's ground.
void plantFlowerBed(Brush& brush) {
    constexpr Point kBed{500, 652};
    constexpr std::array<uint32_t, 4> kFlowers{0xd8506a, 0xf0c04a, 0xf0ecf4, 0x8a62cc};
    if (brush.isWinter() || !brush.reaches({kBed.x - 30, kBed.y - 20, 60, 40})) return;
    brush.ellipse(kBed + Point{4, 4}, 24, 9).fill(0x1b2140, 0.35f);
    brush.ellipse(kBed + Point{0, 1.5f}, 22, 8.5f).fill(0x1e3c28);
    brush.ellipse(kBed, 22, 8.5f).fillAlong(kBed - Point{20, 8}, 0x7ca04a, kBed + Point{20, 8}, 0x2c5434);
    brush.ellipse(kBed, 18.5f, 6.4f).fill(0x2c4a2c);
    for (size_t color = 0; color < kFlowers.size(); ++color) {
        brush
            .gather([&] {
                // Each colour takes every fourth of 44 flowers, eleven in all, and fills them at
                // once. A turn of 2.4, about 137.5 degrees, keeps them from standing in rows, and
                // the root spreads them evenly: flower 11 is at 0.5 * 0.88 = 0.44 of the way out.
                // With 0.88 * 19 = 16.7 the last ones stay on the soil, which reaches 18.5.
                for (size_t i = color; i < 44; i += kFlowers.size()) {
                    const float turn = static_cast<float>(i) * 2.4f;
                    const float way = std::sqrt(static_cast<float>(i) / 44) * 0.88f;
                    brush.circle(kBed + Point{std::cos(turn) * way * 19, std::sin(turn) * way * 6.6f - 1}, 1.3f);
                }
            })
            .fill(kFlowers[color]);
    }
}

void growLilies(Brush& brush) {
    for (const Point leaf : {Point{12, 5}, Point{18, 2}, Point{4, 8}}) {
        brush.ellipse(kPond + leaf, 3.6f, 1.8f).fill(0x6b9a45).line(0x2f5433, 0.7f);
        brush.circle(kPond + leaf - Point{0, 1}, 1.2f).fill(0xffc4d8);
    }
}

/// Broad steps between two low walls lead down to the town.
void cutSteps(Brush& brush) {
    constexpr int kSteps = 9;
    const Point top = kHill + Point{-66, kHillReach.height * 0.86f};
    // A place on the stairs: step counts down from the top, and side goes from -1 to 1 across. The
    // flight bends to the left and grows broader: half its width is 22 at the top and 22 + 9 * 1.5
    // = 35.5 at the foot.
    const auto at = [&](float step, float side) {
        return top + Point{-3.2f + 0.15f * step, 4.4f} * step + Point{22 + step * 1.5f, 3} * side;
    };
    if (!brush.reaches({top.x - 70, top.y - 20, 130, 80})) return;
    brush.soft(3, [&] { brush.polygon({at(0, 1), at(kSteps, 1.5f), at(kSteps + 0.5f, -1)}).fill(0x1c2040, 0.5f); });
    // From the top down, as each step covers the lower edge of the one above. It is 5.4 high, but
    // the next begins about 4.4 below, so no gap shows between them. The lighter upper half is
    // where one treads.
    for (int i = 0; i < kSteps; ++i) {
        const auto step = static_cast<float>(i);
        const Point down{0, 5.4f};
        brush.polygon({at(step, -1), at(step, 1), at(step, 1) + down, at(step, -1) + down})
            .fillAlong(at(step, -1), 0x94806c, at(step, 1), 0x5c5058);
        brush.polygon({at(step, -1), at(step, 1), at(step, 1) + down * 0.52f, at(step, -1) + down * 0.52f})
            .fillAlong(at(step, -1), 0xe8d0a8, at(step, 1), 0xb49c84);
    }
    for (const float side : {-1.0f, 1.0f}) {
        const Point high{0, -6};
        const Point foot = at(kSteps, side) + Point{0, 3};
        brush.polygon({at(0, side) + high, foot + high, foot, at(0, side) + Point{0, 3}})
            .fillDown(0xb09c88, 0x6c6064)
            .line(0x443a40, 0.7f);
        brush.path({at(0, side) + high, foot + high}).line(0x54464a, 4).line(0xe8d8b8, 2.6f);
        brush.box({foot.x - 3.5f, foot.y - 11, 7, 12}, 1).fillDown(0xe0ceb0, 0x80706c).line(0x443a40, 0.8f);
    }
}

/// The road to the gate crosses the moat.
void crossMoat(Brush& brush) {
    brush.box({551, 834, 50, 56}).fillAlong({551, 0}, 0xb48858, {601, 0}, 0x7c5840);
    brush
        .gather([&] {
            for (const float y : steps(838, 890, 5)) brush.path({{551, y}, {601, y}});
        })
        .line(0x38241c, 1, 0.6f);
    for (const float x : {548.0f, 604.0f}) {
        brush.box({x - 4, 832, 8, 60}, 2).shade(kStone, 1.2f);
        for (const float y : {836.0f, 888.0f}) brush.box({x - 5.5f, y - 8, 11, 14}, 2).shade(kStone, 1.2f);
    }
}

/// The hill and the rocks below its edge.
bool isOnHill(Point at) {
    // Widens the ellipse on both axes. Its middle is kHill lowered by kHillHeight, the same one
    // the Plan gives to the ground, and both have to move together.
    constexpr float kRocks = 12;
    return std::hypot((at.x - kHill.x) / (kHillReach.width + kRocks),
                      (at.y - kHill.y - kHillHeight) / (kHillReach.height + kRocks)) < 1;
}

/// Lamps still burn along the streets, but not where the player builds, on his hill, in the river nor behind walls.
void lightLamps(Brush& brush, const Plan& plan) {
    constexpr size_t kStep = 7;
    constexpr float kApart = 24;
    std::vector<Point> lamps;
    const auto isHidden = [&plan](Point foot) {
        return std::ranges::any_of(plan.town, [foot](const Thing& house) {
            // Measured in sizes of the house, and upwards is negative. Behind a house of size 50
            // no lamp stands from 5 to 40 above its foot, up to 18 to either side. Lamps are
            // painted after the houses and would shine through them.
            const Point way = (foot - house.foot) / house.size;
            return house.kind <= Thing::Bakery && std::abs(way.x) < 0.36f && way.y < -0.1f && way.y > -0.8f;
        });
    };
    const auto isFree = [&](Point foot) {
        if (isOnHill(foot) || isHidden(foot) || distance({plan.river}, foot) < 0) return false;
        // The place 84 farther down must be within the wall too, which keeps lamps away from its
        // near side; that is painted before them and could not hide them. Around a site of size
        // 100 the free ellipse reaches about 16 up, but 53 down.
        return isInside(plan.wall, foot + Point{0, 84}) && std::ranges::none_of(kSites, [foot](const Site& site) {
                   const Point way = foot - site.middle;
                   return std::hypot(way.x, 1.6f * way.y - 0.3f * site.size) < 0.55f * site.size;
               });
    };
    for (const Street& street : std::span(plan.streets).first(plan.age.litStreets)) {
        // Takes points 3, 10, 17 and so on, and stops before the last, since a direction needs the
        // next point. As kStep is odd, i is odd and even by turns, and the lamps change sides; an
        // even step would put them all on one. Neighbouring points must differ, or the length
        // below is 0.
        for (size_t i = kStep / 2; i + 1 < street.line.size(); i += kStep) {
            const Point along = street.line[i + 1] - street.line[i];
            const Point aside = Point{-along.y, along.x * 0.62f} * ((street.width / 2 + 3) / along.length());
            const Point foot = street.line[i] + (i % 2 == 0 ? aside : Point{} - aside);
            const auto isNear = [foot](Point other) { return (other - foot).length() < kApart; };
            if (!isFree(foot) || std::ranges::any_of(lamps, isNear)) continue;
            // Remembered before the brush is asked whether it reaches there. Otherwise the choice
            // of later lamps would depend on which part is being painted, and parts would not fit
            // together.
            lamps.push_back(foot);
            if (!brush.reaches({foot.x - 30, foot.y - 40, 60, 60})) continue;
            const Point lamp = foot - Point{0, 14};
            brush.ellipse(foot + Point{0, 1}, 22, 11).fillOut(0xffd88a, 0xffc060, 0.25f, 0);
            brush.path({foot, lamp}).line(0x30221c, 1.5f);
            brush.circle(lamp, 9).fillOut(0xffe08a, 0xffb040, 0.5f, 0);
            brush
                .polygon(
                    {lamp + Point{-2, -2}, lamp + Point{2, -2}, lamp + Point{1.3f, 2.4f}, lamp + Point{-1.3f, 2.4f}})
                .fill(0xffe898)
                .line(0x30221c, 0.7f);
            brush.path({lamp + Point{-2.4f, -2.4f}, lamp - Point{0, 4.6f}, lamp + Point{2.4f, -2.4f}})
                .line(0x30221c, 1.1f);
        }
    }
}

/// The sky of a clear morning, with mountains and a lake far behind the town. Its upper edge has a single colour, so
/// that the sky can go on there.
void openDistance(Brush& brush) {
    const float width = brush.width();
    if (!brush.reaches({0, 0, width, kHorizon + 40})) return;
    brush.box({0, 0, width, kHorizon + 4}).fillAlong({0, 0}, 0x7aa8e0, {0, kHorizon}, 0xf4ecdc);
    brush.ellipse({520, kHorizon}, 560, 92).fillOut(0xfff8e0, 0xffecc4, 0.7f, 0);
    brush.soft(2.5f, [&] {
        for (int cloud = 0; cloud < 7; ++cloud) {
            const auto luck = [cloud](int seed) { return chance(cloud, seed, 541); };
            const Point middle{60 + 170 * static_cast<float>(cloud) + 60 * luck(1), 14 + 30 * luck(2)};
            for (int puff = 0; puff < 14; ++puff) {
                const float along = 2 * chance(cloud, puff, 542) - 1;
                const float size = (1 - 0.7f * std::abs(along)) * (6 + 5 * chance(cloud, puff, 543));
                const Point at = middle + Point{along * (36 + 26 * luck(3)), -0.3f * size};
                brush.ellipse(at, 1.6f * size, 0.62f * size).fillDown(0xfff4e0, 0xe8a8a0, 0.55f);
            }
        }
    });
    // Peaks in the first sun, and lower ones behind them.
    const auto range = [&brush](float top, float high, int number, float haze) {
        const land::Climate& climate = land::climateOf(2);
        const Rect area{0, top, brush.width(), high};
        brush.lit(
            [&] {
                brush.box(area).print(land::model::mountains(climate, {1152, 150}, number), area);
            },
            [&] {
                brush.box(area).fillAlong({0, top}, 0xc8b8dc, {0, top + high}, 0xf4dcb8, haze, 0.9f);
            });
    };
    range(kHorizon - 66, 80, 7, 0.7f);
    range(kHorizon - 44, 64, 5, 0.45f);
    brush.ellipse({985, kHorizon + 16}, 96, 8).fillDown(0xfff0cc, 0x8fc0d8);
}

/// The land's end melts into the mountains: wooded hills lie before them, and the morning's haze on all that is far.
void lieInHaze(Brush& brush) {
    constexpr uint32_t kHaze = 0xe4e8f0;
    constexpr float kThick = 0.5f;
    constexpr float kAbove = 30;
    constexpr float kBelow = 120;
    const float width = brush.width();
    if (!brush.reaches({0, kHorizon - kAbove, width, kAbove + kBelow})) return;
    brush.soft(1.6f, [&] {
        for (const auto& [foot, high, color] :
             {std::tuple{kHorizon, 15.0f, 0x98a8c4u}, {kHorizon + 7, 11.0f, 0x90b09cu}}) {
            std::vector<Point> ridge{{-40, foot + kAbove}};
            for (const float x : steps(-40, width + 40, 36))
                ridge.push_back({x, foot - high * (0.25f + chance(static_cast<int>(x), static_cast<int>(high), 611))});
            ridge.push_back({width + 40, foot + kAbove});
            // The colour fades to nothing at 20 below the horizon, before the shape ends at 30 or
            // more, so its straight lower edge is never seen.
            brush.curve(ridge).fillAlong({0, kHorizon}, color, {0, kHorizon + 20}, color, 0.94f, 0);
        }
    });
    // Two boxes meet 10 below the horizon, both with kThick there: the haze grows from nothing
    // above and fades again below, without a seam.
    brush.box({0, kHorizon - kAbove, width, kAbove + 10})
        .fillAlong({0, kHorizon - kAbove}, kHaze, {0, kHorizon + 10}, kHaze, 0, kThick);
    brush.box({0, kHorizon + 10, width, kBelow})
        .fillAlong({0, kHorizon + 10}, kHaze, {0, kHorizon + 10 + kBelow}, kHaze, kThick, 0);
}

}  // namespace

void town(Brush& brush, int growth) {
    const auto shared = shareWhilePainting<Plan>(growth);
    const Plan& plan = *shared;
    // Called twice: the far side of the wall comes before the houses, which cover it, and the near
    // side after them.
    const auto enclose = [&](bool isFar) {
        hasGreatWall(growth) ? fortify(brush, plan.wall, isFar) : fence(brush, plan.wall, isFar, growth);
    };
    openDistance(brush);
    plan.ground.paint(brush);
    // Frost lies on the streets, too.
    if (brush.isWinter()) brush.box({0, kHorizon, brush.width(), brush.height()}).fill(0xe4ecfc, 0.3f);
    crossMoat(brush);
    shadeTrees(brush, plan.woods);
    for (const Thing& tree : plan.woods) paint(brush, tree);
    // After the woods, which it makes pale, but before the wall and the houses, which stay clear
    // of it.
    lieInHaze(brush);
    enclose(true);
    if (plan.age.pavedStreets > 0) {
        adorn(brush);
        plantFlowerBed(brush);
    }
    if (plan.age.pavesYards) distinguishSites(brush);
    faceHill(brush, plan.ground.getHill());
    for (const auto& [middle, way] : kBridges) bridge(brush, middle, way);
    if (!brush.isWinter()) growLilies(brush);
    cutSteps(brush);
    shadeTrees(brush, plan.town);
    // Small and pale, they leave the eye to what the player builds.
    paintInHaze(brush, plan.town, 0.3f);
    enclose(false);
    if (hasGreatWall(growth)) {
        sluice(brush, {946, 792});
        breach(brush);
    }
    shine(brush, {645, 430});
    // After shine, so that its light and its blue don't lie over the lamps.
    lightLamps(brush, plan);
}

}  // namespace scenery
