#include "empire/OvResourceLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/Row.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/ResourceMgr.h"
#include "model/city/Storage.h"
#include "model/role/Role.h"
#include "uikit/BMLayout.h"
#include "uikit/maps/NamePlate.h"
#include "uikit/panels/Frames.h"

namespace {

constexpr int kGrain = 0;
constexpr int kIron = 1;
constexpr int kCoins = 2;
constexpr int kStockRows = 3;
constexpr const char* kBars[] = {"vista/stock_grain.png", "vista/stock_iron.png", "vista/stock_coins.png"};

constexpr int64_t kMostCoins = 99'999'999;

constexpr const char* kHeaps[] = {"market/grain.png", "market/iron.png", "market/coins.png"};

// Of a shelf.
constexpr float kHeapX = 0.145f;
constexpr float kHeapFoot = 0.115f;
constexpr float kHeapHeight = 0.88f;
constexpr float kStockLeft = 0.3f;
constexpr float kBarWidth = 0.665f;
constexpr float kPerHourY = 0.83f;
constexpr float kPartsY = 0.605f;
/// Above its bar.
constexpr float kStockY = 0.38f;
constexpr float kBarBelow = 0.17f;
/// Without an income there is room for more.
constexpr float kLoneStockY = 0.62f;
constexpr float kBarHeight = 1.2f;
// Of the page: the treasures beside one another, above the shelves.
constexpr float kTreasureGap = 0.012f;
constexpr float kTreasuresWidth = 0.965f;
// Of a treasure.
constexpr float kTreasureAmount = 0.245f;
constexpr float kTreasureName = 0.095f;

void append(Node& sum, const std::string& text, Color color, float gap = 0) {
    const auto part = Label::create(text, {.font = "幼圆", .size = 26, .color = color});
    sum.add(part, {.at = {sum.getWidth() + gap, 0}, .anchor = {0, 0.5f}});
    sum.setContentSize({sum.getWidth() + gap + part->getWidth(), 0});
}

/// Below the amount for an hour: what the city brings, and what comes to it or is taken from it outside.
void addParts(Node& shelf, int city, int outside) {
    if (outside == 0) return;
    const Ref<Node> sum = Node::create();
    append(*sum, formatStr("(%d", city), kOnBoard.value);
    append(*sum, formatStr(outside > 0 ? "+%d" : "%d", outside), outside > 0 ? kOnBoard.good : kOnBoard.bad,
           BMLayout::toUnits(8));
    append(*sum, TranslateUI(outside > 0 ? Text::WildLand : Text::TroopFood), kOnBoard.caption, BMLayout::toUnits(8));
    append(*sum, ")", kOnBoard.value);
    const float scale = std::min(1.0f, kBarWidth * shelf.getWidth() / sum->getWidth());
    shelf.add(sum, {.at = shelf.at(kStockLeft, kPartsY), .scale = scale});
}

}  // namespace

bool OvResourceLayer::init(Size size) {
    setContentSize(size);
    loadPanels();
    addPurse();
    m_pRows = add(Node::create());
    m_pRows->setContentSize({size.width, m_fTreasuresFoot});
    refreshResourceInfo();
    return true;
}

void OvResourceLayer::addPurse() {
    const float gap = kTreasureGap * getWidth();
    const float width = (kTreasuresWidth * getWidth() - 2 * gap) / 3;
    float x = (1 - kTreasuresWidth) / 2 * getWidth();
    const auto addTreasure = [&](const char* picture, Text caption) {
        Sprite* niche = add(Sprite::create(picture), {.at = {x, getHeight() - gap}, .anchor = {0, 1}});
        niche->setScale(width / niche->getWidth());
        m_fTreasuresFoot = niche->getBoundingBox().y - gap;
        x += width + gap;
        const float room = 0.9f * niche->getWidth();
        niche->add(Label::create(TranslateUI(caption), {.size = 25, .color = kOnBoard.caption, .maxWidth = room}),
                   {.at = niche->at(0.5f, kTreasureName)});
        return niche->add(Label::create("", {.font = "Title", .size = 42, .color = kOnBoard.value, .maxWidth = room}),
                          {.at = niche->at(0.5f, kTreasureAmount)});
    };
    m_pDiamonds = addTreasure("realm/diamonds.png", Text::Diamonds);
    m_pSouls = addTreasure("realm/souls.png", Text::GainedSouls);
    m_pExploit = addTreasure("realm/merit.png", Text::Exploit);
}

