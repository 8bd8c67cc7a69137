/*
 * Finds ways to more fighters for a battle: healing the injured, training new ones, or getting the
 * beds, grain or iron that training lacks. The detours made here are put into words by nameHelp
 * and tellTime. awaitMoreMen notes for the session how many fighters there were when the player
 * set out; takeOrder, countAwaitedMen and findBeforeBattle later measure against that note, so it
 * has to be taken before the new men arrive.
 */
#include "uikit/MoreMen.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "base/BMClock.h"
#include "base/Format.h"
#include "base/Lifetime.h"
#include "base/SceneTable.h"
#include "base/Search.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/guide/Mission.h"
#include "model/role/Role.h"
#include "model/troops/Infirmary.h"
#include "model/troops/Production.h"
#include "model/troops/SoldierKinds.h"
#include "model/troops/SoldierTraining.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopCounts.h"
#include "net/Request.h"
#include "uikit/Earning.h"
#include "uikit/GameTerms.h"
#include "uikit/NodeVisibility.h"
#include "uikit/Things.h"
#include "uikit/people/Guards.h"

namespace {

/// In a troop or not, with a hero or without.
int countAllFighters() {
    // The injured form a troop of their own in the same array and must be left out, or healMost
    // would weigh them against themselves.
    int fighters = 0;
    for (const Ref<Troop>& troop : getMyCity()->getTroopArray())
        fighters += troop->getType() != TroopType::Injured ? countFighters(*troop) : 0;
    return fighters;
}

/// Before this mission's battle he went to train more men than these.
struct Reinforcement {
    int mission = 0;
    int fighters = 0;
    /// So many more he was told to train.
    int asked = 0;
    /// The camp hasn't offered them yet.
    bool isOrder = false;
};
Reinforcement& reinforcement() {
    static Reinforcement& last = ofSession<Reinforcement>();
    return last;
}

/// Whoever goes back to his foes as he is has thought better of it.
bool waitsForMore(const MissionPrimaryCfg& mission) {
    // The waiting ends with the first man above the noted number, even if more were asked for. It
    // also ends when another mission has become the current one.
    return reinforcement().mission == mission.getId() && countAllFighters() <= reinforcement().fighters &&
           (getTagOfRootLayer() == iTAG_LAYER_INNER_CITY || isThingThere(Thing::FirstSoldiers));
}

int countInjured() {
    const Troop* injured = DataModel::sharedInstance()->getTroopInjured();
    return injured != nullptr ? countSoldiers(*injured) : 0;
}

/// Whether somebody is injured, and all can be up again at once.
bool canHeal() {
    const Building* infirmary = CityHelper::getBuildingByType(iTYPE_TOWN_INFIRMARIES);
    if (infirmary == nullptr || countInjured() == 0) return false;
    const std::optional<TreatPrice> price = getTreatAllPrice(*infirmary);
    // Coins that just match the price are enough. Without a price nobody can be healed.
    return price && price->coins <= getMyRole()->getCoin();
}

std::optional<EasyRecovery> findRecovery() {
    const Troop* injured = DataModel::sharedInstance()->getTroopInjured();
    return injured != nullptr ? findEasyRecovery(countByKind(*injured)) : std::nullopt;
}

/// Those of whom he lacks least for so many; null without a camp.
Ref<Soldier> findCheapest() {
    const Building* camp = CityHelper::getBuildingByType(iTYPE_MILITARY_CAMP);
    std::vector<Ref<Soldier>> kinds = getSoldierArray(static_cast<int>(getMyHouse()), iTYPE_MILITARY_CAMP);
    std::erase_if(kinds, [camp](const Ref<Soldier>& kind) {
        // Without a camp this removes all kinds, and the result is null.
        return camp == nullptr || kind->getPreBuildingLevel() > camp->getLevel() ||
               !SoldierKind{kind->getType()}.isFighter();
    });
    const auto most = std::ranges::max_element(kinds, {}, [](const Ref<Soldier>& kind) {
        // Of two that fill all beds the cheaper one leaves something for the city.
        return std::pair(getMostProduced(*kind), -kind->getGrainCosts());
    });
    return most != kinds.end() ? *most : nullptr;
}

/// Each errand for beds, grain or iron has its name.
Text nameSupply(const Detour& help) {
    switch (help.errand) {
        case Errand::RaiseHouse:
        case Errand::RaiseHall:
            return Text::FewBeds;
        case Errand::WishForGrain:
        case Errand::TakeFarm:
            return Text::LittleGrain;
        case Errand::WishForIron:
        case Errand::TakeMine:
            return Text::LittleIron;
        case Errand::UseSupplies:
            // These supplies can stand for either lack. Grain is named first, and iron when the
            // city's grain already meets the need.
            return help.needs.grain > getMyCity()->getTotalGrain() ? Text::LittleGrain : Text::LittleIron;
        default:
            return Text::None;
    }
}

}  // namespace

Ref<Training> findRecruits() {
    const auto fight = [](const Training& one) { return SoldierKind{one.getSoldierType()}.isFighter(); };
    return Ref<Training>(findFirst(getMyCity()->getTrainingArray(), fight));
}

