#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/People.h"

using namespace ink;

namespace people {

void walker(Brush& brush, int number) {
    const float swing = number % 2 == 0 ? 5.0f : -5.0f;
    brush.within(brush.all(), [&] {
        brush.ellipse({50, 92}, 26, 6).fill(0, 0.3f);
        for (const float side : {-1.0f, 1.0f})
            brush.box({46 + side * 9 + side * swing * 0.4f, 66 + side * swing * 0.5f, 9, 24}, 3).shade(kLeather, 2);
        brush.curve({{30, 74}, {32, 42}, {50, 34}, {68, 42}, {70, 74}, {50, 80}}).shade(kSteel, 3);
        brush.curve({{26, 78}, {30, 42}, {42, 40}, {36, 82}}).shade(kRuby, 2);
        brush.circle({50, 26}, 14).shade(kSteel, 3);
        brush.box({42, 24, 16, 5}, 2).fill(0x140d08);
        brush.turned({72, 56}, swing, [&] { brush.box({71, 16, 5, 66}, 2).shade(kWood, 1.5f); });
        brush.polygon({{73, 4}, {79, 18}, {67, 18}}).shade(kSilver, 2);
    });
}

void townsman(Brush& brush, int number, bool away) {
    const float swing = number % 2 == 0 ? 6.0f : -6.0f;
    brush.within(brush.all(), [&] {
        brush.ellipse({52, 92}, 26, 7).fill(0, 0.3f);
        for (const float side : {-1.0f, 1.0f})
            brush.box({45 + side * 9, 64 + side * swing * 0.5f, 10, 26}, 4).shade(kLeather, 2);
        for (const float side : {-1.0f, 1.0f})
            brush.turned({50 + side * 17, 44}, -side * 8, [&] {
                brush.box({45 + side * 20, 42 + side * swing * 0.4f, 10, 28}, 5).shade(kSapphire, 2);
            });
        brush.curve({{30, 76}, {34, 42}, {50, 36}, {66, 42}, {70, 76}, {50, 80}}).shade(kSapphire, 2.5f);
        brush.box({32, 62, 36, 5}).fill(kLeather.dark);
        brush.circle({50, 24}, 15).shade(away ? kWood : kSkin, 2.5f);
        if (away) return;
        brush.curve({{34, 22}, {38, 9}, {50, 6}, {62, 9}, {66, 22}, {50, 17}}).shade(kWood, 2);
        for (const float x : {44.0f, 56.0f}) brush.circle({x, 25}, 1.8f).fill(0x20120a);
    });
}

void pigeon(Brush& brush, int number) {
    constexpr float kBeats = 16;
    const float beat = std::cos(static_cast<float>(number) * 4 * 3.14159f / kBeats);
    brush.within(brush.all(), [&] {
        const auto wing = [&](float root, float shade) {
            const float tip = 46 - 36 * beat;
            brush
                .curve({{root + 10, 48},
                        {root - 2, (48 + tip) / 2},
                        {root - 16, tip},
                        {root - 20, tip + 8},
                        {root - 12, 54}})
                .shade(kSilver, 2.5f)
                .fill(kSteel.dark, shade);
        };
        wing(58, 0.35f);
        brush.polygon({{24, 48}, {4, 42}, {6, 56}}).shade(kSteel, 2);
        brush.curve({{18, 50}, {40, 42}, {68, 42}, {78, 50}, {60, 60}, {36, 60}}).shade(kSilver, 2.5f);
        brush.circle({79, 44}, 9).shade(kSteel, 2.5f);
        brush.polygon({{87, 42}, {97, 45}, {87, 48}}).shade(kAmber, 1);
        brush.circle({81, 42}, 1.6f).fill(0x20120a);
        wing(50, 0);
    });
}

}  // namespace people
