/*
 * Paints a small marching troop with its banner, and separately the cloth in it that may be dyed.
 * paintAll draws the scene for one step, and March draws it twice, with white and with black
 * cloth, and compares the two to learn which pixels are cloth. The results for all three steps are
 * kept, so troop and troopColours only print them. Both must be given the same number and place
 * for the colours to fit the men.
 */
#include <algorithm>
#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/DioramaParts.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/People.h"
#include "sandbox/painter/Soldiers.h"
#include "sandbox/painter/sculpture/Warrior.h"

namespace people {

namespace {

using sculpture::Calling;

/// Their captain rides before them on a white horse.
struct Marcher {
    Point foot;
    /// A soldier of the same kind, for his looks.
    int number;
    Calling calling;
    // Besides the man's direction, this sets the step at which he is lifted.
    int way;
    float size;
};
// They are painted in this order, so the captain, whose foot is lowest in the picture, comes last
// and stands in front.
constexpr std::array kMarchers{Marcher{{23, 74}, 121'010, Calling::Spearman, 0, 0.36f},
                               Marcher{{80, 76}, 4'121'010, Calling::Axeman, 2, 0.36f},
                               Marcher{{50, 93}, 121'030, Calling::Hero, 0, 0.32f}};
constexpr Point kPole{38, 78};
constexpr Rect kAll{0, 0, 100, 100};
/// Their banner waves once, and they take two steps.
constexpr int kSteps = 3;

/// All of them, in a cloth that their lord's colour may be laid on.
void paintAll(Brush& brush, int step, const Ink& cloth) {
    diorama::Diorama banner;
    banner.round({0, 0, 0}, 1.2f, {0, 0, 84}, 1.1f, diorama::kTimber);
    // The steps give 0, 1/3 and 2/3; a full 1 would look like 0 again, so the wave closes without
    // a halt.
    diorama::pennon(banner, {0, 0, 83}, {40, 27}, cloth, static_cast<float>(step) / kSteps);
    banner.ball({0, 0, 85}, {2.2f, 2.2f, 2.2f}, diorama::kGilt);
    // The window starts at minus kPole, which puts the banner's origin at kPole in the picture.
    // Printed before the men, it stands behind them.
    brush.box(kAll).print(banner.drawAlone({-kPole.x, -kPole.y, kAll.width, kAll.height}, brush.pixels()), kAll);
    for (const Marcher& marcher : kMarchers) {
        House house = houseOf(marcher.number);
        house.cloth = &cloth;
        Looks looks = looksOf(house);
        looks.isAfar = true;
        looks.tool = Looks::Tool::Sword;
        looks.plume = looks.cape = &cloth;
        sculpture::Sculpture man;
        sculpture::warrior(man, {.looks = looks,
                                 .calling = marcher.calling,
                                 .pose = Pose::Stands,
                                 .way = marcher.way,
                                 .gait = sculpture::Horse::Gait::Walks});
        // Way 0 is lifted at step 0 and way 2 at step 1, since (1 + 2) % 3 is 0. At step 2 all
        // stand on the ground.
        const float lift = (step + marcher.way) % kSteps == 0 ? 1.8f : 0.0f;
        man.paint(brush, marcher.foot - Point{0, lift}, marcher.size);
    }
}

Bitmap drawAll(int step, const Ink& cloth) {
    constexpr int kSide = 160;
    Brush brush(kSide, kSide);
    brush.within(brush.all(), [&] { paintAll(brush, step, cloth); });
    return brush.take();
}

/// What the light falls on there, from 0 to 1.
float brightnessOf(const uint8_t* pixel) {
    return static_cast<float>(std::max({pixel[0], pixel[1], pixel[2]})) / 255;
}

/// How a troop looks at one step, and what of it is undyed cloth.
struct March {
    explicit March(int step) {
        constexpr Ink kUndyed{0xffffff, 0xd0d0d0, 0x606060};
        constexpr Ink kBlack{0, 0, 0};
        const Bitmap white = drawAll(step, kUndyed);
        const Bitmap black = drawAll(step, kBlack);
        // Only the sizes are set here. The pixels are appended below, so the loops must go row by
        // row, from left to right.
        for (Grain* grain : {&men, &cloth}) *grain = {white.width, white.height};
        for (int y = 0; y < white.height; ++y) {
            for (int x = 0; x < white.width; ++x) {
                const uint8_t* pixel = white.at(x, y);
                const float opacity = static_cast<float>(pixel[3]) / 255;
                const auto pack = [opacity](float share, float red, float green, float blue) {
                    // Colours are stored already multiplied by their opacity: red 200 at opacity
                    // 0.5 becomes 100.
                    const auto byte = [&](float value) { return static_cast<uint32_t>(value * share * opacity); };
                    return byte(255) << 24 | byte(red) << 16 | byte(green) << 8 | byte(blue);
                };
                men.pixels.push_back(pack(1, pixel[0], pixel[1], pixel[2]));
                // Whatever is darker when their cloth is black is cloth.
                const float light = brightnessOf(pixel);
                // A pixel with brightness 0.8 under white cloth and 0.2 under black is 1 - 0.2 /
                // 0.8 = 0.75 cloth. Black pixels would divide by zero and count as no cloth.
                const float dyed = light > 0 ? std::max(1 - brightnessOf(black.at(x, y)) / light, 0.0f) : 0;
                // Grey with the cloth's own light and shade, and only as opaque as the pixel is
                // cloth, so folds survive under a colour.
                cloth.pixels.push_back(pack(dyed, 255 * light, 255 * light, 255 * light));
            }
        }
    }

    Grain men;
    Grain cloth;
};

const March& marchAt(int number) {
    // The first call draws all three steps, two pictures each; later ones only look them up.
    static const std::array<March, kSteps> steps{March(0), March(1), March(2)};
    // The number must not be negative, as the remainder would be too and would miss the array.
    return steps[static_cast<size_t>(number % kSteps)];
}

}  // namespace

void troop(Brush& brush, int number) {
    brush.within(brush.all(), [&] {
        // Dust hangs behind them.
        const float drift = std::sin(static_cast<float>(number) * 1.5708f);
        for (const auto& [at, size] :
             {std::pair{Point{20, 86}, 15.0f}, {Point{82, 88}, 14.0f}, {Point{50, 92}, 18.0f}}) {
            brush.ellipse(at + Point{4, 1}, size, 0.3f * size).fillOut(0x101a14, 0x101a14, 0.6f, 0);
            brush.ellipse(at + Point{2 * drift, -drift}, size, 0.5f * size).fillOut(0xf0dcb4, 0xe0c898, 0.4f, 0);
        }
        brush.box(kAll).print(marchAt(number).men, kAll);
    });
}

void troopColours(Brush& brush, int number) {
    brush.within(brush.all(), [&] { brush.box(kAll).print(marchAt(number).cloth, kAll); });
}

}  // namespace people
