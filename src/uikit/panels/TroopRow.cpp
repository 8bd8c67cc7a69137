/*
 * Draws a troop into a table row: soldiers by kind with their numbers, perhaps a leader, a name
 * plate, and figures for size and strength. uiAddTroop for a Troop gathers its teams by soldier
 * type, picks the layout and adds the figures itself. The variant for bare counts leaves the
 * figures to its caller, who adds them with uiAddWorth or uiAddHeads. The other functions fill the
 * rest of the row with a fact in two lines and a status plate. Tints must be added first, because
 * the soldiers have no z of their own to lift them above.
 */
#include "uikit/panels/TroopRow.h"

#include <algorithm>

#include "base/NodeId.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/text/Marks.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/Records.h"
#include "model/battle/BattleValue.h"
#include "model/heroes/HeroHelper.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopCounts.h"
#include "model/troops/TroopOrders.h"
#include "uikit/TextLook.h"
#include "uikit/maps/NamePlate.h"
#include "uikit/panels/Crest.h"
#include "uikit/panels/ItemCards.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/SoldierLooks.h"
#include "uikit/panels/TroopScene.h"
#include "uikit/widgets/EvenLetters.h"

namespace {

// Of the row. Below the scene lies a dark band.
constexpr float kGround = 0.275f;
constexpr float kSceneHeight = 0.68f;
constexpr float kLeaderX = 0.12f;
constexpr float kLeaderRoom = 0.25f;
constexpr float kSoldiersLeft = 0.02f;
constexpr float kSoldiersRight = 0.98f;
constexpr float kCountY = 0.33f;
constexpr float kTroopNameY = 0.885f;
constexpr float kPlateLeftX = 0.02f;
constexpr Point kTickPlace{0.55f, 0.87f};
constexpr float kPlateRoom = 0.46f;
constexpr float kFactX = 0.03f;
constexpr float kFactY = 0.19f;
constexpr float kMoreY = 0.075f;
constexpr float kFactWidth = 0.36f;
constexpr float kWorthY = 0.13f;
constexpr float kStatusRight = 0.975f;
constexpr float kStatusWidth = 0.3f;
/// How many there are, how they attack and defend.
constexpr float kNumberX[] = {0.47f, 0.628f, 0.835f};
constexpr float kNumberWidth = 0.125f;

/// Who isn't known.
constexpr int kAnybody = 120050;
/// On the row of somebody else's troop.
constexpr ColorAlpha kGuests{70, 150, 90, 40};
/// On a chosen row.
constexpr ColorAlpha kGlow{255, 196, 80, 40};

// Without a picture the level is left out too, as it would hang beside nobody.
void addLeader(Node* row, const TroopScene::Leader& leader) {
    const Ref<Sprite> figure = Sprite::create(leader.picture);
    if (figure == nullptr) return;
    row->add(figure, {.at = row->at(kLeaderX, kGround - 0.02f),
                      .z = 1,
                      .anchor = {0.5f, 0},
                      .height = kSceneHeight * row->getHeight()});
    row->add(getMessageCount(leader.level), {.at = row->at(0.05f, kCountY), .z = 2});
}

/// Over all heads.
void addName(Node* row, std::string_view name) {
    const Ref<NamePlate> plate =
        NamePlate::create(asWritten(name), {.size = 28, .maxWidth = kPlateRoom * row->getWidth()});
    // The place is that of the plate's middle, so half its width is added to let names of any
    // length begin at the same left edge.
    row->add(plate, {.at = row->at(kPlateLeftX, kTroopNameY) + Point{plate->getWidth() / 2, 0}, .z = 2});
}

/// Each kind in a group of its own, above its number.
void addSoldiers(Node* row, const SoldierCounts& soldiers, float left) {
    // Two kinds beside a leader share 0.98 - 0.25 = 0.73 of the row: steps of 0.365, with their
    // middles at 0.4325 and 0.7975. The max avoids a division by zero when there are no soldiers.
    const float step = (kSoldiersRight - left) / static_cast<float>(std::max<size_t>(soldiers.size(), 1));
    const Size room{step * row->getWidth(), kSceneHeight * row->getHeight()};
    float x = left + step / 2;
    for (const auto& [type, count] : soldiers) {
        row->add(TroopScene::createSoldiers(type, count, room), {.at = row->at(x, kGround), .anchor = {0.5f, 0}});
        row->add(NamePlate::create(std::to_string(count), {.size = 24, .maxWidth = 0.8f * room.width}),
                 {.at = row->at(x, kCountY), .z = 2});
        x += step;
    }
}

/// Of foreign troops nobody knows more. Those of each name are others.
void addStrangers(Node* row, std::string_view name) {
    constexpr int kAsIfSoMany = 100;
    constexpr int kNeighbour = 1'000'000;
    int who = 0;
    // Turns the name into a number from 0 to 6, so the same name gets the same look each time.
    // "AB" gives 65 % 7 = 2 and then (2 + 66) % 7 = 5. The cast keeps bytes above 127 from
    // counting as negative, which could make the result negative too.
    for (const char letter : name) who = (who + static_cast<unsigned char>(letter)) % 7;
    constexpr float kGroups[] = {0.28f, 0.72f};
    const Size room{0.4f * row->getWidth(), kSceneHeight * row->getHeight()};
    for (const float x : kGroups) {
        // The count is made up and only decides how the group is drawn; no number is written below
        // it. For "AB" the two groups use 5120050 and 8120050, as who moves on by 3 in between.
        row->add(TroopScene::createSoldiers(inColours(kAnybody + who * kNeighbour, Colours::Friend), kAsIfSoMany, room),
                 {.at = row->at(x, kGround), .anchor = {0.5f, 0}});
        who += 3;
    }
    addName(row, name);
}

/// In letters of one size, each with its sign.
void addNumbers(Node* row, const std::vector<int>& numbers) {
    // One sign for each place in kNumberX, in the same order: heads, attack, defence. A list may
    // have three numbers at most; a fourth would read past both arrays.
    constexpr const char* kSigns[] = {"emblem/people.png", "emblem/swords.png", "emblem/shield.png"};
    std::vector<Label*> texts;
    for (const int number : numbers) {
        // The count of texts made so far is the index of the next place.
        texts.push_back(uiAddLbl(row, std::to_string(number), kNumberX[texts.size()], kWorthY, kOnBoard.value));
        const bool isAlone = numbers.size() == 1;
        texts.back()->setFont("Title", isAlone ? 40 : 32);
        // A number that stands alone may spread over the room of two, in larger letters.
        texts.back()->setMaxWidth((isAlone ? 2 : 1) * kNumberWidth * row->getWidth());
    }
    // Evens the letters before the signs are added, so that the signs go to texts of their final
    // size.
    evenLetters(texts);
    for (size_t i = 0; i < texts.size(); ++i) uiAddSign(*texts[i], kSigns[i]);
}

/// Tints a row behind whoever stands there.
void addTint(Node* row, const ColorAlpha& color) {
    const Ref<ColorLayer> tint = ColorLayer::create(color);
    tint->setContentSize(row->getContentSize());
    row->add(tint);
}

/// Behind whoever stands there; the frame and the tick lie in front.
void addLight(Node* row) {
    // Comes before the soldiers are added, or the glow would cover them. Tick and frame have a z
    // above everybody and don't depend on that order.
    addTint(row, kGlow);
    row->add(Sprite::create("state/free.png"), {.at = row->at(kTickPlace.x, kTickPlace.y), .z = 4});
    row->add(NineSlice::create("SecondUIBG/liebiaoxuanzhongkuang.png", row->getContentSize()),
             {.at = row->at(0.5f, 0.5f), .z = 3});
}

}  // namespace

