#include "replay/RoundOptions.h"

#include <algorithm>

#include "replay/Arms.h"
#include "replay/Tactics.h"

namespace {

/// Whether a team has fought the round before and stands there. Nobody sees traps, towers and walls come.
bool isThere(const ItemPiece& team, const ItemPiece& before) {
    return team.teamId == 0 || (before.teamId == team.teamId && before.countAfter > 0 && !before.flees);
}

/// Where a leader rides in the midst of his men.
bool isAmongHisMen(FieldLook look) {
    return look == FieldLook::Woods || look == FieldLook::Ford || look == FieldLook::Meadow;
}

}  // namespace

bool RoundOptions::haveBegun(BattleSide side) const {
    const int64_t team = getSide(piece, side).teamId;
    return before != nullptr && team != 0 && getSide(*before, side).teamId == team;
}

bool RoundOptions::comes(BattleSide side) const {
    return before != nullptr && !isThere(getSide(piece, side), getSide(*before, side));
}

bool RoundOptions::isLedAsBefore(BattleSide side) const {
    if (before == nullptr) return false;
    const ItemPiece& last = getSide(*before, side);
    return last.hero == getSide(piece, side).hero && !last.flees;
}

bool RoundOptions::leaves(BattleSide side) const {
    return after != nullptr && !isThere(getSide(*after, side), getSide(piece, side));
}

/// Both sides meet in the first round. In the last one whoever wins has taken most of the field. A leader who meets no
/// other one rides before his men.
Formation RoundOptions::getFormation() const {
    constexpr float kWon = 60;
    const auto& [stage, attacker, defender] = piece;
    const bool isFirst = before == nullptr || arrival;
    const bool isRout = !isFirst && (after == nullptr || seemsWon);
    // A leader takes his men out into the field, and so does whoever has left his gate.
    const bool isHeld = defender.hero == nullptr && isManned(defender.soldierType) &&
                        !fightsHandToHand(defender.soldierType) && script.way != Script::Way::Sally;
    const int turn = static_cast<int>(look) + number;
    return Formation({.look = look,
                      .isVillage = defender.areVillagers || isFlat,
                      .isHeld = isHeld,
                      .won = isRout ? forward(getStronger(piece), kWon) : 0,
                      .isLeaderFirst = (attacker.hero == nullptr) != (defender.hero == nullptr) && !isAmongHisMen(look),
                      .turn = turn});
}

Army::Options RoundOptions::getArmy(BattleSide side) const {
    const ItemPiece& team = getSide(piece, side);
    // Whoever is asked what comes sees nothing else.
    const bool isAsked = dilemma && side != own;
    const bool haveArchers = men && !isAsked && team.hero != nullptr && fightsHandToHand(team.soldierType);
    const bool fightsOn = before != nullptr && isManned(team.soldierType) && !comes(side);
    return {.side = side,
            .colours = getColours(team, side, own),
            .team = team,
            .foe = getSide(piece, other(side)),
            .field = field,
            .ground = ground,
            .formation = getFormation(),
            .survivors = fightsOn ? getSide(survivors.inFront, side) : std::vector<Army::Survivor>(),
            .leader = isLedAsBefore(side) ? getSide(survivors.leaders, side) : std::nullopt,
            .light = haveRisen(team) ? kMoonlight : getLight(look),
            .riders = before == nullptr ? getSide(luggage, side).riders : 0,
            .isNamed = areNamed,
            .others = side == BattleSide::Attack && archers != 0 ? archers
                      : haveArchers                              ? getSide(luggage, side).findArchers()
                                                                 : 0};
}

Fray::Side RoundOptions::getMen(BattleSide side) const {
    const ItemPiece& team = getSide(piece, side);
    const int64_t all = isManned(team.soldierType) ? team.countBefore : 0;
    const bool attacks = before == nullptr && (side == BattleSide::Attack || script.way == Script::Way::Sally);
    return {.team = team,
            .colours = getColours(team, side, own),
            .men = men ? getSide(*men, side) : all,
            .light = haveRisen(team) ? kMoonlight : getLight(look),
            .comes = attacks || comes(side) || survivors.fray != nullptr,
            .engines = getSide(luggage, side).engines,
            .kinds = isManned(team.soldierType) ? getSide(luggage, side).men : std::vector<ItemSimple>(),
            .beaten = getSide(luggage, side).beaten};
}
