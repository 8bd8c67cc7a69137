/*
 * Paints the signs outside a robbers' camp. sentry puts a single figure on a camp picture, while
 * tiedHorses and ambush fill wide pictures of their own. In those two the living come first and
 * the wooden rail or stakes go over them through paintInFront, so that order makes horses and
 * archers stand behind.
 */
#include "sandbox/painter/land/Clues.h"

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/sculpture/Horse.h"

using namespace ink;
using namespace diorama;

namespace camp {

namespace {

constexpr float kWide = 320;
/// Where the rail and the stakes stand.
constexpr float kFront = 190;

void shadow(Brush& brush, Point foot, float size) {
    brush.ellipse(foot + Point{0.08f * size, 0}, 0.34f * size, 0.09f * size).fillOut(0x18203a, 0x18203a, 0.65f, 0);
}

/// A model in the middle of the picture, on its foremost line.
void paintInFront(Brush& brush, Diorama& art) {
    // Scales 100 model units to 320 pixels, 3.2 for each, and shifts the square so that kFoot
    // lands on kFront. A rail from -47 to 47 thus spans about 301 pixels.
    brush.within({0, kFront - kFoot.y * kWide / 100, kWide, kWide}, [&] { art.paint(brush, kFoot); });
}

void hangUpCap(Diorama& art, Place post) {
    art.round(post, 1.2f, post + Place{0, 0, 9}, 1, kTimber);
    art.ball(post + Place{0, 0.6f, 9}, {7.4f, 4.4f, 1.8f}, {kRuby});
    art.ball(post + Place{0.6f, 0.6f, 11.4f}, {5.4f, 3.8f, 3.6f}, {kRuby});
    // The plume is two pieces that meet at the same point with the same thickness, 1.5, and thin
    // out to 0.2 at the tip.
    art.round(post + Place{1, 4, 9.6f}, 0.9f, post + Place{6, 4, 19}, 1.5f, {kCloth});
    art.round(post + Place{6, 4, 19}, 1.5f, post + Place{12, 4, 23}, 0.2f, {kCloth});
}

}  // namespace

void sentry(Brush& brush, int robber) {
    constexpr Point kPost{73, 97};
    constexpr float kTall = 34;
    brush.ellipse(kPost + Point{0.1f * kTall, -0.4f}, 0.3f * kTall, 0.08f * kTall).fillOut(0x18203a, 0x18203a, 0.6f, 0);
    // The square ends a little below the post, because the figure's feet are taken to stand at
    // 0.96 of its height: 32.64 of its 34 units lie above kPost.
    brush.within({kPost.x - kTall / 2, kPost.y - 0.96f * kTall, kTall, kTall},
                 [&] { people::fighter(brush, backdrop::kRebel + people::kNeighbour * robber, people::Pose::Stands); });
}

void tiedHorses(Brush& brush) {
    using sculpture::Horse;
    struct Tied {
        Point foot;
        float aside;
        Horse horse;
    };
    constexpr float kHigh = 158;
    // All three feet lie above kFront, at 172 to 176, and so behind the rail. The right horse has
    // its angle negated, the left one's mirror image.
    for (const Tied& tied :
         {Tied{{82, 176}, 34, {.coat = Horse::Coat::Black, .cloth = &kRuby}},
          {{180, 172}, 30, {.gait = Horse::Gait::Walks, .coat = Horse::Coat::Black, .cloth = &kRuby}},
          {{268, 176}, -34, {.coat = Horse::Coat::Black, .cloth = &kRuby}}}) {
        shadow(brush, tied.foot, kHigh);
        // A fresh sculpture for each horse: its shadow and body are finished before the next horse
        // is painted over them.
        sculpture::Sculpture sculpture;
        sculpture::horse(sculpture, sculpture::Place().at({}, {.aside = tied.aside}), tied.horse);
        sculpture.paint(brush, tied.foot, kHigh / 230);
    }
    Diorama art;
    for (const float x : {-44.0f, 0.0f, 44.0f}) art.round({x, 0, 0}, 1.5f, {x, 0, 17}, 1.3f, kTimber);
    art.round({-47, 0, 15}, 1.3f, {47, 0, 15}, 1.3f, kTimber);
    // Starts at 17, where the rail's posts end, so the cap's own post carries on from the left
    // one.
    hangUpCap(art, {-43, 0, 17});
    paintInFront(brush, art);
}

void ambush(Brush& brush) {
    constexpr int kHidden = backdrop::kRebel + 40;
    constexpr float kHigh = 150;
    int number = 0;
    for (const float x : {60.0f, 160.0f, 260.0f}) {
        // number goes up inside the callback, which gives the three archers different figures as
        // long as it runs once for each. Their squares end 2 pixels below kFront, so that the
        // stakes cover their feet.
        brush.within({x - kHigh / 2, kFront + 2 - kHigh, kHigh, kHigh},
                     [&] { people::fighter(brush, kHidden + people::kNeighbour * number++, people::Pose::Stands); });
    }
    Diorama art;
    stakes(art, {-47, 0, 0}, {47, 0, 0}, 20);
    paintInFront(brush, art);
}

}  // namespace camp
