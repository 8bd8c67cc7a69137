/*
 * Raises a piece of a lord's equipment, either by reinforcement levels or to the next quality at
 * the cost of three pieces like it. Each handler finds the piece by its id among the asking lord's
 * own equipment, checks what can be refused, takes the price and only then draws the luck. So a
 * failed draw has cost its price, while a refused try has cost nothing.
 */
#include <algorithm>
#include <set>

#include "base/NumberText.h"
#include "base/Search.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseWeapon.h"
#include "localdb/rows/BaseWeaponQualityImprove.h"
#include "localdb/rows/BaseWeaponUpgrade.h"
#include "model/heroes/EquipmentRules.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

constexpr int kForgeFailed = 16027;
constexpr size_t kPieces = 4;

using EquipInfo = getEquipmentsInfo::EquipInfo;

// Null for an id that this lord doesn't own. The pointer leads into his equipment list, so it
// holds only until something is erased there.
EquipInfo* findPiece(Lord& lord, int64_t id) {
    return findIn(lord.getEquipment(), [id](const EquipInfo& piece) { return piece.id() == id; });
}

/// What became of it; kRefused when the piece can't come to a higher level.
int reinforceOnce(const Ask& ask, EquipInfo& piece) {
    Lord& lord = ask.lord();
    const BaseWeaponUpgrade* next = rowsOf<BaseWeaponUpgrade>().find(piece.reinforcelevel() + 1);
    // The lord's own level caps the piece as well: at lord level 20, and with
    // kHighestReinforcement not below that, a piece of level 19 may be tried, one of level 20 may
    // not.
    if (next == nullptr || piece.reinforcelevel() >= std::min(lord.getRole().level(), kHighestReinforcement))
        return kRefused;
    const bool byDiamonds = ask.flag(2);
    if (!lord.pay(byDiamonds ? Price{.diamonds = next->getDiamondCost()} : Price{.coin = next->getCoinCost()}))
        return kTooPoor;
    // Chances count in ten-thousandths: with a probability of 2'500, a draw of 2'499 succeeds and
    // one of 2'500 fails.
    if (ask.world.random(10'000) >= (byDiamonds ? next->getDiamondProbability() : next->getCoinProbability()))
        return kForgeFailed;
    piece.set_reinforcelevel(piece.reinforcelevel() + 1);
    return kDone;
}

/// The operands: the lord, the piece, and whether diamonds pay.
int reinforce(const Ask& ask, reinforceEquipment& reply) {
    EquipInfo* piece = findPiece(ask.lord(), ask.number(1));
    if (piece == nullptr) return kUnknown;
    const int outcome = reinforceOnce(ask, *piece);
    // A failed try tells the level too, which is then the unchanged one.
    if (outcome == kDone || outcome == kForgeFailed) reply.set_reinforcelevel(piece->reinforcelevel());
    return outcome;
}

/// The same, until nothing is left to pay with or the piece can't become better.
int reinforceToLimit(const Ask& ask, onekeyReinforceEquipment& reply) {
    EquipInfo* piece = findPiece(ask.lord(), ask.number(1));
    if (piece == nullptr) return kUnknown;
    const int first = reinforceOnce(ask, *piece);
    // Only the first try can refuse the whole request. Later on the same codes just end the loop,
    // and the answer is kDone.
    if (first != kDone && first != kForgeFailed) return first;
    for (int outcome = first; outcome == kDone || outcome == kForgeFailed;) outcome = reinforceOnce(ask, *piece);
    reply.set_reinforcelevel(piece->reinforcelevel());
    reply.set_remaincoin(static_cast<int>(ask.lord().getRole().coin()));
    reply.set_remainmoney(ask.lord().getRole().money());
    return kDone;
}

// Null when the kind has no row, or when no row leads to the quality right after its own.
const BaseWeaponQualityImprove* findStep(const EquipInfo& piece) {
    const BaseWeapon* kind = rowsOf<BaseWeapon>().find(piece.baseequipmentid());
    if (kind == nullptr) return nullptr;
    return findFirst(rowsOf<BaseWeaponQualityImprove>().getRows(),
                     [kind](const auto& row) { return row.getQualityLevel() == kind->getQuality() + 1; });
}

/// The piece, and three others of its kind that nobody wears.
bool belongTogether(const std::vector<EquipInfo*>& pieces) {
    // Nulls are ruled out first, because the checks below look into the pieces.
    if (pieces.size() != kPieces || std::count(pieces.begin(), pieces.end(), nullptr) != 0) return false;
    // An id that was sent twice gives the same pointer twice and leaves fewer than four in the
    // set, so one piece can't be used up for two. The first piece is the one to improve and may be
    // worn.
    const std::set<EquipInfo*> different(pieces.begin(), pieces.end());
    return different.size() == kPieces && std::all_of(pieces.begin() + 1, pieces.end(), [&](const EquipInfo* piece) {
               return piece->heroid() == 0 && piece->baseequipmentid() == pieces[0]->baseequipmentid();
           });
}

/// The operands: the lord, the piece with the three that are used up, and whether diamonds pay.
int advance(const Ask& ask, upgradeEquipment& reply) {
    Lord& lord = ask.lord();
    std::vector<EquipInfo*> pieces;
    for (const std::string& id : splitStr(ask.text(1), ":")) pieces.push_back(findPiece(lord, string2int64(id)));
    // belongTogether has to come first: it makes sure that pieces[0] exists and isn't null.
    const BaseWeaponQualityImprove* step = belongTogether(pieces) ? findStep(*pieces[0]) : nullptr;
    if (step == nullptr) return kRefused;
    EquipInfo& piece = *pieces[0];
    if (piece.reinforcelevel() < step->getImproveLevel()) return kTooLow;
    const bool byDiamonds = ask.flag(2);
    if (!lord.pay(byDiamonds ? Price{.diamonds = step->getDiamondCost()} : Price{.exploit = step->getExploitCost()}))
        return kTooPoor;
    const int chance = byDiamonds ? step->getDiamondProbability() : step->getExploitProbability();
    const bool isBetter = ask.world.random(10'000) < chance;
    // The next quality of a kind is the next row.
    if (isBetter) piece.set_baseequipmentid(piece.baseequipmentid() + 1);
    reply.set_upgraderesult(isBetter ? 1 : 0);
    reply.set_baseequipmentid(piece.baseequipmentid());
    // The ids are copied before anything is erased, since erasing can move the pieces to which the
    // pointers lead. The three are used up whether the draw succeeded or not.
    const std::set<int64_t> used = {pieces[1]->id(), pieces[2]->id(), pieces[3]->id()};
    eraseFrom(lord.getEquipment(), [&used](const EquipInfo& one) { return used.contains(one.id()); });
    return kDone;
}

}  // namespace

void addForge(World& world) {
    world.on(reinforce);
    world.on(reinforceToLimit);
    world.on(advance);
}
