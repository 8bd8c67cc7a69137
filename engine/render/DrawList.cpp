#include "engine/render/DrawList.h"

#include <algorithm>
#include <cmath>
#include <ranges>

namespace {

/// What moves or fades less than this, in pixels and steps of colour, nobody sees.
constexpr float kUnseenWay = 0.5f;
constexpr int kUnseenStep = 3;

bool isNearly(const Corner& one, const Corner& other) {
    const auto isNear = [](int first, int second) { return std::abs(first - second) <= kUnseenStep; };
    return one.texel == other.texel && std::abs(one.pixel.x - other.pixel.x) < kUnseenWay &&
           std::abs(one.pixel.y - other.pixel.y) < kUnseenWay && isNear(one.color.red, other.color.red) &&
           isNear(one.color.green, other.color.green) && isNear(one.color.blue, other.color.blue) &&
           isNear(one.color.alpha, other.color.alpha);
}

/// How many of two rows are alike at their beginning, and how many of the others at their end.
template <class IsAlike>
std::pair<size_t, size_t> findMiddle(size_t one, size_t other, const IsAlike& isAlike) {
    const size_t most = std::min(one, other);
    size_t first = 0;
    while (first < most && isAlike(first, first)) ++first;
    size_t last = 0;
    while (first + last < most && isAlike(one - 1 - last, other - 1 - last)) ++last;
    return {first, last};
}

/// What is to be painted anew: upright parts of the frame that don't overlap.
class Parts {
public:
    void add(const DrawList::Batch& batch) {
        for (size_t i = 0; i < batch.triangles.count(); ++i) add(batch, i);
    }
    void addChanges(const DrawList::Batch& now, const DrawList::Batch& before) {
        if (!now.isPaintedLike(before)) {
            add(now);
            return add(before);
        }
        const size_t count = now.triangles.count();
        const size_t old = before.triangles.count();
        const auto isAlike = [&](size_t one, size_t other) { return now.triangles[one] == before.triangles[other]; };
        const auto [first, last] = findMiddle(count, old, isAlike);
        for (size_t i = first; i < std::max(count, old) - last; ++i) {
            if (count == old && isAlike(i, i)) continue;
            if (i < count - last) add(now, i);
            if (i < old - last) add(before, i);
        }
    }
    std::vector<Rect>& get() { return m_vecParts; }

private:
    /// More than these are not worth their calls.
    static constexpr size_t kMost = 24;

    void add(const DrawList::Batch& batch, size_t triangle) {
        add(batch.clip.intersection(getArea(batch.triangles[triangle])));
    }
    void add(Rect part) {
        if (part.width <= 0 || part.height <= 0) return;
        for (size_t i = 0; i < m_vecParts.size();) {
            const Rect common = part.intersection(m_vecParts[i]);
            if (m_vecParts.size() < kMost && (common.width <= 0 || common.height <= 0)) {
                ++i;
                continue;
            }
            part = part.united(m_vecParts[i]);
            m_vecParts.erase(m_vecParts.begin() + static_cast<ptrdiff_t>(i));
            i = 0;
        }
        m_vecParts.push_back(part);
    }

    std::vector<Rect> m_vecParts;
};

}  // namespace

bool DrawList::Batch::looksLike(const Batch& other) const {
    return isPaintedLike(other) && triangles == other.triangles;
}

bool DrawList::Batch::isPaintedLike(const Batch& other) const {
    return edition == other.edition && blend == other.blend && clip == other.clip;
}

Triangles& DrawList::add(Texture* texture, Blend blend, const Rect& clip, bool isDecoration) {
    if (m_uCount > 0) {
        Batch& last = m_vecBatches[m_uCount - 1];
        const bool fits = last.texture == texture && last.blend == blend && last.clip == clip;
        if (fits && last.isDecoration == isDecoration) return last.triangles;
    }
    if (m_uCount == m_vecBatches.size()) m_vecBatches.emplace_back();
    Batch& batch = m_vecBatches[m_uCount++];
    batch.texture = texture;
    batch.blend = blend;
    batch.clip = clip;
    batch.isDecoration = isDecoration;
    batch.edition = 0;
    return batch.triangles;
}

void DrawList::letGo() {
    for (Batch& batch : batches()) batch.texture = nullptr;
}

void DrawList::clear() {
    letGo();
    for (Batch& batch : batches()) batch.triangles.clear();
    m_uCount = 0;
}

bool DrawList::isStillLike(const DrawList& other) const {
    const auto still = std::views::filter([](const Batch& batch) { return !batch.isDecoration; });
    return std::ranges::equal(batches() | still, other.batches() | still, &Batch::looksLike);
}

void DrawList::calm(const DrawList& shown) {
    const size_t count = std::min(m_uCount, shown.m_uCount);
    for (size_t i = 0; i < count; ++i) {
        Triangles& triangles = m_vecBatches[i].triangles;
        const Triangles& old = shown.m_vecBatches[i].triangles;
        if (!m_vecBatches[i].isDecoration || triangles.indices != old.indices) continue;
        if (std::ranges::equal(triangles.corners, old.corners, isNearly)) triangles.corners = old.corners;
    }
}

std::vector<Rect> DrawList::findChanges(const DrawList& shown) const {
    const std::span<const Batch> now = batches();
    const std::span<const Batch> before = shown.batches();
    // What comes or goes moves those behind it on to other places.
    const auto [first, last] = findMiddle(now.size(), before.size(),
                                          [&](size_t one, size_t other) { return now[one].looksLike(before[other]); });
    const auto changed = now.subspan(first, now.size() - first - last);
    const auto gone = before.subspan(first, before.size() - first - last);
    Parts parts;
    if (changed.size() == gone.size()) {
        for (size_t i = 0; i < changed.size(); ++i) parts.addChanges(changed[i], gone[i]);
    } else {
        for (const Batch& batch : changed) parts.add(batch);
        for (const Batch& batch : gone) parts.add(batch);
    }
    return parts.get();
}
