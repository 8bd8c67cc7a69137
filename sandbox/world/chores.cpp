/*
 * Gives a lord a few chores for the day, counts his deeds towards them and pays him for those that
 * are finished. getToday is the way in for all of it: it returns the list saved with the lord, and
 * makes a new one when the day has changed. countForToday moves the counters as messages come in,
 * finishAll finishes chores for diamonds, and rewardChore pays out. The saved list carries its own
 * bookkeeping in its operands, which tellToday strips before answering.
 */
#include <array>

#include "base/TimeText.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "localdb/rows/BaseVip.h"
#include "model/ModelTypes.h"
#include "sandbox/world/Missions.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

// A chore moves forward through these and not back until a new list is made, which is what keeps a
// reward from being paid twice.
enum ChoreStatus { kToDo = 0, kFinished = 1, kTaken = 2 };

/// What the day may ask for: how often, and the messages that count for it.
struct Chore {
    int id;
    // Compared with the sum of what countFor returns, so for 18003 it is an amount taken from the
    // deeds and not a number of messages.
    int times;
    std::array<std::string_view, 4> messages;
};
constexpr Chore kChores[] = {
    {18001, 1, {"levy"}},
    {18002, 1, {"upgrade"}},
    {18003, 20, {"produceStart"}},
    {18004, 1, {"train", "quicklyTrain"}},
    {18005, 1, {"startCopy"}},
    {18006, 1, {"battleEnd"}},
    {18007, 1, {"makeAWish"}},
    {18008, 1, {"lottery", "tensLottery"}},
    {18009, 1, {"resourceSell", "resourceBuy", "blackMarketBuy", "blackMarketSell"}},
    {18010, 1, {"sendMessage"}},
};
constexpr int kEveryDay[] = {18001, 18002, 18004};
/// Two of those that a lord can do come as well, each day others.
constexpr int kInTurn[] = {18003, 18006, 18009, 18010, 18005, 18007, 18008};

// What belongs to them.
constexpr int kSoldiers = 18003;
constexpr int kCopies = 18005;
constexpr int kRobbers = 18006;
constexpr int kTrade = 18009;

// The id must be in kChores, as the result of the search is used unchecked. That holds for ids in
// saved lists too, so an id taken out of the table could still be asked for on the same day.
const Chore& getChore(int id) {
    return *std::ranges::find(kChores, id, &Chore::id);
}

bool canDo(const World& world, const Lord& lord, int id) {
    constexpr int kOpensCopies = 17038;
    if (id == kTrade && lord.getLevel(iTYPE_TOWN_MARKET) == 0) return false;
    if (id == kCopies && getMission(lord) <= kOpensCopies) return false;
    // Only the first message decides, so the order of the names within a chore matters.
    return world.answers(std::string(getChore(id).messages[0]));
}

std::vector<int> chooseChores(const World& world, const Lord& lord, int64_t day) {
    constexpr size_t kMore = 2;
    std::vector<int> open;
    for (const int id : kInTurn) {
        if (canDo(world, lord, id)) open.push_back(id);
    }
    std::vector<int> chosen(std::begin(kEveryDay), std::end(kEveryDay));
    // The day moves the start by two places. With all seven open, day 10 gives places 6 and 0,
    // which are 18008 and 18003. With one open only that one is added, and with none the loop does
    // not run, so nothing is divided by zero.
    for (size_t i = 0; i < std::min(kMore, open.size()); ++i)
        chosen.push_back(open[(static_cast<size_t>(day) * kMore + i) % open.size()]);
    return chosen;
}

/// The operands of a lord's list keep the day, and how often he has done each.
getDailyTaskList& getToday(const World& world, Lord& lord) {
    constexpr int kLetterComes = 17017;
    constexpr int kChoresForALevel = 125;
    constexpr int kCoins = 100;
    getDailyTaskList& today = *lord.state.mutable_getdailytasklist();
    const int64_t day = getGameDay(world.now());
    // A list that holds the day alone does not count as known. It is made anew at each call, so
    // the chores appear on the very day the lord gets past the mission checked below.
    const bool isKnown = today.inputmeta_size() > 1 && today.inputmeta(0) == std::to_string(day);
    if (isKnown) return today;
    today.Clear();
    today.add_inputmeta(std::to_string(day));
    if (getMission(lord) <= kLetterComes) return today;
    const int level = lord.getRole().level();
    const BaseRoleCfg* next = rowsOf<BaseRoleCfg>().find(level + 1);
    for (const int id : chooseChores(world, lord, day)) {
        auto& task = *today.add_dailytaskinfo();
        task.set_taskid(id);
        task.set_taskstatus(kToDo);
        // Rewards are fixed when the list is made; a level gained later in the day does not change
        // them.
        task.set_gcoin(kCoins * level);
        task.set_gexperience(next != nullptr ? next->getExperience() / kChoresForALevel : 0);
        today.add_inputmeta("0");
    }
    return today;
}

