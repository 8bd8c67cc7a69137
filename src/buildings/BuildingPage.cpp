/*
 * Runs one full screen for several kinds of buildings, whose differences sit in the table kKinds.
 * init picks the row for the building's type, and turnTo builds the whole page for one building.
 * After that eventRefreshUI keeps level, costs and yield up to date whenever a building's level
 * changes. A level gained while the page is open goes through celebrate, which hides the scene
 * behind dust before the new picture appears. The costs may then lead to another building, for
 * which turnTo builds the page again.
 */
#include "buildings/BuildingPage.h"

#include <utility>

#include "base/Format.h"
#include "base/Search.h"
#include "buildings/Gain.h"
#include "buildings/UpgradeCosts.h"
#include "engine/actions/Actions.h"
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
#include "uikit/boxes/PassingLayer.h"
#include "uikit/maps/Raising.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/GroovedBar.h"
#include "uikit/panels/Vista.h"
#include "uikit/widgets/Shake.h"

// A row of kKinds. m_pKind points into that constant table, so nobody has to own or free it.
struct BuildingPage::Kind {
    int type;
    int tag;
    Text title;
    Text now;
    Text next;
    Text help;
    const char* sign;
    // Reads the one number that matters from a level's row. It has to suit type, since the readers
    // below cast to the class of that kind.
    int (*getYield)(const Buildings& level);
    /// So much of grain and so much of iron.
    bool isOfBoth = false;
    /// Its button waits for the server's answer.
    bool rests = false;
};

