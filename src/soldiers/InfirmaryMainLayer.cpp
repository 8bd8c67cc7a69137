/*
 * Shows the injured soldiers as a row of beds, with their number above and the buttons to treat
 * one kind or all below. init() builds the parts once; refreshInjuredTeamTable() brings them up to
 * date from the model, after a tap as well as on two notices. It renews m_vecBeds and the list
 * together, since a cell's index is also that of its bed. While a free treatment runs, m_bHeals
 * holds the refresh back, so that the old beds stay until the men have got up.
 */
#include "soldiers/InfirmaryMainLayer.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/views/TableView.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/troops/Infirmary.h"
#include "model/troops/SoldierKinds.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopCounts.h"
#include "net/Notices.h"
#include "soldiers/GetUp.h"
#include "soldiers/TreatAllLayer.h"
#include "soldiers/TreatLayer.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/panels/CompUpgradeLayer.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/Sickbed.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/prizes/Tally.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// In pixels.
constexpr float kPlateTop = 10;
constexpr float kPlateHeight = 128;
constexpr float kButtons = 66;
constexpr float kBedsFoot = 122;
constexpr float kHighestBeds = 335;
constexpr float kNameHeight = 24;
constexpr float kBedFoot = 50;
/// Of the board.
constexpr float kListWidth = 0.97f;
/// Of a few there are two, of many more than there is room for.
constexpr float kFewBeds = 2;
// Also the number of injured up to which each man gets a bed of his own, see fillBeds().
constexpr int kMostBeds = 4;
/// Of more, the next one looks in from the screen's edge.
constexpr float kBedsOfMany = 4.35f;
/// Where nobody lies.
constexpr size_t kBedsOfNobody = 2;
/// Of the board: a single one stands beside the healer's counter.
constexpr float kOnlyBedX = 0.68f;
/// Of a bed's place.
constexpr float kBedWidth = 0.94f;
constexpr int kBedTag = 1;
// Of the plate.
constexpr float kPlateLeft = 0.04f;
constexpr float kCountX = 0.28f;
constexpr float kPlateAbout = 0.47f;

/// Whoever lies there is healed for nothing.
bool isFree(const Building& infirmary) {
    // Without a price this is false, so the button then opens the screen for treating all instead
    // of healing at once.
    const std::optional<TreatPrice> price = getTreatAllPrice(infirmary);
    return price && price->coins == 0;
}

/// Of the board: the middle of so many beds.
float getMiddleOfBeds(size_t count) {
    return count == 1 ? kOnlyBedX : 0.5f;
}

}  // namespace

bool InfirmaryMainLayer::init(const Ref<Building>& infirmary) {
    if (!Layer::init()) return false;
    m_pInfirmary = infirmary;
    Node* board =
        uiAddPage(this,
                  {.title = TranslateUI(Text::Infirmary), .help = Text::HelpOnInfirmary, .board = Board::BelowStrip})
            .board;
    add(CompUpgradeLayer::create(infirmary));
    // The head goes first: it gives back the lower edge of its plate, which limits the height of
    // the beds, and it puts the room in before them.
    addBeds(board, addHead(board));
    const float buttons = BMLayout::toUnits(kButtons) / board->getHeight();
    m_pTreat = leadOn(uiAddButton(board, TranslateUI(Text::Treat), 0.2f, buttons,
                                  {this, &InfirmaryMainLayer::callHurtSoldierTreat}, ButtonSize::LL));
    m_pTreatAll = uiAddButton(board, TranslateUI(Text::TreatAll), 0.64f, buttons,
                              {this, &InfirmaryMainLayer::callHurtSoldierAllTreat}, ButtonSize::LLL, ButtonRank::Main);
    // A free treatment starts on this very screen, so the button leads nowhere else then.
    if (!isFree(*infirmary)) leadOn(m_pTreatAll);
    nameThing(*m_pTreatAll, Thing::HealAll);
    // The refresh uses the labels, the buttons and the list unchecked, so it can't run before all
    // of them are made.
    refreshInjuredTeamTable();
    observe(this, "event_refresh_military_build_layer", &InfirmaryMainLayer::refreshInjuredTeamTable);
    observe(this, "event_refresh_building_level", &InfirmaryMainLayer::refreshInjuredTeamTable);
    return true;
}

