/*
 * Chooses what the winners of a round shout. getShouts gathers what fits the two teams and the
 * place, and chooseShout drops the shout used last and picks one of the rest by the teams'
 * numbers, not by chance. The last shout is kept in one static variable that all callers share, so
 * it carries over from one battle to the next.
 */
#include "replay/Shouts.h"

#include <algorithm>
#include <vector>

#include "localdb/Texts.h"
#include "replay/Arms.h"

namespace {

void add(std::vector<Text>& shouts, std::initializer_list<Text> more) {
    shouts.insert(shouts.end(), more);
}

/// What the place makes the player's men say when they drive somebody out of it.
Text getPlacesShout(FieldLook look) {
    switch (look) {
        case FieldLook::Ruins:
            return Text::OutOfTheRuins;
        case FieldLook::Tombs:
            return Text::BackToYourGraves;
        case FieldLook::Woods:
            return Text::NoTreeWillHideYou;
        case FieldLook::Rocks:
            return Text::SmokeThemOut;
        default:
            return Text::ForOurHomes;
    }
}

std::vector<Text> getShouts(const WonRound& round) {
    const auto& [winner, loser, haveBegun, look, side] = round;
    const Arms& arms = getArms(winner.soldierType);
    // Traps and winners without men end here with a single shout; the order matters, as a trap
    // decides before the winner's kind is looked at.
    if (SoldierKind{loser.soldierType}.isTrap()) return {Text::WeAreThrough};
    if (!isManned(winner.soldierType)) return {arms.call};
    std::vector<Text> shouts;
    if (haveBegun) {
        shouts = {Text::OnceMore, Text::TheyWaver};
        if (side == BattleSide::Attack) add(shouts, {Text::WeAreThrough});
    } else {
        shouts = {arms.call, arms.order};
    }
    if (isManned(loser.soldierType)) {
        const bool areRiders = SoldierKind{loser.soldierType}.soldierClass() == 3;
        if (areRiders) add(shouts, {Text::OffTheirHorses});
        if (getArms(loser.soldierType).spent != nullptr && arms.shot == nullptr) add(shouts, {Text::BelowTheirArrows});
    }
    const int64_t men = winner.countBefore;
    const int64_t foes = loser.countBefore;
    // With 20 foes, 120 men or more mock them, and 40 or fewer on foot boast of standing firm.
    // Between the two neither is added.
    if (men >= 6 * foes) add(shouts, {Text::IsThatAllOfYou});
    if (!isOnHorse(winner.soldierType) && men <= 2 * foes) add(shouts, {Text::NotAStepBack});
    add(shouts, {getOath(winner)});
    if (!winner.roleName.empty()) add(shouts, {getPlacesShout(look)});
    return shouts;
}

}  // namespace

Text getOath(const ItemPiece& team) {
    // Whoever has no name or bears kVarnsName swears as the wolves do, whatever his house is.
    const bool servesWolves = team.roleName.empty() || team.roleName == kVarnsName;
    switch (servesWolves ? kWolves : team.house) {
        case RaceType::Ambrel:
            return Text::ForTheStag;
        case RaceType::Corvane:
            return Text::ForTheEagle;
        case RaceType::Sidrath:
            return Text::ForTheLion;
        case kWolves:
            return Text::TheirBootsAreMine;
        default:
            return Text::ForOurHomes;
    }
}

bool tellsHowItWent(Text shout) {
    return shout == Text::WeAreThrough || shout == Text::TheyWaver;
}

Text chooseShout(const WonRound& round) {
    static Text last = Text::None;
    std::vector<Text> shouts = getShouts(round);
    // Removes each copy of the last shout. A single shout stays even if it is the last one again,
    // since the choice below divides by the size of the list.
    if (shouts.size() > 1) std::erase(shouts, last);
    // 50 men against 30 give 350 + 90 = 440, and of six shouts 440 % 6 = 2 takes the third. A
    // negative sum counts as 0.
    const int64_t dice = int64_t{7} * round.winner.countBefore + int64_t{3} * round.loser.countBefore;
    last = shouts[static_cast<size_t>(std::max<int64_t>(dice, 0)) % shouts.size()];
    return last;
}
