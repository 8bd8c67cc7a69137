#include "heroes/HeroUpgradelayer.h"

#include <algorithm>
#include <cmath>

#include "base/Format.h"
#include "base/ToInt.h"
#include "engine/actions/Actions.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/GradientLayer.h"
#include "engine/visuals/NineSlice.h"
#include "heroes/HeroMoment.h"
#include "heroes/SkillTile.h"
#include "heroes/StarGain.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseHeroLevel.h"
#include "localdb/rows/BaseSkill.h"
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
#include "uikit/boxes/PassingLayer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/GroovedBar.h"
#include "uikit/panels/Triumph.h"
#include "uikit/people/Crest.h"
#include "uikit/people/HeroCard.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/HeroScene.h"
#include "uikit/people/Livery.h"
#include "uikit/people/SkillIcon.h"
#include "uikit/prizes/PriceButton.h"
#include "uikit/prizes/ResourceIcons.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/Shake.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

/// Of the board.
constexpr Rect kStarTriumph{0.02f, 0.012f, 0.96f, 0.976f};
/// Of the scene: the road that leads him to his last star, and on to the next quality.
constexpr Point kRoad[] = {{0.085f, 0.14f}, {0.17f, 0.32f}, {0.27f, 0.475f},
                           {0.385f, 0.6f},  {0.515f, 0.7f}, {0.655f, 0.82f}};
constexpr float kStarHeight = 0.15f;
constexpr float kNextStar = 1.9f;
constexpr float kRays = 1.2f;
constexpr auto kStarToWin = "SpecialUI/yinxingl.png";
/// Below it.
constexpr float kNextSkillX = 0.29f;
constexpr float kNextSkillWidth = 0.32f;
// What a star brings: a line each, its name and what it is now, and behind the arrow what it will be.
constexpr float kGainNameX = 0.1f;
constexpr float kGainNameWidth = 0.155f;
constexpr float kGainNowX = 0.375f;
constexpr float kGainArrowX = 0.405f;
constexpr float kGainNextX = 0.43f;
/// In a line above them what waits for his level.
constexpr float kLaterX = 0.035f;
constexpr float kLaterGainX = 0.345f;
constexpr float kLaterGainStep = 0.115f;
constexpr float kWayWidth = 0.955f;

// In pixels: above the board's foot the two ways to pay, what a star brings, and who he is and will be.
constexpr float kWaysUp[] = {306, 146};
constexpr float kWayHeight = 160;
constexpr float kNoteUp = 46;
/// Of the lowest line.
constexpr float kGainUp = 412;
constexpr float kGainStep = 45;
constexpr float kSceneUp = 552;
constexpr float kNameDown = 48;
constexpr float kNextSkillUp = 22;
constexpr float kNextSkillSize = 62;
constexpr float kHeldSign = 36;

// Of a way.
constexpr float kWayTextX = 0.05f;
constexpr float kWayTextWidth = 0.42f;
constexpr float kWayTitleY = 0.8f;
constexpr float kWayChanceY = 0.48f;
constexpr float kWayBarY = 0.18f;
constexpr float kPayX = 0.745f;
constexpr float kPayWidth = 0.4f;
constexpr float kHeldX = 0.66f;
constexpr float kHeldSignX = 0.62f;
constexpr float kHeldY = 0.77f;
constexpr float kPayButtonY = 0.36f;

struct PayLook {
    RsType type;
    Text caption;
    Text chance;
    GroovedBarLook bar;
};
constexpr PayLook kPays[] = {{RsType::Soul,
                              Text::WithSouls,
                              Text::ChanceWithSouls,
                              {"SecondUIBG/jindutiaodi01.png", "SecondUIBG/jindutiao01.png"}},
                             {RsType::Diamond, Text::WithDiamonds, Text::ChanceWithDiamonds, kPlainBar}};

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