float InfirmaryMainLayer::addHead(Node* board) {
    const float top = board->getHeight() - BMLayout::toUnits(kPlateTop);
    Node* plate = board->add(
        NineSlice::create("uiEffects/didis01.png", {0.97f * board->getWidth(), BMLayout::toUnits(kPlateHeight)}),
        {.at = {board->getWidth() / 2, top}, .anchor = {0.5f, 1}});
    const auto getBox = [plate](float from, float to) { return Size{(to - from) * plate->getWidth(), 0}; };
    // Shares the plate with the caption, the count and the reason below; the refresh shows either
    // this one or those three.
    m_pNobody = plate->add(
        Label::create(TranslateUI(Text::NoInjuredSoldiers),
                      {.font = "Title", .size = 44, .color = kOnPanel.good, .maxWidth = getBox(0.04f, 0.96f).width}),
        {.at = plate->at(0.5f, 0.5f)});
    m_pCaption = plate->add(
        Label::create(
            TranslateUI(Text::InjuredSoldiers),
            {.size = 30, .color = kOnPanel.value, .box = getBox(kPlateLeft, kCountX - 0.01f), .align = Align::Left}),
        {.at = plate->at(kPlateLeft, 0.5f), .anchor = {0, 0.5f}});
    m_pCount = plate->add(Label::create("", {.font = "Title",
                                             .size = 76,
                                             .color = kOnPanel.value,
                                             .maxWidth = getBox(kCountX, kPlateAbout - 0.02f).width}),
                          {.at = plate->at(kCountX, 0.5f), .anchor = {0, 0.5f}});
    m_pWhy = plate->add(
        Label::create(
            TranslateUI(Text::WhyHeal),
            {.size = 27, .color = kOnPanel.caption, .box = getBox(kPlateAbout, 1 - kPlateLeft), .align = Align::Left}),
        {.at = plate->at(kPlateAbout, 0.5f), .anchor = {0, 0.5f}});
    // The plate hangs by its upper edge, so the bottom of its box is where the free part of the
    // board begins.
    const float foot = plate->getBoundingBox().y;
    addRoom(board, foot);
    return foot;
}

void InfirmaryMainLayer::addRoom(Node* board, float top) {
    const float foot = BMLayout::toUnits(kPageFoot);
    // So much of its ceiling is hidden, of its width: the healer looks over the beds.
    const float hidden = BMLayout::choose(0.16f, 0.16f, 0.275f);
    Node* room = board->add(Node::create(), {.at = {0, -foot}});
    // The node starts below the board by the page's foot, so that much is added to its height for
    // it to end at the plate.
    room->setContentSize({board->getWidth(), top + foot});
    room->setClipping(true);
    // Hung by its upper edge above the clipped node: with 0.16 of a width of 600, the topmost 96
    // units of the ceiling are cut off.
    m_pRoom = room->add(Sprite::create("ward/room.png"), {.at = room->at(0.5f, 1) + Point{0, hidden * room->getWidth()},
                                                          .anchor = {0.5f, 1},
                                                          .width = room->getWidth()});
}

void InfirmaryMainLayer::addBeds(Node* board, float top) {
    const float foot = BMLayout::toUnits(kBedsFoot);
    // The beds take what is free between their foot and the plate, but don't grow beyond
    // kHighestBeds on a tall board. The cell size given here is only a start, as each refresh
    // hands the list its own widths.
    const Size size{kListWidth * board->getWidth(), std::min(top - foot, BMLayout::toUnits(kHighestBeds))};
    m_pList = board->add(TableView::create({.size = size,
                                            .direction = Direction::Horizontal,
                                            .cellSize = size,
                                            .fill = {this, &InfirmaryMainLayer::fillCell},
                                            .touched = {this, &InfirmaryMainLayer::choose}}),
                         {.at = {0, foot}});
    m_pMadeBeds = board->add(Node::create(), {.at = {0, foot}});
    // Needed for a player who opens the screen with nobody injured, since the refresh makes beds
    // only when some were taken before. It measures by m_pList, which therefore has to exist.
    makeBeds(kBedsOfNobody);
}

