#pragma once

#include <vector>

#include "engine/render/Sprite.h"
#include "model/shop/Reward.h"

/// Money or goods that spout out of a place and heap up: the more was won, the higher. It stands on its place by the
/// middle of its foot.
class Windfall final : public Node {
public:
    /// Whether there is something of this kind to be heaped up.
    static bool canBe(const Reward& reward);
    /// It comes from its source after so many seconds, and fits into this room in the end.
    static Ref<Windfall> create(const Reward& reward, Size room, Point source, float wait) {
        return make<Windfall>(reward, room, source, wait);
    }
    bool init(const Reward& reward, Size room, Point source, float wait);
    /// All lies there at once.
    void finish();

private:
    struct Piece {
        Sprite* picture;
        Point place;
    };
    std::vector<Piece> m_vecPieces;
};
