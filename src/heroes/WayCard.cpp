/*
 * Builds the card for a way of training and shows on it what a training would bring the hero and
 * what it costs. It also works out what a hero lacks who has caught up with his lord's level.
 * addTo has to run before show, which writes into the label and the tag made there.
 */
#include "heroes/WayCard.h"

#include "base/Format.h"
#include "base/ToInt.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Experience.h"
#include "model/heroes/HeroLessons.h"
#include "model/role/Role.h"
#include "uikit/BMLayout.h"
#include "uikit/Earning.h"
#include "uikit/Missing.h"
#include "uikit/TextLook.h"
#include "uikit/prizes/HeldTag.h"
#include "uikit/widgets/Reading.h"

void TrainingWorth::addTo(Node* card) {
    using namespace wayCard;
    const float width = kWidth * card->getWidth();
    m_pLevels = card->add(Label::create("", {.font = "Title", .size = 38, .color = kOnPanel.good, .maxWidth = width}),
                          {.at = card->at(kLeft, kRows[1]), .anchor = {0, 0.5f}});
    m_pHeld =
        card->add(HeldTag::create(25, kOnPanel, width), {.at = card->at(kHeld.x, kHeld.y), .anchor = {0.5f, 0.5f}});
}

void TrainingWorth::show(const Hero& hero, int experience, RsType pay, int64_t price) {
    const HeroProgress now{hero.getLevel(), hero.getExperience()};
    const int lordLevel = getMyRole()->getLevel();
    // What he would reach is worked out with the lord's level as a limit, so no level is promised
    // that he can't get.
    const HeroProgress then = learn(now, experience, lordLevel);
    if (now.level >= lordLevel) {
        // He can't rise now, so the line stays empty; the price below is shown all the same.
        m_pLevels->setText("");
    } else if (then.level > now.level) {
        // A new level says more than a number.
        const std::string before = formatStr(TranslateUI(Text::LevelOf), now.level);
        // From 12 to 14 it names both levels, even if experience is left over.
        m_pLevels->setText(formatStr("%s %s %d", before, getArrow(), then.level));
    } else {
        m_pLevels->setText(formatStr(TranslateUI(Text::QuickTrainingExperience), experience));
    }
    m_pHeld->show(pay, price);
}

Missing missLordLevel(const Hero& hero) {
    // An empty result means that nothing stands in his way.
    if (hero.getLevel() < getMyRole()->getLevel()) return {};
    const int level = getMyRole()->getLevel();
    // A hero of level 20 under a lord of level 20 needs a lord of level 21.
    Missing missing = getMissing(formatStr(TranslateUI(Text::NeedsLordLevel), hero.getLevel() + 1), gainExperience());
    // A second line shows how far the lord himself has come on the way to his next level.
    missing.why += formatStr("\n%s %s %d: %d%%", formatStr(TranslateUI(Text::LevelOf), level), getArrow(), level + 1,
                             toInt(getExperiencePercentage()));
    return missing;
}

Node* addWay(Node* panel, float foot, Text title) {
    using namespace wayCard;
    constexpr float kWide = 0.92f;
    const Size size{kWide * panel->getWidth(), kHeight * panel->getHeight()};
    // The foot is a fraction of the panel's height, at which the card's lower edge stands.
    Node* card = panel->add(NineSlice::create("uiEffects/didis01.png", size),
                            {.at = panel->at(0.5f, foot), .anchor = {0.5f, 0}});
    const TextStyle style{.font = "Title", .size = 28, .color = kOnPanel.value, .maxWidth = kWidth * size.width};
    card->add(Label::create(TranslateUI(title), style), {.at = card->at(kLeft, kRows[0]), .anchor = {0, 0.5f}});
    return card;
}
