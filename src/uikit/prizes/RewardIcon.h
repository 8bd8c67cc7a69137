#pragma once

#include "engine/render/Sprite.h"
#include "model/shop/Reward.h"
#include "uikit/widgets/HeldHint.h"

/// In a frame, as what lies in the bag; alone, where its place is its frame; or free in the light, on a pedestal that
/// bears its count.
enum class RewardLook : uint8_t { Framed, Alone, OnPedestal };

/// What the player can gain or has, with its count. It tells what it is while a finger rests on it.
class RewardIcon final : public HeldHint {
public:
    static Ref<RewardIcon> create(const Reward& reward, RewardLook look = RewardLook::Framed) {
        return make<RewardIcon>(reward, look);
    }
    bool init(const Reward& reward, RewardLook look);

    const Reward& getReward() const { return m_oReward; }
    /// On a pedestal. One needs no number, unless there are more of what stands beside it.
    void writeCount();

protected:
    Ref<Node> makeHint() const override;

private:
    void addFramed();
    void addAlone();
    void addOnPedestal();

    Reward m_oReward;
};

/// The picture alone; a close sign where there is none.
Ref<Sprite> createRewardPicture(const Reward& reward);
/// The thing itself, without a ground; of heroes the same as above.
Ref<Sprite> createPrizePicture(const Reward& reward);
/// The same for a stage of its own.
Ref<Sprite> createLargePrizePicture(const Reward& reward);
/// Of heroes and pieces of equipment it tells the quality.
std::string getRewardFrame(const Reward& reward);
/// How many there are, on a dark plate in the lower right corner of a tile. One needs no number.
void showAmount(Node& tile, int64_t amount);
std::string getRewardName(const Reward& reward);
/// Short from a million on.
std::string writeRewardAmount(int64_t amount);
/// What it is good for, in a sentence.
std::string getRewardDescription(const Reward& reward);
/// What it says about itself; null where there is nothing to say.
Ref<Node> createRewardHint(const Reward& reward);

/// A row of icons about the place; without rewards it is empty. The gap between two is in the pixels of pictures.
Node* uiAddRewards(Node* panel, const Rewards& rewards, float x, float y, float gap = 30,
                   RewardLook look = RewardLook::Framed);
/// The same on pedestals, with their names below. The icons grow so many times at most, as far as the panel is wide
/// enough. The first one can be so many times larger than the others; of an odd number it stands in the middle.
Node* uiAddNamedRewards(Node* panel, const Rewards& rewards, float x, float y, Color color, float largest = 1,
                        float first = 1);
