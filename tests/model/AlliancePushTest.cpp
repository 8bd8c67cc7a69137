/*
 * Feeds alliance pushes to the parsers of AllianceRequestMgr and checks what they leave in the
 * shared model: the role's alliance and grade, the technology list, the waiting counts, the
 * harvest and the mails. The fixture makes the player a member of alliance 5 with six technologies
 * and writes short texts, so that a mail can be compared as one string. Events are caught by
 * observers, which tell whether the alliance's screen has to load again. A derived fixture adds a
 * server, because joining an alliance sends a request for its technologies.
 */
#include <google/protobuf/text_format.h>

#include "base/Format.h"
#include "localdb/DateText.h"
#include "localdb/TextConfig.h"
#include "model/Rooms.h"
#include "model/alliance/AllianceRequestMgr.h"
#include "model/alliance/AllianceTechs.h"
#include "model/alliance/MyAlliance.h"
#include "model/alliance/WaitingRequests.h"
#include "model/city/ResourceMgr.h"
#include "model/city/Tech.h"
#include "model/guide/MissionManager.h"
#include "model/social/Email.h"
#include "model/social/MailStore.h"
#include "tests/model/ModelTest.h"
#include "tests/net/ServedClient.h"

class AlliancePushTest : public ModelTest {
protected:
    void SetUp() override {
        ModelTest::SetUp();
        // Text 81 is the sender's name that takeMail expects on each mail.
        std::string texts = "81=The game\n";
        for (const int id : {92, 18001, 18003, 18006, 18009, 18012, 18014}) {
            texts += std::to_string(id) + "=title " + std::to_string(id) + "\n";
        }
        // Each text has three places, and a place without a value stays empty but keeps its blank.
        // With "Bo" alone, 18002 becomes "18002 Bo  " with two blanks at the end, which the
        // expected mails repeat.
        for (const int id : {18002, 18004, 18005, 18007, 18008, 18010, 18011, 18013, 18015, 18018, 18019}) {
            texts += std::to_string(id) + "=" + std::to_string(id) + " %s %s %s\n";
        }
        write("package/text_config/DBTranslateUI.txt", texts);
        // The two files use the number 11 for different things: here it is the title of the mail
        // about an accepted request, in strpool the alliance name of a player who has none.
        write("package/text_config/cfgconsts.txt", "11=title 11\n12=title 12");
        write("package/text_config/strpool.txt", "11=nobody");
        // Texts loaded earlier have to go, or they could stand in for the files just written.
        TextConfig::releaseAll();
        // The effects are ten-thousandths per level: 20003 at level 2 adds 2 × 250 / 10000 = 5% to
        // the grain, 20004 at level 2 adds 2 × 1000 / 10000 = 20% to the iron.
        addRows("base_AllianceTech(id,LevelEffect)", "(20003,250),(20004,1000)");
        addRows("base_farmland", "(10012,1,0,0,0,1000)");
        addRows("base_smeltland", "(10013,1,0,0,0,1000)");
        addBuilding(10012, 1, 1);
        addBuilding(10013, 1, 2);
        observe(&m_oScreen, "event_refresh_alliance", [this] { m_bLoadsAnew = true; });
        m_pRole->setName("Me");
        joinAlliance();
        createRooms();
        ResourceMgr::createInstance();
    }
    void TearDown() override {
        TextConfig::releaseAll();
        ModelTest::TearDown();
    }
    // Writes straight into the shared model without going through a parser. It clears the list
    // first, so a test can call it again after the player has lost the alliance.
    void joinAlliance() const {
        m_pRole->setAllianceId(5);
        m_pRole->setAllianceName("Us");
        DataModel::sharedInstance()->getTechArray().clear();
        // 20000 to 20008 go when the player leaves. 14000 and 20009 lie on either side of that
        // range and have to stay.
        for (const int id : {14000, 20000, 20003, 20004, 20008, 20009}) {
            auto tech = Tech::create();
            tech->setTechId(id);
            tech->setTechLevel(2);
            DataModel::sharedInstance()->getTechArray().push_back(tech);
        }
    }
    // Gives "id:level,status " for each technology in the order of the list, so that a comparison
    // also shows where a new one was added.
    static std::string getTechs() {
        std::string all;
        for (const Ref<Tech>& tech : DataModel::sharedInstance()->getTechArray()) {
            all += formatStr("%d:%d,%d ", tech->getTechId(), tech->getTechLevel(), tech->getTechStatus());
        }
        return all;
    }
    /// Of 1000 that the farm gives, and the smelter.
    std::pair<int, int> getHarvest() {
        pass(1);
        const ResourceMgr* resources = ResourceMgr::sharedInstance();
        return {resources->getGrainProduceTotalPerHour(), resources->getIronProduceTotalPerHour()};
    }
    /// The title and the text of the only mail; "" without one.
    static std::string takeMail() {
        std::string mails;
        for (const Ref<Email>& mail : getPersonalEmailArr()) {
            EXPECT_EQ(mail->getRoleName(), "The game");
            // All mails are joined, so an unexpected second one makes the text longer and fails
            // the comparison. Erasing them leaves to the next call only what came later.
            mails += mail->getEmailName() + ": " + mail->getEmailContent();
            mail->erase();
        }
        return mails;
    }

