/*
 * Answers the requests by which alliance members look each other up, promote, demote or expel one
 * another, and pass on the leadership. Each handler starts from the asking lord's own league, so
 * another alliance's members stay out of reach. Grades are numbers in which a smaller one stands
 * higher, and promotion and expulsion compare them. Changes are written straight into the league's
 * member entries, then noted in the league, then told to those concerned. The two listing handlers
 * also make up plausible visit times for lords whom nobody plays.
 */
#include "localdb/rows/AllianceCfg.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

// 25 minutes, the length of one visit. Time is cut into slots of this length, counted from zero.
constexpr int64_t kVisitMillis = 1'500'000;

/// Whether a lord sits at a client; those whom nobody plays come by now and then.
bool isOnline(const World& world, const Lord& lord) {
    if (!lord.getAccount().empty()) return world.isPlayed(lord);
    // The lord's id shifts his turn, so that not all come at once: he is there for one slot in
    // three. Id 1001 is online in slot 100, since 1101 is divisible by 3, and away in slots 101
    // and 102.
    return (world.now() / kVisitMillis + lord.getId()) % 3 == 0;
}

int64_t getLastVisit(const World& world, const Lord& lord) {
    if (isOnline(world, lord)) return world.now();
    if (!lord.getAccount().empty()) return lord.getLogin().currenttime();
    const int64_t visits = world.now() / kVisitMillis;
    // The end of his last visit. The remainder tells how many slots ago that was, and is 1 or 2
    // here, as isOnline has ruled out 0. For id 1001 in slot 102 it is 2, which gives the start of
    // slot 101, when the visit of slot 100 ended. The result therefore never lies in the future.
    return (visits - (visits + lord.getId()) % 3 + 1) * kVisitMillis;
}

int listFellows(const Ask& ask, getAllianceMemberList& reply) {
    League* league = findLeague(ask.world, ask.lord());
    if (league == nullptr) return kNoAlliance;
    for (const Lord* lord : listMembers(ask.world, *league)) {
        auto& info = *reply.add_rolelist();
        info.set_roleid(lord->getId());
        info.set_rolename(lord->getRole().name());
        info.set_lastlogintime(getLastVisit(ask.world, *lord));
        // The member entry is used without a check, so listMembers must return only lords who have
        // one in this league.
        info.set_officialgradename(std::to_string(league->findMember(lord->getId())->alliancegrade()));
        info.set_isonline(isOnline(ask.world, *lord) ? 1 : 0);
    }
    return kDone;
}

/// The operands: the lord, and the member.
int describeFellow(const Ask& ask, getAllianceRoleInfo& reply) {
    // The league is that of the lord who asks, and the member is looked up in it, so the reply
    // covers only his own alliance.
    League* league = findLeague(ask.world, ask.lord());
    const Lord* lord = ask.world.findLord(ask.number(1));
    const League::Member* member = league != nullptr ? league->findMember(ask.number(1)) : nullptr;
    if (member == nullptr || lord == nullptr) return kUnknown;
    const loginToCp::RoleInfo& role = lord->getRole();
    auto& info = *reply.add_allianceroleinfo();
    // The copy must come first: it replaces the whole message and would wipe out whatever was set
    // before. The fields below then take their values from the lord's present state.
    info = *member;
    info.set_name(role.name());
    info.set_rolesex(role.sextype());
    info.set_level(role.level());
    info.set_viplevel(role.viplevel());
    info.set_racetype(role.racetype());
    info.set_alliancename(role.alliancename());
    info.set_excitycount(std::to_string(role.citycount()));
    info.set_herocount(std::to_string(lord->state.getheroesinfo().heroinfo_size()));
    info.set_exploittotal(role.totalexploit());
    info.set_powertotal(role.currstrength());
    info.set_rank(getPlace(ask.world, *lord));
    return kDone;
}

/// How many may hold an office.
int getPlaces(const AllianceCfg& level, int office) {
    switch (office) {
        case Office::ViceLeader:
            return level.getSecondLeaderMax();
        case Office::Elder:
            return level.getThirdLeaderMax();
        case Office::Officer:
            return level.getFourthLeaderMax();
        default:
            return level.getMemberMax();
    }
}

