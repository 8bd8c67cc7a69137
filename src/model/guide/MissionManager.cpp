/*
 * Follows the main line's current mission and finds out when it is fulfilled. changeMission loads
 * its row and at once tests what was done earlier; after that, testFinish and the small methods
 * for single occasions bring in new deeds. The player's state, the deed or a reply from the server
 * decides, and saveMissionFinish then stores the result and posts a notice. The row in m_pMission
 * and the stored state of Mission are separate, so their ids are compared where progress is
 * carried over or saved.
 */
#include "model/guide/MissionManager.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "model/AccountValues.h"
#include "model/Front.h"
#include "model/Records.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"

MissionManager::MissionManager() {
    changeMission(Mission::getMissionPrimary()->getId());
}

// An id below 1 leaves the mission as it was, while an id without a row leaves none at all, and
// later deeds are then ignored.
void MissionManager::changeMission(int id) {
    if (id < 1) return;
    m_pMission = rowsOf<MissionPrimaryCfg>().find(id);
    if (m_pMission == nullptr) return;
    // Each login says what the player has done, also the one after a lost connection.
    const Ref<Mission> mission = Mission::getMissionPrimary();
    // Progress is taken up only when the stored mission is the same; any other starts from 0.
    m_lProgress = mission->getId() == id ? toInt(mission->getLastTime()) : 0;
    LOG_DEBUG("New Mission Start :ID[%d]", id);
    // Has to be read before the test, which may finish the mission. Only a mission that goes from
    // open to finished here counts as done before; one judged by a later reply doesn't.
    const bool wasOpen = isMissionOpen(id);
    testAlreadyFinish();
    if (wasOpen && !isMissionOpen(id)) m_iDoneBefore = id;
}

void MissionManager::tickOff(int id) {
    // Remembered for missions yet to come as well: testAlreadyFinish and hasLongDone look here
    // when their turn comes.
    m_setTicked.insert(id);
    if (m_pMission == nullptr) return;
    if (m_pMission->getId() == id && isMissionOpen(id)) return saveMissionFinish();
    // Their rewards may be taken together now.
    if (!isMissionOpen(m_pMission->getId())) post("event_local_mission_is_change");
}

bool MissionManager::wasDoneBefore() const {
    const Ref<Mission> current = Mission::getMissionPrimary();
    return current->getId() == m_iDoneBefore && current->getStatus() == MissionStatus::Finished;
}

void MissionManager::saveMissionFinish() {
    m_lProgress = 0;
    // This is a copy, so the change counts only through save. The notice goes out last, so that
    // listeners read the finished state.
    const Ref<Mission> mission = Mission::getMissionPrimary();
    mission->setStatus(MissionStatus::Finished);
    mission->setLastTime(0);
    mission->save();
    LOG_DEBUG("Finish Mission:[%d][%s]", m_pMission->getId(), m_pMission->getDesc());
    post("event_local_mission_is_change");
}

void MissionManager::finishIf(bool isFulfilled) {
    if (isFulfilled) saveMissionFinish();
}

void MissionManager::testFinish(MessageName message, const MissionDeed& deed) {
    if (const Route* route = message.getRoute()) testFinish(route->service, route->event, deed);
}

void MissionManager::testFinish(int service, int event, const MissionDeed& deed) {
    // Those whom he trains against the riders have to beat them first. The server tells when they have.
    if (m_pMission == nullptr || m_pMission->getId() == kStopRiders) return;
    LOG_DEBUG("A deed for the mission: message %d, %d, value %d, kind %d", service, event, deed.value.value_or(0),
              deed.kind.value_or(0));
    if (service != m_pMission->getServiceKey() || event != m_pMission->getEventKey()) return;
    LOG_DEBUG("MissionID[%d] Type[%d] Finish type[%d]", m_pMission->getId(), m_pMission->getType(),
              m_pMission->getFinishType());
    if (isJudgedByState(StateCondition::Cities)) return reqOccupyCityCount();
    // isFulfilledBy stands last because it raises and saves the progress; it is skipped when the
    // state already decides.
    finishIf(isFulfilledByState(*m_pMission) || hasBothBuildings(*m_pMission) || isFulfilledBy(deed));
}

