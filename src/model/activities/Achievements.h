#pragma once

#include "base/SessionSingleton.h"
#include "engine/core/Callback.h"
#include "localdb/rows/BaseFruition.h"
#include "model/activities/Fruition.h"

class getAchievementAward;
class getRoleFinishAchievement;

/// How many lines of achievements there are, each with its levels.
inline constexpr int kAchievementTypes = 11;
inline constexpr int kAchievementLevels = 10;

/// Of an achievement, from 1 and from 0 on.
constexpr int getAchievementType(int id) {
    return id % 1000 / 10 + 1;
}
constexpr int getAchievementLevel(int id) {
    return id % 10;
}

/// How far the player is with his achievements. Of each line only the current one is listed; a line without one is
/// finished.
class Achievements : public Object, public SessionSingleton<Achievements> {
public:
    RECORDS(Fruition, Fruition)
    void saveFruition(int id, int type, GiftStatus status, int progress);

    /// Asks for all of them; the wait layer can cover the screen meanwhile.
    void reqFruition(bool waits, const Callback<int>& answered);
    /// The row of a line's current achievement, with how far the player is; null when there is no such row.
    Ref<BaseFruition> getFruitionByType(int type) const;
    /// Claims an achievement: its line goes on with the next one. The function hears how many diamonds that has
    /// brought.
    void claim(int id, const Callback<int, int>& answered);

private:
    int takeFruition(const getRoleFinishAchievement& told);
    void goOn(int claimedId, const getAchievementAward& next);
};
