/*
 * Paints two large pictures: a white tower besieged at night, and a new village on a bright
 * morning. Both are built from the sky forwards, and what comes later covers what came before, so
 * moving a call changes what stands in front. In the night picture kFire is the common source of
 * light for clouds, mountains and tower. The morning picture leads from snow through a green
 * meadow to a road, with people on it at the end.
 */
#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/outdoors/Panorama.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/story/Host.h"

using namespace ink;

namespace scenery {

namespace {

constexpr int kVarn = 11107;

/// The fire at the tower's foot lights all the land.
constexpr Point kFire{470, 600};

/// The storm has his face, with lightning for its eyes.
void varnInTheStorm(Brush& brush) {
    const Rect place{206, -74, 430, 430};
    // Turns shares of the face's place into points of the picture: at(0.46f, 0.66f) is about {404,
    // 210}. What is given this way follows the face when place is moved.
    const auto at = [&](float x, float y) { return Point{place.x + x * place.width, place.y + y * place.height}; };
    light::glow(brush, at(0.46f, 0.66f), 340, 0xe8581c, 0.75f);
    brush.faint(0.9f, [&] {
        brush.lit(
            [&] {
                // His shoulders stay in the clouds.
                brush.box({at(0.3f, 0).x, -60, 0.56f * place.width, 360}).inside([&] {
                    // The box cuts the face off at both sides and at 300. The fade below starts at
                    // 244, so the neck is already thin where the cut comes.
                    brush.within(place, [&] { people::face(brush, kVarn, people::Spirit::Fierce); });
                });
                brush.fade(at(0, 0.74f).y, at(0, 0.9f).y);
            },
            [&] {
                brush.box({0, -60, panorama::kWidth, 600})
                    .fillAlong({0, 40}, 0x24102c, {0, 360}, 0xe04c18, 0.62f, 0.66f);
                // The light comes from below, where the fire burns.
                brush.gleam({0.5f, 4}, 0xffb060, 0.8f);
            });
    });
    // The eyes come after the tinted face, so neither its wash nor its faintness dulls them. Their
    // shares are fitted to this one face and have to be found anew if the face changes.
    for (const Point eye : {at(0.482f, 0.655f), at(0.622f, 0.655f)}) {
        light::glow(brush, eye, 34, 0xcfe0ff, 0.9f);
        brush.ellipse(eye, 11, 4.5f).fillOut(0xffffff, 0xbcd4ff, 1, 0.6f);
    }
    const panorama::Light smoke{0xe86030, 0x241028};
    unsigned seed = 20;
    // The clouds come after the face, so they close round it and cover what is left of the neck.
    // They get the numbers 21 to 29 in this order, so a new one belongs at the end if the others
    // are to keep theirs.
    for (const auto& [foot, size] : {std::pair{Point{300, 330}, 150.0f},
                                     {Point{590, 330}, 150.0f},
                                     {Point{290, 410}, 200.0f},
                                     {Point{610, 400}, 200.0f},
                                     {Point{440, 450}, 190.0f},
                                     {Point{130, 480}, 210.0f},
                                     {Point{720, 480}, 210.0f},
                                     {Point{90, 250}, 150.0f},
                                     {Point{740, 210}, 150.0f}})
        panorama::cloud(brush, kFire, ++seed, foot, size, smoke);
}

/// White, with room for its golden sun; it burns.
void dawnTower(Brush& brush) {
    light::glow(brush, kFire - Point{0, 60}, 260, 0xff8a2a, 0.8f);
    // These fires burn behind the tower, and the four at the end of this method in front of it, so
    // it stands in the midst of the flames.
    for (const auto& [x, size] : {std::pair{376.0f, 50.0f}, {420.0f, 66.0f}, {520.0f, 70.0f}, {562.0f, 46.0f}})
        light::fire(brush, {x, 606}, size, size * 2.2f);
    constexpr float kSize = 330;
    brush.lit(
        [&] {
            // The tower is centred above the fire, and its place ends at 682, below the fire's own
            // point.
            brush.within({kFire.x - kSize / 2, 682 - kSize, kSize, kSize},
                         [&] { building::dawnTower(brush, 12, false); });
        },
        [&] {
            // The light fades from the foot, near the fire, to a dusky top.
            brush.graded({430, 600}, 0xe89a60, {530, 380}, 0x583a5c);
            brush.gleam({-1.6f, 1}, 0xffc070, 0.8f);
        });
    light::glow(brush, {470, 366}, 130, 0xffc04a, 0.9f);
    for (const auto& [foot, size] : {std::pair{Point{490, 560}, 14.0f},
                                     {Point{448, 600}, 16.0f},
                                     {Point{462, 510}, 11.0f},
                                     {Point{540, 618}, 20.0f}})
        light::fire(brush, foot, size, size * 2.4f);
}

/// Red cloth above the heads, with the wolf of their lord.
void banners(Brush& brush) {
    for (const auto& [foot, high] :
         {std::pair{Point{330, 690}, 90.0f}, {Point{640, 700}, 104.0f}, {Point{560, 660}, 62.0f}}) {
        // Counts across and up from the banner's foot in shares of its height, so that one drawing
        // serves all three sizes. For the first, the pole ends at 690 - 1.2 * 90 = 582.
        const auto at = [&](float across, float up) { return foot + Point{across, -up} * high; };
        brush.path({at(0, 0), at(0.02f, 1.2f)}).line(0x1a0c14, high * 0.035f);
        // The four points given twice are the corners of the cloth.
        brush
            .curve({at(0.02f, 1.17f), at(0.02f, 1.17f), at(0.26f, 1.22f), at(0.6f, 1.12f), at(0.6f, 1.12f),
                    at(0.5f, 0.92f), at(0.58f, 0.7f), at(0.58f, 0.7f), at(0.26f, 0.74f), at(0, 0.7f), at(0, 0.7f)})
            .fillAlong(at(0, 1), 0xf05030, at(0.6f, 0.8f), 0x6a1018);
        // The wolf takes up 0.79 to 1.13 of the height, within the cloth, which hangs from about
        // 1.17 down to 0.7.
        const Rect sign{foot.x + 0.12f * high, foot.y - 1.13f * high, 0.34f * high, 0.34f * high};
        brush.within(sign, [&] { emblem::wolf(brush, kCoal); });
    }
}

/// The castle's own wall, from which all this is seen.
void snowyBattlement(Brush& brush) {
    constexpr diorama::Matter kNightStones{{0xc08878, 0x5c4a5c, 0x1c1628}, diorama::Kind::Stones};
    diorama::Diorama art(0xf0d8e0);
    art.lookDown(24);
    // The wall is 150 units long while the picture shows 100, so its ends stay out of sight.
    art.block({0, 0, 0}, {150, 12, 20}, kNightStones);
    // The merlons stand on the wall's top at 20. They are 16 wide and 26 apart, which leaves gaps
    // of 10 to look through.
    for (const float x : {-52.0f, -26.0f, 0.0f, 26.0f, 52.0f}) art.block({x, -2, 20}, {16, 7, 12}, kNightStones);
    // The square's middle lies at 640 + 384 = 1024, so the wall rises from the picture's lower
    // edge.
    brush.within({0, 640, panorama::kWidth, panorama::kWidth}, [&] {
        brush.lit([&] { art.paint(brush, {50, 50}); }, [&] { brush.gleam({0.6f, -1}, 0xff9a50, 0.8f); });
    });
    brush.box({0, 840, panorama::kWidth, 190}).fillAlong({0, 840}, 0x0c0a18, {0, 940}, 0x0c0a18, 0, 1);
}

}  // namespace

void besiegedTower(Brush& brush) {
    brush.box({0, 0, panorama::kWidth, 330}).fillDown(0x0a0c26, 0x4a1a34);
    brush.box({0, 329, panorama::kWidth, 300}).fillDown(0x4a1a34, 0xe0602c);
    // He belongs to the sky, and so comes before the mountains and all that stands on the land.
    varnInTheStorm(brush);
    panorama::range(brush, kFire,
                    {.peaks = {{-20, 520}, {90, 470}, {230, 560}, {350, 590}, {590, 590}, {680, 500}, {790, 470}},
                     .foot = 640,
                     .light = {0xe87048, 0x3c1c34},
                     .air = 0xa03c28});
    panorama::meadow(brush, {{{0, 604}, {300, 598}, {620, 606}, {768, 600}}, 0xd87848, 0x2a1c3c, 180});
    dawnTower(brush);
    // The host comes after the tower and before the banners, which have to rise above the heads.
    siege::host(brush,
                {.top = 612, .foot = 752, .least = 7, .most = 46, .far = 0x7a2c20, .near = 0x140a18, .rim = 0xff8a40});
    banners(brush);
    snowyBattlement(brush);
    // A fixed start strews the sparks in the same way each time.
    Dice dice(8);
    for (int i = 0; i < 90; ++i)
        brush.circle({dice.between(0, panorama::kWidth), dice.between(60, 900)}, dice.between(0.7f, 2.6f))
            .fill(0xffa050, dice.between(0.4f, 0.95f));
    brush.stir(Stir::Kind::Snow, {0, 0, panorama::kWidth, 900}, {384, 0});
    // Clear in the middle and darker outwards, this draws the eye to the tower. It comes last, so
    // that it also dims the sparks near the edges.
    brush.ellipse({430, 480}, 620, 720).fillOut(0x06040e, 0x06040e, 0, 0.6f);
}

namespace {

/// Grass in the sun, and flowers, larger the nearer they are.
void flowers(Brush& brush) {
    Dice dice(12);
    const auto place = [&] {
        const float near = dice.share();
        // Squaring crowds the plants towards the far edge: a share of 0.5 gives 640 + 95 = 735,
        // not the middle at 830.
        return Point{dice.between(0, panorama::kWidth), 640 + 380 * near * near};
    };
    for (const uint32_t color : {0x3c7034u, 0xe4ec8cu}) {
        // The blades are gathered into one shape and filled once, so they do not grow darker where
        // they overlap.
        brush.gather([&] {
            for (int i = 0; i < 420; ++i) {
                const Point at = place();
                // A blade is 6 high at the far edge and about 23 at the near one.
                const float high = 6 + 0.045f * (at.y - 640);
                brush.sweep({at, at + Point{1, -0.6f * high}, at + Point{dice.between(-0.5f, 0.5f) * high, -high}},
                            2.4f, 1);
            }
        });
        brush.fill(color, 0.6f);
    }
    constexpr uint32_t kPetals[] = {0xffffff, 0xffd84a, 0xf4705c, 0xb48cf0};
    for (int i = 0; i < 150; ++i) {
        const Point at = place();
        const float size = 2 + 0.014f * (at.y - 640);
        const uint32_t petals = dice.pick(kPetals);
        brush.star(at, 5, size, size * 0.5f).fill(petals);
        // Yellow petals get a brown heart, as the usual yellow one would be lost on them. The test
        // compares with the entry in kPetals, so both have to be changed together.
        brush.circle(at, size * 0.3f).fill(petals == 0xffd84a ? 0xa8541c : 0xffc83a);
    }
}

void newVillage(Brush& brush) {
    // Nobody's colours are on it yet.
    brush.within({420, 246, 320, 320}, [&] { building::hall(brush, 0, kThatch); });
    // The cottages come after the hall and stand in front of it. Each place ends at its foot, so a
    // larger size grows upwards.
    for (const auto& [foot, size, number] : {std::tuple{Point{300, 590}, 84.0f, 1},
                                             {Point{368, 622}, 100.0f, 4},
                                             {Point{706, 616}, 110.0f, 2},
                                             {Point{240, 630}, 100.0f, 3}})
        brush.within({foot.x - size / 2, foot.y - size, size, size},
                     [&, home = number] { building::cottage(brush, home, false); });
}

}  // namespace

void newHome(Brush& brush) {
    panorama::morning(brush);
    // The winter stays behind, below the mountains.
    panorama::meadow(brush, {{{0, 478}, {330, 466}, {560, 462}, {768, 452}}, 0xfffaf0, 0xc8d8f0, 150});
    // A lake has caught the sun.
    brush.soft(2, [&] { brush.ellipse({150, 512}, 170, 13).fillDown(0xfffbe0, 0x8cc4dc); });
    // The green meadow covers the lower part of the snow and must follow the lake, which belongs
    // to the land behind.
    panorama::meadow(brush, {{{0, 590}, {130, 566}, {320, 530}, {560, 498}, {768, 540}}, 0xb8d060, 0x2c6c3c, 330});
    brush.seenFrom({{400, 470}, 900}, [&] { newVillage(brush); });
    // The near ground is shaded before the flowers come, so they stay bright on it.
    brush.box({0, 600, panorama::kWidth, 430}).fillAlong({0, 600}, 0x12384a, {0, 1000}, 0x12384a, 0, 0.85f);
    flowers(brush);
    // The road leads up to its gate.
    brush
        .curve({{480, 524},
                {506, 526},
                {556, 560},
                {500, 590},
                {566, 690},
                {700, 1060},
                {400, 1060},
                {440, 740},
                {424, 610},
                {492, 560}})
        .inside([&] {
            // The road is a meadow in other colours, cut to the curve. It covers the flowers, so
            // none grow on it, and its lower end at 1060 lies outside the picture.
            panorama::meadow(brush, {{{0, 520}, {768, 520}}, 0xfff0c8, 0x9a7c58, 420});
        });
    for (const auto& [foot, who] : {std::pair{Point{524, 560}, 3}, {Point{556, 576}, 0}, {Point{588, 570}, 8}}) {
        // Whoever stands lower in the picture is nearer and larger: at 560 a person is 61.6 high,
        // at 576 about 63.4.
        const float size = 0.11f * foot.y;
        // The shadow comes first, so that the feet stand on it; they are at 96 of the place's 100
        // units.
        brush.ellipse(foot, 0.22f * size, 0.05f * size).fill(0x2c4a24, 0.4f);
        brush.within({foot.x - size / 2, foot.y - 0.96f * size, size, size},
                     [&] { people::neighbour(brush, who, people::Pose::Cheers); });
    }
}

}  // namespace scenery
