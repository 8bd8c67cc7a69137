/*
 * Covers a snowy field with what a fight has left, in a picture laid out as 768 by 1024. Flat
 * marks come first: trampled snow, footprints, then arrows. The solid things go over them, roughly
 * from far to near. Each is put together in a Diorama by a small builder, and one helper turns it,
 * gives it a shadow and paints it in the light of dusk.
 */
#include "sandbox/painter/battle/Remains.h"

#include <functional>
#include <tuple>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Numbers.h"
#include "sandbox/painter/buildings/DioramaParts.h"

using namespace ink;
using diorama::Diorama;
using diorama::Kind;
using diorama::Matter;

namespace remains {

namespace {

constexpr uint32_t kShade = 0x2c3474;
constexpr Matter kOwnShield{kSapphire};
constexpr Matter kFoesShield{kRuby};
constexpr Matter kIronRim{kSteel, Kind::Metal};

/// Men have run to and fro between both edges and the middle: a foot beside the other.
void tracks(Brush& brush, float horizon) {
    constexpr int kTracks = 13;
    constexpr int kSteps = 15;
    for (int track = 0; track < kTracks; ++track) {
        const Point from{768 * strewn(track, 1), 610 + 390 * strewn(track, 2)};
        const Point way{track % 2 == 0 ? 1.0f : -1.0f, 0.5f * (strewn(track, 3) - 0.5f)};
        for (int step = 0; step < kSteps; ++step) {
            // The share of the way from the horizon to the lower edge, which scales steps and
            // feet. With the horizon at 500, a track that starts at 762 gets 0.5, so its steps are
            // 23 apart. The horizon has to lie above 610, where the tracks begin, or sizes could
            // turn negative.
            const float near = (from.y - horizon) / (1024 - horizon);
            const Point foot = from + way * (46 * near * static_cast<float>(step)) +
                               Point{0, (step % 2 == 0 ? 7.0f : -7.0f) * near + 5 * strewn(step, track)};
            // The pale print is larger and lies a little lower, so a bright rim of snow is left
            // below the dark one.
            brush.ellipse(foot + Point{0, 2.5f * near}, 11 * near, 4.6f * near).fill(0xffffff, 0.35f);
            brush.ellipse(foot, 10 * near, 4 * near).fill(kShade, 0.42f);
        }
    }
}

/// Where they have fought, the snow is trampled.
void trampled(Brush& brush) {
    brush.soft(9, [&] {
        for (int i = 0; i < 46; ++i) {
            const Point at{384 + 330 * (strewn(i, 31) - 0.5f) * 1.6f, 700 + 210 * strewn(i, 32)};
            brush.ellipse(at, 34 + 40 * strewn(i, 33), 7 + 7 * strewn(i, 34))
                .fill(i % 3 == 0 ? 0x8c7c98 : kShade, 0.16f);
        }
    });
}

void arrows(Brush& brush) {
    for (const auto& [foot, lean, high] : {std::tuple{Point{96, 730}, 24.0f, 60.0f},
                                           {Point{168, 760}, -14.0f, 66.0f},
                                           {Point{560, 756}, 32.0f, 64.0f},
                                           {Point{640, 716}, -22.0f, 52.0f},
                                           {Point{430, 772}, 18.0f, 68.0f},
                                           {Point{300, 726}, -28.0f, 52.0f}}) {
        brush.ellipse(foot, 13, 3).fill(0x14183a, 0.5f);
        // The arrow is drawn upright and then turned about its foot, while the dark hole in the
        // snow stays level.
        brush.turned(foot, lean, [&] {
            const Point top = foot - Point{0, high};
            // The dark line is wider by 1.1 on both sides and so outlines the pale one.
            brush.path({foot, top}).line(0x1a1420, 4).line(0xb88a60, 1.8f);
            for (const float side : {-1.0f, 1.0f})
                brush.polygon({top, top + Point{side * 6, 5}, top + Point{side * 6, 22}, top + Point{0, 16}})
                    .shade(kWine, 1);
        });
    }
}

/// Half sunk into the snow, and turned to us.
void shield(Diorama& art, const Matter& colour) {
    constexpr float kRadius = 19;
    const auto disc = [&art](float deep, float radius, const Matter& matter) {
        // The axis goes 2 nearer and 1 up, so the disc leans back. Lifting by half of deep keeps
        // all layers on that axis.
        art.round({0, deep, 9 + 0.5f * deep}, radius, {0, deep + 2, 10 + 0.5f * deep}, radius, matter);
    };
    disc(0, kRadius, kIronRim);
    // It lies 1 farther out than the rim and covers it but for a ring of about 2.5.
    disc(1, 0.87f * kRadius, colour);
    art.ball({0, 3, 11}, {5, 4, 5}, kIronRim);
    // The heap reaches up to -6 + 9 = 3 and lies before the disc, so it hides the part that is
    // sunk.
    art.ball({0, 5, -6}, {24, 11, 9}, {{0xffffff, 0xc8d0f0, 0x5c68a8}});
}

/// It was too short for the tower.
void ladder(Diorama& art) {
    for (const float side : {-7.0f, 7.0f}) art.round({-46, side, 2}, 1.7f, {46, side, 4}, 1.7f, diorama::kTimber);
    for (float along = -40; along < 44; along += 11)
        art.round({along, -8, 3.5f}, 1.3f, {along, 8, 3.5f}, 1.3f, diorama::kTimber);
}

void brokenLance(Diorama& art) {
    art.round({-30, 0, 2}, 1.8f, {4, 3, 2}, 1.8f, diorama::kTimber);
    // It starts 6 to the right of the other piece's end and 7 farther back, which shows the break.
    art.round({10, -4, 2}, 1.8f, {30, 4, 3}, 1.8f, diorama::kTimber);
    art.round({30, 4, 3}, 3.4f, {42, 9, 3}, 0.2f, kIronRim);
}

void helmet(Diorama& art) {
    art.ball({0, 0, 4}, {9, 9, 9}, kIronRim);
    art.round({0, 0, 3}, 12, {0, 0, 4.4f}, 12, kIronRim);
}

void lay(Brush& brush, Point foot, float size, float turn, const std::function<void(Diorama&)>& build) {
    Diorama art;
    art.lookDown(28);
    build(art);
    art.turn(turn);
    // The shadow is measured in the whole picture and not in the model's frame: at a size of 170
    // its radii are 51 and 8.5.
    brush.ellipse(foot + Point{4, 3}, 0.3f * size, 0.05f * size).fillOut(kShade, kShade, 0.6f, 0);
    brush.lit(
        [&] {
            // The frame has foot in its middle and is 100 units wide, so 50, 50 puts the model's
            // origin on foot.
            brush.within({foot.x - size / 2, foot.y - size / 2, size, size}, [&] { art.paint(brush, {50, 50}); });
        },
        [&] {
            // At dusk.
            brush.box(brush.all()).fill(0x1e1c50, 0.3f);
        });
}

}  // namespace

void paint(Brush& brush, float horizon) {
    trampled(brush);
    tracks(brush, horizon);
    arrows(brush);
    lay(brush, {372, 704}, 170, 8, ladder);
    // A shield needs its colour as well, so a lambda adds it. Builders that take only the Diorama
    // are passed as they are.
    lay(brush, {236, 862}, 170, 0, [](Diorama& art) { shield(art, kOwnShield); });
    lay(brush, {560, 846}, 160, 0, [](Diorama& art) { shield(art, kFoesShield); });
    lay(brush, {412, 900}, 190, -18, brokenLance);
    lay(brush, {100, 926}, 230, 24, ladder);
    lay(brush, {694, 950}, 210, 0, [](Diorama& art) { shield(art, kOwnShield); });
    lay(brush, {336, 970}, 160, 0, helmet);
    // 160 against the other lance's -18 makes this one point nearly the opposite way.
    lay(brush, {540, 984}, 210, 160, brokenLance);
}

}  // namespace remains
