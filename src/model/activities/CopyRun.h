#pragma once

#include "base/SessionSingleton.h"
#include "model/Field.h"

/// A run through a copy of the dungeon; id 0 for none.
struct ProfileData {
    int64_t id = 0;
    int level = 0;
    int64_t heroid = 0;
    int gate = 0;
    int troopSize = 0;
    /// The copy's heroes still have something to say.
    bool isOpenDialog = false;
};

/// The player's last run through a copy.
class CopyRun : public Object, public SessionSingleton<CopyRun> {
public:
    ProfileData& getCopyData() { return m_oCopyData; }
    void setProfileData(const ProfileData& profile) { m_oCopyData = profile; }
    std::string profileToString() const;

    /// The player buys further attempts without being asked.
    FIELD(bool, CopyAutoBuy)

private:
    ProfileData m_oCopyData;
};
