/*
 * Builds a dragon's head and neck out of separate bodies: skin for the skull and for the jaw,
 * tongue, teeth, horns, crest and eyes. All are added at the same place, so their numbers can be
 * compared, and eyes fit sockets that the skull has carved. What belongs to the lower jaw is
 * shaped through a second place, the hinge, which the jaw, the tongue and the lower teeth share.
 * Scales, throat and scar are not shapes but come from functions of the position.
 */
#include "sandbox/painter/sculpture/Dragon.h"

#include <array>

namespace sculpture {

namespace {

constexpr std::array kBoth{-1.0f, 1.0f};
constexpr uint32_t kBelly = 0xb48a4e;
constexpr uint32_t kHorn = 0xd8c29a;
const std::vector<Vector> kNeck{{0, -6, -10}, {0, -34, -34}, {0, -78, -36}, {0, -130, -12}};

/// Rows of scales, each over the next; larger on the neck.
float scaleAt(const Vector& at) {
    // A smaller factor stretches the pattern: a scale measures 3.2 / 0.75 = 4.3 on the neck and
    // 3.2 / 1.15 = 2.8 on the head.
    const float size = at.y < -20 ? 0.75f : 1.15f;
    const float along = size * (at.z - 0.8f * at.y);
    const float row = std::floor(along / 3.2f);
    // Every second row is shifted by 1.6, half a scale, so that scales sit over the gaps of the
    // row before. The absolute x mirrors the pattern on both sides.
    const float across = size * (std::abs(at.x) + 0.35f * at.y) + (std::fmod(std::abs(row), 2.0f) == 0 ? 1.6f : 0.0f);
    const float u = along / 3.2f - row - 0.5f;
    const float v = across / 3.2f - std::floor(across / 3.2f) - 0.5f;
    // 1 in the middle of a scale, 0.35 where it touches its neighbour at u 0.5 and v 0, and cut
    // off at 0 towards the corners.
    return std::max(0.0f, 1 - 2.6f * (u * u + v * v));
}

Body& skin(Sculpture& sculpture, const Place& place, uint32_t scales) {
    // The body lies at the head's place even for the jaw, whose shapes are turned by the hinge. So
    // the pattern and the pale parts are told in the same numbers for both skins.
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Leather, .colour = colour(scales), .gloss = 0.4f});
    body.relief = [](const Vector& at) { return 0.7f * scaleAt(at); };
    body.dye = [](const Vector& at, Stuff& stuff) {
        stuff.colour = stuff.colour * (0.62f + 0.62f * scaleAt(at)) * between(0.75f, 1.2f, smooth(-60, 16, at.y));
        // His throat and his lips are pale.
        const float throat = at.y < -22 ? smooth(-2, 7, at.z + 0.42f * (at.y + 70) - (at.y < -78 ? 0 : 12)) : 0;
        stuff.colour = stuff.colour.towards(colour(kBelly), 0.85f * throat);
        // The scar that gave him his name.
        const float scar = bell(at.x + 0.5f * (at.y + 62), 4, 1.6f) * (at.y < -40 && at.y > -88 ? 1.0f : 0.0f);
        stuff.colour = stuff.colour.towards(colour(0xd8705c), scar);
    };
    return body;
}

void skull(Sculpture& sculpture, const Place& place, uint32_t scales) {
    const Chisel chisel(skin(sculpture, place, scales));
    chisel.ball({0, 0, 0}, {16, 14, 19});
    chisel.add(8).limb({0, -1, 12}, {0, -4, 44}, 12, 7.6f).ball({0, -3, 48}, {8.4f, 6.4f, 6.5f});
    chisel.add(10).lock(kNeck, 15, 27, 7);
    for (const float side : kBoth) {
        chisel.add(6).ball({side * 12, -6, 2}, {7, 9, 12});
        chisel.add(2.5f).limb({side * 9, 11, 2}, {side * 10.5f, 6.4f, 26}, 4.6f, 1.8f);
        chisel.add(2).ball({side * 5, 1.6f, 50}, {3, 2.6f, 3});
        chisel.carve(1).ball({side * 6.2f, 1.4f, 53.4f}, {1.7f, 1.3f, 1.8f});
        // The socket's inner wall is at x 14 - 3.4 = 10.6, just where eyes() puts the middle of
        // the eye. Move both together.
        chisel.carve(1.6f).ball({side * 14, 3.4f, 16}, {3.4f, 3.6f, 5.6f});
    }
    // The roof of his mouth.
    chisel.carve(2).slab({0, -16, 34}, {7, 6, 22}, 3);
}

/// Where his lower jaw hangs.
Place jawOf(const Place& place) {
    // Jaw, tongue and lower teeth all take their hinge from here, so another angle opens the mouth
    // without tearing them apart.
    return place.at({0, -10, 0}, {.nod = 21});
}

