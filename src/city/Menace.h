#pragma once

#include "engine/scene/Node.h"

class NamePlate;

/// As long as a new player is protected, Lord Varn's army gathers beyond the town's wall: tents at first, then his
/// banner and towers, and on the last day ranks with torches and a ram. It leaves with the protection.
class Menace final : public Node {
public:
    /// When he comes. Like all signs of the map it is seen where nothing lies on it.
    class Countdown final : public Node {
    public:
        static Ref<Countdown> create() { return make<Countdown>(); }
    };

    /// Lies on the map of the town.
    static void addTo(Node& map);
    static bool isNear();
    /// How many of his camps the player has beaten, of those that make him send for more.
    static size_t countVictories();
    /// The player has beaten one of them, and done nothing else yet.
    static bool hasJustLost();
    bool init(const Node& map);
    void onExit() override;

private:
    void look();
    static void tellWhyHeLeft();
    void gather();
    void leave();
    /// When he comes; a tap tells what that means.
    void addCountdown();
    void tellTime();

    /// What is shown now.
    int m_iNearness = 0;
    /// Null until he has said when.
    NamePlate* m_pCountdown = nullptr;
};
