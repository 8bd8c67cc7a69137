/*
 * Puts a zone's scene together: the ground, the player's leader on the left, the master of the
 * last gate on the right, the road at the foot, and the sum of the rewards between the heads.
 * showLeader stores the walker's picture, and showGates stores the gates and builds a new road.
 * showForecast draws on both and also brings the master up to date, so it has to follow them.
 * Leader, road, rewards and master are removed and built anew rather than altered.
 */
#include "copies/ZoneScene.h"

#include <algorithm>
#include <cmath>

#include "copies/Enemies.h"
#include "copies/RoadAhead.h"
#include "copies/ZoneLook.h"
#include "engine/scene/Mirror.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBoss.h"
#include "localdb/rows/CopyDataCfg.h"
#include "model/DataModel.h"
#include "model/heroes/Hero.h"
#include "model/role/Role.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/TroopScene.h"
#include "uikit/prizes/ResTagLayer.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// Places by fractions of its size.

/// At its foot stand the gates, and how far one would come.
constexpr float kForecastHeight = 0.55f;
/// The two who face each other.
constexpr float kLeaderHeight = 0.62f;
/// Of a leader.
constexpr float kAboveHead = 0.76f;
/// The crest of the hill hides a little of them.
constexpr float kLeaderFoot = 0.44f;
constexpr float kLeaderX = 0.18f;
/// Between their heads, what there is to gain.
constexpr Size kGainsRoom{0.38f, 0.17f};
/// The tag of a leader's name.
constexpr int kName = 1;

}  // namespace

bool ZoneScene::init(int zone, Size size, const MenuItem::Call& tapped) {
    m_oTapped = tapped;
    setContentSize(size);
    setClipping(true);
    // They set out from the left in all languages.
    setMirrored(*this, false);
    addGround(zone);
    return true;
}

void ZoneScene::addGround(int zone) {
    const Role& role = *getMyRole();
    const int look = static_cast<int>(getZoneLook(zone));
    const float foot = kLeaderFoot * getHeight();
    const Rect field{0, foot, getWidth(), getHeight() - foot};
    for (const BattleSide side : kBothSides) {
        // The attacker's half gets the player's own name and race, the other one the wolves and no
        // name.
        const bool isOwn = side == BattleSide::Attack;
        Sprite* half = add(isOwn ? createFlags("field_camp", Colours::Own, role.getName(), role.getRaceType(), look)
                                 : createFlags("field_wilds", Colours::Foe, "", kWolves, look),
                           {.z = -1});
        if (half != nullptr) fitIntoScene(*half, side, field);
    }
}

void ZoneScene::showLeader(const Hero* hero, bool hasOthers, const std::string& whoIsAway) {
    const HeroLook look = getOwnLook(hero != nullptr ? hero->getNewId() : 0);
    m_oStrWalker = hero != nullptr ? look.getLeader() : "";
    const Ref<Node> leader =
        hero != nullptr
            ? createLeader(BattleSide::Attack, look.getFigure(HeroLook::Mood::Fierce), TroopScene::describe(hero).name)
            : createLeader(BattleSide::Attack, "figure/nobody.png", TranslateUI(Text::NoHeroesYet));
    if (!whoIsAway.empty())
        leader->add(NamePlate::create(whoIsAway, {.size = 24, .maxWidth = 0.3f * getWidth()}),
                    {.at = leader->at(0.5f, kAboveHead)});
    if (hasOthers) {
        // The arrow goes to the right end of the name plate. The plate is centred on its position,
        // hence half its width.
        const Node* name = leader->getChildByTag(kName);
        leader->add(Sprite::create("SecondUIBtn/xiajiantoun.png"),
                    {.at = name->getPosition() + Point{name->getWidth() / 2, 0}, .anchor = {0.2f, 0.5f}});
    }
    remove(m_pLeader);
    m_pLeader = uiAddButton(this, makeButton({.normal = leader}, m_oTapped), kLeaderX, kLeaderFoot);
    m_pLeader->setAnchor({0.5f, 0});
    m_pLeader->closeAutoMoveLabel();
}

