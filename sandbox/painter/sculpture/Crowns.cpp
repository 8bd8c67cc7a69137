/*
 * Shapes the headgear that a wearer bears: a jewelled crown, a circlet, antlers with a wreath, and
 * a beast's pelt. Its functions ask the wearer for one body per material, work shapes into it
 * through a Chisel, and then hang dye and relief on it where the surface needs them. Metal, fur
 * and the circlet's gem take their inks from the wearer's looks, while the crown's stones, horn
 * and leaves have fixed ones. The crown and the wreath are laid along a Rim, which turns an angle
 * into a point round the head.
 */
#include "sandbox/painter/sculpture/Headgear.h"

namespace sculpture::hats {

namespace {

void leaf(const Wearer& wearer, const Ink& ink, const Vector& from, const Vector& to) {
    // Outwards from an upright axis at x 0 and z -1.4, with a fixed tilt upwards that doesn't
    // depend on the height of the root. The middle point is pushed 0.7 that way, so that the leaf
    // bows instead of running straight between its ends.
    const Vector out = Vector{from.x, 3, from.z + 1.4f}.unit();
    lock(wearer.sculpture, wearer.bones.head, ink,
         {.through = {from, from.towards(to, 0.5f) + out * 0.7f, to},
          .width = 1.7f,
          .thick = 0.3f,
          .root = 0.2f,
          .front = out});
}

}  // namespace

void crown(const Wearer& wearer) {
    // The looks must have gear set, as it is dereferenced at once. The metal body is still worked
    // on after both bodies for stones were added, so wearer.add has to leave earlier references
    // valid.
    const Ink& metal = *wearer.looks.gear;
    constexpr Rim kBand{.height = 8.4f, .rise = 7, .wide = 8.7f};
    constexpr Rim kUpper{.height = 10.6f, .rise = 7, .wide = 9};
    Body& body = wearer.add(metalOf(metal));
    Body& rubies = wearer.add(metalOf(ink::kRuby));
    Body& sapphires = wearer.add(metalOf(ink::kSapphire));
    const Chisel chisel(body);
    // A full turn from 180 to 540 degrees, so that the ends of the strap meet opposite the front,
    // which is at 0.
    chisel.strap(kBand.band(180, 540, {.at = {0, 1, 0}, .width = 1.7f, .thick = 0.4f}, -0.1f));
    // Has to stay even: tall and short points take turns, and with an odd number two tall ones
    // would stand side by side where the circle closes.
    constexpr int kPoints = 10;
    for (int i = 0; i < kPoints; ++i) {
        const float aside = 360.0f * static_cast<float>(i) / kPoints;
        const float high = i % 2 == 0 ? 5.6f : 3.4f;
        const Vector foot = kUpper.at(aside, 0.1f);
        const Vector out = Vector{foot.x, 0, foot.z + 1.4f}.unit();
        // The offset grows with the height, 0.22 * 5.6 = 1.23 against 0.22 * 3.4 = 0.75, so tall
        // points lean farther than short ones.
        const Vector top = kUpper.at(aside, 0.22f * high) + Vector{0, high, 0};
        // The foot is sunk by 0.8 so that the point grows out of the band and leaves no gap.
        chisel.strap({{foot - Vector{0, 0.8f, 0}, out, 2.5f, 0.45f}, {top, out, 0.3f, 0.3f}});
        chisel.ball(top, i % 2 == 0 ? 0.75f : 0.55f);
        const float stone = i % 2 == 0 ? 0.95f : 0.6f;
        // A metal setting comes first, then the stone, moved out by 0.4 of its size. Below a tall
        // point the setting is 0.57 deep while the stone reaches 0.38 + 0.67 = 1.05, so it stands
        // out of the metal.
        const Vector place = kBand.at(aside, 0.3f) + Vector{0, 1, 0};
        chisel.ball(place, {1.4f * stone, 1.4f * stone, 0.6f * stone}, {.aside = aside});
        Chisel(i % 2 == 0 ? rubies : sapphires)
            .ball(place + out * (0.4f * stone), {stone, stone, 0.7f * stone}, {.aside = aside});
    }
    // Two lines run 1.4 below and above height 1, where the middle of the band and the stones are.
    // The rim is captured by value because the relief outlives this call.
    body.relief = [kBand](const Vector& at) {
        const float high = kBand.above(at);
        return 0.3f * (line(high, -0.4f, 0.5f) + line(high, 2.4f, 0.5f)) + 0.5f * wear(at);
    };
}

void circlet(const Wearer& wearer) {
    const Ink& metal = *wearer.looks.gear;
    constexpr Rim kBand{.height = 5.6f, .rise = 7, .wide = 7.7f};
    Body& body = wearer.add(metalOf(metal));
    const Chisel chisel(body);
    // The ring repeats the rim's height, width and rise, since the gem and the twigs are placed by
    // the rim. Change them together.
    chisel.ring({0, kBand.height, -1.4f}, {7.7f, 0.55f, 9.05f}, 0.35f, {.nod = -kBand.rise});
    const Vector front = kBand.at(0, 0.2f);
    for (const float side : kBothSides)
        chisel.lock({front + Vector{side * 3.4f, 0, -0.9f}, front + Vector{side * 1.8f, 1.5f, -0.2f},
                     front + Vector{0, 2.2f, -0.3f}},
                    0.25f, 0.35f, 4);
    gem(wearer, front + Vector{0, 0.4f, 0.1f}, 0.95f, *wearer.looks.cloth, metal);
}

void antlers(const Wearer& wearer) {
    Body& body = wearer.add({.kind = Stuff::Kind::Leather, .colour = colour(kHorn.middle)});
    const Chisel chisel(body);
    for (const float side : kBothSides) {
        const auto at = [side](float x, float y, float z) { return Vector{side * x, y, z}; };
        chisel.add(0.6f).strap(roundSections(
            {at(5.5f, 9, -1), at(9, 15, -2.5f), at(15, 19, -4), at(18, 26, -3), at(16, 34, 0)}, 1.9f, 0.35f));
        // Tines start close to the beam so that they melt into it. At y 13.5 the line between the
        // beam's first two points passes (8.1, 13.5, -2.1), and this tine starts at (8, 13.5, -2).
        // If the beam moves, the roots must follow.
        chisel.add(0.8f).strap(roundSections({at(8, 13.5f, -2), at(8.5f, 18, 1.5f), at(6.5f, 21.5f, 4)}, 1.1f, 0.25f));
        chisel.add(0.8f).strap(roundSections({at(14, 18.5f, -4), at(19, 19.5f, -2), at(23, 23.5f, 0)}, 1.1f, 0.25f));
        chisel.add(0.8f).strap(roundSections({at(17.8f, 25, -3), at(22, 28, -3), at(24, 32, -1)}, 1, 0.25f));
    }
    // Dark horn is strongest up to y 8 and gone at 18; light horn starts at 24 and is full at 34.
    // Between 18 and 24 the middle colour stays as it is.
    body.dye = [](const Vector& at, Stuff& stuff) {
        stuff.colour = stuff.colour.towards(colour(kHorn.dark), 0.7f * smooth(18, 8, at.y))
                           .towards(colour(kHorn.light), 0.6f * smooth(24, 34, at.y));
    };
    body.relief = [](const Vector& at) {
        return 0.08f * std::sin(7 * at.x + 2 * at.y) + 0.06f * std::sin(9 * at.z + at.y);
    };
    constexpr Rim kWreath{.height = 8, .rise = 8, .wide = 8.7f};
    constexpr int kLeaves = 16;
    // Roots are 22.5 degrees apart and a leaf reaches 22 onwards, so it ends about where the next
    // begins. Even leaves rise and odd ones droop; 1, 5, 9 and 13 are amber.
    for (int i = 0; i < kLeaves; ++i) {
        const float aside = 360.0f * static_cast<float>(i) / kLeaves;
        const Vector from = kWreath.at(aside, 0.2f);
        const Vector to = kWreath.at(aside + 22, 1.4f) + Vector{0, i % 2 == 0 ? 2.6f : -1.8f, 0};
        leaf(wearer, i % 4 == 1 ? ink::kAmber : ink::kLeaf, from, to);
    }
}

void pelt(const Wearer& wearer) {
    const Ink& fur = *wearer.looks.gear;
    const auto tuft = [&](const std::vector<Vector>& through, float width) {
        lock(wearer.sculpture, wearer.bones.head, fur, {.through = through, .width = width, .thick = 1.4f, .taper = 6});
    };
    Body& body = wearer.add({.kind = Stuff::Kind::Hair, .colour = colour(fur.middle)});
    const Chisel chisel(body);
    chisel.ball({0, 8.5f, -2}, {9, 7, 10.5f});
    cutBelow(chisel, {.height = 5.2f, .rise = 4});
    chisel.add(3).limb({0, 10.5f, 6}, {0, 8.6f, 16}, 4, 2.4f);
    for (const float side : kBothSides) {
        chisel.add(2).ball({side * 3.6f, 12.2f, 6.2f}, {2.4f, 1.6f, 3});
        chisel.add(1.5f).strap({{{side * 5.2f, 13, -2}, {side * 0.4f, 0, 1}, 2.8f, 1.1f},
                                {{side * 7.4f, 20, -3}, {side * 0.4f, 0, 1}, 0.3f, 0.3f}});
    }
    // Fur lies backwards.
    const auto hairs = [](const Vector& at) {
        return strand(0.45f * at.x + 0.15f * std::sin(1.3f * at.z + at.x), 3) *
               (0.6f + 0.4f * std::sin(2.2f * at.z + 3 * at.x + at.y));
    };
    body.stuff.grain = {0, 0.3f, 1};
    body.relief = [hairs](const Vector& at) { return 0.22f * hairs(at); };
    // Within 1 of the middle line the back is fully dark: a hair of 1 is drawn 0.6 towards dark, a
    // gap of 0 is drawn 0.9. Beyond 3.5 only gaps darken, by up to 0.3, and hairs lighten by up to
    // 0.5. The colours are copied, so nothing refers to the ink later.
    body.dye = [hairs, light = colour(fur.light), dark = colour(fur.dark)](const Vector& at, Stuff& stuff) {
        const float isBack = smooth(3.5f, 1, std::abs(at.x));
        stuff.colour = stuff.colour.towards(light, 0.5f * hairs(at) * (1 - isBack))
                           .towards(dark, 0.6f * isBack + 0.3f * (1 - hairs(at)));
    };
    Body& lids = wearer.add({.kind = Stuff::Kind::Leather, .colour = colour(ink::kCoal.dark)});
    // The dark body for the rims of the eyes also makes the tip of the muzzle.
    Chisel(lids).ball({0, 9.6f, 17.8f}, {1.7f, 1.2f, 1.2f});
    Body& teeth = wearer.add({.kind = Stuff::Kind::Eye, .colour = colour(0xfff2dc)});
    Body& eyes = wearer.add({.kind = Stuff::Kind::Glowing, .colour = colour(0xffb43c)});
    for (const float side : kBothSides) {
        // It frowns.
        chisel.add(1).limb({side * 1.8f, 12.2f, 10.8f}, {side * 5, 13.4f, 6.5f}, 1, 1.2f);
        Chisel(teeth)
            .limb({side * 2, 7.2f, 15.4f}, {side * 1.9f, 4.4f, 15.8f}, 0.6f, 0.1f)
            .limb({side * 2.9f, 7.4f, 11.5f}, {side * 2.9f, 5.6f, 11.8f}, 0.5f, 0.1f);
        // Eye and rim share their turn and lean. The rim is 0.6 wider and 0.4 higher but lies a
        // little farther back, so it frames the eye without covering it.
        Chisel(eyes).ball({side * 3.9f, 11, 9.9f}, {1.2f, 0.7f, 0.7f}, {.aside = side * 35, .lean = side * -22});
        Chisel(lids).ball({side * 3.8f, 11, 9.6f}, {1.8f, 1.1f, 0.8f}, {.aside = side * 35, .lean = side * -22});
        tuft({{side * 6, 11, -3},
              {side * 9.6f, 4, -1.5f},
              wearer.fall({side * 10, 12, 0}),
              wearer.fall({side * 12, 2, 7})},
             4.6f);
        tuft({{side * 4, 12, -7}, {side * 6, 4, -9}, wearer.fall({side * 5, 11, -10}), wearer.fall({side * 5, 2, -12})},
             4.6f);
        tuft({{side * 2, 14, 1}, {side * 7, 12, 2}, {side * 9.6f, 5.5f, 2.5f}}, 2.4f);
    }
    tuft({{0, 13, -7}, {0, 4, -13}, wearer.fall({0, 8, -13}), wearer.fall({0, -10, -15})}, 4.5f);
}

}  // namespace sculpture::hats
