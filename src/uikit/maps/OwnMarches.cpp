#include "uikit/maps/OwnMarches.h"

#include <algorithm>

#include "base/BMLog.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "model/DataModel.h"
#include "model/troops/TroopHelper.h"
#include "model/world/MarchHelper.h"
#include "model/world/Marching.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/maps/Marches.h"
#include "uikit/maps/Sides.h"
#include "uikit/maps/TroopSprite.h"
#include "uikit/widgets/ReverseTimeLayer.h"

namespace {

// What lies above what.
constexpr int kGoals = 0;
constexpr int kRoute = 1;
constexpr int kFigures = 2;

constexpr uint8_t kFaint = 210;
constexpr float kAboveGoal = 40;
constexpr float kGoalSeconds = 1;
constexpr float kTimeSize = 20;
constexpr float kBelowFight = 32;
constexpr float kLargeFight = 1.7f;
/// Of the figure's height: the time stands below its feet.
constexpr float kTimeY = -0.07f;

constexpr int kFight = 1;

}  // namespace

bool OwnMarches::init(const OwnMarchesOptions& options) {
    m_oOptions = options;
    reload();
    // Their ways grow shorter.
    schedule({this, &OwnMarches::showGoals}, {.every = kGoalSeconds});
    observe(this, "event_refresh_marching_troop", &OwnMarches::reload);
    observe(this, "event_refresh_wonder_names", &OwnMarches::reload);
    observe(this, "event_refresh_by_force", &OwnMarches::reload);
    observe(this, "event_show_route", &OwnMarches::showRoute);
    observe(this, "event_show_route_ex", &OwnMarches::showRoute);
    return Node::init();
}

MarchWay OwnMarches::getWay(const Marching& march) const {
    return {MarchHelper::getVecPath(march.getActionPath()), march.getActionSpeed(), march.getMillisBegin(),
            m_oOptions.toPosition};
}

void OwnMarches::showGoals() {
    if (Node* before = m_pGoals.get()) before->removeFromParent();
    Node* goals = add(Node::create(), {.z = kGoals});
    m_pGoals = goals;
    for (const Ref<Marching>& march : DataModel::sharedInstance()->getMarchingArray()) {
        if (march->getIsBattling() || !m_oOptions.isOnMap(march->getLandId())) continue;
        if (TroopHelper::getTroopById(march->getTroopId()) == nullptr) continue;
        addRouteSegments(*goals, getWay(*march));
    }
    for (const Ref<Node>& segment : goals->getChildren()) {
        segment->setColor(getColorOfOwnHouse());
        segment->setOpacity(kFaint);
    }
}

void OwnMarches::addGoal(Point place) {
    Sprite* arrow = add(Sprite::create("march/goal.png"),
                        {.at = place + Point{0, BMLayout::toUnits(kAboveGoal)}, .z = kFigures, .anchor = {0.5f, 0}});
    if (arrow == nullptr) return;
    arrow->setDecoration(true);
    const Point down{0, BMLayout::toUnits(-kAboveGoal / 2)};
    arrow->run(forever(sequence(sineIn(moveBy(0.4f, down)), sineOut(moveBy(0.4f, Point{} - down)))));
}

void OwnMarches::addTime(Node& figure, int64_t end) {
    const TextStyle style{.font = "Name", .size = kTimeSize, .color = kOnBoard.value};
    const auto time = ReverseTimeLayer::createUntil(end, style);
    Node* sign = figure.add(Node::create(), {.at = figure.at(0.5f, kTimeY), .scale = 1 / m_oOptions.figure});
    if (Sprite* plate = sign->add(Sprite::create("SpecialUI/mingzidi.png")))
        plate->setScale(1.3f * time->getWidth() / plate->getWidth(), 1.1f * time->getHeight() / plate->getHeight());
    sign->add(time, {.anchor = {0.5f, 0.5f}});
}

void OwnMarches::reload() {
    removeAll();
    DataModel& model = *DataModel::sharedInstance();
    for (const Ref<Marching>& march : std::vector(model.getMarchingArray())) {
        const Ref<Troop> troop(TroopHelper::getTroopById(march->getTroopId()));
        if (troop == nullptr) {
            LOG_WARN("the Marching troop is not exist");
            model.remove(march.get());
        } else if (!m_oOptions.isOnMap(march->getLandId())) {
            continue;
        } else if (march->getIsBattling()) {
            addFight(MarchHelper::getLastPoint(march->getActionPath()), march->getMillisEnd());
        } else if (const auto figure = TroopSprite::create(troop, getWay(*march), {this, &OwnMarches::callArrived})) {
            add(figure, {.z = kFigures, .scale = m_oOptions.figure});
            addTime(*figure, getArrival(getWay(*march)));
            addGoal(m_oOptions.toPosition(MarchHelper::getLastPoint(march->getActionPath()), BMLayout::factor().value));
        }
    }
    showGoals();
}

void OwnMarches::addFight(Point coord, int64_t end) {
    const Point place = m_oOptions.toPosition(coord, BMLayout::factor().value);
    const auto& others = getChildren();
    const bool isShown = std::any_of(others.begin(), others.end(), [=](const Ref<Node>& other) {
        return other->getTag() == kFight && other->getPosition() == place;
    });
    if (isShown || coord == m_oOptions.peaceful) return;
    if (const Ref<Sprite> fight = createBattle()) {
        add(fight, {.at = place, .tag = kFight, .scale = kLargeFight * fight->getScaleX()});
        addTime(*add(Node::create(), {.at = place - Point{0, BMLayout::toUnits(kBelowFight)}, .z = kFigures}), end);
    }
}

void OwnMarches::callArrived() {
    hideRoute();
    m_oOptions.arrived();
}

void OwnMarches::showRoute(int64_t troopId) {
    const Marching* march = MarchHelper::getMarchingByTroopId(troopId);
    if (march == nullptr || !m_oOptions.isOnMap(march->getLandId())) return;
    hideRoute();
    if (const Ref<Node> route = createRoute(getWay(*march))) m_pRoute = add(route, {.z = kRoute});
}

void OwnMarches::hideRoute() {
    if (Node* route = m_pRoute.get()) route->removeFromParent();
}
