#include "replay/Dilemma.h"

#include <string>

#include "localdb/Settings.h"
#include "localdb/Texts.h"
#include "replay/Arms.h"
#include "replay/BattleField.h"

namespace {

/// Of the player's settings: the right order of the last battle that asked for one, or nothing where he has beaten the
/// drum in place of the same one. A new lord still remembers the archers before the Dawn Tower.
constexpr const char* kLastDuty = "battleDuties";

std::string toText(const Dilemma& dilemma) {
    return std::to_string(static_cast<int>(dilemma.right));
}

/// Arrows and magic are seen as they come. What engines throw no shield stops.
bool shoots(int type) {
    return isManned(type) && (getArms(type).spent != nullptr || getArms(type).isMagic);
}

}  // namespace

bool hasSpear(int soldierType) {
    return hasShield(soldierType) && fightsHandToHand(soldierType) && !isOnHorse(soldierType);
}

bool isMenacing(int soldierType) {
    // Beside a mammoth nobody looks at arrows.
    return fightsHandToHand(soldierType) || (shoots(soldierType) && !rideMammoth(soldierType));
}

std::optional<Dilemma> findMenace(int foes) {
    if (rideMammoth(foes) || isOnHorse(foes))
        return Dilemma{Threat::Charge, Command::Spears, Text::NobodyRunsIntoSpears};
    if (fightsHandToHand(foes)) return Dilemma{Threat::Catapults, Command::Forward, Text::CatapultsMissRunners};
    if (!shoots(foes)) return std::nullopt;
    return Dilemma{Threat::Volley, Command::Shields,
                   getArms(foes).isMagic ? Text::ShieldsStopMagic : Text::ShieldsStopArrows};
}

std::optional<Dilemma> findDilemma(int own, int foes) {
    return hasSpear(own) ? findMenace(foes) : std::nullopt;
}

bool isNew(const Dilemma& dilemma) {
    return Settings::sharedInstance().getStringForKey(kLastDuty) != toText(dilemma);
}

bool takeTurn(const std::optional<Dilemma>& dilemma) {
    if (!dilemma) return false;
    const bool asks = isNew(*dilemma);
    Settings::sharedInstance().setValueForKey(asks ? toText(*dilemma) : "", kLastDuty);
    return asks;
}
