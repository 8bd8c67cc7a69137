#include "heroes/HeroUpgradelayer.h"

#include <algorithm>
#include <cmath>
#include <iterator>

#include "base/Format.h"
#include "base/ToInt.h"
#include "engine/actions/Actions.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/GradientLayer.h"
#include "heroes/HeroMoment.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseHeroLevel.h"
#include "model/Front.h"
#include "model/city/ResourceChange.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/EquipmentRules.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/HeroRules.h"
#include "model/heroes/StarUp.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Detour.h"
#include "uikit/Missing.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Explained.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Triumph.h"
#include "uikit/people/Crest.h"
#include "uikit/people/HeroCard.h"
#include "uikit/people/HeroGain.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/HeroScene.h"
#include "uikit/people/Livery.h"
#include "uikit/prizes/HeldTag.h"
#include "uikit/prizes/PriceButton.h"
#include "uikit/prizes/ResourceIcons.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/Shake.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

/// Of the board.
constexpr Rect kStarTriumph{0.02f, 0.012f, 0.96f, 0.976f};
/// Of the sky: his stars, and below them he stands in what the next one brings.
constexpr float kStarsY = 0.9f;
constexpr float kStarStep = 0.115f;
constexpr float kStarHeight = 0.115f;
constexpr float kNextStar = 1.5f;
constexpr float kRays = 1.2f;
/// Below what is told.
constexpr auto kCard = "SecondUIBG/tanchukuang04.png";
constexpr auto kStarToWin = "SpecialUI/yinxingl.png";
constexpr float kPrizeHeight = 0.82f;
constexpr float kPrizeY = 0.05f;
constexpr float kPrizeWidth = 0.8f;
/// Of the panel: where he sighs, it grows pale far below.
constexpr float kSighsDown = -0.55f;
/// In pixels: that it is only promised.
constexpr float kAbovePrize = 38;
/// Between the values that grow, of the page's width.
constexpr float kGainStep = 0.32f;
constexpr float kGainRoom = 0.125f;

// In pixels above the panel's foot.
constexpr float kNoteUp = 20;
constexpr float kWaysUp = 121;
constexpr float kWayHeight = 166;
constexpr float kGainUp = 226;
constexpr float kGainNameUp = 264;
constexpr float kSceneUp = 286;
constexpr float kAsideArrow = 8;

/// The way that most take, and the one with diamonds: where it stands, and how broad it is.
struct WayPlace {
    float x;
    float width;
};
constexpr WayPlace kWays[] = {{0.272f, 0.5f}, {0.756f, 0.44f}};
// Of such a card.
constexpr float kChanceY = 0.855f;
constexpr float kTriesY = 0.63f;
constexpr float kButtonY = 0.25f;
constexpr float kButtonWidth = 0.94f;
constexpr float kFactsWidth = 0.76f;
constexpr float kTriesX = 0.18f;

struct PayLook {
    RsType type;
    Text chance;
};
constexpr PayLook kPays[] = {{RsType::Soul, Text::ChanceWithSouls}, {RsType::Diamond, Text::ChanceWithDiamonds}};

int getPrice(const BaseHeroLevel& step, bool byDiamonds) {
    return byDiamonds ? step.getDiamondCost() : step.getSoulCost();
}

int getChance(const BaseHeroLevel& step, const Hero& hero, bool byDiamonds) {
    if (byDiamonds && hero.getFailedTimes() >= kMostStarUpFailures) return 100;
    return static_cast<int>(std::lround(100 * (byDiamonds ? step.getDiamondRate() : step.getSoulRate())));
}

Missing findMissingSouls(int price) {
    if (getHeld(RsType::Soul) >= price) return {};
    Missing missing = getMissing(TranslateUI(Text::NotEnoughSouls), earnSouls());
    missing.hasAnswer = true;
    return missing;
}

/// He fills the stage: what his picture has around him may go beyond it. Null without the picture.
Ref<Node> createWholeHero(const HeroLook& look) {
    constexpr Size kHimself{0.62f, 0.86f};
    const Ref<Sprite> hero = Sprite::create(look.getWhole());
    if (hero == nullptr) return nullptr;
    const Ref<Node> room = Node::create();
    room->setContentSize({kHimself.width * hero->getWidth(), kHimself.height * hero->getHeight()});
    room->add(hero, {.at = {room->getWidth() / 2, 0}, .anchor = {0.5f, 0}});
    return room;
}

