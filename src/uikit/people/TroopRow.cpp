/*
 * Fills a row that shows a troop: figures on a scene, the name above them, and numbers or facts in
 * the band at the foot. Both forms of uiAddOwnTroop go through addWithStatus, which picks the
 * ground, lets uiAddTroop draw leader, soldiers, name and numbers, and sets the status at the
 * right; then they add a fact or a button. Nothing is kept here between calls. Places and sizes
 * are shares of the row's size, so the row needs its size before it comes here.
 */
#include "uikit/people/TroopRow.h"

#include <algorithm>

#include "base/NodeId.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/text/Marks.h"
#include "engine/visuals/ColorLayer.h"
#include "localdb/Texts.h"
#include "model/Records.h"
#include "model/battle/BattleValue.h"
#include "model/heroes/HeroHelper.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopCounts.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopOrders.h"
#include "model/world/MarchHelper.h"
#include "model/world/Marching.h"
#include "model/world/RebelFight.h"
#include "uikit/BuildingStage.h"
#include "uikit/Screens.h"
#include "uikit/TextLook.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/people/Crest.h"
#include "uikit/people/ItemCards.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/people/TroopScene.h"
#include "uikit/widgets/EvenLetters.h"
#include "uikit/widgets/ReverseTimeLayer.h"

