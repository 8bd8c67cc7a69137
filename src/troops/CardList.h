#pragma once

#include "engine/views/TableView.h"

struct CardListOptions {
    /// Lies under each card, and is as large as it.
    const char* frame;
    float width;
    /// Puts a card into the frame: fillCard(TableCell* frame, int index).
    Callback<TableCell*, int> fill;
    Callback<int> touched;
};

/// Cards of heroes or soldiers side by side. The one under the finger shines.
class CardList : public TableView {
public:
    static Ref<CardList> create(const CardListOptions& options) { return make<CardList>(options); }
    bool init(const CardListOptions& options);

private:
    void fillFrame(TableCell* frame, int index);
    void callCard(int index);
    void shine(int index, bool isOn) const;

    CardListOptions m_oOptions;
};
