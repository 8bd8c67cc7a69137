#include "sandbox/painter/battle/WarMammoth.h"

#include "sandbox/painter/Brush.h"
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
    static constexpr Stance kStances[] = {{0, 0, {42, 80}}, {5, 0, {36, 80}}, {-13, 0, {44, 80}}, {3, 9, {38, 100}}};
    constexpr float kWidth = 100;
    constexpr float kFoot = 0.857f;
    constexpr float kHorizon = 81.5f;
    const Stance& stance = kStances[pose];
    brush.keepPlain();
    brush.within({0, brush.height() - kFoot * brush.width(), brush.width(), brush.width()}, [&] {
        brush.ellipse({46, 80}, 42, 4).fillOut(0, 0, 0.6f, 0);
        sculpture::Sculpture sculpture;
        sculpture::mammoth(sculpture, Place().at({}, {.aside = 62}).at({}, {.nod = stance.nod, .lean = stance.lean}),
                           &ink::kRuby, MammothPose{static_cast<uint8_t>(pose)});
        // His legs have given way below him.
        brush.box({0, -kWidth, kWidth, kWidth + kHorizon}, 0).inside([&] {
            sculpture.paint(brush, stance.ground, 0.245f);
        });
    });
}

}  // namespace beast
