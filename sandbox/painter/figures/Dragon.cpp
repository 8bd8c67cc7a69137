/*
 * Poses a dragon in a sculpture made with the caller's light, and only then paints that sculpture
 * with the brush.
 */
#include "sandbox/painter/sculpture/Dragon.h"
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/figures/Figure.h"

namespace figure {

void dragon(Brush& brush, const sculpture::Light& light) {
    sculpture::Sculpture sculpture(light);
    sculpture::dragon(sculpture, sculpture::Place().at({}, {.aside = 52, .nod = 6, .lean = 4}));
    sculpture.paint(brush, {46, 44}, 0.92f);
}

}  // namespace figure