bool HeroUpgradelayer::init(const Ref<Hero>& hero) {
    if (!Layer::init()) return false;
    m_pHero = hero;
    m_pPanel = uiAddPage(this, {.title = TranslateUI(Text::RaiseStarTitle)}).board;
    m_pScene = m_pPanel->add(Node::create());
    m_pScene->setContentSize(m_pPanel->getContentSize());
    addOffers();
    refreshUpgredLayer();
    nameThing(*m_arrOffers[0].raise, Thing::RaiseStar);
    observe(this, "event_refresh_heroes", &HeroUpgradelayer::refreshUpgredLayer);
    // The values are those with what he wears.
    observe(this, "event_refresh_equipment", &HeroUpgradelayer::refreshUpgredLayer);
    return true;
}

Point HeroUpgradelayer::up(float x, float pixels) const {
    return {x * m_pPanel->getWidth(), BMLayout::toUnits(pixels)};
}

void HeroUpgradelayer::showStars(bool hasFailed) {
    m_pScene->removeAll();
    m_pNextStar = nullptr;
    if (isTopHero(m_pHero->getNewId())) return;
    const BaseHeroEx* variant = m_pHero->getBaseHeroEx();
    const BaseHero* kind = variant != nullptr ? variant->getBaseHero() : nullptr;
    const float width = m_pScene->getWidth();
    const float foot = BMLayout::toUnits(kSceneUp);
    const float height = m_pScene->getHeight();
    // The stars shine above all that an attempt is about.
    const Size size{width, height - foot};
    Node* sky = addHeroScene(m_pScene, *m_pHero, {0, foot / height, 1, size.height / height},
                             hasFailed ? "_sighs" : "_rises", -BMLayout::toUnits(kPageFoot) / height);
    addNight(*sky, foot + BMLayout::toUnits(kPageFoot));
    sky->add(
        Label::create(kind != nullptr ? kind->getName() : TranslateUI(Text::Note),
                      {.font = "Title",
                       .size = 44,
                       .color = kOnBoard.ofQuality(HeroLook(m_pHero->getNewId()).quality),
                       .maxWidth = 0.46f * size.width}),
        {.at = {BMLayout::toUnits(kNameDown) / 2, size.height - BMLayout::toUnits(kNameDown)}, .anchor = {0, 0.5f}});
    showRoad(*sky);
    // Where a failure is told.
    if (!hasFailed) showNextSkill(*sky);
    // Whoever can't fail needs to know nothing of failures.
    const BaseHeroLevel* step = getStarUpRow(m_pHero->getNewId());
    const bool canFail = step != nullptr && getChance(*step, *m_pHero, false) < 100;
    if (canFail)
        m_pScene->add(Label::create(TranslateUI(Text::WhatFailedAttemptsCost),
                                    {.size = 25, .color = kOnBoard.value, .maxWidth = 0.94f * width}),
                      {.at = up(0.5f, kNoteUp)});
}

void HeroUpgradelayer::showRoad(Node& scene) {
    const HeroLook look(m_pHero->getNewId());
    const float height = kStarHeight * scene.getHeight();
    const int next = look.stars + 1;
    for (int star = 1; star <= HeroLook::kMostStars; ++star) {
        if (star != next)
            scene.add(Sprite::create(look.getLargeStar(star)),
                      {.at = scene.at(kRoad[star - 1].x, kRoad[star - 1].y), .height = height});
    }
    const Point place = scene.at(kRoad[next - 1].x, kRoad[next - 1].y);
    // It calls him, and turns to gold when he has it.
    m_pNextStar = scene.add(Sprite::create(kStarToWin), {.at = place, .z = 1, .height = kNextStar * height});
    if (m_pNextStar == nullptr) return;
    m_pNextStar->add(Sprite::create("uiEffects/huodongquan.png"),
                     {.at = m_pNextStar->at(0.5f, 0.5f), .z = -1, .height = kRays * m_pNextStar->getHeight()});
    const float size = m_pNextStar->getScale();
    m_pNextStar->run(forever(sequence(sineInOut(scaleTo(0.7f, 1.1f * size)), sineInOut(scaleTo(0.7f, size)))));
}

