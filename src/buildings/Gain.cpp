/*
 * Lays out a row with a sign, the present value and, behind an arrow, the next one. init places
 * captions and empty labels, and the texts come later through show or showLast. All that concerns
 * the next value hangs on one node, m_pGain, so that a single switch hides it.
 */
#include "buildings/Gain.h"

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/widgets/Reading.h"

namespace {

/// In pixels.
constexpr Size kGainRow{724, 160};
constexpr float kGainSign = 96;
// Fractions of the row.
constexpr float kSignX = 0.09f;
constexpr float kNowX = 0.175f;
constexpr float kNextArrowX = 0.535f;
constexpr float kNextX = 0.6f;
constexpr float kEnd = 0.975f;
constexpr float kCaptionY = 0.78f;
constexpr float kValueY = 0.4f;

}  // namespace

Gain* Gain::addTo(Node* board, const Captions& captions, float height) {
    return board->add(make<Gain>(captions), {.at = board->at(0.5f, height), .anchor = {0.5f, 0.5f}});
}

bool Gain::init(const Captions& captions) {
    setContentSize({BMLayout::toUnits(kGainRow.width), BMLayout::toUnits(kGainRow.height)});
    followReading(this);
    add(NineSlice::create("vista/setting.png", getContentSize()), {.at = at(0.5f, 0.5f)});
    add(Sprite::create(captions.sign), {.at = at(kSignX, 0.5f), .height = BMLayout::toUnits(kGainSign)});
    m_pGain = add(Node::create());
    // As large as the row itself, so places worked out with the row's at() fit its children too.
    m_pGain->setContentSize(getContentSize());
    const auto addValue = [&](Node* parent, const std::string& caption, float x, float end, ValueLook look) {
        // Caption and value may fill the space up to end. The present value reaches from 0.175 to
        // 0.485, which is 0.31 of the row or about 224 of its 724 pixels.
        const float width = (end - x) * getWidth();
        parent->add(Label::create(caption, {.size = 27, .color = look.caption, .maxWidth = width}),
                    {.at = at(x, kCaptionY), .anchor = {0, 0.5f}});
        return parent->add(Label::create("", {.font = "Title",
                                              .size = captions.isLong ? 30.0f : 58.0f,
                                              .color = look.value,
                                              .align = Align::Left,
                                              .maxWidth = width}),
                           {.at = at(x, kValueY), .anchor = {0, 0.5f}});
    };
    m_pNow = addValue(this, captions.now, kNowX, kNextArrowX - 0.05f, kOnPanel);
    m_pNext = addValue(m_pGain, captions.next, kNextX, kEnd, {kOnPanel.caption, kOnPanel.good});
    m_pMore = m_pGain->add(Label::create("", {.font = "Title", .size = 30, .color = kOnPanel.good}),
                           {.at = at(kEnd, kCaptionY), .anchor = {1, 0.5f}});
    m_pGain->add(Sprite::create("vista/arrow.png"), {.at = at(kNextArrowX, kValueY), .scale = 1.4f});
    return true;
}

void Gain::show(const std::string& now, const std::string& next, const std::string& more) {
    m_pNow->setText(now);
    m_pNext->setText(next);
    m_pMore->setText(more);
    m_pGain->setVisible(true);
}

// The next value and its surplus keep their old texts while hidden. show writes all three before
// it makes them visible again.
void Gain::showLast(const std::string& now) {
    m_pNow->setText(now);
    m_pGain->setVisible(false);
}
