/*
 * Builds a scrolling list on a board, with column names above it and a scene and texts in the room
 * below its rows. Whatever changes the rows, reload() or take(), first updates m_oWindow and then
 * goes through showRows(), which fills the cells and has showEnd() draw the rest anew. Cells count
 * from the window's first row, while the functions in the options get indexes into the whole log.
 * touchEnded() turns a long pull into pulled(), which moves the window or asks for older entries;
 * their answer comes back through take().
 */
#include "uikit/lists/RowList.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/text/Marks.h"
#include "engine/touch/Touch.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/panels/Ground.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/WholePicture.h"
#include "uikit/widgets/CardTaps.h"
#include "uikit/widgets/MoreBelow.h"

namespace {

/// Of the room between two columns.
constexpr float kTextWidth = 0.94f;
constexpr float kTextHeight = 0.92f;
/// Of the way to the next column, for a name.
constexpr float kNameWidth = 0.6f;

constexpr const char* kBold = "Helvetica-Bold";
constexpr float kLetters = 27;
constexpr float kLettersOfMany = 24;
constexpr size_t kManyColumns = 4;

/// Below the rows, in pixels, for something to end the list.
constexpr float kLeastEnding = 130;
/// Of that, above the scene, for what there is to say.
constexpr float kTextRoom = 98;
constexpr Size kPlateRim{26, 9};
/// In pixels.
constexpr float kAboveList = 10;
/// How tall the scenes are.
constexpr int kScenes[] = {760, 640, 520, 420, 330, 250, 200, 150};
constexpr std::string_view kEmblems = "emblem/";
/// Of the list.
constexpr float kTextShare = 0.8f;

constexpr ColorAlpha kShine{255, 190, 60, 30};
constexpr ColorAlpha kGoldenBar{255, 200, 80, 255};
/// Of a row, in pixels.
constexpr float kRowEdge = 4;

/// Texts that stand before a place can be read on a plate, which isn't seen on parchment.
void addPlate(Node& end, const Rect& texts) {
    const Size rim{BMLayout::toUnits(kPlateRim.width), BMLayout::toUnits(kPlateRim.height)};
    end.add(NineSlice::create("ground/label.png", {texts.width + 2 * rim.width, texts.height + 2 * rim.height}),
            {.at = {texts.x + texts.width / 2, texts.y + texts.height / 2}, .z = -1});
}

}  // namespace

void uiMarkRow(Node* row) {
    const float edge = BMLayout::toUnits(kRowEdge);
    const Size size{row->getWidth() - 2 * edge, row->getHeight() - 2 * edge};
    row->add(ColorLayer::create(kShine, size), {.at = {edge, edge}});
    row->add(ColorLayer::create(kGoldenBar, {2 * edge, size.height}), {.at = {edge, edge}});
}

RowList* RowList::addTo(Node* board, const RowListOptions& options) {
    loadPanels();
    const Ref<Sprite> bar = createGround("SecondUIBG/liebiaotaitou.png");
    const Ref<Sprite> row = createGround(options.picture);
    // The list reaches from here down to bottom. A bar takes 1.2 times its height, and is placed
    // in the middle of that.
    const float top =
        board->getHeight() - BMLayout::toUnits(kAboveList) - (options.hasBar ? 1.2f * bar->getHeight() : 0);
    const float bottom = options.below * board->getHeight();
    auto* list = board->add(make<RowList>(options, Size{row->getWidth(), top - bottom}),
                            {.at = {(board->getWidth() - row->getWidth()) / 2, bottom}});
    if (!options.hasBar) return list;
    std::vector<std::string> names;
    for (const RowListOptions::Column& column : options.columns) names.push_back(column.name);
    board->add(bar, {.at = {board->getWidth() / 2, top + 0.6f * bar->getHeight()}});
    list->addTexts(bar.get(), names, kOnCloth.caption, kBold);
    return list;
}

bool RowList::init(const RowListOptions& options, Size size) {
    m_oOptions = options;
    // Without a limit the window keeps its default, the largest int, and so shows all entries.
    if (options.mostRows > 0) m_oWindow = LogWindow(options.mostRows);
    // The table counts cells within the window; touched and fillRow() add getFirst() to get the
    // index in the log.
    if (!TableView::init({.size = size,
                          .cellSize = createGround(options.picture)->getContentSize(),
                          .fill = {this, &RowList::fillRow},
                          .touched = {this, [this](int index) { m_oOptions.touched(getFirst() + index); }}})) {
        return false;
    }
    if (!options.touched) CardTaps::addTo(*this);
    if (options.isOnPaper) MoreBelow::addTo(*this, MoreBelow::kMist);
    return true;
}

