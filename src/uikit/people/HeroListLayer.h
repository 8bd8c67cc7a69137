#pragma once

#include "model/heroes/Hero.h"
#include "uikit/Things.h"
#include "uikit/lists/CardList.h"

/// Heroes to choose from, side by side.
class HeroListLayer final : public CardList {
public:
    static constexpr const char* kFrame = "SecondUIBG/buduiyingxiongkuang.png";

    static Ref<HeroListLayer> create(float width, const Callback<Hero*>& chosen) {
        return make<HeroListLayer>(width, chosen);
    }
    bool init(float width, const Callback<Hero*>& chosen);

    /// The first one is named like this. Where he suits the task best, his card shines and says so.
    void show(const std::vector<Ref<Hero>>& heroes, Thing first = Thing::None, bool isFirstFit = false);
    /// His card shines.
    void choose(const Hero* hero);

private:
    void fillCard(TableCell* frame, int index);
    void callHero(int index);

    std::vector<Ref<Hero>> m_vecHeroes;
    Callback<Hero*> m_oChosen;
    Thing m_eFirst = Thing::None;
    bool m_bIsFirstFit = false;
};
