/*
 * Builds the page with two tabs, one for the main mission and one for those of the day, and
 * decides which of them is open at first. A page is filled by the function handed over with its
 * tab. The numbers on both tabs are counted when the page is built and again at
 * event_refresh_menu_effects; refresh_main_task_finish closes the whole page.
 */
#include "missions/MissionMainLayer.h"

#include "localdb/Texts.h"
#include "missions/MissionDailyLayer.h"
#include "missions/MissionPrimaryLayer.h"
#include "model/guide/DailyMissions.h"
#include "model/guide/Mission.h"
#include "net/Notices.h"
#include "uikit/Screens.h"
#include "uikit/lists/TabPages.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/ItemCards.h"
#include "uikit/prizes/HeldBehindTitle.h"

namespace {

/// Whoever is beyond it looks at the day first.
constexpr int kLastMainMission = 17203;
// Both numbers follow the order of the list given to TabPages::addTo. If the pages change places
// there, these have to change too, or a count lands on the wrong tab.
constexpr int kMainTab = 0;
constexpr int kDailyTab = 1;

bool isMainFinished() {
    return Mission::getMissionPrimary()->getStatus() == MissionStatus::Finished;
}

}  // namespace

bool MissionMainLayer::init() {
    if (!Layer::init()) return false;
    Node* board = uiAddPage(this, {.title = TranslateUI(Text::Missions)}).board;
    const Callback<> close{this, [this] { closeScreen(this); }};
    const auto addPrimary = [close](Node* page) {
        page->add(MissionPrimaryLayer::create(page->getContentSize(), close));
    };
    const auto addDaily = [this](Node* page) {
        showHeldBehindTitle(*this, RsType::Diamond);
        page->add(MissionDailyLayer::create(page->getContentSize()));
    };
    m_pTabs = TabPages::addTo(board, {{TranslateUI(Text::Missions), {this, addPrimary}},
                                      {TranslateUI(Text::DailyMissions), {this, addDaily}}});
    showCounts();
    observe(this, "event_refresh_menu_effects", &MissionMainLayer::showCounts);
    // Where something waits to be taken.
    const bool isDailyFirst = !isMainFinished() && DailyMissions::sharedInstance()->countFinished() > 0;
    // Mission 17204 opens the daily page even when nothing waits there; 17203 does so only while
    // it is unfinished itself and a daily one is finished.
    if (Mission::getMissionPrimary()->getId() > kLastMainMission || isDailyFirst) showTab(kDailyTab);
    observe(this, "refresh_main_task_finish", [this] { closeScreen(this); });
    return true;
}

void MissionMainLayer::showCounts() {
    showMessageCount(m_pTabs->getTab(kMainTab), isMainFinished() ? 1 : 0);
    showMessageCount(m_pTabs->getTab(kDailyTab), DailyMissions::sharedInstance()->countFinished());
}

void MissionMainLayer::showTab(int tab) {
    m_pTabs->choose(tab);
}
