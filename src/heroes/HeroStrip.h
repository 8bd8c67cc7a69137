#pragma once

#include "engine/scene/Node.h"
#include "model/heroes/Hero.h"

class Label;
class Sprite;
class TableCell;
class TableView;

/// All of the player's heroes, one below the other, and how many he may have. It sits by its centre.
class HeroStrip final : public Node {
public:
    /// The function hears the place of the hero whom the player taps.
    static Ref<HeroStrip> create(Size size, const Callback<int>& chosen) { return make<HeroStrip>(size, chosen); }
    bool init(Size size, const Callback<int>& chosen);

    /// The model's heroes have changed. The list stays where the player left it.
    void refresh(const Hero* current);

private:
    void addArrows();
    void fillCell(TableCell* cell, int index);
    void callClickHero(int index);
    void showArrows();

    Callback<int> m_oChosen;
    TableView* m_pList = nullptr;
    Label* m_pCount = nullptr;
    Sprite* m_pUp = nullptr;
    Sprite* m_pDown = nullptr;
    int64_t m_lSelected = 0;
};
