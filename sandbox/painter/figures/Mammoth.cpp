/*
 * Paints a mammoth sculpture, with or without a coloured cloth, over a soft shadow that has to
 * come first to lie under it.
 */
#include "sandbox/painter/sculpture/Mammoth.h"
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/figures/Figure.h"

namespace figure {

void mammoth(Brush& brush, const Ink* cloth) {
    brush.keepPlain();
    brush.ellipse({54, 95}, 50, 5).fillOut(0, 0, 0.6f, 0);
    sculpture::Sculpture sculpture;
    sculpture::mammoth(sculpture, sculpture::Place().at({}, {.aside = 56}), cloth);
    sculpture.paint(brush, {37, 97}, 0.315f);
}

}  // namespace figure
