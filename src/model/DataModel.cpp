/*
 * Holds the player's state for a session and gives the rest of the program null-tolerant access to
 * it. The setters and the add and remove overloads change single references and arrays of records;
 * apart from adding a weapon with animation, they tell nobody of the change. The free functions at
 * the end start from the shared instance and fall back to a default when the model, the role or
 * the city isn't there, so callers can use them outside a session too.
 */
#include "model/DataModel.h"

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/NodeId.h"
#include "base/SdkMgr.h"
#include "base/TimeText.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/TextConfig.h"
#include "localdb/rows/BaseTranslateUI.h"
#include "localdb/rows/BaseVip.h"
#include "model/Front.h"
#include "model/city/City.h"
#include "model/city/Tech.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroTraining.h"
#include "model/heroes/Weapon.h"
#include "model/role/Account.h"
#include "model/role/Role.h"
#include "model/role/ServerInfo.h"
#include "model/troops/Training.h"
#include "model/troops/Troop.h"
#include "model/world/ActionStart.h"
#include "model/world/Enemy.h"
#include "model/world/LandZhuHouInfo.h"
#include "model/world/MarchInfo.h"
#include "model/world/Marching.h"
#include "model/world/WildNode.h"
#include "net/Dispatch.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"

namespace {

/// Whoever occupied the player's main city has left it. False when another node is meant.
bool endOccupation(int nodeId) {
    // Registered by the DataModel constructor as a plain function, it looks the city up at each
    // call and so holds no pointer to a model that may have ended.
    City* city = getMyCity();
    if (city == nullptr || city->getNodeId() != nodeId) return false;
    city->setOccupyRoleId(0);
    return true;
}

// Compares by identity, not by content, and keeps the order of the remaining records. A record
// that isn't in the array is ignored. The array's reference is dropped here, so a caller that
// holds only the raw pointer shouldn't rely on it afterwards.
template <class T>
void removeFirst(std::vector<Ref<T>>& records, const T* record) {
    const auto found = std::find(records.begin(), records.end(), record);
    if (found != records.end()) records.erase(found);
}

}  // namespace

// A city owns records of subjects that come after its own, and so it is made and ends here.
City::City() = default;
City::~City() = default;

DataModel::DataModel() : m_pZhuHouInfo(LandZhuHouInfo::create()) {
    LOG_DEBUG("DataModel::DataModel create.......");
    setOccupationEnd(endOccupation);
    if (SdkMgr::sharedInstance().getUsePlatformBm()) loadAccountFromDb();
}

DataModel::~DataModel() = default;

// The first row wins, and a second one is only logged. With an empty table the account stays null
// until setAccount is called.
void DataModel::loadAccountFromDb() {
    Statement rows = database().query("SELECT * FROM account;");
    if (!rows.next()) {
        LOG_DEBUG("count of account should be 1 (less than 1)");
        return;
    }
    setAccount(Account::create(rows));
    if (rows.next()) LOG_ERROR("count of account should be 1 (larger than 1)");
}

void DataModel::setAccount(const Ref<Account>& account) {
    if (account == nullptr) {
        LOG_ERROR("There is no account");
        return;
    }
    m_pAccount = account;
}

// Unlike setAccount, this accepts null, which is why getMyRole can return null even during a
// session.
void DataModel::setRole(const Ref<Role>& role) {
    m_pRole = role;
}

void DataModel::setTroopInjured(const Ref<Troop>& troop) {
    if (troop == nullptr) {
        LOG_ERROR("There is no troop of injured soldiers");
        return;
    }
    m_pTroopInjured = troop;
}

// The only way to clear the troop, as setTroopInjured refuses null and keeps the former one.
void DataModel::removeTroopInjured() {
    m_pTroopInjured = nullptr;
}

void DataModel::setZhuHouInfo(const Ref<LandZhuHouInfo>& info) {
    m_pZhuHouInfo = info;
}

