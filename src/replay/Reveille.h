#pragma once

#include <vector>

#include "replay/BattleField.h"

class Sprite;

/// The player's injured lie in their beds. Some leap out of them and run back into the ranks, and the others sleep on.
class Reveille final : public Node {
public:
    struct Options {
        BattleSide own;
        /// Of his soldiers' pictures.
        int looks;
        int men;
        /// So many of them get up.
        int rising = 0;
        /// They are on their way.
        Callback<> haveRisen = {};
        /// They are there, or nobody has healed them.
        Callback<> ended = {};
    };
    static Ref<Reveille> create(const Options& options) { return make<Reveille>(options); }
    bool init(const Options& options);
    /// They are healed.
    void getUp();

private:
    struct Bed {
        Sprite* picture;
        int looks;
    };
    void layBeds();
    /// From this one on.
    void snore(size_t first);
    /// Most have fewer beds than men.
    size_t countRisingBeds() const;
    /// As soon as they are seen, and healed.
    void rise();
    void leaveBed(const Bed& bed);
    void end() { m_oOptions.ended(); }

    Options m_oOptions;
    std::vector<Bed> m_vecBeds;
    bool m_bAreSeen = false;
    bool m_bAreHealed = false;
};