/// It goes on below the sky, behind all that is offered.
void addNight(Node& sky, float below) {
    constexpr Color kNight{30, 27, 66};
    constexpr float kFalls = 0.42f;
    const ColorAlpha dark{kNight.red, kNight.green, kNight.blue, 255};
    sky.add(ColorLayer::create(dark, {sky.getWidth(), below}))->setPosition({0, -below});
    sky.add(GradientLayer::create({kNight.red, kNight.green, kNight.blue, 0}, dark,
                                  {sky.getWidth(), kFalls * sky.getHeight()}));
}

}  // namespace

void HeroUpgradelayer::showHero(Hero* hero) {
    m_pHero = Ref<Hero>(hero);
    if (hero == nullptr) return removeAll();
    if (m_pPanel == nullptr) addPanel();
    refreshUpgredLayer();
}

void HeroUpgradelayer::addPanel() {
    const float foot = BMLayout::toUnits(heroPage::kStripHeight);
    m_pPanel = add(Node::create(), {.at = {0, foot}});
    m_pPanel->setContentSize({getWidth(), heroPage::kTop * getHeight() - foot});
    m_pPanel->setClipping(true);
    m_pScene = m_pPanel->add(Node::create());
    m_pScene->setContentSize(m_pPanel->getContentSize());
    m_arrOffers = {addOffer(false), addOffer(true)};
    nameThing(*m_arrOffers[0].raise, Thing::RaiseStar);
    m_pGains = m_pPanel->add(Node::create());
    m_pHighest = m_pPanel->add(Node::create());
    m_pHighest->setContentSize(m_pPanel->getContentSize());
}

Point HeroUpgradelayer::up(float x, float pixels) const {
    return {x * m_pPanel->getWidth(), BMLayout::toUnits(pixels)};
}

void HeroUpgradelayer::showStars(bool hasFailed) {
    m_pScene->removeAll();
    m_pNextStar = nullptr;
    if (isTopHero(m_pHero->getNewId())) return;
    const float foot = BMLayout::toUnits(kSceneUp);
    const float height = m_pScene->getHeight();
    Node* sky = nullptr;
    if (hasFailed) {
        sky = addHeroScene(m_pScene, *m_pHero, {0, foot / height, 1, 1 - foot / height}, "_sighs", kSighsDown);
    } else {
        sky = m_pScene->add(Node::create(), {.at = {0, foot}});
        sky->setContentSize({m_pScene->getWidth(), height - foot});
        showPrize(*sky);
    }
    addNight(*sky, foot);
    if (!hasFailed) namePrize(*sky);
    addStars(*sky);
    // Whoever can't fail needs to know nothing of failures.
    const BaseHeroLevel* step = getStarUpRow(m_pHero->getNewId());
    const bool canFail = step != nullptr && getChance(*step, *m_pHero, false) < 100;
    if (canFail)
        m_pScene->add(Label::create(TranslateUI(Text::WhatFailedAttemptsCost),
                                    {.size = 24, .color = kOnBoard.caption, .maxWidth = 0.94f * m_pScene->getWidth()}),
                      {.at = up(0.5f, kNoteUp)});
}

void HeroUpgradelayer::addStars(Node& sky) {
    const HeroLook look(m_pHero->getNewId());
    const float height = kStarHeight * sky.getHeight();
    const int next = look.stars + 1;
    // Whoever has all of his quality reaches for one more.
    const int places = std::max(next, HeroLook::kMostStars);
    const auto at = [&](int star) {
        return sky.at(0.5f + kStarStep * (static_cast<float>(star) - 0.5f * static_cast<float>(places + 1)), kStarsY);
    };
    for (int star = 1; star <= HeroLook::kMostStars; ++star)
        if (star != next) sky.add(Sprite::create(look.getLargeStar(star)), {.at = at(star), .height = height});
    // It calls him, and turns to gold when he has it.
    m_pNextStar = sky.add(Sprite::create(kStarToWin), {.at = at(next), .z = 1, .height = kNextStar * height});
    if (m_pNextStar == nullptr) return;
    m_pNextStar->add(Sprite::create("uiEffects/huodongquan.png"),
                     {.at = m_pNextStar->at(0.5f, 0.5f), .z = -1, .height = kRays * m_pNextStar->getHeight()});
    const float size = m_pNextStar->getScale();
    m_pNextStar->run(forever(sequence(sineInOut(scaleTo(0.7f, 1.1f * size)), sineInOut(scaleTo(0.7f, size)))));
}

