#pragma once

#include <array>

#include "engine/scene/Node.h"
#include "localdb/rows/BaseHeroEx.h"
#include "uikit/panels/HeroLook.h"

class Label;
class Sprite;

/// A hero whom the tavern offers: who he is, how well he will grow, and what he costs.
class RecruitItemLayer final : public Node {
public:
    static Ref<RecruitItemLayer> create(Size size) { return make<RecruitItemLayer>(size); }
    bool init(Size size);

    void setHero(const Ref<BaseHeroEx>& hero, float growth);

private:
    void addPortrait();
    void addStars();
    void addPrice();
    void setGrowth(float growth);
    void setQuality(const HeroLook& look);
    void setMoeny();

    Ref<BaseHeroEx> m_pHero;
    Sprite* m_pPortrait = nullptr;
    Sprite* m_pFrame = nullptr;
    Label* m_pName = nullptr;
    Label* m_pType = nullptr;
    Label* m_pGrowth = nullptr;
    Label* m_pQuality = nullptr;
    std::array<Sprite*, HeroLook::kMostStars> m_arrStars{};
    Label* m_pPrice = nullptr;
    Sprite* m_pCurrency = nullptr;
};
