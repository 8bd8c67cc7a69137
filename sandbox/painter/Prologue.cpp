/*
 * Paints two pages from back to front, each by a public function that calls its helpers in a set
 * order: sky first, then far hills, buildings, people and the nearest things. Whatever is painted
 * later covers what came before, so the order of the calls is the depth of the picture. The
 * helpers share nothing but the brush and two points, kFire and kMorningSun, which tell clouds,
 * ranges and trees where their light is. Places are written out in page units with y growing
 * downwards, and what is scattered comes from dice that start at set numbers.
 */
#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/Panorama.h"
#include "sandbox/painter/People.h"
#include "sandbox/painter/Scenery.h"
#include "sandbox/painter/Settlement.h"

using namespace ink;
using settlement::Dice;

namespace scenery {

namespace {

constexpr int kVarn = 11107;

/// The fire at the tower's foot lights all the land.
constexpr Point kFire{470, 600};

/// His face looms in the smoke, lit from below.
void varnInTheSmoke(Brush& brush) {
    // Reaches from y -250 to 550, so the brow lies above the page; the fade from 300 to 470 lets
    // the chin go before the frame ends.
    const Rect place{30, -250, 800, 800};
    light::glow(brush, {450, 260}, 420, 0xe8581c, 0.75f);
    brush.faint(0.92f, [&] {
        brush.lit(
            [&] {
                brush.within(place, [&] { people::face(brush, kVarn, people::Spirit::Fierce); });
                brush.fade(300, 470);
            },
            [&] {
                // Dark and thin at y 40, orange and denser at 420: the light comes from beneath,
                // so it has to grow downwards.
                brush.box({0, -60, panorama::kWidth, 600})
                    .fillAlong({0, 40}, 0x3a1024, {0, 420}, 0xe04c18, 0.35f, 0.6f);
                brush.gleam({0.5f, 4}, 0xffb060, 0.7f);
            });
    });
    const panorama::Light smoke{0xe86030, 0x241028};
    // Raised before each cloud, so the five get 21 to 25 and do not share a seed.
    unsigned seed = 20;
    // The type of the list is taken from the first entry, the one that names std::pair. The others
    // must convert to it, so the sizes are floats throughout.
    for (const auto& [foot, size] : {std::pair{Point{200, 430}, 190.0f},
                                     {Point{700, 420}, 190.0f},
                                     {Point{460, 480}, 190.0f},
                                     {Point{90, 230}, 150.0f},
                                     {Point{760, 190}, 150.0f}})
        panorama::cloud(brush, kFire, ++seed, foot, size, smoke);
}

/// White and slender, with a golden sun on its top; it burns.
void dawnTower(Brush& brush) {
    constexpr panorama::Stuff kStuff{{0xffd0a0, 0x6a3440}, {0xffb060, 0x7a2c20}};
    light::glow(brush, kFire - Point{0, 60}, 240, 0xff8a2a, 0.8f);
    // These flames come before the walls and so burn behind them; the small ones at the end of
    // this function come after and burn in front.
    for (const auto& [x, size] : {std::pair{418.0f, 40.0f}, {452.0f, 56.0f}, {500.0f, 60.0f}, {534.0f, 40.0f}})
        light::fire(brush, {x, 604}, size, size * 2.2f);
    brush.lit(
        [&] {
            // The two side towers come first, then the tall one between them, then the small one
            // on top, whose foot at 428 meets the tall one's upper end at 430.
            for (const panorama::Tower& tower :
                 {panorama::Tower{428, 606, 540, 11, 34}, panorama::Tower{514, 606, 536, 11, 34},
                  panorama::Tower{470, 606, 430, 19}, panorama::Tower{470, 428, 404, 13}})
                panorama::raise(brush, kStuff, tower);
        },
        [&] {
            brush.box({300, 300, 400, 400}).fillAlong({0, 400}, 0x2a1028, {0, 600}, 0xff8a3a, 0.45f, 0.2f);
            brush.gleam({-1.2f, 1}, 0xffe0a0, 0.7f);
        });
    // The star's points reach 29 down from here, to 405, and so just touch the top of the
    // uppermost tower at 404. Move both together.
    const Point sun{470, 376};
    light::glow(brush, sun, 80, 0xffc04a, 0.9f);
    brush.star(sun, 14, 29, 18).fillDown(0xfff0a0, 0xe08a20);
    brush.circle(sun, 15).fillOut(0xfffbe0, 0xffc040);
    for (const auto& [foot, size] :
         {std::pair{Point{482, 500}, 12.0f}, {Point{430, 532}, 12.0f}, {Point{458, 446}, 9.0f}})
        light::fire(brush, foot, size, size * 2.4f);
}

/// With torches and spears, from the tower down into the plain.
void besiegers(Brush& brush) {
    Dice dice(5);
    for (int row = 0; row < 15; ++row) {
        // Runs from 0 for the farthest row to 1 for the nearest. Halfway, at 0.5, a man is 14.5
        // high and stands at 661; at 1 he is 40 high at 752. So the far rows crowd together and
        // the near ones spread.
        const auto near = static_cast<float>(row) / 14;
        const float high = 6 + 34 * near * near;
        const float y = 612 + 140 * near * (0.4f + 0.6f * near);
        // A whole row is gathered into one shape and filled once, so men who overlap melt into one
        // dark crowd.
        brush.gather([&] {
            // The stride is a share of the height, which is at least 6, so it never becomes 0 and
            // the loop ends.
            for (float x = -10; x < panorama::kWidth + 10; x += high * dice.between(0.34f, 0.62f)) {
                const Point foot{x, y + high * dice.between(0, 0.25f)};
                // The body ends 0.72 of the height above the foot, just where the head begins: its
                // middle is at 0.82 and its radius 0.1. Spears reach at least 1.1 and so always
                // stand out above the head.
                brush.box({foot.x - high * 0.13f, foot.y - high * 0.72f, high * 0.26f, high * 0.8f}, high * 0.1f);
                brush.circle(foot - Point{0, high * 0.82f}, high * 0.1f);
                const float tip = high * dice.between(1.1f, 1.7f);
                brush.box({foot.x + high * 0.16f, foot.y - tip, high * 0.035f, tip});
            }
        });
        brush.fillDown(mixed(0x7a2c20, 0x1c0c1c, near), mixed(0x5a201c, 0x0c0814, near));
        // Lit after their own row is filled, so they shine over it, while the nearer rows that
        // follow may still hide them.
        for (int i = 0; i < 5; ++i) {
            const Point torch{dice.between(0, panorama::kWidth), y - high * 1.1f};
            light::glow(brush, torch, high * 1.1f, 0xff9a3a, 0.75f);
            brush.ellipse(torch, high * 0.07f, high * 0.15f).fill(0xfff0b0);
        }
    }
}

/// Red cloth above the heads, with the boar of their lord.
void banners(Brush& brush) {
    for (const auto& [foot, high] :
         {std::pair{Point{330, 690}, 90.0f}, {Point{640, 700}, 104.0f}, {Point{560, 660}, 62.0f}}) {
        // Measures in heights of the banner, upwards from its foot: for the first one, at(0, 1) is
        // {330, 600}. One drawing thus serves all three sizes.
        const auto at = [&](float across, float up) { return foot + Point{across, -up} * high; };
        brush.path({at(0, 0), at(0.02f, 1.2f)}).line(0x1a0c14, high * 0.035f);
        // Corners of the cloth are told twice and the points between them once; keep the pairs
        // when a corner moves.
        brush
            .curve({at(0.02f, 1.17f), at(0.02f, 1.17f), at(0.26f, 1.22f), at(0.6f, 1.12f), at(0.6f, 1.12f),
                    at(0.5f, 0.92f), at(0.58f, 0.7f), at(0.58f, 0.7f), at(0.26f, 0.74f), at(0, 0.7f), at(0, 0.7f)})
            .fillAlong(at(0, 1), 0xf05030, at(0.6f, 0.8f), 0x6a1018);
        const Rect sign{foot.x + 0.12f * high, foot.y - 1.13f * high, 0.34f * high, 0.34f * high};
        brush.within(sign, [&] { emblem::wolf(brush, kCoal); });
    }
}

/// The castle's own wall, from which all this is seen.
void snowyBattlement(Brush& brush) {
    constexpr float kTop = 800;
    const auto stones = [&](const Rect& place) {
        brush.box(place, 4).fillDown(0x5c4050, 0x1a1224);
        brush.inside([&] {
            for (const float y : steps(place.y + 30, place.top(), 30)) {
                brush.path({{place.x, y}, {place.right(), y}}).line(0x140c1a, 2, 0.6f);
                // Courses are 30 apart, so the remainder of 60 shifts the upright joints by 30
                // from one course to the next, nearly half of a stone's 66. Without it they would
                // stand in one line.
                for (const float x : steps(place.x + std::fmod(y, 60.0f) + 8, place.right(), 66))
                    brush.path({{x, y - 30}, {x, y}}).line(0x140c1a, 2, 0.5f);
            }
        });
    };
    // Merlons are 104 broad at steps of 168, which leaves gaps of 64 to look through. They reach
    // 24 below kTop, and the wall painted after them hides their feet.
    for (const float x : steps(-60, panorama::kWidth, 168)) {
        stones({x, kTop - 66, 104, 90});
        brush.box({x + 98, kTop - 58, 6, 60}).fill(0xff9a50, 0.5f);
        brush.box({x - 5, kTop - 74, 114, 14}, 6).fillDown(0xffe8e0, 0x8c7498);
    }
    stones({-10, kTop, panorama::kWidth + 20, 240});
    brush.box({0, kTop - 4, panorama::kWidth, 10}, 4).fillDown(0xffe0d8, 0x7a6488);
}

}  // namespace

// The sparks and the dark rim come last, since they lie over everything, even the battlement.
void besiegedTower(Brush& brush) {
    brush.box({0, 0, panorama::kWidth, 330}).fillDown(0x0a0c26, 0x4a1a34);
    // Starts one unit above the end of the box before it and in that box's last colour, so no seam
    // shows in the sky.
    brush.box({0, 329, panorama::kWidth, 300}).fillDown(0x4a1a34, 0xe0602c);
    varnInTheSmoke(brush);
    // The ridge sinks to 590 between x 350 and 590, which leaves the sky free behind the tower at
    // 470. Its foot at 640 vanishes under the plain, which begins at 604.
    panorama::range(brush, kFire,
                    {.peaks = {{-20, 520}, {90, 470}, {230, 560}, {350, 590}, {590, 590}, {680, 500}, {790, 470}},
                     .foot = 640,
                     .light = {0xe87048, 0x3c1c34},
                     .air = 0xa03c28});
    brush.box({0, 604, panorama::kWidth, 220}).fillDown(0xd87848, 0x2a1c3c);
    dawnTower(brush);
    besiegers(brush);
    banners(brush);
    snowyBattlement(brush);
    Dice dice(8);
    for (int i = 0; i < 130; ++i)
        brush.circle({dice.between(0, panorama::kWidth), dice.between(60, 900)}, dice.between(0.7f, 2.6f))
            .fill(i % 3 == 0 ? 0xffffff : 0xffa050, dice.between(0.4f, 0.95f));
    // One colour throughout, clear in the middle and 0.6 dense at the rim, so it darkens the
    // corners and leaves the tower alone.
    brush.ellipse({430, 480}, 620, 720).fillOut(0x06040e, 0x06040e, 0, 0.6f);
}

namespace {

constexpr Point kMorningSun{180, 372};

void morningSky(Brush& brush) {
    brush.box({0, 0, panorama::kWidth, 250}).fillDown(0x3a74c8, 0x9cc4ec);
    brush.box({0, 249, panorama::kWidth, 231}).fillDown(0x9cc4ec, 0xffe8b0);
    light::glow(brush, kMorningSun, 520, 0xfff0b8, 0.8f);
    unsigned seed = 40;
    for (const auto& [foot, size] : {std::pair{Point{120, 190}, 170.0f},
                                     {Point{690, 130}, 190.0f},
                                     {Point{400, 90}, 100.0f},
                                     {Point{30, 320}, 120.0f},
                                     {Point{740, 300}, 130.0f}})
        panorama::cloud(brush, kMorningSun, ++seed, foot, size, {0xfffaf0, 0x98a8d4});
    // The rays are blurred and fade out with their length; the glow and the disc that follow cover
    // the place where they meet.
    brush.soft(8, [&] { brush.star(kMorningSun, 15, 820, 60, 5).fillOut(0xffffe0, 0xfff0b0, 0.4f, 0); });
    light::glow(brush, kMorningSun, 200, 0xffffe0, 0.95f);
    brush.circle(kMorningSun, 40).fillOut(0xffffff, 0xfff8d0);
}

/// Round and green, with a line of light along its top.
void greenHill(Brush& brush, std::initializer_list<Point> top, uint32_t sunny, uint32_t shady) {
    // Closes the shape far below, at 1100. The points of the top must come from left to right
    // between these two corners.
    std::vector<Point> outline{{-60, 1100}, {-60, 1100}};
    outline.insert(outline.end(), top);
    outline.insert(outline.end(), {{830, 1100}, {830, 1100}});
    // The second point of the top sets the light, so there must be at least two. For {130, 566} it
    // runs from {0, 536} to {300, 896}, aslant, away from the sun on the left.
    brush.curve(outline).fillAlong({0, top.begin()[1].y - 30}, sunny, {300, top.begin()[1].y + 330}, shady);
    brush.line(0xfff4b0, 2, 0.5f);
}

/// Grass in the sun, and flowers, larger the nearer they are.
void flowers(Brush& brush) {
    Dice dice(12);
    const auto place = [&] {
        // Squaring draws the places towards the far edge: a share of 0.5 gives y 735, not 830, as
        // a meadow looks when it runs away from the eye.
        const float near = dice.share();
        return Point{dice.between(0, panorama::kWidth), 640 + 380 * near * near};
    };
    for (const uint32_t color : {0x3c7034u, 0xe4ec8cu}) {
        brush.gather([&] {
            for (int i = 0; i < 420; ++i) {
                const Point at = place();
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
        // Yellow petals get a brown heart, because the golden one would be lost on them.
        brush.circle(at, size * 0.3f).fill(petals == 0xffd84a ? 0xa8541c : 0xffc83a);
    }
}

}  // namespace

void newHome(Brush& brush) {
    morningSky(brush);
    for (const panorama::Range& far :
         {panorama::Range{{{-20, 420}, {90, 330}, {200, 430}, {330, 300}, {470, 400}, {640, 270}, {790, 380}},
                          500,
                          {0xf4f0ff, 0x98a8d4},
                          0xffecc0},
          panorama::Range{{{-20, 450}, {150, 420}, {300, 460}, {520, 400}, {690, 440}, {790, 390}},
                          500,
                          {0xd8dcb8, 0x7c9cb0},
                          0xf0e4b0}})
        panorama::range(brush, kMorningSun, far);
    greenHill(brush, {{-60, 480}, {120, 474}, {330, 466}, {560, 462}, {830, 450}}, 0xe4e08c, 0x5c9a4c);
    // A lake has caught the sun.
    brush.soft(2, [&] { brush.ellipse({150, 506}, 170, 15).fillDown(0xfffbe0, 0x8cc4dc); });
    // Comes after the lake and has its crest near x 500, where the castle is then built.
    greenHill(brush, {{-60, 600}, {130, 566}, {320, 520}, {500, 478}, {660, 500}, {830, 560}}, 0xc8dc6c, 0x3c7c40);
    constexpr panorama::Stuff kStuff{{0xfffaec, 0x9c90b4}, {0x8cccff, 0x2450a0}, {0xffe08a, 0xe0902c}};
    brush.lit(
        [&] {
            // From the back to the front: the wall hides the feet of what stands behind it, and
            // the last two towers hide the wall's ends at 420 and 636.
            panorama::raise(brush, kStuff, {512, 470, 262, 24, 92, true});
            panorama::hall(brush, kStuff, {530, 384, 70, 90}, 42);
            panorama::raise(brush, kStuff, {448, 478, 330, 17, 74});
            panorama::raise(brush, kStuff, {618, 484, 324, 18, 76, true});
            panorama::wall(brush, kStuff, {420, 442, 216, 50});
            panorama::raise(brush, kStuff, {418, 496, 392, 17, 62, true});
            panorama::raise(brush, kStuff, {640, 498, 396, 19, 64});
        },
        [&] {
            brush.gleam({-1.6f, -0.4f}, 0xffffff, 0.8f);
        });
    panorama::gate(brush, {522, 494}, 32, 40);
    for (const auto& [foot, size] : {std::pair{Point{300, 566}, 44.0f},
                                     {Point{352, 590}, 56.0f},
                                     {Point{690, 566}, 60.0f},
                                     {Point{250, 596}, 50.0f}})
        panorama::cottage(brush, foot, size);
    for (const auto& [foot, high] : {std::pair{Point{668, 530}, 70.0f},
                                     {Point{720, 540}, 90.0f},
                                     {Point{752, 560}, 110.0f},
                                     {Point{372, 508}, 50.0f},
                                     {Point{346, 516}, 60.0f}})
        panorama::fir(brush, kMorningSun, foot, high, {0xd0e080, 0x2c6448});
    // The meadow rolls, and its near side lies in the shade.
    brush.soft(16, [&] {
        // Each swell is a bright ellipse with a dark one 0.3 of its size lower: for 190, the shade
        // lies 57 below the light.
        for (const auto& [at, size] : {std::pair{Point{120, 650}, 190.0f},
                                       {Point{700, 660}, 150.0f},
                                       {Point{250, 740}, 170.0f},
                                       {Point{660, 790}, 190.0f}}) {
            brush.ellipse(at, size, 0.14f * size).fill(0xf0f090, 0.55f);
            brush.ellipse(at + Point{20, 0.3f * size}, size, 0.14f * size).fill(0x1c5440, 0.4f);
        }
    });
    // From nothing at 600 to 0.85 at 1000. Flowers and road come later and keep their own colours.
    brush.box({0, 600, panorama::kWidth, 430}).fillAlong({0, 600}, 0x12384a, {0, 1000}, 0x12384a, 0, 0.85f);
    flowers(brush);
    // The road leads up to its gate.
    brush
        .curve({{508, 493},
                {536, 493},
                {572, 530},
                {500, 590},
                {566, 690},
                {700, 1060},
                {400, 1060},
                {440, 740},
                {420, 600},
                {522, 534}})
        .fillAlong({0, 490}, 0xfff0c0, {0, 960}, 0x6a6460);
    for (const auto& [foot, who] : {std::pair{Point{452, 606}, 3}, {Point{486, 650}, 0}, {Point{530, 656}, 1}}) {
        // Grows with y, so whoever stands lower on the page looks nearer: 606 gives about 67, 656
        // about 72. The feet are set at 0.96 of the square frame.
        const float size = 0.11f * foot.y;
        brush.ellipse(foot, 0.22f * size, 0.05f * size).fill(0x2c4a24, 0.4f);
        brush.within({foot.x - size / 2, foot.y - 0.96f * size, size, size},
                     [&] { people::neighbour(brush, who, people::Pose::Cheers); });
    }
}

}  // namespace scenery
