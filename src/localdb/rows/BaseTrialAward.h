/*
 * Maps the awards of a trial stair to fields in the order of their declaration: the id, then six
 * pairs of prop and count.
 */
#pragma once

#include "localdb/Row.h"

/// The ranking awards of a trial stair: three tiers of two props each.
class BaseTrialAward final : public Row {
public:
    static constexpr const char* kTable = "base_trial_award";
    using Row::Row;

    const Column<int> getId = next();
    static constexpr auto kKey = &BaseTrialAward::getId;
    // The first digit is the tier and the second the prop within it: getPropId21 with getPropCt21
    // is the first prop of the second tier.
    const Column<int> getPropId11 = next();
    const Column<int> getPropCt11 = next();
    const Column<int> getPropId12 = next();
    const Column<int> getPropCt12 = next();
    const Column<int> getPropId21 = next();
    const Column<int> getPropCt21 = next();
    const Column<int> getPropId22 = next();
    const Column<int> getPropCt22 = next();
    const Column<int> getPropId31 = next();
    const Column<int> getPropCt31 = next();
    const Column<int> getPropId32 = next();
    const Column<int> getPropCt32 = next();
};
