/*
 * Draws a troop on a ground picture: the leader at the left, groups of soldiers with their numbers
 * beside him, and a plate for texts. init makes ground and plate, which stay; show replaces the
 * figures and compares the new counts with those of the last call, so that groups that grew walk
 * in. A touch on a figure calls back through the options. The static methods need no scene and
 * draw soldiers and numbers for rows as well.
 */
#include "uikit/people/TroopScene.h"

#include <algorithm>
#include <tuple>

#include "base/Format.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/battle/BattleValue.h"
#include "model/heroes/Hero.h"
#include "model/troops/TroopHelper.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/Explained.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/Crest.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/ItemCards.h"
#include "uikit/people/Livery.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/widgets/Steps.h"

namespace {

// Of the plate.
constexpr float kAttack = 0.625f;
constexpr float kDefence = 0.84f;
constexpr float kWorthWidth = 0.137f;

// Of the scene.
constexpr float kFrame = 0.015f;
constexpr float kLeaderName = 0.06f;
/// By his height.
constexpr float kLeaderWidth = 0.6f;
/// Whoever stands in front does so above the tags.
constexpr float kFeet = 0.1f;
constexpr float kFirstSoldier = 0.425f;
constexpr float kLastSoldier = 0.975f;
constexpr float kGroundY = 0.05f;
/// Their numbers stand above the heads of those in front.
constexpr float kSecondRank = 0.37f;
/// Of a soldier where there is room.
constexpr float kTallest = 0.56f;
// The room of a group is 8 percent wider than its step, so neighbours may overlap a little.
constexpr float kCloseness = 1.08f;
constexpr float kTallestInRanks = 0.23f;

constexpr size_t kInRank = 4;
// Of a man's height.
/// The picture of a man is a little wider than high, but for his leader's, whose banner reaches above it.
constexpr float kManWidth = 1.056f;
// The room a man takes up when standing, about half the width of his picture. A row of men is
// kBreadth plus the gaps between them wide, by their height.
constexpr float kBreadth = 0.5f;
constexpr float kBetweenMen = 0.22f;
/// Where more would be a crowd.
constexpr float kFreely = 0.32f;
constexpr float kMostBetweenMen = 0.42f;
constexpr int kMostMen = 9;
/// Up to this width, in pixels, their small pictures show as much.
constexpr float kSmallMan = 120;
/// Of the height of the plate beside it.
constexpr float kKindSign = 1.25f;
/// Above their number, in pixels.
constexpr Point kSendAway{46, 34};
constexpr float kSendAwaySize = 38;

}  // namespace

// Null gives an empty picture, which the scene takes for nobody. Where the hero's base records are
// missing the name is empty, and then addLeader shows neither name plate nor level.
TroopScene::Leader TroopScene::describe(const Hero* hero) {
    if (hero == nullptr) return {};
    const BaseHeroEx* variant = hero->getBaseHeroEx();
    const BaseHero* kind = variant != nullptr ? variant->getBaseHero() : nullptr;
    return {getOwnLook(*hero).getLeader(), kind != nullptr ? kind->getName() : "", hero->getLevel()};
}

std::string TroopScene::getSoldierPicture(int soldierType) {
    return "battle/warrior_" + std::to_string(getUsualLooks(soldierType)) + ".png";
}

// Fails without the ground picture, since the size of the scene comes from it.
bool TroopScene::init(const Options& options) {
    m_oOptions = options;
    const Ref<Sprite> ground = Sprite::create(options.ground.picture);
    if (ground == nullptr) return false;
    // Has to come before at, getWidth and getHeight are used below, as ground and plate are placed
    // by this size.
    setContentSize(ground->getContentSize());
    m_pGround = add(ground, {.at = at(0.5f, 0.5f)});
    const Rect& plate = options.ground.plate;
    m_pPlate = add(Node::create(), {.at = at(plate.x, plate.y)});
    m_pPlate->setContentSize({plate.width * getWidth(), plate.height * getHeight()});
    return true;
}

