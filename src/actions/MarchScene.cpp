/*
 * Builds a landscape with a strip of text below it, and stands the leader, his soldiers and their
 * goal in the land. The init method first works out m_fHeight, the room between the strip and the
 * part kept free at the top, and the figures are sized by it. The troop then yields the height for
 * the row of props, and addWay makes the label for the time. That label holds a mere "0" until
 * take fills it in, so take belongs right after creation and again whenever the props change.
 */
#include "actions/MarchScene.h"

#include <algorithm>
#include <string>
#include <utility>

#include "actions/MarchGoal.h"
#include "actions/TakenAlong.h"
#include "base/Format.h"
#include "engine/text/Label.h"
#include "engine/visuals/ColorLayer.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/Soldier.h"
#include "model/DataModel.h"
#include "model/ModelTypes.h"
#include "model/heroes/HeroHelper.h"
#include "model/role/Role.h"
#include "model/troops/Recruits.h"
#include "model/world/MarchTime.h"
#include "model/world/WildNode.h"
#include "uikit/BMLayout.h"
#include "uikit/BuildingStage.h"
#include "uikit/GameTerms.h"
#include "uikit/TextLook.h"
#include "uikit/maps/LeaderPlate.h"
#include "uikit/maps/NodePicture.h"
#include "uikit/maps/WildLook.h"
#include "uikit/panels/Explained.h"
#include "uikit/people/Crest.h"
#include "uikit/people/TroopScene.h"
#include "uikit/widgets/NamePlate.h"

namespace {

/// Of the land's picture: there lies the ground on which they walk.
constexpr float kRoad = 0.16f;

// In the pixels of pictures.
constexpr float kWayStrip = 108;
/// Of the strip, above their way.
constexpr float kNumbersY = 0.73f;
constexpr float kWayY = 0.28f;
constexpr float kNumberX = 0.47f;
constexpr float kNumberLetters = 32;
constexpr float kWayLetters = 28;
constexpr float kWayEdge = 22;
/// Of the strip.
constexpr float kTimeSign = 0.4f;
/// How many they are is read at their feet, on the land.
constexpr float kCountUp = 4;
constexpr float kWhyLetters = 24;

// Of the scene's width.
constexpr float kTimeWidth = 0.56f;
// The time ends at 0.56 of the width and the goal's text starts no further left than 0.6 less
// kWayEdge. They stay apart as long as 0.04 of the width is more than that edge.
constexpr float kToWidth = 0.4f;
constexpr float kLeaderX = 0.13f;
constexpr float kFirstSoldier = 0.25f;
constexpr float kLastSoldier = 0.8f;
/// However high the scene is.
constexpr float kTallestLeader = 0.6f;
constexpr float kTallestMan = 0.48f;
constexpr float kLargestGoal = 0.44f;
// Of the room above their way.
constexpr float kLeaderSize = 0.86f;
constexpr float kMen = 0.72f;
constexpr float kAboveMen = 1.6f;
constexpr float kGoalSize = 0.56f;
constexpr float kGoalUp = 0.12f;
/// Of its own height, so far from the scene's right edge.
constexpr float kGoalAside = 0.54f;

/// Of several kinds in one group each one, as "700 Tower Archer".
std::string listKinds(const SoldierCounts& all, int type, int count) {
    const auto getClass = [](int kind) { return SoldierKind{kind}.soldierClass(); };
    std::string kinds;
    for (const auto& [kind, men] : all) {
        // A group may stand for more men than its own kind has. Then the other kinds of the same
        // class are listed too: with 700 and 300 of one class, a count of 1000 names both, while a
        // count of 700 names just the first. The type must be a key of all, or at() throws.
        const bool isThere = kind == type || (count > all.at(type) && getClass(kind) == getClass(type));
        const Soldier* soldier = isThere ? rowsOf<Soldier>().find(kind) : nullptr;
        if (soldier == nullptr) continue;
        if (!kinds.empty()) kinds += "\n";
        kinds += formatStr("%d %s", men, soldier->getName());
    }
    return kinds;
}

/// Whoever touches them reads who they are.
Ref<Node> makeMen(const SoldierCounts& all, int type, int count, Size room) {
    const Ref<Node> men = TroopScene::createSoldiers(type, count, room);
    men->setAnchor({0.5f, 0.5f});
    return Explained::create(men, TranslateUI(Text::Soldiers), listKinds(all, type, count));
}

}  // namespace

