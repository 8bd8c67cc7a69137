#include "empire/OvResourceLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/visuals/NineSlice.h"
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
#include "uikit/panels/Frames.h"
#include "uikit/panels/Vista.h"

namespace {

constexpr int kGrain = 0;
constexpr int kIron = 1;
constexpr int kCoins = 2;
constexpr int kStockRows = 3;
constexpr const char* kBars[] = {"vista/stock_grain.png", "vista/stock_iron.png", "vista/stock_coins.png"};

constexpr int64_t kMostCoins = 99'999'999;

// Of a row.
constexpr float kStockIconX = 0.075f;
constexpr float kStockLeft = 0.15f;
constexpr float kStockAmountX = 0.35f;
constexpr float kBarWidth = 0.81f;
// Of the vista's plate.
constexpr float kPurseIconX = 0.13f;
constexpr float kPurseCaptionX = 0.23f;
constexpr float kPurseCaptionWidth = 0.45f;
/// Numbers end at one edge.
constexpr float kPurseAmountX = 0.95f;
constexpr float kPurseAmountWidth = 0.26f;

void append(Node& sum, const std::string& text, Color color, float gap = 0) {
    const auto part = Label::create(text, {.font = "幼圆", .size = 23, .color = color});
    sum.add(part, {.at = {sum.getWidth() + gap, 0}, .anchor = {0, 0.5f}});
    sum.setContentSize({sum.getWidth() + gap + part->getWidth(), 0});
}

/// Behind the amount for an hour: what the city brings, and what comes to it or is taken from it outside.
void addParts(const Label& amount, int city, int outside) {
    if (outside == 0) return;
    const Ref<Node> sum = Node::create();
    append(*sum, formatStr("(%d", city), kOnBoard.value);
    append(*sum, formatStr(outside > 0 ? "+%d" : "%d", outside), outside > 0 ? kOnBoard.good : kOnBoard.bad,
           BMLayout::toUnits(8));
    append(*sum, TranslateUI(outside > 0 ? Text::WildLand : Text::TroopFood), kOnBoard.caption, BMLayout::toUnits(8));
    append(*sum, ")", kOnBoard.value);
    amount.getParent()->add(sum);
    putItRight(&amount, sum.get(), BMLayout::toUnits(14));
}

}  // namespace

bool OvResourceLayer::init(Size size) {
    setContentSize(size);
    loadPanels();
    addPurse();
    m_pRows = add(Node::create());
    m_pRows->setContentSize({size.width, m_pPlate->getParent()->getBoundingBox().y});
    refreshResourceInfo();
    return true;
}

void OvResourceLayer::addPurse() {
    m_pPlate = Vista::addOnTop(this, "vista/treasury.png")->getPlate();
    const auto addLine = [this](const char* icon, Text caption, float y) {
        m_pPlate->add(Sprite::create(icon), {.at = m_pPlate->at(kPurseIconX, y)});
        uiAddLbl(m_pPlate, TranslateUI(caption), kPurseCaptionX, y, kOnBoard.caption)
            ->setMaxWidth(kPurseCaptionWidth * m_pPlate->getWidth());
        Label* amount = uiAddLbl(m_pPlate, "", kPurseAmountX, y, kOnBoard.value);
        amount->setAnchor({1, 0.5f});
        amount->setMaxWidth(kPurseAmountWidth * m_pPlate->getWidth());
        return amount;
    };
    m_pDiamonds = addLine(getIcon(IconType::Diamond), Text::Diamonds, 0.8f);
    m_pSouls = addLine("SecondUIIcon/icon_zylinghunsuipian.png", Text::GainedSouls, 0.5f);
    m_pExploit = addLine(getIcon(IconType::Exploit), Text::Exploit, 0.2f);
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
    addPerHour(*addStock(kGrain, IconType::Grain, Text::Grain, describe(Text::GrainStock, city->getTotalGrain()),
                         {city->getTotalGrain(), most}),
               resources.getGrainProduceTotalPerHour(),
               resources.getGrainWildProduceTotalPerHour() - resources.getTroopConsumeTotalPerHour());
    addPerHour(*addStock(kIron, IconType::Iron, Text::Iron, describe(Text::IronStock, city->getTotalIron()),
                         {city->getTotalIron(), most}),
               resources.getIronProduceTotalPerHour(), resources.getIronWildProduceTotalPerHour());
    addStock(kCoins, IconType::Coin, Text::Coins, formatStr(TranslateUI(Text::GrainStock), role->getCoin(), kMostCoins),
             {role->getCoin(), kMostCoins});
}

Node* OvResourceLayer::addStock(int row, IconType icon, Text caption, const std::string& text, const Stock& stock) {
    const float step = m_pRows->getHeight() / kStockRows;
    Node* board =
        m_pRows->add(NineSlice::create("vista/way.png", {0.97f * getWidth(), 0.93f * step}),
                     {.at = {getWidth() / 2, m_pRows->getHeight() - step * (static_cast<float>(row) + 0.5f)}});
    board->add(Sprite::create(getIcon(icon)), {.at = board->at(kStockIconX, 0.5f), .scale = 1.9f});
    uiAddLbl(board, TranslateUI(caption), kStockLeft, 0.78f, kOnBoard.caption)
        ->setMaxWidth((kStockAmountX - kStockLeft - 0.02f) * board->getWidth());
    // It ends where its bar does.
    Label* amount =
        uiAddLbl(board, text, kStockLeft + kBarWidth, 0.78f, stock.held > stock.most ? kOnBoard.bad : kOnBoard.value);
    amount->setAnchor({1, 0.5f});
    amount->setMaxWidth((kStockLeft + kBarWidth - kStockAmountX) * board->getWidth());
    Node* groove =
        board->add(Sprite::create("vista/taken.png"), {.at = board->at(kStockLeft, 0.5f), .anchor = {0, 0.5f}});
    groove->setScaleX(kBarWidth * board->getWidth() / groove->getWidth());
    groove->add(ProgressBar::create(kBars[row]), {.at = groove->at(0.5f, 0.5f)})
        ->setPercent(100 * static_cast<float>(std::min(stock.held, stock.most)) /
                     static_cast<float>(std::max<int64_t>(stock.most, 1)));
    return board;
}

void OvResourceLayer::addPerHour(Node& board, int city, int outside) {
    Label* amount =
        uiAddLbl(&board, formatStr(TranslateUI(Text::GainPerHour), city + outside), kStockLeft, 0.22f, kOnBoard.good);
    amount->setFont("Title", 34);
    addParts(*amount, city, outside);
}
