#include "soldiers/InfirmaryMainLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/views/TableView.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/role/Role.h"
#include "model/troops/Infirmary.h"
#include "model/troops/SoldierKinds.h"
#include "model/troops/Troop.h"
#include "net/Notices.h"
#include "soldiers/TreatAllLayer.h"
#include "soldiers/TreatLayer.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/panels/CompUpgradeLayer.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/ItemCards.h"
#include "uikit/panels/PriceButton.h"

namespace {

/// How the injured stand side by side, each with his name below. Sizes are in pixels.
struct Ward {
    float cells;
    float height;
    float card;
};
constexpr Ward kLowWard{4, 264, 1.45f};
constexpr Ward kHighWard{3, 360, 2.05f};
/// What a board leaves free that has room for it.
constexpr float kHighRest = 480;

const Ward& getWard(const Node& rest) {
    return rest.getHeight() > BMLayout::toUnits(kHighRest) ? kHighWard : kLowWard;
}

/// Of the row.
constexpr float kListWidth = 0.96f;
/// In pixels.
constexpr float kCardTop = 10;
constexpr float kNameHeight = 22;
/// Of what the room leaves free.
constexpr float kButtons = 0.14f;
constexpr float kCards = 0.63f;
/// The room where they lie, as high as what is done for them leaves it free.
constexpr int kRooms[] = {760, 640, 520, 420, 330, 250, 150};
constexpr float kBelowRoom = 336;
constexpr float kPlateHeight = 168;
// Of the plate.
constexpr float kPlateLeft = 0.04f;
constexpr float kPlateAbout = 0.42f;

}  // namespace

bool InfirmaryMainLayer::init(const Ref<Building>& infirmary) {
    if (!Layer::init()) return false;
    m_pInfirmary = infirmary;
    Node* board = uiAddPage(this, {.cover = Cover::War,
                                   .title = TranslateUI(Text::Infirmary),
                                   .help = Text::HelpOnInfirmary,
                                   .board = Board::BelowStrip})
                      .board;
    add(CompUpgradeLayer::create(infirmary));
    const float rest = addHead(board);
    m_pRest = board->add(Node::create());
    m_pRest->setContentSize({board->getWidth(), rest});
    addList(m_pRest);
    m_pTreat = uiAddButton(m_pRest, TranslateUI(Text::Treat), 0.2f, kButtons,
                           {this, &InfirmaryMainLayer::callHurtSoldierTreat}, ButtonSize::LL);
    m_pTreatAll = uiAddButton(m_pRest, TranslateUI(Text::TreatAll), 0.64f, kButtons,
                              {this, &InfirmaryMainLayer::callHurtSoldierAllTreat}, ButtonSize::LLL, ButtonRank::Main);
    refreshInjuredTeamTable();
    observe(this, "event_refresh_military_build_layer", &InfirmaryMainLayer::refreshInjuredTeamTable);
    observe(this, "event_refresh_building_level", &InfirmaryMainLayer::refreshInjuredTeamTable);
    return true;
}

float InfirmaryMainLayer::addHead(Node* board) {
    Node* plate = board->add(
        NineSlice::create("uiEffects/didis01.png", {0.97f * board->getWidth(), BMLayout::toUnits(kPlateHeight)}),
        {.at = {board->getWidth() / 2, board->getHeight() - BMLayout::toUnits(kCardTop)}, .anchor = {0.5f, 1}});
    const TextStyle caption{
        .size = 28, .color = kOnBoard.caption, .maxWidth = (kPlateAbout - 2 * kPlateLeft) * plate->getWidth()};
    plate->add(Label::create(TranslateUI(Text::InjuredSoldiers), caption),
               {.at = plate->at(kPlateLeft, 0.78f), .anchor = {0, 0.5f}});
    m_pCount = plate->add(Label::create("", {.font = "Title", .size = 76, .color = kOnBoard.value}),
                          {.at = plate->at(kPlateLeft, 0.38f), .anchor = {0, 0.5f}});
    const TextStyle about{.size = 28,
                          .color = kOnBoard.caption,
                          .box = {(1 - kPlateAbout - kPlateLeft) * plate->getWidth(), 0},
                          .align = Align::Left};
    plate->add(Label::create(TranslateUI(Text::WhereInjuredComeFrom), about),
               {.at = plate->at(kPlateAbout, 0.5f), .anchor = {0, 0.5f}});
    const float top = plate->getBoundingBox().y;
    const float most = top - BMLayout::toUnits(kBelowRoom);
    const auto* height = std::ranges::find_if(kRooms, [most](int one) { return BMLayout::toUnits(one) <= most; });
    if (height == std::end(kRooms)) return top;
    const Sprite* room = board->add(Sprite::create(formatStr("vista/foot_%d_ward.png", *height)),
                                    {.at = {board->getWidth() / 2, top}, .anchor = {0.5f, 1}});
    return top - room->getHeight();
}

