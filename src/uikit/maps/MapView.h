#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/scene/Layer.h"
#include "uikit/widgets/TouchSprite.h"

struct MapViewOptions {
    /// The map is as high as its window and only goes to the sides, unless it is drawn nearer. Others go all ways.
    bool sideways = false;
    /// Two fingers draw the map nearer up to this scale, and back to the one it had at first. 0: they don't.
    float largestScale = 0;
    /// How much larger than that it is shown as long as nobody draws it.
    float nearer = 1;
    /// So much of the land goes on beyond each side of the map, in its units. It can be drawn in, too.
    float beyond = 0;
    /// A bar covers so much of the window's lower edge that the land may rise by this, in the window's units.
    float below = 0;
    /// A bar covers so much of its upper edge that the land may sink by this.
    float above = 0;
    int priority = 0;
    /// Finds what buttons and bars leave free of the window. A point that is shown comes into its middle. None: all of
    /// it.
    std::function<Rect()> findFree = {};
    /// A place on the map, with no other finger down.
    Callback<TouchSprite*> tapped = {};
    /// A short touch beside all places, at this point of the window.
    Callback<Point> tappedGround = {};
    /// After each change of the map's position or scale.
    Callback<> moved = {};
    /// A drag or a glide is over.
    Callback<> rested = {};
};

/// Shows a part of a map that is larger than the window. The player drags it, flings it, pinches it and taps what
/// stands on it; it never shows that the land ends somewhere.
class MapView final : public Layer {
public:
    /// The map, a node with its size, starts in the middle.
    static Ref<MapView> create(const Ref<Node>& map, const MapViewOptions& options = {});
    bool init(const Ref<Node>& map, const MapViewOptions& options);

    Node* getMap() const { return m_pMap; }
    /// Off: drags and pinches do nothing; taps do.
    void setMovable(bool movable);

    /// Goes there at once, as far as the edges let it.
    void setMapPosition(Point position);
    /// Shows a point of the map in the middle of what is free, as far as the edges let it.
    void showPoint(Point ofMap);
    /// Goes there in a moment, unless the player draws the map meanwhile, and so many times nearer than usual.
    void glideTo(Point ofMap, float nearer = 1);
    struct Look {
        Point ofMap;
        float nearer;
    };
    /// Glides wherever this looks, until it looks nowhere or the player touches the map. Null rests where it is.
    void follow(const std::function<std::optional<Look>()>& look);
    bool isFollowing() const { return m_oFollowed != nullptr; }
    bool isHeld() const { return !m_vecFingers.empty(); }
    /// The point of the map in the middle of what is free.
    Point getFreePoint() const;
    /// The point of the map in the middle of the window.
    Point getShownPoint() const;

    /// With it goes the touch of all that stands on the map.
    void setTouchEnabled(bool enabled) override;
    bool hearsTouchesWhileHidden() const override { return false; }
    bool touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void touchCancelled(const Touch& touch) override;
    void onExit() override;

private:
    struct Finger {
        int id;
        Point place;
    };
    /// What one finger did since it came down alone.
    struct Trail {
        Point way;
        float length = 0;
        float seconds = 0;
        /// Another finger came down meanwhile.
        bool isBroken = false;
    };

    /// In the window.
    Point getFreeMiddle() const;
    Point findPosition(Point shown) const;
    void startWay(Point ofMap, float nearer);
    void glide(float seconds);
    void lift(int finger);
    void pinch();
    void startGlide();
    void advance(float seconds);
    /// The position nearest to this one that keeps the window covered.
    Point clamp(Point position) const;
    void placeMap(Point position);
    /// Tells that the map has come to rest, if it moved.
    void settle();

    Node* m_pMap = nullptr;
    MapViewOptions m_oOptions;
    float m_fSmallestScale = 1;
    /// As the map is shown by itself.
    float m_fRestScale = 1;
    std::vector<Finger> m_vecFingers;
    /// Between two fingers; 0 until it is measured.
    float m_fSpan = 0;
    Trail m_oTrail;
    Point m_oGlideDirection;
    /// Units per frame.
    float m_fGlideSpeed = 0;
    /// What it shows and how large, where a glide begins and where it ends.
    struct Sight {
        Point point;
        float scale;
    };
    Sight m_oFrom{};
    Sight m_oGoal{};
    std::function<std::optional<Look>()> m_oFollowed;
    float m_fNearer = 1;
    /// How much of the glide is done.
    float m_fWay = 1;
    /// Its scale is not the player's choice.
    bool m_bIsNear = false;
    bool m_bMovable = true;
    bool m_bUnsettled = false;
};
