#pragma once

/// Two of the goods are no packs but cards, which bring diamonds day by day. They are told by their diamonds, which
/// differ from one language area to the next.
struct CardCounts {
    int month;
    int supreme;

    bool isMonth(int diamonds) const { return diamonds == month; }
    bool isSupreme(int diamonds) const { return diamonds == supreme; }
    bool isCard(int diamonds) const { return isMonth(diamonds) || isSupreme(diamonds); }
};
CardCounts getCardCounts();
