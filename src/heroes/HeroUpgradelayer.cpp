#include "heroes/HeroUpgradelayer.h"

#include <algorithm>
#include <cmath>

#include "base/Format.h"
#include "base/ToInt.h"
#include "engine/actions/Actions.h"
#include "engine/visuals/ProgressBar.h"
#include "heroes/HeroMoment.h"
#include "heroes/WayCard.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseHeroLevel.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/EquipmentRules.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/HeroRules.h"
#include "model/heroes/StarUp.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/NamePlate.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/HeroCard.h"
#include "uikit/panels/HeroLook.h"
#include "uikit/panels/HeroPortrait.h"
#include "uikit/panels/ItemCards.h"
#include "uikit/panels/PriceButton.h"
#include "uikit/panels/Triumph.h"
#include "uikit/panels/Vista.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

/// Of the vista's plate.
constexpr float kStarsY = 0.605f;
/// In pixels.
constexpr float kAroundArrow = 8;
constexpr float kStarScale = 0.55f;
/// Of the panel, below its title.
constexpr Rect kStarTriumph{0.022f, 0.018f, 0.956f, 0.762f};
// Of a card.
constexpr float kFailuresWidth = 0.86f;
constexpr float kChance = 0.72f;
constexpr float kChanceBar = 0.6f;
constexpr float kFailures = 0.465f;
constexpr float kHeld = 0.335f;

struct PayLook {
    RsType type;
    Text caption;
    Text chance;
};
constexpr PayLook kPays[] = {{RsType::Soul, Text::WithSouls, Text::ChanceWithSouls},
                             {RsType::Diamond, Text::WithDiamonds, Text::ChanceWithDiamonds}};

int getPrice(const BaseHeroLevel& step, bool byDiamonds) {
    return byDiamonds ? step.getDiamondCost() : step.getSoulCost();
}

int getChance(const BaseHeroLevel& step, const Hero& hero, bool byDiamonds) {
    if (byDiamonds && hero.getFailedTimes() >= kMostStarUpFailures) return 100;
    return static_cast<int>(std::lround(100 * (byDiamonds ? step.getDiamondRate() : step.getSoulRate())));
}

int getHeld(bool byDiamonds) {
    return byDiamonds ? getMyRole()->getMoney() : getMyRole()->getSoulCount();
}

}  // namespace

bool HeroUpgradelayer::init(const Ref<Hero>& hero) {
    if (!Layer::init()) return false;
    m_pHero = hero;
    m_pPanel = uiAddWindow(this, {.title = TranslateUI(Text::RaiseStarTitle), .emblem = "emblem/star.png"}).panel;
    addHero();
    addOffers();
    refreshUpgredLayer();
    nameThing(*m_arrOffers[0].raise, Thing::RaiseStar);
    observe(this, "event_refresh_heroes", &HeroUpgradelayer::refreshUpgredLayer);
    return true;
}

void HeroUpgradelayer::addHero() {
    Vista* vista = Vista::addToWindow(m_pPanel, "vista/card_fame.png");
    m_pScene = vista;
    const BaseHeroEx* variant = m_pHero->getBaseHeroEx();
    const BaseHero* kind = variant != nullptr ? variant->getBaseHero() : nullptr;
    vista->writeOnStrip(kind != nullptr ? kind->getName() : TranslateUI(Text::Note),
                        isTopHero(m_pHero->getNewId()) ? "" : TranslateUI(Text::WhatFailedAttemptsCost));
    m_pStars = vista->getPlate()->add(Node::create(), {.at = vista->getPlate()->at(0.04f, kStarsY)});
    m_pPicture = vista->addFigure(Sprite::create("SecondUIBG/buduiyingxiongkuang.png"), 0.82f);
}

