/*
 * Keeps what a lord can collect for signing in, being active, rising in level and inviting others,
 * and hands it out. Most of it lives in a GiftBook, which is read from the lord's saved progress,
 * changed in memory and written back only by keep(). The month of logins stands apart in its own
 * message, which openMonth brings up to date before it is read. The handlers check a claim, mark
 * it as taken and then give the reward, while noteActivity and thankForInvitation fill the book
 * from what happens in the world.
 */
#include <fmt/format.h>
#include <fmt/ranges.h>

#include "base/NumberText.h"
#include "base/TimeText.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseGiftActivity.h"
#include "localdb/rows/BaseGiftInvite.h"
#include "localdb/rows/BaseGiftLevel.h"
#include "model/activities/LoginDays.h"
#include "model/activities/SignIn.h"
#include "model/shop/Bounty.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

/// What a lord does to be called active: each brings points once a day.
constexpr std::string_view kLivelyDeeds[] = {
    "roleSignInGame", "levy",         "upgrade",     "upgradeTech", "produceStart",   "train",
    "quicklyTrain",   "groupTroop",   "actionStart", "lottery",     "makeAWish",      "sendMessage",
    "resourceBuy",    "resourceSell", "startCopy",   "drunkery",    "blackMarketBuy", "helpAllCoolingClear"};
// A deed counts once a day, so the eighteen above bring 90 points at most.
constexpr int kPointsOfDeed = 5;
/// A daily mission brings some each time.
constexpr std::string_view kMissionReward = "getDailyTaskAward";
constexpr int kPointsOfMission = 2;
// With 90 points from deeds, five missions at 2 points each reach this; anything beyond is lost.
constexpr int kMostPoints = 100;

/// How far a lord is with his gifts. The text that his client gets keeps most of it; the message's operands tell when
/// he last signed in, when he was last active, and what he did on that day.
class GiftBook {
public:
    // Reads the parts that toText has written, in the same order. Part 2, the VIP level, and part
    // 3, the role level, are skipped, since toText takes them fresh from the role.
    GiftBook(Lord& lord, int64_t now) : m_oLord(lord), m_lNow(now) {
        const getGiftProgress& kept = lord.state.getgiftprogress();
        std::vector<std::vector<std::string>> parts;
        for (const std::string& part : splitStr(kept.progress(), ":")) parts.push_back(splitStr(part, ","));
        // A lord without progress has too few parts. Each one filled in holds one text, so that
        // the reads of [0] and back() below find something.
        parts.resize(7, {""});
        signedDay = string2int(parts[0][0]);
        points = string2int(parts[1][0]);
        boxes = parts[1].back();
        levels = readNumbers(parts[4]);
        invited = string2int(parts[5][0]);
        invitations = readNumbers(parts[6]);
        if (kept.inputmeta_size() > 0) signedIn = string2int64(kept.inputmeta(0));
        if (kept.inputmeta_size() > 1) active = string2int64(kept.inputmeta(1));
        for (int i = 2; i < kept.inputmeta_size(); ++i) deeds.push_back(kept.inputmeta(i));
        // Keeps one digit for each chest row, also for a new lord or when rows were added, because
        // the chests are looked up by the same index.
        boxes.resize(rowsOf<BaseGiftActivity>().getRows().size(), '0');
        // On a later game day the points, the chests and the deeds begin anew, while the sign-in,
        // the levels and the invitations stay. This changes only the book; the lord's saved state
        // follows with the next keep().
        if (getGameDay(active) == getGameDay(now)) return;
        points = 0;
        std::ranges::fill(boxes, '0');
        deeds.clear();
        active = now;
    }

