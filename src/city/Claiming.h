#pragma once

#include "city/BuildingParts.h"

/// An old hall becomes the player's: the flag of his house rises over it, and a wave of new tiles runs across its
/// roofs.
class Claiming final : public BuildingParts {
public:
    /// The hall's picture ends there.
    static Ref<Claiming> create(const Rect& frame) { return make<Claiming>(frame); }
    bool init(const Rect& frame);
    /// It will soon be seen.
    static void readAhead();

private:
    void showOldHall();
    void raiseFlag();
    /// One after another.
    void layTiles(int part);
};
