/*
 * Draws a row with two values, an arrow between them and a bar below. The row is built once with
 * empty values, and show or showLast then fills it, as often as needed. All that speaks of the
 * next value hangs on one node as large as the row, so it can be hidden at once while its places
 * are still fractions of the row.
 */
#include "uikit/panels/Gain.h"

#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "engine/visuals/ProgressBar.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/panels/Reading.h"

namespace {

/// In pixels.
constexpr Size kGainRow{724, 156};
constexpr float kMoreGap = 16;
// Fractions of the row.
constexpr float kGainLeft = 0.035f;
constexpr float kNextGain = 0.55f;
// The columns run from 0.035 to 0.455 and from 0.55 to 0.97, which leaves the middle to the arrow.
constexpr float kGainWidth = 0.42f;
constexpr float kGainCaption = 0.82f;
constexpr float kGainValue = 0.51f;
constexpr float kGainBar = 0.16f;

}  // namespace

Gain* Gain::addTo(Node* board, const Captions& captions, float height) {
    return board->add(make<Gain>(captions), {.at = board->at(0.5f, height), .anchor = {0.5f, 0.5f}});
}

bool Gain::init(const Captions& captions) {
    setContentSize({BMLayout::toUnits(kGainRow.width), BMLayout::toUnits(kGainRow.height)});
    followReading(this);
    add(NineSlice::create("vista/setting.png", getContentSize()), {.at = at(0.5f, 0.5f)});
    m_pGain = add(Node::create());
    m_pGain->setContentSize(getContentSize());
    const auto addValue = [&](Node* parent, const std::string& caption, float x, Color color) {
        const float width = kGainWidth * getWidth();
        parent->add(Label::create(caption, {.size = 24, .color = kOnBoard.caption, .maxWidth = width}),
                    {.at = at(x, kGainCaption), .anchor = {0, 0.5f}});
        return parent->add(Label::create("", {.font = "Title",
                                              .size = captions.isLong ? 27.0f : 44.0f,
                                              .color = color,
                                              .align = Align::Left,
                                              .maxWidth = width}),
                           {.at = at(x, kGainValue), .anchor = {0, 0.5f}});
    };
    m_pNow = addValue(this, captions.now, kGainLeft, kOnBoard.value);
    m_pNext = addValue(m_pGain, captions.next, kNextGain, kOnBoard.good);
    m_pMore = m_pGain->add(Label::create("", {.size = 28, .color = kOnBoard.good}), {.anchor = {0, 0.5f}});
    m_pGain->add(Sprite::create("vista/arrow.png"), {.at = at(0.5f, kGainValue)});
    Node* groove = add(Sprite::create("vista/taken.png"), {.at = at(0.5f, kGainBar)});
    // It lies below the bar and isn't cut by the share, so it shows wherever the bar doesn't
    // reach.
    groove->add(Sprite::create("vista/growth_next.png"), {.at = groove->at(0.5f, 0.5f)});
    m_pBar = groove->add(ProgressBar::create("vista/growth_has.png"), {.at = groove->at(0.5f, 0.5f)});
    return true;
}

void Gain::show(const std::string& now, const std::string& next, float share, const std::string& more) {
    m_pNow->setText(now);
    m_pNext->setText(next);
    m_pMore->setText(more);
    // Only after the next value has its text is it known where that ends, so this has to follow
    // setText.
    m_pMore->setPosition({m_pNext->getBoundingBox().right() + BMLayout::toUnits(kMoreGap), m_pNext->getPosition().y});
    m_pGain->setVisible(true);
    // The share runs from 0 to 1, the bar from 0 to 100: 0.25 fills a quarter.
    m_pBar->setPercent(100 * share);
}

void Gain::showLast(const std::string& now) {
    m_pNow->setText(now);
    // The bar hangs on the row, not on this node, so it stays in sight and is shown full.
    m_pGain->setVisible(false);
    m_pBar->setPercent(100);
}