    // The observer that SetUp registers. It is a member so that it outlasts SetUp, as does the
    // flag that its callback sets.
    Object m_oScreen;
    /// Whether the alliance's screen has to.
    bool m_bLoadsAnew = false;
};

TEST_F(AlliancePushTest, WhoLeavesLosesWhatTheAllianceGave) {
    args expulsion = makeReply(7, 8);
    expulsion.mutable_expelalliance()->set_rolename("Bo");
    args end = makeReply(7, 11);
    end.mutable_disbandalliance()->set_type(3);
    // Both ways out have to leave the same state behind; they differ in the mail and in the turn
    // that is remembered. Disbanding with type 3 writes no mail.
    const std::tuple<void (*)(const args&), args, std::string, AllianceTurn> ways[] = {
        {&AllianceRequestMgr::parseAllianceMemberBeExpel, expulsion, "title 18001: 18002 Bo  ", AllianceTurn::Expelled},
        {&AllianceRequestMgr::parseAllianceDisband, end, "", AllianceTurn::Disbanded}};
    WaitingRequests& waiting = *WaitingRequests::sharedInstance();
    for (const auto& [parse, push, mail, turn] : ways) {
        joinAlliance();
        // Everything that the push should reset gets a value other than zero in each round, or the
        // second round would pass on what the first left behind.
        m_pRole->setGradeId(2);
        m_pRole->setZhuHouType(1);
        m_pRole->setIsShuHu(true);
        waiting.setAllianceRequestCount(2);
        waiting.setAllianceCoolingHelpCount(3);
        // joinAlliance fills the list without telling the resource manager, so a new manager is
        // made that starts from the technologies as they are now.
        ResourceMgr::purge();
        ResourceMgr::createInstance();
        // The farm gives 1000 + 5% = 1050 and the smelter 1000 + 20% = 1200. Once the technologies
        // are gone, both fall back to 1000.
        EXPECT_EQ(getHarvest(), (std::pair{1050, 1200}));
        parse(push);
        EXPECT_EQ(m_pRole->getAllianceId(), 0);
        EXPECT_EQ(m_pRole->getAllianceName(), "nobody");
        EXPECT_EQ(getTechs(), "14000:2,1 20009:2,1 ");
        EXPECT_EQ(getHarvest(), (std::pair{1000, 1000}));
        EXPECT_EQ(takeMail(), mail);
        EXPECT_EQ(getAllianceTurn(), turn);
        EXPECT_EQ(m_pRole->getGradeId(), 0);
        EXPECT_EQ(m_pRole->getZhuHouType(), 0);
        EXPECT_FALSE(m_pRole->getIsShuHu());
        EXPECT_EQ(waiting.getAllianceRequestCount() + waiting.getAllianceCoolingHelpCount(), 0);
    }
}

