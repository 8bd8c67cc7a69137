/*
 * Builds the page about the world boss and keeps it current while it stands open. init lays out
 * scene, prizes, guards and buttons once; the refresh methods then change only what can vary.
 * refreshHunter looks up the troop that would go and keeps it in m_pHunter, together with
 * m_bIsAway, and both the odds and the attack button rely on that pair. A tap on attack passes the
 * checks in callMilitary, then the scene, and ends in the preparation of the fight or in the
 * military page. The page closes itself when the time is up or when the boss's node turns into a
 * village.
 */
#include "map/BossInfoLayer.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NodeId.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "map/GuardCard.h"
#include "map/MammothHunt.h"
#include "map/NodeFacts.h"
#include "model/DataModel.h"
#include "model/city/CityHelper.h"
#include "model/troops/TroopOrders.h"
#include "model/world/MarchPlan.h"
#include "model/world/Scouted.h"
#include "model/world/WorldBoss.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/Goers.h"
#include "uikit/maps/OddsBar.h"
#include "uikit/maps/Sending.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/people/ItemCards.h"
#include "uikit/prizes/RewardIcon.h"

namespace {

/// Of the dark strip below the page's title on which the time stands, in pixels.
constexpr float kTimeHeight = 68;

// Up from the page's foot, in pixels.
constexpr float kButtons = 58;
constexpr float kGuards = 216;
constexpr float kPrizesRow = 338;
constexpr float kPrizesWords = 410;
constexpr float kWords = 498;
// The scene starts here. up() measures the other heights against this one, so whatever stands
// below the scene needs a smaller number.
constexpr float kSceneFoot = 560;
/// Of the page's width: a higher one would leave no room for the hunters beside the beast.
constexpr float kHighestScene = 0.9f;

constexpr float kPrizeScale = 0.86f;
constexpr float kBetweenPrizes = 46;
/// Below a prize it says what one has to do for it.
constexpr float kBelowPrize = 6;
constexpr float kMargin = 0.06f;
constexpr float kGuardScale = 0.86f;
constexpr float kGuardHeight = 118;
constexpr float kHeroScale = 1.02f * kGuardScale;
constexpr float kBetweenGuards = 0.025f;
/// Behind the time that is left.
constexpr float kAwayWidth = 0.4f;
/// Of the page's width: what stands before them.
constexpr float kGuardsWords = 0.24f;

}  // namespace

bool BossInfoLayer::init(const NodeInfo& node) {
    if (!WorldBoss::isThere()) LOG_WARN("Out of boss periods");
    if (!WorldBoss::isThere() || !Layer::init()) return false;
    setTag(iTAG_BOSS_INFO);
    LOG_DEBUG("%s", node.ShortDebugString());
    m_oNode = node;
    m_lEndMillis = WorldBoss::sm_llBossTime + WorldBoss::sm_llBossDuration;
    const NodePlace cell = resolve(node.nodeid());
    uiAddPage(this, {.title = formatStr(TranslateUI(Text::WorldBossAt), cell.x, cell.y),
                     .help = Text::HelpOnWorldBoss,
                     .board = Board::None});
    m_pPanel = add(Node::create());
    m_pPanel->setContentSize(getContentSize());
    addScene();
    addBoss();
    addDefenders();
    m_pMilitary = uiAddButton(m_pPanel, TranslateUI(Text::Attack), 0.5f, up(kButtons),
                              {this, &BossInfoLayer::callMilitary}, ButtonSize::LLL, ButtonRank::Main);
    m_pViewBattle = uiAddButton(m_pPanel, TranslateUI(Text::ViewBattle), 0.77f, up(kButtons),
                                {this, &BossInfoLayer::callViewBattle}, ButtonSize::LL);
    // These need the labels and buttons made above. The first refreshHunter also fills the place
    // of the odds, since m_pOdds is still null then.
    refreshBattle();
    refreshTime();
    refreshHunter();
    schedule({this, &BossInfoLayer::refreshTime});
    schedule({this, &BossInfoLayer::refreshHunter}, {.every = 1});
    observe(this, "event_refresh_battle_info", &BossInfoLayer::refreshBattle);
    observe(this, "event_turn_rebel_to_village", &BossInfoLayer::eventTurnRebelToVillage);
    return true;
}

