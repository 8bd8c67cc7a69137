/*
 * Builds the realm screen as three tab pages and keeps the page on show current. init adds the
 * tabs, picks the page asked for and starts follow, which runs once a second. Stocks are refreshed
 * in place and the army is built anew, while the lands have no callback for being chosen again. A
 * forced refresh also works by choosing the current page once more.
 */
#include "empire/OvMainLayer.h"

#include <algorithm>
#include <utility>

#include "empire/OvMilitaryLayer.h"
#include "empire/OvOccupyLayer.h"
#include "empire/OvResourceLayer.h"
#include "localdb/Texts.h"
#include "model/city/ResourceMgr.h"
#include "net/Notices.h"
#include "uikit/lists/TabPages.h"
#include "uikit/panels/Frames.h"

namespace {

constexpr int kContents = 1;
constexpr int kResourcesPage = 0;
constexpr int kMilitaryPage = 1;
/// As it is asked for: the third one begins with the wild land.
constexpr int kWildPage = 4;

}  // namespace

bool OvMainLayer::init(int page) {
    if (!Layer::init()) return false;
    Node* board = uiAddPage(this, {.title = TranslateUI(Text::MyRealm), .help = Text::HelpOnRealm}).board;
    const auto addResources = [](Node* place) {
        place->add(OvResourceLayer::create(place->getContentSize()), {.tag = kContents});
    };
    const auto refreshResources = [](Node* place) { place->child<OvResourceLayer>(kContents)->refreshResourceInfo(); };
    const auto showMilitary = [](Node* place) {
        place->removeAll();
        place->add(OvMilitaryLayer::create(place->getContentSize()));
    };
    const auto addOccupied = [page](Node* place) {
        place->add(OvOccupyLayer::create(place->getContentSize(), page == kWildPage));
    };
    m_pPages =
        TabPages::addTo(board, {{TranslateUI(Text::RealmResources), {this, addResources}, {this, refreshResources}},
                                {TranslateUI(Text::RealmMilitary), {this, showMilitary}, {this, showMilitary}},
                                {TranslateUI(Text::RealmLands), {this, addOccupied}}});
    observe(this, "event_refresh_by_force", [this] { m_pPages->choose(m_pPages->getChosen()); });
    schedule({this, &OvMainLayer::follow}, {.every = 1});
    // Callers count from 1 and tabs from 0: 2 gives tab 1, while 3 and 4 both give tab 2. Other
    // values leave the tab as it is.
    if (page >= 2 && page <= kWildPage) m_pPages->choose(std::min(page, 3) - 1);
    return true;
}

void OvMainLayer::follow() {
    // Stocks grow each second. The army is only shown anew when soldiers got up, or its strips couldn't be dragged.
    const int64_t food = ResourceMgr::sharedInstance()->getTroopConsumeTotalPerHour();
    // The old sum is replaced at each tick, whichever page is on show. A fall counts here as well
    // as a rise.
    const bool hasGrown = std::exchange(m_iTroopFood, food) != food;
    const int page = m_pPages->getChosen();
    if (page == kResourcesPage || (page == kMilitaryPage && hasGrown)) m_pPages->choose(page);
}
