/*
 * Replaces what the player has besides cities with what the login brings. Props and the tavern
 * follow the login even when it lists none, whereas the mission stays as it was if none is sent.
 * The results go to several shared objects and to the main city, which must therefore be there
 * before readPossessions is called.
 */
#include "session/snapshot/Possessions.h"

#include "model/DataModel.h"
#include "model/Rooms.h"
#include "model/activities/CopyRun.h"
#include "model/city/City.h"
#include "model/city/TavernOffer.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/guide/MissionManager.h"
#include "model/shop/Backpack.h"
#include "protocol/VLProtocol.pb.h"

namespace {

void readProps(const loginToCp& login) {
    Backpack& backpack = *Backpack::sharedInstance();
    // Props are only saved one by one below, so those that the server no longer lists would stay
    // without this.
    backpack.getMyAllProperty().clear();
    for (const auto& prop : login.knapsackinfo()) backpack.saveProperty(prop.propid(), prop.count());
}

void readCopy(const loginToCp& login) {
    // With no copy in the login an empty message is read instead, so that nothing of an earlier
    // run remains. It is static so that the reference outlives the choice between the two.
    static const loginToCp::CopyInfo none;
    CopyRun::sharedInstance()->read(login.copyinfo_size() > 0 ? login.copyinfo(0) : none);
}

void readMission(const loginToCp& login) {
    if (login.maintaskinfo_size() == 0) return;
    const auto& mission = login.maintaskinfo(0);
    Mission::sm_bIsFromLogin = true;
    // What only the guide can judge no server knows of.
    const Ref<Mission> known = Mission::getMissionPrimary();
    // For these two missions a finish known here outweighs the server's status: if it sends
    // kFindCastle with status 0 and the guide has finished it, it stays finished. The old mission
    // must be looked at before setMissionPrimary replaces it.
    const bool isKnownAsFinished = known->getId() == mission.taskid() &&
                                   known->getStatus() == MissionStatus::Finished &&
                                   (mission.taskid() == kFindCastle || mission.taskid() == kSeeFamousTown);
    Mission::setMissionPrimary({mission.taskid(), mission.dotimes(), mission.taskstatus() != 0 || isKnownAsFinished});
    MissionManager& manager = *MissionManager::createInstance();
    manager.changeCity(0);
    // The whole list is gone through, the first entry included, and each one with a status other
    // than 0 is ticked off.
    for (const auto& one : login.maintaskinfo()) {
        if (one.taskstatus() != 0) manager.tickOff(one.taskid());
    }
}

void readTavern(const loginToCp& login) {
    // Without offers the city has no tavern object at all, so whoever asks for it must expect
    // null.
    if (login.drunkeryinfo_size() == 0) return getMyCity()->setTavern(nullptr);
    const auto tavern = Tavern::create();
    // Offers beyond kTavernOffers are ignored, so the index stays within the tavern's places. With
    // fewer, the remaining places keep what Tavern::create() gave them.
    for (int i = 0; i < std::min(login.drunkeryinfo_size(), kTavernOffers); ++i) {
        const auto& hero = login.drunkeryinfo(i);
        setOffer(*tavern, i, {hero.baseheroid(), hero.initgrowth(), hero.status() != 0});
    }
    getMyCity()->setTavern(tavern);
}

}  // namespace

void readPossessions(const loginToCp& login) {
    // readRole calls this too, so it must bear being called again.
    createRooms();
    readCopy(login);
    readProps(login);
    readMission(login);
    readTavern(login);
}
