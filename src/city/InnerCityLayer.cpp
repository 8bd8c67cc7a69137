#include "city/InnerCityLayer.h"

#include "base/Host.h"
#include "localdb/VarMgr.h"
#include "model/DataModel.h"
#include "model/guide/Mission.h"
#include "net/Notices.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"

namespace {

/// Once in a session, and not while a new player learns the game.
void showNews() {
    constexpr int kLessonsEnd = 17003;
    if (std::exchange(DataModel::sm_bAnnouncement, true) || Mission::getMissionPrimary()->getId() < kLessonsEnd) return;
    openScreen(makeScreen("SysNoticeBoardLayer"));
}

}  // namespace

bool InnerCityLayer::init() {
    const Kind kind{.tag = iTAG_LAYER_INNER_CITY,
                    .scene = SceneType::InnerCity,
                    .music = &AudioMgr::musicBgInner,
                    .left = "AdrMain/inner_bg_left",
                    .right = "AdrMain/inner_bg_right.pvr.ccz",
                    .scale = BMLayout::choose(0.56f, 0.677f, 0.5f),
                    .plateFont = 46,
                    .largestScale = VarMgr::sm_fFactorMaxScale};
    if (!CityLayer::init(kind)) return false;
    addBuildings();
    observe(this, "event_add_new_building", &InnerCityLayer::addBuilding);
    // Also without a plaza.
    observe(this, "event_go_into_choujiang", [] { openScreen("RewardLayer", {.covers = true}); });
    setInnerCityReady(true);
    return true;
}

void InnerCityLayer::onEnter() {
    CityLayer::onEnter();
    showNews();
}

Point InnerCityLayer::toMap(Point coord) const {
    return coord * BMLayout::toUnits(100);
}
