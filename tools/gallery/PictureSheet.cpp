#include "tools/gallery/PictureSheet.h"

#include <fmt/format.h>

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/ColorLayer.h"

namespace {

constexpr Size kPlace{192, 204};
constexpr float kCaption = 34;

}  // namespace

Ref<PictureSheet> PictureSheet::create(std::span<const std::string> names) {
    return make<PictureSheet>(names);
}

bool PictureSheet::init(std::span<const std::string> names) {
    if (!Layer::init()) return false;
    add(ColorLayer::create({112, 112, 120, 255}));
    m_oNext = {0, getHeight()};
    for (const std::string& name : names) addPicture(name);
    return true;
}

void PictureSheet::addPicture(const std::string& name) {
    auto* picture = add(Sprite::create(name));
    if (picture == nullptr) return;
    const Size room{kPlace.width - 8, kPlace.height - kCaption - 8};
    const Size size = picture->getContentSize();
    picture->setScale(std::min({1.0f, room.width / size.width, room.height / size.height}));
    const float middle = m_oNext.x + kPlace.width / 2;
    picture->setPosition({middle, m_oNext.y - 4 - room.height / 2});
    add(Label::create(fmt::format("{}\n{:.0f} x {:.0f}", name.substr(name.rfind('/') + 1), size.width, size.height),
                      {.size = 13}),
        {.at = {middle, m_oNext.y - kPlace.height + kCaption / 2}});
    m_oNext.x += kPlace.width;
    if (m_oNext.x + kPlace.width > getWidth()) m_oNext = {0, m_oNext.y - kPlace.height};
}
