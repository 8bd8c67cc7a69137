#include "map/OtherMarches.h"

#include "engine/render/Sprite.h"
#include "model/DataModel.h"
#include "model/role/RoleHelper.h"
#include "model/world/MarchHelper.h"
#include "model/world/MarchInfo.h"
#include "net/Notices.h"
#include "uikit/maps/Marches.h"
#include "uikit/maps/ShownLand.h"

namespace {

Color getFlagColor(const MarchInfo& march) {
    if (RoleHelper::isAlly(march.getAllianceId())) return kGreen;
    return RoleHelper::isEnemy(march.getRoleId()) ? kRed : kYellow;
}

}  // namespace

bool OtherMarches::init() {
    eventReloadMarchInfo();
    observe(this, "event_reload_march_info", &OtherMarches::eventReloadMarchInfo);
    observe(this, "event_refresh_wonder_names", &OtherMarches::eventReloadMarchInfo);
    return Node::init();
}

void OtherMarches::eventReloadMarchInfo() {
    removeAll();
    for (const Ref<MarchInfo>& march : DataModel::sharedInstance()->getMarchInfoArray()) {
        if (march->getLandId() != ShownLand::sm_eLandType) continue;
        const MarchWay way{MarchHelper::getVecPath(march->getActionPath()), march->getActionSpeed(),
                           march->getMillisBegin()};
        if (const Ref<Sprite> figure = createMarch(way, getFlagColor(*march))) add(figure);
    }
}
