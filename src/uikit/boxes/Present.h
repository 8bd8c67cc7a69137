#pragma once

#include <string>

#include "engine/scene/Node.h"

/// What a parcel's pictures are called like, and a great chest's. A pack of the bag has its own.
inline constexpr const char* kParcel = "present/parcel";
inline constexpr const char* kChest = "present/chest";

/// A parcel or chest that is opened before the player's eyes: it shakes, and its cover flies off.
class Present {
public:
    /// Seconds.
    static constexpr float kUntilOpen = 0.36f;

    /// It takes the place of one that stands on a page; without that it comes into the middle of the window.
    Present(Node& ground, std::string name, Node* stand);

    /// It fades when so many seconds have passed. Gives back its mouth, from which things leap out.
    Point open(float fades);
    void showStand(bool isShown);

    Point getMiddle() const { return m_oGround.toNode(m_oPlace); }
    float getHeight() const { return m_fHeight; }

private:
    void throwCover();

    Node& m_oGround;
    std::string m_oName;
    Weak<Node> m_pStand;
    /// Of its middle, in the window.
    Point m_oPlace;
    float m_fHeight;
};
