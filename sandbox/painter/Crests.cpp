/*
 * Paints a coat of arms in layers: a gold shield, a smaller colored one upon it, then light and a
 * sign within that.
 */
#include "sandbox/painter/Crests.h"

#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"

using namespace ink;

void crest(Brush& brush, size_t number) {
    constexpr std::array<const Ink*, 5> fields{&kSapphire, &kRuby, &kEmerald, &kAmethyst, &kTurquoise};
    constexpr std::array<void (*)(Brush&), 7> charges{emblem::tower, emblem::star,   emblem::horse, emblem::swords,
                                                      emblem::crown, emblem::dragon, emblem::hammer};
    // Five fields and seven charges share no divisor, so 35 numbers in a row all differ: 9 gives
    // kTurquoise and a horse, 35 looks like 0 again.
    const Ink& field = *fields[number % fields.size()];
    brush.curve({{50, 3}, {72, 10}, {94, 10}, {92, 52}, {72, 83}, {50, 98}, {28, 83}, {8, 52}, {6, 10}, {28, 10}})
        .shade(kGold, 2);
    brush.curve({{50, 12}, {69, 18}, {86, 19}, {84, 51}, {67, 76}, {50, 88}, {33, 76}, {16, 51}, {14, 19}, {31, 18}})
        .shade(field, 1.5f);
    brush.inside([&] {
        brush.circle({50, 46}, 40).fillOut(field.light, field.light, 0.8f, 0);
        brush.within({26, 22, 48, 48}, [&] { charges[number % charges.size()](brush); });
    });
}
