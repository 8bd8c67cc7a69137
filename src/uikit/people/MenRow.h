#pragma once

#include <string>
#include <vector>

#include "engine/scene/Node.h"
#include "localdb/TextConfig.h"
#include "uikit/TextLook.h"

/// What becomes of some of the player's men.
struct MenShare {
    /// Of one of them.
    std::string picture;
    int count;
    Text words;
    Color color;
    /// As many as it was before the player did something about it; 0 if he hasn't.
    int before = 0;
};

/// All shares side by side, each with its picture, as large as they fit in. Nobody reads of none.
Ref<Node> createMenRow(const std::vector<MenShare>& shares, Size size, const ValueLook& look = kOnBoard);
/// The same in words: "29 come home, 8 fall".
std::string describeMen(const std::vector<MenShare>& shares);