void HeroUpgradelayer::showPrize(Node& sky) const {
    Node* light = sky.add(Node::create());
    light->setContentSize(sky.getContentSize());
    light->setClipping(true);
    light->add(Sprite::create("moment/starlight.png"),
               {.at = sky.at(0.5f, 1), .anchor = {0.5f, 1}, .width = sky.getWidth()});
    const HeroLook next(toInt(getNextHeroId(m_pHero->getNewId())), getOwnLivery());
    Sprite* hero = sky.add(Sprite::create(next.getVictor()),
                           {.at = sky.at(0.5f, 0), .anchor = {0.5f, 0}, .height = kPrizeHeight * sky.getHeight()});
    if (hero == nullptr || next.stars == 1) return;
    Sprite* glow = hero->add(Sprite::create(next.getGain()), {.at = hero->at(0.5f, 0.5f), .width = hero->getWidth()});
    if (glow != nullptr) glow->run(forever(sequence(fadeTo(0.9f, 90), fadeTo(0.9f, 255))));
}

void HeroUpgradelayer::namePrize(Node& sky) const {
    const HeroLook next(toInt(getNextHeroId(m_pHero->getNewId())));
    const BaseHeroEx* variant = m_pHero->getBaseHeroEx();
    const BaseHero* kind = variant != nullptr ? variant->getBaseHero() : nullptr;
    const std::string words =
        next.stars == 1
            ? formatStr(TranslateUI(Text::NextStarMakes), TranslateUI(Text::QualityCommon + (next.quality - 1)))
            : formatStr(TranslateUI(getHonour(next.stars)), kind != nullptr ? kind->getName() : "");
    sky.add(Label::create(words, {.font = "Title",
                                  .size = 38,
                                  .color = kOnBoard.ofQuality(next.quality),
                                  .maxWidth = kPrizeWidth * sky.getWidth()}),
            {.at = sky.at(0.5f, kPrizeY), .z = 1});
    if (next.stars == 1) return;
    sky.add(Label::create(TranslateUI(Text::NextStarBrings), {.size = 26, .color = kOnBoard.caption}),
            {.at = sky.at(0.5f, kPrizeY) + Point{0, BMLayout::toUnits(kAbovePrize)}, .z = 1});
}

void HeroUpgradelayer::showHighest() {
    m_pHighest->removeAll();
    const Ref<Node> hero = createWholeHero(HeroLook(m_pHero->getNewId(), getOwnLivery()));
    const BaseHeroEx* variant = m_pHero->getBaseHeroEx();
    const BaseHero* kind = variant != nullptr ? variant->getBaseHero() : nullptr;
    if (hero != nullptr && kind != nullptr)
        hero->add(NamePlate::create(kind->getName(), {.size = 46, .maxWidth = 0.8f * hero->getWidth()}),
                  {.at = hero->at(0.5f, 1)});
    // Attack, defence and command as they have become.
    const auto values = getCardValues(*m_pHero, getWorn(m_pHero->getId()));
    const auto tell = [&values](size_t i) { return std::to_string(values.at(i)); };
    uiAddTriumph(
        m_pHighest,
        {.thing = hero,
         .text = TranslateUI(Text::HighestStar),
         .worths = {{"emblem/swords.png", tell(1)}, {"emblem/shield.png", tell(2)}, {"emblem/command.png", tell(3)}},
         .worthSize = 44,
         .stars = HeroLook::kMostStars},
        kStarTriumph);
}

HeroUpgradelayer::Offer HeroUpgradelayer::addOffer(bool byDiamonds) {
    const WayPlace& place = kWays[byDiamonds ? 1 : 0];
    Node* card = m_pPanel->add(Node::create(), {.at = up(place.x, kWaysUp), .anchor = {0.5f, 0.5f}});
    card->setContentSize({place.width * m_pPanel->getWidth(), BMLayout::toUnits(kWayHeight)});
    card->add(NineSlice::create(kCard, card->getContentSize()), {.at = card->at(0.5f, 0.5f)});
    Node* facts = card->add(Node::create());
    facts->setContentSize(card->getContentSize());
    // The way that costs nothing real leads.
    MenuItem* raise = uiAddButton(card, "", 0.5f, kButtonY, {this, [this, byDiamonds] { callUpgradeHero(byDiamonds); }},
                                  ButtonSize::LLL, byDiamonds ? ButtonRank::Act : ButtonRank::Main);
    raise->setScale(kButtonWidth * card->getWidth() / raise->getWidth());
    return {card, facts, raise};
}

