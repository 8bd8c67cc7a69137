#pragma once

#include <string>

#include "localdb/rows/AllianceCfg.h"
#include "model/alliance/Offices.h"
#include "net/Request.h"
#include "sandbox/world/Lord.h"

class World;

// Why an alliance refuses something.
inline constexpr int kNotAllowed = 17002;
inline constexpr int kAllianceFull = 17003;
inline constexpr int kOfficeFull = 17004;
inline constexpr int kNoInvitation = 17005;
inline constexpr int kInAnother = 17006;
inline constexpr int kNoAlliance = 17017;
inline constexpr int kSoldOut = 17036;
inline constexpr int kInOne = 29005;

/// An alliance of the world. Its state is made of the protocol's own messages, like a lord's: what is told of it, its
/// members with their offices and contributions, its technologies, stock and log, its board, and who wants to join.
struct League {
    using Info = getAllianceInfo::AllianceInfo;
    using Member = getAllianceRoleInfo::AllianceRoleInfo;

    /// What the log tells of.
    enum class Deed : int {
        Admitted = 1,
        Expelled = 2,
        HandedOver = 3,
        Left = 4,
        RaisedLevel = 5,
        WroteBulletin = 7,
        RaisedTech = 8,
        Donated = 9,
        Promoted = 10,
        Demoted = 11,
        Founded = 12,
        Disbands = 13,
        Attacks = 16,
        IsAttacked = 17,
        Stocked = 19,
        Took = 20,
    };

    args state;

    int64_t getId() const { return state.createalliance().allianceid(); }
    /// Name, level, purses, bulletin and whether it ends.
    Info& getInfo() { return *state.mutable_getallianceinfo()->mutable_allianceinfo(0); }
    const Info& getInfo() const { return state.getallianceinfo().allianceinfo(0); }
    const std::string& getName() const { return getInfo().alliancename(); }

    auto& getMembers() { return *state.mutable_getallianceroleinfo()->mutable_allianceroleinfo(); }
    const auto& getMembers() const { return state.getallianceroleinfo().allianceroleinfo(); }
    /// One that was disbanded is remembered without members.
    bool isDissolved() const { return getMembers().empty(); }
    /// Null for strangers.
    Member* findMember(int64_t roleId);
    int count(int office) const;
    /// Null when there is no such level.
    Ref<AllianceCfg> getLevel(int above = 0) const;
    bool isFull() const;
    /// "12/25"
    std::string getSize() const;

    auto& getRequests() { return *state.mutable_getalliancerequestinfo()->mutable_alliancerequestinfo(); }
};

/// Null for a lord without one.
League* findLeague(const World& world, const Lord& lord);
/// Null as well when his office doesn't have the right.
League* findLeague(const World& world, const Lord& lord, AllianceRight right);
/// The lords who belong to it, the highest office first.
std::vector<Lord*> listMembers(World& world, const League& league);
int64_t getPower(World& world, const League& league);

/// He belongs to it from now on, and wants no other any more.
void admit(World& world, League& league, Lord& lord, int office = Office::Member);
/// He belongs to none.
void dismiss(World& world, League& league, Lord& lord);
/// It ends, and all who belonged to it hear of it.
void dissolve(World& world, League& league);
/// Its technologies are those of its members.
void shareTechs(World& world, League& league);
/// Alliances and lords of a kept world agree on who belongs to whom.
void reconcile(World& world);

/// Writes into the log: note(world, league, League::Deed::Promoted, {officer, member, office}).
void note(const World& world, League& league, League::Deed deed, const Operands& details = {});

/// Members who sit at a client hear it.
void tellMembers(World& world, const League& league, const args& news, const Lord* except = nullptr);
/// Those hear it whose office has the right.
void tellOfficers(World& world, const League& league, AllianceRight right, const args& news);
