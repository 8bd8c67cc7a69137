#pragma once

#include <vector>

#include "localdb/TextConfig.h"

class Marching;
class getWorldMapInfo;

/// What a grown lord plays for: the next wonder that isn't his alliance's, and the short way to it.
struct WonderGoal {
    struct Step {
        Text name;
        bool isDone;
        /// Leads to where it is done.
        void (*go)(int wonder);

        friend bool operator==(const Step&, const Step&) = default;
    };
    /// Its node; 0 once his alliance has them all.
    int wonder = 0;
    /// Lord Varn lives in it.
    bool isVarnThere = false;
    std::vector<Step> steps = {};

    /// The first step that is left, or the last one. Only for a wonder.
    const Step& getNext() const;

    friend bool operator==(const WonderGoal&, const WonderGoal&) = default;
};

/// The one next to his city comes first, then that of Lord Varn.
WonderGoal findWonderGoal(const getWorldMapInfo& world);
/// The troop that is on its way to take what the next step asks for. Null without one.
const Marching* findMarchFor(const WonderGoal& goal);