void InfirmaryMainLayer::makeBeds(size_t count) {
    constexpr int kSwordsman = 120'150;
    m_pMadeBeds->removeAll();
    m_uMadeBeds = count;
    m_pMadeBeds->setPositionX(getMiddleOfBeds(count) * m_pList->getParent()->getWidth());
    // The soldier type is shifted by 1000 for each step of the house's number, so a house of 2
    // gives 122150.
    const std::string bed = getMadeBed(getUsualLooks(kSwordsman + 1000 * static_cast<int>(getMyHouse())));
    const float foot = BMLayout::toUnits(kBedFoot);
    const float place = getPlaceOfBed(count);
    for (size_t i = 0; i < count; ++i) {
        // Counted from the middle of the node, which stands at the middle of the beds: two lie at
        // -0.5 and 0.5 places, three at -1, 0 and 1.
        const float aside = (static_cast<float>(i) - 0.5f * static_cast<float>(count - 1)) * place;
        putOnFloor(m_pMadeBeds->add(Sprite::create(bed), {.at = {aside, foot},
                                                          .anchor = {0.5f, 0},
                                                          .width = kBedWidth * place,
                                                          .height = m_pList->getHeight() - foot}));
    }
}

float InfirmaryMainLayer::getPlaceOfBed(size_t count) const {
    const float board = m_pList->getParent()->getWidth();
    const auto beds = static_cast<float>(count);
    // On a board 1000 wide, one or two beds get 485 each, three 323, four 242.5, and five or more
    // 230, so that the fifth is cut by the edge. The lower bound of two also keeps a count of 0
    // from dividing by zero.
    return beds > kMostBeds ? board / kBedsOfMany : kListWidth * board / std::max(beds, kFewBeds);
}

void InfirmaryMainLayer::refreshInjuredTeamTable() {
    // The building may be gone from the city by the time a notice comes; the screen closes then,
    // before anything of it is read.
    if (CityHelper::getBuildingById(*getMyCity(), m_pInfirmary->getId()) == nullptr) return closeScreen(this);
    // A rebuilt list would take away the pictures that are getting up. respTreatAll() refreshes
    // once more at its end, which makes up for notices skipped here.
    if (m_bHeals) return;
    // Has to be read before fillBeds() clears the vector. On the first run it is 0, and the beds
    // from addBeds() stay.
    const size_t before = m_vecBeds.size();
    fillBeds();
    const bool isEmpty = m_vecBeds.empty();
    // Whoever got up has left his bed there.
    if (isEmpty && before > 0) makeBeds(std::min(before, static_cast<size_t>(kMostBeds)));
    // A choice that no bed stands for any more is dropped, which also hides the button that would
    // hand it to TreatLayer.
    if (std::ranges::find(m_vecBeds, m_pChosen, &Bed::team) == m_vecBeds.end()) m_pChosen = nullptr;
    m_pCount->setText(std::to_string(m_iCount));
    for (Node* told : std::initializer_list<Node*>{m_pCaption, m_pCount, m_pWhy}) told->setVisible(!isEmpty);
    m_pNobody->setVisible(isEmpty);
    m_pMadeBeds->setVisible(isEmpty);
    // Whoever has chosen nobody treats all.
    m_pTreat->setVisible(m_pChosen != nullptr);
    m_pTreatAll->setVisible(!isEmpty);
    // Alone it stands in the middle; with the other button at 0.2 it moves aside.
    m_pTreatAll->setPositionX((m_pChosen != nullptr ? 0.64f : 0.5f) * m_pList->getParent()->getWidth());
    // Two leave her the middle.
    const size_t standing = isEmpty ? m_uMadeBeds : m_vecBeds.size();
    // Taken and made beds count alike here, so the room doesn't change when two men get up and
    // leave two beds.
    if (m_pRoom != nullptr) m_pRoom->setPicture(standing == 2 ? "ward/aisle.png" : "ward/room.png");
    // Few don't fill it.
    const float board = m_pList->getParent()->getWidth();
    const float place = getPlaceOfBed(m_vecBeds.size());
    // The list is just as wide as its beds, so that few can be centred. On a board of 1000, a
    // single bed makes it 485 wide around 680; ten make it 4.35 * 230, the whole board, from 0 on.
    const float width = std::clamp(static_cast<float>(m_vecBeds.size()), 1.0f, kBedsOfMany) * place;
    m_pList->setContentSize({width, m_pList->getHeight()});
    m_pList->setPositionX(getMiddleOfBeds(m_vecBeds.size()) * board - width / 2);
    // One width for each bed sets the number of cells, and fillCell() looks each of them up in
    // m_vecBeds, which has to be filled by now.
    m_pList->reload(std::vector<float>(m_vecBeds.size(), place));
}

