#include "sandbox/painter/sculpture/Shade.h"

#include <array>

namespace sculpture {

namespace {

constexpr Vector kView{0, 0, 1};

float share(float at) {
    return std::clamp(at, 0.0f, 1.0f);
}

/// What a surface sees of itself, the sky and the light.
struct Lit {
    const Light& light;
    const Stuff& stuff;
    Vector normal;
    float sunshine;
    float openness;
    /// Of the angle towards the sun.
    float facing;
    Vector around;
    Vector half;

    float shine(float narrow) const { return std::pow(share(normal.dot(half)), narrow) * sunshine; }
};

/// Fine down stands out of skin and hair, and catches the sun where they turn away from us.
float down(const Lit& lit) {
    const float edge = 1 - share(lit.normal.z);
    return edge * edge * share(lit.facing + 0.2f) * lit.sunshine;
}

/// Red light goes deep into it and comes out beyond the shadow's edge.
Vector skin(const Lit& lit) {
    const float red = share((lit.facing + 0.26f) / 1.26f);
    const float green = share((lit.facing + 0.15f) / 1.15f);
    const float blue = share((lit.facing + 0.1f) / 1.1f);
    const float through = between(lit.sunshine, 1, 0.4f);
    const Vector sun = Vector{red, green, blue} * (0.92f * through) + Vector{1, 1, 1} * (0.7f * down(lit));
    // Light from all around fills a face, so that no half of it is dark.
    const Vector fill = Vector{0.4f, 0.26f, 0.24f} * (share(lit.normal.z) * between(lit.openness, 1, 0.4f));
    const float gloss = lit.stuff.gloss;
    // On dark skin the same gleam would look wet.
    const float soft = 0.015f + 0.07f * share(lit.stuff.colour.y);
    const float shine =
        share(1 + gloss) * (lit.shine(14) * 0.6f * soft + lit.shine(80) * (0.02f + 0.7f * share(gloss)));
    // Brighter it would pale, and redder dark skin would burn.
    const float fair = smooth(0.05f, 0.4f, lit.stuff.colour.y);
    const Vector colour = lit.stuff.colour * Vector{0.72f, 0.72f, 0.74f}.towards({0.77f, 0.605f, 0.56f}, fair) +
                          Vector{0, 0.017f, 0.023f} * share(4 * lit.stuff.colour.x);
    // Where the light grazes it, and where it is thin, it glows from within.
    const float glow = 0.08f * bell(lit.facing, 0.06f, 0.26f) * through + 0.75f * lit.stuff.thin;
    const Vector within = Vector{1, 0.2f, 0.09f} * glow;
    return colour * ((sun + within) * lit.light.sun + fill + lit.around * Vector{1.12f, 0.94f, 0.9f}) +
           lit.light.sun * shine;
}

Vector eye(const Lit& lit) {
    const float sun = share(0.6f * lit.facing + 0.4f) * between(lit.sunshine, 1, 0.4f);
    return lit.stuff.colour * (lit.light.sun * sun + lit.around);
}

/// Light that went to and fro between its parts has taken more of its colour.
Vector deepened(const Vector& colour) {
    const float most = std::max({colour.x, colour.y, colour.z, 0.01f});
    return colour * colour * (1 / most);
}

/// What bright things around have of the colour that shines on all edges.
Vector glimmer(const Light& light) {
    const float most = std::max({light.rim.x, light.rim.y, light.rim.z, 0.01f});
    return Vector{1, 1, 1}.towards(light.rim * (1.2f / most), 0.6f);
}

/// It mirrors the ground below, the sky above, and bright places on both sides.
Vector metal(const Lit& lit) {
    const float high = 2 * lit.normal.z * lit.normal.y;
    const Vector below = Vector{0.05f, 0.04f, 0.045f}.towards({0.3f, 0.26f, 0.25f}, smooth(-0.8f, -0.05f, high));
    // Woods stand dark before the bright sky, which is deeper far up.
    const Vector sky = Vector{2.2f, 2.12f, 2}.towards({0.62f, 0.66f, 0.76f}, smooth(0.55f, 1, high));
    const Vector above = Vector{0.12f, 0.11f, 0.12f}.towards(sky, smooth(0.05f, 0.5f, high));
    const float aside = 2 * lit.normal.z * lit.normal.x;
    const Vector sides =
        Vector{0.8f, 0.72f, 0.6f} * bell(aside, -0.66f, 0.16f) + Vector{0.4f, 0.5f, 0.7f} * bell(aside, 0.74f, 0.13f);
    const Vector around = below.towards(above, smooth(-0.1f, 0.1f, high)) + sides;
    const Vector mirrored = around * glimmer(lit.light) * between(0.35f, 1, lit.openness);
    const float sun = share(lit.facing) * lit.sunshine * 0.42f + lit.shine(60) * 2.2f;
    const float edge = 1 - share(lit.normal.z);
    const Vector seen = mirrored * 0.85f + lit.light.sun * sun;
    const Vector colour = deepened(lit.stuff.colour).towards(lit.stuff.colour, 0.7f * smooth(0.4f, 3, seen.y));
    return colour * seen + lit.stuff.colour.towards({1, 1, 1}, 0.3f) * (0.7f * edge * edge * edge * lit.openness);
}

/// Light glides along it.
Vector hair(const Lit& lit) {
    // Shadows are soft between so many hairs.
    const float through = between(lit.sunshine, 1, 0.5f);
    const float sun = share((lit.facing + 0.25f) / 1.25f) * through;
    // White hair would show no strands in full light.
    const Vector colour = lit.stuff.colour * (1 - 0.34f * lit.stuff.colour.y);
    const Vector plain = colour * (lit.light.sun * sun + lit.around);
    if (lit.stuff.grain.length() == 0) return plain;
    const float along = lit.stuff.grain.unit().dot(lit.half);
    const float across = std::sqrt(share(1 - along * along));
    const float facing = share(lit.facing + 0.45f) * through;
    const Vector soft = deepened(lit.stuff.colour) * (0.5f * std::pow(across, 14.0f));
    const Vector gleam = lit.stuff.colour.towards({1, 1, 1}, 0.08f) * (0.6f * std::pow(across, 90.0f));
    return plain + lit.light.sun * (soft + gleam) * (facing * (1 - 0.7f * lit.stuff.colour.y)) +
           lit.stuff.colour * lit.light.sun * (0.9f * down(lit));
}

Vector leather(const Lit& lit) {
    const Vector plain = lit.stuff.colour * (lit.light.sun * (share(lit.facing) * lit.sunshine) + lit.around);
    return plain + lit.light.sun * (lit.shine(24) * 0.09f);
}

Vector cloth(const Lit& lit) {
    const float sun = share((lit.facing + 0.1f) / 1.1f) * lit.sunshine;
    const float edge = 1 - share(lit.normal.z);
    const Vector fluff = lit.stuff.colour.towards({1, 1, 1}, 0.2f) * (0.1f * edge * edge * edge);
    const Vector light = lit.light.sun * sun + lit.around;
    // Its folds are deeper in colour, not only darker.
    const Vector colour =
        deepened(lit.stuff.colour).towards(lit.stuff.colour, 0.4f + 0.6f * smooth(0.2f, 1.3f, light.y));
    return colour * light + fluff;
}

Vector glowing(const Lit& lit) {
    return lit.stuff.colour;
}

/// As a film does it: bright light fades into white.
float developed(float light) {
    const float bright = 0.55f * std::max(light, 0.0f);
    const float share = bright * (2.51f * bright + 0.03f) / (bright * (2.43f * bright + 0.59f) + 0.077f);
    return std::pow(std::clamp(share, 0.0f, 1.0f), 1 / 2.2f);
}

}  // namespace

void weather(Stuff& stuff, const Vector& at, float openness) {
    using enum Stuff::Kind;
    if (stuff.kind != Cloth && stuff.kind != Leather && stuff.kind != Metal) return;
    const float broad = std::sin(0.31f * at.x + 1.7f * std::sin(0.23f * at.y + 0.4f * at.z)) *
                        std::sin(0.27f * at.y + 1.3f * std::sin(0.19f * at.x));
    const float fine = std::sin(2.3f * at.x + 2 * std::sin(1.7f * at.y)) * std::sin(2.9f * at.y + 1.5f * at.z);
    // Threads and pores are seen from nearby only.
    const float near = smooth(0.19f, 0.08f, stuff.dot);
    float light = 1;
    if (stuff.kind == Cloth) {
        const float weave = std::sin(11 * at.x + 2 * at.z) * std::sin(11 * at.y);
        light = 0.96f + 0.13f * broad + 0.06f * fine + 0.1f * near * weave;
    } else if (stuff.kind == Leather) {
        const float pores = std::sin(7.1f * at.x + 2 * std::sin(5.3f * at.y)) * std::sin(8.3f * at.y + 3 * at.z);
        light = 1 + 0.16f * broad + 0.12f * fine + 0.16f * near * pores;
    } else {
        light = (1 + 0.1f * broad + 0.06f * fine) * between(0.5f, 1, smooth(0.3f, 0.95f, openness));
    }
    stuff.colour = stuff.colour * light;
}

Vector shade(const Light& light, const Stuff& stuff, const Vector& normal, float sunshine, float openness) {
    const float up = 0.5f + 0.5f * normal.y;
    const Lit lit{.light = light,
                  .stuff = stuff,
                  .normal = normal,
                  .sunshine = sunshine,
                  .openness = openness,
                  .facing = normal.dot(light.towardsSun),
                  .around = light.ground.towards(light.sky, up) * openness,
                  .half = (light.towardsSun + kView).unit()};
    using Paint = Vector (*)(const Lit&);
    constexpr std::array<Paint, 7> kPaints{skin, cloth, leather, metal, hair, eye, glowing};
    const Vector plain = kPaints[static_cast<size_t>(stuff.kind)](lit);
    if (stuff.kind == Stuff::Kind::Glowing) return plain;
    const float edge = 1 - share(normal.z);
    const float rim = share(normal.dot(light.towardsRim)) * edge * edge * edge * between(0.4f, 1, openness);
    // Hair keeps its colour there.
    const float pale = stuff.kind == Stuff::Kind::Hair ? 0.2f : 0.35f;
    return plain + stuff.colour.towards({1, 1, 1}, pale) * light.rim * rim;
}

Vector lamplight(const Light& light, const Stuff& stuff, const Vector& at, const Vector& normal) {
    Vector sum;
    if (stuff.kind == Stuff::Kind::Glowing) return sum;
    for (const Lamp& lamp : light.lamps) {
        const Vector way = lamp.place - at;
        const float far = way.length() / lamp.reach;
        const float facing = share(0.8f * normal.dot(way.unit()) + 0.2f);
        sum = sum + lamp.light * (1.6f * facing / (1 + far * far * far * far));
    }
    return stuff.colour * sum;
}

uint32_t pixelOf(std::span<const Vector> seen, int looks) {
    if (seen.empty()) return 0;
    Vector sum;
    for (const Vector& colour : seen) sum = sum + Vector{developed(colour.x), developed(colour.y), developed(colour.z)};
    const auto part = [looks](float one) {
        return static_cast<uint32_t>(one * 255 / static_cast<float>(looks) + 0.5f);
    };
    return part(static_cast<float>(seen.size())) << 24 | part(sum.x) << 16 | part(sum.y) << 8 | part(sum.z);
}

}  // namespace sculpture
