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
#include "uikit/Screens.h"
#include "uikit/panels/CompUpgradeLayer.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/TabPages.h"
#include "uikit/widgets/MoreBelow.h"

namespace {

constexpr int kInterior = 1;
constexpr int kMilitary = 2;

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
    const Ref<Sprite> row = Sprite::create("di00401.png");
    if (row == nullptr) return;
    const auto fill = [=, this](TableCell* cell, int index) {
        const int techId = techs[static_cast<size_t>(index)];
        cell->add(TechItemLayer::create(techId, *m_pSeminary, {this, [=, this] { callUpgradeTech(techId); }}));
    };
    const float bottom = 0.02f * page->getHeight();
    auto* list = page->add(TableView::create({.size = {row->getWidth(), page->getHeight() - bottom},
                                              .cellSize = row->getContentSize(),
                                              .fill = {this, fill},
                                              .priority = iTOUCH_ROW_BUTTONS}),
                           {.at = {(page->getWidth() - row->getWidth()) / 2, bottom}});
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
