#include "map/OtherMarches.h"

#include <functional>
#include <iterator>
#include <string_view>

#include "engine/render/Sprite.h"
#include "model/DataModel.h"
#include "model/world/MarchHelper.h"
#include "model/world/MarchInfo.h"
#include "net/Notices.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/maps/Sides.h"
#include "uikit/maps/SignRoom.h"
#include "uikit/widgets/NamePlate.h"

namespace {

/// The player's own are a little larger.
constexpr float kFigureScale = 0.92f;
constexpr float kNameSize = 17;
constexpr int kName = 1;

/// Each lord has a horse and a harness of his own.
Color getCoat(std::string_view lord) {
    constexpr Color kCoats[] = {{255, 206, 160}, {214, 222, 244}, {255, 236, 196}, {230, 184, 152}};
    return kCoats[std::hash<std::string_view>()(lord) % std::size(kCoats)];
}

}  // namespace

std::vector<SeenMarch> listOtherMarches() {
    std::vector<SeenMarch> marches;
    for (const Ref<MarchInfo>& march : DataModel::sharedInstance()->getMarchInfoArray()) {
        if (march->getLandId() != ShownLand::sm_eLandType) continue;
        const FlagType side = getSide(march->getRoleId(), march->getAllianceId());
        marches.push_back({{.path = MarchHelper::getVecPath(march->getActionPath()),
                            .speed = march->getActionSpeed(),
                            .millisBegin = march->getMillisBegin(),
                            .avoidsPlaces = true},
                           getColorByFlagType(side),
                           march->getRoleName(),
                           getNameColor(side)});
    }
    return marches;
}

bool OtherMarches::init() {
    eventReloadMarchInfo();
    observe(this, "event_reload_march_info", &OtherMarches::eventReloadMarchInfo);
    observe(this, "event_refresh_wonder_names", &OtherMarches::eventReloadMarchInfo);
    return Node::init();
}

void OtherMarches::seatNames(SignRoom& room) const {
    for (const Ref<Node>& figure : getChildren()) {
        if (Node* name = figure->getChildByTag(kName)) room.seat(*name);
    }
}

void OtherMarches::eventReloadMarchInfo() {
    removeAll();
    for (const SeenMarch& march : listOtherMarches()) {
        Sprite* figure = add(createMarch(march.way, march.color), {.scale = kFigureScale});
        if (figure == nullptr || march.lord.empty()) continue;
        figure->setColor(getCoat(march.lord));
        const TextStyle style{.size = kNameSize, .color = march.nameColor};
        figure->add(NamePlate::create(march.lord, style),
                    {.at = figure->at(0.5f, -0.07f), .tag = kName, .scale = 1 / kFigureScale});
    }
}
