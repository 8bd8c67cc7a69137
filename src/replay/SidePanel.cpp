/*
 * Shows one side of a battle: its leader's face, its names and its numbers. init builds the labels
 * once, and show fills them for each new team. m_iLeft holds the side's men including those in
 * reserve, and losses are taken from it before countDown brings the shown number down to it. A
 * brief panel has one number for all of them; a full one tells power and reserve apart. The code
 * knows the brief one by m_pPower being null.
 */
#include "replay/SidePanel.h"

#include <algorithm>
#include <utility>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/troops/SoldierKinds.h"
#include "replay/CountOut.h"
#include "uikit/TextFit.h"
#include "uikit/TextLook.h"
#include "uikit/people/ItemCards.h"
#include "uikit/people/LordParts.h"

namespace {

// Fractions of the panel.
constexpr float kHeroHeight = 0.86f;
constexpr float kHeroWidth = 0.3f;
constexpr float kHeroX = 0.165f;
/// Of a card: its height in widths.
constexpr float kHeroShape = 1.28f;
constexpr float kWordsX = 0.345f;
constexpr float kWordsEnd = 0.96f;
/// Of the words' width.
constexpr float kNumberRoom = 0.42f;
/// On a panel with one number there is more room.
constexpr float kNameY[] = {0.88f, 0.82f};
// The flag isBrief is the index here and in kNameY: 0 for the full panel, 1 for the brief one.
constexpr float kLordY[] = {0.7f, 0.64f};
/// Below them stand the soldiers, and what else there is to know.
constexpr float kWaitingY = 0.145f;
constexpr Color kComingColor{255, 214, 120};

}  // namespace

bool SidePanel::init(BattleSide side, Colours colours, Size size, bool isBrief) {
    m_eSide = side;
    m_eColours = colours;
    setContentSize(size);
    if (Sprite* ground = add(createInColours("side", colours), {.at = at(0.5f, 0.5f)})) {
        ground->setScale(size.width / ground->getWidth(), size.height / ground->getHeight());
        ground->setFlipX(side == BattleSide::Defence);
    }
    const float room = (kWordsEnd - kWordsX) * size.width;
    m_pName = add(Label::create("", {.font = "Name", .size = 28, .maxWidth = room}),
                  {.at = getPlace(kWordsX, kNameY[isBrief]), .tag = kName, .anchor = {mirror(side, 0), 0.5f}});
    m_pLord = add(Label::create("", {.size = 21, .color = kOnCloth.caption, .maxWidth = room}),
                  {.at = getPlace(kWordsX, kLordY[isBrief]), .tag = kLord, .anchor = {mirror(side, 0), 0.5f}});
    m_pHero = add(Node::create(), {.at = getPlace(kHeroX, 0.5f), .anchor = {0.5f, 0.5f}});
    const float width = kHeroWidth * size.width;
    // Whichever is smaller: a panel of 400 by 200 gives a frame 120 wide and 153.6 high, by the
    // card's shape, while one of 400 by 100 leaves it only 86.
    m_pHero->setContentSize({width, std::min(kHeroHeight * size.height, kHeroShape * width)});
    m_oSoldiers = addNumber(*this, Text::Soldiers, isBrief ? 0.32f : 0.515f, isBrief ? 64 : 42, kSoldiers);
    // From here on come the parts of the full panel, so whatever uses the power or the reserve
    // must first ask whether they are there.
    if (isBrief) return true;
    m_pPower = addNumber(*this, Text::Power, 0.33f, 26, kPower).number;
    m_pReserve = add(Node::create());
    m_pReserve->setContentSize(size);
    m_pWaiting = addNumber(*m_pReserve, Text::InReserve, kWaitingY, 26, kWaiting).number;
    return true;
}

