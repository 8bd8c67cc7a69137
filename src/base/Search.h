#pragma once

#include <algorithm>
#include <vector>

#include "engine/core/Ref.h"

// Searches through lists of records and rows. The test gets each one by reference.

/// The first match; null when there is none.
template <class T, class Test>
T* findFirst(const std::vector<Ref<T>>& records, Test test) {
    const auto found = std::find_if(records.begin(), records.end(), [&test](const Ref<T>& row) { return test(*row); });
    return found != records.end() ? found->get() : nullptr;
}

/// Every match, in the list's order.
template <class T, class Test>
std::vector<Ref<T>> collect(const std::vector<Ref<T>>& records, Test test) {
    std::vector<Ref<T>> found;
    std::copy_if(records.begin(), records.end(), std::back_inserter(found),
                 [&test](const Ref<T>& row) { return test(*row); });
    return found;
}