float BossInfoLayer::up(float pixels) const {
    // The scene may be at most 0.9 of the width high; on a higher page its foot rises, and
    // everything below spreads in proportion. If the foot lies at 840 pixels instead of 560, the
    // buttons' 58 become 58 / 560 * 840 = 87. On a low page the foot stays at 560 and the heights
    // hold as written.
    const float foot = std::max(BMLayout::toUnits(kSceneFoot), getHeight() - kPageHead - kHighestScene * getWidth());
    return pixels / kSceneFoot * foot / getHeight();
}

void BossInfoLayer::addScene() {
    const float top = getHeight() - kPageHead;
    // For kSceneFoot, up() gives back exactly the foot it reckons with, so the scene begins where
    // the spread of the lower parts ends.
    const float foot = up(kSceneFoot) * getHeight();
    const float strip = BMLayout::toUnits(kTimeHeight);
    m_pHunt = m_pPanel->add(
        MammothHunt::create(WorldBoss::getGrowth(getServiceOpenDays()), {{getWidth(), top}, foot, top - strip}));
    m_pPanel->add(NineSlice::create("SecondUIBG/zhanbaodiwen.png", {getWidth(), strip}),
                  {.at = {0, top - strip}, .anchor = {0, 0}});
}

void BossInfoLayer::addBoss() {
    // The middle of the dark strip as a fraction of the height, counted down from the top: the
    // page's head and half of the strip's 68 pixels.
    const float time = 1 - (kPageHead + BMLayout::toUnits(kTimeHeight) / 2) / getHeight();
    Label* caption = uiAddSpIconText(m_pPanel, IconType::Time, TranslateUI(Text::BossLeavesIn), kMargin, time);
    caption->setColor(kOnBoard.value);
    // Anchored at its left edge, so that a change of the text moves only its right end and the
    // caption beside it can stay where it is.
    m_pTimeLeft = m_pPanel->add(Label::create("", {.font = "Title", .size = 36}), {.anchor = {0, 0.5f}});
    putItRight(caption, m_pTimeLeft, BMLayout::toUnits(10));
    const TextStyle news{.size = 28, .color = kOnBoard.bad, .maxWidth = kAwayWidth * m_pPanel->getWidth()};
    m_pAway = m_pPanel->add(Label::create("", news), {.at = m_pPanel->at(1 - kMargin, time), .anchor = {1, 0.5f}});
    const float width = (1 - 2 * kMargin) * m_pPanel->getWidth();
    const TextStyle heading{.font = "Title", .size = 26, .color = kOnPanel.value, .maxWidth = width};
    m_pPanel->add(Label::create(TranslateUI(Text::AboutBossRewards), heading),
                  {.at = m_pPanel->at(0.5f, up(kPrizesWords))});
    Node* row =
        uiAddRewards(m_pPanel, WorldBoss::getPrizes(CityHelper::getHallLevel()), 0.5f, up(kPrizesRow), kBetweenPrizes);
    row->setScale(kPrizeScale);
    // This is a copy of the list. The loop adds labels to the same row, and they must not be taken
    // for further prizes.
    const std::vector<Ref<Node>> icons = row->getChildren();
    for (size_t i = 0; i < icons.size(); ++i) {
        // The words may use the icon's width and nine tenths of the gap, 41.4 of 46 pixels, so
        // that neighbours keep a little distance. As children of the row they shrink with it: size
        // 24 shows as about 20.6.
        const float room = icons[i]->getWidth() + BMLayout::toUnits(0.9f * kBetweenPrizes);
        // The texts are found by counting on from the first one, so they have to follow each other
        // in the order of the prizes.
        row->add(Label::create(TranslateUI(Text::FirstMammothRank + static_cast<int>(i)),
                               {.size = 24, .color = kOnPanel.caption, .box = {room, 0}}),
                 {.at = {icons[i]->getPosition().x, -BMLayout::toUnits(kBelowPrize)}, .anchor = {0.5f, 1}});
    }
}

