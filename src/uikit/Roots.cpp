#include "uikit/Roots.h"

#include "base/BMLog.h"
#include "base/NodeId.h"
#include "engine/controls/MenuItem.h"
#include "model/DataModel.h"
#include "model/troops/Troop.h"
#include "model/world/MarchHelper.h"
#include "model/world/Marching.h"
#include "net/Notices.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/NodeVisibility.h"
#include "uikit/Screens.h"
#include "uikit/maps/ShownLand.h"

namespace {

bool switchRoot(std::string_view name) {
    if (!showRoot(name)) return false;
    AudioMgr::sharedInstance().stopPlayingBgMusic(false);
    LOG_DEBUG("Replace scene to [%s]!", name);
    return true;
}

/// The button hears no second tap while the scene changes.
bool switchFrom(MenuItem* button, std::string_view name) {
    ShownLand::sm_eLandType = getLandIdOfMyCity();
    const bool isOpen = switchRoot(name);
    button->setEnabled(!isOpen);
    return isOpen;
}

}  // namespace

bool showInnerCity() {
    return switchRoot("InnerCityLayer");
}

bool showLand(int land) {
    if (getTagOfRootLayer() != iTAG_LAYER_BATTLE_MAP && !switchRoot("BattleMapLayer")) return false;
    if (ShownLand::sm_eLandType != land) {
        ShownLand::sm_eLandType = land;
        post("event_refresh_wonder_names");
    }
    return true;
}

bool showNode(int64_t nodeId) {
    const int land = resolve(nodeId).land;
    // Places come from what other players write, too.
    if (land < 1 || land > 7 || !showLand(land)) return false;
    post("event_locate_coord", nodeId);
    return true;
}

bool showOuterCity() {
    return getTagOfRootLayer() == iTAG_LAYER_OUTER_CITY || switchRoot("OuterCityLayer");
}

bool showTroop(const Ref<Troop>& troop) {
    const Ref<Marching> march(MarchHelper::getMarchingByTroopId(troop->getId()));
    if (march != nullptr && march->getLandId() >= 5 && march->getLandId() <= 7) {
        if (!showOuterCity()) return false;
        if (!march->getIsBattling()) post("event_show_route_ex", troop->getId());
        return true;
    }
    const bool isOnRegionMap = march == nullptr || (march->getLandId() >= 1 && march->getLandId() <= 3);
    if (!isOnRegionMap || !showLand(getLandId(troop->getNodeId()))) return false;
    post("event_lcoate_troop", troop.get());
    return true;
}

void switchToNextRegion(MenuItem* button) {
    // Its answer decides what the player sees first.
    if (!RegionSwitch::sm_bIsReady) return;
    switch (getTagOfRootLayer()) {
        case iTAG_LAYER_INNER_CITY:
            switchFrom(button, "OuterCityLayer");
            break;
        case iTAG_LAYER_OUTER_CITY:
            switchToRegionMap(button);
            break;
        case iTAG_LAYER_BATTLE_MAP:
            switchFrom(button, "InnerCityLayer");
            break;
        default:
            LOG_DEBUG("unexpect branch,important to examination");
    }
}

void switchToWorldMap(MenuItem* button) {
    switchFrom(button, "WorldMapLayer");
}

void switchToRegionMap(MenuItem* button) {
    if (switchFrom(button, "BattleMapLayer")) post("event_locate_city_major");
}

void uncoverRoot(Node* inside) {
    const Node* root = stage().getRootLayer();
    for (Node* node = inside; node != nullptr && node != root;) {
        Node* around = node->getParent();
        if (dynamic_cast<Layer*>(node) != nullptr) closeScreen(node, ExitDirection::None);
        node = around;
    }
}

Rect getFreeArea() {
    const Size window = BMLayout::size();
    return {0.02f * window.width, 0.18f * window.height, 0.88f * window.width, 0.6f * window.height};
}

void addRootParts(Layer* root) {
    for (const char* bar : {"CityMenuLayer", "BottomBarLayer"}) {
        // The map of the whole world has only the lower one.
        if (root->getTag() == iTAG_LAYER_WORLD_MAP && bar == std::string_view("CityMenuLayer")) continue;
        if (const Ref<Layer> made = makeScreen(bar)) root->add(made, {.z = iZ_BARS});
    }
    Node* popup = addPopupLayer(root);
    if (const Ref<Layer> banner = makeScreen("PageBannerLayer")) popup->add(banner);
    if (const Ref<Layer> guide = makeScreen("NoviceMissionMainLayer"))
        root->add(guide, {.z = iZ_GUIDE_LAYER, .tag = iTAG_GUIDE_LAYER});
}
