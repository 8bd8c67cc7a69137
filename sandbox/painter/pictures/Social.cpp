#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

Rows social() {
    return {
        {"youjiandi", plainWindow, 720, 860},
        {"rep_text_bg", plate, 380, 62, &kRuby},
        {"liaotianshurudi", panel, 768, 84, &kVelvet},
        {"liaotianfasongn", button, 104, 56, &kEmerald, emblem::feather},
        {"icon_youjianweidu", icon, 54, 54, nullptr, emblem::letter},
        {"icon_youjianyidu", icon, 54, 54, nullptr, emblem::openLetter},
        {"icon_paiming0?", rankMedal, 62, 62},
    };
}

}  // namespace table
