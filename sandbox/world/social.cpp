#include "sandbox/world/Neighbours.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

constexpr int kFriendsAlready = 14003;
/// No such lord, or no such request.
constexpr int kNobody = 14004;

/// The operands: the lord, and the one whom he wants to know.
int describeLord(const Ask& ask, getRoleInfo& reply) {
    Lord* lord = ask.world.findLord(ask.number(1));
    if (lord == nullptr) return kNobody;
    const loginToCp::RoleInfo& role = lord->getRole();
    const Holdings holdings = findHoldings(ask.world, *lord);
    auto& info = *reply.add_roleinfo();
    info.set_name(role.name());
    info.set_sex(role.sextype());
    info.set_level(role.level());
    info.set_viplevel(role.viplevel());
    info.set_racetype(role.racetype());
    info.set_alliancename(role.alliancename());
    info.set_citycount(role.citycount());
    info.set_herocount(lord->state.getheroesinfo().heroinfo_size());
    info.set_powertotal(role.currstrength());
    info.set_exploittotal(role.totalexploit());
    info.set_rank(getPlace(ask.world, *lord));
    info.set_occupycitycount(static_cast<int>(holdings.places.size()));
    info.set_occupydiamondcount(static_cast<int>(holdings.ores.size()));
    return kDone;
}

enum SidekickKind { kFriendsOfLord = 1, kEnemiesOfLord = 2 };

/// As he is today.
void describeSidekick(const World& world, const Lord& lord, getSidekickList::FriendInfo& info) {
    info.set_roleid(lord.getId());
    info.set_rolename(lord.getRole().name());
    info.set_rolelevel(lord.getRole().level());
    info.set_alliancename(lord.getRole().alliancename());
    info.set_nodeid(lord.getCity().nodeid());
    // Those whom nobody plays never leave.
    info.set_online(lord.getAccount().empty() || world.isPlayed(lord));
}

void addFriend(const World& world, Lord& lord, const Lord& other) {
    if (!isFriend(lord, other)) describeSidekick(world, other, *lord.state.mutable_getsidekicklist()->add_friendinfo());
}

void dropFriend(Lord& lord, int64_t id) {
    eraseFrom(lord.state.mutable_getsidekicklist()->mutable_friendinfo(),
              [id](const auto& one) { return one.roleid() == id; });
}

/// The operands: the lord, and which of his lists. The world keeps the ids of his enemies with his declarations of war.
int listSidekicks(const Ask& ask, getSidekickList& reply) {
    std::vector<int64_t> ids;
    if (ask.number(1) == kEnemiesOfLord) {
        for (const std::string& id : ask.lord().state.declarewar().inputmeta()) ids.push_back(std::stoll(id));
    } else {
        for (const auto& one : ask.lord().state.getsidekicklist().friendinfo()) ids.push_back(one.roleid());
    }
    for (const int64_t id : ids) {
        if (const Lord* lord = ask.world.findLord(id)) describeSidekick(ask.world, *lord, *reply.add_friendinfo());
    }
    return kDone;
}

/// The operands: the lord, and whom he wants as a friend. Those whom nobody plays like to be asked; others are.
int applyForFriendship(const Ask& ask, applyAddFriend&) {
    Lord* other = ask.world.findLord(ask.number(1));
    if (other == nullptr || other == &ask.lord()) return kRefused;
    if (isFriend(ask.lord(), *other)) return kFriendsAlready;
    if (!other->getAccount().empty()) return askForFriendship(ask.world, *other, ask.lord()) ? kDone : kNobody;
    addFriend(ask.world, ask.lord(), *other);
    confirmAddFriend answer;
    answer.set_responserid(other->getId());
    answer.set_responsername(other->getRole().name());
    answer.set_responsertype(0);
    ask.world.tell(ask.lord(), answer);
    return kDone;
}

/// The operands: the lord, who has asked him, and 1 when he refuses.
int answerRequest(const Ask& ask, confirmAddFriend&) {
    Lord* other = ask.world.findLord(ask.number(1));
    if (other == nullptr || !hasAskedForFriendship(*other, ask.lord())) return kNobody;
    eraseFrom(ask.lord().state.mutable_getfriendrequestinfo()->mutable_requestinfo(),
              [id = ask.number(1)](const auto& request) { return request.roleid() == id; });
    if (!ask.flag(2)) {
        addFriend(ask.world, ask.lord(), *other);
        addFriend(ask.world, *other, ask.lord());
    }
    if (other->getAccount().empty()) return kDone;
    confirmAddFriend answer;
    answer.set_responserid(ask.lord().getId());
    answer.set_responsername(ask.lord().getRole().name());
    answer.set_responsertype(ask.flag(2));
    ask.world.tell(*other, answer);
    return kDone;
}