SidePanel::Line SidePanel::addNumber(Node& panel, Text caption, float y, float size, Tag tag) {
    // The words lie on the side away from the face: from 0.345 to 0.96 for the attackers, from
    // 0.04 to 0.655 for the defenders.
    const float left = m_eSide == BattleSide::Attack ? kWordsX : 1 - kWordsEnd;
    const float width = kWordsEnd - kWordsX;
    // Captions are longer than numbers.
    const float room = width * getWidth();
    // Caption and number may take 0.56 and 0.42 of the line, so that they don't meet.
    const auto name =
        Label::create(TranslateUI(caption), {.size = 24, .color = kOnCloth.caption, .maxWidth = 0.56f * room});
    // The sides stay where they are in all languages, but their lines are read.
    const float start = name->isReadFromRight() ? 1 : 0;
    panel.add(name, {.at = at(left + start * width, y), .anchor = {start, 0.5f}});
    Label* number = panel.add(Label::create("", {.font = "Title", .size = size, .maxWidth = kNumberRoom * room}),
                              {.at = at(left + (1 - start) * width, y), .tag = tag, .anchor = {1 - start, 0.5f}});
    return {name.get(), number};
}

void SidePanel::show(const ItemPiece& side, int64_t comers) {
    stopAllActions();
    m_iHoldOut = 0;
    const std::string lord = getLord(side);
    // A hero whose kind isn't found counts as none for the names, and the lord's name moves up to
    // the first line.
    const BaseHero* hero = side.hero != nullptr ? findHeroKind(side.hero->getBaseHeroId()) : nullptr;
    m_pName->setText(hero != nullptr ? hero->getName() : cutName(lord, m_pName->getStyle()));
    // A lord who leads his own men is named once.
    const bool isLed = hero != nullptr && hero->getName() != lord;
    m_pLord->setText(isLed ? cutName(lord, m_pLord->getStyle()) : "");
    showHero(side);
    const bool areMen = isManned(side.soldierType);
    // Remembers for the next call whether this team had men, and tells whether the one before it
    // had.
    const bool wereMen = std::exchange(m_bAreMen, areMen);
    m_oSoldiers.caption->setText(areMen ? TranslateUI(Text::Soldiers) : getSoldierNameByType(side.soldierType));
    m_iWaiting = areMen ? countWaiting(side) : 0;
    // m_iLeft still holds what the last round left; setNumbers overwrites it below, so this must
    // come first.
    const int64_t all = m_iLeft + comers;
    // Those who have had their turn aren't told of, but still there.
    const bool areKnown = m_pPower == nullptr && areMen && wereMen;
    const bool areMore = areKnown && m_iLeft > 0;
    // With 40 left, 30 comers and a new team of 50, 70 are there, so 20 wait. setNumbers then
    // shows 70 again, and the number doesn't jump when one team follows another. If the new team
    // is larger than that sum, the count from countWaiting stays.
    if (areKnown && all >= side.countBefore) m_iWaiting = all - side.countBefore;
    setNumbers(side.countBefore, side.powerBefore);
    showComing(areMore ? comers : 0);
}

void SidePanel::showComing(int64_t men) {
    // The old label goes first, so repeated calls leave no more than one. A call with 0 just
    // clears it and brings the caption back, whose place it takes.
    if (m_pComing != nullptr) m_pComing->removeFromParent();
    m_pComing = nullptr;
    const Label& caption = *m_oSoldiers.caption;
    m_oSoldiers.caption->setVisible(men <= 0);
    if (men <= 0) return;
    const TextStyle style{.font = "Title", .size = 40, .color = kComingColor};
    m_pComing = add(Label::create("+" + std::to_string(men), style),
                    {.at = caption.getPosition(), .anchor = {caption.isReadFromRight() ? 1.0f : 0.0f, 0.5f}});
    // Up to the room of the number, which stands at the other end and grows for a moment.
    const float gap = 0.09f * getWidth();
    // On a panel 400 wide this is 0.58 * 0.615 * 400 - 36, or about 107. A wider label is shrunk
    // to it, a narrower one isn't enlarged.
    const float room = (1 - kNumberRoom) * (kWordsEnd - kWordsX) * getWidth() - gap;
    const float size = std::min(room / m_pComing->getWidth(), 1.0f);
    // No farther than to the number.
    constexpr float kPops = 1.05f;
    m_pComing->run(sequence(scaleTo(0.12f, kPops * size), scaleTo(0.12f, size)));
}

