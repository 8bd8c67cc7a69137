/*
 * Lays out a name with its plate and what stands beside or below it. The label's measured size
 * gives the node's size, and from that follow the places of name and sign and the scale of the
 * plate. `setText` reckons with the name and its sign alone, so a badge or a second line is set
 * after it. Whatever changes the size must call `stretchPlate` afterwards, or the plate keeps its
 * old shape.
 */
#include "uikit/widgets/NamePlate.h"

#include <algorithm>
#include <utility>

#include "engine/render/Sprite.h"
#include "uikit/BMLayout.h"

namespace {

constexpr int kOutline = 100;
/// Of the letters' size.
constexpr float kBadge = 1.7f;
/// Of a line.
constexpr float kSignHeight = 0.95f;
/// With the gap behind it, of its width.
constexpr float kSignRoom = 1.15f;
// Of a line: the tails of letters lie on the plate, too.
constexpr float kPlateHeight = 1.22f;
constexpr float kPlateDown = 0.07f;
/// Above and below two lines.
constexpr float kEdge = 0.08f;
/// Its slanting ends are longer beside two lines.
constexpr float kLongerEnds = 1.5f;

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
    // Its pointed ends need room beside a short word, too.
    const float ends = std::max(0.25f * m_pLabel->getWidth(), 0.9f * m_pLabel->getHeight());
    // A label of 200 by 30 gets 50 for its ends, one of 40 by 30 gets 27 rather than 10.
    setContentSize({getSignRoom() + m_pLabel->getWidth() + ends, m_pLabel->getHeight() * height});
    placeName(getHeight() / 2);
    if (m_pPlate != nullptr) stretchPlate();
}

void NamePlate::setGround(std::string_view picture) {
    if (m_pPlate != nullptr) m_pPlate->setPicture(picture);
}

void NamePlate::setSign(std::string_view picture) {
    // Cleared at once, so that `getSignRoom` doesn't measure a sign that is gone.
    remove(std::exchange(m_pSign, nullptr));
    if (!picture.empty()) m_pSign = add(Sprite::create(picture), {.height = kSignHeight * m_pLabel->getHeight()});
    setText(getText());
}

float NamePlate::getSignRoom() const {
    return m_pSign != nullptr ? kSignRoom * m_pSign->getBoundingBox().width : 0;
}

// Sign, gap and label are centred as one. In a width of 150, a sign of 20 and a label of 100 span
// 13.5 to 33.5 and 36.5 to 136.5.
void NamePlate::placeName(float height) {
    const float room = getSignRoom();
    m_pLabel->setPosition({(getWidth() + room) / 2, height});
    if (m_pSign == nullptr) return;
    const float left = (getWidth() - room - m_pLabel->getWidth()) / 2;
    m_pSign->setPosition({left + m_pSign->getBoundingBox().width / 2, height});
}

void NamePlate::setLevel(int level) {
    if (m_pBadge != nullptr) m_pBadge->removeFromParent();
    const float letter = m_pLabel->getStyle().size;
    const float size = kBadge * BMLayout::toUnits(letter);
    const bool isAlone = getText().empty();
    // With a label of 100 and a badge of 40 the width is 160: the badge ends at 40, the label
    // spans 46 to 146.
    setContentSize(isAlone ? Size{size, size} : Size{m_pLabel->getWidth() * 1.2f + size, getHeight()});
    m_pLabel->setPosition({getWidth() / 2 + size * 0.4f, getHeight() / 2});
    if (m_pPlate != nullptr) {
        m_pPlate->setVisible(!isAlone);
        stretchPlate();
    }
    m_pBadge = add(Node::create(), {.at = {size / 2, getHeight() / 2}});
    m_pBadge->add(Sprite::create("growth/level.png"), {.height = size});
    m_pBadge->add(Label::create(std::to_string(level), {.font = "Name", .size = letter, .maxWidth = 0.72f * size}));
}

void NamePlate::setSecondLine(const Ref<Node>& line) {
    remove(std::exchange(m_pSecondLine, nullptr));
    // Back to one line first: what the width then has beyond the name is its plain ends, measured
    // below.
    setText(getText());
    if (line == nullptr) return;
    const float first = getHeight();
    const float second = line->getBoundingBox().height;
    const float name = getSignRoom() + m_pLabel->getWidth();
    const float ends = kLongerEnds * (getWidth() - name);
    const float edge = kEdge * second;
    // Lines of 30 and 50 make 88 with edges of 4: the second spans 4 to 54, the name 54 to 84.
    setContentSize({std::max(name, line->getBoundingBox().width) + ends, first + second + 2 * edge});
    placeName(getHeight() - edge - first / 2);
    m_pSecondLine = add(line, {.at = {getWidth() / 2, edge + second / 2}, .anchor = {0.5f, 0.5f}});
    if (m_pPlate != nullptr) stretchPlate();
}

void NamePlate::stretchPlate() {
    const float line = m_pLabel->getHeight();
    // A line of 30 gets a plate of at least 36.6, which reaches beyond the node; two lines of 88
    // keep their height.
    const float height = std::max(getHeight(), kPlateHeight * line);
    m_pPlate->setPosition(at(0.5f, 0.5f) - Point{0, kPlateDown * line});
    m_pPlate->setScale(getWidth() / m_pPlate->getWidth(), height / m_pPlate->getHeight());
}

// Four black copies of the label's picture lie behind it, each shifted by one unit. Earlier copies
// go first, or they would pile up.
void addOutline(Label& label) {
    while (label.getChildByTag(kOutline) != nullptr) label.removeByTag(kOutline);
    const Point middle = label.at(0.5f, 0.5f);
    for (const Point shift : {Point{0, 1}, Point{-1, 0}, Point{0, -1}, Point{1, 0}}) {
        label.add(Sprite::create(label.getPicture()), {.at = middle + shift, .z = -1, .tag = kOutline})
            ->setColor({0, 0, 0});
    }
}
