/*
 * Draws an animal or a sign once into a square of pixels and keeps it as dots, which are then
 * looked up for places on a surface, however large it shall be there. The constructor makes the
 * dots, dotAt blends four of them, and the rest builds on that. Copies of a Print share one
 * picture.
 */
#include "sandbox/painter/sculpture/Print.h"

#include "sandbox/painter/Brush.h"

namespace sculpture {

emblem::Beast beastOf(const Looks& looks) {
    if (looks.beast != nullptr) return looks.beast;
    for (size_t house = 0; house < std::size(ink::kHouseInks); ++house)
        if (looks.cloth == ink::kHouseInks[house]) return emblem::beastOf(static_cast<int>(house));
    return nullptr;
}

const Ink& printOn(const Ink& cloth) {
    // Gold would not be seen on orange or yellow.
    const auto red = cloth.middle >> 16;
    const auto green = cloth.middle >> 8 & 0xff;
    const auto blue = cloth.middle & 0xff;
    // For 0xe09020 all three hold, so the print is in kCloth; 0xe02020 has too little green and
    // gets gold.
    return red > 0xa0 && green > 0x60 && blue < 0x80 ? ink::kCloth : ink::kGold;
}

namespace {

constexpr int kPixels = 224;
/// Some animals reach beyond their square.
constexpr float kMargin = 18;
constexpr float kInner = kPixels - 2 * kMargin;

}  // namespace

Print::Print(emblem::Beast beast, const Ink& ink) {
    // Without a beast m_pDots stays null, and dotAt then answers that nothing is covered.
    if (beast != nullptr) *this = Print([&](Brush& brush) { beast(brush, ink); });
}

Print::Print(const std::function<void(Brush&)>& sign) {
    Brush brush(kPixels, kPixels);
    brush.within({kMargin, kMargin, kInner, kInner}, [&] { sign(brush); });
    const Bitmap picture = brush.take();
    std::vector<Dot> dots;
    for (size_t i = 0; i < picture.pixels.size(); i += 4) {
        const uint8_t* seen = &picture.pixels[i];
        const float share = static_cast<float>(seen[3]) / 255;
        // Colour is stored times its share, so that blending with empty dots doesn't darken an
        // edge, and lay adds it as it is.
        dots.push_back({colour(static_cast<uint32_t>(seen[0] << 16 | seen[1] << 8 | seen[2])) * share, share});
    }
    m_pDots = std::make_shared<const std::vector<Dot>>(std::move(dots));
}

Print::Dot Print::dotAt(Point at, float size) const {
    // The middle lies between two dots: 0 gives 111.5, which is half of dot 111 and half of dot
    // 112.
    const float x = kPixels / 2.0f + at.x / size * kInner - 0.5f;
    const float y = kPixels / 2.0f - at.y / size * kInner - 0.5f;
    // The last row and column are left out because the blend also reads the next dot and the next
    // row.
    if (isEmpty() || x < 0 || y < 0 || x >= kPixels - 1 || y >= kPixels - 1) return {};
    const auto column = static_cast<size_t>(x);
    const auto row = static_cast<size_t>(y);
    const auto across = [&](size_t line) {
        const Dot* dots = &(*m_pDots)[line * kPixels + column];
        return dots[0].towards(dots[1], x - static_cast<float>(column));
    };
    return across(row).towards(across(row + 1), y - static_cast<float>(row));
}

float Print::light(Point at, float size) const {
    const Vector seen = dotAt(at, size).colour;
    return std::sqrt(0.3f * seen.x + 0.6f * seen.y + 0.1f * seen.z);
}

void Print::lay(Point at, float size, Stuff& stuff) const {
    const Dot seen = dotAt(at, size);
    stuff.colour = stuff.colour * (1 - seen.share) + seen.colour;
}

}  // namespace sculpture
