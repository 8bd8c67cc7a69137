#include "heroes/WayCard.h"

#include "base/Format.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/heroes/HeroLessons.h"
#include "model/role/Role.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/prizes/HeldTag.h"
#include "uikit/widgets/Reading.h"

void TrainingWorth::addTo(Node* card) {
    using namespace wayCard;
    constexpr float kLevelsY = 0.673f;
    constexpr float kExperienceY = 0.594f;
    constexpr float kHeldY = 0.521f;
    const float width = (1 - 2 * kLeft) * card->getWidth();
    const TextStyle gain{.font = "Title", .size = 28, .color = kOnPanel.good, .maxWidth = width};
    m_pLevels = card->add(Label::create("", gain), {.at = card->at(kLeft, kLevelsY), .anchor = {0, 0.5f}});
    m_pExperience = card->add(Label::create("", {.size = 22, .color = kOnPanel.caption, .maxWidth = width}),
                              {.at = card->at(kLeft, kExperienceY), .anchor = {0, 0.5f}});
    m_pHeld = card->add(HeldTag::create(23, kOnPanel, width), {.at = card->at(kLeft, kHeldY), .anchor = {0, 0.5f}});
}

void TrainingWorth::show(const Hero& hero, int experience, RsType pay, int64_t price) {
    const HeroProgress now{hero.getLevel(), hero.getExperience()};
    const HeroProgress then = learn(now, experience, getMyRole()->getLevel());
    const std::string told = formatStr(TranslateUI(Text::QuickTrainingExperience), experience);
    const std::string levels =
        formatStr("%s %s %d", formatStr(TranslateUI(Text::LevelOf), now.level), getArrow(), then.level);
    // A new level says more than a number.
    const bool isHigher = then.level > now.level;
    m_pLevels->setText(isHigher ? levels : told);
    m_pExperience->setText(isHigher ? told : "");
    m_pHeld->show(pay, price);
}

Node* addWay(Node* panel, bool isFirst, Text title, float height) {
    // Of the panel.
    constexpr float kWidth = 0.45f;
    constexpr float kFoot = 0.0445f;
    /// Of the title's middle, below the card's upper edge, in pixels.
    constexpr float kTitleDown = 30;
    const Size size{kWidth * panel->getWidth(), height * panel->getHeight()};
    Node* card = panel->add(NineSlice::create("uiEffects/didis01.png", size),
                            {.at = panel->at(isFirst ? 0.265f : 0.735f, kFoot + height / 2)});
    const TextStyle style{.font = "Title", .size = 28, .color = kOnPanel.value, .maxWidth = 0.86f * size.width};
    card->add(Label::create(TranslateUI(title), style),
              {.at = {size.width / 2, size.height - BMLayout::toUnits(kTitleDown)}});
    return card;
}
