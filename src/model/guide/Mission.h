#pragma once

#include "base/Lifetime.h"
#include "model/Field.h"
#include "model/ModelTypes.h"

/// The main line's current mission, as it is kept.
struct MissionState {
    int id = 0;
    int64_t lastTime = 0;
    bool isFinished = false;
};

/// A mission of the main line, or of the day, and how far it is.
class Mission final : public Object {
public:
    static Ref<Mission> create() { return Ref<Mission>::adopt(new Mission); }
    /// A copy of the main line's current mission.
    static Ref<Mission> getMissionPrimary();
    static void setMissionPrimary(const MissionState& state);
    /// The main line's mission came with the login.
    inline static bool& sm_bIsFromLogin = ofSession(false);

    FIELD(int, Id)
    FIELD(MissionStatus, Status)
    FIELD(MissionType, Type)
    /// Server milliseconds; for the main line the count that was reached so far.
    FIELD(int64_t, LastTime)
    /// What a daily mission earns, with the next one.
    FIELD(int, Experience)
    FIELD(int, Coin)

    /// Makes this the main line's current mission; false for a daily one.
    bool save() const;
};
