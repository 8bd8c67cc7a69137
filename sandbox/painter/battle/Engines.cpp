/*
 * Draws engines and works of a siege: catapult, ballista, tower, trap, wall and wagon, each with
 * cloth in the colours handed in. Each adds bodies of one material to a Sculpture, with helpers
 * for oak, iron, rope and masonry, and then shapes them with a Chisel in the frame of a Place,
 * where y points up and z to the front. Most end in show, which lays a shadow and paints the
 * sculpture over it. The wall is painted into a box instead, and the trap is built up in layers,
 * so there the order of the painting makes the picture.
 */
#include "sandbox/painter/battle/Engines.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/sculpture/Stonework.h"

using namespace ink;

namespace engine {

namespace {

using sculpture::Body;
using sculpture::Chisel;
using sculpture::colour;
using sculpture::Place;
using sculpture::Sculpture;
using sculpture::Stuff;
using sculpture::Vector;

// Factors for mirrored parts: a part at side * 15 comes once at -15 and once at 15.
constexpr std::array kBoth{-1.0f, 1.0f};

// Stays within 0.065 to either side of zero. oak uses it for relief and dye alike, so the shade
// follows the furrows; three times as strong there, it keeps the colour between about 0.8 and 1.2.
float grainAt(const Vector& at) {
    return 0.035f * std::sin(4.3f * at.x + 1.1f * std::sin(0.5f * at.y + 0.3f * at.z)) +
           0.03f * std::sin(2.1f * at.x + 3.7f * at.z);
}

// Each call adds another body, and callers keep the reference while they add more. They rely on
// add leaving earlier bodies where they are. The same goes for iron, rope and masonry.
Body& oak(Sculpture& sculpture, const Place& place) {
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Leather, .colour = colour(0x7c4d26)});
    body.relief = grainAt;
    body.dye = [](const Vector& at, Stuff& stuff) { stuff.colour = stuff.colour * (1 + 3 * grainAt(at)); };
    return body;
}
Body& iron(Sculpture& sculpture, const Place& place) {
    return sculpture.add(place, {.kind = Stuff::Kind::Metal, .colour = colour(0x8a929e)});
}
Body& rope(Sculpture& sculpture, const Place& place) {
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Cloth, .colour = colour(0xb8935c)});
    // The sum of x, y and z makes the ridges run aslant, about 2.4 units apart, like twisted
    // strands.
    body.relief = [](const Vector& at) { return 0.25f * std::sin(2.6f * (at.x + at.y + at.z)); };
    return body;
}
Body& masonry(Sculpture& sculpture, const Place& place) {
    return sculpture::stonework(sculpture, place, 0xb89c78, 6);
}

void beam(const Chisel& wood, const Vector& from, const Vector& to, float thick) {
    wood.limb(from, to, thick, thick);
}

// Four wheels, at aside to both sides and 24 to the front and back. The place's origin is on the
// ground.
void wheels(Sculpture& sculpture, const Place& place, float radius, float aside) {
    constexpr float kApart = 24;
    Body& wood = oak(sculpture, place);
    Body& rim = iron(sculpture, place);
    for (const float side : kBoth) {
        for (const float along : kBoth) {
            // As high as the wheel's radius, so that it stands on the ground whatever its size.
            const Vector hub{side * aside, radius, along * kApart};
            // A ring lies flat by itself; a lean of 90 turns its axis sideways, along the axle.
            Chisel(wood).ring(hub, {radius, 2.2f, radius}, 2.2f, {.lean = 90});
            Chisel(rim).ring(hub, {radius + 1.4f, 2.6f, radius + 1.4f}, 0.9f, {.lean = 90}).ball(hub, {4, 3.4f, 3.4f});
            constexpr int kSpokes = 4;
            for (int i = 0; i < kSpokes; ++i) {
                // Half a turn is enough, as each limb runs through the hub to both sides: four of
                // them look like eight spokes.
                const float turn = 3.14159f * static_cast<float>(i) / kSpokes;
                const Vector out{0, radius * std::sin(turn), radius * std::cos(turn)};
                Chisel(wood).limb(hub - out, hub + out, 1.1f, 1.1f);
            }
        }
    }
}

