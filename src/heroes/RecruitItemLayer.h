#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "engine/scene/Node.h"
#include "localdb/TextConfig.h"
#include "localdb/rows/BaseHeroEx.h"
#include "uikit/people/HeroLook.h"

class Label;
class NineSlice;
class Skill;
class Sprite;

/// A hero whom the tavern offers, at his table: who he is, what he is good at, and how well he will grow.
/// Its foot is left free for the button that recruits him.
class RecruitItemLayer final : public Node {
public:
    /// Whoever sits aside looks at the one in the middle.
    enum class Seat : uint8_t { Left, Middle, Right };

    static Ref<RecruitItemLayer> create(Size size, Seat seat = Seat::Middle) {
        return make<RecruitItemLayer>(size, seat);
    }
    bool init(Size size, Seat seat);

    /// Nobody pays for whom he has.
    void showPrice(bool isShown);
    void setHero(const Ref<BaseHeroEx>& hero, float growth);
    /// He lifts his mug for a moment, and spins a coin.
    void drink();
    /// Whoever has been recruited has left his stool.
    void showGone(bool isGone);
    void spinCoin();
    /// What he is good for, and what he says.
    const std::string& getMerit() const;
    const std::string& getWords() const { return m_oStrWords; }
    /// The middle of the free place, and of his face.
    Point getFoot() const;
    Point getFace() const;

private:
    /// In pixels above the card's lower edge.
    Point up(float x, float pixels) const;
    /// Up to the table at which he sits.
    float getBoardHeight() const;
    void addPortrait();
    /// Between him and whoever sits on his left.
    void addPost();
    void addStars();
    /// What he does at his table; false where no picture shows it.
    bool showGuest(const char* deed);
    void setGrowth(float growth);
    void setQuality(const HeroLook& look);
    void setSkill();
    /// By how much, and for which soldiers.
    void addHelp(const Skill& skill, bool bringsSoldiers);
    /// Between his stars and his calling.
    void placeStrength();
    void setPrice();
    void say(const std::string& words);

    Ref<BaseHeroEx> m_pHero;
    Seat m_eSeat = Seat::Middle;
    /// Whether the player has no hero yet.
    bool m_bIsFirst = false;
    /// Behind his head, in the colour of his quality.
    Sprite* m_pHalo = nullptr;
    Sprite* m_pPortrait = nullptr;
    NineSlice* m_pFrame = nullptr;
    Label* m_pName = nullptr;
    /// With his quality, for those who know of it.
    Label* m_pType = nullptr;
    std::array<Sprite*, HeroLook::kMostStars> m_arrStars{};
    /// How strong he can become.
    Node* m_pGrowth = nullptr;
    /// What he is good for, in plain words.
    Label* m_pStrength = nullptr;
    Node* m_pHelp = nullptr;
    Label* m_pPrice = nullptr;
    Sprite* m_pCurrency = nullptr;
    /// What he says.
    Node* m_pWords = nullptr;
    std::string m_oStrWords;
};
