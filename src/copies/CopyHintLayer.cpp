/*
 * Shows one gate before the attack: its place and holder on a stage, a description, the soldiers
 * there, the likely outcome where a forecast is given, and the rewards. init builds everything
 * from the gate's row with showPlace and addGuard and keeps nothing but the callback. The button
 * leads to callStart, which closes the window first and then runs that callback.
 */
#include "copies/CopyHintLayer.h"

#include <algorithm>
#include <cmath>

#include "base/Format.h"
#include "copies/Enemies.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBoss.h"
#include "model/troops/SoldierKinds.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/maps/OddsBar.h"
#include "uikit/maps/PlaceFacts.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/OpenStage.h"
#include "uikit/people/ItemCards.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/people/TroopScene.h"
#include "uikit/prizes/RewardIcon.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// Of the panel.
constexpr float kHintLeft = 0.08f;
constexpr float kArmyY = 0.55f;
constexpr float kCardHeight = 0.2f;
// Two cards fit: the second stands at 0.36 + 0.3 = 0.66.
constexpr float kFirstCard = 0.36f;
constexpr float kCardStep = 0.3f;
/// How the fight would go stands below the army's caption.
constexpr Point kOdds{0.155f, 0.49f};
constexpr float kOddsWidth = 0.17f;
constexpr float kOddsLetters = 26;
constexpr float kGains = 0.3f;
constexpr float kGainsX = 0.6f;
constexpr float kAttackY = 0.095f;
constexpr float kAttackScale = 1.35f;
// On the stage: the place, and before it who holds it.
constexpr float kPlaceX = 0.33f;
constexpr float kFoeX = 0.74f;
constexpr float kFoeHeight = 0.86f;
/// His name stands beside the window's cross.
constexpr float kFoeNameX = 0.67f;
constexpr float kFoeNameWidth = 0.36f;

/// The land that a zone lies in, and the hour: below the mountains and in the dragon's smoke it is night.
int getLand(int zone) {
    constexpr int kLands[] = {2, 2, 1, 2, 2, 1, 3, 12, 12, 2};
    // Zones count from 1 and the table from 0. Raising the zone to 1 comes before the cast, as a
    // negative number would turn into a huge one and end at the last land. Zone 7 gives 3, and
    // zone 11 the same as zone 10.
    return kLands[std::clamp<size_t>(static_cast<size_t>(std::max(zone, 1)), 1, std::size(kLands)) - 1];
}

void addGuard(Node* panel, int soldierType, int count, float x) {
    panel->add(getSoldierSprite(inRags(soldierType), count, false),
               {.at = panel->at(x, kArmyY), .height = kCardHeight * panel->getHeight()});
    // Names get 0.96 of the step between cards, so that two of them side by side don't touch.
    const TextStyle style{.size = 24, .color = kOnPanel.value, .maxWidth = 0.96f * kCardStep * panel->getWidth()};
    panel->add(Label::create(getSoldierNameByType(soldierType), style),
               {.at = panel->at(x, kArmyY - kCardHeight / 2 - 0.026f)});
}

}  // namespace

bool CopyHintLayer::init(const Ref<CopyDataCfg>& gate, int treasure, const std::optional<Forecast>& forecast,
                         const Callback<>& started) {
    if (!Layer::init()) return false;
    m_oStarted = started;
    Node* panel = uiAddWindow(this, {.title = gate->getName(), .emblem = nullptr, .tone = WindowTone::War}).panel;
    showPlace(panel, *gate);
    Node* plate = uiAddPlacePlate(panel, 1);
    const TextStyle style{.size = 26, .color = kOnBoard.value, .box = {0.94f * plate->getWidth(), 0}};
    plate->add(Label::create(gate->getDesc(), style), {.at = plate->at(0.5f, 0.5f)});

    uiAddCaption(panel, TranslateUI(Text::GateArmy), kHintLeft, kArmyY);
    if (forecast) {
        // All men are fresh again at the next gate: no victory is costly.
        constexpr int kMostLost = 6;
        Forecast shown = *forecast;
        // At most a sixth is shown as lost after a victory: of 30 men sent with 10 back it tells
        // 25. Below six men the division gives 0, and all come back.
        if (shown.isWon()) shown.back = std::max(shown.back, shown.sent - shown.sent / kMostLost);
        const OddsBar::Verdict& verdict = OddsBar::judge(shown);
        const TextStyle letters{.size = kOddsLetters, .maxWidth = kOddsWidth * panel->getWidth()};
        panel->add(NamePlate::create(TranslateUI(verdict.word), letters), {.at = panel->at(kOdds.x, kOdds.y)})
            ->setGround(verdict.plate);
    }
    addGuard(panel, gate->getEnemyId(), gate->getEnemyCount(), kFirstCard);
    // Here getEnemySize gives the kind of a second troop and getTroopSize its number; a kind of 0
    // means that there is none.
    if (gate->getEnemySize() != 0) addGuard(panel, gate->getEnemySize(), gate->getTroopSize(), kFirstCard + kCardStep);
    uiAddCaption(panel, TranslateUI(Text::GateRewards), kHintLeft, kGains);
    // The treasure goes into the gate's own souls: 20 and 5 are shown as 25.
    uiAddNamedRewards(panel,
                      {{RsType::Coin, gate->getCoin()},
                       {RsType::Soul, gate->getSoul() + treasure},
                       {RsType::Experience, gate->getExperience()}},
                      kGainsX, kGains, kOnPanel.caption, 1.27f);
    uiAddButton(panel, TranslateUI(Text::AttackGate), 0.5f, kAttackY, {this, &CopyHintLayer::callStart},
                ButtonSize::LLL, ButtonRank::Main)
        ->setScale(kAttackScale);
    return true;
}

void CopyHintLayer::showPlace(Node* panel, const CopyDataCfg& gate) {
    OpenStage* stage = OpenStage::addTo(panel, formatStr("map/open_land_%d.png", getLand(gate.getId())));
    stage->stand(getGatePicture(gate), 1, kPlaceX);
    // Where nobody leads them, one of them stands in front, without a name.
    const BaseBoss* boss = getBoss(gate);
    // The root tempers the stature: a boss of 1.44 is drawn 1.2 times as high, at 0.86 * 1.2 =
    // 1.032.
    stage->stand(boss != nullptr ? getFoe(*boss).getLeader() : TroopScene::getSoldierPicture(inRags(gate.getEnemyId())),
                 kFoeHeight * (boss != nullptr ? std::sqrt(getStature(*boss)) : 1), kFoeX);
    if (boss == nullptr) return;
    const std::string leader = TranslateUI(Text::GateLeader) + " " + getBossName(gate);
    stage->add(NamePlate::create(leader, {.size = 28, .maxWidth = kFoeNameWidth * stage->getWidth()}),
               {.at = stage->at(kFoeNameX, 0.06f), .z = 1});
}

void CopyHintLayer::callStart() {
    // Copied first, because closing may destroy this layer and its member with it, and the
    // callback has to run afterwards.
    const Callback<> started = m_oStarted;
    closeScreen(this);
    started();
}
