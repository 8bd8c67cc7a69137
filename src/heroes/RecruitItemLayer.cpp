/*
 * Shows one guest of the tavern as a card: his picture behind a table, and below it a board with
 * name, strength, what his skill does and the price. init() builds the nodes once, mostly empty,
 * and setHero() fills them, as often as the guest changes. getBoardHeight() divides the card
 * between guest and board, so many positions rest on it. m_bIsFirst, fixed in init(), chooses
 * between a plain card for beginners and the full one. drink(), spinCoin(), say() and showGone()
 * then act on the filled card.
 */
#include "heroes/RecruitItemLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "model/DataModel.h"
#include "model/city/Building.h"
#include "model/city/CityHelper.h"
#include "model/city/TavernOffer.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/HeroRules.h"
#include "model/heroes/Recruitment.h"
#include "model/heroes/Skill.h"
#include "model/role/Role.h"
#include "model/troops/SoldierKinds.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/GrowthBar.h"
#include "uikit/people/Saying.h"
#include "uikit/people/SkillIcon.h"
#include "uikit/prizes/ResourceIcons.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

// Heights in pixels above the card's foot.

constexpr float kFootHeight = 42;
constexpr float kPriceHeight = 100;
constexpr float kGrowthHeight = 142;
/// Of his calling's foot.
constexpr float kTypeHeight = 166;
constexpr float kFirstTypeHeight = 134;
constexpr float kBoardHeight = 450;
/// It is lower where there is less to tell.
constexpr float kFirstBoardHeight = 362;
/// Of a whole card.
constexpr float kEnoughHeight = 930;
/// The foot of his words below the card's upper edge.
constexpr float kWordsDown = 102;

// Below the board's upper edge.
constexpr float kNameDown = 46;
constexpr float kStarsDown = 86;
/// Between his strength and what stands above and below it.
constexpr float kAroundStrength = 12;
constexpr float kAboveHelp = 6;
constexpr float kHelpSign = 46;
constexpr float kStarSize = 27;
constexpr float kTableDown = 8;
constexpr float kTableWidth = 1.05f;
/// What he says stands above him.
constexpr float kHeadroom = 52;
// Less kTableDown: the guest's picture begins 44 - 8 = 36 pixels above the board's upper edge.
constexpr float kTableTop = 44;
// Of his picture: how broad he is, and as much as is always seen.
constexpr float kShoulders = 0.437f;
constexpr float kLeastShown = 0.84f;
constexpr float kLargestGuest = 1.02f;
/// Each has a third of the room, which is a little wider than his card.
constexpr float kThird = 1.0417f;
constexpr float kHalo = 1.15f;

/// Of the card's width, within its frame.
constexpr float kRoom = 0.84f;
/// Of what must not seem to touch the frame.
constexpr float kInnerRoom = 0.8f;
constexpr float kSaidRoom = 0.965f;
constexpr float kGrowthRoom = 0.88f;
constexpr float kCorner = 40;
// The tag by which setGrowth() finds the sparkle of the former guest.
constexpr int kBestGrowth = 199;
/// Where it sparkles, of the card's width.
constexpr float kBesideFace = 0.3f;
constexpr int kRecruitGrades = 5;
/// He has left Lord Varn.
constexpr int kCaptain = 11069;
/// What some say in place of what all of their kind say.
constexpr std::pair<int, Text> kSayings[] = {
    {kCaptain, Text::CaptainSays}, {11015, Text::OrlaithSays}, {11007, Text::GarranSays}, {11004, Text::DagmarSays},
    {11005, Text::EdrikSays},      {11006, Text::FennaSays},   {11008, Text::HildaSays},  {11010, Text::JoranSays},
    {11016, Text::PeregrinSays},   {11017, Text::RagnaSays},   {11019, Text::TaliaSays}};

/// What a skill is good for, in plain words, and what its owner says of it: another thing on each seat, so that nobody
/// repeats his neighbour.
struct Strength {
    Text name;
    std::array<Text, kTavernOffers> words;
};
// Only the last digit counts here; addHelp() reads the hundreds. An effect type of 903 gives 3,
// safe in defence, and 9, which stands for anybody.
Strength getStrength(const Skill& skill) {
    switch (skill.getEffectType() % 10) {
        case 0:
        case 2:
            return {Text::StrongInAttack, {Text::AttackerSays, Text::AttackerSaysToo, Text::AttackerSaysAsWell}};
        case 1:
        case 3:
            return {Text::SafeInDefence, {Text::DefenderSays, Text::DefenderSaysToo, Text::DefenderSaysAsWell}};
        default:
            return {Text::AttacksAndDefends, {Text::HelperSays, Text::HelperSaysToo, Text::HelperSaysAsWell}};
    }
}

}  // namespace

