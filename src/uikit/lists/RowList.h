#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/views/TableView.h"
#include "localdb/TextConfig.h"
#include "uikit/lists/LogWindow.h"

class Label;
class Sprite;

enum class ListEnd : uint8_t { First, Last };

/// Of all rows the one that matters now: it shines, and begins with a golden bar. Before its texts come.
void uiMarkRow(Node* row);

/// What a list shows instead of rows once it is known that there are none.
struct NoRows {
    std::string text = {};
    /// How the player gets some.
    std::string hint = {};
    /// Stands for what the rows would tell of.
    const char* emblem = "";
    /// The place that grows out of the list's foot below few rows or none; an emblem has one of its name.
    std::string vista = {};
};

struct RowListOptions {
    /// Its name, and where its middle lies in the width of the list.
    struct Column {
        std::string name;
        float middle;
        /// Tells who a row is about: his name begins there, in larger letters.
        bool isName = false;
    };
    std::vector<Column> columns = {};
    /// The bar with the names of the columns.
    bool hasBar = true;
    /// Puts something on an empty row: fillRow(TableCell* row, int index).
    Callback<TableCell*, int> fill;
    Callback<int> touched = {};
    const char* picture = "di002.png";
    /// How tall each row is, in units, where they differ. One that isn't as tall as the picture brings its own look.
    std::function<float(int index)> height = {};
    /// What stays free below the list, of the board's height: for buttons.
    float below = 0.02f;
    NoRows nothing = {};
    /// The player has pulled the list beyond an end and lets go: there may be more to load.
    Callback<ListEnd> pulled = {};
    /// How far he has to, in the pixels of pictures.
    float pull = 300;
    /// A long log shows so many rows at a time, and others when it is pulled. 0 shows all.
    int mostRows = 0;
    /// The log is pulled beyond all that is loaded: asks for older entries, which take() adds.
    Callback<> askOlder = {};
    /// The last row sinks into it.
    bool isOnPaper = true;
};

/// A list on a board: a bar with the names of its columns, and below it rows that scroll.
///
///     m_pList = RowList::addTo(page.board, {.columns = {{TranslateUI(Text::TroopColumn), 0.2f},
///     {TranslateUI(Text::TroopSize), 0.6f}},
///                                           .fill = {this, &TroopMainLayer::fillRow},
///                                           .nothing = {TranslateUI(199101), TranslateUI(199102), "..."}});
///     m_pList->reload(count);
class RowList final : public TableView {
public:
    static RowList* addTo(Node* board, const RowListOptions& options);
    bool init(const RowListOptions& options, Size size);

    /// What there is to say below a few rows. To be told before they come.
    void describe(std::string_view title, std::string_view hint);
    /// Fills all rows anew. Of a log, count all entries that are loaded.
    void reload(int count);
    /// So many older entries of a log have come; none end it.
    void take(int entries);

    // Of a log, indexes count all entries.

    /// Null while the row is out of sight.
    TableCell* getRow(int index) const { return getCell(index - m_oWindow.getFirst()); }
    int getFirst() const { return m_oWindow.getFirst(); }
    /// Pulls turn nothing meanwhile.
    void holdWindow(bool on) { m_bIsHeld = on; }

    /// Writes on a row: a text for each column, from the first one on. Gives them back.
    std::vector<Label*> write(TableCell* row, const std::vector<std::string>& texts) const;

    void touchEnded(const Touch& touch) override;

private:
    std::vector<Label*> addTexts(Node* row, const std::vector<std::string>& texts, Color color,
                                 const char* nameFont) const;
    /// Fills what the rows leave free.
    void showEnd();
    /// The place that the list tells of, as tall as there is room. Null where that is too little.
    Ref<Sprite> makeScene(float room) const;
    /// Lets it stand at the list's foot, in this much of its height.
    void showScene(float room);
    void fillRow(TableCell* row, int index);
    void showRows();
    void pulled(ListEnd end);
    void movedOn(int rowsBefore);

    RowListOptions m_oOptions;
    LogWindow m_oWindow;
    Node* m_pEnd = nullptr;
    Node* m_pScene = nullptr;
    // What is said below the rows.
    std::string m_oStrTitle;
    std::string m_oStrHint;
    bool m_bIsHeld = false;
};
