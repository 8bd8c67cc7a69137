/*
 * Fills a strip with a building's picture, its level, a text and the button to the next level.
 * init builds the picture first, hangs the button and the level label on it, then lets
 * eventRefreshLevel write the contents. The same method runs again whenever
 * event_refresh_building_level comes, so what depends on the level is written there and not in
 * init. The text and the button's paleness both follow from findHindrance, which callUpgrade asks
 * once more when the button is pressed.
 */
#include "uikit/panels/CompUpgradeLayer.h"

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBuilding.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/guide/Mission.h"
#include "net/Notices.h"
#include "uikit/Missing.h"
#include "uikit/Screens.h"
#include "uikit/TextFit.h"
#include "uikit/TextLook.h"
#include "uikit/Things.h"
#include "uikit/alerts/UpgradeAlert.h"
#include "uikit/panels/Ground.h"
#include "uikit/panels/PanelParts.h"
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

/// Whoever comes for something else isn't led to a higher level of it.
bool isGoal(const Building& building) {
    if (building.getType() == iTYPE_TOWN_HALL) return true;
    const Ref<MissionPrimaryCfg> mission = rowsOf<MissionPrimaryCfg>().find(Mission::getMissionPrimary()->getId());
    // With no row for the current mission, no building but the town hall counts as a goal.
    return mission != nullptr &&
           (mission->getJudgeId1() == building.getType() || mission->getJudgeId2() == building.getType());
}

}  // namespace

bool CompUpgradeLayer::init(const Ref<Building>& building) {
    if (!Layer::init()) return false;
    m_pBuilding = building;
    m_pHead = add(createGround(getVistaOf(*building, kHead)),
                  {.at = getStripPlace(*this), .anchor = {0.5f, 0.5f}, .width = getWidth()});
    followReading(m_pHead);
    // Made before the level label, whose width is measured up to this button's left edge.
    m_pUpgrade = leadOn(uiAddButton(m_pHead, TranslateUI(Text::Upgrade), kUpgradeX, kLevelY,
                                    {this, &CompUpgradeLayer::callUpgrade}, ButtonSize::L));
    if (isGoal(*building)) nameThing(*m_pUpgrade, Thing::Upgrade);
    const float left = kTextLeft * m_pHead->getWidth();
    // The text starts at left and may grow to 0.05 of left before the button. On a strip 1000 wide
    // left is 400; with the button's edge at 740 the limit is 740 - 420 = 320, so the text ends by
    // 720.
    m_pLevel = m_pHead->add(Label::create("", {.font = "Title",
                                               .size = 40,
                                               .color = kOnPanel.value,
                                               .maxWidth = m_pUpgrade->getBoundingBox().x - 1.05f * left}),
                            {.at = m_pHead->at(kTextLeft, kLevelY), .anchor = {0, 0.5f}});
    // Writes to the picture, the label and the button, so all three have to exist by now.
    eventRefreshLevel();
    observe(this, "event_refresh_building_level", &CompUpgradeLayer::eventRefreshLevel);
    return true;
}

void CompUpgradeLayer::eventRefreshLevel() {
    m_pHead->setPicture(getVistaOf(*m_pBuilding, kHead));
    m_pLevel->setText(TranslateUI(Text::LevelColumn) + std::to_string(m_pBuilding->getLevel()));
    writePurpose();
}

void CompUpgradeLayer::writePurpose() {
    const BaseBuilding* kind = rowsOf<BaseBuilding>().find(m_pBuilding->getType());
    const Text hindrance = findHindrance(*m_pBuilding);
    setPale(*m_pUpgrade, hindrance != Text::None);
    // Takes away the texts of the last call, or each refresh would put another label on top of the
    // old one. On the call from init m_pTexts is still null.
    m_pHead->remove(m_pTexts);
    // The block begins at its lower edge: 0.315 - 0.54 / 2 = 0.045 of the strip's height. It
    // reaches up to 0.585, below the line of the level.
    m_pTexts = m_pHead->add(Node::create(), {.at = m_pHead->at(kTextLeft, kPurposeY - kPurposeHeight / 2)});
    m_pTexts->setContentSize({(kTextRight - kTextLeft) * m_pHead->getWidth(), kPurposeHeight * m_pHead->getHeight()});
    // What holds it up matters more than what it is for.
    const bool isHeldUp = hindrance != Text::None;
    // A kind without a row has an empty purpose; a hindrance is still told, as it comes from the
    // building itself.
    const std::string purpose = kind != nullptr ? kind->getBuildingDesc() : "";
    m_pTexts->add(makeFittingLabel(isHeldUp ? describeHindrance(*m_pBuilding) : purpose,
                                   {.size = kPurposeSize,
                                    .color = isHeldUp ? kOnPanel.bad : kOnPanel.caption,
                                    .box = {m_pTexts->getWidth(), 0},
                                    .align = Align::Left},
                                   m_pTexts->getHeight()),
                  {.at = m_pTexts->at(0, 0.5f), .anchor = {0, 0.5f}});
}

void CompUpgradeLayer::callUpgrade() {
    // Asked anew, because the paleness dates from the last level event and the hindrance may have
    // changed since then.
    if (findHindrance(*m_pBuilding) != Text::None) return tell(findMissing(*m_pBuilding));
    openScreen("BuildUpgradeLayer", m_pBuilding, {.in = getParent(), .z = kDialogOrder});
}
