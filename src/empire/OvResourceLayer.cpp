/*
 * Shows the player's treasures in a purse at the top and, below it, a card each for grain, iron
 * and coins. The purse and the farm button are made once in init, while refreshResourceInfo throws
 * the cards away and makes them again from the current numbers. For each card addStock draws the
 * picture, bar and stock and hands back its plate, on which addPerHour writes the yield. A tap on
 * a card goes to leadToMore, which tells of a way to get more or opens the upgrade of a building.
 */
#include "empire/OvResourceLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "localdb/Row.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/HallOrders.h"
#include "model/city/ResourceMgr.h"
#include "model/city/Storage.h"
#include "model/role/Role.h"
#include "uikit/BMLayout.h"
#include "uikit/Earning.h"
#include "uikit/Missing.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/GroovedBar.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/Vista.h"
#include "uikit/people/Crest.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// These are both the rows from the top and the indices into kBars, kSources, kResourceNames and
// kSigns, so the order must be the same in all of them.
constexpr int kGrain = 0;
constexpr int kIron = 1;
constexpr int kCoins = 2;
constexpr int kStockRows = 3;
constexpr const char* kBars[] = {"vista/stock_grain.png", "vista/stock_iron.png", "vista/stock_coins.png"};

// Coins don't depend on the storage building; this is the limit their bar and text are measured
// against.
constexpr int64_t kMostCoins = 99'999'999;

/// Where it comes from, as high as told.
constexpr const char* kSources[] = {"vista/yield_%d_grain.png", "vista/yield_%d_iron.png", "vista/yield_%d_coins.png"};

constexpr Text kResourceNames[] = {Text::Grain, Text::Iron, Text::Coins};
constexpr IconType kSigns[] = {IconType::Grain, IconType::Iron, IconType::Coin};

/// In the pixels of pictures.
constexpr float kPurseHeight = 112;

/// Of a card: what it is about stands on its picture.
constexpr float kNameX = 0.045f;
constexpr float kCardNameY = 0.87f;
// Of a card's plate.
constexpr float kStockLeft = 0.04f;
constexpr float kBarWidth = 0.94f;
/// Before an amount, for the sign of what it is.
constexpr float kAmountSign = 0.15f;
constexpr float kPerHourY = 0.84f;
constexpr float kPartsY = 0.6f;
/// Above its bar.
constexpr float kStockY = 0.34f;
constexpr float kBarBelow = 0.2f;
constexpr float kBarHeight = 1.2f;
/// Of its place.
constexpr float kCardHeight = 0.97f;
/// On the picture of the farm, below its middle.
constexpr float kMoreGrainX = 0.22f;
constexpr float kMoreGrainDown = 0.78f;
// Of the purse.
constexpr float kTreasures[] = {0.03f, 0.33f, 0.68f};
constexpr float kTreasureSize = 0.72f;
constexpr float kAmountY = 0.64f;
constexpr float kNameY = 0.27f;
constexpr float kTreasureRoom = 0.2f;

// The width of sum serves as the pen: each part starts at its right end plus the gap, then the
// width grows by both. The height stays 0, so parts of any height are centred on one line.
void append(Node& sum, const std::string& text, Color color, float gap = 0) {
    const auto part = Label::create(text, {.font = "幼圆", .size = 26, .color = color});
    sum.add(part, {.at = {sum.getWidth() + gap, 0}, .anchor = {0, 0.5f}});
    sum.setContentSize({sum.getWidth() + gap + part->getWidth(), 0});
}

/// Below the amount for an hour: what the city brings, and what comes to it or is taken from it outside.
void addParts(Node& row, int city, int outside) {
    // Nothing came from outside, so the sum would only repeat the amount above it; addPerHour then
    // uses this line's room.
    if (outside == 0) return;
    const Ref<Node> sum = Node::create();
    append(*sum, formatStr("(%d", city), kOnPanel.value);
    // A negative number brings its own minus, so only a gain needs a sign put before it. A city
    // yield of 500 with -120 outside reads as (500 -120, then the caption and the closing bracket.
    append(*sum, formatStr(outside > 0 ? "+%d" : "%d", outside), outside > 0 ? kOnPanel.good : kOnPanel.bad,
           BMLayout::toUnits(8));
    append(*sum, TranslateUI(outside > 0 ? Text::WildLand : Text::TroopFood), kOnPanel.caption, BMLayout::toUnits(8));
    append(*sum, ")", kOnPanel.value);
    // A long line is shrunk to the width of the bar, but a short one is never enlarged.
    const float scale = std::min(1.0f, kBarWidth * row.getWidth() / sum->getWidth());
    row.add(sum, {.at = row.at(kStockLeft, kPartsY), .scale = scale});
}

