/*
 * Keeps a plate picture a little larger than the text that lies on it: a new text is measured
 * first, the node takes its size from that, and then label and plate are centred in the node.
 * Without the picture the text stands alone.
 */
#include "uikit/maps/NamePlate.h"

#include "engine/render/Sprite.h"

namespace {

constexpr int kOutline = 100;

}  // namespace

bool NamePlate::init(std::string_view text, const TextStyle& style) {
    setAnchor({0.5f, 0.5f});
    m_pPlate = add(Sprite::create("SpecialUI/mingzidi.png"));
    m_pLabel = add(Label::create("", style));
    setText(text);
    return Node::init();
}

void NamePlate::setText(std::string_view text) {
    m_pLabel->setText(text);
    // Arabic letters reach farther up and down.
    const float height = m_pLabel->isReadFromRight() ? 1.2f : 1;
    setContentSize({m_pLabel->getWidth() * 1.25f, m_pLabel->getHeight() * height});
    m_pLabel->setPosition(at(0.5f, 0.5f));
    if (m_pPlate == nullptr) return;
    m_pPlate->setPosition(at(0.5f, 0.5f));
    m_pPlate->setScale(getWidth() / m_pPlate->getWidth(), getHeight() / m_pPlate->getHeight());
}

void NamePlate::fade() {
    constexpr uint8_t kFaded = 195;
    if (m_pPlate != nullptr) m_pPlate->setOpacity(kFaded);
}

// Lays four black copies of the label's picture behind it, shifted by one unit up, left, down and
// right. Their common tag lets a second call take the old ones away first, so that they don't pile
// up.
void addOutline(Label& label) {
    while (label.getChildByTag(kOutline) != nullptr) label.removeByTag(kOutline);
    const Point middle = label.at(0.5f, 0.5f);
    for (const Point shift : {Point{0, 1}, Point{-1, 0}, Point{0, -1}, Point{1, 0}}) {
        label.add(Sprite::create(label.getPicture()), {.at = middle + shift, .z = -1, .tag = kOutline})
            ->setColor({0, 0, 0});
    }
}
