#pragma once

#include <span>

#include "replay/BattleField.h"

/// From where a blow is seen: whoever looks on comes nearer for a moment, and steps back again.
struct Eye {
    /// Of the window: it stays where it is.
    Point focus;
    float closeness;

    /// It follows from who fights, and how: no two rounds after each other are seen alike.
    static Eye choose(const BattlePiece& piece, int round);
    /// All are seen as they come, and then those who fight.
    static void comeNearer(std::span<Node* const> parts, float seconds);
    /// All of them grow smaller for a while, so that there is room below them, or as large as before, and the land
    /// behind them, if there is one, rises with them: as a share of the window's height, their ground ends there.
    /// Somebody else lets it happen, for they may stand still.
    static void makeRoom(Node& keeper, std::span<Node* const> parts, Node* land, float groundsEnd, bool isNeeded);
    /// At all who fight, in nodes that lie above one another, so that he is there when the blow falls.
    void look(std::span<Node* const> parts, float blow) const;
};