bool MarchScene::init(const Ref<Troop>& troop, const MarchPlan& plan, Size size, float sky) {
    m_pTroop = troop;
    m_oPlan = plan;
    setContentSize(size);
    // The land is scaled to cover the scene and usually sticks out on some side.
    setClipping(true);
    m_fHeight = size.height - sky - BMLayout::toUnits(kWayStrip);
    addLand();
    addGoal();
    addTroop();
    addWay();
    // Comes after addTroop, because m_fMen is 0 until the groups have been measured and the row
    // would have no height.
    m_pTaken = add(TakenAlong::create({size.width, kAboveMen * m_fMen}),
                   {.at = {0, BMLayout::toUnits(kWayStrip)}, .z = TakenAlong::kBehindMen});
    return true;
}

void MarchScene::take(const std::vector<int>& props, bool isFirst) {
    m_pTaken->show(props, isFirst);
    const int millis = getMarchMillis(*m_pTroop, m_oPlan, props);
    // In whole seconds, and 0 unless there is a fight. A siege of 1900 ms becomes 1 and isn't
    // mentioned below; one of 2000 ms becomes 2 and is.
    const int siege =
        isAttack(m_oPlan) ? getSiegeMillis(getMyRole()->getLevel(), NodeType{m_oPlan.node.nodetype()}) / 1000 : 0;
    const std::string way = getDuration(millis / 1000);
    m_pTime->setText(siege > 1 ? formatStr(TranslateUI(Text::MarchThenSiege), way, getDuration(siege)) : way);
    // Compared with the same march asked for without props, so the good colour means that
    // something taken along saves time. The siege plays no part in it.
    m_pTime->setColor(millis < getMarchMillis(*m_pTroop, m_oPlan) ? kOnPanel.good : kOnPanel.value);
}

void MarchScene::addLand() {
    const WildNode* wild = findWildGoal(m_oPlan);
    const Ref<Sprite> country = Sprite::create(
        getOutlook(wild != nullptr ? getFieldLook(*wild)
                                   : getFieldLook(NodeType{m_oPlan.node.nodetype()}, m_oPlan.node.nodeid())));
    if (country == nullptr) return;
    // The larger ratio wins, so that no gap is left on either side. For a scene of 600 x 500 and a
    // picture of 1000 x 800 these are 0.6 and 500 / 0.84 / 800 = 0.744. The picture becomes 595
    // high, and its lowest 95 lie below the strip's upper edge, which puts the road right on that
    // edge.
    const float scale = std::max(getWidth() / country->getWidth(), getHeight() / (1 - kRoad) / country->getHeight());
    add(country, {.at = {getWidth() / 2, BMLayout::toUnits(kWayStrip) - kRoad * scale * country->getHeight()},
                  .z = TakenAlong::kBehindMen - 1,
                  .anchor = {0.5f, 0},
                  .scale = scale});
}

// The foot is given in fractions: x of the scene's width, y of m_fHeight above the strip. The
// size's width goes to the shadow alone, its height to the thing. Without a thing there is no
// shadow either, so callers may pass a picture that failed to load.
void MarchScene::stand(const Ref<Node>& thing, Point foot, Size size) {
    if (thing == nullptr) return;
    const Point ground{foot.x * getWidth(), BMLayout::toUnits(kWayStrip) + foot.y * m_fHeight};
    add(Sprite::create("battle/shadow.png"), {.at = ground, .width = size.width});
    add(thing, {.at = ground, .anchor = {0.5f, 0}, .height = size.height});
}

void MarchScene::addGoal() {
    const WildNode* wild = findWildGoal(m_oPlan);
    // A trial comes first, even if the plan also has wild land; other places get the picture of
    // their node.
    const Ref<Sprite> goal = m_oPlan.trial != nullptr ? Sprite::create(inSeason("battle/outer_tower.png"))
                             : wild != nullptr        ? Sprite::create(getBattlePlace(*wild))
                                                      : createNodePicture(m_oPlan.node);
    // With a width of 600 and m_fHeight at 400 the limits are 224 and 264, so the goal is 224
    // high. Its middle then stands 0.54 * 224 = 121 from the right edge.
    const float height = std::min(kGoalSize * m_fHeight, kLargestGoal * getWidth());
    stand(goal, {1 - kGoalAside * height / getWidth(), kGoalUp}, Size{1.2f, 1} * height);
}

