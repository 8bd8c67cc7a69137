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

namespace {

// Of the row.
constexpr float kLeaderX = 0.095f;
constexpr float kLeaderHeight = 0.93f;
constexpr float kGround = 0.05f;
constexpr float kBesideTick = 0.07f;
constexpr float kSoldiersLeft = 0.17f;
constexpr float kSoldiersRight = 0.47f;
constexpr float kSoldiersHeight = 0.68f;
constexpr float kNameY = 0.86f;
constexpr float kWorthY = 0.17f;
constexpr float kFactY = 0.8f;
constexpr float kMoreY = 0.55f;
constexpr float kFactWidth = 0.23f;
constexpr float kHeadsX = 0.545f;
constexpr float kHeadsWidth = 0.06f;
constexpr float kAttackX = 0.665f;
constexpr float kDefenceX = 0.838f;
constexpr float kWorthWidth = 0.083f;

/// Who isn't known.
constexpr int kAnybody = 120050;
/// On a chosen row.
constexpr uint8_t kGlow = 56;

void addLeader(Node* row, const TroopScene::Leader& leader) {
    const Ref<Sprite> figure = Sprite::create(leader.picture);
    if (figure == nullptr) return;
    row->add(figure, {.at = row->at(kLeaderX, 0.03f),
                      .z = 1,
                      .anchor = {0.5f, 0},
                      .scale = kLeaderHeight * row->getHeight() / figure->getHeight()});
    row->add(getMessageCount(leader.level), {.at = row->at(0.03f, 0.16f), .z = 2});
}

/// Over the soldiers' heads, behind the tick.
void addName(Node* row, std::string_view name, float left) {
    const float room = (kSoldiersRight - left) * row->getWidth();
    const Ref<NamePlate> plate = NamePlate::create(asWritten(name), {.size = 24, .maxWidth = 0.86f * room});
    row->add(plate, {.at = row->at(left, kNameY) + Point{plate->getWidth() / 2, 0}, .z = 2});
}

/// Side by side, above their numbers.
void addSoldiers(Node* row, const SoldierCounts& soldiers, float left) {
    const float step = (kSoldiersRight - left) / static_cast<float>(std::max<size_t>(soldiers.size(), 1));
    const Size room{step * row->getWidth(), kSoldiersHeight * row->getHeight()};
    float x = left + step / 2;
    for (const auto& [type, count] : soldiers) {
        row->add(TroopScene::createSoldiers(type, count, room), {.at = row->at(x, kGround), .anchor = {0.5f, 0}});
        row->add(NamePlate::create(std::to_string(count), {.size = 20, .maxWidth = 0.8f * room.width}),
                 {.at = row->at(x, 0.11f), .z = 2});
        x += step;
    }
}

void addStrangers(Node* row) {
    const Size room{(kSoldiersRight - kSoldiersLeft) * row->getWidth(), kSoldiersHeight * row->getHeight()};
    row->add(TroopScene::createSoldiers(inColours(kAnybody, Colours::Friend), 100, room),
             {.at = row->at(0.25f, kGround), .anchor = {0.5f, 0}});
}

void addNumber(Node* row, int number, float x, float width, const char* sign) {
    Label* text = uiAddLbl(row, std::to_string(number), x, kWorthY, kOnBoard.value);
    text->setMaxWidth(width * row->getWidth());
    uiAddSign(*text, sign);
}

void addWorth(Node* row, const BattleValue& worth) {
    if (worth.attack + worth.defence == 0) return;
    for (const auto& [x, value, sign] :
         {std::tuple{kAttackX, worth.attack, "emblem/swords.png"}, {kDefenceX, worth.defence, "emblem/shield.png"}})
        addNumber(row, value, x, kWorthWidth, sign);
}

/// Behind whoever stands there; the frame and the tick lie in front.
void addLight(Node* row) {
    const Ref<ColorLayer> glow = ColorLayer::create({255, 196, 80, kGlow});
    glow->setContentSize(row->getContentSize());
    row->add(glow);
    row->add(Sprite::create("state/free.png"), {.at = row->at(0.033f, 0.82f), .z = 4});
    row->add(NineSlice::create("SecondUIBG/liebiaoxuanzhongkuang.png", row->getContentSize()),
             {.at = row->at(0.5f, 0.5f), .z = 3});
}

}  // namespace

void uiAddTroop(Node* row, std::string_view name, const Troop* troop, bool isChosen) {
    if (troop == nullptr) {
        addStrangers(row);
        addName(row, name, 0.03f);
        return;
    }
    SoldierCounts soldiers;
    for (const Ref<Team>& team : troop->getTeamArray()) soldiers[team->getSoldierType()] += team->getQuantity();
    const Hero* hero = HeroHelper::getHeroById(troop->getHeroId());
    if (hero == nullptr) {
        uiAddTroop(row, name, soldiers, isChosen);
    } else {
        if (isChosen) addLight(row);
        addLeader(row, TroopScene::describe(hero));
        addSoldiers(row, soldiers, kSoldiersLeft);
        addName(row, name, kSoldiersLeft);
    }
    uiAddHeads(row, countSoldiers(*troop));
    addWorth(row, calcTroopBattleValue(*troop));
}

void uiAddTroop(Node* row, std::string_view name, const SoldierCounts& soldiers, bool isChosen) {
    if (isChosen) addLight(row);
    addSoldiers(row, soldiers, 0.03f);
    addName(row, name, isChosen ? kBesideTick : 0.03f);
}

void uiAddHeads(Node* row, int soldiers) {
    addNumber(row, soldiers, kHeadsX, kHeadsWidth, "emblem/people.png");
}

void uiAddFact(Node* row, float column, std::string_view fact, std::string_view more) {
    const float width = kFactWidth * row->getWidth();
    row->add(Label::create(fact, {.font = "Title", .size = 30, .maxWidth = width}), {.at = row->at(column, kFactY)});
    row->add(Label::create(more, {.size = 26, .color = kOnBoard.caption, .maxWidth = width}),
             {.at = row->at(column, kMoreY)});
}

void uiAddWhereabouts(Node* row, const Troop& troop) {
    uiAddFact(row, kPlaceColumn, troop.getNodeName(), getXYFromTroopNodeId(troop.getNodeId()));
    uiAddFact(row, kStatusColumn, getStatusName(troop.getStatus()), getWallNote(troop));
}

std::string getStatusName(TroopStatus status) {
    constexpr Text kNames[] = {Text::Outside, Text::Inside, Text::Marching, Text::InBattle};
    const auto index = static_cast<size_t>(status);
    return index < std::size(kNames) ? TranslateUI(kNames[index]) : std::string();
}

std::string getWallNote(const Troop& troop) {
    const auto isHere = [&troop](const City& city) { return city.getNodeId() == troop.getNodeId(); };
    if (!isAtRest(troop) || findFirst(cities(), isHere) == nullptr) return {};
    return TranslateUI(troop.getStatus() == TroopStatus::StandingInside ? Text::BehindTheWall : Text::BeforeTheWall);
}

Ref<Node> createTeamCard(const Team& team) {
    const Ref<Sprite> card = Sprite::create("SecondUIBG/buduibingkuang.png");
    card->add(getSoldierSprite(team.getSoldierType(), team.getQuantity(), false), {.at = card->at(0.5f, 0.5f)});
    return card;
}
