#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Crests.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Places.h"
#include "sandbox/painter/Scenery.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

namespace {

void crestOfName(Brush& brush, const Subject& subject) {
    brush.within(brush.all(), [&] { crest(brush, static_cast<size_t>(subject.number)); });
}

/// Where the members meet, beside a dark field for what is told of them.
void hall(Brush& brush, const Subject&) {
    scenery::vista(brush, [&] { place::council(brush); });
}

}  // namespace

Rows alliance() {
    return {
        {"alliance/crest_*", crestOfName, 240, 240},
        {"vista/alliance_hall", hall, 724, 300},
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
