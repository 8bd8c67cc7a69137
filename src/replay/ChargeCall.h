#pragma once

#include "engine/scene/Node.h"

/// All wait for the player's order: their drum lies large and glowing where his thumb is.
class ChargeCall final : public Node {
public:
    struct Options {
        /// Where the drum comes from.
        Point from;
        /// They can't wait any longer.
        float waits;
        bool isExplained;
        /// Hears whether he has given it.
        Callback<bool> answered;
    };
    static Ref<ChargeCall> create(const Options& options) { return make<ChargeCall>(options); }
    bool init(const Options& options);
    bool isWaiting() const { return m_pDrum != nullptr; }
    /// He gives it.
    void press() { end(true); }

private:
    void addDrum(Point from);
    void addHand();
    void end(bool isPressed);

    Callback<bool> m_oAnswered;
    Node* m_pDrum = nullptr;
    /// Null where he knows it.
    Node* m_pHand = nullptr;
};
