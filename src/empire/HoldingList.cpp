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
#include "uikit/widgets/MoreBelow.h"

namespace {

constexpr const char* kLand = "vista/land_%d.png";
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

// Of the vista's plate, the middle of its button.
constexpr float kBesideTitle = 0.74f;
constexpr float kBelowWords = 0.15f;

// Of the scene.
/// It looks out above its land.
constexpr float kPictureHeight = 1.05f;
constexpr Point kWhere{0.018f, 0.125f};
constexpr float kWhereWidth = 0.475f;

/// Three lands have places to hold.
std::string getLandPicture(int land) {
    return formatStr(kLand, std::clamp(land, 1, 3));
}

}  // namespace

bool HoldingList::init(const Options& options) {
    m_oOptions = options;
    setContentSize(options.size);
    m_pHeading = uiAddLbl(this, "", 0.045f, kHeading, kOnBoard.caption);
    m_fRowHeight =
        Sprite::create(getLandPicture(1))->getHeight() + BMLayout::toUnits(kFoot + kCardEdge + kBetweenCards);
    m_pRows = add(TableView::create({.size = {getWidth(), kRows * getHeight()},
                                     .cellSize = {getWidth(), m_fRowHeight},
                                     .fill = {this, &HoldingList::fillRow}}));
    MoreBelow::addTo(*m_pRows);
    return true;
}

void HoldingList::show(const std::string& heading, size_t count, int free) {
    m_pHeading->setText(heading);
    m_pHeading->setVisible(count > 0);
    m_iCount = static_cast<int>(count);
    m_iFree = free;
    if (m_pVista != nullptr) m_pVista->removeFromParent();
    m_pVista = nullptr;
    const float all = m_pRows->getHeight() - static_cast<float>(count) * m_fRowHeight - BMLayout::toUnits(kVistaGap);
    const float room = count > 0 ? std::min(all, BMLayout::toUnits(kBannerHeight)) : all;
    const bool hasMore = count == 0 || free != 0;
    const Ref<Vista> vista = hasMore ? createWayOut(room) : nullptr;
    if (vista != nullptr) m_pVista = add(vista, {.at = {getWidth() / 2, all - room / 2}, .anchor = {0.5f, 0.5f}});
    // Many cards have it below them.
    std::vector<float> rows(count, m_fRowHeight);
    if (hasMore && vista == nullptr) rows.push_back(BMLayout::toUnits(kWayOutRow));
    m_pRows->reload(std::move(rows));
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

void HoldingList::addPicture(Vista& scene, int land, const Ref<Sprite>& place) {
    scene.show(getLandPicture(land));
    scene.addFigure(place, kPictureHeight);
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
