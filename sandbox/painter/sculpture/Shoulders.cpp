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
        chisel.ball({0, -1, 0}, {wide + 0.9f, 0.9f * wide, wide + 0.9f});
        chisel.carve(0.3f).slab({0, -12.2f, 0}, {30, 0, 30}, 0);
        Chisel(edges).ring({0, -1.6f, 0}, {wide + 0.9f, 0.8f, wide + 0.9f}, 0.55f);
        body.relief = [wide](const Vector& at) {
            const float flutes = std::abs(std::sin(3.5f * std::atan2(at.x, at.z)));
            return 0.8f * flutes * rise(-1, 0.75f * wide, at.y) * rise(wide, 0.7f * wide, at.y) + wear(at);
        };
    }
}

void fur(Sculpture& sculpture, const Bones& bones, const Ink& ink) {
    constexpr int kTufts = 12;
    constexpr int kRows = 2;
    const float wide = bones.frame.shoulders + 2.5f;
    const float neck = bones.frame.neck + 4;
    Body& hide = sculpture.add(bones.chest, {.kind = Stuff::Kind::Hair, .colour = colour(ink.dark)});
    Chisel(hide).ball({0, -1.5f, -0.5f}, {wide + 3, 7, 14}).add(2).ring({0, 3, -0.5f}, {neck, 3, neck}, 2.6f);
    const auto uneven = [](float number) { return 0.5f + 0.5f * std::sin(number * 12.9898f); };
    for (int row = 0; row < kRows; ++row) {
        const auto upper = static_cast<float>(row);
        for (int i = 0; i < kTufts; ++i) {
            const float number = static_cast<float>(i) + 0.5f * upper;
            const float angle = number * 6.2832f / kTufts;
            const float more = uneven(number + 3 * upper);
            const auto place = [&](float x, float y, float z) {
                return Vector{x * std::sin(angle + 0.1f * (more - 0.5f)), y, z * std::cos(angle)};
            };
            // Nobody sees those behind him.
            if (bones.chest.way(place(1, 0, 1)).z < -0.2f) continue;
            const float out = wide - 3.5f * upper;
            const float high = 4.5f * upper;
            lock(sculpture, bones.chest, ink,
                 {.through = {place(0.55f * out, 4 + 0.3f * high, 7), place(out + 4, -0.5f + high - more, 15),
                              place(out + 8 + 3 * more, -12 + high - 5 * more, 18)},
                  .width = (0.28f + 0.11f * more) * wide,
                  .thick = 2.6f,
                  .root = 0.7f,
                  .taper = 1.6f,
                  .front = place(1, 0.7f, 1)});
        }
    }
}

}  // namespace sculpture