void pennant(Sculpture& sculpture, const Place& place, const Vector& foot, const Ink& cloth) {
    Chisel(oak(sculpture, place)).limb(foot, foot + Vector{0, 26, 0}, 0.9f, 0.9f);
    Body& flag = sculpture.add(place, {.kind = Stuff::Kind::Cloth, .colour = colour(cloth.middle)});
    // The cloth is cut in an unturned Place, so it blows to the right whichever way the engine is
    // turned. Only its start goes through place.out, to stay at the pole: 20 + 6 is the pole's
    // top, 26.
    Chisel(flag, Place()).plate(place.out(foot + Vector{0, 20, 0}), {{0, 6}, {22, 1}, {0, -5}}, 0.6f, 0.4f);
    flag.relief = [](const Vector& at) { return 0.8f * std::sin(0.5f * at.x + 0.3f * at.z); };
}

/// As it stands before us, seen a little from above.
Place standing(float aside) {
    // The turn to the side is the inner one. It goes about the engine's own upright axis, and the
    // tilt towards us stays the same for each engine.
    return Place().at({}, {.nod = 10}).at({}, {.aside = aside});
}

// The shadow does not grow with the scale, only the sculpture does.
void show(Brush& brush, const Sculpture& sculpture, Point foot = {50, 108}, float scale = 1) {
    // The sun stands on the left.
    brush.ellipse(foot + Point{6, 0}, 50, 10).fillOut(0x0c0814, 0x0c0814, 0.9f, 0);
    sculpture.paint(brush, foot, scale);
}

// Both public catapults come here. They differ only in the arm, the stone and the rope that holds
// it back, so one picture can follow the other without a jump elsewhere.
void catapult(Brush& brush, const Ink& cloth, bool hasThrown) {
    Sculpture sculpture;
    const Place place = standing(52);
    wheels(sculpture, place, 10, 21);
    Body& wood = oak(sculpture, place);
    const Chisel frame(wood);
    for (const float side : kBoth) {
        frame.slab({side * 15, 14, 0}, {2.8f, 3.4f, 38}, 0.8f);
        beam(frame, {side * 15, 16, 10}, {side * 13, 54, -2}, 2.4f);
        beam(frame, {side * 15, 16, -20}, {side * 13, 54, -2}, 2.4f);
    }
    for (const float z : {-34.0f, 6.0f, 34.0f}) frame.slab({0, 14, z}, {17, 2.6f, 2.8f}, 0.8f);
    beam(frame, {-16, 54, -2}, {16, 54, -2}, 3.2f);
    Body& cords = rope(sculpture, place);
    // The bundle of cords that drives the arm. Both positions of the arm start within it, at 18
    // high and 2 to the front.
    Chisel(cords).limb({-14, 19, 2}, {14, 19, 2}, 5, 5);
    if (hasThrown) {
        // The same arm, swung from 36 behind to 12 in front. The spoon now stands upright, and
        // stone and rope are gone.
        frame.limb({0, 18, 2}, {0, 92, 12}, 3.4f, 2).ball({0, 96, 15}, {8, 8, 3.4f}, {.nod = 12});
    } else {
        // Its arm is drawn back, and a stone waits in the spoon.
        frame.limb({0, 18, 2}, {0, 84, -36}, 3.4f, 2).ball({0, 87, -39}, {8, 3.4f, 8}, {.nod = -30});
        Chisel(iron(sculpture, place)).ball({0, 93, -37}, 6.6f);
        // Runs from the drawn arm down to the rear cross beam, which lies at -34.
        Chisel(cords).limb({0, 62, -22}, {0, 18, -32}, 0.8f, 0.8f);
    }
    Body& sign = sculpture.add(place, {.kind = Stuff::Kind::Cloth, .colour = colour(cloth.middle)});
    // The frame's outer face is at 15 + 2.8 = 17.8, so the sign lies just outside it.
    Chisel(sign).slab({18.6f, 22, 2}, {0.6f, 9, 10}, 0.6f);
    pennant(sculpture, place, {15, 16, 34}, cloth);
    show(brush, sculpture);
}

}  // namespace

