/*
 * Builds a hero's card from a front with portrait, level and values, and a back with story and
 * skills. The card for a hero as he is equipped gets both faces and turns when tapped; the one for
 * a given set of equipment has the front only and stays still. Both faces are buttons of the same
 * size in the same place, and one flag tells which of them is in view. The functions at the end
 * work out the values, tell the story as text and turn any two nodes like a card.
 */
#include "uikit/panels/HeroCard.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseSkill.h"
#include "model/heroes/EquipmentBonus.h"
#include "model/heroes/EquipmentRules.h"
#include "model/heroes/HeroRules.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/panels/HeroLook.h"
#include "uikit/panels/HeroPage.h"
#include "uikit/panels/ItemCards.h"
#include "uikit/panels/SkillIcon.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/MultiText.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

constexpr float kTurnTime = 0.5f;

// Places on the card, by fractions of its size.

constexpr float kTop = 0.927f;
constexpr Point kLevel{0.85f, 0.25f};
constexpr Point kTurnSign{0.13f, 0.245f};
constexpr float kValues[] = {0.08f, 0.53f};
constexpr float kValueWidth = 0.41f;
constexpr float kFirstLine = 0.139f;
// Two lines fit the table, which reaches from 0.035 to 0.185: they stand at 0.139 and 0.083.
constexpr float kLineHeight = 0.056f;
/// Where they stand, over the portrait's foot.
constexpr Rect kTable{0.03f, 0.035f, 0.94f, 0.15f};
constexpr float kPortraitScale = 1.07f;
constexpr float kBackLeft = 0.13f;
constexpr float kBackRight = 0.88f;
constexpr float kBackTop = 0.905f;
constexpr float kStoryTop = 0.83f;
constexpr float kFirstSkill = 0.59f;
constexpr float kSkillScale = 1.65f;
constexpr float kSkillStep = 0.175f;
constexpr float kTurnHint = 0.105f;
/// Of the card, within its frame.
constexpr float kInFrame = 0.97f;
/// Letters on the card are as large as those around it.
constexpr float kTextScale = 1.8f;
constexpr float kGlowScale = 1.62f;

// It serves both for the card's own size and for the scale of its faces; the two have to agree, or
// the faces wouldn't fill the card.
float getCardScale() {
    return BMLayout::choose(0.5f, 0.6f, 0.46f);
}

const BaseHero* getKind(const Hero& hero) {
    const BaseHeroEx* variant = hero.getBaseHeroEx();
    return variant != nullptr ? variant->getBaseHero() : nullptr;
}

void addSparkle(Node* face, const Hero& hero) {
    if (!isTopHero(hero.getNewId())) return;
    face->add(createAnimated("particles/texiao_cheng5_0000%d.png", 3, 0.2f),
              {.at = face->at(0.5f, 0.5f), .scale = kGlowScale});
}

std::string describeSkill(const HeroSkill& skill) {
    const BaseSkill* row = rowsOf<BaseSkill>().find(skill.id);
    if (row == nullptr) return TranslateUI(Text::NoSkill);
    return formatStr("%s Lv %d", row->getName(), skill.level);
}

}  // namespace

HeroCard* HeroCard::addTo(Node* page, const Hero& hero) {
    HeroCard* card = addTo(page, hero, getWorn(hero.getId()));
    if (card != nullptr) card->addBack(hero);
    return card;
}

HeroCard* HeroCard::addTo(Node* page, const Hero& hero, const std::vector<Ref<Weapon>>& worn) {
    using namespace heroPage;
    HeroCard* card = page->add(create(hero, worn), {.at = page->at(kCard.x, kCard.y)});
    if (card != nullptr) {
        // The smaller of the two ratios wins, so the card fits its room both ways and keeps its
        // shape: 0.8 by width and 0.7 by height give 0.7.
        card->setScale(std::min(kCardRoom.width * page->getWidth() / card->getWidth(),
                                kCardRoom.height * page->getHeight() / card->getHeight()));
    }
    return card;
}