/// The operands: the lord, the member, and whether his office becomes lower. Nobody becomes as high as who raises him.
int changeOffice(const Ask& ask, regulateGrade&) {
    League* league = findLeague(ask.world, ask.lord(), AllianceRight::ChangeOffices);
    League::Member* member = league != nullptr ? league->findMember(ask.number(1)) : nullptr;
    // Also catches a null league, so a lord without the right and an unknown member get the same
    // answer.
    if (member == nullptr) return kNotAllowed;
    const bool isLower = ask.flag(2);
    const int own = league->findMember(ask.lord().getId())->alliancegrade();
    // One step at a time, where a promotion lowers the number. An officer of grade 2 can raise a
    // member from 4 to 3, but the next step to 2 is refused below, because it would equal his own
    // grade. Comparing the present grade as well keeps him from demoting his equals and superiors,
    // or himself.
    const int office = member->alliancegrade() + (isLower ? 1 : -1);
    if (member->alliancegrade() <= own || office <= own || office > Office::Member) return kNotAllowed;
    const Ref<AllianceCfg> level = league->getLevel();
    // The member still has his old grade here, so the count holds only the others, and an office
    // is full once it reaches the limit. Demotions need a free place too. Without a row for the
    // level there is no limit.
    if (level != nullptr && league->count(office) >= getPlaces(*level, office)) return kOfficeFull;
    member->set_alliancegrade(office);
    Lord& lord = *ask.world.findLord(member->roleid());
    const std::string& officer = ask.lord().getRole().name();
    note(ask.world, *league, isLower ? League::Deed::Demoted : League::Deed::Promoted,
         {officer, lord.getRole().name(), office});
    regulateGrade news;
    news.set_rolename(officer);
    news.set_type(isLower ? 1 : 0);
    // Only a lord with an account has a client to tell; the change itself applies to both kinds.
    if (!lord.getAccount().empty()) ask.world.tell(lord, news);
    return kDone;
}

/// The operands: the lord, and the member.
int expelFellow(const Ask& ask, expelAlliance&) {
    League* league = findLeague(ask.world, ask.lord(), AllianceRight::Expel);
    const League::Member* member = league != nullptr ? league->findMember(ask.number(1)) : nullptr;
    if (member == nullptr) return kNotAllowed;
    // Equals are out of reach as well, which also keeps a lord from expelling himself.
    if (member->alliancegrade() <= league->findMember(ask.lord().getId())->alliancegrade()) return kNotAllowed;
    expelAlliance news;
    news.set_rolename(ask.lord().getRole().name());
    // Grade and lord are read before dismiss, because member points into the league's own data,
    // which dismiss changes. The note after it takes its names from the news and the lord instead.
    news.set_gradeid(member->alliancegrade());
    Lord& lord = *ask.world.findLord(member->roleid());
    dismiss(ask.world, *league, lord);
    note(ask.world, *league, League::Deed::Expelled, {news.rolename(), lord.getRole().name()});
    if (!lord.getAccount().empty()) ask.world.tell(lord, news);
    return kDone;
}

/// The operands: the lord, and the vice leader who takes his place.
int handOver(const Ask& ask, transferAlliance&) {
    League* league = findLeague(ask.world, ask.lord(), AllianceRight::HandOver);
    League::Member* heir = league != nullptr ? league->findMember(ask.number(1)) : nullptr;
    if (heir == nullptr || heir->alliancegrade() != Office::ViceLeader) return kNotAllowed;
    heir->set_alliancegrade(Office::Leader);
    // The old leader drops to plain member rather than trading places with his heir. No office
    // gains a holder but that of the leader, so no limit has to be checked.
    league->findMember(ask.lord().getId())->set_alliancegrade(Office::Member);
    transferAlliance news;
    news.set_rolename(ask.lord().getRole().name());
    news.set_responsename(ask.world.findLord(heir->roleid())->getRole().name());
    news.set_transfertime(ask.world.now());
    note(ask.world, *league, League::Deed::HandedOver, {news.rolename(), news.responsename()});
    tellMembers(ask.world, *league, World::wrap(news));
    return kDone;
}

}  // namespace

void addOffices(World& world) {
    world.on(listFellows);
    world.on(describeFellow);
    world.on(changeOffice);
    world.on(expelFellow);
    world.on(handOver);
}
