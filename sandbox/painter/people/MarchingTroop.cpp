#include <algorithm>
#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/battle/Soldiers.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/sculpture/Warrior.h"

namespace people {

namespace {

/// Seen from afar, a captain on his white horse stands for all.
constexpr Point kFoot{56, 96};
constexpr float kSize = 0.34f;
/// His banner flies behind him.
constexpr Point kPole{42, 70};
constexpr Rect kAll{0, 0, 100, 100};
/// Their banner waves once, and they take two steps.
constexpr int kSteps = 3;

/// In a cloth that his lord's colour may be laid on.
void paintRider(Brush& brush, int step, const Ink& cloth) {
    diorama::Diorama banner;
    banner.round({0, 0, 0}, 1.3f, {0, 0, 67}, 1.1f, diorama::kTimber);
    diorama::pennon(banner, {0, 0, 66}, {-38, 29}, cloth, static_cast<float>(step) / kSteps);
    banner.ball({0, 0, 68}, {2.4f, 2.4f, 2.4f}, diorama::kGilt);
    brush.box(kAll).print(banner.drawAlone({-kPole.x, -kPole.y, kAll.width, kAll.height}, brush.pixels()), kAll);
    Looks looks = soldierOf(121'030);
    looks.isAfar = true;
    looks.tool = Looks::Tool::Sword;
    looks.cloth = looks.plume = looks.cape = &cloth;
    sculpture::Sculpture rider;
    sculpture::warrior(rider, {.looks = looks,
                               .calling = sculpture::Calling::Hero,
                               .pose = Pose::Stands,
                               .way = 0,
                               .gait = sculpture::Horse::Gait::Walks});
    rider.paint(brush, kFoot - Point{0, step == 0 ? 1.8f : 0.0f}, kSize);
}

Bitmap drawAll(int step, const Ink& cloth) {
    constexpr int kSide = 160;
    Brush brush(kSide, kSide);
    brush.within(brush.all(), [&] { paintRider(brush, step, cloth); });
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
        for (Grain* grain : {&men, &cloth}) *grain = {white.width, white.height};
        for (int y = 0; y < white.height; ++y) {
            for (int x = 0; x < white.width; ++x) {
                const uint8_t* pixel = white.at(x, y);
                const float opacity = static_cast<float>(pixel[3]) / 255;
                const auto pack = [opacity](float share, float red, float green, float blue) {
                    const auto byte = [&](float value) { return static_cast<uint32_t>(value * share * opacity); };
                    return byte(255) << 24 | byte(red) << 16 | byte(green) << 8 | byte(blue);
                };
                men.pixels.push_back(pack(1, pixel[0], pixel[1], pixel[2]));
                // Whatever is darker when their cloth is black is cloth.
                const float light = brightnessOf(pixel);
                const float dyed = light > 0 ? std::max(1 - brightnessOf(black.at(x, y)) / light, 0.0f) : 0;
                cloth.pixels.push_back(pack(dyed, 255 * light, 255 * light, 255 * light));
            }
        }
    }

    Grain men;
    Grain cloth;
};

const March& marchAt(int number) {
    static const std::array<March, kSteps> steps{March(0), March(1), March(2)};
    return steps[static_cast<size_t>(number % kSteps)];
}

}  // namespace

void troop(Brush& brush, int number) {
    brush.within(brush.all(), [&] {
        // Dust hangs behind him.
        const float drift = std::sin(static_cast<float>(number) * 1.5708f);
        brush.ellipse(kFoot + Point{4, 0}, 36, 7).fillOut(0x101a14, 0x101a14, 0.75f, 0);
        brush.ellipse(kFoot + Point{2 * drift - 26, -3 - drift}, 18, 7).fillOut(0xf0dcb4, 0xe0c898, 0.5f, 0);
        brush.box(kAll).print(marchAt(number).men, kAll);
    });
}

void troopColours(Brush& brush, int number) {
    brush.within(brush.all(), [&] { brush.box(kAll).print(marchAt(number).cloth, kAll); });
}

}  // namespace people
