#include "map/OtherMarches.h"

#include <functional>
#include <iterator>
#include <string_view>

#include "base/Search.h"
#include "engine/render/Sprite.h"
#include "model/DataModel.h"
#include "model/world/MarchHelper.h"
#include "net/Notices.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/maps/MapPlaces.h"
#include "uikit/maps/ShownLand.h"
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

bool isForPlayer(const MarchInfo& march) {
    return march.getLandId() == getLandIdOfMyCity() &&
           MarchHelper::getLastPoint(march.getActionPath()) == getCell(getNodeIdOfMyCity());
}

}  // namespace

std::vector<SeenMarch> listOtherMarches() {
    std::vector<SeenMarch> marches;
    for (const Ref<MarchInfo>& march : DataModel::sharedInstance()->getMarchInfoArray()) {
        if (march->getLandId() != ShownLand::sm_eLandType) continue;
        marches.push_back({{.path = MarchHelper::getVecPath(march->getActionPath()),
                            .speed = march->getActionSpeed(),
                            .millisBegin = march->getMillisBegin(),
                            .around = kAroundPlaces},
                           getSide(march->getRoleId(), march->getAllianceId()),
                           march});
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

bool OtherMarches::tellWhoIsAt(Point place) const {
    for (const SeenMarch& march : listOtherMarches()) {
        const Node* figure =
            findFirst(getChildren(), [&](const Node& one) { return one.getUserData() == march.record; });
        if (figure == nullptr) continue;
        const auto& rider = dynamic_cast<const Sprite&>(*figure);
        const Node* name = rider.getChildByTag(kName);
        const bool isNamedThere = name != nullptr && name->isVisible() && name->containsWorldPoint(place);
        if (!isNamedThere && !rider.getWorldTransform().apply(getSeenPart(rider)).contains(place)) continue;
        tellOfMarch(march.record->getRoleName(), march.record->getDestNodeName(), march.way);
        return true;
    }
    return false;
}

void OtherMarches::eventReloadMarchInfo() {
    removeAll();
    for (const SeenMarch& march : listOtherMarches()) {
        Sprite* figure = add(createMarch(march.way, getColorByFlagType(march.side)), {.scale = kFigureScale});
        if (figure == nullptr) continue;
        figure->setUserData(march.record);
        const std::string& lord = march.record->getRoleName();
        if (lord.empty()) continue;
        figure->setColor(getCoat(lord));
        // Who has nothing to do with the player is named when he is asked.
        if (march.side == FlagType::Yellow && !isForPlayer(*march.record)) continue;
        const TextStyle style{.size = kNameSize, .color = getNameColor(march.side)};
        figure->add(NamePlate::create(lord, style),
                    {.at = figure->at(0.5f, -0.07f), .tag = kName, .scale = 1 / kFigureScale});
    }
}
