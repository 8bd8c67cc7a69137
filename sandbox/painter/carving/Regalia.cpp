/*
 * Carves royal objects out of simple solids and paints them. Each drawing function fills a
 * Sculpture of its own: bodies are added with a place and a matter, Chisels shape them, and relief
 * or dye functions vary their surface. Painting comes last, once the bodies are complete. putCrown
 * is the shared piece, which stands alone, on a cushion or shrunk above the throne. References to
 * bodies stay in use while more are added, so adding must not move earlier ones.
 */
#include "sandbox/painter/carving/Regalia.h"

#include <cmath>
#include <numbers>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/carving/Table.h"

namespace carving {

namespace {

constexpr uint32_t kVelvet = 0xa3121c;

/// Half as wide as the crown's band is.
constexpr float kBand = 30;
// Keep it even: the stones alternate, and an odd count would put two alike side by side where the
// circle closes. With 8, the lilies that carry arches stand at 0, 90, 180 and 270 degrees.
constexpr int kLilies = 8;

/// So many degrees around the crown; it widens upwards.
Vector aroundCrown(float way, float high, float out = 0) {
    // At height 25 and 3 further out, the radius is 30 + 5 + 3 = 38.
    return onRound(way, kBand + 0.2f * high + out, high);
}

/// Three petals that a clasp holds together, with a stone in their middle.
void lily(Sculpture& things, const Chisel& gold, const Place& place, float way) {
    // The frame turns with the lily, so the petals have the same offsets all around. A nod of 11
    // degrees matches the widening of 0.2 per unit of height, which is about 11.3 degrees.
    const Chisel petals = gold.at(aroundCrown(way, 10), {.aside = way, .nod = 11}).add(1);
    petals.ball({0, 18, 0}, {4.8f, 11.5f, 2.6f}).limb({-5.5f, 6.5f, 0}, {5.5f, 6.5f, 0}, 2, 2);
    for (const float side : {-1.0f, 1.0f}) petals.ball({side * 7, 13, 0}, {3.2f, 7, 2.3f}, {.lean = side * 38});
    gem(things, place.at(aroundCrown(way, 25, 3), {.aside = way, .nod = 90}), 3.4f, kTints[0]);
}

}  // namespace

void putCrown(Sculpture& things, const Place& place) {
    Body& cap = things.add(place, matter::cloth(kVelvet));
    Chisel(cap).ball({0, 12, 0}, {30, 29, 30}).keep().slab({0, 30, 0}, {40, 29, 40}, 0);
    cap.relief = [](const Vector& at) {
        // Eight folds. The distance from the axis makes them fade out at the top, where the angle
        // jumps; at a radius of 30 they have their full 0.7.
        return 0.7f * std::cos(8 * std::atan2(at.x, at.z)) * std::hypot(at.x, at.z) / 30;
    };
    Body& metal = things.add(place, matter::metal(kBrightGold));
    const Chisel gold(metal);
    gold.ring({0, 6, 0}, {kBand + 0.6f, 6, kBand + 0.6f}, 1.4f);
    for (const float high : {0.6f, 11.4f}) gold.ring({0, high, 0}, {kBand + 1.6f, 1.3f, kBand + 1.6f}, 1.6f);
    const Chisel pearls(things.add(place, pearl()));
    for (int i = 0; i < kLilies; ++i) {
        const float way = 360.0f * static_cast<float>(i) / kLilies;
        lily(things, gold, place, way);
        const float next = way + 180.0f / kLilies;
        gold.add(1).limb(aroundCrown(next, 10), aroundCrown(next, 19), 2.2f, 1);
        pearls.ball(aroundCrown(next, 21.5f), 3);
        // Rubies and emeralds take turns, each with pearls at its sides.
        gem(things, place.at(aroundCrown(way, 6, 1), {.aside = way, .nod = 90}), 4.4f, kTints[i % 2 == 0 ? 1 : 3]);
        pearls.ball(aroundCrown(next, 6, 1), 1.9f);
        if (i % 2 == 1) continue;
        // An arch.
        const auto at = [way](float out, float high) { return onRound(way, out, high); };
        // Half an arch, as distance from the axis and height. The four halves meet on the axis at
        // 49, inside the ball added below, which spans 48.5 to 61.5.
        const std::vector<Vector> arch{at(35, 30), at(37, 44), at(22, 56), at(0, 49)};
        gold.lock(arch, 2.4f, 2.2f, 16);
        // Pearls sit at 1/9 to 7/9 of the way; the last stretch stays bare, as the halves crowd
        // together there.
        for (int j = 1; j < 8; ++j)
            pearls.ball(sculpture::onWay(arch, static_cast<float>(j) / 9) + at(1.6f, 1.8f), 1.7f);
    }
    gold.add(1)
        .ball({0, 55, 0}, 6.5f)
        .limb({0, 60, 0}, {0, 71, 0}, 1.8f, 2.2f)
        .limb({-5, 66, 0}, {5, 66, 0}, 2.1f, 2.1f);
}

namespace {

/// Of velvet, with golden cords and a tassel at each corner.
void putCushion(Sculpture& things, const Place& place, float half) {
    Body& velvet = things.add(place, matter::cloth(kVelvet));
    Chisel(velvet).add(6).ball({0, 9, 0}, {1.06f * half, 11, 1.06f * half}).slab({0, 8, 0}, {half, 3.6f, half}, 3);
    const Chisel gold(things.add(place, matter::metal(kBrightGold)));
    for (const float x : {-1.0f, 1.0f}) {
        for (const float z : {-1.0f, 1.0f}) {
            const Vector corner{x * half, 8, z * half};
            gold.ball(corner, 3.2f).cone(corner + Vector{x * 3, -6.5f, z * 3}, {3.4f, 4.5f, 3.4f}, 0.5f, 0.5f);
        }
        // Here x is a plain sign, first for the cords along z and then for those along x, so two
        // rounds give four cords.
        gold.limb({x * half, 8, -half}, {x * half, 8, half}, 1.5f, 1.5f);
        gold.limb({-half, 8, x * half}, {half, 8, x * half}, 1.5f, 1.5f);
    }
}

}  // namespace

void crown(Brush& brush) {
    Sculpture things;
    putCrown(things, kGround.at({}, {.aside = 8}));
    show(brush, things, {50, 88}, 1.2f, 42);
}

void enthronedCrown(Brush& brush) {
    Sculpture things;
    Body& stone = things.add(kGround, marble());
    stone.dye = vein;
    const Chisel plinth(stone);
    // The pieces overlap so that no gap shows: they span 0 to 8, 4 to 16, 12 to 52, 48.5 to 55.5
    // and 54.5 to 61.5.
    plinth.cone({0, 4, 0}, {50, 4, 50}, 1, 1)
        .cone({0, 10, 0}, {44, 6, 44}, 0.9f, 2)
        .cone({0, 32, 0}, {36, 20, 36}, 0.96f, 1);
    plinth.cone({0, 52, 0}, {36, 3.5f, 36}, 1.2f, 1).cone({0, 58, 0}, {49, 3.5f, 49}, 1, 1.5f);
    const Chisel gold(things.add(kGround, matter::metal(kBrightGold)));
    for (const float high : {16.6f, 47.5f}) gold.ring({0, high, 0}, {37, 1.4f, 37}, 2);
    putCushion(things, kGround.at({0, 61, 0}, {.aside = 8}), 36);
    // The cushion's middle rises to 61 + 20 = 81, so the crown sinks 6 into it.
    putCrown(things, kGround.at({0, 75, 0}, {.aside = 8}));
    show(brush, things, {50, 90}, 0.66f, 40);
}

void throne(Brush& brush) {
    Sculpture things;
    // Of dark marble, each step with a golden edge.
    Body& stone = things.add(kGround, marble(0x6a5496));
    stone.dye = vein;
    const Chisel edge(things.add(kGround, matter::metal(kBrightGold)));
    for (const float step : {0.0f, 1.0f, 2.0f}) {
        const Vector half{96 - 14 * step, 4, 62 - 9 * step};
        Chisel(stone).slab({0, 4 + 8 * step, 0}, half, 1);
        edge.slab({0, 6.6f + 8 * step, 0}, {half.x + 0.8f, 0.9f, half.z + 0.8f}, 0.4f);
    }
    // A carpet runs down to us.
    Body& carpet = things.add(kGround, matter::cloth(kVelvet));
    // It is 1 higher than each step and reaches 1 further forward, so it covers both treads and
    // fronts.
    for (const float step : {0.0f, 1.0f, 2.0f})
        Chisel(carpet).slab({0, 4.5f + 8 * step, 0}, {27, 4.5f, 63 - 9 * step}, 1);
    carpet.dye = [](const Vector& at, Stuff& own) {
        const float hem = smooth(1.8f, 1.2f, std::abs(std::abs(at.x) - 23));
        own.colour = own.colour.towards(sculpture::colour(kBrightGold), hem);
    };
    // The third step ends at 16 + 8 = 24; change the steps and this height has to follow.
    const Place seat = kGround.at({0, 24, -8});
    Body& metal = things.add(seat, matter::metal(kBrightGold));
    const Chisel gold(metal);
    // It stands on a broad foot.
    gold.slab({0, 2, 6}, {47, 2.6f, 36}, 1.5f).slab({0, 6, 4}, {42, 2, 31}, 1);
    // Its back.
    gold.slab({0, 66, -20}, {31, 48, 4}, 3).add(2).cone({0, 112, -20}, {31, 4, 17}, 1, 3, {.nod = 90});
    gold.slab({0, 22, 2}, {35, 5, 25}, 2);
    Body& velvet = things.add(seat, matter::cloth(kVelvet));
    const Chisel cloth(velvet);
    cloth.slab({0, 68, -16}, {24, 42, 3.5f}, 3).add(2).cone({0, 109, -16}, {24, 3.5f, 12}, 1, 3, {.nod = 90});
    cloth.add(4).slab({0, 30, 4}, {30, 5, 22}, 4).ball({0, 31, 4}, {28, 8, 20});
    // Buttons hold its padding.
    velvet.relief = [](const Vector& at) {
        // The seat shares this body. The back's padding faces us near -12.5, so this test keeps
        // the creases off the seat's front part.
        if (at.z > -9) return 0.0f;
        const float wide = 12;
        const float a = std::abs(std::sin((at.x + at.y) * std::numbers::pi_v<float> / wide));
        const float b = std::abs(std::sin((at.x - at.y) * std::numbers::pi_v<float> / wide));
        // The smaller wave is zero along both sets of diagonals, which makes the creases, and the
        // root keeps them narrow. At x = 6, y = 0 both waves are 1 and the padding stands out by
        // 2.2.
        return 2.2f * std::sqrt(std::min(a, b));
    };
    for (const float side : {-1.0f, 1.0f}) {
        const auto at = [side](float x, float y, float z) { return Vector{side * x, y, z}; };
        // Posts with orbs, arms that end in a scroll, and lions' paws.
        gold.cone(at(34, 62, -20), {5, 60, 5}, 0.9f, 1)
            .ball(at(34, 126, -20), 7)
            .ring(at(34, 118, -20), {4.6f, 1, 4.6f}, 1.6f);
        gold.lock({at(36, 56, -18), at(37, 54, 8), at(37, 50, 28)}, 4.4f, 5, 8).ball(at(37, 49, 30), {6.5f, 8, 8});
        gold.lock({at(36, 44, 26), at(38, 30, 22), at(35, 14, 26), at(36, 5, 30)}, 5, 4.2f, 8)
            .add(2)
            .ball(at(36, 5, 33), {7, 5, 8});
        // These pads need bodies of their own: they reach back to -12, where the velvet's relief
        // would crease them.
        Chisel(things.add(seat, matter::cloth(kVelvet))).limb(at(36.6f, 60, -12), at(37, 57, 16), 4, 4);
        gem(things, seat.at(at(37, 50, 37.5f), {.nod = 90}), 4, kTints[0]);
    }
    // Counted before the crown is added, so that enlarge shrinks the crown and leaves the throne
    // alone. Scaling about the crown's own origin keeps its foot on the back.
    const size_t first = things.count();
    const Place top = seat.at({0, 128, -20});
    putCrown(things, top);
    things.enlarge(first, top.origin(), 0.45f);
    show(brush, things, {50, 90}, 0.49f, 48);
}

void dais(Brush& brush, Point foot, std::initializer_list<Size> steps) {
    Sculpture things;
    // Those who stand there are seen from the front.
    const Place place = Place().at({}, {.nod = 6});
    Body& stone = things.add(place, marble(0xb8a288));
    // The first step sets the scale, so there must be at least one. A width of 100 gives a unit of
    // 2, which doubles the veins and the trim.
    const float unit = steps.begin()->width / 50;
    stone.dye = [unit](const Vector& at, Stuff& own) { vein(at * (1 / unit), own); };
    const Chisel gold(things.add(place, matter::metal(kBrightGold)));
    for (const Size& step : steps) {
        // Each step starts at the foot, so a later one must be higher and narrower for both to
        // show.
        Chisel(stone).cone({0, step.height / 2, 0}, {step.width, step.height / 2, step.width}, 1, 0.6f * unit);
        gold.ring({0, step.height - 1.6f * unit, 0}, {step.width, 0.35f * unit, step.width}, 0.6f * unit);
    }
    const float half = steps.begin()->width;
    brush.soft(6, [&] {
        brush.ellipse(foot + Point{0, 0.04f * half}, 1.06f * half, 0.14f * half).fill(0x06040e, 0.6f);
    });
    things.paint(brush, foot, 1);
}

}  // namespace carving
