#pragma once

#include "engine/render/Sprite.h"
#include "engine/scene/Layer.h"

class ColorLayer;

/// What shows in front of all screens for a while, before a dusk that falls over them. The first touch sends it away.
class PassingLayer : public Layer {
public:
    static constexpr float kFade = 0.2f;
    static constexpr uint8_t kDusk = 191;
    /// What asks for a tap waits so long for it.
    static constexpr float kLongest = 60;

    /// The place is a fraction of the window, the time counts until it fades.
    bool init(Point place, float seconds, uint8_t dusk = kDusk);
    bool touchBegan(const Touch& touch) override;

protected:
    /// Holds what is shown.
    Node* getGroup() const { return m_pGroup; }
    /// With the ground.
    Node* getScene() const { return m_pScene; }
    /// Fills the window behind the group. It is there first, from edge to edge, and nothing grows before it: what
    /// stands on it rises from below, or has a way of its own.
    void addGround(const Ref<Node>& ground);
    /// Around this part of it the page stays as plain as before: what is pressed there does its work.
    void setCover(const Node* part) { m_pCover = part; }
    /// What else has to fade when it leaves.
    virtual void fade() {}
    float getFadeSeconds() const { return m_fFade; }
    virtual void leave();
    /// Nobody has touched it.
    virtual void passBy();

private:
    ColorLayer* m_pDusk = nullptr;
    Node* m_pScene = nullptr;
    Node* m_pGroup = nullptr;
    const Node* m_pCover = nullptr;
    float m_fFade = kFade;
    bool m_bHasGround = false;
    bool m_bLeaves = false;
};

/// As soon as one has seen it, a touch is meant for it and does nothing else; an earlier one was meant for what lies
/// below.
void keepTouchesOnceSeen(Node& shown);
/// What goes by itself fades so slowly: as long as it hides what lies below nobody presses that, and then each tap
/// counts.
inline constexpr float kPassesBy = 0.5f;
/// Some tap once more before they see the page that lay below what filled the window. For so long it hears nothing.
inline constexpr float kPageUnseen = 0.45f;

/// When a ground is there, and when all that rises before it has come.
inline constexpr float kGroundThere = 0.2f;
inline constexpr float kCastThere = 0.55f;
/// Comes from below the window to where it is, after so many seconds. Whoever ends behind something else rises with it.
void riseFromBelow(Node& cast, float wait = kGroundThere);

/// A burst of light behind something new: it opens after so many seconds and fades. The width counts in the pixels of
/// pictures.
Ref<Sprite> makeLightBurst(float width, float wait = 0);
/// Pale rays behind something great, which turn slowly for so many seconds.
Ref<Sprite> makeRays(float width, float seconds);
