#pragma once

#include "engine/render/Sprite.h"

/// A mammoth pulls the player's hall on a wagon, some of his people run along, and the land passes by. As large as the
/// window.
class MovingCity final : public Node {
public:
    /// Of the hall, and where it goes.
    struct Journey {
        int house;
        int level;
        int land;
    };
    static Ref<MovingCity> create(const Journey& journey) { return make<MovingCity>(journey); }
    bool init(const Journey& journey);

private:
    /// By its place in the picture, from the upper left corner.
    Sprite* put(const std::string& picture, Point at, int z, Point anchor = {0.5f, 0.5f});
    void addWagon(const Journey& journey);
    void addPeople(int house);
    void addPlants(int land);
    /// It is there again once it has gone out of sight.
    void addPassing(const std::string& picture, Point foot, float size, int z);

    Sprite* m_pLand = nullptr;
};
