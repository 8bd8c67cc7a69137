/*
 * Builds a window about one hero whom the player may recruit, all of it once in init. The hero in
 * it is made on the spot from the guest's variant and growth, so that card values and skills can
 * be asked of the usual hero functions. isExpert() decides how much is told: a beginner gets a
 * larger scene and the first skill, an expert also the values at a higher level and the other
 * skill slots. The button closes the window before it calls the given callback.
 */
#include "heroes/GuestLayer.h"

#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "heroes/SkillTile.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseSkill.h"
#include "model/city/ResourceChange.h"
#include "model/heroes/HeroRules.h"
#include "model/heroes/Recruitment.h"
#include "model/heroes/Skill.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/HeroCard.h"
#include "uikit/people/HeroScene.h"
#include "uikit/people/Saying.h"
#include "uikit/people/SkillIcon.h"
#include "uikit/prizes/HeldBehindTitle.h"
#include "uikit/prizes/PriceButton.h"

namespace {

/// Where he looks in, of the panel; what he is good for stands on his left.
constexpr Rect kGuestScene{0.022f, 0.43f, 0.956f, 0.386f};
/// Whoever begins reads only what he can do now.
constexpr Rect kLargeScene{0.022f, 0.29f, 0.956f, 0.526f};
constexpr float kOnlySkillY = 0.205f;
constexpr float kGuestLeft = 0.07f;
constexpr float kWordsY = 0.752f;
constexpr float kWordsWidth = 0.42f;
/// What he holds begins there.
constexpr float kBesideGuest = 0.35f;
constexpr float kGuestStarsY = 0.655f;
constexpr float kCallingY = 0.595f;
constexpr float kMeritY = 0.52f;
constexpr float kGuestStar = 36;
// Below him.
constexpr float kValuesY = 0.395f;
constexpr float kValuesX = 0.36f;
constexpr float kValueStep = 0.2f;
constexpr float kValueSign = 36;
// The rows of an expert: the first here, the next ones lower by the step below. A beginner's one
// skill stands at kOnlySkillY instead.
constexpr float kFirstSkillY = 0.318f;
constexpr float kGuestSkillStep = 0.083f;
constexpr float kSkillSign = 68;
constexpr float kRecruitY = 0.071f;
constexpr uint8_t kNotLearnt = 150;
/// The level at which it is told how strong he is.
constexpr int kGuestGrownUp = 20;

/// As he comes, or at another level.
Ref<Hero> makeHero(const Guest& guest, int level) {
    // He gets no id here. The first skill stands at level 1 whatever level is asked for, so the
    // hero made for level 20 differs from the one at level 1 just in his level.
    const Ref<Hero> hero = Hero::create();
    hero->setNewId(guest.variant->getNewId());
    hero->setLevel(level);
    hero->setInitialGrowth(guest.growth);
    setSkill(*hero, 1, {guest.variant->getInitSkill1(), 1});
    return hero;
}

}  // namespace

// A guest without a variant, or a variant without its BaseHero row, makes init fail before
// anything is added. The panel and m_pHero must be there before the add methods run, since these
// use them without a check.
bool GuestLayer::init(const Guest& guest, const Callback<>& recruit) {
    if (!Layer::init()) return false;
    const BaseHero* kind = guest.variant != nullptr ? guest.variant->getBaseHero() : nullptr;
    if (kind == nullptr) {
        LOG_ERROR("There is no such hero");
        return false;
    }
    m_oGuest = guest;
    m_pHero = makeHero(guest, 1);
    m_pPanel = uiAddWindow(this, {.title = kind->getName(), .emblem = nullptr, .size = WindowSize::Tall}).panel;
    addHimself();
    if (isExpert()) addGrowth();
    // Slots count from 1. A beginner gets slot 1 alone, for which addSkill keeps a place and a
    // size of its own.
    for (int slot = 1; slot <= (isExpert() ? kSkillSlots : 1); ++slot) addSkill(slot);
    addRecruit(recruit);
    return true;
}

