#pragma once

#include <vector>

#include "engine/scene/Layer.h"

class Label;
class MenuItem;
class ScrollView;

/// The eleven lines of achievements.
class GiftAchivement final : public Layer {
public:
    static Ref<GiftAchivement> create() { return make<GiftAchivement>(); }
    bool init() override;
    void onEnter() override;

private:
    void reqFruition();
    void respAchievement(int status);
    /// What can be claimed comes first, then what is nearest to it; they stay there while the page is open.
    void sortLines();
    void showLines();
    void claim(int id);
    /// One after another.
    void claimAll(int lastId);
    void showTaken(int status);

    /// How many levels of all lines are reached.
    Label* m_pReached = nullptr;
    ScrollView* m_pList = nullptr;
    /// In the panel.
    float m_fTop = 0;
    float m_fBottom = 0;
    /// The height of a line's room, and how large its card is there.
    float m_fLine = 0;
    float m_fScale = 1;
    /// The lines end above the buttons.
    bool m_bHasFoot = false;
    MenuItem* m_pTakeAll = nullptr;
    std::vector<int> m_vecTypes;
    /// Diamonds that he hasn't seen yet.
    int m_iTaken = 0;
};