/// How often this counts for it.
int countFor(const Chore& chore, std::string_view message, const MissionDeed& deed) {
    constexpr int kWildLand = 6;
    if (std::ranges::find(chore.messages, message) == chore.messages.end()) return 0;
    // A deed that brings no value counts as nothing here, and the chore stays as it was.
    if (chore.id == kSoldiers) return deed.value.value_or(0);
    return chore.id != kRobbers || deed.kind == kWildLand ? 1 : 0;
}

/// The operand is the lord.
int tellToday(const Ask& ask, getDailyTaskList& reply) {
    reply = getToday(ask.world, ask.lord());
    reply.clear_inputmeta();
    return kDone;
}

/// The operands: the lord, and the task.
int rewardChore(const Ask& ask, getDailyTaskAward&) {
    auto* tasks = getToday(ask.world, ask.lord()).mutable_dailytaskinfo();
    auto* task = findIn(tasks, [&ask](const auto& one) { return one.taskid() == ask.number(1); });
    if (task == nullptr || task->taskstatus() == kTaken) return kUnknown;
    if (task->taskstatus() != kFinished) return kNotYet;
    task->set_taskstatus(kTaken);
    ask.lord().earn({.coin = task->gcoin(), .experience = task->gexperience()});
    return kDone;
}

/// Diamonds do the rest of the day's work.
int finishAll(const Ask& ask, autoAccomplishDailyTask& reply) {
    constexpr int kPrice = 10;
    const BaseVip* vip = rowsOf<BaseVip>().find(ask.lord().getRole().viplevel());
    if (vip == nullptr || !vip->getAutoDailyMission()) return kTooLow;
    auto& tasks = *getToday(ask.world, ask.lord()).mutable_dailytaskinfo();
    const auto isToDo = [](const auto& task) { return task.taskstatus() == kToDo; };
    const auto price = static_cast<int>(kPrice * std::ranges::count_if(tasks, isToDo));
    if (!ask.lord().pay({.diamonds = price})) return kTooPoor;
    for (auto& task : tasks) {
        // Finished, not taken: the lord still has to claim each reward through rewardChore.
        if (isToDo(task)) task.set_taskstatus(kFinished);
    }
    reply.set_needmoney(price);
    return kDone;
}

}  // namespace

void countForToday(World& world, Lord& lord, MessageName message, const MissionDeed& deed) {
    if (lord.getAccount().empty()) return;
    getDailyTaskList& today = getToday(world, lord);
    for (int i = 0; i < today.dailytaskinfo_size(); ++i) {
        auto& task = *today.mutable_dailytaskinfo(i);
        const Chore& chore = getChore(task.taskid());
        const int count = countFor(chore, message.getRoute()->message, deed);
        if (count == 0 || task.taskstatus() != kToDo) continue;
        // Operand 0 is the day, so the counter of task i stands at i + 1. Tasks and counters must
        // be added together and in the same order, as getToday does.
        std::string& done = *today.mutable_inputmeta(i + 1);
        done = std::to_string(std::atoi(done.c_str()) + count);
        // Going past the goal is fine: 12 and then 10 make 22, which finishes a chore of 20. After
        // that the counter stands still.
        if (std::atoi(done.c_str()) < chore.times) continue;
        task.set_taskstatus(kFinished);
        informClientTaskFinish news;
        news.set_taskid(task.taskid());
        if (world.isPlayed(lord)) world.tell(lord, news);
    }
}

void addChores(World& world) {
    world.on(tellToday);
    world.on(rewardChore);
    world.on(finishAll);
}
