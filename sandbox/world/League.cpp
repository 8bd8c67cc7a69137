/*
 * Keeps alliances and their lords in step. Membership is written twice, as an entry in the
 * alliance's member list and as the alliance's id and name in the lord's role, and a lord counts
 * as a member only while both agree. So admit and dismiss change both sides together, and
 * reconcile mends them for a whole world. Alliance technologies are copied into each member's
 * login, which is why joining, leaving and shareTechs all go through setTechs. Messages and sums
 * over members walk listMembers, so they must run before the member list is emptied.
 */
#include "sandbox/world/League.h"

#include "localdb/RowTable.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

/// Older entries of the log are forgotten.
constexpr int kLongestLog = 500;

/// None are left to a lord without alliance.
void setTechs(Lord& lord, const League* league, int64_t now) {
    // What has grown until now has grown with those that he had.
    if (lord.getLogin().has_currenttime()) grow(lord, now);
    auto* techs = lord.getLogin().mutable_techinfo();
    // Copies are replaced as a whole: ids 20000 to 20008 go, and what he has studied himself
    // stays.
    eraseFrom(techs, [](const auto& one) { return isOfAlliance(one.techid()); });
    if (league == nullptr) return;
    for (const auto& known : league->state.getalliancetechinfo().alliancetechinfo()) {
        auto& tech = *techs->Add();
        tech.set_techid(known.techid());
        tech.set_techlevel(known.techlevel());
        tech.set_techstatus(known.techstatus());
    }
}

// Appends without looking, so the lord must not be in the list yet.
void addMember(League& league, const Lord& lord, int office, int64_t now) {
    League::Member& member = *league.getMembers().Add();
    member.set_roleid(lord.getId());
    member.set_alliancegrade(office);
    member.set_jointime(now);
    member.set_contributiontotal(0);
}

}  // namespace

League::Member* League::findMember(int64_t roleId) {
    return findIn(&getMembers(), [roleId](const Member& one) { return one.roleid() == roleId; });
}

int League::count(int office) const {
    return static_cast<int>(std::ranges::count(getMembers(), office, &Member::alliancegrade));
}

// With above = 1 it is the row of the next level, null at the highest.
Ref<AllianceCfg> League::getLevel(int above) const {
    return rowsOf<AllianceCfg>().find(getInfo().alliancelevel() + above);
}

bool League::isFull() const {
    const Ref<AllianceCfg> level = getLevel();
    // An alliance whose level has no row is not full, though getSize then shows a maximum of 0.
    return level != nullptr && getMembers().size() >= level->getMemberMax();
}

std::string League::getSize() const {
    const Ref<AllianceCfg> level = getLevel();
    return std::to_string(getMembers().size()) + "/" + std::to_string(level != nullptr ? level->getMemberMax() : 0);
}

League* findLeague(const World& world, const Lord& lord) {
    League* league = world.findLeague(lord.getRole().allianceid());
    // The id in his role isn't enough: without an entry in the member list he counts as a
    // stranger. The overload below relies on this when it reads his office.
    return league != nullptr && league->findMember(lord.getId()) != nullptr ? league : nullptr;
}

League* findLeague(const World& world, const Lord& lord, AllianceRight right) {
    League* league = findLeague(world, lord);
    return league != nullptr && hasRight(league->findMember(lord.getId())->alliancegrade(), right) ? league : nullptr;
}

std::vector<Lord*> listMembers(World& world, const League& league) {
    std::vector<const League::Member*> members;
    for (const League::Member& member : league.getMembers()) members.push_back(&member);
    // A smaller number is a higher office: 3, 1, 3 becomes 1, 3, 3, and equals keep the order of
    // the list. Pointers are sorted, so the alliance's own list stays as it is.
    std::ranges::stable_sort(members, std::less(), [](const League::Member* one) { return one->alliancegrade(); });
    std::vector<Lord*> lords;
    for (const League::Member* member : members) {
        // Members whom the world doesn't know are left out, so there may be fewer lords than
        // entries.
        if (Lord* lord = world.findLord(member->roleid())) lords.push_back(lord);
    }
    return lords;
}

int64_t getPower(World& world, const League& league) {
    int64_t power = 0;
    for (const Lord* lord : listMembers(world, league)) power += lord->getRole().currstrength();
    return power;
}

void admit(World& world, League& league, Lord& lord, int office) {
    addMember(league, lord, office, world.now());
    lord.getRole().set_allianceid(league.getId());
    lord.getRole().set_alliancename(league.getName());
    setTechs(lord, &league, world.now());
    // His requests go from every alliance, this one included, so that none is left to be granted
    // once he belongs here.
    for (const auto& other : world.getLeagues()) {
        eraseFrom(&other->getRequests(), [&lord](const auto& one) { return one.requesterid() == lord.getId(); });
    }
    lord.state.mutable_getalliancerequestinfo()->clear_alliancerequestinfo();
}