void InfirmaryMainLayer::fillBeds() {
    const Troop* injured = DataModel::sharedInstance()->getTroopInjured();
    m_iCount = injured != nullptr ? countSoldiers(*injured) : 0;
    m_vecBeds.clear();
    if (injured == nullptr) return;
    // Depends on the sum over all kinds: 3 of one and 1 of another give four beds with one man
    // each, while 3 and 2 give two beds, with 3 and 2 men.
    const bool hasEachHisOwn = m_iCount <= kMostBeds;
    for (const Ref<Team>& team : injured->getTeamArray()) {
        const int men = team->getQuantity();
        m_vecBeds.insert(m_vecBeds.end(), hasEachHisOwn ? men : 1, {team, hasEachHisOwn ? 1 : men});
    }
}

void InfirmaryMainLayer::fillCell(TableCell* cell, int index) {
    const Bed& here = m_vecBeds[static_cast<size_t>(index)];
    const float foot = BMLayout::toUnits(kBedFoot);
    // The tag is how respTreatAll() finds the bed in its cell again.
    Sprite* bed =
        cell->add(createSickbed(here.team->getSoldierType(), here.men), {.at = {cell->getWidth() / 2, foot},
                                                                         .tag = kBedTag,
                                                                         .anchor = {0.5f, 0},
                                                                         .width = kBedWidth * cell->getWidth(),
                                                                         .height = cell->getHeight() - foot});
    putOnFloor(bed);
    cell->add(NamePlate::create(getSoldierNameByType(here.team->getSoldierType()),
                                {.size = 26, .maxWidth = 0.8f * cell->getWidth()}),
              {.at = {cell->getWidth() / 2, BMLayout::toUnits(kNameHeight)}});
    // The choice is a team, not a bed: where each man has his own, all beds of the chosen team are
    // framed. A bed without a picture has no box to put a frame around.
    if (here.team != m_pChosen || bed == nullptr) return;
    const Rect place = bed->getBoundingBox();
    cell->add(NineSlice::create("SecondUIBG/liebiaoxuanzhongkuang.png", {place.width, place.height}),
              {.at = {place.x + place.width / 2, place.y + place.height / 2}});
    cell->add(Sprite::create("state/free.png"),
              {.at = {place.x + 0.86f * place.width, place.y + 0.88f * place.height}});
}

void InfirmaryMainLayer::choose(int index) {
    // The index still fits during a treatment, as m_vecBeds isn't renewed then; the frame follows
    // with the refresh at its end.
    m_pChosen = m_vecBeds[static_cast<size_t>(index)].team;
    refreshInjuredTeamTable();
}

void InfirmaryMainLayer::callHurtSoldierTreat() {
    // The button is visible only while a team is chosen, so m_pChosen isn't null here.
    openScreen(TreatLayer::create(m_pInfirmary, m_pChosen));
}

void InfirmaryMainLayer::callHurtSoldierAllTreat() {
    // What costs nothing needs no second page.
    if (!isFree(*m_pInfirmary)) return void(openScreen(TreatAllLayer::create(m_pInfirmary)));
    // Set before the request goes out, so that a notice on the way to the answer can't clear the
    // beds too early.
    m_bHeals = true;
    treatAll(*m_pInfirmary, false, {this, &InfirmaryMainLayer::respTreatAll});
}

void InfirmaryMainLayer::respTreatAll(int status) {
    // Both ways out go through this: a failure at once, a success after the men have left. The
    // flag falls first, or the refresh would return without doing anything.
    const auto end = [this] {
        m_bHeals = false;
        refreshInjuredTeamTable();
    };
    if (status != iSUCCESS) {
        end();
        return alertRespInfo(status);
    }
    std::vector<TakenBed> beds;
    for (int i = 0; i < m_pList->getCount(); ++i) {
        const TableCell* cell = m_pList->getCell(i);
        // The list may have no cell for an index, and a cell may have no picture; such beds are
        // passed over and nobody gets up from them.
        auto* bed = cell != nullptr ? cell->child<Sprite>(kBedTag) : nullptr;
        // m_vecBeds still holds the beds from before the treatment, because the refresh is held
        // back, so the index of the cell fits.
        if (bed != nullptr) beds.push_back({bed, m_vecBeds[static_cast<size_t>(i)].team->getSoldierType()});
    }
    // m_iCount is the old number for the same reason, and the label counts down from it to 0.
    runTo(*m_pCount, m_iCount, 0);
    m_pWhy->setVisible(false);
    m_pTreat->setVisible(false);
    m_pTreatAll->setVisible(false);
    // The men run over the board, not within the list. Only when the time that getUp() gives back
    // has passed may the refresh replace the pictures it works on; it then finds beds that were
    // taken before and puts made ones there.
    scheduleOnce({this, end}, getUp(*m_pList->getParent(), beds));
}