namespace {

// Of the row. Its name stands above the scene, and below it lies a dark band.
constexpr float kLeaderHeight = 0.58f;
constexpr float kSceneLeft = 0.004f;
constexpr float kHeadY = 0.911f;
constexpr float kTroopNameX = 0.03f;
constexpr float kTroopNameWidth = 0.5f;
constexpr float kTickSize = 0.13f;
constexpr float kLeaderX = 0.12f;
constexpr float kLeaderRoom = 0.25f;
constexpr float kSoldiersLeft = 0.02f;
constexpr float kSoldiersRight = 0.98f;
/// At the soldiers' feet.
constexpr float kCountY = 0.275f;
/// Its sign reaches beyond it.
constexpr float kSignRoom = 0.012f;
// Leader, empty place and soldiers share this line for their feet. A leader reaches up to 0.25 +
// 0.58 = 0.83 and soldiers to 0.25 + 0.55 = 0.8, both below the middle of the name at 0.911.
constexpr float kGround = 0.25f;
constexpr float kSoldierHeight = 0.55f;
constexpr float kFactX = 0.03f;
constexpr float kBehindSign = 0.06f;
constexpr float kFactY = 0.166f;
constexpr float kMoreY = 0.08f;
constexpr float kFactWidth = 0.36f;
/// Of a button in the place of a fact.
constexpr float kOrderWidth = 0.29f;
constexpr float kWorthY = 0.108f;
constexpr float kStatusRight = 0.975f;
constexpr float kStatusWidth = 0.3f;
/// Where a time stands behind it.
constexpr float kBusyWidth = 0.2f;
constexpr float kBeforeTime = 0.015f;
/// How many there are, and how strong.
constexpr float kNumberX[] = {0.5f, 0.75f};
constexpr float kCountWidth = 0.19f;

/// Who isn't known.
constexpr int kAnybody = 120050;
/// On the row of somebody else's troop.
constexpr ColorAlpha kGuests{70, 150, 90, 40};

// Without his picture the level is left out, too, while the room that uiAddTroop keeps for him
// stays empty.
void addLeader(Node* row, const TroopScene::Leader& leader) {
    const Ref<Sprite> figure = Sprite::create(leader.picture);
    if (figure == nullptr) return;
    row->add(
        figure,
        {.at = row->at(kLeaderX, kGround), .z = 1, .anchor = {0.5f, 0}, .height = kLeaderHeight * row->getHeight()});
    // His weapon stays within the frame.
    const float least = kSceneLeft * row->getWidth() + figure->getBoundingBox().width / 2;
    // A wide figure is pushed to the right until its left edge is at kSceneLeft. In a row 1000
    // wide, a figure 300 wide stands at 4 + 150 = 154, though kLeaderX asks for 120.
    figure->setPosition({std::max(figure->getPosition().x, least), figure->getPosition().y});
    row->add(getMessageCount(leader.level), {.at = row->at(0.05f, kCountY), .z = 2});
}

/// Where its hero would stand: a tap leads to where he is chosen.
void addFreePlace(Node* row, int64_t troopId) {
    const Ref<Sprite> place = Sprite::create("figure/nobody.png");
    if (place == nullptr) return;
    // Keeps the id and looks the troop up at the tap, so the button doesn't depend on the Troop
    // object that the row was made from.
    const auto choose = [troopId] {
        openScreen("TroopGroupLayer", TroopHelper::getTroopById(troopId),
                   {.slide = ExitDirection::Down, .covers = true});
    };
    MenuItem* button = uiAddButton(row, makeButton({.normal = place}, {row, choose}), kLeaderX, kGround);
    button->setAnchor({0.5f, 0});
    // The wished height over the picture's own: this makes the empty place as tall as the leader
    // that addLeader would put there.
    button->setScale(kLeaderHeight * row->getHeight() / place->getHeight());
}

/// Above the scene, with a tick behind it if the troop is chosen.
void addName(Node* row, std::string_view name, bool isChosen = false) {
    const Label* text = row->add(
        Label::create(
            asWritten(name),
            {.font = "Title", .size = 28, .color = kOnPanel.value, .maxWidth = kTroopNameWidth * row->getWidth()}),
        {.at = row->at(kTroopNameX, kHeadY), .anchor = {0, 0.5f}});
    if (!isChosen) return;
    const float size = kTickSize * row->getHeight();
    // The name is anchored at its left end, so its position plus its width is where the letters
    // stop. The tick is placed one tick's size beyond that.
    row->add(Sprite::create("state/free.png"),
             {.at = text->getPosition() + Point{text->getWidth() + size, 0}, .z = 4, .height = size});
}

/// Each kind in a group of its own, above its number. That of a single kind stands in the band.
void addSoldiers(Node* row, const SoldierCounts& all, float left) {
    // More than four kinds come back merged by class, so a group and its number may stand for
    // several kinds.
    const SoldierCounts soldiers = TroopScene::gather(all);
    // The max keeps an empty troop from dividing by zero. Three kinds behind a leader get (0.98 -
    // 0.25) / 3 = 0.243 of the row each, with their middles near 0.372, 0.615 and 0.858.
    const float step = (kSoldiersRight - left) / static_cast<float>(std::max<size_t>(soldiers.size(), 1));
    const Size room{step * row->getWidth(), kSoldierHeight * row->getHeight()};
    float x = left + step / 2;
    for (const auto& [type, count] : soldiers) {
        row->add(TroopScene::createSoldiers(type, count, room), {.at = row->at(x, kGround), .anchor = {0.5f, 0}});
        if (soldiers.size() > 1)
            row->add(TroopScene::createCount(type, count, {.size = 24, .maxWidth = 0.7f * room.width}),
                     {.at = row->at(x - kSignRoom, kCountY), .z = 2});
        x += step;
    }
}

/// In letters of one size, each with its sign.
void addNumbers(Node* row, const std::vector<int>& numbers) {
    // This table and kNumberX have two entries each, so no more than two numbers may be passed:
    // first the soldiers, then their attack.
    constexpr const char* kSigns[] = {"emblem/people.png", "emblem/swords.png"};
    std::vector<Label*> texts;
    for (const int number : numbers) {
        // The size is read before the new label goes in, so it is the index of this number: 0
        // gives the place 0.5, and 1 gives 0.75.
        texts.push_back(uiAddLbl(row, std::to_string(number), kNumberX[texts.size()], kWorthY, kOnPanel.value));
        const bool isAlone = numbers.size() == 1;
        texts.back()->setFont("Title", isAlone ? 40 : 32);
        texts.back()->setMaxWidth(kCountWidth * row->getWidth());
    }
    // The labels may differ in length and so in size after setMaxWidth. The signs wait until this
    // has made them even.
    evenLetters(texts);
    for (size_t i = 0; i < texts.size(); ++i) uiAddSign(*texts[i], kSigns[i]);
}

/// Whoever is inside stands on the wall. The row itself shows the field in summer.
void addWithStatus(Node* row, const Troop& troop, bool isChosen) {
    // The names are compared as text. A picture is laid over the row's own for the wall, and also
    // when inSeason gives another one for the field. It goes in before the figures, so that they
    // stand on it.
    const std::string ground = inSeason(troop.getStatus() == TroopStatus::StandingInside ? kGuardRow : kTroopRow);
    if (ground != kTroopRow) row->add(Sprite::create(ground), {.at = row->at(0.5f, 0.5f)});
    uiAddTroop(row, troop.getName(), troop, isChosen);
    // There is no wall of his.
    const bool isAway = isAtRest(troop) && !TroopHelper::isTroopAtHome(troop);
    // A march is looked up just for a troop that isn't at rest. Where there is none the time below
    // is 0, which uiAddStatus takes as no countdown. A troop at rest away from home gets the name
    // of its place instead of the status.
    const Marching* march = isAtRest(troop) ? nullptr : MarchHelper::getMarchingByTroopId(troop.getId());
    uiAddStatus(row, troop.getStatus(),
                isAway ? withPlace(troop.getNodeName(), troop.getNodeId()) : getStatusName(troop.getStatus()),
                march != nullptr ? march->getMillisEnd() : 0);
}

/// Tints a row behind whoever stands there.
void addTint(Node* row, const ColorAlpha& color) {
    const Ref<ColorLayer> tint = ColorLayer::create(color);
    // The tint has to cover the whole row, so the row's size must be final by now.
    tint->setContentSize(row->getContentSize());
    row->add(tint);
}

}  // namespace

