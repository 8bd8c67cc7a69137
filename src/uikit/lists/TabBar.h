#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/scene/Node.h"

class MenuItem;
class RadioMenu;
class ScrollView;

/// The tabs on top of a board. More of them than have room stand in a strip that the player drags. It brings the chosen
/// one into sight, and arrows at its ends tell whether there are more.
class TabBar final : public Node {
public:
    /// Tabs on a page of other tabs are smaller, and have no bar of their own.
    enum class Rank : uint8_t { First, Second };
    /// The first one is chosen. Null without the bar's picture.
    static TabBar* addTo(Node* board, const std::vector<std::string>& captions, Rank rank = Rank::First);
    bool init(const std::vector<std::string>& captions, Rank rank, const Ref<Node>& ground);

    /// Hears of each tab that the player chooses.
    void setChosen(const Callback<int>& chosen) { m_oChosen = chosen; }
    /// Lights a tab up, and no more.
    void choose(int index);
    MenuItem* getTab(int index) const;
    /// Of the board, below the tabs.
    float getRoom() const;

private:
    void addStrip(size_t tabs);
    void addArrow(size_t side, const char* picture, float x);
    void showArrows();
    /// As far as the strip reaches, to whole tabs.
    void moveStrip(float passed, float seconds);

    Callback<int> m_oChosen;
    RadioMenu* m_pMenu = nullptr;
    /// Null where all tabs have room.
    ScrollView* m_pStrip = nullptr;
    std::array<MenuItem*, 2> m_arrArrows{};
};
