#pragma once

#include <string>
#include <vector>

#include "engine/scene/Layer.h"

class Sprite;

/// Thirty men have got away from the Dawn Tower. They follow their lord through the snow to a village that has lit its
/// windows; last comes a boy who has saved their flag.
class WayHome final : public Layer {
public:
    /// The function runs when he is there.
    static Ref<WayHome> create(const Callback<>& over) { return make<WayHome>(over); }
    bool init(const Callback<>& over);

private:
    /// Somebody on his way.
    struct Walker {
        Node* node;
        /// 1 is at the village.
        float far;
    };

    void addVillagers();
    void add(const std::string& picture, float far, float high);
    /// All come nearer.
    void walk(float seconds);

    Sprite* m_pLand = nullptr;
    std::vector<Walker> m_vecWalkers;
};
