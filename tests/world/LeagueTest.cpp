/*
 * Runs the alliance rules of a sandbox world by sending named requests with number operands, then
 * checks both the status in the reply and the state the world keeps. One fixture supplies the
 * shortcuts for asking and looking up. Its tests follow a league from founding to disbanding, then
 * cover offices, payments, the event log, lords nobody plays and ruled land. The last test uses
 * another fixture and reloads worlds from a folder, to see that alliances survive and that older
 * records get their gaps filled. Within a test the steps build on each other, so their order
 * matters.
 */
#include "model/alliance/WaitingRequests.h"
#include "model/role/Role.h"
#include "sandbox/world/subjects.h"
#include "tests/DemoPlaces.h"
#include "tests/DemoPlayer.h"
#include "tests/TestFolder.h"

namespace {

// These ids must exist in the world a test starts with, because getLord and getLeague dereference
// what they find without a check.
constexpr int64_t kTildaId = 1005;
constexpr int64_t kEddaId = 1007;
constexpr int64_t kDawnWatch = 9001;
constexpr int64_t kIronOath = 9002;

/// The demo player is a vice leader of the Dawn Watch.
class WorldAllianceTest : public DemoPlayer {
protected:
    template <class Message>
    static int getStatus(const Message& message) {
        return message.operatestatus();
    }
    void say(const char* word) { ask("sendMessage", {kMarenId, 4, word}); }
    Lord& getLord(int64_t id) { return *m_oWorld.findLord(id); }
    League& getLeague(int64_t id = kDawnWatch) { return *m_oWorld.findLeague(id); }
    // A lord without a league yields 0. Otherwise the lord must be listed among the members of the
    // league found, since the member entry is dereferenced unchecked.
    int getOffice(int64_t id) {
        League* league = findLeague(m_oWorld, getLord(id));
        return league != nullptr ? league->findMember(id)->alliancegrade() : 0;
    }
    // Gives a default message when the reply holds no info, so its fields read as 0 or empty
    // instead of the test indexing into an empty list. The result is a copy, as the reply ends
    // with this call.
    getAllianceInfo::AllianceInfo show(Lord& lord, int64_t league) {
        const getAllianceInfo reply = ask(lord, "getAllianceInfo", {lord.getId(), league}).getallianceinfo();
        return reply.allianceinfo().empty() ? getAllianceInfo::AllianceInfo() : reply.allianceinfo(0);
    }
};

}  // namespace

TEST_F(WorldAllianceTest, AFounderLeadsWhomHeTakesIn) {
    Lord& ann = addLord("Ann");
    Lord& bo = addLord("Bo");
    ann.getRole().set_level(6);
    ann.getRole().set_coin(999);
    // Ann can pay exactly once, with pay type 1. The attempts that fail must therefore cost
    // nothing, or the third one could not succeed.
    ann.getRole().set_money(1);
    const auto found = [&](const char* name, int payType) {
        return ask(ann, "createAlliance", {ann.getId(), name, payType}).createalliance();
    };
    EXPECT_EQ(found("Swans", 0).operatestatus(), kTooPoor);
    EXPECT_EQ(found("Iron Oath", 1).operatestatus(), 11009);
    const int64_t swans = found("Swans", 1).allianceid();
    EXPECT_EQ(ann.getRole().money(), 0);
    EXPECT_EQ(ann.getRole().coin(), 999);

    // Without an alliance id in the reply Bo is not in yet; he stays among the seekers until Ann
    // confirms him.
    EXPECT_FALSE(ask(bo, "applyAddAlliance", {bo.getId(), swans}).applyaddalliance().has_allianceid());
    const auto seekers = ask(ann, "getAllianceRequestInfo", {ann.getId(), 2}).getalliancerequestinfo();
    ASSERT_EQ(seekers.alliancerequestinfo_size(), 1);
    EXPECT_EQ(seekers.alliancerequestinfo(0).requestername(), "Bo");
    ask(ann, "confirmAllianceRequest", {ann.getId(), bo.getId(), 0});
    EXPECT_EQ(bo.getRole().alliancename(), "Swans");
    // Calling back() on an empty list is undefined, so the test stops here if no message reached
    // Bo.
    ASSERT_FALSE(bo.missed.empty());
    EXPECT_EQ(bo.missed.back().confirmalliancerequest().allianceid(), swans);
    EXPECT_EQ(show(bo, swans).rolealliancegrade(), Office::Member);
    EXPECT_EQ(show(bo, swans).allianceleadername(), "Ann");

    // A leader cannot simply leave. Disbanding is the way out, and it clears the alliance of the
    // remaining members too.
    EXPECT_EQ(getStatus(ask(ann, "quitAlliance", {ann.getId()}).quitalliance()), kNotAllowed);
    EXPECT_EQ(getStatus(ask(ann, "disbandAlliance", {ann.getId(), 1}).disbandalliance()), kDone);
    EXPECT_EQ(bo.missed.back().disbandalliance().type(), 3);
    EXPECT_EQ(bo.getRole().allianceid(), 0);
    EXPECT_EQ(getStatus(ask(ann, "getAllianceInfo", {ann.getId(), swans}).getallianceinfo()), kNoAlliance);
}

