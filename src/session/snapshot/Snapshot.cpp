/*
 * Brings the whole model in line with a login message, both at the first login and after a lost
 * connection. applySnapshot goes from role to cities, troops, marches and battles, and each step
 * looks up what the earlier ones have read, so the order matters. Lists pass through readList,
 * which keeps the objects of records that are still there. syncTitles and syncNormal add the
 * titles, counters, hero trainings and possessions, and rely on the role and the main city being
 * in place.
 */
#include "session/snapshot/Snapshot.h"

#include <ranges>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Host.h"
#include "base/NodeId.h"
#include "base/NumberText.h"
#include "base/TimeText.h"
#include "model/DataModel.h"
#include "model/Rooms.h"
#include "model/alliance/WaitingRequests.h"
#include "model/city/CityHelper.h"
#include "model/city/Research.h"
#include "model/role/DueAdvice.h"
#include "model/role/ServerInfo.h"
#include "model/troops/BattleBuffMgr.h"
#include "model/troops/TroopHelper.h"
#include "model/world/MarchHelper.h"
#include "model/world/Neighbours.h"
#include "model/world/WildNode.h"
#include "session/LoginTime.h"
#include "session/results/TroopChanges.h"
#include "session/snapshot/ActionRecords.h"
#include "session/snapshot/CityRecords.h"
#include "session/snapshot/Counters.h"
#include "session/snapshot/HeroRecords.h"
#include "session/snapshot/Possessions.h"
#include "session/snapshot/ReadList.h"
#include "session/snapshot/RoleRecords.h"
#include "session/snapshot/TroopRecords.h"
#include "uikit/maps/ShownLand.h"

