/*
 * Builds a hero's card: his picture with name, level, stars, values and equipment, and for the
 * player's own heroes a back that tells his story. The overloads of addTo lead to one another and
 * end in init, which needs the size first, then the front, and then puts everything else on that
 * front. addBack comes afterwards, and without it a tap does nothing. Places are given partly in
 * pixels, which BMLayout turns into units, and partly as fractions of the card.
 */
#include "uikit/people/HeroCard.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseSkill.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/DataModel.h"
#include "model/heroes/EquipmentBonus.h"
#include "model/heroes/EquipmentRules.h"
#include "model/heroes/HeroCommand.h"
#include "model/heroes/HeroRules.h"
#include "model/role/Role.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/SortOrders.h"
#include "uikit/panels/Explained.h"
#include "uikit/people/EquipmentLook.h"
#include "uikit/people/GrowthBar.h"
#include "uikit/people/HeroPage.h"
#include "uikit/people/HeroScene.h"
#include "uikit/people/ItemCards.h"
#include "uikit/people/Livery.h"
#include "uikit/people/SkillIcon.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/MultiText.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

constexpr float kTurnTime = 0.22f;

// In pixels above the card's foot: a dark strip below the hero tells what he can do.
constexpr float kStripUp = 128;
// The slots and the growth bar are placed by it too, so they move along when it changes.
constexpr float kNameUp = 101;
constexpr float kValueUp = 56;
constexpr float kCaptionUp = 22;
/// The picture fades into it.
constexpr float kFadeUp = 44;
/// Of what a flatter card doesn't show, so much lies above.
constexpr float kHiddenAbove = 0.1f;
/// What stands on a card begins so far within it.
constexpr float kWithin = 24;
// This much of each corner of the frame keeps its shape while the sides are stretched to the
// card's size.
constexpr float kCorner = 40;
/// Light around one who can't get any better: how much of its picture the card covers.
constexpr Size kWithinGlow{0.94f, 0.954f};
constexpr float kValueSign = 34;
constexpr float kBetween = 8;

/// Where values stand, by fractions of the card's width.
constexpr float kColumns[] = {0.19f, 0.5f, 0.81f};
// Also the width of the area that explains a value when tapped. Columns lie 0.31 apart, so
// neighbouring areas don't touch.
constexpr float kValueRoom = 0.27f;
constexpr float kCaptionRoom = 0.35f;
constexpr float kNameRoom = 0.3f;
// From the middle of one star to the next.
constexpr float kStarStep = 30;
constexpr float kGrowthRoom = 0.19f;

/// Of the card's width, from its sides to the middle of what he wears.
constexpr float kSlotX = 0.1f;
/// In pixels above the name.
constexpr float kSlotsUp = 40;
constexpr float kLargestSlot = 0.9f;
/// Smaller ones have no room for letters.
constexpr float kReadableSlot = 0.85f;

// On its back, in pixels below its upper edge.
constexpr float kBackNameDown = 22;
constexpr float kStoryDown = 76;
constexpr float kTurnHint = 36;
/// Of the middle of its bar, and of the card's width.
constexpr float kGrowthDown = 28;
constexpr float kBackGrowth = 0.3f;
/// Few skills are shown so many times larger.
constexpr float kLargestSkill = 1.5f;
/// Of the card's width: he sits on the right.
constexpr float kStoryRoom = 0.53f;
/// Of the card.
constexpr Rect kWithinFrame{0.01f, 0.01f, 0.98f, 0.98f};

const BaseHero* getKind(const Hero& hero) {
    const BaseHeroEx* variant = hero.getBaseHeroEx();
    return variant != nullptr ? variant->getBaseHero() : nullptr;
}

// Slots count from 1. addStory divides the room on the back by this number.
int countKnownSkills(const Hero& hero) {
    int known = 0;
    for (int slot = 1; slot <= kSkillSlots; ++slot)
        known += rowsOf<BaseSkill>().find(getSkill(hero, slot).id) != nullptr ? 1 : 0;
    return known;
}

