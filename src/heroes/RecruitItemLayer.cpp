#include "heroes/RecruitItemLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "model/DataModel.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/HeroRules.h"
#include "model/heroes/Recruitment.h"
#include "model/heroes/Skill.h"
#include "model/role/Role.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/maps/NamePlate.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/ResourceIcons.h"
#include "uikit/panels/SkillIcon.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

// Heights in pixels above the card's foot.

constexpr float kFootHeight = 42;
constexpr float kPriceHeight = 92;
constexpr float kSkillHeight = 154;
constexpr float kGrowthHeight = 250;
/// What he is good for, in one line or two, and what stands above that.
struct Heights {
    float strength;
    float stars;
    float picture;
};
constexpr Heights kUsual{216, 281, 294};
constexpr Heights kFirst{241, 296, 309};
/// Below the card's upper edge.
constexpr float kWordsDown = 32;
/// Below a picture that is as high as can be, a story as long as any has room here.
constexpr float kStoryHeight = 130;

/// Above the picture's foot.
constexpr float kTypeUp = 24;
constexpr float kNameUp = 53;
constexpr float kQualityUp = 84;
constexpr float kDuskHeight = 158;

/// Of the card's width, within its frame.
constexpr float kLeft = 0.08f;
constexpr float kRoom = 1 - 2 * kLeft;
/// Of what must not seem to touch the frame.
constexpr float kInnerRoom = 0.8f;
constexpr float kSaidRoom = 0.71f;
constexpr float kEdge = 5;
constexpr float kCorner = 40;
/// Of the picture, above which a story is told instead.
constexpr float kLeastHeight = 0.74f;

constexpr int kBestGrowth = 199;
/// Where it sparkles, of the card's width.
constexpr float kBesideFace = 0.3f;
constexpr int kRecruitGrades = 5;
/// He has left Lord Varn.
constexpr int kCaptain = 11069;
/// What some say who come with him, in place of what all of their kind say.
constexpr std::pair<int, Text> kSayings[] = {
    {kCaptain, Text::CaptainSays}, {11015, Text::OrlaithSays}, {11007, Text::GarranSays}};

/// How far a hero's growth can be from that of his kind.
constexpr float kSpread = 0.100001f;

/// What a skill is good for, in plain words, and what its owner says of it.
struct Strength {
    Text name;
    Text words;
};
Strength getStrength(const Skill& skill) {
    switch (skill.getEffectType() % 10) {
        case 0:
        case 2:
            return {Text::StrongInAttack, Text::AttackerSays};
        case 1:
        case 3:
            return {Text::SafeInDefence, Text::DefenderSays};
        default:
            return {Text::HelpsInEveryFight, Text::HelperSays};
    }
}

}  // namespace

Point RecruitItemLayer::up(float x, float pixels) const {
    return {x * getWidth(), BMLayout::toUnits(pixels)};
}

Point RecruitItemLayer::getFoot() const {
    return up(0.5f, kFootHeight);
}

Point RecruitItemLayer::getFace() const {
    return m_pPortrait->getPosition() + Point{0, 0.6f * m_pPortrait->getBoundingBox().height};
}

bool RecruitItemLayer::init(Size size) {
    setContentSize(size);
    // Whoever chooses his first hero knows nothing of growth yet: he reads in large letters what each is good for.
    m_bIsFirst = isMissionOpen(kFirstHero);
    add(NineSlice::create("uiEffects/didis01.png", size), {.at = at(0.5f, 0.5f)});
    addPortrait();
    addStars();
    addGrowth();
    const TextStyle effect{.size = 24, .color = kOnBoard.good, .box = {0.62f * getWidth(), 0}, .align = Align::Left};
    m_pEffect = add(Label::create("", effect), {.at = up(0.32f, kSkillHeight), .anchor = {0, 0.5f}});
    m_pGrowthLines->setVisible(!m_bIsFirst);
    const TextStyle strength =
        m_bIsFirst ? TextStyle{.font = "Title", .size = 30, .box = {kRoom * getWidth(), 0}}
                   : TextStyle{.font = "Helvetica-Bold", .size = 25, .maxWidth = kInnerRoom * getWidth()};
    m_pPrice = uiAddSpIconText(this, IconType::Coin, "", 0.29f, up(0, kPriceHeight).y / getHeight());
    m_pPrice->setFont("Title", 30);
    m_pCurrency = dynamic_cast<Sprite*>(m_pPrice->getUserData());
    m_pStrength = add(Label::create("", strength), {.at = up(0.5f, (m_bIsFirst ? kFirst : kUsual).strength)});
    return true;
}

