#include "heroes/WayCard.h"

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/city/ResourceChange.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/prizes/ResourceIcons.h"

void TrainingWorth::addTo(Node* card) {
    using namespace wayCard;
    const float width = (1 - 2 * kLeft) * card->getWidth();
    const TextStyle gain{.font = "Title", .size = 28, .color = kOnPanel.good, .maxWidth = width};
    m_pExperience = card->add(Label::create("", gain), {.at = card->at(kLeft, kRows[1]), .anchor = {0, 0.5f}});
    m_pHeld = card->add(Label::create("", {.size = 26, .color = kOnPanel.value, .maxWidth = 0.85f * width}),
                        {.at = card->at(kLeft, kRows[2]), .anchor = {0, 0.5f}});
    m_pSign = card->add(Sprite::create(getResourceIcon(RsType::Coin)), {.at = card->at(kLeft, kRows[2])});
}

void TrainingWorth::show(int experience, RsType pay, int64_t price) {
    /// In pixels.
    constexpr float kSign = 30;
    const int64_t held = getHeld(pay);
    m_pExperience->setText(formatStr(TranslateUI(Text::QuickTrainingExperience), experience));
    m_pHeld->setText(formatStr(TranslateUI(Text::HaveSoMany), held));
    m_pHeld->setColor(held < price ? kOnPanel.bad : kOnPanel.value);
    m_pSign->setPicture(getResourceIcon(pay));
    m_pSign->setScale(BMLayout::toUnits(kSign) / m_pSign->getHeight());
    m_pSign->setPositionX(m_pHeld->getBoundingBox().right() + BMLayout::toUnits(kSign));
}

Node* addWay(Node* panel, bool isFirst, Text title, float height) {
    // Of the panel.
    constexpr float kWidth = 0.45f;
    constexpr float kFoot = 0.0445f;
    /// Of the title's middle, below the card's upper edge, in pixels.
    constexpr float kTitleDown = 36;
    const Size size{kWidth * panel->getWidth(), height * panel->getHeight()};
    Node* card = panel->add(NineSlice::create("uiEffects/didis01.png", size),
                            {.at = panel->at(isFirst ? 0.265f : 0.735f, kFoot + height / 2)});
    const TextStyle style{.font = "Title", .size = 28, .color = kOnPanel.value, .maxWidth = 0.86f * size.width};
    card->add(Label::create(TranslateUI(title), style),
              {.at = {size.width / 2, size.height - BMLayout::toUnits(kTitleDown)}});
    return card;
}