Point RecruitItemLayer::up(float x, float pixels) const {
    return {x * getWidth(), BMLayout::toUnits(pixels)};
}

float RecruitItemLayer::getBoardHeight() const {
    if (!m_bIsFirst) return BMLayout::toUnits(kBoardHeight);
    // On a long window it shares with the guests what they don't need.
    const float spare = std::max(getHeight() - BMLayout::toUnits(kEnoughHeight), 0.0f);
    // On a card 1030 pixels high 100 are to spare, so the board gets 362 + 50 = 412 and the guest
    // the other 50.
    return BMLayout::toUnits(kFirstBoardHeight) + spare / 2;
}

Point RecruitItemLayer::getFoot() const {
    return up(0.5f, kFootHeight);
}

const std::string& RecruitItemLayer::getMerit() const {
    return m_pStrength->getText();
}

// His position is the middle of his foot, since he is anchored there, and the face lies at 0.6 of
// the height now shown. showGuest() must have sized him first.
Point RecruitItemLayer::getFace() const {
    return m_pPortrait->getPosition() + Point{0, 0.6f * m_pPortrait->getBoundingBox().height};
}

bool RecruitItemLayer::init(Size size, Seat seat) {
    setContentSize(size);
    m_eSeat = seat;
    // Whoever chooses his first heroes knows nothing of growth yet: he reads in large letters what each is good for.
    m_bIsFirst = Mission::getMissionPrimary()->getId() <= kSecondHero;
    // Only now: what addPortrait() builds depends on size, seat and m_bIsFirst.
    addPortrait();
    addStars();
    m_pGrowth = add(Node::create(), {.at = up(0.5f, kGrowthHeight)});
    m_pGrowth->setVisible(!m_bIsFirst);
    m_pStrength = add(Label::create(
        "", {.font = "Title", .size = 25, .color = kOnPanel.value, .maxWidth = kGrowthRoom * getWidth()}));
    m_pHelp = add(Node::create(), {.anchor = {0.5f, 0.5f}});
    m_pPrice = uiAddSpIconText(this, IconType::Coin, "", 0.29f, up(0, kPriceHeight).y / getHeight());
    m_pPrice->setFont("Title", 38);
    m_pCurrency = dynamic_cast<Sprite*>(m_pPrice->getUserData());
    return true;
}

// Nodes of the same z cover each other in the order of adding: the halo lies behind the guest, and
// post, board and table, which come later, hide his edges. The frame has z 1 to lie above them,
// his words z 2.
void RecruitItemLayer::addPortrait() {
    m_pHalo = add(Sprite::create("tavern/halo.png"), {.width = kHalo * getWidth()});
    m_pPortrait = add(Sprite::create(), {.anchor = {0.5f, 0}});
    const Size board{getWidth(), getBoardHeight()};
    // A post stands at the left edge of its card, so the left card needs none and the two others
    // part the three seats.
    if (m_eSeat != Seat::Left) addPost();
    // Beside the cards nothing of the room is seen below the table.
    add(ColorLayer::create(paper(255), {kTableWidth * board.width, board.height}),
        {.at = {(1 - kTableWidth) / 2 * board.width, 0}});
    add(NineSlice::create("uiEffects/didis01.png", board), {.at = at(0.5f, 0), .anchor = {0.5f, 0}});
    if (Sprite* table =
            add(Sprite::create("tavern/table.png"),
                {.at = {getWidth() / 2, board.height - BMLayout::toUnits(kTableDown)}, .anchor = {0.5f, 0}}))
        // It goes on to the next one.
        table->setScale(kTableWidth * getWidth() / table->getWidth());
    const float room = kRoom * getWidth();
    m_pName = add(Label::create("", {.font = "Title", .size = 36, .color = kOnPanel.value, .maxWidth = room}),
                  {.at = {getWidth() / 2, board.height - BMLayout::toUnits(kNameDown)}});
    m_pType = add(Label::create("", {.size = 24, .color = kOnPanel.caption, .maxWidth = kGrowthRoom * getWidth()}),
                  {.at = up(0.5f, m_bIsFirst ? kFirstTypeHeight : kTypeHeight), .anchor = {0.5f, 0}});
    m_pFrame = add(NineSlice::create(HeroLook(11).getFrame(), board, Insets::all(BMLayout::toUnits(kCorner))),
                   {.at = at(0.5f, 0), .z = 1, .anchor = {0.5f, 0}});
}

