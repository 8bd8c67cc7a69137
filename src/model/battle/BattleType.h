#pragma once

/// The part that a troop plays in a battle report or a scout report.
enum class BattleType : int {
    Outside = 0,
    Inside = 1,
    Rob = 3,
    Attack = 4,
    Occupy = 5,
    /// The city's soldiers that belong to no formed troop.
    Ungrouped = 6,
    Scout = 7,
    RobWon = 11,
    AttackWon = 12,
    OccupyWon = 13,
    // Troops that scouts saw on their way.
    ToRob = 14,
    ToAttack = 15,
    ToOccupy = 16,
    // Occupations of other places.
    OccupyWon2 = 17,
    OccupyWon3 = 18,
};

/// What the troop set out for: those that won fought like the others.
constexpr BattleType getPurpose(BattleType type) {
    switch (type) {
        case BattleType::RobWon:
            return BattleType::Rob;
        case BattleType::AttackWon:
            return BattleType::Attack;
        case BattleType::OccupyWon:
        case BattleType::OccupyWon2:
        case BattleType::OccupyWon3:
            return BattleType::Occupy;
        default:
            return type;
    }
}

constexpr bool isAttacker(BattleType type) {
    const BattleType purpose = getPurpose(type);
    return purpose == BattleType::Rob || purpose == BattleType::Attack || purpose == BattleType::Occupy;
}
constexpr bool isDefender(BattleType type) {
    return type == BattleType::Outside || type == BattleType::Inside || type == BattleType::Ungrouped;
}
