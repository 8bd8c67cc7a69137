#pragma once

#include "base/SessionSingleton.h"
#include "model/shop/Property.h"

/// How a change of a prop is shown.
struct PropertyChange {
    /// A gain flies to where it is kept, one after the other.
    bool animate = false;
    /// It only flies: the inventory stays as it is.
    bool onlyShow = false;
};

/// The player's props.
class Backpack : public Object, public SessionSingleton<Backpack> {
public:
    RECORDS(Property, MyAllProperty)
    int getPropertyCount(int id) const;

    /// Changes how many the player holds of a prop. Coins, diamonds and soul fragments go to the lord's treasures.
    /// False when nothing may change: there are too few, or it was only to be shown.
    bool saveProperty(int id, int count, const PropertyChange& change = {});

private:
    void addProperty(int id, int count);
};
