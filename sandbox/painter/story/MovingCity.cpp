#include <tuple>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Numbers.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/chapters/ChapterThings.h"
#include "sandbox/painter/chapters/stops/Parts.h"
#include "sandbox/painter/figures/Figure.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Panorama.h"
#include "sandbox/painter/outdoors/Plants.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/people/People.h"

using namespace ink;

namespace scenery {

namespace {

struct Country {
    uint32_t far;
    uint32_t near;
    /// Where wheels have rolled.
    uint32_t track;
    void (*tree)(Brush& brush);
};
constexpr Country kSnowLand{0xf4f8ff, 0xa4c0e4, 0x6c88b4, plant::snowyPine};
constexpr Country kMeadows{0xa8d878, 0x4c9440, 0x7c6438, plant::pine};
constexpr Country kSands{0xfce4a8, 0xd09450, 0x9c6434, chapters::palm};

/// Of thick planks on many wheels, 100 units long.
void wagon(Brush& brush) {
    using namespace diorama;
    Diorama art;
    art.lookDown(9);
    for (const float x : {-36.0f, -12.0f, 12.0f, 36.0f}) {
        art.round({x, -16, 9}, 1.6f, {x, 18, 9}, 1.6f, kTimber);
        stops::wheel(art, {x, 19, 9.4f}, 9);
    }
    art.block({0, 0, 12}, {98, 32, 5}, stops::kPlanks);
    for (const float near : {-15.0f, 16.0f}) art.round({-49, near, 17}, 1, {49, near, 17}, 1, kTimber);
    art.paint(brush, kFoot);
}

void trees(Brush& brush, const Country& country) {
    for (int i = 0; i < 12; ++i) {
        const float near = strewn(i, 3);
        const float x = 768 * (static_cast<float>(i) + strewn(i, 4)) / 12;
        backdrop::stand(brush, {x, 480 + 46 * near}, 50 + 60 * near, [&] { country.tree(brush); });
    }
}

}  // namespace

void movingCity(Brush& brush, int house, int level, int land) {
    const Country& country = land == 1 ? kSnowLand : land == 3 ? kSands : kMeadows;
    const Ink& cloth = *kHouseInks[house];
    panorama::sky(brush, panorama::Hour::Noon);
    panorama::meadow(brush, {{{0, 470}, {240, 478}, {540, 462}, {768, 452}}, country.far, country.near, 300});
    trees(brush, country);
    // It has left ruts behind it, all the way.
    brush.soft(5, [&] {
        for (const float row : {682.0f, 656.0f})
            brush.sweep({{-40, row - 8}, {200, row}, {520, row + 4}}, 13, 9).fill(country.track, 0.5f);
    });
    // All of them, also where the window is narrow.
    constexpr float kSmaller = 0.82f;
    const Point corner = Point{384, 700} * (1 - kSmaller);
    brush.within({corner.x, corner.y, 100 * kSmaller, 100 * kSmaller}, [&] {
        brush.within({-30, 176, 560, 560}, [&] { wagon(brush); });
        brush.within({40, 172, 410, 410}, [&] { building::hallFromBelow(brush, level, cloth); });
        // A mammoth pulls it, and whoever has legs runs along.
        for (const float sag : {0.0f, 12.0f})
            brush.bend({{500, 610}, {530, 622 + sag}, {566, 600 + sag}})
                .line(diorama::kTimber.ink.dark, 6)
                .line(0xe8c890, 3);
        backdrop::stand(brush, {592, 706}, 262, [&] { figure::mammoth(brush, &cloth); });
        const int guard = backdrop::ofHouse(backdrop::kGuard, house);
        for (const auto& [foot, who, pose] : {std::tuple{Point{64, 720}, 3, people::Pose::Runs},
                                              {Point{188, 752}, guard, people::Pose::Cheers},
                                              {Point{322, 744}, 6, people::Pose::Runs},
                                              {Point{440, 762}, 1, people::Pose::Cheers}}) {
            backdrop::stand(brush, foot, 190, [&] {
                who > people::kNeighbour ? people::fighter(brush, who, pose) : people::neighbour(brush, who, pose);
            });
        }
    });
    const float height = brush.height();
    brush.box(brush.all()).fillAlong({0, 0.7f * height}, 0x1c1420, {0, 0.9f * height}, 0x1c1420, 0, 0.62f);
}

}  // namespace scenery
