#pragma once

#include <cstdint>
#include <string>

#include "base/Lifetime.h"

/// What is known of the session beside the player's records.
struct SessionValues {
    // The server that was chosen, and what the login said.

    inline static std::string& sm_serverName = ofSession<std::string>();
    inline static int& sm_iWhiteUser = ofSession(0);
    inline static int& sm_iIsnew = ofSession(-1);
    inline static std::string& sm_oStrGuid = ofSession<std::string>();
    inline static std::string& sm_oStrTzUserId = ofSession<std::string>();
    inline static int& sm_iLoginCountPerDevice = ofSession(0);
    inline static int64_t& sm_lMillisLogin = ofSession<int64_t>(0);
    inline static int64_t& sm_lServiceOpenDate = ofSession<int64_t>(0);
    /// The date of the last login as 20140315.
    inline static int& sm_iTimeToken = ofSession(0);
    inline static int& sm_iVersionMode = ofSession(0);

    // Activities, rewards and notices.

    inline static int& sm_iSysActStatus = ofSession(0);
    inline static bool& sm_bHasActivityReward = ofSession(false);
    inline static bool& sm_bCheckActivityOver = ofSession(false);
    /// The notice board was shown.
    inline static bool& sm_bAnnouncement = ofSession(false);
    inline static bool& sm_bSysNoticeBoard = ofSession(false);
    inline static int& sm_iSysNoticeBoard = ofSession(0);
    inline static int& sm_iRechargedDiamond = ofSession(0);
    inline static int& sm_iRewardLayer = ofSession(0);
    inline static int& sm_iFolkFreeDiamondCount = ofSession(0);
    inline static int& sm_iKindomFreeDiamondCount = ofSession(0);

    // The world boss. Server milliseconds.

    inline static bool& sm_bIsBossTime = ofSession(false);
    inline static int64_t& sm_llBossTime = ofSession<int64_t>(0);
    inline static int64_t& sm_llBossDuration = ofSession<int64_t>(0);

    // Where the player is.

    /// The land that the region map shows: 1 to 7, −1 before any.
    inline static int& sm_eLandType = ofSession(-1);
    inline static int& sm_iStairPrev = ofSession(-1);
    inline static bool& sm_bPullMenuOpen = ofSession(true);
    inline static bool& sm_bIsMission = ofSession(false);
    inline static int& sm_iNoviceGuideMissionID = ofSession(0);
};
