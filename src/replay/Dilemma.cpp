#include "replay/Dilemma.h"

#include <algorithm>
#include <string>

#include "localdb/Settings.h"
#include "localdb/Texts.h"
#include "replay/Arms.h"
#include "replay/BattleField.h"

namespace {

/// Of the player's settings: what he did in each of the last battles. Orders are told by the right one.
constexpr const char* kDuties = "battleDuties";
constexpr char kLookedOn = '0';
constexpr char kBeatDrum = '1';

char getDigit(const Dilemma& dilemma) {
    return static_cast<char>(kBeatDrum + 1 + static_cast<int>(dilemma.right));
}

Duty chooseDuty(const std::string& before, const std::optional<Dilemma>& dilemma, bool hasDrum, bool isGreat) {
    const bool isDrumsTurn = hasDrum && !before.ends_with(kBeatDrum);
    if (!isDrumsTurn && dilemma && !before.ends_with(getDigit(*dilemma)) && (isGreat || isNew(*dilemma)))
        return Duty::Order;
    return hasDrum || isGreat ? Duty::Drum : Duty::None;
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

bool isNew(const Dilemma& dilemma) {
    std::string orders = Settings::sharedInstance().getStringForKey(kDuties);
    std::erase_if(orders, [](char duty) { return duty <= kBeatDrum; });
    return !orders.ends_with(std::string(2, getDigit(dilemma)));
}

Duty takeTurn(const std::optional<Dilemma>& dilemma, bool hasDrum, bool isGreat) {
    constexpr size_t kKept = 8;
    Settings& settings = Settings::sharedInstance();
    std::string duties = settings.getStringForKey(kDuties);
    const Duty duty = chooseDuty(duties, dilemma, hasDrum, isGreat);
    duties += duty == Duty::Order ? getDigit(*dilemma) : duty == Duty::Drum ? kBeatDrum : kLookedOn;
    if (duties.size() > kKept) duties.erase(0, duties.size() - kKept);
    settings.setValueForKey(duties, kDuties);
    return duty;
}
