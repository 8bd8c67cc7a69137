#include <fmt/format.h>

#include "base/NumberText.h"
#include "base/TimeText.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseRegress.h"
#include "model/role/LordName.h"
#include "sandbox/world/Marches.h"
#include "sandbox/world/Missions.h"
#include "sandbox/world/Revenge.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

constexpr int kNoLordYet = 10007;
constexpr int kNameTaken = 11009;
constexpr int kLoginExpired = 27000;
constexpr int kSessionGoesOn = 27100;
constexpr int kRenamePrice = 500;

std::string makeGuid(World& world) {
    return fmt::format("{:08x}{:08x}", world.random(0x7fffffff), world.random(0x7fffffff));
}

const Lord* findByName(World& world, const std::string& name) {
    return world.findLord([&name](const Lord& lord) { return lord.getRole().name() == name; });
}

/// Not after its lord, who may still choose another name.
std::string nameTown(const Lord& lord) {
    constexpr const char* kTowns[] = {"Oakhold", "Ravenford", "Millhaven", "Ashbury", "Larkfield", "Stonebridge"};
    return kTowns[static_cast<size_t>(lord.getId()) % std::size(kTowns)];
}

/// A woman or a man, with a name that fits.
void become(World& world, Lord& lord, SexType sex) {
    std::string name;
    do {
        name = drawLordName(sex, static_cast<unsigned>(world.random(0x7fffffff)));
    } while (findByName(world, name) != nullptr);
    lord.getRole().set_name(name);
    lord.getRole().set_sextype(static_cast<int>(sex));
}

// How far the prologue has come.
constexpr int kStoryBegins = 1;
constexpr int kHasNamedHimself = 3;

/// Whoever is new finds a lord of his own, at the beginning of the story.
Lord& welcome(World& world, const std::string& token) {
    Lord& lord = world.addLord();
    become(world, lord, SexType::Male);
    lord.getLogin().add_inputmeta(token);
    lord.getRole().set_guidestep(kStoryBegins);
    lord.getRole().set_createroletime(world.now());
    lord.getCity().set_name(nameTown(lord));
    return lord;
}

/// Whoever comes back after days of absence finds what his people have kept for him, as the client tells him.
void welcomeBack(const World& world, Lord& lord) {
    const int64_t left = lord.state.backgame().currenttime();
    const auto& kept = rowsOf<BaseRegress>().getRows();
    const int64_t away = left > 0 ? getGameDay(world.now()) - getGameDay(left) - 1 : 0;
    const auto days = std::clamp<int64_t>(away, 0, static_cast<int64_t>(kept.size()));
    lord.getLogin().set_backgamedays(static_cast<int>(days));
    if (days == 0) return;
    const BaseRegress& row = *kept[static_cast<size_t>(days) - 1];
    const int64_t level = lord.getRole().level();
    const int64_t square = level * level;
    lord.earn({.grain = row.getGrain() * square,
               .iron = row.getIron() * square,
               .coin = row.getCoin() * square,
               .diamonds = string2int(row.getMoney()),
               .exploit = row.getExploit() * level,
               .soul = row.getSoul() * level,
               .experience = row.getExperience() * square});
    lord.addProps(row.getPropsId(), string2int(row.getPropsCount()));
}

