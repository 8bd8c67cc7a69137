#pragma once

#include <string>

#include "city/WonderGoal.h"
#include "engine/scene/Layer.h"
#include "engine/text/TextStyle.h"
#include "protocol/VLProtocol.pb.h"

class MenuItem;

/// Tells a grown lord above his city's lower bar what he plays for: the next wonder, with the steps to it. A tap leads
/// to the one that he can do now, or to the place to which his troop is on its way.
class GoalPlate final : public Layer {
public:
    static Ref<GoalPlate> create() { return make<GoalPlate>(); }
    bool init() override;

private:
    void reqWonders();
    /// What has become of the goal meanwhile.
    void refresh();
    void build();
    /// Until they have been there, nothing else is next.
    void tellOfRiders(const TextStyle& style);
    /// From left to right: what is done, what comes now, and what comes then.
    void addSteps();
    /// Of what comes now: what to do, or how long it takes those who are on their way there.
    static std::string describeNow(const WonderGoal& goal);
    void go();

    getWorldMapInfo m_oWorld;
    WonderGoal m_oGoal;
    bool m_bIsAttacked = false;
    bool m_bIsOnTheWay = false;
    MenuItem* m_pPlate = nullptr;
};
