#pragma once

/// What the server says of an action whose time has passed, beside success.
enum ResultStatus {
    kNotYet = 11008,
    /// It has ended before, or was called back.
    kEnded = 19003,
    kNothingToAsk = 19004,
    kCannotBeRobbed = 19005,
    kNotCarriedOut = 19008,
    kBattleIsOver = 20001,
    kRobbed = 19501,

    kScoutsCaught = 19100,
    kForeignScoutsCaught = 19101,
    kScoutsSeen = 19102,
    kForeignScoutsSeen = 19103,
    kScoutsUnseen = 19104,
    kForeignScoutsUnseen = 19105,
    kNotScouted = 19106,
};
