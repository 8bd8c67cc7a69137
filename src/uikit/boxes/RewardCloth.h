#pragma once

#include <string>
#include <vector>

#include "engine/scene/Node.h"
#include "uikit/boxes/RewardRows.h"

class Label;
struct Reward;

/// The cloth on which the player reads what he has gained, and what for.
class RewardCloth final : public Node {
public:
    static constexpr float kOpens = 0.1f;
    static constexpr float kCloses = 0.15f;

    static Ref<RewardCloth> create(size_t count, const std::string& heading, const std::string& details) {
        return make<RewardCloth>(count, heading, details);
    }
    bool init(size_t count, const std::string& heading, const std::string& details);

    const RewardRows& getRows() const { return m_oRows; }
    float getClothHeight() const { return m_oSize.height; }
    void addNames(const std::vector<Reward>& rewards);
    /// It is there as soon as the first one comes, and gone when the last one leaves: nobody looks at an empty one.
    void show(float comes, float leaves);

private:
    void addHead(const Ref<Label>& heading, const std::string& details);

    RewardRows m_oRows{};
    Size m_oSize;
};
