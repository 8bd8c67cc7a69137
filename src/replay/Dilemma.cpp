#include "replay/Dilemma.h"

#include <algorithm>
#include <string>

#include "localdb/Settings.h"
#include "localdb/Texts.h"
#include "replay/Arms.h"
#include "replay/BattleField.h"

namespace {

// Of the player's settings.
/// So many fights have had a question and the drum in turn.
constexpr const char* kFightsInTurn = "fightsInTurn";
/// What the foes cried in the last two, and what was right then.
constexpr const char* kLastCry = "lastCry";
constexpr const char* kCryBefore = "cryBefore";
constexpr const char* kLastRight = "lastRight";

bool isOnFoot(int type) {
    return fightsHandToHand(type) && !isOnHorse(type);
}

bool hasBow(int type) {
    return isManned(type) && getArms(type).spent != nullptr;
}

/// The first command is right where it is so.
Dilemma decide(Menace menace, bool isFirst, const Advice& first, const Advice& second) {
    return isFirst ? Dilemma{menace, first, second} : Dilemma{menace, second, first};
}

/// Whoever is attacked by many stands fast, and runs at a few. Nothing where nobody sees who is more.
void addByNumbers(std::vector<Dilemma>& dilemmas, const Situation& now) {
    constexpr int64_t kSeen = 4;
    const bool areMore = kSeen * now.foesMen >= (kSeen + 1) * now.ownMen;
    const bool areFewer = kSeen * now.ownMen >= (kSeen + 1) * now.foesMen;
    if (areMore || areFewer)
        dilemmas.push_back(decide(Menace::Charge, areMore, {Command::Hold, Text::IfTheyAreMore},
                                  {Command::Charge, Text::IfTheyAreFewer}));
}

std::vector<Dilemma> findForFoot(const Situation& now) {
    constexpr Dilemma kWithoutArrows{
        Menace::Weariness, {Command::Charge, Text::IfTheyCannotShoot}, {Command::Hold, Text::IfTheyCanShoot}};
    constexpr Dilemma kRiders{
        Menace::Charge, {Command::Hold, Text::IfTheyRide}, {Command::Charge, Text::IfTheyAreOnFoot}};
    constexpr Dilemma kWeary{
        Menace::Weariness, {Command::Charge, Text::IfTheyAreTired}, {Command::Hold, Text::IfTheyAreFresh}};
    constexpr Dilemma kHidden{Menace::Shields, {Command::Charge, Text::IfTheyHide}, {Command::Hold, Text::IfTheyCome}};
    if (isOnHorse(now.foes)) return {kRiders};
    // What is rare comes first.
    std::vector<Dilemma> dilemmas;
    if (hasBow(now.foes)) {
        if (now.vigour == Vigour::Spent) dilemmas.push_back(kWithoutArrows);
        dilemmas.push_back(decide(Menace::Volley, hasShield(now.own), {Command::Hold, Text::IfWeHaveShields},
                                  {Command::Charge, Text::IfWeHaveNoShields}));
    } else if (isOnFoot(now.foes)) {
        if (now.vigour != Vigour::Fresh) dilemmas.push_back(kWeary);
        if (hasShield(now.foes)) dilemmas.push_back(kHidden);
        addByNumbers(dilemmas, now);
    }
    return dilemmas;
}

std::vector<Dilemma> findForArchers(const Situation& now) {
    if (!fightsHandToHand(now.foes)) return {};
    // Nobody draws a wet string.
    std::vector<Dilemma> dilemmas{
        decide(Menace::Charge, now.rains, {Command::Charge, Text::IfItRains}, {Command::Shoot, Text::IfItIsDry})};
    if (isOnFoot(now.foes) && hasShield(now.foes))
        dilemmas.push_back({Menace::Shields, {Command::Charge, Text::IfTheyHide}, {Command::Shoot, Text::IfTheyCome}});
    return dilemmas;
}

std::vector<Dilemma> findForRiders(const Situation& now) {
    if (hasBow(now.foes))
        return {{Menace::Volley, {Command::Charge, Text::IfWeRide}, {Command::Hold, Text::IfWeAreOnFoot}}};
    std::vector<Dilemma> dilemmas;
    if (!fightsHandToHand(now.foes)) return dilemmas;
    if (isOnFoot(now.foes) && now.vigour != Vigour::Fresh)
        dilemmas.push_back(
            {Menace::Weariness, {Command::Charge, Text::IfTheyAreTired}, {Command::Hold, Text::IfTheyAreFresh}});
    addByNumbers(dilemmas, now);
    return dilemmas;
}

}  // namespace

std::vector<Dilemma> findDilemmas(const Situation& situation) {
    // Nobody gives a mammoth orders.
    if (rideMammoth(situation.foes)) return {};
    if (hasBow(situation.own)) return findForArchers(situation);
    if (isOnHorse(situation.own)) return findForRiders(situation);
    return isOnFoot(situation.own) ? findForFoot(situation) : std::vector<Dilemma>();
}

Text tellMenace(Menace menace, int foesType) {
    switch (menace) {
        case Menace::Charge:
            return isOnHorse(foesType) ? Text::TheyRideAtUs : Text::TheyRunAtUs;
        case Menace::Volley:
            return Text::TheyDrawBows;
        case Menace::Weariness:
            return fightsHandToHand(foesType) ? Text::TheyAreWeary : Text::TheyHaveNoArrows;
        case Menace::Shields:
            return Text::TheyHide;
    }
    return Text::None;
}

std::optional<Dilemma> chooseDilemma(const Situation& situation) {
    const Settings& settings = Settings::sharedInstance();
    std::vector<Dilemma> dilemmas = findDilemmas(situation);
    std::erase_if(dilemmas, [&](const Dilemma& dilemma) {
        const int cry = static_cast<int>(tellMenace(dilemma.menace, situation.foes));
        return cry == settings.getIntForKey(kLastCry) || cry == settings.getIntForKey(kCryBefore);
    });
    if (dilemmas.empty()) return std::nullopt;
    const auto isOther = [last = settings.getIntForKey(kLastRight)](const Dilemma& dilemma) {
        return static_cast<int>(dilemma.right.command) != last;
    };
    const auto other = std::ranges::find_if(dilemmas, isOther);
    return other != dilemmas.end() ? *other : dilemmas.front();
}

void noteDilemma(const Dilemma& dilemma, int foesType) {
    Settings& settings = Settings::sharedInstance();
    settings.setValueForKey(std::to_string(settings.getIntForKey(kLastCry)), kCryBefore);
    settings.setValueForKey(std::to_string(static_cast<int>(tellMenace(dilemma.menace, foesType))), kLastCry);
    settings.setValueForKey(std::to_string(static_cast<int>(dilemma.right.command)), kLastRight);
}

bool isDrumsTurn() {
    return std::max(Settings::sharedInstance().getIntForKey(kFightsInTurn), 0) % 2 == 1;
}

void passTurn() {
    Settings& settings = Settings::sharedInstance();
    settings.setValueForKey(std::to_string(std::max(settings.getIntForKey(kFightsInTurn), 0) + 1), kFightsInTurn);
}
