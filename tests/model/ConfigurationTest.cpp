/*
 * Checks how lookups of configuration behave when the rows behind them are doubled, reordered,
 * absent or changed. The tests put their own rows into the database first and then ask through
 * rowsOf or through the free lookup functions, so what is expected follows from the rows a few
 * lines above. Much of it settles which of several candidates wins: by order in the table, by
 * race, by land, by distance or by unlock level. A lookup that finds nothing answers with null,
 * zero or an empty text, and the tests hold that too.
 */
#include "localdb/RowTable.h"
#include "localdb/rows/AllianceCfg.h"
#include "localdb/rows/BaseAllianceAuthority.h"
#include "localdb/rows/BaseAllianceTechUpgrade.h"
#include "localdb/rows/BaseFruition.h"
#include "localdb/rows/BaseGiftActivity.h"
#include "localdb/rows/BaseGiftInvite.h"
#include "localdb/rows/BaseHeroLevel.h"
#include "localdb/rows/BaseTech.h"
#include "localdb/rows/BaseWeapon.h"
#include "localdb/rows/BaseWonderDat.h"
#include "localdb/rows/DialogCfg.h"
#include "model/alliance/Offices.h"
#include "model/city/Buildings.h"
#include "model/city/Research.h"
#include "model/city/Tech.h"
#include "model/heroes/HeroRules.h"
#include "model/troops/SoldierKinds.h"
#include "model/world/Wonders.h"
#include "tests/model/ModelTest.h"

// Most lookups let the last of several rows with one key win, but base_tech keeps the first. The
// dialog has a rule of its own: for code 5 the row of type 3 is passed over and the first row of
// type 1 wins over the later one.
TEST_F(ModelTest, OneOfSeveralRowsCounts) {
    // Without the keys that keep such rows out.
    for (const char* table :
         {"base_weapon(ID,BaseId,Name)", "base_tech(techId,TechName)", "dialog(statusCode,msgInfo,msgType)",
          "base_AllianceOfficial(OfficialID,OfficialName)",
          "base_Alliance(AllianceLevel,MemberMax,second,third,fourth,diamonds,coins,techs)", "base_heroExp(level,exp)",
          "base_heroLevel(grade,starLevel,soul,rate,back,backSoul,diamond,diamondRate)"}) {
        // Takes the characters before the bracket, so "dialog(statusCode,msgInfo,msgType)" gives
        // "dialog".
        const std::string name(table, std::string_view(table).find('('));
        // The table has to go first, because CREATE TABLE fails while one of that name exists.
        ASSERT_EQ(database().execute("DROP TABLE " + name + ";"), SQLITE_OK);
        ASSERT_EQ(database().execute(std::string("CREATE TABLE ") + table + ";"), SQLITE_OK);
    }
    addRows("base_weapon", "(1,1,'old'),(1,1,'new')");
    addRows("base_tech", "(14000,'first'),(14000,'second')");
    addRows("base_AllianceOfficial", "(1,'old'),(1,'new')");
    addRows("base_Alliance", "(1,20,1,2,3,0,0,5),(1,30,1,2,3,0,0,5)");
    addRows("base_heroExp", "(3,30),(3,40)");
    // The third row has another star level and must not be mistaken for a later version of the
    // first two.
    addRows("base_heroLevel", "(3,4,8,1,0,0,0,1),(3,4,9,1,0,0,0,1),(3,5,7,1,0,0,0,1)");
    addRows("dialog", "(5,'closes the game',3),(5,'toast',1),(5,'later',1),(6,'odd',4)");
    EXPECT_EQ(rowsOf<BaseWeapon>().find(1)->getName(), "new");
    EXPECT_EQ(rowsOf<BaseTech>().find(14000)->getTechName(), "first");
    EXPECT_EQ(rowsOf<BaseTech>().find(1), nullptr);
    EXPECT_EQ(getOfficeName(1), "new");
    EXPECT_EQ(rowsOf<AllianceCfg>().find(1)->getMemberMax(), 30);
    EXPECT_EQ(getHeroExperienceCfg(3), 40);
    // The last two digits, 3 and 4, select grade 3 and star level 4. Of its two rows the later one
    // counts, with a soul cost of 9.
    EXPECT_EQ(getUpgradeCfg(1100234)->getSoulCost(), 9);
    DialogType type{};
    EXPECT_EQ(getDialogInfoByStatusCode(5, type), "toast");
    EXPECT_EQ(type, DialogType::Toast);
    // Type 4 is none that can be shown, so the text is withheld. The out parameter is written all
    // the same; otherwise the Toast of the previous call would remain in it.
    EXPECT_EQ(getDialogInfoByStatusCode(6, type), "");
    EXPECT_EQ(type, DialogType::Unknown);
}

