#pragma once

class Node;

/// Where the town can be scrolled to.
enum class PosiType { LeftEnd, Middle, RightEnd, NearRightEnd };

/// The inner city, as the novice guide and the links of the missions lead the player through it. The running root layer
/// may be one.
class GuidedTown {
public:
    virtual ~GuidedTown() = default;

    virtual void moveSpBgTo(PosiType place) = 0;
    /// Off: drags and pinches do nothing.
    virtual void setIsMovable(bool movable) = 0;
    virtual bool getIsMovable() const = 0;

    /// The first building of a kind, where it stands on the map. Null without one.
    virtual Node* getBuilding(int type) const = 0;
    /// The screen of the first building of a kind; null when it doesn't open.
    virtual Node* callOpenBuildForSpriteTag(int type) = 0;
    /// The same for the house with the lowest level.
    virtual Node* callOpenLowLevelBuild() = 0;
};