// Three cases: no Troop means a foreign one, of which only the name is used; a troop without a
// known hero is drawn like bare counts; any other gets its leader at the left. The last two go on
// to the figures below.
void uiAddTroop(Node* row, std::string_view name, const Troop* troop, bool isChosen) {
    if (troop == nullptr) {
        addTint(row, kGuests);
        return addStrangers(row, name);
    }
    SoldierCounts soldiers;
    // Teams of the same type are added up: 50 and 30 of one kind become a single group of 80.
    for (const Ref<Team>& team : troop->getTeamArray()) soldiers[team->getSoldierType()] += team->getQuantity();
    const Hero* hero = HeroHelper::getHeroById(troop->getHeroId());
    if (hero == nullptr) {
        // This is the other uiAddTroop, chosen by the type of soldiers, and no recursion. It draws
        // no figures, so they still follow below.
        uiAddTroop(row, name, soldiers, isChosen);
    } else {
        if (isChosen) addLight(row);
        addLeader(row, TroopScene::describe(hero));
        addSoldiers(row, soldiers, kLeaderRoom);
        addName(row, name);
    }
    const BattleValue worth = calcTroopBattleValue(*troop);
    // A strength of zero isn't written as two zeros; the number of heads then stands alone.
    if (worth.getSum() == 0) return uiAddHeads(row, countSoldiers(*troop));
    uiAddWorth(row, countSoldiers(*troop), worth);
}

