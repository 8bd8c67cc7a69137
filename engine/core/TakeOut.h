#pragma once

#include <algorithm>
#include <iterator>
#include <vector>

/// Takes all matching elements out of a list. They are handed to the caller, because their destructors may run code
/// that looks at the list again.
template <class T, class Condition>
std::vector<T> takeOut(std::vector<T>& list, const Condition& condition) {
    const auto first =
        std::stable_partition(list.begin(), list.end(), [&](const T& element) { return !condition(element); });
    std::vector<T> taken(std::make_move_iterator(first), std::make_move_iterator(list.end()));
    list.erase(first, list.end());
    return taken;
}