void RecruitItemLayer::addPost() {
    // His third is 1.0417 cards wide, so the post is centred in the gap: at a width of 300 about 6
    // to the left of the card.
    Sprite* post = add(Sprite::create("tavern/post.png"),
                       {.at = {(1 - kThird) / 2 * getWidth(), getHeight()}, .anchor = {0.5f, 1}});
    if (post == nullptr) return;
    // It ends behind the table.
    const Size whole = post->getContentSize();
    const float length = getHeight() - getBoardHeight();
    // With 300 to fill, a picture 400 high loses its lowest 100; with 500 it is shown whole and
    // stretched by 1.25.
    post->setTextureRect({0, 0, whole.width, std::min(whole.height, length)});
    post->setScaleY(std::max(length / whole.height, 1.0f));
}

void RecruitItemLayer::addStars() {
    constexpr float kStep = 0.13f;
    const float height = getBoardHeight() - BMLayout::toUnits(kStarsDown);
    // Two steps left of the middle, so five stars stand centred: at 0.24, 0.37, 0.5, 0.63 and 0.76
    // of the width.
    float x = (0.5f - 2 * kStep) * getWidth();
    for (Sprite*& star : m_arrStars) {
        star =
            add(Sprite::create("SpecialUI/yinxing.png"), {.at = {x, height}, .height = BMLayout::toUnits(kStarSize)});
        star->setVisible(!m_bIsFirst);
        x += kStep * getWidth();
    }
}

// The order matters: the helpers read m_pHero, setGrowth() needs the face that showGuest() places,
// and placeStrength() measures the texts that setQuality() and setSkill() write.
void RecruitItemLayer::setHero(const Ref<BaseHeroEx>& hero, float growth) {
    m_pHero = hero;
    const HeroLook look(hero->getNewId());
    const BaseHero* kind = hero->getBaseHero();
    m_pName->setText(kind != nullptr ? kind->getName() : std::string());
    setQuality(look);
    showGuest("guest");
    for (int i = 0; i < HeroLook::kMostStars; ++i)
        m_arrStars.at(static_cast<size_t>(i))->setPicture(look.getStar(i + 1));
    setGrowth(growth);
    setSkill();
    placeStrength();
    setPrice();
}

// Gives false when there is no such picture, and then leaves size and place alone; drink() relies
// on that. The left seat, picture 7 and "guest" lead to tavern/guest_7_left.png; the middle seat
// adds nothing.
bool RecruitItemLayer::showGuest(const char* deed) {
    constexpr std::array kSeats{"_left", "", "_right"};
    const int picture = HeroLook(m_pHero->getNewId()).picture;
    const char* seat = kSeats.at(static_cast<size_t>(m_eSeat));
    if (!m_pPortrait->setPicture(formatStr("tavern/%s_%d%s.png", deed, picture, seat))) return false;
    // He sits behind the table, and is as large as there is room.
    const Size whole = m_pPortrait->getContentSize();
    const float table = getBoardHeight() + BMLayout::toUnits(kTableTop - kTableDown);
    const float room = getHeight() - BMLayout::toUnits(kHeadroom) - table;
    // The stricter limit wins. With a card 300 wide, room for 400 and a picture of 600 by 700, his
    // shoulders would allow 1.17, the height only 400 / (0.84 * 700) = 0.68.
    const float scale =
        std::min(kLargestGuest * getWidth() / (kShoulders * whole.width), room / (kLeastShown * whole.height));
    // What would reach into his neighbour's third lies behind the post between them.
    const float width = std::min(kThird * getWidth() / scale, whole.width);
    // At that scale of 0.68, 588 of 700 rows are kept, and about 459 of 600 columns, with as much
    // cut left as right.
    m_pPortrait->setTextureRect({(whole.width - width) / 2, 0, width, std::min(room / scale, whole.height)});
    m_pPortrait->setScale(scale);
    m_pPortrait->setPosition({getWidth() / 2, table});
    if (m_pHalo != nullptr) m_pHalo->setPosition(getFace());
    return true;
}

