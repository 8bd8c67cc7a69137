#include "heroes/WayCard.h"

#include "base/Format.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/prizes/HeldTag.h"

void TrainingWorth::addTo(Node* card) {
    using namespace wayCard;
    const float width = (1 - 2 * kLeft) * card->getWidth();
    const TextStyle gain{.font = "Title", .size = 28, .color = kOnPanel.good, .maxWidth = width};
    m_pExperience = card->add(Label::create("", gain), {.at = card->at(kLeft, kRows[1]), .anchor = {0, 0.5f}});
    m_pHeld = card->add(HeldTag::create(26, kOnPanel, width), {.at = card->at(kLeft, kRows[2]), .anchor = {0, 0.5f}});
}

void TrainingWorth::show(int experience, RsType pay, int64_t price) {
    m_pExperience->setText(formatStr(TranslateUI(Text::QuickTrainingExperience), experience));
    m_pHeld->show(pay, price);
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