/// The operands: the account's token, 1 for a first login and 2 for all others, the device, the platform, the device
/// again, and the guid of the session that goes on.
int logIn(const Ask& ask, loginToCp& reply) {
    World& world = ask.world;
    const std::string token = ask.text(0);
    const std::string guid = ask.text(5);
    reply.set_currenttime(world.now());
    reply.set_logincountperdevice(1);
    Lord* lord = token.empty() ? nullptr : world.findLord([&](const Lord& one) { return one.getAccount() == token; });
    if (lord == nullptr && !token.empty() && world.givesLords()) lord = &welcome(world, token);
    if (lord == nullptr) {
        reply.set_guid(makeGuid(world));
        return kNoLordYet;
    }
    loginToCp& login = lord->getLogin();
    if (lord->getRole().inviteno().empty()) lord->getRole().set_inviteno(fmt::format("K{:X}", lord->getId()));
    if (guid.empty()) {
        login.set_guid(makeGuid(world));
    } else if (login.has_guid() && guid != login.guid()) {
        return kLoginExpired;
    }
    // Whatever ended while nobody asked is settled before he sees it, also when his old connection seems to stand.
    world.leave();
    settleMarches(world);
    findWild(world, *lord);
    prepareMission(world, *lord);
    world.enter(*lord);
    // The realm is as old to each lord as he is, for what its days bring grows with its age.
    login.set_openservertime(lord->getRole().createroletime());
    // The client begins with whole sacks and bars.
    grow(*lord, world.now());
    lord->grainToCome = lord->ironToCome = 0;
    if (guid.empty()) welcomeBack(world, *lord);
    lord->state.mutable_backgame()->set_currenttime(world.now());
    reply = login;
    tickOff(*lord, reply);
    reply.mutable_roleinfo(0)->set_clearqueuerequestcount(countQueuesToHelp(world, *lord));
    addForeignActions(world, *lord, reply);
    tellOfRevenge(world, *lord, reply);
    reply.set_currenttime(world.now());
    reply.clear_inputmeta();
    return guid.empty() ? kDone : kSessionGoesOn;
}

/// Until he has a house.
bool isInStory(const Lord& lord) {
    constexpr int kStoryEnds = 14;
    const int step = lord.getRole().guidestep();
    return step >= kStoryBegins && step < kStoryEnds;
}

/// The operands: 1 for a man and 2 for a woman, the name, the code of who invited the lord, and the account's token.
/// Whoever has found a lord of his own says at the end of the story who he is.
int createLord(const Ask& ask, createRole& reply) {
    const std::string name = ask.text(1);
    const std::string token = ask.text(3);
    const auto isHis = [&token](const Lord& lord) { return lord.getAccount() == token; };
    Lord* found = ask.world.findLord(isHis);
    if (token.empty() || name.empty() || (found != nullptr && !isInStory(*found))) return kRefused;
    const Lord* other = findByName(ask.world, name);
    if (other != nullptr && other != found) return kNameTaken;
    if (found != nullptr) {
        found->getRole().set_name(name);
        found->getRole().set_sextype(static_cast<int>(ask.number(0)));
        found->getRole().set_guidestep(kHasNamedHimself);
        // Nobody asks him later whether he likes his name.
        noteDeed(ask.world, *found, "changeRoleName");
        reply.set_roleid(found->getId());
        return kDone;
    }
    Lord& lord = ask.world.addLord();
    lord.getLogin().add_inputmeta(token);
    lord.getLogin().set_guid(ask.text(4));
    lord.getRole().set_name(name);
    lord.getRole().set_sextype(static_cast<int>(ask.number(0)));
    lord.getCity().set_name(nameTown(lord));
    thankForInvitation(ask.world, ask.text(2));
    ask.world.enter(lord);
    reply.set_roleid(lord.getId());
    reply.set_createroletime(ask.world.now());
    return kDone;
}

/// The operands: the lord, and the name. It is free for whoever is asked to choose one.
int rename(const Ask& ask, changeRoleName&) {
    const std::string name = ask.text(1);
    if (name.empty()) return kRefused;
    Lord& lord = ask.lord();
    const Lord* other = findByName(ask.world, name);
    if (other != nullptr && other != &lord) return kNameTaken;
    if (!isAskedFor(lord, "changeRoleName") && !lord.pay({.diamonds = kRenamePrice})) return kTooPoor;
    lord.getRole().set_name(name);
    return kDone;
}

