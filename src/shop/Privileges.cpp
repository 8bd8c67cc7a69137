/*
 * Turns the rows of a VIP level and of the next one into lines that can be compared and shown.
 * listOf() writes the texts of one level in a fixed order, listPrivileges() pairs two such lists
 * by position, drops what neither level has and sorts the rest. readPrivilege() later takes a text
 * apart into names and values.
 */
#include "shop/Privileges.h"

#include <algorithm>
#include <functional>

#include "base/Format.h"
#include "base/NumberText.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseVip.h"

namespace {

/// In a text, between what grows and by how much.
constexpr const char* kBeforeValue = "|";

// Has the same entries in the same order for each level, with an empty text where something isn't
// granted. listPrivileges() pairs by index, so an entry must never be left out here.
std::vector<Privilege> listOf(const BaseVip& vip) {
    const auto tell = [](Text text, const auto&... values) { return formatStr(TranslateUI(text), values...); };
    const auto tellIf = [](bool isGranted, Text text) { return isGranted ? TranslateUI(text) : std::string(); };
    // One of two that a text names together.
    const auto half = [](const std::string& both, size_t index) {
        // "A|+5|B|+3" gives "A|+5" for index 0 and "B|+3" for index 1. A text with any other
        // number of parts is returned whole.
        const std::vector<std::string> parts = splitStr(both, kBeforeValue);
        return parts.size() == 4 ? parts[2 * index] + kBeforeValue + parts[2 * index + 1] : both;
    };
    const bool growsMore = vip.getIronIncrease() != 0 || vip.getGrainIncrease() != 0;
    const std::string attempts = tell(Text::VipAttemptsAndLevies, vip.getCountCopy(), vip.getCountLevy());
    const std::string draws = tell(Text::VipDraws, vip.getCountLottery(), vip.getCountLotteryKing());
    return {
        {8, tell(Text::VipCoinsFromLevies, vip.getAdditionLevy() / 100)},
        {9, tell(Text::VipHeroes, vip.getCountHero())},
        {6, tell(Text::VipQueues, vip.getCountQueueBuild(), vip.getCountQueueTech()), {2}},
        {1,
         growsMore ? tell(Text::VipIronAndGrain, vip.getIronIncrease() / 100, vip.getGrainIncrease() / 100) : "",
         {5, 6}},
        {12, half(attempts, 0)},
        {13, half(attempts, 1)},
        {7, tell(Text::VipExploitFromWishes, vip.getAdditionExploit() / 100)},
        {11, half(draws, 0)},
        {14, half(draws, 1)},
        {10, tell(Text::VipFriendsAndEnemies, vip.getCountFriend(), vip.getCountEnemy())},
        {5, tellIf(vip.getAutoChallengeCopy(), Text::VipSweep), {2}},
        {4, tellIf(vip.getAutoDailyMission(), Text::VipFinishDailies), {3}},
        {3, tellIf(vip.getWorship(), Text::VipWorship), {4}},
        {2, tellIf(vip.getNotify(), Text::VipAnnounced), {5}},
    };
}

void sortByWorth(std::vector<PrivilegeLine>& lines, int level) {
    // New privileges weigh 2, those the next level changes weigh 1, the rest 0. The sort is
    // stable, so equals keep the order of listOf(). At level 1 nothing weighs 2, as all would be
    // new.
    std::ranges::stable_sort(lines, std::greater(), [level](const PrivilegeLine& line) {
        if (level > 1 && !line.now.text.empty() && isNew(line.now, level)) return 2;
        return !line.next.empty() && line.next != line.now.text ? 1 : 0;
    });
}

}  // namespace

std::vector<PrivilegeLine> listPrivileges(const BaseVip& vip, const BaseVip* next) {
    std::vector<PrivilegeLine> lines;
    const std::vector<Privilege> later = next != nullptr ? listOf(*next) : std::vector<Privilege>();
    for (const Privilege& privilege : listOf(vip)) {
        // Nothing has been dropped yet, so the size of lines is the index of the current
        // privilege.
        const std::string more = next != nullptr ? later[lines.size()].text : "";
        lines.push_back({privilege, more});
    }
    // Must wait until all are paired, or the indexes would shift. What only the next level grants
    // stays, with an empty text for now.
    std::erase_if(lines, [](const PrivilegeLine& line) { return line.now.text.empty() && line.next.empty(); });
    sortByWorth(lines, vip.getVipLevel());
    return lines;
}

bool isNew(const Privilege& privilege, int level) {
    return std::ranges::find(privilege.newAt, level) != privilege.newAt.end();
}

PrivilegeText readPrivilege(const std::string& text) {
    PrivilegeText read;
    const std::vector<std::string> parts = splitStr(text, kBeforeValue);
    // Even parts are names, odd ones values. A text without a separator has a name but no value,
    // so values can be shorter than names.
    for (size_t i = 0; i < parts.size(); ++i) (i % 2 == 0 ? read.names : read.values).push_back(parts[i]);
    return read;
}
