#include "missions/MissionMainLayer.h"

#include "localdb/Texts.h"
#include "missions/MissionDailyLayer.h"
#include "missions/MissionPrimaryLayer.h"
#include "model/guide/Mission.h"
#include "net/Notices.h"
#include "uikit/Screens.h"
#include "uikit/lists/TabPages.h"
#include "uikit/panels/Frames.h"

namespace {

/// Whoever is beyond it looks at the day first.
constexpr int kLastMainMission = 17203;
constexpr int kDailyTab = 1;

}  // namespace

bool MissionMainLayer::init() {
    if (!Layer::init()) return false;
    Node* board = uiAddPage(this, {.title = TranslateUI(Text::Missions)}).board;
    const Callback<> close{this, [this] { closeScreen(this); }};
    const auto addPrimary = [close](Node* page) {
        page->add(MissionPrimaryLayer::create(page->getContentSize(), close));
    };
    const auto addDaily = [](Node* page) { page->add(MissionDailyLayer::create(page->getContentSize())); };
    m_pTabs = TabPages::addTo(board, {{TranslateUI(Text::Missions), {this, addPrimary}},
                                      {TranslateUI(Text::DailyMissions), {this, addDaily}}});
    if (Mission::getMissionPrimary()->getId() > kLastMainMission) showTab(kDailyTab);
    observe(this, "refresh_main_task_finish", [this] { closeScreen(this); });
    return true;
}

void MissionMainLayer::showTab(int tab) {
    m_pTabs->choose(tab);
}
