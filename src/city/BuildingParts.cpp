/*
 * Places the separate pictures of a building in a common frame, hidden until a derived class shows
 * them. It keeps a list of the parts to clear away later, and one of the picture names whose
 * textures are dropped on exit.
 */
#include "city/BuildingParts.h"

#include <algorithm>

#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "uikit/maps/BuildSprite.h"

namespace {

std::string getPartPicture(std::string_view look, int part) {
    return "parts/" + std::to_string(part) + "/" + std::string(look);
}

}  // namespace

void BuildingParts::readAhead(std::string_view look, int first, int last) {
    for (int part = first; part <= last; ++part) pictures().readAhead(getPartPicture(look, part));
}

void BuildingParts::onExit() {
    for (const std::string& picture : m_vecPictures) pictures().dropTexture(picture);
    Node::onExit();
}

void BuildingParts::makeWay() {
    for (const Ref<Node>& part : m_vecParts) part->removeFromParent();
    m_vecParts.clear();
}

// The part remains a child; makeWay just no longer knows of it.
void BuildingParts::keep(const Node& part) {
    std::erase_if(m_vecParts, [&part](const Ref<Node>& other) { return other.get() == &part; });
}

Sprite* BuildingParts::addPart(std::string_view look, int part) {
    if (look.empty()) return nullptr;
    m_vecPictures.push_back(getPartPicture(look, part));
    const Ref<Sprite> picture = Sprite::create(m_vecPictures.back());
    if (picture == nullptr) return nullptr;
    const Rect seen = getSeenPart(*picture);
    if (seen.width <= 0) return nullptr;
    // The middle of the lowest visible edge, as a share of the picture. In a picture 200 wide with
    // visible pixels from 50 to 90 that is 0.35; in a frame 400 wide the part stands at 140 with
    // scale 2, so the whole picture still spans the frame.
    const Point foot{(seen.x + seen.width / 2) / picture->getWidth(), seen.y / picture->getHeight()};
    picture->setVisible(false);
    m_vecParts.emplace_back(picture);
    return add(picture, {.at = m_oFrame.origin() + Point{foot.x * m_oFrame.width, foot.y * m_oFrame.height},
                         .anchor = foot,
                         .scale = m_oFrame.width / picture->getWidth()});
}