/// Newcomers of all houses begin in the mildest land, where an old guard has waited for its lord.
int joinHouse(const Ask& ask, chooseRace&) {
    constexpr int kOldGuard = 30;
    const auto house = static_cast<int>(ask.number(1));
    if (house < 0 || house > 2) return kRefused;
    Lord& lord = ask.lord();
    lord.getRole().set_racetype(house);
    // He is who has held up its banner before him.
    const SexType sex = house == static_cast<int>(RaceType::Corvane) ? SexType::Female : SexType::Male;
    const int step = lord.getRole().guidestep();
    if (step != 0 && step != kHasNamedHimself && lord.getRole().sextype() != static_cast<int>(sex))
        become(ask.world, lord, sex);
    const int node = findHomeForNewcomer(ask.world);
    lord.getCity().set_nodeid(node);
    for (auto& troop : *lord.getLogin().mutable_troopinfo()) {
        troop.set_nodeid(node);
        troop.set_nodename(lord.getCity().name());
    }
    if (lord.getGarrison().teaminfo().empty())
        addSoldiers(lord.getGarrison(), getSpearmen(house), kOldGuard, ask.world.makeId());
    armSettlers(ask.world);
    return kDone;
}

/// The operands: the lord, 1 for his VIP mark in the chat and 2 for the news that he has come, and what it is so far.
int changeWhatOthersSee(const Ask& ask, changeVipStatus& reply) {
    auto& settings = *ask.lord().state.mutable_getsettinginfo();
    const int bit = ask.number(1) == 1 ? 2 : 1;
    settings.set_vipstatus(ask.flag(2) ? settings.vipstatus() & ~bit : settings.vipstatus() | bit);
    reply.set_vipstatus(settings.vipstatus());
    return kDone;
}

/// What was promised for the advice that is due, once. The operands: the lord, and which advice.
int rewardForAdvice(const Ask& ask, getBindAccountAward& reply) {
    loginToCp& login = ask.lord().getLogin();
    if (ask.number(1) != login.sysactstatus()) return kRefused;
    for (const auto& promised : ask.lord().state.getsystemawardinfo().awardprop()) {
        auto& prop = *reply.add_awardprop();
        prop.set_propid(promised.propid());
        prop.set_count(promised.count());
        ask.lord().addProps(promised.propid(), promised.count());
    }
    login.set_sysactstatus(login.sysactstatus() + 1);
    return kDone;
}

int noteGuideStep(const Ask& ask, informUserGuideStep&) {
    ask.lord().getRole().set_guidestep(static_cast<int>(ask.number(1)));
    return kDone;
}

int tellTime(const Ask& ask, backGame& reply) {
    ask.lord().state.mutable_backgame()->set_currenttime(ask.world.now());
    reply.set_currenttime(ask.world.now());
    return kDone;
}

int tellResources(const Ask& ask, microSync& reply) {
    const Lord& lord = ask.lord();
    reply.set_grain(lord.getCity().totalgrain());
    reply.set_iron(lord.getCity().totaliron());
    reply.set_coin(lord.getRole().coin());
    reply.set_money(lord.getRole().money());
    reply.set_calculatetime(ask.world.now());
    return kDone;
}

int tellMissed(const Ask& ask, getOfflineMsg&) {
    ask.world.tellMissed(ask.lord());
    tellOfTruces(ask.world, ask.lord());
    tellOfOffer(ask.world, ask.lord());
    return kDone;
}

int noteStatus(const Ask&, gameStatus&) {
    return kDone;
}

}  // namespace

void addLogin(World& world) {
    world.on(logIn, World::Who::Anyone);
    world.on(createLord, World::Who::Anyone);
    world.on(rename);
    world.on(joinHouse);
    world.on(changeWhatOthersSee);
    world.on(rewardForAdvice);
    world.on(noteGuideStep);
    world.on(tellTime);
    world.on(tellResources);
    world.on(tellMissed);
    world.on(noteStatus);
}