    // The operands go in the order in which the constructor reads them: last sign-in, last
    // activity, then the deeds. It saves signedDay, the day he really took, and not the one that
    // getSignInDay offers him.
    void keep() const {
        getGiftProgress& kept = *m_oLord.state.mutable_getgiftprogress();
        kept.set_progress(toText(signedDay));
        kept.clear_inputmeta();
        kept.add_inputmeta(std::to_string(signedIn));
        kept.add_inputmeta(std::to_string(active));
        for (const std::string& deed : deeds) kept.add_inputmeta(deed);
    }
    // Day 3 taken today, 25 points, four chests, VIP level 1, role level 12, gifts of levels 5 and
    // 10 taken and nobody invited reads "3,2:25,1000:1,0:12:5,10:0:". The day is passed in because
    // the client is told the day on offer, while the saved text needs the day last taken.
    std::string toText(int day) const {
        const auto& role = m_oLord.getRole();
        return fmt::format("{},{}:{},{}:{},0:{}:{}:{}:{}", day, isSignedIn() ? 2 : 1, points, boxes, role.viplevel(),
                           role.level(), fmt::join(levels, ","), invited, fmt::join(invitations, ","));
    }

    bool isSignedIn() const { return getGameDay(signedIn) == getGameDay(m_lNow); }
    /// Who left a day out begins again. What a new lord is promised for his second day is there, whether he took his
    /// first gift or not.
    int getSignInDay() const {
        // Game days since the last sign-in. After day 3, the next game day offers 4, and two game
        // days later it is 1 again. The remainder brings whoever took day kSignInDays back to 1.
        const int64_t away = getGameDay(m_lNow) - getGameDay(signedIn);
        if (signedIn == 0 && getServiceDay(m_oLord, m_lNow) == 2) return 2;
        return away == 0 ? signedDay : away == 1 ? signedDay % kSignInDays + 1 : 1;
    }

    // The last day of the sign-in round that he took, 0 before the first.
    int signedDay;
    int64_t signedIn = 0;
    int points;
    /// A digit for each chest of the day: 2 when he has taken it.
    std::string boxes;
    // Moves on only when the game day changes, so it marks the day to which points, boxes and
    // deeds belong.
    int64_t active = 0;
    std::vector<std::string> deeds;
    // Demands of the gifts already taken, not row numbers: the role levels here, the counts of
    // invited lords in invitations.
    std::vector<int> levels;
    int invited;
    std::vector<int> invitations;

private:
    static std::vector<int> readNumbers(const std::vector<std::string>& texts) {
        std::vector<int> numbers;
        for (const std::string& text : texts) {
            // Drops zeros, so that an empty part of the text gives an empty list instead of a gift
            // taken for 0.
            if (string2int(text) != 0) numbers.push_back(string2int(text));
        }
        return numbers;
    }

    Lord& m_oLord;
    int64_t m_lNow;
};

bool isTaken(const std::vector<int>& taken, int one) {
    return std::ranges::find(taken, one) != taken.end();
}

/// Whether a lord could take one of the gifts for which he has to reach something.
template <class Row>
bool hasOneLeft(const Column<int> Row::*demand, int reached, const std::vector<int>& taken) {
    // The demand itself serves as the key of a gift, as in takeOne, so two rows with the same
    // demand would count as one gift.
    return std::ranges::any_of(rowsOf<Row>().getRows(), [&](const Ref<Row>& row) {
        const int needed = (row.get()->*demand)();
        return needed <= reached && !isTaken(taken, needed);
    });
}

/// The row that he asks for, when he has reached it and not taken it yet.
template <class Row>
const Row* takeOne(const Column<int> Row::*demand, int64_t asked, int reached, std::vector<int>& taken) {
    for (const Ref<Row>& row : rowsOf<Row>().getRows()) {
        const int needed = (row.get()->*demand)();
        if (needed != asked || needed > reached || isTaken(taken, needed)) continue;
        // Marks the gift in the caller's book at once. The caller has to keep() the book, or the
        // gift could be taken again.
        taken.push_back(needed);
        return row.get();
    }
    return nullptr;
}

// The month of logins.

struct LoginPrize {
    int item;
    int count;
    /// From this VIP level on it is twice as much; 0 for nobody.
    int vip = 0;
    bool isEquipment = false;
};
/// Whoever has just come grasps the first ones at once; tools follow when he has used some.
constexpr LoginPrize kLoginPrizes[] = {
    {15013, 20},       {15015, 1},     {15010, 20},    {15026, 3},  {15002, 2},  {15017, 2}, {15013, 30, 1},
    {15001, 1},        {15012, 10000}, {15018, 2},     {15003, 1},  {15010, 30}, {15027, 2}, {2, 1, 0, true},
    {15012, 20000, 2}, {15023, 1},     {15006, 1},     {15010, 50}, {15045, 2},  {15029, 1}, {15013, 60, 3},
    {15001, 3},        {15024, 1},     {15012, 50000}, {15028, 2},  {15010, 80}, {15025, 1}, {9, 1, 0, true}};
