#include "map/BossInfoLayer.h"

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NodeId.h"
#include "engine/render/Pictures.h"
#include "localdb/Texts.h"
#include "map/GuardCard.h"
#include "map/NodeFacts.h"
#include "model/DataModel.h"
#include "model/world/WorldBoss.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/Openings.h"
#include "uikit/Screens.h"
#include "uikit/boxes/HelpLayer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/ItemCards.h"
#include "uikit/panels/OpenStage.h"
#include "uikit/panels/RewardIcon.h"

namespace {

// Places on the panel.

/// A little larger than the room above the window.
constexpr float kBossSize = 1.04f;
constexpr float kTime = 0.737f;
constexpr float kWords = 0.665f;
constexpr float kPrizesWords = 0.583f;
constexpr float kPrizesRow = 0.495f;
constexpr float kPrizeScale = 0.92f;
constexpr float kGuardsWords = 0.41f;
constexpr float kGuards = 0.383f;
constexpr float kButtons = 0.083f;

constexpr float kMargin = 0.06f;
constexpr float kHeroScale = 1.4f;
constexpr float kBetweenGuards = 0.025f;

}  // namespace

bool BossInfoLayer::init(const NodeInfo& node) {
    if (!WorldBoss::isThere()) LOG_WARN("Out of boss periods");
    if (!WorldBoss::isThere() || !Layer::init()) return false;
    setTag(iTAG_BOSS_INFO);
    LOG_DEBUG("%s", node.ShortDebugString());
    m_oNode = node;
    m_lEndMillis = WorldBoss::sm_llBossTime + WorldBoss::sm_llBossDuration;
    const NodePlace cell = resolve(node.nodeid());
    m_pPanel = uiAddWindow(this, {.title = formatStr(TranslateUI(Text::WorldBossAt), cell.x, cell.y),
                                  .emblem = nullptr,
                                  .tone = WindowTone::War})
                   .panel;
    OpenStage::addTo(m_pPanel, "raise/night.png")->stand("raise/hunt.png", kBossSize);
    HelpLayer::addButtonTo(m_pPanel, this, Text::HelpOnWorldBoss);
    addBoss();
    addDefenders();
    m_pMilitary = uiAddButton(m_pPanel, TranslateUI(Text::Attack), 0.5f, kButtons, {this, &BossInfoLayer::callMilitary},
                              ButtonSize::LLL, ButtonRank::Main);
    m_pViewBattle = uiAddButton(m_pPanel, TranslateUI(Text::ViewBattle), 0.77f, kButtons,
                                {this, &BossInfoLayer::callViewBattle}, ButtonSize::LL);
    refreshBattle();
    refreshTime();
    schedule({this, &BossInfoLayer::refreshTime});
    observe(this, "event_refresh_battle_info", &BossInfoLayer::refreshBattle);
    observe(this, "event_turn_rebel_to_village", &BossInfoLayer::eventTurnRebelToVillage);
    return true;
}

void BossInfoLayer::addBoss() {
    Label* caption = uiAddSpIconText(m_pPanel, IconType::Time, TranslateUI(Text::BossLeavesIn), 0.27f, kTime);
    m_pTimeLeft =
        m_pPanel->add(Label::create("", {.font = "Title", .size = 34, .color = kOnPanel.bad}), {.anchor = {0, 0.5f}});
    putItRight(caption, m_pTimeLeft, BMLayout::toUnits(10));
    const float width = (1 - 2 * kMargin) * m_pPanel->getWidth();
    const TextStyle words{.size = 25, .color = kOnPanel.value, .box = {width, 0}};
    m_pPanel->add(Label::create(TranslateUI(Text::AboutWorldBoss), words), {.at = m_pPanel->at(0.5f, kWords)});
    addHeading(Text::AboutBossRewards, kPrizesWords);
    Rewards prizes;
    for (const WorldBoss::Prize& prize : WorldBoss::kPrizes) prizes.push_back({prize.prop});
    uiAddRewards(m_pPanel, prizes, 0.5f, kPrizesRow, 24)->setScale(kPrizeScale);
}

void BossInfoLayer::addHeading(Text text, float height) {
    const float width = (1 - 2 * kMargin) * m_pPanel->getWidth();
    const TextStyle heading{.font = "Title", .size = 26, .color = kOnPanel.value, .maxWidth = width};
    m_pPanel->add(Label::create(TranslateUI(text), heading), {.at = m_pPanel->at(0.5f, height)});
}

void BossInfoLayer::addDefenders() {
    const int day = getServiceOpenDays();
    const int level = WorldBoss::getHeroLevel(day);
    addHeading(Text::ItsGuards, kGuardsWords);
    Node* hero = m_pPanel->add(Sprite::create("SecondUIBG/buduiyingxiongkuangs.png"),
                               {.at = m_pPanel->at(kMargin, kGuards), .anchor = {0, 1}, .scale = kHeroScale});
    if (const Ref<Sprite> card = getHeroSprite(WorldBoss::kHero, level))
        hero->add(card, {.at = hero->at(0.5f, 0.5f), .scale = 0.9f * hero->getHeight() / card->getHeight()});
    std::vector<Node*> guards{hero};
    for (const int type : WorldBoss::kSoldiers) {
        const SoldierCard soldier{
            .soldierType = type, .type = SoldierItemType::Boss, .heroNewId = WorldBoss::kHero, .heroLevel = level};
        const float x = guards.back()->getBoundingBox().right() / m_pPanel->getWidth() + kBetweenGuards;
        guards.push_back(uiAddGuard(m_pPanel, this, {.soldier = soldier}, {x, kGuards}));
    }
    const float free = m_pPanel->getWidth() - hero->getBoundingBox().x - guards.back()->getBoundingBox().right();
    for (Node* guard : guards) guard->setPositionX(guard->getPosition().x + free / 2);
}

void BossInfoLayer::refreshTime() {
    const int64_t millis = m_lEndMillis - getMillisServer();
    if (millis >= 0 && WorldBoss::sm_bIsBossTime) return m_pTimeLeft->setText(formatTimeLeft(millis / 1000));
    LOG_DEBUG("The boss leaves");
    closeScreen(this);
}

void BossInfoLayer::refreshBattle() {
    const bool isFought = isFoughtFor(m_oNode.nodeid());
    m_pViewBattle->setVisible(isFought);
    m_pMilitary->setPositionX((isFought ? 0.33f : 0.5f) * m_pPanel->getWidth());
}

/// He is beaten.
void BossInfoLayer::eventTurnRebelToVillage(int nodeId) {
    if (nodeId == m_oNode.nodeid()) closeScreen(this);
}

void BossInfoLayer::callMilitary() {
    if (ShownLand::sm_eLandType != getLandIdOfMyCity() || isUnderProtection(m_oNode))
        return showToast(TranslateUI(Text::CantCrossToOtherLand));
    openMilitary(m_oNode, this);
}

void BossInfoLayer::callViewBattle() {
    openScreen("BattleGroundInfoLayer", m_oNode);
}
