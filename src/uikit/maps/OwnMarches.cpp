/*
 * Draws the player's marches from the model's marching array: riders with clocks, fights, the ways
 * still ahead and one chosen route. Events make it throw away its children and build them anew; on
 * a map seen from nearby it also looks each second whether the rides have changed, and if not, it
 * redraws the ways alone. The options give the positions and decide which marches are shown, and a
 * positive shortest length switches to the view from above. Making room for signs works on the
 * finished children, with clocks found by their tag and riders by the class of their node.
 */
#include "uikit/maps/OwnMarches.h"

#include <algorithm>
#include <optional>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "model/DataModel.h"
#include "model/troops/TroopHelper.h"
#include "model/world/MarchHelper.h"
#include "model/world/Marching.h"
#include "model/world/WildLand.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/TextLook.h"
#include "uikit/WindowArea.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/maps/Footmen.h"
#include "uikit/maps/LeaderPlate.h"
#include "uikit/maps/Marches.h"
#include "uikit/maps/Sides.h"
#include "uikit/maps/SignRoom.h"
#include "uikit/maps/TroopSprite.h"

namespace {

// What lies above what.
constexpr int kGoals = 0;
constexpr int kRoute = 1;
constexpr int kFootmen = 2;
constexpr int kFigures = 3;

constexpr uint8_t kFaint = 210;
constexpr float kBelowGoal = 30;
constexpr float kGoalSeconds = 1;
constexpr float kTimeSize = 20;
// Ten looks a second, so that a new second shows at most about a tenth late.
constexpr float kClockSeconds = 0.1f;
constexpr float kBelowFight = 58;
constexpr float kLargeFight = 1.7f;
/// Of the figure's height: the time stands below its feet.
constexpr float kTimeY = -0.07f;

// Tags: the first lets addFight find a fight that already stands at a place, the second lets
// takeRoom and isSeenIn find the clock that hangs on a node.
constexpr int kFight = 1;
constexpr int kClock = 2;

/// Of a soldier's width: the tip of a flag doesn't matter.
constexpr float kFlagTip = 0.2f;
/// Of his height; they may touch a name.
constexpr float kFeet = 0.2f;

/// Where a rider or a fight is seen in the window; the others have no picture of their own.
std::optional<Rect> findSeen(const Node& one) {
    const auto* figure = dynamic_cast<const Sprite*>(&one);
    if (figure == nullptr || figure->getFrame() == nullptr) return std::nullopt;
    // A box 100 wide loses 20 at each side and 10 at the top, which leaves the middle 60. Signs
    // may come that much closer before they count as overlapping.
    const Rect area = figure->getWorldTransform().apply(getSeenPart(*figure));
    const float edge = kFlagTip * area.width;
    return Rect{area.x + edge, area.y, area.width - 2 * edge, area.height - edge / 2};
}

}  // namespace

bool OwnMarches::init(const OwnMarchesOptions& options) {
    m_oOptions = options;
    reload();
    // Their ways grow shorter. From above they would lie on names.
    if (!isFromAbove()) schedule({this, &OwnMarches::follow}, {.every = kGoalSeconds});
    observe(this, "event_refresh_marching_troop", &OwnMarches::reload);
    observe(this, "event_refresh_wonder_names", &OwnMarches::reload);
    observe(this, "event_refresh_by_force", &OwnMarches::reload);
    observe(this, "event_show_route", &OwnMarches::showRoute);
    // The player goes nearer first.
    if (!isFromAbove()) observe(this, "event_show_route_ex", &OwnMarches::tellRoute);
    return Node::init();
}

MarchWay OwnMarches::getWay(const Marching& march) const {
    MarchWay way{MarchHelper::getVecPath(march.getActionPath()), march.getActionSpeed(), march.getMillisBegin(),
                 m_oOptions.toPosition};
    // Without findRide the bends stay as they were made, so listRides then differs from the last
    // one only when the number of shown marches changes.
    if (m_oOptions.findRide) way.bends = m_oOptions.findRide(way.path, march.getLandId());
    return way;
}

std::vector<std::vector<Point>> OwnMarches::listRides() const {
    std::vector<std::vector<Point>> rides;
    for (const Ref<Marching>& march : DataModel::sharedInstance()->getMarchingArray()) {
        if (isShown(*march)) rides.push_back(getWay(*march).bends);
    }
    return rides;
}

void OwnMarches::follow() {
    // m_vecRides was taken at the end of the last reload. Another number of rides or another bend
    // in one of them means that riders and columns no longer fit, so all is built again; otherwise
    // new ways are enough.
    listRides() != m_vecRides ? reload() : showGoals();
}

