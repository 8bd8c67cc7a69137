#pragma once

#include "engine/scene/Layer.h"
#include "model/activities/LoginDays.h"

class Label;
class MenuItem;
class ScrollView;
class getLoginMsg;

/// The days of the month as a wall of doors: behind each lies what it brings to whoever logs in. Days that the player
/// has missed can be made up for.
class GiftLogin final : public Layer {
public:
    static Ref<GiftLogin> create() { return make<GiftLogin>(); }
    bool init() override;
    void onEnter() override;
    /// Where a gift of today is claimed, in the window.
    Point getClaimPlace() const;

private:
    /// How often the player has come, and the price of a missed day.
    void showSums();
    void addList();
    void addScrollSign();
    void moveScrollSign();
    void reqGetLogininfo();
    void respGetLogininfo(const getLoginMsg& told);
    void showDays();
    void addDay(const NodeMsg& day, Point place);
    /// For the first day that can be claimed, and the first one that was missed.
    void showButtons();
    /// The first day that brings something.
    const NodeMsg* findBest() const;
    /// Brings it into sight.
    void showBest();
    void callAddLogin(int awardId);
    void reqGetLoginAward(int awardId, bool makesUp);
    void respGetLoginAward(int awardId, bool makesUp, int nextPrice);
    Point getPlace(size_t index) const;
    const NodeMsg* findFirst(int status) const;

    LoginDays m_oMonth;
    Node* m_pPanel = nullptr;
    Node* m_pSums = nullptr;
    ScrollView* m_pList = nullptr;
    Node* m_pThumb = nullptr;
    Node* m_pButtons = nullptr;
    /// Beside it stands the button for a day that was missed.
    bool m_bHasMissed = false;
    /// The day that was last brought into sight; 0 for none.
    int m_iBest = 0;
};