Ref<Node> ZoneScene::createLeader(BattleSide side, const std::string& picture, const std::string& name,
                                  float stature) const {
    const Ref<Node> leader = Node::create();
    const float height = kLeaderHeight * getHeight();
    leader->setContentSize({height, height});
    if (Sprite* figure = leader->add(Sprite::create(picture), {.at = leader->at(0.5f, 0), .anchor = {0.5f, 0}})) {
        // Pictures of different sizes come out equally tall at the same stature. The box around
        // the figure keeps its size, so a stature above 1 reaches beyond it.
        figure->setScale(stature * height / figure->getHeight());
        figure->setFlipX(side == BattleSide::Defence);
    }
    leader->add(NamePlate::create(name, {.size = 28, .maxWidth = 0.27f * getWidth()}),
                {.at = leader->at(0.5f, 0.15f), .tag = kName});
    return leader;
}

void ZoneScene::showGates(const std::vector<Ref<CopyDataCfg>>& gates, int treasure) {
    m_vecGates = gates;
    // A new road remembers no earlier place, so its first forecast sets the leader down without a
    // walk. Without gates there is no road, and showForecast passes over it.
    remove(m_pRoad);
    const Size road{getWidth(), kForecastHeight * getHeight()};
    m_pRoad = gates.empty() ? nullptr : add(RoadAhead::create(road, gates), {.z = 2});
    showGains(treasure);
}

// Adds the coins and souls of the gates, with the treasure counted among the souls: gates with 5
// and 7 souls and a treasure of 10 give 22. The scene must already have a parent, as the plate
// takes its mirroring from there.
void ZoneScene::showGains(int treasure) {
    Rewards gains{{RsType::Coin, 0}, {RsType::Soul, treasure}};
    for (const Ref<CopyDataCfg>& gate : m_vecGates) {
        gains[0].amount += gate->getCoin();
        gains[1].amount += gate->getSoul();
    }
    remove(m_pGains);
    const Size size{kGainsRoom.width * getWidth(), kGainsRoom.height * getHeight()};
    m_pGains = add(NineSlice::create("SecondUIBG/zhanbaodiwen.png", size),
                   {.at = at(0.5f, 0.98f - kGainsRoom.height / 2), .z = 1});
    // Texts are read as everywhere.
    setMirrored(*m_pGains, isMirrored(*getParent()));
    const TextStyle caption{.size = 22, .color = kOnBoard.caption, .maxWidth = 0.9f * size.width};
    m_pGains->add(Label::create(TranslateUI(Text::StageRewards), caption), {.at = m_pGains->at(0.5f, 0.76f)});
    float x = 0.3f;
    for (const Reward& gain : gains) {
        m_pGains->add(ResTagLayer::create(gain, 24), {.at = m_pGains->at(x, 0.32f)});
        x += 0.48f;
    }
}

void ZoneScene::showForecast(size_t falling, const std::string& told) {
    // One gate that holds out is enough to keep the master safe, even if it is his own.
    showMaster(falling < m_vecGates.size());
    if (m_pRoad != nullptr) m_pRoad->show(falling, m_oStrWalker, told);
}

void ZoneScene::showMaster(bool isSafe) {
    remove(m_pMaster);
    // Cleared before the early return, so that no pointer to the removed node is kept where the
    // last gate has no boss.
    m_pMaster = nullptr;
    const BaseBoss* master = m_vecGates.empty() ? nullptr : getBoss(*m_vecGates.back());
    if (master == nullptr) return;
    const HeroLook::Mood mood = isSafe ? HeroLook::Mood::Triumphant : HeroLook::Mood::Fierce;
    // The square root tempers the stature: 1.44 makes him only 1.2 times as tall.
    m_pMaster = add(createLeader(BattleSide::Defence, HeroLook(100 * master->getHeroId()).getFigure(mood),
                                 getBossName(*m_vecGates.back()), std::sqrt(getStature(*master))),
                    {.at = at(1 - kLeaderX, kLeaderFoot), .anchor = {0.5f, 0}});
}
