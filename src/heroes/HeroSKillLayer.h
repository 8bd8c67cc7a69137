#pragma once

#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "model/heroes/HeroSlot.h"
#include "model/heroes/Skill.h"

class Label;
class MenuItem;
class Sprite;

/// A skill of a hero, which gets better for coins or diamonds, or gives way to another one.
class HeroSKillLayer final : public Layer {
public:
    static Ref<HeroSKillLayer> create(const HeroSlot& place) { return make<HeroSKillLayer>(place); }
    bool init(const HeroSlot& place);

private:
    void addSkill();
    Label* addNumber(Text caption, float y, float size);
    void addUpgrade();
    void addReplacement();
    static void addCaption(Node* way, Text caption, float y, float size);

    /// False when he has none there, or one that nobody knows.
    bool readSkill();
    void refresh();
    void showSkill();
    void showUpgrade();
    void showHighest();

    void callUpgrade();
    void reqUpgrade(bool byDiamonds);
    void respUpgrade(int status);
    /// Its picture leaps, and its next number becomes the present one.
    void celebrate();
    void callReplace();
    void offerReplacement();
    void reqReplace(bool byDiamonds);
    void respReplace(int status);

    HeroSlot m_oPlace;
    Ref<Skill> m_pSkill;
    /// He learnt it just now, in this window.
    bool m_bIsNew = false;
    Node* m_pPanel = nullptr;
    Sprite* m_pGrade = nullptr;
    Sprite* m_pIcon = nullptr;
    Label* m_pName = nullptr;
    Label* m_pLevel = nullptr;
    Label* m_pEffect = nullptr;
    Label* m_pNow = nullptr;
    Label* m_pNext = nullptr;
    Node* m_pScene = nullptr;
    Node* m_pNextLevel = nullptr;
    /// In the place of what the next level takes.
    Node* m_pHighest = nullptr;
    MenuItem* m_pUpgrade = nullptr;
    /// Null for whoever sees one way.
    MenuItem* m_pReplace = nullptr;
};
