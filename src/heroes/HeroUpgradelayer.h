#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/scene/Layer.h"
#include "model/heroes/Hero.h"

class Label;
class MenuItem;
class Sprite;
struct HeroGain;

/// The page on which a hero tries to gain a star, for soul fragments or for diamonds. It stays open for the next one.
class HeroUpgradelayer final : public Layer {
public:
    static Ref<HeroUpgradelayer> create(const Ref<Hero>& hero) { return make<HeroUpgradelayer>(hero); }
    bool init(const Ref<Hero>& hero);

private:
    /// One of the two ways to pay.
    struct Offer {
        Node* card;
        /// Null for diamonds, which every page counts.
        Label* held;
        Label* chance;
        MenuItem* raise;
    };

    /// A place on the board: so much of its width, and so many pixels above its foot.
    Point up(float x, float pixels) const;
    /// His stars, and he himself in what the next one brings him.
    void showStars(bool hasFailed = false);
    void addStars(Node& sky);
    void showPrize(Node& sky) const;
    void namePrize(Node& sky) const;
    void addOffers();
    /// The hero himself, large, once he has all stars.
    void showHighest();
    Offer addOffer(bool byDiamonds);
    /// Only the values that the star makes larger now.
    void showGains();
    void showGain(const HeroGain& gain, float x);

    void refreshUpgredLayer();
    void refreshOffer(bool byDiamonds);

    void callUpgradeHero(bool byDiamonds);
    void tryToRise(bool byDiamonds);
    void respUpgradeHero(int status, const std::vector<std::string>& gains);
    void setEffectsLayer();
    /// The star that he reached for trembles and breaks, and he sighs.
    void showFailure();

    Ref<Hero> m_pHero;
    Node* m_pPanel = nullptr;
    Node* m_pScene = nullptr;
    /// The star that he reaches for.
    Sprite* m_pNextStar = nullptr;
    Node* m_pGains = nullptr;
    Label* m_pFailureCount = nullptr;
    /// For soul fragments and for diamonds.
    std::array<Offer, 2> m_arrOffers{};
    /// In their place when there is no further star.
    Node* m_pHighest = nullptr;
};
