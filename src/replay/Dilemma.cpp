#include "replay/Dilemma.h"

#include <algorithm>
#include <string>

#include "localdb/Settings.h"
#include "localdb/Texts.h"
#include "replay/Arms.h"
#include "replay/BattleField.h"

namespace {

// Of the player's settings.
/// So many fights with an order there have been since the drum, and that one.
constexpr const char* kFightsSinceDrum = "fightsSinceDrum";
/// What the foes did in the last one with a question, unless another battle had none.
constexpr const char* kLastMenace = "lastMenace";

/// From 1.
int getNumber(const Dilemma& dilemma) {
    return static_cast<int>(dilemma.threat) + 1;
}

bool hasBow(int type) {
    return isManned(type) && getArms(type).spent != nullptr;
}

}  // namespace

bool hasSpear(int soldierType) {
    return hasShield(soldierType) && fightsHandToHand(soldierType) && !isOnHorse(soldierType);
}

bool isMenacing(int soldierType) {
    // Beside a mammoth nobody looks at arrows.
    return rideMammoth(soldierType) ? fightsHandToHand(soldierType) : isOnHorse(soldierType) || hasBow(soldierType);
}

std::optional<Dilemma> findDilemma(int own, int foes) {
    if (!hasSpear(own)) return std::nullopt;
    if (rideMammoth(foes) || isOnHorse(foes))
        return Dilemma{Threat::Charge, Command::Spears, Text::NobodyRunsIntoSpears};
    if (hasBow(foes)) return Dilemma{Threat::Volley, Command::Shields, Text::ShieldsStopArrows};
    return std::nullopt;
}

bool isNew(const Dilemma& dilemma) {
    return getNumber(dilemma) != Settings::sharedInstance().getIntForKey(kLastMenace);
}

void noteDilemma(const std::optional<Dilemma>& dilemma) {
    Settings::sharedInstance().setValueForKey(std::to_string(dilemma ? getNumber(*dilemma) : 0), kLastMenace);
}

bool isDrumsTurn(bool isMuchAtStake) {
    constexpr int kOthers = 3;
    const int fights = Settings::sharedInstance().getIntForKey(kFightsSinceDrum);
    return fights <= 0 || (isMuchAtStake && fights >= kOthers);
}

void passTurn(bool hadDrum) {
    Settings& settings = Settings::sharedInstance();
    const int fights = hadDrum ? 0 : std::max(settings.getIntForKey(kFightsSinceDrum), 0);
    settings.setValueForKey(std::to_string(fights + 1), kFightsSinceDrum);
}
