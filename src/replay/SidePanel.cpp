#include "replay/SidePanel.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "uikit/TextLook.h"
#include "uikit/panels/ItemCards.h"

namespace {

/// Of a frame's height.
constexpr float kInFrame = 0.8f;

// Fractions of the panel.
constexpr float kHeroHeight = 0.94f;
constexpr float kHeroWidth = 0.31f;
constexpr float kHeroX = 0.17f;
constexpr float kWordsX = 0.345f;
constexpr float kWordsEnd = 0.96f;
constexpr float kSkillHeight = 0.25f;
constexpr float kSkillsY = 0.165f;

int64_t countWaiting(const ItemPiece& side) {
    int64_t waiting = 0;
    for (const ItemSimple& team : getWaiting(side)) waiting += isManned(team.soldierType) ? team.count : 0;
    return waiting;
}

}  // namespace

bool SidePanel::init(BattleSide side, Colours colours, Size size, bool isBrief) {
    m_eSide = side;
    m_eColours = colours;
    setContentSize(size);
    Sprite* ground = add(createInColours("side", colours), {.at = at(0.5f, 0.5f)});
    ground->setScale(size.width / ground->getWidth(), size.height / ground->getHeight());
    ground->setFlipX(side == BattleSide::Defence);
    const float room = (kWordsEnd - kWordsX) * size.width;
    m_pName = add(Label::create("", {.font = "Name", .size = 28, .maxWidth = room}),
                  {.at = getPlace(kWordsX, 0.86f), .tag = kName, .anchor = {mirror(side, 0), 0.5f}});
    m_pLord = add(Label::create("", {.size = 21, .color = kOnCloth.caption, .maxWidth = room}),
                  {.at = getPlace(kWordsX, 0.715f), .tag = kLord, .anchor = {mirror(side, 0), 0.5f}});
    m_pHero = add(Sprite::create("SecondUIBG/buduiyingxiongkuangs.png"), {.at = getPlace(kHeroX, 0.5f)});
    m_pHero->setScale(
        std::min(kHeroHeight * size.height / m_pHero->getHeight(), kHeroWidth * size.width / m_pHero->getWidth()));
    m_pSoldiers = addNumber(Text::Soldiers, isBrief ? 0.47f : 0.545f, isBrief ? 50 : 34, kSoldiers);
    if (!isBrief) m_pPower = addNumber(Text::Power, 0.385f, 24, kPower);
    m_pSkills = add(Node::create());
    return true;
}

Label* SidePanel::addNumber(Text caption, float y, float size, Tag tag) {
    const float left = m_eSide == BattleSide::Attack ? kWordsX : 1 - kWordsEnd;
    const float width = kWordsEnd - kWordsX;
    const float room = width * getWidth() / 2;
    const auto name = Label::create(TranslateUI(caption), {.size = 24, .color = kOnCloth.caption, .maxWidth = room});
    // The sides stay where they are in all languages, but their lines are read.
    const float start = name->isReadFromRight() ? 1 : 0;
    add(name, {.at = at(left + start * width, y), .anchor = {start, 0.5f}});
    return add(Label::create("", {.font = "Title", .size = size, .maxWidth = room}),
               {.at = at(left + (1 - start) * width, y), .tag = tag, .anchor = {1 - start, 0.5f}});
}

void SidePanel::show(const ItemPiece& side) {
    const std::string lord = getLord(side);
    const BaseHero* hero = side.hero != nullptr ? findHeroKind(side.hero->getBaseHeroId()) : nullptr;
    m_pName->setText(hero != nullptr ? hero->getName() : lord);
    m_pLord->setText(hero != nullptr ? lord : "");
    showHero(side);
    m_iWaiting = isManned(side.soldierType) ? countWaiting(side) : 0;
    // Those who have had their turn aren't told of, but still there.
    if (m_pPower == nullptr && m_iLeft > 0) m_iWaiting = m_iLeft - side.countBefore;
    setNumbers(side.countBefore, side.powerBefore);
}

void SidePanel::setNumbers(int soldiers, int power) {
    m_iLeft = soldiers + m_iWaiting;
    if (m_pPower == nullptr) return m_pSoldiers->setText(std::to_string(m_iLeft));
    m_pSoldiers->setText(countMen(soldiers, m_iWaiting));
    m_pPower->setText(power >= 0 ? std::to_string(power) : "--");
}

void SidePanel::showHero(const ItemPiece& side) {
    const HeroX* hero = side.hero;
    m_pHero->removeAll();
    m_pSkills->removeAll();
    // Where nobody leads them, one of the soldiers stands for all.
    const Ref<Sprite> face = hero != nullptr ? getHeroSprite(hero->getBaseHeroId(), hero->getLevel())
                                             : getSoldierPicture(getLooks(side.roleName, side.soldierType, m_eColours));
    putIntoFrame(m_pHero, face != nullptr ? face : Sprite::create("SecondUIBG/kongbaiyingxiong.png"), kInFrame);
    if (hero == nullptr) return;
    size_t place = 0;
    for (const int skill : {hero->getSkillId0(), hero->getSkillId1(), hero->getSkillId2()}) {
        if (skill > 0) addSkill(skill, place++);
    }
}

void SidePanel::addSkill(int id, size_t place) {
    Sprite* frame = m_pSkills->add(Sprite::create("SecondUIBG/zhuangbeikuang04.png"));
    frame->setScale(kSkillHeight * getHeight() / frame->getHeight());
    const float side = frame->getScale() * frame->getWidth();
    frame->setPosition(getPlace(kWordsX, kSkillsY) +
                       Point{forward(m_eSide, (0.5f + 1.15f * static_cast<float>(place)) * side), 0});
    putIntoFrame(frame, Sprite::create(formatStr("%d.png", id)), kInFrame);
}
