#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/scene/Node.h"
#include "model/heroes/HeroRules.h"
#include "model/heroes/Weapon.h"

class MenuItem;
struct HeroLook;

/// The large card of a hero: who he is and what he can do, with all that he wears. It sits by its centre.
class HeroCard final : public Node {
public:
    /// The card of the player's own hero, on a tab of the hero screen. A tap turns it.
    static HeroCard* addTo(Node* page, const Hero& hero);
    /// The same for any hero, as large, but it doesn't turn.
    static HeroCard* addTo(Node* page, const Hero& hero, const std::vector<Ref<Weapon>>& worn);
    /// Null when there is no picture for his quality.
    static Ref<HeroCard> create(const Hero& hero, const std::vector<Ref<Weapon>>& worn) {
        return make<HeroCard>(hero, worn);
    }
    bool init(const Hero& hero, const std::vector<Ref<Weapon>>& worn);

    /// His story and his skills. From now on a tap turns the card.
    void addBack(const Hero& hero);

private:
    /// On a ground of this picture.
    MenuItem* addFace(const Hero& hero, const char* behind);
    void addPortrait(const Hero& hero, const HeroLook& look);
    void addLevel(int level);
    void addValues(const Hero& hero, const std::vector<Ref<Weapon>>& worn);
    void addStory(const Hero& hero);
    void callClickHero();

    MenuItem* m_pFront = nullptr;
    MenuItem* m_pBack = nullptr;
    bool m_bShowsFront = true;
};

/// What a card tells of a hero, with all that he wears: growth, attack, defence and command.
std::array<int64_t, 4> getCardValues(const Hero& hero, const std::vector<Ref<Weapon>>& worn);
/// What stands on the back of a hero's card, marked up: his story, his skills, and a hint. The kind may be null.
std::string tellHeroStory(const BaseHero* kind, const std::array<HeroSkill, kSkillSlots>& skills,
                          std::string_view hint = {});
/// Turns a card about its vertical axis: the face in sight goes, and then the other one comes.
void turnCard(Node& shown, Node& hidden);
