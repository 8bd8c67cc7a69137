#pragma once

#include <cstddef>

class Node;
class Team;

/// Who and what moves in the town.
class TownLife {
public:
    /// What is there at any time.
    static void addTo(Node& map);
    /// The larger the town has become, the more chimneys smoke, people are about and gardens bloom.
    void grow(Node& map, int stage);

    /// Fresh soldiers run from their camp to the gate.
    static void welcome(Node& map, const Team& soldiers);

private:
    size_t m_iChimneys = 0;
    size_t m_iWalkers = 0;
    size_t m_iTrades = 0;
    size_t m_iGardens = 0;
};
