#include "empire/HoldingList.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/views/TableView.h"
#include "engine/visuals/ColorLayer.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/Vista.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/MoreBelow.h"

namespace {

// In pixels.
constexpr float kFoot = 72;
constexpr float kBetweenCards = 8;
constexpr float kWayOutRow = 186;
constexpr float kLeastToTell = 240;

constexpr float kHeading = 0.965f;
constexpr float kRows = 0.93f;

/// Above the vista, in pixels.
constexpr float kVistaGap = 12;
/// Below rows, it takes no more.
constexpr float kBannerHeight = 570;

/// Around a vista's button, in pixels.
constexpr float kVistaEdge = 16;
// Of the vista's plate, the middle of its button.
constexpr float kBesideTitle = 0.74f;
constexpr float kBelowWords = 0.1f;

// Of the scene.
/// Of what is free above the buttons.
constexpr float kPictureHeight = 0.94f;
constexpr float kWhereX = 0.006f;
/// In pixels: where it is stands on a bright strip.
constexpr float kWhereHeight = 38;
constexpr ColorAlpha kBelowWhere = paper(225);
constexpr float kWhereMargin = 0.06f;
/// Above it and below it, of the room above the buttons.
constexpr float kPlateFoot = 0.07f;
constexpr float kWhereWidth = 0.444f;

}  // namespace

bool HoldingList::init(const Options& options) {
    m_oOptions = options;
    setContentSize(options.size);
    m_pHeading = uiAddLbl(this, "", 0.045f, kHeading, kOnPanel.caption);
    // They go on to the foot of the screen.
    const float foot = BMLayout::toUnits(kPageFoot);
    m_pRows = add(TableView::create({.size = {getWidth(), kRows * getHeight() + foot},
                                     .cellSize = {getWidth(), BMLayout::toUnits(kWayOutRow)},
                                     .fill = {this, &HoldingList::fillRow}}),
                  {.at = {0, -foot}});
    MoreBelow::addTo(*m_pRows, MoreBelow::kMist);
    return true;
}

void HoldingList::show(const std::string& heading, size_t count, int free) {
    m_pHeading->setText(heading);
    m_pHeading->setVisible(count > 0);
    m_iCount = static_cast<int>(count);
    m_iFree = free;
    const Ref<Sprite> land = Sprite::create(getLandPicture(1, 0));
    m_fRowHeight = BMLayout::toUnits(kBetweenCards) + (land != nullptr ? land->getHeight() : 0);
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
    const float height = m_iCount > 0 ? std::min(room, BMLayout::toUnits(kBannerHeight)) : room;
    if (const Ref<Vista> wayOut = createWayOut(height))
        m_pWayOut =
            add(wayOut, {.at = {getWidth() / 2, m_pRows->getPosition().y + room - height / 2}, .anchor = {0.5f, 0.5f}});
}

Ref<Vista> HoldingList::createWayOut(float room) {
    const Text hint = m_iCount > 0 ? Text::HowToHoldMore : m_oOptions.none;
    const std::string title = m_iCount > 0 && m_iFree > 0 ? formatStr(TranslateUI(Text::FreePlaces), m_iFree) : "";
    // A low one has room for a title and the button.
    const bool tells = title.empty() || room > BMLayout::toUnits(kLeastToTell);
    Ref<Vista> vista = Vista::fit(m_oOptions.wanted, room, title, tells ? TranslateUI(hint) : "");
    if (vista == nullptr) return vista;
    // Below the words, or beside the title where they are as wide as the vista; always at the right edge.
    const Rect plate = vista->getPlate()->getBoundingBox();
    const bool isWide = plate.width > 0.6f * vista->getWidth();
    // What he holds may have something for him first.
    MenuItem* button = uiAddButton(vista.get(), TranslateUI(Text::ToTheMap), 0, 0, m_oOptions.goOut, ButtonSize::LL,
                                   m_iCount > 0 ? ButtonRank::Act : ButtonRank::Main);
    const float lowest = BMLayout::toUnits(kVistaEdge) + button->getHeight() / 2;
    button->setPosition({plate.right() - button->getWidth() / 2,
                         std::max(plate.y + (isWide ? kBesideTitle : kBelowWords) * plate.height, lowest)});
    // Its words stand in the middle of what the button leaves free.
    if (!isWide && title.empty())
        vista->getPlate()->setPosition(plate.origin() + Point{0, (button->getBoundingBox().top() - plate.y) / 2});
    return vista;
}

void HoldingList::fillRow(TableCell* row, int index) {
    if (index == m_iCount) {
        row->add(createWayOut(row->getHeight()), {.at = row->at(0.5f, 0.5f), .anchor = {0.5f, 0.5f}});
        return;
    }
    Vista* scene = row->add(Vista::create(getLandPicture(1, 0)), {.at = row->at(0.5f, 0.5f), .anchor = {0.5f, 0.5f}});
    if (scene == nullptr) return;
    Node* foot = scene->add(Node::create(), {.z = 1});
    foot->setContentSize({scene->getWidth(), BMLayout::toUnits(kFoot)});
    // Texts stand above the buttons.
    Node* plate = scene->getPlate();
    const float room = scene->getHeight() - foot->getHeight();
    plate->setPosition({plate->getPosition().x, foot->getHeight() + kPlateFoot * room});
    plate->setContentSize({plate->getWidth(), (1 - 2 * kPlateFoot) * room});
    m_oOptions.fill(scene, index);
    m_oOptions.fillButtons(foot, index);
}

std::string HoldingList::getLandPicture(int land, int64_t node) {
    constexpr int kViews = 4;
    return formatStr("vista/held_land_%d%d.png", static_cast<int>(node % kViews), std::clamp(land, 1, 3));
}

void HoldingList::addPicture(Vista& scene, int land, int64_t node, const Ref<Sprite>& place, Below below) {
    scene.show(getLandPicture(land, node));
    const float foot = BMLayout::toUnits(below == Below::Where ? kFoot + kWhereHeight : kFoot);
    const float share = 1 - foot / scene.getHeight();
    if (Sprite* figure = scene.addFigure(place, share * kPictureHeight))
        figure->setPosition({figure->getPosition().x, foot});
}

void HoldingList::addWhere(Vista& scene, const std::string& where) {
    const Size size{kWhereWidth * scene.getWidth(), BMLayout::toUnits(kWhereHeight)};
    Node* strip = scene.add(ColorLayer::create(kBelowWhere, size),
                            {.at = {kWhereX * scene.getWidth(), BMLayout::toUnits(kFoot)}, .z = 1});
    const float margin = kWhereMargin * size.width;
    strip->add(Label::create(where, {.size = 25, .color = kOnPanel.value, .maxWidth = size.width - 2 * margin}),
               {.at = {margin, size.height / 2}, .anchor = {0, 0.5f}});
}

void HoldingList::addName(Vista& scene, std::string_view name) {
    uiAddLbl(scene.getPlate(), name, kTextX, getLine(0), kOnPanel.value)->setFont("Title", 36);
}

void HoldingList::addGain(Vista& scene, std::string_view gain) {
    Node* plate = scene.getPlate();
    const float width = (1 - kTextX) * plate->getWidth();
    const auto text = Label::create(gain, {.font = "Title", .size = 40, .color = kOnPanel.good, .align = Align::Left});
    if (text->getWidth() > width) text->setFont("Title", 34);
    // What takes several lines is a sentence.
    if (text->getWidth() > width) {
        text->setFont("Title", 29);
        text->setBox({width, 0});
    }
    plate->add(text, {.at = plate->at(kTextX, 0.37f), .anchor = {0, 0.5f}});
}
