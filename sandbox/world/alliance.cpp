#include <map>

#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

constexpr int kInOne = 29005;

/// The alliances are those that the lords belong to.
struct Alliance {
    std::string name;
    int members = 0;
};
std::map<int64_t, Alliance> listAlliances(const World& world) {
    std::map<int64_t, Alliance> alliances;
    for (const auto& lord : world.getLords()) {
        const int64_t id = lord->getRole().allianceid();
        if (id == 0) continue;
        alliances[id].name = lord->getRole().alliancename();
        ++alliances[id].members;
    }
    return alliances;
}

int commend(const Ask& ask, systemCommendAlliance& reply) {
    for (const auto& [id, alliance] : listAlliances(ask.world)) {
        auto& info = *reply.add_commendallianceinfo();
        info.set_allianceid(id);
        info.set_alliancename(alliance.name);
        info.set_alliancerolecount(std::to_string(alliance.members));
        info.set_requesttype(0);
    }
    return kDone;
}

/// The operands: the lord, and the alliance. All of them take whoever comes.
int join(const Ask& ask, applyAddAlliance& reply) {
    const auto alliances = listAlliances(ask.world);
    const auto found = alliances.find(ask.number(1));
    loginToCp::RoleInfo& role = ask.lord().getRole();
    if (role.allianceid() != 0) return kInOne;
    if (found == alliances.end()) return kRefused;
    role.set_allianceid(found->first);
    role.set_alliancename(found->second.name);
    reply.set_allianceid(found->first);
    reply.set_alliancename(found->second.name);
    return kDone;
}

int leave(const Ask& ask, quitAlliance&) {
    ask.lord().getRole().set_allianceid(0);
    ask.lord().getRole().set_alliancename("");
    return kDone;
}

int tellTechs(const Ask& ask, getAllianceTechInfo& reply) {
    constexpr int kFirst = 20'000;
    for (const auto& tech : ask.lord().getLogin().techinfo()) {
        if (tech.techid() < kFirst) continue;
        auto& info = *reply.add_alliancetechinfo();
        info.set_techid(tech.techid());
        info.set_techlevel(tech.techlevel());
        info.set_techstatus(ask.lord().getRole().allianceid() != 0 ? 1 : 0);
    }
    return kDone;
}

}  // namespace

void addAlliance(World& world) {
    world.on(commend);
    world.on(join);
    world.on(leave);
    world.on(tellTechs);
}
