#pragma once

/// What holds for every player on this device, until the program ends.
struct ProgramValues {
    inline static int sm_iLanguageType = 1;
    /// Where the bottom bar's hero and backpack buttons stand: gained things fly there.
    inline static float sm_fHeroX = 0;
    inline static float sm_fBackPackX = 0;
    inline static bool sm_bForDownLoadRes = false;
    /// The daily recharge has not opened by itself yet.
    inline static bool sm_bNeedOpenMeiRiCZ = true;
};
