#pragma once

#include <vector>

#include "engine/scene/Node.h"
#include "replay/BattleField.h"

struct Arms;

/// All that a team throws at its foe at once. It comes down everywhere around them.
class Volley final : public Node {
public:
    /// Until the last one has landed.
    static constexpr float kSeconds = 0.85f;
    struct Options {
        BattleSide side;
        const Arms& arms;
        std::vector<Point> from;
        std::vector<Point> to;
        /// Where lies what has missed them.
        Node* litter;
        float wait;
        /// No two come down alike.
        int number;
        /// Of those who shoot: nobody has more than two arrows in the air.
        int men = 1000;
        /// Nobody will be left of those below: all who stand behind them shoot, too.
        bool isLast = false;
    };
    static Ref<Volley> create(const Options& options) { return make<Volley>(options); }
    bool init(const Options& options);

private:
    /// Of so many.
    void shoot(const Options& options, int shot, int shots);
    /// So many of them darken the ground.
    void castShadow(const Options& options);
    /// It sticks in the ground.
    void leaveSpent(const Options& options, Point place, float wait);
};

/// Beside those who fight in the field: an arrow is as long as an arm.
inline constexpr float kShotsSize = 0.75f;

/// So many arrows, or whatever they shoot, that they fill the air, from somewhere to somewhere else: places and heights
/// are shares of a window, as the side sees it that shoots.
struct Rain {
    BattleSide side;
    Rect from;
    Rect to;
    /// Above both.
    float high;
    float wait = 0;
    const char* shot = "shot/arrow.png";
    /// Of their pictures: larger beside whoever is seen near by.
    float size = kShotsSize;
};
void rainShots(Node& window, const Rain& rain);
