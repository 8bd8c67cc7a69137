/*
 * Dresses neck, shoulders and chest in cloth, metal and fur. Each piece is added at a place taken
 * from the bones, so it follows the pose: shoulder plates of both kinds use onShoulder(), scarf
 * and fur collar use collar(), and the rest hangs on the chest. Fur has two layers, a solid base
 * that makeFurry() colours and roughens by means of Nap, and single locks over it. Their
 * unevenness comes from sines of a lock's number, so the same input gives the same fur.
 */
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/sculpture/Locks.h"
#include "sandbox/painter/sculpture/Wardrobe.h"

namespace sculpture {

Place collar(const Bones& bones) {
    return bones.chest.at({0, 3, -1});
}

void scarf(Sculpture& sculpture, const Bones& bones, const Stuff& cloth) {
    const float wide = bones.frame.neck + 2.6f;
    Body& body = sculpture.add(collar(bones), cloth);
    // The second turn is wider and lower and leans the other way, so the two look like one cloth
    // wound twice.
    Chisel(body)
        .ring({0, 0.6f, 0.5f}, {wide, 2.6f, wide}, 2.2f, {.nod = 14, .lean = 4})
        .add(1)
        .ring({0, -2.2f, 1.8f}, {wide + 1.8f, 2.8f, wide + 1.4f}, 2.4f, {.nod = 18, .lean = -5});
    body.relief = [](const Vector& at) { return 0.3f * std::sin(1.6f * at.y + 0.5f * at.x + std::sin(at.x)); };
}

namespace {

/// What lies on a shoulder follows the arm halfway, and all the way above it: nobody looks into its open end.
Place onShoulder(const Bones& bones, Side side) {
    const Bones::Arm& arm = bones.arm(side);
    const Vector rest = bones.chest.way({sign(side) * 0.45f, -1, 0});
    const Vector upperArm = (arm.elbow - arm.shoulder).unit();
    // Is 0 until the arm is at right angles to its rest, and 1 from a dot product of -0.5 on. At
    // -0.25 it is 0.5, which leaves a quarter of the way towards rest. Halfway between opposite
    // directions would have no length, but there the share is 0.
    const float raised = smooth(0, -0.5f, upperArm.dot(rest.unit()));
    const Vector way = upperArm.towards(rest.unit(), 0.5f * (1 - raised));
    return Place::along(arm.shoulder, -way, bones.chest.front());
}

}  // namespace

void pauldrons(Sculpture& sculpture, const Bones& bones, const Stuff& stuff, const Stuff& edging, float large) {
    constexpr int kLayers = 3;
    for (const Side side : kSides) {
        const Place place = onShoulder(bones, side);
        Body& body = sculpture.add(place, stuff);
        // The first body is still used after this, so adding one has to leave earlier ones where
        // they are.
        Body& edges = sculpture.add(place, edging);
        const Chisel chisel(body);
        const float wide = (bones.frame.arm + 3.6f) * large;
        // Makes two cones, as the ball is the third layer. They are 4.4 high but only 2.8 apart,
        // so they overlap by 1.6.
        for (int i = kLayers - 1; i > 0; --i) {
            const auto step = static_cast<float>(i);
            chisel.cone({0, -1.5f - 2.8f * step, 0}, {wide - 0.25f * step, 2.2f, wide - 0.25f * step}, 0.86f, 0.35f);
        }
        chisel.ball({0, -1.2f, 0}, {wide + 0.7f, 0.8f * wide, wide + 0.7f});
        chisel.carve(0.3f).slab({0, -12.2f, 0}, {30, 0, 30}, 0);
        Chisel(edges).ring({0, -1.6f, 0}, {wide + 0.7f, 0.8f, wide + 0.7f}, 0.55f);
        body.relief = [wide](const Vector& at) {
            // Gives 7 ribs around the shoulder. At the back, where the angle jumps from pi to -pi,
            // both sides yield 1, so no seam shows.
            const float flutes = std::abs(std::sin(3.5f * std::atan2(at.x, at.z)));
            // Fades the ribs towards the lower edge and towards the crown, where they would crowd
            // together. With wide 10 they grow between -1 and 6 and vanish between 5 and 8.4.
            return 0.8f * flutes * smooth(-1, 0.6f * wide, at.y) * smooth(0.84f * wide, 0.5f * wide, at.y) + wear(at);
        };
    }
}

void medal(Sculpture& sculpture, const Bones& bones) {
    constexpr int kRays = 8;
    constexpr Vector kAt{0, -15, 16};
    const Place& chest = bones.chest;
    Body& ribbon = sculpture.add(chest, matter::cloth(ink::kRuby.middle));
    for (const Side side : kSides)
        Chisel(ribbon).limb({10 * sign(side), 1, 11}, kAt + Vector{1.2f * sign(side), 4, 0}, 1.8f, 1.6f);
    Body& gold = sculpture.add(chest, metalOf(ink::kGold));
    const Chisel star(gold);
    for (int i = 0; i < kRays; ++i) {
        const float turn = static_cast<float>(i) * 6.2832f / kRays;
        // Long and short rays take turns, beginning with a long one straight up.
        star.limb(kAt, kAt + Vector{std::sin(turn), std::cos(turn), 0} * (i % 2 == 0 ? 8.6f : 6.4f), 2.6f, 0.5f);
    }
    star.ball(kAt, {5, 5, 2.6f});
    Chisel(sculpture.add(chest, matter::glass(ink::kRuby.middle))).ball(kAt + Vector{0, 0, 2.2f}, {2.4f, 2.4f, 1.6f});
}

void goldenPlates(Sculpture& sculpture, const Bones& bones) {
    constexpr int kPlates = 3;
    constexpr float kHigh = 3.4f;
    const Stuff gold = metalOf(ink::kGold);
    const Stuff silver = metalOf(ink::kSilver);
    const float wide = bones.frame.arm + 3.9f;
    for (const Side side : kSides) {
        const Place place = onShoulder(bones, side);
        Body& body = sculpture.add(place, gold);
        Body& edges = sculpture.add(place, silver);
        const Chisel plates(body);
        const Chisel rims(edges);
        plates.ball({0, 0.6f, 0}, {wide, 0.62f * wide, wide});
        // Each one comes out from below the one above it.
        for (int i = 0; i < kPlates; ++i) {
            const float y = 0.4f - kHigh * static_cast<float>(i);
            const float half = wide + 0.7f - 0.5f * static_cast<float>(i);
            // Each cone is 4.08 high at a spacing of 3.4, so no gap opens between two plates.
            plates.cone({0, y - 0.5f * kHigh, 0}, {half, 0.6f * kHigh, half}, 0.88f, 0.3f);
            rims.ring({0, y - 1.05f * kHigh, 0}, {half, 0.4f, half}, 0.25f);
        }
        body.relief = wear;
    }
}

namespace {

/// Somewhere on a fur: around the shoulders, and from the neck outwards.
struct Nap {
    // far grows outwards and downwards alike, so it keeps rising over the shoulder and down its
    // side. along is the angle times 20, about -63 to 63.
    explicit Nap(const Vector& at) : along(20 * std::atan2(at.x, at.z)), far(std::hypot(at.x, at.z) - 1.2f * at.y) {}

