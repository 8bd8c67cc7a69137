#include "research/SeminaryMainLayer.h"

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
#include "uikit/panels/Reading.h"
#include "uikit/panels/TabPages.h"
#include "uikit/widgets/MoreBelow.h"

namespace {

constexpr int kInterior = 1;
constexpr int kMilitary = 2;

constexpr size_t kTilesInRow = 3;
// In pixels.
constexpr float kBoardWidth = 732;
constexpr float kBetweenTiles = 8;
/// Of the page, below them.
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
    const float gap = BMLayout::toUnits(kBetweenTiles);
    const float width = BMLayout::toUnits(kBoardWidth);
    const float bottom = kFoot * page->getHeight();
    const float room = page->getHeight() - bottom;
    const Size row{width, MoreBelow::fitRow(room, BMLayout::toUnits(BMLayout::choose(350.0f, 410.0f, 300.0f)))};
    const Size tile{(width - gap * (kTilesInRow - 1)) / kTilesInRow, row.height - gap};
    const auto fill = [=, this](TableCell* cell, int index) {
        followReading(cell);
        for (size_t i = 0; i < kTilesInRow; ++i) {
            const size_t place = static_cast<size_t>(index) * kTilesInRow + i;
            if (place >= techs.size()) return;
            const int techId = techs[place];
            cell->add(TechItemLayer::create(techId, *m_pSeminary, tile, {this, [=, this] { callUpgradeTech(techId); }}),
                      {.at = {static_cast<float>(i) * (tile.width + gap), gap / 2}});
        }
    };
    auto* list =
        page->add(TableView::create(
                      {.size = {width, room}, .cellSize = row, .fill = {this, fill}, .priority = iTOUCH_ROW_BUTTONS}),
                  {.at = {(page->getWidth() - width) / 2, bottom}});
    MoreBelow::addTo(*list);
    list->reload(static_cast<int>((techs.size() + kTilesInRow - 1) / kTilesInRow));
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