void catapult(Brush& brush, const Ink& cloth) {
    catapult(brush, cloth, false);
}
void thrownCatapult(Brush& brush, const Ink& cloth) {
    catapult(brush, cloth, true);
}

void ballista(Brush& brush, const Ink& cloth) {
    Sculpture sculpture;
    // Tilted by 24 where standing takes 10, so that we see the stock and the bolt from farther
    // above.
    const Place place = Place().at({}, {.nod = 24}).at({}, {.aside = 62});
    // Its foot is a heavy trestle.
    const Chisel frame(oak(sculpture, place));
    for (const float side : kBoth) {
        frame.slab({side * 17, 3, -4}, {3, 3, 32}, 0.8f);
        for (const float end : {-26.0f, 18.0f}) beam(frame, {side * 17, 5, end}, {side * 5, 40, -4}, 2.6f);
    }
    for (const float end : {-28.0f, 20.0f}) frame.slab({0, 4, end}, {20, 2.6f, 3}, 0.8f);
    // It aims above the wall.
    const Place aim = place.at({0, 48, 0}, {.nod = -20});
    // From here on the parts are in the frame of aim, 48 above the ground and tilted. Whatever is
    // to point along with the bolt belongs there; the trestle stays in place.
    const Chisel stock(oak(sculpture, aim));
    stock.slab({0, 0, -6}, {4.6f, 3.6f, 46}, 1);
    for (const float high : {-10.0f, 16.0f}) stock.slab({0, high, 30}, {25, 2.6f, 5}, 0.8f);
    for (const float side : kBoth)
        stock.slab({side * 8, 3, 30}, {2, 13, 4}, 0.6f).slab({side * 23, 3, 30}, {2, 13, 4}, 0.6f);
    // Two bundles of cord hold its arms.
    const Chisel cords(rope(sculpture, aim));
    // They stand between the inner and the outer posts, at 8 and 23, and between the plates at -10
    // and 16.
    for (const float side : kBoth) cords.limb({side * 15.5f, -8, 30}, {side * 15.5f, 14, 30}, 4.4f, 4.4f);
    Body& steel = iron(sculpture, aim);
    const Chisel arms(steel);
    for (const float side : kBoth) {
        arms.lock({{side * 15, 3, 30}, {side * 38, 4, 28}, {side * 58, 5, 12}}, 3.6f, 1.8f, 4);
        // Each half of the string runs from an arm's tip to the bolt's rear end at -28, so it
        // looks drawn. Whoever moves the bolt has to move this point too.
        cords.limb({side * 57, 5, 13}, {0, 6, -28}, 0.9f, 0.9f);
        for (const float high : {-10.0f, 16.0f}) arms.slab({side * 15.5f, high, 30}, {5, 3.2f, 5.6f}, 0.6f);
    }
    // The bolt is as long as a man, and feathered.
    arms.limb({0, 8, 66}, {0, 8, 72}, 2.6f, 4.6f).limb({0, 8, 72}, {0, 8, 92}, 4.6f, 0.3f);
    // Ends at 68, inside the iron head that starts at 66, so no gap shows between them.
    Chisel(oak(sculpture, aim)).limb({0, 8, -28}, {0, 8, 68}, 2, 2);
    Body& feathers = sculpture.add(aim, {.kind = Stuff::Kind::Cloth, .colour = colour(kCloth.light)});
    Chisel(feathers).slab({0, 13, -20}, {0.7f, 5, 8}, 0.5f).slab({0, 9, -20}, {6, 0.7f, 8}, 0.5f);
    Body& sign = sculpture.add(aim, {.kind = Stuff::Kind::Cloth, .colour = colour(cloth.middle)});
    Chisel(sign).slab({0, 3, 35.4f}, {5.4f, 9, 0.6f}, 0.5f);
    show(brush, sculpture, {46, 106});
}

