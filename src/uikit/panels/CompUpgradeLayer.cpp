#include "uikit/panels/CompUpgradeLayer.h"

#include "base/SceneTable.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBuilding.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/TextLook.h"
#include "uikit/Things.h"
#include "uikit/alerts/UpgradeAlert.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/Reading.h"
#include "uikit/widgets/Buttons.h"

namespace {

constexpr int kDialogOrder = 9;

Node* addPanel(Node* strip) {
    const Size size = BMLayout::choose<Size>({635, 185}, {635, 201}, {766, 178});
    return strip->add(NineSlice::create("SecondUIBG/di001.pvr.ccz", size),
                      {.at = strip->at(0.5f, BMLayout::choose(0.815f, 0.824f, 0.824f))});
}

}  // namespace

bool CompUpgradeLayer::init(const Ref<Building>& building, const MenuItem::Call& upgrade) {
    if (!Layer::init()) return false;
    m_pBuilding = building;
    const BaseBuilding* kind = rowsOf<BaseBuilding>().find(building->getType());
    Node* panel = addPanel(this);
    followReading(panel);
    const Ref<Sprite> icon = kind != nullptr ? Sprite::create(kind->getIconName()) : nullptr;
    m_pIcon = panel->add(icon != nullptr ? icon : Sprite::create(), {.at = panel->at(0.13f, 0.5f)});
    addTexts(panel, kind != nullptr ? kind->getBuildingDesc() : "");
    const MenuItem::Call openDialog{this, &CompUpgradeLayer::callUpgrade};
    m_pUpgrade = uiAddButton(panel, TranslateUI(Text::Upgrade), 0.87f, 0.5f, upgrade ? upgrade : openDialog);
    nameThing(*m_pUpgrade, Thing::Upgrade);
    observe(this, "event_refresh_building_level", &CompUpgradeLayer::eventRefreshLevel);
    return true;
}

void CompUpgradeLayer::addTexts(Node* panel, const std::string& description) {
    const float x = m_pIcon->getBoundingBox().right() + BMLayout::toUnits(8);
    m_pLevel = panel->add(Label::create("", {.font = "Helvetica-Bold", .size = 32, .color = kOnPanel.caption}));
    eventRefreshLevel();
    const Label* text = panel->add(Label::create(description, {.font = "Helvetica-Bold",
                                                               .size = 20,
                                                               .color = kOnPanel.value,
                                                               .box = {panel->getWidth() / 2, 0},
                                                               .align = Align::Left}),
                                   {.at = {x, (panel->getHeight() - m_pLevel->getHeight()) / 2}, .anchor = {0, 0.5f}});
    m_pLevel->setAnchor({0, 0});
    m_pLevel->setPosition({x, text->getBoundingBox().top()});
}

void CompUpgradeLayer::eventRefreshLevel() {
    m_pLevel->setText(TranslateUI(Text::LevelColumn) + std::to_string(m_pBuilding->getLevel()));
}

void CompUpgradeLayer::callUpgrade() {
    if (!checkUpgradeLevels(*m_pBuilding)) return;
    openScreen("BuildUpgradeLayer", m_pBuilding, {.in = getParent(), .z = kDialogOrder});
}
