/*
 * Fills the front and the back of a hero card from the local tables: the variant's row leads to
 * the hero's own row, and HeroLook gives the pictures. Both sides adapt to their layout: one with
 * a "hero_figure" gets the figure, another gets the frame of the hero's quality.
 */
#include "activities/HeroCardWidgets.h"

#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/render/Pictures.h"
#include "engine/views/LabelWidget.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/heroes/HeroCommand.h"
#include "model/heroes/HeroRules.h"
#include "uikit/TextLook.h"
#include "uikit/people/HeroCard.h"
#include "uikit/people/HeroLook.h"

namespace {

void showQuality(Widget& face, const HeroLook& look) {
    const std::string sheet = "SecondUIBG/" + look.getCardFrame();
    // The frame is a picture within a sheet of the same name, so the sheet is loaded before the
    // picture is asked for.
    pictures().loadSheet(sheet + ".plist", sheet + ".pvr.ccz");
    setPicture(face, "bg_kuang", look.getCardFrame() + ".png");
}

}  // namespace

std::string getQualityWord(int quality) {
    constexpr int kQualities = 5;
    // Qualities 1 to 4 have words of their own; 5 and whatever lies outside, such as 0 or 7, share
    // the last one. Quality 2 gives FirstWantedQuality + 1.
    const bool isNamed = quality >= 1 && quality < kQualities;
    return TranslateUI(Text::FirstWantedQuality + ((isNamed ? quality : kQualities) - 1));
}

bool showHeroCard(Widget& card, const HeroReward& hero) {
    const Ref<BaseHeroEx> variant = rowsOf<BaseHeroEx>().find(hero.variant);
    const BaseHero* kind = variant != nullptr ? variant->getBaseHero() : nullptr;
    // Set both ways, so a card that was hidden for an unknown variant comes back when it is filled
    // with a known one.
    card.setVisible(kind != nullptr);
    if (kind == nullptr) {
        LOG_WARN("There is no hero of the variant %d", hero.variant);
        return false;
    }
    const HeroLook look(hero.variant);
    // The largest card shows him cut out, without a frame.
    if (card.find("hero_figure") != nullptr) {
        setPicture(card, "hero_figure", look.getVictor());
    } else {
        showQuality(card, look);
        setPicture(card, "hero_head", look.getPortrait());
    }
    // Only a greater attack gives the first icon; equal values give the second.
    setPicture(
        card, "hero_proicon",
        kind->getAtkInit() > kind->getDfdInit() ? "SecondUIIcon/icon_gongji.png" : "SecondUIIcon/icon_fangyu.png");
    setText(card, "hero_name", kind->getName());
    if (Widget* name = findWidget(card, "hero_name")) name->setColor(kOnBoard.ofQuality(look.quality));
    // Looked up with find, because a layout may do without this label, and findWidget would report
    // it as missing.
    if (auto* word = card.find<LabelWidget>("quality_lb")) {
        word->setText(getQualityWord(look.quality));
        word->setColor(kOnBoard.ofQuality(look.quality));
    }
    for (int i = 1; i <= HeroLook::kMostStars; ++i) setPicture(card, "star" + std::to_string(i), look.getStar(i));
    // The order has to match both the widgets pro1 to pro4 and the four texts from WonHeroGrowth
    // on.
    const int values[] = {toShownGrowth(hero.growth), kind->getAtkInit(), kind->getDfdInit(),
                          kind->getCmdInit() * kPopulationForCommand};
    for (int i = 0; i < 4; ++i) {
        setText(card, "pro" + std::to_string(i + 1), formatStr(TranslateUI(Text::WonHeroGrowth + i), values[i]));
    }
    return true;
}

void showHeroStory(Widget& back, const HeroReward& hero) {
    const Ref<BaseHeroEx> variant = rowsOf<BaseHeroEx>().find(hero.variant);
    // An unknown variant leaves the back as it is; unlike showHeroCard, this neither hides nor
    // logs anything.
    if (variant == nullptr) return;
    const HeroLook look(hero.variant);
    back.find("hero_figure") != nullptr ? setPicture(back, "hero_figure", look.getVictor()) : showQuality(back, look);
    const auto asFirst = [](int skill) { return HeroSkill{skill, 1}; };
    setMarkup(
        back, "bg_img",
        tellHeroStory(variant->getBaseHero(), {asFirst(variant->getInitSkill1()), asFirst(variant->getInitSkill2()),
                                               asFirst(variant->getInitSkill3())}),
        {.verticalSpace = 2, .centered = false});
}