void HeroUpgradelayer::showNextSkill(Node& scene) const {
    const int grade = HeroLook(m_pHero->getNewId()).quality;
    const int next = grade < getGradeOfSkill(2) ? 2 : 3;
    if (grade >= getGradeOfSkill(next)) return;
    const BaseSkill* skill = getComingSkill(*m_pHero, next);
    if (skill == nullptr) return;
    const float width = kNextSkillWidth * scene.getWidth();
    const float size = BMLayout::toUnits(kNextSkillSize);
    const Point corner{kNextSkillX * scene.getWidth(), BMLayout::toUnits(kNextSkillUp)};
    scene.add(Label::create(formatStr(TranslateUI(Text::LearnsAtQuality),
                                      TranslateUI(Text::Common + (getGradeOfSkill(next) - 1))),
                            {.size = 25, .color = kOnBoard.value, .maxWidth = width}),
              {.at = corner + Point{0, 1.3f * size}, .anchor = {0, 0.5f}});
    scene.add(createPlainSkillIcon(skill->getId()), {.at = corner + Point{size, size} * 0.5f, .height = size});
    scene.add(Label::create(skill->getName(),
                            {.font = "Title", .size = 28, .color = kOnBoard.value, .maxWidth = width - 1.2f * size}),
              {.at = corner + Point{1.2f * size, 0.5f * size}, .anchor = {0, 0.5f}});
}

void HeroUpgradelayer::addOffers() {
    m_arrOffers = {addOffer(false), addOffer(true)};
    m_pGains = m_pPanel->add(Node::create());
    m_pHighest = m_pPanel->add(Node::create());
    m_pHighest->setContentSize(m_pPanel->getContentSize());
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
         .worths = {{"emblem/swords.png", tell(1)}, {"emblem/shield.png", tell(2)}, {"emblem/people.png", tell(3)}},
         .worthSize = 44,
         .stars = HeroLook::kMostStars},
        kStarTriumph);
}

HeroUpgradelayer::Offer HeroUpgradelayer::addOffer(bool byDiamonds) {
    const size_t way = byDiamonds ? 1 : 0;
    const PayLook& look = kPays[way];
    const Size size{kWayWidth * m_pPanel->getWidth(), BMLayout::toUnits(kWayHeight)};
    Node* card = m_pPanel->add(Node::create(), {.at = up(0.5f, kWaysUp[way]), .anchor = {0.5f, 0.5f}});
    card->setContentSize(size);
    const float width = kWayTextWidth * size.width;
    const auto write = [&](std::string_view text, const TextStyle& style, float y) {
        return card->add(Label::create(text, style), {.at = card->at(kWayTextX, y), .anchor = {0, 0.5f}});
    };
    write(TranslateUI(look.caption), {.font = "Title", .size = 25, .color = kOnBoard.caption, .maxWidth = width},
          kWayTitleY);
    // The way that costs nothing real leads.
    Label* chance =
        write("", {.font = "Title", .size = byDiamonds ? 32.0f : 42.0f, .color = kOnBoard.value, .maxWidth = width},
              kWayChanceY);
    GroovedBar* bar = card->add(GroovedBar::create(look.bar, kWayTextWidth * size.width),
                                {.at = card->at(kWayTextX, kWayBarY), .anchor = {0, 0.5f}});
    if (byDiamonds) addFailures(card);
    Label* held = card->add(Label::create("", {.size = 24, .color = kOnBoard.value, .maxWidth = 0.3f * size.width}),
                            {.at = card->at(kHeldX, kHeldY), .anchor = {0, 0.5f}});
    if (const Ref<Sprite> sign = Sprite::create(getResourceIcon(look.type)))
        card->add(sign,
                  {.at = card->at(kHeldSignX, kHeldY), .scale = BMLayout::toUnits(kHeldSign) / sign->getHeight()});
    MenuItem* raise =
        uiAddButton(card, "", kPayX, kPayButtonY, {this, [this, byDiamonds] { callUpgradeHero(byDiamonds); }},
                    ButtonSize::LLL, byDiamonds ? ButtonRank::Act : ButtonRank::Main);
    raise->setScale(kPayWidth * size.width / raise->getWidth());
    return {card, held, chance, bar, raise};
}

void HeroUpgradelayer::addFailures(Node* card) {
    const float left = kWayTextX + 0.02f;
    const float right = kWayTextX + kWayTextWidth - 0.02f;
    card->add(
        Label::create(TranslateUI(Text::Attempts), {.size = 24, .maxWidth = 0.55f * kWayTextWidth * card->getWidth()}),
        {.at = card->at(left, kWayBarY), .anchor = {0, 0.5f}});
    m_pFailureCount =
        card->add(Label::create("", {.size = 24}), {.at = card->at(right, kWayBarY), .anchor = {1, 0.5f}});
}

