#pragma once

#include <array>
#include <cstdint>

#include "base/SessionSingleton.h"
#include "engine/core/Callback.h"

class Building;
class Soldier;
class Training;

/// A prop that saves time in the camp or on the wall.
struct TimeSaver {
    int prop;
    int64_t millis;
};
/// Those that help this production, from the least to the most.
std::array<TimeSaver, 3> getTimeSavers(const Training& training);

/// Has soldiers and wall defences made for the main city, and hurries them. The player is told of a refusal; the
/// functions hear whether it was done, and false also when no answer came.
class TrainingMgr : public Object, public SessionSingleton<TrainingMgr> {
public:
    void reqProduceStart(const Building& building, const Soldier& soldier, int quantity,
                         const Callback<bool>& answered);
    /// Takes the prop itself, or its price in diamonds.
    void reqReduceTrainTime(const Ref<Training>& training, const TimeSaver& saver, bool byDiamonds,
                            const Callback<bool>& answered);
};
