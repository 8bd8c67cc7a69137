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
#include "uikit/panels/Vista.h"
#include "uikit/widgets/Buttons.h"

namespace {

constexpr float kVistaTop = 0.99f;
constexpr float kVistaWidth = 0.88f;
constexpr float kTextLeft = 0.08f;
constexpr float kTextRoom = 0.86f;
constexpr float kRewards = 0.33f;
constexpr float kRewardSize = 30;
constexpr float kButtons = 0.17f;
constexpr float kGap = 6;

}  // namespace

bool MissionPrimaryLayer::init(Size size, const Callback<>& close) {
    if (!Layer::init()) return false;
    m_oClose = close;
    setContentSize(size);
    m_pClaim = uiAddButton(this, TranslateUI(Text::ClaimMission), 0.5f, kButtons,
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
    m_pClaim->setPositionX((isOpen ? 0.72f : 0.5f) * getWidth());
    if (isOpen) {
        uiAddButton(m_pMission, TranslateUI(Text::GoThere), 0.28f, kButtons,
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
    plate->add(Label::create(row->getDesc() + describeProgress(*mission, *row), style),
               {.at = {title->getPosition().x, title->getBoundingBox().y - kGap}, .anchor = {0, 1}});
    uiAddLbl(m_pMission, TranslateUI(Text::MissionRewards), 0.5f - kVistaWidth / 2, kRewards + 0.09f, kOnPanel.caption);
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