bool OwnMarches::isShown(const Marching& march) const {
    if (!m_oOptions.isOnMap(march.getLandId())) return false;
    const auto place = [this](Point coord) { return m_oOptions.toPosition(coord, BMLayout::factor().value); };
    // Measured straight from the first point to the last as they lie on this map, not along the
    // path. With a shortest length of 0 every march on the map passes.
    const Point way = place(MarchHelper::getLastPoint(march.getActionPath())) -
                      place(MarchHelper::getFirstPoint(march.getActionPath()));
    return way.length() >= BMLayout::toUnits(m_oOptions.shortest);
}

void OwnMarches::showGoals() {
    if (Node* before = m_pGoals.get()) before->removeFromParent();
    Node* goals = add(Node::create(), {.z = kGoals});
    m_pGoals = goals;
    for (const Ref<Marching>& march : DataModel::sharedInstance()->getMarchingArray()) {
        // Who fights has no way left to go. A march without its troop is passed over and not
        // removed as in reload, because this loop walks the model's own array.
        if (march->getIsBattling() || !isShown(*march)) continue;
        if (TroopHelper::getTroopById(march->getTroopId()) == nullptr) continue;
        addRouteSegments(*goals, getWay(*march));
    }
    // The colour is set afterwards on whatever segments the marches have added, so that all the
    // ways look alike.
    for (const Ref<Node>& segment : goals->getChildren()) {
        segment->setColor(getColorOfOwnHouse());
        segment->setOpacity(kFaint);
    }
}

Node* OwnMarches::addTime(Node& figure, int64_t end) {
    const TextStyle style{.font = "Name", .size = kTimeSize, .color = kOnBoard.value};
    // Never below zero, and cut to whole seconds: 2500 milliseconds left count as 2 seconds.
    const auto left = [end] { return formatTimeLeft(std::max<int64_t>(end - getMillisServer(), 0) / 1000); };
    const Ref<Label> time = Label::create(left(), style);
    // In time with the clock beside the map.
    time->schedule({time.get(), "left", [left, label = time.get()] { label->setText(left()); }},
                   {.every = kClockSeconds});
    const Ref<Node> sign = Node::create();
    // Measured once by the first text, with some margin; later texts don't change the size of the
    // plate.
    sign->setContentSize({1.3f * time->getWidth(), 1.1f * time->getHeight()});
    if (Sprite* plate = sign->add(Sprite::create("SpecialUI/mingzidi.png"), {.at = sign->at(0.5f, 0.5f)}))
        plate->setScale(sign->getWidth() / plate->getWidth(), sign->getHeight() / plate->getHeight());
    sign->add(time, {.at = sign->at(0.5f, 0.5f), .anchor = {0.5f, 0.5f}});
    // Riders and the nodes at their goals are scaled by the figure option. The inverse scale
    // brings the clock on them back to its own size, at 0.95 as at any other value.
    return figure.add(
        sign, {.at = figure.at(0.5f, kTimeY), .tag = kClock, .anchor = {0.5f, 0.5f}, .scale = 1 / m_oOptions.figure});
}

void OwnMarches::addTimeAtGoal(TroopSprite& figure, const Marching& march) {
    const Point goal =
        m_oOptions.toPosition(MarchHelper::getLastPoint(march.getActionPath()), BMLayout::factor().value);
    Node* foot = add(Node::create(),
                     {.at = goal - Point{0, BMLayout::toUnits(kBelowGoal)}, .z = kFigures, .scale = m_oOptions.figure});
    // This clock stands at the goal, away from the rider it belongs to, so it is handed to him as
    // something that is touched for him too.
    figure.addTouchedToo(*addTime(*foot, MarchHelper::getMoment(march)));
}

void OwnMarches::reload() {
    // The chosen route is a child as well, so it goes with the rest and comes back only with
    // another showRoute.
    removeAll();
    DataModel& model = *DataModel::sharedInstance();
    // The loop walks a copy, because marches whose troop is gone are removed from the model on the
    // way.
    for (const Ref<Marching>& march : std::vector(model.getMarchingArray())) {
        const Ref<Troop> troop(TroopHelper::getTroopById(march->getTroopId()));
        if (troop == nullptr) {
            LOG_WARN("the Marching troop is not exist");
            model.remove(march.get());
        } else if (!isShown(*march)) {
            continue;
        } else if (march->getIsBattling()) {
            addFight(*troop, MarchHelper::getLastPoint(march->getActionPath()), march->getMillisEnd());
        } else if (const auto figure = TroopSprite::create(troop, getWay(*march), {this, &OwnMarches::callArrived})) {
            add(figure, {.z = kFigures, .scale = m_oOptions.figure});
            if (!isFromAbove()) add(createColumn(*troop, getWay(*march)), {.z = kFootmen});
            if (!isFromAbove())
                figure->addTouchedToo(*addTime(*figure, MarchHelper::getMoment(*march)));
            else if (!march->getIsGoingHome())
                addTimeAtGoal(*figure, *march);
        }
    }
    // Taken last, as what follow compares with. The ways are drawn after it, since removeAll took
    // the old ones too.
    m_vecRides = listRides();
    if (!isFromAbove()) showGoals();
}

