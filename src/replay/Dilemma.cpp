#include "replay/Dilemma.h"

#include <algorithm>
#include <string>
#include <vector>

#include "localdb/Settings.h"
#include "replay/Arms.h"
#include "replay/BattleField.h"

namespace {

/// Of the player's settings: so many fights have had a dilemma and the drum in turn.
constexpr const char* kFightsInTurn = "fightsInTurn";

constexpr Dilemma kTheyCome{Menace::Charge, Command::Hold, Command::Charge};
constexpr Dilemma kTheyComeToArchers{Menace::Charge, Command::Shoot, Command::Charge};
constexpr Dilemma kTheyShoot{Menace::Volley, Command::Hold, Command::Charge};
constexpr Dilemma kTheyAreWeary{Menace::Weariness, Command::Charge, Command::Hold};
constexpr Dilemma kTheyHide{Menace::Shields, Command::Charge, Command::Shoot};

bool isOnFoot(int type) {
    return fightsHandToHand(type) && !isOnHorse(type);
}

bool hasBow(int type) {
    return isManned(type) && getArms(type).spent != nullptr;
}

std::vector<Dilemma> getDilemmas(int own, int foes) {
    // Nobody gives a mammoth orders.
    if (rideMammoth(foes)) return {};
    if (hasBow(own)) return fightsHandToHand(foes) ? std::vector{kTheyComeToArchers} : std::vector<Dilemma>();
    if (isOnHorse(own)) return isOnFoot(foes) || hasBow(foes) ? std::vector{kTheyAreWeary} : std::vector<Dilemma>();
    if (!isOnFoot(own)) return {};
    if (isOnHorse(foes)) return {kTheyCome};
    if (hasBow(foes)) return {kTheyShoot, kTheyAreWeary};
    if (!isOnFoot(foes)) return {};
    return {kTheyAreWeary, hasShield(foes) ? kTheyHide : kTheyCome};
}

}  // namespace

std::optional<Dilemma> findDilemma(int ownType, int foesType, Vigour foes, int number) {
    std::vector<Dilemma> dilemmas = getDilemmas(ownType, foesType);
    if (foes < (hasBow(foesType) ? Vigour::Spent : Vigour::Weary)) std::erase(dilemmas, kTheyAreWeary);
    if (dilemmas.empty()) return std::nullopt;
    return dilemmas[static_cast<size_t>(number) % dilemmas.size()];
}

std::optional<Dilemma> takeDilemma(int ownType, int foesType, Vigour foes) {
    Settings& settings = Settings::sharedInstance();
    const int fights = std::max(settings.getIntForKey(kFightsInTurn), 0);
    const bool isDrumsTurn = fights % 2 == 1;
    const std::optional<Dilemma> dilemma =
        isDrumsTurn ? std::nullopt : findDilemma(ownType, foesType, foes, fights / 2);
    // Where none fits, the next fight has its turn.
    if (isDrumsTurn || dilemma) settings.setValueForKey(std::to_string(fights + 1), kFightsInTurn);
    return dilemma;
}
