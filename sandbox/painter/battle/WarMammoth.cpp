#include "sandbox/painter/battle/WarMammoth.h"

#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/sculpture/Mammoth.h"

namespace beast {

void mammoth(Brush& brush, int pose) {
    using sculpture::MammothPose;
    using sculpture::Place;
    /// How he stands, and where on the picture.
    struct Stance {
        float nod;
        float lean;
        Point ground;
    };
    static constexpr Stance kStances[] = {{0, 0, {42, 80}}, {5, 0, {36, 80}}, {-13, 0, {44, 80}}, {3, 9, {38, 99}}};
    constexpr float kWidth = 100;
    constexpr float kFoot = 0.857f;
    constexpr float kHorizon = 81.7f;
    constexpr float kTuft = 1.6f;
    // Beyond the trunk the tip of his other tusk would come out of the ground.
    constexpr float kTrunk = 87;
    constexpr float kOtherTusk = 77;
    const Stance& stance = kStances[pose];
    brush.keepPlain();
    brush.within({0, brush.height() - kFoot * brush.width(), brush.width(), brush.width()}, [&] {
        brush.ellipse({46, 80}, 42, 4).fillOut(0, 0, 0.6f, 0);
        sculpture::Sculpture sculpture;
        sculpture::mammoth(sculpture, Place().at({}, {.aside = 62}).at({}, {.nod = stance.nod, .lean = stance.lean}),
                           &ink::kRuby, MammothPose{static_cast<uint8_t>(pose)});
        // His legs have given way below him, and his fur lies on the ground.
        std::vector<Point> sight{{kWidth, -kWidth}, {0, -kWidth}};
        Dice luck(3);
        for (float x = 0; x <= kWidth; x += kTuft * (0.3f + luck.share()))
            sight.push_back({x, (x < kTrunk ? kHorizon : kOtherTusk) + kTuft * luck.share()});
        brush.curve(sight).inside([&] { sculpture.paint(brush, stance.ground, 0.245f); });
    });
}

}  // namespace beast
