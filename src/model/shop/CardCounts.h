#pragma once

/// Two of the goods are no packs but cards, which bring diamonds day by day. They are told by their diamonds, which
/// differ from one language area to the next. 0 where there are none.
struct CardCounts {
    int month = 0;
    int supreme = 0;

    bool isMonth(int diamonds) const { return month != 0 && diamonds == month; }
    bool isSupreme(int diamonds) const { return supreme != 0 && diamonds == supreme; }
    bool isCard(int diamonds) const { return isMonth(diamonds) || isSupreme(diamonds); }
};
CardCounts getCardCounts();
