#pragma once

#include "engine/actions/Action.h"
#include "engine/scene/Node.h"

struct Reward;

/// One thing that the player has gained, with its number: it comes before him, and flies home.
class FlyingReward final : public Node {
public:
    // In the pixels of pictures.
    static constexpr float kPicture = 116;
    static constexpr float kLeap = 120;
    /// It takes so long to come, and to go.
    static constexpr float kComesOut = 0.2f;
    static constexpr float kWayHome = 0.35f;
    /// So long it stands at the counter, and covers nothing beside it.
    static constexpr float kIsCounted = 0.2f;
    static constexpr float kHurries = 0.2f;

    struct Way {
        /// Where it comes to.
        Point place;
        Point home;
        /// When it sets out, and when it goes, in seconds.
        float comes;
        float leaves;
        /// When it has come home. Null for what nobody counts: it just fades.
        Ref<Action> landed;
    };

    /// The picture has this size in the pixels of pictures, and the number so much room in units.
    static Ref<FlyingReward> create(const Reward& reward, float size, float room) {
        return make<FlyingReward>(reward, size, room);
    }
    bool init(const Reward& reward, float size, float room);

    void fly(const Way& way);
    /// It goes home at once, wherever it is.
    void hurry();

private:
    Node* m_pAmount = nullptr;
    Point m_oHome;
};