// Follows the table, now 28 days; a longer table makes a longer month.
constexpr int kDaysOfMonth = static_cast<int>(std::size(kLoginPrizes));
constexpr int kDoubled = 2;

using Day = getLoginMsg::LoginAward;

// Fills in what the day offers but leaves its status alone, so openMonth can call it for days that
// were already claimed.
void describeDay(int number, const LoginPrize& prize, int townHall, Day& day) {
    day.set_awardid(number);
    day.set_awardtype(prize.isEquipment ? 1 : 0);
    day.set_itemid(prize.item);
    // The count hangs on the town hall, so it is worked out anew each time the month is opened.
    // Equipment keeps its plain count.
    day.set_awardcount(prize.isEquipment ? prize.count : getBounty(prize.item, prize.count, townHall));
    if (prize.vip == 0) return;
    day.set_doubleneedvip(prize.vip);
    day.set_doubletimes(kDoubled);
}

// A day counts as a login once it was opened, claimed or not. A day that he made up for is claimed
// and counts as well.
bool wasThere(const Day& day) {
    return day.awardstatus() == NodeMsg::kClaimable || day.awardstatus() == NodeMsg::kClaimed;
}

/// As it stands today, when the lord is there. The message's operand tells when the month began.
getLoginMsg& openMonth(Lord& lord, int64_t now) {
    getLoginMsg& month = *lord.state.mutable_getloginmsg();
    const int64_t begun = month.inputmeta_size() > 0 ? string2int64(month.inputmeta(0)) : 0;
    int64_t today = getGameDay(now) - getGameDay(begun);
    // Without an operand the month has begun at 0, which is far enough back to start one here.
    // Clearing also drops the number of days made up for, so that price begins at 10 again.
    if (today >= kDaysOfMonth) {
        today = 0;
        month.Clear();
        month.add_inputmeta(std::to_string(now));
    }
    for (int i = 0; i < kDaysOfMonth; ++i) {
        Day& day = i < month.loginaward_size() ? *month.mutable_loginaward(i) : *month.add_loginaward();
        describeDay(i + 1, kLoginPrizes[i], lord.getLevel(iTYPE_TOWN_HALL), day);
        // Only days still ahead change. If he comes on the first and the fourth day, the second
        // and third become missed, the fourth claimable, and the first stays claimable if he
        // hasn't taken it.
        if (i > today || day.awardstatus() != NodeMsg::kAhead) continue;
        day.set_awardstatus(i == today ? NodeMsg::kClaimable : NodeMsg::kMissed);
    }
    month.set_logindaycount(static_cast<int>(std::ranges::count_if(month.loginaward(), wasThere)));
    // The price of the next day made up for: 10 at first, 20 after one, and 100 from the tenth on.
    month.set_nextbuyawardmoney(std::min(10 * (month.addlogintimes() + 1), 100));
    return month;
}

// The reply is a copy, so the operand with the month's beginning is removed from the answer and
// stays in the lord's state.
int tellMonth(const Ask& ask, getLoginMsg& reply) {
    reply = openMonth(ask.lord(), ask.world.now());
    reply.clear_inputmeta();
    return kDone;
}

// Equipment becomes a new piece with an id of its own and is never doubled. For props, an
// awardcount of 30 that doubles from VIP level 1 comes as 60.
void give(const Ask& ask, const Day& day, getLoginAward& reply) {
    Lord& lord = ask.lord();
    if (day.awardtype() != 0) {
        auto& piece = *lord.getEquipment()->Add();
        piece.set_id(ask.world.makeId());
        piece.set_baseequipmentid(day.itemid());
        auto& told = *reply.add_awardequipment();
        told.set_equipid(piece.id());
        told.set_baseequipid(day.itemid());
        return;
    }
    const bool isDoubled = day.doubleneedvip() > 0 && lord.getRole().viplevel() >= day.doubleneedvip();
    const int count = day.awardcount() * (isDoubled ? day.doubletimes() : 1);
    lord.addProps(day.itemid(), count);
    auto& told = *reply.add_awardprop();
    told.set_propid(day.itemid());
    told.set_propcount(count);
}