// Can be called again whenever the troop changes. All figures hang on m_pTroop, so removing that
// one node clears the former ones, with their buttons.
void TroopScene::show(const Leader& leader, const SoldierCounts& soldiers) {
    remove(m_pTroop);
    m_pTroop = add(Node::create(), {.at = {0, -m_fDepth}});
    // The node begins lower by the depth and is taller by as much, so its top stays where the
    // scene's top is. With a depth of 100 and a height of 600 it reaches from -100 to 600, and the
    // figures grow with its 700.
    m_pTroop->setContentSize({getWidth(), getHeight() + m_fDepth});
    // Whoever can't get a leader leaves no place for one.
    const bool hasPlace = !leader.picture.empty() || (m_oOptions.leader && leader.canCome);
    // Soldiers go in before the leader, whose weapon may reach over them. Without a place for him
    // they begin at the frame.
    addSoldiers(soldiers, hasPlace ? kFirstSoldier : kFrame);
    if (hasPlace) addLeader(leader);
    if (soldiers.empty() && m_oOptions.leader) addFreeRanks();
    // Must come after addSoldiers: addGroup compares with the former counts, and with the new ones
    // in place nobody would seem to have joined. The flag below keeps the first show still.
    m_oShown = soldiers;
    m_bHasShown = true;
}

// Takes the position that the node already has as the goal, so the soldiers must be in place
// before the call. The node glides there while each man in it makes his steps, both for the same
// 0.75 seconds.
void TroopScene::walkOver(Node& soldiers) const {
    constexpr float kWalks = 0.75f;
    constexpr int kSteps = 5;
    constexpr float kStepHeight = 7;
    constexpr Point kFrom{-0.16f, -0.62f};
    const Point there = soldiers.getPosition();
    soldiers.setPosition(there + at(kFrom.x, kFrom.y));
    soldiers.run(sineOut(moveTo(kWalks, there)));
    for (const Ref<Node>& man : soldiers.getChildren()) man->run(takeSteps(kSteps, kWalks, kStepHeight));
}

void TroopScene::showWorth(const BattleValue& worth) {
    m_pPlate->remove(m_pWorth);
    // If the sum is 0 this returns below, and the next call must not find a pointer to the removed
    // node.
    m_pWorth = nullptr;
    if (worth.getSum() == 0) return;
    m_pWorth = m_pPlate->add(Node::create());
    m_pWorth->setContentSize(m_pPlate->getContentSize());
    for (const auto& [x, value, sign, word] :
         {std::tuple{kAttack, worth.attack, "emblem/swords.png", Text::SoldierAttack},
          {kDefence, worth.defence, "emblem/shield.png", Text::SoldierDefence}}) {
        Label* text = uiAddLbl(m_pWorth, std::to_string(value), x, 0.5f, kOnPanel.value);
        text->setFont("Title", 30);
        text->setMaxWidth(kWorthWidth * m_pPlate->getWidth());
        uiAddSign(*text, sign);
        explain(*text, word);
    }
}

// The button is a node around the figure, not the figure itself: narrower than a wide picture, and
// reaching below the feet to where the name stands.
void TroopScene::addLeader(const Leader& leader) {
    const bool isFree = leader.picture.empty();
    const Ref<Sprite> figure = Sprite::create(isFree ? "figure/nobody.png" : leader.picture);
    if (figure == nullptr) return;
    // By the height of m_pTroop, depth included, so a leader grows with the depth as his men do.
    figure->setScale(m_oOptions.ground.leader * m_pTroop->getHeight() / figure->getHeight());
    const Ref<Node> place = Node::create();
    // His weapon may reach beyond it, over his men.
    const float side = figure->getHeight() * figure->getScale();
    // The button stands at kFrame, and the feet have to be at kFeet. The lift of 0.1 - 0.015 =
    // 0.085 of the height makes up for that.
    const float lift = (kFeet - kFrame) * m_pTroop->getHeight();
    place->setContentSize({kLeaderWidth * side, side + lift});
    place->add(figure, {.at = {place->getWidth() / 2, side / 2 + lift}});
    // Treats the figure as being as wide as it is high, with its left edge at the frame. A side of
    // 400 in a scene 1000 wide gives 0.015 + 0.2 = 0.215.
    const float middle = kFrame + side / getWidth() / 2;
    MenuItem* button =
        uiAddButton(m_pTroop, makeButton({.normal = place}, {this, [this] { m_oOptions.leader(); }}), middle, kFrame);
    button->setAnchor({0.5f, 0});
    button->closeAutoMoveLabel();
    if (leader.name.empty()) return;
    const Ref<NamePlate> name = NamePlate::create(leader.name, {.size = 26, .maxWidth = 0.24f * getWidth()});
    m_pTroop->add(name, {.at = m_pTroop->at(middle, kLeaderName), .z = 2});
    if (leader.level > 0)
        m_pTroop->add(getMessageCount(leader.level),
                      {.at = name->getPosition() - Point{name->getWidth() / 2, 0}, .z = 2, .anchor = {0.8f, 0.5f}});
}

