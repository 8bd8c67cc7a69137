#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/Rows.h"
#include "sandbox/painter/figures/Air.h"
#include "sandbox/painter/figures/Chambers.h"
#include "sandbox/painter/figures/Figure.h"
#include "sandbox/painter/figures/Outside.h"

using light::glow;

namespace figure {

namespace {

struct Place {
    void (*paint)(Brush&);
    /// What lies on hair and shoulders, and from where it comes: from the left below 0.
    uint32_t light;
    float side;
    /// What lies on all that is turned away from it.
    uint32_t shade;
    /// What flies through the air, before everybody.
    void (*air)(Brush&) = nullptr;
    /// Paints it where it has the colours of whoever stands there.
    void (*paintFor)(Brush&, const Ink& house) = nullptr;
};

/// In the order of the scenes.
constexpr std::array kPlaces{
    Place{outside::dusk, 0xffc890, -1, 0x2c2444},
    Place{nullptr, 0xffeec8, -1, 0x3c3c74, nullptr, outside::morning},
    Place{nullptr, 0xf4ffff, -1, 0x2c4c58, nullptr, outside::bridge},
    Place{outside::greenwood, 0xf6ff9a, -1, 0x1c3c1c, air::motes},
    Place{nullptr, 0xffffff, -1, 0x34486c, air::snow, outside::gate},
    Place{outside::wolves, 0xc0dcff, -1, 0x0c1c3c, air::snow},
    Place{outside::highSea, 0xc8b8ff, 1, 0x14183c, air::rain},
    Place{chamber::library, 0xffc06a, -1, 0x2c140c, air::motes},
    Place{chamber::stillRoom, 0xfff0a8, -1, 0x2c3418, air::motes},
    Place{outside::heath, 0xffd88a, -1, 0x4c2044},
    Place{chamber::forge, 0xff9a3a, -1, 0x240c0c, air::embers},
    Place{outside::roofs, 0xd0c0ff, 1, 0x1c1440},
    Place{outside::host, 0xffe89a, -1, 0x4c1c20, air::motes},
    Place{outside::blaze, 0xffc04a, -1, 0x4c1410, air::embers},
    Place{outside::dunes, 0xfff8d0, 1, 0x6a2c14, air::motes},
    Place{chamber::goldenCourt, 0xf6ffb0, -1, 0x143428, air::motes},
    Place{outside::cliffs, 0xffffff, -1, 0x1c4c64},
    Place{outside::village, 0xff8a3a, -1, 0x2c0c14, air::embers},
    Place{chamber::moonlitHall, 0xc0dcff, 1, 0x10183c, air::motes},
    Place{outside::sunrise, 0xfff0a0, -1, 0x5c2444, air::motes},
    Place{outside::rampart, 0xffa87a, -1, 0x1c1c30, air::embers},
    Place{outside::dragonSky, 0xffb84a, 1, 0x3c0a1c, air::embers},
    Place{outside::hoard, 0xffe08a, 1, 0x2c1020, air::embers},
    Place{outside::warHill, 0xff7a3a, -1, 0x1c0810, air::embers},
    Place{chamber::tavern, 0xffa850, -1, 0x2c140c},
    Place{outside::marsh, 0xd0ff7a, -1, 0x0c2420, air::motes},
    Place{outside::pasture, 0xfffbd8, -1, 0x2c4c44},
    Place{outside::graves, 0x8affd8, 1, 0x14142c, air::motes},
    Place{outside::ice, 0xffffff, -1, 0x2c4c80, air::snow},
    Place{chamber::throneHall, 0xffc070, -1, 0x2c1420, air::motes},
    Place{outside::yard, 0xffdc98, -1, 0x3c2438},
    Place{outside::campfire, 0xffa850, -1, 0x14143c, air::sparks},
    Place{outside::heavens, 0xffe8a8, -1, 0x2c2458},
};

}  // namespace

sculpture::Light lightOf(Looks::Scene scene) {
    const Place& place = rowFor(kPlaces, scene);
    const sculpture::Vector light = sculpture::colour(place.light);
    const sculpture::Vector shade = sculpture::colour(place.shade);
    // Faces are seen as they are, whatever burns beside them; edges shine in the place's own light.
    sculpture::Light falling;
    falling.towardsSun = sculpture::Vector{0.47f * place.side, 0.42f, 0.78f}.unit();
    falling.sun = sculpture::Vector{1, 0.96f, 0.9f}.towards(light, 0.55f) * 2.3f;
    falling.sky = sculpture::Vector{0.4f, 0.42f, 0.5f}.towards(shade * 6, 0.45f);
    falling.ground = sculpture::Vector{0.2f, 0.17f, 0.17f}.towards(shade * 3, 0.4f);
    falling.towardsRim = sculpture::Vector{0.85f * place.side, 0.3f, -0.4f}.unit();
    falling.rim = light * 2.4f;
    return falling;
}

void scene(Brush& brush, const Looks& looks, const std::function<void()>& somebody) {
    const Place& place = rowFor(kPlaces, looks.scene);
    const float width = brush.width();
    const float height = brush.height();
    // A place is painted for pictures up to a third higher than wide.
    const float size = std::max(width, height / 1.32f);
    const auto inPlace = [&](const auto& part) {
        brush.within({(width - size) / 2, (height - size) / 2, size, size}, part);
    };
    const auto land = [&] { place.paintFor != nullptr ? place.paintFor(brush, *looks.cloth) : place.paint(brush); };
    // It lies out of focus, which is painted faster, too.
    constexpr float kLarge = 200;
    width > kLarge ? brush.soft(width * 0.003f, [&] { inPlace(land); }) : inPlace(land);
    // It grows dark towards its edges, and light behind the head.
    brush.box(brush.all()).fillOut(place.shade, place.shade, 0, 0.36f);
    glow(brush, {width * (0.5f + 0.12f * place.side), height * 0.3f}, width * 0.55f, place.light, 0.2f);
    brush.lit(somebody, [&] {
        if (looks.spell != nullptr)
            glow(brush, {width * (looks.isTurnedRound() ? 0.88f : 0.12f), height * 0.62f}, width * 0.55f,
                 mixed(looks.spell->light, looks.spell->middle, 0.4f), 0.24f);
        // Little of it comes down to his hips.
        const uint32_t dark = mixed(place.shade, 0, 0.5f);
        brush.box(brush.all()).fillAlong({0, 0.72f * height}, dark, {0, height}, dark, 0, 0.5f);
    });
    if (place.air != nullptr) inPlace([&] { place.air(brush); });
}

}  // namespace figure
