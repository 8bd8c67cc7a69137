#include "copies/CopyHintLayer.h"

#include "base/Format.h"
#include "copies/Enemies.h"
#include "copies/GainRow.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/troops/SoldierKinds.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"

namespace {

constexpr float kHintLeft = 0.12f;
constexpr float kHintColumn = 0.36f;

std::string describeTeam(int soldierType, int count) {
    return formatStr("%d × %s", count, getSoldierNameByType(soldierType));
}

}  // namespace

bool CopyHintLayer::init(const Ref<CopyDataCfg>& gate, const Callback<>& started) {
    if (!Layer::init()) return false;
    m_oStarted = started;
    Node* panel = uiAddWindow(this, {.title = gate->getName()}).panel;
    const TextStyle style{
        .size = 26, .color = kOnPanel.value, .box = {(1 - 2 * kHintLeft) * panel->getWidth(), 0}, .align = Align::Left};
    panel->add(Label::create(gate->getDesc(), style), {.at = panel->at(kHintLeft, 0.74f), .anchor = {0, 1}});
    uiAddSpSpliter(panel, 0.575f);
    const std::string leader = getBossName(*gate);
    uiAddValue(panel, TranslateUI(Text::GateLeader), leader.empty() ? " -- " : leader, kHintLeft, 0.52f, kOnPanel,
               kHintColumn);
    uiAddValue(panel, TranslateUI(Text::GateArmy), describeTeam(gate->getEnemyId(), gate->getEnemyCount()), kHintLeft,
               0.45f, kOnPanel, kHintColumn);
    if (gate->getEnemySize() != 0)
        uiAddLbl(panel, describeTeam(gate->getEnemySize(), gate->getTroopSize()), kHintColumn, 0.39f, kOnPanel.value);
    uiAddSpSpliter(panel, 0.335f);
    uiAddLbl(panel, TranslateUI(Text::GateRewards), kHintLeft, 0.28f, kOnPanel.caption);
    addGainRow(
        panel,
        {{RsType::Coin, gate->getCoin()}, {RsType::Soul, gate->getSoul()}, {RsType::Experience, gate->getExperience()}},
        0.21f);
    uiAddButton(panel, TranslateUI(Text::AttackGate), 0.5f, 0.1f, {this, &CopyHintLayer::callStart}, ButtonSize::L);
    return true;
}

void CopyHintLayer::callStart() {
    closeScreen(this);
    m_oStarted();
}
