/*
 * Loads the prizes of both wheels, chooses how a draw is paid, and settles cost and prizes here
 * once the server has answered. takePrizes must have filled m_vecPrizes before getPrize or
 * listFinest is called, as both index it without a check. A single draw uses the daily draws
 * first, then the earned ones, then diamonds. Earned draws aren't stored: they follow from the
 * diamonds spent on a pool, divided by its unit. So paying raises that sum, and using an earned
 * draw takes one unit off it again.
 */
#include "model/shop/TreasureDraw.h"

#include <algorithm>
#include <functional>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/TimeText.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseProperty.h"
#include "localdb/rows/BaseVip.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/Change.h"
#include "model/Grant.h"
#include "model/Records.h"
#include "model/city/CoolingManager.h"
#include "model/city/ResourceChange.h"
#include "model/guide/MissionManager.h"
#include "protocol/VLProtocol.pb.h"

namespace {

// The itemtype of equipment; entries with another one are read as props.
constexpr int kEquipmentPrize = 1;

/// How a single draw is paid.
enum class Payment : int { Daily = 0, Diamonds = 1, Earned = 2 };

int getSpending(Pool pool) {
    return pool == Pool::Folk ? getMyRole()->getCurrFolkLotCosts() : getMyRole()->getCurrKindomLotCosts();
}
void addSpending(Pool pool, int diamonds) {
    // Added in 64 bits, so the sum can't overflow before toInt narrows it. The diamonds are
    // negative when an earned draw is used up.
    const int spending = toInt(int64_t{getSpending(pool)} + diamonds);
    if (pool == Pool::Folk) {
        getMyRole()->setCurrFolkLotCosts(spending);
    } else {
        getMyRole()->setCurrKindomLotCosts(spending);
    }
}
/// What has to be spent for a draw that costs nothing.
int getUnit(Pool pool) {
    // A negative setting becomes 0, and getEarnedDraws and getSaving test for 0 before they
    // divide.
    return std::max(
        pool == Pool::Folk ? TreasureDraw::sm_iFolkFreeDiamondCount : TreasureDraw::sm_iKindomFreeDiamondCount, 0);
}

// The diamonds are for the whole batch and are taken once, while the count of paid draws gets one
// call per draw: ten folk draws take 40 diamonds and make ten calls.
void payDraws(Pool pool, int diamonds, int draws, int64_t made) {
    changeResoure(RsType::Diamond, -diamonds);
    addSpending(pool, diamonds);
    CoolingManager& cooling = *CoolingManager::sharedInstance();
    for (int i = 0; i < draws; ++i) {
        pool == Pool::Folk ? cooling.addingMoneyFlokUsedCount(made) : cooling.addingMoneyKingUsedCount(made);
    }
}

void payOne(Pool pool, Payment payment, int64_t made) {
    switch (payment) {
        case Payment::Daily:
            return CoolingManager::sharedInstance()->reduceFreeRewardCount(made);
        case Payment::Earned:
            // With a unit of 100 and 250 spent there are two earned draws; this leaves 150, and so
            // one. No diamonds are taken, and the count of paid draws stays.
            return addSpending(pool, -getUnit(pool));
        case Payment::Diamonds:
            return payDraws(pool, getDrawPrice(pool).one, 1, made);
    }
}

// Cell 0 is entry 15 of the reply, and cell 15 is entry 0. There must be at least kPrizesOfPool
// entries, which takePrizes checks for both pools; further ones are ignored.
template <class List>
void readPool(const List& entries, Rewards& prizes) {
    // The wheel begins with the last one.
    for (int i = kPrizesOfPool - 1; i >= 0; --i) {
        const auto& entry = entries[i];
        if (entry.itemtype() == kEquipmentPrize) {
            prizes.push_back({EquipmentReward{entry.itemid()}, entry.itemcount()});
        } else {
            prizes.push_back({entry.itemid(), entry.itemcount()});
        }
    }
}

// These pieces carry the server's number, unlike those of readPool, whose id stays 0. Each is a
// reward of its own with the amount 1.
template <class List>
Rewards readPieces(const List& pieces) {
    Rewards rewards;
    for (const auto& piece : pieces) {
        rewards.push_back({EquipmentReward{piece.baseequipmentid(), piece.equipmentid()}});
    }
    return rewards;
}

/// Equipment before all else, and the rarest of it; then what costs most.
int64_t getWorth(const Reward& prize) {
    // Lifts equipment above props worth less than this. A piece of quality 4 is worth 1000000004,
    // and one of an unknown kind still ranks as equipment.
    constexpr int64_t kEquipment = 1'000'000'000;
    if (const auto* piece = std::get_if<EquipmentReward>(&prize.what)) {
        const BaseWeapon* kind = rowsOf<BaseWeapon>().find(piece->kind);
        return kEquipment + (kind != nullptr ? kind->getQuality() : 0);
    }
    constexpr int kDiamonds = 15013;
    // Diamonds are their own measure: 50 of them are worth 50. Here the prize must be a prop,
    // since std::get throws for other kinds; readPool makes only props and equipment.
    if (std::get<int>(prize.what) == kDiamonds) return prize.amount;
    const BaseProperty* prop = rowsOf<BaseProperty>().find(std::get<int>(prize.what));
    return prop != nullptr ? prop->getMoney() * prize.amount : 0;
}

}  // namespace