TEST_F(WorldAllianceTest, EachOfficeMayDoWhatItsRightsSay) {
    Lord& maren = lord();
    Lord& edda = getLord(kEddaId);
    Lord& tilda = getLord(kTildaId);
    // With isLower at 1 the member goes down an office, with 0 up. Edda starts at the bottom, and
    // two promotions lead to office 3, the last one Maren may grant as vice leader.
    const auto regulate = [&](Lord& officer, int64_t member, int isLower) {
        return ask(officer, "regulateGrade", {officer.getId(), member, isLower}).regulategrade().operatestatus();
    };
    EXPECT_EQ(regulate(edda, kMarenId, 1), kNotAllowed);
    EXPECT_EQ(regulate(maren, kTildaId, 1), kNotAllowed) << "she is higher";
    EXPECT_EQ(regulate(maren, kEddaId, 1), kNotAllowed) << "there is nothing lower";
    EXPECT_EQ(regulate(maren, kEddaId, 0), kDone);
    EXPECT_EQ(regulate(maren, kEddaId, 0), kDone);
    EXPECT_EQ(regulate(maren, kEddaId, 0), kNotAllowed) << "nobody becomes as high as she";
    EXPECT_EQ(getOffice(kEddaId), 3);

    const auto expel = [&](Lord& officer, int64_t member) {
        return ask(officer, "expelAlliance", {officer.getId(), member}).expelalliance().operatestatus();
    };
    EXPECT_EQ(expel(edda, kMarenId), kNotAllowed);
    EXPECT_EQ(expel(maren, kTildaId), kNotAllowed);
    EXPECT_EQ(getStatus(ask("transferAlliance", {kMarenId, kEddaId}).transferalliance()), kNotAllowed);
    // Leadership passes only from the one who holds it: Maren's attempt failed, Tilda's works.
    // Tilda drops straight to Member, which does not make her vice leader in exchange.
    EXPECT_EQ(getStatus(ask(tilda, "transferAlliance", {kTildaId, kMarenId}).transferalliance()), kDone);
    EXPECT_EQ(getOffice(kMarenId), Office::Leader);
    EXPECT_EQ(getOffice(kTildaId), Office::Member);
    EXPECT_EQ(expel(maren, kEddaId), kDone);
    EXPECT_EQ(edda.getRole().allianceid(), 0);
    // Edda loses the level of this tech along with the membership.
    EXPECT_EQ(edda.getTechLevel(20'003), 0);
}

TEST_F(WorldAllianceTest, WhatItCostsLeavesThePurseThatPays) {
    struct Case {
        int coins;
        int diamonds;
        const char* message;
        Operands operands;
        int status;
        int coinsLeft;
        int diamondsLeft;
    };
    constexpr int kGoods = 15022;
    constexpr int kTech = 20001;
    const Operands shopByCoins{kMarenId, kGoods, 0, 1, 0};
    const Operands shopByDiamonds{kMarenId, kGoods, 0, 1, 1};
    const Operands tech{kMarenId, kTech};
    // The goods cost 12,000 coins or 3 diamonds, and the last operand fixes which is used, so
    // 11,999 coins fail even beside 9 diamonds. The tech costs 12,000 coins or 4 diamonds and
    // picks for itself: coins if they suffice, else diamonds. Thus 11,999 coins and 4 diamonds
    // leave 11,999 and 0.
    const Case cases[] = {{12'000, 9, "allianceMarketBuy", shopByCoins, kDone, 0, 9},
                          {11'999, 9, "allianceMarketBuy", shopByCoins, kTooPoor, 11'999, 9},
                          {11'999, 3, "allianceMarketBuy", shopByDiamonds, kDone, 11'999, 0},
                          {12'000, 4, "upgradeAllianceTech", tech, kDone, 0, 4},
                          {11'999, 4, "upgradeAllianceTech", tech, kDone, 11'999, 0},
                          {11'999, 3, "upgradeAllianceTech", tech, kTooPoor, 11'999, 3},
                          {17'000'000, 0, "upgradeAllianceTech", tech, kDone, 16'988'000, 0}};
    for (const Case& c : cases) {
        SCOPED_TRACE(std::string(c.message) + " with " + std::to_string(c.coins));
        // A reference into the league, so the checks after the request read the amounts it left
        // behind.
        League::Info& info = getLeague().getInfo();
        info.set_alliancecoin(c.coins);
        info.set_alliancemoney(c.diamonds);
        auto& techs = *getLeague().state.mutable_getalliancetechinfo()->mutable_alliancetechinfo();
        // Puts the level back for each row, so that an upgrade in one row does not carry over into
        // the next.
        techs[1].set_techlevel(1);
        const args reply = ask(c.message, c.operands);
        EXPECT_EQ(reply.has_alliancemarketbuy() ? reply.alliancemarketbuy().operatestatus()
                                                : reply.upgradealliancetech().operatestatus(),
                  c.status);
        EXPECT_EQ(info.alliancecoin(), c.coinsLeft);
        EXPECT_EQ(info.alliancemoney(), c.diamondsLeft);
    }
}

TEST_F(WorldAllianceTest, ALogIsToldToItsEnd) {
    // Entries already in the log would upset the exact page sizes below.
    getLeague().state.mutable_getallianceevent()->clear_allianceeventinfo();
    for (int i = 0; i < 65; ++i) note(m_oWorld, getLeague(), League::Deed::Left, {"Lord " + std::to_string(i)});
    m_oRobot.wait(1);
    // Pages hold entries older than the cursor, so it starts ahead of the present to include the
    // newest.
    int64_t cursor = m_oRobot.getMillis() + 1000;
    std::vector<int> pages;
    std::set<std::string> told;
    do {
        const auto page = ask("getAllianceEvent", {kMarenId, cursor, 0}).getallianceevent();
        pages.push_back(page.allianceeventinfo_size());
        for (const auto& entry : page.allianceeventinfo()) {
            EXPECT_LT(entry.eventtime(), cursor);
            // Ends as the time of the last entry on the page, where the next page goes on. This
            // needs a different time for every entry: two sharing one across a page break would
            // lose the second.
            cursor = entry.eventtime();
            // Equal texts collapse in the set, so a size of 65 shows that nothing was skipped or
            // told twice.
            told.insert(entry.eventcontent());
        }
    } while (pages.back() == 20);
    EXPECT_EQ(pages, (std::vector<int>{20, 20, 20, 5}));
    EXPECT_EQ(told.size(), 65);
}

TEST_F(WorldAllianceTest, LordsWhomNobodyPlaysDecideByThemselves) {
    // Somebody wants to join, and somebody else is wanted.
    say("apply");
    EXPECT_EQ(WaitingRequests::sharedInstance()->getAllianceRequestCount(), 1);
    const auto lords = ask("systemCommendRole", {kMarenId, 1}).systemcommendrole().commendroleinfo();
    ASSERT_FALSE(lords.empty());
    Lord& wanted = getLord(lords[0].roleid());
    ask("inviteRoleInAlliance", {kMarenId, wanted.getId()});
    m_oRobot.wait(25);
    EXPECT_TRUE(wanted.state.getalliancerequestinfo().alliancerequestinfo().empty());
    // The lord's id decides: one divisible by 4 declines, so 1008 would refuse and 1009 would
    // join.
    EXPECT_EQ(wanted.getRole().allianceid() == kDawnWatch, wanted.getId() % 4 != 0);

    ask("quitAlliance", {kMarenId});
    EXPECT_EQ(show(lord(), kDawnWatch).rolealliancegrade(), 0);
    ask("applyAddAlliance", {kMarenId, kDawnWatch});
    // Applying alone does not admit; the league's own lords answer during the wait that follows.
    EXPECT_EQ(lord().getRole().allianceid(), 0);
    m_oRobot.wait(25);
    EXPECT_EQ(lord().getRole().allianceid(), kDawnWatch);
    // The player's own role object has to agree with the world's record.
    EXPECT_EQ(getMyRole()->getAllianceId(), kDawnWatch);

    say("expel");
    EXPECT_EQ(getMyRole()->getAllianceId(), 0);
    say("invite");
    // Type 1 lists invitations to the lord, where type 2 above listed those seeking to join.
    EXPECT_EQ(ask("getAllianceRequestInfo", {kMarenId, 1}).getalliancerequestinfo().alliancerequestinfo_size(), 1);
}

TEST_F(WorldAllianceTest, TheLordsOfALandHarvestMore) {
    ask("quitAlliance", {kMarenId});
    ask("applyAddAlliance", {kMarenId, kIronOath});
    EXPECT_EQ(show(lord(), kIronOath).zhuhoutype(), 1);
    EXPECT_GT(show(lord(), kIronOath).alliancemiracletotal(), 0);
    EXPECT_NE(lord().findRuledLand(kIronOath), 0);
    // An alliance id of 0 means no league, and that must not match any land.
    EXPECT_EQ(lord().findRuledLand(0), 0);
}

TEST_F(PackageTest, AlliancesAreThereTomorrow) {
    const TestFolder home;
    const World::Options options{.beginning = sourceFile("sandbox/world"), .home = home / "lords", .clock = [this] {
                                     return m_oRobot.getMillis();
                                 }};
    constexpr int64_t kOwls = 9500;
    {
        // The inner scope destroys this world before the next one loads, so whatever is found
        // there came from the saved folder.
        World today(options);
        League& owls = today.addLeague("Owls", kOwls);
        Lord& edda = *today.findLord(kEddaId);
        // Edda has to leave the old league before leading the new one.
        dismiss(today, *findLeague(today, edda), edda);
        admit(today, owls, edda, Office::Leader);
        dissolve(today, *today.findLeague(kIronOath));
        today.save();
    }
    World tomorrow(options);
    EXPECT_EQ(findLeague(tomorrow, *tomorrow.findLord(kEddaId))->getName(), "Owls");
    // A dissolved league is still found after loading, marked as dissolved.
    EXPECT_TRUE(tomorrow.findLeague(kIronOath)->isDissolved());
    // New ids must lie above 9500, although that id was given by hand, or a later league could
    // collide with it.
    EXPECT_GT(tomorrow.makeId(), kOwls);

    // A world that was kept before there were records of alliances.
    std::filesystem::remove_all(home / "lords/alliances");
    World older(options);
    // With the alliance records gone, membership still has to come out of what else was kept. Only
    // the id is compared here, not the name.
    EXPECT_EQ(findLeague(older, *older.findLord(kEddaId))->getId(), kOwls);
    EXPECT_EQ(findLeague(older, *older.findLord(kMarenId))->getId(), kDawnWatch);
    EXPECT_FALSE(older.findLeague(kDawnWatch)->isDissolved());

    // One from when the neighbours had no heroes, small lords no infirmary, and those who settled by themselves no
    // guards.
    const auto isSettler = [](const Lord& lord) { return lord.getRole().name() == "Aldous"; };
    // Comes before the search for the settler, whose result is dereferenced unchecked.
    populate(older);
    older.findLord(kEddaId)->state.mutable_getheroesinfo()->clear_heroinfo();
    older.findLord(isSettler)->getGarrison().clear_teaminfo();
    eraseFrom(older.findLord(kEddaId)->getLogin().mutable_buildinginfo(),
              [](const auto& building) { return building.type() == iTYPE_TOWN_INFIRMARIES; });
    // The stripped lords go to disk, and loading them again must supply heroes, guards and a level
    // 1 infirmary.
    older.save();
    World oldest(options);
    EXPECT_FALSE(oldest.findLord(kEddaId)->state.getheroesinfo().heroinfo().empty());
    EXPECT_FALSE(oldest.findLord(isSettler)->getGarrison().teaminfo().empty());
    EXPECT_EQ(oldest.findLord(kEddaId)->getLevel(iTYPE_TOWN_INFIRMARIES), 1);
}
