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
/// What the foes cried in the last one with a question, unless another battle had none, and what was right then.
constexpr const char* kLastCry = "lastCry";
constexpr const char* kLastRight = "lastRight";

bool isOnFoot(int type) {
    return fightsHandToHand(type) && !isOnHorse(type);
}

bool hasBow(int type) {
    return isManned(type) && getArms(type).spent != nullptr;
}

constexpr Dilemma kArchersNearby{Menace::Volley, Command::Charge, Command::Wait, Text::ArchersAreWeakUpClose};
constexpr Dilemma kWeary{Menace::Weariness, Command::Charge, Command::Wait, Text::TiredMenCannotFight};

bool hasSpear(int type) {
    return hasShield(type) && isOnFoot(type);
}

/// Where it takes counting to know who is more, nobody is asked about it.
bool areManyMore(int64_t men, int64_t others) {
    return men >= 2 * others;
}

/// Nobody runs at a crowd, and nobody fears a few.
void addByNumbers(std::vector<Dilemma>& dilemmas, const Situation& now) {
    // Whoever waits before archers is hit.
    if (areManyMore(now.foesMen, now.ownMen) && !hasBow(now.foes))
        dilemmas.push_back({Menace::Crowd, Command::Wait, Command::Charge, Text::NeverRunAtSoMany});
    if (areManyMore(now.ownMen, now.foesMen))
        dilemmas.push_back({Menace::Handful, Command::Charge, Command::Wait, Text::SoFewCannotStopUs});
}

std::vector<Dilemma> findForFoot(const Situation& now) {
    constexpr Dilemma kRiders{Menace::Charge, Command::Spears, Command::Shields, Text::SpearsStopHorses};
    constexpr Dilemma kArrows{Menace::Volley, Command::Shields, Command::Spears, Text::ShieldsStopArrows};
    constexpr Dilemma kNoArrows{Menace::Weariness, Command::Charge, Command::Wait, Text::NoArrowsNoDanger};
    // What is rare comes first.
    std::vector<Dilemma> dilemmas;
    if (isOnHorse(now.foes)) {
        if (hasSpear(now.own)) dilemmas.push_back(kRiders);
    } else if (hasBow(now.foes)) {
        if (now.vigour == Vigour::Spent) dilemmas.push_back(kNoArrows);
        dilemmas.push_back(hasSpear(now.own) ? kArrows : kArchersNearby);
        addByNumbers(dilemmas, now);
    } else if (isOnFoot(now.foes)) {
        if (now.vigour != Vigour::Fresh) dilemmas.push_back(kWeary);
        addByNumbers(dilemmas, now);
    }
    return dilemmas;
}

std::vector<Dilemma> findForArchers(const Situation& now) {
    if (!fightsHandToHand(now.foes)) return {};
    std::vector<Dilemma> dilemmas;
    if (hasSpear(now.foes))
        dilemmas.push_back({Menace::Shields, Command::Wait, Command::Shoot, Text::ShootWhenTheyComeOut});
    dilemmas.push_back({Menace::Charge, Command::Shoot, Command::Charge, Text::ArrowsAreFaster});
    return dilemmas;
}

std::vector<Dilemma> findForRiders(const Situation& now) {
    if (hasBow(now.foes)) return {kArchersNearby};
    std::vector<Dilemma> dilemmas;
    if (!fightsHandToHand(now.foes)) return dilemmas;
    if (isOnFoot(now.foes) && now.vigour != Vigour::Fresh) dilemmas.push_back(kWeary);
    // Spears stop them, however few there are.
    if (!hasSpear(now.foes)) addByNumbers(dilemmas, now);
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
        case Menace::Crowd:
            return Text::TheyAreManyMore;
        case Menace::Handful:
            return Text::TheyAreOnlyAFew;
    }
    return Text::None;
}

std::optional<Dilemma> chooseDilemma(const Situation& situation) {
    const Settings& settings = Settings::sharedInstance();
    std::vector<Dilemma> dilemmas = findDilemmas(situation);
    std::erase_if(dilemmas, [&](const Dilemma& dilemma) {
        const int cry = static_cast<int>(tellMenace(dilemma.menace, situation.foes));
        return cry == settings.getIntForKey(kLastCry);
    });
    if (dilemmas.empty()) return std::nullopt;
    const auto isOther = [last = settings.getIntForKey(kLastRight)](const Dilemma& dilemma) {
        return static_cast<int>(dilemma.right) != last;
    };
    const auto other = std::ranges::find_if(dilemmas, isOther);
    return other != dilemmas.end() ? *other : dilemmas.front();
}

void noteDilemma(const std::optional<Dilemma>& dilemma, int foesType) {
    Settings& settings = Settings::sharedInstance();
    const Text cry = dilemma ? tellMenace(dilemma->menace, foesType) : Text::None;
    settings.setValueForKey(std::to_string(static_cast<int>(cry)), kLastCry);
    if (dilemma) settings.setValueForKey(std::to_string(static_cast<int>(dilemma->right)), kLastRight);
}

bool isDrumsTurn() {
    return std::max(Settings::sharedInstance().getIntForKey(kFightsInTurn), 0) % 2 == 1;
}

void passTurn() {
    Settings& settings = Settings::sharedInstance();
    settings.setValueForKey(std::to_string(std::max(settings.getIntForKey(kFightsInTurn), 0) + 1), kFightsInTurn);
}
