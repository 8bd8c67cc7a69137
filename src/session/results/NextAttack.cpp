#include "session/results/NextAttack.h"

#include <vector>

#include "base/BMClock.h"
#include "base/Format.h"
#include "base/Lifetime.h"
#include "engine/scene/Layer.h"
#include "localdb/Texts.h"
#include "model/Records.h"
#include "model/city/CityHelper.h"
#include "model/troops/TroopCounts.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopOrders.h"
#include "model/world/ActionStart.h"
#include "model/world/MarchHelper.h"
#include "model/world/MarchPlan.h"
#include "model/world/MarchTime.h"
#include "model/world/RebelFight.h"
#include "model/world/Scouted.h"
#include "model/world/Wonders.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/BMLayout.h"
#include "uikit/Detour.h"
#include "uikit/GameTerms.h"
#include "uikit/Openings.h"
#include "uikit/ScreenSlides.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/maps/OddsBar.h"
#include "uikit/maps/Opponent.h"
#include "uikit/maps/Sending.h"

namespace {

/// He alone comes from a wonder that no lord holds.
bool isVarns(const ActionStart& attack) {
    const auto place = static_cast<int>(attack.getBegin());
    const getMapInfo_NodeInfo* home = findSeenPlace(place);
    return getBaseWonderLocByNodeId(place) != nullptr && (home == nullptr || home->occupyname().empty());
}

/// Empty where the player has never looked.
std::string getLord(const ActionStart& attack) {
    if (isVarns(attack)) return TranslateUI(Text::LordVarn);
    const getMapInfo_NodeInfo* home = findSeenPlace(static_cast<int>(attack.getBegin()));
    return home != nullptr ? home->rolename() : "";
}

/// They are counted when the player's watchmen first see them.
int countRiders(const ActionStart& attack) {
    struct Ride {
        int64_t id = 0;
        int riders = 0;
    };
    static Ride& ride = ofSession<Ride>();
    if (ride.riders > 0 && ride.id == attack.getId()) return ride.riders;
    const Troop* injured = DataModel::sharedInstance()->getTroopInjured();
    int fighters = injured != nullptr ? countFighters(*injured) : 0;
    for (const Ref<Troop>& troop : getMyCity()->getTroopArray()) fighters += countFighters(*troop);
    ride = {attack.getId(), countVarnsRiders(fighters)};
    return ride.riders;
}

/// Those who will stand at the gate when he comes: whoever is at home, and whoever is back by then.
std::vector<Ref<Troop>> findDefenders(int64_t arrival) {
    return collect(getMyCity()->getTroopArray(), [arrival](const Troop& troop) {
        if (isAtRest(troop)) return TroopHelper::isTroopAtHome(troop);
        const int64_t back = findReturn(troop).millis;
        return back > 0 && back < arrival;
    });
}

/// What helps before they come: to heal the injured, or to call the strongest home.
struct Help {
    std::string name;
    Callback<> go;
};
Help findHelp(int64_t arrival) {
    const Detour more = gatherMen();
    if (more.errand == Errand::HealSoldiers) return {TranslateUI(Text::TreatAll), getWay(more)};
    const Ref<Troop> best = getStrongestOfAll();
    MarchPlan home;
    home.node.set_nodeid(getNodeIdOfMyCity());
    const bool isNear = best != nullptr && getMillisServer() + getMarchMillis(*best, home) < arrival;
    if (!isNear || findReturn(*best).resting == 0) return {};
    const auto showIt = [best] { openScreen("TroopMainLayer", best, {.slide = ExitDirection::Down, .covers = true}); };
    return {findReturn(*best).describe(), {getPopupLayer(), showIt}};
}

/// How many come, how it will end, and what helps.
void showVarnsRide(const ActionStart& attack, const Ref<Troop>& strongest) {
    constexpr float kSize = 0.86f;
    /// In pixels, above the middle.
    constexpr float kUp = 6;
    const int riders = countRiders(attack);
    const Opponent foe(riders, findDefenders(attack.getMillisEnd()));
    const Ref<Layer> content = Layer::create();
    content->setContentSize({});
    content->add(OddsBar::create(strongest, foe),
                 {.at = {0, BMLayout::toUnits(kUp)}, .anchor = {0.5f, 0.5f}, .scale = kSize});
    const Help help = foe.foresee(*strongest).isGood() ? Help{} : findHelp(attack.getMillisEnd());
    const auto go = [go = help.go](BMMessageBox* /*box*/) { go(); };
    BMMessageBox* box =
        BMMessageBox::show({.title = formatStr(TranslateUI(Text::RidersCome), TranslateUI(Text::LordVarn), riders),
                            .lords = {TranslateUI(Text::LordVarn)},
                            .content = content,
                            .button = help.name,
                            .ok = help.go ? BMMessageBox::Call{help.go.owner(), go} : BMMessageBox::Call{}});
    // He is there.
    const auto look = [box] {
        if (!isAttackComing()) box->callClose();
    };
    if (box != nullptr) box->schedule({box, "riders", look});
}

}  // namespace

bool isAttackComing() {
    return MarchHelper::findNextAttack() != nullptr;
}

std::string countDownToAttack() {
    const ActionStart* attack = MarchHelper::findNextAttack();
    if (attack == nullptr) return "";
    if (isVarns(*attack)) countRiders(*attack);
    const std::string lord = getLord(*attack);
    return (lord.empty() ? "" : lord + " ") + formatTimeLeft((attack->getMillisEnd() - getMillisServer()) / 1000);
}

Missing warnOfAttack() {
    return isAttackComing() ? Missing{.what = TranslateUI(Text::RidersAreComing), .isCaution = true} : Missing{};
}

void showNextAttack() {
    const ActionStart* attack = MarchHelper::findNextAttack();
    if (attack == nullptr) return;
    // Who has no men left needs no forecast.
    const Ref<Troop> strongest = isVarns(*attack) ? getStrongestMen() : nullptr;
    if (strongest != nullptr) return showVarnsRide(*attack, strongest);
    const std::string lord = getLord(*attack);
    BMMessageBox::show(
        {.title = TranslateUI(Text::RidersAreComing),
         .emblem = "emblem/swords.png",
         .text = TranslateUI(Text::HoldTheGate),
         .lords = lord.empty() ? std::vector<std::string>{} : std::vector{lord},
         .button = TranslateUI(Text::TrainSoldiers),
         .ok = {getPopupLayer(), [] { openBuilding(CityHelper::getBuildingByType(iTYPE_MILITARY_CAMP)); }}});
}