void HeroUpgradelayer::showStars() {
    m_pStars->removeAll();
    float x = 0;
    const auto append = [&](const char* picture, float scale) {
        const Ref<Sprite> sign = Sprite::create(picture);
        if (sign == nullptr) return;
        m_pStars->add(sign, {.at = {x, 0}, .anchor = {0, 0.5f}, .scale = scale});
        x += 1.08f * scale * sign->getWidth();
    };
    const auto appendStars = [&](int64_t variant) {
        const HeroLook look(toInt(variant));
        for (int i = 1; i <= HeroLook::kMostStars; ++i) append(look.getLargeStar(i), kStarScale);
    };
    appendStars(m_pHero->getNewId());
    if (isTopHero(m_pHero->getNewId())) return;
    x += BMLayout::toUnits(kAroundArrow);
    append("vista/arrow.png", 0.6f);
    x += BMLayout::toUnits(kAroundArrow);
    appendStars(getNextHeroId(m_pHero->getNewId()));
}

void HeroUpgradelayer::addOffers() {
    m_arrOffers = {addOffer(false), addOffer(true)};
    for (const Offer& offer : m_arrOffers) offer.raise->setScale(wayCard::kPricedButton);
    m_pHighest = m_pPanel->add(Node::create());
    m_pHighest->setContentSize(m_pPanel->getContentSize());
}

void HeroUpgradelayer::showHighest() {
    m_pHighest->removeAll();
    const Ref<Sprite> card = createFramedHero(m_pHero->getNewId());
    const BaseHeroEx* variant = m_pHero->getBaseHeroEx();
    const BaseHero* kind = variant != nullptr ? variant->getBaseHero() : nullptr;
    if (card != nullptr && kind != nullptr)
        card->add(NamePlate::create(kind->getName(), {.size = 52, .maxWidth = 0.8f * card->getWidth()}),
                  {.at = card->at(0.5f, 0.14f)});
    // Attack, defence and command as they have become.
    const auto values = getCardValues(*m_pHero, getWorn(m_pHero->getId()));
    const auto tell = [&values](int i) {
        return formatStr(TranslateUI(Text::CardGrowth + i), values.at(static_cast<size_t>(i)));
    };
    uiAddTriumph(
        m_pHighest,
        {.thing = card,
         .text = TranslateUI(Text::HighestStar),
         .worths = {{"emblem/swords.png", tell(1)}, {"emblem/shield.png", tell(2)}, {"emblem/people.png", tell(3)}},
         .stars = HeroLook::kMostStars},
        kStarTriumph);
}

HeroUpgradelayer::Offer HeroUpgradelayer::addOffer(bool byDiamonds) {
    using namespace wayCard;
    const PayLook& look = kPays[byDiamonds ? 1 : 0];
    Node* card = addWay(m_pPanel, !byDiamonds, look.caption, kHeight);
    if (byDiamonds) addFailures(card);
    const Point chance = card->at(0.5f, kChanceBar);
    Sprite* groove = card->add(Sprite::create("SecondUIBG/jindutiaodi01.png"), {.at = chance});
    groove->setScaleX(kFailuresWidth * card->getWidth() / groove->getWidth());
    ProgressBar* bar = groove->add(ProgressBar::create("SecondUIBG/jindutiao01.png"), {.at = groove->at(0.5f, 0.5f)});
    const auto write = [card](const TextStyle& style, float y) {
        return card->add(Label::create("", style), {.at = card->at(0.5f, y)});
    };
    const float width = 0.88f * card->getWidth();
    return {card, write({.size = 24, .color = kOnPanel.value, .maxWidth = width}, kHeld),
            write({.font = "Title", .size = 40, .color = kOnPanel.value, .maxWidth = width}, kChance), bar,
            uiAddButton(card, "", 0.5f, wayCard::kButton, {this, [this, byDiamonds] { callUpgradeHero(byDiamonds); }},
                        ButtonSize::LLL, byDiamonds ? ButtonRank::Costly : ButtonRank::Main)};
}

