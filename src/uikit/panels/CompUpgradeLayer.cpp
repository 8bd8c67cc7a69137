#include "uikit/panels/CompUpgradeLayer.h"

#include "base/SceneTable.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBuilding.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/BuildingStage.h"
#include "uikit/Screens.h"
#include "uikit/TextLook.h"
#include "uikit/Things.h"
#include "uikit/alerts/UpgradeAlert.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/Vista.h"
#include "uikit/widgets/Buttons.h"

namespace {

constexpr int kDialogOrder = 9;
constexpr std::string_view kStrip = "strip_";
/// In pixels.
constexpr Size kPaperSize{766, 178};

}  // namespace

bool CompUpgradeLayer::init(const Ref<Building>& building, StripGround ground, const MenuItem::Call& upgrade) {
    if (!Layer::init()) return false;
    m_pBuilding = building;
    m_oUpgrade = upgrade ? upgrade : MenuItem::Call{this, &CompUpgradeLayer::callUpgrade};
    const BaseBuilding* kind = rowsOf<BaseBuilding>().find(building->getType());
    const std::string description = kind != nullptr ? kind->getBuildingDesc() : "";
    if (ground == StripGround::Country) {
        addOnCountry(*Vista::addStrip(this, getVistaOf(*building, kStrip))->follow(building, kStrip), description);
    } else {
        const Size size{BMLayout::toUnits(kPaperSize.width), BMLayout::toUnits(kPaperSize.height)};
        Node* paper = add(NineSlice::create("SecondUIBG/di001.pvr.ccz", size), {.at = getStripPlace(*this)});
        const Ref<Sprite> icon = kind != nullptr ? Sprite::create(kind->getIconName()) : nullptr;
        m_pIcon = paper->add(icon != nullptr ? icon : Sprite::create(), {.at = paper->at(0.13f, 0.5f)});
        addOnPaper(paper, description);
    }
    nameThing(*m_pUpgrade, Thing::Upgrade);
    observe(this, "event_refresh_building_level", &CompUpgradeLayer::eventRefreshLevel);
    return true;
}

void CompUpgradeLayer::addOnCountry(const Vista& country, const std::string& description) {
    m_pUpgrade = uiAddButton(country.getPlate(), TranslateUI(Text::Upgrade), 0.81f, 0.78f, m_oUpgrade);
    m_pLevel = country.writeOnStrip("", description);
    m_pLevel->setMaxWidth(m_pUpgrade->getBoundingBox().x - 2 * m_pLevel->getPosition().x);
    eventRefreshLevel();
}

void CompUpgradeLayer::addOnPaper(Node* paper, const std::string& description) {
    m_pUpgrade = uiAddButton(paper, TranslateUI(Text::Upgrade), 0.87f, 0.5f, m_oUpgrade);
    const float x = m_pIcon->getBoundingBox().right() + BMLayout::toUnits(8);
    m_pLevel = paper->add(Label::create("", {.font = "Helvetica-Bold", .size = 32, .color = kOnPanel.caption}));
    eventRefreshLevel();
    const Label* text = paper->add(Label::create(description, {.font = "Helvetica-Bold",
                                                               .size = 20,
                                                               .color = kOnPanel.value,
                                                               .box = {paper->getWidth() / 2, 0},
                                                               .align = Align::Left}),
                                   {.at = {x, (paper->getHeight() - m_pLevel->getHeight()) / 2}, .anchor = {0, 0.5f}});
    m_pLevel->setAnchor({0, 0});
    m_pLevel->setPosition({x, text->getBoundingBox().top()});
}

void CompUpgradeLayer::eventRefreshLevel() {
    const BaseBuilding* kind = rowsOf<BaseBuilding>().find(m_pBuilding->getType());
    if (m_pIcon != nullptr && kind != nullptr) showStage(*m_pIcon, kind->getIconName(), m_pBuilding->getLevel());
    m_pLevel->setText(TranslateUI(Text::LevelColumn) + std::to_string(m_pBuilding->getLevel()));
}

void CompUpgradeLayer::callUpgrade() {
    if (!checkUpgradeLevels(*m_pBuilding)) return;
    openScreen("BuildUpgradeLayer", m_pBuilding, {.in = getParent(), .z = kDialogOrder});
}
