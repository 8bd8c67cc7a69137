#pragma once

#include "localdb/Row.h"

/// A prop: what inventory, shops and rewards deal in.
class BaseProperty final : public Row {
public:
    static constexpr const char* kTable = "base_props";
    using Row::Row;

    /// How many the player holds; the inventory sets it.
    int getCount() const { return m_iCount; }
    void setCount(int count) { m_iCount = count; }

    const Column<int> getId = column("id");
    static constexpr auto kKey = &BaseProperty::getId;
    const Column<std::string> getName = column("name");
    const Column<int> getType = column("type");
    const Column<int> getMax = column("max");
    /// In 1/10000.
    const Column<float> getEffect = column("effect");
    const Column<int> getUseLevel = column("useLevel");
    /// The inventory offers to use or combine it.
    const Column<bool> getApplyUse = column("applyUse");
    /// Its price in diamonds.
    const Column<int> getMoney = column("money");
    const Column<std::string> getDesc = column("desc");
    /// How many props of type 3 make one.
    const Column<int> getCombine = column("combine");
    const Column<int> getHeroid = column("heroid");
    const Column<int> getItem1 = column("item1");
    const Column<int> getItem2 = column("item2");
    const Column<int> getItem3 = column("item3");
    const Column<int> getItem1Num = column("item1Num");
    const Column<int> getItem2Num = column("item2Num");
    const Column<int> getItem3Num = column("item3Num");

private:
    int m_iCount = 0;
};