bool HeroCard::init(const Hero& hero, const std::vector<Ref<Weapon>>& worn) {
    if (!Node::init()) return false;
    const HeroLook look(hero.getNewId());
    const std::string sheet = "SecondUIBG/" + look.getCardFrame();
    // The sheet is loaded before the frame is asked for by its name. Without the frame there is no
    // size to build on, and the card isn't made.
    pictures().loadSheet(sheet + ".plist", sheet + ".pvr.ccz");
    const Ref<Sprite> frame = Sprite::create(look.getCardFrame() + ".png");
    if (frame == nullptr) return false;
    setContentSize(frame->getContentSize() * getCardScale());
    setAnchor({0.5f, 0.5f});
    m_pFront = addFace(hero, "card/front.png");
    addPortrait(hero, look);
    addValues(hero, worn);
    return true;
}

// The sign for turning is added here and not with the front, so that a card without a back doesn't
// promise one. Once m_pBack is set, taps turn the card.
void HeroCard::addBack(const Hero& hero) {
    m_pFront->add(Sprite::create("card/turn.png"), {.at = m_pFront->at(kTurnSign.x, kTurnSign.y)});
    m_pBack = addFace(hero, "card/ground.png");
    m_pBack->setVisible(false);
    addStory(hero);
}

// The frame's picture is the button itself, so a tap anywhere on the face counts. The ground goes
// behind it, scaled apart in width and height to end just inside the frame whatever its own shape.
MenuItem* HeroCard::addFace(const Hero& hero, const char* behind) {
    const std::string picture = HeroLook(hero.getNewId()).getCardFrame() + ".png";
    const auto face = MenuItem::create({.normal = picture}, {this, &HeroCard::callClickHero});
    face->closeAutoMoveLabel();
    face->setScale(getCardScale());
    // Nothing shines through.
    if (Sprite* ground = face->add(Sprite::create(behind), {.at = face->at(0.5f, 0.5f), .z = -1}))
        ground->setScale(kInFrame * face->getWidth() / ground->getWidth(),
                         kInFrame * face->getHeight() / ground->getHeight());
    return uiAddButton(this, face, 0.5f, 0.5f);
}

// The portrait needs only the look. Without a base row the sign, the name, the stars and even the
// level are left out, while init still adds the values.
void HeroCard::addPortrait(const Hero& hero, const HeroLook& look) {
    m_pFront->add(Sprite::create(look.getPortrait()), {.at = m_pFront->at(0.5f, 0.515f), .scale = kPortraitScale});
    addSparkle(m_pFront, hero);
    const BaseHero* kind = getKind(hero);
    if (kind == nullptr) return;
    const char* type = isDefender(*kind) ? "SecondUIIcon/icon_fangyu.png" : "SecondUIIcon/icon_gongji.png";
    m_pFront->add(Sprite::create(type), {.at = m_pFront->at(0.12f, kTop)});
    // The name starts at 0.18 and may reach 0.55, short of the first star's centre at 0.615.
    const TextStyle style{.font = "Arial", .size = 44, .maxWidth = 0.37f * m_pFront->getWidth()};
    changeHeroColorWithGrade(
        m_pFront->add(Label::create(kind->getName(), style), {.at = m_pFront->at(0.18f, kTop), .anchor = {0, 0.5f}}),
        look.quality);
    for (int i = 1; i <= HeroLook::kMostStars; ++i) {
        m_pFront->add(Sprite::create(look.getLargeStar(i)),
                      {.at = m_pFront->at(0.55f + 0.065f * static_cast<float>(i), kTop)});
    }
    addLevel(hero.getLevel());
}

void HeroCard::addLevel(int level) {
    // The number is raised to z 1 because the patch behind it comes later: it takes its size from
    // the number's box. A number of 60 by 40 gets a patch of 80 by 44.
    Sprite* number = m_pFront->add(Sprite::create(createTextureNumber(level)),
                                   {.at = m_pFront->at(kLevel.x, kLevel.y), .z = 1, .scale = kTextScale});
    if (number == nullptr) return;
    // The picture of a number stands on its head.
    number->setFlipY(true);
    const Size room = number->getBoundingBox().size();
    m_pFront->add(NineSlice::create("uiEffects/didis01.png", {room.width + room.height / 2, 1.1f * room.height}),
                  {.at = number->getPosition()});
}

