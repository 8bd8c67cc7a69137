#pragma once

#include "engine/scene/Layer.h"
#include "model/heroes/Hero.h"
#include "uikit/people/HeroBook.h"

class HeroListLayer;
class Label;
class Sprite;
class TabPages;

/// The player's heroes: a strip with all of them, and three tabs about the chosen one.
class HeroMainLayer final : public Layer, public HeroBook {
public:
    static Ref<HeroMainLayer> create() { return make<HeroMainLayer>(); }
    bool init() override;
    void showHero(Hero& hero, Tab tab) override;

private:
    void addStrip(Node& board);
    /// Of this tab, among those that are there.
    int getPlace(Tab tab) const;
    void fillTab(Node* page, const char* tab);
    void showTab(Node* page);
    void showCurrent();
    void refresh();
    /// On the tabs: a star that can be raised, and better equipment for this hero.
    void showWaiting();
    /// On the first free place beside the heroes.
    void addRecruit();
    void callClickHero(Hero* hero);

    Ref<Hero> m_pHero;
    /// Where he stands among the others.
    ptrdiff_t m_iPlace = 0;
    HeroListLayer* m_pStrip = nullptr;
    Label* m_pCount = nullptr;
    /// What the strip lies on.
    Sprite* m_pBench = nullptr;
    Node* m_pRecruit = nullptr;
    TabPages* m_pTabs = nullptr;
    /// Nobody needs a page for equipment before there can be any.
    bool m_bHasPieces = false;
};
