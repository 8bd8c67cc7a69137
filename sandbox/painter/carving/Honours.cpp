/*
 * Carves prizes and tools from simple solids, one Body for each material or separately placed
 * part, and hands the finished Sculpture to present or show. The put functions add a thing at any
 * Place, so that the podium can reuse the cup and the medal that are also drawn alone. Stars come
 * in two forms: an outline of corners for plates, and a distance for the ridged star and the
 * flag's dye. The flags are drawn by one function, and an animal is painted over the cloth
 * afterwards.
 */
#include "sandbox/painter/carving/Honours.h"

#include <cmath>
#include <numbers>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Ink.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/carving/Table.h"

namespace carving {

namespace {

/// Of so many points, between two radii.
std::vector<Point> starOutline(int points, float outer, float inner) {
    std::vector<Point> outline;
    for (int i = 0; i < 2 * points; ++i) {
        // Half a step between two points, so that tips and notches take turns: five points have
        // ten corners, 36 degrees apart. The first is a tip that looks straight up.
        const float way = std::numbers::pi_v<float> * static_cast<float>(i) / static_cast<float>(points);
        const float out = i % 2 == 0 ? outer : inner;
        outline.push_back({out * std::sin(way), out * std::cos(way)});
    }
    return outline;
}

/// How far a place is out of a star with five points, or a little less.
float beyondStar(float x, float y, float outer) {
    constexpr float kTurn = 2 * std::numbers::pi_v<float> / 5;
    // Folds the plane into one half of one point, from 0 at its tip to 36 degrees at the notch, so
    // that a single edge stands for all ten.
    const float way = std::abs(std::remainder(std::atan2(x, y), kTurn));
    const float far = std::hypot(x, y);
    const Point at{far * std::cos(way), far * std::sin(way)};
    const Point notch{0.42f * outer * std::cos(kTurn / 2), 0.42f * outer * std::sin(kTurn / 2)};
    const Point edge{notch.x - outer, notch.y};
    // Which side of the edge from tip to notch, and how far: negative inside. For an outer radius
    // of 50 the middle gives about -17.5. Just past a tip the line is nearer than the tip itself,
    // hence a little less.
    return (edge.y * (at.x - outer) - edge.x * at.y) / std::hypot(edge.x, edge.y);
}

void putTrophy(Sculpture& things, const Place& place) {
    Chisel(things.add(place, matter::leather(0x4a1a22))).cone({0, 5, 0}, {21, 5, 21}, 0.86f, 1);
    const Chisel gold(things.add(place, matter::metal(kBrightGold)));
    gold.cone({0, 13, 0}, {16, 3, 16}, 0.5f, 1).add(3).limb({0, 14, 0}, {0, 34, 0}, 5, 4).ball({0, 25, 0}, {8, 4, 8});
    constexpr float kBrim = 78;
    Body& cup = things.add(place, matter::metal(kBrightGold));
    Chisel(cup).ball({0, kBrim - 4, 0}, {28, 43, 28});
    // The slab takes away what is above the brim, from 78 upwards, and the ball hollows out the
    // rest. Walls of about 3 remain at the sides, and a bottom of 7 between 31 and 38, where the
    // stem ends.
    Chisel(cup).carve(0.5f).ball({0, kBrim - 2, 0}, {25, 38, 25}).slab({0, kBrim + 30, 0}, {40, 30, 40}, 0.5f);
    // Petals are beaten into its lower half.
    cup.relief = [](const Vector& at) {
        // Fourteen petals. Because 7 is a whole number, they meet without a seam where the angle
        // jumps from one half turn to the other.
        return 1.3f * std::abs(std::sin(7 * std::atan2(at.x, at.z))) * smooth(58, 50, at.y);
    };
    // The chisel still works on its body after the cup was added, so Sculpture must keep earlier
    // bodies in place. At 59 the cup is 26.2 wide, so the lower ring of 26.4 lies close on it.
    gold.ring({0, kBrim, 0}, {27.5f, 1.8f, 27.5f}, 2.2f).ring({0, 59, 0}, {26.4f, 0.9f, 26.4f}, 1.6f);
    for (const float side : {-1.0f, 1.0f}) {
        const auto at = [side](float x, float y) { return Vector{side * x, y, 0}; };
        const Chisel handle(things.add(place, matter::metal(kBrightGold)));
        handle.lock({at(20, 43), at(36, 48), at(46, 62), at(44, 78), at(36, 81), at(28, 74)}, 3.4f, 2.4f, 26);
    }
    // Stones run around it, and a star marks its front.
    for (int i = 0; i < 10; ++i) {
        // Half a step of 36 aside, so the stones stand evenly to both sides of angle 0. Their
        // number is even, which lets the two tints alternate all the way round.
        const float way = 36 * static_cast<float>(i) + 18;
        gem(things, place.at(onRound(way, 28.4f, 69), {.aside = way, .nod = 90}), 3.4f, kTints[i % 2 == 0 ? 0 : 1]);
    }
    Chisel(things.add(place.at({0, 47, 26}, {.nod = 14}), matter::metal(0xd23a2c)))
        .plate({}, starOutline(5, 10, 4.4f), 2.6f, 0.6f);
}

/// Its disc stands around its place.
void putMedal(Sculpture& things, const Place& place) {
    for (const auto& [side, color] : {std::pair{-1.0f, 0xc41c28U}, {1.0f, 0x2458c8U}}) {
        Body& ribbon = things.add(place, silk(color));
        // The lower ends lie at 0 and at -2, so that the two ribbons pass behind one another there
        // instead of sharing one depth.
        Chisel(ribbon).strap({{{side * 19, 62, -2}, {0, 0, 1}, 9, 1},
                              {{side * 9, 38, -1}, {0, 0, 1}, 9, 1},
                              {{0, 18, -1 - side}, {0, 0, 1}, 8, 1}});
        // Both start slanting at 62. Cutting from 60 upwards gives them one level upper end.
        Chisel(ribbon).carve().slab({0, 76, 0}, {60, 16, 20}, 0);
    }
    const Chisel gold(things.add(place, matter::metal(kBrightGold)));
    gold.plate({}, starOutline(12, 33, 27), 2.6f, 1.2f).ring({0, 0, 2.4f}, {22, 1.2f, 22}, 2, {.nod = 90});
    Chisel(things.add(place, enamel(0xb01a20))).ball({0, 0, 2}, {19.6f, 19.6f, 5});
    // A sword lies on it.
    const Chisel steel(things.add(place.at({0, 0, 6}, {.lean = 42}), matter::metal(matter::kSilver)));
    steel.plate({}, {{-3, -6}, {3, -6}, {3, 11}, {0, 17}, {-3, 11}}, 1.4f, 0.6f);
    const Chisel hilt(things.add(place.at({0, 0, 6}, {.lean = 42}), matter::metal(kBrightGold)));
    hilt.limb({-7, -7, 0}, {7, -7, 0}, 1.7f, 1.7f).limb({0, -7, 0}, {0, -14, 0}, 1.7f, 1.7f).ball({0, -15.5f, 0}, 2.6f);
}

/// Of marble, with golden edges and a star on its front.
void putBlock(Sculpture& things, const Place& place, float half, float high) {
    Body& stone = things.add(place, marble());
    stone.dye = vein;
    const Chisel gold(things.add(place, matter::metal(kBrightGold)));
    Chisel(stone).slab({0, high / 2, 0}, {half, high / 2, 26}, 1);
    // Each band is 6 high and lies flush with the bottom or the top, so the block is exactly
    // `high` tall and things can be put on it at that height.
    for (const float edge : {3.0f, high - 3}) Chisel(stone).slab({0, edge, 0}, {half + 2.5f, 3, 28.5f}, 1);
    for (const float edge : {7.4f, high - 7.4f}) gold.slab({0, edge, 0}, {half + 1.2f, 1.2f, 27.2f}, 0.6f);
    // A block needs room for this star. At 38, the lowest one used here, its lower tips come down
    // to 8.7, just above the gold strip that ends at 8.6.
    gold.plate({0, high - 22, 26}, starOutline(5, 9, 4), 2, 0.6f);
}

}  // namespace

void trophy(Brush& brush) {
    Sculpture things;
    putTrophy(things, kGround);
    show(brush, things, {50, 91}, 1, 30);
}

void medal(Brush& brush) {
    Sculpture things;
    putMedal(things, Place().at({}, {.aside = -10, .nod = 6}));
    // With the disc's middle at 65, its rim of 33 ends at 98 and the ribbon, cut at 60, begins at
    // 5.
    present(brush, things, {50, 65}, 1);
}

void star(Brush& brush) {
    Sculpture things;
    Body& gold = things.add(Place().at({}, {.aside = -14, .nod = 8}), matter::metal(kBrightGold));
    Chisel(gold).shape({}, 52, [](const Vector& at) {
        const float beyond = beyondStar(at.x, at.y, 50);
        // Thickness grows with the distance from the edge, to about 13 in the middle, which raises
        // a ridge along each point. The first sum is 1.25 steep; times 0.7 that is 0.875, so the
        // value doesn't exceed the true distance.
        return 0.7f * std::max(std::abs(at.z) + 0.75f * beyond, beyond);
    });
    present(brush, things, {50, 54}, 1);
}

void coinPair(Brush& brush) {
    Sculpture things;
    coin(things, Place().at({11, -8, -14}, {.aside = -16, .nod = 80}), 36);
    coin(things, Place().at({-8, 5, 4}, {.aside = -16, .nod = 80}), 38);
    present(brush, things, {50, 50}, 1);
}

void soul(Brush& brush) {
    Sculpture things;
    const auto crystal = [&](const Place& place, float half, float high) {
        Body& body = things.add(place, {.kind = Stuff::Kind::Skin, .colour = {0.28f, 0.05f, 0.7f}, .gloss = 2});
        Chisel(body).shape({}, high + half, [=](const sculpture::Spots& at) {
            // A start that can't win: of six directions around the axis one has a side of at least
            // 0, and so a value of at least -half.
            sculpture::Lanes far = sculpture::lanes(-half);
            for (int i = 0; i < 6; ++i) {
                const Vector out = onRound(60 * static_cast<float>(i) + 12, 1);
                const sculpture::Lanes side = at.x * out.x + at.z * out.z;
                // Each side ends in slanting ones.
                const sculpture::Lanes end = 0.86f * side + 0.5f * sculpture::size(at.y) - 0.5f * high;
                // 0.86 and 0.5 are nearly a unit normal. On the axis the crystal ends at `high`,
                // at a side 1.72 * half lower: with 18 and 47 the upright part goes up to 16 and
                // the tip to 47.
                far = sculpture::most(far, sculpture::most(side - half, end));
            }
            return far;
        });
        body.dye = [=](const Vector& at, Stuff& own) {
            // It glows around a spot below the middle. Depth is left out, so the light seems to go
            // right through. The third power below keeps it narrow: half the glow adds an eighth.
            const float glow = smooth(1.1f * high, 0, Vector{at.x, at.y + 0.2f * high, 0}.length());
            own.colour = own.colour.towards({0.95f, 0.4f, 1.6f}, 0.6f * glow * glow * glow);
        };
    };
    crystal(Place().at({0, 2, 0}, {.aside = 8, .nod = 10}), 18, 47);
    crystal(Place().at({-29, -22, 6}, {.aside = 20, .nod = 10, .lean = -24}), 9, 25);
    crystal(Place().at({29, -23, 6}, {.nod = 10, .lean = 22}), 9, 24);
    // Before present, so that the haze lies behind the crystals.
    brush.circle({50, 50}, 52).fillOut(0xa860ff, 0x8040ff, 0.6f, 0);
    present(brush, things, {50, 50}, 1);
}

void book(Brush& brush) {
    Sculpture things;
    // Two steps, because the book is first turned about its own upright axis and then nodded as a
    // whole.
    const Place place = Place().at({}, {.nod = 16}).at({}, {.aside = 28});
    const Chisel cover(things.add(place, matter::leather(0x1f4fa8)));
    for (const float side : {-1.0f, 1.0f}) cover.slab({0, 0, 9 * side}, {33, 43, 2}, 1.4f);
    cover.slab({-33, 0, 0}, {2.6f, 43, 10.6f}, 2.2f);
    Body& pages = things.add(place, matter::cloth(0xf2e6c8));
    // Its 7.4 reach into the covers, which begin at 7, so no gap shows. Towards the other edges it
    // stays about 2 inside them.
    Chisel(pages).slab({0.6f, 0, 0}, {30.6f, 40.4f, 7.4f}, 0.6f);
    // It changes with depth alone, which draws lines along the edges like leaves, about 2.1 apart.
    pages.relief = [](const Vector& at) { return 0.25f * std::sin(3 * at.z); };
    const Chisel gold(things.add(place, matter::metal(kBrightGold)));
    for (const float high : {-1.0f, 1.0f})
        gold.slab({28, 38 * high, 9.6f}, {6.4f, 6.4f, 2.4f}, 1).slab({-26, 38 * high, 9.6f}, {6.4f, 6.4f, 2.4f}, 1);
    gold.slab({33, 0, 3}, {1.6f, 4.6f, 9}, 0.8f).slab({27, 0, 11}, {7, 4.6f, 1.6f}, 0.8f);
    gold.plate({0, 0, 11}, starOutline(8, 18, 9), 1.6f, 0.6f);
    gem(things, place.at({0, 0, 13}, {.nod = 90}), 7, kTints[0]);
    present(brush, things, {50, 50}, 0.98f);
}

void hammer(Brush& brush) {
    Sculpture things;
    const Place place = Place().at({}, {.aside = -24, .lean = 34});
    Body& wood = things.add(place, matter::leather(0x8a4e26));
    Chisel(wood).limb({0, 30, 0}, {0, -52, 0}, 4.6f, 5.4f);
    const Chisel red(things.add(place, matter::leather(0x7a2420)));
    red.cone({0, -38, 0}, {6, 13, 6}, 0.96f, 1);
    const Chisel steel(things.add(place, matter::metal(0xaab6c6)));
    // The heads begin at 16 and the middle part ends at 19, so the three pieces overlap and read
    // as one.
    steel.slab({0, 30, 0}, {19, 11, 11}, 2.5f)
        .slab({-23, 30, 0}, {7, 14, 14}, 2.5f)
        .slab({23, 30, 0}, {7, 14, 14}, 2.5f);
    const Chisel gold(things.add(place, matter::metal(kBrightGold)));
    gold.slab({0, 30, 0}, {6, 12, 12}, 1).ball({0, -54, 0}, 6.6f);
    present(brush, things, {47, 55}, 0.92f);
}

void podium(Brush& brush) {
    Sculpture things;
    const Place ground = Place().at({}, {.nod = 12});
    constexpr float kFirst = 62;
    constexpr float kSecond = 46;
    constexpr float kThird = 38;
    putBlock(things, ground, 33, kFirst);
    // 62 is 33 + 29, half of each block, so the steps touch.
    putBlock(things, ground.at({-62, 0, 0}), 29, kSecond);
    putBlock(things, ground.at({62, 0, 0}), 29, kThird);
    putTrophy(things, ground.at({0, kFirst, 0}));
    const auto put = [&](void (*thing)(Sculpture&, const Place&), const Place& place, float size) {
        // Remembers where the new bodies begin, so that only these are resized and not the steps
        // or the cup. Growing them about their own origin keeps that point where it was put.
        const size_t first = things.count();
        thing(things, place);
        things.enlarge(first, place.origin(), size);
    };
    put(putCrown, ground.at({62, kThird, 0}, {.aside = -10}), 0.72f);
    // The rim of 33 becomes 19.8 at this size, so the disc hangs just above the step. The ribbon
    // then ends 56 above it, by the bar at 57.
    put(putMedal, ground.at({-62, kSecond + 20, 2}, {.aside = 12}), 0.6f);
    // The medal hangs from a small stand.
    const Chisel wood(things.add(ground.at({-62, kSecond, -6}), matter::leather(0x5a2420)));
    wood.slab({0, 1.5f, 4}, {20, 1.5f, 12}, 0.6f)
        .limb({0, 2, 0}, {0, 57, 0}, 2, 2)
        .limb({-18, 57, 0}, {18, 57, 0}, 2, 2);
    show(brush, things, {50, 94}, 0.56f, 56);
}

namespace {

void showFlag(Brush& brush, const Ink& cloth, float star) {
    using sculpture::Lanes;
    constexpr float kLong = 72;
    constexpr float kHalf = 24;
    Sculpture things;
    const Place pole = Place().at({}, {.aside = 14});
    Chisel(things.add(pole, matter::leather(matter::kWood))).limb({0, 0, 0}, {0, 92, 0}, 3, 2.6f);
    const Chisel gold(things.add(pole, matter::metal(kBrightGold)));
    gold.ball({0, 94, 0}, 5)
        .cone({0, 87, 0}, {3.4f, 1.4f, 3.4f}, 1, 0.6f)
        .cone({0, 40, 0}, {3.4f, 1.4f, 3.4f}, 1, 0.6f);
    Body& silken = things.add(pole.at({2, 64, 0}), silk(cloth.middle));
    Chisel(silken).shape({}, 84, [](const sculpture::Spots& at) {
        const Lanes along = at.x / kLong;
        // No wind at the pole and more towards the free end, so the cloth stays fastened.
        const Lanes wind = sculpture::wave(at.x / 44 + 8.2f) * sculpture::most(along, sculpture::lanes(0));
        const Lanes high = sculpture::size(at.y - 3 * wind);
        // It ends in two points.
        const Lanes ends = sculpture::most(at.x - kLong + 15 * (1 - high / kHalf), -at.x);
        // The same wind moves the cloth by 8 in depth and by 3 up and down. The ends run from 57
        // in the middle to 72 at the edges, a notch 15 deep.
        const Lanes sides = sculpture::size(at.z - 8 * wind) - 0.7f;
        // The slanting ends and the wind make the value grow faster than the distance, the ends
        // alone 1.18 times, so it is scaled down.
        return sculpture::most(sides, sculpture::most(high - kHalf, ends)) * 0.6f;
    });
    silken.dye = [star](const Vector& at, Stuff& own) {
        const float isHem = smooth(0.6f, 0, std::abs(std::abs(at.y) - 19) - 0.8f);
        // With a star of 0 the edge in beyondStar has no length and would divide 0 by 0, so the
        // test must come first.
        const float isStar = star > 0 ? smooth(0.4f, -0.4f, beyondStar(at.x - 30, at.y, star)) : 0;
        const float isGold = std::max(isHem, isStar);
        own.colour = own.colour.towards(sculpture::colour(0xffc04a), isGold);
    };
    present(brush, things, {22, 99}, 1);
    // The cloth as present places it: 22 + 2 from the left and 99 - 64 - 24 = 11 from the top.
    // These numbers have to change together, also with the square for the animal.
    brush.stir(Stir::Kind::Flag, {24, 11, kLong, 2 * kHalf}, {24, 11});
}

}  // namespace

void flag(Brush& brush, const Ink& cloth) {
    showFlag(brush, cloth, 13);
}

void flagOfHouse(Brush& brush, const Ink& cloth, void (*animal)(Brush&, const Ink&)) {
    showFlag(brush, cloth, 0);
    // Painted after the flag, so that it lies on the cloth about where the star would be.
    brush.within({38, 16, 36, 36}, [&] { animal(brush, ink::kGold); });
}

}  // namespace carving
