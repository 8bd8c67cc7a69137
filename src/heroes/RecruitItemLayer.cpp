#include "heroes/RecruitItemLayer.h"

#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "model/DataModel.h"
#include "model/heroes/HeroRules.h"
#include "model/heroes/Recruitment.h"
#include "model/role/Role.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/ResourceIcons.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

// Places on the card, by fractions of its size.

constexpr Point kPortrait{0.15f, 0.57f};
constexpr float kPortraitScale = 1.1f;
constexpr float kRecruitLeft = 0.32f;
constexpr float kNameHeight = 0.85f;
constexpr float kTypeHeight = 0.695f;
constexpr float kStarsHeight = 0.55f;
constexpr float kGrowthHeight = 0.405f;
constexpr float kRangeHeight = 0.28f;
constexpr float kPriceHeight = 0.14f;
constexpr float kRecruitGap = 8;

constexpr int kBestGrowth = 199;
constexpr int kRecruitGrades = 5;

/// How far a hero's growth can be from that of his kind.
constexpr float kSpread = 0.100001f;

}  // namespace

bool RecruitItemLayer::init(Size size) {
    setContentSize(size);
    addPortrait();
    m_pName = uiAddLbl(this, "", kRecruitLeft, kNameHeight, kWhite);
    m_pName->setFont("Title", 34);
    m_pQuality = uiAddLbl(this, "", kRecruitLeft, kTypeHeight, kWhite);
    m_pType = uiAddLbl(this, "", kRecruitLeft, kTypeHeight, kOnBoard.caption);
    addStars();
    m_pGrowth = uiAddValue(this, TranslateUI(Text::Growth), "", kRecruitLeft, kGrowthHeight, kOnBoard);
    addPrice();
    // What stands in brackets above it.
    const TextStyle hint{.size = 18, .color = kOnBoard.caption, .maxWidth = (1 - kRecruitLeft) * getWidth()};
    add(Label::create(TranslateUI(Text::LowestToHighest), hint),
        {.at = at(kRecruitLeft, kRangeHeight), .anchor = {0, 0.5f}});
    return true;
}

void RecruitItemLayer::addPortrait() {
    const auto callHeroMsg = [this] { LOG_DEBUG("Shows the hero %d", int{m_pHero->getNewId()}); };
    MenuItem* card =
        uiAddButton(this, makeButton({.normal = "SecondUIBG/buduiyingxiongkuang.png"}, {this, callHeroMsg}),
                    kPortrait.x, kPortrait.y);
    card->setScale(kPortraitScale);
    m_pPortrait = card->add(Sprite::create(), {.at = card->at(0.5f, 0.5f)});
    m_pFrame = card->add(Sprite::create("SpecialUI/pinzhikuang01.png"), {.at = card->at(0.5f, 0.5f)});
    const TextStyle style{.size = 20, .color = kOnBoard.caption, .maxWidth = card->getWidth()};
    add(Label::create(TranslateUI(Text::Guest), style), {.at = at(kPortrait.x, 0.12f)});
}

void RecruitItemLayer::addStars() {
    Point place = at(kRecruitLeft, kStarsHeight);
    for (Sprite*& star : m_arrStars) {
        star =
            add(Sprite::create("SpecialUI/yinxing.png"), {.at = place, .anchor = {0, 0.5f}, .scale = kPortraitScale});
        place.x += 1.1f * star->getBoundingBox().width;
    }
}

void RecruitItemLayer::addPrice() {
    const Label* caption = uiAddLbl(this, TranslateUI(Text::PriceBefore), kRecruitLeft, kPriceHeight, kOnBoard.caption);
    const float x = caption->getBoundingBox().right() + BMLayout::toUnits(kRecruitGap);
    m_pPrice = uiAddSpIconText(this, IconType::Coin, "", x / getWidth(), kPriceHeight);
    m_pCurrency = dynamic_cast<Sprite*>(m_pPrice->getUserData());
}

void RecruitItemLayer::setHero(const Ref<BaseHeroEx>& hero, float growth) {
    m_pHero = hero;
    const HeroLook look(hero->getNewId());
    const BaseHero* kind = hero->getBaseHero();
    m_pName->setText(kind != nullptr ? kind->getName() : std::string());
    m_pType->setText(kind != nullptr ? kind->getType() : std::string());
    if (m_pPortrait->setPicture(look.getCard())) m_pPortrait->setScale(m_pFrame->getWidth() / m_pPortrait->getWidth());
    for (int i = 0; i < HeroLook::kMostStars; ++i)
        m_arrStars.at(static_cast<size_t>(i))->setPicture(look.getStar(i + 1));
    setGrowth(growth);
    setQuality(look);
    setMoeny();
}

void RecruitItemLayer::setGrowth(float growth) {
    const int plain = m_pHero->getNewId() / 100 * 100 + 11;
    const float usual = getHeroGrowth(plain).value_or(m_pHero->getGrowth());
    const int shown = toShownGrowth(growth);
    const int highest = toShownGrowth(usual + kSpread);
    m_pGrowth->setText(formatStr("%d (%d~%d)", shown, toShownGrowth(usual - kSpread), highest));
    m_pPortrait->removeByTag(kBestGrowth);
    if (shown != highest) return;
    m_pPortrait->add(createAnimated("particles/texiao_manqianli_0%d.png", 4, 0.1f),
                     {.at = m_pPortrait->at(0.5f, 0.5f), .tag = kBestGrowth});
}

void RecruitItemLayer::setQuality(const HeroLook& look) {
    m_pFrame->setPicture(look.getFrame());
    if (look.quality < 1 || look.quality > kRecruitGrades) return;
    m_pQuality->setText(TranslateUI(Text::Common + (look.quality - 1)));
    putItRight(m_pQuality, m_pType, BMLayout::toUnits(2 * kRecruitGap));
    m_pType->setMaxWidth(getWidth() - m_pType->getPosition().x);
    for (Label* label : {m_pName, m_pGrowth, m_pQuality}) changeHeroColorWithGrade(label, look.quality);
}

void RecruitItemLayer::setMoeny() {
    const RecruitPrice price = getRecruitPrice(*m_pHero);
    const Role& role = *getMyRole();
    const bool takesCoins = price.coins > 0;
    const bool isPayable = takesCoins ? role.getCoin() >= price.coins : role.getMoney() >= price.diamonds;
    m_pCurrency->setPicture(getIcon(takesCoins ? IconType::Coin : IconType::Diamond));
    m_pPrice->setText(std::to_string(takesCoins ? price.coins : price.diamonds));
    m_pPrice->setColor(isPayable ? kWhite : kOnBoard.bad);
}
