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

constexpr int kMost = 5;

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
constexpr float kNameRoom = 0.83f;
/// In pixels.
constexpr float kSign = 50;

/// From what was done last on. Only the beginning has room: how many are left out stands there below 0.
std::vector<int> getSteps(int left) {
    const int now = MissionManager::sharedInstance()->getFirstToDo();
    const int end = now + left;
    std::vector<int> steps;
    for (int mission = std::max(now - 1, kFindCastle); mission < end; ++mission) steps.push_back(mission);
    if (steps.size() <= kMost) return steps;
    steps.resize(kMost - 1);
    steps.push_back(steps.back() + 1 - end);
    return steps;
}

}  // namespace

bool RoadLayer::init() {
    const RoadStation station = getNextOnRoad();
    if (!Layer::init() || station.stepsLeft == 0) return false;
    m_pPanel = uiAddWindow(this, {.title = TranslateUI(Text::DawnTower), .emblem = nullptr}).panel;
    OpenStage::addTo(m_pPanel)->stand("road/tower.png");
    m_pPanel->add(Label::create(TranslateUI(Text::WhyFirstOnRoad),
                                {.size = 28, .color = kOnPanel.caption, .maxWidth = kStepWidth * m_pPanel->getWidth()}),
                  {.at = m_pPanel->at(0.5f, kTextY)});
    const std::vector<int> steps = getSteps(station.stepsLeft);
    const float height = std::min(kAllRows / static_cast<float>(steps.size()), kHighestRow);
    float y = kRowsTop - height / 2;
    for (const int mission : steps) {
        addStep(mission, y, height);
        y -= height;
    }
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
    const bool isNow = mission == now;
    const bool isDone = step != nullptr && (mission < now || (!isNow && manager.hasLongDone(*step)));
    const Size size{kStepWidth * m_pPanel->getWidth(), kRowHeight * height * m_pPanel->getHeight()};
    Node* row = m_pPanel->add(NineSlice::create(isNow ? "SpecialUI/tile.png" : "di002.png", size),
                              {.at = m_pPanel->at(0.5f, y), .anchor = {0.5f, 0.5f}});
    const char* sign = isDone ? "state/there.png" : isNow ? "SecondUIBG/portrait_selected.png" : "";
    if (*sign != 0) row->add(Sprite::create(sign), {.at = row->at(kSignX, 0.5f), .height = BMLayout::toUnits(kSign)});
    const std::string name = step != nullptr ? step->getHint() : formatStr(TranslateUI(Text::MoreSteps), -mission);
    const Color color = isNow ? kOnBoard.value : isDone ? kOnPanel.good : kOnPanel.caption;
    row->add(Label::create(name, {.font = "Title", .size = 34, .color = color, .maxWidth = kNameRoom * size.width}),
             {.at = row->at(kNameX, 0.5f), .anchor = {0, 0.5f}});
}

void RoadLayer::goOn() {
    const Ref<Mission> mission = Mission::getMissionPrimary();
    const Ref<MissionPrimaryCfg> row = rowsOf<MissionPrimaryCfg>().find(mission->getId());
    closeScreen(this);
    // Where its reward waits, it is taken there.
    const int link = row == nullptr || mission->getStatus() == MissionStatus::Finished ? 0 : getMissionLink(*row);
    link != 0 ? followMissionLink(link) : (void)openScreen("MissionMainLayer", {.tag = iTAG_MISSIONS});
}