namespace {

/// Those of the house whose cloth it is keep watch on the wall.
void watch(Brush& brush, const Ink& cloth) {
    // Compares addresses, not colours: the cloth has to be one of the very inks that kHouseInks
    // points to, as a copy of equal colour is not found. Its position there is the number of the
    // house.
    const auto* house = std::ranges::find(kHouseInks, &cloth);
    const int archer = backdrop::ofHouse(backdrop::kArcher, static_cast<int>(house - std::begin(kHouseInks)));
    backdrop::company(
        brush, {0x2a1c3a, 0.05f, 0xffe8b8, -1},
        {{{15, 86}, 37, archer}, {{86, 86}, 37, archer + people::kNeighbour, people::Pose::Stands, true}});
}

}  // namespace

void tower(Brush& brush, const Ink& cloth) {
    // Painted first, so that the wall hides their feet. The one at 86 is 36 / 0.84, about 43, from
    // the middle, and thus looks out between the merlons at 36 and 52.
    watch(brush, cloth);
    Sculpture sculpture;
    // The wall faces us while the tower is turned by 24, so they need two places.
    const Place along = standing(0);
    const Chisel wall(masonry(sculpture, along));
    wall.slab({0, 16, -2}, {58, 17, 9}, 1);
    for (const float x : {-52.0f, -36.0f, 36.0f, 52.0f}) wall.slab({x, 37, 4}, {5, 6, 3}, 0.8f);
    const Place place = standing(24);
    const Chisel stones(masonry(sculpture, place));
    // Its foot is broader, and its platform stands out on all sides.
    stones.cone({0, 10, 0}, {25, 10, 25}, 0.8f, 1).cone({0, 36, 0}, {19, 28, 19}, 0.92f, 1);
    stones.cone({0, 66, 0}, {23, 4, 23}, 1, 0.8f);
    for (int i = 0; i < 10; ++i) {
        // A tenth of a full turn in radians. The six posts below use 1.0472, a sixth.
        const float turn = 0.6283f * static_cast<float>(i);
        // Reaches from 68 to 78, and the platform's top is at 70, so the blocks are sunk in by 2.
        const Vector at{21 * std::sin(turn), 73, 21 * std::cos(turn)};
        stones.slab(at, {3.6f, 5, 3.6f}, 0.6f);
    }
    const Chisel posts(oak(sculpture, place));
    for (int i = 0; i < 6; ++i) {
        const float turn = 1.0472f * static_cast<float>(i) + 0.3f;
        const Vector at{15 * std::sin(turn), 68, 15 * std::cos(turn)};
        // They end at 92, inside the roof, which starts at 104 - 15 = 89.
        posts.limb(at, at + Vector{0, 24, 0}, 1.4f, 1.4f);
    }
    Body& roof = sculpture.add(place, {.kind = Stuff::Kind::Cloth, .colour = colour(cloth.middle)});
    Chisel(roof).cone({0, 104, 0}, {23, 15, 23}, 0.05f, 0.6f);
    // The rows are about 4.2 high. Relief and dye share this, so the tiles' shade fits their
    // shape; between rows it falls to 0, and the colour to 0.6.
    const auto tile = [](const Vector& at) {
        return std::abs(std::sin(0.75f * at.y)) * (0.7f + 0.3f * std::sin(1.6f * at.x));
    };
    roof.relief = [tile](const Vector& at) { return 0.6f * tile(at); };
    roof.dye = [tile](const Vector& at, Stuff& stuff) { stuff.colour = stuff.colour * (0.6f + 0.45f * tile(at)); };
    // Loopholes lie deep and dark in the wall.
    Body& slit = sculpture.add(place, {.kind = Stuff::Kind::Cloth, .colour = colour(0x14100e)});
    for (const auto& [turn, high] : {std::pair{-0.75f, 46.0f}, {0.25f, 34.0f}}) {
        // The shaft narrows from 19 to about 17.5, so at 18.1 the slits lie in its surface at both
        // heights. A change to the shaft needs a new number here.
        const Vector at{18.1f * std::sin(turn), high, 18.1f * std::cos(turn)};
        Chisel(slit).slab(at, {1.1f, 5.4f, 1.1f}, 0.4f).slab(at, {2.8f, 1, 1.1f}, 0.4f);
    }
    pennant(sculpture, place, {0, 112, 0}, cloth);
    show(brush, sculpture, {50, 108}, 0.84f);
}