void OvResourceLayer::refreshResourceInfo() {
    m_pRows->removeAll();
    const Role* role = getMyRole();
    const City* city = getMyCity();
    if (role == nullptr || city == nullptr) return;
    m_pDiamonds->setText(std::to_string(role->getMoney()));
    m_pSouls->setText(std::to_string(role->getSoulCount()));
    m_pExploit->setText(std::to_string(role->getExploit()));
    const ResourceMgr& resources = *ResourceMgr::sharedInstance();
    const bool hasStorage = CityHelper::getBuildingByType(iTYPE_TOWN_STORAGE) != nullptr;
    const int most = hasStorage ? getStorageMax() : 0;
    const auto describe = [most](Text text, int stock) { return formatStr(TranslateUI(text), stock, most); };
    addPerHour(*addStock(kGrain, describe(Text::GrainStock, city->getTotalGrain()), {city->getTotalGrain(), most}),
               resources.getGrainProduceTotalPerHour(),
               resources.getGrainWildProduceTotalPerHour() - resources.getTroopConsumeTotalPerHour());
    addPerHour(*addStock(kIron, describe(Text::IronStock, city->getTotalIron()), {city->getTotalIron(), most}),
               resources.getIronProduceTotalPerHour(), resources.getIronWildProduceTotalPerHour());
    addStock(kCoins, formatStr(TranslateUI(Text::GrainStock), role->getCoin(), kMostCoins),
             {role->getCoin(), kMostCoins});
}

Node* OvResourceLayer::addStock(int row, const std::string& text, const Stock& stock) {
    const float step = m_pRows->getHeight() / kStockRows;
    Sprite* shelf =
        m_pRows->add(Sprite::create("realm/shelf.png"),
                     {.at = {getWidth() / 2, m_pRows->getHeight() - step * (static_cast<float>(row) + 0.5f)}});
    shelf->setScale(kTreasuresWidth * getWidth() / shelf->getWidth(), 0.96f * step / shelf->getHeight());
    // All on it keeps its shape.
    Node* things = m_pRows->add(Node::create(), {.at = shelf->getPosition(), .anchor = {0.5f, 0.5f}});
    things->setContentSize(shelf->getBoundingBox().size());
    const Ref<Sprite> heap = Sprite::create(kHeaps[row]);
    things->add(heap, {.at = things->at(kHeapX, kHeapFoot),
                       .anchor = {0.5f, 0},
                       .scale = kHeapHeight * things->getHeight() / heap->getHeight()});
    const float height = row == kCoins ? kLoneStockY : kStockY;
    Node* groove = things->add(Sprite::create("vista/taken.png"),
                               {.at = things->at(kStockLeft, height - kBarBelow), .anchor = {0, 0.5f}});
    groove->setScale(kBarWidth * things->getWidth() / groove->getWidth(), kBarHeight);
    groove->add(ProgressBar::create(kBars[row]), {.at = groove->at(0.5f, 0.5f)})
        ->setPercent(100 * static_cast<float>(std::min(stock.held, stock.most)) /
                     static_cast<float>(std::max<int64_t>(stock.most, 1)));
    things->add(Label::create(text, {.font = "Helvetica-Bold",
                                     .size = row == kCoins ? 32.0f : 28.0f,
                                     .color = stock.held > stock.most ? kOnBoard.bad : kOnBoard.value,
                                     .maxWidth = kBarWidth * things->getWidth()}),
                {.at = things->at(kStockLeft, height), .anchor = {0, 0.5f}});
    return things;
}

void OvResourceLayer::addPerHour(Node& shelf, int city, int outside) {
    shelf.add(
        Label::create(formatStr(TranslateUI(Text::GainPerHour), city + outside),
                      {.font = "Title", .size = 44, .color = kOnBoard.good, .maxWidth = kBarWidth * shelf.getWidth()}),
        {.at = shelf.at(kStockLeft, outside == 0 ? (kPerHourY + kPartsY) / 2 : kPerHourY), .anchor = {0, 0.5f}});
    addParts(shelf, city, outside);
}
