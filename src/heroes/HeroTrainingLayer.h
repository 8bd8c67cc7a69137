#pragma once

#include "engine/scene/Layer.h"
#include "heroes/WayCard.h"
#include "localdb/rows/BaseTraining.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroLessons.h"

class CheckBoxLyr;
class HeroDrill;
class ExperienceBar;
class Label;
class MenuItem;
class NamePlate;
class QuickTraining;
class ReverseTimeLayer;
struct Missing;

/// The window in which a hero gains experience: in a training of some hours, or in quick ones.
class HeroTrainingLayer final : public Layer {
public:
    static Ref<HeroTrainingLayer> create(const Ref<Hero>& hero) { return make<HeroTrainingLayer>(hero); }
    bool init(const Ref<Hero>& hero);

private:
    /// From this height of the panel on.
    void addHero(float foot);
    void addTraining(Node* card);

    void refresh();
    void showLevel();
    void showTraining();
    /// While he trains one sees that he is busy.
    void practise();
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
    /// What he has learnt, as far as the window has told.
    HeroProgress m_oShown{};
    /// The server has been told of the training's end, and hasn't answered yet.
    bool m_bIsEnding = false;
    Node* m_pPanel = nullptr;
    HeroDrill* m_pDrill = nullptr;
    /// Null for whoever has one way.
    QuickTraining* m_pQuick = nullptr;
    /// With his level.
    NamePlate* m_pName = nullptr;
    ExperienceBar* m_pExperience = nullptr;
    /// Where the player chooses how long.
    Node* m_pTimes = nullptr;
    CheckBoxLyr* m_pHours = nullptr;
    TrainingWorth m_oWorth;
    ReverseTimeLayer* m_pLeft = nullptr;
    MenuItem* m_pTrain = nullptr;
};
