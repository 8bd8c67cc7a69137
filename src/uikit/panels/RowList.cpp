#include "uikit/panels/RowList.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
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

void RowList::write(TableCell* row, const std::vector<std::string>& texts) const {
    addTexts(row, texts, kWhite);
}

void RowList::addTexts(Node* row, const std::vector<std::string>& texts, Color color) const {
    const auto& columns = m_oOptions.columns;
    for (size_t i = 0; i < std::min(texts.size(), columns.size()); ++i) {
        const float middle = columns[i].middle;
        const float left = i > 0 ? (columns[i - 1].middle + middle) / 2 : 0;
        const float right = i + 1 < columns.size() ? (columns[i + 1].middle + middle) / 2 : 1;
        const float room = 2 * kTextWidth * std::min(middle - left, right - middle);
        row->add(
            Label::create(texts[i], {.font = "Helvetica-Bold", .color = color, .maxWidth = room * row->getWidth()}),
            {.at = row->at(middle, 0.5f)});
    }
}
