#pragma once

#include <string>

#include "model/shop/Reward.h"
#include "uikit/boxes/PassingLayer.h"

/// A chest opens, large, and what lies in it flies to the player's bag.
class ChestLayer final : public PassingLayer {
public:
    /// The chest is called like its picture.
    static Ref<ChestLayer> create(const std::string& chest, const Rewards& contents) {
        return make<ChestLayer>(chest, contents);
    }
    bool init(const std::string& chest, const Rewards& contents);

private:
    /// It shakes, and opens.
    void addChest(const std::string& picture);
    Node* addReward(const Reward& reward, float x, float wait);
    void sendHome(Node* reward) const;
};
