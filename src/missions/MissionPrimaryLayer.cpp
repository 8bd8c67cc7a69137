#include "missions/MissionPrimaryLayer.h"

#include "base/Format.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "missions/MissionClaim.h"
#include "missions/MissionLinks.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionDeed.h"
#include "net/Notices.h"
#include "uikit/Things.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/RewardIcon.h"
#include "uikit/panels/Vista.h"
#include "uikit/widgets/Buttons.h"

namespace {

constexpr float kVistaTop = 0.99f;
constexpr float kVistaWidth = 0.88f;
constexpr float kTextLeft = 0.08f;
constexpr float kTextRoom = 0.86f;
constexpr float kRewards = 0.33f;
constexpr float kLargestReward = 1.12f;
constexpr float kButton = 0.09f;
constexpr float kGap = 6;
// On the vista's plate.
constexpr float kProgress = 0.13f;

/// Grain, iron, what else there is, and the experience.
Rewards getRewards(const MissionPrimaryCfg& mission) {
    Rewards rewards{{RsType::Grain, mission.getGrain()},
                    {RsType::Iron, mission.getIron()},
                    {RsType::Coin, mission.getCoin()},
                    {RsType::Diamond, mission.getMoney()},
                    {RsType::Exploit, mission.getExploit()},
                    {RsType::Soul, mission.getSoul()},
                    {mission.getPropsId(), mission.getPropsCount()},
                    {RsType::Experience, mission.getExperience()}};
    std::erase_if(rewards, [](const Reward& one) { return !isThere(one); });
    return rewards;
}

}  // namespace

bool MissionPrimaryLayer::init(Size size, const Callback<>& close) {
    if (!Layer::init()) return false;
    m_oClose = close;
    setContentSize(size);
    m_pClaim = uiAddButton(this, TranslateUI(Text::ClaimMission), 0.5f, kButton,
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
    const bool isFulfilled = row != nullptr && mission->getStatus() == MissionStatus::Finished;
    setUsable(m_pClaim, isFulfilled);
    const int link = row != nullptr ? getMissionLink(*row) : 0;
    // There is only one thing to do at a time.
    const bool isOpen = link != 0 && !isFulfilled;
    m_pClaim->setVisible(!isOpen);
    if (isOpen) {
        uiAddButton(m_pMission, TranslateUI(Text::GoThere), 0.5f, kButton,
                    {this, &MissionPrimaryLayer::callClickHyperLink}, ButtonSize::LL, ButtonRank::Main);
    }
    Vista* vista =
        m_pMission->add(Vista::create(getMissionVista(link)), {.at = at(0.5f, kVistaTop), .anchor = {0.5f, 1}});
    vista->setScale(kVistaWidth * getWidth() / vista->getWidth());
    Node* plate = vista->getPlate();
    const float room = kTextRoom * plate->getWidth();
    const std::string name = row != nullptr ? row->getName() : TranslateUI(Text::AllMainMissionsFinished);
    const Label* title =
        plate->add(Label::create(name, {.font = "Title", .size = 36, .box = {room, 0}, .align = Align::Left}),
                   {.at = plate->at(kTextLeft, 0.93f), .anchor = {0, 1}});
    if (row == nullptr) return;
    const TextStyle style{.size = 26, .color = kOnBoard.caption, .box = {room, 0}, .align = Align::Left};
    plate->add(Label::create(row->getDesc(), style),
               {.at = {title->getPosition().x, title->getBoundingBox().y - kGap}, .anchor = {0, 1}});
    showProgress(*plate, getCountedDeeds(*row), isFulfilled ? getCountedDeeds(*row) : mission->getLastTime());
    uiAddNamedRewards(m_pMission, getRewards(*row), 0.5f, kRewards, kOnPanel.value, kLargestReward);
}

void MissionPrimaryLayer::showProgress(Node& plate, int wanted, int64_t done) {
    Sprite* groove = plate.add(Sprite::create("vista/gain.png"), {.at = plate.at(0.5f, kProgress)});
    if (groove == nullptr) return;
    groove->setScale(kTextRoom * plate.getWidth() / groove->getWidth());
    groove->add(ProgressBar::create("vista/gain_has.png"), {.at = groove->at(0.5f, 0.5f)})
        ->setPercent(100 * static_cast<float>(done) / static_cast<float>(wanted));
    plate.add(Label::create(formatStr("%lld / %d", done, wanted), {.size = 24}),
              {.at = plate.at(0.5f, kProgress), .z = 1});
}

void MissionPrimaryLayer::callFinishMission() {
    claimMission({this, &MissionPrimaryLayer::refresh});
}

void MissionPrimaryLayer::callClickHyperLink() {
    const int link = getMissionLink(*rowsOf<MissionPrimaryCfg>().find(Mission::getMissionPrimary()->getId()));
    m_oClose();
    followMissionLink(link);
}