TEST_F(AlliancePushTest, WhatThePlayerMissedOnlyLeavesItsNotice) {
    // Each of these pushes would change the alliance, the grade or a technology if it came live.
    // Marked as offline they may only write their mail.
    const std::pair<void (*)(const args&), std::string> missed[] = {
        {&AllianceRequestMgr::parseAllianceMemberBeExpel, R"(expelAlliance { roleName: "Bo" })"},
        {&AllianceRequestMgr::parseAllianceDisband, "disbandAlliance { type: 3 }"},
        {&AllianceRequestMgr::parseRequestConfirm,
         R"(confirmAllianceRequest { responseType: 0 allianceId: 8 allianceName: "Them" })"},
        {&AllianceRequestMgr::parseAllianceTransfer, R"(transferAlliance { roleName: "Bo" responseName: "Me" })"},
        {&AllianceRequestMgr::parseRegulateGrade, R"(regulateGrade { type: 0 roleName: "Bo" })"},
        {&AllianceRequestMgr::parseAllianceTechUpgrade, "upgradeAllianceTech { allianceTechId: 20003 techLevel: 1 }"},
    };
    m_pRole->setGradeId(2);
    for (const auto& [parse, text] : missed) {
        args push;
        // The mark is appended after the inner message, because isOffline is a field of the push
        // itself.
        ASSERT_TRUE(google::protobuf::TextFormat::ParseFromString(text + " isOffline: true", &push)) << text;
        parse(push);
    }
    EXPECT_EQ(m_pRole->getAllianceId(), 5);
    EXPECT_EQ(m_pRole->getGradeId(), 2);
    // 20003 stays at level 2 although the missed upgrade names level 1.
    EXPECT_EQ(getTechs(), "14000:2,1 20000:2,1 20003:2,1 20004:2,1 20008:2,1 20009:2,1 ");
    // Six pushes give four mails: disbanding with type 3 and the upgrade of a technology write
    // none.
    EXPECT_EQ(getPersonalEmailArr().size(), 4);
    takeMail();
}

// Runs each push by itself and compares the mail and the wish to load again. None of them may take
// the player out of alliance 5.
TEST_F(AlliancePushTest, NoticesTellWhatOthersDecided) {
    struct Notice {
        void (*parse)(const args&);
        /// What the push says, in the protocol's text format.
        const char* push;
        std::string mail;
        bool loadsAnew = false;
    };
    const std::string date = describeDate(kNoon);
    const std::string transfer = R"(transferAlliance { roleName: "Bo" responseName: "Al" transferTime: )";
    // Notice keeps a bare pointer to its push, so this string has to live as long as the table
    // that points into it.
    const std::string transferPush = transfer + std::to_string(kNoon) + " }";
    // Disbanding with type 1 leads to text 18005 and type 2 to 18004, not the other way round.
    // Type 4, a missing name or a missing type leave neither a mail nor a reload. A mail alone
    // does not mean a reload: the invitation answered with requestType 1 has the first without the
    // second.
    const Notice notices[] = {
        {&AllianceRequestMgr::parseAllianceDisband, R"(disbandAlliance { type: 1 roleName: "Bo" })",
         "title 18003: 18005 Bo  ", true},
        {&AllianceRequestMgr::parseAllianceDisband, R"(disbandAlliance { type: 2 roleName: "Bo" })",
         "title 18003: 18004 Bo  ", true},
        {&AllianceRequestMgr::parseAllianceDisband, R"(disbandAlliance { type: 4 roleName: "Bo" })", ""},
        {&AllianceRequestMgr::parseAllianceDisband, R"(disbandAlliance { type: 1 })", ""},
        {&AllianceRequestMgr::parseAllianceDisband, R"(disbandAlliance { roleName: "Bo" })", ""},
        {&AllianceRequestMgr::parseAllianceTransfer, transferPush.c_str(), "title 18006: 18007 Bo " + date + " Al",
         true},
        {&AllianceRequestMgr::parseAllianceUpgrade, R"(allianceUpgrade { allianceLevel: 4 })", "title 92: 18008 4  ",
         true},
        {&AllianceRequestMgr::parseConfirmInvite, R"(confirmAlliancInvite { requestType: 0 roleName: "Bo" })",
         "title 18014: 18015 Bo  ", true},
        {&AllianceRequestMgr::parseConfirmInvite, R"(confirmAlliancInvite { requestType: 1 roleName: "Bo" })",
         "title 18012: 18013 Bo  "},
        {&AllianceRequestMgr::parseRequestConfirm, R"(confirmAllianceRequest { responseType: 1 roleName: "Bo" })",
         "title 12: 18019 Bo  "},
        {&AllianceRequestMgr::parseRequestConfirm, R"(confirmAllianceRequest { responseType: 2 roleName: "Bo" })", ""},
    };
    for (const Notice& notice : notices) {
        args push;
        ASSERT_TRUE(google::protobuf::TextFormat::ParseFromString(notice.push, &push)) << notice.push;
        notice.parse(push);
        EXPECT_EQ(takeMail(), notice.mail) << notice.push;
        // Reading the flag also clears it, so that a reload asked for by one notice isn't credited
        // to the next.
        EXPECT_EQ(std::exchange(m_bLoadsAnew, false), notice.loadsAnew) << notice.push;
    }
    EXPECT_EQ(m_pRole->getAllianceId(), 5);
}

