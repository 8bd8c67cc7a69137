#include <algorithm>
#include <cmath>
#include <numbers>
#include <tuple>
#include <utility>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/battle/Soldiers.h"
#include "sandbox/painter/battle/Steeds.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Panorama.h"
#include "sandbox/painter/outdoors/Plants.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/people/People.h"

using namespace ink;

namespace scenery {

namespace {

/// Below those who have come it grows darker, for the words.
void nightfall(Brush& brush) {
    const float height = brush.height();
    brush.box(brush.all()).fillAlong({0, 0.74f * height}, 0x1c1420, {0, 0.9f * height}, 0x1c1420, 0, 0.62f);
}

/// A rider of the player's, with the dawn behind him.
void rideHome(Brush& brush, Point foot, float size, const steed::Rider& rider, bool isMirrored = false) {
    const auto paint = [&] {
        brush.within({foot.x - size / 2, foot.y - size, size, size}, [&] { steed::ride(brush, rider); });
    };
    // Only its hind legs touch the ground, unless it stands.
    const bool stands = rider.pace == steed::Rider::Pace::Stands;
    const float behind = stands ? 0 : isMirrored ? 0.25f : -0.25f;
    const float up = stands ? -0.02f : -0.055f;
    for (const auto& [at, wide, depth] : {std::tuple{Point{0, up}, 0.34f, 0.55f}, {Point{behind, up}, 0.17f, 0.7f}})
        brush.soft(0.012f * size, [&, middle = foot + at * size, half = wide * size, dark = depth] {
            brush.ellipse(middle, half, 0.14f * half).fill(0x2a1830, dark);
        });
    brush.lit([&] { isMirrored ? brush.mirrored(foot.x, paint) : paint(); },
              [&] {
                  brush.gleam(Point{0.01f, -0.01f} * size, 0xffe0a0, 0.8f);
              });
}

/// The way into the player's castle, from within: its arch stands in the shade, and what would bar the way is drawn up.
void openGate(Brush& brush) {
    using diorama::Kind;
    constexpr diorama::Matter kStones{{0xd8b49c, 0x7c6470, 0x241c34}, Kind::Stones};
    constexpr diorama::Matter kHewn{kStones.ink};
    constexpr diorama::Matter kBars{{0xb0b4c4, 0x545868, 0x181824}, Kind::Metal};
    constexpr float kHalf = 37;
    constexpr float kSpring = 56;
    constexpr float kStone = 4;
    const auto archAt = [](float x) { return kSpring + 0.92f * std::sqrt(std::max(kHalf * kHalf - x * x, 0.0f)); };
    diorama::Diorama art;
    art.lookDown(5);
    for (const float x : steps(-52, 54, kStone)) {
        // The hewn stones hide where it ends.
        const float from = std::abs(x) < kHalf ? archAt(std::abs(x) - kStone / 2) : 0;
        art.block({x, 0, from}, {1.02f * kStone, 12, 108 - from}, kStones);
    }
    constexpr int kWedges = 17;
    for (int i = 0; i <= kWedges; ++i) {
        const float turn = std::numbers::pi_v<float> * static_cast<float>(i) / kWedges;
        const diorama::Place out{std::cos(turn), 0, 0.92f * std::sin(turn)};
        const diorama::Place from = diorama::Place{0, 6.4f, kSpring} + out * kHalf;
        art.board(from, from + out * 8, diorama::Place{-out.up, 0, out.x} * 3.9f, 2, kHewn);
    }
    for (const float up : steps(0, kSpring, 8))
        for (const float side : {-1.0f, 1.0f})
            art.board({side * kHalf, 6.4f, up + 4}, {side * (kHalf + 8), 6.4f, up + 4}, {0, 0, 3.9f}, 2, kHewn);
    constexpr float kBarsEnd = 76;
    for (const float x : steps(-30, 31, 6)) {
        art.round({x, 0, kBarsEnd}, 0.9f, {x, 0, 108}, 0.9f, kBars);
        art.round({x, 0, kBarsEnd - 4}, 0.1f, {x, 0, kBarsEnd}, 1.4f, kBars);
    }
    for (const float up : {kBarsEnd + 1, kBarsEnd + 7, kBarsEnd + 13})
        art.block({0, 0.6f, up}, {2 * kHalf, 1, 1.3f}, kBars);
    brush.box({0, 0, panorama::kWidth, 12}).fill(kStones.ink.middle);
    brush.within({0, 36, panorama::kWidth, panorama::kWidth}, [&] { art.paint(brush, {50, 100}); });
}

/// Those who ride through the open gate, up to the one in front.
void throughGate(Brush& brush, const Ink& cloth) {
    using steed::Rider;
    const auto rider = [&cloth](int neighbour) {
        return Rider{.cloth = cloth, .tool = Rider::Spear, .pace = Rider::Pace::Gallops, .neighbour = neighbour};
    };
    panorama::morning(brush);
    panorama::meadow(brush, {{{0, 470}, {380, 462}, {768, 474}}, 0xe4d884, 0x6c8c44, 260});
    brush.curve({{350, 466}, {420, 466}, {470, 540}, {860, 800}, {900, 1030}, {-130, 1030}, {-90, 800}, {300, 540}})
        .inside([&] {
            panorama::meadow(brush, {{{0, 462}, {768, 462}}, 0xfff0c0, 0xa07850, 330});
        });
    for (const auto& [foot, size, isMirrored] :
         {std::tuple{Point{315, 520}, 90.0f, true}, {Point{464, 528}, 100.0f, false}, {Point{372, 574}, 150.0f, false}})
        rideHome(brush, foot, size, rider(isMirrored ? 1 : 0), isMirrored);
    rideHome(brush, {592, 690}, 270, rider(1), true);
    rideHome(brush, {232, 704}, 280, rider(2));
    brush.lit([&] { openGate(brush); },
              [&] {
                  brush.graded({384, 300}, 0xa88478, {384, 900}, 0x3c3450);
                  brush.gleam({0, 1.4f}, 0xffe0a0, 0.5f);
              });
    for (const float x : {44.0f, 724.0f}) {
        light::glow(brush, {x, 330}, 150, 0xffa040, 0.7f);
        light::fire(brush, {x, 360}, 40, 96);
    }
}

}  // namespace

void ridersArrive(Brush& brush, int house) {
    using steed::Rider;
    const Ink& cloth = *kHouseInks[house];
    throughGate(brush, cloth);
    rideHome(brush, {384, 805}, 470, {.cloth = cloth, .tool = Rider::Banner, .pace = Rider::Pace::Gallops});
    nightfall(brush);
}

void raidersCome(Brush& brush) {
    constexpr int kRider = 200'127'130;
    const auto ride = [&brush](Point foot, float size, int neighbour, people::Pose pose = people::Pose::Runs) {
        // Dust hangs where they have been.
        brush.soft(0.05f * size, [&] {
            for (const float back : {0.1f, 0.35f, 0.6f})
                brush.ellipse(foot - Point{back * size, (0.02f + 0.1f * back) * size}, 0.24f * size, 0.1f * size)
                    .fill(0xf0d0a0, 0.55f);
        });
        brush.lit(
            [&] {
                brush.within({foot.x - size / 2, foot.y - size, size, size},
                             [&] { people::fighter(brush, kRider + people::kNeighbour * neighbour, pose); });
            },
            [&] {
                brush.gleam(Point{0.01f, -0.01f} * size, 0xffe0a0, 0.8f);
            });
    };
    panorama::morning(brush);
    panorama::meadow(brush, {{{0, 452}, {230, 438}, {520, 468}, {768, 446}}, 0xe0c87c, 0x6c8444, 330});
    struct Row {
        float foot;
        float size;
        std::vector<float> places;
    };
    // Twenty, as the adviser has counted them, and one sees each of them.
    int rider = 0;
    for (const auto& [foot, size, places] :
         {Row{500, 120, {34, 132, 236, 340, 444, 548, 646, 736}}, Row{566, 160, {70, 210, 350, 490, 630}},
          Row{648, 210, {38, 184, 590, 728}}, Row{746, 270, {110, 660}}})
        for (const float x : places) ride({x, foot}, size, ++rider % 5);
    ride({384, 822}, 380, 0, people::Pose::Stands);
    nightfall(brush);
}

void nightCloud(Brush& brush) {
    constexpr panorama::Light kMoonlight{0xa4b4dc, 0x34406c};
    panorama::cloud(brush, {500, -200}, 7, {280, 270}, 300, kMoonlight);
}

void homecoming(Brush& brush) {
    using steed::Rider;
    constexpr int kLord = 11001;
    panorama::morning(brush);
    panorama::meadow(brush, {{{0, 470}, {240, 478}, {540, 462}, {768, 452}}, 0xd0dc80, 0x4c8c44, 420});
    panorama::citadel(brush, {570, 486}, 236, kSapphire, kGold);
    brush
        .curve({{530, 484},
                {556, 486},
                {520, 512},
                {470, 536},
                {360, 580},
                {-60, 624},
                {-60, 624},
                {-60, 536},
                {-60, 536},
                {300, 528},
                {460, 508}})
        .inside([&] {
            panorama::meadow(brush, {{{0, 480}, {768, 480}}, 0xfff0c8, 0xb08c58, 200});
        });
    for (const auto& [foot, size] : {std::pair{Point{448, 490}, 44.0f},
                                     {Point{410, 496}, 50.0f},
                                     {Point{700, 496}, 58.0f},
                                     {Point{742, 506}, 74.0f},
                                     {Point{472, 503}, 26.0f},
                                     {Point{660, 510}, 30.0f},
                                     {Point{716, 560}, 110.0f},
                                     {Point{650, 572}, 60.0f}})
        backdrop::stand(brush, foot, size,
                        [&, isTall = size > 40] { isTall ? plant::tree(brush) : plant::bush(brush); });
    rideHome(brush, {166, 562}, 250, {.cloth = kSapphire, .tool = Rider::Spear, .hero = kLord});
    brush.box({0, 600, panorama::kWidth, 800}).fillAlong({0, 600}, 0x10283c, {0, 1000}, 0x10283c, 0, 0.7f);
}

void recruitsFollow(Brush& brush, int house, int level, int count) {
    panorama::morning(brush);
    panorama::meadow(brush, {{{0, 470}, {240, 478}, {540, 462}, {768, 452}}, 0xd0dc80, 0x5c9444, 300});
    const Ink& roofs = level > 0 ? *kHouseInks[house] : kThatch;
    brush.within({370, 130, 370, 370}, [&] { building::hallFromBelow(brush, std::max(level, 1), roofs); });
    // They come down from the hall in a long column. Their banners fly beside whoever leads them.
    brush.curve({{484, 494}, {512, 496}, {470, 560}, {768, 700}, {768, 1024}, {-60, 1024}, {60, 700}, {400, 560}})
        .inside([&] {
            panorama::meadow(brush, {{{0, 490}, {768, 490}}, 0xfff0c0, 0xa88050, 300});
        });
    brush.within({-191, 0, 1150, 1150}, [&] {
        std::vector<backdrop::Figure> column;
        constexpr int kRows = 6;
        constexpr int kAbreast = 4;
        for (int row = 0; row < kRows; ++row) {
            const auto near = static_cast<float>(row);
            const float high = 5 + 0.75f * near * near;
            // The first row is the last one that is painted.
            const int abreast = std::clamp(count - kAbreast * (kRows - 1 - row), 0, kAbreast);
            for (int i = 0; i < abreast; ++i) {
                // The nearest ones leave room for him, so that he hides nobody's face.
                const float aside = (i < kAbreast / 2 ? -0.05f : 0.05f) * near;
                const float x = 68 - 3.4f * near + ((static_cast<float>(i) - 1.5f) * 0.63f + aside) * high;
                column.push_back({{x, 46 + 0.9f * near * near},
                                  high,
                                  backdrop::ofHouse(i % 2 == 0 ? backdrop::kGuard : backdrop::kArcher, house) +
                                      (i + row) % 5 * people::kNeighbour,
                                  i == 0 && row % 2 == 1 ? people::Pose::Banner : people::Pose::Stands,
                                  true});
            }
        }
        backdrop::company(brush, {0x2a3a5a, 0.06f, 0xfff0c0, -1}, column);
    });
    nightfall(brush);
}

}  // namespace scenery
