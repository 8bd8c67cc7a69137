#include "actions/MarchScene.h"

#include <algorithm>

#include "actions/GoalText.h"
#include "actions/TakenAlong.h"
#include "base/NodeId.h"
#include "engine/text/Label.h"
#include "engine/visuals/ColorLayer.h"
#include "localdb/Texts.h"
#include "model/heroes/HeroHelper.h"
#include "model/troops/Troop.h"
#include "model/world/MarchPlan.h"
#include "model/world/WildNode.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/maps/NodePicture.h"
#include "uikit/maps/WildLook.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/people/TroopScene.h"

namespace {

/// Of the land's picture: there lies the ground on which they walk.
constexpr float kRoad = 0.16f;

// In the pixels of pictures.
constexpr float kWayStrip = 64;
constexpr float kWayLetters = 28;
constexpr float kWayEdge = 22;
/// How many they are is read at their feet, on the land.
constexpr float kCountUp = 4;

// Of the scene's width.
constexpr float kWayWidth = 0.455f;
constexpr float kLeaderX = 0.13f;
constexpr float kFirstSoldier = 0.25f;
constexpr float kLastSoldier = 0.8f;
/// However high the scene is.
constexpr float kTallestLeader = 0.44f;
constexpr float kTallestMan = 0.34f;
constexpr float kLargestGoal = 0.24f;
// Of the room above their way.
constexpr float kLeaderSize = 0.86f;
constexpr float kMen = 0.72f;
constexpr float kGoalSize = 0.56f;
/// Sideways of the scene's width, and up of that room.
constexpr Point kGoalFoot{0.87f, 0.3f};

}  // namespace

bool MarchScene::init(const Troop& troop, const MarchPlan& plan, Size size, float sky) {
    setContentSize(size);
    setClipping(true);
    m_fHeight = size.height - sky - BMLayout::toUnits(kWayStrip);
    addLand(plan);
    addGoal(plan);
    addTroop(troop);
    addWay(troop, plan);
    m_pTaken = add(TakenAlong::create({size.width, m_fHeight}), {.at = {0, BMLayout::toUnits(kWayStrip)}});
    return true;
}

void MarchScene::take(const std::vector<int>& props, bool isFirst) {
    m_pTaken->show(props, isFirst);
}

void MarchScene::addLand(const MarchPlan& plan) {
    const WildNode* wild = findWildGoal(plan);
    const Ref<Sprite> country =
        Sprite::create(getOutlook(wild != nullptr ? getFieldLook(*wild) : getFieldLook(0, plan.node.nodeid())));
    if (country == nullptr) return;
    const float scale = std::max(getWidth() / country->getWidth(), getHeight() / (1 - kRoad) / country->getHeight());
    add(country, {.at = {getWidth() / 2, BMLayout::toUnits(kWayStrip) - kRoad * scale * country->getHeight()},
                  .anchor = {0.5f, 0},
                  .scale = scale});
}

void MarchScene::stand(const Ref<Node>& thing, Point foot, Size size) {
    if (thing == nullptr) return;
    const Point ground{foot.x * getWidth(), BMLayout::toUnits(kWayStrip) + foot.y * m_fHeight};
    add(Sprite::create("battle/shadow.png"), {.at = ground, .width = size.width});
    add(thing, {.at = ground, .anchor = {0.5f, 0}, .height = size.height});
}

void MarchScene::addGoal(const MarchPlan& plan) {
    const WildNode* wild = findWildGoal(plan);
    const Ref<Sprite> goal = wild != nullptr ? Sprite::create(getBattlePlace(*wild)) : createNodePicture(plan.node);
    stand(goal, kGoalFoot, Size{1.2f, 1} * std::min(kGoalSize * m_fHeight, kLargestGoal * getWidth()));
}

void MarchScene::addTroop(const Troop& troop) {
    SoldierCounts soldiers;
    for (const Ref<Team>& team : troop.getTeamArray()) soldiers[team->getSoldierType()] += team->getQuantity();
    const float step = (kLastSoldier - kFirstSoldier) / static_cast<float>(std::max<size_t>(soldiers.size(), 1));
    const Size room{step * getWidth(), std::min(kMen * m_fHeight, kTallestMan * getWidth())};
    float x = kFirstSoldier + step / 2;
    for (const auto& [type, count] : soldiers) {
        const Ref<Node> men = TroopScene::createSoldiers(type, count, room);
        stand(men, {x, 0}, men->getContentSize());
        if (soldiers.size() > 1)
            add(TroopScene::createCount(type, count, {.size = 24, .maxWidth = 0.8f * step * getWidth()}),
                {.at = {x * getWidth(), BMLayout::toUnits(kWayStrip + kCountUp)}, .z = 2, .anchor = {0.5f, 0}});
        x += step;
    }
    const TroopScene::Leader leader = TroopScene::describe(HeroHelper::getHeroById(troop.getHeroId()));
    if (leader.picture.empty()) return;
    const float height = std::min(kLeaderSize * m_fHeight, kTallestLeader * getWidth());
    stand(Sprite::create(leader.picture), {kLeaderX, 0}, {0.6f * height, height});
}

void MarchScene::addWay(const Troop& troop, const MarchPlan& plan) {
    const Size size{getWidth(), BMLayout::toUnits(kWayStrip)};
    Node* strip = add(ColorLayer::create(paper(255), size), {.at = {0, 0}, .z = 1});
    const float edge = BMLayout::toUnits(kWayEdge);
    const float width = kWayWidth * getWidth();
    // The land around the city counts its places in another way.
    const std::string from = plan.isWild ? troop.getNodeName() : withPlace(troop.getNodeName(), troop.getNodeId());
    strip->add(Label::create(TranslateUI(Text::MarchFrom) + from,
                             {.size = kWayLetters, .color = kOnPanel.value, .maxWidth = width}),
               {.at = {edge, size.height / 2}, .anchor = {0, 0.5f}});
    strip->add(Label::create(TranslateUI(Text::MarchTo) + getGoalText(plan.node),
                             {.font = "Title", .size = kWayLetters, .color = kOnPanel.value, .maxWidth = width}),
               {.at = {size.width - edge, size.height / 2}, .anchor = {1, 0.5f}});
}