// Soldiers, name and numbers are there in any case; the leader or the free place for him depends
// on the hero. Callers that add a fact or a status do so after this, in parts of the row that it
// leaves free.
void uiAddTroop(Node* row, std::string_view name, const Troop& troop, bool isChosen) {
    const Hero* hero = HeroHelper::getHeroById(troop.getHeroId());
    // The free place is a button, so it is offered just where a hero could join: nobody leads yet,
    // the troop can set out, and it isn't made up of spies alone.
    const bool canGetHero = hero == nullptr && canSetOut(troop) && !TroopHelper::isTroopAllSpy(troop);
    if (isChosen) uiLightUp(row);
    if (hero != nullptr) addLeader(row, TroopScene::describe(hero));
    // The soldiers begin at 0.25 beside a leader or his free place, and at 0.02 where there is
    // neither. This must follow the same conditions as addLeader and addFreePlace.
    addSoldiers(row, countByKind(troop), hero != nullptr || canGetHero ? kLeaderRoom : kSoldiersLeft);
    addName(row, name, isChosen);
    if (canGetHero) addFreePlace(row, troop.getId());
    const BattleValue worth = calcTroopBattleValue(troop);
    // Without any battle value the number of soldiers stands alone, in larger letters, instead of
    // beside a zero.
    if (worth.getSum() == 0) return addNumbers(row, {countSoldiers(troop)});
    uiAddWorth(row, countSoldiers(troop), worth);
}

// Writes no numbers into the band. A caller that knows the troop's worth can add them with
// uiAddWorth.
void uiAddTroop(Node* row, std::string_view name, const SoldierCounts& soldiers, bool isChosen) {
    if (isChosen) uiLightUp(row);
    addSoldiers(row, soldiers, kSoldiersLeft);
    addName(row, name, isChosen);
}

// The looks are made up from the name, so the same name gets the same figures each time the row is
// built. What is drawn says nothing about the real kinds.
void uiAddStrangers(Node* row, std::string_view name, int soldiers) {
    addTint(row, kGuests);
    int who = 0;
    // The cast keeps bytes above 127 from counting as negative where char is signed, which would
    // give a negative remainder. "ab" gives 97 % 7 = 6, then (6 + 98) % 7 = 6.
    for (const char letter : name) who = (who + static_cast<unsigned char>(letter)) % 7;
    // 24 soldiers make one group, 25 to 99 two, and 100 or more three. Two groups have a step of
    // 0.48 and stand at 0.26 and 0.74.
    const int groups = soldiers < 25 ? 1 : soldiers < 100 ? 2 : 3;
    const float step = (kSoldiersRight - kSoldiersLeft) / static_cast<float>(groups);
    const Size room{step * row->getWidth(), kSoldierHeight * row->getHeight()};
    for (int i = 0; i < groups; ++i) {
        // Groups beside each other are three neighbours apart, so they don't look alike. With who
        // = 6 the factors are 6, 9 and 12.
        const int looks = inColours(kAnybody + (who + 3 * i) * kNeighbour, Colours::Friend);
        // Each group gets the full count, not its share. It just decides how many men are drawn;
        // the number itself is written once, in the band.
        row->add(TroopScene::createSoldiers(looks, soldiers, room),
                 {.at = row->at(kSoldiersLeft + (static_cast<float>(i) + 0.5f) * step, kGround), .anchor = {0.5f, 0}});
    }
    addName(row, name);
    addNumbers(row, {soldiers});
}

