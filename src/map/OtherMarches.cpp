#include "map/OtherMarches.h"

#include "engine/render/Sprite.h"
#include "model/DataModel.h"
#include "model/world/MarchHelper.h"
#include "model/world/MarchInfo.h"
#include "net/Notices.h"
#include "uikit/maps/Marches.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/maps/Sides.h"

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
        const Color color = getColorByFlagType(getSide(march->getRoleId(), march->getAllianceId()));
        if (const Ref<Sprite> figure = createMarch(way, color)) add(figure);
    }
}
