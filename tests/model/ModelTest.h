/*
 * Builds a small but working game for the tests of the model: a database made from the real
 * schema, a DataModel with one role and one city, and a clock read from a member. SetUp packages
 * the tables, starts the database and only then creates the player; TearDown takes this apart in
 * reverse. Tests then shape the player with the add methods, let time run with pass, and count
 * notifications with Listener.
 */
#pragma once

#include "base/BMClock.h"
#include "base/TimeText.h"
#include "engine/core/Scheduler.h"
#include "localdb/Settings.h"
#include "localdb/VarMgr.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/guide/Mission.h"
#include "model/role/Role.h"
#include "model/troops/Troop.h"
#include "net/Notices.h"
#include "tests/Places.h"
#include "tests/localdb/DatabaseTest.h"

/// A player with a role and a main city, the game's tables with a few rows, and a clock that the test moves. A test
/// adds the rows and records that it needs.
class ModelTest : public DatabaseTest {
protected:
    static constexpr int64_t kSecond = 1000;
    static constexpr int64_t kHour = 3'600'000;
    /// Noon of a day of the game.
    static constexpr int64_t kNoon = getStartOfGameDay(1'700'000'000'000) + 12 * kHour;

    void SetUp() override {
        DatabaseTest::SetUp();
        packageTables();
        ASSERT_EQ(start(), 1);
        Settings::sharedInstance().loadSettings();
        VarMgr::sm_iMaxLevelOfBuilding = 120;
        database().beginEdition();
        setNow(kNoon);
        DataModel* model = DataModel::createInstance();
        model->setRole(Role::create());
        m_pRole = model->getRole();
        m_pRole->setId(7);
        m_pRole->setLevel(1);
        model->getCityArray().push_back(City::create());
        m_pCity = getMyCity();
        m_pCity->setId(70);
    }
    void TearDown() override {
        // Observers go first, so that nothing posted while the session and the account end can
        // reach them. The clock is reset because its callback refers to this fixture.
        notifications().removeAllObserverBM();
        endSession();
        endAccount();
        BMClock::sharedInstance().reset();
        DatabaseTest::TearDown();
    }

    /// Adds to the tables, as if the rows had been there from the start.
    void addRows(const std::string& table, const std::string& rows) const {
        ASSERT_EQ(database().execute("INSERT INTO " + table + " VALUES" + rows + ";"), SQLITE_OK) << table;
        database().beginEdition();
    }

    int64_t now() const { return m_lNow; }
    void setNow(int64_t millis) {
        m_lNow = millis;
        // The callback reads the member at each call, so pass only has to change m_lNow.
        BMClock::sharedInstance().setDeviceClock([this] { return m_lNow; });
    }
    /// Lets time pass second by second, as the running program sees it.
    void pass(int seconds) {
        for (int i = 0; i < seconds; ++i) {
            // The clock moves before the timers, so a timer that fires in this step already sees
            // the new second. Both lines stand for the same second, once in milliseconds and once
            // in microseconds.
            m_lNow += kSecond;
            timers().step(1'000'000);
        }
    }

    // The city keeps the building; the returned pointer is for changing it and must not outlive
    // it. Buildings added without an id share the id 0.
    Building* addBuilding(int type, int level, int64_t id = 0) const {
        auto building = Building::create();
        building->setType(type);
        building->setServerLevel(level);
        building->setId(id);
        m_pCity->getBuildingArray().push_back(building);
        return m_pCity->getBuildingArray().back().get();
    }
    static Ref<Team> makeTeam(int soldierType, int quantity) {
        auto team = Team::create();
        team->setSoldierType(soldierType);
        team->setQuantity(quantity);
        return team;
    }
    Troop* addTroop(int64_t id, TroopType type, std::vector<Ref<Team>> teams) const {
        auto troop = Troop::create();
        troop->setId(id);
        troop->setType(type);
        // The teams are moved into the troop, which replaces those it had.
        troop->getTeamArray() = std::move(teams);
        m_pCity->getTroopArray().push_back(troop);
        return m_pCity->getTroopArray().back().get();
    }

    static bool isMissionFinished() { return Mission::getMissionPrimary()->getStatus() == MissionStatus::Finished; }

    /// Counts how often a notification is posted.
    struct Listener : Object {
        // Counting starts here: whatever was posted earlier is missed.
        explicit Listener(std::string_view name) {
            observe(this, name, [this] { ++m_iHeard; });
        }
        int m_iHeard = 0;
    };

    // Borrowed from the DataModel. Both pointers are stale once the session has ended or another
    // DataModel is created.
    Role* m_pRole = nullptr;
    City* m_pCity = nullptr;

private:
    void packageTables() const {
        // Read once for all tests of the program. If the file can't be read the schema is empty,
        // and the inserts below find no tables.
        static const std::string schema = files().read(sourceFile("sandbox/database/schema.sql")).value_or("");
        makeDatabase("package/data/VLConfig.db",
                     "BEGIN;" + schema +
                         "INSERT INTO settings VALUES('version','1.0.0'),('lastServerIndex','0'),('languageId','2');"
                         "INSERT INTO base_building(ID,BuildingName) VALUES(10000,'Hall'),(10001,'Storage'),"
                         "(10002,'House'),(10008,'Wall'),(10012,'Farm'),(10013,'Smelter');"
                         "COMMIT;");
        // Names the same version as the settings row above.
        write("package/data/DBVersions.txt", "[1.0.0]");
    }

    int64_t m_lNow = kNoon;
};