void HeroUpgradelayer::showGains() {
    m_pGains->removeAll();
    if (isTopHero(m_pHero->getNewId())) return;
    std::vector<HeroGain> gains;
    std::ranges::copy_if(getStarGains(*m_pHero), std::back_inserter(gains), &HeroGain::isGrowing);
    float x = 0.5f - kGainStep * (static_cast<float>(gains.size()) - 1) / 2;
    for (const HeroGain& gain : gains) {
        showGain(gain, x);
        x += kGainStep;
    }
}

void HeroUpgradelayer::showGain(const HeroGain& gain, float x) {
    const float room = kGainRoom * m_pPanel->getWidth();
    const auto write = [&](std::string_view text, const TextStyle& style, Point at, float anchor) {
        return m_pGains->add(Label::create(text, style), {.at = at, .anchor = {anchor, 0.5f}});
    };
    const Label* name = write(TranslateUI(gain.name), {.size = 26, .color = kOnBoard.caption, .maxWidth = 1.4f * room},
                              up(x, kGainNameUp), 0.5f);
    uiAddSign(*name, gain.sign);
    explain(*name, gain.name);
    const Sprite* arrow = m_pGains->add(Sprite::create("vista/arrow.png"), {.at = up(x, kGainUp)});
    const Point aside{(arrow != nullptr ? arrow->getWidth() / 2 : 0) + BMLayout::toUnits(kAsideArrow), 0};
    write(std::to_string(gain.now), {.font = "Title", .size = 32, .color = kOnBoard.value, .maxWidth = room},
          up(x, kGainUp) - aside, 1);
    write(std::to_string(gain.next), {.font = "Title", .size = 38, .color = kOnBoard.good, .maxWidth = room},
          up(x, kGainUp) + aside, 0);
}

void HeroUpgradelayer::refreshUpgredLayer() {
    showStars();
    showGains();
    if (isTopHero(m_pHero->getNewId())) showHighest();
    for (const bool byDiamonds : {false, true}) refreshOffer(byDiamonds);
}

void HeroUpgradelayer::refreshOffer(bool byDiamonds) {
    const Offer& offer = m_arrOffers[byDiamonds ? 1 : 0];
    const BaseHeroLevel* step = getStarUpRow(m_pHero->getNewId());
    const bool isTop = step == nullptr || isTopHero(m_pHero->getNewId());
    m_pHighest->setVisible(isTop);
    m_pScene->setVisible(!isTop);
    // Diamonds that bring no better chance are for whoever lacks soul fragments.
    const bool isWorthIt = !isTop && (getChance(*step, *m_pHero, true) > getChance(*step, *m_pHero, false) ||
                                      getHeld(RsType::Soul) < step->getSoulCost());
    offer.card->setVisible(!isTop && (!byDiamonds || isWorthIt));
    offer.card->setPositionX((isWorthIt ? kWays[byDiamonds ? 1 : 0].x : 0.5f) * m_pPanel->getWidth());
    if (isTop) return;
    const PayLook& pay = kPays[byDiamonds ? 1 : 0];
    const int price = getPrice(*step, byDiamonds);
    const int64_t held = getHeld(pay.type);
    setPricedCaption(offer.raise, TranslateUI(Text::RaiseStar), pay.type, price, held >= price);
    if (!byDiamonds) setMissing(offer.raise, findMissingSouls(price), kOnBoard);
    offer.facts->removeAll();
    const auto write = [&](const std::string& text, const TextStyle& style, float y) {
        Label* line = offer.facts->add(Label::create(text, style), {.at = offer.facts->at(0.5f, y)});
        line->setMaxWidth(kFactsWidth * offer.card->getWidth());
        return line;
    };
    write(formatStr(TranslateUI(pay.chance), getChance(*step, *m_pHero, byDiamonds)),
          {.font = "Title", .size = 34, .color = kOnBoard.value}, kChanceY);
    if (byDiamonds) {
        const int failures = std::min(m_pHero->getFailedTimes(), kMostStarUpFailures);
        uiAddValue(offer.facts, TranslateUI(Text::FailedTries),
                   formatStr(TranslateUI(Text::SoulsOfNeeded), failures, kMostStarUpFailures), kTriesX, kTriesY,
                   kOnBoard);
        return;
    }
    offer.facts
        ->add(HeldTag::create(26, kOnBoard, kFactsWidth * offer.card->getWidth()),
              {.at = offer.facts->at(0.5f, kTriesY), .anchor = {0.5f, 0.5f}})
        ->show(pay.type, price);
}

