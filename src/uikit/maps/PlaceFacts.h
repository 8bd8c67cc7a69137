#pragma once

#include <string>
#include <vector>

#include "engine/controls/MenuItem.h"
#include "engine/core/Color.h"
#include "localdb/TextConfig.h"
#include "uikit/widgets/Buttons.h"

class Label;

// What the windows of places on a map have in common: the place in its land, and below it facts and orders.

/// A dark plate with so many lines, below the title of a window above which the place stands free.
Node* uiAddPlacePlate(Node* panel, int lines = 2);
/// A great word on such a plate, and what there is to say about it.
void uiWriteOnPlate(Node* plate, const std::string& title, const std::string& hint);

/// What counts stands large on a dark plate, all else below it in two columns.
class PlaceFacts {
public:
    /// A fact with this value is left out.
    PlaceFacts(Node* panel, Node* plate, std::string none);

    /// Null for one that is left out.
    Label* add(Text caption, const std::string& value);
    Label* addLarge(Text caption, const std::string& value, Color color);
    void addWarning(Text text) const;

private:
    /// Of a line below the plate, on the panel.
    float getFactHeight(int line) const;

    Node* m_pPanel;
    Node* m_pPlate;
    std::string m_oStrNone;
    int m_iFacts = 0;
    /// Of those on the plate.
    int m_iLarge = 0;
};

struct PlaceOrder {
    Text caption;
    MenuItem::Call act;
    /// The picture of what it does.
    const char* sign = nullptr;
    ButtonRank rank = ButtonRank::Act;
    /// It is grey, and a tap tells why.
    bool isClosed = false;
};
/// The main one is green and stands first: above up to two others, or above tiles with their pictures. It is the last
/// of what this gives back.
std::vector<MenuItem*> uiAddPlaceOrders(Node* panel, const PlaceOrder& main,
                                        const std::vector<PlaceOrder>& others = {});