void SidePanel::lose(int men) {
    // Must come before countDown, which takes m_iLeft as the number after the losses.
    m_iLeft -= men;
    countDown(men);
}

void SidePanel::countDown(int lost, int holdOut, bool atOnce) {
    // No farther than to its caption.
    constexpr float kLeaps = 1.25f;
    constexpr float kLands = 0.35f;
    // The full panel shows the reserve in a line of its own, so it is taken off here; the brief
    // one shows both together.
    const int64_t left = m_pPower == nullptr ? m_iLeft : m_iLeft - m_iWaiting;
    // Men held out have fallen already but are still shown. With 60 left, 40 lost and 10 held out,
    // the first call covers 30 men on top of 70. The next one, with nobody held out, covers those
    // 10 on top of 60, whatever its own loss is.
    const int standingBefore = m_iHoldOut > 0 ? m_iHoldOut : lost;
    m_iHoldOut = holdOut;
    stopAllActions();
    showComing(0);
    // No counting here: the final number stands there at once, enlarged, and shrinks back to its
    // size.
    if (atOnce) {
        write(left + holdOut);
        return static_cast<void>(m_oSoldiers.number->run(sequence(scaleTo(0, kLeaps), sineIn(scaleTo(kLands, 1)))));
    }
    CountOut::begin(*this, standingBefore - holdOut,
                    [this, stay = left + holdOut](int standing) { write(stay + standing); });
}

void SidePanel::write(int64_t men) {
    m_oSoldiers.number->setText(std::to_string(men));
}

void SidePanel::setNumbers(int soldiers, int power) {
    // The men in reserve belong to the total, so m_iWaiting must be set before this is called, as
    // show does.
    m_iLeft = soldiers + m_iWaiting;
    if (m_pPower == nullptr) return write(m_iLeft);
    m_oSoldiers.number->setText(std::to_string(soldiers));
    m_pWaiting->setText(std::to_string(m_iWaiting));
    m_pReserve->setVisible(m_iWaiting > 0);
    // A negative power stands for one that isn't known, and is shown as dashes.
    m_pPower->setText(power >= 0 ? std::to_string(power) : "--");
}

void SidePanel::showHero(const ItemPiece& side) {
    const HeroX* hero = side.hero;
    m_pHero->removeAll();
    // Another lord is known by his face, where nobody else leads his men.
    const bool isForeign = !isPlayer(side.roleName) && isManned(side.soldierType) && !side.roleName.empty();
    // Asked before the other lords, as this name isn't empty and could pass their test too.
    if (hero == nullptr && side.roleName == kVarnsName)
        return putIntoFrame(m_pHero, Sprite::create(HeroLook(kLordVarn).getCard()), 1);
    if (hero == nullptr && isForeign) {
        const std::string lord = getLord(side);
        uiAddLikeness(m_pHero, Sprite::create(getFigure(lord)), lord,
                      {0, 0, m_pHero->getWidth(), m_pHero->getHeight()});
        return;
    }
    // Elsewhere one of the soldiers stands for all.
    const Ref<Sprite> face = hero != nullptr ? getHeroSprite(getLook(side, m_eColours), hero->getLevel())
                                             : getSoldierPicture(getLooks(side.roleName, side.soldierType, m_eColours));
    // Without a picture of the hero or soldier a stand-by picture fills the frame.
    putIntoFrame(m_pHero, face != nullptr ? face : Sprite::create("SecondUIBG/kongbaiyingxiong.png"), 1);
}