std::string describeSkill(const HeroSkill& skill) {
    const BaseSkill* row = rowsOf<BaseSkill>().find(skill.id);
    if (row == nullptr) return TranslateUI(Text::NoSkill);
    return formatStr("%s Lv %d", row->getName(), skill.level);
}

}  // namespace

// False as long as there is no role, and true from level 10 on.
bool isExpert() {
    constexpr int kFromLevel = 10;
    const Role* role = getMyRole();
    return role != nullptr && role->getLevel() >= kFromLevel;
}

HeroCard* HeroCard::addTo(Node* page, const Hero& hero) {
    return addTo(
        page, hero,
        {.height = heroPage::getCardHeight(*page), .top = heroPage::kTop, .pieces = HeroCardOptions::Pieces::Worn});
}

HeroCard* HeroCard::addTo(Node* page, const Hero& hero, const HeroCardOptions& options) {
    // A copy, since the livery is always the player's own here, whatever the caller has set.
    HeroCardOptions own = options;
    own.livery = getOwnLivery();
    HeroCard* card = addTo(page, hero, getWorn(hero.getId()), own);
    if (card != nullptr) card->addBack(hero);
    // Nothing lies on him where one looks at what he wears.
    if (card != nullptr && options.pieces != HeroCardOptions::Pieces::None && isStrongest(hero)) card->addMark();
    return card;
}

HeroCard* HeroCard::addTo(Node* page, const Hero& hero, const std::vector<Ref<Weapon>>& worn,
                          const HeroCardOptions& options) {
    // The width follows from the page alone; only the height can be chosen. Since the card sits by
    // its centre, a top of 0.9 and a height of 0.6 place it at 0.6.
    const Size size{heroPage::kCardWidth * page->getWidth(), options.height * page->getHeight()};
    return page->add(make<HeroCard>(hero, worn, size, options),
                     {.at = page->at(0.5f, options.top - options.height / 2)});
}

bool HeroCard::init(const Hero& hero, const std::vector<Ref<Weapon>>& worn, Size size, const HeroCardOptions& options) {
    if (!Node::init()) return false;
    const HeroLook look(hero.getNewId(), options.livery, getOutfit(worn));
    // Must come before paintFront and addFace, which measure everything by the card's size.
    setContentSize(size);
    setAnchor({0.5f, 0.5f});
    const Ref<Node> front = paintFront(look.getScene(options.mood));
    // Without a picture there is no card at all, since all that follows is put on the front.
    if (front == nullptr) return false;
    m_pFront = addFace(front, look);
    addName(hero, look);
    addValues(hero, worn);
    if (options.pieces != HeroCardOptions::Pieces::None) addPieces(hero, worn, options);
    return true;
}

Ref<Node> HeroCard::paintFront(const std::string& scene) const {
    const Ref<Sprite> portrait = Sprite::create(scene);
    if (portrait == nullptr) return nullptr;
    const Ref<Node> ground = Node::create();
    ground->setContentSize(getContentSize());
    const Size whole = portrait->getContentSize();
    const float edge = BMLayout::toUnits(5);
    const float strip = BMLayout::toUnits(kStripUp);
    // The picture reaches 22 pixels down into the strip of 128, and the dusk begins at 5 and ends
    // at 177. So the picture's lower edge is always covered.
    const Size room{getWidth() - 2 * edge, getHeight() - strip + BMLayout::toUnits(kFadeUp) / 2 - edge};
    // The larger ratio fills the room without a gap, and the rest is cut off. A picture of 600 x
    // 1000 in a room of 300 x 400 is scaled by 0.5 and shows 600 x 800: of the 200 that are left
    // over, 20 are cut above and 180 below.
    const float scale = std::max(room.width / whole.width, room.height / whole.height);
    const Size part{room.width / scale, room.height / scale};
    portrait->setTextureRect(
        {(whole.width - part.width) / 2, kHiddenAbove * (whole.height - part.height), part.width, part.height});
    ground->add(portrait, {.at = {getWidth() / 2, getHeight() - edge}, .anchor = {0.5f, 1}, .scale = scale});
    ground->add(NineSlice::create("tavern/dusk.png", {room.width, strip + BMLayout::toUnits(kFadeUp)}),
                {.at = {getWidth() / 2, edge}, .anchor = {0.5f, 0}});
    return ground;
}

