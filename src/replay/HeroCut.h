#pragma once

#include "replay/BattleField.h"

class BaseSkill;

/// A hero's skill works: he sweeps in on a slanted band in his side's colour, as large as half the window, with its
/// name in gold, and makes way for the blow.
class HeroCut final : public Node {
public:
    /// From its first glimpse to its last.
    static constexpr float kSeconds = 1;

    struct Options {
        BattleSide side;
        Colours colours;
        const HeroX& hero;
        const BaseSkill& skill;
        /// Until it comes.
        float wait = 0;
    };
    static Ref<HeroCut> create(const Options& options) { return make<HeroCut>(options); }
    bool init(const Options& options);
};
