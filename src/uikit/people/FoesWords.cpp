/*
 * Looks up a hero's variant in a small fixed table and hands back what he says when he meets the
 * player, worries, is caught or has won.
 */
#include "uikit/people/FoesWords.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "model/world/RebelFight.h"

FoesWords getFoesWords(int hero) {
    static constexpr std::pair<int, FoesWords> kWords[] = {
        {kPaleMonk, {Text::MonkLaughs, Text::MonkWorries, Text::MonkIsCaught, Text::MonkHasWon}},
        {kGatekeeper, {Text::GiantLaughs, Text::GiantWorries, Text::GiantIsCaught, Text::GiantHasWon}},
        {kVarnsCaptain, {.isCaught = Text::CaptiveHaggles}}};
    // A variant that isn't listed gets words that are all Text::None.
    const auto* found = std::ranges::find(kWords, hero, &std::pair<int, FoesWords>::first);
    return found != std::end(kWords) ? found->second : FoesWords{};
}