void InfirmaryMainLayer::addList(Node* rest) {
    const Size strip = Sprite::create("SecondUIBG/di004.png")->getContentSize();
    Node* row = rest->add(Node::create(), {.at = rest->at(0.5f, kCards), .anchor = {0.5f, 0.5f}});
    row->setContentSize({strip.width, BMLayout::toUnits(getWard(*rest).height)});
    const Size cell{kListWidth * row->getWidth() / getWard(*rest).cells, row->getHeight()};
    m_pList = row->add(TableView::create({.size = {kListWidth * row->getWidth(), cell.height},
                                          .direction = Direction::Horizontal,
                                          .cellSize = cell,
                                          .fill = {this, &InfirmaryMainLayer::fillCell},
                                          .touched = {this, &InfirmaryMainLayer::choose}}),
                       {.at = {(1 - kListWidth) / 2 * row->getWidth(), 0}});
    m_pNobody = row->add(Label::create(TranslateUI(Text::NoInjuredSoldiers), {.font = "Helvetica-Bold", .size = 30}),
                         {.at = row->at(0.5f, 0.5f)});
}

void InfirmaryMainLayer::refreshInjuredTeamTable() {
    if (CityHelper::getBuildingById(*getMyCity(), m_pInfirmary->getId()) == nullptr) return closeScreen(this);
    const Troop* injured = DataModel::sharedInstance()->getTroopInjured();
    m_vecTeams = injured != nullptr ? injured->getTeamArray() : std::vector<Ref<Team>>();
    if (std::ranges::find(m_vecTeams, m_pChosen) == m_vecTeams.end()) m_pChosen = nullptr;
    int count = 0;
    for (const Ref<Team>& team : m_vecTeams) count += team->getQuantity();
    m_pCount->setText(std::to_string(count));
    m_pNobody->setVisible(m_vecTeams.empty());
    // Whoever has chosen nobody treats all.
    m_pTreat->setVisible(m_pChosen != nullptr);
    m_pTreatAll->setPositionX((m_pChosen != nullptr ? 0.64f : 0.5f) * m_pRest->getWidth());
    const auto price = m_vecTeams.empty() ? std::nullopt : getTreatAllPrice(*m_pInfirmary);
    const int64_t coins = price ? price->coins : 0;
    setPricedCaption(m_pTreatAll, TranslateUI(Text::TreatAll), RsType::Coin, coins, getMyRole()->getCoin() >= coins);
    setUsable(m_pTreatAll, !m_vecTeams.empty());
    // Few stand in the middle.
    const Node* row = m_pList->getParent();
    const float cells = getWard(*m_pRest).cells;
    const float width =
        std::min(cells, std::max(static_cast<float>(m_vecTeams.size()), 1.0f)) / cells * kListWidth * row->getWidth();
    m_pList->setContentSize({width, row->getHeight()});
    m_pList->setPositionX((row->getWidth() - width) / 2);
    m_pList->reload(static_cast<int>(m_vecTeams.size()));
}

void InfirmaryMainLayer::fillCell(TableCell* cell, int index) {
    const Ref<Team>& team = m_vecTeams[static_cast<size_t>(index)];
    const Ref<Sprite> frame = Sprite::create("SecondUIBG/buduibingkuang.png");
    const float top = cell->getHeight() - BMLayout::toUnits(kCardTop);
    const float scale = getWard(*m_pRest).card;
    const Point middle{cell->getWidth() / 2, top - scale * frame->getHeight() / 2};
    const auto addLarge = [&](const Ref<Node>& part) { cell->add(part, {.at = middle, .scale = scale}); };
    if (team == m_pChosen) addLarge(Sprite::create("SecondUIBG/bingkaxuanzhong.png"));
    addLarge(frame);
    addLarge(getSoldierSprite(team->getSoldierType(), team->getQuantity(), false));
    const TextStyle style{.font = "Title", .size = 24, .maxWidth = 0.94f * cell->getWidth()};
    cell->add(Label::create(getSoldierNameByType(team->getSoldierType()), style),
              {.at = {middle.x, BMLayout::toUnits(kNameHeight)}});
}

void InfirmaryMainLayer::choose(int index) {
    m_pChosen = m_vecTeams[static_cast<size_t>(index)];
    refreshInjuredTeamTable();
}

void InfirmaryMainLayer::callHurtSoldierTreat() {
    openScreen(TreatLayer::create(m_pInfirmary, m_pChosen));
}

void InfirmaryMainLayer::callHurtSoldierAllTreat() {
    openScreen(TreatAllLayer::create(m_pInfirmary));
}
