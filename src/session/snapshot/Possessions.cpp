#include "session/snapshot/Possessions.h"

#include "model/activities/WelfareMgr.h"
#include "model/city/TavernOffer.h"
#include "model/guide/MissionManager.h"
#include "protocol/VLProtocol.pb.h"

namespace {

void readProps(const loginToCp& login, WelfareMgr& welfare) {
    welfare.getMyAllProperty().clear();
    for (const auto& prop : login.knapsackinfo()) welfare.saveProperty(prop.propid(), prop.count());
}

void readCopy(const loginToCp& login, WelfareMgr& welfare) {
    ProfileData data;
    if (login.copyinfo_size() > 0 && login.copyinfo(0).profile_size() > 0) {
        const auto& copy = login.copyinfo(0);
        const auto& profile = copy.profile(0);
        const int64_t zone = std::max<int64_t>(profile.copyid(), 0) - 1;
        const bool hasDialog =
            zone >= 0 && zone < copy.copyzoneprogress_size() && copy.copyzoneprogress(static_cast<int>(zone)) == 1;
        data = {profile.copyid(), profile.grade(), profile.heroid(), profile.index(), profile.dimensions(), hasDialog};
    }
    welfare.setProfileData(data);
}

void readMission(const loginToCp& login, WelfareMgr& welfare) {
    if (login.maintaskinfo_size() == 0) return;
    const auto& mission = login.maintaskinfo(0);
    welfare.setMissionLastLogin(true);
    Mission::setMissionPrimary({mission.taskid(), mission.dotimes(), mission.taskstatus() != 0});
    MissionManager::createInstance()->changeCity(0);
}

void readTavern(const loginToCp& login, WelfareMgr& welfare) {
    if (login.drunkeryinfo_size() == 0) return welfare.setTavern(nullptr);
    const auto tavern = Tavern::create();
    for (int i = 0; i < std::min(login.drunkeryinfo_size(), kTavernOffers); ++i) {
        const auto& hero = login.drunkeryinfo(i);
        setOffer(*tavern, i, {hero.baseheroid(), hero.initgrowth(), hero.status() != 0});
    }
    welfare.setTavern(tavern);
}

}  // namespace

void readPossessions(const loginToCp& login) {
    WelfareMgr& welfare = *WelfareMgr::createInstance();
    readCopy(login, welfare);
    readProps(login, welfare);
    readMission(login, welfare);
    readTavern(login, welfare);
}
