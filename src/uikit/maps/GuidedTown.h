#pragma once

class Node;

/// The inner city, as the links of the missions lead the player through it. The running root layer may be one.
class GuidedTown {
public:
    virtual ~GuidedTown() = default;

    /// The screen of the first building of a kind; null when it doesn't open.
    virtual Node* callOpenBuildForSpriteTag(int type) = 0;
    /// The same for the house with the lowest level.
    virtual Node* callOpenLowLevelBuild() = 0;
    /// Draws the newest building of a kind into the middle.
    virtual void showBuilding(int type) = 0;
    /// Whether the player sees one, and what it tells of itself.
    virtual bool isInSight(int type) const = 0;
};