TEST_F(AlliancePushTest, ThePlayersGradeFollowsWhatOthersDecide) {
    // The names alone don't decide. The old leader falls to 5 only from grade 1, and the new one
    // rises to 1 only from grade 2; with another grade, or between two others, the player's grade
    // stays.
    const std::tuple<const char*, const char*, int, int> transfers[] = {
        // old leader, new leader, grade before and after
        {"Me", "Bo", 1, 5}, {"Me", "Bo", 2, 2}, {"Bo", "Me", 2, 1},
        {"Bo", "Me", 3, 3}, {"Bo", "Al", 2, 2}, {"Bo", "Me", 0, 0}};
    for (const auto& [from, to, before, after] : transfers) {
        m_pRole->setGradeId(before);
        args push;
        push.mutable_transferalliance()->set_rolename(from);
        push.mutable_transferalliance()->set_responsename(to);
        AllianceRequestMgr::parseAllianceTransfer(push);
        EXPECT_EQ(m_pRole->getGradeId(), after) << from << " to " << to << ", " << before;
    }
    // The transfers have left their mails, which would otherwise be part of the first text
    // compared below.
    takeMail();
    args change;
    change.mutable_regulategrade()->set_rolename("Bo");
    m_pRole->setGradeId(3);
    // The steps build on each other, so their order matters: type 1 moves the grade from 3 to 4
    // and from 4 to 5, type 0 brings it back to 4. A higher number is further from the leader's 1.
    for (const auto& [type, grade, text] : {std::tuple{1, 4, "18010"}, {1, 5, "18010"}, {0, 4, "18011"}}) {
        change.mutable_regulategrade()->set_type(type);
        AllianceRequestMgr::parseRegulateGrade(change);
        EXPECT_EQ(m_pRole->getGradeId(), grade);
        EXPECT_EQ(takeMail(), "title 18009: " + std::string(text) + " Bo  ");
    }
}

