#include "sandbox/painter/sculpture/Locks.h"
#include "sandbox/painter/sculpture/Wardrobe.h"

namespace sculpture {

Place collar(const Bones& bones) {
    return bones.chest.at({0, 3, -1});
}

void scarf(Sculpture& sculpture, const Bones& bones, const Stuff& cloth) {
    const float wide = bones.frame.neck + 2.6f;
    Body& body = sculpture.add(collar(bones), cloth);
    Chisel(body)
        .ring({0, 0.6f, 0.5f}, {wide, 2.6f, wide}, 2.2f, {.nod = 14, .lean = 4})
        .add(1)
        .ring({0, -2.2f, 1.8f}, {wide + 1.8f, 2.8f, wide + 1.4f}, 2.4f, {.nod = 18, .lean = -5});
    body.relief = [](const Vector& at) { return 0.3f * std::sin(1.6f * at.y + 0.5f * at.x + std::sin(at.x)); };
}

void pauldrons(Sculpture& sculpture, const Bones& bones, const Stuff& stuff, const Stuff& edging, float large) {
    constexpr int kLayers = 3;
    for (const Side side : kSides) {
        const Bones::Arm& arm = bones.arm(side);
        const Vector rest = bones.chest.way({sign(side) * 0.45f, -1, 0});
        const Vector way = (arm.elbow - arm.shoulder).unit().towards(rest.unit(), 0.5f);
        const Place place = Place::along(arm.shoulder, -way, bones.chest.front());
        Body& body = sculpture.add(place, stuff);
        Body& edges = sculpture.add(place, edging);
        const Chisel chisel(body);
        const float wide = (bones.frame.arm + 3.6f) * large;
        for (int i = kLayers - 1; i > 0; --i) {
            const auto step = static_cast<float>(i);
            chisel.cone({0, -1.5f - 2.8f * step, 0}, {wide - 0.25f * step, 2.2f, wide - 0.25f * step}, 0.86f, 0.35f);
        }
        chisel.ball({0, -1, 0}, {wide + 0.9f, wide + 0.4f, wide + 0.9f});
        chisel.carve(0.3f).slab({0, -12.2f, 0}, {30, 0, 30}, 0);
        Chisel(edges).ring({0, -1.6f, 0}, {wide + 0.9f, 0.8f, wide + 0.9f}, 0.55f);
        body.relief = [wide](const Vector& at) {
            const float flutes = std::abs(std::sin(3.5f * std::atan2(at.x, at.z)));
            return 0.8f * flutes * rise(-1, 0.6f * wide, at.y) * rise(0.84f * wide, 0.5f * wide, at.y) + wear(at);
        };
    }
}

namespace {

/// From the neck outwards.
Shingle tuftAt(const Vector& at) {
    constexpr float kWide = 0.26f;
    constexpr float kLong = 4.2f;
    const float angle = std::atan2(at.x, at.z);
    const float far = (std::hypot(at.x, at.z) - 1.2f * at.y) / kLong + 0.22f * std::sin(9 * angle);
    return {angle / kWide, far, Shingle::Tip::Pointed};
}

/// Kings wear ermine, which shows its black tails.
float tailOn(const Shingle& tuft) {
    const bool hasTail = std::fmod(std::abs(tuft.number), 3.0f) < 1;
    return hasTail ? rise(0.42f, 0.3f, std::hypot(tuft.across, 1.3f * (tuft.down - 0.66f))) : 0;
}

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
    const bool isErmine = &ink == &ink::kCloth;
    body.dye = [ink, isErmine](const Vector& at, Stuff& stuff) {
        const Shingle tuft = tuftAt(at);
        const Vector way = Vector{at.x, -6, at.z}.unit();
        comb(stuff, {.across = 2.8f * tuft.across, .along = tuft.down, .way = way, .front = at.unit(), .rough = 0.3f},
             ink, tuft.number);
        stuff.colour = stuff.colour * between(0.68f, 1.08f, rise(0, 0.7f, tuft.down));
        if (isErmine) stuff.colour = stuff.colour.towards(colour(ink::kCoal.dark), tailOn(tuft));
    };
    body.relief = [](const Vector& at) {
        const Shingle tuft = tuftAt(at);
        return 0.8f * tuft.down * (1 - 0.4f * tuft.across * tuft.across);
    };
}

}  // namespace

void fur(Sculpture& sculpture, const Bones& bones, const Ink& ink) {
    hide(sculpture, bones, ink);
    constexpr int kTufts = 19;
    const float wide = bones.frame.shoulders + 2.5f;
    // Those at its edge hang down.
    for (int i = 0; i < kTufts; ++i) {
        const auto number = static_cast<float>(i);
        const float more = 0.5f + 0.5f * std::sin(number * 12.9898f);
        const float angle = number * 6.2832f / kTufts + 0.1f * (more - 0.5f);
        const auto place = [angle](float x, float y, float z) {
            return Vector{x * std::sin(angle), y, z * std::cos(angle)};
        };
        // Nobody sees those behind him.
        if (bones.chest.way(place(1, 0, 1)).z < -0.2f) continue;
        lock(sculpture, bones.chest, ink,
             {.through = {place(0.85f * wide, 1, 12), place(wide + 6, -4 - more, 17),
                          place(wide + 7 + 2 * more, -10 - 3 * more, 17.5f)},
              .width = (0.19f + 0.08f * more) * wide,
              .thick = 2.2f,
              .root = 0.7f,
              .taper = 1.6f,
              .front = place(1, 0.7f, 1)});
    }
}

}  // namespace sculpture
