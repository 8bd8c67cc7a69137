#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

namespace {

/// Each number has a field and a charge of its own.
void crest(Brush& brush, const Subject& subject) {
    constexpr std::array<const Ink*, 5> fields{&kSapphire, &kRuby, &kEmerald, &kAmethyst, &kTurquoise};
    constexpr std::array<void (*)(Brush&), 7> charges{emblem::tower, emblem::star,   emblem::horse, emblem::swords,
                                                      emblem::crown, emblem::dragon, emblem::hammer};
    const auto number = static_cast<size_t>(subject.number);
    const Ink& field = *fields[number % fields.size()];
    brush.within(brush.all(), [&] {
        brush.curve({{50, 3}, {72, 10}, {94, 10}, {92, 52}, {72, 83}, {50, 98}, {28, 83}, {8, 52}, {6, 10}, {28, 10}})
            .shade(kGold, 2);
        brush
            .curve({{50, 12}, {69, 18}, {86, 19}, {84, 51}, {67, 76}, {50, 88}, {33, 76}, {16, 51}, {14, 19}, {31, 18}})
            .shade(field, 1.5f);
        brush.inside([&] {
            brush.circle({50, 46}, 40).fillOut(field.light, field.light, 0.8f, 0);
            brush.within({26, 22, 48, 48}, [&] { charges[number % charges.size()](brush); });
        });
    });
}

}  // namespace

Rows alliance() {
    return {
        {"alliance/crest_*", crest, 240, 240},
        {"didis01", panel, 90, 70, &kVelvet},
        {"woshou", icon, 90, 90, nullptr, emblem::handshake},
        {"wangguan", icon, 110, 92, nullptr, emblem::crown},
        {"wangguan_mengzhu", icon, 110, 92, nullptr, emblem::silverCrown},
        {"zhuhou_x*", badge, 110, 110, &kSapphire, emblem::crown},
        {"zhuhou_p*", badge, 110, 110, &kEmerald, emblem::crown},
        {"zhuhou_h*", badge, 110, 110, &kAmber, emblem::crown},
    };
}

}  // namespace table
