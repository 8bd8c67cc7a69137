#include "map/BossInfoLayer.h"

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NodeId.h"
#include "base/TimeText.h"
#include "engine/render/Pictures.h"
#include "localdb/Texts.h"
#include "map/GuardCard.h"
#include "map/NodeFacts.h"
#include "model/DataModel.h"
#include "model/world/WorldBoss.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/Openings.h"
#include "uikit/Screens.h"
#include "uikit/boxes/HelpLayer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/ItemCards.h"

namespace {

// Places on the panel.

constexpr float kBossLeft = 0.13f;
constexpr float kBossFirstLine = 0.655f;
constexpr float kBossSecondLine = 0.405f;
constexpr float kBossHeading = 0.37f;
constexpr float kBossCards = 0.34f;
constexpr float kBossButtons = 0.09f;
constexpr Point kBossPicture{0.87f, 0.632f};

constexpr float kBossCardScale = 1.25f;
constexpr float kBetweenCards = 0.015f;

}  // namespace

bool BossInfoLayer::init(const NodeInfo& node) {
    if (!WorldBoss::isThere()) LOG_WARN("Out of boss periods");
    if (!WorldBoss::isThere() || !Layer::init()) return false;
    setTag(iTAG_BOSS_INFO);
    LOG_DEBUG("%s", node.ShortDebugString());
    m_oNode = node;
    m_lEndMillis = WorldBoss::sm_llBossTime + WorldBoss::sm_llBossDuration;
    const NodePlace cell = resolve(node.nodeid());
    m_pPanel = uiAddWindow(this, {.title = formatStr(TranslateUI(Text::WorldBossAt), cell.x, cell.y)}).panel;
    HelpLayer::addButtonTo(m_pPanel, this, Text::HelpOnWorldBoss);
    addText(Text::AboutWorldBoss, {kBossLeft, 0.755f}, 0.75f);
    uiAddSpSpliter(m_pPanel, kBossFirstLine);
    addBoss();
    uiAddSpSpliter(m_pPanel, kBossSecondLine);
    addDefenders();
    uiAddButton(m_pPanel, TranslateUI(Text::Military), 0.33f, kBossButtons, {this, &BossInfoLayer::callMilitary});
    m_pViewBattle = uiAddButton(m_pPanel, TranslateUI(Text::ViewBattle), 0.66f, kBossButtons,
                                {this, &BossInfoLayer::callViewBattle});
    refreshBattle();
    refreshTime();
    schedule({this, &BossInfoLayer::refreshTime});
    observe(this, "event_refresh_battle_info", &BossInfoLayer::refreshBattle);
    observe(this, "event_turn_rebel_to_village", &BossInfoLayer::eventTurnRebelToVillage);
    return true;
}

void BossInfoLayer::addText(Text text, Point place, float width) {
    const TextStyle style{.font = "幼圆",
                          .size = 24,
                          .color = kOnPanel.value,
                          .box = {width * m_pPanel->getWidth(), 0},
                          .align = Align::Left};
    m_pPanel->add(Label::create(TranslateUI(text), style), {.at = m_pPanel->at(place.x, place.y), .anchor = {0, 1}});
}

void BossInfoLayer::addBoss() {
    m_pPanel->add(Sprite::create("battle/bossInSnow.png"),
                  {.at = m_pPanel->at(kBossPicture.x, kBossPicture.y), .anchor = {1, 1}, .scale = 0.92f});
    addText(Text::AboutBossRewards, {kBossLeft, 0.635f}, 0.38f);
    m_pTimeLeft = uiAddValue(m_pPanel, TranslateUI(Text::BossLeavesIn), "", kBossLeft, 0.44f);
}

void BossInfoLayer::addDefenders() {
    const int day = getServiceOpenDays();
    const int level = WorldBoss::getHeroLevel(day);
    uiAddCaption(m_pPanel, TranslateUI(Text::Defenders), kBossLeft, kBossHeading);
    Node* hero = m_pPanel->add(Sprite::create("SecondUIBG/buduiyingxiongkuangs.png"),
                               {.at = m_pPanel->at(kBossLeft, kBossCards), .anchor = {0, 1}, .scale = kBossCardScale});
    if (const Ref<Sprite> card = getHeroSprite(WorldBoss::kHero, level))
        hero->add(card, {.at = hero->at(0.5f, 0.5f), .scale = 0.9f * hero->getHeight() / card->getHeight()});
    const Node* last = hero;
    for (const int type : WorldBoss::kSoldiers) {
        const SoldierCard soldier{
            .soldierType = type, .type = SoldierItemType::Boss, .heroNewId = WorldBoss::kHero, .heroLevel = level};
        const float x = last->getBoundingBox().right() / m_pPanel->getWidth() + kBetweenCards;
        last = uiAddGuard(m_pPanel, this, {.soldier = soldier}, {x, kBossCards});
    }
}

void BossInfoLayer::refreshTime() {
    const int64_t millis = m_lEndMillis - getMillisServer();
    if (millis >= 0 && WorldBoss::sm_bIsBossTime) return m_pTimeLeft->setText(formatSecondEx(millis / 1000));
    LOG_DEBUG("The boss leaves");
    closeScreen(this);
}

void BossInfoLayer::refreshBattle() {
    setUsable(m_pViewBattle, isFoughtFor(m_oNode.nodeid()));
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
