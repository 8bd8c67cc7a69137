/*
 * Works out the size and price of a zone's mercenaries, and what a fight for a gate brings.
 * getMercenaries turns the numbered columns of an offer into one array, and the functions for
 * size, hire and price walk it. Its index is also the digit that a Hiring tests, so the order of
 * the array must stay as it is.
 */
#include "model/activities/CopyRules.h"

#include <cmath>

#include "base/NumberText.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseLansquenet.h"
#include "localdb/rows/CopyDataCfg.h"
#include "localdb/rows/Soldier.h"

std::array<Mercenaries, kMercenaryKinds> getMercenaries(const BaseLansquenet& offer) {
    return {{{offer.getSoilder1(), offer.getCount1(), offer.getCoin1()},
             {offer.getSoilder2(), offer.getCount2(), offer.getCoin2()},
             {offer.getSoilder3(), offer.getCount3(), offer.getCoin3()},
             {offer.getSoilder4(), offer.getCount4(), offer.getMoney()}}};
}

int getTroopSize(const BaseLansquenet& offer) {
    int people = 0;
    for (const Mercenaries& kind : getMercenaries(offer)) {
        const Soldier* soldier = rowsOf<Soldier>().find(kind.soldierType);
        if (soldier != nullptr) people += kind.count * soldier->getPopulation();
    }
    return people;
}

HiringPrice HiringPrice::inDiamonds() const {
    // Rounded up, so a part of a diamond costs a whole one. The diamonds for the last kind are
    // added unchanged.
    return {0, diamonds + toInt(std::ceil(double{exchangeCoinToDiamond(coins)}))};
}

std::vector<std::pair<int, int>> listHired(const BaseLansquenet& offer, const Hiring& hired) {
    std::vector<std::pair<int, int>> teams;
    const auto kinds = getMercenaries(offer);
    for (size_t kind = 0; kind < kinds.size(); ++kind) {
        // A code of 1010 lists the kinds at index 0 and 2.
        if (hired.has(kind)) teams.emplace_back(kinds[kind].soldierType, kinds[kind].count);
    }
    return teams;
}

HiringPrice getHiringPrice(const BaseLansquenet& offer, const Hiring& hiring) {
    const auto kinds = getMercenaries(offer);
    HiringPrice price;
    for (size_t kind = 0; kind < kinds.size(); ++kind) {
        if (!hiring.has(kind)) continue;
        (kind + 1 < kinds.size() ? price.coins : price.diamonds) += kinds[kind].price;
    }
    return price;
}

GateGain getGateGain(const CopyDataCfg& gate, bool hasWon, int stars) {
    if (!hasWon) return {gate.getCoin() / 2, 0};
    // In tenths: two stars make it 1.2 times as much, five make it 1.8 times.
    const int64_t tenths = stars >= 2 && stars <= 5 ? 8 + 2 * stars : 10;
    // Multiplied before it is divided, so that little is cut off: 1005 coins with three stars make
    // 1005 * 14 / 10 = 1407.
    return {gate.getCoin() * tenths / 10, gate.getExperience() * tenths / 10};
}
