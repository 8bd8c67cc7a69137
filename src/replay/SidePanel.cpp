#include "replay/SidePanel.h"

#include <array>

#include "base/Format.h"
#include "engine/text/Label.h"
#include "engine/text/Marks.h"
#include "localdb/Texts.h"
#include "uikit/TextLook.h"
#include "uikit/panels/ItemCards.h"

namespace {

constexpr int kSkills = 3;
/// Of a frame's height.
constexpr float kSideInFrame = 0.8f;

// Fractions of the panel.
constexpr float kHeroY = 0.595f;
constexpr float kHeroLarger = 1.12f;
constexpr float kSkillLarger = 0.95f;
constexpr float kNumberWidth = 0.72f;

Ref<Sprite> makeSkill(int id) {
    const Ref<Sprite> icon = id > 0 ? Sprite::create(formatStr("%d.png", id)) : nullptr;
    return icon != nullptr ? icon : Sprite::create("kongbaijineng.png");
}

}  // namespace

bool SidePanel::init(BattleSide side, Size size) {
    m_eSide = side;
    setContentSize(size);
    const TextStyle style{.font = "Helvetica-Bold", .size = 26, .maxWidth = 0.7f * size.width};
    m_pName = add(Label::create("", style), {.at = at(mirror(side, 0.44f), 0.92f), .tag = kName});
    addHero();
    m_pSoldiers = addNumber(Text::Soldiers, 0.325f, kSoldiers);
    m_pPower = addNumber(Text::Power, 0.23f, kPower);
    return true;
}

void SidePanel::addHero() {
    m_pHero = add(Sprite::create("SecondUIBG/buduiyingxiongkuangs.png"),
                  {.at = at(mirror(m_eSide, 0.205f), kHeroY), .scale = kHeroLarger});
    for (int i = 0; i < kSkills; ++i) {
        const float x = 0.445f + 0.145f * static_cast<float>(i);
        m_vecSkills.push_back(add(Sprite::create("SecondUIBG/zhuangbeikuang04.png"),
                                  {.at = at(mirror(m_eSide, x), kHeroY), .scale = kSkillLarger}));
    }
}

Label* SidePanel::addNumber(Text caption, float y, Tag tag) {
    const float left = m_eSide == BattleSide::Attack ? 0.06f : 0.94f - kNumberWidth;
    const float room = kNumberWidth * getWidth() / 2;
    const auto name = Label::create(TranslateUI(caption), {.size = 24, .color = kOnCloth.caption, .maxWidth = room});
    // The sides stay where they are in all languages, but their lines are read.
    const float start = name->isReadFromRight() ? 1 : 0;
    add(name, {.at = at(left + start * kNumberWidth, y), .anchor = {start, 0.5f}});
    return add(Label::create("", {.font = "Helvetica-Bold", .size = 28, .maxWidth = room}),
               {.at = at(left + (1 - start) * kNumberWidth, y), .tag = tag, .anchor = {1 - start, 0.5f}});
}

void SidePanel::show(const ItemPiece& side) {
    m_pName->setText(side.roleName.empty() ? TranslateUI(Text::RebelTroops) : asWritten(side.roleName));
    showHero(side);
    setNumbers(side.countBefore, side.powerBefore);
}

void SidePanel::setNumbers(int soldiers, int power) {
    m_pSoldiers->setText(std::to_string(soldiers));
    m_pPower->setText(power >= 0 ? std::to_string(power) : "--");
}

void SidePanel::showHero(const ItemPiece& side) {
    const HeroX* hero = side.hero;
    m_pHero->removeAll();
    // Where nobody leads them, one of the soldiers stands for all.
    const Ref<Sprite> face = hero != nullptr ? getHeroSprite(hero->getBaseHeroId(), hero->getLevel())
                                             : getSoldierPicture(getLooks(side.roleName, side.soldierType));
    putIntoFrame(m_pHero, face != nullptr ? face : Sprite::create("SecondUIBG/kongbaiyingxiong.png"), kSideInFrame);
    const std::array<int, kSkills> skills =
        hero != nullptr ? std::array{hero->getSkillId0(), hero->getSkillId1(), hero->getSkillId2()}
                        : std::array{0, 0, 0};
    for (size_t i = 0; i < kSkills; ++i) {
        m_vecSkills[i]->removeAll();
        putIntoFrame(m_vecSkills[i], makeSkill(skills[i]), kSideInFrame);
    }
}
