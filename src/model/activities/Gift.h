#pragma once

#include "model/Field.h"

class getGiftProgress;

/// How far the player is with the rewards of the welfare centre.
class Gift final : public Object {
public:
    /// From the reply to getGiftProgress; null when its text is not complete.
    static Ref<Gift> createWithString(const getGiftProgress& progress);

    /// The day to sign in, and whether that was done.
    FIELD(int, SginDate)
    FIELD(int, SginProcess)
    /// Today's liveness, and the status of each of its boxes.
    FIELD(int, Activity)
    FIELD(std::vector<int>, ActivityProcess)
    FIELD(int, VipLevel)
    FIELD(std::vector<int>, VipProcess)
    /// The lord's level, and the levels whose gift was taken.
    FIELD(int, Level)
    FIELD(std::vector<int>, LevelProcess)
    /// How many players were invited, and the numbers whose gift was taken.
    FIELD(int, Invite)
    FIELD(std::vector<int>, InviteProcess)

    /// The pages of the centre where something can be taken; 0 for none.
    FIELD(std::vector<int>, CangetAwVec)

private:
    bool parse(std::string_view progress);
};
