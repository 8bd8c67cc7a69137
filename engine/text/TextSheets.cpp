/*
 * Packs text pictures onto shared sheets in rows, from left to right and from the top down. The
 * row fields describe the last sheet, the one reserve() fills; when it has no room, openSheet()
 * resets them and puts a sheet that nobody else holds, or a new one, last.
 */
#include "engine/text/TextSheets.h"

#include <algorithm>

#include "engine/scene/Stage.h"

namespace {

constexpr int kSheetWidth = 1024;
constexpr int kSheetHeight = 256;
constexpr int kHighest = 128;

}  // namespace

TextSheets& textSheets() {
    static auto* sheets = new TextSheets;
    return *sheets;
}

TextSheets::Place TextSheets::reserve(int width, int height, float resolution) {
    if (width > kSheetWidth || height > kHighest || resolution != stage().pixelsPerUnit()) {
        return {Texture::create(Bitmap(width, height), resolution)};
    }
    if (m_iRowWidth + width > kSheetWidth) {
        m_iRow += m_iRowHeight;
        m_iRowWidth = m_iRowHeight = 0;
    }
    // A picture higher than its row makes the whole row higher: with the row at 200, one of 60
    // needs 260 of 256 and opens a new sheet.
    const bool isFull = m_iRow + std::max(m_iRowHeight, height) > kSheetHeight;
    if (m_vecSheets.empty() || isFull || m_vecSheets.back()->getPixelsPerUnit() != resolution) openSheet(resolution);
    Place place{m_vecSheets.back(), m_iRowWidth, m_iRow};
    m_iRowWidth += width;
    m_iRowHeight = std::max(m_iRowHeight, height);
    return place;
}

void TextSheets::openSheet(float resolution) {
    m_iRow = m_iRowWidth = m_iRowHeight = 0;
    std::erase_if(m_vecSheets, [resolution](const Ref<Texture>& sheet) {
        return sheet->isHeldOnce() && sheet->getPixelsPerUnit() != resolution;
    });
    const auto unused = std::find_if(m_vecSheets.begin(), m_vecSheets.end(),
                                     [](const Ref<Texture>& sheet) { return sheet->isHeldOnce(); });
    if (unused != m_vecSheets.end()) {
        // Moved to the end, since reserve() fills the last sheet.
        std::rotate(unused, unused + 1, m_vecSheets.end());
        // A picture that stands between two pixels shows a little of what lies beside it.
        Bitmap& sheet = m_vecSheets.back()->changePart({0, 0, kSheetWidth, kSheetHeight});
        std::fill(sheet.pixels.begin(), sheet.pixels.end(), uint8_t{0});
    } else {
        m_vecSheets.push_back(Texture::create(Bitmap(kSheetWidth, kSheetHeight), resolution));
    }
}