// It belongs to the front and turns away with it. A card lower than 430 pixels goes without.
void HeroCard::addMark() {
    constexpr float kMarkUp = 152;
    constexpr float kLow = 430;
    // There it would cover his mouth.
    if (getHeight() < BMLayout::toUnits(kLow)) return;
    constexpr float kSize = 1.5f;
    NamePlate* mark = m_pFront->add(NamePlate::create(TranslateUI(Text::StrongestHero), {.size = 24}),
                                    {.at = {getWidth() / 2, BMLayout::toUnits(kMarkUp)}});
    // Hangs over the left end of the plate, with most of its width outside.
    mark->add(Sprite::create(kStrongestSign),
              {.at = mark->at(0, 0.5f), .anchor = {0.8f, 0.4f}, .height = kSize * mark->getHeight()});
}

void HeroCard::addBack(const Hero& hero) {
    const Ref<Node> ground = Node::create();
    ground->setContentSize(getContentSize());
    addHeroScene(ground, hero, kWithinFrame, "_tells", kWithinFrame.y);
    // Must exist before addStory writes on it. Once it is set, callClickHero begins to turn the
    // card.
    m_pBack = addFace(ground, HeroLook(hero.getNewId()));
    m_pBack->setVisible(false);
    addStory(hero);
}

MenuItem* HeroCard::addFace(const Ref<Node>& ground, const HeroLook& look) {
    // The whole face is a button, and both faces call the same method, so a tap turns the card
    // from either side.
    const auto face = MenuItem::create({.normal = ground}, {this, &HeroCard::callClickHero});
    face->closeAutoMoveLabel();
    face->add(NineSlice::create(look.getFrame(), getContentSize(), Insets::all(BMLayout::toUnits(kCorner))),
              {.at = face->at(0.5f, 0.5f)});
    // Quality and stars make one number: quality 5 with 3 stars is 53.
    if (isTopHero(10 * look.quality + look.stars)) {
        const Ref<Sprite> sparkle = createAnimated("particles/texiao_cheng5_0000%d.png", 3, 0.2f);
        if (sparkle != nullptr) {
            // Width and height are scaled apart, so that the light sticks out evenly on any shape
            // of card: one 470 wide gets a light 500 wide, of which it covers 0.94.
            sparkle->setScale(getWidth() / (kWithinGlow.width * sparkle->getWidth()),
                              getHeight() / (kWithinGlow.height * sparkle->getHeight()));
            face->add(sparkle, {.at = face->at(0.5f, 0.5f)});
        }
    }
    return uiAddButton(this, face, 0.5f, 0.5f);
}

void HeroCard::addName(const Hero& hero, const HeroLook& look) {
    const float height = BMLayout::toUnits(kNameUp);
    // Moves right past whatever has been written. If the hero's kind is unknown, the level takes
    // the place of the name.
    float left = BMLayout::toUnits(kWithin);
    if (const BaseHero* kind = getKind(hero)) {
        const TextStyle style{.font = "Title", .size = 40, .maxWidth = kNameRoom * getWidth()};
        Label* name = m_pFront->add(Label::create(kind->getName(), style), {.at = {left, height}, .anchor = {0, 0.5f}});
        changeHeroColorWithGrade(name, look.quality);
        left += name->getWidth() + BMLayout::toUnits(2 * kBetween);
    }
    addLevel(hero.getLevel(), left, height);
    const float step = BMLayout::toUnits(kStarStep);
    for (int i = 1; i <= HeroLook::kMostStars; ++i) {
        // Counted in steps from the right margin: the last star's middle is half a step, 15
        // pixels, away from it, and each one before it 30 further left. The places of stars he
        // lacks are drawn too, with the picture that the look gives for them.
        const float behind = static_cast<float>(HeroLook::kMostStars - i) + 0.5f;
        m_pFront->add(Sprite::create(look.getLargeStar(i)),
                      {.at = {getWidth() - BMLayout::toUnits(kWithin) - behind * step, height}, .width = 0.96f * step});
    }
}

