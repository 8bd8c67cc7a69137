#pragma once

#include "localdb/TextConfig.h"
#include "replay/BattleField.h"

/// A round that one side wins.
struct WonRound {
    const ItemPiece& winner;
    const ItemPiece& loser;
    /// The winners have won the round before, too.
    bool haveBegun;
    FieldLook look;
    /// Whoever stands at his own gate breaks through nowhere.
    BattleSide side = BattleSide::Attack;
};

/// What the winners shout: something that fits them, their foe and the place, and never the same twice in a row.
Text chooseShout(const WonRound& round);
/// What nobody says before it has happened.
bool tellsHowItWent(Text shout);
/// For their house, or for what they can carry away.
Text getOath(const ItemPiece& team);
