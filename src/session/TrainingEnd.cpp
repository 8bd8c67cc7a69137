/*
 * Carries out the server's verdict on a training. The reply is checked for the fields its status
 * needs, then the training is looked up by its id. If it isn't over yet, it just gets a new end;
 * otherwise it leaves the city, and on success deliver() adds the soldiers, their consumption and
 * the news of them. An unknown training goes without a message, and any other failure is shown to
 * the player.
 */
#include "session/TrainingEnd.h"

#include "base/BMLog.h"
#include "base/ToInt.h"
#include "engine/io/MessageBox.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/Soldier.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/ResourceMgr.h"
#include "model/guide/MissionManager.h"
#include "model/role/RoleInfoMgr.h"
#include "model/troops/TeamMoves.h"
#include "model/troops/Training.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/moments/News.h"
#include "uikit/people/NewSoldiers.h"

namespace {

constexpr int kNotYet = 11008;
constexpr int kUnknown = 11016;
/// Above it a new lord is protected no longer.
constexpr int kMostPopulationOfNewbie = 9999;

Ref<Team> makeTeam(const Training& training, int64_t teamId, const Troop& troop) {
    auto team = Team::create();
    team->setId(teamId);
    team->setQuantity(training.getQuantity());
    team->setSoldierType(training.getSoldierType());
    team->setTroopId(troop.getId());
    return team;
}

void feed(const Training& training) {
    const Soldier* soldier = rowsOf<Soldier>().find(training.getSoldierType());
    if (soldier == nullptr) return LOG_DEBUG("There is no such soldier");
    // Soldiers that come from the wall add nothing to the consumption.
    if (soldier->getPreBuildingID() == iTYPE_MILITARY_WALL) return;
    // Multiplied in 64 bits, because a population of 4 times 600,000,000 soldiers is
    // 2,400,000,000, more than a 32-bit int holds.
    ResourceMgr::sharedInstance()->addConsumeToUngroupTroop(
        toInt(int64_t{soldier->getPopulation()} * training.getQuantity()));
}

void warnOfProtection(const City& city) {
    if (RoleInfoMgr::sharedInstance()->isNewbieProtectTimeOut()) return;
    // Exactly 9999 brings no warning, 10000 does.
    if (CityHelper::getPopuWithoutInjuryByCity(city) > kMostPopulationOfNewbie)
        showNews({TranslateUI(Text::ProtectionOutgrown), "emblem/shield.png"});
}

void deliver(const Training& training, int64_t teamId, City& city) {
    Troop* troop = TroopHelper::getTroopUngrouped(&city);
    if (troop == nullptr) return LOG_ERROR("Have not found Troop-Ungroup, error!");
    LOG_DEBUG("Soldier training succeed!");
    // Comes before warnOfProtection, which counts the city's population and should find the new
    // soldiers in it.
    addSoldiers(*troop, training.getSoldierType(), training.getQuantity(), teamId);
    feed(training);
    presentSoldiers(training.getSoldierType(), training.getQuantity());
    warnOfProtection(city);
    post("event_insert_fresh_team", makeTeam(training, teamId, *troop));
    post("event_refresh_military_build_layer");
    MissionManager::sharedInstance()->testFinish("produceEnd",
                                                 {.value = training.getQuantity(), .kind = training.getSoldierType()});
}

}  // namespace

void endTraining(const produceEnd& result) {
    const int status = result.operatestatus();
    // The team id is needed only on success, and the time only when the training goes on; other
    // replies pass without them.
    if (!result.has_operatestatus() || !result.has_producingid() || (status == iSUCCESS && !result.has_teamid()) ||
        (status == kNotYet && !result.has_needtime()))
        return LOG_ERROR("Field is missing:%s", "operateStatus, producingId, teamid or needtime");
    const Ref<Training> training = CityHelper::getTrainingByProducingId(result.producingid());
    if (training == nullptr) return LOG_DEBUG("Have not found Training object related!");
    // The time needed counts from the beginning, not from now: begun at 1,000,000 with 60,000
    // needed, it ends at 1,060,000. The training stays in the city, so a later reply can still
    // find it.
    if (status == kNotYet) return training->setMillisEnd(training->getMillisBegin() + result.needtime());
    City& city = *getMyCity();
    // The reference held here keeps the training alive after its removal, and deliver() still
    // reads its type and quantity.
    CityHelper::removeObject(city, training.get());
    if (status == iSUCCESS) deliver(*training, result.teamid(), city);
    if (status == kUnknown) LOG_DEBUG("Must have missed resp:produceEnd");
    if (status != iSUCCESS && status != kUnknown)
        showNativeMessage(TranslateUI(Text::Error), TranslateUI(Text::TrainingNotFinished));
}
