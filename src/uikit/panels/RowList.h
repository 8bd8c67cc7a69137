#pragma once

#include <string>
#include <vector>

#include "engine/views/TableView.h"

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

    /// Writes on a row: a text for each column, from the first one on.
    void write(TableCell* row, const std::vector<std::string>& texts) const;

private:
    void addTexts(Node* row, const std::vector<std::string>& texts, Color color) const;
    void fillRow(TableCell* row, int index);

    RowListOptions m_oOptions;
};
