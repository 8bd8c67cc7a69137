#include "copies/CopyHintLayer.h"

#include "copies/Enemies.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBoss.h"
#include "model/troops/SoldierKinds.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/RewardIcon.h"
#include "uikit/panels/SoldierLooks.h"
#include "uikit/panels/TroopScene.h"

namespace {

// Of the panel.
constexpr float kHintLeft = 0.08f;
constexpr float kHintColumn = 0.28f;
constexpr float kArmy = 0.342f;
constexpr float kGains = 0.225f;
constexpr float kAttackScale = 1.25f;

}  // namespace

bool CopyHintLayer::init(const Ref<CopyDataCfg>& gate, const Callback<>& started) {
    if (!Layer::init()) return false;
    m_oStarted = started;
    Node* panel = uiAddWindow(this, {.title = gate->getName(),
                                     .emblem = "emblem/swords.png",
                                     .tone = WindowTone::War,
                                     .size = WindowSize::Tall})
                      .panel;
    TroopScene* scene = panel->add(TroopScene::create({.ground = TroopScene::kLair}),
                                   {.at = getTitleFoot(*panel), .anchor = {0.5f, 1}});
    const Node* plate = scene->getPlate();
    const Size room = plate->getContentSize() * 0.9f;
    const TextStyle style{.size = 27, .color = kOnBoard.value, .box = {room.width, 0}};
    Label* about = scene->getPlate()->add(Label::create(gate->getDesc(), style), {.at = plate->at(0.5f, 0.5f)});
    if (about->getHeight() > room.height) about->setFont(style.font, 22);

    const BaseBoss* boss = getBoss(*gate);
    SoldierCounts army{{inRags(gate->getEnemyId()), gate->getEnemyCount()}};
    std::string names = getSoldierNameByType(gate->getEnemyId());
    if (gate->getEnemySize() != 0) {
        army[inRags(gate->getEnemySize())] += gate->getTroopSize();
        names += ", " + getSoldierNameByType(gate->getEnemySize());
    }
    // Where nobody leads them, one of them stands in front.
    scene->show({boss != nullptr ? TroopScene::getHeroPicture(boss->getHeroId())
                                 : TroopScene::getSoldierPicture(inRags(gate->getEnemyId())),
                 getBossName(*gate)},
                army);
    uiAddValue(panel, TranslateUI(Text::GateArmy), names, kHintLeft, kArmy, kOnPanel, kHintColumn);
    uiAddCaption(panel, TranslateUI(Text::GateRewards), kHintLeft, kGains)
        ->setMaxWidth((kHintColumn - kHintLeft) * panel->getWidth());
    uiAddNamedRewards(
        panel,
        {{RsType::Coin, gate->getCoin()}, {RsType::Soul, gate->getSoul()}, {RsType::Experience, gate->getExperience()}},
        0.615f, kGains, kOnPanel.caption, 1.2f);
    uiAddButton(panel, TranslateUI(Text::AttackGate), 0.5f, 0.072f, {this, &CopyHintLayer::callStart}, ButtonSize::LLL,
                ButtonRank::Main)
        ->setScale(kAttackScale);
    return true;
}

void CopyHintLayer::callStart() {
    closeScreen(this);
    m_oStarted();
}