// Stands in the middle of the soldiers' part, at (0.425 + 0.975) / 2 = 0.7. The 0 it hands over
// means that no kind has been touched.
void TroopScene::addFreeRanks() {
    const Ref<Sprite> ranks = Sprite::create("figure/nobodies.png");
    if (ranks == nullptr) return;
    MenuItem* button = uiAddButton(m_pTroop, makeButton({.normal = ranks}, {this, [this] { m_oOptions.soldiers(0); }}),
                                   (kFirstSoldier + kLastSoldier) / 2, kFrame);
    button->setAnchor({0.5f, 0});
}

void TroopScene::addSoldiers(const SoldierCounts& soldiers, float left) {
    if (soldiers.empty()) return;
    const size_t ranks = soldiers.size() > kInRank ? 2 : 1;
    // Rounds up: five kinds make ranks of three and two, seven make four and three.
    const size_t inRank = (soldiers.size() + ranks - 1) / ranks;
    // Large ones need all the width.
    const float step = (kLastSoldier - left) / static_cast<float>(std::max<size_t>(inRank, m_fDepth > 0 ? 1 : 2));
    // Centres the rank between left and kLastSoldier. Two kinds behind a leader stand at (1.4 -
    // 0.275) / 2 = 0.5625 and at 0.8375.
    const float first = (left + kLastSoldier - step * static_cast<float>(inRank - 1)) / 2;
    // Groups stand close to one another.
    const Size room{kCloseness * step * getWidth(), (ranks > 1 ? kTallestInRanks : kTallest) * m_pTroop->getHeight()};
    size_t place = soldiers.size();
    // Those behind come first.
    for (const auto& [type, count] : soldiers) {
        // Counts down from the last place, so that the rear rank is added first and the front one
        // covers it. With five kinds the first gets place 4, which is the second of the rear rank,
        // and the last gets place 0, in front at the left.
        --place;
        const float x = first + step * static_cast<float>(place % inRank);
        addGroup(type, count, m_pTroop->at(x, place < inRank ? kGroundY : kSecondRank), room);
    }
}

// Up to four kinds come back as they are. Beyond that there is one entry for each class, so the
// sum of soldiers stays the same, but a key no longer tells how many there are of that very kind.
SoldierCounts TroopScene::gather(const SoldierCounts& soldiers) {
    constexpr size_t kMostKinds = 4;
    if (soldiers.size() <= kMostKinds) return soldiers;
    std::map<int, SoldierCounts> classes;
    for (const auto& [type, count] : soldiers) classes[SoldierKind{type}.soldierClass()][type] = count;
    SoldierCounts gathered;
    for (const auto& [soldierClass, men] : classes) {
        // No class here is empty, so there is a largest one; on a tie the first wins. A class with
        // 30 of one kind and 50 of another becomes 80 of the second.
        const auto most = std::ranges::max_element(men, {}, [](const auto& kind) { return kind.second; });
        gathered[most->first] = countSoldiers(men);
    }
    return gathered;
}