// Values have to be found by the name of their column. Reading by position would still work with
// most tables and go wrong with these.
TEST_F(ModelTest, SomeTablesMayOrderTheirColumnsAsTheyLike) {
    const std::tuple<const char*, const char*, const char*> tables[] = {
        {"dialog", "msgType,msgInfo,statusCode", "(1,'Refused',5)"},
        {"base_AllianceTechUpgrade", "level,coincosts", "(1,6000)"},
        {"base_AllianceOfficial", "OfficialName,OfficialID", "('Leader',1)"},
        {"base_AllianceAuthority", "OfficialID,FuncID", "(3,70)"},
        {"base_gift_activity", "Iron,Grain,Money,Coin,Demand,Id", "(6,5,4,3,20,1)"},
        {"base_gift_invite", "soul,money,coin,count", "(4,3,2,8)"},
    };
    for (const auto& [table, columns, row] : tables) {
        const std::string name(table);
        ASSERT_EQ(database().execute("DROP TABLE " + name + ";"), SQLITE_OK);
        ASSERT_EQ(database().execute("CREATE TABLE " + name + "(" + columns + ");"), SQLITE_OK);
        // The row names no columns, so its values must stand in the order in which the table was
        // just declared.
        addRows(name, row);
    }
    EXPECT_EQ(getDialogInfoByStatusCode(5), "Refused");
    EXPECT_EQ(rowsOf<BaseAllianceTechUpgrade>().getRows().front()->getCoinCosts(), 6000);
    EXPECT_EQ(getOfficeName(1), "Leader");
    const BaseAllianceAuthority& right = *rowsOf<BaseAllianceAuthority>().getRows().front();
    EXPECT_EQ(std::pair(right.getOfficialID(), right.getFuncID()), std::pair(3, 70));
    const BaseGiftActivity& box = *rowsOf<BaseGiftActivity>().getRows().front();
    // The numbers in the row differ from each other, so a getter that reads a neighbouring column
    // gives a wrong number and not a lucky match.
    EXPECT_EQ(std::tuple(box.getId(), box.getDemand(), box.getCoin(), box.getIron()), std::tuple(1, 20, 3, 6));
    const BaseGiftInvite& invited = *rowsOf<BaseGiftInvite>().getRows().front();
    EXPECT_EQ(std::tuple(invited.getCount(), invited.getCoin(), invited.getSoul()), std::tuple(8, 2, 4));
}

// Each call of createWithId gives an object of its own. The 7 stays with the first one, while the
// next starts at 0, and an id without a row gives null.
TEST_F(ModelTest, AnAchievementForgetsTheProgressOfTheLastPlayer) {
    addRows("base_fruition(Id,NeedNum)", "(5,10)");
    const Ref<BaseFruition> before = BaseFruition::createWithId(5);
    before->setComplete(7);
    EXPECT_EQ(BaseFruition::createWithId(5)->getComplete(), 0);
    EXPECT_EQ(before->getComplete(), 7);
    EXPECT_EQ(BaseFruition::createWithId(6), nullptr);
}

