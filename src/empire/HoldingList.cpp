#include "empire/HoldingList.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/views/TableView.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/maps/NamePlate.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Vista.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/MoreBelow.h"

namespace {

constexpr const char* kCard = "di00401.png";
// In pixels.
constexpr float kCardWidth = 724;
constexpr float kCardEdge = 8;
constexpr float kFoot = 72;
constexpr float kBetweenCards = 6;
constexpr float kWayOutRow = 186;

constexpr float kHeading = 0.965f;
constexpr float kRows = 0.93f;

/// Above the vista, in pixels.
constexpr float kVistaGap = 12;
/// Below rows, it takes no more.
constexpr float kBannerHeight = 440;
// Places that wait are shown in so much room, and there are so many in a line.
constexpr float kLeastPlots = 270;
constexpr float kPlotsHead = 104;
constexpr float kPlotHeight = 158;
constexpr float kPlotsFoot = 26;
constexpr int kPlotsInLine = 3;

// Of the vista's plate, the middle of its button.
constexpr float kBesideTitle = 0.74f;
constexpr float kBelowWords = 0.15f;

// Of the scene.
/// It looks out above its land.
constexpr float kPictureHeight = 1.05f;
constexpr float kWidePicture = 0.92f;
constexpr Point kWhere{0.01f, 0.19f};
constexpr float kWhereWidth = 0.455f;

/// As large as it fits into its place.
Ref<Node> makePlot(Size place) {
    const Ref<Node> plot = Node::create();
    plot->setContentSize(place);
    if (const Ref<Sprite> land = Sprite::create("realm/free_plot.png")) {
        const float scale = std::min(place.width / land->getWidth(), place.height / land->getHeight());
        plot->add(land, {.at = plot->at(0.5f, 0.5f), .scale = scale});
    }
    return plot;
}

}  // namespace

bool HoldingList::init(const Options& options) {
    m_oOptions = options;
    setContentSize(options.size);
    m_pHeading = uiAddLbl(this, "", 0.045f, kHeading, kOnBoard.caption);
    m_pRows = add(TableView::create({.size = {getWidth(), kRows * getHeight()},
                                     .cellSize = {getWidth(), BMLayout::toUnits(kWayOutRow)},
                                     .fill = {this, &HoldingList::fillRow}}));
    MoreBelow::addTo(*m_pRows);
    return true;
}

void HoldingList::show(const std::string& heading, size_t count, int free) {
    m_pHeading->setText(heading);
    m_pHeading->setVisible(count > 0);
    m_iCount = static_cast<int>(count);
    m_iFree = free;
    m_bWide = count == 1;
    m_fRowHeight =
        Sprite::create(getLandPicture(1))->getHeight() + BMLayout::toUnits(kFoot + kCardEdge + kBetweenCards);
    if (m_pWayOut != nullptr) m_pWayOut->removeFromParent();
    m_pWayOut = nullptr;
    const bool hasMore = count == 0 || free != 0;
    if (hasMore)
        showWayOut(m_pRows->getHeight() - static_cast<float>(count) * m_fRowHeight - BMLayout::toUnits(kVistaGap));
    // Many cards have it below them.
    std::vector<float> rows(count, m_fRowHeight);
    if (hasMore && m_pWayOut == nullptr) rows.push_back(BMLayout::toUnits(kWayOutRow));
    m_pRows->reload(std::move(rows));
}

void HoldingList::showWayOut(float room) {
    const bool hasPlots = m_iCount > 0 && m_iFree > 0 && room > BMLayout::toUnits(kLeastPlots);
    const float height = m_iCount > 0 ? std::min(room, BMLayout::toUnits(kBannerHeight)) : room;
    const Ref<Node> wayOut = hasPlots ? createPlots(height) : Ref<Node>(createWayOut(height));
    if (wayOut != nullptr) m_pWayOut = add(wayOut, {.at = {getWidth() / 2, room - height / 2}, .anchor = {0.5f, 0.5f}});
}

