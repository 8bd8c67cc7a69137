/*
 * Tells the player of the next attack on him: as a line with the time left, as a caution, or as a
 * box. For Varn's attack the number of riders is asked from the server, and the box shows a
 * forecast against the defenders, with one thing that would help. Another attacker, a failed
 * request or a player without men gets the plain warning. The next attack is looked up anew at
 * each step, since it may have passed while a reply or the player was awaited.
 */
#include "session/results/NextAttack.h"

#include <optional>
#include <vector>

#include "base/BMClock.h"
#include "base/Format.h"
#include "engine/scene/Layer.h"
#include "localdb/Texts.h"
#include "model/Front.h"
#include "model/PropUse.h"
#include "model/Records.h"
#include "model/city/CityHelper.h"
#include "model/troops/SoldierKinds.h"
#include "model/troops/SoldierTraining.h"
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
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/MoreMen.h"
#include "uikit/Openings.h"
#include "uikit/ScreenSlides.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/maps/OddsBar.h"
#include "uikit/maps/Opponent.h"
#include "uikit/maps/Sending.h"
#include "uikit/people/Hired.h"
#include "uikit/people/NewSoldiers.h"

namespace {

/// He alone comes from a wonder that no lord holds.
bool isVarns(const ActionStart& attack) {
    const auto place = static_cast<int>(attack.getBegin());
    const getMapInfo_NodeInfo* home = findSeenPlace(place);
    // A wonder the player has never looked at counts as unheld too.
    return getBaseWonderLocByNodeId(place) != nullptr && (home == nullptr || home->occupyname().empty());
}

/// Empty where the player has never looked.
std::string getLord(const ActionStart& attack) {
    if (isVarns(attack)) return TranslateUI(Text::LordVarn);
    const getMapInfo_NodeInfo* home = findSeenPlace(static_cast<int>(attack.getBegin()));
    return home != nullptr ? home->rolename() : "";
}

/// Those who will stand at the gate when he comes: whoever is at home, and whoever is back by then.
std::vector<Ref<Troop>> findDefenders(int64_t arrival) {
    return collect(getMyCity()->getTroopArray(), [arrival](const Troop& troop) {
        // A resting troop counts only if it rests at home. The others count by the time of their
        // return.
        if (isAtRest(troop)) return TroopHelper::isTroopAtHome(troop);
        const int64_t back = findReturn(troop).millis;
        // A time of 0 means no return is known. The troop must be back strictly before: with an
        // arrival at 60000, 59999 counts and 60000 doesn't.
        return back > 0 && back < arrival;
    });
}

/// What he can do until they come.
struct Help {
    std::string name;
    Callback<> go;
};

/// The strongest, where he can be home in time.
std::optional<Help> callHome(int64_t arrival) {
    const Ref<Troop> best = getStrongestOfAll();
    MarchPlan home;
    home.node.set_nodeid(getNodeIdOfMyCity());
    // The null test comes first because the march time needs a troop. At 1000, with a way of
    // 30000, he is home at 31000, in time for an arrival at 40000.
    const bool isNear = best != nullptr && getMillisServer() + getMarchMillis(*best, home) < arrival;
    // isNear also vouches for the troop, so it must be tested before the troop is used.
    if (!isNear || findReturn(*best).resting == 0) return std::nullopt;
    const auto showIt = [best] { openScreen("TroopMainLayer", best, {.slide = ExitDirection::Down, .covers = true}); };
    return Help{findReturn(*best).describe(), {getPopupLayer(), showIt}};
}

// The button names how many can be healed at once. Done is handed on, so that the forecast can be
// shown again afterwards.
std::optional<Help> heal(const Callback<>& done) {
    const int men = countHealedAtOnce();
    if (men == 0) return std::nullopt;
    return Help{formatStr(TranslateUI(Text::TreatCount), men), {getPopupLayer(), [done] { healAtOnce(done); }}};
}

/// Those who wait in the bag.
std::optional<Help> callHired(const Callback<>& done) {
    // Only what the free population allows is listed, and the first of the list is offered.
    const std::vector<PropUse> hired = listHired(CityHelper::getPopuAvailable());
    if (hired.empty()) return std::nullopt;
    const auto respond = [done](int status, const PropGain& gain) {
        // On failure the player gets the message alone. Nobody is welcomed and the forecast isn't
        // shown again, for nothing has changed.
        if (status != iSUCCESS) return void(alertRespInfo(status));
        welcomeSoldiers(gain.soldierType, gain.soldiers);
        done();
    };
    // The prop is copied into the call, because the list is gone by the time the button is
    // pressed.
    const auto go = [men = hired.front(), respond] { useProps(men, {getPopupLayer(), respond}); };
    return Help{formatStr(TranslateUI(Text::CallCount), hired.front().count), {getPopupLayer(), go}};
}

/// With drums they are ready in time.
std::optional<Help> train() {
    const Detour more = trainMore();
    const std::vector<Ref<Soldier>> kinds = getSoldierArray(static_cast<int>(getMyHouse()), iTYPE_MILITARY_CAMP);
    // All three must hold: training is what is advised, the camp has a kind to train, and
    // something is at hand to hasten the first kind.
    if (more.errand != Errand::TrainSoldiers || kinds.empty() || !findHaste(kinds.front()->getType(), 1))
        return std::nullopt;
    return Help{TranslateUI(Text::TrainMore), getWay(more)};
}

/// What stands on the wall counts as soon as it is built.
std::optional<Help> fortify() {
    const Building* wall = CityHelper::getBuildingByType(iTYPE_MILITARY_WALL);
    // A wall of level 0 isn't built yet and can't hold anything, and without free space nothing
    // more fits.
    if (wall == nullptr || wall->getLevel() == 0 || CityHelper::getSpaceAvailable(*getMyCity()) <= 0)
        return std::nullopt;
    // The wall is looked up again when the button is pressed, so that no pointer to it has to last
    // that long.
    const auto go = [] { openBuilding(CityHelper::getBuildingByType(iTYPE_MILITARY_WALL)); };
    return Help{TranslateUI(Text::CityWall), {getPopupLayer(), go}};
}

/// What can still be done, the most urgent first.
std::optional<Help> findHelp(int64_t arrival, const Forecast& forecast, const Callback<>& done) {
    // Each step is tried only if those before it found nothing. Calling a troop home is left out
    // when the forecast is good. Healing and hired men are offered whatever the forecast.
    std::optional<Help> help = forecast.isGood() ? std::nullopt : callHome(arrival);
    if (!help) help = heal(done);
    if (!help) help = callHired(done);
    // An easy win only spares the player the training. He may still be sent to the wall, which
    // comes last.
    const bool isEasy = forecast.isWon() && forecast.getLoss() < kEasyLoss;
    if (!help && !isEasy) help = train();
    return help ? help : fortify();
}

/// How many come, how it will end, and what helps. Whoever has done something sees what it has brought.
void showVarnsRide(int riders, const std::optional<Forecast>& before = {}) {
    constexpr float kSize = 0.86f;
    /// In pixels: between the curtains, and above the middle.
    constexpr float kWidth = 575;
    constexpr float kUp = 6;
    const ActionStart* attack = MarchHelper::findNextAttack();
    const Ref<Troop> strongest = getStrongestMen();
    // The box needs both an attack and a troop to reckon with. This may also be called after
    // healing or hiring, when the attack can be over.
    if (attack == nullptr || strongest == nullptr) return;
    const Opponent foe(riders, findDefenders(attack->getMillisEnd()));
    const Forecast forecast = foe.foresee(*strongest);
    const Ref<Layer> content = Layer::create();
    content->setContentSize({});
    OddsBar* odds = content->add(OddsBar::create(strongest, foe, false, kWidth),
                                 {.at = {0, BMLayout::toUnits(kUp)}, .anchor = {0.5f, 0.5f}, .scale = kSize});
    // Only a box that follows a deed has an earlier forecast, and its bar rises from there.
    if (before) odds->riseFrom(*before);
    // The number of riders and this forecast are copied, so the next box needs no new request and
    // can compare itself with this one.
    const Callback<> again{getPopupLayer(), [=] { showVarnsRide(riders, forecast); }};
    // Where nothing helps, an empty Help leaves the button without a name and without a call.
    const Help help = findHelp(attack->getMillisEnd(), forecast, again).value_or(Help{});
    const auto go = [go = help.go](BMMessageBox* /*box*/) { go(); };
    BMMessageBox* box =
        BMMessageBox::show({.title = formatStr(TranslateUI(Text::RidersCome), TranslateUI(Text::LordVarn), riders),
                            .lords = {TranslateUI(Text::LordVarn)},
                            .content = content,
                            .button = help.name,
                            .ok = help.go ? BMMessageBox::Call{help.go.owner(), go} : BMMessageBox::Call{}});
    // He is there.
    const auto look = [box] {
        // Looks again and again while the box is open, and closes it once no attack is coming.
        if (!isAttackComing()) box->callClose();
    };
    if (box != nullptr) box->schedule({box, "riders", look});
}

/// Who comes, as long as nobody knows how many.
void warnOfRiders(const ActionStart& attack) {
    // A lord who isn't known is left out of the box altogether, so that it doesn't show an empty
    // name.
    const std::string lord = getLord(attack);
    BMMessageBox::show(
        {.title = TranslateUI(Text::RidersAreComing),
         .emblem = "emblem/swords.png",
         .text = TranslateUI(Text::HoldTheGate),
         .lords = lord.empty() ? std::vector<std::string>{} : std::vector{lord},
         .button = TranslateUI(Text::TrainSoldiers),
         .ok = {getPopupLayer(), [] { openBuilding(CityHelper::getBuildingByType(iTYPE_MILITARY_CAMP)); }}});
}

/// All who live with him ride along.
void countVarnsRiders(const ActionStart& attack) {
    // The reply comes later, so nothing of the attack is captured. On failure the next attack is
    // looked up, and if there is none the player sees nothing.
    const auto show = [](const getWonderInfo& home) {
        if (home.operatestatus() == iSUCCESS) return showVarnsRide(home.membernum());
        if (const ActionStart* next = MarchHelper::findNextAttack()) warnOfRiders(*next);
    };
    request(getPopupLayer(), "getWonderInfo", {getMyRoleId(), attack.getBegin()}, show);
}

}  // namespace

bool isAttackComing() {
    return MarchHelper::findNextAttack() != nullptr;
}

std::string countDownToAttack() {
    const ActionStart* attack = MarchHelper::findNextAttack();
    if (attack == nullptr) return "";
    const std::string lord = getLord(*attack);
    // Milliseconds become whole seconds, rounded down: 12500 left are shown as 12. The space
    // belongs to the name, so a lord unknown leaves only the time.
    return (lord.empty() ? "" : lord + " ") + formatTimeLeft((attack->getMillisEnd() - getMillisServer()) / 1000);
}

Missing warnOfAttack() {
    // An empty Missing means there is nothing to warn of.
    return isAttackComing() ? Missing{.what = TranslateUI(Text::RidersAreComing), .isCaution = true} : Missing{};
}

void showNextAttack() {
    const ActionStart* attack = MarchHelper::findNextAttack();
    if (attack == nullptr) return;
    // Who has no men left needs no forecast.
    isVarns(*attack) && getStrongestMen() != nullptr ? countVarnsRiders(*attack) : warnOfRiders(*attack);
}