// Needs a mission row, which changeMission has checked. A tick comes first, since it settles even
// those missions that would otherwise cost a request.
void MissionManager::testAlreadyFinish() {
    if (m_setTicked.contains(m_pMission->getId())) return saveMissionFinish();
    if (isJudgedByState(StateCondition::Cities)) return reqOccupyCityCount();
    if (isJudgedByState(StateCondition::CopyStage)) return reqGetCopyProcess();
    finishIf(hasLongDone(*m_pMission));
}

// An empty deed still lets the player's state be tested and passes where only a value is asked
// for, but never where soldiers or a target are.
void MissionManager::joinAlliance() {
    testFinish(7, 0, {});
}

void MissionManager::readReport() {
    testFinish(4, 17, {});
}

void MissionManager::raiseLord() {
    testFinish(6, 9, {});
}

// Tests the state directly, without the keys that testFinish compares. isJudgedByState is false
// without a mission, which guards the access to its row.
void MissionManager::addHeroExperience() {
    if (isJudgedByState(StateCondition::Heroes)) finishIf(isFulfilledByState(*m_pMission));
}

void MissionManager::bindAccount() {
    if (isJudgedByState(StateCondition::Registration)) finishIf(isFulfilledByState(*m_pMission));
}

void MissionManager::getSuperCity() {
    finishIf(m_pMission != nullptr && m_pMission->getId() == kSeeFamousTown);
}

bool MissionManager::isJudgedByState(StateCondition condition) const {
    return m_pMission != nullptr && m_pMission->getType() == static_cast<int>(MissionJudge::State) &&
           m_pMission->getFinishType() == static_cast<int>(condition);
}

bool MissionManager::isFulfilledBy(const MissionDeed& deed) {
    const int64_t before = m_lProgress;
    const bool isFulfilled = ::isFulfilledBy(deed, *m_pMission, m_lProgress);
    const Ref<Mission> mission = Mission::getMissionPrimary();
    // A finished mission, or another one that was stored meanwhile, isn't overwritten with this
    // progress.
    if (mission->getId() == m_pMission->getId() && mission->getStatus() == MissionStatus::Open) {
        mission->setLastTime(m_lProgress);
        mission->save();
        // With 3 asked for and 1 reached, one more deed stores 2 and posts; a deed that doesn't
        // count posts nothing.
        if (m_lProgress != before) post("event_local_mission_is_finish");
    }
    return isFulfilled;
}

bool MissionManager::isFulfilledByState(const MissionPrimaryCfg& mission) const {
    const DataModel* model = DataModel::sharedInstance();
    const Role* role = getMyRole();
    const City* mainCity = getMyCity();
    if (mission.getType() != static_cast<int>(MissionJudge::State) || role == nullptr || mainCity == nullptr)
        return false;
    const int count = mission.getJudge1_value1();
    const int level = mission.getJudge1_value2();
    switch (static_cast<StateCondition>(mission.getFinishType())) {
        case StateCondition::Buildings:
            return hasBuildings(mission.getJudgeId1(), count, level);
        case StateCondition::Technology:
            return std::any_of(model->getTechArray().begin(), model->getTechArray().end(), [&](const Ref<Tech>& tech) {
                return tech->getTechId() == mission.getJudgeId1() && tech->getTechLevel() >= level;
            });
        case StateCondition::Heroes:
            return std::count_if(model->getHeroArray().begin(), model->getHeroArray().end(),
                                 [&](const Ref<Hero>& hero) { return hero->getLevel() >= level; }) >= count;
        case StateCondition::WildLand:
            return std::ranges::count_if(mainCity->getWildNodeArray(),
                                         [](const Ref<WildNode>& wild) { return wild->getIsOccupied(); }) >= count;
        case StateCondition::RoleLevel:
            return role->getLevel() >= level;
        case StateCondition::Alliance:
            return role->getAllianceId() != 0;
        case StateCondition::Registration:
            return AccountValues::sm_bIsRegistered;
        // Cities, stages and deeds are decided elsewhere, so the state alone never fulfils them.
        default:
            return false;
    }
}