void RecruitItemLayer::drink() {
    constexpr float kDrinks = 1.1f;
    constexpr float kHop = 8;
    // showGuest() stands last, because it already changes the picture.
    if (m_pHero == nullptr || !m_pPortrait->isVisible() || !showGuest("toast")) return;
    const Point up{0, BMLayout::toUnits(kHop)};
    // A drink still under way would put the old picture back too early. Its hop leaves no trace,
    // as showGuest() has just set his position anew.
    m_pPortrait->stopAllActions();
    m_pPortrait->run(sequence(moveBy(0.1f, up), moveBy(0.1f, up * -1), delay(kDrinks),
                              call({this, [this](Node*) { showGuest("guest"); }})));
}

// Who comes back stays silent until say() is called again, as by setSkill().
void RecruitItemLayer::showGone(bool isGone) {
    m_pPortrait->setVisible(!isGone);
    if (m_pHalo != nullptr) m_pHalo->setVisible(!isGone);
    if (isGone) say("");
}

void RecruitItemLayer::spinCoin() {
    if (!m_pPortrait->isVisible()) return;
    constexpr float kRises = 0.4f;
    constexpr float kSize = 42;
    constexpr float kUpToChin = 0.3f;
    const Point hand = m_pPortrait->getPosition() + Point{0.2f * getWidth(), 0};
    Sprite* coin = add(Sprite::create("emblem/coin.png"), {.at = hand, .height = BMLayout::toUnits(kSize)});
    if (coin == nullptr) return;
    const Point high = hand + Point{0, kUpToChin * m_pPortrait->getBoundingBox().height};
    // It is never so narrow that one sees a mere line.
    constexpr int kTurns = 6;
    // Six turns of two halves take 0.8 seconds, just as long as the coin rises and falls below.
    constexpr float kHalfTurn = kRises / kTurns;
    const float size = coin->getScale();
    coin->run(repeat(kTurns, sequence(scaleTo(kHalfTurn, 0.25f * size, size), scaleTo(kHalfTurn, size))));
    coin->run(sequence(powerOut(moveTo(kRises, high), 2), powerIn(moveTo(kRises, hand), 2), removeSelf()));
}

// Fits strength and help between the calling below and the name or stars above. The strength hangs
// from the upper limit, and the help is centred in what remains.
void RecruitItemLayer::placeStrength() {
    const float around = BMLayout::toUnits(kAroundStrength);
    const Rect type = m_pType->getBoundingBox();
    // On a first card the calling has no text, so its foot counts: 134 + 12 = 146 pixels.
    const float foot = (m_bIsFirst ? type.y : type.top()) + around;
    // In pixels: 450 - 86 - 24 = 340 on a full card; 362 - 46 - 24 = 292 on a first one without
    // spare height.
    const float top = getBoardHeight() - BMLayout::toUnits(m_bIsFirst ? kNameDown : kStarsDown) - 2 * around;
    const float gap = BMLayout::toUnits(kAboveHelp);
    m_pStrength->setPosition({getWidth() / 2, top - m_pStrength->getHeight() / 2});
    const float room = top - m_pStrength->getHeight() - gap - foot;
    // Shrinks only: a help 80 high in a room of 60 gets 0.75. The floor of 1 avoids a division by
    // zero while the help is empty.
    m_pHelp->setScale(std::min(1.0f, room / std::max(m_pHelp->getHeight(), 1.0f)));
    m_pHelp->setPosition({getWidth() / 2, foot + room / 2});
}

void RecruitItemLayer::setGrowth(float growth) {
    const GrowthRange range = getGrowthRange(m_pHero->getNewId(), growth);
    m_pGrowth->removeAll();
    m_pGrowth->add(createGrowthBar(m_pHero->getNewId(), growth, kGrowthRoom * getWidth()));
    // Before the comparison, or the sparkle would stay for a guest who hasn't the best growth.
    removeByTag(kBestGrowth);
    if (range.own != range.highest) return;
    add(createAnimated("particles/texiao_manqianli_0%d.png", 4, 0.1f),
        {.at = getFace() + Point{kBesideFace * getWidth(), 0}, .tag = kBestGrowth, .scale = 0.6f});
}

void RecruitItemLayer::setQuality(const HeroLook& look) {
    if (const Ref<SpriteFrame> frame = pictures().find(look.getFrame())) m_pFrame->setFrame(frame);
    // Text::Common and the texts after it follow the grades, so 1 gives the first and 5 the fifth;
    // others would reach past them.
    if (look.quality < 1 || look.quality > kRecruitGrades) return;
    if (!m_bIsFirst) m_pType->setText(TranslateUI(Text::Common + (look.quality - 1)));
    changeHeroColorWithGrade(m_pName, look.quality, kOnPanel);
    if (m_pHalo != nullptr) m_pHalo->setColor(kOnBoard.ofQuality(look.quality));
}

