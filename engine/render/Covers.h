#pragma once

#include <vector>

#include "engine/render/DrawList.h"

/// Where pictures without any transparency hide what a list paints before them.
class Covers {
public:
    Covers() = default;
    explicit Covers(const DrawList& list);
    /// What the batch hides of those with lower numbers.
    void add(size_t number, const DrawList::Batch& batch);

    /// Whether nothing of the batch can be seen in the end.
    bool hide(size_t number, const DrawList::Batch& batch) const;
    /// What can be seen in the end of a batch that shows within a rectangle: parts of it that don't overlap.
    std::vector<Rect> findOpen(size_t batch, const Rect& sight) const;

private:
    struct Cover {
        /// Counted from the first batch.
        size_t batch;
        Rect area;
    };
    std::vector<Cover> m_vecCovers;
};