// Of the battle value the row shows the attack alone; the defence has no place here.
void uiAddWorth(Node* row, int soldiers, const BattleValue& worth) {
    addNumbers(row, {soldiers, worth.attack});
}

void uiAddFact(Node* row, std::string_view fact, std::string_view more, const char* sign) {
    const float left = kFactX + (sign != nullptr ? kBehindSign : 0);
    // The right end stays at 0.03 + 0.36 = 0.39 of the row. A sign moves the left end from 0.03 to
    // 0.09, and the width shrinks from 0.36 to 0.3.
    const float width = (kFactX + kFactWidth - left) * row->getWidth();
    row->add(Label::create(fact, {.font = "Title", .size = 28, .color = kOnPanel.value, .maxWidth = width}),
             {.at = row->at(left, kFactY), .anchor = {0, 0.5f}});
    row->add(Label::create(more, {.size = 24, .color = kOnPanel.caption, .maxWidth = width}),
             {.at = row->at(left, kMoreY), .anchor = {0, 0.5f}});
    if (sign == nullptr) return;
    // Stands halfway between the two lines, at 0.123 of the height, and is twice their distance
    // tall: 2 * 0.086 = 0.172.
    row->add(Sprite::create(sign), {.at = row->at(kFactX + kBehindSign / 2, (kFactY + kMoreY) / 2),
                                    .height = 2 * (kFactY - kMoreY) * row->getHeight()});
}

void uiAddOwnTroop(Node* row, const Troop& troop, bool isChosen, std::string_view way) {
    addWithStatus(row, troop, isChosen);
    // Without a way the lines are the place's name and its coordinates. With one, the way takes
    // the first line and the name moves down to the second.
    if (way.empty())
        uiAddFact(row, troop.getNodeName(), getXYFromTroopNodeId(troop.getNodeId()));
    else
        uiAddFact(row, way, troop.getNodeName(), "emblem/hourglass.png");
}

void uiAddOwnTroop(Node* row, const Troop& troop, bool isChosen, std::string_view caption, const MenuItem::Call& act) {
    addWithStatus(row, troop, isChosen);
    MenuItem* button = uiAddButton(row, caption, kFactX + kOrderWidth / 2, kWorthY, act, ButtonSize::LL);
    // Scaled as a whole to 0.29 of the row, whatever width the caption gave it. With its middle at
    // 0.175 the button begins at kFactX, where a fact would.
    button->setScale(kOrderWidth * row->getWidth() / button->getWidth());
}

// A value beyond the table wraps around, so there is a sign for it in any case. The pointer is to
// a literal and stays valid.
const char* getStatusSign(TroopStatus status) {
    constexpr const char* kSigns[] = {"emblem/tent.png", "emblem/tower.png", "emblem/map.png", "emblem/swords.png"};
    return kSigns[static_cast<size_t>(status) % std::size(kSigns)];
}

// The colours here, the signs in getStatusSign and the names in getStatusName follow the order of
// TroopStatus. A new status needs an entry in all three; without a colour nothing is added to the
// row.
void uiAddStatus(Node* row, TroopStatus status, std::string_view text, int64_t until) {
    constexpr Color kColors[] = {kOnPanel.good, kOnPanel.rare[0], kOnPanel.rare[2], kOnPanel.bad};
    const auto index = static_cast<size_t>(status);
    if (index >= std::size(kColors)) return;
    TextStyle style{.font = "Title", .size = 26, .color = kColors[index]};
    Point right = row->at(kStatusRight, kHeadY);
    if (until > 0) {
        // The style is handed over before maxWidth is set, so the countdown isn't narrowed. It
        // takes the end of the row, and the text moves left by its width and a small gap.
        const Label* time = row->add(ReverseTimeLayer::createUntil(until, style), {.at = right, .anchor = {1, 0.5f}});
        right.x -= time->getWidth() + kBeforeTime * row->getWidth();
    }
    style.maxWidth = (until > 0 ? kBusyWidth : kStatusWidth) * row->getWidth();
    Label* label = row->add(Label::create(text, style), {.at = right, .anchor = {1, 0.5f}});
    uiAddSign(*label, getStatusSign(status));
}

std::string getStatusName(TroopStatus status) {
    constexpr Text kNames[] = {Text::OutsideWall, Text::InsideWall, Text::Marching, Text::InBattle};
    const auto index = static_cast<size_t>(status);
    // An unknown status gives an empty text.
    return index < std::size(kNames) ? TranslateUI(kNames[index]) : std::string();
}
