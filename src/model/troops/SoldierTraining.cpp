/*
 * Starts productions of soldiers, hurries them and works out their times. The changes go through
 * requestChange: produceSoldiers prepares a Training that begin completes and adds to the city
 * once the reply brings an id, and hurryTraining moves the end of one nearer. Their costs are
 * booked in those same steps. The times rest on getTrainingSeconds, which findHaste's callers and
 * getWholeTime need in milliseconds, hence the factor of 1000.
 */
#include "model/troops/SoldierTraining.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseProperty.h"
#include "localdb/rows/Soldier.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/ResourceChange.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionManager.h"
#include "model/guide/OpenMission.h"
#include "model/shop/Backpack.h"
#include "model/shop/PropPrice.h"
#include "model/troops/Production.h"
#include "model/troops/Training.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"

namespace {

/// A production without its times. They begin when the server answers.
Ref<Training> makeTraining(const Building& building, const Soldier& soldier, int quantity) {
    auto training = Training::create();
    training->setCityId(building.getCityId());
    training->setBuildingId(building.getId());
    training->setSoldierType(soldier.getType());
    training->setQuantity(quantity);
    return training;
}

void begin(const Ref<Training>& training, const Soldier& soldier) {
    const int quantity = training->getQuantity();
    // The quantity is widened before it is multiplied, so that a large order can't overflow an
    // int.
    changeResoure(RsType::Grain, -int64_t{quantity} * soldier.getGrainCosts());
    changeResoure(RsType::Iron, -int64_t{quantity} * soldier.getIronCosts());
    training->setMillisBegin(getMillisServer());
    // The end is counted from the stored beginning rather than from a second look at the clock, so
    // that the two are exactly the training time apart.
    training->setMillisEnd(training->getMillisBegin() + 1000 * getTrainingSeconds(soldier, quantity));
    getMyCity()->getTrainingArray().push_back(training);
    post("event_refresh_military_build_layer");
    MissionManager::sharedInstance()->testFinish("produceStart", {.value = quantity, .kind = soldier.getType()});
}

void hurry(Training& training, const TimeSaver& saver, bool byDiamonds) {
    const BaseProperty* prop = rowsOf<BaseProperty>().find(saver.prop);
    if (prop != nullptr) payProp(*prop, byDiamonds);
    // The end never moves before the server's present time: with 10 minutes left, a saver of 30
    // minutes ends the production now.
    training.setMillisEnd(std::max(training.getMillisEnd() - saver.millis, getMillisServer()));
    post("event_refresh_military_build_layer");
}

}  // namespace

std::array<TimeSaver, 3> getTimeSavers(int soldierType) {
    // The three props of each row have consecutive ids and save 30 minutes, 2 hours and 4 hours.
    const int first = SoldierKind{soldierType}.isWallDefend() ? 15044 : 15026;
    return {{{first, 1'800'000}, {first + 1, 7'200'000}, {first + 2, 14'400'000}}};
}

std::optional<Haste> findHaste(int soldierType, int64_t millis) {
    for (const TimeSaver& saver : getTimeSavers(soldierType)) {
        // Rounds up: 5,000,000 ms with savers of 1,800,000 ms take 3, as 2 would save only
        // 3,600,000. At least one is needed, even when no time is left.
        const int64_t needed = std::max<int64_t>((millis + saver.millis - 1) / saver.millis, 1);
        // The smallest saver of which the player has enough wins. Different savers are never
        // combined.
        if (Backpack::sharedInstance()->getPropertyCount(saver.prop) >= needed) return Haste{saver, toInt(needed)};
    }
    return std::nullopt;
}

int64_t getTrainingSeconds(const Soldier& soldier, int quantity) {
    // 12.3 seconds become 13 by rounding up, and 14 with the additional second.
    return toInt(std::ceil(double{getProductionSeconds(soldier, quantity)})) + int64_t{1};
}

// The most must not be negative, since the range of counts would then end before it begins; 0
// gives 0.
int countHastened(const Soldier& soldier, int most) {
    constexpr int kRound = 10;
    const auto takesTooLong = [&soldier](int count) {
        return !findHaste(soldier.getType(), 1000 * getTrainingSeconds(soldier, count));
    };
    const std::ranges::iota_view counts(1, most + 1);
    // The binary search relies on order: more soldiers take longer, so once no saver is enough,
    // none is for larger counts either. The counts begin at 1, so the distance to the first that
    // takes too long is the number that can be ready.
    const int ready = toInt(std::ranges::lower_bound(counts, true, {}, takesTooLong) - counts.begin());
    // 37 of 50 become 30. Up to 10 stay exact, and so does the full number.
    return ready < most && ready > kRound ? ready / kRound * kRound : ready;
}

int64_t countAskedSoldiers(const Soldier& soldier) {
    const Ref<MissionPrimaryCfg> row = findOpenMission("produceEnd");
    // The kind is the tens and hundreds digits of the type, so soldiers that differ only in the
    // last digit or above the hundreds count together.
    const int kind = soldier.getType() / 10 % 100;
    if (row == nullptr || row->getJudgeId1() != kind || getCountedDeeds(*row) <= 1) return 0;
    // If the mission counts 100 deeds, 30 are done and 50 soldiers of the kind are in training, 20
    // are left. More in training than needed gives 0.
    int64_t left = getCountedDeeds(*row) - Mission::getMissionPrimary()->getLastTime();
    for (const Ref<Training>& training : getMyCity()->getTrainingArray()) {
        if (training->getSoldierType() / 10 % 100 == kind) left -= training->getQuantity();
    }
    return std::max<int64_t>(left, 0);
}

int64_t getWholeTime(const Training& training) {
    const Soldier* soldier = rowsOf<Soldier>().find(training.getSoldierType());
    const int64_t usual = soldier != nullptr ? 1000 * getTrainingSeconds(*soldier, training.getQuantity()) : 0;
    // Hurrying moves only the end, so the span between beginning and end shrinks and the usual
    // time replaces it. If the span is the longer one, it counts. For an unknown kind the span is
    // all there is.
    return std::max(usual, training.getMillisEnd() - training.getMillisBegin());
}

void produceSoldiers(const Building& building, const Soldier& soldier, int quantity, const Callback<int>& answered) {
    const Ref<Training> training = makeTraining(building, soldier, quantity);
    // Nothing is paid or added before the reply has an id; one without it counts as unanswered.
    // The callback holds references to the training and the row, so both last until then.
    const auto apply = [training, kind = Ref<const Soldier>(&soldier)](const produceStart& reply) {
        if (!reply.has_producingid()) return kUnanswered;
        training->setId(reply.producingid());
        begin(training, *kind);
        return iSUCCESS;
    };
    requestChange("produceStart", {getMyRoleId(), building.getId(), soldier.getType(), quantity}, answered, apply);
}

void hurryTraining(const Ref<Training>& training, const TimeSaver& saver, bool byDiamonds,
                   const Callback<int>& answered) {
    requestChange("reduceTrainTime", {getMyRoleId(), training->getId(), saver.prop, byDiamonds}, answered,
                  [=] { hurry(*training, saver, byDiamonds); });
}
