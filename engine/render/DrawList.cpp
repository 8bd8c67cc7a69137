/*
 * Collects triangles into batches, finds a cheaper order to paint them in, and works out which
 * parts of a frame differ from the one shown. Ordering and comparing go by edition and picture,
 * which add() leaves blank, so these have to be filled in first. calm() belongs before a
 * comparison, since it makes tiny differences vanish. findChanges() walks both lists side by side,
 * with a Sequence for each, while Parts gathers the areas of differing triangles into rectangles
 * without overlap.
 */
#include "engine/render/DrawList.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <ranges>

#include "engine/render/Covers.h"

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

Rect getArea(const DrawList::Batch& batch) {
    Rect area;
    for (size_t i = 0; i < batch.triangles.count(); ++i) {
        const Rect one = getArea(batch.triangles[i]);
        area = i == 0 ? one : area.united(one);
    }
    return area.intersection(batch.clip);
}

/// How many of two rows are alike at their beginning, and how many of the others at their end.
template <class IsAlike>
std::pair<size_t, size_t> findMiddle(size_t one, size_t other, const IsAlike& isAlike) {
    const size_t most = std::min(one, other);
    size_t first = 0;
    while (first < most && isAlike(first, first)) ++first;
    // Counting from the end stops where the beginning left off, so no element counts twice: for a
    // b c and a b x c the result is 2 and 1, which leaves only x between them.
    size_t last = 0;
    while (first + last < most && isAlike(one - 1 - last, other - 1 - last)) ++last;
    return {first, last};
}

/// The batches of a frame that haven't been compared yet, and what hides them in the end.
struct Sequence {
    std::span<const DrawList::Batch> batches;
    const Covers& covers;
    size_t next = 0;

    bool isAtEnd() const { return next == batches.size(); }
    size_t countLeft() const { return batches.size() - next; }
    const DrawList::Batch& front() const { return batches[next]; }
    /// How many come before the first that is painted like this one.
    size_t find(const DrawList::Batch& one) const {
        // With none found the result equals countLeft(), which findChanges() takes as the sign
        // that nothing matches.
        const auto isAlike = [&one](const DrawList::Batch& other) { return other.isPaintedLike(one); };
        return static_cast<size_t>(std::ranges::find_if(batches.subspan(next), isAlike) - batches.begin()) - next;
    }
};

/// What is to be painted anew: upright parts of the frame that don't overlap.
class Parts {
public:
    void addAll(Sequence& sequence, size_t count) {
        for (; count > 0; --count, ++sequence.next) {
            for (size_t i = 0; i < sequence.front().triangles.count(); ++i) add(sequence, i);
        }
    }
    /// The next ones of both are painted alike.
    void addChanges(Sequence& now, Sequence& before) {
        const Triangles& triangles = now.front().triangles;
        const Triangles& others = before.front().triangles;
        const size_t count = triangles.count();
        const size_t old = others.count();
        const auto isAlike = [&](size_t one, size_t other) { return triangles[one] == others[other]; };
        const auto [first, last] = findMiddle(count, old, isAlike);
        for (size_t i = first; i < std::max(count, old) - last; ++i) {
            // With equal counts, triangles pair up by position, so unchanged ones between two
            // changed ones are left out.
            if (count == old && isAlike(i, i)) continue;
            if (i < count - last) add(now, i);
            // The old place needs painting too, as whatever lay beneath it shows again.
            if (i < old - last) add(before, i);
        }
        ++now.next;
        ++before.next;
    }
    std::vector<Rect>& get() { return m_vecParts; }

private:
    /// More than these are not worth their calls.
    static constexpr size_t kMost = 24;

    void add(const Sequence& sequence, size_t triangle) {
        const DrawList::Batch& batch = sequence.front();
        const Rect sight = batch.clip.intersection(getArea(batch.triangles[triangle]));
        const auto holdsAll = [&sight](const Rect& part) { return part.intersection(sight) == sight; };
        if (sight.width <= 0 || sight.height <= 0 || std::ranges::any_of(m_vecParts, holdsAll)) return;
        // Each sequence asks its own covers, so an old triangle counts only where it could be seen
        // in the old frame. The sequence must still stand at this batch, because its number goes
        // into the question.
        for (const Rect& open : sequence.covers.findOpen(sequence.next, sight)) add(open);
    }
    void add(Rect part) {
        // A union is larger and may touch parts that the smaller one missed, so the search starts
        // again until nothing overlaps. Every turn removes one part, so it ends.
        for (auto joined = findJoined(part); joined != m_vecParts.end(); joined = findJoined(part)) {
            part = part.united(*joined);
            m_vecParts.erase(joined);
        }
        m_vecParts.push_back(part);
    }
    /// One that overlaps with it; where there are too many already, the one that lies best.
    std::vector<Rect>::iterator findJoined(const Rect& part) {
        const auto overlaps = [&part](const Rect& other) {
            const Rect common = part.intersection(other);
            return common.width > 0 && common.height > 0;
        };
        const auto found = std::ranges::find_if(m_vecParts, overlaps);
        // At 24 parts the result is never the end, so add() has to merge with one and the count
        // can't grow further.
        if (found != m_vecParts.end() || m_vecParts.size() < kMost) return found;
        const auto getArea = [](const Rect& area) { return area.width * area.height; };
        return std::ranges::min_element(
            m_vecParts, {}, [&](const Rect& other) { return getArea(part.united(other)) - getArea(other); });
    }

