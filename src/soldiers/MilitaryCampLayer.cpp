#include "soldiers/MilitaryCampLayer.h"

#include <utility>

#include "base/SceneTable.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/troops/Production.h"
#include "model/troops/SoldierKinds.h"
#include "net/Notices.h"
#include "soldiers/SoldierList.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/panels/CompUpgradeLayer.h"
#include "uikit/panels/Frames.h"
#include "uikit/widgets/RadioMenu.h"

namespace {

/// One for attacks, one for the defence.
constexpr int kCellsInSight = 2;
/// For each CampType.
constexpr std::pair<Text, const char*> kTabs[] = {
    {Text::Infantry, "AdrMain/bubing.png"},    {Text::Archers, "AdrMain/gongbing.png"},
    {Text::CampScouts, "AdrMain/jiandie.png"}, {Text::Cavalry, "AdrMain/qibing.png"},
    {Text::Mages, "AdrMain/fashi.png"},        {Text::SiegeEngines, "AdrMain/gongchengche.png"}};
// Of a tab.
constexpr float kTabSign = 0.62f;
constexpr float kTabText = 0.23f;
constexpr float kTabTextWidth = 0.86f;

CampType getCampType(int soldierType) {
    constexpr CampType kOfClasses[] = {CampType::None,    CampType::None,     CampType::Mages, CampType::Cavalry,
                                       CampType::Archers, CampType::Infantry, CampType::None};
    const SoldierKind kind{soldierType};
    if (kind.grade() == 3) return CampType::Siege;
    if (kind.grade() == 2) return CampType::Spies;
    const auto soldierClass = static_cast<size_t>(kind.soldierClass());
    return soldierClass < std::size(kOfClasses) ? kOfClasses[soldierClass] : CampType::None;
}

/// Whoever has to choose between two kinds sees both.
bool isChoiceAgainstRiders(const Soldier& kind, int campLevel) {
    const CampType type = getCampType(kind.getType());
    return (type == CampType::Infantry || type == CampType::Archers) && kind.getPreBuildingLevel() <= campLevel;
}

}  // namespace

bool MilitaryCampLayer::init(const Ref<Building>& camp) {
    if (!Layer::init()) return false;
    setTag(iTAG_CAMP);
    m_pCamp = camp;
    const Page page = uiAddPage(this, {.cover = Cover::War,
                                       .title = TranslateUI(Text::MilitaryCamp),
                                       .help = Text::HelpOnCamp,
                                       .board = Board::BelowStrip});
    add(CompUpgradeLayer::create(camp), {.tag = iTAG_LEVEL_STRIP});
    const float left = addTabs(page.board)->getBoundingBox().right();
    const Size size{0.98f * page.board->getWidth() - left, 0.96f * page.board->getHeight()};
    m_pSoldiers = page.board->add(SoldierList::create(camp, size, size.height / kCellsInSight),
                                  {.at = {left, 0.02f * page.board->getHeight()}});
    refreshUIForCampType(CampType::Infantry);
    observe(this, "event_refresh_military_build_layer", &MilitaryCampLayer::eventRefreshUI);
    observe(this, "event_refresh_building_level", &MilitaryCampLayer::eventRefreshUI);
    return true;
}

Node* MilitaryCampLayer::addTabs(Node* board) {
    Node* bar =
        board->add(Sprite::create("SecondUIBG/zuofenyedi.png"), {.at = board->at(0, 0.5f), .anchor = {0, 0.5f}});
    m_pTabs = bar->add(RadioMenu::create());
    for (size_t i = 0; i < std::size(kTabs); ++i) {
        const auto type = static_cast<CampType>(i);
        const auto tab = makeButton(
            {.normal = "SecondUIBtn/zuofenyeweixuanzhong.png", .pressed = "SecondUIBtn/zuofenyexuanzhong.png"},
            {this, [this, type] { refreshUIForCampType(type); }});
        tab->closeAutoMoveLabel();
        const float height = 1 - (static_cast<float>(i) + 0.5f) / std::size(kTabs);
        m_pTabs->add(tab, {.at = bar->at(0.5f, height), .tag = static_cast<int>(i)});
        const auto& [caption, sign] = kTabs[i];
        tab->add(Sprite::create(sign), {.at = tab->at(0.5f, kTabSign)});
        Label* text = setCaption(tab.get(), TranslateUI(caption), 23);
        text->setPositionY(kTabText * tab->getHeight());
        text->setMaxWidth(kTabTextWidth * tab->getWidth());
    }
    return bar;
}

void MilitaryCampLayer::refreshUIForCampType(CampType type) {
    m_eType = type;
    m_pTabs->setSelectedRadioItem(m_pTabs->child<MenuItem>(static_cast<int>(type)));
    eventRefreshUI();
    m_pSoldiers->scrollToTop();
}

void MilitaryCampLayer::eventRefreshUI() {
    if (CityHelper::getBuildingById(*getMyCity(), m_pCamp->getId()) == nullptr) return closeScreen(this);
    auto kinds = getSoldierArray(static_cast<int>(getMyRole()->getRaceType()), iTYPE_MILITARY_CAMP);
    const bool hasChoice =
        isMissionOpen(kStopRiders) && (m_eType == CampType::Infantry || m_eType == CampType::Archers);
    std::erase_if(kinds, [this, hasChoice](const Ref<Soldier>& kind) {
        return hasChoice ? !isChoiceAgainstRiders(*kind, m_pCamp->getLevel()) : getCampType(kind->getType()) != m_eType;
    });
    m_pSoldiers->show(std::move(kinds), getProductionFactor(false));
}
