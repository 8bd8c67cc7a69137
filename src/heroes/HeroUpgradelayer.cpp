/*
 * Shows what a hero's next star brings and costs, and carries out the attempt for soul fragments
 * or diamonds. showHero builds the panel when needed, and refreshUpgredLayer fills it from the
 * model: the gains, then the sky or the page of the highest star, then both offers. A tap passes
 * through callUpgradeHero, which checks the means, to tryToRise, which asks the server. The answer
 * ends in celebrate, in a failure shown in the sky, or in an error notice. One bool, byDiamonds,
 * picks the way throughout and is also the index into kWays, kPays and m_arrOffers.
 */
#include "heroes/HeroUpgradelayer.h"

#include <algorithm>
#include <cmath>

#include "base/Format.h"
#include "base/ToInt.h"
#include "engine/actions/Actions.h"
#include "engine/visuals/NineSlice.h"
#include "heroes/HeroMoment.h"
#include "heroes/StarSky.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseHeroLevel.h"
#include "model/Front.h"
#include "model/city/ResourceChange.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/EquipmentRules.h"
#include "model/heroes/HeroRules.h"
#include "model/heroes/StarUp.h"
#include "net/Request.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Earning.h"
#include "uikit/Missing.h"
#include "uikit/Things.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Explained.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Triumph.h"
#include "uikit/people/Crest.h"
#include "uikit/people/Followers.h"
#include "uikit/people/HeroCard.h"
#include "uikit/people/HeroGain.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/Livery.h"
#include "uikit/prizes/HeldTag.h"
#include "uikit/prizes/PriceButton.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

/// Of the board.
constexpr Rect kStarTriumph{0.02f, 0.012f, 0.96f, 0.976f};
// Of the page's width: all values that grow, and what lies between two of them at most.
constexpr float kGainsWidth = 0.93f;
constexpr float kMostBetweenGains = 0.1f;

// In pixels above the panel's foot.
constexpr float kNoteUp = 18;
/// All else stands higher where there is a note.
constexpr float kAboveNote = 28;
// The middle of the cards, not their lower edge: 150 high, they reach from 9 to 159, below the
// values at 190. With a note all this rises by 28 and the cards begin at 37, clear of the note at
// 18.
constexpr float kWaysUp = 84;
constexpr float kWayHeight = 150;
constexpr float kGainUp = 190;
constexpr float kPrizeUp = 239;
/// Where no value stands below it.
constexpr float kPrizeAloneUp = 214;
constexpr float kSkyUp = 262;
constexpr float kArrow = 26;
constexpr float kAsideArrow = 5;
/// Before a value, with what lies between them.
constexpr float kSignWidth = 48;
/// At least.
constexpr float kBetweenGains = 26;

/// The way that most take, and the one with diamonds: where it stands, and how broad it is.
struct WayPlace {
    float x;
    float width;
};
// Souls first, diamonds second. The cards cover 0.022 to 0.522 and 0.536 to 0.976 of the width, so
// a broader one would soon touch its neighbour.
constexpr WayPlace kWays[] = {{0.272f, 0.5f}, {0.756f, 0.44f}};
// Of such a card.
constexpr float kChanceY = 0.85f;
constexpr float kTriesY = 0.65f;
/// Where nobody fails, there is no chance above it.
constexpr float kHeldAloneY = 0.74f;
constexpr float kButtonY = 0.3f;
constexpr float kButtonWidth = 0.94f;
constexpr float kFactsWidth = 0.76f;
constexpr float kTriesX = 0.18f;

struct PayLook {
    RsType type;
    Text chance;
};
// In the same order as kWays, souls before diamonds.
constexpr PayLook kPays[] = {{RsType::Soul, Text::ChanceWithSouls}, {RsType::Diamond, Text::ChanceWithDiamonds}};

int getPrice(const BaseHeroLevel& step, bool byDiamonds) {
    return byDiamonds ? step.getDiamondCost() : step.getSoulCost();
}

// In whole percent. After kMostStarUpFailures failures the way with diamonds is certain whatever
// its row says; the way with souls keeps its rate. Rounding matters, because a product just below
// a whole number would lose a percent if it were cut off.
int getChance(const BaseHeroLevel& step, const Hero& hero, bool byDiamonds) {
    if (byDiamonds && hero.getFailedTimes() >= kMostStarUpFailures) return 100;
    return static_cast<int>(std::lround(100 * (byDiamonds ? step.getDiamondRate() : step.getSoulRate())));
}

