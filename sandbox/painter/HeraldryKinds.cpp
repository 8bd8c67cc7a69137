/*
 * Paints the title as golden letters, alone or below a coat of arms, and the tabs for the houses.
 * The functions outside the inner namespace take their word, ink and sign from the subject's row
 * and scale everything to the brush's size. The helpers work in layers: a shape is set, stroked or
 * filled, and then used as the limit for what is painted inside it. That makes the order of calls
 * matter, because inside follows the shape set last and later layers hide parts of earlier ones.
 */
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/PictureKinds.h"
#include "sandbox/painter/PictureTable.h"
#include "sandbox/painter/emblems/Emblems.h"

using namespace ink;

namespace kind {

namespace {

/// Letters of gold, lit from above, with a rim of their own.
void goldenLetters(Brush& brush, const char* text, Point middle, float height, float space) {
    // Sets the letters as the current shape and returns the brush, so each call can be followed at
    // once by its own strokes and fills.
    const auto word = [&](float down = 0) -> Brush& {
        return brush.letters(text, middle + Point{0, down}, height, space);
    };
    word(height * 0.05f).line(0x1a0810, height * 0.24f, 0.85f);
    // Each stroke is narrower than the one before and leaves a border of it standing. With height
    // 100 the widths are 20, 15, 11 and then 7, so 2.5 of the first shows on each side. The fill
    // comes last and covers the halves that fall inside the letters.
    word().line(0x3a1408, height * 0.2f).line(kGold.middle, height * 0.15f).line(0xfff2b8, height * 0.11f);
    word().line(0x6a2c08, height * 0.07f).fillDown(0xfffbe0, 0xf0b040);
    brush.inside([&] {
        // Below their middle the land mirrors itself in them.
        const float half = space * 0.6f;
        // The upper edge bulges in the middle like a horizon. The shape is 1.2 times as wide as
        // the space for the word, so its sides stay out of sight.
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
    // The sword is drawn upright and then turned as a whole. It reaches from -26 to 111 and so
    // sticks out of the square of 100 at both ends.
    brush.turned({50, 50}, 42, [&] {
        brush.polygon({{50, -26}, {55, -16}, {54.4f, 72}, {45.6f, 72}, {45, -16}}).shade(kSilver, 1.5f);
        // Only the left half of the blade is brightened, which makes a ridge along the middle.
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
    // The sides move in by 0.9 of the inset, the top by all of it and the tip by 1.2. An inset of
    // 6 puts the right corner at {86.6, 10} and the tip at 92.8.
    const float by = inset * 0.9f;
    // The upper corners and the tip are listed twice to hold the curve there. Left and right
    // mirror each other about x = 50, so a point changed on one side needs its partner changed as
    // well.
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
    // This fill also sets the shape that limits the fields, so nothing may set another one before
    // inside.
    shieldShape(brush, 6).fill(kCorvane.middle);
    brush.inside([&] {
        const Point middle{50, 46};
        // The three fields meet in the middle point and reach beyond the shield, whose outline
        // cuts them off.
        brush.polygon({{0, 0}, {100, 0}, {100, 22}, middle, {0, 22}}).fillDown(0xf0a030, 0xb85a0c);
        brush.polygon({{0, 22}, middle, {50, 104}, {0, 104}}).fillDown(0x8460e0, 0x2e1668);
        brush.polygon({{100, 22}, middle, {50, 104}, {100, 104}}).fillDown(0x38c0b4, 0x0a4c4a);
        // Both paths are gathered into one, so the dark stroke lies under the light one
        // everywhere, even where the three lines meet.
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
    // Drawn after the fields, so that it covers the edge where they were cut.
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
    // Centred sideways, as 0.19 + 0.62 / 2 is 0.5. It ends at 0.77 of the size, and the word,
    // painted last, laps over its lower end.
    brush.within({size * 0.19f, size * 0.15f, size * 0.62f, size * 0.62f}, [&] {
        brush.modelled([&] {
            longSword(brush);
            // The same sword mirrored about the middle line makes the crossed pair, which the
            // shield then covers in part.
            brush.mirrored(50, [&] { longSword(brush); });
        });
        brush.modelled([&] { threeHouses(brush); });
    });
    brush.within({size * 0.385f, size * 0.0f, size * 0.23f, size * 0.23f}, [&] { emblem::crown(brush); });
    goldenLetters(brush, subject.row.word, {size / 2, size * 0.86f}, size * 0.24f, size * 0.9f);
}

void tabOfHouse(Brush& brush, const Subject& subject) {
    const Size size{brush.width(), brush.height()};
    // The row must bring an ink, as it is used here without a test.
    const Ink& cloth = *subject.row.ink;
    const bool isChosen = subject.number == 1;
    // It has no lower end: a plate hides that.
    const auto outline = [&](float inset) -> Brush& {
        // The box ends more than 20 below the picture, so its lower corners, rounded by 16, are
        // out of view too.
        return brush.box({3 + inset, 3 + inset, size.width - 6 - 2 * inset, size.height + 20}, 16);
    };
    outline(0).fillDown(mixed(cloth.middle, cloth.light, 0.3f), cloth.dark);
    brush.inside([&] {
        light::glow(brush, {size.width / 2, 0.4f * size.height}, 0.5f * size.width, cloth.light, 0.7f);
        // It falls in folds.
        brush.soft(4, [&] {
            for (const float x : {0.08f, 0.27f, 0.76f, 0.93f})
                brush.sweep({{size.width * x, 0}, {size.width * (x + 0.02f), size.height}}, 14, 1)
                    .fill(cloth.dark, 0.5f);
        });
        // Where its name stands.
        brush.box({0, 0.5f * size.height, size.width, size.height})
            .fillAlong({0, 0.55f * size.height}, kNight.dark, {0, 0.75f * size.height}, kNight.dark, 0, 0.5f);
    });
    // Half as wide as the dark stroke, the bright one leaves 1.75 of it on either side. It comes
    // after the cloth, which would otherwise cover its inner half.
    outline(2).line(kGold.dark, 7).line(isChosen ? kGold.light : kGold.middle, 3.5f);
    const float sign = 0.58f * size.height;
    brush.within({(size.width - sign) / 2, 0.09f * size.height, sign, sign}, [&] { subject.row.sign(brush); });
    // Comes last, so that the sign and the golden rim are dimmed along with the cloth.
    if (!isChosen) brush.tint(0x0c0a14, 0.42f);
}

}  // namespace kind
