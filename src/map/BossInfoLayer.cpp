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
#include "uikit/panels/RewardIcon.h"
#include "uikit/panels/Vista.h"

namespace {

// Places on the panel.

constexpr float kBossLeft = 0.06f;
constexpr float kBossRewards = 0.499f;
constexpr float kPrizesRow = 0.427f;
constexpr float kPrizeScale = 0.74f;
constexpr float kBossHeading = 0.357f;
constexpr float kBossCards = 0.328f;
constexpr float kBossButtons = 0.075f;

// On the plate of the scene.

constexpr float kWordsLeft = 0.08f;
constexpr float kBossTime = 0.12f;

constexpr float kBossCardScale = 1.25f;
constexpr float kBetweenCards = 0.02f;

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
                                  .emblem = "emblem/skull.png",
                                  .tone = WindowTone::War})
                   .panel;
    HelpLayer::addButtonTo(m_pPanel, this, Text::HelpOnWorldBoss);
    addBoss();
    addDefenders();
    m_pMilitary = uiAddButton(m_pPanel, TranslateUI(Text::Attack), 0.5f, kBossButtons,
                              {this, &BossInfoLayer::callMilitary}, ButtonSize::LL, ButtonRank::Main);
    m_pViewBattle = uiAddButton(m_pPanel, TranslateUI(Text::ViewBattle), 0.7f, kBossButtons,
                                {this, &BossInfoLayer::callViewBattle}, ButtonSize::LL);
    refreshBattle();
    refreshTime();
    schedule({this, &BossInfoLayer::refreshTime});
    observe(this, "event_refresh_battle_info", &BossInfoLayer::refreshBattle);
    observe(this, "event_turn_rebel_to_village", &BossInfoLayer::eventTurnRebelToVillage);
    return true;
}

void BossInfoLayer::addBoss() {
    Node* plate = Vista::addToWindow(m_pPanel, "vista/hunt.png")->turn()->getPlate();
    const auto write = [](Node* on, Text text, Point place, Color color, float right) {
        const Size box{(right - place.x) * on->getWidth(), 0};
        const TextStyle style{.font = "幼圆", .size = 24, .color = color, .box = box, .align = Align::Left};
        on->add(Label::create(TranslateUI(text), style), {.at = on->at(place.x, place.y), .anchor = {0, 1}});
    };
    write(plate, Text::AboutWorldBoss, {kWordsLeft, 0.95f}, kOnBoard.value, 1 - kWordsLeft);
    const TextStyle words{.size = 24, .color = kOnPanel.value, .maxWidth = (1 - 2 * kBossLeft) * m_pPanel->getWidth()};
    m_pPanel->add(Label::create(TranslateUI(Text::AboutBossRewards), words), {.at = m_pPanel->at(0.5f, kBossRewards)});
    Rewards prizes;
    for (const WorldBoss::Prize& prize : WorldBoss::kPrizes) prizes.push_back({prize.prop});
    uiAddRewards(m_pPanel, prizes, 0.5f, kPrizesRow, 24)->setScale(kPrizeScale);
    Label* caption = uiAddSpIconText(plate, IconType::Time, TranslateUI(Text::BossLeavesIn), kWordsLeft, kBossTime);
    caption->setColor(kOnBoard.caption);
    m_pTimeLeft = uiAddLbl(plate, "", 0, kBossTime, kOnBoard.rare[2]);
    putItRight(caption, m_pTimeLeft, BMLayout::toUnits(10));
}

void BossInfoLayer::addDefenders() {
    const int day = getServiceOpenDays();
    const int level = WorldBoss::getHeroLevel(day);
    const TextStyle heading{.font = "Title", .size = 25, .color = kOnPanel.value};
    m_pPanel->add(Label::create(TranslateUI(Text::ItsGuards), heading), {.at = m_pPanel->at(0.5f, kBossHeading)});
    Node* hero = m_pPanel->add(Sprite::create("SecondUIBG/buduiyingxiongkuangs.png"),
                               {.at = m_pPanel->at(kBossLeft, kBossCards), .anchor = {0, 1}, .scale = kBossCardScale});
    if (const Ref<Sprite> card = getHeroSprite(WorldBoss::kHero, level))
        hero->add(card, {.at = hero->at(0.5f, 0.5f), .scale = 0.9f * hero->getHeight() / card->getHeight()});
    std::vector<Node*> guards{hero};
    for (const int type : WorldBoss::kSoldiers) {
        const SoldierCard soldier{
            .soldierType = type, .type = SoldierItemType::Boss, .heroNewId = WorldBoss::kHero, .heroLevel = level};
        const float x = guards.back()->getBoundingBox().right() / m_pPanel->getWidth() + kBetweenCards;
        guards.push_back(uiAddGuard(m_pPanel, this, {.soldier = soldier}, {x, kBossCards}));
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
    m_pMilitary->setPositionX((isFought ? 0.3f : 0.5f) * m_pPanel->getWidth());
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
