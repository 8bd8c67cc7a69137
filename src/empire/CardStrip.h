#pragma once

#include <string>
#include <vector>

#include "engine/scene/Node.h"

struct NamedCard {
    Ref<Node> card;
    std::string name;
};
/// A strip of cards, each with its name below, and pale places behind them as far as the strip reaches. It shows whole
/// cards; where there are more, an arrow leads to them.
Ref<Node> createCardStrip(const std::vector<NamedCard>& cards, float height);