void GuestLayer::addHimself() {
    const Rect& scene = isExpert() ? kGuestScene : kLargeScene;
    addHeroScene(m_pPanel, *m_pHero, scene);
    // The line runs along the scene's lower edge: at 0.43 for an expert, at 0.29 for a beginner.
    // Both scenes end at 0.816, so what is laid over their upper part fits either.
    uiAddSpSpliter(m_pPanel, scene.y);
    m_pPanel->add(createSaying(m_oGuest.words, kWordsWidth * m_pPanel->getWidth(), SpeaksFrom::Right),
                  {.at = m_pPanel->at(kGuestLeft, kWordsY), .anchor = {0, 0.5f}});
    const HeroLook look(m_pHero->getNewId());
    const float star = BMLayout::toUnits(kGuestStar);
    // getStar counts from 1 and is asked for all kMostStars places, so how a star looks that he
    // has not reached is left to HeroLook.
    for (int i = 0; i < HeroLook::kMostStars; ++i)
        m_pPanel->add(Sprite::create(look.getStar(i + 1)),
                      {.at = m_pPanel->at(kGuestLeft, kGuestStarsY) + Point{static_cast<float>(i) * star, 0},
                       .anchor = {0, 0.5f},
                       .height = 0.9f * star});
    const float width = kBesideGuest * m_pPanel->getWidth();
    // Qualities count from 1 and their names must follow Text::Common in order: quality 3 reads
    // Common + 2. addSkill relies on the same order.
    const std::string quality = isExpert() ? TranslateUI(Text::Common + (look.quality - 1)) + " · " : "";
    m_pPanel->add(Label::create(quality + findHeroKind(m_pHero->getNewId())->getType(),
                                {.size = 28, .color = kOnPanel.ofQuality(look.quality), .maxWidth = width}),
                  {.at = m_pPanel->at(kGuestLeft, kCallingY), .anchor = {0, 0.5f}});
    m_pPanel->add(
        Label::create(m_oGuest.merit,
                      {.font = "Title", .size = 36, .color = kOnPanel.value, .box = {width, 0}, .align = Align::Left}),
        {.at = m_pPanel->at(kGuestLeft, kMeritY), .anchor = {0, 0.5f}});
}

void GuestLayer::addGrowth() {
    m_pPanel->add(
        Label::create(formatStr(TranslateUI(Text::AtLevel), kGuestGrownUp),
                      {.font = "Title", .size = 28, .color = kOnPanel.value, .maxWidth = 0.25f * m_pPanel->getWidth()}),
        {.at = m_pPanel->at(kGuestLeft, kValuesY), .anchor = {0, 0.5f}});
    // A second hero, without worn pieces, gives the values, and m_pHero stays at level 1. Entry 0
    // is left out: the three signs take entries 1 to 3 and stand at x 0.36, 0.56 and 0.76.
    const auto values = getCardValues(*makeHero(m_oGuest, kGuestGrownUp), {});
    constexpr const char* kSigns[] = {"emblem/swords.png", "emblem/shield.png", "emblem/command.png"};
    const float sign = BMLayout::toUnits(kValueSign);
    float x = kValuesX;
    for (size_t i = 0; i < std::size(kSigns); ++i) {
        const Point place = m_pPanel->at(x, kValuesY);
        m_pPanel->add(Sprite::create(kSigns[i]), {.at = place, .anchor = {0, 0.5f}, .height = sign});
        m_pPanel->add(
            Label::create(std::to_string(values.at(i + 1)), {.font = "Title", .size = 34, .color = kOnPanel.good}),
            {.at = place + Point{1.25f * sign, 0}, .anchor = {0, 0.5f}});
        x += kValueStep;
    }
}

