#pragma once

#include <array>
#include <cstdint>
#include <optional>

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
std::array<TimeSaver, 3> getTimeSavers(int soldierType);
/// What the player has that would finish a production of so long at once, and how many of them that takes.
struct Haste {
    TimeSaver saver;
    int count;
};
std::optional<Haste> findHaste(int soldierType, int64_t millis);

/// Until they are there: a second more than it takes, so that the server is done when the client asks.
int64_t getTrainingSeconds(const Soldier& soldier, int quantity);
/// Of so many more soldiers, how many he could have at once with what he has to hurry them, in tens.
int countHastened(const Soldier& soldier, int most);
/// All that a production takes, in milliseconds. Drums bring its end nearer, and the work that they save is done.
int64_t getWholeTime(const Training& training);
/// How many more soldiers of a kind the main line's open mission asks for, beside those in training.
int64_t countAskedSoldiers(const Soldier& soldier);
/// Has soldiers or wall defences made for the main city.
void produceSoldiers(const Building& building, const Soldier& soldier, int quantity, const Callback<int>& answered);
/// Hurries a production. Takes the prop itself, or its price in diamonds.
void hurryTraining(const Ref<Training>& training, const TimeSaver& saver, bool byDiamonds,
                   const Callback<int>& answered);
