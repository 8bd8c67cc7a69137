#pragma once

class Node;

/// The land around the castle, as the links of the missions lead the player through it. The running root layer may be
/// one.
class GuidedCountry {
public:
    virtual ~GuidedCountry() = default;

    virtual void moveToHall() = 0;
    virtual void moveToFarm() = 0;
    /// The screen of the farm or the smelter with the lowest level, which may be open already. Null when it doesn't
    /// open.
    virtual Node* callOpenLowLevelBuildByTagID(int type) = 0;
    /// The card of the wild land of a kind that nobody holds yet.
    virtual void showWild(int kind) = 0;
};
