#pragma once

#include <string>

#include "replay/BattleField.h"

/// Fresh soldiers come into a running fight: their leader's face above a ribbon with his words and their number. It
/// goes by itself.
class ArrivalRibbon final : public Node {
public:
    struct Options {
        /// From its own edge it comes.
        BattleSide side;
        Colours colours;
        /// The number of the leader's picture.
        int leader;
        std::string words;
        std::string men;
        float seconds;
    };
    static Ref<ArrivalRibbon> create(const Options& options) { return make<ArrivalRibbon>(options); }
    bool init(const Options& options);
};
