#include "research/SeminaryMainLayer.h"

#include <algorithm>

#include "engine/views/TableView.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/Research.h"
#include "net/Notices.h"
#include "research/TechItemLayer.h"
#include "research/TechUpgardeLayer.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/panels/CompUpgradeLayer.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/TabPages.h"
#include "uikit/widgets/MoreBelow.h"

namespace {

constexpr int kInterior = 1;
constexpr int kMilitary = 2;

// Of a row, in pixels.
constexpr float kRowWidth = 740;
constexpr float kLeastHeight = 152;
constexpr float kMostHeight = 186;
/// Of the page, below the rows.
constexpr float kFoot = 0.015f;

}  // namespace

bool SeminaryMainLayer::init(const Ref<Building>& seminary) {
    if (!Layer::init()) return false;
    m_pSeminary = seminary;
    const Page page = uiAddPage(
        this, {.title = TranslateUI(Text::Seminary), .help = Text::HelpOnSeminary, .board = Board::BelowStrip});
    add(CompUpgradeLayer::create(seminary));
    m_pTabs = TabPages::addTo(
        page.board,
        {{TranslateUI(Text::EconomyTechnologies), {this, [this](Node* tab) { addTechs(tab, kInterior); }}},
         {TranslateUI(Text::MilitaryTechnologies), {this, [this](Node* tab) { addTechs(tab, kMilitary); }}}});
    observe(this, "event_refresh_building_level", &SeminaryMainLayer::refresh);
    return true;
}

void SeminaryMainLayer::addTechs(Node* page, int kind) {
    const std::vector<int> techs = getRoleTechIDArray(kind);
    const float width = BMLayout::toUnits(kRowWidth);
    const float bottom = kFoot * page->getHeight();
    const float room = page->getHeight() - bottom;
    const float least = BMLayout::toUnits(kLeastHeight);
    const float fitting = room / static_cast<float>(std::max<size_t>(techs.size(), 1));
    const Size row{
        width, std::min(fitting < least ? MoreBelow::fitRow(room, least) : fitting, BMLayout::toUnits(kMostHeight))};
    const auto fill = [=, this](TableCell* cell, int index) {
        const int techId = techs[static_cast<size_t>(index)];
        cell->add(TechItemLayer::create(techId, *m_pSeminary, cell->getContentSize(),
                                        {this, [=, this] { callUpgradeTech(techId); }}));
    };
    auto* list =
        page->add(TableView::create(
                      {.size = {width, room}, .cellSize = row, .fill = {this, fill}, .priority = iTOUCH_ROW_BUTTONS}),
                  {.at = {(page->getWidth() - width) / 2, bottom}});
    MoreBelow::addTo(*list);
    list->reload(static_cast<int>(techs.size()));
    m_vecLists.push_back(list);
}

void SeminaryMainLayer::callUpgradeTech(int techId) {
    openScreen(TechUpgardeLayer::create(techId, m_pSeminary),
               {.in = this, .closed = {this, &SeminaryMainLayer::refresh}});
}

void SeminaryMainLayer::refresh() {
    if (CityHelper::getBuildingById(*getMyCity(), m_pSeminary->getId()) == nullptr) return closeScreen(this);
    for (TableView* list : m_vecLists) list->reload(list->getCount());
}
