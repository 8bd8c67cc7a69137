#pragma once

#include <array>
#include <string>

#include "engine/core/Callback.h"
#include "engine/scene/Node.h"

class Label;

/// Two orders, of which the player gives one: each is a large card near his thumbs that shows what it does.
class OrderCards final : public Node {
public:
    struct Card {
        std::string order;
        /// Empty where the picture says it.
        std::string effect = {};
        /// As wide as the card.
        Ref<Node> picture;
        Callback<> given;
    };
    struct Options {
        std::array<Card, 2> cards;
        /// Of the cards, in the pixels of the widest screen.
        float height;
    };
    /// How much room a card has for its picture.
    static float getPictureWidth();
    /// Of the window: from its lower edge up to them.
    static constexpr float kY = 0.012f;

    static Ref<OrderCards> create(const Options& options) { return make<OrderCards>(options); }
    bool init(const Options& options);

private:
    /// Gives back what tells its effect; null where nothing does.
    Label* addCard(const Card& card, float x, float height);
};