/// Whoever learns what a star is sees one way to it, as long as that is open.
bool isFirstStar(const BaseHeroLevel& step) {
    const Ref<Mission> mission = Mission::getMissionPrimary();
    const bool isRaised = mission->getStatus() == MissionStatus::Finished;
    // While the mission is unfinished and souls are too few this is false, so refreshOffer can
    // show the diamonds as a second way.
    return mission->getId() <= kRaiseFirstStar && (isRaised || getHeld(RsType::Soul) >= step.getSoulCost());
}

/// Whoever can't fail needs to know nothing of failures.
bool isSure(const Hero& hero) {
    const BaseHeroLevel* step = getStarUpRow(hero.getNewId());
    // Judged by the way with souls alone. Without a next row there is nothing to fail at.
    return step == nullptr || isFirstStar(*step) || getChance(*step, hero, false) >= 100;
}

// An empty result means that he has enough; callUpgradeHero tests for just that.
Missing findMissingSouls(int price) {
    if (getHeld(RsType::Soul) >= price) return {};
    return getMissing(TranslateUI(Text::NotEnoughSouls), earnSouls());
}

/// He fills the stage: what his picture has around him may go beyond it. Null without the picture.
Ref<Node> createWholeHero(const HeroLook& look) {
    // The node is smaller than the picture, so whoever fits it into a place fits the figure and
    // not its surroundings. A picture of 1000 by 1000 gives 620 by 860: 190 stick out on each side
    // and 140 above.
    constexpr Size kHimself{0.62f, 0.86f};
    const Ref<Sprite> hero = Sprite::create(look.getWhole());
    if (hero == nullptr) return nullptr;
    const Ref<Node> room = Node::create();
    room->setContentSize({kHimself.width * hero->getWidth(), kHimself.height * hero->getHeight()});
    room->add(hero, {.at = {room->getWidth() / 2, 0}, .anchor = {0.5f, 0}});
    return room;
}

}  // namespace

void HeroUpgradelayer::showHero(Hero* hero) {
    m_pHero = Ref<Hero>(hero);
    if (hero == nullptr) return removeAll();
    // Without a strip the sky ends with the window.
    const float foot = heroPage::hasStrip() ? BMLayout::toUnits(heroPage::getStripHeight()) : 0;
    // The panel is built anew only when there is none yet or the strip's height has changed.
    // Otherwise another hero just refills it.
    if (m_pPanel == nullptr || m_pPanel->getPosition().y != foot) addPanel(foot);
    refreshUpgredLayer();
}

void HeroUpgradelayer::addPanel(float foot) {
    removeAll();
    m_pPanel = add(Node::create(), {.at = {0, foot}});
    // The height is what remains between the strip and kTop, so the upper edge stays where it is
    // when the foot moves.
    m_pPanel->setContentSize({getWidth(), heroPage::kTop * getHeight() - foot});
    m_pPanel->setClipping(true);
    m_pSky = m_pPanel->add(StarSky::create(m_pPanel->getContentSize()));
    m_arrOffers = {addOffer(false), addOffer(true)};
    nameThing(*m_arrOffers[0].raise, Thing::RaiseStar);
    m_pGains = m_pPanel->add(Node::create());
    m_pHighest = m_pPanel->add(Node::create());
    // Needs the panel's size, because the triumph is placed in it by fractions.
    m_pHighest->setContentSize(m_pPanel->getContentSize());
}

// Mixes two measures: x is a fraction of the panel's width, while the height is in pixels and
// doesn't grow with the panel.
Point HeroUpgradelayer::up(float x, float pixels) const {
    return {x * m_pPanel->getWidth(), BMLayout::toUnits(pixels)};
}

// The gains, the sky and the cards all add this, so they make room for the note together. A caller
// that left it out would let them overlap.
float HeroUpgradelayer::getRise() const {
    return isSure(*m_pHero) ? 0 : BMLayout::toUnits(kAboveNote);
}