void MarchScene::addTroop() {
    const SoldierCounts all = countByKind(*withRecruits(*m_pTroop));
    const SoldierCounts soldiers = TroopScene::gather(all);
    // The lower bound of 1 keeps a troop without soldiers from dividing by zero. Three groups get
    // 0.55 / 3 = 0.183 of the width each, with their middles at 0.342, 0.525 and 0.708.
    const float step = (kLastSoldier - kFirstSoldier) / static_cast<float>(std::max<size_t>(soldiers.size(), 1));
    const Size room{step * getWidth(), std::min(kMen * m_fHeight, kTallestMan * getWidth())};
    float x = kFirstSoldier + step / 2;
    for (const auto& [type, count] : soldiers) {
        const Ref<Node> men = makeMen(all, type, count, room);
        stand(men, {x, 0}, men->getContentSize());
        m_fMen = std::max(m_fMen, men->getHeight());
        // A single group needs no number at its feet, since the strip tells the total.
        if (soldiers.size() > 1)
            add(TroopScene::createCount(type, count, {.size = 24, .maxWidth = 0.8f * step * getWidth()}),
                {.at = {x * getWidth(), BMLayout::toUnits(kWayStrip + kCountUp)}, .z = 2, .anchor = {0.5f, 0}});
        x += step;
    }
    const TroopScene::Leader leader = TroopScene::describe(HeroHelper::getHeroById(m_pTroop->getHeroId()));
    // Without a picture of the leader there is nobody to explain, so his plate is left out as
    // well.
    if (leader.picture.empty()) return;
    const float height = std::min(kLeaderSize * m_fHeight, kTallestLeader * getWidth());
    stand(Sprite::create(leader.picture), {kLeaderX, 0}, {0.6f * height, height});
    const std::string why = explainLeader(*m_pTroop);
    if (why.empty()) return;
    // Beside his head, above the men.
    add(NamePlate::create(why, {.size = kWhyLetters}),
        {.at = {kFirstSoldier * getWidth(), BMLayout::toUnits(kWayStrip) + m_fHeight}, .z = 2, .anchor = {0, 1}});
}

void MarchScene::addWay() {
    const Size size{getWidth(), BMLayout::toUnits(kWayStrip)};
    Node* strip = add(ColorLayer::create(paper(255), size), {.at = {0, 0}, .z = 1});
    const float edge = BMLayout::toUnits(kWayEdge);
    strip->add(Label::create(
                   TranslateUI(Text::MarchTo) + getGoalText(m_oPlan.node),
                   {.font = "Title", .size = kWayLetters, .color = kOnPanel.value, .maxWidth = kToWidth * getWidth()}),
               {.at = {size.width - edge, kWayY * size.height}, .anchor = {1, 0.5f}});
    Sprite* sign =
        strip->add(Sprite::create("emblem/hourglass.png"),
                   {.at = {edge, kWayY * size.height}, .anchor = {0, 0.5f}, .height = kTimeSign * size.height});
    // If the hourglass is missing, the time moves to the edge instead of leaving a hole.
    const float left = sign != nullptr ? sign->getBoundingBox().right() + edge / 2 : edge;
    // kTimeWidth counts from the strip's left edge, so what the sign takes up is subtracted.
    const TextStyle time{.font = "Title", .size = kWayLetters, .maxWidth = kTimeWidth * getWidth() - left};
    m_pTime = strip->add(Label::create("0", time), {.at = {left, kWayY * size.height}, .anchor = {0, 0.5f}});
    // Recruits are included here as in addTroop, so that the total agrees with the groups in the
    // land.
    const std::string men = std::to_string(countSoldiers(*withRecruits(*m_pTroop)));
    uiAddSign(*strip->add(Label::create(men, {.font = "Title", .size = kNumberLetters, .color = kOnPanel.value}),
                          {.at = strip->at(kNumberX, kNumbersY), .anchor = {0, 0.5f}}),
              "emblem/people.png");
}
