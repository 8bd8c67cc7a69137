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

}  // namespace

bool DrawList::Batch::looksLike(const Batch& other) const {
    return edition == other.edition && blend == other.blend && clip == other.clip && triangles == other.triangles;
}

Rect DrawList::Batch::getArea() const {
    if (triangles.corners.empty()) return {};
    Point low = triangles.corners.front().pixel;
    Point high = low;
    for (const Corner& corner : triangles.corners) {
        low = {std::min(low.x, corner.pixel.x), std::min(low.y, corner.pixel.y)};
        high = {std::max(high.x, corner.pixel.x), std::max(high.y, corner.pixel.y)};
    }
    // Smooth edges reach a little further.
    low = {std::floor(low.x) - 1, std::floor(low.y) - 1};
    high = {std::ceil(high.x) + 1, std::ceil(high.y) + 1};
    return clip.intersection({low.x, low.y, high.x - low.x, high.y - low.y});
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
    const auto first = static_cast<size_t>(std::ranges::mismatch(now, before, &Batch::looksLike).in1 - now.begin());
    const size_t most = std::min(now.size(), before.size()) - first;
    size_t last = 0;
    while (last < most && now[now.size() - 1 - last].looksLike(before[before.size() - 1 - last])) ++last;
    const auto changed = now.subspan(first, now.size() - first - last);
    const auto gone = before.subspan(first, before.size() - first - last);
    std::vector<Rect> areas;
    const auto add = [&areas](const Rect& area) {
        if (area.width > 0 && area.height > 0) areas.push_back(area);
    };
    if (changed.size() != gone.size()) {
        for (const Batch& batch : changed) add(batch.getArea());
        for (const Batch& batch : gone) add(batch.getArea());
        return areas;
    }
    for (size_t i = 0; i < changed.size(); ++i) {
        if (changed[i].looksLike(gone[i])) continue;
        const Rect area = changed[i].getArea();
        const Rect old = gone[i].getArea();
        const Rect common = area.intersection(old);
        const bool isNear = common.width > 0 && common.height > 0;
        add(isNear ? area.united(old) : area);
        if (!isNear) add(old);
    }
    return areas;
}