namespace {

using std::views::filter;

// Takes the first role entry, which applySnapshot has made sure of. An existing Role is filled
// again rather than replaced, so pointers to it stay good.
void readRole(const loginToCp& login, DataModel& model) {
    const auto& entry = login.roleinfo(0);
    jntSetUserInfo(entry.name());
    if (model.getRole() == nullptr) model.setRole(Role::create());
    read(entry, *model.getRole());
    createRooms();
    model.getRole()->setLastWorshipTime(entry.lastworshiptime());
    // A count that was not sent leaves the present one alone.
    if (entry.has_clearqueuerequestcount()) {
        WaitingRequests::sharedInstance()->setAllianceCoolingHelpCount(entry.clearqueuerequestcount());
    }
    model.setGuideStep(entry.guidestep());
    LOG_DEBUG("guideStep = %d", model.getGuideStep());
}

/// The square is no building of the server's.
Ref<Building> makePlaza(const City& city) {
    auto plaza = Building::create();
    plaza->setId(-1);
    plaza->setType(iTYPE_TOWN_PLAZA);
    plaza->setCityId(city.getId());
    plaza->setLevel(1);
    return plaza;
}

// The cities come first, since getMyCity() is asked right after for the one that gets the
// buildings and trainings. The list has at least one city, as applySnapshot checks, so back() is
// valid.
void readCities(const loginToCp& login, DataModel& model) {
    readList(model.getCityArray(), login.cityinfo());
    // After a lost connection the player goes on looking at another land.
    if (ShownLand::sm_eLandType < 1) ShownLand::sm_eLandType = getLandId(model.getCityArray().back()->getNodeId());
    City& mainCity = *getMyCity();
    readList(mainCity.getBuildingArray(), login.buildinginfo());
    // readList has just dropped the square of the last login, because the server does not list it.
    // Adding a new one each time therefore leaves exactly one.
    mainCity.getBuildingArray().push_back(makePlaza(mainCity));
    readList(mainCity.getTrainingArray(), login.traininginfo());
}

// Splits the troops in two: the injured are kept as a single troop of the model, all others in the
// main city's list.
void readTroops(const loginToCp& login, DataModel& model) {
    const auto isInjured = [](const loginToCp_TroopInfo& entry) {
        return static_cast<TroopType>(entry.type()) == TroopType::Injured;
    };
    readList(getMyCity()->getTroopArray(), login.troopinfo() | filter(std::not_fn(isInjured)));
    std::vector<Ref<Troop>> injured;
    // The present injured troop is put in a list of its own so that readList can keep the object
    // if its id comes again. Should several injured troops be sent, the last one is taken.
    if (model.getTroopInjured() != nullptr) injured.emplace_back(model.getTroopInjured());
    readList(injured, login.troopinfo() | filter(isInjured));
    if (injured.empty()) {
        model.removeTroopInjured();
    } else {
        model.setTroopInjured(injured.back());
    }
}

/// A march sets out from where its troop stands. One that goes home is named after its home already.
void nameNodeOfTroop(const Marching& march) {
    // Battling marches are marked as going home as well, so both flags are needed to find those
    // that are really on their way back.
    if (march.getIsGoingHome() && !march.getIsBattling()) return;
    // The lookup must find a troop, so the troops have to be read before the marches.
    Troop& troop = *TroopHelper::getTroopById(march.getTroopId());
    if (troop.getNodeName() == march.getFromNodeName()) return;
    LOG_DEBUG("validate, before: %s, after: %s", troop.getNodeName(), march.getFromNodeName());
    troop.setNodeName(march.getFromNodeName());
}

// One list of actions feeds two: those of the player's own troops become marches, the rest become
// what others do against him. Reading sets the end and the battle flag from the action alone, so
// readBattles has to come afterwards.
void readActions(const loginToCp& login, DataModel& model) {
    const auto isOwn = [](const loginToCp_ActionInfo& entry) { return TroopHelper::isMyOwnTroop(entry.troopid()); };
    readList(model.getMarchingArray(), login.actioninfo() | filter(isOwn));
    for (const Ref<Marching>& march : model.getMarchingArray()) nameNodeOfTroop(*march);
    readList(model.getActionStartArray(), login.actioninfo() | filter(std::not_fn(isOwn)));
}

/// All of them fight until the same moment.
template <class Record>
void fight(const std::vector<Ref<Record>>& records, int64_t end) {
    // The end of the way is replaced by the end of the battle, also for those who were still
    // waiting for it to begin.
    for (const Ref<Record>& record : records) {
        record->setIsBattling(true);
        record->setMillisEnd(end);
    }
}

/// What a battle means for those who fight in it; the node where it takes place, or 0 when nobody is known.
int readBattle(const loginToCp_BattleInfo& battle, int64_t end) {
    const auto marches = MarchHelper::getMarchingArrayByBattleId(battle.id());
    const auto actions = MarchHelper::getActionStartArrayByBattleId(battle.id());
    fight(marches, end);
    fight(actions, end);
    // The player's own march decides the node if there is one, and the status of troops at rest is
    // then left as it is.
    if (!marches.empty()) return getLastNode(*marches.front());
    if (actions.empty()) {
        LOG_DEBUG("Have not found Marching or ActionStart by battleId:%lld", battle.id());
        return 0;
    }
    // Only others' actions belong to this battle, so it takes place where they lead, and the
    // player's troops at rest there take up arms.
    const int node = actions.front()->getEnd();
    changeTroopStatus(node, TroopStatus::Battling);
    return node;
}

void readBattles(const loginToCp& login, DataModel& model) {
    model.getMapBattleInfo().clear();
    for (const auto& battle : login.battleinfo()) {
        const int64_t end = battle.starttime() + battle.fighttime();
        const int node = readBattle(battle, end);
        // No node is known if nobody was found for the battle, or if the path was empty. Such a
        // battle gets no entry, for the map goes by node.
        if (node == 0) continue;
        const auto info = std::make_shared<getBattleInfo_BattleInfo>();
        info->set_dstnodeid(node);
        info->set_endtime(end);
        model.getMapBattleInfo().emplace(node, info);
    }
}

// Lets through ids from 14000 to 14999 and from 20000 to 20999 with levels from 0 to 120, bounds
// included: 14999 passes and 15000 does not. Both checks are made before either is logged, so an
// entry wrong in both ways shows up twice in the log.
bool isTech(const loginToCp_TechInfo& entry) {
    const int id = entry.techid();
    const bool isKnown = (id >= 14000 && id <= 14999) || (id >= 20000 && id <= 20999);
    const bool hasLevel = entry.techlevel() >= 0 && entry.techlevel() <= 120;
    if (!isKnown) LOG_DEBUG("techId is invalid! (techId = %d)", id);
    if (!hasLevel) LOG_DEBUG("No technology has the level %d", entry.techlevel());
    return isKnown && hasLevel;
}

void readBattleBuffs(const loginToCp& login) {
    BattleBuffMgr& buffs = *BattleBuffMgr::createInstance();
    // The text holds all buffs that are in force, so the old ones go first, even if it is empty.
    buffs.removeAllBattleBuff();
    for (const std::string& prop : splitStr(login.battlebuffinfo(), ":")) {
        // Empty pieces are skipped, so that string2int gets no empty text: 5::7 adds 5 and 7.
        if (!prop.empty()) buffs.addBattleBuff(string2int(prop));
    }
}

}  // namespace

