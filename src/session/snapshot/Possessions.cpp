#include "session/snapshot/Possessions.h"

#include "model/activities/WelfareMgr.h"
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
    struct Slot {
        void (Tavern::*setId)(int);
        void (Tavern::*setRecruit)(bool);
        void (Tavern::*setGrowth)(float);
    };
    static constexpr Slot kSlots[] = {{&Tavern::setFirstId, &Tavern::setFirstRecruit, &Tavern::setFirstGrowth},
                                      {&Tavern::setSecondId, &Tavern::setSecondRecruit, &Tavern::setSecondGrowth},
                                      {&Tavern::setThridId, &Tavern::setThirdRecruit, &Tavern::setThirdGrowth}};
    const auto tavern = Tavern::create();
    int index = 0;
    for (const Slot& slot : kSlots) {
        if (index == login.drunkeryinfo_size()) break;
        const auto& hero = login.drunkeryinfo(index++);
        (tavern.get()->*slot.setId)(hero.baseheroid());
        (tavern.get()->*slot.setRecruit)(hero.status() != 0);
        (tavern.get()->*slot.setGrowth)(hero.initgrowth());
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
