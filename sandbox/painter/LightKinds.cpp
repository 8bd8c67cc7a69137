/*
 * Paints pictures made mostly of light: beams, bursts, rising balls, glows, a lit stage and a
 * magic circle. Each function takes its colours through inkOf with a fallback ink, and those that
 * move derive everything from the picture's number, so the same number gives the same picture and
 * no state is kept. The helper rise serves smoke and sparks, and beam serves rays and burst.
 * Layers go on from back to front, so the order of the calls decides what covers what.
 */
#include <algorithm>
#include <cmath>
#include <tuple>
#include <utility>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/PictureKinds.h"
#include "sandbox/painter/carving/Regalia.h"

using namespace ink;

namespace kind {

namespace {

/// Soft balls on their way up, each at a height of its own. They swell and fade as they rise.
void rise(Brush& brush, const Subject& subject, int count, float radius) {
    const Ink& ink = inkOf(subject, kStone);
    // The climb repeats after twelve pictures: number 15 looks like number 3.
    const float phase = static_cast<float>(subject.number % 12) / 12;
    for (int i = 0; i < count; ++i) {
        // The golden section spreads them without a pattern.
        const auto place = static_cast<float>(i) * 0.618f;
        // Only the fraction is kept, so a ball that passes the top starts again at the bottom.
        const float height = std::fmod(phase + place * 2.3f, 1.0f);
        const float size = radius * (0.5f + 0.5f * height);
        const float x = size + std::fmod(place, 1.0f) * (brush.width() - 2 * size);
        // Both places leave room for the ball's own size. With radius 10 on a brush 100 high, a
        // ball at height 0.5 has size 7.5 and y = 100 - 7.5 - 0.5 * 85 = 50.
        const float y = brush.height() - size - height * (brush.height() - 2 * size);
        // The opacity reaches 0 at the top, so a ball is already gone from sight when it jumps
        // back down.
        brush.circle({x, y}, size).fillOut(ink.light, ink.middle, 0.7f * (1 - height), 0);
    }
}

/// Beams from a light, which fade on their way out; they start so far round, counted in steps between two.
void beam(Brush& brush, Point middle, float reach, const Ink& ink, float opacity, float width, float from) {
    constexpr int kBeams = 12;
    constexpr float kStep = 6.2832f / kBeams;
    // All beams become one shape first, so that the light can then be laid inside them together
    // and does not add up where they meet at the middle.
    brush.gather([&] {
        for (int i = 0; i < kBeams; ++i) {
            const float turn = (static_cast<float>(i) + from) * kStep;
            // No two neighbours are alike.
            const float half = kStep * width * (i % 2 == 0 ? 0.5f : 0.36f);
            const auto at = [&](float angle) { return middle + Point{std::cos(angle), std::sin(angle)} * reach; };
            brush.polygon({middle, at(turn - half), at(turn + half)});
        }
    });
    // The straight end of a beam lies at the cosine of its half angle, for width 0.5 at 0.99 of
    // the reach. The largest circle stops at 0.98, so those ends stay unpainted. Further in, the
    // circles overlap and the light grows stronger.
    brush.inside([&] {
        // Together they fade so softly that nobody sees where a beam ends.
        for (const auto& [far, share] : {std::pair{0.98f, 0.2f}, {0.78f, 0.35f}, {0.5f, 0.6f}})
            brush.circle(middle, reach * far)
                .fillOut(ink.light, mixed(ink.light, ink.middle, 0.5f), opacity * share, 0);
    });
}

}  // namespace

void rays(Brush& brush, const Subject& subject) {
    const Ink& ink = inkOf(subject, kGold);
    const Point middle{brush.width() / 2, brush.height() / 2};
    const float reach = std::min(brush.width(), brush.height()) / 2;
    brush.circle(middle, reach * 0.94f).fillOut(ink.light, ink.middle, 0.45f, 0);
    brush.soft(reach * 0.016f, [&] {
        beam(brush, middle, reach, ink, 0.9f, 0.5f, 0);
        // Half a step further round, these shorter and thinner beams fall into the gaps of the
        // first ones.
        beam(brush, middle, reach * 0.9f, ink, 0.95f, 0.2f, 0.5f);
    });
    brush.circle(middle, reach * 0.55f).fillOut(0xffffff, ink.light, 0.7f, 0);
}
void stage(Brush& brush, const Subject& subject) {
    const Ink& cloth = inkOf(subject, kRuby);
    const float wide = brush.width();
    const float high = brush.height();
    const Point light{wide / 2, high * 0.42f};
    const float floor = high * 0.72f;
    brush.box(brush.all(), 10).fillOut(0x4a4a9c, 0x10142e);
    const float least = std::min(wide, high);
    // Two stars with 9 and 13 rays, the second turned by 11 degrees, so that their rays do not
    // line up.
    for (const auto& [rays, reach, turn] : {std::tuple{9, 1.1f, 0.0f}, {13, 0.8f, 11.0f}}) {
        brush.soft(14, [&] {
            brush.turned(light, turn, [&] {
                brush.star(light, rays, least * reach, least * 0.2f, 5).fillOut(0xffe09a, 0xf09a30, 0.5f, 0);
            });
        });
    }
    brush.circle(light, high * 0.48f).fillOut(0xfff8dc, 0xffd878, 0.8f, 0);
    // Its rays end below the names.
    brush.box({0, 0, wide, 0.3f * high}).fillAlong({0, 0.13f * high}, 0x10142e, {0, 0.3f * high}, 0x10142e, 0.7f, 0);
    // The floor comes after the light and covers the lower part of its rays.
    brush.box({0, floor, wide, high - floor}).fillDown(0x6a4632, 0x1c100c).lay(grain::wood(), 0.3f);
    // The curtains and their shadows share this height; change it here and both move.
    constexpr float kHem = 0.81f;
    for (const float side : {0.0f, wide})
        brush.soft(0.01f * high, [&] {
            // Centred on the side edge, so only the inner half of each shadow is seen. It has to
            // be there before the curtain that hangs over it.
            brush.ellipse({side, (kHem + 0.008f) * high}, 0.11f * wide, 0.02f * high).fill(0x0a0408, 0.8f);
        });
    surface::curtains(brush, {wide, high}, 0.2f, cloth, kHem);
    // Each further step is narrower and higher than the one before, as 0.45 wide and 0.04 high,
    // then 0.38 and 0.09.
    carving::dais(brush, {wide / 2, high * 0.84f},
                  {{0.45f * wide, 0.04f * high}, {0.38f * wide, 0.09f * high}, {0.31f * wide, 0.14f * high}});
    brush.box({0, 0, wide, high}, 10).hollow(14, 0.5f);
}
void burst(Brush& brush, const Subject& subject) {
    const Ink& ink = inkOf(subject, kGold);
    constexpr int kPictures = 12;
    // Unlike the kinds that go round, this one ends: from number 12 on the phase stays 1 and the
    // last picture remains.
    const float phase = static_cast<float>(std::min(subject.number, kPictures)) / kPictures;
    const Point middle{brush.width() / 2, brush.height() / 2};
    const float edge = std::min(brush.width(), brush.height()) / 2;
    // It opens quickly, and then fades while its ring goes on to the edge.
    const float reach = edge * (1 - 0.2f * (1 - phase) * (1 - phase));
    // Falls from 1 to 0.5, slowly at first: halfway through it is still 0.875. Nearly every layer
    // below is multiplied by it, so they dim together.
    const float faded = 1 - 0.5f * phase * phase;
    brush.circle(middle, reach).fillOut(ink.light, mixed(ink.middle, ink.light, 0.2f), 0.7f * faded, 0);
    brush.soft(edge * 0.02f, [&] {
        // The whole turn is 24 degrees, less than the 30 between two beams.
        brush.turned(middle, phase * 24, [&] {
            beam(brush, middle, reach, ink, faded, 0.46f, 0);
            beam(brush, middle, reach * 0.86f, ink, faded, 0.2f, 0.5f);
        });
    });
    // Three lines on the same circle, each thinner than the last, make a ring that is strongest
    // along its middle.
    for (const float width : {0.07f, 0.045f, 0.02f})
        brush.circle(middle, reach * 0.8f).line(ink.light, edge * width, 0.1f * faded);
    brush.circle(middle, reach * 0.5f).fillOut(0xffffff, 0xffffff, faded, 0);
    for (int i = 0; i < 18; ++i) {
        // The golden angle spreads them without a pattern.
        const float turn = static_cast<float>(i) * 2.4f + phase * 0.4f;
        // Between 0.62 and 0.94 of the reach, so the sparkles travel outwards with the burst and
        // leave its white heart free.
        const float out = reach * (0.62f + 0.32f * std::fmod(static_cast<float>(i) * 0.618f, 1.0f));
        const float size = edge * (i % 3 == 0 ? 0.085f : 0.045f);
        const Point at = middle + Point{std::cos(turn), std::sin(turn)} * out;
        brush.circle(at, size * 0.8f).fillOut(ink.light, ink.light, 0.7f * faded, 0);
        brush.star(at, 4, size, size * 0.2f).fill(0xffffff, faded);
    }
}
void glimmer(Brush& brush, const Subject& subject) {
    const Ink& ink = inkOf(subject, kGold);
    brush.ellipse({brush.width() / 2, brush.height() / 2}, brush.width() / 2, brush.height() / 2)
        .fillOut(ink.light, ink.middle, 0.28f, 0);
    constexpr int kStars = 4;
    const float size = std::min(brush.width(), brush.height()) * 0.14f;
    for (int i = 0; i < kStars; ++i) {
        // Each twinkles in its turn, on a ring around the thing.
        const float angle = static_cast<float>(i) * 2.4f;
        // A share of the brush's sides, from 0.3 to 0.43, so on an oblong brush the ring becomes
        // an oval.
        const float far = 0.3f + 0.13f * std::fmod(static_cast<float>(i) * 0.618f, 1.0f);
        // Never below 0.35, so no star goes out entirely. As i and the number are added, each star
        // shines as its successor did one picture before.
        const float shine = 0.35f + 0.65f * std::abs(std::sin(static_cast<float>(i + subject.number) * 0.9f));
        const Point at{brush.width() * (0.5f + far * std::cos(angle)), brush.height() * (0.5f + far * std::sin(angle))};
        brush.circle(at, size * shine).fillOut(ink.light, ink.light, 0.7f, 0);
        brush.star(at, 4, size * shine * 1.3f, size * shine * 0.2f).fill(0xffffff, 0.95f);
    }
}
void smoke(Brush& brush, const Subject& subject) {
    // At the top a ball is 0.6 of the height across, so the brush should be at least that wide for
    // the balls to stay inside.
    rise(brush, subject, 9, brush.height() * 0.3f);
}
void sparks(Brush& brush, const Subject& subject) {
    rise(brush, subject, 24, brush.height() * 0.015f);
}
void halo(Brush& brush, const Subject& subject) {
    const Ink& ink = inkOf(subject, kGold);
    brush.ellipse({brush.width() / 2, brush.height() / 2}, brush.width() / 2, brush.height() / 2)
        .fillOut(ink.light, ink.middle, 0.95f, 0);
}
void glowOutwards(Brush& brush, const Subject& subject) {
    // The glow takes at most 0.09 of the shorter side, which leaves 0.82 of it for the hole: a
    // side of 100 gives a reach of 9. From about 222 on, the limit of 20 holds instead.
    glowAround(brush, inkOf(subject, kAmber), std::min({20.0f, 0.09f * brush.width(), 0.09f * brush.height()}),
               subject.number);
}
// Lays twelve boxes over each other, each reaching further out than the one before. Just outside
// the hole all twelve add up, while at the outer edge only the last one is left, and this makes
// the glow fade outwards. `reach` must be less than half of either side, or no hole remains.
void glowAround(Brush& brush, const Ink& ink, float reach, int number) {
    // Twelve layers of 0.06 cover about 0.52 beside the hole, and twelve of 0.085 about 0.66.
    constexpr int kRings = 12;
    // It breathes from picture to picture.
    const float strength = number % 2 == 0 ? 0.06f : 0.085f;
    const Rect hole{reach, reach, brush.width() - 2 * reach, brush.height() - 2 * reach};
    for (int i = 1; i <= kRings; ++i) {
        const float out = reach * static_cast<float>(i) / kRings;
        brush.box({reach - out, reach - out, hole.width + 2 * out, hole.height + 2 * out}, out + 4)
            .fill(ink.middle, strength);
    }
    // Comes last, because every box above has also painted over the hole.
    brush.box(hole, 4).cut();
}
void lightFrame(Brush& brush, const Subject& subject) {
    const Ink& ink = inkOf(subject, kAmber);
    constexpr float kReach = 17;
    // A line spreads by half its width to either side, so one of twice kReach, 34, centred here
    // just touches the edge of the brush.
    const Rect ring{kReach, kReach, brush.width() - 2 * kReach, brush.height() - 2 * kReach};
    for (const float width : steps(6, 2 * kReach, 4)) brush.box(ring, 8).line(ink.middle, width, 0.13f);
    brush.box(ring, 8).line(ink.middle, 6).line(ink.light, 2);
}
void magicCircle(Brush& brush, const Subject& subject) {
    const Ink& ink = inkOf(subject, kTurquoise);
    // In here the brush measures 100 by 100 whatever its real size, so {50, 50} is the middle.
    brush.within(brush.all(), [&] {
        // A round forge plate with light in its middle, in a golden ring.
        brush.circle({50, 50}, 47).fillOut(mixed(ink.middle, 0xffffff, 0.25f), mixed(ink.dark, 0x100c14, 0.55f));
        brush.inside([&] {
            brush.star({50, 50}, 16, 44, 12).fill(ink.light, 0.13f);
            for (int i = 0; i < 8; ++i)
                brush.turned({50, 50}, static_cast<float>(i) * 45, [&] {
                    // One petal above the middle, repeated every 45 degrees by the turning around
                    // it.
                    brush.curve({{50, 12}, {55, 22}, {50, 32}, {45, 22}})
                        .fill(ink.light, 0.2f)
                        .line(kGold.middle, 0.5f, 0.7f);
                });
        });
        // Dark, middle and light lines of falling width on one circle look like a rounded wire.
        brush.circle({50, 50}, 29).line(kGold.dark, 2.6f).line(kGold.middle, 1.5f).line(kGold.light, 0.5f);
        // The broad ring is centred on 45, where the gems and studs below have their places at
        // {50, 5}.
        brush.circle({50, 50}, 45).line(kGold.dark, 8.4f).line(kGold.middle, 6.4f);
        brush.circle({50, 50}, 46.8f).line(kGold.light, 1.1f);
        brush.circle({50, 50}, 42.2f).line(kBronze.dark, 0.8f, 0.7f);
        // Twelve places 30 degrees apart: numbers 0, 3, 6 and 9 hold gems, and the other eight
        // hold studs.
        for (int i = 0; i < 12; ++i) {
            brush.turned({50, 50}, static_cast<float>(i) * 30, [&] {
                if (i % 3 == 0) {
                    // A cut gem in its seat.
                    brush.circle({50, 5}, 4.4f).shade(kBronze, 0.8f);
                    brush.circle({50, 5}, 3.2f).shade(ink, 0.6f);
                    brush.polygon({{48.6f, 3.4f}, {51.4f, 3.4f}, {52.2f, 5}, {50, 7}, {47.8f, 5}})
                        .fill(0xffffff, 0.35f);
                } else {
                    brush.circle({50, 5}, 1.5f).shade(kBronze, 0.6f);
                }
            });
        }
    });
}
void dome(Brush& brush, const Subject& subject) {
    const Ink& ink = inkOf(subject, kTurquoise);
    brush.within(brush.all(), [&] {
        // Nearly clear in the middle and denser towards its rim, so that what stands beneath it
        // can still be seen.
        brush.curve({{2, 84}, {6, 42}, {28, 14}, {50, 8}, {72, 14}, {94, 42}, {98, 84}, {50, 96}})
            .fillOut(ink.light, ink.middle, 0.08f, 0.55f)
            .line(ink.light, 1.5f, 0.8f);
        brush.curve({{18, 44}, {34, 20}, {46, 16}, {30, 30}}).fill(0xffffff, 0.5f);
    });
}
void veil(Brush& brush, const Subject& subject) {
    brush.box(brush.all(), 4).fill(inkOf(subject, kCoal).middle, 0.8f);
}
// Has the same parameters as the other kinds but leaves the brush untouched.
void nothing(Brush&, const Subject&) {}

}  // namespace kind
