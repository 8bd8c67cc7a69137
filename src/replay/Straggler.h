#pragma once

#include "replay/BattleField.h"
#include "replay/Fighter.h"

/// The smallest of the player's men, whose helmet is too large for him. He is in each battle, comes too late, and is
/// never hurt.
class Straggler final : public Node {
public:
    struct Options {
        BattleSide side;
        Ground ground;
        /// Among those who fight.
        Node* field;
        /// Of the others.
        int looks;
        Color light;
        /// In so many seconds it is all but over.
        float blow;
        bool wins;
    };
    /// The number of his pictures.
    static int getLooks(int others) { return others + 50 * kNeighbour; }
    static Ref<Straggler> create(const Options& options) { return make<Straggler>(options); }
    bool init(const Options& options);
    void leave();
    const Ref<Fighter>& getBoy() const { return m_pBoy; }

private:
    Ref<Fighter> m_pBoy;
};
