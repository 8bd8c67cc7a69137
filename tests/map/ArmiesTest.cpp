/*
 * Checks the signs over standing troops, the sign of a fight and the figures of other players'
 * marches. The tests change the data model, post the event that makes the layers read it again,
 * and then compare the children of TroopSigns or OtherMarches. ShownLand::sm_eLandType is shared
 * state: what stands or marches on another land than this one must not be drawn.
 */
#include <gmock/gmock.h>

#include "engine/render/Sprite.h"
#include "map/OtherMarches.h"
#include "map/TroopSigns.h"
#include "model/city/City.h"
#include "model/role/Role.h"
#include "model/troops/Troop.h"
#include "model/world/ActionStart.h"
#include "model/world/Enemy.h"
#include "model/world/MarchInfo.h"
#include "net/Notices.h"
#include "tests/DemoPlaces.h"
#include "tests/DemoPlayer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/maps/Sides.h"

namespace {

// Land 2, cell 123, 136: the first digit is the land, then follow three digits each for x and y.
constexpr int kField = 2123136;

/// What stands, fights and marches on Maren's land.
class ArmiesTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        disbandOldGuard();
        ShownLand::sm_eLandType = 2;
        // The signs take their pictures from this sheet, and getSigns() asks for their names.
        pictures().loadSheet("BattleMap/battle_icons.plist", "BattleMap/battle_icons.pvr.ccz");
        // The root layer owns the signs; the pointer only looks at them.
        m_pSigns = stage().getRootLayer()->add(TroopSigns::create());
    }
    std::vector<std::string> getSigns() const {
        std::vector<std::string> signs;
        for (const Ref<Node>& sign : m_pSigns->getChildren()) {
            const auto& sprite = dynamic_cast<const Sprite&>(*sign);
            const std::string picture = pictures().nameOf(*sprite.getFrame());
            // Cuts off a number and the ending, so any picture of a numbered series counts as the
            // same sign. Only what comes before the first "0" or "." is left.
            signs.push_back(picture.substr(0, picture.find_first_of("0.")));
        }
        return signs;
    }
    static void march(int64_t roleId, int64_t allianceId, int land) {
        const auto march = MarchInfo::create();
        march->setRoleId(roleId);
        march->setAllianceId(allianceId);
        march->setLandId(land);
        // From cell 120, 120 to cell 125, 120. The end is set as late as possible, so the march
        // can't be over during a test.
        march->setActionPath("120120,125120");
        march->setActionSpeed(10);
        march->setMillisBegin(getMillisServer());
        march->setMillisEnd(INT64_MAX);
        DataModel::sharedInstance()->getMarchInfoArray().push_back(march);
    }

    TroopSigns* m_pSigns = nullptr;
};

}  // namespace

TEST_F(ArmiesTest, TroopsThatStandTogetherHaveOneSign) {
    // Several troops stand in the city, but there is a single sign.
    EXPECT_THAT(getSigns(), testing::ElementsAre("zhufangduoren"));
    const auto& troops = getMyCity()->getTroopArray();
    const auto swallows =
        std::ranges::find_if(troops, [](const Ref<Troop>& troop) { return troop->getName() == "Swallows"; });
    (*swallows)->setNodeId(kField);
    // As after a lost connection.
    post("event_refresh_by_force");
    // Now two places are occupied, and the troops in each decide its picture. The order of the
    // signs doesn't matter.
    EXPECT_THAT(getSigns(), testing::UnorderedElementsAre("zhufangyouyingxiong", "zhufangzhiyoubing"));
    // All these troops stand on land 2, so land 1 has no signs.
    ShownLand::sm_eLandType = 1;
    post("event_refresh_wonder_names");
    EXPECT_THAT(getSigns(), testing::IsEmpty());
}

TEST_F(ArmiesTest, AFightTakesThePlaceOfTheSign) {
    const auto attack = ActionStart::create();
    attack->setIsBattling(true);
    attack->setEnd(kHome);
    DataModel::sharedInstance()->add(attack);
    // The server tells of the same fight, and of one elsewhere.
    getBattleInfo battles;
    // The second node is the same cell as the player's city, but on land 1. It must not bring a
    // second sign.
    for (const int node : {kHome, 1121136}) {
        auto& battle = *battles.add_battleinfo();
        battle.set_dstnodeid(node);
        battle.set_endtime(getMillisServer() + 5000);
    }
    m_oWorld.tell(lord(), battles);
    m_oRobot.wait(0.2f);
    EXPECT_THAT(getSigns(), testing::ElementsAre("attack_"));
    // The server's own report runs for 5 seconds, so the wait of 10 outlasts it as well.
    DataModel::sharedInstance()->remove(attack.get());
    m_oRobot.wait(10);
    EXPECT_THAT(getSigns(), testing::ElementsAre("zhufangduoren")) << "it is over";
}

TEST_F(ArmiesTest, FlagsTellWhoMarches) {
    getMyRole()->setAllianceId(9001);
    const auto enemy = Enemy::create();
    enemy->setRoleId(7);
    enemy->setIsValidated(true);
    DataModel::sharedInstance()->add(enemy);
    const OtherMarches& marches = *stage().getRootLayer()->add(OtherMarches::create());
    EXPECT_TRUE(marches.getChildren().empty());
    // An ally, a declared enemy and a stranger, in this order, give green, red and yellow. The
    // fourth march is on land 1 and appears only once that land is shown.
    march(5, 9001, 2);
    march(7, 4, 2);
    march(8, 4, 2);
    march(8, 4, 1);
    post("event_reload_march_info");
    std::vector<Color> flags;
    for (const Ref<Node>& figure : marches.getChildren()) flags.push_back(figure->getChildren().front()->getColor());
    EXPECT_THAT(flags, testing::ElementsAre(getColorByFlagType(FlagType::Green), getColorByFlagType(FlagType::Red),
                                            getColorByFlagType(FlagType::Yellow)));
    ShownLand::sm_eLandType = 1;
    post("event_refresh_wonder_names");
    EXPECT_EQ(marches.getChildren().size(), 1U);
}

TEST_F(ArmiesTest, WhoeverIsTappedTellsWhereHeRides) {
    const OtherMarches& marches = *stage().getRootLayer()->add(OtherMarches::create());
    march(8, 4, 2);
    MarchInfo& info = *DataModel::sharedInstance()->getMarchInfoArray().back();
    info.setRoleName("Aldous");
    info.setDestNodeName("Mill");
    post("event_reload_march_info");
    m_oRobot.wait(0.1f);
    const auto& rider = dynamic_cast<const Sprite&>(*marches.getChildren().front());
    // The seen part is given in the sprite's own coordinates, and taps are given in the world's. A
    // point 50 to the side of the corner must hit nobody; the middle must hit the rider.
    const Rect seen = rider.getWorldTransform().apply(getSeenPart(rider));
    marches.tellWhoIsAt(seen.origin() - Point{50, 50});
    EXPECT_TRUE(Toast::getShown().empty());
    marches.tellWhoIsAt(seen.origin() + Point{seen.width / 2, seen.height / 2});
    m_oRobot.wait(0.2f);
    EXPECT_THAT(m_oRobot.describeScreen(), testing::HasSubstr("Aldous: on the way to Mill"));
}