// Without a leader the soldiers begin at 0.02 of the row instead of 0.25.
void uiAddTroop(Node* row, std::string_view name, const SoldierCounts& soldiers, bool isChosen) {
    if (isChosen) addLight(row);
    addSoldiers(row, soldiers, kSoldiersLeft);
    addName(row, name);
}

void uiAddWorth(Node* row, int soldiers, const BattleValue& worth) {
    addNumbers(row, {soldiers, worth.attack, worth.defence});
}

void uiAddHeads(Node* row, int soldiers) {
    addNumbers(row, {soldiers});
}

void uiAddFact(Node* row, std::string_view fact, std::string_view more) {
    // Both lines end by 0.03 + 0.36 = 0.39 of the row, left of the first number at 0.47.
    const float width = kFactWidth * row->getWidth();
    row->add(Label::create(fact, {.font = "Title", .size = 28, .maxWidth = width}),
             {.at = row->at(kFactX, kFactY), .anchor = {0, 0.5f}});
    row->add(Label::create(more, {.size = 24, .color = kOnBoard.caption, .maxWidth = width}),
             {.at = row->at(kFactX, kMoreY), .anchor = {0, 0.5f}});
}

void uiAddWhereabouts(Node* row, const Troop& troop) {
    uiAddFact(row, troop.getNodeName(), getXYFromTroopNodeId(troop.getNodeId()));
    uiAddStatus(row, troop.getStatus(), getStatusName(troop.getStatus()));
}

void uiAddStatus(Node* row, TroopStatus status, std::string_view text) {
    struct Look {
        const char* sign;
        Color color;
    };
    // In the order of TroopStatus, the same as kNames in getStatusName; a new status needs an
    // entry in both.
    constexpr Look kLooks[] = {{"emblem/banner.png", kOnBoard.good},
                               {"emblem/tower.png", kOnBoard.rare[0]},
                               {"emblem/map.png", kOnBoard.rare[2]},
                               {"emblem/swords.png", kOnBoard.bad}};
    // A negative value becomes very large as size_t, so the one comparison below catches both
    // ends. An unknown status draws nothing.
    const auto index = static_cast<size_t>(status);
    if (index >= std::size(kLooks)) return;
    const Ref<NamePlate> plate =
        NamePlate::create(text, {.size = 26, .color = kLooks[index].color, .maxWidth = kStatusWidth * row->getWidth()});
    // Keeps the right edge at 0.975 of the row however long the text is. The sign is then centred
    // on the plate's left edge.
    const Point place = row->at(kStatusRight, kTroopNameY) - Point{plate->getWidth() / 2, 0};
    row->add(plate, {.at = place, .z = 2});
    const Ref<Sprite> sign = Sprite::create(kLooks[index].sign);
    row->add(sign, {.at = place - Point{plate->getWidth() / 2, 0}, .z = 3, .height = 1.1f * plate->getHeight()});
}

// Gives an empty string for a status beyond the list, where uiAddStatus draws nothing.
std::string getStatusName(TroopStatus status) {
    constexpr Text kNames[] = {Text::Outside, Text::Inside, Text::Marching, Text::InBattle};
    const auto index = static_cast<size_t>(status);
    return index < std::size(kNames) ? TranslateUI(kNames[index]) : std::string();
}
