#include "sandbox/painter/sculpture/Print.h"

#include "sandbox/painter/Brush.h"

namespace sculpture {

emblem::Beast beastOf(const Looks& looks) {
    if (looks.beast != nullptr) return looks.beast;
    for (size_t house = 0; house < std::size(ink::kHouseInks); ++house)
        if (looks.cloth == ink::kHouseInks[house]) return emblem::beastOf(static_cast<int>(house));
    return nullptr;
}

Print::Print(emblem::Beast beast) {
    if (beast == nullptr) return;
    constexpr int kPixels = 112;
    Brush brush(kPixels, kPixels);
    brush.within(brush.all(), [&] { beast(brush, ink::kGold); });
    m_pPicture = std::make_shared<const Bitmap>(brush.take());
}

const uint8_t* Print::pixel(Point at, float size) const {
    if (isEmpty()) return nullptr;
    const auto place = [&](float by) {
        return static_cast<int>(std::floor((0.5f + by / size) * static_cast<float>(m_pPicture->width)));
    };
    const int x = place(at.x);
    const int y = place(-at.y);
    const bool isThere = x >= 0 && y >= 0 && x < m_pPicture->width && y < m_pPicture->height;
    return isThere ? m_pPicture->at(x, y) : nullptr;
}

float Print::cover(Point at, float size) const {
    const uint8_t* seen = pixel(at, size);
    return seen != nullptr ? static_cast<float>(seen[3]) / 255 : 0;
}

void Print::lay(Point at, float size, Stuff& stuff) const {
    const uint8_t* seen = pixel(at, size);
    if (seen == nullptr) return;
    const Vector own = colour(static_cast<uint32_t>(seen[0] << 16 | seen[1] << 8 | seen[2]));
    stuff.colour = stuff.colour.towards(own, static_cast<float>(seen[3]) / 255);
}

}  // namespace sculpture
