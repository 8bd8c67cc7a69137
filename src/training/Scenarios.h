#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "localdb/TextConfig.h"
#include "training/WarGround.h"

class Lesson;
class WarLand;
struct Skirmish;

/// One thing that happens in a lesson.
using Deed = std::function<void(Lesson&)>;
using Deeds = std::vector<Deed>;

/// The lesson, as its steps play it.
class Lesson {
public:
    virtual ~Lesson() = default;

    virtual WarLand& getLand() const = 0;
    /// Shows a cell in the middle, as far as the edges of the land let it.
    virtual void locate(Point cell) = 0;
    virtual void setFocus(Point cell) = 0;
    virtual void locateFocus() = 0;
    virtual void setIsMovable(bool movable) = 0;
    /// The adviser says something; with the flag, the lesson goes on when the player has read it.
    virtual void addTipsLayer(Text text, bool forward) = 0;
    virtual void rmvTipsLayer() = 0;
    virtual void addMarchingTroop(const MarchOrder& order, const Deeds& arrived) = 0;
    /// Soldiers of a side attack those of the city.
    virtual void doAnimBattling(Point cell, bool shown, FlagType attackers = {}) = 0;
    /// The player watches a battle, which his own troop wins.
    virtual void showBattle(const Skirmish& battle, const Deeds& won) = 0;
    virtual void doAnimChaos(Point cell, bool shown) = 0;
    virtual void doAnimOnFire(Point cell, bool shown) = 0;
    virtual void doIconTroop(Point cell, bool shown) = 0;
    virtual void playLater(float seconds, const Deeds& deeds) = 0;
    /// To the cell that the player has chosen.
    virtual void moveOwnCity() = 0;
    virtual void missionComplete() = 0;
    /// On to the next step.
    virtual void eventMoveForward() = 0;
};

/// Which place the player has to tap for the lesson to go on.
struct Target {
    enum Kind { Nothing, City, AnyLand, Land } kind = Nothing;
    Point cell{};
    /// The player has given this order before: one tap is enough.
    bool isKnown = false;
};

/// What happens when the lesson comes to this step, and what it then waits for.
struct Step {
    Deeds deeds;
    Target target = {};
};

struct Scenario {
    /// How the land looks at the beginning.
    Deeds opening;
    /// After the last one the lesson is over.
    std::vector<Step> steps;
};

const Scenario& getScenario(WgType type);
