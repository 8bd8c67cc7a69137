#pragma once

struct DailyOffer {
    /// The daily recharge has not opened by itself yet. It does so once while the program runs, whoever plays.
    inline static bool sm_bNeedOpenMeiRiCZ = true;
};
