/*
 * Lays out a panel with a column of stations that ends in the tower, and one button below them
 * that leads on to the current primary mission. The init method gathers mission ids through
 * getSteps, gives each a slot of equal height, and lets addStep choose the look that addRow then
 * draws. MissionManager decides which rows count as done, while the button follows
 * Mission::getMissionPrimary, which goOn reads afresh when it is pressed.
 */
#include "missions/RoadLayer.h"

#include <algorithm>
#include <vector>

#include "base/Format.h"
#include "base/SceneTable.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "missions/MissionLinks.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/guide/MissionManager.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/moments/RoadToTower.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/OpenStage.h"

namespace {

/// Besides the tower.
constexpr size_t kMost = 4;

// Of the panel: the rows begin below what is said above them. A few are higher.
constexpr float kTextY = 0.725f;
constexpr float kRowsTop = 0.694f;
constexpr float kAllRows = 0.54f;
constexpr float kHighestRow = 0.15f;
constexpr float kStepWidth = 0.9f;
constexpr float kButtonY = 0.085f;
// Of a row.
constexpr float kRowHeight = 0.88f;
constexpr float kSignX = 0.07f;
constexpr float kNameX = 0.14f;
// Starting from kNameX, a name of full width ends at 0.97 of the row, so it stays inside the right
// edge.
constexpr float kNameRoom = 0.83f;
/// In pixels.
constexpr float kSign = 50;

/// From what was done last to the stations that have room. The tower comes after them.
std::vector<int> getSteps() {
    const int now = MissionManager::sharedInstance()->getFirstToDo();
    std::vector<int> steps;
    // With now at kFindCastle the lower bound leaves a single step; further on there are two, the
    // one before now and now itself.
    for (int mission = std::max(now - 1, kFindCastle); mission <= now; ++mission) steps.push_back(mission);
    for (const int station : getStationsAhead()) {
        // Stations up to now are passed over so that none is listed twice, and the limit counts
        // the steps gathered above.
        if (station > now && steps.size() < kMost) steps.push_back(station);
    }
    return steps;
}

}  // namespace

bool RoadLayer::init() {
    if (!Layer::init() || getNextOnRoad() == 0) return false;
    m_pPanel = uiAddWindow(this, {.title = TranslateUI(Text::DawnTower), .emblem = nullptr}).panel;
    OpenStage::addTo(m_pPanel)->stand("road/tower.png");
    m_pPanel->add(Label::create(TranslateUI(Text::WhyFirstOnRoad),
                                {.size = 28, .color = kOnPanel.caption, .maxWidth = kStepWidth * m_pPanel->getWidth()}),
                  {.at = m_pPanel->at(0.5f, kTextY)});
    const std::vector<int> steps = getSteps();
    // Four steps and the tower get 0.54 / 5 = 0.108 each. Two steps and the tower would get 0.18,
    // and are held to 0.15.
    const float height = std::min(kAllRows / static_cast<float>(steps.size() + 1), kHighestRow);
    // Here y is the middle of a slot, not its edge: at a height of 0.108 the rows stand at 0.64,
    // 0.532 and so on downwards.
    float y = kRowsTop - height / 2;
    for (const int mission : steps) {
        addStep(mission, y, height);
        y -= height;
    }
    addRow({.name = TranslateUI(Text::DawnTower), .sign = "road/tower.png", .color = kOnPanel.value}, y, height);
    const Ref<MissionPrimaryCfg> next = rowsOf<MissionPrimaryCfg>().find(Mission::getMissionPrimary()->getId());
    nameThing(*uiAddButton(m_pPanel, describeWay(next != nullptr ? getMissionLink(*next) : 0), 0.5f, kButtonY,
                           {this, &RoadLayer::goOn}, ButtonSize::LLL, ButtonRank::Main),
              Thing::MissionLink);
    return true;
}

void RoadLayer::addStep(int mission, float y, float height) {
    const MissionManager& manager = *MissionManager::sharedInstance();
    const int now = manager.getFirstToDo();
    const Ref<MissionPrimaryCfg> step = rowsOf<MissionPrimaryCfg>().find(mission);
    // A mission without a configuration row draws nothing, but its slot stays empty, since init
    // moves y on regardless.
    if (step == nullptr) return;
    if (mission == now)
        return addRow({step->getHint(), "SecondUIBG/portrait_selected.png", kOnBoard.value, true}, y, height);
    // A station further ahead can already be done, so being later than now doesn't settle it.
    const bool isDone = mission < now || manager.hasLongDone(*step);
    addRow({step->getHint(), isDone ? "state/there.png" : "", isDone ? kOnPanel.good : kOnPanel.caption}, y, height);
}

void RoadLayer::addRow(const Row& look, float y, float height) {
    const Size size{kStepWidth * m_pPanel->getWidth(), kRowHeight * height * m_pPanel->getHeight()};
    Node* row = m_pPanel->add(NineSlice::create(look.isNow ? "SpecialUI/tile.png" : "di002.png", size),
                              {.at = m_pPanel->at(0.5f, y), .anchor = {0.5f, 0.5f}});
    // The sign is dereferenced here, so a row without one must pass an empty string and not null.
    if (*look.sign != 0)
        row->add(Sprite::create(look.sign), {.at = row->at(kSignX, 0.5f), .height = BMLayout::toUnits(kSign)});
    row->add(Label::create(look.name,
                           {.font = "Title", .size = 34, .color = look.color, .maxWidth = kNameRoom * size.width}),
             {.at = row->at(kNameX, 0.5f), .anchor = {0, 0.5f}});
}

void RoadLayer::goOn() {
    const Ref<Mission> mission = Mission::getMissionPrimary();
    const Ref<MissionPrimaryCfg> row = rowsOf<MissionPrimaryCfg>().find(mission->getId());
    // What follows uses only the local references taken above and no member, so it doesn't depend
    // on this layer outliving its closing.
    closeScreen(this);
    // Where its reward waits, it is taken there.
    const int link = row == nullptr || mission->getStatus() == MissionStatus::Finished ? 0 : getMissionLink(*row);
    // A link of 0 opens the list of missions instead. The cast gives both branches the type void,
    // which the conditional needs.
    link != 0 ? followMissionLink(link) : (void)openScreen("MissionMainLayer", {.tag = iTAG_MISSIONS});
}