namespace {

/// On the ground around a pit, and on twigs above its far half: they were to hide it.
void cover(Sculpture& sculpture, const Place& place) {
    const Chisel twigs(oak(sculpture, place));
    for (const float x : {-32.0f, -12.0f, 9.0f, 29.0f})
        twigs.limb({x, 1, -36}, {x + 9 * std::sin(x), 1, -8}, 1.3f, 0.8f);
    constexpr std::array kLeaves{0x5c6a26U, 0x8a4a1cU, 0xa8742aU};
    const std::vector<Point> outline{{-7, 0}, {-3, 3}, {1, 3.4f}, {4, 2}, {8, 0}, {4, -2}, {1, -3.4f}, {-3, -3}};
    constexpr int kCount = 66;
    // A body has one colour, so there are three of them. Each takes every third number, starting
    // at its own, so no leaf comes twice and the numbers spread over the whole ring.
    for (size_t color = 0; color < kLeaves.size(); ++color) {
        const Chisel leaves(sculpture.add(place, {.kind = Stuff::Kind::Cloth, .colour = colour(kLeaves[color])}));
        for (size_t i = color; i < kCount; i += kLeaves.size()) {
            // The golden angle spreads them without a pattern.
            const auto at = static_cast<float>(i);
            // Between 0.82 and 1.22 of the oval of 46 by 33, so some leaves lie over the edge and
            // some beyond it.
            const float out = 1.02f + 0.2f * std::sin(7 * at);
            const Vector middle{46 * out * std::sin(2.4f * at), 1.2f, 33 * out * std::cos(2.4f * at)};
            // Keeps the near side free. Leaf 0, for example, comes to 33 * 1.02, about 33.7, and
            // is left out.
            if (middle.z < 24)
                leaves.plate(middle, outline, 0.5f, 0.3f, {.aside = 70 * at, .nod = 80, .lean = 24 * std::sin(at)});
        }
    }
}

/// With a crest, and an opening for the face.
void leftHelmet(Sculpture& sculpture, const Place& place, const Ink& crest) {
    Body& steel = iron(sculpture, place);
    Chisel(steel).ball({0, 3, 0}, {10, 11, 11}).add(1.5f).cone({0, -5, 0}, {10.5f, 7, 11.5f}, 0.95f, 0.6f);
    // Cuts only the steel, as that is the body under this chisel: a wide opening for the eyes and
    // a narrow one below it.
    Chisel(steel).carve(0.6f).slab({0, -3, 11}, {7, 3, 7}, 1.4f).slab({0, -9, 11}, {2.4f, 8, 7}, 1);
    // The dark inside is a body of its own, a little smaller than the steel, so it shows only
    // where the face is cut out.
    Chisel(sculpture.add(place, {.kind = Stuff::Kind::Cloth, .colour = colour(0x0a0a10)}))
        .ball({0, 1, 0}, {9, 10, 9.6f})
        .cone({0, -5, 0}, {9, 6.6f, 9.8f}, 0.95f, 0.4f);
    Chisel(sculpture.add(place, {.kind = Stuff::Kind::Metal, .colour = colour(kGold.middle)}))
        .ring({0, 2.4f, 0}, {10.4f, 0.9f, 11.4f}, 0.6f);
    Chisel(sculpture.add(place, {.kind = Stuff::Kind::Hair, .colour = colour(crest.middle)}))
        .lock({{0, 13, 9}, {0, 17, 2}, {0, 14, -9}, {0, 4, -15}}, 2.6f, 2);
}

/// A hole between paving stones, whose far side lies in the light.
Brush& hole(Brush& brush) {
    // Only sets the outline. The caller fills or strokes it, so that each layer of the hole has
    // the same edge.
    return brush.polygon({{10, 68}, {90, 67}, {101, 108}, {-1, 109}});
}

}  // namespace

