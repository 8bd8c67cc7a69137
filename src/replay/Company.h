#pragma once

#include <vector>

#include "replay/Fighter.h"

/// They follow the first of a team when nothing can stop it any more: a line of riders, or a wall of spears, which
/// comes from its own edge of the screen and goes back there.
class Company {
public:
    struct Options {
        BattleSide side;
        Ground ground;
        /// Where both armies fight.
        Node* field;
        /// Of the first one. The others differ a little.
        int looks;
        float tall;
        Color light = kWhite;
    };
    /// They get ready.
    explicit Company(const Options& options);

    /// Up to the first one's place, in a slanting line.
    void charge(Point first, float seconds);
    void strike();
    void cheer(float seconds);
    void goHome(float seconds);
    /// At once.
    void leave();

private:
    int getLooksOf(int man) const;
    void enter();

    Options m_oOptions;
    /// From one to the next.
    Point m_oStep;
    /// Nobody before they charge.
    std::vector<Ref<Fighter>> m_vecMen;
};
