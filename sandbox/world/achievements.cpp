/*
 * Keeps, for each line of achievements, the one that a lord strives for now, and stores them in
 * his getRoleFinishAchievement message. Progress comes from two sources: measure() reads it from
 * how the lord stands, and noteFeat() adds up what he does. Judging compares it with the table and
 * marks what can be claimed, and claiming pays diamonds and moves the line on to its next
 * achievement.
 */
#include <numeric>
#include <optional>

#include "localdb/RowTable.h"
#include "model/activities/Achievements.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

using Achievement = getRoleFinishAchievement::AchievementInfo;

/// The lines that follow from how a lord stands. The others count what he does: see FeatKind.
enum Standing { kOfLevel = 1, kOfHall = 2, kOfHeroes = 3, kOfSoldiers = 4, kOfTechs = 8, kOfPlaces = 10 };

constexpr int kTownHall = 10000;
constexpr std::string_view kHelp[] = {"helpCoolingClear", "helpAllCoolingClear", "helpResourceTransport"};

// Null for an id that the table lacks. Such an achievement is never reached in judge(), and can't
// be claimed.
const BaseFruition* findRow(int id) {
    const auto& rows = rowsOf<BaseFruition>().getRows();
    const auto row = std::ranges::find_if(rows, [id](const Ref<BaseFruition>& one) { return one->getId() == id; });
    return row != rows.end() ? row->get() : nullptr;
}

/// Nothing for a line that counts.
std::optional<int> measure(World& world, Lord& lord, int type) {
    // A value found here replaces the stored progress, so it can also fall, for instance when
    // soldiers are lost.
    switch (type) {
        case kOfLevel:
            return lord.getRole().level();
        case kOfHall:
            return lord.getLevel(kTownHall);
        case kOfHeroes:
            return lord.state.getheroesinfo().heroinfo_size();
        case kOfSoldiers:
            return static_cast<int>(countSoldiers(lord));
        case kOfTechs: {
            const auto& techs = lord.getLogin().techinfo();
            // Adds up levels, not techs: two techs at levels 3 and 5 give 8. Those of the alliance
            // are left out.
            return std::accumulate(techs.begin(), techs.end(), 0, [](int sum, const auto& tech) {
                return isOfAlliance(tech.techid()) ? sum : sum + tech.techlevel();
            });
        }
        case kOfPlaces: {
            const Holdings held = findHoldings(world, lord);
            return static_cast<int>(held.places.size() + held.ores.size());
        }
        default:
            return std::nullopt;
    }
}

/// Whether he has just reached it.
bool judge(World& world, Lord& lord, Achievement& one) {
    const BaseFruition* row = findRow(one.achievementid());
    // Progress is brought up to date even when nothing is reached. A line that counts keeps the
    // number it has.
    one.set_progress(measure(world, lord, getAchievementType(one.achievementid())).value_or(one.progress()));
    const auto canGet = static_cast<int>(GiftStatus::CanGet);
    // What can be claimed already is not reported again, so the lord is told once. It also stays
    // claimable if the measured value falls later.
    if (row == nullptr || one.status() == canGet || one.progress() < row->getNeedNum()) return false;
    one.set_status(canGet);
    return true;
}

/// Of each line that is not finished, the achievement that he strives for. He begins with all of them.
auto* getCurrent(Lord& lord) {
    // Must be read before the mutable call, which creates the message. A lord who has finished
    // every line keeps an empty list, and doesn't begin again.
    const bool isNew = !lord.state.has_getrolefinishachievement();
    auto* current = lord.state.mutable_getrolefinishachievement()->mutable_achievementinfo();
    for (int type = 0; isNew && type < kAchievementTypes; ++type) {
        current->Add()->set_achievementid(16'000 + type * kAchievementLevels);
    }
    return current;
}

/// Whoever reaches something is told so, but for what he has behind him when he begins.
void judgeAll(World& world, Lord& lord) {
    const bool isNew = !lord.state.has_getrolefinishachievement();
    for (Achievement& one : *getCurrent(lord)) {
        // judge() stands first so that it runs for a new lord too: he gets the status, but no
        // news.
        if (!judge(world, lord, one) || isNew) continue;
        informClientAchievementFinish news;
        news.set_achievementid(one.achievementid());
        news.set_achievestatus(one.status());
        world.tell(lord, news);
    }
}

int tellAchievements(const Ask& ask, getRoleFinishAchievement& reply) {
    // Judged before the copy, so that the reply shows measured progress as it is now.
    judgeAll(ask.world, ask.lord());
    reply = ask.lord().state.getrolefinishachievement();
    return kDone;
}

/// The operands: the lord, and the achievement.
int rewardAchievement(const Ask& ask, getAchievementAward& reply) {
    Lord& lord = ask.lord();
    const int64_t id = ask.number(1);
    Achievement* one = findIn(getCurrent(lord), [id](const auto& other) { return other.achievementid() == id; });
    const BaseFruition* row = findRow(static_cast<int>(id));
    // The claimed id must be the current one of its line and marked as ready. After a claim the
    // line holds another id or is gone, so the same request can't pay twice.
    if (one == nullptr || row == nullptr || one->status() != static_cast<int>(GiftStatus::CanGet)) return kRefused;
    lord.earn({.diamonds = row->getMoney()});
    // Levels count from 0, so this is the last of its line. The line is removed, and the reply
    // names no next achievement.
    if (getAchievementLevel(one->achievementid()) + 1 == kAchievementLevels) {
        eraseFrom(getCurrent(lord), [id](const auto& other) { return other.achievementid() == id; });
        return kDone;
    }
    // The next id is one higher and the progress stays: who has done 12 where 10 were needed
    // starts the next at 12.
    one->set_achievementid(one->achievementid() + 1);
    one->set_status(static_cast<int>(GiftStatus::None));
    // The next one may be reached already; the reply then says so, and no separate news is sent.
    judge(ask.world, lord, *one);
    reply.set_nextachievementid(one->achievementid());
    reply.set_nextachievementstatus(one->status());
    reply.set_progress(one->progress());
    return kDone;
}

}  // namespace

bool hasAchieved(Lord& lord) {
    // Goes by the status of the last judging and doesn't judge anew.
    return std::ranges::any_of(
        *getCurrent(lord), [](const Achievement& one) { return one.status() == static_cast<int>(GiftStatus::CanGet); });
}

void noteFeat(Lord& lord, FeatKind feat, int64_t amount) {
    for (Achievement& one : *getCurrent(lord)) {
        if (getAchievementType(one.achievementid()) != static_cast<int>(feat)) continue;
        // The sum is made in 64 bits and capped, since progress is an int: 1,999,999,990 and 50
        // more give 2,000,000,000. The status doesn't change until the next judging.
        one.set_progress(static_cast<int>(std::min<int64_t>(one.progress() + amount, 2'000'000'000)));
    }
}

void noteAchievements(World& world, Lord& lord, const std::string& deed) {
    // Counted before the judging, so that a deed which completes a line is told at once.
    if (std::ranges::find(kHelp, deed) != std::end(kHelp)) noteFeat(lord, FeatKind::Help);
    judgeAll(world, lord);
}

void addAchievements(World& world) {
    // The type of the reply names the message that the function answers.
    world.on(tellAchievements);
    world.on(rewardAchievement);
}
