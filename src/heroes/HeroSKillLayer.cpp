/*
 * Shows one skill of one hero and lets the player raise its level or exchange it, for coins or for
 * diamonds. init() reads the skill and builds labels and buttons without content; refresh() reads
 * it again and fills them, at the start, on "event_refresh_heroes" and after an exchange. Each
 * purchase runs from a call method through a request to its response. All of them work on
 * m_pSkill, which readSkill() sets from the hero, so what is shown, priced and celebrated depends
 * on it being up to date.
 */
#include "heroes/HeroSKillLayer.h"

#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/HeroRules.h"
#include "model/heroes/HeroSkills.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/moments/Moment.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/Triumph.h"
#include "uikit/panels/WholePicture.h"
#include "uikit/people/HeroCard.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/HeroScene.h"
#include "uikit/people/Livery.h"
#include "uikit/people/SkillIcon.h"
#include "uikit/prizes/HeldBehindTitle.h"
#include "uikit/prizes/PriceButton.h"
#include "uikit/widgets/Reading.h"

namespace {

constexpr int kBestGrade = 3;

// Places on the panel, by fractions of its size.

// Below the skill: the way to its next level, and for whoever has had heroes for long the one to another skill.
constexpr float kUpgradeY = 0.225f;
// Without the row for replacing, the upgrade moves down to about where that row would be, and the
// scene above takes the room: kLargeTriumph begins at 0.18 of the panel instead of 0.292.
constexpr float kUpgradeAloneY = 0.112f;
constexpr float kReplaceY = 0.123f;
constexpr float kWarningY = 0.06f;
constexpr float kWayCaptionX = 0.07f;
constexpr float kWayButtonX = 0.67f;
constexpr float kReplaceScale = 0.86f;
/// Where the hero looks in.
constexpr Rect kSkillTriumph{0.022f, 0.292f, 0.956f, 0.524f};
/// Where one of them is missing there is more room.
constexpr Rect kLargeTriumph{0.022f, 0.18f, 0.956f, 0.636f};
/// He goes on down to the window's foot.
constexpr float kSceneFoot = 0.02f;
// Of the scene: its name, and below that its picture with its level.
constexpr Point kIcon{0.135f, 0.69f};
constexpr float kIconHeight = 0.29f;
constexpr float kNameX = 0.04f;
constexpr float kNameY = 0.915f;
constexpr float kNameWidth = 0.47f;
constexpr float kLevelX = 0.255f;
constexpr float kLevelY = 0.69f;
constexpr float kLevelWidth = 0.24f;
// On his left: what it does, what that is now, and what it will be.
constexpr float kNumbersX = 0.04f;
constexpr float kNumberWidth = 0.3f;
constexpr float kEffectY = 0.445f;
constexpr float kNowY = 0.31f;
constexpr float kNextY = 0.13f;

/// Its words, and the number at its end: "Attack of infantry" and "+2%".
std::pair<std::string, std::string> splitEffect(const std::string& effect) {
    // The last plus counts, so one within the words does no harm. In "Attack of infantry +2%" it
    // is at 19; the last letter before it is at 17, which gives 18 characters of words and "+2%".
    const size_t number = effect.rfind('+');
    // An effect without a plus, or one that begins with it, is all number and has no words.
    if (number == std::string::npos || number == 0) return {{}, effect};
    // If there are just spaces before the plus, nothing is found, and adding 1 to npos gives 0:
    // the words come out empty.
    const size_t end = effect.find_last_not_of(' ', number - 1);
    return {effect.substr(0, end + 1), effect.substr(number)};
}

/// He shows what he has learnt.
Ref<Node> createPractice(const Hero& hero) {
    constexpr float kMiddle = 0.65f;
    constexpr float kFoot = 0.24f;
    constexpr float kHeight = 0.68f;
    constexpr float kRays = 1100;
    constexpr float kTurns = 60;
    Ref<Node> place = Node::create();
    place->setContentSize(BMLayout::size());
    const HeroLook look = getOwnLook(hero);
    uiAddWholePicture(*place, look.getDoorstep(), {0.5f, 1});
    place->add(makeRays(kRays, kTurns), {.at = place->at(0.5f, kMiddle)});
    // His feet stand at 0.24 of the window's height and he takes 0.68 of it, so the top of his
    // picture reaches 0.92.
    place->add(Sprite::create(look.getVictor()),
               {.at = place->at(0.5f, kFoot), .anchor = {0.5f, 0}, .height = kHeight * place->getHeight()});
    return place;
}

}  // namespace

