#pragma once

#include "replay/BattleField.h"
#include "replay/Ground.h"

/// What stands behind those who fight: their banner. It counts in the pixels of the widest
/// screen, to the right, where the foe is.
class Followers final : public Node {
public:
    struct Options {
        Colours colours;
        const ItemPiece& team;
        Ground ground;
    };
    static Ref<Followers> create(const Options& options) { return make<Followers>(options); }
    bool init(const Options& options);

    /// From so far behind.
    void march(float way, float seconds);
    void pressForward(float seconds);
    void stepBack(float seconds);
    /// For a moment.
    void raiseBanner();
    /// A band covers their tops meanwhile.
    void hideBanner(float seconds);
    /// They turn round, and run so far.
    void goHome(float way, float seconds);
    /// They are beaten: their banner falls, and lies there.
    void yield(float way, float seconds);

private:
    void moveBy(float way, float seconds);

    Sprite* m_pBanner = nullptr;
};
