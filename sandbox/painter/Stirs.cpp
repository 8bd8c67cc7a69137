/*
 * Merges lists of stirs without doubles, and thins a picture's list to what is large enough to be
 * seen moving.
 */
#include "sandbox/painter/Stirs.h"

#include <algorithm>

void addStirs(const std::vector<Stir>& more, std::vector<Stir>& stirs) {
    const auto isSame = [](const Stir& one, const Stir& other) {
        constexpr float kNear = 0.004f;
        return one.kind == other.kind && (one.root - other.root).length() < kNear &&
               (one.place.origin() - other.place.origin()).length() < kNear;
    };
    // Their order tells what stands before what.
    auto next = stirs.begin();
    // A known stir moves next behind itself, but never back; a new one goes in at next. Adding A,
    // B, C to A, C gives A, B, C.
    for (const Stir& one : more) {
        const auto known = std::ranges::find_if(stirs, [&](const Stir& other) { return isSame(one, other); });
        next = known != stirs.end() ? std::max(next, known + 1) : stirs.insert(next, one) + 1;
    }
}

void settle(int width, int height, Bitmap& picture) {
    constexpr int kScene = 300;
    constexpr float kLeast = 12;
    if (std::max(width, height) < kScene || std::min(width, height) < kScene / 3) return picture.stirs.clear();
    std::vector<Stir> all;
    // Joining into an empty list drops the doubles within the picture's own.
    addStirs(picture.stirs, all);
    std::erase_if(all, [&](const Stir& stir) {
        // They are told only where they are large enough.
        if (stir.kind == Stir::Kind::Eye || stir.kind == Stir::Kind::Arm) return false;
        const Rect seen = stir.place.intersection({0, 0, 1, 1});
        // Places are shares of the picture: at a width of 768, less than 12 / 768, about 0.016, is
        // too narrow.
        return seen.width * static_cast<float>(width) < kLeast || seen.height * static_cast<float>(height) < kLeast;
    });
    picture.stirs = std::move(all);
}