void RecruitItemLayer::addPortrait() {
    const float edge = BMLayout::toUnits(kEdge);
    m_pPortrait = add(Sprite::create(), {.anchor = {0.5f, 0}});
    // The names lie on the dark foot of the picture.
    m_pDusk = add(NineSlice::create("tavern/dusk.png", {getWidth() - 2 * edge, BMLayout::toUnits(kDuskHeight)}),
                  {.anchor = {0.5f, 0}});
    const float room = kRoom * getWidth();
    m_pName = add(Label::create("", {.font = "Title", .size = 27, .maxWidth = room}));
    m_pQuality = add(Label::create("", {.size = 23, .maxWidth = room}));
    m_pType = add(Label::create("", {.size = 24, .color = kOnBoard.caption, .maxWidth = room}));
    m_pStory = add(Label::create("", {.size = 23, .color = kOnBoard.caption, .box = {room, 0}}));
    m_pFrame =
        add(NineSlice::create(HeroLook(11).getFrame(), getContentSize(), Insets::all(BMLayout::toUnits(kCorner))),
            {.at = at(0.5f, 0.5f), .z = 1});
}

void RecruitItemLayer::addStars() {
    constexpr float kStep = 0.11f;
    for (size_t i = 0; i < m_arrStars.size(); ++i)
        m_arrStars[i] =
            add(Sprite::create("SpecialUI/yinxing.png"),
                {.at = up(0.5f + kStep * (static_cast<float>(i) - 2), (m_bIsFirst ? kFirst : kUsual).stars)});
}

void RecruitItemLayer::addGrowth() {
    m_pGrowthLines = add(Node::create());
    m_pGrowthLines->setContentSize(getContentSize());
    m_pGrowth = uiAddValue(m_pGrowthLines, TranslateUI(Text::Growth), "", kLeft, up(0, kGrowthHeight).y / getHeight(),
                           kOnBoard);
}

void RecruitItemLayer::setHero(const Ref<BaseHeroEx>& hero, float growth) {
    m_pHero = hero;
    const HeroLook look(hero->getNewId());
    const BaseHero* kind = hero->getBaseHero();
    m_pName->setText(kind != nullptr ? kind->getName() : std::string());
    m_pType->setText(kind != nullptr ? kind->getType() : std::string());
    m_pStory->setText(kind != nullptr ? kind->getDesc() : std::string());
    setPortrait(look);
    for (int i = 0; i < HeroLook::kMostStars; ++i)
        m_arrStars.at(static_cast<size_t>(i))->setPicture(look.getStar(i + 1));
    setGrowth(growth);
    setQuality(look);
    setSkill();
    setPrice();
}

void RecruitItemLayer::setPortrait(const HeroLook& look) {
    if (!m_pPortrait->setPicture(formatStr("tavern/guest_%d.png", look.picture))) return;
    // As much of the sky above him as there is room for. What is left tells his story.
    const float edge = BMLayout::toUnits(kEdge);
    const float scale = (getWidth() - 2 * edge) / m_pPortrait->getWidth();
    const Size whole = m_pPortrait->getContentSize();
    const float room = getHeight() - edge - BMLayout::toUnits((m_bIsFirst ? kFirst : kUsual).picture);
    const bool hasStory = room - BMLayout::toUnits(kStoryHeight) > scale * kLeastHeight * whole.height;
    const float height = std::min(whole.height, (room - (hasStory ? BMLayout::toUnits(kStoryHeight) : 0)) / scale);
    m_pPortrait->setTextureRect({0, whole.height - height, whole.width, height});
    m_pPortrait->setScale(scale);
    const Point foot{getWidth() / 2, getHeight() - edge - scale * height};
    m_pPortrait->setPosition(foot);
    m_pDusk->setPosition(foot);
    m_pName->setPosition(foot + Point{0, BMLayout::toUnits(kNameUp)});
    m_pType->setPosition(foot + Point{0, BMLayout::toUnits(kTypeUp)});
    m_pQuality->setPosition(foot + Point{0, BMLayout::toUnits(kQualityUp)});
    m_pStory->setVisible(hasStory);
    m_pStory->setPosition({foot.x, (foot.y + BMLayout::toUnits((m_bIsFirst ? kFirst : kUsual).picture)) / 2});
}

