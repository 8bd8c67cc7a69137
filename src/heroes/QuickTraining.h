#pragma once

#include "engine/scene/Node.h"
#include "heroes/WayCard.h"
#include "model/heroes/Hero.h"

class Label;
class MenuItem;
class ReverseTimeLayer;
class Sprite;

/// The card of the training window where a hero learns at once, for exploit or diamonds. This can be done so many
/// times; one comes back every five minutes, or all of them for diamonds.
class QuickTraining final : public Node {
public:
    static QuickTraining* addTo(Node* card, const Ref<Hero>& hero);
    bool init(const Ref<Hero>& hero, Size size);
    /// More will follow at once.
    bool isGoingOn() const { return m_iWaiting > 1; }

private:
    void addChoice();
    void addNext();
    void refresh();

    /// So many he can pay for, before the hero stands as high as his lord.
    int countUseful() const;
    /// How many one tap begins.
    int countAtOnce() const;
    void callChoice();

    void callSpeedTraining();
    void offerDiamondTraining();
    void reqDiamondTraining();
    void reqSpeedTrain(bool byDiamonds);
    void respSpeedTrain(int status);
    void offerRefill();
    void respRefill(int status);

    Ref<Hero> m_pHero;
    TrainingWorth m_oWorth;
    MenuItem* m_pTrain = nullptr;
    /// Where several would help, he chooses between one and all; else it says that they take no time, or when the next
    /// one comes back.
    Label* m_pTime = nullptr;
    /// How many there are now.
    Label* m_pLeft = nullptr;
    Node* m_pChoice = nullptr;
    Node* m_pWait = nullptr;
    ReverseTimeLayer* m_pNext = nullptr;
    Label* m_pAll = nullptr;
    Sprite* m_pChosen = nullptr;
    bool m_bIsAll = true;
    /// Of those that one tap began: how many are still to come, and what the hero has learnt in the others.
    int m_iWaiting = 0;
    int m_iLearnt = 0;
};

/// Whoever hasn't heard of quick trainings has one way to train a hero.
bool knowsQuickTraining();
