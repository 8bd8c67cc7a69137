#pragma once

#include <array>

#include "engine/scene/Node.h"
#include "localdb/TextConfig.h"

/// Two armies wait for the fight: their men shout at one another, those who attack make ready for it, and in the last
/// seconds all of them beat time.
class Standoff final : public Node {
public:
    struct Army {
        int looks;
        int soldiers;
        Text oath;
        bool attacks;
    };
    /// The first one stands on the left.
    using Armies = std::array<Army, 2>;

    static Ref<Standoff> create(const Armies& armies, Size size, int64_t begin) {
        return make<Standoff>(armies, size, begin);
    }
    bool init(const Armies& armies, Size size, int64_t begin);

private:
    /// Somebody of either side in turn.
    void shout();
    void beat();
    /// Again and again there is something new between them.
    void prepare();
    /// Some of them lean it against the wall.
    void bringLadder(float x);
    void bringCatapult(float x);
    void callFromWall(float x);
    /// As the attackers see it, by shares of the scene.
    Point getPlace(float x, float y) const;

    int64_t m_lBegin = 0;
    /// Who attacks; and whether they come from the right.
    int m_iAttackers = 0;
    bool m_bIsTurned = false;
    size_t m_iPrepared = 0;
    std::array<Text, 2> m_arrOaths{};
    std::array<Node*, 2> m_arrMen{};
    size_t m_iTurn = 0;
};