void HeroCard::addLevel(int level, float left, float height) {
    const Ref<Sprite> number = Sprite::create(createTextureNumber(level));
    if (number == nullptr) return;
    // The picture of a number stands on its head.
    number->setFlipY(true);
    const float scale = BMLayout::toUnits(30) / number->getHeight();
    const Size room = number->getContentSize() * scale;
    // The plate is wider than the number by half its height, and its left edge lies exactly at
    // left: a number of 40 x 30 gets a plate 55 wide, with its middle at 27.5.
    const Point middle{left + room.width / 2 + room.height / 4, height};
    m_pFront->add(NineSlice::create("SecondUIBG/tanchukuang04.png", {room.width + room.height / 2, 1.2f * room.height}),
                  {.at = middle});
    m_pFront->add(number, {.at = middle, .z = 1, .scale = scale});
}

void HeroCard::addValues(const Hero& hero, const std::vector<Ref<Weapon>>& worn) {
    // The first of the four is the growth, which has no column here; hence i + 1 below. The kinds
    // must stand in the same order as in getCardValues.
    const std::array<int64_t, 4> values = getCardValues(hero, worn);
    constexpr std::pair<const char*, Text> kKinds[] = {{"emblem/swords.png", Text::SoldierAttack},
                                                       {"emblem/shield.png", Text::SoldierDefence},
                                                       {"emblem/command.png", Text::RankedCommand}};
    const float sign = BMLayout::toUnits(kValueSign);
    for (size_t i = 0; i < std::size(kKinds); ++i) {
        const float x = kColumns[i] * getWidth();
        // Moved right by half a sign, so that sign and number together stand about the middle of
        // the column.
        const Label* value =
            m_pFront->add(Label::create(std::to_string(values[i + 1]),
                                        {.font = "Title", .size = 42, .maxWidth = kValueRoom * getWidth()}),
                          {.at = {x + sign / 2, BMLayout::toUnits(kValueUp)}});
        // Placed by the number's real width: between the two remains a fifth of the sign.
        m_pFront->add(Sprite::create(kKinds[i].first),
                      {.at = value->getPosition() - Point{value->getWidth() / 2 + sign * 0.7f, 0}, .height = sign});
        m_pFront->add(Label::create(TranslateUI(kKinds[i].second),
                                    {.size = 22, .color = kOnBoard.caption, .maxWidth = kCaptionRoom * getWidth()}),
                      {.at = {x, BMLayout::toUnits(kCaptionUp)}});
        const float room = kValueRoom * getWidth();
        // Reaches from the card's foot to the upper edge of the sign, 73 pixels, so a tap on the
        // caption counts as well.
        explain(*m_pFront, {x - room / 2, 0, room, BMLayout::toUnits(kValueUp + kValueSign / 2)}, kKinds[i].second);
    }
}

void HeroCard::addGrowth(const Hero& hero) {
    // Keeps clear of the stars: the margin, all their steps and a gap of 16 pixels. The bar ends
    // there and grows to the left.
    const float stars = BMLayout::toUnits(kWithin + HeroLook::kMostStars * kStarStep + 2 * kBetween);
    const Node* growth =
        m_pFront->add(createGrowthBar(hero.getNewId(), hero.getInitialGrowth(), kGrowthRoom * getWidth()),
                      {.at = {getWidth() - stars, BMLayout::toUnits(kNameUp)}, .anchor = {1, 0.5f}});
    explain(*m_pFront, growth->getBoundingBox(), Text::Growth);
}

// What is added to it turns along with the card.
Node* HeroCard::getFront() const {
    return m_pFront;
}