void DataModel::add(const Ref<Marching>& march) {
    m_vecMarchingArray.push_back(march);
}
void DataModel::add(const Ref<ActionStart>& action) {
    m_vecActionStartArray.push_back(action);
}
void DataModel::add(const Ref<Enemy>& enemy) {
    m_vecEnemyArray.push_back(enemy);
}
void DataModel::add(const Ref<Hero>& hero) {
    m_vecHeroArray.push_back(hero);
}
void DataModel::add(const Ref<HeroTraining>& training) {
    m_vecHeroTrainingArray.push_back(training);
}
void DataModel::remove(const Marching* march) {
    removeFirst(m_vecMarchingArray, march);
}
void DataModel::remove(const ActionStart* action) {
    removeFirst(m_vecActionStartArray, action);
}
void DataModel::remove(const Enemy* enemy) {
    removeFirst(m_vecEnemyArray, enemy);
}
void DataModel::remove(const Weapon* weapon) {
    removeFirst(m_vecWeaponArray, weapon);
}
void DataModel::remove(const HeroTraining* training) {
    removeFirst(m_vecHeroTrainingArray, training);
}

// The weapon joins the array before the event goes out, so that a listener who reads the array
// finds it there. Without animate neither the gain nor the event follows, and the caller has to
// see to any refresh.
void DataModel::add(const Ref<Weapon>& weapon, bool animate) {
    m_vecWeaponArray.push_back(weapon);
    if (!animate) return;
    front().showGain({EquipmentReward{weapon->getBaseId()}});
    post("event_refresh_equipment");
}

const std::map<int, std::string>& DataModel::setTranslateUIInfo(int language) {
    using Text = const Column<std::string> BaseTranslateUI::*;
    // The order is the meaning of the language number, which counts from 1: 1 reads getCh and 5
    // reads getVn. A new language belongs at the end, or the existing numbers shift.
    static constexpr Text kTexts[] = {&BaseTranslateUI::getCh, &BaseTranslateUI::getEn, &BaseTranslateUI::getTw,
                                      &BaseTranslateUI::getSa, &BaseTranslateUI::getVn};
    // Cleared before the check, so an unknown language such as 0 or 6 leaves no texts at all
    // rather than those of the former language.
    m_mapTranslateUIInfo.clear();
    if (language < 1 || language > static_cast<int>(std::size(kTexts))) {
        LOG_DEBUG("language select error");
        return m_mapTranslateUIInfo;
    }
    for (const Ref<BaseTranslateUI>& row : BaseTranslateUI::getBaseTranslateUIArray()) {
        // Where a key occurs twice, emplace keeps the text of the first row.
        m_mapTranslateUIInfo.emplace(row->getKey(), checkStrEnter((row.get()->*kTexts[language - 1])()));
    }
    return m_mapTranslateUIInfo;
}

Role* getMyRole() {
    const DataModel* model = DataModel::sharedInstance();
    return model != nullptr ? model->getRole() : nullptr;
}
RaceType getMyHouse() {
    const Role* role = getMyRole();
    const RaceType house = role != nullptr ? role->getRaceType() : RaceType::Ambrel;
    // A server may name one that doesn't exist.
    return house >= RaceType::Ambrel && house <= RaceType::Sidrath ? house : RaceType::Ambrel;
}

int64_t getMyRoleId() {
    const Role* role = getMyRole();
    return role != nullptr ? role->getId() : -1;
}

// Relies on the main city being first in the array; null while no city has arrived.
City* getMyCity() {
    DataModel* model = DataModel::sharedInstance();
    return model != nullptr && !model->getCityArray().empty() ? model->getCityArray().front().get() : nullptr;
}

int getNodeIdOfMyCity() {
    const City* city = getMyCity();
    return city != nullptr ? city->getNodeId() : 0;
}

int getLandIdOfMyCity() {
    return getLandId(getNodeIdOfMyCity());
}

const BaseVip* getMyBaseVip() {
    const Role* role = getMyRole();
    return role != nullptr ? rowsOf<BaseVip>().find(role->getVipInForce()) : nullptr;
}

// Any VIP level in force is enough, even at lord level 1; without one it takes lord level 8.
bool isVipKnown() {
    constexpr int kFromLordLevel = 8;
    const Role* role = getMyRole();
    return role != nullptr && (role->getVipInForce() > 0 || role->getLevel() >= kFromLordLevel);
}

int getServiceOpenDays() {
    // Counts changes of game day, not spans of 24 hours: opened on day 101 and asked on day 105
    // gives 5, and the opening day itself gives 1.
    const int64_t days = getGameDay(getMillisServer()) - getGameDay(ServerInfo::sm_lServiceOpenDate) + 1;
    LOG_DEBUG("Service open day = [%d]", days);
    return toInt(days);
}