/// The operands: the lord, and who is no longer his friend.
int endFriendship(const Ask& ask, deleteSidekick&) {
    Lord* other = ask.world.findLord(ask.number(1));
    if (other == nullptr || !isFriend(ask.lord(), *other)) return kNobody;
    dropFriend(ask.lord(), other->getId());
    dropFriend(*other, ask.lord().getId());
    return kDone;
}

/// The operands: the lord, and who leaves his list. A war goes on.
int forgetEnemy(const Ask& ask, deleteEnemy&) {
    auto* ids = ask.lord().state.mutable_declarewar()->mutable_inputmeta();
    const auto isHis = [&ask](const std::string& id) { return id == ask.text(1); };
    if (findIn(ids, isHis) == nullptr) return kNobody;
    eraseFrom(ids, isHis);
    return kDone;
}

/// The operands: the lord, the channel, and what he says. All who are there hear it, and he too.
int say(const Ask& ask, sendMessage&) {
    const loginToCp::RoleInfo& role = ask.lord().getRole();
    systemMessage saying;
    saying.set_msgtype(static_cast<int>(ask.number(1)));
    saying.set_roleid(role.id());
    saying.set_rolename(role.name());
    // Whoever has no such level wears no badge.
    if (role.viplevel() > 0) saying.set_viplevel(role.viplevel());
    saying.set_content(ask.text(2));
    saying.set_sendtime(ask.world.now());
    for (const auto& lord : ask.world.getLords()) {
        const bool isMeant = saying.msgtype() != kAllianceChannel || lord->getRole().allianceid() == role.allianceid();
        if (isMeant && ask.world.isPlayed(*lord)) ask.world.tell(*lord, saying);
    }
    callNeighbour(ask.world, ask.lord(), ask.text(2));
    callAlly(ask.world, ask.lord(), ask.text(2));
    if (ask.world.isPlayed(ask.lord())) hearPlayer(ask.world, ask.lord(), saying.msgtype(), ask.text(2));
    return kDone;
}

/// The operands: the lord, the name of who gets it, the title, the text, and 2 when all members of his alliance do.
int post(const Ask& ask, sendEmail&) {
    constexpr int kToAllMembers = 2;
    const loginToCp::RoleInfo& sender = ask.lord().getRole();
    const bool isToAll = ask.number(4) == kToAllMembers && sender.allianceid() != 0;
    sendEmail mail;
    auto& info = *mail.add_emailinfo();
    info.set_sendrolename(sender.name());
    info.set_title(ask.text(2));
    info.set_content(ask.text(3));
    info.set_sendtime(ask.world.now());
    info.set_emailtype(0);
    info.set_emailid(static_cast<int>(ask.world.makeId()));
    bool isKnown = false;
    for (const auto& lord : ask.world.getLords()) {
        const loginToCp::RoleInfo& role = lord->getRole();
        if (isToAll ? role.allianceid() != sender.allianceid() : role.name() != ask.text(1)) continue;
        isKnown = true;
        if (!lord->getAccount().empty()) ask.world.tell(*lord, mail);
        // Somebody answers for whoever is away.
        if (!isToAll && !ask.world.isPlayed(*lord) && ask.world.isPlayed(ask.lord()))
            readLetter(ask.world, ask.lord(), *lord, ask.text(2) + " " + ask.text(3));
    }
    return isKnown || reachVarn(ask.world, ask.lord(), ask.text(1)) ? kDone : kNobody;
}

}  // namespace

bool isFriend(const Lord& lord, const Lord& other) {
    return std::ranges::any_of(lord.state.getsidekicklist().friendinfo(),
                               [id = other.getId()](const auto& one) { return one.roleid() == id; });
}

bool hasAskedForFriendship(const Lord& lord, const Lord& other) {
    return std::ranges::any_of(other.state.getfriendrequestinfo().requestinfo(),
                               [id = lord.getId()](const auto& one) { return one.roleid() == id; });
}

bool askForFriendship(World& world, Lord& player, const Lord& lord) {
    if (isFriend(player, lord) || hasAskedForFriendship(lord, player)) return false;
    auto& entry = *player.state.mutable_getfriendrequestinfo()->add_requestinfo();
    entry.set_roleid(lord.getId());
    entry.set_rolename(lord.getRole().name());
    applyAddFriend request;
    request.set_requesterid(lord.getId());
    request.set_requestername(lord.getRole().name());
    world.tell(player, request);
    return true;
}

void addSocial(World& world) {
    world.on(describeLord);
    world.on(listSidekicks);
    world.on(applyForFriendship);
    world.on(answerRequest);
    world.on(endFriendship);
    world.on(forgetEnemy);
    world.on(say);
    world.on(post);
}
