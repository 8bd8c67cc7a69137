#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/PictureKinds.h"
#include "sandbox/painter/PictureTable.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/people/People.h"

using namespace ink;

namespace kind {

namespace {

/// Letters of gold, lit from above, with a rim of their own.
void goldenLetters(Brush& brush, const char* text, Point middle, float height, float space) {
    const auto word = [&](float down = 0) -> Brush& {
        return brush.letters(text, middle + Point{0, down}, height, space);
    };
    word(height * 0.05f).line(0x1a0810, height * 0.24f, 0.85f);
    word().line(0x3a1408, height * 0.2f).line(kGold.middle, height * 0.15f).line(0xfff2b8, height * 0.11f);
    word().line(0x6a2c08, height * 0.07f).fillDown(0xfffbe0, 0xf0b040);
    brush.inside([&] {
        // Below their middle the land mirrors itself in them.
        const float half = space * 0.6f;
        brush
            .curve({{middle.x - half, middle.y + height * 0.02f},
                    {middle.x, middle.y - height * 0.05f},
                    {middle.x + half, middle.y + height * 0.02f},
                    {middle.x + half, middle.y + height},
                    {middle.x - half, middle.y + height}})
            .fillAlong({0, middle.y - height * 0.05f}, 0xd07a22, {0, middle.y + height * 0.34f}, 0xfff0a0);
        word().line(0xffffff, height * 0.02f, 0.5f);
    });
}

/// A blade behind the shield, its point up on the right.
void longSword(Brush& brush) {
    brush.turned({50, 50}, 42, [&] {
        brush.polygon({{50, -26}, {55, -16}, {54.4f, 72}, {45.6f, 72}, {45, -16}}).shade(kSilver, 1.5f);
        brush.polygon({{50, -24}, {50, 72}, {46.4f, 72}, {46, -15}}).fill(0xffffff, 0.6f);
        brush.path({{50, -14}, {50, 70}}).line(kSteel.dark, 0.8f, 0.5f);
        brush.curve({{30, 70}, {34, 75}, {50, 71}, {66, 75}, {70, 70}, {67, 80}, {50, 78}, {33, 80}})
            .shade(kGold, 1.4f);
        brush.box({46.6f, 79, 6.8f, 24}, 2).shade(kWine, 1.3f);
        for (const float y : {84.0f, 90.0f, 96.0f}) brush.path({{47, y + 2}, {53, y}}).line(kGold.middle, 1.1f);
        brush.circle({50, 106}, 5).shade(kGold, 1.4f);
        brush.circle({50, 106}, 2.2f).shade(kRuby, 0.8f);
    });
}

Brush& shieldShape(Brush& brush, float inset) {
    const float by = inset * 0.9f;
    return brush.curve({{50, 4 + inset},
                        {70, 9 + inset},
                        {92 - by, 4 + inset},
                        {92 - by, 4 + inset},
                        {93 - by, 40},
                        {80 - by, 74 - by * 0.6f},
                        {50, 100 - inset * 1.2f},
                        {50, 100 - inset * 1.2f},
                        {20 + by, 74 - by * 0.6f},
                        {7 + by, 40},
                        {8 + by, 4 + inset},
                        {8 + by, 4 + inset},
                        {30, 9 + inset}});
}

/// Three fields, one for each house, with its animal in gold.
void threeHouses(Brush& brush) {
    shieldShape(brush, 0).shade(kGold, 1.8f);
    shieldShape(brush, 3).line(0xfff2b8, 1);
    shieldShape(brush, 6).fill(kCorvane.middle);
    brush.inside([&] {
        const Point middle{50, 46};
        brush.polygon({{0, 0}, {100, 0}, {100, 22}, middle, {0, 22}}).fillDown(0xf0a030, 0xb85a0c);
        brush.polygon({{0, 22}, middle, {50, 104}, {0, 104}}).fillDown(0x8460e0, 0x2e1668);
        brush.polygon({{100, 22}, middle, {50, 104}, {100, 104}}).fillDown(0x38c0b4, 0x0a4c4a);
        brush.gather([&] {
            brush.path({{0, 22}, middle, {100, 22}});
            brush.path({middle, {50, 104}});
        });
        brush.line(kGold.dark, 3.4f).line(kGold.light, 1.8f);
        brush.within({37, 9, 27, 27}, [&] { emblem::eagle(brush, kCloth); });
        brush.within({18, 40, 28, 28}, [&] { emblem::stag(brush); });
        brush.within({56, 40, 27, 27}, [&] { emblem::lion(brush); });
        brush.polygon({{0, 0}, {60, 0}, {20, 60}, {0, 60}}).fill(0xffffff, 0.12f);
    });
    shieldShape(brush, 6).rim(kGold.dark, 1.4f);
}

}  // namespace

void titleWord(Brush& brush, const Subject& subject) {
    const float width = brush.width();
    const float height = brush.height();
    goldenLetters(brush, subject.row.word, {width / 2, height * 0.5f}, height * 0.76f, width * 0.9f);
}

void titleArms(Brush& brush, const Subject& subject) {
    const float size = brush.width();
    brush.within({size * 0.19f, size * 0.15f, size * 0.62f, size * 0.62f}, [&] {
        brush.modelled([&] {
            longSword(brush);
            brush.mirrored(50, [&] { longSword(brush); });
        });
        brush.modelled([&] { threeHouses(brush); });
    });
    brush.within({size * 0.385f, size * 0.0f, size * 0.23f, size * 0.23f}, [&] { emblem::crown(brush); });
    goldenLetters(brush, subject.row.word, {size / 2, size * 0.86f}, size * 0.24f, size * 0.9f);
}

void standardOfHouse(Brush& brush, const Subject& subject) {
    const float width = brush.width();
    const float height = brush.height();
    const Ink& cloth = *subject.row.ink;
    const bool isChosen = subject.number == 1;
    const auto outline = [&](float inset) -> Brush& {
        const float left = width * 0.06f + inset;
        const float top = height * 0.03f + inset;
        return brush.box({left, top, width - 2 * left, height * 0.95f - inset - top});
    };
    outline(0).shadow(width * 0.04f, 0.5f).fillDown(mixed(cloth.middle, cloth.light, 0.3f), cloth.dark);
    brush.inside([&] {
        light::glow(brush, {width / 2, height * 0.28f}, width * 0.7f, cloth.light, 0.8f);
        // It falls in folds.
        brush.soft(width * 0.02f, [&] {
            for (const float x : {0.14f, 0.34f, 0.72f, 0.9f})
                brush
                    .sweep({{width * x, 0}, {width * (x + 0.02f), height * 0.5f}, {width * x, height}}, width * 0.07f,
                           1)
                    .fill(cloth.dark, 0.5f);
        });
    });
    outline(width * 0.035f).line(kGold.dark, width * 0.03f).line(isChosen ? kGold.light : kGold.middle, width * 0.018f);
    brush.within({width * 0.23f, height * 0.105f, width * 0.52f, width * 0.52f}, [&] { subject.row.sign(brush); });
    outline(0);
    brush.inside([&] {
        brush.within({width * 0.01f, height * 0.37f, width * 0.9f, width * 0.9f},
                     [&] { people::bannerman(brush, cloth); });
    });
    for (const float y : {0.035f, 0.955f}) {
        brush.box({width * 0.01f, height * (y - 0.02f), width * 0.98f, height * 0.04f}, 6).shade(kWood, 2);
        for (const float x : {0.04f, 0.96f}) brush.circle({width * x, height * y}, width * 0.038f).shade(kGold, 2);
    }
    if (!isChosen) brush.tint(0x0c0a14, 0.25f);
}

}  // namespace kind