// Odd slots stand on the left and even ones on the right, in three rows from above. Slot 4 is in
// the second row, so it lies at 0.9 of the width, halfway between the name and the upper edge.
Point HeroCard::getSlotPlace(int slot) const {
    const float foot = BMLayout::toUnits(kNameUp + kSlotsUp);
    const float top = getHeight() - BMLayout::toUnits(kWithin) / 2;
    const auto row = static_cast<float>((slot - 1) / 2);
    return {(slot % 2 == 1 ? kSlotX : 1 - kSlotX) * getWidth(), top - (row + 0.5f) / 3 * (top - foot)};
}

void HeroCard::addPieces(const Hero& hero, const std::vector<Ref<Weapon>>& worn, const HeroCardOptions& options) {
    // They turn with him.
    Node* pieces = m_pFront->add(Node::create(), {.z = 1});
    pieces->setContentSize(getContentSize());
    // Slots 1 and 3 are neighbours on the same side, so this is the height of one row.
    const float step = getSlotPlace(1).y - getSlotPlace(3).y;
    for (int slot = 1; slot <= kEquipmentSlots; ++slot) {
        // Of several the last one counts.
        const auto piece = std::find_if(worn.rbegin(), worn.rend(), [slot](const Ref<Weapon>& one) {
            return one->getBaseWeapon() != nullptr && one->getBaseWeapon()->getType() == slot;
        });
        // With Pieces::Worn, empty slots are left out; otherwise they show what belongs there.
        const Ref<Sprite> holder = Sprite::create(getSlotPicture(slot));
        if (holder == nullptr || (piece == worn.rend() && options.pieces == HeroCardOptions::Pieces::Worn)) continue;
        // Fits the row with a small gap, but never gets larger than 0.9, however high the card is.
        const float scale = std::min(kLargestSlot, 0.94f * step / holder->getHeight());
        const bool isReadable = scale >= kReadableSlot;
        const Point middle = holder->at(0.5f, 0.5f);
        if (hero.getLevel() < getSlotLevel(slot))
            holder->add(
                isReadable ? createLock(formatStr("Lv %d", getSlotLevel(slot))) : Sprite::create("state/locked.png"),
                {.at = middle});
        // Comes after the lock and so lies over it. The smaller form is made from the row of the
        // weapon, which can't be null, because the search has passed over pieces without one.
        if (piece != worn.rend())
            holder->add(isReadable ? createPiece(**piece) : createPiece(*(*piece)->getBaseWeapon()), {.at = middle});
        // Only an empty slot that he may already use is named; a locked one shows its level
        // instead.
        if (piece == worn.rend() && isReadable && hero.getLevel() >= getSlotLevel(slot)) {
            holder->add(NamePlate::create(getSlotName(slot), {.size = 24}), {.at = holder->at(0.5f, 0.1f)})
                ->fit(1.2f * holder->getWidth());
        }
        const Point place = getSlotPlace(slot);
        if (options.wayToPieces) {
            // uiAddButton wants fractions, hence the divisions. The way is copied into the
            // callback, because the options are gone by the time somebody taps.
            uiAddButton(pieces, makeButton({.normal = holder}, {this, [way = options.wayToPieces] { way(); }}),
                        place.x / getWidth(), place.y / getHeight())
                ->setScale(scale);
        } else {
            pieces->add(holder, {.at = place, .scale = scale});
        }
    }
}

