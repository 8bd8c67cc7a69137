/*
 * Builds the helmets of metal. Three of them share a dome, which is cut at one common rim and
 * closed by a hoop, and add plates, horns, feathers or a plume to it; the kettle hat has a bowl
 * and a flatter rim of its own. Because the parts use the same rim, a change of its height or rise
 * moves the cut, the hoop and the neck guard together, but not the cheek plates or horns, which
 * have fixed places. The ink in looks.gear must be set here, too, and the trimmings take theirs
 * from edgingOf.
 */
#include "sandbox/painter/sculpture/Headgear.h"

namespace sculpture::hats {

namespace {

/// It leaves the brows free and covers the neck.
constexpr Rim kBrim{.height = 3.1f, .rise = 13};

/// What covers the skull down to the rim, with a ridge from front to back.
void dome(const Wearer& wearer, const Ink& edging) {
    Body& body = wearer.add(metalOf(*wearer.looks.gear));
    const Chisel chisel(body);
    // A shell, not a full ball. The cut comes next and opens it from below.
    chisel.hollow(0.7f).ball({0, 4.2f, -1.4f}, {9.1f, 9.2f, 10.7f});
    cutBelow(chisel, kBrim);
    body.relief = [](const Vector& at) {
        // The height is told from the tilted rim, so the raised border and the line above it run
        // parallel to the hoop.
        const float high = kBrim.above(at);
        return 0.3f * smooth(3, 2.7f, high) + 0.2f * line(high, 3.6f, 0.4f) + 1.5f * wear(at);
    };
    Body& ridge = wearer.add(metalOf(edging));
    const Chisel comb(ridge);
    // Leaning by 90 degrees stands the ring upright, so its 9.3 now points up and its 10.9 to the
    // front. That is just a little more than the dome's 9.2 and 10.7, so the ridge shows. Its
    // lower half would run through the face, hence the second cut.
    comb.ring({0, 4.2f, -1.4f}, {9.3f, 1.1f, 10.9f}, 0.6f, {.lean = 90});
    cutBelow(comb, kBrim);
    hoop(wearer, metalOf(edging), kBrim, 1.2f);
}

/// Plates with edges that hang from the rim along the jaw.
void cheekPlates(const Wearer& wearer, const Ink& edging) {
    // This body is still used after the next one is added, so adding must not move the bodies that
    // are there.
    Body& plates = wearer.add(metalOf(*wearer.looks.gear));
    Body& edges = wearer.add(metalOf(edging));
    for (const float side : kBothSides) {
        // The edging is the same plate again, wider by 0.5 and 0.2 further in: it shows around the
        // plate as a border but doesn't cover it. One set of places serves both, so they can't
        // drift apart.
        const auto sections = [side](float more, float in) {
            const Vector out = Vector{side, 0.1f, 0.35f}.unit();
            const Vector by = out * -in;
            return std::vector<Section>{{Vector{side * 8.8f, 3, 0.8f} + by, out, 2.6f + more, 0.4f},
                                        {Vector{side * 8.3f, -2, 1.4f} + by, out, 2.9f + more, 0.4f},
                                        {Vector{side * 7.3f, -6.5f, 3} + by, out, 2.1f + more, 0.4f},
                                        {Vector{side * 5.9f, -10, 4.8f} + by, out, 0.6f + more, 0.35f}};
        };
        Chisel(plates).strap(sections(0, 0));
        Chisel(edges).strap(sections(0.5f, 0.2f));
    }
    plates.relief = wear;
}

/// Plates below the rim at the back, unless hair hangs down there.
void neckGuard(const Wearer& wearer) {
    const Looks::Hair hair = wearer.looks.hair;
    if (hair == Looks::Hair::Long || hair == Looks::Hair::Wild || hair == Looks::Hair::Braids) return;
    Body& body = wearer.add(metalOf(*wearer.looks.gear));
    for (const float low : {0.0f, 2.2f}) {
        // The lower plate also stands out further, to run clear of the neck: the heights are 1.6
        // and -0.6, the widths 8.8 and about 9.6.
        const Rim rim{.height = kBrim.height - 1.5f - low, .rise = kBrim.rise, .wide = kBrim.wide - 0.5f + 0.35f * low};
        // From 90 to 270 degrees is the back half, from ear to ear.
        Chisel(body).strap(rim.band(90, 270, {.width = 1.8f, .thick = 0.4f}, 0.5f));
    }
    body.relief = wear;
}

void feather(const Wearer& wearer, const Ink& ink, const std::vector<Vector>& through, float width) {
    lock(wearer.sculpture, wearer.bones.head, ink,
         {.through = through, .width = width, .thick = 0.5f, .front = {1, 0, 0.2f}});
}

}  // namespace

void helmet(const Wearer& wearer) {
    const Ink& edging = edgingOf(*wearer.looks.gear);
    dome(wearer, edging);
    cheekPlates(wearer, edging);
    neckGuard(wearer);
    // This knob holds the plume. It starts at 12.5, inside the dome, whose top is at 13.4, and
    // ends around the place where all the locks begin.
    Chisel(wearer.add(metalOf(edging))).limb({0, 12.5f, -1.5f}, {0, 15.5f, -2}, 1.5f, 0.9f);
    for (const float x : {0.0f, -2.4f, 2.4f, -1.2f, 1.2f}) {
        // Locks further out arch lower and end higher, which rounds the plume: for x = 2.4 this is
        // 1.2, so the second place is at 18.8 instead of 20 and the end at 3.4 instead of 1.
        const float less = 0.5f * std::abs(x);
        lock(wearer.sculpture, wearer.bones.head, wearer.plume(),
             {.through = {{0, 14.5f, -2},
                          {0.6f * x, 20 - less, -5},
                          {x, 18.5f - less, -13},
                          {1.4f * x, 10 - less, -18 + less},
                          {1.6f * x, 1 + 2 * less, -18 + less}},
              .width = 2.6f,
              .thick = 1.5f});
    }
}

void hornedHelmet(const Wearer& wearer) {
    const Ink& edging = edgingOf(*wearer.looks.gear);
    dome(wearer, edging);
    neckGuard(wearer);
    // It guards the nose, too.
    Chisel(wearer.add(metalOf(edging)))
        .strap({{{0, 6, 9.4f}, {0, 0, 1}, 1.3f, 0.4f},
                {{0, 2.5f, 10.4f}, {0, 0, 1}, 0.9f, 0.4f},
                {{0, -2, 11.2f}, {0, 0, 1}, 1.2f, 0.4f}});
    Body& horns = wearer.add({.kind = Stuff::Kind::Leather, .colour = colour(kHorn.middle), .gloss = 1});
    Body& cuffs = wearer.add(metalOf(edging));
    for (const float side : kBothSides) {
        Chisel(horns).add(0.6f).strap(roundSections({{side * 8, 7.5f, -1.5f},
                                                     {side * 14, 8.5f, -1},
                                                     {side * 18.5f, 13, 0.5f},
                                                     {side * 18.5f, 19.5f, 2.5f},
                                                     {side * 15, 24, 4}},
                                                    2.9f, 0.25f));
        // The cuff has a radius of 3.3 where the horn has at most 2.9, so it hides the seam
        // between horn and dome.
        Chisel(cuffs).limb({side * 8.4f, 7.6f, -1.5f}, {side * 10, 7.8f, -1.4f}, 3.3f, 3.1f);
    }
    horns.relief = [](const Vector& at) {
        // The horn bends around this point: past its root it stays 7 to 9 units away from it.
        // Waves of that distance therefore make grooves along the horn, not rings around it.
        // Without its sign, x serves both horns.
        return 0.12f * std::sin(3.2f * Vector{std::abs(at.x) - 12, at.y - 17, 0}.length());
    };
    horns.dye = [](const Vector& at, Stuff& stuff) {
        // The tip gets darkest, and the root a little dark. The two don't meet: where y is above
        // 15, the horn is further out than 13.
        stuff.colour = stuff.colour.towards(colour(kHorn.dark),
                                            0.85f * smooth(15, 24, at.y) + 0.3f * smooth(13, 9, std::abs(at.x)));
    };
}

void wingedHelmet(const Wearer& wearer) {
    const Ink& edging = edgingOf(*wearer.looks.gear);
    dome(wearer, edging);
    cheekPlates(wearer, edging);
    // The gem takes its place from the rim, 0.6 before it, which gives a height of about 5.75.
    gem(wearer, kBrim.at(0, 0.6f), 1.2f, *wearer.looks.cloth, edging);
    for (const float side : kBothSides) {
        constexpr int kFeathers = 5;
        for (int i = 0; i < kFeathers; ++i) {
            const auto step = static_cast<float>(i);
            // The feathers fan out: the first is 20 long and stands at about 72 degrees, the last
            // is 8.8 long and points back at about 10. Each starts a little lower and further back
            // than the one before.
            const float length = 20 - 2.8f * step;
            const float up = 1.25f - 0.27f * step;
            const Vector root{side * (9.6f + 0.25f * step), 5 - 0.9f * step, 0.5f - 0.6f * step};
            const Vector way{side * 0.28f, std::sin(up), -std::cos(up)};
            feather(wearer, ink::kCloth,
                    {root, root + way * (0.45f * length) + Vector{side * 1.5f, -1, 0},
                     root + way * length + Vector{side * 1.2f, 1, 0}},
                    2.1f);
        }
        // A boss over the place where the feathers spring from the helmet.
        Chisel(wearer.add(metalOf(edging))).ball({side * 9.9f, 4.2f, 0}, {1.2f, 2.6f, 2.6f});
    }
}

void kettleHat(const Wearer& wearer) {
    const Ink& metal = *wearer.looks.gear;
    const Ink& edging = edgingOf(metal);
    constexpr Rim kHat{.height = 6, .rise = 4, .wide = 9};
    Body& body = wearer.add(metalOf(metal));
    const Chisel chisel(body);
    chisel.ball({0, 5.5f, -1.4f}, {9, 9, 10.5f});
    cutBelow(chisel, kHat);
    // The brim's middle lies at 5.4, below the rim's 6, so it must come after the cut.
    chisel.add(1).at({0, 5.4f, -1.4f}, {.nod = -4}).cone({0, 0, 0}, {15, 1.5f, 16.5f}, 0.62f, 0.35f);
    // This hollows out the brim from below up to 5.4 and leaves its outer edge, as 13.6 is less
    // than 15.
    chisel.carve(0.3f).ball({0, 2.2f, -1.4f}, {13.6f, 3.2f, 15});
    body.relief = wear;
    Body& ridge = wearer.add(metalOf(edging));
    const Chisel comb(ridge);
    comb.ring({0, 5.5f, -1.4f}, {9.1f, 1, 10.6f}, 0.5f, {.lean = 90});
    cutBelow(comb, kHat);
    hoop(wearer, metalOf(edging), {.height = 7.2f, .rise = 4, .wide = 9}, 0.9f);
}

}  // namespace sculpture::hats