void TreasureDraw::reqPrizes(const Callback<int>& answered) {
    requestChange("getLotteryConfigInfo", {getMyRoleId()}, answered,
                  [self = Ref(this)](const getLotteryConfigInfo& reply) { return self->takePrizes(reply); });
}

int TreasureDraw::takePrizes(const getLotteryConfigInfo& config) {
    // Both wheels are checked before anything is cleared, so a short reply leaves the earlier
    // prizes and units as they were.
    if (config.folklotteryprop_size() < kPrizesOfPool || config.kindomlotteryprop_size() < kPrizesOfPool) {
        LOG_ERROR("The wheels have %d and %d prizes", config.folklotteryprop_size(), config.kindomlotteryprop_size());
        return kUnanswered;
    }
    m_vecPrizes.clear();
    // The folk's prizes must go in first: getPrize finds the kingdom's behind them.
    readPool(config.folklotteryprop(), m_vecPrizes);
    readPool(config.kindomlotteryprop(), m_vecPrizes);
    sm_iFolkFreeDiamondCount = config.folkrewardcosts();
    sm_iKindomFreeDiamondCount = config.kindomrewardcosts();
    return iSUCCESS;
}

// The cell must be from 0 to 15. Cell 3 of the kingdom is at index 19. Only the returned copy is
// doubled, so asking twice doesn't double twice.
Reward TreasureDraw::getPrize(Pool pool, int cell) const {
    Reward prize = m_vecPrizes[static_cast<size_t>(pool == Pool::Folk ? cell : cell + kPrizesOfPool)];
    if (pool == Pool::Kingdom && m_IsDoubled) prize.amount *= 2;
    return prize;
}

Rewards TreasureDraw::listFinest(Pool pool) const {
    Rewards prizes;
    for (int cell = 0; cell < kPrizesOfPool; ++cell) prizes.push_back(getPrize(pool, cell));
    // Stable, so prizes of equal worth keep their order on the wheel.
    std::ranges::stable_sort(prizes, std::greater(), getWorth);
    return prizes;
}

int TreasureDraw::getDailyDraws(Pool pool) const {
    // Only the folk's pool has daily draws. A refusal counts for the game day on which it came, so
    // on the next day the draws show again by themselves.
    const bool hasSome = pool == Pool::Folk && m_lDrawnOut != getGameDay(getMillisServer());
    return hasSome ? CoolingManager::sharedInstance()->getFreeRewardCount() : 0;
}

int TreasureDraw::getEarnedDraws(Pool pool) const {
    const int unit = getUnit(pool);
    return unit > 0 ? getSpending(pool) / unit : 0;
}

// The remainder that getEarnedDraws leaves: 250 spent with a unit of 100 are two draws, and 50 of
// 100 towards the third.
TreasureDraw::Saving TreasureDraw::getSaving(Pool pool) const {
    const int unit = getUnit(pool);
    return {unit > 0 ? getSpending(pool) % unit : 0, unit};
}

int TreasureDraw::getMostDraws(Pool pool) const {
    const BaseVip* vip = getMyBaseVip();
    if (vip == nullptr) return 0;
    return pool == Pool::Folk ? vip->getCountLottery() : vip->getCountLotteryKing();
}

