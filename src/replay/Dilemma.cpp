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
/// What the foes did in the last one with a question, unless another battle had none, and what was right then.
constexpr const char* kLastMenace = "lastMenace";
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
    // What is rare comes first.
    std::vector<Dilemma> dilemmas;
    if (isOnHorse(now.foes)) {
        if (hasSpear(now.own)) dilemmas.push_back(kRiders);
    } else if (hasBow(now.foes)) {
        dilemmas.push_back(hasSpear(now.own) ? kArrows : kArchersNearby);
        addByNumbers(dilemmas, now);
    } else if (isOnFoot(now.foes)) {
        if (now.areWeary) dilemmas.push_back(kWeary);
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
    if (isOnFoot(now.foes) && now.areWeary) dilemmas.push_back(kWeary);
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

std::optional<Dilemma> chooseDilemma(const Situation& situation) {
    const Settings& settings = Settings::sharedInstance();
    std::vector<Dilemma> dilemmas = findDilemmas(situation);
    std::erase_if(dilemmas, [&](const Dilemma& dilemma) {
        return static_cast<int>(dilemma.menace) + 1 == settings.getIntForKey(kLastMenace);
    });
    if (dilemmas.empty()) return std::nullopt;
    const auto isOther = [last = settings.getIntForKey(kLastRight)](const Dilemma& dilemma) {
        return static_cast<int>(dilemma.right) != last;
    };
    const auto other = std::ranges::find_if(dilemmas, isOther);
    return other != dilemmas.end() ? *other : dilemmas.front();
}

void noteDilemma(const std::optional<Dilemma>& dilemma) {
    Settings& settings = Settings::sharedInstance();
    settings.setValueForKey(std::to_string(dilemma ? static_cast<int>(dilemma->menace) + 1 : 0), kLastMenace);
    if (dilemma) settings.setValueForKey(std::to_string(static_cast<int>(dilemma->right)), kLastRight);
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
