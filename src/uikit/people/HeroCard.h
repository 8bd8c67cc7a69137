#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/scene/Node.h"
#include "model/heroes/HeroRules.h"
#include "model/heroes/Weapon.h"
#include "uikit/people/HeroLook.h"

class MenuItem;

struct HeroCardOptions {
    /// Of the page, as is where its upper edge lies.
    float height;
    float top;
    /// What stands around him: nothing, what he wears, or also the slots that are empty or locked.
    enum class Pieces : uint8_t { None, Worn, All };
    Pieces pieces = Pieces::None;
    /// What a tap on that does.
    Callback<> wayToPieces = {};
    HeroLook::Mood mood = HeroLook::Mood::Calm;
    /// Of whom he serves.
    int livery = 0;
};

/// A hero from edge to edge of a page: who he is and what he can do, with all that he wears.
class HeroCard final : public Node {
public:
    /// The player's own hero, on a tab of the hero screen. A tap turns the card.
    static HeroCard* addTo(Node* page, const Hero& hero);
    static HeroCard* addTo(Node* page, const Hero& hero, const HeroCardOptions& options);
    /// The same for any hero, but it doesn't turn.
    static HeroCard* addTo(Node* page, const Hero& hero, const std::vector<Ref<Weapon>>& worn,
                           const HeroCardOptions& options);
    bool init(const Hero& hero, const std::vector<Ref<Weapon>>& worn, Size size, const HeroCardOptions& options);

    /// His story and his skills. From now on a tap turns the card.
    void addBack(const Hero& hero);
    /// How far he can get. A card that turns tells it on its back.
    void addGrowth(const Hero& hero);
    /// He is the player's strongest.
    void addMark();
    /// What stands on it turns with him.
    Node* getFront() const;
    /// Where the middle of a slot lies, which count from 1; they stand on both sides of him.
    Point getSlotPlace(int slot) const;

private:
    MenuItem* addFace(const Ref<Node>& ground, const HeroLook& look);
    Ref<Node> paintFront(const std::string& scene) const;
    void addName(const Hero& hero, const HeroLook& look);
    void addLevel(int level, float left, float height);
    void addValues(const Hero& hero, const std::vector<Ref<Weapon>>& worn);
    void addPieces(const Hero& hero, const std::vector<Ref<Weapon>>& worn, const HeroCardOptions& options);
    void addStory(const Hero& hero);
    void callClickHero();

    MenuItem* m_pFront = nullptr;
    MenuItem* m_pBack = nullptr;
    bool m_bShowsFront = true;
};

/// What a card tells of a hero, with all that he wears: growth, attack, defence and command.
std::array<int64_t, 4> getCardValues(const Hero& hero, const std::vector<Ref<Weapon>>& worn);
/// Stands for the strongest of the player's heroes.
inline constexpr auto kStrongestSign = "emblem/crown.png";
/// Whoever begins reads fewer numbers of his heroes.
bool isExpert();
/// What stands on the back of a hero's card, marked up: his story, his skills, and a hint. The kind may be null.
std::string tellHeroStory(const BaseHero* kind, const std::array<HeroSkill, kSkillSlots>& skills,
                          std::string_view hint = {});
/// Turns a card about its vertical axis: the face in sight goes, and then the other one comes.
void turnCard(Node& shown, Node& hidden);