    float along;
    float far;

    /// From 0 between tufts, which run into each other, to 1 on one.
    float tuft() const {
        const float aside = std::sin(0.62f * along + 1.8f * std::sin(0.37f * far));
        const float out = std::sin(0.95f * far + 2.2f * std::sin(0.33f * along));
        return 0.5f + 0.25f * aside + 0.25f * out;
    }
    /// Ermine shows its black tails, far from each other.
    float tail() const {
        constexpr float kApart = 11;
        const float row = std::round(far / kApart);
        // Shifts every other row by half the spacing. At along 0 and far 23 the row is 2, whose
        // shift of 11 wraps to 0; the place is 1 from the tail's middle, which counts as 0.5 and
        // is fully black, being below 0.6.
        const float aside = std::remainder(along + 0.5f * kApart * row, kApart);
        return smooth(1, 0.6f, std::hypot(aside / 0.8f, (far - kApart * row) / 2));
    }
};

void makeFurry(Body& body, const Ink& ink, bool isErmine = false) {
    // The ink is copied, because the body keeps this function after the call has ended.
    body.dye = [ink, isErmine](const Vector& at, Stuff& stuff) {
        const Nap nap(at);
        const float tuft = nap.tuft();
        // The fixed -6 makes the hair hang and keeps the vector from having no length.
        const Vector way = Vector{at.x, -6, at.z}.unit();
        comb(stuff, {.across = nap.along + 1.2f * tuft, .along = 0.5f, .way = way, .front = at.unit(), .rough = 0.3f},
             ink, 1);
        stuff.colour = stuff.colour * between(0.7f, 1.12f, tuft);
        // Comes last, so that the shading of the tufts leaves the tails alone.
        if (isErmine) stuff.colour = stuff.colour.towards(colour(ink::kCoal.dark), nap.tail());
    };
    body.relief = [](const Vector& at) { return 0.9f * Nap(at).tuft(); };
}

// Ermine is recognised by the address of the ink, not by its colours: a copy of kCloth would get
// no tails.
void hide(Sculpture& sculpture, const Bones& bones, const Ink& ink) {
    const float wide = bones.frame.shoulders;
    const float neck = bones.frame.neck + 4;
    Body& body = sculpture.add(bones.chest, {.kind = Stuff::Kind::Hair, .colour = colour(ink.middle)});
    Chisel(body)
        .ball({0, -1.5f, -0.5f}, {wide + 6.5f, 9, 17})
        .add(5)
        .limb({-wide, -1, 0}, {wide, -1, 0}, 9, 9)
        .add(2.5f)
        .ring({0, 3.2f, -0.5f}, {neck, 3.4f, neck}, 3);
    // On a collar a single dark tail would look like an eye.
    makeFurry(body, ink, &ink == &ink::kCloth);
}

}  // namespace

void furCollar(Sculpture& sculpture, const Bones& bones, const Ink& ink) {
    constexpr int kTufts = 15;
    const float wide = bones.frame.shoulders;
    const Place place = collar(bones);
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Hair, .colour = colour(ink.middle)});
    makeFurry(body, ink);
    // It lies over both shoulders and leaves the throat free: whatever hangs below a chin looks like a beard.
    for (const Side side : kSides) {
        const float out = sign(side) * wide;
        const std::vector<Vector> along{{0, 5, -10},
                                        {0.52f * out, 4.6f, -5},
                                        {0.84f * out, 1.5f, 3.5f},
                                        {0.9f * out, -5, 9},
                                        {0.84f * out, -12, 11}};
        Chisel(body).add(2).lock(along, 4.2f, 3, 8);
        for (int i = 0; i < kTufts; ++i) {
            const auto number = static_cast<float>(i);
            const float more = 0.5f + 0.5f * std::sin(number * 12.9898f);
            // Runs from 1 to 4, which leaves out the piece behind the neck. The last tuft gets
            // exactly 4; the limit on piece then keeps it at 3 with a share of 1, instead of
            // reading past the end.
            const float at = 1 + 3 * number / (kTufts - 1);
            const auto piece = std::min(static_cast<size_t>(at), along.size() - 2);
            const Vector root = along[piece].towards(along[piece + 1], at - static_cast<float>(piece));
            const Vector hangs{0.05f * out, -5 - 2 * more, 2.5f};
            lock(sculpture, place, ink,
                 {.through = {root + Vector{0, 1, 3}, root + Vector{0.1f * out, -1.5f, 4.4f}, root + hangs},
                  .width = 1.9f + 0.6f * more,
                  .thick = 1.2f,
                  .root = 0.7f,
                  .taper = 1.6f,
                  .rough = 0.3f,
                  .front = {0.3f * sign(side), 0.4f, 1}});
        }
    }
}