void GuestLayer::addSkill(int slot) {
    const int grade = getGradeOfSkill(slot);
    // He knows a skill when his quality reaches the grade of its slot: grade 3 is open to quality
    // 3 and locked to quality 2.
    const bool isKnown = HeroLook(m_pHero->getNewId()).quality >= grade;
    // Slot 1 takes the variant's initial skill and needs no search. A later slot without a coming
    // skill asks for id 0; when no skill comes of it, the row stays empty.
    const BaseSkill* coming = slot > 1 ? getComingSkill(*m_pHero, slot) : nullptr;
    const Ref<Skill> skill = Skill::createById(slot == 1           ? m_oGuest.variant->getInitSkill1()
                                               : coming != nullptr ? coming->getId()
                                                                   : 0);
    if (skill == nullptr) return;
    // For an expert slot 1 lies at 0.318, slot 2 at 0.235 and slot 3 at 0.152, still above the
    // button at 0.071.
    const float y = isExpert() ? kFirstSkillY - kGuestSkillStep * static_cast<float>(slot - 1) : kOnlySkillY;
    const float larger = isExpert() ? 1 : 1.25f;
    const float side = larger * BMLayout::toUnits(kSkillSign);
    Sprite* icon = m_pPanel->add(createPlainSkillIcon(skill->getId()),
                                 {.at = m_pPanel->at(kGuestLeft, y), .anchor = {0, 0.5f}, .height = side});
    if (icon != nullptr && !isKnown) {
        // Without this the icon's own children would not fade with it.
        icon->setPassesOpacity(true);
        icon->setOpacity(kNotLearnt);
        m_pPanel->add(Sprite::create("state/locked.png"),
                      {.at = icon->getPosition() + Point{0.9f * side, -0.3f * side}, .height = 0.5f * side});
    }
    const float left = kGuestLeft * m_pPanel->getWidth() + 1.3f * side;
    // The text may run up to a right margin as wide as the left one.
    const float room = (1 - kGuestLeft) * m_pPanel->getWidth() - left;
    // Writes one line beside the icon; aside is counted in icon sides from its middle, so 0.24
    // puts the name above and -0.24 the effect below. Letters grow with the icon: size 25 becomes
    // 31.25 for a beginner.
    const auto tell = [&](const std::string& text, float aside, TextStyle style) {
        style.maxWidth = room;
        style.size *= larger;
        m_pPanel->add(Label::create(text, style),
                      {.at = {left, y * m_pPanel->getHeight() + aside * side}, .anchor = {0, 0.5f}});
    };
    std::string name = skill->getName();
    if (!isKnown) name = TranslateUI(Text::Common + (grade - 1)) + ": " + name;
    tell(name, 0.24f, {.font = "Title", .size = 25, .color = isKnown ? kOnPanel.value : kOnPanel.ofQuality(grade)});
    // As strong as his values above.
    tell(describeEffect(*skill, skill->getLevel(), isExpert() ? kGuestGrownUp : 1), -0.24f,
         {.size = 25, .color = isKnown ? kOnPanel.good : kOnPanel.caption});
}

void GuestLayer::addRecruit(const Callback<>& recruit) {
    const RecruitPrice price = getRecruitPrice(*m_oGuest.variant);
    // A price in coins goes first: diamonds are charged only when it names no coins.
    const bool takesCoins = price.coins > 0;
    const RsType currency = takesCoins ? RsType::Coin : RsType::Diamond;
    const int amount = takesCoins ? price.coins : price.diamonds;
    showHeldBehindTitle(*m_pPanel, currency);
    const auto act = [this, recruit] {
        // Copied out of the lambda first, since closing the screen can free this layer and with it
        // the button that holds the lambda.
        const Callback<> after = recruit;
        closeScreen(this);
        after();
    };
    MenuItem* button = uiAddButton(m_pPanel, "", 0.5f, kRecruitY, {this, act}, ButtonSize::LLL, ButtonRank::Main);
    // A level above 0 is the one the lord still needs before he may have more heroes. It takes the
    // place of the caption, with 0 as the price.
    if (const int level = getLevelForMoreHeroes(); level > 0) {
        setPale(*button, true);
        return setPricedCaption(button, formatStr(TranslateUI(Text::NeedsLordLevel), level), currency, 0);
    }
    // The last argument says whether he can pay; holding exactly the price is enough.
    setPricedCaption(button, TranslateUI(Text::Recruit), currency, amount, getHeld(currency) >= amount);
}
