/*
 * Shows the marches of other lords on the shown land as riders, some with name plates.
 * listOtherMarches turns the model's march records into SeenMarch values, and eventReloadMarchInfo
 * rebuilds all the figures from them, at the start and after each of two events. Each figure
 * carries its record as user data, which is how tellWhoIsAt and findAttacker get from a figure
 * back to its march. makeWay and seatNames depend on the plate's tag to tell named riders from
 * nameless ones.
 */
#include "map/OtherMarches.h"

#include <algorithm>
#include <functional>
#include <iterator>
#include <string_view>

#include "base/BMClock.h"
#include "base/Search.h"
#include "engine/render/Sprite.h"
#include "model/DataModel.h"
#include "model/world/MarchHelper.h"
#include "net/Notices.h"
#include "session/results/NextAttack.h"
#include "uikit/GameTerms.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/maps/MapPlaces.h"
#include "uikit/maps/OwnMarches.h"
#include "uikit/maps/RidingGround.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/maps/SignRoom.h"
#include "uikit/widgets/NamePlate.h"

namespace {

/// The player's own are a little larger.
constexpr float kFigureScale = 0.92f;
constexpr float kNameSize = 17;
constexpr int kName = 1;
constexpr float kClockSeconds = 0.1f;
constexpr Color kFoesCoat{255, 120, 104};

/// Each lord has a horse and a harness of his own.
Color getCoat(std::string_view lord) {
    constexpr Color kCoats[] = {{255, 206, 160}, {214, 222, 244}, {255, 236, 196}, {230, 184, 152}};
    // The same name gives the same coat on every reload while the game runs. A hash of 6 leaves 2
    // when divided by 4, which is the third coat.
    return kCoats[std::hash<std::string_view>()(lord) % std::size(kCoats)];
}

// The land is compared as well as the cell, since a cell's coordinates alone don't say which land
// they belong to.
bool isForPlayer(const MarchInfo& march) {
    return march.getLandId() == getLandIdOfMyCity() &&
           MarchHelper::getLastPoint(march.getActionPath()) == getCell(getNodeIdOfMyCity());
}

/// Whoever comes to the player's city, and isn't his friend, is his foe.
FlagType findSide(const MarchInfo& march) {
    const FlagType side = getSide(march.getRoleId(), march.getAllianceId());
    // Only Yellow is turned to Red here; any other side stays as getSide gave it, even when the
    // march ends at the player's city.
    return side == FlagType::Yellow && isForPlayer(march) ? FlagType::Red : side;
}

// A Red march that goes elsewhere is hostile but no attack, so it gets neither clock nor foe's
// coat.
bool isAttack(const SeenMarch& march) {
    return march.side == FlagType::Red && isForPlayer(*march.record);
}

/// With the time that he still has to ride.
void countDown(NamePlate& name, const std::string& lord, int64_t arrival) {
    // The lord's name and the arrival are copied, because the scheduled call runs long after
    // countDown has returned.
    const auto tell = [&name, lord, arrival] {
        // 5400 ms before arrival this shows 5 seconds; once the arrival is past, the clock stays
        // at zero instead of going negative.
        name.setText(lord + " " + formatTimeLeft(std::max<int64_t>(arrival - getMillisServer(), 0) / 1000));
    };
    // Called once by hand, so that the time is there before the first tick.
    tell();
    name.schedule({&name, "time", tell}, {.every = kClockSeconds});
}

}  // namespace

std::vector<SeenMarch> listOtherMarches() {
    std::vector<SeenMarch> marches;
    for (const Ref<MarchInfo>& march : DataModel::sharedInstance()->getMarchInfoArray()) {
        if (march->getLandId() != ShownLand::sm_eLandType) continue;
        const std::vector<Point> path = MarchHelper::getVecPath(march->getActionPath());
        marches.push_back({{.path = path,
                            .speed = march->getActionSpeed(),
                            .millisBegin = march->getMillisBegin(),
                            .bends = findRide(path, march->getLandId())},
                           findSide(*march),
                           march});
    }
    return marches;
}

