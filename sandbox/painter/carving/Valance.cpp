/*
 * Hangs four bows of cloth with golden hems side by side across the whole width, and tassels where
 * they meet. All are bodies of one Sculpture, painted once at the end, so the reliefs and dyes
 * hold copies of each bow's values.
 */
#include "sandbox/painter/carving/Valance.h"

#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Matter.h"

namespace carving {

using sculpture::Chisel;
using sculpture::Place;
using sculpture::Vector;

void valance(Brush& brush, float foot, const Ink& cloth) {
    constexpr int kBows = 4;
    constexpr float kHem = 0.9f;
    // Half a bow: a width of 400 gives 50, with middles at 50, 150, 250 and 350. The 3 added to
    // the size lets neighbours overlap.
    const float half = brush.width() / kBows / 2;
    // Much of it hangs above tall screens only.
    const float high = 0.5f * foot;
    const Vector size{half + 3, high, 20};
    sculpture::Sculpture things({.towardsSun = Vector{-0.4f, 0.3f, 0.85f}.unit()});
    for (int i = 0; i < kBows; ++i) {
        const Place place(Vector{(2 * static_cast<float>(i) + 1) * half, high, 0});
        sculpture::Body& bow = things.add(place, matter::cloth(cloth.middle));
        Chisel(bow).ball({}, size).slab({0, high / 2, 0}, {size.x, high / 2, 18}, 2);
        // Its folds hang from both ends.
        const auto out = [size](const Vector& at) { return std::hypot(at.x / size.x, std::min(at.y, 0.0f) / size.y); };
        const auto fold = [size](const Vector& at) {
            const float across = at.x / size.x;
            return std::sin(0.16f * (at.y - 0.7f * size.y * across * across));
        };
        bow.relief = [fold](const Vector& at) { return 3.2f * fold(at); };
        bow.dye = [=, gold = matter::metal(matter::kGold)](const Vector& at, sculpture::Stuff& own) {
            // The hem turns to gold before the shading, so the folds run on through it.
            if (at.y < 0 && out(at) > kHem) own = gold;
            own.colour = own.colour * (0.86f + 0.2f * fold(at));
        };
    }
    const Chisel tassels(things.add(Place(), matter::metal(matter::kGold)));
    // One more than there are bows, to reach both ends.
    for (int i = 0; i <= kBows; ++i) {
        const float x = 2 * static_cast<float>(i) * half;
        tassels.ball({x, high - 2, 20}, {17, 9, 9}).cone({x, high - 28, 20}, {9, 18, 9}, 0.5f, 1);
    }
    brush.keepPlain();
    things.paint(brush, {0, foot}, 1);
}

}  // namespace carving