void dismiss(World& world, League& league, Lord& lord) {
    // When the last entry goes, the alliance counts as dissolved.
    eraseFrom(&league.getMembers(), [&lord](const League::Member& one) { return one.roleid() == lord.getId(); });
    lord.getRole().set_allianceid(0);
    lord.getRole().set_alliancename("");
    setTechs(lord, nullptr, world.now());
}

void dissolve(World& world, League& league) {
    constexpr int kOver = 3;
    disbandAlliance end;
    end.set_type(kOver);
    // Told first, since afterwards there are no members left to find.
    tellMembers(world, league, World::wrap(end));
    for (Lord* lord : listMembers(world, league)) dismiss(world, league, *lord);
    // Entries without a lord in the world were passed over by the loop and go here.
    league.getMembers().Clear();
    league.getRequests().Clear();
}

void shareTechs(World& world, League& league) {
    // Members hold copies, so a change to the alliance's technologies has to be followed by this.
    for (Lord* lord : listMembers(world, league)) setTechs(*lord, &league, world.now());
}

void reconcile(World& world) {
    for (const auto& league : world.getLeagues()) {
        // The lord's word counts: an entry goes when its lord is unknown or names another
        // alliance.
        eraseFrom(&league->getMembers(), [&](const League::Member& member) {
            const Lord* lord = world.findLord(member.roleid());
            return lord == nullptr || lord->getRole().allianceid() != league->getId();
        });
    }
    for (const auto& lord : world.getLords()) {
        loginToCp::RoleInfo& role = lord->getRole();
        // An alliance that only its lords remember is set up again under their id and the first
        // one's name for it.
        League* league = world.findLeague(role.allianceid());
        if (league == nullptr && role.allianceid() != 0)
            league = &world.addLeague(role.alliancename(), role.allianceid());
        if (league == nullptr) continue;
        role.set_alliancename(league->getName());
        if (league->findMember(lord->getId()) == nullptr) {
            // The first who is added to an alliance without leader leads it; those added after him
            // are plain members.
            addMember(*league, *lord, league->count(Office::Leader) == 0 ? Office::Leader : Office::Member,
                      world.now());
        }
        setTechs(*lord, league, world.now());
    }
    // Comes last, because a leader's entry may have been struck while nobody new was added.
    // Dissolved ones are skipped, having no first member to raise.
    for (const auto& league : world.getLeagues()) {
        if (!league->isDissolved() && league->count(Office::Leader) == 0)
            league->getMembers()[0].set_alliancegrade(Office::Leader);
    }
}

void note(const World& world, League& league, League::Deed deed, const Operands& details) {
    constexpr int kOrdinary = 0;
    constexpr int kMilitary = 4;
    auto& log = *league.state.mutable_getallianceevent()->mutable_allianceeventinfo();
    std::string content = std::to_string(static_cast<int>(deed));
    for (std::string detail : details.getTexts()) {
        // The colon parts the details, so none may contain one: Promoted with "A:b" and "Carl"
        // gives "10:A b:Carl".
        std::ranges::replace(detail, ':', ' ');
        content += ":" + detail;
    }
    // Whoever reads on asks for what is older than the last entry: no two have the same time.
    const int64_t last = log.empty() ? 0 : log.rbegin()->eventtime();
    auto& entry = *log.Add();
    // With the last entry at 1000 and the clock at 1000 too, this one gets 1001.
    entry.set_eventtime(std::max(world.now(), last + 1));
    entry.set_eventcontent(content);
    entry.set_eventtype(deed == League::Deed::Attacks || deed == League::Deed::IsAttacked ? kMilitary : kOrdinary);
    if (log.size() > kLongestLog) log.DeleteSubrange(0, log.size() - kLongestLog);
}

void tellMembers(World& world, const League& league, const args& news, const Lord* except) {
    for (Lord* lord : listMembers(world, league)) {
        if (lord != except && !lord->getAccount().empty()) world.tell(*lord, news);
    }
}

void tellOfficers(World& world, const League& league, AllianceRight right, const args& news) {
    for (Lord* lord : listMembers(world, league)) {
        // The right is looked up in the alliance that the lord's own role names, so both sides
        // must agree here as well.
        if (findLeague(world, *lord, right) != nullptr && !lord->getAccount().empty()) world.tell(*lord, news);
    }
}
