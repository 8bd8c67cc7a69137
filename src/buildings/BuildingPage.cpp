#include "buildings/BuildingPage.h"

#include "base/Format.h"
#include "base/Search.h"
#include "buildings/UpgradeCosts.h"
#include "engine/text/Label.h"
#include "localdb/TextConfig.h"
#include "localdb/VarMgr.h"
#include "model/DataModel.h"
#include "model/city/Buildings.h"
#include "model/city/CityHelper.h"
#include "model/config/DataServiceMgr.h"
#include "net/Notices.h"
#include "uikit/AudioMgr.h"
#include "uikit/Screens.h"
#include "uikit/panels/CompUpgradeLayer.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/QueueLine.h"

struct BuildingPage::Kind {
    int type;
    int tag;
    int title;
    int now;
    int next;
    int help;
    std::string (*getYield)(const Buildings& level);
    /// Two numbers are too long to stand beside their caption.
    bool hasYieldBelow = false;
    /// Its button waits for the server's answer.
    bool rests = false;
};

namespace {

constexpr float kPageLeft = 0.05f;
constexpr float kFirstY = 0.65f;
constexpr float kLineHeight = 0.05f;
constexpr UpgradeCosts::Places kPageCosts{{kPageLeft, 0.41f}, 0.36f, {kPageLeft, 0.35f, 0.65f}};

std::string getPeople(const Buildings& level) {
    return std::to_string(dynamic_cast<const TownHouse&>(level).getPopulationMax());
}
std::string getStored(const Buildings& level) {
    const int most = dynamic_cast<const TownStorage&>(level).getStorageMax();
    return formatStr(TranslateUI(141002), most, most);
}
std::string getProduction(const Buildings& level) {
    return std::to_string(dynamic_cast<const ResourceFactory&>(level).getPerHourProduction());
}

constexpr BuildingPage::Kind kKinds[] = {
    {iTYPE_TOWN_HOUSE, iTAG_HOUSE, 85001, 85002, 85003, 64, getPeople},
    {iTYPE_TOWN_STORAGE, iTAG_STORAGE, 141001, 141003, 141004, 62, getStored, true},
    {iTYPE_RES_FARM, iTAG_FARM, 66001, 66002, 66003, 70, getProduction},
    {iTYPE_RES_SMELT, iTAG_SMELTER, 139001, 139002, 139003, 71, getProduction, false, true},
};

void addDivider(Node* page, float height) {
    page->add(Sprite::create("SecondUIBG/fengexianhuang02.png"), {.at = page->at(0.5f, height)});
}

}  // namespace

bool BuildingPage::init(const Ref<Building>& building) {
    if (!Layer::init()) return false;
    m_pKind = std::find_if(std::begin(kKinds), std::end(kKinds),
                           [&](const Kind& kind) { return kind.type == building->getType(); });
    if (m_pKind == std::end(kKinds)) return false;
    m_pBuilding = building;
    setTag(m_pKind->tag);
    uiAddPage(this, {.title = TranslateUI(m_pKind->title), .help = m_pKind->help, .board = Board::BelowStrip});
    const CompUpgradeLayer* strip = add(CompUpgradeLayer::create(building, {this, [this] { m_pFlow->callUpgrade(); }}));
    m_pFlow =
        UpgradeFlow::create(building, strip->getIcon(), {.rests = m_pKind->rests ? strip->getMisUpgrade() : nullptr});
    m_pNow = addYield(m_pKind->now, kFirstY);
    m_pNext = addYield(m_pKind->next, kFirstY - (m_pKind->hasYieldBelow ? 2 : 1) * kLineHeight);
    addDivider(this, 0.45f);
    m_pCosts = UpgradeCosts::addTo(this, building, kPageCosts, kOnBoard);
    addDivider(this, 0.25f);
    add(QueueLine::create(QueueLine::Kind::Build, kOnBoard, kOnBoard.caption), {.at = at(kPageLeft, 0.2f)});
    eventRefreshUI();
    observe(this, "event_refresh_building_level", &BuildingPage::eventRefreshUI);
    if (building->getType() == iTYPE_RES_FARM) AudioMgr::sharedInstance().musicFarm();
    return true;
}

Label* BuildingPage::addYield(int caption, float y) {
    Node* line = add(Node::create());
    line->setContentSize(getContentSize());
    if (!m_pKind->hasYieldBelow) return uiAddValue(line, TranslateUI(caption), "", kPageLeft, y, kOnBoard);
    uiAddLbl(line, TranslateUI(caption), kPageLeft, y, kOnBoard.caption);
    return uiAddLbl(line, "", kPageLeft, y - kLineHeight, kOnBoard.value);
}

void BuildingPage::eventRefreshUI() {
    if (CityHelper::getBuildingById(*getMyCity(), m_pBuilding->getId()) == nullptr) return closeScreen(this);
    const int level = m_pBuilding->getLevel();
    showYield(*m_pNow, level);
    showYield(*m_pNext, m_pBuilding->getNextLevel());
    m_pNext->getParent()->setVisible(level < VarMgr::sm_iMaxLevelOfBuilding);
    m_pCosts->refresh();
}

void BuildingPage::showYield(Label& value, int level) const {
    const Buildings* row = DataServiceMgr::sharedInstance().getBuildings(m_pKind->type, level);
    if (row != nullptr) value.setText(m_pKind->getYield(*row));
}
