#include "map/OtherMarches.h"

#include "engine/render/Sprite.h"
#include "model/DataModel.h"
#include "model/world/MarchHelper.h"
#include "model/world/MarchInfo.h"
#include "net/Notices.h"
#include "uikit/maps/Marches.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/maps/Sides.h"

namespace {

/// They stand behind the player's own, and are smaller than any mountain.
constexpr float kFigureScale = 0.7f;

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
        const MarchWay way{.path = MarchHelper::getVecPath(march->getActionPath()),
                           .speed = march->getActionSpeed(),
                           .millisBegin = march->getMillisBegin(),
                           .avoidsPlaces = true};
        const Color color = getColorByFlagType(getSide(march->getRoleId(), march->getAllianceId()));
        if (const Ref<Sprite> figure = createMarch(way, color)) add(figure, {.scale = kFigureScale});
    }
}
