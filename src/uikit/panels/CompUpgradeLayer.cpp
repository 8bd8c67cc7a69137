#include "uikit/panels/CompUpgradeLayer.h"

#include "base/SceneTable.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBuilding.h"
#include "net/Notices.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/alerts/UpgradeAlert.h"
#include "uikit/panels/Vista.h"
#include "uikit/widgets/Buttons.h"

namespace {

constexpr int kDialogOrder = 9;
constexpr std::string_view kStrip = "strip_";

}  // namespace

bool CompUpgradeLayer::init(const Ref<Building>& building) {
    if (!Layer::init()) return false;
    m_pBuilding = building;
    const BaseBuilding* kind = rowsOf<BaseBuilding>().find(building->getType());
    const Vista& country = *Vista::addStrip(this, getVistaOf(*building, kStrip))->follow(building, kStrip);
    MenuItem* upgrade = uiAddButton(country.getPlate(), TranslateUI(Text::Upgrade), 0.81f, 0.78f,
                                    {this, &CompUpgradeLayer::callUpgrade});
    nameThing(*upgrade, Thing::Upgrade);
    m_pLevel = country.writeOnStrip("", kind != nullptr ? kind->getBuildingDesc() : "");
    m_pLevel->setMaxWidth(upgrade->getBoundingBox().x - 2 * m_pLevel->getPosition().x);
    eventRefreshLevel();
    observe(this, "event_refresh_building_level", &CompUpgradeLayer::eventRefreshLevel);
    return true;
}

void CompUpgradeLayer::eventRefreshLevel() {
    m_pLevel->setText(TranslateUI(Text::LevelColumn) + std::to_string(m_pBuilding->getLevel()));
}

void CompUpgradeLayer::callUpgrade() {
    if (!checkUpgradeLevels(*m_pBuilding)) return;
    openScreen("BuildUpgradeLayer", m_pBuilding, {.in = getParent(), .z = kDialogOrder});
}