void RecruitItemLayer::setSkill() {
    const int id = m_pHero->getInitSkill1();
    const Ref<Skill> skill = Skill::createById(id);
    // The last two digits are cut off, so 1106902 gives 11069, the form that kCaptain and kSayings
    // use.
    const int hero = m_pHero->getNewId() / 100;
    const bool bringsRiders = hero == kCaptain && Mission::getMissionPrimary()->getId() == kSecondHero;
    m_pStrength->setText(bringsRiders       ? TranslateUI(Text::BringsRiders)
                         : skill != nullptr ? TranslateUI(getStrength(*skill).name)
                                            : "");
    m_pHelp->removeAll();
    if (skill != nullptr) addHelp(*skill, bringsRiders);
    const auto* saying = std::ranges::find(kSayings, hero, &std::pair<int, Text>::first);
    // Whoever has no skill is silent, even if kSayings knows him.
    if (skill == nullptr) return say("");
    const Text ofSeat = getStrength(*skill).words.at(static_cast<size_t>(m_eSeat));
    say(TranslateUI(saying != std::end(kSayings) ? saying->second : ofSeat));
}

void RecruitItemLayer::addHelp(const Skill& skill, bool bringsSoldiers) {
    constexpr int kAnybody = 9;
    constexpr float kGap = 8;
    const int helped = skill.getEffectType() / 100;
    const Soldier* first = helped != kAnybody ? findFirstOfClass(helped) : nullptr;
    const Building* camp = first != nullptr ? CityHelper::getBuildingByType(first->getPreBuildingID()) : nullptr;
    // A skill for one class is useless while its camp is absent or too low: level 3 where 5 is
    // needed. One for anybody leaves first null and so isn't.
    const bool isUseless =
        !bringsSoldiers && first != nullptr && (camp == nullptr || camp->getLevel() < first->getPreBuildingLevel());
    std::string words = describeEffect(skill, skill.getLevel());
    if (isUseless) words += "\n" + formatStr(TranslateUI(Text::FromCampLevel), first->getPreBuildingLevel());
    const float sign = BMLayout::toUnits(kHelpSign);
    const float left = sign + BMLayout::toUnits(kGap);
    const Ref<Label> text = Label::create(words, {.size = m_bIsFirst ? 25.0f : 21.0f,
                                                  .color = isUseless ? kOnPanel.caption : kOnPanel.good,
                                                  .box = {kGrowthRoom * getWidth() - left, 0},
                                                  .align = Align::Left});
    // Set before the children are added, as both are centred on this height.
    m_pHelp->setContentSize({kGrowthRoom * getWidth(), std::max(sign, text->getHeight())});
    m_pHelp->add(text, {.at = {left, m_pHelp->getHeight() / 2}, .anchor = {0, 0.5f}});
    Sprite* picture = m_pHelp->add(createPlainSkillIcon(skill.getId()),
                                   {.at = {0, m_pHelp->getHeight() / 2}, .anchor = {0, 0.5f}, .height = sign});
    if (picture == nullptr || !isUseless) return;
    constexpr uint8_t kNotYet = 130;
    picture->setPassesOpacity(true);
    picture->setOpacity(kNotYet);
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
    m_pPrice->setColor(isPayable ? kOnPanel.value : kOnPanel.bad);
    const float sign = 1.1f * m_pCurrency->getWidth();
    // Must come before the width is measured below, since it limits it.
    m_pPrice->setMaxWidth(kInnerRoom * getWidth() - sign);
    // Icon and price are centred together: on a width of 300, with 44 for the icon and 96 for the
    // price, they begin at 80 and 124.
    const float left = (getWidth() - sign - m_pPrice->getWidth()) / 2;
    m_pCurrency->setPositionX(left);
    m_pPrice->setPositionX(left + sign);
}

void RecruitItemLayer::say(const std::string& words) {
    if (m_pWords != nullptr) m_pWords->removeFromParent();
    // Cleared before the early return, so the next call doesn't touch a removed node.
    m_pWords = nullptr;
    m_oStrWords = words;
    if (words.empty()) return;
    m_pWords = add(createSaying(words, kSaidRoom * getWidth()),
                   {.at = {getWidth() / 2, getHeight() - BMLayout::toUnits(kWordsDown)}, .z = 2, .anchor = {0.5f, 0}});
}
