/*
 * Sets a word and, if there is one, a dial side by side and sizes the node to fit both. show() can
 * be called repeatedly, since it drops the old dial and measures anew.
 */
#include "uikit/maps/VerdictSign.h"

#include <utility>

#include "engine/render/Sprite.h"

namespace {

// Of a line's height, and of the dial's width.
constexpr float kDial = 0.78f;
constexpr float kDialGap = 0.14f;

}  // namespace

bool VerdictSign::init(const TextStyle& style) {
    m_fRoom = style.maxWidth;
    m_pWord = add(Label::create("", style));
    return Node::init();
}

void VerdictSign::show(std::string_view word, Color color, std::string_view dial) {
    remove(std::exchange(m_pDial, nullptr));
    // An earlier dial may have narrowed the word, so it gets its full room back first.
    m_pWord->setMaxWidth(m_fRoom);
    m_pWord->setText(word);
    m_pWord->setColor(color);
    float left = 0;
    if (!dial.empty()) m_pDial = add(Sprite::create(dial), {.height = kDial * m_pWord->getHeight()});
    if (m_pDial != nullptr) {
        const float width = m_pDial->getBoundingBox().width;
        left = (1 + kDialGap) * width;
        // A dial 50 wide takes 57 with its gap, which leaves the word 243 of 300.
        m_pWord->setMaxWidth(m_fRoom - left);
        m_pDial->setPosition({width / 2, m_pWord->getHeight() / 2});
    }
    setContentSize({left + m_pWord->getBoundingBox().width, m_pWord->getHeight()});
    m_pWord->setPosition({left + m_pWord->getBoundingBox().width / 2, getHeight() / 2});
}
