#pragma once

#include <array>

#include "engine/scene/Layer.h"
#include "model/city/TavernOffer.h"

class Label;
class MenuItem;
class ProgressBar;
class RecruitItemLayer;
class ReverseTimeLayer;
class Sprite;

/// The tavern: three heroes to recruit. Others come for a free refresh, of which one comes back each hour, or for
/// diamonds.
class TavernMainLayer final : public Layer {
public:
    static Ref<TavernMainLayer> create() { return make<TavernMainLayer>(); }
    bool init() override;
    bool touchBegan(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;

private:
    struct Row {
        RecruitItemLayer* card;
        MenuItem* recruit;
        Sprite* stamp;
    };

    /// Lower as soon as the adviser no longer speaks below them.
    void addRows(float foot);
    /// Below the cards.
    void addRefresh();
    void refresh();
    void showOffer(const Row& row, const TavernOffer& offer);
    void refreshFreeRefreshes();

    /// Whose card lies there; -1 for nobody's.
    int findGuest(Point place) const;
    /// All that there is to know of one of them.
    void meet(int index);
    /// One guest after the other shows off.
    void entertain();

    void callRefreshHeros();
    void reqRefreshHero();
    void respRefreshHero(int status);
    void callRecuritHero(int index);
    void reqRecruitHero(int index, bool byDiamonds);
    void respRecruitHero(int status);

    Node* m_pRoom = nullptr;
    float m_fFoot = 0;
    std::array<Row, kTavernOffers> m_arrRows{};
    /// Whether he can pay any of them.
    bool m_bHasChoice = false;
    size_t m_uTurn = 0;
    /// With all that a refresh takes.
    Node* m_pStrip = nullptr;
    MenuItem* m_pRefresh = nullptr;
    /// Until the player has been told that it costs something now.
    bool m_bWasFree = false;
    Label* m_pCount = nullptr;
    ProgressBar* m_pBar = nullptr;
    ReverseTimeLayer* m_pNext = nullptr;
};