void RowList::describe(std::string_view title, std::string_view hint) {
    m_oStrTitle = title;
    m_oStrHint = hint;
}

Ref<Sprite> RowList::makeScene(float room) const {
    // A vista that is given goes before the emblem. From emblem/camp.png the place camp is cut,
    // between the folder and the first dot.
    const NoRows& nothing = m_oOptions.nothing;
    std::string_view place = nothing.vista;
    if (const std::string_view emblem = nothing.emblem; place.empty() && emblem.starts_with(kEmblems))
        place = emblem.substr(kEmblems.size(), emblem.find('.') - kEmblems.size());
    // The heights fall, so the first that fits is the tallest: for room worth 430 pixels it is
    // 420. At 150 or less there is none.
    const auto* height = std::ranges::find_if(kScenes, [room](int one) { return BMLayout::toUnits(one) < room; });
    if (place.empty() || height == std::end(kScenes)) return nullptr;
    return Sprite::create(fmt::format("vista/foot_{}_{}.png", *height, place));
}

void RowList::showScene(float room) {
    const Ref<Sprite> scene = makeScene(room);
    if (scene == nullptr) return;
    // As wide as the board, which is wider than its rows.
    Node* board = getParent();
    // The board holds the scene, so removing m_pEnd doesn't remove it; showEnd() has to clear
    // both.
    m_pScene = board->add(Node::create(), {.z = -1});
    m_pScene->setContentSize(board->getContentSize());
    const float foot = getPosition().y;
    // No other land is seen above it.
    constexpr float kSky = 0.85f;
    const float height = scene->getHeight() * board->getWidth() / scene->getWidth();
    // The paper's border is told as a share of the board's height: a foot at 100 and a scene 400
    // high on a board of 1000 give 0.44.
    if (m_oOptions.isOnPaper) uiAddPaperBelow(*m_pScene, (foot + kSky * height) / board->getHeight());
    m_pScene->add(scene, {.at = {board->getWidth() / 2, foot}, .anchor = {0.5f, 0}, .width = board->getWidth()});
}

void RowList::showEnd() {
    for (Node** part : {&m_pEnd, &m_pScene}) {
        if (Node* old = std::exchange(*part, nullptr)) old->removeFromParent();
    }
    const bool isEmpty = m_oWindow.getEntries() == 0;
    // The container is as high as its rows, so this must be measured after the table has been
    // reloaded. Rows that overflow give a negative room, and nothing is added.
    const float room = isEmpty ? getHeight() : getHeight() - getContainer()->getHeight();
    if (room < BMLayout::toUnits(kLeastEnding)) return;
    m_pEnd = add(Node::create(), {.z = -1});
    m_pEnd->setContentSize({getWidth(), room});
    const std::string& title = isEmpty ? m_oOptions.nothing.text : m_oStrTitle;
    const std::string& hint = isEmpty ? m_oOptions.nothing.hint : m_oStrHint;
    const bool tells = !title.empty() || !hint.empty();
    showScene(tells ? room - BMLayout::toUnits(kTextRoom) : room);
    if (!tells) return;
    const auto place = [&](float down) { return Point{getWidth() / 2, room - BMLayout::toUnits(down)}; };
    const float width = kTextShare * getWidth();
    const Node* first = m_pEnd->add(
        Label::create(title,
                      {.font = "Title", .size = isEmpty ? 34.0f : 28.0f, .color = kOnPanel.value, .maxWidth = width}),
        {.at = place(40)});
    const auto second = Label::create(hint, {.size = 24, .color = kOnPanel.caption});
    if (second->getWidth() > width) second->setBox({width, 0});
    m_pEnd->add(second, {.at = place(title.empty() ? 28 : 64), .anchor = {0.5f, 1}});
    // The plate is as wide as the longer text and reaches from the hint's foot to the top of the
    // title, or of the hint if there is no title.
    const float longest = std::max(first->getWidth(), second->getWidth());
    const float foot = second->getBoundingBox().y;
    const float top = (title.empty() ? second.get() : first)->getBoundingBox().top();
    addPlate(*m_pEnd, {(getWidth() - longest) / 2, foot, longest, top - foot});
}

void RowList::fillRow(TableCell* row, int index) {
    const Ref<Sprite> ground = createGround(m_oOptions.picture);
    // Heights less than one unit apart count as equal, so small differences in computing them
    // don't cost a row its picture.
    if (std::abs(ground->getHeight() - row->getHeight()) < 1) row->add(ground, {.at = row->at(0.5f, 0.5f)});
    m_oOptions.fill(row, getFirst() + index);
}

void RowList::reload(int count) {
    m_oWindow.setEntries(count);
    showRows();
}