void HeroUpgradelayer::showGains() {
    m_pGains->removeAll();
    if (isTopHero(m_pHero->getNewId())) return;
    const float width = m_pPanel->getWidth();
    float height = kGainUp + 2 * kGainStep;
    const auto& [level, gains] = getStarGains(*m_pHero);
    showPrize();
    if (level > m_pHero->getLevel()) showLater(level, gains, height + kGainStep);
    for (const StarGain& gain : gains) {
        const auto write = [&](std::string_view text, const TextStyle& style, float x, float anchor) {
            return m_pGains->add(Label::create(text, style), {.at = up(x, height), .anchor = {anchor, 0.5f}});
        };
        const Label* name =
            write(TranslateUI(gain.name), {.size = 30, .color = kOnBoard.caption, .maxWidth = kGainNameWidth * width},
                  kGainNameX, 0);
        uiAddSign(*name, gain.sign);
        write(std::to_string(gain.now), {.font = "Title", .size = 34, .color = kOnBoard.value}, kGainNowX, 1);
        if (gain.next != gain.now) {
            m_pGains->add(Sprite::create("vista/arrow.png"), {.at = up(kGainArrowX, height)});
            write(std::to_string(gain.next), {.font = "Title", .size = 42, .color = kOnBoard.good}, kGainNextX, 0);
        }
        height -= kGainStep;
    }
}

void HeroUpgradelayer::showLater(int level, const std::array<StarGain, 3>& gains, float height) {
    const auto write = [&](std::string_view text, float x, float width) {
        return m_pGains->add(
            Label::create(text, {.size = 24, .color = kOnBoard.caption, .maxWidth = width * m_pPanel->getWidth()}),
            {.at = up(x, height), .anchor = {0, 0.5f}});
    };
    write(formatStr(TranslateUI(Text::AtHeroLevel), level), kLaterX, kLaterGainX - kLaterX - kLaterGainStep / 2);
    float x = kLaterGainX;
    for (const StarGain& gain : gains) {
        uiAddSign(*write(formatStr("+%lld", gain.later), x, kLaterGainStep / 2), gain.sign);
        x += kLaterGainStep;
    }
}

void HeroUpgradelayer::showPrize() {
    constexpr Size kFrame{236, 204};
    constexpr float kPrizeX = 0.828f;
    constexpr float kPrizeUp = 398;
    /// Of his picture, which has much room on both sides.
    constexpr Rect kSeen{0.17f, 0.11f, 0.66f, 0.88f};
    const HeroLook next(toInt(getNextHeroId(m_pHero->getNewId())), getOwnLivery());
    const Ref<Sprite> hero = Sprite::create(next.getVictor());
    const BaseHeroEx* variant = m_pHero->getBaseHeroEx();
    if (hero == nullptr || variant == nullptr || variant->getBaseHero() == nullptr) return;
    const Size size = kFrame * BMLayout::toUnits(1);
    Node* frame =
        m_pGains->add(NineSlice::create("moment/plate.png", size), {.at = up(kPrizeX, kPrizeUp), .anchor = {0.5f, 0}});
    if (frame == nullptr) return;
    const Size whole = hero->getContentSize();
    hero->setTextureRect(
        {kSeen.x * whole.width, kSeen.y * whole.height, kSeen.width * whole.width, kSeen.height * whole.height});
    frame->add(makeRays(kFrame.height, 60), {.at = frame->at(0.5f, 0.55f)});
    frame->add(hero, {.at = frame->at(0.5f, 0.04f),
                      .anchor = {0.5f, 0},
                      .width = 0.94f * size.width,
                      .height = 0.92f * size.height});
    const std::string words =
        next.stars == 1
            ? formatStr(TranslateUI(Text::NextStarMakes), TranslateUI(Text::QualityCommon + (next.quality - 1)))
            : formatStr(TranslateUI(getHonour(next.stars)), variant->getBaseHero()->getName());
    frame->add(NamePlate::create(
                   words, {.size = 24, .color = kOnBoard.ofQuality(next.quality), .maxWidth = 0.88f * size.width}),
               {.at = frame->at(0.5f, 0)});
}