// Writes downwards in a column on the left. After each part, top is the height above the card's
// foot where the next one begins, so a longer description leaves less room for the skills.
void HeroCard::addStory(const Hero& hero) {
    const BaseHero* kind = getKind(hero);
    const float left = BMLayout::toUnits(1.3f * kWithin);
    const float width = kStoryRoom * getWidth();
    // Takes pixels below the upper edge, and the text hangs down from there.
    const auto write = [&](std::string_view text, const TextStyle& style, float down) {
        return m_pBack->add(Label::create(text, style),
                            {.at = {left, getHeight() - BMLayout::toUnits(down)}, .anchor = {0, 1}});
    };
    float top = getHeight() - BMLayout::toUnits(kStoryDown);
    if (kind != nullptr) {
        Label* name = write(kind->getName(), {.font = "Title", .size = 42, .maxWidth = width}, kBackNameDown);
        changeHeroColorWithGrade(name, HeroLook(hero.getNewId()).quality);
        top -= write(kind->getDesc(), {.size = 25, .box = {width, 0}, .align = Align::Left}, kStoryDown)->getHeight();
    }
    // What he came with tells how far he can get.
    if (isExpert()) {
        const Node* growth =
            m_pBack->add(createGrowthBar(hero.getNewId(), hero.getInitialGrowth(), kBackGrowth * getWidth()),
                         {.at = {left, top - BMLayout::toUnits(kGrowthDown)}, .anchor = {0, 0.5f}});
        explain(*m_pBack, growth->getBoundingBox(), Text::Growth);
        // The middle of the bar lies 28 pixels down, so twice that is used up.
        top -= BMLayout::toUnits(2 * kGrowthDown);
    }
    const int known = countKnownSkills(hero);
    // What is left above the hint, 56 pixels from the foot, is shared evenly among the skills he
    // has. The maximum avoids a division by zero for a hero without any.
    const float step = (top - BMLayout::toUnits(kTurnHint + 20)) / static_cast<float>(std::max(known, 1));
    for (int slot = 1; slot <= kSkillSlots; ++slot) {
        // Made only to be measured, as its height decides the scale.
        const Ref<Node> plain = createSkillRow(hero, slot, width);
        if (plain == nullptr) continue;
        const float scale = std::min(kLargestSkill, 0.94f * step / plain->getHeight());
        // Made again narrower, so that scaling brings it back to the full width: with 300 of room,
        // a height of 40 and a step of 60, the scale is 1.41 and the row is made 213 wide.
        m_pBack->add(createSkillRow(hero, slot, width / scale),
                     {.at = {left, top - step / 2}, .anchor = {0, 0.5f}, .scale = scale});
        // A slot without a row has used no step, so no gap remains in its place.
        top -= step;
    }
    m_pBack->add(
        Label::create(TranslateUI(Text::TapCardToTurn), {.size = 23, .color = kOnCloth.caption, .maxWidth = width}),
        {.at = {left, BMLayout::toUnits(kTurnHint)}, .anchor = {0, 0.5f}});
}

void HeroCard::callClickHero() {
    // Only cards of the player's own heroes have a back.
    if (m_pBack == nullptr) return;
    turnCard(m_bShowsFront ? *m_pFront : *m_pBack, m_bShowsFront ? *m_pBack : *m_pFront);
    // Changes at once and not when the turn ends, so a second tap in the midst of it turns the
    // card back.
    m_bShowsFront = !m_bShowsFront;
}

// Growth, attack, defence and command, in this order, on which addValues relies. The bonus is
// added to the command before both are turned into the population that he can lead.
std::array<int64_t, 4> getCardValues(const Hero& hero, const std::vector<Ref<Weapon>>& worn) {
    const EquipmentBonus bonus = calcEquipmentBonus(worn);
    return {toShownGrowth(hero.getInitialGrowth()), hero.getActtack() + bonus.attack, hero.getDefe() + bonus.defence,
            (getShownCommand(hero) + bonus.command) * kPopulationForCommand};
}

std::string tellHeroStory(const BaseHero* kind, const std::array<HeroSkill, kSkillSlots>& skills,
                          std::string_view hint) {
    // Fills the text in a fixed order: description, three skills, hint. An unknown kind leaves the
    // description empty, and a missing skill is named as such.
    return formatStr(TranslateUI(Text::HeroStory), kind != nullptr ? kind->getDesc() : std::string(),
                     describeSkill(skills[0]), describeSkill(skills[1]), describeSkill(skills[2]), hint);
}

void turnCard(Node& shown, Node& hidden) {
    // An earlier turn may still be running, and its late hide or show would leave the wrong face
    // visible.
    shown.stopAllActions();
    hidden.stopAllActions();
    // Turns until it stands on edge and is hidden there. The other waits just as long and then
    // goes on from the opposite edge, so the two look like one card.
    shown.run(sequence(show(), turn(kTurnTime, 0, -90), hide()));
    hidden.run(sequence(hide(), delay(kTurnTime), show(), turn(kTurnTime, 90, 0)));
}