bool OtherMarches::init() {
    // The figures are made once here, since the events only announce later changes.
    eventReloadMarchInfo();
    observe(this, "event_reload_march_info", &OtherMarches::eventReloadMarchInfo);
    observe(this, "event_refresh_wonder_names", &OtherMarches::eventReloadMarchInfo);
    return Node::init();
}

void OtherMarches::makeWay(const OwnMarches& own) const {
    for (const Ref<Node>& figure : getChildren()) {
        // Children are added only in eventReloadMarchInfo, as sprites. The cast to a reference
        // would throw on a child of another kind.
        const auto& rider = dynamic_cast<const Sprite&>(*figure);
        // Riders with a plate are left as they are; only nameless ones are hidden, and they are
        // shown again once the player's men are no longer in the way.
        if (rider.getChildByTag(kName) == nullptr)
            figure->setVisible(!own.isSeenIn(rider.getWorldTransform().apply(getSeenPart(rider))));
    }
}

void OtherMarches::seatNames(SignRoom& room) const {
    for (const Ref<Node>& figure : getChildren()) {
        if (Node* name = figure->getChildByTag(kName)) room.seat(*name);
    }
}

bool OtherMarches::tellWhoIsAt(Point place) const {
    for (const SeenMarch& march : listOtherMarches()) {
        // The list is made afresh, so a record may have no figure yet; such a march is passed
        // over.
        const Node* figure =
            findFirst(getChildren(), [&](const Node& one) { return one.getUserData() == march.record; });
        if (figure == nullptr) continue;
        const auto& rider = dynamic_cast<const Sprite&>(*figure);
        const Node* name = rider.getChildByTag(kName);
        const bool isNamedThere = name != nullptr && name->isVisible() && name->containsWorldPoint(place);
        if (!isNamedThere && !rider.getWorldTransform().apply(getSeenPart(rider)).contains(place)) continue;
        // The comma runs showNextAttack first and then returns true. If no attack is known to be
        // coming, the march is told of like any other.
        if (isAttack(march) && isAttackComing()) return showNextAttack(), true;
        tellOfMarch(march.record->getRoleName(), march.record->getDestNodeName(), march.way);
        return true;
    }
    return false;
}

// The side is worked out again from the record, because the figure doesn't keep it.
const Node* OtherMarches::findAttacker() const {
    return findFirst(getChildren(), [](const Node& figure) {
        const auto* march = dynamic_cast<const MarchInfo*>(figure.getUserData());
        return march != nullptr && isForPlayer(*march) && findSide(*march) == FlagType::Red;
    });
}

void OtherMarches::eventReloadMarchInfo() {
    // All old figures go, so a pointer got from findAttacker mustn't be kept across a reload.
    removeAll();
    for (const SeenMarch& march : listOtherMarches()) {
        Sprite* figure = add(createMarch(march.way, getColorByFlagType(march.side)), {.scale = kFigureScale});
        if (figure == nullptr) continue;
        figure->setUserData(march.record);
        const std::string& lord = march.record->getRoleName();
        // Without a name the rider keeps the colour of his side and gets no plate, so makeWay may
        // hide him.
        if (lord.empty()) continue;
        figure->setColor(isAttack(march) ? kFoesCoat : getCoat(lord));
        // Who has nothing to do with the player is named when he is asked.
        if (march.side == FlagType::Yellow) continue;
        const TextStyle style{.size = kNameSize, .color = getNameColor(march.side)};
        // The plate inherits the rider's scale of 0.92; its own of 1 / 0.92, about 1.09, cancels
        // that and keeps the letters at their set size.
        auto* name = figure->add(NamePlate::create(lord, style),
                                 {.at = figure->at(0.5f, -0.07f), .tag = kName, .scale = 1 / kFigureScale});
        if (!isAttack(march)) continue;
        name->setGround(getNamePlate(FlagType::Red));
        countDown(*name, lord, getArrival(march.way));
    }
}