void RowList::take(int entries) {
    // Taken before the window changes, since movedOn() needs the old number of rows.
    const int shown = m_oWindow.getRows();
    const bool hasMoved = m_oWindow.take(entries);
    showRows();
    if (hasMoved) movedOn(shown);
}

void RowList::showRows() {
    if (m_oOptions.height) {
        std::vector<float> heights;
        for (int i = 0; i < m_oWindow.getRows(); ++i) heights.push_back(m_oOptions.height(getFirst() + i));
        // The base's reload() is named, because this class's own takes a count of entries and
        // would set the window again.
        TableView::reload(std::move(heights));
    } else {
        TableView::reload(m_oWindow.getRows());
    }
    showEnd();
}

void RowList::pulled(ListEnd end) {
    if (m_oOptions.mostRows == 0) return void(m_oOptions.pulled(end));
    if (m_bIsHeld) return;
    // What was at the edge of the list stays there.
    if (end == ListEnd::First) {
        if (m_oWindow.goBack() != LogWindow::Pull::Moved) return;
        showRows();
        // The row that was first now has kStep others before it, so it is cell 20.
        return scrollToCell(LogWindow::kStep);
    }
    const int shown = m_oWindow.getRows();
    const LogWindow::Pull pull = m_oWindow.goOn();
    // Nothing moves yet: the rows follow when take() brings the answer.
    if (pull == LogWindow::Pull::Ask) m_oOptions.askOlder();
    if (pull != LogWindow::Pull::Moved) return;
    showRows();
    movedOn(shown);
}

/// Keeps the row last in sight that was last before.
void RowList::movedOn(int rowsBefore) {
    // The window dropped kStep rows at its front: of 50 rows, the last was cell 49 and is now 29.
    // Cell 30 starts at its lower edge, and the offset puts that edge at the list's foot.
    const int last = std::clamp(rowsBefore - LogWindow::kStep, 0, getCount());
    setOffset({0, getStart(last) - getContainer()->getHeight()});
}

void RowList::touchEnded(const Touch& touch) {
    // Asked first, because the base may end the drag.
    const bool wasHeld = isDragged();
    TableView::touchEnded(touch);
    // A finger that only stops the list on its way back pulls nothing.
    if (!wasHeld || isDragged() || touch.movedSinceStart().length() <= Touch::kListTapLength) return;
    const float pull = BMLayout::toUnits(m_oOptions.pull);
    const float offset = getOffset().y;
    const float top = getTopOffset().y;
    // A long list rests with its foot at 0, one shorter than its view at top, above 0. With top at
    // 100 and a pull of 300, the last end needs an offset over 400, the first one under -200.
    if (offset - std::max(top, 0.0f) > pull) {
        pulled(ListEnd::Last);
    } else if (top - offset > pull) {
        pulled(ListEnd::First);
    }
}

std::vector<Label*> RowList::write(TableCell* row, const std::vector<std::string>& texts) const {
    return addTexts(row, texts, kOnPanel.value, "Title");
}

std::vector<Label*> RowList::addTexts(Node* row, const std::vector<std::string>& texts, Color color,
                                      const char* nameFont) const {
    const auto& columns = m_oOptions.columns;
    const float size = columns.size() < kManyColumns ? kLetters : kLettersOfMany;
    std::vector<Label*> labels;
    // Where the room of a column ends: halfway to the next middle, or 0.6 of the way for a name.
    // Between 0.2 and 0.6 that is 0.4, or 0.44.
    const auto getEnd = [&columns](size_t i) {
        if (i + 1 == columns.size()) return 1.0f;
        const float part = columns[i].isName ? kNameWidth : 0.5f;
        return columns[i].middle + part * (columns[i + 1].middle - columns[i].middle);
    };
    for (size_t i = 0; i < std::min(texts.size(), columns.size()); ++i) {
        const auto& [title, middle, isName] = columns[i];
        const float left = i > 0 ? getEnd(i - 1) : 0;
        // A name runs from middle to the column's end. Other texts are centred, so the narrower
        // side counts twice: middle 0.6 between 0.4 and 1 gives 0.4, less the margin.
        const float room = kTextWidth * (isName ? getEnd(i) - middle : 2 * std::min(middle - left, getEnd(i) - middle));
        // Rows begin with a name.
        const std::string text = i == 0 || isName ? asWritten(texts[i]) : texts[i];
        Label* label = labels.emplace_back(row->add(
            Label::create(
                text,
                {.font = isName ? nameFont : kBold, .size = size, .color = color, .maxWidth = room * row->getWidth()}),
            {.at = row->at(middle, 0.5f), .anchor = {isName ? 0.0f : 0.5f, 0.5f}}));
        // Several lines stay within their row.
        label->setScale(std::min(1.0f, kTextHeight * row->getHeight() / label->getHeight()));
    }
    return labels;
}
