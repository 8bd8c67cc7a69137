#include "engine/render/DrawList.h"

#include <algorithm>
#include <ranges>

bool DrawList::Batch::looksLike(const Batch& other) const {
    return edition == other.edition && blend == other.blend && clip == other.clip && triangles == other.triangles;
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

bool DrawList::looksLike(const DrawList& other) const {
    return std::ranges::equal(batches(), other.batches(), &Batch::looksLike);
}

bool DrawList::isStillLike(const DrawList& other) const {
    const auto still = std::views::filter([](const Batch& batch) { return !batch.isDecoration; });
    return std::ranges::equal(batches() | still, other.batches() | still, &Batch::looksLike);
}