void raise(int type) {
    // Opens the upgrade for the lowest building of that type; where there is none, nothing
    // happens.
    if (const Ref<Building> lowest(CityHelper::getLowestBuilding(type)); lowest != nullptr)
        openScreen("BuildUpgradeLayer", lowest);
}
void raiseFarm() {
    raise(iTYPE_RES_FARM);
}

/// To where there is more of it now. Grain and iron come from higher farms and smelters in any case.
void leadToMore(int kind) {
    const Detour way = kind == kCoins ? earnCoins() : earnSupplies(kind == kGrain);
    // A way counts only if it has an errand and no waiting time left.
    const bool isNow = way.errand != Errand::None && way.seconds == 0;
    // Without such a way, grain and iron lead to their building. Coins have no building here, so
    // they go on to the message even when the way is not open yet.
    if (!isNow && kind != kCoins) return raise(kind == kGrain ? iTYPE_RES_FARM : iTYPE_RES_SMELT);
    tell(getMissing("", way));
}

}  // namespace

bool OvResourceLayer::init(Size size) {
    setContentSize(size);
    loadPanels();
    // The purse has to be there before refreshResourceInfo, which writes into its three labels.
    addPurse();
    m_pRows = add(Node::create());
    m_pRows->setContentSize({size.width, size.height - BMLayout::toUnits(kPurseHeight)});
    // Belongs to this layer and not to m_pRows, so it outlives the clearing of the cards. Its
    // height is set on the next line, because it is measured in the rows and not in the whole
    // layer.
    m_pMoreGrain = uiAddButton(this, TranslateUI(Text::UpgradeFarm), kMoreGrainX, 0, {this, raiseFarm}, ButtonSize::LL,
                               ButtonRank::Main);
    // The farm is the top card, a third of the rows high. 0.78 of that third down from the top
    // gives 1 - 0.78 / 3 = 0.74 of the height of the rows.
    m_pMoreGrain->setPositionY(m_pRows->getHeight() * (1 - kMoreGrainDown / kStockRows));
    refreshResourceInfo();
    return true;
}

void OvResourceLayer::addPurse() {
    const float height = BMLayout::toUnits(kPurseHeight);
    Node* purse = add(Node::create(), {.at = {0, getHeight() - height}});
    purse->setContentSize({getWidth(), height});
    // Returns the label for the amount, still empty, for refreshResourceInfo to fill. The texts
    // start where the scaled emblem ends, so the emblem is added first.
    const auto addTreasure = [purse](size_t place, const char* picture, Text caption) {
        const float x = kTreasures[place];
        const Sprite* emblem =
            purse->add(Sprite::create(picture),
                       {.at = purse->at(x, 0.5f), .anchor = {0, 0.5f}, .height = kTreasureSize * purse->getHeight()});
        const float left = emblem->getBoundingBox().right() + BMLayout::toUnits(8);
        const float room = kTreasureRoom * purse->getWidth();
        purse->add(Label::create(TranslateUI(caption), {.size = 24, .color = kOnPanel.caption, .maxWidth = room}),
                   {.at = {left, kNameY * purse->getHeight()}, .anchor = {0, 0.5f}});
        return purse->add(Label::create("", {.font = "Title", .size = 42, .color = kOnPanel.value, .maxWidth = room}),
                          {.at = {left, kAmountY * purse->getHeight()}, .anchor = {0, 0.5f}});
    };
    m_pDiamonds = addTreasure(0, "emblem/diamond.png", Text::Diamonds);
    m_pSouls = addTreasure(1, "emblem/soul.png", Text::GainedSouls);
    m_pExploit = addTreasure(2, "emblem/merit.png", Text::Exploit);
}

