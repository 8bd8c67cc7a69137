#pragma once

#include <optional>
#include <vector>

#include "replay/Ambush.h"
#include "replay/Army.h"
#include "replay/Fray.h"
#include "replay/GreatDeed.h"
#include "replay/Script.h"
#include "replay/WarBeast.h"

struct Survivors {
    OfBoth<std::vector<Army::Survivor>> inFront;
    OfBoth<std::optional<Point>> leaders;
    /// Null for a new one.
    Ref<Fray> fray;
    Ref<WarBeast> beast = nullptr;
};

/// What a round is told, and what follows from that before anybody moves.
struct RoundOptions {
    const BattlePiece& piece;
    /// Null for the first one, which begins with a banner, for which all else waits.
    const BattlePiece* before = nullptr;
    /// Who was left in it, where it has just been seen.
    Survivors survivors = {};
    /// Null for the last one.
    const BattlePiece* after = nullptr;
    /// Of the battle. In the last round they stay, and whoever is left of the others runs.
    BattleSide winners = BattleSide::Attack;
    /// The player's.
    BattleSide own = BattleSide::Attack;
    /// Where they fight, and where the beaten are, also in the next one.
    Node* field;
    /// Where lies what they have lost, below all who fight; null where it goes with the round.
    Node* litter = nullptr;
    /// The land behind them, as they are seen; null where it stays as it is.
    Node* view = nullptr;
    /// All soldiers of each side, also those who wait for their turn, where they are told together.
    std::optional<OfBoth<int64_t>> men = {};
    /// For what is seen before all who fight; null for the round itself.
    Node* above = nullptr;
    /// The teams have met, and their losses are there.
    Callback<> met = {};
    /// The blow falls, and with it the first of them.
    Callback<> struck = {};
    /// One leader has beaten the other.
    Callback<> decided = {};
    /// Somebody begins to speak above the field, or ends.
    Callback<bool> speaks = {};
    FieldLook look = FieldLook::Meadow;
    std::optional<Arrival> arrival = {};
    /// The winners rejoice too early: somebody comes in the next one.
    bool seemsWon = false;
    Ground ground = {};
    /// What the player has chosen, where it turns this round.
    std::optional<Choice> deed = {};
    OfBoth<Luggage> luggage = {};
    /// Where they shout, up in the sky.
    float cries = 0.688f;
    /// Whether the armies tell whose they are, how many, and how many fall: no panels do.
    bool areNamed = false;
    /// A kind of soldiers who stand among the attackers' own.
    int archers = 0;
    /// Of the battle, from 0: no two that follow each other are fought in the same way.
    int number = 0;
    /// His men wait for his order.
    bool isOrdered = false;
    /// What he orders then, in place of a charge at the drum's beat.
    std::optional<Dilemma> dilemma = {};
    /// So many of his men the right order saves.
    int saving = 0;
    /// He has given it, or another one, or none.
    Callback<bool> ordered = {};
    Script script = {};
    /// Nothing rises there on which somebody could stand: no horse climbs it.
    bool isFlat = false;
    /// So many of the player's men have fallen, while the clash is still to come.
    Callback<int> bled = {};

    /// The same team fought for a side in the round before.
    bool haveBegun(BattleSide side) const;
    /// A side's team hasn't been there before.
    bool comes(BattleSide side) const;
    /// Others of the same army have fought before it.
    bool isLedAsBefore(BattleSide side) const;
    /// Others take its place in the next round.
    bool leaves(BattleSide side) const;
    Formation getFormation() const;
    Army::Options getArmy(BattleSide side) const;
    /// All who fight behind it.
    Fray::Side getMen(BattleSide side) const;
};
