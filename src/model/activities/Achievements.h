#pragma once

#include "base/SessionSingleton.h"
#include "model/activities/Fruition.h"

/// How far the player is with his achievements.
class Achievements : public Object, public SessionSingleton<Achievements> {
public:
    RECORDS(Fruition, Fruition)
    void saveFruition(int id, int type, GiftStatus status, int progress);
};
