/*
 * Shows a leader and his soldiers on a ground picture, with their strength on a plate beside them.
 * init makes what stays, the ground and the plate, and must succeed before anything is shown. show
 * then replaces the whole troop, and showWorth replaces only the figures on the plate, so either
 * can be called again without the other. Taps on the leader or on a group go to the callbacks in
 * m_oOptions.
 */
#include "uikit/panels/TroopScene.h"

#include <algorithm>
#include <utility>

#include "engine/render/Sprite.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/battle/BattleValue.h"
#include "model/heroes/Hero.h"
#include "uikit/BMLayout.h"
#include "uikit/maps/NamePlate.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/HeroLook.h"
#include "uikit/panels/ItemCards.h"

namespace {

// Of the plate.
constexpr float kTextLeft = 0.05f;
constexpr float kWorth = 0.18f;

// Of the scene.
constexpr Rect kTextPlate{0.36f, 0.58f, 0.61f, 0.36f};
constexpr float kFrame = 0.015f;
constexpr float kLeaderMiddle = 0.214f;
constexpr float kLeaderHeight = 0.94f;
constexpr float kLeaderName = 0.09f;
constexpr float kFirstSoldier = 0.385f;
constexpr float kLastSoldier = 0.975f;
constexpr float kGround = 0.05f;
constexpr float kSecondRank = 0.26f;
/// Of a soldier where there is room.
constexpr float kTallest = 0.5f;
constexpr float kTallestInRanks = 0.36f;

constexpr int kAnybody = 11001;
constexpr uint8_t kShadow = 70;
constexpr size_t kInRank = 4;
/// How broad the men on a picture are, of its height.
constexpr float kBreadth = 0.72f;

/// How many stand for so many.
int getMen(int count) {
    // 9 soldiers are one man, 10 and 99 are two, and 100 or more are three.
    return count < 10 ? 1 : count < 100 ? 2 : 3;
}

}  // namespace

// Without a hero the Leader is a default one. A hero whose base rows can't be found keeps his
// picture and level but has an empty name.
TroopScene::Leader TroopScene::describe(const Hero* hero) {
    if (hero == nullptr) return {};
    const BaseHeroEx* variant = hero->getBaseHeroEx();
    const BaseHero* kind = variant != nullptr ? variant->getBaseHero() : nullptr;
    return {HeroLook(hero->getNewId()).picture, kind != nullptr ? kind->getName() : "", hero->getLevel()};
}

bool TroopScene::init(const Options& options) {
    m_oOptions = options;
    const Ref<Sprite> ground = Sprite::create(options.ground);
    // The scene takes its size from this picture, and everything else is placed by that size, so
    // nothing can go on without it.
    if (ground == nullptr) return false;
    setContentSize(ground->getContentSize());
    add(ground, {.at = at(0.5f, 0.5f)});
    m_pPlate = add(Node::create(), {.at = at(kTextPlate.x, kTextPlate.y)});
    m_pPlate->setContentSize({kTextPlate.width * getWidth(), kTextPlate.height * getHeight()});
    return true;
}

void TroopScene::show(const Leader& leader, const SoldierCounts& soldiers) {
    remove(m_pTroop);
    m_pTroop = add(Node::create());
    // As large as the scene, so that places reckoned with the scene's own at() are right for its
    // children too.
    m_pTroop->setContentSize(getContentSize());
    // Soldiers first: the leader is added after them and so lies in front where they meet.
    addSoldiers(soldiers);
    addLeader(leader);
}

void TroopScene::showWorth(const BattleValue& worth) {
    const std::pair<Text, int> values[] = {{Text::TroopAttack, worth.attack}, {Text::TroopDefence, worth.defence}};
    m_pPlate->remove(m_pWorth);
    // Forgotten before the early return, or the next call would try to remove a node that is
    // already gone.
    m_pWorth = nullptr;
    if (worth.attack + worth.defence == 0) return;
    m_pWorth = m_pPlate->add(Node::create());
    m_pWorth->setContentSize(m_pPlate->getContentSize());
    float x = kTextLeft;
    for (const auto& [caption, value] : values) {
        Label* text = uiAddValue(m_pWorth, TranslateUI(caption), std::to_string(value), x, kWorth, kOnBoard);
        text->setMaxWidth(0.2f * m_pPlate->getWidth());
        // Puts the second value at 0.05 + 0.47 = 0.52 of the plate.
        x += 0.47f;
    }
}