TEST_F(ModelTest, SoldiersAreFoundByTheirHouseAndBuilding) {
    addRows("base_soldier(Type,Name,RaceType,PreBuildingID,PreBuildingLevel,PopulationKills)",
            "(120140,'Archer',0,10009,2,7),(121140,'Slinger',1,10009,2,7),(121400,'Trap',1,10008,1,3),"
            "(123030,'Free Rider',3,0,0,0)");
    m_pRole->setRaceType(RaceType::Corvane);
    ASSERT_NE(findUnlocked(10009, 2), nullptr);
    // Archer and Slinger need the same building at the same level, so the race of the role decides
    // between them.
    EXPECT_EQ(findUnlocked(10009, 2)->getName(), "Slinger");
    // The level must match exactly: a soldier unlocked at level 2 is not found again at level 3.
    EXPECT_EQ(findUnlocked(10009, 3), nullptr);
    // Here the race is an argument, so the race 0 Archer is found although the role belongs to
    // another race.
    EXPECT_EQ(getSoldierArray(0, 10009).size(), 1U);
    EXPECT_EQ(getSoldierNameByType(123030), "Free Rider");
    EXPECT_EQ(getWallDefendKills(121400), 3);
    // The row of the Slinger says 7, but its kills do not count as those of a wall defence.
    EXPECT_EQ(getWallDefendKills(121140), 0);
}

TEST_F(ModelTest, WondersAreFoundByTheirNode) {
    addRows("base_wonder_loc", "(1,'Gate',1,0,0,50,49,3),(2,'Crown',1,0,0,110,109,4),(3,'Oak',2,0,0,110,109,4)");
    addRows("base_wonder_dat(WonderId,TechId)", "(2,20001)");
    // A node id is land * 1,000,000 + x * 1,000 + y. Crown and Oak share 110,109 and differ by
    // their land, so the leading digit must take part in the match.
    EXPECT_EQ(getBaseWonderLocByNodeId(2'110'109)->getWonderName(), "Oak");
    EXPECT_EQ(getBaseWonderDatByNodeId(1'110'109)->getTechId(), 20001);
    // Gate stands at this node but has no row in base_wonder_dat, which gives null.
    EXPECT_EQ(getBaseWonderDatByNodeId(1'050'049), nullptr);
    EXPECT_EQ(getBaseWonderLocByNodeId(3'050'049), nullptr);
    // The list does not keep the order of insertion: Gate went in first and comes last. The two
    // ways to settle a tie below agree with that order.
    EXPECT_EQ(getBaseWonderLocArray().back()->getWonderName(), "Gate");
    // As far from the one as from the other.
    EXPECT_EQ(findNearestWonder(1'080'079)->getWonderName(), "Crown");
    EXPECT_EQ(findNearestWonder(1'080'079, WonderTie::Last)->getWonderName(), "Gate");
    // One step further, the distances are 31 to Gate and 29 to Crown, so the rule for ties has no
    // say.
    EXPECT_EQ(findNearestWonder(1'081'079, WonderTie::Last)->getWonderName(), "Crown");
    EXPECT_EQ(findNearestWonder(3'080'079), nullptr);
}

// At level 3 the building brings 14000 and 14005. 14006 waits for level 5, and 14099 is left out
// although level 1 would do, because its type does not belong to this building. The second round
// must not add the same two again.
TEST_F(ModelTest, BuildingsUnlockTechnologiesOnce) {
    addRows("base_tech(techId,techType,unlockLevel)", "(14000,1,1),(14005,2,3),(14006,2,5),(14099,3,1)");
    const Building* seminary = addBuilding(10004, 3);
    const auto& techs = DataModel::sharedInstance()->getTechArray();
    for (int time = 0; time < 2; ++time) checkRoleTechByBuilding(*seminary);
    ASSERT_EQ(techs.size(), 2U);
    EXPECT_EQ(techs[1]->getTechId(), 14005);
    EXPECT_EQ(techs[1]->getTechLevel(), 0);
}

TEST_F(ModelTest, BuildingsFollowTheLanguage) {
    addRows("base_house(ID,BuildingLevel)", "(10002,1)");
    EXPECT_EQ(getBuildings(10002, 1)->getBuildingName(), "House");
    database().execute("UPDATE base_building SET BuildingName='Maison' WHERE ID=10002;");
    // The name was already read once, so a changed row calls for a new edition before the next
    // lookup. The level row in base_house stays as it was; the name comes from base_building.
    database().beginEdition();
    EXPECT_EQ(getBuildings(10002, 1)->getBuildingName(), "Maison");
}
