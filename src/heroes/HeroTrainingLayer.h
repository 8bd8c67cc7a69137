#pragma once

#include "engine/scene/Layer.h"
#include "heroes/WayCard.h"
#include "localdb/rows/BaseTraining.h"
#include "model/heroes/Hero.h"

class CheckBoxLyr;
class ExperienceBar;
class GroovedBar;
class Label;
class MenuItem;
class ReverseTimeLayer;
struct Missing;
class Sprite;

/// The window in which a hero gains experience: in a training of some hours, or in quick ones.
class HeroTrainingLayer final : public Layer {
public:
    static Ref<HeroTrainingLayer> create(const Ref<Hero>& hero) { return make<HeroTrainingLayer>(hero); }
    bool init(const Ref<Hero>& hero);

private:
    void addHero();
    void addTraining();

    void refresh();
    void showLevel();
    void showTraining();
    void showTimeLeft();
    void callClickTime(int option);
    void showPrice();
    RsType getPay() const;
    /// What the chosen way lacks.
    Missing findMissing() const;

    void callTrain();
    void respTraining(int status);
    void reqTrainingEnd();
    void respTrainingEnd(int status, int experience);

    Ref<Hero> m_pHero;
    /// The chosen way to train him; null when there is none.
    Ref<BaseTraining> m_pOption;
    /// The one that his card shows.
    int m_iLevel = 0;
    /// The server has been told of the training's end, and hasn't answered yet.
    bool m_bIsEnding = false;
    Node* m_pPanel = nullptr;
    Node* m_pScene = nullptr;
    /// With his level.
    Sprite* m_pBadge = nullptr;
    ExperienceBar* m_pExperience = nullptr;
    /// Where the player chooses how long.
    Node* m_pTimes = nullptr;
    CheckBoxLyr* m_pHours = nullptr;
    TrainingWorth m_oWorth;
    Label* m_pLeftCaption = nullptr;
    ReverseTimeLayer* m_pLeft = nullptr;
    GroovedBar* m_pTimeBar = nullptr;
    MenuItem* m_pTrain = nullptr;
};
