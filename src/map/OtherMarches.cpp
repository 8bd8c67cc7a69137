#include "map/OtherMarches.h"

#include "engine/render/Sprite.h"
#include "model/EntityHelper.h"
#include "net/Notices.h"
#include "uikit/maps/Marches.h"

namespace {

Color getFlagColor(const MarchInfo& march) {
    if (EntityHelper::isAlly(march.getAllianceId())) return kGreen;
    return EntityHelper::isEnemy(march.getRoleId()) ? kRed : kYellow;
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
        if (march->getLandId() != DataModel::sm_eLandType) continue;
        const MarchWay way{EntityHelper::getVecPath(march->getActionPath()), march->getActionSpeed(),
                           march->getMillisBegin()};
        if (const Ref<Sprite> figure = createMarch(way, getFlagColor(*march))) add(figure);
    }
}
