#pragma once

#include "localdb/Row.h"

/// The mercenaries on offer for a chapter at one difficulty. The fourth kind costs diamonds.
class BaseLansquenet final : public Row {
public:
    static constexpr const char* kTable = "base_lansquenet";
    using Row::Row;

    /// Null when none are on offer.
    static Ref<BaseLansquenet> createWithId(int chapter, int difficulty);

    const Column<int> getId = column("id");
    const Column<int> getType = column("type");
    const Column<int> getSoilder1 = column("soldier1");
    const Column<int> getCount1 = column("count1");
    const Column<int> getCoin1 = column("coin1");
    const Column<int> getSoilder2 = column("soldier2");
    const Column<int> getCount2 = column("count2");
    const Column<int> getCoin2 = column("coin2");
    const Column<int> getSoilder3 = column("soldier3");
    const Column<int> getCount3 = column("count3");
    const Column<int> getCoin3 = column("coin3");
    const Column<int> getSoilder4 = column("soldier4");
    const Column<int> getCount4 = column("count4");
    const Column<int> getMoney = column("money");
};
