#pragma once

#include "engine/scene/Node.h"
#include "heroes/WayCard.h"
#include "model/heroes/Hero.h"

class GroovedBar;
class Label;
class MenuItem;
class ReverseTimeLayer;

/// The card of the training window where a hero learns at once, for exploit or diamonds. This can be done so many
/// times; one comes back every five minutes, or all of them for diamonds.
class QuickTraining final : public Node {
public:
    static QuickTraining* addTo(Node* card, const Ref<Hero>& hero);
    bool init(const Ref<Hero>& hero, Size size);

private:
    void addCount();
    void refresh();

    void callSpeedTraining();
    void offerDiamondTraining();
    void reqDiamondTraining();
    void reqSpeedTrain(bool byDiamonds);
    void respSpeedTrain(int status);
    void offerRefill();
    void respRefill(int status);

    Ref<Hero> m_pHero;
    TrainingWorth m_oWorth;
    Label* m_pCount = nullptr;
    GroovedBar* m_pBar = nullptr;
    Label* m_pNextCaption = nullptr;
    ReverseTimeLayer* m_pNext = nullptr;
    MenuItem* m_pTrain = nullptr;
};
