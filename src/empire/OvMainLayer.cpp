#include "empire/OvMainLayer.h"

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
    const auto addOccupied = [](Node* place) { place->add(OvOccupyLayer::create(place->getContentSize())); };
    m_pPages =
        TabPages::addTo(board, {{TranslateUI(Text::RealmResources), {this, addResources}, {this, refreshResources}},
                                {TranslateUI(Text::RealmMilitary), {this, showMilitary}, {this, showMilitary}},
                                {TranslateUI(Text::RealmLands), {this, addOccupied}}});
    observe(this, "event_refresh_by_force", [this] { m_pPages->choose(m_pPages->getChosen()); });
    schedule({this, &OvMainLayer::follow}, {.every = 1});
    if (page == 2 || page == 3) m_pPages->choose(page - 1);
    return true;
}

void OvMainLayer::follow() {
    // Stocks grow each second. The army is only shown anew when soldiers got up, or its strips couldn't be dragged.
    const int64_t food = ResourceMgr::sharedInstance()->getTroopConsumeTotalPerHour();
    const bool hasGrown = std::exchange(m_iTroopFood, food) != food;
    const int page = m_pPages->getChosen();
    if (page == kResourcesPage || (page == kMilitaryPage && hasGrown)) m_pPages->choose(page);
}