int TreasureDraw::getDrawsLeft(Pool pool) const {
    const CoolingManager& cooling = *CoolingManager::sharedInstance();
    // Earned draws don't lower this, as payOne leaves the count alone for them.
    return getMostDraws(pool) -
           (pool == Pool::Folk ? cooling.getMoneyFlokRewardUsedCount() : cooling.getMoneyKingRewardUsedCount());
}

// The server numbers the cells through both wheels from 1 on: 1 to 16 are the folk's, 17 to 32 the
// kingdom's, so 20 becomes cell 3 there. Other numbers are logged and dropped, which can make the
// result shorter than the list of ids. While no prizes are known all are dropped, so that getPrize
// never indexes an empty list.
std::vector<int> TreasureDraw::readCells(Pool pool, const std::vector<int>& ids) const {
    const int first = pool == Pool::Folk ? 1 : 1 + kPrizesOfPool;
    std::vector<int> cells;
    for (const int id : ids) {
        const bool isThere = id >= first && id < first + kPrizesOfPool && isKnown();
        if (!isThere) {
            LOG_ERROR("There is no prize %d on this wheel", id);
            continue;
        }
        cells.push_back(id - first);
    }
    return cells;
}

void TreasureDraw::give(Pool pool, const std::vector<int>& cells) const {
    for (const int cell : cells) {
        // Equipment comes by itself, with its number.
        const Reward prize = getPrize(pool, cell);
        if (!std::holds_alternative<EquipmentReward>(prize.what)) grant({prize}, Gain::Quiet);
    }
}

// Passes each answer on, but first remembers a refusal. By the time the caller hears of it,
// getDailyDraws is already 0, and another drawOne is paid in a different way.
TreasureDraw::Won TreasureDraw::noticeRefusal(Pool pool, const Won& answered) {
    return {this, [self = Ref(this), pool, answered](int status, const std::vector<int>& cells) {
                if (status == kNoDrawsLeft && pool == Pool::Folk) self->m_lDrawnOut = getGameDay(getMillisServer());
                answered(status, cells);
            }};
}

void TreasureDraw::drawOne(Pool pool, const Won& answered) {
    // Chosen once and captured, so that the reply settles just what the server was told, even if
    // the counts have changed in the meantime.
    const Payment payment = getDailyDraws(pool) > 0    ? Payment::Daily
                            : getEarnedDraws(pool) > 0 ? Payment::Earned
                                                       : Payment::Diamonds;
    requestChange("lottery", {getMyRoleId(), pool, payment}, noticeRefusal(pool, answered),
                  [self = Ref(this), pool, payment, made = getMillisServer()](const lottery& drawn) {
                      // Must come before give, because getPrize reads the flag: the draw that
                      // brings the doubling is doubled too.
                      if (drawn.times() == 2) self->setIsDoubled(true);
                      payOne(pool, payment, made);
                      MissionManager::sharedInstance()->testFinish("lottery");
                      std::vector<int> cells = self->readCells(pool, {drawn.lotteryid()});
                      grant(readPieces(drawn.equipments()), Gain::Quiet);
                      // There is just one cell, so pieces in the reply are already the whole
                      // prize.
                      if (drawn.equipments().empty()) self->give(pool, cells);
                      return cells;
                  });
}

void TreasureDraw::drawTen(Pool pool, const Won& answered) {
    requestChange(
        "tensLottery", {getMyRoleId(), pool}, noticeRefusal(pool, answered),
        [self = Ref(this), pool, made = getMillisServer()](const tensLottery& drawn) {
            if (drawn.times() == 2) self->setIsDoubled(true);
            // Ten at once are cheaper than ten single draws: 40 instead of 50, or 240 instead of
            // 300.
            payDraws(pool, getDrawPrice(pool).ten, 10, made);
            std::vector<int> cells = self->readCells(pool, {drawn.lotteryids().begin(), drawn.lotteryids().end()});
            grant(readPieces(drawn.equipments()), Gain::Quiet);
            // Called even when pieces came, unlike in drawOne: ten cells can mix equipment and
            // props, and give skips the equipment.
            self->give(pool, cells);
            return cells;
        });
}