bool HeroSKillLayer::init(const HeroSlot& place) {
    if (!Layer::init()) return false;
    m_oPlace = place;
    // Comes before the window is built: what follows uses the hero and the skill without asking
    // again whether they exist.
    if (!readSkill()) return false;
    m_pPanel =
        uiAddWindow(this, {.title = TranslateUI(Text::Skill), .emblem = nullptr, .size = WindowSize::Tall}).panel;
    showHeldBehindTitle(*m_pPanel, RsType::Coin);
    addSkill();
    addUpgrade();
    // For others m_pReplace stays null, and refresh() takes that as the sign that there is no such
    // row.
    if (isExpert()) addReplacement();
    // Has to come after all parts are added, since it writes into their labels and buttons, which
    // are still empty.
    refresh();
    observe(this, "event_refresh_heroes", &HeroSKillLayer::refresh);
    return true;
}

void HeroSKillLayer::addSkill() {
    m_pScene =
        addHeroScene(m_pPanel, *m_oPlace.hero, isExpert() ? kSkillTriumph : kLargeTriumph, "_learns", kSceneFoot);
    const float width = m_pScene->getWidth();
    Sprite* frame = m_pScene->add(Sprite::create("SecondUIBG/jinengkuang.png"), {.at = m_pScene->at(kIcon.x, kIcon.y)});
    // Measured by the smaller scene in both layouts, so the icon keeps its size when the scene is
    // large: 0.29 * 0.524, about 0.15 of the panel's height.
    frame->setScale(kIconHeight * kSkillTriumph.height * m_pPanel->getHeight() / frame->getHeight());
    m_pIcon = frame->add(Sprite::create(), {.at = frame->at(0.5f, 0.5f)});
    m_pGrade = frame->add(Sprite::create(), {.at = frame->at(0.5f, 0.5f), .z = 1});
    const auto write = [&](const TextStyle& style, float x, float y) {
        return m_pScene->add(Label::create("", style), {.at = m_pScene->at(x, y), .anchor = {0, 0.5f}});
    };
    m_pName = write({.font = "Title", .size = 40, .maxWidth = kNameWidth * width}, kNameX, kNameY);
    m_pLevel = write({.font = "Title", .size = 34, .color = kOnPanel.caption, .maxWidth = kLevelWidth * width}, kLevelX,
                     kLevelY);
    m_pEffect = write({.size = 27, .color = kOnPanel.caption, .box = {0.42f * width, 0}, .align = Align::Left},
                      kNumbersX, kEffectY);
    m_pNow = addNumber(Text::SkillNow, kNowY, 44);
    m_pNext = addNumber(Text::SkillNext, kNextY, 72);
    m_pNext->setColor(kOnPanel.good);
}

Label* HeroSKillLayer::addNumber(Text caption, float y, float size) {
    // The value stays empty until showSkill() writes it. Its width is limited so that a long
    // number shrinks or is held within 0.3 of the scene, clear of the hero.
    Label* number = uiAddValue(m_pScene, TranslateUI(caption), "", kNumbersX, y, kOnPanel);
    number->setFont("Title", size);
    number->setMaxWidth(kNumberWidth * m_pScene->getWidth());
    return number;
}

void HeroSKillLayer::addUpgrade() {
    // Two layers as large as the panel, so fractions mean the same in both. showUpgrade() shows
    // the one or fills the other: m_pHighest has content just at the highest level.
    m_pHighest = m_pPanel->add(Node::create(), {.z = 1});
    m_pHighest->setContentSize(m_pPanel->getContentSize());
    m_pNextLevel = m_pPanel->add(Node::create());
    m_pNextLevel->setContentSize(m_pPanel->getContentSize());
    const float height = isExpert() ? kUpgradeY : kUpgradeAloneY;
    addCaption(m_pNextLevel, Text::LevelUpSkill, height, 34);
    m_pUpgrade = uiAddButton(m_pNextLevel, "", kWayButtonX, height, {this, &HeroSKillLayer::callUpgrade},
                             ButtonSize::LLL, ButtonRank::Main);
    nameThing(*m_pUpgrade, Thing::RaiseSkill);
}

void HeroSKillLayer::addReplacement() {
    // Lies in front of m_pHighest and isn't hidden with the upgrade row, so a skill at its highest
    // level can still be replaced.
    Node* way = m_pPanel->add(Node::create(), {.z = 2});
    way->setContentSize(m_pPanel->getContentSize());
    addCaption(way, Text::ReplaceSkillCaption, kReplaceY, 26);
    m_pReplace = uiAddButton(way, "", kWayButtonX, kReplaceY, {this, &HeroSKillLayer::callReplace}, ButtonSize::LLL,
                             ButtonRank::Quiet);
    m_pReplace->setScale(kReplaceScale);
    way->add(Label::create(TranslateUI(Text::ReplacingResetsSkill),
                           {.size = 23, .color = kOnPanel.bad, .maxWidth = 0.88f * way->getWidth()}),
             {.at = way->at(0.5f, kWarningY)});
}

