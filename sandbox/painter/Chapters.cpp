#include <algorithm>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/PictureKinds.h"
#include "sandbox/painter/Plants.h"
#include "sandbox/painter/Settlement.h"

using namespace ink;
using settlement::Dice;

namespace chapters {

namespace {

using Thing = void (*)(Brush&);

// What grows and lies about, each in 100 by 100 units and standing on the lower edge.

void rock(Brush& brush) {
    brush.ellipse({52, 92}, 42, 7).fill(0, 0.25f);
    brush.polygon({{12, 92}, {20, 62}, {44, 48}, {70, 56}, {90, 92}}).shade(kStone, 2.5f);
    brush.polygon({{44, 48}, {70, 56}, {90, 92}, {56, 92}}).fill(kStone.dark, 0.35f);
}

void boulder(Brush& brush) {
    brush.ellipse({52, 92}, 42, 7).fill(0, 0.3f);
    brush.polygon({{12, 92}, {22, 58}, {46, 46}, {74, 58}, {90, 92}}).shade(kIron, 2.5f);
}

void peak(Brush& brush) {
    brush.polygon({{2, 96}, {28, 44}, {50, 6}, {74, 48}, {98, 96}}).shade(kStone, 2);
    brush.polygon({{50, 6}, {74, 48}, {98, 96}, {58, 96}, {62, 44}}).fill(kStone.dark, 0.4f);
    brush.polygon({{33, 36}, {50, 6}, {68, 38}, {57, 33}, {48, 44}, {42, 34}}).fill(0xffffff);
}

void reeds(Brush& brush) {
    brush.ellipse({50, 92}, 34, 7).fill(kWater.dark, 0.5f);
    for (const float x : steps(22, 80, 9)) {
        const float lean = (x - 50) * 0.4f;
        brush.path({{x, 92}, {x + lean, 42 + std::abs(lean)}}).line(kLeaf.dark, 4).line(kGrass.middle, 2.4f);
        brush.ellipse({x + lean, 42 + std::abs(lean)}, 3, 9).fill(kWood.middle);
    }
}

void pillar(Brush& brush) {
    brush.ellipse({50, 93}, 26, 5).fill(0, 0.25f);
    brush.box({38, 26, 24, 64}, 2).shade(kCloth, 2.5f);
    for (const float x : {46.0f, 54.0f}) brush.path({{x, 34}, {x, 84}}).line(kCloth.dark, 1.5f, 0.6f);
    brush.box({31, 84, 38, 10}, 2).shade(kStone, 2);
    brush.polygon({{32, 30}, {36, 18}, {48, 24}, {60, 14}, {68, 30}}).shade(kStone, 2);
}

void ice(Brush& brush) {
    brush.ellipse({50, 92}, 40, 7).fill(kWater.dark, 0.3f);
    brush.polygon({{14, 92}, {26, 50}, {36, 70}, {50, 18}, {64, 62}, {76, 42}, {88, 92}}).shade(kWater, 2);
    brush.polygon({{50, 18}, {64, 62}, {58, 92}, {46, 92}}).fill(0xffffff, 0.5f);
}

void crystal(Brush& brush) {
    brush.ellipse({50, 92}, 36, 6).fillOut(kTurquoise.middle, kTurquoise.middle, 0.7f, 0);
    brush.polygon({{24, 92}, {18, 54}, {30, 40}, {42, 58}, {42, 92}}).shade(kTurquoise, 2);
    brush.polygon({{38, 92}, {40, 34}, {54, 14}, {66, 36}, {66, 92}}).shade(kTurquoise, 2);
    brush.polygon({{64, 92}, {68, 60}, {78, 50}, {86, 92}}).shade(kTurquoise, 2);
}

void pyramid(Brush& brush) {
    brush.polygon({{2, 94}, {50, 14}, {98, 94}}).shade(kThatch, 2.5f);
    brush.polygon({{50, 14}, {98, 94}, {62, 94}}).fill(kThatch.dark, 0.45f);
    brush.polygon({{42, 94}, {42, 74}, {54, 74}, {56, 94}}).fill(kCoal.dark);
}

void longship(Brush& brush) {
    brush.ellipse({50, 88}, 48, 8).fill(kWater.dark, 0.4f);
    brush.path({{50, 70}, {50, 14}}).line(kWood.dark, 5);
    for (const float x : {26.0f, 42.0f, 58.0f}) {
        brush.box({x, 20, 16, 36}).fill(x == 42.0f ? kCloth.light : kRuby.middle);
    }
    brush.box({26, 20, 48, 36}).line(kRuby.dark, 2);
    brush.curve({{4, 42}, {14, 70}, {50, 76}, {86, 70}, {96, 42}, {90, 84}, {50, 92}, {10, 84}}).shade(kWood, 2.5f);
}

void hoard(Brush& brush) {
    brush.polygon({{0, 96}, {22, 44}, {40, 56}, {52, 6}, {68, 50}, {82, 38}, {100, 96}}).shade(kIron, 2.5f);
    brush.ellipse({50, 92}, 26, 22).fill(kCoal.dark);
    brush.ellipse({50, 94}, 20, 9).shade(kGold, 1.5f);
    brush.within({36, 56, 28, 28}, [&] { emblem::flame(brush); });
}

void chapel(Brush& brush) {
    brush.ellipse({50, 92}, 50, 8).fillOut(0xdff4ff, 0xdff4ff, 0.9f, 0);
    building::ruin(brush);
}

/// A chapter of the copies: the land that it lies in, and where its master lives.
struct Chapter {
    uint32_t top;
    uint32_t bottom;
    uint32_t patch;
    /// What flows or glows there; 0 for nothing.
    uint32_t pools;
    /// The first one is the most frequent.
    Thing things[3];
    int count;
    Thing home;
};
constexpr Chapter kChapters[] = {
    {0x7d9f4d, 0x4d7a35, 0x35602c, 0, {plant::pine, plant::tree, rock}, 120, building::rebelCamp},
    {0x78906a, 0x4b6650, 0x9aa46a, 0x3f6f6d, {reeds, plant::deadTree, plant::tree}, 70, building::hideout},
    {0xb4ab98, 0x7b7262, 0x8d9a63, 0, {peak, rock, plant::pine}, 60, building::tower},
    {0x6d5a48, 0x3b2f28, 0x241c18, 0xc9541c, {plant::deadTree, boulder, emblem::flame}, 60, building::burntTown},
    {0x6fa9c2, 0x2f668a, 0x9ad0dd, 0xd8c690, {pillar, rock, reeds}, 45, chapel},
    {0xf3f8fb, 0xb4cbdc, 0xffffff, 0x5b9dbd, {plant::snowyPine, ice, rock}, 60, longship},
    {0xf0d898, 0xd5a45a, 0xf8e7b8, 0, {plant::cactus, rock, plant::deadTree}, 40, pyramid},
    {0x4a4753, 0x1e1d25, 0x302e3a, 0x1c5a66, {crystal, boulder, boulder}, 70, building::mine},
    {0x6b4a44, 0x2b1b1c, 0x1c1213, 0xff7a1c, {boulder, emblem::flame, plant::deadTree}, 60, hoard},
    {0xd8c497, 0x94815c, 0x7f8f56, 0, {pillar, building::ruin, plant::tree}, 55, building::throne},
};

const Chapter& getChapter(const Subject& subject) {
    return kChapters[static_cast<size_t>(std::clamp(subject.number, 1, static_cast<int>(std::size(kChapters))) - 1)];
}

/// Where the gates lie, by fractions of the ground: nothing stands there.
constexpr Point kGates[] = {{0.2f, 0.84f},  {0.47f, 0.84f}, {0.74f, 0.78f}, {0.8f, 0.61f},  {0.54f, 0.61f},
                            {0.27f, 0.61f}, {0.2f, 0.45f},  {0.47f, 0.39f}, {0.74f, 0.39f}, {0.54f, 0.22f}};

bool isFree(Point place, int chapter) {
    return std::ranges::none_of(kGates, [&](Point gate) {
        const float x = chapter % 2 == 1 ? gate.x : 1 - gate.x;
        return std::abs(place.x - x) < 0.12f && std::abs(place.y - gate.y) < 0.075f;
    });
}

}  // namespace

/// All of its land.
void paintGround(Brush& brush, const Subject& subject) {
    const Chapter& chapter = getChapter(subject);
    const float w = brush.width();
    const float h = brush.height();
    Dice dice(static_cast<unsigned>(subject.number));
    brush.box(brush.all()).fillDown(chapter.top, chapter.bottom);
    for (int i = 0; i < 60; ++i) {
        const Point at{dice.between(0, w), dice.between(0, h)};
        const float size = dice.between(0.06f, 0.18f) * w;
        brush.ellipse(at, size, size * 0.45f).fillOut(chapter.patch, chapter.patch, 0.45f, 0);
    }
    for (int i = 0; chapter.pools != 0 && i < 12; ++i) {
        const Point at{dice.between(0, w), dice.between(0, h)};
        const float size = dice.between(0.07f, 0.16f) * w;
        brush
            .curve({{at.x - size, at.y},
                    {at.x - size * 0.2f, at.y - size * 0.4f},
                    {at.x + size, at.y - size * 0.1f},
                    {at.x + size * 0.3f, at.y + size * 0.4f}})
            .fill(chapter.pools, 0.85f)
            .line(0xffffff, 2, 0.25f);
    }

    std::vector<Point> feet;
    for (int tries = 0; tries < 900 && std::ssize(feet) < chapter.count; ++tries) {
        const Point place{dice.share(), dice.between(0.06f, 1.02f)};
        const bool isCrowded =
            std::ranges::any_of(feet, [=](Point other) { return (other - place).length() < 0.045f; });
        if (!isCrowded && isFree(place, subject.number)) feet.push_back(place);
    }
    // Those in front hide those behind.
    std::ranges::sort(feet, {}, &Point::y);
    for (const Point foot : feet) {
        // Larger towards the edges, so that the way is in sight.
        const float size = dice.between(0.075f, 0.12f) * w * (0.75f + 1.6f * std::abs(foot.x - 0.5f));
        const float share = dice.share();
        const Thing thing = chapter.things[share < 0.6f ? 0 : share < 0.85f ? 1 : 2];
        brush.within({foot.x * w - size / 2, foot.y * h - size, size, size}, [&] { thing(brush); });
    }
    const float home = 0.26f * w;
    const float x = subject.number % 2 == 1 ? 0.2f : 0.8f;
    brush.within({x * w - home / 2, 0.25f * h - home, home, home}, [&] { chapter.home(brush); });
}

/// Its master's home and what grows there.
void paintSign(Brush& brush, const Subject& subject) {
    const Chapter& chapter = getChapter(subject);
    const float w = brush.width();
    const float h = brush.height();
    const float size = 0.85f * h;
    brush.ellipse({w / 2, h * 0.83f}, w * 0.49f, h * 0.16f).fillDown(chapter.top, chapter.bottom).line(kGold.light, 3);
    const float small = 0.4f * h;
    brush.within({w * 0.02f, h * 0.86f - small, small, small}, [&] { chapter.things[0](brush); });
    brush.within({w / 2 - size / 2, h * 0.92f - size, size, size}, [&] { chapter.home(brush); });
    brush.within({w * 0.98f - small, h * 0.93f - small, small, small}, [&] { chapter.things[1](brush); });
}

}  // namespace chapters

void kind::chapterGround(Brush& brush, const Subject& subject) {
    chapters::paintGround(brush, subject);
}

void kind::chapterSign(Brush& brush, const Subject& subject) {
    chapters::paintSign(brush, subject);
}
