/*
 * Shows the current main mission with its place, name, description, progress and rewards, and one
 * button below them. Everything but the claim button hangs on one node, which refresh throws away
 * and builds anew from the mission and its row: at the start, at three events, and as the callback
 * given to claimMission. The button either claims a fulfilled mission or closes the page and leads
 * to where there is something to do for it.
 */
#include "missions/MissionPrimaryLayer.h"

#include "base/Format.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "missions/MissionClaim.h"
#include "missions/MissionLinks.h"
#include "missions/MissionProgress.h"
#include "model/guide/Mission.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/Things.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/Vista.h"
#include "uikit/prizes/MissionRewards.h"
#include "uikit/prizes/RewardIcon.h"
#include "uikit/widgets/Buttons.h"

namespace {

constexpr float kVistaTop = 0.995f;
constexpr float kVistaWidth = 0.97f;
constexpr float kMissionTextRoom = 0.96f;
constexpr float kLargestReward = 1.3f;
// In pixels: of the buttons and the rewards above the foot, and of the bar below the place.
constexpr float kButtonUp = 58;
constexpr float kRewardsUp = 202;
constexpr float kProgressDown = 34;

}  // namespace

bool MissionPrimaryLayer::init(Size size, const Callback<>& close) {
    if (!Layer::init()) return false;
    m_oClose = close;
    setContentSize(size);
    // Stands on the layer and not on m_pMission, so it outlives a refresh. It has to be there
    // before the first one, which switches it on or off.
    m_pClaim = uiAddButton(this, TranslateUI(Text::ClaimMission), 0.5f, up(kButtonUp),
                           {this, &MissionPrimaryLayer::callFinishMission}, ButtonSize::LL, ButtonRank::Main);
    nameThing(*m_pClaim, Thing::ClaimMission);
    refresh();
    observe(this, "event_local_mission_is_change", &MissionPrimaryLayer::refresh);
    observe(this, "event_local_mission_is_finish", &MissionPrimaryLayer::refresh);
    observe(this, "event_refresh_by_force", &MissionPrimaryLayer::refresh);
    return true;
}

void MissionPrimaryLayer::refresh() {
    if (m_pMission != nullptr) m_pMission->removeFromParent();
    m_pMission = add(Node::create());
    m_pMission->setContentSize(getContentSize());
    const Ref<Mission> mission = Mission::getMissionPrimary();
    const Ref<MissionPrimaryCfg> row = rowsOf<MissionPrimaryCfg>().find(mission->getId());
    // Without a row there is nothing left to claim, whatever the status says: the claim button
    // then stays in sight but cannot be used.
    const bool isFulfilled = row != nullptr && mission->getStatus() == MissionStatus::Finished;
    setUsable(m_pClaim, isFulfilled);
    const int link = row != nullptr ? getMissionLink(*row) : 0;
    // There is only one thing to do at a time.
    const bool isOpen = link != 0 && !isFulfilled;
    // The two buttons share one place, so exactly one of them may be seen. An unfulfilled mission
    // without a link keeps the claim button, switched off.
    m_pClaim->setVisible(!isOpen);
    if (isOpen) {
        nameThing(*uiAddButton(m_pMission, describeWay(link), 0.5f, up(kButtonUp),
                               {this, &MissionPrimaryLayer::callClickHyperLink}, ButtonSize::LL, ButtonRank::Main),
                  Thing::MissionLink);
    }
    const auto shape = BMLayout::choose<const char*>("tall_", "great_", "high_");
    // The picture shows where the mission itself is done, while the button may lead to something
    // that comes first; the two links can differ.
    const int place = row != nullptr ? getOwnLink(*row) : 0;
    Vista* vista =
        m_pMission->add(Vista::create(getMissionVista(place, shape)), {.at = at(0.5f, kVistaTop), .anchor = {0.5f, 1}});
    // Width alone sets the scale: a vista 500 wide on a page of 1000 gets 0.97 * 1000 / 500 =
    // 1.94, and its height follows.
    vista->setScale(kVistaWidth * getWidth() / vista->getWidth());
    Node* plate = vista->getPlate();
    const float room = kMissionTextRoom * plate->getWidth();
    const std::string name = row != nullptr ? row->getName() : TranslateUI(Text::AllMainMissionsFinished);
    plate->add(Label::create(name, {.font = "Title", .size = 42, .color = kOnPanel.value, .maxWidth = room}),
               {.at = plate->at(0.5f, 0.78f)});
    if (row == nullptr) return;
    plate->add(Label::create(row->getDesc(), {.size = 27, .color = kOnPanel.caption, .box = {room, 0}}),
               {.at = plate->at(0.5f, 0.3f)});
    const auto [done, wanted] = countDoneSteps(*mission, *row);
    // Needs the scale set above, since the lower edge of the scaled box is what the bar hangs
    // from.
    showProgress(vista->getBoundingBox().y, wanted, done);
    uiAddNamedRewards(m_pMission, getRewards(*row), 0.5f, up(kRewardsUp), kOnPanel.value, kLargestReward);
}

float MissionPrimaryLayer::up(float pixels) const {
    return BMLayout::toUnits(pixels) / getHeight();
}

void MissionPrimaryLayer::showProgress(float top, int wanted, int64_t done) {
    const Point middle{getWidth() / 2, top - BMLayout::toUnits(kProgressDown)};
    Sprite* groove = m_pMission->add(Sprite::create("vista/gain.png"), {.at = middle});
    // Without the groove there is neither bar nor numbers, but the rewards still follow.
    if (groove == nullptr) return;
    // With 20 of 30 done the bar is filled to about 66.7 percent.
    if (ProgressBar* bar = groove->add(ProgressBar::create("vista/gain_has.png"), {.at = groove->at(0.5f, 0.5f)}))
        bar->setPercent(100 * static_cast<float>(done) / static_cast<float>(wanted));
    m_pMission->add(Label::create(formatStr("%lld / %d", done, wanted), {.size = 24}), {.at = middle, .z = 1});
}

void MissionPrimaryLayer::callFinishMission() {
    claimMission({this, &MissionPrimaryLayer::refresh});
}

// Its button exists only while refresh has found a row with a link. The link is fetched before
// m_oClose, which closes the page that this layer stands in; afterwards only the local number is
// used.
void MissionPrimaryLayer::callClickHyperLink() {
    const int link = getMissionLink(*rowsOf<MissionPrimaryCfg>().find(Mission::getMissionPrimary()->getId()));
    m_oClose();
    followMissionLink(link);
}
