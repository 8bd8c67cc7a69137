#include "buildings/BuildingPage.h"

#include "base/Format.h"
#include "base/Search.h"
#include "buildings/UpgradeCosts.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/VarMgr.h"
#include "localdb/rows/BaseBuilding.h"
#include "model/DataModel.h"
#include "model/city/Buildings.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/Storage.h"
#include "net/Notices.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/alerts/UpgradeAlert.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Gain.h"
#include "uikit/panels/Vista.h"

struct BuildingPage::Kind {
    int type;
    int tag;
    Text title;
    Text now;
    Text next;
    Text help;
    const char* sign;
    int (*getYield)(const Buildings& level);
    /// So much of grain and so much of iron.
    bool isOfBoth = false;
    /// Its button waits for the server's answer.
    bool rests = false;
};

namespace {

constexpr float kPageLeft = 0.05f;
/// What hinders the builders, or how full a storage is.
constexpr float kFootY = 0.055f;
constexpr float kStockWidth = 0.445f;
/// Of boards that have room for taller pictures, in pixels.
constexpr float kTallBoard = 1100;
constexpr float kHighBoard = 950;

int getPeople(const Buildings& level) {
    return dynamic_cast<const TownHouse&>(level).getPopulationMax();
}
int getStored(const Buildings& level) {
    return dynamic_cast<const TownStorage&>(level).getStorageMax();
}
int getProduction(const Buildings& level) {
    return dynamic_cast<const ResourceFactory&>(level).getPerHourProduction();
}

constexpr BuildingPage::Kind kKinds[] = {
    {iTYPE_TOWN_HOUSE, iTAG_HOUSE, Text::House, Text::HousePopulation, Text::HouseNextLevel, Text::HelpOnHouses,
     "emblem/people.png", getPeople},
    {iTYPE_TOWN_STORAGE, iTAG_STORAGE, Text::Storage, Text::StorageNow, Text::StorageNext, Text::HelpOnStorage,
     "emblem/bag.png", getStored, true},
    {iTYPE_RES_FARM, iTAG_FARM, Text::Farm, Text::FarmYield, Text::FarmNextLevel, Text::HelpOnFarms, "emblem/grain.png",
     getProduction},
    {iTYPE_RES_SMELT, iTAG_SMELTER, Text::Smelter, Text::SmelterYield, Text::SmelterNextLevel, Text::HelpOnSmelters,
     "emblem/ingot.png", getProduction, false, true},
};

}  // namespace

bool BuildingPage::init(const Ref<Building>& building) {
    if (!Layer::init()) return false;
    m_pKind = std::find_if(std::begin(kKinds), std::end(kKinds),
                           [&](const Kind& kind) { return kind.type == building->getType(); });
    if (m_pKind == std::end(kKinds)) return false;
    m_pBuilding = building;
    setTag(m_pKind->tag);
    Node* board = uiAddPage(this, {.title = TranslateUI(m_pKind->title), .help = m_pKind->help}).board;
    // What its picture leaves free.
    Node* rest = board->add(Node::create());
    rest->setContentSize({board->getWidth(), addBuilding(board)->getBoundingBox().y});
    m_pGain = Gain::addTo(
        rest, {TranslateUI(m_pKind->now), TranslateUI(m_pKind->next), m_pKind->sign, m_pKind->isOfBoth}, 0.815f);
    m_pCosts = UpgradeCosts::addTo(rest, building, {kPageLeft, 0.595f}, kOnBoard);
    MenuItem* upgrade = uiAddButton(rest, TranslateUI(Text::Upgrade), 0.5f, 0.175f,
                                    {this, [this] { m_pFlow->callUpgrade(); }}, ButtonSize::LLL, ButtonRank::Main);
    nameThing(*upgrade, Thing::Upgrade);
    m_pFlow = UpgradeFlow::create(building, m_pLight, {.rests = m_pKind->rests ? upgrade : nullptr});
    m_pHindrance =
        rest->add(Label::create("", {.size = 24, .color = kOnBoard.bad, .maxWidth = 0.9f * rest->getWidth()}),
                  {.at = rest->at(0.5f, kFootY)});
    if (m_pKind->isOfBoth) addStocks(rest);
    eventRefreshUI();
    observe(this, "event_refresh_building_level", &BuildingPage::eventRefreshUI);
    if (building->getType() == iTYPE_RES_FARM) AudioMgr::sharedInstance().musicFarm();
    return true;
}

void BuildingPage::addStocks(Node* rest) {
    m_pStocks = rest->add(Node::create());
    m_pStocks->setContentSize(rest->getContentSize());
    float x = kPageLeft;
    for (const IconType icon : {IconType::Grain, IconType::Iron}) {
        Label* text = uiAddSpIconText(m_pStocks, icon, "", x, kFootY);
        text->setColor(kOnBoard.value);
        text->setMaxWidth((x + kStockWidth) * rest->getWidth() - text->getBoundingBox().x);
        const auto tick = [text, icon](float) {
            const City* city = getMyCity();
            if (city == nullptr) return;
            const int64_t held = icon == IconType::Grain ? city->getTotalGrain() : city->getTotalIron();
            text->setText(formatStr(TranslateUI(Text::GrainStock), held, getStorageMax()));
        };
        tick(0);
        text->schedule({text, "tick", tick}, {.every = 1});
        x += kStockWidth + 0.01f;
    }
}

const Node* BuildingPage::addBuilding(Node* board) {
    const BaseBuilding* kind = rowsOf<BaseBuilding>().find(m_pBuilding->getType());
    const float height = board->getHeight();
    const char* shape = height > BMLayout::toUnits(kTallBoard)   ? "tall_"
                        : height > BMLayout::toUnits(kHighBoard) ? "high_"
                                                                 : "";
    Vista* vista = Vista::addOnTop(board, getVistaOf(*m_pBuilding, shape))->follow(m_pBuilding, shape);
    m_pLevel = vista->write(" ", kind != nullptr ? kind->getBuildingDesc() : "");
    // A new level shines before the building.
    m_pLight = vista->add(Sprite::create(), {.at = vista->at(0.5f, 0.6f)});
    return vista;
}

void BuildingPage::eventRefreshUI() {
    if (CityHelper::getBuildingById(*getMyCity(), m_pBuilding->getId()) == nullptr) return closeScreen(this);
    m_pLevel->setText(TranslateUI(Text::LevelColumn) + std::to_string(m_pBuilding->getLevel()));
    const Text hindrance = findHindrance(*m_pBuilding);
    m_pHindrance->setText(hindrance != Text::None ? TranslateUI(hindrance) : "");
    if (m_pStocks != nullptr) m_pStocks->setVisible(hindrance == Text::None);
    showYield();
    m_pCosts->refresh();
}

void BuildingPage::showYield() {
    const Buildings* level = getBuildings(m_pKind->type, m_pBuilding->getLevel());
    const Buildings* nextLevel = getBuildings(m_pKind->type, m_pBuilding->getNextLevel());
    if (level == nullptr || nextLevel == nullptr) return;
    const auto describe = [this](int yield) {
        return m_pKind->isOfBoth ? formatStr(TranslateUI(Text::StoredGrainAndIron), yield, yield)
                                 : std::to_string(yield);
    };
    const int now = m_pKind->getYield(*level);
    const int next = m_pKind->getYield(*nextLevel);
    if (m_pBuilding->getLevel() >= VarMgr::sm_iMaxLevelOfBuilding) return m_pGain->showLast(describe(now));
    m_pGain->show(describe(now), describe(next), m_pKind->isOfBoth ? "" : "+" + std::to_string(next - now));
}