void HeroUpgradelayer::callUpgradeHero(bool byDiamonds) {
    const int price = getPrice(*getStarUpRow(m_pHero->getNewId()), byDiamonds);
    if (byDiamonds)
        return tryForDiamonds(price, Text::ForThisStar, {this, [this] { tryToRise(true); }},
                              {this, &HeroUpgradelayer::refreshUpgredLayer});
    // He may have got some meanwhile.
    const Missing missing = findMissingSouls(price);
    missing.what.empty() ? tryToRise(false) : tell(missing);
}

void HeroUpgradelayer::tryToRise(bool byDiamonds) {
    const std::vector<std::string> gains = describeStarGains(*m_pHero);
    tryStarUp(m_pHero, byDiamonds, {this, [=, this](int status) { respUpgradeHero(status, byDiamonds, gains); }});
}

void HeroUpgradelayer::respUpgradeHero(int status, bool byDiamonds, const std::vector<std::string>& gains) {
    if (status == kUnanswered) return;
    if (status == iSUCCESS) {
        showNewStar(m_pHero->getNewId(), gains);
        return setEffectsLayer();
    }
    AudioMgr::sharedInstance().musicMoreStarFailed();
    if (status != kStarUpFailed) return alertRespInfo(status);
    showFailure(byDiamonds);
}

void HeroUpgradelayer::showFailure(bool byDiamonds) {
    constexpr float kTrembles = 0.36f;
    constexpr float kFalls = 0.55f;
    constexpr float kGone = 1.6f;
    // Beside him, of the sky.
    constexpr Rect kTold{0.04f, 0.06f, 0.54f, 0.66f};
    showStars(true);
    if (m_pNextStar == nullptr) return;
    Node* sky = m_pNextStar->getParent();
    const Point place = m_pNextStar->getPosition();
    const Size whole = m_pNextStar->getContentSize();
    const float size = m_pNextStar->getScale();
    m_pNextStar->run(sequence(shake(9), hide(), delay(kGone), show()));
    for (const float side : {-1.0f, 1.0f}) {
        const Ref<Sprite> half = Sprite::create(kStarToWin);
        half->setTextureRect({side < 0 ? 0 : whole.width / 2, 0, whole.width / 2, whole.height});
        half->setVisible(false);
        sky->add(half, {.at = place + Point{side * size * whole.width / 4, 0}, .z = 1, .scale = size});
        const Point down{side * 0.4f * size * whole.width, -1.1f * size * whole.height};
        half->run(sequence(delay(kTrembles), show(),
                           together(powerIn(moveBy(kFalls, down), 2), rotateBy(kFalls, side * 70), fadeOut(kFalls))));
    }
    Node* told = sky->add(NineSlice::create(kCard, {kTold.width * sky->getWidth(), kTold.height * sky->getHeight()}),
                          {.at = sky->at(kTold.x, kTold.y), .z = 2, .anchor = {0, 0}});
    const float width = 0.9f * told->getWidth();
    const auto write = [told](const std::string& text, const TextStyle& style, float y) {
        return told->add(Label::create(text, style), {.at = told->at(0.5f, y)});
    };
    write(TranslateUI(Text::AttemptFailed), {.font = "Title", .size = 46, .color = kOnBoard.value, .box = {width, 0}},
          0.7f);
    const PayLook& pay = kPays[byDiamonds ? 1 : 0];
    const int price = getPrice(*getStarUpRow(m_pHero->getNewId()), byDiamonds);
    uiAddSign(*write(formatStr(TranslateUI(Text::AmountSpent), std::to_string(price)),
                     {.size = 30, .color = kOnBoard.value, .maxWidth = 0.8f * width}, 0.34f),
              getResourceIcon(pay.type));
    write(TranslateUI(Text::StarsAreKept), {.size = 30, .color = kOnBoard.good, .maxWidth = width}, 0.14f);
}

void HeroUpgradelayer::setEffectsLayer() {
    AudioMgr::sharedInstance().musicHeroLevelUp();
    const Ref<Sprite> sparkle = createAnimated("particles/texiao_shengxing_0%d.png", 5, 0.1f);
    if (m_pPanel->add(sparkle, {.at = m_pPanel->at(0.5f, 0.75f)}) != nullptr)
        sparkle->run(sequence(delay(0.5f), removeSelf()));
}
