/*
 * Sorts a soldier type into the threat it poses and the command that answers it; the first test
 * that fits decides.
 */
#include "replay/Dilemma.h"

#include "replay/Arms.h"
#include "replay/BattleField.h"

bool hasSpear(int soldierType) {
    return hasShield(soldierType) && fightsHandToHand(soldierType) && !isOnHorse(soldierType);
}

std::optional<Dilemma> findMenace(int soldierType) {
    // Beside a mammoth nobody looks at arrows.
    if (rideMammoth(soldierType) || isOnHorse(soldierType))
        return Dilemma{Threat::Charge, Command::Spears, soldierType};
    if (SoldierKind{soldierType}.isSiege()) return Dilemma{Threat::Catapults, Command::Forward, soldierType};
    // Engines without men and men on foot who fight hand to hand both end as nullopt.
    const bool shoots = isManned(soldierType) && !fightsHandToHand(soldierType);
    return shoots ? std::optional(Dilemma{Threat::Volley, Command::Shields, soldierType}) : std::nullopt;
}
