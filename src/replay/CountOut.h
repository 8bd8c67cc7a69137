#pragma once

#include <functional>

class Node;

/// Men are counted out one after the other, as they fall.
struct CountOut {
    static constexpr float kSeconds = 0.75f;
    /// Shows again and again how many are left, for as long as the node is there.
    static void begin(Node& node, int men, const std::function<void(int left)>& show);
};