/// The operands: the lord, the day, and whether he makes up for it.
int rewardLogin(const Ask& ask, getLoginAward& reply) {
    getLoginMsg& month = openMonth(ask.lord(), ask.world.now());
    const int64_t number = ask.number(1);
    const bool makesUp = ask.flag(2);
    Day* day = findIn(month.mutable_loginaward(), [=](const Day& one) { return one.awardid() == number; });
    // Makes up only for a missed day and takes only a claimable one. A day ahead or already
    // claimed fits neither.
    if (day == nullptr || day->awardstatus() != (makesUp ? NodeMsg::kMissed : NodeMsg::kClaimable)) return kRefused;
    if (makesUp) {
        // The price was set by openMonth above, before this day is counted. The first day made up
        // for costs 10, and openMonth at the end, with the count raised to 1, tells 20 as the next
        // price.
        if (!ask.lord().pay({.diamonds = month.nextbuyawardmoney()})) return kTooPoor;
        reply.set_moneycost(month.nextbuyawardmoney());
        month.set_addlogintimes(month.addlogintimes() + 1);
    }
    day->set_awardstatus(NodeMsg::kClaimed);
    give(ask, *day, reply);
    reply.set_nextmoneycost(openMonth(ask.lord(), ask.world.now()).nextbuyawardmoney());
    return kDone;
}

// What else the welfare centre has.

/// So that the client shows which chests he can open.
void markReached(GiftBook& book) {
    // Turns 0 into 1 and leaves 2 alone, so a chest that was taken doesn't open again. With 25
    // points, chests that ask for 20 or 25 open and one that asks for 30 stays shut.
    const auto& chests = rowsOf<BaseGiftActivity>().getRows();
    for (size_t i = 0; i < chests.size(); ++i) {
        if (book.boxes[i] == '0' && book.points >= chests[i]->getDemand()) book.boxes[i] = '1';
    }
}

// The marks for open chests serve only this answer, as the book isn't kept. Opening the month does
// change the lord's state.
int tellProgress(const Ask& ask, getGiftProgress& reply) {
    Lord& lord = ask.lord();
    GiftBook book(lord, ask.world.now());
    markReached(book);
    reply.set_progress(book.toText(book.getSignInDay()));
    // Each page of the welfare centre with whether something waits there. It asks the same
    // conditions as the rewards below, so a page that is shown has something to take.
    const std::pair<GiftKind, bool> pages[] = {
        {GiftKind::SignIn, !book.isSignedIn()},
        {GiftKind::LoginDays,
         findIn(&openMonth(lord, ask.world.now()).loginaward(),
                [](const Day& day) { return day.awardstatus() == NodeMsg::kClaimable; }) != nullptr},
        {GiftKind::Liveness, book.boxes.find('1') != std::string::npos},
        {GiftKind::Level, hasOneLeft(&BaseGiftLevel::getLevel, lord.getRole().level(), book.levels)},
        {GiftKind::Achievements, hasAchieved(lord)},
        {GiftKind::Invitations, hasOneLeft(&BaseGiftInvite::getCount, book.invited, book.invitations)}};
    for (const auto& [page, waits] : pages) {
        if (waits) reply.add_awardscanget(static_cast<int>(page));
    }
    return kDone;
}

/// The operands: the lord, and the day.
int rewardSignIn(const Ask& ask, roleSignInGame& reply) {
    Lord& lord = ask.lord();
    const int64_t now = ask.world.now();
    GiftBook book(lord, now);
    const BaseGiftSgin* day = rowsOf<BaseGiftSgin>().find(book.getSignInDay());
    // The client has to name the day that is on offer, so a request made for another day is
    // refused.
    if (book.isSignedIn() || day == nullptr || ask.number(1) != day->getDate()) return kRefused;
    book.signedDay = day->getDate();
    book.signedIn = now;
    book.keep();
    // The experience grows out of the day of service, not the sign-in day, and the reply tells the
    // same number that he earns.
    reply.set_addexp(getSignInExperience(getServiceDay(lord, now)));
    lord.earn({.coin = day->getCoin(),
               .diamonds = day->getMoney(),
               .exploit = day->getExploit(),
               .soul = day->getSoul(),
               .experience = reply.addexp()});
    return kDone;
}