Ref<Node> HoldingList::createPlots(float room) {
    const Ref<Node> land = Node::create();
    land->setContentSize({BMLayout::toUnits(kCardWidth), room});
    const float head = BMLayout::toUnits(kPlotsHead);
    const float middle = room - head / 2;
    const float width = 0.6f * land->getWidth();
    const float left = 0.02f * land->getWidth();
    land->add(Label::create(formatStr(TranslateUI(Text::FreePlaces), m_iFree),
                            {.font = "Title", .size = 36, .maxWidth = width}),
              {.at = {left, middle + 0.2f * head}, .anchor = {0, 0.5f}});
    land->add(
        Label::create(TranslateUI(Text::HowToHoldMore), {.size = 24, .color = kOnBoard.caption, .maxWidth = width}),
        {.at = {left, middle - 0.22f * head}, .anchor = {0, 0.5f}});
    uiAddButton(land.get(), TranslateUI(Text::ToTheMap), 0.83f, middle / room, m_oOptions.goOut, ButtonSize::LL);
    const int lines = m_iFree > kPlotsInLine ? 2 : 1;
    const Size size{land->getWidth() / kPlotsInLine,
                    std::min((room - head - BMLayout::toUnits(kPlotsFoot)) / static_cast<float>(lines),
                             BMLayout::toUnits(kPlotHeight))};
    for (int i = 0; i < std::min(m_iFree, lines * kPlotsInLine); ++i) {
        const int line = i / kPlotsInLine;
        const int inLine = std::min(m_iFree - line * kPlotsInLine, kPlotsInLine);
        const float x = static_cast<float>(i % kPlotsInLine) - static_cast<float>(inLine - 1) / 2;
        const Point at{land->getWidth() / 2 + x * size.width,
                       room - head - (static_cast<float>(line) + 0.5f) * size.height};
        uiAddButton(land.get(), makeButton({.normal = makePlot(size)}, m_oOptions.goOut), at.x / land->getWidth(),
                    at.y / room);
    }
    return land;
}

Ref<Vista> HoldingList::createWayOut(float room) {
    const Text hint = m_iCount > 0 ? Text::HowToHoldMore : m_oOptions.none;
    const std::string title = m_iCount > 0 && m_iFree > 0 ? formatStr(TranslateUI(Text::FreePlaces), m_iFree) : "";
    Ref<Vista> vista = Vista::fit("outpost", room, title, TranslateUI(hint));
    if (vista == nullptr) return vista;
    // Below the words, or beside the title where they are as wide as the vista; always at the right edge.
    const Rect plate = vista->getPlate()->getBoundingBox();
    const bool isWide = plate.width > 0.6f * vista->getWidth();
    MenuItem* button = uiAddButton(vista.get(), TranslateUI(Text::ToTheMap), 0, 0, m_oOptions.goOut);
    button->setPosition(
        {plate.right() - button->getWidth() / 2, plate.y + (isWide ? kBesideTitle : kBelowWords) * plate.height});
    return vista;
}

void HoldingList::fillRow(TableCell* row, int index) {
    if (index == m_iCount) {
        row->add(createWayOut(row->getHeight()), {.at = row->at(0.5f, 0.5f), .anchor = {0.5f, 0.5f}});
        return;
    }
    const Size size{BMLayout::toUnits(kCardWidth), row->getHeight() - BMLayout::toUnits(kBetweenCards)};
    Node* card = row->add(NineSlice::create(kCard, size), {.at = row->at(0.5f, 0.5f)});
    Vista* scene = card->add(Vista::create(getLandPicture(1)),
                             {.at = {size.width / 2, size.height - BMLayout::toUnits(kCardEdge)}, .anchor = {0.5f, 1}});
    m_oOptions.fill(scene, index);
    Node* foot = card->add(Node::create());
    foot->setContentSize({size.width, BMLayout::toUnits(kFoot)});
    m_oOptions.fillButtons(foot, index);
}

std::string HoldingList::getLandPicture(int land) const {
    return formatStr(m_bWide ? "vista/wide_land_%d.png" : "vista/land_%d.png", std::clamp(land, 1, 3));
}

void HoldingList::addPicture(Vista& scene, int land, const Ref<Sprite>& place) const {
    scene.show(getLandPicture(land));
    scene.addFigure(place, m_bWide ? kWidePicture : kPictureHeight);
}

NamePlate* HoldingList::addWhere(Vista& scene, const std::string& where) {
    NamePlate* plate =
        scene.add(NamePlate::create(where, {.size = 23}), {.at = scene.at(kWhere.x, kWhere.y), .anchor = {0, 0.5f}});
    plate->fit(kWhereWidth * scene.getWidth());
    return plate;
}

void HoldingList::addName(Vista& scene, std::string_view name) {
    uiAddLbl(scene.getPlate(), name, kTextX, getLine(0), kOnBoard.value)->setFont("Title", 36);
}

void HoldingList::addGain(Vista& scene, std::string_view gain) {
    Node* plate = scene.getPlate();
    const float width = (1 - kTextX) * plate->getWidth();
    const auto text = Label::create(gain, {.font = "Title", .size = 40, .color = kOnBoard.good, .align = Align::Left});
    if (text->getWidth() > width) text->setFont("Title", 34);
    // What takes several lines is a sentence.
    if (text->getWidth() > width) {
        text->setFont("Title", 29);
        text->setBox({width, 0});
    }
    plate->add(text, {.at = plate->at(kTextX, 0.37f), .anchor = {0, 0.5f}});
}
