/*
 * Builds a scrolling list below a bar of column names. addTo measures the pictures, fits the list
 * between the bar and the strip left free below, and writes the names with the same addTexts that
 * write uses for rows, so that both line up. Each row gets its picture here and its contents from
 * the callback in the options. When a finger lets go, touchEnded reports a pull that went far
 * enough beyond an end.
 */
#include "uikit/panels/RowList.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/touch/Touch.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/PanelParts.h"

namespace {

constexpr Color kColumnNames{127, 252, 242};
/// Of the room between two columns.
constexpr float kTextWidth = 0.94f;

}  // namespace

RowList* RowList::addTo(Node* board, const RowListOptions& options) {
    loadPanels();
    const Ref<Sprite> bar = Sprite::create("SecondUIBG/liebiaotaitou.png");
    const Ref<Sprite> row = Sprite::create(options.picture);
    if (bar == nullptr || row == nullptr) return nullptr;
    // Leaves a tenth of the bar's height free above and below it: on a board 600 high with a bar
    // of 50 the list ends at 540, and the bar reaches from 545 to 595.
    const float top = board->getHeight() - 1.2f * bar->getHeight();
    const float bottom = options.below * board->getHeight();
    auto* list = board->add(make<RowList>(options, Size{row->getWidth(), top - bottom}),
                            {.at = {(board->getWidth() - row->getWidth()) / 2, bottom}});
    std::vector<std::string> names;
    for (const RowListOptions::Column& column : options.columns) names.push_back(column.name);
    board->add(bar, {.at = {board->getWidth() / 2, top + 0.6f * bar->getHeight()}});
    list->addTexts(bar.get(), names, kColumnNames);
    return list;
}

bool RowList::init(const RowListOptions& options, Size size) {
    m_oOptions = options;
    // The picture gives the height of each row and is used unchecked, as addTo has already given
    // up if it couldn't be loaded.
    const Ref<Sprite> row = Sprite::create(options.picture);
    return TableView::init({.size = size,
                            .cellSize = row->getContentSize(),
                            .fill = {this, &RowList::fillRow},
                            .touched = options.touched});
}

void RowList::fillRow(TableCell* row, int index) {
    row->add(Sprite::create(m_oOptions.picture), {.at = row->at(0.5f, 0.5f)});
    m_oOptions.fill(row, index);
}

void RowList::scrollToRow(int index) {
    // An empty list has no row to go to, and the division below needs a count above zero.
    if (getCount() == 0) return;
    const float top = getTopOffset().y;
    // All rows are equally high, so the way to a row is its share of the container: row 5 of 20 in
    // a container of 2000 lies 500 down.
    const float passed = static_cast<float>(index) * getContainer()->getHeight() / static_cast<float>(getCount());
    // The offset rises from top, where the first row shows, to 0 at the end. With top at -1400,
    // 500 gives -900, while 1800 would give 400 and is held at 0. If the rows don't fill the view,
    // top is above 0 and the list stays there.
    setOffset({0, std::clamp(top + passed, top, std::max(top, 0.0f))});
}

void RowList::touchEnded(const Touch& touch) {
    // Has to be read before the base class handles the touch, which may end the drag. If the list
    // still counts as dragged afterwards, it hasn't been let go.
    const bool wasHeld = isDragged();
    TableView::touchEnded(touch);
    // A finger that only stops the list on its way back pulls nothing.
    if (!wasHeld || isDragged() || touch.movedSinceStart().length() <= Touch::kTapLength) return;
    const float pull = BMLayout::toUnits(m_oOptions.pull);
    const float offset = getOffset().y;
    const float top = getTopOffset().y;
    // The end lies at 0, or at top in a list too short to scroll. With top at -1400 and a pull of
    // 300, an offset of 350 reports the last end and one of -1750 the first.
    if (offset - std::max(top, 0.0f) > pull) {
        m_oOptions.pulled(ListEnd::Last);
    } else if (top - offset > pull) {
        m_oOptions.pulled(ListEnd::First);
    }
}

std::vector<Label*> RowList::write(TableCell* row, const std::vector<std::string>& texts) const {
    return addTexts(row, texts, kWhite);
}

std::vector<Label*> RowList::addTexts(Node* row, const std::vector<std::string>& texts, Color color) const {
    const auto& columns = m_oOptions.columns;
    std::vector<Label*> labels;
    // Texts without a column are dropped, and columns without a text stay empty.
    for (size_t i = 0; i < std::min(texts.size(), columns.size()); ++i) {
        const float middle = columns[i].middle;
        const float left = i > 0 ? (columns[i - 1].middle + middle) / 2 : 0;
        const float right = i + 1 < columns.size() ? (columns[i + 1].middle + middle) / 2 : 1;
        // A text is centred on its column, so the nearer border limits both halves. Columns at 0.2
        // and 0.6 meet at 0.4; each has 0.2 on its nearer side and gets 2 * 0.94 * 0.2 = 0.376 of
        // the row. The columns must be given from left to right, or the room turns negative.
        const float room = 2 * kTextWidth * std::min(middle - left, right - middle);
        labels.push_back(row->add(
            Label::create(texts[i], {.font = "Helvetica-Bold", .color = color, .maxWidth = room * row->getWidth()}),
            {.at = row->at(middle, 0.5f)}));
    }
    return labels;
}
