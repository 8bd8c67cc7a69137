#include "replay/Dilemma.h"

#include <algorithm>
#include <string>

#include "localdb/Settings.h"
#include "localdb/Texts.h"
#include "replay/Arms.h"
#include "replay/BattleField.h"

namespace {

// Of the player's settings.
/// So many battles there have been since the drum, and that one.
constexpr const char* kFightsSinceDrum = "fightsSinceDrum";
/// Which order was the right one, a digit for each of the last battles; 0 where nobody was asked.
constexpr const char* kRightOrders = "rightOrders";

char getDigit(const std::optional<Dilemma>& dilemma) {
    return dilemma ? static_cast<char>('1' + static_cast<int>(dilemma->right)) : '0';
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
    return rideMammoth(soldierType) ? fightsHandToHand(soldierType) : isOnHorse(soldierType) || shoots(soldierType);
}

std::optional<Dilemma> findMenace(int foes) {
    if (rideMammoth(foes) || isOnHorse(foes))
        return Dilemma{Threat::Charge, Command::Spears, Text::NobodyRunsIntoSpears};
    if (!shoots(foes)) return std::nullopt;
    return Dilemma{Threat::Volley, Command::Shields,
                   getArms(foes).isMagic ? Text::ShieldsStopMagic : Text::ShieldsStopArrows};
}

std::optional<Dilemma> findDilemma(int own, int foes) {
    return hasSpear(own) ? findMenace(foes) : std::nullopt;
}

bool isNew(const Dilemma& dilemma, bool isGreat) {
    std::string orders = Settings::sharedInstance().getStringForKey(kRightOrders);
    const char right = getDigit(dilemma);
    if (!isGreat && orders.ends_with(right)) return false;
    std::erase(orders, getDigit({}));
    return !orders.ends_with(std::string(2, right));
}

void noteDilemma(const std::optional<Dilemma>& dilemma) {
    constexpr size_t kKept = 8;
    Settings& settings = Settings::sharedInstance();
    std::string orders = settings.getStringForKey(kRightOrders) + getDigit(dilemma);
    if (orders.size() > kKept) orders.erase(0, orders.size() - kKept);
    settings.setValueForKey(orders, kRightOrders);
}

bool isDrumsTurn(bool isAsked) {
    constexpr int kEach = 3;
    const int fights = Settings::sharedInstance().getIntForKey(kFightsSinceDrum);
    return fights <= 0 || (!isAsked && fights >= kEach);
}

void passTurn(bool hadDrum) {
    Settings& settings = Settings::sharedInstance();
    const int fights = hadDrum ? 0 : std::max(settings.getIntForKey(kFightsSinceDrum), 0);
    settings.setValueForKey(std::to_string(fights + 1), kFightsSinceDrum);
}
