#include "sandbox/painter/sculpture/Wardrobe.h"

#include "sandbox/painter/sculpture/Locks.h"

namespace sculpture {

Stuff clothOf(const Ink& ink) {
    return {.kind = Stuff::Kind::Cloth, .colour = colour(ink.middle).towards(colour(ink.dark), 0.3f)};
}

Stuff leatherOf(const Ink& ink) {
    return {.kind = Stuff::Kind::Leather, .colour = colour(ink.middle)};
}

Stuff metalOf(const Ink& ink) {
    return {.kind = Stuff::Kind::Metal, .colour = colour(ink.middle).towards(colour(ink.dark), 0.12f)};
}

const Ink& edgingOf(const Ink& metal) {
    if (&metal == &ink::kGold) return ink::kBronze;
    return &metal == &ink::kIron ? ink::kBronze : ink::kGold;
}

void trunk(Body& body, const Bones& bones, const Looks& looks, float thicker) {
    const Frame& frame = bones.frame;
    const float more = thicker;
    const Chisel chest(body, bones.chest);
    const Chisel hips(body, bones.hips);
    chest.ball({0, -12, 0}, {frame.chest + more, 15.5f + more, 11 + more});
    chest.add(5).limb({-0.72f * frame.shoulders, -2.5f, -1}, {0.72f * frame.shoulders, -2.5f, -1}, 5.5f + more,
                      5.5f + more);
    for (const Side side : kSides) {
        const float neck = frame.neck;
        chest.add(3).limb({sign(side) * (0.6f * neck + 1), 4, -2.5f}, {sign(side) * 0.66f * frame.shoulders, -1, -2},
                          0.5f * neck + more, 0.6f * neck + 1.5f + more);
        if (looks.isWoman())
            chest.add(3.5f).ball({sign(side) * 0.44f * frame.chest, -11.5f, 7}, {5.8f + more, 5.6f + more, 5.2f + more},
                                 {.aside = sign(side) * 14});
        else
            chest.add(5).ball({sign(side) * 0.45f * frame.chest, -8.5f, 5.5f}, {7.5f + more, 6.5f + more, 5.5f + more});
    }
    hips.add(7).ball({0, 19, 0.5f}, {frame.waist + more, 13, 9.5f + more});
    hips.add(6).ball({0, 3, 0}, {frame.hips + more, 12, 10 + more});
    if (looks.build == Looks::Build::Broad && !looks.isWoman())
        hips.add(6).ball({0, 17, 5}, {0.9f * frame.waist + more, 13, 10 + more});
}

Place collar(const Bones& bones) {
    return bones.chest.at({0, 3, -1});
}

float around(const Vector& at) {
    return std::atan2(at.x, at.z) * 14;
}

float line(float at, float middle, float width) {
    const float soft = 0.2f;
    return rise(width / 2 + soft, width / 2 - soft, std::abs(at - middle));
}

float embroidery(float along, float across, float wide) {
    const float aside = std::abs(across) / wide;
    const float flower = std::abs(std::remainder(along, 1.1f * wide)) / wide + aside;
    return std::max(line(std::abs(across), wide / 2, 0.16f * wide), rise(0.42f, 0.3f, flower));
}

float rivets(float along, float across, float apart) {
    const float off = along - apart * std::round(along / apart);
    return 0.35f * rise(0.85f, 0.35f, std::sqrt(off * off + across * across));
}

float wear(const Vector& at) {
    const float dents = std::sin(at.x * 0.9f + 2.1f * std::sin(at.y * 0.43f)) * std::sin(at.y * 0.7f + at.x * 0.31f);
    const float across = at.x * 0.8f + at.y + 3 * std::sin(at.x * 0.23f);
    const float scratch = line(std::remainder(across, 11.3f), 0, 0.12f) * rise(0.5f, 0.8f, std::sin(at.x * 0.7f + 1));
    return 0.03f * dents - 0.05f * scratch;
}

float overlap(float at, float high) {
    const float share = at / high - std::floor(at / high);
    return between(1.1f, 0.45f, share * share * share);
}

float bulges(float at, float high) {
    const float share = at / high - std::floor(at / high);
    return 0.9f * std::sqrt(share * (1 - share)) + 0.3f * (1 - share);
}

float drapery(const Vector& at) {
    const float along = around(at) + 2.5f * std::sin(0.06f * at.y + 0.8f);
    return 0.55f * std::sin(0.62f * along) + 0.3f * std::sin(1.31f * along + 0.09f * at.y);
}

namespace {

constexpr float kStrap = 4.6f;

/// Across the strap from its middle, and along it.
Point strapAt(const Vector& at) {
    return {0.78f * at.x - 0.62f * (at.y + 16), 0.62f * at.x + 0.78f * (at.y + 16)};
}

}  // namespace

float onStrap(const Vector& at) {
    return line(strapAt(at).x, 0, kStrap);
}

float strapRelief(const Vector& at) {
    const Point place = strapAt(at);
    return 1 + 0.2f * line(std::abs(place.x), kStrap / 2 - 0.6f, 0.3f) + 1.4f * rivets(place.y, place.x, 5);
}

void wearStrap(const Vector& at, const Stuff& strap, const Vector& studs, Stuff& stuff) {
    if (onStrap(at) < 0.5f) return;
    const Point place = strapAt(at);
    stuff = strap;
    if (rivets(place.y, place.x, 5) > 0.1f) {
        stuff.kind = Stuff::Kind::Metal;
        stuff.colour = studs;
    }
}

Place lap(const Bones& bones) {
    const Vector knees = (bones.legs[0].knee + bones.legs[1].knee) * 0.5f;
    const Vector hips = bones.hips.origin();
    // Cloth hangs down also from whoever kneels.
    return Place::along(hips, (hips - knees).unit().towards({0, 1, 0}, 0.4f), bones.hips.front());
}

void skirt(Body& body, const Bones& bones, float share, float wider) {
    for (const Side side : kSides) {
        const Bones::Leg& leg = bones.leg(side);
        const float length = share * (leg.hip - leg.knee).length();
        const float wide = bones.frame.leg + wider;
        Chisel(body, Place::along(leg.hip, leg.hip - leg.knee, bones.hips.front()))
            .add(5)
            .cone({0, 3 - length / 2, 0}, {wide, length / 2 + 3, wide + 1.5f}, 0.85f, 0.6f);
    }
    // Between them it hangs as they do on the whole.
    const float length = share * (bones.legs[0].hip - bones.legs[0].knee).length();
    Chisel(body, lap(bones))
        .add(5)
        .cone({0, -length / 2, 0}, {bones.frame.leg, length / 2, bones.frame.leg + wider + 1}, 0.85f, 0.6f);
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

void belt(Sculpture& sculpture, const Bones& bones, const Looks& looks, const Stuff& stuff) {
    const Frame& frame = bones.frame;
    const bool hasBelly = looks.build == Looks::Build::Broad && !looks.isWoman();
    const float front = hasBelly ? 15.0f : 10.8f;
    const Vector middle{0, 12, hasBelly ? 1.5f : 0};
    Body& strap = sculpture.add(bones.hips, stuff);
    Chisel(strap).cone(middle, {frame.waist + 2.3f, 2.3f, front}, 0.99f, 0.6f, {.nod = kSag});
    const Place place = bones.hips.at(middle, {.nod = kSag});
    strap.relief = [own = Place(middle).at({}, {.nod = kSag})](const Vector& at) {
        return 0.25f * line(std::abs(own.in(at).y), 1.7f, 0.35f);
    };
    Body& buckle = sculpture.add(place, metalOf(*looks.metal));
    const Chisel chisel(buckle);
    if (looks.isWoman()) {
        chisel.ball({0, 0, front}, {4, 3.2f, 1.3f}).carve(0.2f).ball({0, 0, front + 1.4f}, {2.7f, 2, 1});
        chisel.add().ball({0, 0, front + 0.6f}, {1.2f, 1.2f, 0.9f});
        return;
    }
    chisel.slab({0, 0, front}, {3.6f, 3.2f, 0.7f}, 0.6f)
        .carve(0.2f)
        .slab({0, 0, front + 0.8f}, {2.2f, 1.8f, 0.7f}, 0.3f);
    chisel.add().ball({0, 0, front + 0.2f}, {1.1f, 1.1f, 0.7f});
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
    constexpr int kTufts = 15;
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
            if (bones.chest.way(place(1, 0, 1)).z < -0.45f) continue;
            const float out = wide - 3.5f * upper;
            const float high = 4.5f * upper;
            lock(sculpture, bones.chest, ink,
                 {.through = {place(0.55f * out, 4 + 0.3f * high, 7), place(out + 4, -0.5f + high - more, 15),
                              place(out + 8 + 3 * more, -12 + high - 5 * more, 18)},
                  .width = 4.6f + 2 * more,
                  .thick = 2.6f,
                  .root = 0.7f,
                  .taper = 1.6f,
                  .front = place(1, 0.7f, 1)});
        }
    }
}

}  // namespace sculpture