void HeroUpgradelayer::showHighest() {
    m_pHighest->removeAll();
    const Ref<Node> hero = createWholeHero(getOwnLook(*m_pHero));
    const BaseHeroEx* variant = m_pHero->getBaseHeroEx();
    const BaseHero* kind = variant != nullptr ? variant->getBaseHero() : nullptr;
    if (hero != nullptr && kind != nullptr)
        hero->add(NamePlate::create(kind->getName(), {.size = 46, .maxWidth = 0.8f * hero->getWidth()}),
                  {.at = hero->at(0.5f, 1)});
    // Attack, defence and command as they have become.
    const auto values = getCardValues(*m_pHero, getWorn(m_pHero->getId()));
    // Reads the values at 1 to 3; the one at 0 isn't shown here.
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
    card->add(NineSlice::create("SecondUIBG/tanchukuang04.png", card->getContentSize()), {.at = card->at(0.5f, 0.5f)});
    // Holds the texts apart from the button, so that refreshOffer can clear and rewrite them while
    // the button stays.
    Node* facts = card->add(Node::create());
    facts->setContentSize(card->getContentSize());
    // The way that costs nothing real leads.
    MenuItem* raise = uiAddButton(card, "", 0.5f, kButtonY, {this, [this, byDiamonds] { callUpgradeHero(byDiamonds); }},
                                  ButtonSize::LLL, byDiamonds ? ButtonRank::Act : ButtonRank::Main);
    // Fits the button to the card by scaling: on a card 400 wide, a button of 470 gets 376 / 470 =
    // 0.8.
    raise->setScale(kButtonWidth * card->getWidth() / raise->getWidth());
    return {card, facts, raise};
}

void HeroUpgradelayer::showGains() {
    m_pGains->removeAll();
    // Lifts everything in this node. The note takes the same rise off again: 18 - 28 puts it at
    // -10 in here, which is 18 above the panel's foot.
    m_pGains->setPositionY(getRise());
    // Leaves after clearing, so that nothing of the former star remains, and before namePrize,
    // which needs a next star.
    if (isTopHero(m_pHero->getNewId())) return;
    const std::vector<std::string> gains = describeStarGains(*m_pHero);
    namePrize(gains.empty() ? kPrizeAloneUp : kPrizeUp);
    // One alone has room for its name.
    if (gains.size() == 1) {
        m_pGains->add(
            Label::create(
                gains.front(),
                {.font = "Title", .size = 40, .color = kOnBoard.good, .maxWidth = 0.94f * m_pPanel->getWidth()}),
            {.at = up(0.5f, kGainUp)});
    } else {
        compareValues(getStarGains(*m_pHero));
    }
    if (isSure(*m_pHero)) return;
    // How many fail at most concerns who has failed.
    const Text note = m_pHero->getFailedTimes() > 0 ? Text::WhatFailedAttemptsCost : Text::FailuresCost;
    m_pGains->add(Label::create(TranslateUI(note),
                                {.size = 24, .color = kOnBoard.caption, .maxWidth = 0.94f * m_pPanel->getWidth()}),
                  {.at = up(0.5f, kNoteUp) - Point{0, getRise()}});
}

// Spreads the values evenly about the middle. On a panel 1000 wide with a least gap of 20, three
// values of 200 keep their size; the 330 left over would give gaps of 165, which are held to 100,
// and the row starts at 100. Three values of 350 need 1090 but have 930, so they shrink to about
// 0.853, and their gaps to 17. An empty list places nothing.
void HeroUpgradelayer::compareValues(const std::vector<HeroGain>& gains) {
    std::vector<Node*> all;
    float whole = 0;
    for (const HeroGain& gain : gains) {
        all.push_back(addGain(gain));
        whole += all.back()->getWidth();
    }
    const auto count = static_cast<float>(all.size());
    const float room = kGainsWidth * m_pPanel->getWidth();
    const float gap = BMLayout::toUnits(kBetweenGains);
    // Many digits are smaller, all of them alike.
    const float scale = std::min(room / (whole + gap * (count - 1)), 1.0f);
    // The lower bound of 1 keeps a single value from dividing by zero.
    const float between =
        std::min((room - scale * whole) / std::max(count - 1, 1.0f), kMostBetweenGains * m_pPanel->getWidth());
    float x = (m_pPanel->getWidth() - scale * whole - between * (count - 1)) / 2;
    for (Node* gain : all) {
        gain->setScale(scale);
        gain->setPosition({x, BMLayout::toUnits(kGainUp)});
        x += scale * gain->getWidth() + between;
    }
}