void HeroSKillLayer::addCaption(Node* way, Text caption, float y, float size) {
    way->add(
        Label::create(TranslateUI(caption),
                      {.font = "Title", .size = size, .color = kOnPanel.value, .maxWidth = 0.3f * way->getWidth()}),
        {.at = way->at(kWayCaptionX, y), .anchor = {0, 0.5f}});
}

bool HeroSKillLayer::readSkill() {
    const auto& [hero, slot] = m_oPlace;
    // Slots count from 1 up to and including kSkillSlots. The hero is tested first, as getSkill()
    // below is given what he points to.
    if (hero == nullptr || slot < 1 || slot > kSkillSlots) {
        LOG_ERROR("No hero has a skill %d", slot);
        return false;
    }
    const HeroSkill known = getSkill(*hero, slot);
    m_pSkill = Skill::createById(known.id);
    if (m_pSkill == nullptr) {
        LOG_ERROR("Nobody knows the skill %d", known.id);
        return false;
    }
    // The skill is made from its id alone; how far this hero has brought it is added here. Prices
    // and effects are worked out from this level.
    m_pSkill->setLevel(known.level);
    return true;
}

void HeroSKillLayer::refresh() {
    // The hero may have left his lord meanwhile.
    if (HeroHelper::getHeroById(m_oPlace.hero->getId()) == nullptr || !readSkill()) return closeScreen(this);
    showSkill();
    showUpgrade();
    if (m_pReplace == nullptr) return;
    setPricedCaption(m_pReplace, TranslateUI(Text::ReplaceSkill), RsType::Coin, kReplacementPrice.coins,
                     getMyRole()->getCoin() >= kReplacementPrice.coins);
    // The button just turns pale and still takes a tap, which callReplace() answers with the
    // reason.
    setPale(*m_pReplace, m_oPlace.hero->getLevel() < kReplacingLevel);
}

void HeroSKillLayer::showSkill() {
    const int level = m_pSkill->getLevel();
    m_pIcon->setPicture(formatStr("%d.png", m_pSkill->getId()));
    m_pGrade->setPicture(getSkillFrame(m_pSkill->getGrade()));
    m_pName->setText(m_pSkill->getName());
    changeSkillColorWithGrade(m_pName, m_pSkill->getGrade(), kOnPanel);
    // The note for a new skill takes the place of level 1. m_bIsNew isn't taken back afterwards;
    // it is level 2 that ends the note.
    m_pLevel->setText(m_bIsNew && level == 1 ? TranslateUI(Text::IsNew) : formatStr(TranslateUI(Text::LevelOf), level));
    const auto [effect, now] = splitEffect(describeEffect(*m_pSkill, level, *m_oPlace.hero));
    m_pEffect->setText(effect);
    m_pNow->setText(now);
    // Widened before adding, so that the sum can't overflow an int. Just the number is used, since
    // the words are the same as those of the current level.
    m_pNext->setText(splitEffect(describeEffect(*m_pSkill, int64_t{level} + 1, *m_oPlace.hero)).second);
}

void HeroSKillLayer::showUpgrade() {
    const bool isHighest = m_pSkill->getLevel() >= kHighestSkillLevel;
    const SkillPrice price = getNextLevelPrice(*m_pSkill);
    // Whoever lacks coins sees what pays in their place.
    const bool paysCoins = getMyRole()->getCoin() >= price.coins;
    setRank(m_pUpgrade, paysCoins ? ButtonRank::Main : ButtonRank::Act, ButtonSize::LLL);
    setPricedCaption(m_pUpgrade, TranslateUI(Text::Upgrade), paysCoins ? RsType::Coin : RsType::Diamond,
                     paysCoins ? price.coins : price.diamonds, paysCoins || getMyRole()->getMoney() >= price.diamonds);
    m_pNextLevel->setVisible(!isHighest);
    // Emptied at each refresh, so that triumphs don't pile up, and an exchanged skill, back at a
    // lower level, doesn't keep the old one.
    m_pHighest->removeAll();
    m_pScene->setVisible(!isHighest);
    if (isHighest) showHighest();
}

