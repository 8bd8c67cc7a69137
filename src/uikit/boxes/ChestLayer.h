#pragma once

#include <string>

#include "model/shop/Reward.h"
#include "uikit/boxes/PassingLayer.h"

/// A chest opens, large, and what lies in it flies to the player's bag.
class ChestLayer final : public PassingLayer {
public:
    // In seconds: until the chest opens, from one thing that comes out of it to the next, and how long each flies.
    static constexpr float kUntilOpen = 0.5f;
    static constexpr float kBetween = 0.12f;
    static constexpr float kFlight = 0.28f;

    /// The chest is called like its picture.
    static Ref<ChestLayer> create(const std::string& chest, const Rewards& contents) {
        return make<ChestLayer>(chest, contents);
    }
    bool init(const std::string& chest, const Rewards& contents);

    /// The chest alone, as high as told in the pixels of pictures. It shakes, and opens.
    static Ref<Node> createChest(const std::string& picture, float height);

private:
    Node* addReward(const Reward& reward, float x, float wait);
    void sendHome(Node* reward) const;
};
