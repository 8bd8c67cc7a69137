/*
 * Lays pictures out in a grid that init sizes by their number, each shrunk to fit its place and
 * labelled with file name and true size. addPicture fills the place at m_oNext and moves it on,
 * row by row.
 */
#include "tools/gallery/PictureSheet.h"

#include <cmath>

#include <fmt/format.h>

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/ColorLayer.h"

namespace {

constexpr float kCaption = 44;
/// Many stand closer.
constexpr int kMany = 28;
constexpr int kMostColumns = 4;
constexpr int kColumnsOfMany = 7;

}  // namespace

Ref<PictureSheet> PictureSheet::create(std::span<const std::string> names) {
    return make<PictureSheet>(names);
}

bool PictureSheet::init(std::span<const std::string> names) {
    if (!Layer::init()) return false;
    add(ColorLayer::create({112, 112, 120, 255}));
    m_oNext = {0, getHeight()};
    // A single one is as large as there is room.
    const int count = static_cast<int>(names.size());
    // Nearly square up to the limit: 10 pictures give 4 columns and 3 rows, 30 give 6 and 5. There
    // must be at least one name, as none would make the next line divide by zero.
    const int columns = std::min(static_cast<int>(std::ceil(std::sqrt(static_cast<float>(count)))),
                                 count > kMany ? kColumnsOfMany : kMostColumns);
    const int rows = (count + columns - 1) / columns;
    m_oPlace = {getWidth() / static_cast<float>(columns), getHeight() / static_cast<float>(rows)};
    for (const std::string& name : names) addPicture(name);
    return true;
}

void PictureSheet::addPicture(const std::string& name) {
    auto* picture = add(Sprite::create(name));
    // Returns before m_oNext moves, so the next picture takes this place.
    if (picture == nullptr) return;
    const Size room{m_oPlace.width - 8, m_oPlace.height - kCaption - 8};
    const Size size = picture->getContentSize();
    // The 1 keeps small pictures from being enlarged.
    picture->setScale(std::min({1.0f, room.width / size.width, room.height / size.height}));
    const float middle = m_oNext.x + m_oPlace.width / 2;
    picture->setPosition({middle, m_oNext.y - 4 - room.height / 2});
    // Without a slash, rfind gives npos, and adding 1 wraps to 0: the whole name.
    add(Label::create(fmt::format("{}\n{:.0f} x {:.0f}", name.substr(name.rfind('/') + 1), size.width, size.height),
                      {.size = 13}),
        {.at = {middle, m_oNext.y - m_oPlace.height + kCaption / 2}});
    m_oNext.x += m_oPlace.width;
    // The 1 allows for rounding in the summed widths.
    if (m_oNext.x + m_oPlace.width > getWidth() + 1) m_oNext = {0, m_oNext.y - m_oPlace.height};
}
