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
constexpr float kSceneTop = 0.789f;
constexpr float kArmy = 0.39f;
constexpr float kGains = 0.27f;

}  // namespace

bool CopyHintLayer::init(const Ref<CopyDataCfg>& gate, const Callback<>& started) {
    if (!Layer::init()) return false;
    m_oStarted = started;
    Node* panel =
        uiAddWindow(this, {.title = gate->getName(), .emblem = "emblem/swords.png", .tone = WindowTone::War}).panel;
    TroopScene* scene = panel->add(TroopScene::create({.ground = TroopScene::kLair}),
                                   {.at = panel->at(0.5f, kSceneTop), .anchor = {0.5f, 1}});
    const Node* plate = scene->getPlate();
    const Size room = plate->getContentSize() * 0.9f;
    const TextStyle style{.size = 24, .color = kOnBoard.value, .box = {room.width, 0}, .align = Align::Left};
    Label* about = scene->getPlate()->add(Label::create(gate->getDesc(), style), {.at = plate->at(0.5f, 0.5f)});
    if (about->getHeight() > room.height) about->setFont(style.font, 19);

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
        0.64f, kGains, kOnPanel.caption, 1.25f);
    uiAddButton(panel, TranslateUI(Text::AttackGate), 0.5f, 0.09f, {this, &CopyHintLayer::callStart}, ButtonSize::LL,
                ButtonRank::Main);
    return true;
}

void CopyHintLayer::callStart() {
    closeScreen(this);
    m_oStarted();
}