// Lays the parts out from the left, each one from the right edge of the one before, so numbers of
// any length fit. The group's width ends with the next value, and compareValues relies on it. Its
// height is 0, with all parts centred on that line.
Node* HeroUpgradelayer::addGain(const HeroGain& gain) {
    Node* group = m_pGains->add(Node::create());
    const float step = BMLayout::toUnits(kAsideArrow);
    const Label* now =
        group->add(Label::create(std::to_string(gain.now), {.font = "Title", .size = 30, .color = kOnBoard.value}),
                   {.at = {BMLayout::toUnits(kSignWidth), 0}, .anchor = {0, 0.5f}});
    uiAddSign(*now, gain.sign);
    explain(*now, gain.name);
    const float arrow = BMLayout::toUnits(kArrow);
    const float behind = now->getBoundingBox().right() + step;
    group->add(Sprite::create("vista/arrow.png"), {.at = {behind + arrow / 2, 0}, .width = arrow});
    const Label* next =
        group->add(Label::create(std::to_string(gain.next), {.font = "Title", .size = 36, .color = kOnBoard.good}),
                   {.at = {behind + arrow + step, 0}, .anchor = {0, 0.5f}});
    group->setContentSize({next->getBoundingBox().right(), 0});
    return group;
}

void HeroUpgradelayer::namePrize(float height) {
    const HeroLook next(toInt(getNextHeroId(m_pHero->getNewId())));
    const BaseHeroEx* variant = m_pHero->getBaseHeroEx();
    const BaseHero* kind = variant != nullptr ? variant->getBaseHero() : nullptr;
    // The first star of a quality is announced by the quality's name. The sum needs the quality
    // texts to follow one another in order: quality 3 reads the second text after QualityCommon.
    const std::string words = next.stars == 1 ? formatStr(TranslateUI(Text::NextStarMakes),
                                                          TranslateUI(Text::QualityCommon + (next.quality - 1)))
                                              : tellStar(next, kind != nullptr ? kind->getName() : "");
    m_pGains->add(Label::create(words, {.font = "Title",
                                        .size = 36,
                                        .color = kOnBoard.ofQuality(next.quality),
                                        .maxWidth = 0.92f * m_pPanel->getWidth()}),
                  {.at = up(0.5f, height)});
}

void HeroUpgradelayer::refreshUpgredLayer() {
    showGains();
    // The sky is given a hero only when he has a star to gain. Which of the two is visible is
    // settled in refreshOffer.
    isTopHero(m_pHero->getNewId()) ? showHighest() : m_pSky->show(*m_pHero, BMLayout::toUnits(kSkyUp) + getRise());
    for (const bool byDiamonds : {false, true}) refreshOffer(byDiamonds);
}

void HeroUpgradelayer::refreshOffer(bool byDiamonds) {
    const Offer& offer = m_arrOffers[byDiamonds ? 1 : 0];
    const BaseHeroLevel* step = getStarUpRow(m_pHero->getNewId());
    // Checked first in the conditions below, since step may be null when this is true.
    const bool isTop = step == nullptr || isTopHero(m_pHero->getNewId());
    m_pHighest->setVisible(isTop);
    m_pSky->setVisible(!isTop);
    // Diamonds that bring no better chance are for whoever lacks soul fragments.
    const bool isWorthIt = !isTop && !isFirstStar(*step) &&
                           (getChance(*step, *m_pHero, true) > getChance(*step, *m_pHero, false) ||
                            getHeld(RsType::Soul) < step->getSoulCost());
    // Souls are offered whenever there is a next star. If souls give 60 percent and diamonds 80,
    // both cards stand side by side; if both give 100 and he has enough souls, only the souls
    // remain.
    offer.card->setVisible(!isTop && (!byDiamonds || isWorthIt));
    offer.card->setPositionY(BMLayout::toUnits(kWaysUp) + getRise());
    // A card alone goes to the middle.
    offer.card->setPositionX((isWorthIt ? kWays[byDiamonds ? 1 : 0].x : 0.5f) * m_pPanel->getWidth());
    if (isTop) return;
    const PayLook& pay = kPays[byDiamonds ? 1 : 0];
    const int price = getPrice(*step, byDiamonds);
    const int64_t held = getHeld(pay.type);
    // Applies to souls only. With 20 held of a price of 50, the button turns pale and reads that
    // 30 are missing, yet a tap still reaches callUpgradeHero, which tells him so. Lacking
    // diamonds keep the full price on the button.
    const bool isOutOfReach = !byDiamonds && held < price;
    isOutOfReach ? setPricedCaption(offer.raise, TranslateUI(Text::StillMissing), pay.type, price - held)
                 : setPricedCaption(offer.raise, TranslateUI(Text::RaiseStar), pay.type, price, held >= price);
    setPale(*offer.raise, isOutOfReach);
    offer.facts->removeAll();
    const auto write = [&](const std::string& text, const TextStyle& style, float y) {
        Label* line = offer.facts->add(Label::create(text, style), {.at = offer.facts->at(0.5f, y)});
        line->setMaxWidth(kFactsWidth * offer.card->getWidth());
        return line;
    };
    // Only who has failed before reads that he can't any more.
    const int chance = getChance(*step, *m_pHero, byDiamonds);
    const bool hasChance = chance < 100 || m_pHero->getFailedTimes() > 0;
    if (hasChance)
        write(formatStr(TranslateUI(pay.chance), chance), {.font = "Title", .size = 30, .color = kOnBoard.value},
              kChanceY);
    // Capped, so that the count never reads more than the number needed. The way with souls always
    // has 0 here and goes on to show what he holds.
    const int failures = byDiamonds ? std::min(m_pHero->getFailedTimes(), kMostStarUpFailures) : 0;
    if (failures > 0) {
        uiAddValue(offer.facts, TranslateUI(Text::FailedTries),
                   formatStr(TranslateUI(Text::SoulsOfNeeded), failures, kMostStarUpFailures), kTriesX, kTriesY,
                   kOnBoard);
        return;
    }
    offer.facts
        ->add(HeldTag::create(26, kOnBoard, kFactsWidth * offer.card->getWidth()),
              {.at = offer.facts->at(0.5f, hasChance ? kTriesY : kHeldAloneY), .anchor = {0.5f, 0.5f}})
        ->show(pay.type, price);
}

