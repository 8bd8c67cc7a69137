#include "missions/PageBannerLayer.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "localdb/RowTable.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "missions/MissionHintLayer.h"
#include "model/DataModel.h"
#include "model/guide/Mission.h"
#include "model/role/Role.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"

namespace {

constexpr float kLookSeconds = 0.2f;
constexpr float kComesSeconds = 0.2f;
constexpr float kLeadsSeconds = 10;
/// Of the window: its middle.
constexpr float kHeight = 0.045f;

bool isPageOpen() {
    return isThingThere(Thing::Back) || isThingThere(Thing::Close);
}

/// Nobody counts his money in a battle.
bool isInBattle() {
    return isThingThere(Thing::Replay) || isThingThere(Thing::Lesson) || findScreen<Node>(iTAG_COPY_MARCH) != nullptr;
}

}  // namespace

bool PageBannerLayer::init() {
    if (!Layer::init()) return false;
    auto* banner = add(MissionHintLayer::create());
    if (banner == nullptr) return false;
    m_pBanner = banner;
    banner->setPosition(at(0.5f, -kHeight));
    nameThing(*banner->getButton(), Thing::BannerOnPage);
    setVisible(false);
    schedule({this, &PageBannerLayer::look}, {.every = kLookSeconds});
    observe(this, "event_local_mission_is_change", [this] { look(0); });
    return true;
}

void PageBannerLayer::look(float seconds) {
    const bool isIn = isWanted(seconds);
    if (std::exchange(m_bIsIn, isIn) != isIn) slide(isIn);
}

bool PageBannerLayer::isWanted(float seconds) {
    const Ref<Mission> mission = Mission::getMissionPrimary();
    const Role* role = getMyRole();
    const bool isThere = role != nullptr && role->getLevel() <= MissionHintLayer::kLastLevel && isPageOpen() &&
                         !isInBattle() && rowsOf<MissionPrimaryCfg>().find(mission->getId()) != nullptr;
    const bool isFulfilled = mission->getStatus() == MissionStatus::Finished;
    // Whoever has opened another page knows where he goes.
    Node* page = findOnStage(Thing::Back);
    const bool isNewPage = !(m_pPage == page);
    m_pPage = page;
    if (isThere && isFulfilled) {
        m_fLeads = kLeadsSeconds;
    } else {
        m_fLeads = isThere && !isNewPage ? std::max(0.0f, m_fLeads - seconds) : 0;
    }
    return m_fLeads > 0;
}

void PageBannerLayer::slide(bool isIn) {
    setVisible(true);
    m_pBanner->stopAllActions();
    m_pBanner->run(sequence(sineOut(moveTo(kComesSeconds, at(0.5f, isIn ? kHeight : -kHeight))),
                            call({this, [this, isIn] { setVisible(isIn); }})));
}