void HeroUpgradelayer::refreshUpgredLayer() {
    if (HeroHelper::getHeroById(m_pHero->getId()) == nullptr) return closeScreen(this);
    showStars();
    showGains();
    if (isTopHero(m_pHero->getNewId())) showHighest();
    const int failures = std::min(m_pHero->getFailedTimes(), kMostStarUpFailures);
    m_arrOffers[1].bar->setPercent(100 * static_cast<float>(failures) / kMostStarUpFailures);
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
    const PayLook& pay = kPays[byDiamonds ? 1 : 0];
    const int price = getPrice(*step, byDiamonds);
    const int64_t held = getHeld(pay.type);
    offer.held->setText(formatStr(TranslateUI(Text::HaveSoMany), held));
    offer.held->setColor(held < price ? kOnBoard.bad : kOnBoard.value);
    setPricedCaption(offer.raise, TranslateUI(Text::RaiseStar), pay.type, price, held >= price);
    if (!byDiamonds) setMissing(offer.raise, findMissingSouls(price), kOnBoard);
    const int chance = getChance(*step, *m_pHero, byDiamonds);
    offer.chance->setText(formatStr(TranslateUI(pay.chance), chance));
    if (!byDiamonds) offer.bar->setPercent(static_cast<float>(chance));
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
    const std::vector<std::string> gains = getStarGains(*m_pHero).describe(*m_pHero);
    tryStarUp(m_pHero, byDiamonds, {this, [this, gains](int status) { respUpgradeHero(status, gains); }});
}

void HeroUpgradelayer::respUpgradeHero(int status, const std::vector<std::string>& gains) {
    if (status == kUnanswered) return;
    if (status == iSUCCESS) {
        showNewStar(m_pHero->getNewId(), gains);
        return setEffectsLayer();
    }
    AudioMgr::sharedInstance().musicMoreStarFailed();
    if (status != kStarUpFailed) return alertRespInfo(status);
    showWarning(TranslateUI(Text::AttemptFailed));
    showFailure();
}

void HeroUpgradelayer::showFailure() {
    constexpr float kTrembles = 0.36f;
    constexpr float kFalls = 0.55f;
    constexpr float kSighSeconds = 2;
    showStars(true);
    if (m_pNextStar == nullptr) return;
    Node* sky = m_pNextStar->getParent();
    const Point place = m_pNextStar->getPosition();
    const Size whole = m_pNextStar->getContentSize();
    const float size = m_pNextStar->getScale();
    m_pNextStar->run(sequence(shake(9), hide()));
    for (const float side : {-1.0f, 1.0f}) {
        const Ref<Sprite> half = Sprite::create(kStarToWin);
        half->setTextureRect({side < 0 ? 0 : whole.width / 2, 0, whole.width / 2, whole.height});
        half->setVisible(false);
        sky->add(half, {.at = place + Point{side * size * whole.width / 4, 0}, .z = 1, .scale = size});
        const Point down{side * 0.4f * size * whole.width, -1.1f * size * whole.height};
        half->run(sequence(delay(kTrembles), show(),
                           together(powerIn(moveBy(kFalls, down), 2), rotateBy(kFalls, side * 70), fadeOut(kFalls))));
    }
    sky->add(NamePlate::create(TranslateUI(Text::StarsAreKept), {.size = 30, .maxWidth = 0.5f * sky->getWidth()}),
             {.at = sky->at(0.32f, 0.1f), .z = 2});
    m_pScene->stopAllActions();
    m_pScene->run(sequence(delay(kSighSeconds), call({this, [this] { showStars(); }})));
}

void HeroUpgradelayer::setEffectsLayer() {
    AudioMgr::sharedInstance().musicHeroLevelUp();
    const Ref<Sprite> sparkle = createAnimated("particles/texiao_shengxing_0%d.png", 5, 0.1f);
    if (m_pPanel->add(sparkle, {.at = m_pPanel->at(0.5f, 0.75f)}) != nullptr)
        sparkle->run(sequence(delay(0.5f), removeSelf()));
}