void jaw(Sculpture& sculpture, const Place& place, uint32_t scales) {
    const Place hinge = jawOf(place);
    const Chisel chisel = Chisel(skin(sculpture, place, scales), hinge);
    chisel.limb({0, -2, 4}, {0, -4, 40}, 9.6f, 5.4f).add(4).ball({0, -7, 42}, {4.4f, 5.4f, 4});
    chisel.carve(2).slab({0, 4, 26}, {6, 5.4f, 20}, 3);
    Body& tongue = sculpture.add(place, {.kind = Stuff::Kind::Skin, .colour = colour(0xb03a34), .gloss = 0.8f});
    Chisel(tongue, hinge).lock({{0, -1, 2}, {0, 2, 20}, {0, 4, 34}, {1, 8, 44}}, 4.6f, 1.2f, 5);
}

void teeth(Sculpture& sculpture, const Place& place) {
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Leather, .colour = colour(0xf0e4c4), .gloss = 0.6f});
    const Chisel upper(body);
    const Chisel lower(body, jawOf(place));
    for (const float side : kBoth) {
        // The row narrows from 9.4 to 6.65 towards the front. Lengths vary as 4.6, 7.3, 6.8, 6.4
        // and 5.9, and the last tooth is a fang of 9. Lower teeth stand 1.6 farther in and 3
        // farther back, half the spacing of 6, so they pass between the upper ones.
        for (int i = 0; i < 6; ++i) {
            const auto at = static_cast<float>(i);
            const float wide = 9.4f - 0.55f * at;
            const float high = i == 5 ? 9.0f : 4.6f + 1.6f * std::fmod(at * 1.7f, 2.0f);
            const float z = 18 + 6 * at;
            upper.limb({side * wide, -8.6f, z}, {side * (wide - 0.6f), -9 - high, z + 1}, 1.9f, 0.3f);
            lower.limb({side * (wide - 1.6f), 0, z - 3}, {side * (wide - 1.8f), 1 + 0.8f * high, z - 3}, 1.7f, 0.3f);
        }
    }
}

void horns(Sculpture& sculpture, const Place& place) {
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Leather, .colour = colour(kHorn)});
    const Chisel chisel = Chisel(body).add(1);
    for (const float side : kBoth) {
        chisel.lock({{side * 9, 10, -8}, {side * 17, 24, -28}, {side * 23, 28, -54}, {side * 20, 38, -78}}, 5.4f, 0.6f,
                    9);
        chisel.lock({{side * 14, 0, -10}, {side * 25, 2, -24}, {side * 31, 8, -40}}, 3.8f, 0.5f, 5);
        chisel.lock({{side * 15, -9, -4}, {side * 25, -13, -16}, {side * 30, -11, -30}}, 3, 0.4f, 4);
    }
    chisel.limb({0, 2, 50}, {0, 12, 47}, 2.8f, 0.5f);
    body.relief = [](const Vector& at) { return 0.3f * std::sin(1.5f * (at.z - 0.6f * at.y)); };
    // Horns are dark at their roots, up to z -6, and brightest beyond -44. The small one on the
    // snout lies at z 47 to 50 and so is dark throughout.
    body.dye = [](const Vector& at, Stuff& stuff) {
        stuff.colour = stuff.colour * between(0.35f, 1.1f, smooth(-6, -44, at.z));
    };
    Body& crest = sculpture.add(place, {.kind = Stuff::Kind::Skin, .colour = colour(0xa8301c)});
    constexpr int kSpines = 6;
    // The roots follow the back of the neck: z goes from -27 to about -42 at the third and fourth
    // spine and returns to -28 at the last, as 0.62 * 5 is just short of half a turn of the sine.
    for (int i = 0; i < kSpines; ++i) {
        const auto at = static_cast<float>(i);
        const Vector root{0, 2 - 19 * at, -27 - 16 * std::sin(0.62f * at)};
        Chisel(crest).limb(root, root + Vector{0, 9, -15}, 5.4f, 0.5f);
    }
}

void eyes(Sculpture& sculpture, const Place& place) {
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Glowing, .colour = {1.5f, 0.75f, 0.1f}});
    for (const float side : kBoth) Chisel(body).ball({side * 10.6f, 3.6f, 16}, {4, 3.7f, 5});
    body.dye = [](const Vector& at, Stuff& stuff) {
        // A slit pupil around z 17, slightly slanted. At the eye's middle height it is darkest
        // within 0.7 to either side; 3 higher or lower, 0.36 of that is used up, so it narrows to
        // 0.34.
        const float across = at.z - 17 + 0.3f * (at.y - 3.6f);
        stuff.colour =
            stuff.colour * (1 - 0.97f * smooth(1.3f, 0.7f, std::abs(across) + 0.12f * std::abs(at.y - 3.6f)));
        // The upper part is dimmed as if by a brow, down to 0.35 from y 5.6 on.
        stuff.colour = stuff.colour * between(0.35f, 1, smooth(5.6f, 3.6f, at.y));
    };
}

}  // namespace

void dragon(Sculpture& sculpture, const Place& place, uint32_t scales) {
    skull(sculpture, place, scales);
    jaw(sculpture, place, scales);
    teeth(sculpture, place);
    horns(sculpture, place);
    eyes(sculpture, place);
}

}  // namespace sculpture
