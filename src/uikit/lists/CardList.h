#pragma once

#include <string>

#include "engine/views/TableView.h"

class MoreAround;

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

    /// How much room a card with such a frame takes.
    static Size measure(const char* frame);

    /// Where it lies on something else than parchment.
    void setGround(const Color& color);
    /// What it says while it is empty.
    void setNothing(std::string_view text);
    /// Behind the last card stand empty frames with this picture, until there are so many of both; none beyond the
    /// list's end.
    void setFree(std::string_view picture, int places) {
        m_oStrFree = picture;
        m_iPlaces = places;
    }
    /// The first of them, within the list; nothing where there is none.
    Rect getFirstFree() const;
    void reload(int count);
    /// This card shines all the time.
    void setChosen(int index);

private:
    void fillFrame(TableCell* frame, int index);
    void callCard(int index);
    void showFree(int count);
    void shine(int index, bool isOn) const;

    CardListOptions m_oOptions;
    MoreAround* m_pMore = nullptr;
    Node* m_pNothing = nullptr;
    std::string m_oStrFree;
    int m_iPlaces = 0;
    Node* m_pFree = nullptr;
    int m_iChosen = -1;
};
