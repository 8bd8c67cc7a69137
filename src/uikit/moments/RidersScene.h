#pragma once

#include <vector>

#include "engine/render/Sprite.h"

/// Riders gallop down a hill, up to whoever looks, and halt before him: as many as there are, and one sees each of
/// them. As large as the window.
class RidersScene final : public Node {
public:
    static constexpr float kSeconds = 3.4f;

    /// The looks are those of one of them.
    static Ref<RidersScene> create(int looks, int count) { return make<RidersScene>(looks, count); }
    bool init(int looks, int count);
    /// Their pictures, while something else is seen.
    static void readAhead(int looks);

private:
    struct Rider {
        Sprite* body;
        int looks;
        /// Where he halts: beside the middle, and how many times as far away as the first one.
        float aside;
        float far;
        float starts;
        /// Of his horse: how many of its leaps are over, and a half one.
        int steps = 0;
        bool isThere = false;
    };

    void addRiders(int looks, int count);
    void ride(float seconds);
    void move(Rider& rider) const;
    /// He is so many times as far away as the first one.
    void stand(const Rider& rider, float far) const;
    void raiseDust(const Rider& rider);

    std::vector<Rider> m_vecRiders;
    float m_fPassed = 0;
};