    std::vector<Rect> m_vecParts;
};

}  // namespace

bool DrawList::Batch::looksLike(const Batch& other) const {
    return isPaintedLike(other) && triangles == other.triangles;
}

bool DrawList::Batch::isPaintedLike(const Batch& other) const {
    // The texture itself isn't compared, so a list can still be compared after letGo() has dropped
    // its textures.
    return edition == other.edition && picture == other.picture && blend == other.blend && clip == other.clip;
}

// The reference holds only until the next call, which may enlarge the vector and move its batches.
Triangles& DrawList::add(Texture* texture, Blend blend, const Rect& clip, bool isDecoration) {
    if (m_uCount > 0) {
        Batch& last = m_vecBatches[m_uCount - 1];
        const bool fits = last.texture == texture && last.blend == blend && last.clip == clip;
        if (fits && last.isDecoration == isDecoration) return last.triangles;
    }
    if (m_uCount == m_vecBatches.size()) m_vecBatches.emplace_back();
    // A reused batch brings no old triangles along, because clear() emptied them, but its other
    // fields are stale and are all set here.
    Batch& batch = m_vecBatches[m_uCount++];
    batch.texture = texture;
    batch.blend = blend;
    batch.clip = clip;
    batch.isDecoration = isDecoration;
    batch.edition = 0;
    batch.picture = nullptr;
    return batch.triangles;
}

std::vector<size_t> DrawList::findOrder() const {
    std::vector<Rect> areas;
    for (const Batch& batch : batches()) areas.push_back(getArea(batch));
    const auto overlap = [&areas](size_t one, size_t other) {
        const Rect common = areas[one].intersection(areas[other]);
        return common.width > 0 && common.height > 0;
    };
    const auto needSame = [this](size_t one, size_t other) {
        const Batch& first = m_vecBatches[one];
        const Batch& second = m_vecBatches[other];
        return first.edition == second.edition && first.blend == second.blend && first.picture == second.picture;
    };
    const auto gather = [&](auto begin, auto end) {
        for (auto next = begin; next != end; ++next) {
            // Walks back past batches that neither match nor overlap. If it stops behind a match,
            // the batch moves there: with A, B, A and the second A clear of B, the order becomes
            // 0, 2, 1. An overlap with a batch of another kind ends the walk, since swapping those
            // two could change the picture.
            auto place = next;
            while (place != begin && !needSame(*std::prev(place), *next) && !overlap(*std::prev(place), *next)) --place;
            if (place != begin && needSame(*std::prev(place), *next)) std::rotate(place, next, std::next(next));
        }
    };
    std::vector<size_t> order(m_uCount);
    std::iota(order.begin(), order.end(), 0);
    // What lies below others, as shadows do, can be painted earlier, and what lies on them later.
    gather(order.begin(), order.end());
    // Backwards, the same steps move a batch later, up to the next one of its kind.
    gather(order.rbegin(), order.rend());
    return order;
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
        // Taking over the old corners makes the triangles equal to the shown ones, so a later
        // comparison finds no change in them. A single corner beyond the limits leaves the whole
        // batch as it is.
        if (std::ranges::equal(triangles.corners, old.corners, isNearly)) triangles.corners = old.corners;
    }
}

std::vector<Rect> DrawList::findChanges(const Covers& covers, const DrawList& shown, const Covers& shownCovers) const {
    Parts parts;
    Sequence now{batches(), covers};
    Sequence before{shown.batches(), shownCovers};
    while (!now.isAtEnd() && !before.isAtEnd()) {
        // What comes or goes moves those behind it on to other places.
        const size_t come = now.find(before.front());
        // If the fronts differ, both searches yield at least 1, so every turn moves at least one
        // sequence on.
        const size_t gone = come > 0 ? before.find(now.front()) : 0;
        if (come == 0) {
            parts.addChanges(now, before);
        } else if (come == now.countLeft() && gone == before.countLeft()) {
            parts.addAll(now, 1);
            parts.addAll(before, 1);
        } else if (gone < come) {
            parts.addAll(before, gone);
        } else {
            // From A, B to A, X, B: once A is paired, come is 1, and gone is 1 too, as X isn't
            // found among the one batch left. Only X is added, and B pairs up in the next turn.
            parts.addAll(now, come);
        }
    }
    parts.addAll(now, now.countLeft());
    parts.addAll(before, before.countLeft());
    return parts.get();
}
