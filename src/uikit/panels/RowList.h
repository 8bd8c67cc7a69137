#pragma once

#include <string>
#include <vector>

#include "engine/views/TableView.h"

class Label;

enum class ListEnd : uint8_t { First, Last };

struct RowListOptions {
    /// Its name, and where its middle lies in the width of the list.
    struct Column {
        std::string name;
        float middle;
    };
    std::vector<Column> columns;
    /// Puts something on an empty row: fillRow(TableCell* row, int index).
    Callback<TableCell*, int> fill;
    Callback<int> touched = {};
    const char* picture = "di002.png";
    /// What stays free below the list, of the board's height: for buttons.
    float below = 0.02f;
    /// The player has pulled the list beyond an end and lets go: there may be more to load.
    Callback<ListEnd> pulled = {};
    /// How far he has to, in the pixels of pictures.
    float pull = 300;
};

/// The list of a full screen: a bar with the names of its columns on top of the board, and below it rows that scroll.
///
///     m_pList = RowList::addTo(page.board, {.columns = {{TranslateUI(108), 0.2f}, {TranslateUI(161), 0.6f}},
///                                           .fill = {this, &TroopMainLayer::fillRow}});
///     m_pList->reload(count);
class RowList final : public TableView {
public:
    static RowList* addTo(Node* board, const RowListOptions& options);
    bool init(const RowListOptions& options, Size size);

    /// Writes on a row: a text for each column, from the first one on. Gives them back.
    std::vector<Label*> write(TableCell* row, const std::vector<std::string>& texts) const;
    /// Puts a row first in sight, as far as the list reaches.
    void scrollToRow(int index);

    void touchEnded(const Touch& touch) override;

private:
    std::vector<Label*> addTexts(Node* row, const std::vector<std::string>& texts, Color color) const;
    void fillRow(TableCell* row, int index);

    RowListOptions m_oOptions;
};