void OvResourceLayer::refreshResourceInfo() {
    // The cards are made anew each time, so the old ones must go first. Without a role or city the
    // rows stay empty and the purse keeps its last numbers.
    m_pRows->removeAll();
    const Role* role = getMyRole();
    const City* city = getMyCity();
    if (role == nullptr || city == nullptr) return;
    m_pDiamonds->setText(std::to_string(role->getMoney()));
    m_pSouls->setText(std::to_string(role->getSoulCount()));
    m_pExploit->setText(std::to_string(role->getExploit()));
    const ResourceMgr& resources = *ResourceMgr::sharedInstance();
    // Offered only while grain is shrinking and there is a farm to raise; otherwise raiseFarm
    // would have nothing to open.
    m_pMoreGrain->setVisible(resources.getGrainGainPerHour() < 0 &&
                             CityHelper::getLowestBuilding(iTYPE_RES_FARM) != nullptr);
    const bool hasStorage = CityHelper::getBuildingByType(iTYPE_TOWN_STORAGE) != nullptr;
    // Without a storage building the limit is 0: the bar stays empty and any stock is shown as
    // being over the limit.
    const int most = hasStorage ? getStorageMax() : 0;
    const auto describe = [most](Text text, int stock) { return formatStr(TranslateUI(text), stock, most); };
    // For grain, what is outside is the yield of wild land less what the troops eat: 200 from the
    // land and 350 eaten give -150. It may therefore be negative, unlike a plain yield.
    addPerHour(kGrain,
               addStock(kGrain, describe(Text::GrainStock, city->getTotalGrain()), {city->getTotalGrain(), most}),
               resources.getGrainProduceTotalPerHour(),
               resources.getGrainWildProduceTotalPerHour() - resources.getTroopConsumeTotalPerHour());
    addPerHour(kIron, addStock(kIron, describe(Text::IronStock, city->getTotalIron()), {city->getTotalIron(), most}),
               resources.getIronProduceTotalPerHour(), resources.getIronWildProduceTotalPerHour());
    // Coins get nothing from outside, so their card shows the amount for an hour without the
    // brackets.
    addPerHour(kCoins,
               addStock(kCoins, formatStr(TranslateUI(Text::GrainStock), role->getCoin(), kMostCoins),
                        {role->getCoin(), kMostCoins}),
               getLevyYield(false), 0);
}

Node* OvResourceLayer::addStock(int row, const std::string& text, const Stock& stock) {
    const float step = m_pRows->getHeight() / kStockRows;
    const Ref<Vista> card = Vista::create(formatStr(kSources[row], BMLayout::choose(264, 330, 226)));
    // No picture, no card: addPerHour takes the null and leaves the row empty.
    if (card == nullptr) return nullptr;
    // The whole card is the face of the button. Rows count from the top but heights from the
    // bottom, so the middles lie at about 0.83, 0.5 and 0.17. The row is captured by value, as the
    // tap comes long after this call.
    MenuItem* button = uiAddButton(m_pRows, makeButton({.normal = card}, {this, [row] { leadToMore(row); }}), 0.5f,
                                   1 - (static_cast<float>(row) + 0.5f) / kStockRows);
    // Only ever shrinks the card. With rows of 300 and a card 330 high the scale is 0.97 * 300 /
    // 330, about 0.88.
    button->setScale(std::min(1.0f, kCardHeight * step / card->getHeight()));
    const Ref<NamePlate> name = NamePlate::create(TranslateUI(kResourceNames[row]), {.size = 26});
    card->add(name, {.at = card->at(kNameX, kCardNameY) + Point{name->getWidth() / 2, 0}, .z = 1});
    Node* things = card->getPlate();
    // Stock above the limit fills the bar and no more: 1500 of 1000 gives 100 percent, while the
    // text below turns to the bad colour. The divisor is at least 1, so a limit of 0 doesn't
    // divide by zero.
    things
        ->add(GroovedBar::create({.groove = "vista/taken.png", .bar = kBars[row]}, kBarWidth * things->getWidth(),
                                 kBarHeight),
              {.at = things->at(kStockLeft, kStockY - kBarBelow), .anchor = {0, 0.5f}})
        ->setPercent(100 * static_cast<float>(std::min(stock.held, stock.most)) /
                     static_cast<float>(std::max<int64_t>(stock.most, 1)));
    things->add(Label::create(text, {.font = "Helvetica-Bold",
                                     .size = 28,
                                     .color = stock.held > stock.most ? kOnPanel.bad : kOnPanel.value,
                                     .maxWidth = kBarWidth * things->getWidth()}),
                {.at = things->at(kStockLeft, kStockY), .anchor = {0, 0.5f}});
    return things;
}

void OvResourceLayer::addPerHour(int kind, Node* plate, int city, int outside) {
    if (plate == nullptr) return;
    Node& row = *plate;
    // With no line of parts below, the amount moves to the middle of both lines, (0.84 + 0.6) / 2
    // = 0.72.
    const float height = outside == 0 ? (kPerHourY + kPartsY) / 2 : kPerHourY;
    const std::string gain = formatStr(TranslateUI(Text::GainPerHour), city + outside);
    // Coloured by the sum of both shares, so a good city yield still shows as bad when the troops
    // eat more than it. It starts further right than the bar, and its width is cut by as much, to
    // leave room for the sign.
    const Label* amount = row.add(Label::create(gain, {.font = "Title",
                                                       .size = 40,
                                                       .color = city + outside < 0 ? kOnPanel.bad : kOnPanel.good,
                                                       .maxWidth = (kBarWidth - kAmountSign) * row.getWidth()}),
                                  {.at = row.at(kStockLeft + kAmountSign, height), .anchor = {0, 0.5f}});
    // Comes after the amount, since the sign is placed by that label.
    uiAddSign(*amount, getIcon(kSigns[kind]));
    addParts(row, city, outside);
}