void RecruitItemLayer::setGrowth(float growth) {
    const int plain = m_pHero->getNewId() / 100 * 100 + 11;
    const float usual = getHeroGrowth(plain).value_or(m_pHero->getGrowth());
    const int shown = toShownGrowth(growth);
    const int highest = toShownGrowth(usual + kSpread);
    m_pGrowth->setText(std::to_string(shown));
    removeByTag(kBestGrowth);
    if (shown != highest) return;
    add(createAnimated("particles/texiao_manqianli_0%d.png", 4, 0.1f),
        {.at = getFace() + Point{kBesideFace * getWidth(), 0}, .tag = kBestGrowth, .scale = 0.6f});
}

void RecruitItemLayer::setQuality(const HeroLook& look) {
    if (const Ref<SpriteFrame> frame = pictures().find(look.getFrame())) m_pFrame->setFrame(frame);
    if (look.quality < 1 || look.quality > kRecruitGrades) return;
    m_pQuality->setText(TranslateUI(Text::Common + (look.quality - 1)));
    for (Label* label : {m_pName, m_pGrowth, m_pQuality}) changeHeroColorWithGrade(label, look.quality);
}

void RecruitItemLayer::setSkill() {
    const int id = m_pHero->getInitSkill1();
    const Ref<Skill> skill = Skill::createById(id);
    if (m_pSkill != nullptr) m_pSkill->removeFromParent();
    m_pSkill = add(createPlainSkillIcon(id), {.at = up(kLeft + 0.105f, kSkillHeight), .scale = 0.62f});
    const int hero = m_pHero->getNewId() / 100;
    const bool bringsRiders = hero == kCaptain && isMissionOpen(kSecondHero);
    m_pStrength->setText(bringsRiders       ? TranslateUI(Text::BringsRiders)
                         : skill != nullptr ? TranslateUI(getStrength(*skill).name)
                                            : "");
    if (m_pWords != nullptr) m_pWords->removeFromParent();
    m_pWords = nullptr;
    const auto* saying = std::ranges::find(kSayings, hero, &std::pair<int, Text>::first);
    if (skill != nullptr) addWords(saying != std::end(kSayings) ? saying->second : getStrength(*skill).words);
    m_pEffect->setText(skill != nullptr ? describeEffect(*skill, skill->getLevel()) : TranslateUI(Text::NoSkill));
}

void RecruitItemLayer::showPrice(bool isShown) {
    m_pPrice->setVisible(isShown);
    m_pCurrency->setVisible(isShown);
}

void RecruitItemLayer::setPrice() {
    const RecruitPrice price = getRecruitPrice(*m_pHero);
    const Role& role = *getMyRole();
    const bool takesCoins = price.coins > 0;
    const bool isPayable = takesCoins ? role.getCoin() >= price.coins : role.getMoney() >= price.diamonds;
    m_pCurrency->setPicture(getIcon(takesCoins ? IconType::Coin : IconType::Diamond));
    m_pPrice->setText(std::to_string(takesCoins ? price.coins : price.diamonds));
    m_pPrice->setColor(isPayable ? kWhite : kOnBoard.bad);
}

void RecruitItemLayer::addWords(Text words) {
    const float down = BMLayout::toUnits(kWordsDown);
    m_pWords = add(NamePlate::create(TranslateUI(words), {.size = 23, .maxWidth = kSaidRoom * getWidth()}),
                   {.at = {getWidth() / 2, getHeight() - down}, .z = 2});
}