void OwnMarches::addFight(const Troop& troop, Point coord, int64_t end) {
    const Point place = m_oOptions.toPosition(coord, BMLayout::factor().value);
    const auto& others = getChildren();
    // Several marches may fight in one cell, but the first in the array gives the picture, the
    // besiegers and the clock; later ones leave here. Positions can be compared exactly, because
    // the same coordinate is put through the same toPosition.
    const bool isShown = std::any_of(others.begin(), others.end(), [=](const Ref<Node>& other) {
        return other->getTag() == kFight && other->getPosition() == place;
    });
    if (isShown || coord == m_oOptions.peaceful) return;
    if (const Ref<Sprite> fight = createBattle()) {
        // The picture's own scale is kept as a factor, so the enlargement comes on top of it.
        add(fight, {.at = place, .tag = kFight, .scale = kLargeFight * fight->getScaleX()});
        if (!isFromAbove()) add(createBesiegers(troop), {.at = place, .z = kFootmen});
        // Whoever has seen one clock run out doesn't watch another one for a moment.
        constexpr int64_t kLeastMillis = 10'000;
        if (end - getMillisServer() < kLeastMillis) return;
        addTime(*add(Node::create(), {.at = place - Point{0, BMLayout::toUnits(kBelowFight)}, .z = kFigures}), end);
    }
}

// Two rounds, and their order matters: first each clock is hidden if a visible rider other than
// its own covers it, or else gets its seat; then the riders and fights take their room. By then
// the clocks have been placed, and a rider on a map from above can give way to what stands there.
void OwnMarches::takeRoom(SignRoom& room) const {
    const auto& all = getChildren();
    for (const Ref<Node>& one : all) {
        Node* clock = one->getChildByTag(kClock);
        if (clock == nullptr) continue;
        const bool isCovered = std::ranges::any_of(all, [&](const Ref<Node>& other) {
            // A fight stands above its own clock.
            if (other == one || !other->isVisible() || dynamic_cast<const TroopSprite*>(other.get()) == nullptr)
                return false;
            const std::optional<Rect> rider = findSeen(*other);
            return rider && overlap(*rider, getAreaInWindow(*clock));
        });
        isCovered ? clock->setVisible(false) : void(room.seat(*clock));
    }
    for (const Ref<Node>& one : all) {
        const std::optional<Rect> rider = findSeen(*one);
        if (!rider) continue;
        // There he rides below the names.
        const float feet = kFeet * rider->height;
        // The lowest fifth is left out of the test: of a rider 100 high, the upper 80 have to be
        // free. The whole of him is taken below.
        if (isFromAbove())
            one->setVisible(room.isFree({rider->x, rider->y + feet, rider->width, rider->height - feet}));
        room.take(*rider);
    }
}

bool OwnMarches::isSeenIn(Rect area) const {
    // Either the picture or the clock is enough. A fight's clock hangs on a node without a
    // picture, and that node counts through its clock.
    return std::ranges::any_of(getChildren(), [area](const Ref<Node>& one) {
        const std::optional<Rect> rider = findSeen(*one);
        const Node* clock = one->getChildByTag(kClock);
        return (rider && overlap(*rider, area)) || (clock != nullptr && overlap(getAreaInWindow(*clock), area));
    });
}

void OwnMarches::callArrived() {
    hideRoute();
    m_oOptions.arrived();
}

void OwnMarches::showRoute(int64_t troopId) {
    const Marching* march = MarchHelper::getMarchingByTroopId(troopId);
    if (march == nullptr || !isShown(*march)) return;
    // One route at a time. An unknown march or one that isn't shown has returned above, so it
    // leaves the earlier route standing.
    hideRoute();
    if (const Ref<Node> route = createRoute(getWay(*march))) m_pRoute = add(route, {.z = kRoute});
}

void OwnMarches::tellRoute(int64_t troopId) {
    showRoute(troopId);
    // Nobody reads what is told before the map has come.
    if (!isRunning()) return scheduleOnce({this, [this, troopId] { tellRoute(troopId); }}, 0);
    // Looked up afresh on each try, since the march or the troop may have gone while this waited
    // for the map. The repeated showRoute does no harm, as it replaces its own route.
    const Marching* march = MarchHelper::getMarchingByTroopId(troopId);
    const Troop* troop = TroopHelper::getTroopById(troopId);
    if (m_pRoute && march != nullptr && troop != nullptr)
        tellOfMarch(getLeaderName(*troop), march->getDestNodeName(), getWay(*march));
}

void OwnMarches::hideRoute() {
    if (Node* route = m_pRoute.get()) route->removeFromParent();
}