void fur(Sculpture& sculpture, const Bones& bones, const Ink& ink) {
    hide(sculpture, bones, ink);
    // From afar fewer and larger ones do.
    const bool isAfar = bones.frame.gear > 1;
    const int tufts = isAfar ? 19 : 46;
    const float large = isAfar ? 1.9f : 1;
    const float wide = bones.frame.shoulders + 2.5f;
    // Those at its edge hang down, some across others.
    for (int i = 0; i < tufts; ++i) {
        const auto number = static_cast<float>(i);
        const float more = 0.5f + 0.5f * std::sin(number * 12.9898f);
        const float angle = number * 6.2832f / static_cast<float>(tufts);
        const auto place = [angle](float x, float y, float z, float aside = 0) {
            return Vector{x * std::sin(angle + aside), y, z * std::cos(angle + aside)};
        };
        // Nobody sees those behind him.
        if (bones.chest.way(place(1, 0, 1)).z < -0.2f) continue;
        // Tips swing by up to 0.16 radians, more than the 0.137 between two of 46 locks, so some
        // cross their neighbours. Their middles swing by only 0.3 of that.
        const float aside = 0.16f * std::sin(number * 4.1f);
        lock(sculpture, bones.chest, ink,
             {.through = {place(0.85f * wide, 3, 12), place(wide + 5, -3 - more, 16.5f, 0.3f * aside),
                          place(wide + 5 + 2 * more, -7 - 5 * more, 17, aside)},
              .width = large * (0.1f + 0.04f * more) * wide,
              .thick = 1.3f * large,
              .root = 0.7f,
              .taper = 1.6f,
              .rough = 0.3f,
              .front = place(1, 0.7f, 1)});
    }
}

}  // namespace sculpture
