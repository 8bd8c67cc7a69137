#pragma once

#include <map>
#include <memory>

#include "base/SessionSingleton.h"
#include "model/Field.h"
#include "model/ModelTypes.h"

class Account;
class ActionStart;
class BaseVip;
class City;
class Enemy;
class Hero;
class HeroTraining;
class LandZhuHouInfo;
class MarchInfo;
class Marching;
class Role;
class Tech;
class Troop;
class Weapon;
class getBattleInfo_BattleInfo;

/// The root of all that the server last said of the player. It exists from the login until the session is torn down.
class DataModel : public Object, public SessionSingleton<DataModel> {
public:
    DataModel();
    ~DataModel() override;

    Account* getAccount() const { return m_pAccount.get(); }
    /// Null is refused with a log line.
    void setAccount(const Ref<Account>& account);
    Role* getRole() const { return m_pRole.get(); }
    void setRole(const Ref<Role>& role);
    /// The injured soldiers.
    Troop* getTroopInjured() const { return m_pTroopInjured.get(); }
    void setTroopInjured(const Ref<Troop>& troop);
    void removeTroopInjured();
    LandZhuHouInfo* getZhuHouInfo() const { return m_pZhuHouInfo.get(); }
    void setZhuHouInfo(const Ref<LandZhuHouInfo>& info);

    /// The step of the novice guide; 1 and 2 are a new player in the prologue.
    FIELD(int, GuideStep, 0)
    FIELD(::SceneType, SceneType, ::SceneType::InnerCity)

    /// The first one is the main city.
    RECORDS(City, CityArray)
    RECORDS(Marching, MarchingArray)
    RECORDS(MarchInfo, MarchInfoArray)
    RECORDS(ActionStart, ActionStartArray)
    RECORDS(Enemy, EnemyArray)
    RECORDS(Tech, TechArray)
    RECORDS(Hero, HeroArray)
    RECORDS(Weapon, WeaponArray)
    RECORDS(HeroTraining, HeroTrainingArray)

    void add(const Ref<Marching>& march);
    void add(const Ref<ActionStart>& action);
    void add(const Ref<Enemy>& enemy);
    void add(const Ref<Hero>& hero);
    void add(const Ref<HeroTraining>& training);
    /// Can show the player what was gained.
    void add(const Ref<Weapon>& weapon, bool animate);
    void remove(const Marching* march);
    void remove(const ActionStart* action);
    void remove(const Enemy* enemy);
    void remove(const Weapon* weapon);
    void remove(const HeroTraining* training);

    /// Whether the wild map of a period was received, by the server time in seconds at which the period began.
    std::map<int, bool>& getMapRef() { return m_mapRef; }
    /// Battles on the map, by their node.
    std::map<int, std::shared_ptr<const getBattleInfo_BattleInfo>>& getMapBattleInfo() { return m_mapBattleInfo; }
    /// Texts of the interface in the chosen language.
    const std::map<int, std::string>& getTranslateUIInfo() const { return m_mapTranslateUIInfo; }
    const std::map<int, std::string>& setTranslateUIInfo(int language);

private:
    void loadAccountFromDb();

    Ref<Account> m_pAccount;
    Ref<Role> m_pRole;
    Ref<Troop> m_pTroopInjured;
    Ref<LandZhuHouInfo> m_pZhuHouInfo;
    std::map<int, bool> m_mapRef;
    std::map<int, std::shared_ptr<const getBattleInfo_BattleInfo>> m_mapBattleInfo;
    std::map<int, std::string> m_mapTranslateUIInfo;
};

// Short ways to the player's own role and main city; null outside a session.
Role* getMyRole();
/// Whose colours the player's own men and roofs have: the first one until he has told.
RaceType getMyHouse();
/// −1 without a role.
int64_t getMyRoleId();
City* getMyCity();
/// 0 without a city.
int getNodeIdOfMyCity();
int getLandIdOfMyCity();
/// What the higher of the player's two VIP levels grants; null below level 1.
const BaseVip* getMyBaseVip();
/// Whoever is new has other things to learn first.
bool isVipKnown();
/// The day of the server, as the game counts days: 1 when it opened.
int getServiceOpenDays();
