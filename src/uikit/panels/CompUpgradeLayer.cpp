#include "uikit/panels/CompUpgradeLayer.h"

#include "base/SceneTable.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBuilding.h"
#include "net/Notices.h"
#include "uikit/Screens.h"
#include "uikit/TextFit.h"
#include "uikit/TextLook.h"
#include "uikit/Things.h"
#include "uikit/alerts/UpgradeAlert.h"
#include "uikit/panels/Ground.h"
#include "uikit/panels/Vista.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/Reading.h"

namespace {

constexpr int kDialogOrder = 9;
constexpr std::string_view kHead = "head_";

// Of the strip.
constexpr float kTextLeft = 0.4f;
constexpr float kTextRight = 0.975f;
constexpr float kUpgradeX = 0.87f;
constexpr float kLevelY = 0.78f;
constexpr float kPurposeY = 0.315f;
constexpr float kPurposeHeight = 0.54f;
constexpr float kPurposeSize = 28;

}  // namespace

bool CompUpgradeLayer::init(const Ref<Building>& building) {
    if (!Layer::init()) return false;
    m_pBuilding = building;
    const BaseBuilding* kind = rowsOf<BaseBuilding>().find(building->getType());
    m_pHead = add(createGround(getVistaOf(*building, kHead)),
                  {.at = getStripPlace(*this), .anchor = {0.5f, 0.5f}, .width = getWidth()});
    followReading(m_pHead);
    MenuItem* upgrade = uiAddButton(m_pHead, TranslateUI(Text::Upgrade), kUpgradeX, kLevelY,
                                    {this, &CompUpgradeLayer::callUpgrade}, ButtonSize::L);
    nameThing(*upgrade, Thing::Upgrade);
    const float left = kTextLeft * m_pHead->getWidth();
    m_pLevel = m_pHead->add(Label::create("", {.font = "Title",
                                               .size = 40,
                                               .color = kOnPanel.value,
                                               .maxWidth = upgrade->getBoundingBox().x - 1.05f * left}),
                            {.at = m_pHead->at(kTextLeft, kLevelY), .anchor = {0, 0.5f}});
    const TextStyle style{.size = kPurposeSize,
                          .color = kOnPanel.caption,
                          .box = {(kTextRight - kTextLeft) * m_pHead->getWidth(), 0},
                          .align = Align::Left};
    m_pHead->add(
        makeFittingLabel(kind != nullptr ? kind->getBuildingDesc() : "", style, kPurposeHeight * m_pHead->getHeight()),
        {.at = m_pHead->at(kTextLeft, kPurposeY), .anchor = {0, 0.5f}});
    eventRefreshLevel();
    observe(this, "event_refresh_building_level", &CompUpgradeLayer::eventRefreshLevel);
    return true;
}

void CompUpgradeLayer::eventRefreshLevel() {
    m_pHead->setPicture(getVistaOf(*m_pBuilding, kHead));
    m_pLevel->setText(TranslateUI(Text::LevelColumn) + std::to_string(m_pBuilding->getLevel()));
}

void CompUpgradeLayer::callUpgrade() {
    if (!checkUpgradeLevels(*m_pBuilding)) return;
    openScreen("BuildUpgradeLayer", m_pBuilding, {.in = getParent(), .z = kDialogOrder});
}
