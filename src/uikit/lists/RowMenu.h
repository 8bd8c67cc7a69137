#pragma once

#include <string>
#include <vector>

#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "uikit/Missing.h"

struct RowMenuOptions {
    struct Action {
        std::string caption;
        Callback<> act;
        /// It is grey, and a tap tells this.
        Missing missing = {};
        /// Red: it ends something. With pictures it stands apart, below all others.
        bool isGrave = false;
        const char* emblem = nullptr;
    };
    std::vector<Action> actions = {};
    /// Above the buttons, where they don't say what they are about.
    std::string title = {};
    /// So many stand side by side; the others below them.
    size_t inLine = 4;
    /// Of the row's width, what it points to: the name of whom it is about.
    float pointsTo = 0.5f;
    /// Runs when it goes, whatever the reason: the row is no longer chosen.
    Callback<> closed = {};
};

/// A bubble with what can be done with a row, to which it points; all else lies in the dusk. It goes with a choice, and
/// with any touch beside it, which does nothing else.
///
///     RowMenu::open(this, *m_pList->getRow(index), {.actions = {{"Mail", {this, &FriendLayer::callMail}}}});
class RowMenu final : public Layer {
public:
    /// In front of the screen, above the row, or below it where its list has no room. A screen has one at a time.
    static RowMenu* open(Node* screen, const Node& row, const RowMenuOptions& options);
    /// The one that is open; null without one.
    static RowMenu* of(const Node& screen);
    static void closeOf(const Node& screen);
    bool init(const RowMenuOptions& options);

    MenuItem* getButton(size_t index) const { return m_vecButtons.at(index); }
    void close();

    bool touchBegan(const Touch& touch) override;

private:
    void addBubble(std::string_view title, Size size, float titleY, float titleWidth);
    void addButtons(const RowMenuOptions& options);
    void putBeside(const Node& row, const RowMenuOptions& options);
    void addDusk(const Rect& row);

    Node* m_pBubble = nullptr;
    std::vector<MenuItem*> m_vecButtons;
    Callback<> m_oClosed;
};
