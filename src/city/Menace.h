#pragma once

#include "engine/scene/Node.h"

class NamePlate;
class SignRoom;

/// As long as a new player is protected, Lord Varn's army gathers beyond the town's wall: tents at first, then his
/// banner and towers, and on the last day ranks with torches and a ram. It leaves with the protection.
class Menace final : public Node {
public:
    /// Lies on the map of the town.
    static void addTo(Node& map);
    static bool isNear();
    /// How many of his camps the player has beaten, of those that make him send for more.
    static size_t countVictories();
    /// The player has beaten one of them, and done nothing else yet.
    static bool hasJustLost();
    bool init(const Node& map);
    /// The player has tapped the tents or a fire: one of his men shouts something.
    void answer();
    /// His sign moves aside for buttons.
    void settle(SignRoom& room);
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
    int m_iAnswers = 0;
    // Null until he has said when.
    Node* m_pSign = nullptr;
    NamePlate* m_pCountdown = nullptr;
};