/// The operands: the lord, the chest, and his city.
int openDailyChest(const Ask& ask, getLivenessAward&) {
    GiftBook book(ask.lord(), ask.world.now());
    markReached(book);
    const auto& chests = rowsOf<BaseGiftActivity>().getRows();
    for (size_t i = 0; i < chests.size(); ++i) {
        // Only a chest that markReached has just opened passes; one out of reach is still 0 and
        // one taken is 2. The 2 is kept before the goods are given.
        if (chests[i]->getId() != ask.number(1) || book.boxes[i] != '1') continue;
        book.boxes[i] = '2';
        book.keep();
        ask.lord().earn({.grain = chests[i]->getGrain(),
                         .iron = chests[i]->getIron(),
                         .coin = chests[i]->getCoin(),
                         .diamonds = chests[i]->getMoney()});
        return kDone;
    }
    return kRefused;
}

/// The operands: the lord, and the level.
int rewardLevel(const Ask& ask, getRoleLevelAward&) {
    Lord& lord = ask.lord();
    GiftBook book(lord, ask.world.now());
    const BaseGiftLevel* gift = takeOne(&BaseGiftLevel::getLevel, ask.number(1), lord.getRole().level(), book.levels);
    if (gift == nullptr) return kRefused;
    book.keep();
    const std::pair<int, int> props[] = {{gift->getProperty1Id(), gift->getProperty1Count()},
                                         {gift->getProperty2Id(), gift->getProperty2Count()},
                                         {gift->getProperty3Id(), gift->getProperty3Count()},
                                         {gift->getProperty4Id(), gift->getProperty4Count()}};
    for (const auto& [prop, count] : props) {
        // A property id of 0 is an empty place in the row.
        if (prop != 0) lord.addProps(prop, count);
    }
    return kDone;
}

/// The operands: the lord, and how many he has invited for it.
int rewardInvitations(const Ask& ask, getInviteRoleAward&) {
    GiftBook book(ask.lord(), ask.world.now());
    const BaseGiftInvite* gift = takeOne(&BaseGiftInvite::getCount, ask.number(1), book.invited, book.invitations);
    if (gift == nullptr) return kRefused;
    book.keep();
    ask.lord().earn({.coin = gift->getCoin(), .diamonds = gift->getMoney(), .soul = gift->getSoul()});
    return kDone;
}

}  // namespace

// Counts from 1: the game day of the opening is day 1, the next one day 2.
int getServiceDay(const Lord& lord, int64_t now) {
    return static_cast<int>(getGameDay(now) - getGameDay(lord.getLogin().openservertime()) + 1);
}

// Achievements hear of each deed, also of those that bring no points here. A mission scores each
// time, another deed only if it isn't yet in the day's list. With 98 points, either one ends at
// 100.
void noteActivity(World& world, Lord& lord, const std::string& deed) {
    noteAchievements(world, lord, deed);
    const bool isMission = deed == kMissionReward;
    if (!isMission && std::ranges::find(kLivelyDeeds, deed) == std::end(kLivelyDeeds)) return;
    GiftBook book(lord, world.now());
    if (!isMission) {
        if (std::ranges::find(book.deeds, deed) != book.deeds.end()) return;
        book.deeds.push_back(deed);
    }
    book.points = std::min(book.points + (isMission ? kPointsOfMission : kPointsOfDeed), kMostPoints);
    book.keep();
}

void thankForInvitation(World& world, const std::string& code) {
    Lord* host = world.findLord([&code](const Lord& lord) { return lord.getRole().inviteno() == code; });
    // An empty code thanks nobody, even if the search has met a lord who has no code himself.
    if (host == nullptr || code.empty()) return;
    GiftBook book(*host, world.now());
    ++book.invited;
    book.keep();
}

void addGifts(World& world) {
    world.on(tellProgress);
    world.on(tellMonth);
    world.on(rewardLogin);
    world.on(rewardSignIn);
    world.on(openDailyChest);
    world.on(rewardLevel);
    world.on(rewardInvitations);
}
