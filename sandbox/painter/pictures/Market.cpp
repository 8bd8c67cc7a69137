#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

namespace {

/// Goods as they lie on a merchant's stall.
template <void (*Thing)(Brush&)>
void pile(Brush& brush) {
    for (const Rect& place : {Rect{0, 2, 56, 56}, {44, 2, 56, 56}, {15, 30, 70, 70}})
        brush.within(place, [&] { Thing(brush); });
}

}  // namespace

Rows market() {
    return {
        {"tishiwenzidi", panel, 640, 110, &kPaper},
        {"market/grain", icon, 200, 200, nullptr, pile<emblem::grainSack>},
        {"market/iron", icon, 200, 200, nullptr, pile<emblem::ingot>},
    };
}

}  // namespace table
