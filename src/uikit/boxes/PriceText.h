#pragma once

#include <string>

#include "engine/text/RichText.h"
#include "localdb/TextConfig.h"
#include "model/ModelTypes.h"

/// "You don't have enough coins. / Spend [25 diamonds] instead?"
struct PriceText {
    /// A line above the price.
    std::string first = {};
    std::string before = {};
    RsType type = RsType::Diamond;
    /// Where luck decides, the most that it may take.
    int64_t amount = 0;
    /// And the least, if that is less.
    int64_t least = 0;
    std::string after = {};
};

/// In as many lines as it needs in this width, with the amount in red behind its icon.
Ref<RichText> createPriceText(const PriceText& text, float width);

/// What the button says that pays it: these words, or where to get more diamonds when they don't suffice.
std::string getPayCaption(const PriceText& text, Text caption);
/// Whether hardly anything is left of what pays it.
bool emptiesPurse(const PriceText& text);
/// How much the player has of what pays it, and how much will be left. Null without a player.
Ref<Node> createPurse(const PriceText& text);