// Without a role or a city nothing is changed and the answer is false, since readRole and
// readCities take the presence of one each for granted.
bool applySnapshot(const loginToCp& login) {
    if (login.roleinfo().empty() || login.cityinfo().empty()) {
        LOG_ERROR("The login brings %d roles and %d cities", login.roleinfo_size(), login.cityinfo_size());
        return false;
    }
    LoginTime::sm_lMillisLogin = login.currenttime();
    LoginTime::sm_iTimeToken = getTimeTokenByMillis(login.currenttime());
    DataModel& model = *DataModel::createInstance();
    readRole(login, model);
    readCities(login, model);
    readTroops(login, model);
    readActions(login, model);
    readBattles(login, model);
    // A tech is matched by its tech id, the one id that its read() sets. Entries that isTech turns
    // down are treated as not listed, so a record of that id goes.
    readList(model.getTechArray(), login.techinfo() | filter(isTech), &Tech::getTechId);
    // The seminary may have risen by an order whose answer was lost.
    const Building* seminary = CityHelper::getBuildingByType(iTYPE_TOWN_SEMINARY);
    // Needs both the buildings and the techs as just read, so it cannot move up.
    if (seminary != nullptr) checkRoleTechByBuilding(*seminary);
    readList(getMyCity()->getWildNodeArray(), login.wildinfo());
    // An enemy has no id of its own and is matched by the role id of the lord.
    readList(model.getEnemyArray(), login.hostilityinfo(), &Enemy::getRoleId);
    dropSettledOffers();
    readBattleBuffs(login);
    // If the status was not sent, the one from before stays.
    if (login.has_sysactstatus()) DueAdvice::sm_iSysActStatus = login.sysactstatus();
    LOG_DEBUG("Sys act status[%d]", DueAdvice::sm_iSysActStatus);
    getMyRole()->setBackGameDays(login.backgamedays());
    return true;
}

// Rebuilds the titles from nothing, so that lost ones go. It reads the first role entry and the
// player's role, so the login must be one that applySnapshot has accepted.
void syncTitles(const loginToCp& login) {
    Role& role = *getMyRole();
    role.removeTitles();
    for (const int title : login.roleinfo(0).titles()) role.addTitle(title);
}

void syncNormal(const loginToCp& login) {
    LOG_DEBUG("enter in the server time is： %s", getFormatDate(getMillisServer()));
    readCounters(login);
    // An entry whose start is 0 is no training under way. Leaving it out also removes the record
    // of a training that has ended.
    const auto isTraining = [](const loginToCp_HeroTrainInfo& entry) { return entry.starttime() > 0; };
    readList(DataModel::sharedInstance()->getHeroTrainingArray(), login.herotraininfo() | filter(isTraining));
    readPossessions(login);
    // This and the version pattern keep their former values when the login leaves them out.
    if (login.has_openservertime()) ServerInfo::sm_lServiceOpenDate = login.openservertime();
    if (login.has_versionpattern()) DueAdvice::sm_iVersionMode = login.versionpattern();
}