// Picture 0 stands for a free place: a black, pale figure that can't be tapped and has neither
// name nor level.
void TroopScene::addLeader(const Leader& leader) {
    const int picture = leader.picture != 0 ? leader.picture : kAnybody;
    const Ref<Sprite> figure = Sprite::create("figure/hero_" + std::to_string(picture) + ".png");
    if (figure == nullptr) return;
    figure->setScale(kLeaderHeight * getHeight() / figure->getHeight());
    if (leader.picture == 0) {
        // His place is free.
        figure->setColor(kBlack);
        figure->setOpacity(kShadow);
        m_pTroop->add(figure, {.at = at(kLeaderMiddle, kFrame), .anchor = {0.5f, 0}});
        return;
    }
    const Ref<Node> place = Node::create();
    // Takes the figure's size after scaling, so the button is as large as what is seen and not as
    // the picture file.
    place->setContentSize(figure->getContentSize() * figure->getScale());
    place->add(figure, {.at = place->at(0.5f, 0.5f)});
    MenuItem* button = uiAddButton(m_pTroop, makeButton({.normal = place}, {this, [this] { m_oOptions.leader(); }}),
                                   kLeaderMiddle, kFrame);
    button->setAnchor({0.5f, 0});
    button->closeAutoMoveLabel();
    const Ref<NamePlate> name = NamePlate::create(leader.name, {.size = 26, .maxWidth = 0.24f * getWidth()});
    m_pTroop->add(name, {.at = at(kLeaderMiddle, kLeaderName), .z = 2});
    if (leader.level > 0)
        m_pTroop->add(getMessageCount(leader.level),
                      {.at = name->getPosition() - Point{name->getWidth() / 2, 0}, .z = 2, .anchor = {0.8f, 0.5f}});
}

// Up to four kinds stand in one rank, more in two. Five kinds give three places in a rank, a step
// of 0.59 / 3 = 0.197 and a first place at 0.483.
void TroopScene::addSoldiers(const SoldierCounts& soldiers) {
    if (soldiers.empty()) return;
    const size_t ranks = soldiers.size() > kInRank ? 2 : 1;
    const size_t inRank = (soldiers.size() + ranks - 1) / ranks;
    // Reckons with three places at least, so that one or two kinds keep close to the middle; a
    // single kind stands at 0.68.
    const float step = (kLastSoldier - kFirstSoldier) / static_cast<float>(std::max<size_t>(inRank, 3));
    const float first = (kFirstSoldier + kLastSoldier - step * static_cast<float>(inRank - 1)) / 2;
    size_t place = soldiers.size();
    // Those behind come first.
    for (const auto& [type, count] : soldiers) {
        // Counts down, so the first kinds get the highest places, which are those behind. Of five,
        // places 4 and 3 are in the second rank, and 2, 1 and 0 follow in front.
        --place;
        const float x = first + step * static_cast<float>(place % inRank);
        addGroup(type, count, at(x, place < inRank ? kGround : kSecondRank), step * getWidth());
    }
}

void TroopScene::addGroup(int soldierType, int count, Point foot, float width) {
    const Ref<Node> group = Node::create();
    // Tells the rank by the height of the foot; the 1 added allows for rounding. Groups behind are
    // kept smaller.
    const float tallest = (foot.y > at(0, kGround).y + 1 ? kTallestInRanks : kTallest) * getHeight();
    const int men = getMen(count);
    // In a narrow share the width decides: 72 wide allows a height of 100, so that neighbouring
    // groups hardly overlap.
    const float height = std::min(tallest, width / kBreadth);
    group->setContentSize({width, height});
    // Runs backwards, so the man with i = 0 is added last and stands in front. Of three, i = 2
    // stands 0.22 of the height to the left and 0.14 up, i = 0 as far to the right and at the
    // foot.
    for (int i = men; i-- > 0;) {
        // Neighbours differ.
        const Ref<Sprite> man =
            Sprite::create("battle/warrior_" + std::to_string(soldierType + 1'000'000 * i) + ".png");
        // A missing picture leaves a gap; the others keep their places.
        if (man == nullptr) continue;
        const float aside = static_cast<float>(i) - static_cast<float>(men - 1) / 2;
        group->add(man, {.at = {width / 2 - 0.22f * height * aside, 0.07f * height * static_cast<float>(i)},
                         .anchor = {0.5f, 0},
                         .scale = 0.9f * height / man->getHeight()});
    }
    MenuItem* button = uiAddButton(
        m_pTroop, makeButton({.normal = group}, {this, [this, soldierType] { m_oOptions.soldiers(soldierType); }}), 0,
        0);
    button->setAnchor({0.5f, 0});
    // foot is already a point of the scene and no fraction, so it is set here and the button is
    // made at 0, 0.
    button->setPosition(foot);
    button->closeAutoMoveLabel();
    button->add(NamePlate::create(std::to_string(count), {.size = 26, .maxWidth = width}),
                {.at = button->at(0.5f, 0.02f)});
}
