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

/// What the lord holds of one kind: how much that is, and a card for each, with its country.
class HoldingList final : public Node {
public:
    struct Options {
        Size size;
        /// The text that stands there when he holds nothing.
        Text none;
        /// Shows what it is: fill(Vista* scene, int index).
        Callback<Vista*, int> fill;
        /// Puts buttons below it.
        Callback<Node*, int> fillButtons;
        /// What else he could hold, by the name of its place.
        const char* wanted = "country";
        /// To where more can be had.
        Callback<MenuItem*> goOut;
    };
    static Ref<HoldingList> create(const Options& options) { return make<HoldingList>(options); }
    bool init(const Options& options);

    static constexpr int kUnlimited = -1;
    /// Fills all rows anew. Those in sight stay there. Below them stands how many more he may hold, and how to get
    /// them.
    void show(const std::string& heading, size_t count, int free = kUnlimited);

    // For a card. Its texts stand on the plate of the scene, in four lines, counted from the top.

    /// The place, before the land around it, which looks different about each node. Below it there may be a strip that
    /// tells where that is.
    enum class Below { Where, Nothing };
    static void addPicture(Vista& scene, int land, int64_t node, const Ref<Sprite>& place, Below below = Below::Where);
    /// Where that is, on the picture.
    static void addWhere(Vista& scene, const std::string& where);
    /// In the first line.
    static void addName(Vista& scene, std::string_view name);
    /// What the place brings, large, and as long as it has to be.
    static void addGain(Vista& scene, std::string_view gain);
    static constexpr float getLine(int line) { return 0.87f - 0.25f * static_cast<float>(line); }
    /// Where the lines begin, as a fraction of the plate.
    static constexpr float kTextX = 0.05f;

private:
    /// Three lands have places to hold.
    static std::string getLandPicture(int land, int64_t node);
    /// Where more can be had, right below the cards.
    void showWayOut(float room);
    /// Null where it has too little room.
    Ref<Vista> createWayOut(float room);
    void fillRow(TableCell* row, int index);

    Options m_oOptions;
    Label* m_pHeading = nullptr;
    Node* m_pWayOut = nullptr;
    int m_iCount = 0;
    int m_iFree = kUnlimited;
    TableView* m_pRows = nullptr;
    float m_fRowHeight = 0;
};
