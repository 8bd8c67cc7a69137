/*
 * Remembers running researches in the settings, as one comma-separated line, so that their ends
 * can be reported later. noteResearch appends a record and takeEndedResearch removes and returns
 * one that is over. Both begin with read, which starts afresh when the line belongs to another
 * player.
 */
#include "model/city/ResearchEnds.h"

#include <algorithm>
#include <string>
#include <vector>

#include "base/BMClock.h"
#include "base/NumberText.h"
#include "localdb/Settings.h"
#include "model/DataModel.h"
#include "model/city/CoolingManager.h"

namespace {

/// The player, and then a technology, its queue and its end for each research.
constexpr const char* kKey = "research";
constexpr size_t kFields = 3;

std::vector<std::string> read() {
    std::vector<std::string> fields = splitStr(Settings::sharedInstance().getStringForKey(kKey), ",");
    // One field for the player plus three per research: 1, 4 or 7 fields fit. The size test comes
    // first and rules out an empty list before front().
    const bool isMine = fields.size() % kFields == 1 && fields.front() == std::to_string(getMyRoleId());
    return isMine ? fields : std::vector{std::to_string(getMyRoleId())};
}

void write(const std::vector<std::string>& fields) {
    std::string value;
    for (const std::string& field : fields) value += (value.empty() ? "" : ",") + field;
    Settings::sharedInstance().setValueForKey(value, kKey);
}

}  // namespace

void noteResearch(int techId, int queue) {
    std::vector<std::string> fields = read();
    // Read from the queue itself, so the research must be on it before this is called.
    const int64_t end = CoolingManager::sharedInstance()->getTechCoolingTimeByIndex(queue);
    for (const int64_t field : {int64_t{techId}, int64_t{queue}, end}) fields.push_back(std::to_string(field));
    write(fields);
}

int takeEndedResearch() {
    const CoolingManager* cooling = CoolingManager::sharedInstance();
    if (cooling == nullptr) return 0;
    std::vector<std::string> fields = read();
    for (size_t i = 1; i < fields.size(); i += kFields) {
        // Diamonds make a queue idle before its time.
        const bool isIdle = cooling->getTechCoolingTimeByIndex(string2int(fields[i + 1])) == 0;
        if (!isIdle && string2int64(fields[i + 2]) > getMillisServer()) continue;
        const int techId = string2int(fields[i]);
        const auto first = fields.begin() + static_cast<std::ptrdiff_t>(i);
        fields.erase(first, first + kFields);
        // Stored before returning, so a research is reported once. One call hands out one; callers
        // repeat until 0.
        write(fields);
        return techId;
    }
    return 0;
}