std::vector<Ref<MissionPrimaryCfg>> MissionManager::findFulfilled() const {
    std::vector<Ref<MissionPrimaryCfg>> fulfilled;
    const Ref<Mission> current = Mission::getMissionPrimary();
    if (current->getStatus() != MissionStatus::Finished) return fulfilled;
    Ref<MissionPrimaryCfg> row = rowsOf<MissionPrimaryCfg>().find(current->getId());
    // The finished mission goes in without a test; those after it must have the next id and be
    // done already. With 17002 finished, 17003 and 17004 done and 17005 not, the list has three
    // rows. A gap in the ids ends it too.
    while (row != nullptr) {
        fulfilled.push_back(row);
        // He takes the first ones by the adviser's hand.
        if (row->getId() < kFirstHero) break;
        row = rowsOf<MissionPrimaryCfg>().find(row->getId() + 1);
        if (row != nullptr && !hasLongDone(*row)) break;
    }
    return fulfilled;
}

// The list is empty while the current mission is open, which gives its own id; in the example of
// findFulfilled it is 17002 + 3 = 17005.
int MissionManager::getFirstToDo() const {
    return Mission::getMissionPrimary()->getId() + static_cast<int>(findFulfilled().size());
}

// The first troop is tested by itself: a formed troop with a hero is enough, whatever the row
// asks.
bool MissionManager::hasLongDone(const MissionPrimaryCfg& mission) const {
    return m_setTicked.contains(mission.getId()) || isFulfilledByState(mission) || hasBothBuildings(mission) ||
           (mission.getId() == kFoundFirstTroop && hasLedTroop());
}

bool MissionManager::hasBuildings(int type, int count, int level) const {
    const DataModel* model = DataModel::sharedInstance();
    if (model == nullptr || m_iCity < 0 || m_iCity >= std::ssize(model->getCityArray())) return false;
    const auto& buildings = model->getCityArray()[m_iCity]->getBuildingArray();
    const auto built = std::count_if(buildings.begin(), buildings.end(), [type, level](const Ref<Building>& building) {
        return building->getType() == type && building->getLevel() >= level;
    });
    LOG_DEBUG("Count[%d], Mission cfg[%d]", built, count);
    return built >= count;
}

bool MissionManager::hasBothBuildings(const MissionPrimaryCfg& mission) const {
    return mission.getType() == static_cast<int>(MissionJudge::TwoBuildings) && mission.getFinishType() == 0 &&
           hasBuildings(mission.getJudgeId1(), mission.getJudge1_value1(), mission.getJudge1_value2()) &&
           hasBuildings(mission.getJudgeId2(), mission.getJudge2_value1(), mission.getJudge2_value2());
}

bool MissionManager::hasLedTroop() {
    const City* city = getMyCity();
    return city != nullptr && std::ranges::any_of(city->getTroopArray(), [](const Ref<Troop>& troop) {
               return troop->getType() == TroopType::Formed && troop->getHeroId() != 0;
           });
}

bool MissionManager::hasFreeHero() {
    return std::ranges::any_of(DataModel::sharedInstance()->getHeroArray(),
                               [](const Ref<Hero>& hero) { return !hero->getIsGroup(); });
}

void MissionManager::reqOccupyCityCount() {
    // The reply is about the mission that asked.
    request(this, "getOccupyCityCount", {getMyRoleId()}, [this, mission = m_pMission](const getOccupyCityCount& reply) {
        if (mission == m_pMission) respOccupyCityCount(reply);
    });
}

// A failed reply goes to alertRespInfo and leaves the mission open; a successful one without a
// count doesn't fulfil it either.
void MissionManager::respOccupyCityCount(const getOccupyCityCount& cities) {
    if (cities.operatestatus() != iSUCCESS) return alertRespInfo(cities.operatestatus());
    LOG_DEBUG("Occupy City Count[%d] Mission cfg count[%d]", cities.citycount(), m_pMission->getJudge1_value1());
    finishIf(cities.has_citycount() && cities.citycount() >= m_pMission->getJudge1_value1());
}

void MissionManager::reqGetCopyProcess() {
    request(this, "checkCopyTaskFinish", {getMyRoleId(), m_pMission->getId()},
            [this, mission = m_pMission](const checkCopyTaskFinish& reply) {
                // Success is itself the answer here, with no count to compare. Any other status
                // passes silently and leaves the mission as it is.
                finishIf(mission == m_pMission && reply.operatestatus() == iSUCCESS);
            });
}
