#include "city/MapOrders.h"

#include <vector>

#include "base/NodeId.h"
#include "base/SceneTable.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/guide/MissionManager.h"
#include "model/role/Role.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/world/Marching.h"
#include "model/world/WildLand.h"
#include "model/world/Wonders.h"
#include "net/Notices.h"
#include "session/results/NextAttack.h"
#include "session/results/NextFight.h"
#include "uikit/Roots.h"
#include "uikit/Things.h"
#include "uikit/widgets/SideButtons.h"

namespace {

void locateMyTown() {
    if (showLand(getLandIdOfMyCity())) post("event_locate_city_major");
}

void locateFamousTown() {
    if (!showLand(getLandIdOfMyCity())) return;
    if (MissionManager* missions = MissionManager::sharedInstance()) missions->getSuperCity();
    const Ref<BaseWonderLoc> wonder = findNearestWonder(getNodeIdOfMyCity(), WonderTie::Last);
    const int place = wonder != nullptr ? combine(wonder->getThirdX(), wonder->getThirdY()) : 0;
    post("event_locate_coord", int64_t{place});
}

void showNextGuest() {
    if (const Marching* next = findNextGuest()) showTroop(Ref<Troop>(TroopHelper::getTroopById(next->getTroopId())));
}

/// A lord of this level looks beyond his neighbours.
constexpr int kExplorer = 5;

struct Order {
    Text name;
    const char* sign;
    void (*act)();
    Thing thing;
    bool isOnWorldMap;
    /// Newcomers have enough to look at.
    int level;
};
constexpr Order kOrders[] = {
    {Text::EntryFamousTown, "emblem/wonder.png", locateFamousTown, Thing::FamousTown, false, kExplorer},
    {Text::GoTo, "emblem/search.png", [] { post("event_alert_locate_layer"); }, Thing::None, false, kExplorer},
    // It comes and goes: the others keep their places.
    {Text::EntryMyTown, "emblem/home.png", locateMyTown, Thing::MyTown, true, 0}};

}  // namespace

bool MapOrders::init(int rootTag) {
    if (!Layer::init()) return false;
    const bool isOnWorldMap = rootTag == iTAG_LAYER_WORLD_MAP;
    const bool isAtHome = rootTag == iTAG_LAYER_OUTER_CITY;
    const bool isExplorer = getMyRole()->getLevel() >= kExplorer;
    // What goes on stands in the city's own list.
    if (rootTag == iTAG_LAYER_INNER_CITY) return true;
    std::vector<SideButton*> buttons;
    SideButton* home = nullptr;
    for (const Order& order : kOrders) {
        const bool isHere = !isAtHome && (!isOnWorldMap || order.isOnWorldMap);
        if (!isHere || getMyRole()->getLevel() < order.level) continue;
        buttons.push_back(addSideButton(this, TranslateUI(order.name), order.sign, {this, order.act}));
        // His house tells a newcomer enough, and hides less of what he has come to see.
        if (isExplorer) buttons.back()->unfold();
        nameThing(*buttons.back(), order.thing);
        if (order.thing == Thing::MyTown) home = buttons.back();
    }
    SideButton* attack = addSideButton(this, "", "emblem/shield.png", {this, showNextAttack});
    attack->alarm();
    // They call whoever waits for his men.
    SideButton* fight = addSideButton(this, "", "emblem/swords.png", {this, showNextFight});
    SideButton* guest = addSideButton(this, "", "emblem/boots.png", {this, showNextGuest});
    for (SideButton* clock : {fight, guest, attack}) {
        clock->unfold(true);
        buttons.push_back(clock);
    }
    const auto refresh = [=] {
        showSideButtons(buttons, [=](size_t i) {
            const SideButton* button = buttons[i];
            // Nobody has to look for what he sees.
            if (button == home) {
                const bool isNeeded = isOnWorldMap ? isExplorer : !isThingThere(Thing::MyCastle);
                // Its words come with it.
                if (isExplorer && isNeeded && !home->isVisible()) home->unfold();
                return isNeeded;
            }
            if (button == attack) return isAttackComing();
            if (button != fight && button != guest) return true;
            const Marching* next = button == fight ? findNextFight() : findNextGuest();
            return next != nullptr && (!isAtHome || !isAroundCity(next->getLandId()));
        });
    };
    const auto tellTime = [attack, fight, guest] {
        attack->setText(countDownToAttack());
        fight->setText(countDownToFight());
        guest->setText(countDownTo(findNextGuest()));
    };
    tellTime();
    // Whether his castle is in sight is known when the map stands there.
    schedule({this, "fight", refresh}, {.every = 1, .delay = 0.05f});
    schedule({this, "time", tellTime}, {.every = 0.1f});
    nameThing(*this, Thing::MapOrders);
    return true;
}