// Draws a few men for many, and fits their number, distance and height to the room. The node is as
// wide as the room but may be lower, which callers see in its height. The room's height must be
// above 0.
Ref<Node> TroopScene::createSoldiers(int soldierType, int count, Size room) {
    // As many men as there is room for, and not more than there are.
    const float space = room.width / room.height - kBreadth;
    // A room of 300 by 200 leaves 1.5 - 0.5 = 1 man's height for gaps, so 1 / 0.32 gives 3 gaps
    // and 4 men. A narrow room still gets 3.
    const int most = std::clamp(static_cast<int>(space / kFreely) + 1, 3, kMostMen);
    // From 15 to 99 soldiers the number is halfway between 3 and what the room holds: 6 men where
    // there is room for 9.
    const int men = count < 5 ? 1 : count < 15 ? 2 : count < 100 ? (most + 3) / 2 : most;
    const auto gaps = static_cast<float>(men - 1);
    // Where there is more, they stand more freely.
    const float between = std::clamp(space / std::max(gaps, 1.0f), kBetweenMen, kMostBetweenMen);
    // Where the men are too wide for the room they get smaller. Three in a room of 100 by 200
    // stand 0.22 apart and are 100 / (0.5 + 0.44) = 106 high.
    const float height = std::min(room.height, room.width / (kBreadth + between * gaps));
    const std::string folder = kManWidth * height <= BMLayout::toUnits(kSmallMan) ? "small/" : "battle/";
    const Ref<Node> group = Node::create();
    group->setContentSize({room.width, height});
    // Goes from the rearmost man to the foremost, number 0, so that he is added last and lies in
    // front.
    for (int i = men; i-- > 0;) {
        // Neighbours differ, and the foremost carries the banner.
        const std::string who = i == 0 && men > 2 ? "leader_" : "warrior_";
        const int looks = asNeighbour(getUsualLooks(soldierType), i);
        const Ref<Sprite> man = Sprite::create(folder + who + std::to_string(looks) + ".png");
        // A missing picture leaves a gap; the others keep their places.
        if (man == nullptr) continue;
        const float aside = static_cast<float>(i) - static_cast<float>(men - 1) / 2;
        // Number 0 stands at the right. Three men 200 high and 0.42 apart are 84 right of the
        // middle, on it and 84 left of it, with feet at 0, 14 and 28.
        group->add(man, {.at = {room.width / 2 - between * height * aside, 0.07f * height * static_cast<float>(i % 3)},
                         .anchor = {0.5f, 0},
                         .width = kManWidth * height});
        waitOnFeet(*man, i);
    }
    return group;
}

Ref<NamePlate> TroopScene::createCount(int soldierType, int count, const TextStyle& style) {
    Ref<NamePlate> plate = NamePlate::create(std::to_string(count), style);
    // What they are good at tells why a few may be stronger than many.
    plate->add(Sprite::create(TroopHelper::getEffectDescBySoldierType(soldierType)),
               {.at = plate->at(1, 0.5f), .anchor = {0.2f, 0.5f}, .height = kKindSign * plate->getHeight()});
    return plate;
}

void TroopScene::addGroup(int soldierType, int count, Point foot, Size room) {
    const Ref<Node> soldiers = createSoldiers(soldierType, count, room);
    const float lift = (kFeet - kGroundY) * m_pTroop->getHeight();
    // A touch on their number counts, too.
    const Ref<Node> group = Node::create();
    group->setContentSize({soldiers->getWidth(), soldiers->getHeight() + lift});
    group->add(soldiers, {.at = {0, lift}});
    const auto before = m_oShown.find(soldierType);
    // A kind that wasn't there before counts as 0. If more have come, the whole group walks in,
    // not just the new men. Where soldiers can't be touched nobody walks.
    if (m_bHasShown && m_oOptions.soldiers && count > (before != m_oShown.end() ? before->second : 0))
        walkOver(*soldiers);
    MenuItem* button = uiAddButton(
        m_pTroop, makeButton({.normal = group}, {this, [this, soldierType] { m_oOptions.soldiers(soldierType); }}), 0,
        0);
    button->setAnchor({0.5f, 0});
    // The foot is a point within m_pTroop and no share of it, so it is set here and not through
    // uiAddButton.
    button->setPosition(foot);
    button->closeAutoMoveLabel();
    button->add(createCount(soldierType, count, {.size = 26, .maxWidth = room.width}), {.at = button->at(0.5f, 0.02f)});
    // A touch sends them away again.
    if (m_oOptions.leader)
        button->add(
            Sprite::create("SecondUIBtn/guanbin.png"),
            {.at = button->at(0.5f, 0.02f) + Point{-BMLayout::toUnits(kSendAway.x), BMLayout::toUnits(kSendAway.y)},
             .height = BMLayout::toUnits(kSendAwaySize)});
}
