#pragma once

#include "engine/scene/Node.h"
#include "model/shop/TreasureDraw.h"

class Label;
class MenuItem;
class ProgressBar;
class Sprite;
class TreasureWheel;

/// One of the two wheels, and what it costs to turn it.
class DrawPage final : public Node {
public:
    /// The function hears when the wheel begins to turn, and when it stands still again.
    static Ref<DrawPage> create(Pool pool, Size size, const Callback<bool>& turns) {
        return make<DrawPage>(pool, size, turns);
    }
    bool init(Pool pool, Size size, const Callback<bool>& turns);
    /// The light goes back to the first prize, and what a draw costs is looked up anew.
    void reset();

private:
    void addSaving();
    /// For whoever has no draws before the next day.
    void addWaiting();
    void refresh();
    void showSaving();
    /// What ten draws at once save.
    void showDiscount(const DrawPrice& price);
    /// It runs from the touch on, whatever the answer will be.
    void startWheel();
    /// Nothing was won.
    void stopWheel();
    void callStartRewardOne();
    /// All free ones of the day, one after the other.
    void drawNextFree();
    void callStartRewardTen();
    void drawTen();
    void respReward(int status, const std::vector<int>& cells);
    void respRewardTen(int status, const std::vector<int>& cells);
    void awardToast(int cell) const;
    /// What several draws have won stays until a touch.
    void showAll(const std::vector<int>& cells) const;

    Pool m_ePool = Pool::Folk;
    Callback<bool> m_oTurns;
    TreasureWheel* m_pWheel = nullptr;
    MenuItem* m_pOne = nullptr;
    /// Until the player has been told that it costs something now.
    bool m_bWasFree = false;
    MenuItem* m_pAll = nullptr;
    MenuItem* m_pTen = nullptr;
    /// The cells that the free ones in a row have won so far.
    std::vector<int> m_vecDrawn;
    Node* m_pWaiting = nullptr;
    Sprite* m_pSaving = nullptr;
    ProgressBar* m_pSaved = nullptr;
    Label* m_pSavedText = nullptr;
};
