#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

Rows training() {
    return {
        {"wg_grid5_?t", word, 260, 52, &kGold, nullptr, "TRAINING"},
        {"wg_grid5_*", card, 700, 150, &kNavy, emblem::swords},
        {"chuansongmen*", burst, 190, 260, &kAmethyst},
    };
}

}  // namespace table