void HeroCard::addValues(const Hero& hero, const std::vector<Ref<Weapon>>& worn) {
    const std::array<int64_t, 4> values = getCardValues(hero, worn);
    m_pFront->add(NineSlice::create("uiEffects/didis01.png",
                                    {kTable.width * m_pFront->getWidth(), kTable.height * m_pFront->getHeight()}),
                  {.at = m_pFront->at(kTable.x + kTable.width / 2, kTable.y + kTable.height / 2)});
    const TextStyle style{.font = "Arial", .size = 38, .maxWidth = kValueWidth * m_pFront->getWidth()};
    for (int i = 0; i < 4; ++i) {
        // Two values go on each line: the fourth, i = 3, stands on the second line at 0.083 and in
        // the right column at 0.53. The captions are counted up from CardGrowth, so those four
        // texts have to follow one another in the order of getCardValues.
        const float line = kFirstLine - kLineHeight * static_cast<float>(i / 2);
        m_pFront->add(
            Label::create(formatStr(TranslateUI(Text::CardGrowth + i), values[static_cast<size_t>(i)]), style),
            {.at = m_pFront->at(kValues[i % 2], line), .anchor = {0, 0.5f}});
    }
}

void HeroCard::addStory(const Hero& hero) {
    addSparkle(m_pBack, hero);
    const BaseHero* kind = getKind(hero);
    const float width = (kBackRight - kBackLeft) * m_pBack->getWidth();
    const auto write = [&](std::string_view text, const TextStyle& style, float y) {
        return m_pBack->add(Label::create(text, style), {.at = m_pBack->at(kBackLeft, y), .anchor = {0, 1}});
    };
    if (kind != nullptr) {
        changeHeroColorWithGrade(write(kind->getName(), {.font = "Title", .size = 56, .maxWidth = width}, kBackTop),
                                 HeroLook(hero.getNewId()).quality);
        write(kind->getDesc(), {.size = 36, .color = kOnBoard.caption, .box = {width, 0}, .align = Align::Left},
              kStoryTop);
    }
    // A row is made narrower by the scale it is shown at, and so comes out at the full width: 495
    // makes a row of 300, which 1.65 brings back to 495. Slots count from 1, so the first stands
    // at 0.59, the second at 0.415 and the third at 0.24.
    for (int slot = 1; slot <= kSkillSlots; ++slot)
        m_pBack->add(createSkillRow(hero, slot, width / kSkillScale),
                     {.at = m_pBack->at(kBackLeft, kFirstSkill - kSkillStep * static_cast<float>(slot - 1)),
                      .anchor = {0, 0.5f},
                      .scale = kSkillScale});
    m_pBack->add(Label::create(TranslateUI(Text::TapCardToTurn),
                               {.size = 36, .color = kOnCloth.caption, .maxWidth = 0.9f * width}),
                 {.at = m_pBack->at(0.5f, kTurnHint)});
}

void HeroCard::callClickHero() {
    if (m_pBack == nullptr) return;
    turnCard(m_bShowsFront ? *m_pFront : *m_pBack, m_bShowsFront ? *m_pBack : *m_pFront);
    // The flag changes as soon as the turn begins, not when it ends, so a second tap during the
    // turn sends the card back.
    m_bShowsFront = !m_bShowsFront;
}

// The order is growth, attack, defence, command, and the card's captions rely on it. Equipment
// adds to the last three; growth is the hero's own.
std::array<int64_t, 4> getCardValues(const Hero& hero, const std::vector<Ref<Weapon>>& worn) {
    const EquipmentBonus bonus = calcEquipmentBonus(worn);
    return {toShownGrowth(hero.getInitialGrowth()), hero.getActtack() + bonus.attack, hero.getDefe() + bonus.defence,
            getShownCommand(hero) + bonus.command};
}

// The text takes its five parts in this order: description, three skills, hint. Without a base row
// the description is empty, and a skill without a row is named as none.
std::string tellHeroStory(const BaseHero* kind, const std::array<HeroSkill, kSkillSlots>& skills,
                          std::string_view hint) {
    return formatStr(TranslateUI(Text::HeroStory), kind != nullptr ? kind->getDesc() : std::string(),
                     describeSkill(skills[0]), describeSkill(skills[1]), describeSkill(skills[2]), hint);
}

// The faces change places while both stand edge on, so the swap can't be seen: one turns away to
// -90 in half a second and hides, and the other waits as long, then turns in from 90. Actions
// still running are stopped first, or an earlier turn could hide the face that is now to be shown.
void turnCard(Node& shown, Node& hidden) {
    shown.stopAllActions();
    hidden.stopAllActions();
    shown.run(sequence(show(), turn(kTurnTime, 0, -90), hide()));
    hidden.run(sequence(hide(), delay(kTurnTime), show(), turn(kTurnTime, 90, 0)));
}
