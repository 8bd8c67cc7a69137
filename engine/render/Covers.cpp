/*
 * Finds which parts of a batch stay visible under opaque pictures that are painted later. add
 * collects the covered areas with their batch numbers; findOpen begins with one rectangle and cuts
 * away what each later cover hides. Where cutting isn't worth it, a part stays open, which costs
 * some painting but loses nothing.
 */
#include "engine/render/Covers.h"

namespace {

/// Less is painted sooner than cut out.
constexpr float kLeastSide = 64;
constexpr size_t kMostParts = 24;

/// What is left of a rectangle beside another one.
void addRest(const Rect& whole, const Rect& covered, std::vector<Rect>& rest) {
    // Up to four strips without overlap; covered must lie within whole. With 100 x 100 taken from
    // the middle of 200 x 200, two strips of 200 x 50 and two of 50 x 100 are left.
    const auto add = [&rest](float left, float low, float right, float high) {
        if (left < right && low < high) rest.push_back({left, low, right - left, high - low});
    };
    add(whole.x, whole.y, whole.right(), covered.y);
    add(whole.x, covered.y, covered.x, covered.top());
    add(covered.right(), covered.y, whole.right(), covered.top());
    add(whole.x, covered.top(), whole.right(), whole.top());
}

bool isLarge(const Rect& area) {
    return area.width >= kLeastSide && area.height >= kLeastSide;
}

}  // namespace

Covers::Covers(const DrawList& list) {
    const auto batches = list.batches();
    for (size_t i = 0; i < batches.size(); ++i) add(i, batches[i]);
}

void Covers::add(size_t number, const DrawList::Batch& batch) {
    // Device doesn't draw a textured batch with edition 0, so it must not hide anything either.
    if (batch.blend != Blend::Normal || batch.texture == nullptr || batch.edition == 0) return;
    const Rect opaque = batch.texture->getOpaque();
    if (opaque.width <= 0) return;
    for (const Rect& covered : findCovered(batch.triangles, opaque)) {
        const Rect area = covered.intersection(batch.clip);
        if (isLarge(area)) m_vecCovers.push_back({number, area});
    }
}

bool Covers::hide(size_t number, const DrawList::Batch& batch) const {
    for (size_t i = 0; i < batch.triangles.count(); ++i) {
        const Rect sight = getArea(batch.triangles[i]).intersection(batch.clip);
        if (sight.width > 0 && sight.height > 0 && !findOpen(number, sight).empty()) return false;
    }
    return true;
}

std::vector<Rect> Covers::findOpen(size_t batch, const Rect& sight) const {
    std::vector<Rect> open{sight};
    for (const Cover& cover : m_vecCovers) {
        if (cover.batch <= batch) continue;
        std::vector<Rect> rest;
        for (const Rect& part : open) {
            const Rect hidden = part.intersection(cover.area);
            // Dropped even when it is small, since no strips are left to paint.
            if (hidden == part) continue;
            if (isLarge(hidden)) {
                addRest(part, hidden, rest);
            } else {
                rest.push_back(part);
            }
        }
        // A cover that would leave too many parts is passed over, and the parts stay as they were.
        if (rest.size() <= kMostParts) open = std::move(rest);
    }
    return open;
}
