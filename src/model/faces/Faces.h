#pragma once

#include "base/SceneTable.h"
#include "engine/scene/Stage.h"

// Faces are what others may ask of a screen: the screen implements one, and is found by its tag under the root layer.

/// The open screen with this tag; null when it is closed, or when no scene runs.
template <class Face>
Face* findScreen(int tag) {
    const Node* root = stage().getRootLayer();
    return root != nullptr ? dynamic_cast<Face*>(root->getChildByTag(tag)) : nullptr;
}

class TopBarFace {
public:
    static constexpr int kTag = iTAG_TOP_BAR;
    virtual ~TopBarFace() = default;
    virtual void refreshGrainTotal() = 0;
    virtual void refreshIronTotal() = 0;
    virtual void refreshRoleLevel() = 0;
    /// What the lord has of what the next level takes.
    virtual void refreshExperanceProgressBar(int experience, int needed) = 0;
    /// Lights or darkens the glow of a button.
    virtual void menuEffectsSwtich(int button, bool on) = 0;
};

class BottomBarFace {
public:
    static constexpr int kTag = iTAG_BOTTOM_BAR;
    virtual ~BottomBarFace() = default;
    virtual void refreshUnreadIcon() = 0;
};

class AllianceFace {
public:
    static constexpr int kTag = iTAG_ALLIANCE;
    virtual ~AllianceFace() = default;
    virtual void kickOutFromAlliance() = 0;
    virtual void allianceBeDisbanded() = 0;
    /// The player's grade: 1 the leader, down to 5.
    virtual int getOfficialID() const = 0;
    virtual void setOfficialID(int grade) = 0;
    virtual void setIsRefreshAlliance(bool refresh) = 0;
};

class MarketFace {
public:
    static constexpr int kTag = iTAG_MARKET;
    virtual ~MarketFace() = default;
    // Whether a page asks for its orders again when it is next shown.
    virtual void setGrainRequest(bool again) = 0;
    virtual void setIronRequest(bool again) = 0;
    virtual void setMyGoodsRequest(bool again) = 0;
};
