#include "missions/MissionMainLayer.h"

#include "localdb/TextConfig.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "missions/MissionClaim.h"
#include "missions/MissionLinks.h"
#include "model/guide/Mission.h"
#include "net/Notices.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/ResTagLayer.h"

namespace {

constexpr float kTextLeft = 0.14f;
constexpr float kTextRoom = 0.72f;
constexpr float kRewards = 0.33f;
constexpr float kRewardSize = 26;

}  // namespace

bool MissionMainLayer::init() {
    if (!Layer::init()) return false;
    m_pPanel = uiAddWindow(this, {.title = TranslateUI(100001)}).panel;
    m_pClaim = uiAddButton(m_pPanel, TranslateUI(99006), 0.5f, 0.13f, {this, &MissionMainLayer::callFinishMission},
                           ButtonSize::LL);
    nameThing(*m_pClaim, Thing::ClaimMission);
    refresh();
    observe(this, "event_local_mission_is_change", &MissionMainLayer::refresh);
    observe(this, "event_refresh_by_force", &MissionMainLayer::refresh);
    observe(this, "refresh_main_task_finish", [this] { closeScreen(this); });
    return true;
}

void MissionMainLayer::refresh() {
    if (m_pPage != nullptr) m_pPage->removeFromParent();
    m_pPage = m_pPanel->add(Node::create());
    m_pPage->setContentSize(m_pPanel->getContentSize());
    const Ref<Mission> mission = Mission::getMissionPrimary();
    const Ref<MissionPrimaryCfg> row = MissionPrimaryCfg::createById(mission->getId());
    const bool isDone = row != nullptr && mission->getStatus() == MissionStatus::Finished;
    setUsable(m_pClaim, isDone);
    uiAddLbl(m_pPage, TranslateUI(99001), kTextLeft, 0.73f, kOnPanel.caption);
    const Label* name =
        uiAddLbl(m_pPage, row != nullptr ? row->getName() : TranslateUI(99007), kTextLeft, 0.68f, kOnPanel.value);
    if (row == nullptr) return;
    if (row->getLinkId() != 0) {
        const float after = name->getBoundingBox().right() / m_pPage->getWidth() + 0.14f;
        uiAddButton(m_pPage, TranslateUI(99004), std::min(after, 0.74f), 0.7f,
                    {this, &MissionMainLayer::callClickHyperLink}, ButtonSize::S);
    }
    uiAddLbl(m_pPage, TranslateUI(99003), kTextLeft, 0.6f, kOnPanel.caption);
    const TextStyle style{
        .size = 24, .color = kOnPanel.value, .box = {kTextRoom * m_pPage->getWidth(), 0}, .align = Align::Left};
    m_pPage->add(Label::create(row->getDesc(), style), {.at = m_pPage->at(kTextLeft, 0.575f), .anchor = {0, 1}});
    uiAddLbl(m_pPage, TranslateUI(99005), kTextLeft, kRewards + 0.06f, kOnPanel.caption);
    addRewards(*row);
}

void MissionMainLayer::addRewards(const MissionPrimaryCfg& mission) {
    const auto add = [this](float x, const Ref<ResTagLayer>& tag) {
        tag->setColor(kOnPanel.value);
        m_pPage->add(tag, {.at = m_pPage->at(x, kRewards)});
    };
    const std::pair<RsType, int64_t> all[] = {{RsType::Coin, mission.getCoin()},
                                              {RsType::Diamond, mission.getMoney()},
                                              {RsType::Exploit, mission.getExploit()},
                                              {RsType::Soul, mission.getSoul()}};
    add(0.2f, ResTagLayer::create(RsType::Grain, mission.getGrain(), kRewardSize, true));
    add(0.4f, ResTagLayer::create(RsType::Iron, mission.getIron(), kRewardSize, true));
    add(0.8f, ResTagLayer::create(RsType::Experience, mission.getExperience(), kRewardSize, true));
    const auto* special = std::ranges::find_if(all, [](const auto& one) { return one.second != 0; });
    if (special != std::end(all)) {
        add(0.6f, ResTagLayer::create(special->first, special->second, kRewardSize, true));
    } else if (mission.getPropsId() != 0) {
        add(0.6f, ResTagLayer::create(Reward{mission.getPropsId(), mission.getPropsCount()}, kRewardSize));
    }
}

void MissionMainLayer::callFinishMission() {
    claimMission({this, &MissionMainLayer::refresh});
}

void MissionMainLayer::callClickHyperLink() {
    const int link = MissionPrimaryCfg::createById(Mission::getMissionPrimary()->getId())->getLinkId();
    closeScreen(this);
    followMissionLink(link);
}