void BossInfoLayer::showOdds() {
    // Bar and words share this one pointer, so whichever stands there goes before the next is
    // added.
    m_pPanel->remove(m_pOdds);
    const std::optional<scoutEnd> seen = findGuards(m_oNode);
    // The bar needs both sides: what is known of the guards and a troop to set against them. If
    // either is missing, the words about the boss take the same place.
    if (seen && m_pHunter != nullptr) {
        m_pOdds = m_pPanel->add(OddsBar::create(m_pHunter, Opponent(*seen, ActionType::Attack), true),
                                {.at = m_pPanel->at(0.5f, up(kWords)), .anchor = {0.5f, 0.5f}});
        return;
    }
    const TextStyle words{
        .size = 25, .color = kOnPanel.value, .box = {0.96f * (1 - 2 * kMargin) * m_pPanel->getWidth(), 0}};
    m_pOdds =
        m_pPanel->add(Label::create(TranslateUI(Text::AboutWorldBoss), words), {.at = m_pPanel->at(0.5f, up(kWords))});
}

// Sets the caption, the hero and the soldiers side by side. The variable right holds the right
// edge of the last part, and each next part starts 0.025 of the width behind it.
void BossInfoLayer::addDefenders() {
    const int level = WorldBoss::getHeroLevel(getServiceOpenDays());
    const float width = m_pPanel->getWidth();
    float right = kMargin * width;
    std::vector<Node*> row;
    // A part that could not be made is passed over and leaves no gap, because right stays where it
    // was.
    const auto note = [&](Node* part) {
        if (part == nullptr) return;
        row.push_back(part);
        right = part->getBoundingBox().right();
    };
    // up(kGuards) is the upper edge of the cards. The caption is centred 59 pixels below it, at
    // half of a card's 118.
    note(m_pPanel->add(
        Label::create(TranslateUI(Text::ItsGuards),
                      {.font = "Title", .size = 26, .color = kOnPanel.value, .maxWidth = kGuardsWords * width}),
        {.at = {right, up(kGuards) * m_pPanel->getHeight() - BMLayout::toUnits(kGuardHeight) / 2},
         .anchor = {0, 0.5f}}));
    const auto next = [&] { return Point{right / width + kBetweenGuards, up(kGuards)}; };
    note(addHero(next(), level));
    // Each kind shows the same count, which the node carries in its hall level; at 0 the card is
    // made without a count.
    for (const int type : WorldBoss::kSoldiers) {
        const SoldierCard soldier{
            .soldierType = type, .type = SoldierItemType::Boss, .heroNewId = WorldBoss::kHero, .heroLevel = level};
        // Some servers keep it a secret.
        const std::optional<int> count =
            m_oNode.halllevel() > 0 ? std::optional<int>(m_oNode.halllevel()) : std::nullopt;
        Node* guard = uiAddGuard(m_pPanel, this, {.soldier = soldier, .count = count}, next());
        // Scaled before note() reads the bounding box, or the next card would start at the wrong
        // edge. The factor multiplies the scale that the card already has.
        if (guard != nullptr) guard->setScale(kGuardScale * guard->getScaleX());
        note(guard);
    }
    // They stand in the page's middle.
    const float aside = ((1 - kMargin) * width - right) / 2;
    // Half of the room left before the right margin. With a width of 1000 and the last edge at 800
    // it is (940 - 800) / 2 = 70: the row moves from 60–800 to 130–870, with 130 free on either
    // side.
    for (Node* part : row) part->setPositionX(part->getPosition().x + aside);
}

