#pragma once

#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "training/Scenarios.h"
#include "training/WarLand.h"

class MapView;
class TouchSprite;

/// A lesson of the war training: the land, the adviser who explains, and the places that the player has to tap.
class WarGuideLayer final : public Layer, public Lesson {
public:
    static Ref<WarGuideLayer> create(WgType type, WgAwardStatus status) { return make<WarGuideLayer>(type, status); }
    bool init(WgType type, WgAwardStatus status);
    void setTouchEnabled(bool enabled) override;

    // What the steps of a lesson do.

    WarLand& getLand() const override { return *m_pLand; }
    void locate(Point cell) override;
    void setFocus(Point cell) override { m_oPtFocus = cell; }
    void locateFocus() override { locate(m_oPtFocus); }
    void setIsMovable(bool movable) override;
    void addTipsLayer(Text text, bool forward) override;
    void rmvTipsLayer() override;
    void addMarchingTroop(const MarchOrder& order, const Deeds& arrived) override;
    void doAnimBattling(Point cell, bool shown, FlagType attackers) override;
    void showBattle(const Skirmish& battle, const Deeds& won) override;
    void doAnimChaos(Point cell, bool shown) override;
    void doAnimOnFire(Point cell, bool shown) override;
    void doIconTroop(Point cell, bool shown) override;
    void playLater(float seconds, const Deeds& deeds) override;
    void moveOwnCity() override;
    void missionComplete() override;
    void eventMoveForward() override;

private:
    void addFrame();
    void callBack();
    void play(const Deeds& deeds);
    void startStep();
    void refresh();

    void callPlace(const TouchSprite* place);
    /// Nothing is left for the player to do but to watch.
    bool isWon() const;
    void report();
    /// What this step waits for, or a later one.
    Target getTarget(WgStage ahead = 0) const;
    /// Whether the adviser asks for a tap on what lies there.
    bool isAskedFor(Point place) const;
    bool isExpected(Point cell) const;
    void showNode(Point cell);

    WgType m_eWgType{};
    WgAwardStatus m_eAwardStatus{};
    WgStage m_eWgStage = 0;
    bool m_bStageShown = false;
    bool m_bReported = false;
    /// The player has tapped the place of the next step while the adviser spoke of it.
    bool m_bForestalled = false;
    MapView* m_pView = nullptr;
    WarLand* m_pLand = nullptr;
    Point m_oPtFocus;
    /// Where the city goes.
    Point m_oPicked;
    /// The adviser stands on the lower bar.
    float m_fBottomHeight = 0;
};
