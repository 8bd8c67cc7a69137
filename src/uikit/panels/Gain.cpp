#include "uikit/panels/Gain.h"

#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "engine/visuals/ProgressBar.h"
#include "uikit/TextLook.h"
#include "uikit/panels/Reading.h"

namespace {

// Fractions of the plate.
constexpr float kLeft = 0.08f;
constexpr float kSecond = 0.6f;
constexpr float kCaptionY = 0.87f;
constexpr float kLineWidth = 0.85f;
constexpr float kBarHeight = 0.12f;

/// Has room for two amounts in a line.
constexpr const char* kNarrow = "Helvetica-Bold";

/// Where a value's caption stands, and how far below it the value.
struct Place {
    Point caption;
    float down;
    float width;
    float size;
    const char* font = "Title";
};

Label* addValue(Node* panel, const std::string& caption, const Place& place, Color color) {
    const float width = place.width * panel->getWidth();
    const auto addText = [&](std::string_view text, float height, const TextStyle& style) {
        return panel->add(Label::create(text, style), {.at = panel->at(place.caption.x, height), .anchor = {0, 0.5f}});
    };
    addText(caption, place.caption.y, {.size = 24, .color = kOnBoard.caption, .maxWidth = width});
    return addText("", place.caption.y - place.down,
                   {.font = place.font, .size = place.size, .color = color, .maxWidth = width});
}

}  // namespace

Gain* Gain::addTo(Node* plate, const Captions& captions) {
    return plate->add(make<Gain>(captions, plate->getContentSize()));
}

bool Gain::init(const Captions& captions, Size size) {
    const auto addPanel = [size](Node* parent) {
        Node* panel = parent->add(Node::create());
        panel->setContentSize(size);
        return panel;
    };
    setContentSize(size);
    followReading(this);
    m_pGain = addPanel(this);
    if (captions.isLong) {
        m_pNow = addValue(addPanel(this), captions.now, {{kLeft, kCaptionY}, 0.19f, kLineWidth, 25, kNarrow},
                          kOnBoard.value);
        m_pNext = addValue(m_pGain, captions.next, {{kLeft, 0.48f}, 0.19f, kLineWidth, 25, kNarrow}, kOnBoard.good);
    } else {
        m_pNow = addValue(addPanel(this), captions.now, {{kLeft, kCaptionY}, 0.3f, 0.4f, 44}, kOnBoard.value);
        m_pNext = addValue(m_pGain, captions.next, {{kSecond, kCaptionY}, 0.3f, 0.37f, 44}, kOnBoard.good);
        m_pGain->add(Sprite::create("vista/arrow.png"), {.at = m_pGain->at(0.53f, kCaptionY - 0.3f)});
    }
    Node* groove = add(Sprite::create("vista/gain.png"), {.at = at(0.5f, kBarHeight)});
    groove->add(Sprite::create("vista/gain_next.png"), {.at = groove->at(0.5f, 0.5f)});
    m_pBar = groove->add(ProgressBar::create("vista/gain_has.png"), {.at = groove->at(0.5f, 0.5f)});
    return true;
}

void Gain::show(const std::string& now, const std::string& next, float share) {
    m_pNow->setText(now);
    m_pNext->setText(next);
    m_pGain->setVisible(true);
    m_pBar->setPercent(100 * share);
}

void Gain::showLast(const std::string& now) {
    m_pNow->setText(now);
    m_pGain->setVisible(false);
    m_pBar->setPercent(100);
}