// The place is the upper left corner of the frame, as a fraction of the page. Without a frame
// there is no portrait either, and the null that comes back is one that note() accepts.
Node* BossInfoLayer::addHero(Point place, int level) {
    Node* hero = m_pPanel->add(Sprite::create("SecondUIBG/buduiyingxiongkuangs.png"),
                               {.at = m_pPanel->at(place.x, place.y), .anchor = {0, 1}, .scale = kHeroScale});
    if (hero != nullptr)
        hero->add(getHeroSprite(HeroLook(WorldBoss::kHero), level),
                  {.at = hero->at(0.5f, 0.5f), .height = 0.9f * hero->getHeight()});
    return hero;
}

void BossInfoLayer::refreshTime() {
    const int64_t millis = m_lEndMillis - getMillisServer();
    // Both have to hold: time is left by the end noted in init, and the model still counts it as
    // boss time. Milliseconds are cut to whole seconds, so the last 999 show as 0.
    if (millis >= 0 && WorldBoss::sm_bIsBossTime) return m_pTimeLeft->setText(formatTimeLeft(millis / 1000));
    LOG_DEBUG("The boss leaves");
    closeScreen(this);
}

void BossInfoLayer::refreshBattle() {
    const bool isFought = isFoughtFor(m_oNode.nodeid());
    m_pViewBattle->setVisible(isFought);
    // The attack button stands in the middle while it is alone, and moves to 0.33 to make room for
    // the other one at 0.77.
    m_pMilitary->setPositionX((isFought ? 0.33f : 0.5f) * m_pPanel->getWidth());
}

void BossInfoLayer::refreshHunter() {
    const Ref<Troop> hunter = findGoer({.node = m_oNode, .action = ActionType::Attack});
    const bool isAway = hunter != nullptr && !isAtRest(*hunter);
    // The odds are built anew only when the troop or its being away has changed, not at each call
    // of the schedule.
    if (m_pOdds == nullptr || hunter != m_pHunter || isAway != m_bIsAway) {
        // Both fields are set before showOdds, which reads m_pHunter.
        m_pHunter = hunter;
        m_bIsAway = isAway;
        showOdds();
        setPale(*m_pMilitary, isAway);
    }
    // Written at each call, since what is said of the return can change while the troop stays the
    // same.
    m_pAway->setText(isAway ? findReturn(*hunter).describe() : "");
}

/// He is beaten.
void BossInfoLayer::eventTurnRebelToVillage(int nodeId) {
    if (nodeId == m_oNode.nodeid()) closeScreen(this);
}

void BossInfoLayer::callMilitary() {
    if (ShownLand::sm_eLandType != getLandIdOfMyCity() || isUnderProtection(m_oNode))
        return showWarning(TranslateUI(Text::CantCrossToOtherLand));
    // m_bIsAway is set only along with a troop, so m_pHunter can be used here without a check. If
    // there is a way to get other men, the player is told of it; otherwise he hears when this
    // troop is back.
    if (m_bIsAway) {
        const Missing men = missTroops(true);
        return men.way ? tell(men) : showWarning(findReturn(*m_pHunter).describe());
    }
    // Handed to the scene to be run from there. It looks at m_pHunter only when it runs, as
    // refreshHunter may have put another troop there by then; without one that can march, the
    // military page opens.
    const auto hunt = [this] {
        const MarchPlan plan{.node = m_oNode, .action = ActionType::Attack};
        const bool isReady = m_pHunter != nullptr && canMarch(*m_pHunter, plan);
        isReady ? prepareFight(*m_pHunter, plan, this) : openMilitary(m_oNode, this);
    };
    m_pHunt->provoke({this, hunt});
}

void BossInfoLayer::callViewBattle() {
    openScreen("BattleGroundInfoLayer", m_oNode);
}