void HeroUpgradelayer::addFailures(Node* card) {
    const Point place = card->at(0.5f, kFailures);
    Sprite* groove = card->add(Sprite::create("SecondUIBG/jindutiaodi04.png"), {.at = place});
    groove->setScaleX(kFailuresWidth * card->getWidth() / groove->getWidth());
    m_pFailures = groove->add(ProgressBar::create("SecondUIBG/jindutiao04.png"), {.at = groove->at(0.5f, 0.5f)});
    const float half = 0.46f * kFailuresWidth * card->getWidth();
    card->add(Label::create(TranslateUI(Text::Attempts), {.size = 24, .maxWidth = 1.1f * half}),
              {.at = place - Point{half, 0}, .anchor = {0, 0.5f}});
    m_pFailureCount = card->add(Label::create("", {.size = 24}), {.at = place + Point{half, 0}, .anchor = {1, 0.5f}});
}

void HeroUpgradelayer::refreshUpgredLayer() {
    if (HeroHelper::getHeroById(m_pHero->getId()) == nullptr) return closeScreen(this);
    showStars();
    if (isTopHero(m_pHero->getNewId())) showHighest();
    m_pPicture->removeAll();
    m_pPicture->add(getHeroSprite(m_pHero->getNewId(), m_pHero->getLevel()), {.at = m_pPicture->at(0.5f, 0.5f)});
    const int failures = std::min(m_pHero->getFailedTimes(), kMostStarUpFailures);
    m_pFailures->setPercent(100 * static_cast<float>(failures) / kMostStarUpFailures);
    m_pFailureCount->setText(formatStr(TranslateUI(Text::SoulsOfNeeded), failures, kMostStarUpFailures));
    for (const bool byDiamonds : {false, true}) refreshOffer(byDiamonds);
}

void HeroUpgradelayer::refreshOffer(bool byDiamonds) {
    const Offer& offer = m_arrOffers[byDiamonds ? 1 : 0];
    const BaseHeroLevel* step = getStarUpRow(m_pHero->getNewId());
    const bool isTop = step == nullptr || isTopHero(m_pHero->getNewId());
    m_pHighest->setVisible(isTop);
    offer.card->setVisible(!isTop);
    m_pScene->setVisible(!isTop);
    if (isTop) return;
    const int price = getPrice(*step, byDiamonds);
    const int held = getHeld(byDiamonds);
    offer.held->setText(formatStr(TranslateUI(Text::HaveSoMany), held));
    offer.held->setColor(held < price ? kOnPanel.bad : kOnPanel.value);
    setPricedCaption(offer.raise, TranslateUI(Text::RaiseStar), kPays[byDiamonds ? 1 : 0].type, price, held >= price);
    const int chance = getChance(*step, *m_pHero, byDiamonds);
    offer.chance->setText(formatStr(TranslateUI(kPays[byDiamonds ? 1 : 0].chance), chance));
    offer.bar->setPercent(static_cast<float>(chance));
}

void HeroUpgradelayer::callUpgradeHero(bool byDiamonds) {
    const int price = getPrice(*getStarUpRow(m_pHero->getNewId()), byDiamonds);
    if (!byDiamonds && getHeld(byDiamonds) < price) return showWarning(TranslateUI(Text::NotEnoughSouls));
    if (byDiamonds && !checkDiamonds(price, {this, &HeroUpgradelayer::refreshUpgredLayer})) return;
    tryStarUp(m_pHero, byDiamonds, {this, &HeroUpgradelayer::respUpgradeHero});
}

void HeroUpgradelayer::respUpgradeHero(int status) {
    if (status == kUnanswered) return;
    if (status == iSUCCESS) {
        showHeroMoment(m_pHero->getNewId(), Text::HeroGainedStar, &AudioMgr::musicMoreStarSuccess);
        return setEffectsLayer();
    }
    AudioMgr::sharedInstance().musicMoreStarFailed();
    if (status != kStarUpFailed) return alertRespInfo(status);
    showWarning(TranslateUI(Text::AttemptFailed));
}

void HeroUpgradelayer::setEffectsLayer() {
    AudioMgr::sharedInstance().musicHeroLevelUp();
    const Ref<Sprite> sparkle = createAnimated("particles/texiao_shengxing_0%d.png", 5, 0.1f);
    if (m_pPanel->add(sparkle, {.at = m_pPicture->getPosition()}) != nullptr)
        sparkle->run(sequence(delay(0.5f), removeSelf()));
}
