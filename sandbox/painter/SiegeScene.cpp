#include "sandbox/painter/SiegeScene.h"

#include "sandbox/painter/Backdrop.h"
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/Plants.h"

using namespace ink;

namespace siege {

namespace {

/// Where sky and snow meet.
constexpr float kHorizon = 560;
/// Where the tower breaks, in hundredths of its picture.
constexpr Point kBreak[] = {{36.6f, 56}, {39, 60}, {42, 54}, {47, 61}, {52, 56}, {57, 62}, {61, 55}, {63.4f, 58}};

/// From 0 to 1, the same each time.
float scatter(int i, int what = 0) {
    const float wave = std::sin(static_cast<float>(i) * 12.9898f + static_cast<float>(what) * 78.233f) * 43758.547f;
    return wave - std::floor(wave);
}

void sky(Brush& brush) {
    brush.box({0, 0, 768, 330}).fillDown(0x171c3e, 0x5c3a62);
    brush.box({0, 329, 768, kHorizon - 300}).fillDown(0x5c3a62, 0xf08a4c);
    light::glow(brush, {150, kHorizon - 20}, 640, 0xffa060, 0.45f);
    light::glow(brush, {150, kHorizon - 20}, 300, 0xffd890, 0.5f);
    for (int i = 0; i < 34; ++i)
        brush.circle({768 * scatter(i), 230 * scatter(i, 1)}, 0.8f + scatter(i, 2)).fill(0xfff4dc, 0.7f);
    brush.soft(9, [&] {
        for (int i = 0; i < 16; ++i) {
            const Point at{820 * scatter(i, 3) - 20, 240 + 260 * scatter(i, 4)};
            brush.ellipse(at, 90 + 80 * scatter(i, 5), 6 + 7 * scatter(i, 6))
                .fill(at.y > 380 ? 0xffb078 : 0x8a5476, 0.45f);
        }
    });
}

void mountains(Brush& brush) {
    struct Peak {
        Point top;
        float half;
    };
    constexpr Peak kPeaks[] = {{{70, 400}, 170},  {{250, 440}, 150}, {{520, 420}, 170},
                               {{690, 380}, 190}, {{160, 470}, 120}, {{600, 470}, 130}};
    for (const auto& [top, half] : kPeaks) {
        const float foot = kHorizon + 12;
        brush.polygon({{top.x - half, foot}, top, {top.x + half, foot}}).fillDown(0xa0789a, 0xc47a70);
        // The side away from the sunset.
        brush.polygon({top, {top.x + half, foot}, {top.x + half * 0.16f, foot}, {top.x - half * 0.08f, top.y + 52}})
            .fillDown(0x5a4474, 0x8a5470);
        brush
            .polygon({top,
                      {top.x + half * 0.24f, top.y + 40},
                      {top.x + half * 0.08f, top.y + 34},
                      {top.x - half * 0.04f, top.y + 50},
                      {top.x - half * 0.2f, top.y + 30}})
            .fill(0xffe4d4, 0.55f);
    }
}

/// Those who wait for their turn, far away before the fires of their camp.
void host(Brush& brush) {
    light::glow(brush, {640, kHorizon + 6}, 210, 0xff7a30, 0.6f);
    for (const auto& [x, size] : {std::pair{560.0f, 56.0f}, {622.0f, 74.0f}, {700.0f, 62.0f}, {752.0f, 80.0f}})
        building::marquee(brush, {x, kHorizon + 22}, size, kWine, kCoal);
    for (int i = 0; i < 46; ++i) {
        const Point foot{500 + 280 * scatter(i, 1), kHorizon + 20 + 20 * scatter(i, 2)};
        const float high = 21 + 7 * scatter(i, 3);
        brush.path({foot + Point{4, 0}, foot + Point{5, -high * 1.5f}}).line(0x1c1018, 1.6f);
        brush.ellipse(foot - Point{0, high * 0.4f}, high * 0.2f, high * 0.42f).fill(0x54161a);
        brush.circle(foot - Point{0, high * 0.9f}, high * 0.17f).fill(0x2a1a22);
        brush.path({foot + Point{-high * 0.2f, -high * 0.3f}, foot + Point{-high * 0.14f, -high * 0.9f}})
            .line(0xffa050, 1.2f, 0.8f);
    }
    brush.within({486, kHorizon - 62, 92, 92}, [&] { brush.mirrored(50, [&] { emblem::catapult(brush); }); });
    for (const Point at : {Point{598, kHorizon + 30}, Point{672, kHorizon + 36}, Point{738, kHorizon + 34}})
        light::fire(brush, at, 11, 24);
}

void snow(Brush& brush) {
    brush
        .curve({{-60, 1100},
                {-60, 1100},
                {-60, kHorizon + 16},
                {120, kHorizon + 2},
                {384, kHorizon + 18},
                {620, kHorizon + 4},
                {830, kHorizon + 20},
                {830, 1100},
                {830, 1100}})
        .fillDown(0xe8b8a0, 0x2c3158);
    brush.box({0, kHorizon + 10, 768, 470}).fillAlong({0, kHorizon + 10}, 0x5a5a8c, {0, 1024}, 0x14183a, 0, 0.9f);
    // What the men have trodden.
    brush.soft(10, [&] {
        for (int i = 0; i < 30; ++i) {
            const float deep = scatter(i, 7);
            const Point at{768 * scatter(i, 8), kHorizon + 40 + 240 * deep};
            brush.ellipse(at, 36 + 80 * deep, 4 + 13 * deep).fill(i % 3 == 0 ? 0xffd8b8 : 0x5b4a5c, 0.3f);
        }
    });
    for (int i = 0; i < 130; ++i) {
        const float deep = scatter(i, 9);
        const Point at{768 * scatter(i, 10), kHorizon + 34 + 430 * deep};
        const float size = 2 + 6 * deep;
        brush.path({at, at + Point{size, -size * 0.5f}, at + Point{size * 2.2f, 0}})
            .line(i % 2 == 0 ? 0x2a2848 : 0xf4dcd4, 1 + deep, 0.45f);
    }
}

/// What a long fight has left.
void remains(Brush& brush) {
    for (const auto& [foot, lean, high] : {std::tuple{Point{96, 730}, 24.0f, 60.0f},
                                           {Point{168, 760}, -14.0f, 66.0f},
                                           {Point{560, 756}, 32.0f, 64.0f},
                                           {Point{640, 716}, -22.0f, 52.0f},
                                           {Point{430, 772}, 18.0f, 68.0f},
                                           {Point{300, 726}, -28.0f, 52.0f}}) {
        brush.ellipse(foot, 13, 3).fill(0x14183a, 0.5f);
        brush.turned(foot, lean, [&] {
            const Point top = foot - Point{0, high};
            brush.path({foot, top}).line(0x1a1420, 4).line(0xb88a60, 1.8f);
            for (const float side : {-1.0f, 1.0f})
                brush.polygon({top, top + Point{side * 6, 5}, top + Point{side * 6, 22}, top + Point{0, 16}})
                    .shade(kWine, 1);
        });
    }
}

/// The last of his own men, nearest to us: they see it all from behind, against the light.
void reserve(Brush& brush) {
    brush.box({0, 800, 768, 224}).fillAlong({0, 800}, 0x0c1028, {0, 1024}, 0x070916, 0, 0.85f);
    constexpr Ink kShade{0x7f93c4, 0x34508c, 0x101a3a};
    constexpr uint32_t kGleam = 0xffb070;
    enum Kind { Plumed, BroadHat, Hooded, Bearer };
    constexpr Kind kKinds[] = {Hooded, Plumed, BroadHat, Plumed, Hooded, Plumed, Bearer, BroadHat, Hooded};
    for (int i = 0; i < 9; ++i) {
        const Kind kind = kKinds[i];
        const bool isNear = i >= 5;
        const float size = (isNear ? 142.0f : 100.0f) * (0.86f + 0.3f * scatter(i, 8));
        const Point head{(isNear ? 84.0f + 200 * static_cast<float>(i - 5) : 10.0f + 188 * static_cast<float>(i)) +
                             44 * (scatter(i, 4) - 0.5f),
                         (isNear ? 930.0f : 886.0f) + 46 * (scatter(i, 3) - 0.5f)};
        const float lean = 16 * (scatter(i, 5) - 0.5f);
        brush.turned(head, lean, [&] {
            const Point hand = head + Point{size * 0.62f, size * 0.3f};
            const float top = head.y - size * (0.55f + 0.25f * scatter(i, 6));
            brush.path({{hand.x, 1060}, {hand.x, top}}).line(kShade.dark, 7).line(kShade.light, 2.4f);
            if (kind == Bearer) {
                const float far = hand.x + size * 0.8f;
                brush
                    .curve({{hand.x, top},
                            {hand.x + size * 0.4f, top + 12},
                            {far, top - 4},
                            {far, top - 4},
                            {far - 16, top + size * 0.25f},
                            {far, top + size * 0.5f},
                            {far, top + size * 0.5f},
                            {hand.x + size * 0.4f, top + size * 0.46f},
                            {hand.x, top + size * 0.5f}})
                    .shade(kSapphire, 2.4f);
                brush.circle({hand.x + size * 0.38f, top + size * 0.24f}, size * 0.1f).shade(kGold, 1.6f);
            }
            if (kind == BroadHat) {
                brush
                    .curve({{hand.x, top + 2},
                            {hand.x + 34, top - 16},
                            {hand.x + 40, top + 16},
                            {hand.x + 30, top + 42},
                            {hand.x, top + 30}})
                    .shade(kShade, 2);
                brush.bend({{hand.x + 33, top - 12}, {hand.x + 39, top + 14}, {hand.x + 30, top + 38}})
                    .line(kGleam, 2.4f, 0.8f);
            }
            brush.polygon({{hand.x, top - 34}, {hand.x + 9, top - 8}, {hand.x, top + 6}, {hand.x - 9, top - 8}})
                .shade(kShade, 2);
            brush.path({{hand.x - 1, top - 30}, {hand.x - 8, top - 8}}).line(kGleam, 2, 0.8f);
        });
        // Shoulders below a cloak, and a helmet with its plume.
        brush
            .curve({head + Point{-size * 0.3f, size * 0.2f}, head + Point{size * 0.3f, size * 0.2f},
                    head + Point{size * 0.62f, size * 0.5f}, head + Point{size * 0.72f, size * 1.5f},
                    head + Point{size * 0.72f, size * 1.5f}, head + Point{-size * 0.72f, size * 1.5f},
                    head + Point{-size * 0.72f, size * 1.5f}, head + Point{-size * 0.62f, size * 0.5f}})
            .fillDown(kShade.middle, kShade.dark)
            .line(kShade.dark, 3);
        brush
            .bend({head + Point{-size * 0.66f, size * 0.8f}, head + Point{-size * 0.58f, size * 0.5f},
                   head + Point{-size * 0.3f, size * 0.24f}})
            .line(kGleam, 3, 0.75f);
        if (kind == Plumed) {
            brush
                .curve({head + Point{size * 0.06f, -size * 0.3f}, head + Point{-size * 0.12f, -size * 0.52f},
                        head + Point{-size * 0.42f, -size * 0.46f}, head + Point{-size * 0.5f, -size * 0.1f},
                        head + Point{-size * 0.34f, -size * 0.26f}})
                .shade(kSapphire, 2);
        }
        const auto at = [&](float x, float y) { return head + Point{x, y} * size; };
        if (kind == Hooded) {
            brush
                .curve({at(0.02f, -0.44f), at(0.2f, -0.28f), at(0.3f, 0), at(0.38f, 0.34f), at(0, 0.46f),
                        at(-0.38f, 0.34f), at(-0.3f, 0), at(-0.2f, -0.28f)})
                .fillAlong(at(-0.3f, 0), kSapphire.dark, at(0.3f, 0), kShade.dark)
                .line(kShade.dark, 3);
            brush.bend({at(-0.33f, 0.3f), at(-0.28f, 0), at(-0.17f, -0.27f), at(0, -0.42f)}).line(kGleam, 3.4f, 0.9f);
            brush.bend({at(0.02f, -0.38f), at(0.08f, 0), at(0.04f, 0.38f)}).line(kShade.dark, 3, 0.6f);
            continue;
        }
        // The plates that guard his neck lie over the cloak.
        for (const float low : {0.44f, 0.33f}) {
            const float half = 0.2f + 0.35f * low;
            brush
                .curve({at(-half, low), at(-0.25f, low - 0.16f), at(0.25f, low - 0.16f), at(half, low),
                        at(0, low + 0.07f)})
                .fillAlong(at(-half, 0), kShade.light, at(half, 0), kShade.dark)
                .line(kShade.dark, 2.4f);
        }
        brush
            .curve({at(-0.26f, 0.2f), at(-0.29f, -0.04f), at(-0.2f, -0.25f), at(0, -0.34f), at(0.2f, -0.25f),
                    at(0.29f, -0.04f), at(0.26f, 0.2f), at(0, 0.26f)})
            .fillAlong(at(-0.3f, 0), kShade.light, at(0.3f, 0), kShade.dark)
            .line(kShade.dark, 3);
        brush.bend({at(0.04f, -0.33f), at(0.07f, -0.05f), at(0.05f, 0.25f)})
            .line(kShade.dark, 6)
            .line(kShade.light, 2.4f);
        brush.bend({at(-0.27f, 0.1f), at(0, 0.16f), at(0.27f, 0.1f)}).line(kShade.dark, 5).line(0xb8863a, 2.4f);
        brush.bend({at(-0.26f, 0.17f), at(-0.285f, -0.04f), at(-0.19f, -0.25f), at(-0.03f, -0.33f)})
            .line(kGleam, 3.4f, 0.9f);
        if (kind != BroadHat) continue;
        brush.ellipse(at(0, -0.02f), size * 0.42f, size * 0.1f).shade(kShade, 2.4f);
        brush.bend({at(-0.41f, -0.03f), at(-0.2f, 0.05f), at(0.05f, 0.07f)}).line(kGleam, 2.6f, 0.8f);
    }
}

void dawnTower(Brush& brush) {
    constexpr size_t kDawnTower = 5;
    brush.lit([&] { building::landmarks()[kDawnTower](brush); },
              [&] {
                  brush.box({-10, -10, 120, 120}).fillAlong({30, 0}, 0xff9a50, {70, 0}, 0x1c1c4a, 0.25f, 0.5f);
              });
}

/// The tower in the middle of its picture, with room for its sun.
void paintTower(Brush& brush, bool isTop) {
    const float size = brush.height() / 1.16f;
    std::vector<Point> part(std::begin(kBreak), std::end(kBreak));
    const float end = isTop ? -20.0f : 120.0f;
    part.insert(part.end(), {{120, 58}, {120, end}, {-20, end}, {-20, 55}});
    brush.within({(brush.width() - size) / 2, brush.height() - size * 1.08f, size, size}, [&] {
        if (!isTop) {
            // It is hollow, and burns inside.
            brush.polygon(std::span(kBreak)).fillDown(0x2a1218, 0x080408);
        }
        brush.polygon(part).inside([&] { dawnTower(brush); });
    });
}

}  // namespace

void field(Brush& brush) {
    sky(brush);
    mountains(brush);
    snow(brush);
    host(brush);
    remains(brush);
}

void nearest(Brush& brush) {
    reserve(brush);
}

void towersFoot(Brush& brush) {
    paintTower(brush, false);
}

void towersTop(Brush& brush) {
    paintTower(brush, true);
}

void meadow(Brush& brush) {
    brush.within({-133, 0, 1034, 1034}, [&] {
        backdrop::sky(brush, 0x3f86d6, 0xffe9c0, {28, 26}, 0xfff6d6);
        for (int i = 0; i < 12; ++i) {
            const Point at{110 * scatter(i, 1), 8 + 30 * scatter(i, 2)};
            brush.soft(1, [&] { brush.ellipse(at, 7 + 8 * scatter(i, 3), 1.2f + scatter(i, 4)).fill(0xffffff, 0.5f); });
        }
        backdrop::mountains(brush, 11, 58, 26, 0xa9bce2, 0x8fa0c8);
        backdrop::ground(brush, 52, 2, 0xa8c47c, 0x7fa65a);
        for (int i = 0; i < 34; ++i) {
            const Point foot{14 + 76 * scatter(i, 5), 55 + 2.5f * scatter(i, 6)};
            backdrop::stand(brush, foot, 6 + 3 * scatter(i, 7),
                            [&] { i % 3 == 0 ? plant::tree(brush) : plant::pine(brush); });
        }
        backdrop::ground(brush, 57, 1, 0x9cc068, 0x3c6a30);
        // What the men will tread on.
        brush.soft(1.5f, [&] {
            for (int i = 0; i < 16; ++i) {
                const float deep = scatter(i, 8);
                brush.ellipse({12 + 78 * scatter(i, 9), 61 + 18 * deep}, 5 + 8 * deep, 0.7f + deep)
                    .fill(i % 3 == 0 ? 0xd8c088 : 0x5f8a40, 0.4f);
            }
        });
        for (int i = 0; i < 260; ++i) {
            const float deep = scatter(i, 10);
            const Point at{10 + 82 * scatter(i, 11), 59 + 40 * deep};
            const float high = 0.7f + 2.2f * deep;
            brush.path({at, at + Point{-0.4f * high, -high}}).line(0x4a7a34, 0.2f + 0.3f * deep);
            brush.path({at, at + Point{0.5f * high, -0.9f * high}}).line(0xb4d684, 0.2f + 0.3f * deep);
            if (i % 9 == 0)
                brush.circle(at - Point{0, high}, 0.2f + 0.35f * deep).fill(i % 2 == 0 ? 0xffffff : 0xffd45a);
        }
        // Whoever looks on lies hidden here.
        brush.box({-10, 82, 130, 20}).fillAlong({0, 82}, 0x24481f, {0, 100}, 0x14300f, 0, 0.8f);
        for (int i = 0; i < 15; ++i) {
            const float high = 10 + 7 * scatter(i, 12);
            const Point foot{8 + 6.2f * static_cast<float>(i), 102 + 2 * scatter(i, 13)};
            backdrop::stand(brush, foot, high, [&] { plant::bush(brush, Ink{0x5c9a3c, 0x2f6426, 0x122c10}); });
        }
    });
}

}  // namespace siege
