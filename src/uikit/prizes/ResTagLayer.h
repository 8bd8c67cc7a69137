#pragma once

#include "engine/scene/Layer.h"
#include "model/shop/Reward.h"

class Label;
class Sprite;

/// An icon with an amount beside it: a cost, a reward. It is centred on its place.
class ResTagLayer final : public Layer {
public:
    /// In the short form amounts above 9999 are shown in thousands.
    static Ref<ResTagLayer> create(RsType type, int64_t amount, float fontSize, bool shortForm = false);
    static Ref<ResTagLayer> create(std::string_view icon, int64_t amount, float fontSize, bool shortForm = false);
    /// The same for anything that the player can gain.
    static Ref<ResTagLayer> create(const Reward& reward, float fontSize);

    /// Of the amount.
    void setColor(Color color) override;
    /// The amount keeps its left edge.
    void setNumber(int64_t amount);

private:
    static Ref<ResTagLayer> create(const Ref<Node>& icon, std::string_view font, int64_t amount, float fontSize,
                                   bool shortForm);
    std::string getText(int64_t amount) const;
    void layOut();

    Node* m_pIcon = nullptr;
    Label* m_pAmount = nullptr;
    /// Where its place is, from its left edge.
    float m_fMiddle = 0;
    bool m_bShortForm = false;
};
