#pragma once

class Soldier;

/// A multiplier of a team: attack in general and against two classes, and the defences against four.
enum class FightAddType { Attack, AttackMage, AttackCavalry, DefendMage, DefendCavalry, DefendArchers, DefendInfantry };

/// What a team strikes this kind with.
FightAddType getFightAddTypeAtk(const Soldier& defender);
/// What a team defends itself with against this kind.
FightAddType getFightAddTypeDfd(const Soldier& attacker);
/// How well one soldier stands up to another.
int getDfdDmg(const Soldier& defender, const Soldier& attacker);