void HeroUpgradelayer::callUpgradeHero(bool byDiamonds) {
    // Relies on refreshOffer, which hides the cards when there is no next row.
    const BaseHeroLevel& step = *getStarUpRow(m_pHero->getNewId());
    const int price = getPrice(step, byDiamonds);
    if (byDiamonds) {
        // Below 100 percent he pays for a try, otherwise for the star itself, and the question
        // says which.
        const Text what = getChance(step, *m_pHero, true) < 100 ? Text::TryForThisStar : Text::ForThisStar;
        return tryForDiamonds(price, what, {this, [this] { tryToRise(true); }},
                              {this, &HeroUpgradelayer::refreshUpgredLayer});
    }
    // He may have got some meanwhile.
    const Missing missing = findMissingSouls(price);
    missing.what.empty() ? tryToRise(false) : tell(missing);
}

void HeroUpgradelayer::tryToRise(bool byDiamonds) {
    // The gains and the price are taken before the request. Once he has risen, the same calls
    // would tell of the star after this one.
    const std::vector<std::string> gains = describeStarGains(*m_pHero);
    const int price = getPrice(*getStarUpRow(m_pHero->getNewId()), byDiamonds);
    // Copies what it needs, the reference to the hero included: by the time of the answer the page
    // may show another one, and the outcome belongs to the hero who tried.
    const auto answered = [=, this, hero = m_pHero](int status) {
        if (status == iSUCCESS) return celebrate(*hero, gains);
        // No answer ends quietly. A lost try and an error both play the sound of failure, but only
        // kStarUpFailed is shown in the sky; any other status goes to the notices.
        if (status == kUnanswered) return;
        AudioMgr::sharedInstance().musicMoreStarFailed();
        if (status != kStarUpFailed) return alertRespInfo(status);
        Toast::turnPage();
        m_pSky->showFailure(*hero, kPays[byDiamonds ? 1 : 0].type, price);
    };
    tryStarUp(m_pHero, byDiamonds, {this, answered});
}

void HeroUpgradelayer::celebrate(const Hero& hero, const std::vector<std::string>& gains) {
    awaitFollowers(hero);
    showNewStar(hero.getNewId(), gains);
    AudioMgr::sharedInstance().musicHeroLevelUp();
    // Five pictures of 0.1 seconds last 0.5 seconds, which is the delay before the sparkle is
    // removed. Change both together. Without the pictures only the sparkle is left out.
    const Ref<Sprite> sparkle = createAnimated("particles/texiao_shengxing_0%d.png", 5, 0.1f);
    if (m_pPanel->add(sparkle, {.at = m_pPanel->at(0.5f, 0.75f)}) != nullptr)
        sparkle->run(sequence(delay(0.5f), removeSelf()));
}
