/*
 * Turns a row of a ranking into the entries of its menu, chosen by what is ranked: a lord, an
 * alliance or a hero. Building the entries asks nothing of the server; each holds a function that
 * runs when it is chosen and then opens a screen or sends a request. Those functions outlive the
 * row they were made from, so they capture copies of its id and name, or an object filled from it.
 * The replies handled here show an alert for any status but iSUCCESS.
 */
#include "social/RankActions.h"

#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/alliance/AllianceOrders.h"
#include "model/heroes/DressedHero.h"
#include "model/role/Role.h"
#include "net/Request.h"
#include "session/Responser.h"
#include "uikit/Addressee.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"

namespace {

using RankedRow = getRankInfo::UserRankList;
using Actions = std::vector<RowMenuOptions::Action>;

// The player's own row gives no entries, and RankScrollLayer opens no menu for an empty list.
Actions getLordActions(Node* screen, const RankedRow& row) {
    const int64_t id = row.id();
    if (id == getMyRoleId()) return {};
    const auto befriend = [id] { Responser::createInstance()->reqApplyFriend(id); };
    const auto showCard = [screen, id] { Responser::reqGetRoleInfo(screen, id); };
    // The name is copied into the function, since the caller's row is gone by the time a letter is
    // written.
    const auto write = [screen, name = row.rolename()] {
        openScreen("EmailSendlayer", Addressee{name}, {.in = screen, .covers = true});
    };
    return {{.caption = TranslateUI(Text::AddFriend), .act = {screen, befriend}, .emblem = "emblem/people.png"},
            {.caption = TranslateUI(Text::Profile), .act = {screen, showCard}, .emblem = "emblem/search.png"},
            {.caption = TranslateUI(Text::Mail), .act = {screen, write}, .emblem = "emblem/letter.png"}};
}

// Alliances.

void respApplyAddAlliance(int status, bool isMember) {
    // On success isMember tells the two outcomes apart: he is in at once, or the application still
    // waits for an answer.
    if (status != iSUCCESS) return alertRespInfo(status);
    showToast(TranslateUI(isMember ? Text::JoinedAlliance : Text::ApplicationSent));
}

void reqApplyAddAlliance(Node* screen, int64_t allianceId) {
    applyToAlliance(allianceId, {screen, respApplyAddAlliance});
}

Actions getAllianceActions(Node* screen, const RankedRow& row) {
    // Filled with just what the row tells, id and name. Visiting and writing both hand this object
    // to the screen they open.
    const auto alliance = Alliance::create();
    alliance->setId(row.id());
    alliance->setName(row.alliancename());
    const auto visit = [screen, alliance] {
        openScreen("AllianceMainLayer", alliance, {.in = screen, .covers = true});
    };
    const auto apply = [screen, id = row.id()] { reqApplyAddAlliance(screen, id); };
    const auto write = [screen, alliance] { openScreen("MessageEditLayer", alliance, {.in = screen}); };
    Actions actions{
        {.caption = TranslateUI(Text::ViewAlliance), .act = {screen, visit}, .emblem = "emblem/search.png"}};
    // An alliance id of 0 means that the player has none.
    const bool isMember = getMyRole()->getAllianceId() != 0;
    // Three cases: his own alliance gets no entry to apply; another one, while he is a member
    // somewhere, gets it with the reason why he can't; without an alliance the reason is empty. It
    // is pushed here to stand between viewing and messages.
    if (row.id() != getMyRole()->getAllianceId())
        actions.push_back({.caption = TranslateUI(Text::Apply),
                           .act = {screen, apply},
                           .missing = {.what = isMember ? TranslateUI(Text::InAllianceAlready) : ""},
                           .emblem = "emblem/handshake.png"});
    actions.push_back(
        {.caption = TranslateUI(Text::AllianceMessages), .act = {screen, write}, .emblem = "emblem/speech.png"});
    return actions;
}

// Heroes.

/// The server tells a skill and its level in one number.
constexpr int kSkillLevels = 100;

DressedHero readHero(const getHeroInfo& info) {
    DressedHero subject{Hero::create(), {}};
    Hero& hero = *subject.hero;
    hero.setNewId(info.baseheroid());
    hero.setLevel(info.herolevel());
    hero.setExperience(info.heroexperience());
    hero.setInitialGrowth(info.initgrowth());
    // The level is the last two digits: 1205 is skill 12 at level 5. A level of 100 or more would
    // spill into the skill's id, and 0 gives skill 0 at level 0.
    hero.setSkillId1(info.heroskillid1() / kSkillLevels);
    hero.setSkillLv1(info.heroskillid1() % kSkillLevels);
    hero.setSkillId2(info.heroskillid2() / kSkillLevels);
    hero.setSkillLv2(info.heroskillid2() % kSkillLevels);
    hero.setSkillId3(info.heroskillid3() / kSkillLevels);
    hero.setSkillLv3(info.heroskillid3() % kSkillLevels);
    for (const auto& worn : info.equipments()) {
        const auto piece = Weapon::create();
        piece->setId(worn.equipmentid());
        piece->setBaseId(worn.baseequipmentid());
        piece->setLevel(worn.reinforcelevel());
        subject.worn.push_back(piece);
    }
    return subject;
}

// The hero's screen opens only once the reply is there, as it is built from the reply alone.
void reqGetHeroInfo(Node* screen, int64_t heroId) {
    request(screen, "getHeroInfo", {getMyRoleId(), heroId}, [screen](const getHeroInfo& info) {
        if (info.operatestatus() != iSUCCESS) return alertRespInfo(info.operatestatus());
        openScreen("ShowHeroInfoLayer", readHero(info), {.in = screen, .covers = true});
    });
}

Actions getHeroActions(Node* screen, const RankedRow& row) {
    const auto look = [screen, id = row.id()] { reqGetHeroInfo(screen, id); };
    return {{.caption = TranslateUI(Text::ViewHero), .act = {screen, look}, .emblem = "emblem/helmet.png"}};
}

}  // namespace

// Whatever is neither a hero nor an alliance is treated as a lord, so a new kind of ranking needs
// its own case here. The row has to last only for this call.
Actions getRankActions(Node* screen, Ranked ranked, const RankedRow& row) {
    switch (ranked) {
        case Ranked::Hero:
            return getHeroActions(screen, row);
        case Ranked::Alliance:
            return getAllianceActions(screen, row);
        default:
            return getLordActions(screen, row);
    }
}