namespace {

constexpr float kPageLeft = 0.05f;
// In pixels.
constexpr float kTallBoard = 1100;
constexpr float kHighBoard = 950;
// Below the scene, down to the middle of each line. Where there is more room they stand farther apart.
constexpr float kBelowScene = 546;
// These distances hold for a step of 1. turnTo stretches or shrinks them together, so their
// proportions stay the same on any screen.
constexpr float kPurposeDown = 75;
constexpr float kStocksDown = 74;
constexpr float kGainDown = 195;
constexpr float kCostsDown = 323;
constexpr float kRaiseDown = 484;
/// What one has come for is larger than all other buttons.
constexpr float kRaiseScale = 1.18f;
constexpr float kLargestStep = 1.22f;
/// Of the ribbon.
constexpr float kOnRibbon = 0.6f;
/// Masons are at work behind a cloud of dust: its place and its width on the scene, and how hard they work.
constexpr float kDustY = 0.16f;
constexpr float kDust = 0.8f;
constexpr float kThuds = 7;
constexpr float kWorks = 0.7f;
constexpr float kBurstOnPage = 520;
/// Of a storage.
constexpr Size kStock{344, 76};

// A cast to a reference throws std::bad_cast when the row is of another class, so a type in kKinds
// must be paired with the reader for its own class.
int getPeople(const Buildings& level) {
    return dynamic_cast<const TownHouse&>(level).getPopulationMax();
}
int getStored(const Buildings& level) {
    return dynamic_cast<const TownStorage&>(level).getStorageMax();
}
int getProduction(const Buildings& level) {
    return dynamic_cast<const ResourceFactory&>(level).getPerHourProduction();
}

// The flags at the end go by position, isOfBoth before rests. That is why the smelter has to spell
// out false before its true.
constexpr BuildingPage::Kind kKinds[] = {
    {iTYPE_TOWN_HOUSE, iTAG_HOUSE, Text::House, Text::HousePopulation, Text::HouseNextLevel, Text::HelpOnHouses,
     "emblem/people.png", getPeople},
    {iTYPE_TOWN_STORAGE, iTAG_STORAGE, Text::Storage, Text::StorageNow, Text::StorageNext, Text::HelpOnStorage,
     "icon_storage_3.png", getStored, true},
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
    // A type without a row makes init fail before anything is built.
    if (m_pKind == std::end(kKinds)) return false;
    setTag(m_pKind->tag);
    turnTo(building);
    // Registered here and not in turnTo, which can run many times for one page.
    observe(this, "event_refresh_building_level", &BuildingPage::eventRefreshUI);
    if (building->getType() == iTYPE_RES_FARM) AudioMgr::sharedInstance().musicFarm();
    return true;
}

void BuildingPage::turnTo(const Ref<Building>& building) {
    m_pBuilding = building;
    // This takes away all that the pointers to the old page referred to, and the lines below set
    // them anew. m_pWorks must be null or the new level would not be shown, and a level of 0 keeps
    // the change of building from being celebrated.
    removeAll();
    m_pWorks = nullptr;
    m_iLevel = 0;
    Node* board = uiAddPage(this, {.title = TranslateUI(m_pKind->title), .help = m_pKind->help}).board;
    addBuilding(board);
    // What its picture leaves free.
    Node* rest = board->add(Node::create());
    rest->setContentSize({board->getWidth(), m_pScene->getBoundingBox().y});
    // A free height of 819 pixels would give 1.5 and is held at 1.22. With less than 546 pixels
    // the step falls below 1 and the lines move closer together.
    const float step = std::min(rest->getHeight() / BMLayout::toUnits(kBelowScene), kLargestStep);
    // Turns pixels below the scene into a fraction counted from the foot. At a height of 546 and a
    // step of 1, 195 pixels down is about 0.64.
    const auto down = [rest, step](float pixels) { return 1 - step * BMLayout::toUnits(pixels) / rest->getHeight(); };
    m_pKind->isOfBoth ? addStocks(rest, down(kStocksDown)) : addPurpose(rest, down(kPurposeDown));
    m_pGain =
        Gain::addTo(rest, {TranslateUI(m_pKind->now), TranslateUI(m_pKind->next), m_pKind->sign, m_pKind->isOfBoth},
                    down(kGainDown));
    m_pCosts = UpgradeCosts::addTo(rest, m_pBuilding, {kPageLeft, down(kCostsDown)});
    MenuItem* upgrade = uiAddButton(rest, TranslateUI(Text::Upgrade), 0.5f, down(kRaiseDown),
                                    {this, [this] { m_pFlow->callUpgrade(); }}, ButtonSize::LLL, ButtonRank::Main);
    upgrade->setScale(kRaiseScale);
    // It pays, too.
    nameThing(*upgrade, Thing::ConfirmUpgrade);
    m_pCosts->setButton(upgrade);
    // The flow needs the scene and, for kinds that rest, the button, so it is made after both. The
    // button's callback reads m_pFlow only when tapped.
    m_pFlow = UpgradeFlow::create(m_pBuilding, m_pScene, {.rests = m_pKind->rests ? upgrade : nullptr});
    eventRefreshUI();
}

void BuildingPage::addPurpose(Node* rest, float height) {
    const BaseBuilding* kind = rowsOf<BaseBuilding>().find(m_pBuilding->getType());
    const float width = (1 - 2 * kPageLeft) * rest->getWidth();
    rest->add(Label::create(kind != nullptr ? kind->getBuildingDesc() : "",
                            {.size = 27, .color = kOnPanel.caption, .box = {width, 0}}),
              {.at = rest->at(0.5f, height)});
}

void BuildingPage::addStocks(Node* rest, float height) {
    const Size size{BMLayout::toUnits(kStock.width), BMLayout::toUnits(kStock.height)};
    // Two fields with a step of 1.02 widths take up 2.02 widths, so starting 1.01 left of the
    // middle centres the pair.
    float x = 0.5f * rest->getWidth() - size.width * 1.01f;
    for (const IconType icon : {IconType::Grain, IconType::Iron}) {
        Node* field = rest->add(Node::create(), {.at = {x, height * rest->getHeight()}, .anchor = {0, 0.5f}});
        field->setContentSize(size);
        Label* text = uiAddSpIconText(field, icon, "", 0, 0.66f);
        text->setColor(kOnPanel.value);
        text->setMaxWidth(0.94f * size.width - text->getBoundingBox().x);
        auto* bar = field->add(
            GroovedBar::create({.groove = "vista/gain.png", .bar = "vista/gain_has.png"}, 0.94f * size.width),
            {.at = field->at(0.48f, 0.14f)});
        // Looks up city and amounts anew at each tick, and skips the tick while there is no city.
        // The largest amount counts as at least 1 in the division.
        const auto tick = [text, bar, icon](float) {
            const City* city = getMyCity();
            if (city == nullptr) return;
            const int64_t held = icon == IconType::Grain ? city->getTotalGrain() : city->getTotalIron();
            text->setText(formatStr(TranslateUI(Text::GrainStock), held, getStorageMax()));
            bar->setPercent(100 * static_cast<float>(held) / static_cast<float>(std::max<int64_t>(getStorageMax(), 1)));
        };
        tick(0);
        // The timer belongs to the text, which turnTo removes while the page lives on. The call
        // before it fills the field at once instead of after a second.
        text->schedule({text, "tick", tick}, {.every = 1});
        x += 1.02f * size.width;
    }
}

void BuildingPage::addBuilding(Node* board) {
    const float height = board->getHeight();
    // Above 1100 pixels the tall scene is taken, above 950 the middle one, otherwise the low one.
    // Exactly 1100 still gets the middle one. showLevel uses the same shape again for later
    // levels.
    m_strShape = height > BMLayout::toUnits(kTallBoard)   ? "highyard_"
                 : height > BMLayout::toUnits(kHighBoard) ? "yard_"
                                                          : "lowyard_";
    m_pScene = board->add(Sprite::create(getVistaOf(*m_pBuilding, m_strShape)),
                          {.at = board->at(0.5f, 1), .anchor = {0.5f, 1}, .width = board->getWidth()});
    m_pRibbon = m_pScene->add(Sprite::create("raise/ribbon.png"), {.at = m_pScene->at(0.5f, 0)});
    m_pLevel = m_pScene->add(Label::create("", {.font = "Title", .size = 40}), {.at = m_pScene->at(0.5f, 0.01f)});
}

// The order matters here. celebrate sets m_pWorks, which keeps showLevel from uncovering the new
// picture too early, and leadTo comes before showYield, which asks whether the costs lead on.
void BuildingPage::eventRefreshUI() {
    if (CityHelper::getBuildingById(*getMyCity(), m_pBuilding->getId()) == nullptr) return closeScreen(this);
    // Just one step up from a level already shown counts. From 4 to 5 is celebrated; from 4 to 6,
    // or the first call after turnTo, simply shows the new level.
    const bool isRaised = m_iLevel > 0 && m_pBuilding->getLevel() == m_iLevel + 1;
    if (isRaised) celebrate();
    m_iLevel = m_pBuilding->getLevel();
    if (m_pWorks == nullptr) showLevel();
    m_pCosts->refresh();
    Building* next = isRaised ? m_pFlow->findNext() : nullptr;
    if (next != nullptr && next != m_pBuilding.get())
        m_pCosts->leadTo(Ref<Building>(next), {this, &BuildingPage::turnTo});
    showYield();
}

void BuildingPage::showLevel() {
    m_pScene->setPicture(getVistaOf(*m_pBuilding, m_strShape));
    writeOnRibbon(TranslateUI(Text::LevelColumn) + std::to_string(m_iLevel));
}

// The text is set first, because its new width decides the scale. Where 180 units are free, a text
// of 240 shrinks to 0.75, and a shorter one is not enlarged.
void BuildingPage::writeOnRibbon(const std::string& text) {
    m_pLevel->setText(text);
    m_pLevel->setScale(std::min(1.0f, kOnRibbon * m_pRibbon->getWidth() / m_pLevel->getWidth()));
}

// Dust and shaking cover the scene for 0.7 seconds, and then finish shows the new level. A further
// raise in that time replaces the dust and starts the wait again.
void BuildingPage::celebrate() {
    m_pScene->remove(m_pWorks);
    m_pWorks = m_pScene->add(Node::create(), {.at = m_pScene->at(0.5f, kDustY)});
    addDust(*m_pWorks, kDust * m_pScene->getWidth(), 2);
    writeOnRibbon(TranslateUI(Text::UpgradeSuccessful));
    m_pScene->run(shake(kThuds));
    const auto finish = [this] {
        // m_pWorks becomes null at once, so that later refreshes draw the level themselves again.
        m_pScene->remove(std::exchange(m_pWorks, nullptr));
        showLevel();
        m_pScene->add(makeLightBurst(kBurstOnPage), {.at = m_pScene->at(0.5f, 0.5f)});
        m_pLevel->run(repeat(2, sequence(sineOut(scaleTo(0.12f, 1.3f)), sineIn(scaleTo(0.12f, 1)))));
        AudioMgr::sharedInstance().musicBuildLevelUp();
        post("event_building_was_raised", m_pBuilding->getId());
    };
    m_pWorks->run(sequence(delay(kWorks), call({this, finish})));
}

void BuildingPage::showYield() {
    const Buildings* level = getBuildings(m_pKind->type, m_pBuilding->getLevel());
    const Buildings* nextLevel = getBuildings(m_pKind->type, m_pBuilding->getNextLevel());
    // Without both rows the gain keeps what it showed before.
    if (level == nullptr || nextLevel == nullptr) return;
    const auto describe = [this](int yield) {
        return m_pKind->isOfBoth ? formatStr(TranslateUI(Text::StoredGrainAndIron), yield, yield)
                                 : std::to_string(yield);
    };
    const int now = m_pKind->getYield(*level);
    const int next = m_pKind->getYield(*nextLevel);
    // Nothing comes next at the highest level, nor when the costs already lead to another
    // building. Otherwise yields of 1200 and 1500 are shown with "+300".
    const bool isLast = m_pCosts->leadsOn() || m_pBuilding->getLevel() >= VarMgr::sm_iMaxLevelOfBuilding;
    if (isLast) return m_pGain->showLast(describe(now));
    m_pGain->show(describe(now), describe(next), "+" + std::to_string(next - now));
}