void trap(Brush& brush, const Ink& cloth) {
    constexpr Point kMiddle{50, 88};
    hole(brush).line(0x2c2420, 5, 0.6f).fillDown(0x6c5a4c, 0x060304).line(0xc8b49c, 1.6f);
    // Only the strip from 66 to 74 is painted again, lighter: the far side of the pit.
    brush.box({-5, 66, 110, 8}).inside([&] { hole(brush).fillDown(0xa08c78, 0x4c3c34); });
    const Place place = Place().at({}, {.nod = 40});
    Sculpture pit;
    const Chisel stakes(oak(pit, place));
    const Chisel tips(iron(pit, place));
    // Two rows of five, at 14 and at -8, the rear one shifted by 7 so that its stakes stand in the
    // gaps.
    for (int i = 0; i < 10; ++i) {
        const auto number = static_cast<float>(i % 5);
        const bool isFront = i < 5;
        const Vector foot{(isFront ? -31 : -24) + 15 * number, -34, isFront ? 14.0f : -8.0f};
        // The stakes spread slightly outwards, by up to 3.2, and their lengths vary between 32 and
        // 40. With the iron on them, all come to stand above the ground at 0.
        const Vector top = foot + Vector{1.6f * (number - 2), 36 + 4 * std::sin(3.1f * static_cast<float>(i)), 2};
        stakes.limb(foot, top, 3.4f, 2.8f);
        tips.limb(top, top + Vector{0, 17, 0}, 3.5f, 0.15f);
    }
    // Its near edge hides their feet.
    brush.box({-10, -20, 120, 127}).inside([&] { pit.paint(brush, kMiddle, 1.1f); });
    // Lies over the stakes, from clear at 92 to almost black at 108, so that their lower parts
    // sink into the dark.
    brush.box({-5, 92, 110, 30}).inside([&] {
        hole(brush).fillAlong({0, 92}, 0x060304, {0, 108}, 0x060304, 0, 0.85f);
    });
    // A second sculpture, because what lies on the ground must be neither cut off by the pit's box
    // nor darkened with it.
    Sculpture around;
    cover(around, place);
    // Somebody was careless: his helmet is left.
    leftHelmet(around, place.at({47, 9, 20}, {.aside = -28, .nod = -22, .lean = -14}), cloth);
    pennant(around, place, {-50, 0, 6}, cloth);
    around.paint(brush, kMiddle, 1.08f);
}