TEST_F(AlliancePushTest, TechnologiesHelpTheHarvestWhileTheyAreInForce) {
    const auto upgrade = [](int id, int level) {
        args push;
        push.mutable_upgradealliancetech()->set_alliancetechid(id);
        push.mutable_upgradealliancetech()->set_techlevel(level);
        AllianceRequestMgr::parseAllianceTechUpgrade(push);
    };
    upgrade(20003, 4);
    upgrade(20008, 3);
    // The player's list has no 20001, and an upgrade does not add it.
    upgrade(20001, 3);
    // A push without the upgrade's message must leave the list as it is.
    AllianceRequestMgr::parseAllianceTechUpgrade(makeReply(7, 16));
    EXPECT_EQ(getTechs(), "14000:2,1 20000:2,1 20003:4,1 20004:2,1 20008:3,1 20009:2,1 ");
    // Level 4 of 20003 gives 4 × 250 / 10000 = 10%, hence 1100.
    EXPECT_EQ(getHarvest(), (std::pair{1100, 1200}));

    const auto report = [](std::initializer_list<std::array<int, 3>> techs) {
        args reply;
        // This entry has an id but no level or status, and 20000 has to keep its 2,1 instead of
        // falling to zero.
        reply.mutable_getalliancetechinfo()->add_alliancetechinfo()->set_techid(20000);
        for (const auto& [id, level, status] : techs) {
            auto* info = reply.mutable_getalliancetechinfo()->add_alliancetechinfo();
            info->set_techid(id);
            info->set_techlevel(level);
            info->set_techstatus(status);
        }
        readAllianceTechs(reply.getalliancetechinfo());
    };
    // Unlike an upgrade, a report adds what the list lacks: 20005 appears at its end. Technologies
    // that the report leaves out, such as 20004, stay.
    report({{20003, 9, 0}, {20005, 6, 1}, {20008, 9, 0}});
    EXPECT_EQ(getTechs(), "14000:2,1 20000:2,1 20003:9,0 20004:2,1 20008:9,0 20009:2,1 20005:6,1 ");
    // 20003 has risen to level 9, but with status 0 it gives nothing, so the grain is back at
    // 1000.
    EXPECT_EQ(getHarvest(), (std::pair{1000, 1200}));
    report({{20003, 4, 1}});
    EXPECT_EQ(getHarvest(), (std::pair{1100, 1200}));
}

TEST_F(AlliancePushTest, InvitationsAreCounted) {
    const Listener messages("refresh_MESSAGE_PUSH");
    AllianceRequestMgr::parseAllianceInvite();
    AllianceRequestMgr::parseAllianceInvite();
    EXPECT_EQ(WaitingRequests::sharedInstance()->getAllianceRequestCount(), 2);
    EXPECT_EQ(messages.m_iHeard, 2);
}

/// With a server that is asked for the technologies.
class AllianceJoinTest : public AlliancePushTest, protected ServedClient {
protected:
    void SetUp() override {
        AlliancePushTest::SetUp();
        startClient();
    }
    // Undoes SetUp in reverse, so the client stops while the model is still there.
    void TearDown() override {
        stopClient();
        AlliancePushTest::TearDown();
    }
};

TEST_F(AllianceJoinTest, AnAcceptedRequestBringsAnAlliance) {
    addRows("base_mission_primary(Id,Type,FinishType,ServiceKey,EventKey)", "(5,0,11,7,0)");
    // The inherited SetUp has already made the player a member, which has to be undone before an
    // alliance can be joined.
    DataModel::sharedInstance()->getTechArray().clear();
    m_pRole->setAllianceId(0);
    // The mission has FinishType 11 and has to count as finished once the player has an alliance.
    MissionManager::createInstance()->changeMission(5);
    // Joining settles whatever was waiting: the three go to zero at once, with a single message.
    WaitingRequests::sharedInstance()->setAllianceRequestCount(3);
    const Listener messages("refresh_MESSAGE_PUSH");
    args push;
    push.mutable_confirmalliancerequest()->set_responsetype(0);
    push.mutable_confirmalliancerequest()->set_rolename("Bo");
    push.mutable_confirmalliancerequest()->set_alliancename("Them");
    push.mutable_confirmalliancerequest()->set_allianceid(8);
    AllianceRequestMgr::parseRequestConfirm(push);
    EXPECT_EQ(m_pRole->getAllianceId(), 8);
    EXPECT_EQ(m_pRole->getAllianceName(), "Them");
    EXPECT_TRUE(isMissionFinished());
    EXPECT_EQ(WaitingRequests::sharedInstance()->getAllianceRequestCount(), 0);
    EXPECT_EQ(messages.m_iHeard, 1);
    EXPECT_EQ(takeMail(), "title 11: 18018 Bo  ");
    // The request reaches the server at its own time. The assertion also ends the test before the
    // first request is read from an empty list.
    ASSERT_TRUE(m_oServer.waitForRequests(1));
    EXPECT_EQ(m_oServer.getRequests()[0].getalliancetechinfo().inputmeta(0), "7");
}
