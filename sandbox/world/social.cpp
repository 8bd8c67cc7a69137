#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

constexpr int kFriendsAlready = 14003;
/// No such lord, or no such request.
constexpr int kNobody = 14004;
/// The channel that an alliance has for itself.
constexpr int kToAllies = 5;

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
    info.set_rank(1);
    info.set_occupycitycount(static_cast<int>(holdings.places.size()));
    info.set_occupydiamondcount(static_cast<int>(holdings.ores.size()));
    return kDone;
}

/// False when he is one already.
bool addFriend(Lord& lord, const Lord& other) {
    auto* friends = lord.state.mutable_getsidekicklist()->mutable_friendinfo();
    if (findIn(friends, [&other](const auto& one) { return one.roleid() == other.getId(); }) != nullptr) return false;
    auto& info = *friends->Add();
    info.set_roleid(other.getId());
    info.set_rolename(other.getRole().name());
    info.set_rolelevel(other.getRole().level());
    info.set_alliancename(other.getRole().alliancename());
    info.set_nodeid(other.getCity().nodeid());
    return true;
}

/// The operands: the lord, and the one whom he asks. Everybody likes to be asked.
int askForFriendship(const Ask& ask, applyAddFriend&) {
    const Lord* other = ask.world.findLord(ask.number(1));
    if (other == nullptr) return kRefused;
    if (!addFriend(ask.lord(), *other)) return kFriendsAlready;
    confirmAddFriend answer;
    answer.set_responserid(other->getId());
    answer.set_responsername(other->getRole().name());
    answer.set_responsertype(0);
    ask.world.tell(ask.lord(), answer);
    return kDone;
}

/// The operands: the lord, who has asked him, and 1 when he refuses.
int answerRequest(const Ask& ask, confirmAddFriend&) {
    const Lord* other = ask.world.findLord(ask.number(1));
    auto* requests = ask.lord().state.mutable_getfriendrequestinfo()->mutable_requestinfo();
    const auto isHis = [id = ask.number(1)](const auto& request) { return request.roleid() == id; };
    if (other == nullptr || findIn(requests, isHis) == nullptr) return kNobody;
    eraseFrom(requests, isHis);
    if (!ask.flag(2)) addFriend(ask.lord(), *other);
    return kDone;
}

/// The operands: the lord, the channel, and what he says. All who are there hear it, and he too.
int say(const Ask& ask, sendMessage&) {
    const loginToCp::RoleInfo& role = ask.lord().getRole();
    systemMessage saying;
    saying.set_msgtype(static_cast<int>(ask.number(1)));
    saying.set_roleid(role.id());
    saying.set_rolename(role.name());
    saying.set_viplevel(role.viplevel());
    saying.set_content(ask.text(2));
    saying.set_sendtime(ask.world.now());
    for (const auto& lord : ask.world.getLords()) {
        const bool isMeant = saying.msgtype() != kToAllies || lord->getRole().allianceid() == role.allianceid();
        if (isMeant && ask.world.isPlayed(*lord)) ask.world.tell(*lord, saying);
    }
    callNeighbour(ask.world, ask.lord(), ask.text(2));
    callAlly(ask.world, ask.lord(), ask.text(2));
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
    }
    return isKnown ? kDone : kNobody;
}

}  // namespace

void addSocial(World& world) {
    world.on(describeLord);
    world.on(askForFriendship);
    world.on(answerRequest);
    world.on(say);
    world.on(post);
}
