#pragma once

#include "model/DataModel.h"
#include "session/results/TroopChanges.h"

// What the server says of several marches, or foreign actions, at once. They have an end, and are alive as long as it
// is still to be asked for.

template <class Record>
void setAlive(const std::vector<Ref<Record>>& records, bool alive) {
    for (const Ref<Record>& record : records) record->setIsAlive(alive);
}

template <class Record>
void setEnd(const std::vector<Ref<Record>>& records, int64_t millis) {
    for (const Ref<Record>& record : records) record->setMillisEnd(millis);
}

/// They leave the model, but for marches that are on their way home. One that fights still is not, whatever comes next.
template <class Record>
void forget(const std::vector<Ref<Record>>& records) {
    for (const Ref<Record>& record : records) {
        if constexpr (std::is_same_v<Record, Marching>) {
            if (!record->getIsGoingHome() || record->getIsBattling()) endMarch(*record);
        } else {
            DataModel::sharedInstance()->remove(record.get());
        }
    }
}