void wall(Brush& brush, const Ink& cloth) {
    Sculpture sculpture;
    const Place place = standing(-16);
    const Chisel stones(masonry(sculpture, place));
    // 58 to each side is more than the box below lets through, even after the turn of 16 degrees.
    // Thus the ends are never seen.
    stones.slab({0, 26, 0}, {58, 34, 10}, 1);
    for (const float x : {-44.0f, -22.0f, 0.0f, 22.0f, 44.0f}) stones.slab({x, 66, 0}, {7.4f, 8, 10}, 1);
    Body& flag = sculpture.add(place, {.kind = Stuff::Kind::Cloth, .colour = colour(cloth.middle)});
    // Hangs before the wall's face, which is at 10. Its upper edge is at 32 + 20 = 52, right below
    // the iron bar.
    Chisel(flag).plate({0, 32, 11.4f}, {{-12, 20}, {12, 20}, {12, -18}, {0, -26}, {-12, -18}}, 0.8f, 0.6f);
    flag.relief = [](const Vector& at) { return 0.7f * std::sin(0.5f * at.x); };
    Body& star = sculpture.add(place, {.kind = Stuff::Kind::Metal, .colour = colour(kGold.middle)});
    Chisel(star).ball({0, 36, 12}, {6, 6, 1.2f});
    Body& bar = iron(sculpture, place);
    Chisel(bar).limb({-14, 52.4f, 12}, {14, 52.4f, 12}, 1, 1);
    for (const float side : kBoth) {
        const Vector at{side * 33, 40, 13};
        Chisel(bar).limb(at, at + Vector{0, 9, 3}, 1.5f, 2.2f);
        // A colour above 1 is meant here: the fire gives light of its own instead of being lit.
        Body& fire = sculpture.add(place, {.kind = Stuff::Kind::Glowing, .colour = {1.6f, 0.75f, 0.16f}});
        Chisel(fire)
            .add(2)
            .ball(at + Vector{0, 12, 4}, {2.8f, 4, 2.8f})
            .limb(at + Vector{0, 13, 4}, at + Vector{0.6f, 21, 4}, 2, 0.3f);
    }
    // The wall goes on to both sides.
    brush.box({-2, -20, 104, 150}).inside([&] { sculpture.paint(brush, {50, 104}, 1); });
}

void wagon(Brush& brush, const Ink& cloth) {
    Sculpture sculpture;
    const Place place = standing(-66);
    wheels(sculpture, place, 12, 17);
    const Chisel box(oak(sculpture, place));
    box.slab({0, 19, 0}, {14, 2.6f, 37}, 0.8f).slab({0, 27, -37}, {15, 8, 1.8f}, 0.8f);
    for (const float side : kBoth) box.slab({side * 15, 27, 0}, {1.8f, 8, 38}, 0.8f);
    // The shaft for the team, rising from the floor to the front.
    beam(box, {0, 19, 34}, {0, 32, 78}, 1.7f);
    // Its cloth sags between the hoops that carry it.
    const uint32_t worn = mixed(cloth.middle, 0x8a7a68, 0.3f);
    Body& cover = sculpture.add(place, {.kind = Stuff::Kind::Cloth, .colour = colour(worn)});
    // A nod of 90 lays the cone on its side, so that its half height of 37 runs along the wagon.
    Chisel(cover).cone({0, 42, 0}, {19, 37, 21}, 1, 4, {.nod = 90});
    // First hollows out the front, from 10 to beyond the end at 37, then takes away all below 28,
    // so that an arch is left over the box.
    Chisel(cover).carve(1).cone({0, 42, 26}, {15, 16, 17}, 1, 3, {.nod = 90}).slab({0, 12, 0}, {30, 16, 50}, 1);
    // Zero at about each 18.5 units, which puts hoops at the middle, halfway and at both ends, 37;
    // between them the cloth sinks by up to 3. Whoever changes the length should change 0.17 with
    // it.
    cover.relief = [](const Vector& at) { return -3 * std::abs(std::sin(0.17f * at.z)); };
    Body& sacks = sculpture.add(place, {.kind = Stuff::Kind::Cloth, .colour = colour(0xb8935c)});
    // They lie in the hollow at the front, where the opening shows them. Being a body of their
    // own, they are not cut by the carving.
    Chisel(sacks).ball({-5, 33, 27}, {7, 8, 6}).ball({6, 32, 26}, {6, 7, 6});
    show(brush, sculpture, {50, 97});
}

}  // namespace engine
