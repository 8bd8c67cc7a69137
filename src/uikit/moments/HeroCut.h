#pragma once

#include <string>

#include "uikit/maps/BattleSides.h"

/// Somebody comes into a battle, or to it: he sweeps in on a slanted band in his side's colour, as large as half the
/// window, beside great words in gold, and makes way for the fight.
class HeroCut final : public Node {
public:
    struct Options {
        BattleSide side;
        Colours colours;
        /// His picture.
        std::string figure;
        std::string title;
        std::string text;
        /// The picture of what it is about.
        std::string sign;
        /// From its first glimpse to its last.
        float seconds;
    };
    static Ref<HeroCut> create(const Options& options) { return make<HeroCut>(options); }
    bool init(const Options& options);
    /// Where somebody touches it (a world point) it flies apart, and the fight is seen at once.
    bool burst(Point world);

private:
    Node* m_pBand = nullptr;
};