void HeroSKillLayer::showHighest() {
    const int level = m_pSkill->getLevel();
    // Takes the large place even when the row for replacing is there. The upgrade row is hidden by
    // now, and the other stands at 0.123, below the triumph's edge at 0.18.
    uiAddTriumph(m_pHighest,
                 {.thing = Sprite::create(formatStr("mastery/%d.png", m_pSkill->getId())),
                  .text = TranslateUI(Text::HighestSkillLevel),
                  .worths = {{"emblem/star.png", formatStr(TranslateUI(Text::LevelOf), level)},
                             {"emblem/book.png", describeEffect(*m_pSkill, level, *m_oPlace.hero)}},
                  .name = m_pSkill->getName()},
                 kLargeTriumph);
}

void HeroSKillLayer::callUpgrade() {
    // Worked out again at the tap, since the coins may have changed after the button was written.
    // With enough of them the request goes out without a question; otherwise it waits for the
    // player to accept the diamonds.
    const SkillPrice price = getNextLevelPrice(*m_pSkill);
    if (getMyRole()->getCoin() >= price.coins) return reqUpgrade(false);
    offerDiamonds(
        {.price = price.diamonds, .after = TranslateUI(Text::Instead), .reason = TranslateUI(Text::NotEnoughCoins)},
        {this, [this] { reqUpgrade(true); }});
}

void HeroSKillLayer::reqUpgrade(bool byDiamonds) {
    upgradeSkill(m_oPlace, byDiamonds, {this, &HeroSKillLayer::respUpgrade});
}

void HeroSKillLayer::respUpgrade(int status) {
    // A refusal is told to the player and leaves the screen as it was.
    if (status != iSUCCESS) return alertRespInfo(status);
    celebrate();
}

void HeroSKillLayer::celebrate() {
    // Takes this level as the one just reached and the level below as the former. So m_pSkill must
    // have been read again by now, which happens in refresh() on "event_refresh_heroes", not here.
    // At level 5 the fact sets the number of level 4 before the arrow and that of level 5 after
    // it.
    const int level = m_pSkill->getLevel();
    const auto describe = [this](int at) { return splitEffect(describeEffect(*m_pSkill, at, *m_oPlace.hero)); };
    const auto [effect, now] = describe(level);
    constexpr float kThing = 150;
    showMoment({.thing = Sprite::create(formatStr("mastery/%d.png", m_pSkill->getId())),
                .text = m_pSkill->getName() + "  " + formatStr(TranslateUI(Text::LevelOf), level),
                .name = effect,
                .sound = &AudioMgr::musicSkillLevelUp,
                .height = kThing,
                .facts = {formatStr("%s %s %s", describe(level - 1).second, getArrow(), now)},
                .place = createPractice(*m_oPlace.hero)});
}

void HeroSKillLayer::callReplace() {
    if (m_oPlace.hero->getLevel() < kReplacingLevel) return showWarning(TranslateUI(Text::HeroLevelTooLowToReplace));
    // A skill of the best grade needs two consents: the question below, and then the one that
    // offerReplacement() asks of everybody.
    if (m_pSkill->getGrade() != kBestGrade) return offerReplacement();
    BMMessageBox::show(
        {.text = TranslateUI(Text::AskBeforeReplacingBestSkill), .ok = {this, &HeroSKillLayer::offerReplacement}});
}

void HeroSKillLayer::offerReplacement() {
    // Decided once and carried along in the callback, so the player pays in the way he was asked
    // about, even if his coins change while the box is open.
    const bool byDiamonds = getMyRole()->getCoin() < kReplacementPrice.coins;
    const std::string question =
        byDiamonds ? formatStr(TranslateUI(Text::AskReplaceSkillForDiamonds), kReplacementPrice.diamonds)
                   : formatStr(TranslateUI(Text::AskReplaceSkill), m_pSkill->getName());
    BMMessageBox::show({.title = TranslateUI(Text::ReplaceSkillTitle),
                        .text = question + "\n" + formatStr(TranslateUI(Text::SkillLevelIsLost), m_pSkill->getLevel()),
                        .button = TranslateUI(Text::ReplaceSkill),
                        .rank = ButtonRank::Grave,
                        .ok = {this, [this, byDiamonds] { reqReplace(byDiamonds); }}});
}

void HeroSKillLayer::reqReplace(bool byDiamonds) {
    // Coins aren't checked again, as offerReplacement() chose them because there were enough.
    // Diamonds haven't been counted until now, and without enough of them no request is sent.
    if (byDiamonds && !checkDiamonds(kReplacementPrice.diamonds)) return;
    replaceSkill(m_oPlace, byDiamonds, {this, &HeroSKillLayer::respReplace});
}

void HeroSKillLayer::respReplace(int status) {
    if (status != iSUCCESS) return alertRespInfo(status);
    // Has to be set before refresh(), where showSkill() reads it. A refresh that an event has
    // already caused would have shown the plain level, so this one is needed as well.
    m_bIsNew = true;
    refresh();
}
