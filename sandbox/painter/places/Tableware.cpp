/*
 * Paints tableware and a chair as small sculptures set down at a point of the page. For what
 * stands on a table, serve does the common work: it skips what isn't reached, lays a shadow, lets
 * the given form add its bodies in a tilted frame, and paints them. The forms run within that
 * call, so they may hold references to the caller's arguments. The chair does without serve and is
 * scaled as it is painted.
 */
#include <algorithm>
#include <cmath>
#include <functional>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/sculpture/Tools.h"

namespace prop {

using sculpture::Body;
using sculpture::Chisel;
using sculpture::Sculpture;
using sculpture::Vector;

namespace {

using Form = std::function<void(Sculpture&, const sculpture::Place&)>;

/// Somebody who sits at the table looks down on it.
void serve(Brush& brush, Point at, float half, const Form& form) {
    // The box reaches 16 + half above the point and 4 + half below it; for the goblet's 3.6 that
    // is 19.6 and 7.6. A taller form needs a larger box, or it would be skipped while its top
    // could still show.
    if (!brush.reaches({at.x - 2 * half, at.y - 16 - half, 4 * half, 20 + 2 * half})) return;
    brush.keepPlain();
    brush.ellipse(at + Point{half * 0.12f, half * 0.04f}, half * 1.2f, half * 0.34f).fillOut(0, 0, 0.6f, 0);
    Sculpture things;
    form(things, sculpture::Place().at({}, {.nod = 15}));
    things.paint(brush, at, 1);
}

void putPlatter(Sculpture& things, const sculpture::Place& place, float half) {
    const Chisel silver(things.add(place, matter::metal(matter::kSilver)));
    silver.cone({0, 0.5f, 0}, {half * 0.7f, 0.6f, half * 0.7f}, 1.36f, 0.3f).ring({0, 1, 0}, {half, 0.3f, half}, 0.5f);
}

}  // namespace

void candlestick(Brush& brush, Point foot, float high) {
    serve(brush, foot, high * 0.28f, [high](Sculpture& things, const sculpture::Place& place) {
        const Chisel brass(things.add(place, matter::metal(matter::kGold)));
        // Heights are shares of high: for 10 the foot takes 0 to 0.8, the socket 0.5 to 2 and the
        // wax 2 to 9.2.
        brass.cone({0, 0.04f * high, 0}, {0.28f * high, 0.04f * high, 0.28f * high}, 0.8f, 0.2f);
        brass.limb({0, 0.05f * high, 0}, {0, 0.2f * high, 0}, 0.13f * high, 0.15f * high);
        const Chisel wax(things.add(place, matter::cloth(0xf6ecd2)));
        wax.limb({0, 0.2f * high, 0}, {0, 0.92f * high, 0}, 0.1f * high, 0.095f * high);
    });
}

void mug(Brush& brush, Point foot, float high) {
    serve(brush, foot, 0.4f * high, [high](Sculpture& things, const sculpture::Place& place) {
        constexpr float kMug = 21;
        sculpture::standingMug(things, place.at({0, 8.5f, 0}));
        // The mug is built in a size of its own, so the scaling has to follow it: high = 10.5
        // gives a factor of 0.5.
        things.enlarge(0, {}, high / kMug);
    });
}

void goblet(Brush& brush, Point foot) {
    serve(brush, foot, 3.6f, [](Sculpture& things, const sculpture::Place& place) {
        const Chisel gold(things.add(place, matter::metal(matter::kGold)));
        gold.cone({0, 0.5f, 0}, {3.3f, 0.5f, 3.3f}, 0.5f, 0.3f).limb({0, 1, 0}, {0, 5, 0}, 0.8f, 0.7f);
        gold.ball({0, 3, 0}, 1.2f);
        gold.add(0.8f).ball({0, 8, 0}, {3.7f, 3.6f, 3.7f}).cone({0, 10, 0}, {3.5f, 2, 3.5f}, 1.08f, 0.2f);
        // The hollow is cut after the bowl is there, from 10 up through the rim at 12. The wine
        // fills 9.7 to 10.7, and its radius of 3.2 is larger than the hollow's 3.1, so no gap
        // shows along the wall.
        gold.carve(0.2f).cone({0, 11.4f, 0}, {3.1f, 1.4f, 3.1f}, 1.08f, 0.1f);
        Chisel(things.add(place, matter::glass(0x7a1424))).cone({0, 10.2f, 0}, {3.2f, 0.5f, 3.2f}, 1, 0.1f);
    });
}

void platter(Brush& brush, Point at, float half) {
    serve(brush, at, half,
          [half](Sculpture& things, const sculpture::Place& place) { putPlatter(things, place, half); });
}

void fruit(Brush& brush, Point at, float half, const Ink& skin) {
    serve(brush, at, half, [&](Sculpture& things, const sculpture::Place& place) {
        putPlatter(things, place, half);
        const float size = 0.3f * half;
        // Six lie in a ring, and three on top of them.
        std::vector<Vector> apples;
        // For half = 10 an apple's radius is 3. The ring lies 5.8 out at height 3.9, where
        // neighbours are 5.8 apart and so just touch; the upper three lie 2.7 out at 7.8.
        for (int i = 0; i < 9; ++i) {
            const bool isAbove = i >= 6;
            const float turn = 6.2832f * static_cast<float>(i) / (isAbove ? 3 : 6) + (isAbove ? 0.5f : 0);
            const float out = isAbove ? 0.27f * half : 0.58f * half;
            apples.push_back({out * std::sin(turn), isAbove ? 2.6f * size : 1.3f * size, out * std::cos(turn)});
        }
        Body& heap = things.add(place, matter::leather(skin.middle));
        for (const Vector& one : apples) Chisel(heap).ball(one, {size, 0.92f * size, size});
        // The dents wait until the whole heap is there, so that no later apple fills one. Their
        // lowest point is size - 0.3 * size = 0.7 * size above an apple's middle, and there the
        // stalks start.
        for (const Vector& one : apples) Chisel(heap).carve().ball(one + Vector{0, size, 0}, 0.3f * size);
        // The sun has reached one side of each.
        heap.dye = [apples, size, pale = sculpture::colour(0xf6d060)](const Vector& spot, sculpture::Stuff& own) {
            const auto isNearer = [&](const Vector& a, const Vector& b) {
                return (spot - a).length() < (spot - b).length();
            };
            const Vector from = (spot - *std::ranges::min_element(apples, isNearer)) * (1 / size);
            const float streaks = 0.12f * std::sin(9 * std::atan2(from.x, from.z));
            own.colour = own.colour.towards(pale, 0.75f * smooth(0.2f, 1, from.y - 0.5f * from.x + streaks));
        };
        const Chisel stalks(things.add(place, matter::leather(0x4a2c14)));
        const Chisel leaves(things.add(place, matter::leather(0x3f8a2c)));
        for (const Vector& one : apples) {
            const Vector top = one + Vector{0, 0.7f * size, 0};
            stalks.limb(top, top + Vector{0.15f * size, 0.75f * size, 0}, 0.08f * size, 0.1f * size);
            leaves.ball(top + Vector{0.5f * size, 0.55f * size, 0.1f * size}, {0.42f * size, 0.08f * size, 0.2f * size},
                        {.lean = 24});
        }
    });
}

void chair(Brush& brush, Point foot, float high, const Ink& cloth) {
    constexpr float kHigh = 122;
    constexpr float kKnob = 106;
    brush.keepPlain();
    const sculpture::Place place = sculpture::Place().at({}, {.nod = 9});
    Sculpture things;
    Body& oak = things.add(place, matter::leather(matter::kWood));
    oak.dye = [](const Vector& at, sculpture::Stuff& stuff) {
        stuff.colour = stuff.colour * (1 + 0.13f * std::sin(1.1f * at.x + 2 * std::sin(0.4f * at.x) + 0.06f * at.y));
    };
    const Chisel wood(oak);
    wood.plate({0, 0, -12}, {{-32, 20}, {-32, 100}, {-15, 106}, {0, 120}, {15, 106}, {32, 100}, {32, 20}}, 2.4f, 1.6f);
    wood.slab({0, 42, 8}, {33, 4, 21}, 1.5f);
    const Chisel gold(things.add(place, matter::metal(matter::kGold)));
    const Chisel velvet(things.add(place, matter::cloth(mixed(cloth.middle, cloth.dark, 0.35f))));
    // The velvet repeats the outline of the wood drawn inwards, 3 units nearer, so that it stands
    // out before the back.
    velvet.plate({0, 0, -9}, {{-24, 44}, {-24, 93}, {-11, 98}, {0, 108}, {11, 98}, {24, 93}, {24, 44}}, 2.2f, 2);
    velvet.slab({0, 50, 10}, {28, 6, 19}, 5);
    for (const float side : {-1.0f, 1.0f}) {
        wood.limb({side * 32, 0, -12}, {side * 32, kKnob - 4, -12}, 3.4f, 3.4f);
        wood.limb({side * 32, 0, 26}, {side * 32, 66, 26}, 3.4f, 3.4f).slab({side * 32, 67, 7}, {4.6f, 2.6f, 21}, 2);
        gold.ball({side * 32, kKnob, -12}, 5).ball({side * 32, 69, 27}, 5.4f);
    }
    // The back's tip at 120 nearly fills kHigh, so high is about the chair's height on the page.
    things.paint(brush, foot, high / kHigh);
}

}  // namespace prop
