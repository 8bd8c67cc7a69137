#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/scene/Layer.h"
#include "model/heroes/Hero.h"
#include "uikit/people/HeroPage.h"

class MenuItem;
class StarSky;
struct HeroGain;

/// The tab on which a hero tries to gain a star, for soul fragments or for diamonds.
class HeroUpgradelayer final : public Layer, public HeroPage {
public:
    static Ref<HeroUpgradelayer> create() { return make<HeroUpgradelayer>(); }
    void showHero(Hero* hero) override;

private:
    /// One of the two ways to pay.
    struct Offer {
        Node* card;
        /// His chance, how many soul fragments there are, and how often he has failed with diamonds.
        Node* facts;
        MenuItem* raise;
    };

    /// A place on the panel: so much of its width, and so many pixels above its foot.
    Point up(float x, float pixels) const;
    /// So much higher all stands above a note.
    float getRise() const;
    void addPanel(float foot);
    /// The hero himself, large, once he has all stars.
    void showHighest();
    Offer addOffer(bool byDiamonds);
    /// Only the values that the star makes larger now.
    void showGains();
    /// What he has now and will have.
    void compareValues(const std::vector<HeroGain>& gains);
    Node* addGain(const HeroGain& gain);
    void namePrize(float height);

    void refreshUpgredLayer();
    void refreshOffer(bool byDiamonds);

    void callUpgradeHero(bool byDiamonds);
    void tryToRise(bool byDiamonds);
    void celebrate(const Hero& hero, const std::vector<std::string>& gains);

    Ref<Hero> m_pHero;
    Node* m_pPanel = nullptr;
    StarSky* m_pSky = nullptr;
    Node* m_pGains = nullptr;
    /// For soul fragments and for diamonds.
    std::array<Offer, 2> m_arrOffers{};
    /// In their place when there is no further star.
    Node* m_pHighest = nullptr;
};
