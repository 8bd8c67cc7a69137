#pragma once

#include <array>

#include "engine/scene/Layer.h"
#include "model/heroes/Hero.h"

class Label;
class MenuItem;
class ProgressBar;
class ResTagLayer;

/// The dialog in which a hero tries to gain a star, for soul fragments or for diamonds. It stays open for the next one.
class HeroUpgradelayer final : public Layer {
public:
    static Ref<HeroUpgradelayer> create(const Ref<Hero>& hero) { return make<HeroUpgradelayer>(hero); }
    bool init(const Ref<Hero>& hero);

private:
    /// One of the two ways to pay.
    struct Offer {
        Node* card;
        Label* held;
        Label* chance;
        ProgressBar* bar;
        MenuItem* raise;
    };

    void addHero();
    /// Those that he has, and those that he will have.
    void showStars();
    void addOffers();
    /// The hero himself, large, once he has all stars.
    void showHighest();
    Offer addOffer(bool byDiamonds);
    void addFailures(Node* card);

    void refreshUpgredLayer();
    void refreshOffer(bool byDiamonds);

    void callUpgradeHero(bool byDiamonds);
    void respUpgradeHero(int status);
    void setEffectsLayer();

    Ref<Hero> m_pHero;
    Node* m_pPanel = nullptr;
    Node* m_pScene = nullptr;
    Node* m_pPicture = nullptr;
    Node* m_pStars = nullptr;
    ProgressBar* m_pFailures = nullptr;
    Label* m_pFailureCount = nullptr;
    /// For soul fragments and for diamonds.
    std::array<Offer, 2> m_arrOffers{};
    /// In their place when there is no further star.
    Node* m_pHighest = nullptr;
};