Detour trainMore(int count) {
    const Ref<Soldier> kind = findCheapest();
    // Without a kind that can be trained this is 0, which gives an empty detour.
    const int most = kind != nullptr ? getMostProduced(*kind) : 0;
    if (most == 0) return {};
    const int men = std::min(count, most);
    // He needn't wait for the larger part of them.
    const int atOnce = countHastened(*kind, men);
    // If more than half can be had at once, just those are asked for: of 100 men with 60 at once
    // he trains 60, but with 50 at once he trains all 100.
    return {.errand = Errand::TrainSoldiers, .reason = Text::GuideTrainFirst, .men = 2 * atOnce > men ? atOnce : men};
}

Detour healAll() {
    return canHeal() ? Detour{Errand::HealSoldiers, Text::GuideHealFirst} : Detour{};
}

Detour gatherMen(int count) {
    constexpr int kSmallPart = 10;
    // The order matters: the injured who can be healed come before new men, and men already in
    // training before another order. The detour for the latter carries no number, as nobody new is
    // asked for.
    if (const Detour healing = healAll(); healing.errand != Errand::None) return healing;
    if (findRecruits() != nullptr) return {Errand::TrainSoldiers, Text::GuideTrainFirst};
    const Detour training = trainMore(count);
    const Ref<Soldier> kind = findCheapest();
    // Training is good enough from a tenth of the count on: for 200 men, 20 will do, but 19 lead
    // on to what is lacking.
    if (kind == nullptr || (training.reason != Text::None && kSmallPart * training.men >= count)) return training;
    const Detour supply = findDetour(*kind, count);
    // Only a lack that nameSupply can name replaces the training. Otherwise the small number, or
    // the empty detour, is returned after all.
    return nameSupply(supply) != Text::None ? supply : training;
}

std::string nameHelp(const Detour& help) {
    if (help.errand == Errand::HealSoldiers) return TranslateUI(Text::TreatAll);
    if (help.errand != Errand::TrainSoldiers) return TranslateUI(nameSupply(help));
    if (const Ref<Training> recruits = findRecruits())
        return TranslateUI(Text::InTraining) + std::to_string(recruits->getQuantity());
    return help.men > 0 ? formatStr(TranslateUI(Text::TrainCount), help.men) : TranslateUI(Text::TrainMore);
}

std::string tellTime(const Detour& help) {
    if (help.errand != Errand::TrainSoldiers) return {};
    const Ref<Training> recruits = findRecruits();
    // Men under way come first, so a kind is looked up only when there are none and the help names
    // a number.
    const Ref<Soldier> kind = recruits == nullptr && help.men > 0 ? findCheapest() : nullptr;
    if (kind != nullptr && countHastened(*kind, help.men) >= help.men) return TranslateUI(Text::DoneAtOnce);
    // Recruits whose time is up give 0 or less, and then nothing is said about time.
    const int64_t seconds = recruits != nullptr ? (recruits->getMillisEnd() - getMillisServer()) / 1000
                            : kind != nullptr   ? getTrainingSeconds(*kind, help.men)
                                                : 0;
    return seconds > 0 ? TranslateUI(Text::ReadyIn) + getDuration(seconds) : std::string();
}

int countHealedAtOnce() {
    const std::optional<EasyRecovery> recovery = findRecovery();
    return recovery ? countSoldiers(recovery->men) : 0;
}

void healAtOnce(const Callback<>& done) {
    const std::optional<EasyRecovery> recovery = findRecovery();
    if (!recovery) return;
    // The caller hears of success alone; any other status is shown to the player. Both branches
    // are cast to void so that they have one type.
    const auto respond = [done](int status) { status == iSUCCESS ? void(done()) : void(alertRespInfo(status)); };
    treatAll(*recovery->infirmary, false, {done.owner(), respond});
}

Detour healMost() {
    // With 30 injured and 30 fighters he stays away, with 31 injured he goes. healAll can still
    // refuse when the coins don't suffice.
    return countInjured() > countAllFighters() ? healAll() : Detour{};
}

void awaitMoreMen(int count) {
    // The camp's order is marked only when areAllLed is false. A later call replaces the whole
    // note.
    reinforcement() = {Mission::getMissionPrimary()->getId(), countAllFighters(), count, !areAllLed()};
}

Ref<Soldier> takeOrder() {
    // The mark is cleared by the asking, even if no kind is found, so a second call gets null.
    return std::exchange(reinforcement().isOrder, false) ? findCheapest() : nullptr;
}

int countAwaitedMen() {
    const Reinforcement& last = reinforcement();
    // From 100 fighters with 50 asked for, 120 now leave 30 to come. At 170 the difference is
    // negative and becomes 0.
    return last.asked > 0 ? std::max(last.fighters + last.asked - countAllFighters(), 0) : 0;
}

Detour findBeforeBattle(const MissionPrimaryCfg& mission) {
    if (const Detour healing = healMost(); healing.reason != Text::None) return healing;
    const bool hasSoldiers = countAllFighters() > 0;
    if (hasSoldiers && !waitsForMore(mission)) return {};
    const Detour training = trainMore();
    // With some fighters an empty training detour stands, and he may fight. Only without any
    // fighters and without training does the way lead to more beds.
    return hasSoldiers || training.reason != Text::None ? training : makeRoom();
}
