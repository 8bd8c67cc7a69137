/*
 * Ranks teams by turning each into a tuple and comparing two tuples field by field from the left,
 * so a later field counts only when all before it are equal. Strength is negated where the
 * strongest stand first and left as it is where the weakest do. The team id closes each tuple as
 * the last tie-breaker. sortTeams takes one of these orders and applies it to a list of pointers.
 */
#include "model/battle/TeamOrder.h"

#include <algorithm>
#include <array>
#include <optional>
#include <tuple>

#include "base/BMLog.h"
#include "model/ModelTypes.h"
#include "model/battle/TeamX.h"

namespace {

// Negated, so a higher BattleType value stands first. The ranking therefore hangs on the numeric
// order of that enum.
int getPurposeRank(const TeamX& team) {
    return -static_cast<int>(team.getBattleType());
}
int getKindRank(const TeamX& team) {
    return SoldierKind{team.getSoldierType()}.inHouse();
}

/// What ranks a kind among equally strong defenders: its code, moved by so much for its grade.
using GradeShifts = std::array<std::optional<int>, 5>;
// The index is the grade. Outside, a kind of grade 0 with code c ranks as c + 100 and one of grade
// 1 as c - 100, so grade 1 goes ahead as long as its code is less than 200 higher. An empty entry
// marks a grade that is not expected there.
constexpr GradeShifts kOutside = {100, -100, std::nullopt, std::nullopt, 0};
constexpr GradeShifts kInside = {100, -100, 200, 0, std::nullopt};

int getNewTypeDfd(const TeamX& team, const GradeShifts& shifts) {
    const int type = team.getSoldierType();
    // A negative grade would become a huge index and fail the size check below, ending at the bare
    // code like other unexpected grades.
    const auto grade = static_cast<size_t>(SoldierKind{type}.grade());
    if (grade < shifts.size() && shifts[grade]) return type + *shifts[grade];
    LOG_DEBUG("not expect soldier type(normal range:0,1,2,3)");
    return type;
}

/// The lowest key stands first.
template <class Key>
bool isBefore(const TeamX& a, const TeamX& b, Key key) {
    return key(a) < key(b);
}

std::string describe(const TeamList& teams) {
    std::string text;
    for (const TeamX* team : teams) {
        text += formatStr(" %d:%d(%lld)", team->getSoldierType(), team->getResultCount(), team->getScale());
    }
    return text;
}

}  // namespace

bool cmpAtk11(const TeamX& a, const TeamX& b) {
    return isBefore(a, b, [](const TeamX& team) {
        return std::tuple(getPurposeRank(team), team.getScale(), getKindRank(team), team.getTeamId());
    });
}

bool cmpAtk12(const TeamX& a, const TeamX& b) {
    return isBefore(
        a, b, [](const TeamX& team) { return std::tuple(getPurposeRank(team), team.getScale(), team.getTeamId()); });
}

bool cmpAtk2(const TeamX& a, const TeamX& b) {
    return isBefore(
        a, b, [](const TeamX& team) { return std::tuple(getPurposeRank(team), -team.getScale(), team.getTeamId()); });
}

bool cmpAtk31(const TeamX& a, const TeamX& b) {
    return isBefore(a, b, [](const TeamX& team) {
        return std::tuple(getPurposeRank(team), -team.getScale(), getKindRank(team), team.getTeamId());
    });
}

bool cmpAtk32(const TeamX& a, const TeamX& b) {
    return cmpAtk31(a, b);
}

bool cmpAtk4(const TeamX& a, const TeamX& b) {
    // What the teams came for plays no part here, unlike in the other attacker orders; strength
    // comes first.
    return isBefore(
        a, b, [](const TeamX& team) { return std::tuple(-team.getScale(), getKindRank(team), team.getTeamId()); });
}

bool cmpDfd31(const TeamX& a, const TeamX& b) {
    return isBefore(a, b, [](const TeamX& team) {
        return std::tuple(-team.getScale(), getNewTypeDfd(team, kOutside), team.getTeamId());
    });
}

bool cmpDfd32(const TeamX& a, const TeamX& b) {
    return isBefore(a, b, [](const TeamX& team) {
        return std::tuple(-team.getScale(), getNewTypeDfd(team, kInside), team.getTeamId());
    });
}

void sortTeams(TeamList& teams, TeamOrder* order) {
    // Teams made by a replay share the id 0 and can tie on the whole tuple; the stable sort keeps
    // those as they stood, so a replay runs the same way each time.
    std::stable_sort(teams.begin(), teams.end(), [order](const TeamX* a, const TeamX* b) { return order(*a, *b); });
    LOG_DEBUG("In order: %s", describe(teams));
}
