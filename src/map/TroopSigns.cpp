/*
 * Puts signs on the shown land for battles and for the player's standing troops. Each of the
 * observed events leads to refresh, which clears everything and rebuilds it from the shared data
 * model. Battles come first, on whatever land is shown; troop icons follow only on the land of the
 * player's city. The helpers reduce marches, attacks and garrisons to node ids, so that sets can
 * drop doubles and keep icons off places where there is fighting.
 */
#include "map/TroopSigns.h"

#include <set>

#include "base/NodeId.h"
#include "base/Search.h"
#include "engine/render/Sprite.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/troops/Troop.h"
#include "model/world/ActionStart.h"
#include "model/world/MarchHelper.h"
#include "model/world/Marching.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/BMLayout.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/maps/MapPlaces.h"
#include "uikit/maps/Marches.h"
#include "uikit/maps/OwnMarches.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/widgets/TouchSprite.h"

namespace {

// Puts the cell in the shown land whatever land it came from, so callers must have made sure that
// it belongs there.
int getNode(Point cell) {
    return combine(ShownLand::sm_eLandType, static_cast<int>(cell.x), static_cast<int>(cell.y));
}

Point getPlace(int nodeId) {
    return getPosiFromCoord(getCell(nodeId), BMLayout::factor().value);
}

/// Where the player's troops attack somebody.
std::set<int> getOwnBattles() {
    std::set<int> nodes;
    for (const Ref<Marching>& march : DataModel::sharedInstance()->getMarchingArray()) {
        // Without the check of the land, a battle elsewhere would appear at the same cell of this
        // one.
        if (march->getIsBattling() && march->getLandId() == ShownLand::sm_eLandType)
            nodes.insert(getNode(MarchHelper::getLastPoint(march->getActionPath())));
    }
    return nodes;
}

/// Where he is attacked.
std::set<int> getAttackedNodes() {
    std::set<int> nodes;
    for (const Ref<ActionStart>& action : DataModel::sharedInstance()->getActionStartArray()) {
        // The end is used as a node id as it stands, and it may lie in any land; addBattles sorts
        // out the others.
        if (action->getIsBattling()) nodes.insert(action->getEnd());
    }
    return nodes;
}

// The count is looked at before the hero, so a place with several troops gets the same icon with
// or without one.
const char* getIcon(const Coord& troops) {
    if (troops.getCount() > 0) return "zhufangduoren.png";
    return troops.hasHero() ? "zhufangyouyingxiong.png" : "zhufangzhiyoubing.png";
}

/// The places of the player's troops that neither march nor fight, each once.
std::vector<Ref<Coord>> getGarrisons() {
    std::vector<Ref<Coord>> garrisons;
    for (const Ref<City>& city : DataModel::sharedInstance()->getCityArray()) {
        for (const Ref<Troop>& troop : city->getTroopArray()) {
            // Relies on the order of TroopStatus: whatever comes after StandingInside counts as
            // away or busy. A status added to the enum must go on the right side of it.
            const bool stands = troop->getStatus() <= TroopStatus::StandingInside;
            if (troop->getType() != TroopType::Formed || !stands) continue;
            const Ref<Coord> place = Coord::parseFromTroop(*troop);
            // A further troop at a known place only raises the count there, so one icon stands for
            // them all.
            if (Coord* known = findFirst(garrisons, [&place](const Coord& one) { return one.equals(*place); })) {
                known->setCount(known->getCount() + 1);
            } else {
                garrisons.push_back(place);
            }
        }
    }
    return garrisons;
}

}  // namespace

bool TroopSigns::init() {
    // Run once by hand, since the events only tell of later changes.
    refresh();
    observe(this, "event_refresh_battle_map_icons", &TroopSigns::refresh);
    observe(this, "event_refresh_battle_info", &TroopSigns::refresh);
    observe(this, "event_refresh_marching_troop", &TroopSigns::refresh);
    observe(this, "event_refresh_move_my_city", &TroopSigns::refresh);
    observe(this, "event_refresh_wonder_names", &TroopSigns::refresh);
    observe(this, "event_refresh_by_force", &TroopSigns::refresh);
    return Node::init();
}

void TroopSigns::makeWay(const OwnMarches& own) const {
    for (const Ref<Node>& one : getChildren()) {
        // Only the troop icons need to be touch sprites; children of any other kind keep their
        // visibility.
        if (const auto* sign = dynamic_cast<const TouchSprite*>(one.get()))
            one->setVisible(!own.isSeenIn(sign->getWorldTransform().apply(getSeenPart(*sign))));
    }
}

void TroopSigns::refresh() {
    removeAll();
    addBattles();
    // getNode places garrisons in the shown land, so on any other land the icons would stand at
    // the wrong nodes.
    if (ShownLand::sm_eLandType == getLandIdOfMyCity()) eventRefreshTroopIcons();
}

void TroopSigns::addBattles() {
    std::set<int> nodes = getAttackedNodes();
    // The set keeps a node once, even when it is both attacked and listed among the battles.
    for (const auto& [nodeId, battle] : DataModel::sharedInstance()->getMapBattleInfo()) nodes.insert(nodeId);
    // Those of the player's own marches are shown with them.
    for (const int nodeId : getOwnBattles()) nodes.erase(nodeId);
    for (const int nodeId : nodes) {
        if (getLandId(nodeId) == ShownLand::sm_eLandType) add(createBattle(), {.at = getPlace(nodeId)});
    }
}

void TroopSigns::eventRefreshTroopIcons() {
    std::set<int> battles = getAttackedNodes();
    // Here the player's own battles are added, not taken out: a garrison gets no icon wherever
    // there is a fight, whoever draws it.
    battles.merge(getOwnBattles());
    for (const Ref<Coord>& garrison : getGarrisons()) {
        const int nodeId = getNode(garrison->getCoord());
        if (battles.contains(nodeId)) continue;
        // A tap on it means the place.
        add(TouchSprite::create(getIcon(*garrison)), {.at = getPlace(nodeId), .tag = nodeId, .anchor = {2.4f, 0.2f}});
    }
}
