#pragma once

#include "engine/scene/Layer.h"
#include "training/Scenarios.h"
#include "training/WarLand.h"

class MapView;
class TouchSprite;

/// A lesson of the war training: the land, the adviser who explains, and the places that the player has to tap.
class WarGuideLayer final : public Layer {
public:
    static Ref<WarGuideLayer> create(WgType type, WgAwardStatus status) { return make<WarGuideLayer>(type, status); }
    bool init(WgType type, WgAwardStatus status);
    void setTouchEnabled(bool enabled) override;

    // What the steps of a lesson do.

    WarLand& getLand() const { return *m_pLand; }
    /// Shows a cell in the middle, as far as the edges of the land let it.
    void locate(Point cell);
    void setFocus(Point cell) { m_oPtFocus = cell; }
    void locateFocus() { locate(m_oPtFocus); }
    void setIsMovable(bool movable);
    /// The adviser says something; with the flag, the lesson goes on when the player has read it.
    void addTipsLayer(int text, bool forward);
    void rmvTipsLayer();
    void addMarchingTroop(const std::vector<Point>& path, int speed, FlagType flag, const Deeds& arrived);
    void doAnimBattling(Point cell, bool shown);
    void doAnimChaos(Point cell, bool shown);
    void doAnimOnFire(Point cell, bool shown);
    void doIconTroop(Point cell, bool shown);
    void playLater(float seconds, const Deeds& deeds);
    /// To the cell that the player has chosen.
    void moveOwnCity();
    void missionComplete();
    /// On to the next step.
    void eventMoveForward();

private:
    void addFrame();
    void play(const Deeds& deeds);
    void startStep();
    void refresh();

    void callPlace(const TouchSprite* place);
    Target getTarget() const;
    bool isExpected(Point cell) const;
    void showNode(Point cell);

    WgType m_eWgType{};
    WgAwardStatus m_eAwardStatus{};
    WgStage m_eWgStage = 0;
    bool m_bStageShown = false;
    MapView* m_pView = nullptr;
    WarLand* m_pLand = nullptr;
    Point m_oPtFocus;
    /// Where the city goes.
    Point m_oPicked;
    /// The adviser stands on the lower bar.
    float m_fBottomHeight = 0;
};
