/*
 * Checks how rows of the database become objects: package() supplies tables from SQL, start()
 * takes them over, and rowsOf<>() then hands out typed rows by id. The cells are awkward ones,
 * such as text where a number belongs, NULL, doubled ids and surplus columns. The constants of
 * VarMgr and the map blocks of NodeMgr are tested in the same way, after cache() and load().
 */
#include <array>

#include "localdb/NodeMgr.h"
#include "localdb/RowTable.h"
#include "localdb/VarMgr.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseProperty.h"
#include "localdb/rows/BaseSuitWeapon.h"
#include "localdb/rows/BaseVip.h"
#include "localdb/rows/BaseWeapon.h"
#include "tests/localdb/DatabaseTest.h"

// The letters that serve as column names in base_hero and base_hero_ex show that these rows are
// read by position; the surplus last column is ignored.
TEST_F(DatabaseTest, RowsReadWhatTheTableHolds) {
    package("1.0.0",
            "CREATE TABLE base_hero(heroId,b,c,d,e,f,g,h,i,j,k,l,more);"
            "INSERT INTO base_hero VALUES(3,'Ada','Archer','12abc',' -7','abc',NULL,1,2,9000000000,5,NULL,'unread');"
            "CREATE TABLE base_hero_ex(newId,b,c,d,e,f,g);"
            "INSERT INTO base_hero_ex VALUES(345,1.25,1,2,3,4,5),(945,1,1,1,1,1,1);"
            "CREATE TABLE base_props(effect REAL,name TEXT,id INTEGER,applyUse TEXT);"
            "INSERT INTO base_props VALUES(0.5,'Horn',9,'false'),(1,'Drum',10,'yes'),(2,'Fife',10,'');");
    ASSERT_EQ(start(), 1);

    const auto variant = rowsOf<BaseHeroEx>().find(345);
    ASSERT_TRUE(variant);
    EXPECT_EQ(variant->getGrowth(), 1.25f);
    // The hero's id is the variant's without its last two digits: 345 leads to hero 3, while 945
    // leads to 9, which has no row and so gives null.
    const BaseHero* hero = variant->getBaseHero();
    ASSERT_NE(hero, nullptr);
    EXPECT_EQ(hero->getName(), "Ada");
    // A number is taken from the start of a text, after blanks: '12abc' gives 12 and ' -7' gives
    // -7.
    EXPECT_EQ(hero->getInitLevel(), 12);
    EXPECT_EQ(hero->getAtkInit(), -7);
    EXPECT_EQ(hero->getAtkIncrease(), 0);
    EXPECT_EQ(hero->getCmdIncrease(), 9'000'000'000);
    EXPECT_EQ(hero->getDesc(), "");
    EXPECT_FALSE(rowsOf<BaseHeroEx>().find(5));
    EXPECT_EQ(rowsOf<BaseHeroEx>().find(945)->getBaseHero(), nullptr);

    // Columns that are read by name may stand anywhere, or be missing.
    const RowTable<BaseProperty>& props = rowsOf<BaseProperty>();
    ASSERT_EQ(props.getRows().size(), 3U);
    EXPECT_EQ(props.find(9)->getName(), "Horn");
    EXPECT_FALSE(props.find(9)->getApplyUse());
    EXPECT_EQ(props.find(9)->getMoney(), 0);
    // Two rows have id 10. Both are kept among the three, but find() gives the first.
    EXPECT_EQ(props.find(10)->getName(), "Drum");
    EXPECT_TRUE(props.find(10)->getApplyUse());
    EXPECT_EQ(props.find(11), nullptr);

    // What somebody holds stays valid when the tables have changed.
    const Ref<BaseProperty> horn = props.find(9);
    database().execute("UPDATE base_props SET name='Tuba' WHERE id=9;");
    // The update alone changes nothing for readers: find() still returns the very object held in
    // horn. After beginEdition() a new one is read, while the Ref keeps the old one alive with its
    // old name.
    EXPECT_EQ(rowsOf<BaseProperty>().find(9), horn.get());
    database().beginEdition();
    EXPECT_EQ(rowsOf<BaseProperty>().find(9)->getName(), "Tuba");
    EXPECT_EQ(horn->getName(), "Horn");
}

TEST_F(DatabaseTest, AFlagIsTrueWhenItsWholeNumberIsNotZero) {
    package("1.0.0",
            "CREATE TABLE base_vip(level,diamond,copies,missions,worship,notify);"
            "INSERT INTO base_vip VALUES(1,0,0.0,'0.9',2,-1.5),(2,0,'false','yes',NULL,1);");
    ASSERT_EQ(start(), 1);
    const auto flagsOf = [](int level) {
        const BaseVip& vip = *rowsOf<BaseVip>().find(level);
        return std::array{vip.getAutoChallengeCopy(), vip.getAutoDailyMission(), vip.getWorship(), vip.getNotify()};
    };
    // '0.9' is cut to 0 and so false, -1.5 to -1 and so true; in the next row 'false' and 'yes'
    // have no leading number and count as 0, as NULL does.
    EXPECT_EQ(flagsOf(1), (std::array{false, false, true, true}));
    EXPECT_EQ(flagsOf(2), (std::array{false, false, false, true}));
}

TEST_F(DatabaseTest, EquipmentGrowsWithReinforcement) {
    package("1.0.0",
            "CREATE TABLE base_weapon(ID,b,c,d,e,f,g,h,i,j,k,l,m,n,o,p);"
            "INSERT INTO base_weapon VALUES(1,1,'Sword',1,1,1,0,50,1.5,10,0,0,1,5,1.1,'');"
            "CREATE TABLE base_suitWeapon(a,b,c,d,e,f,g,h,i,j);"
            "INSERT INTO base_suitWeapon VALUES(1,2,3,4,5,6.9,7,8,9,'10.7');");
    ASSERT_EQ(start(), 1);
    const auto sword = rowsOf<BaseWeapon>().find(1);
    ASSERT_TRUE(sword);
    EXPECT_EQ(sword->getAtcNext(0), 150);
    EXPECT_EQ(sword->getAtcNext(2), 275);
    EXPECT_EQ(sword->getDfnNext(0), 110);
    EXPECT_EQ(sword->getDfnNext(1), 10);
    const auto suit = readRow<BaseSuitWeapon>("SELECT * FROM base_suitWeapon;");
    EXPECT_EQ(suit->getWeapon5Id(), 6);
    EXPECT_EQ(suit->getCMD(), 10);
}

TEST_F(DatabaseTest, ConstantsTakeTheirTypeFromTheirName) {
    package("1.0.0",
            "CREATE TABLE base_var(key TEXT,value TEXT);"
            "INSERT INTO base_var VALUES('fMARCHING_RATIO','0.25'),('fMARCHING_RATIO','9'),('iGAP_WIDTH','12abc'),"
            "('fANCHOR_Y_OF_ANIM_BATTLING','0.5'),('fDELAY_INCREASE_FACTOR','2');");
    ASSERT_EQ(start(), 1);
    // No row names this constant; the 5 shows that cache() sets it to 0 instead of leaving the old
    // value.
    VarMgr::sm_iMaxLevelOfHero = 5;
    VarMgr::cache();
    EXPECT_EQ(VarMgr::sm_fMarchingRatio, 0.25f);
    EXPECT_EQ(VarMgr::sm_iGapWidth, 12);
    EXPECT_EQ(VarMgr::sm_oPtAnchorOfAnimBattling, (Point{0, 0.5f}));
    EXPECT_EQ(VarMgr::sm_iMaxLevelOfHero, 0);
    EXPECT_EQ(getDelayByCounter(3), 18.0f);
}

TEST_F(DatabaseTest, CellsAreFoundThroughTheirBlock) {
    package(
        "1.0.0",
        "CREATE TABLE base_map_block(blockType,nodeId,nodeType,additionType,additionRate);"
        "INSERT INTO base_map_block VALUES(1,0,11,0,0),(1,1000,12,0,0),(1,8008,13,0,0),(2,8008,22,1,5),(4,8008,44,0,0);"
        "CREATE TABLE base_map_outline(land,blockId,blockType);"
        "INSERT INTO base_map_outline VALUES(0,3003,2),(0,4004,1),(0,5005,3),(1,1001,2);");
    ASSERT_EQ(start(), 1);
    NodeMgr nodes;
    nodes.load();
    // A block is 20 cells wide, and a node's id is its place in the block, x*1000+y. Block 2002,
    // where (21, 20) lies, is not listed and so reads as type 1; the offset (1, 0) gives id 1000
    // and node type 12.
    EXPECT_EQ(nodes.getNodeInfo(20, 20)->nodeType, NodeType{11});
    EXPECT_EQ(nodes.getNodeInfo(21, 20)->nodeType, NodeType{12});
    EXPECT_EQ(nodes.getNodeInfo(1'021'020)->nodeType, NodeType{12});
    // Block 3003 spans 40 to 59 and is listed with type 2, so the offset (8, 8) finds 8008 of that
    // type.
    EXPECT_EQ(nodes.getNodeInfo(48, 48)->nodeType, NodeType{22});
    EXPECT_EQ(nodes.getNodeInfo(68, 68), nullptr);  // a listed ordinary block hides its cells
    EXPECT_EQ(nodes.getNodeInfo(88, 88), nullptr);
    EXPECT_EQ(nodes.getNodeInfoEx(28, 28)->nodeType, NodeType{44});
    EXPECT_EQ(nodes.getNodeInfoEx(48, 48)->nodeType, NodeType{13});

    EXPECT_TRUE(nodes.isInWonder(53, 48));
    EXPECT_FALSE(nodes.canAttackWonder(53, 48));
    EXPECT_TRUE(nodes.canAttackWonder(50, 51));
    EXPECT_TRUE(nodes.isInWonder(87, 92));
    EXPECT_FALSE(nodes.canAttackWonder(87, 92));
    // (8, 8) lies in block 1001, which is listed for land 1 but not for land 0.
    EXPECT_FALSE(nodes.isInWonder(8, 8));
}
