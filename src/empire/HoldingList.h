#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "engine/render/Sprite.h"
#include "localdb/TextConfig.h"

class Label;
class MenuItem;
class TableCell;
class TableView;
class Vista;

/// What the lord holds of one kind: how much that is, and a row for each.
class HoldingList final : public Node {
public:
    struct Options {
        Size size;
        /// The text that stands there when he holds nothing.
        Text none;
        /// Writes on a strip: fill(Node* strip, int index).
        Callback<Node*, int> fill;
        /// Puts buttons below it.
        Callback<Node*, int> fillButtons = {};
        /// To where more can be had.
        Callback<MenuItem*> goOut;
    };
    static Ref<HoldingList> create(const Options& options) { return make<HoldingList>(options); }
    bool init(const Options& options);

    static constexpr int kUnlimited = -1;
    /// Fills all rows anew. Those in sight stay there. Below them stands how many more he may hold, and how to get
    /// them.
    void show(const std::string& heading, size_t count, int free = kUnlimited);

    // For a strip.

    static void addPicture(Node* strip, const Ref<Sprite>& shown);
    /// In the first line. Gives it back.
    static Label* addName(Node* strip, std::string_view name);
    /// A strip has three lines, counted from the top.
    static constexpr float getLine(int line) { return 0.8f - 0.3f * static_cast<float>(line); }
    /// Where the lines begin, as a fraction of the strip.
    static constexpr float kTextX = 0.258f;

private:
    void fillRow(TableCell* row, int index);

    Options m_oOptions;
    Label* m_pHeading = nullptr;
    Vista* m_pVista = nullptr;
    TableView* m_pRows = nullptr;
    float m_fRowHeight = 0;
};
