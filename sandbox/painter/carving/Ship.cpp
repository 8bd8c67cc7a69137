/*
 * Builds a sailing ship with three masts and paints it between a shadow and a line of foam. The
 * hull is defined by two curves over x, railAt and halfAt; the golden edges, ropes, masts, cabin
 * windows and foam read them too, so a change there moves these along. The hull and the sails are
 * functions that are negative inside and positive outside, worked out for several spots at once in
 * Lanes. The bodies share one turned and tilted frame, and foam comes after painting because it
 * lies over the hull.
 */
#include "sandbox/painter/carving/Ship.h"

#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/carving/Table.h"

namespace carving {

namespace {

using sculpture::Lanes;
using sculpture::lanes;
using sculpture::most;
using sculpture::Spots;

constexpr uint32_t kOak = 0x8e5426;
constexpr uint32_t kRope = 0x4a3018;
constexpr uint32_t kCanvas = 0xf4e6c8;
constexpr uint32_t kStripe = 0xb8241c;

// Its bow points to the right; the water is at a height of 0.
constexpr float kHalf = 62;
constexpr float kWide = 18;
// Counted down from height 9, so the round bottom would end at -19; putHull cuts it off at the
// water.
constexpr float kDeep = 28;

/// From 0 to 1 between two places.
Lanes slope(Lanes at, float from, float to) {
    // It also runs downwards: from -24 to -28, an x of -26 gives -2 / -4 = 0.5. The two places
    // must differ.
    return sculpture::shareOf((at - from) / (to - from));
}

/// How high its side reaches: its ends rise, and each has a deck of its own.
Lanes railAt(Lanes x) {
    const Lanes along = x / kHalf;
    // The rail is at 15 amidships, at 15 + 10 + 11 = 36 at the stern and at 15 + 10 + 6 = 31 at
    // the bow.
    return 15 + 10 * along * along + 11 * slope(x, -24, -28) + 6 * slope(x, 36, 40);
}

/// Half as wide as it is there; its bow is pointed, its stern isn't.
Lanes halfAt(Lanes x) {
    const Lanes along = x / kHalf;
    const Lanes square = along * along;
    // At the bow 1 - 0.98 leaves 0.02 of the width, at the stern 1 - 0.42 leaves 0.58. The lower
    // limit keeps the width positive beyond the bow.
    return kWide * most(1 - square * (0.22f + 0.28f * along + 0.48f * square), lanes(0.02f));
}

// Takes one lane of the same formula, so single points can't drift away from the hull's form.
float railAt(float x) {
    return railAt(lanes(x))[0];
}
float halfAt(float x) {
    return halfAt(lanes(x))[0];
}

/// The form of its hull, so much within its outside and below its rail.
Lanes hull(const Spots& at, float within, float below) {
    const Lanes half = halfAt(at.x) - within;
    // Zero above height 9, so the sides stand upright there and curve inwards below it.
    const Lanes deep = most(9 - at.y, lanes(0)) / kDeep;
    const Lanes across = at.z / most(half, lanes(0.3f));
    const Lanes round = (sculpture::root(across * across + deep * deep) - 1) * half;
    // Its stem bends forward out of the water.
    const Lanes under = most(24 - at.y, lanes(0));
    // At the water, under is 24: the bow has drawn back by about 12.7 to 49.3, the stern by 4.8 to
    // -57.2.
    const Lanes ends = most(at.x - kHalf + 0.022f * under * under, -at.x - kHalf + 0.2f * under);
    // Where decks end, its rail is steep.
    return most(most(round, ends + within) * 0.7f, (at.y - railAt(at.x) + below) * 0.34f);
}

void putHull(Sculpture& things, const Place& place) {
    // The order matters: the full form, then the hollow, then the cut at the water. The hollow is
    // the same form 1.8 further in; its -20 lifts the top limit above the rail so that it opens
    // upwards, and its floor 6 below the rail becomes the deck.
    Body& planks = things.add(place, matter::leather(kOak));
    Chisel(planks).shape({}, 80, [](const Spots& at) { return hull(at, 0, 0); });
    // Its decks lie below the rail.
    Chisel(planks).carve().shape(
        {}, 80, [](const Spots& at) { return most(hull(at, 1.8f, -20), (railAt(at.x) - 6 - at.y) * 0.34f); });
    Chisel(planks).keep().slab({0, 40, 0}, {80, 40, 40}, 0);
    // Planks follow its rail; a broad one is painted.
    const auto plank = [](const Vector& at) { return (15 + 10 * at.x * at.x / (kHalf * kHalf) - at.y) / 3.4f; };
    // Planks are counted downwards from the midship curve, so the count is negative on the raised
    // ends; floor still gives a share from 0 to 1 there.
    planks.relief = [plank](const Vector& at) { return 0.4f * smooth(0, 0.2f, plank(at) - std::floor(plank(at))); };
    planks.dye = [plank](const Vector& at, Stuff& own) {
        const float number = std::floor(plank(at));
        const float share = plank(at) - number;
        const float fibre = 0.5f + 0.5f * std::sin(0.5f * at.x + 2 * number + std::sin(7 * share + number));
        // This replaces the whole matter, so it must come before the shading below. At x = 0 the
        // blue plank spans heights of about 8.2 to 11.6.
        if (number == 1) own = silk(0x1f4c9c);
        own.colour = own.colour * ((0.8f + 0.28f * fibre) * sculpture::between(0.4f, 1, smooth(0, 0.16f, share)));
        // Lamps burn in its cabins.
        const float window = std::remainder(at.x + 30, 8.0f);
        // Windows repeat every 8 units from x = -30 towards the stern, 8 below the raised rail.
        // They are set last so that the wood's shading doesn't dim them.
        if (at.x < -29 && std::abs(window) < 2.1f && std::abs(at.y - railAt(at.x) + 8) < 2.6f)
            own = {.kind = Stuff::Kind::Glowing, .colour = {1.3f, 0.5f, 0.06f}};
    };
}

/// Golden edges along both sides.
void putRail(const Chisel& gold, float from, float to) {
    constexpr float kThick = 1.2f;
    constexpr int kPieces = 12;
    for (const float side : {-1.0f, 1.0f}) {
        const auto at = [&](int i) {
            const float x = sculpture::between(from, to, static_cast<float>(i) / kPieces);
            return Vector{x, railAt(x), side * halfAt(x)};
        };
        for (int i = 0; i < kPieces; ++i) gold.limb(at(i), at(i + 1), kThick, kThick);
    }
}

/// It hangs from its place, half as wide and as high as told, and the wind fills it.
void putSail(Sculpture& things, const Place& place, float half, float high) {
    Body& canvas = things.add(place, matter::cloth(kCanvas));
    const float belly = 0.62f * half;
    Chisel(canvas).shape({0, -high / 2, 0}, half + belly + high / 2, [=](const Spots& at) {
        const Lanes down = 0.5f - at.y / high;
        const Lanes wide = half * (0.8f + 0.2f * down);
        const Lanes across = at.x / wide;
        const Lanes free = most(1 - across * across, lanes(0));
        // The bulge is zero at the top, foot and sides. Halfway down the middle it equals belly,
        // and the last factor makes the lower half fuller.
        const Lanes filled = belly * free * most(4 * down * (1 - down) * (0.75f + 0.5f * down), lanes(0));
        // Limits at the sides, top and foot; the foot arches up by 13 percent of the height in the
        // middle.
        const Lanes ends = most(most(sculpture::size(at.x) - wide, -down * high), (down - 1 + 0.13f * free) * high);
        return most(sculpture::size(at.z - filled) - 0.5f, ends) * 0.55f;
    });
    canvas.dye = [half](const Vector& at, Stuff& own) {
        const float strip = at.x / half * 2.5f;
        const float seam = std::abs(std::remainder(strip - 0.5f, 1.0f));
        // Strips are numbered -2 to 2 and the odd ones are red. The remainder of -1 is -1, so the
        // test is against 0, not 1.
        if (std::lround(strip) % 2 != 0) own.colour = sculpture::colour(kStripe);
        own.colour = own.colour * (1.05f - 0.3f * smooth(0.05f, 0.02f, seam));
    };
}

struct Mast {
    float x;
    float high;
    /// Half of its lowest yard.
    float half;
};

void putMast(Sculpture& things, const Place& place, const Mast& mast) {
    const float deck = railAt(mast.x) - 6;
    const Chisel wood(things.add(place, matter::leather(kOak)));
    wood.limb({mast.x, deck, 0}, {mast.x, mast.high, 0}, 1.7f, 0.9f);
    const Chisel rope(things.add(place, matter::leather(kRope)));
    const float top = 0.66f * mast.high;
    // Each rope ends on the rail at its own x, so those of the front mast follow the step up to
    // the bow deck.
    for (const float side : {-1.0f, 1.0f})
        for (const float off : {-7.0f, -3.5f, 0.0f, 3.5f})
            rope.limb({mast.x, top, 0}, {mast.x + off, railAt(mast.x + off), side * halfAt(mast.x + off)}, 0.3f, 0.3f);
    // The yards are turned to the wind.
    const Place braced = place.at({mast.x, 0, 0}, {.aside = 66});
    const auto yard = [&](float high, float half, float length) {
        Chisel(things.add(braced, matter::leather(kOak))).limb({-half - 2, high, 2}, {half + 2, high, 2}, 0.9f, 0.9f);
        putSail(things, braced.at({0, high - 0.6f, 2.4f}), half, length);
    };
    const float low = deck + 10;
    const float middle = sculpture::between(low, mast.high, 0.54f);
    yard(middle, mast.half, middle - low);
    // For the middle mast, low is 19 and middle is 64.9. The upper sail hangs from 98.4 down to
    // about 66.3, just clear of the lower yard.
    yard(mast.high - 5, 0.68f * mast.half, mast.high - 7 - middle);
    const Chisel flag(things.add(place.at({mast.x, mast.high, 0}), silk(0x2458b8)));
    flag.strap({{{0, 2, 0}, {0, 0, 1}, 2.6f, 0.3f},
                {{7, 3, 2}, {-0.4f, 0, 1}, 2.2f, 0.3f},
                {{13, 1.6f, 0}, {0.4f, 0, 1}, 1.5f, 0.3f},
                {{20, 3, 2}, {0, 0, 1}, 0.3f, 0.3f}});
    wood.limb({mast.x, mast.high, 0}, {mast.x, mast.high + 5, 0}, 0.7f, 0.7f);
}

// From stern to bow; ship picks the last two by index for its ropes.
constexpr std::array kMasts{Mast{-36, 82, 17}, Mast{0, 104, 24}, Mast{34, 88, 19}};

}  // namespace

void ship(Brush& brush) {
    Sculpture things;
    const Place place = Place().at({}, {.nod = 9}).at({}, {.aside = -30});
    putHull(things, place);
    const Chisel gold(things.add(place, matter::metal(kBrightGold)));
    // The three runs leave out the slopes of railAt, from -28 to -24 and from 36 to 40. A single
    // run would cut across them with long straight pieces.
    putRail(gold, -kHalf, -28);
    putRail(gold, -24, 36);
    putRail(gold, 40, kHalf - 0.5f);
    const Chisel wood(things.add(place, matter::leather(kOak)));
    const Vector tip{kHalf + 24, railAt(kHalf) + 13, 0};
    wood.limb({kHalf - 14, railAt(kHalf) - 4, 0}, tip, 1.6f, 0.7f);
    for (const Mast& mast : kMasts) putMast(things, place, mast);
    const Chisel rope(things.add(place, matter::leather(kRope)));
    rope.limb({kMasts[2].x, kMasts[2].high, 0}, tip, 0.3f, 0.3f)
        .limb({kMasts[2].x, 0.6f * kMasts[2].high, 0}, tip.towards({kHalf, railAt(kHalf), 0}, 0.5f), 0.3f, 0.3f)
        .limb({kMasts[1].x, kMasts[1].high, 0}, {kMasts[2].x, 0.7f * kMasts[2].high, 0}, 0.3f, 0.3f);
    constexpr Point kFoot{46, 92};
    constexpr float kScale = 0.78f;
    brush.keepPlain();
    brush.soft(3, [&] { brush.ellipse(kFoot + Point{2, 3}, 50, 6).fill(0x0c3050, 0.6f); });
    things.paint(brush, kFoot, kScale);
    // Foam where it cuts through the water, most at its bow.
    std::vector<Point> edge;
    for (const float x : steps(3 - kHalf, kHalf - 10, 7)) {
        const Vector at = place.out({x, 0, halfAt(x)});
        // The height is subtracted because the picture's y grows downwards. Foot and scale must be
        // those given to paint, or the foam leaves the hull.
        edge.push_back(kFoot + Point{at.x, 0.3f - at.y} * kScale);
    }
    brush.soft(0.7f, [&] {
        brush.bend(edge).line(0xffffff, 1.5f, 0.85f);
        brush.sweep({edge[edge.size() - 4], edge.back() + Point{1, -0.6f}, edge.back() + Point{9, 3}}, 4)
            .fill(0xffffff, 0.8f);
    });
}

}  // namespace carving
