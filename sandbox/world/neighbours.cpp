#include "base/NodeId.h"
#include "model/ModelTypes.h"
#include "sandbox/world/Marches.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

constexpr int64_t kMinute = 60'000;
constexpr int kLeastMinutes = 40;
constexpr int kWorldChannel = 4;

struct Letter {
    const char* from;
    const char* title;
    const char* text;
};
constexpr Letter kLetters[] = {
    {"Tilda", "Apples", "The orchard is full again. Come by before Osric does."},
    {"Bertram", "An offer", "The Iron Oath has a chair for you, and a wall behind it."},
    {"Osric", "Your wall", "Nice wall. I counted its stones last night."},
};
constexpr const char* kSayings[] = {"Who sells iron? I pay well.", "The tomb near my city is open again!",
                                    "Good morning, realm."};

void write(World& world, Lord& player) {
    const Letter& letter = kLetters[world.random(std::size(kLetters))];
    sendEmail mail;
    auto& info = *mail.add_emailinfo();
    info.set_sendrolename(letter.from);
    info.set_title(letter.title);
    info.set_content(letter.text);
    info.set_sendtime(world.now());
    info.set_emailtype(0);
    info.set_emailid(static_cast<int>(world.makeId()));
    world.tell(player, mail);
}

void speak(World& world, Lord& player) {
    systemMessage saying;
    const Lord& speaker = *world.findLord([](const Lord& lord) { return lord.getAccount().empty(); });
    saying.set_msgtype(kWorldChannel);
    saying.set_roleid(speaker.getId());
    saying.set_rolename(speaker.getRole().name());
    saying.set_content(kSayings[world.random(std::size(kSayings))]);
    saying.set_sendtime(world.now());
    world.tell(player, saying);
}

/// Those who fell are replaced until the next visit.
void recruit(World& world, Lord& lord) {
    for (const TroopInfo& troop : lord.getLogin().troopinfo()) {
        if (troop.type() == 1) return;
    }
    TroopInfo& troop = *lord.getLogin().add_troopinfo();
    troop.set_id(world.makeId());
    troop.set_cityid(lord.getCity().id());
    troop.set_name("Black Company");
    troop.set_type(1);
    troop.set_nodeid(lord.getCity().nodeid());
    troop.set_nodename(lord.getCity().name());
    const int house = 120'000 + 1000 * lord.getRole().racetype();
    addSoldiers(troop, house + 50, 100 + world.random(100), world.makeId());
    addSoldiers(troop, house + 30, 50 + world.random(50), world.makeId());
}

/// Somebody who has a troop at home goes to see what the player has.
void attack(World& world, Lord& player) {
    if (isProtected(player, world.now())) return;
    for (const auto& lord : world.getLords()) {
        if (!lord->getAccount().empty() || lord->getRole().allianceid() == player.getRole().allianceid()) continue;
        recruit(world, *lord);
        for (TroopInfo& troop : *lord->getLogin().mutable_troopinfo()) {
            if (troop.type() != 1 || troop.status() > 1) continue;
            const bool isSpy = SoldierKind{troop.teaminfo(0).soldiertype()}.isSpy();
            sendTroop(world, *lord, troop, findGoal(world, player, player.getCity().nodeid()),
                      isSpy ? Order::Scout : Order::Rob);
            return;
        }
    }
}

/// Another alliance meets before the castle of one of the player's allies, and fights for it.
void besiege(World& world, Lord& player) {
    const int64_t alliance = player.getRole().allianceid();
    const Lord* ally = world.findLord([alliance](const Lord& lord) {
        return lord.getAccount().empty() && alliance != 0 && lord.getRole().allianceid() == alliance;
    });
    if (ally == nullptr) return;
    const Goal castle = findGoal(world, player, ally->getCity().nodeid());
    std::vector<ActionInfo*> marches;
    for (const auto& lord : world.getLords()) {
        const int64_t theirs = lord->getRole().allianceid();
        if (!lord->getAccount().empty() || theirs == 0 || theirs == alliance) continue;
        recruit(world, *lord);
        for (TroopInfo& troop : *lord->getLogin().mutable_troopinfo()) {
            const bool isFree = troop.type() == 1 && troop.status() <= 1 && !troop.teaminfo().empty();
            if (!isFree || resolve(troop.nodeid()).land != resolve(castle.nodeId).land) continue;
            if (!SoldierKind{troop.teaminfo(0).soldiertype()}.isSpy())
                marches.push_back(&sendTroop(world, *lord, troop, castle, Order::Attack));
        }
    }
    // They arrive together.
    int longest = 0;
    for (const ActionInfo* march : marches) longest = std::max(longest, march->needtime());
    for (ActionInfo* march : marches) march->set_needtime(longest);
}

/// Somebody who isn't the player's friend wants to be.
void befriend(World& world, Lord& player) {
    auto* requests = player.state.mutable_getfriendrequestinfo()->mutable_requestinfo();
    const auto& friends = player.state.getsidekicklist().friendinfo();
    for (const auto& lord : world.getLords()) {
        const auto isHim = [id = lord->getId()](const auto& one) { return one.roleid() == id; };
        const bool isKnown = findIn(requests, isHim) != nullptr || std::any_of(friends.begin(), friends.end(), isHim);
        if (!lord->getAccount().empty() || isKnown) continue;
        auto& entry = *requests->Add();
        entry.set_roleid(lord->getId());
        entry.set_rolename(lord->getRole().name());
        applyAddFriend request;
        request.set_requesterid(lord->getId());
        request.set_requestername(lord->getRole().name());
        return world.tell(player, request);
    }
}

/// What neighbours do by themselves now and then, and the words at which they do it at once.
struct Visit {
    const char* word;
    void (*pay)(World& world, Lord& player);
};
constexpr Visit kVisits[] = {{"mail", write},  {"talk", speak},   {"raid", attack},  {"friend", befriend},
                             {"war", quarrel}, {"fire", setFire}, {"siege", besiege}};

}  // namespace

Lord* findStranger(const World& world, const Lord& player) {
    for (const auto& lord : world.getLords()) {
        const bool isAlly = lord->getRole().allianceid() == player.getRole().allianceid();
        if (lord->getAccount().empty() && !isAlly) return lord.get();
    }
    return nullptr;
}

void callNeighbour(World& world, Lord& player, const std::string& word) {
    for (const Visit& visit : kVisits) {
        if (visit.word == word) visit.pay(world, player);
    }
}

void addNeighbours(World& world) {
    // Nobody comes in the first minutes.
    world.often([next = int64_t{0}](World& world, Lord& player) mutable {
        const bool isTime = next != 0 && world.now() >= next;
        if (next == 0 || isTime) next = world.now() + (kLeastMinutes + world.random(kLeastMinutes)) * kMinute;
        if (!isTime) return;
        kVisits[world.random(std::size(kVisits))].pay(world, player);
    });
}
