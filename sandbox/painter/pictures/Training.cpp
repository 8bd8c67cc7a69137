#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

Rows training() {
    constexpr float kEmblem = 0.86f;
    return {
        {"wg_grid5_0", card, 700, 150, &kNavy, emblem::shield, nullptr, kEmblem},
        {"wg_grid5_1", card, 700, 150, &kNavy, emblem::grainSack, nullptr, kEmblem},
        {"wg_grid5_2", card, 700, 150, &kNavy, emblem::redBanner, nullptr, kEmblem},
        {"wg_grid5_3", card, 700, 150, &kNavy, emblem::flame, nullptr, kEmblem},
        {"wg_grid5_4", card, 700, 150, &kNavy, emblem::tower, nullptr, kEmblem},
        {"chuansongmen*", burst, 190, 260, &kAmethyst},
    };
}

}  // namespace table
