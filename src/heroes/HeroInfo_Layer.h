#pragma once

#include "engine/scene/Layer.h"
#include "model/heroes/Hero.h"
#include "uikit/people/HeroPage.h"

class GroovedBar;
struct Missing;
enum class Text : int;

/// The first tab of the hero screen: the hero's card, his experience and his skills. From here he is trained, taught
/// and dismissed.
class HeroInfo_Layer final : public Layer, public HeroPage {
public:
    static Ref<HeroInfo_Layer> create() { return make<HeroInfo_Layer>(); }
    bool init() override;

    void showHero(Hero* hero) override;
    void setWayToPieces(const Callback<>& way) override { m_oWayToPieces = way; }

private:
    void addDismissal();
    /// He could lead many more than these.
    void addSoldiers(int64_t led);
    void addExperience();
    /// He can't outgrow his lord: this row says so in the place of his experience, and leads on.
    void addWayToLordLevel(float height, const Missing& level);
    void addSkills();
    // Of a row at this height.
    void addCaption(Text caption, float height);
    Ref<GroovedBar> makeBar(float percent) const;
    void writeOnBar(const std::string& text, float height);

    void callHeroTraining();
    void callSkill(int slot);
    void callHeroDismissed();
    void reqDismissalHero(const Ref<Hero>& hero);

    Ref<Hero> m_pHero;
    Callback<> m_oWayToPieces;
};
