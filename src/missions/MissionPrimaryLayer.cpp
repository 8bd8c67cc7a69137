#include "missions/MissionPrimaryLayer.h"

#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "missions/MissionClaim.h"
#include "missions/MissionLinks.h"
#include "missions/MissionProgress.h"
#include "model/guide/Mission.h"
#include "net/Notices.h"
#include "uikit/Things.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/ResTagLayer.h"
#include "uikit/widgets/Buttons.h"

namespace {

constexpr float kTextLeft = 0.14f;
constexpr float kTextRoom = 0.72f;
constexpr float kRewards = 0.37f;
constexpr float kRewardSize = 26;
/// Between the mission's name and the way there.
constexpr float kLinkGap = 0.14f;
constexpr float kLinkMost = 0.76f;

}  // namespace

bool MissionPrimaryLayer::init(Size size, const Callback<>& close) {
    if (!Layer::init()) return false;
    m_oClose = close;
    setContentSize(size);
    m_pClaim = uiAddButton(this, TranslateUI(Text::ClaimMission), 0.5f, 0.19f,
                           {this, &MissionPrimaryLayer::callFinishMission}, ButtonSize::LL);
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
    setUsable(m_pClaim, row != nullptr && mission->getStatus() == MissionStatus::Finished);
    uiAddLbl(m_pMission, TranslateUI(Text::Mission), kTextLeft, 0.92f, kOnPanel.caption);
    const Label* name =
        uiAddLbl(m_pMission, row != nullptr ? row->getName() : TranslateUI(Text::AllMainMissionsFinished), kTextLeft,
                 0.85f, kOnPanel.value);
    if (row == nullptr) return;
    if (row->getLinkId() != 0) {
        const float after = name->getBoundingBox().right() / getWidth() + kLinkGap;
        uiAddButton(m_pMission, TranslateUI(Text::GoThere), std::min(after, kLinkMost), 0.87f,
                    {this, &MissionPrimaryLayer::callClickHyperLink});
    }
    uiAddLbl(m_pMission, TranslateUI(Text::WhatToDo), kTextLeft, 0.74f, kOnPanel.caption);
    const TextStyle style{
        .size = 24, .color = kOnPanel.value, .box = {kTextRoom * getWidth(), 0}, .align = Align::Left};
    m_pMission->add(Label::create(row->getDesc() + describeProgress(*mission, *row), style),
                    {.at = at(kTextLeft, 0.71f), .anchor = {0, 1}});
    uiAddLbl(m_pMission, TranslateUI(Text::MissionRewards), kTextLeft, kRewards + 0.08f, kOnPanel.caption);
    addRewards(*row);
}

void MissionPrimaryLayer::addRewards(const MissionPrimaryCfg& mission) {
    const auto add = [this](float x, const Ref<ResTagLayer>& tag) {
        tag->setColor(kOnPanel.value);
        m_pMission->add(tag, {.at = at(x, kRewards)});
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

void MissionPrimaryLayer::callFinishMission() {
    claimMission({this, &MissionPrimaryLayer::refresh});
}

void MissionPrimaryLayer::callClickHyperLink() {
    const int link = getMissionLink(*rowsOf<MissionPrimaryCfg>().find(Mission::getMissionPrimary()->getId()));
    m_oClose();
    followMissionLink(link);
}
