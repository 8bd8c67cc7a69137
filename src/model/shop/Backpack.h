#pragma once

#include <set>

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

    /// What has been gained since the player last looked into his bag.
    std::set<int>& getNew() { return m_setNew; }

private:
    void addProperty(int id, int count);

    std::set<int> m_setNew;
};
