#include "empire/OvResourceLayer.h"

#include "base/Format.h"
#include "engine/visuals/NineSlice.h"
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

namespace {

enum Row { kGrain, kIron, kCoins, kDiamonds, kSouls, kExploit, kStockRows };

constexpr float kStockIconX = 0.1f;
constexpr float kStockCaptionX = 0.17f;
constexpr float kStockValueX = 0.42f;
/// Between the two lines of a row and its middle, in rows.
constexpr float kLine = 0.2f;

float getMiddle(int row) {
    return 1 - (static_cast<float>(row) + 0.5f) / static_cast<float>(kStockRows);
}

void append(Node& sum, const std::string& text, Color color, float gap = 0) {
    const auto part = Label::create(text, {.font = "幼圆", .size = 26, .color = color});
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
    append(*sum, ")", kOnBoard.value);
    amount.getParent()->add(sum);
    putItRight(&amount, sum.get(), BMLayout::toUnits(14));
}

}  // namespace

bool OvResourceLayer::init(Size size) {
    setContentSize(size);
    loadPanels();
    refreshResourceInfo();
    return true;
}

void OvResourceLayer::refreshResourceInfo() {
    removeAll();
    const Role* role = getMyRole();
    if (role == nullptr || getMyCity() == nullptr) return;
    addGrain();
    addIron();
    addRow(kCoins, getIcon(IconType::Coin), Text::Coins);
    addValue(kCoins, formatStr("%lld / 99999999", role->getCoin()));
    addRow(kDiamonds, getIcon(IconType::Diamond), Text::Diamonds);
    addValue(kDiamonds, std::to_string(role->getMoney()));
    addRow(kSouls, "SecondUIIcon/icon_zylinghunsuipian.png", Text::GainedSouls);
    addValue(kSouls, std::to_string(role->getSoulCount()));
    addRow(kExploit, getIcon(IconType::Exploit), Text::Exploit);
    addValue(kExploit, std::to_string(role->getExploit()));
}

void OvResourceLayer::addGrain() {
    const ResourceMgr& resources = *ResourceMgr::sharedInstance();
    const int farms = resources.getGrainProduceTotalPerHour();
    const int outside = resources.getGrainWildProduceTotalPerHour() - resources.getTroopConsumeTotalPerHour();
    addRow(kGrain, getIcon(IconType::Grain), Text::Grain);
    addStock(kGrain, Text::GrainStock, getMyCity()->getTotalGrain());
    addParts(*addPerHour(kGrain, farms + outside), farms, outside);
}

void OvResourceLayer::addIron() {
    const ResourceMgr& resources = *ResourceMgr::sharedInstance();
    const int smelters = resources.getIronProduceTotalPerHour();
    const int outside = resources.getIronWildProduceTotalPerHour();
    addRow(kIron, getIcon(IconType::Iron), Text::Iron);
    addStock(kIron, Text::IronStock, getMyCity()->getTotalIron());
    addParts(*addPerHour(kIron, smelters + outside), smelters, outside);
}

void OvResourceLayer::addRow(int row, const char* icon, Text caption) {
    const float height = getMiddle(row);
    const Size board{0.97f * getWidth(), 0.94f * getHeight() / static_cast<float>(kStockRows)};
    add(NineSlice::create("di003.png", board), {.at = at(0.5f, height)});
    add(Sprite::create(icon), {.at = at(kStockIconX, height), .scale = 1.5f});
    uiAddLbl(this, TranslateUI(caption), kStockCaptionX, height, kOnBoard.caption)
        ->setMaxWidth((kStockValueX - kStockCaptionX - 0.02f) * getWidth());
}

void OvResourceLayer::addValue(int row, const std::string& value) {
    uiAddLbl(this, value, kStockValueX, getMiddle(row), kOnBoard.value);
}

void OvResourceLayer::addStock(int row, Text caption, int stock) {
    const bool hasStorage = CityHelper::getBuildingByType(iTYPE_TOWN_STORAGE) != nullptr;
    const int most = hasStorage ? getStorageMax() : 0;
    uiAddLbl(this, formatStr(TranslateUI(caption), stock, most), kStockValueX,
             getMiddle(row) + kLine / static_cast<float>(kStockRows), stock > most ? kOnBoard.bad : kOnBoard.value);
}

Label* OvResourceLayer::addPerHour(int row, int amount) {
    return uiAddLbl(this, formatStr(TranslateUI(Text::GainPerHour), amount), kStockValueX,
                    getMiddle(row) - kLine / static_cast<float>(kStockRows), kOnBoard.value);
}
