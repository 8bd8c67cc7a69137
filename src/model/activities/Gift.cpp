/*
 * Reads the reply about gifts into a Gift. The progress is one text: colons part its sections, in
 * the order of Part, and commas part the values within one. If it falls short, the half-filled
 * Gift is dropped and the caller gets null.
 */
#include "model/activities/Gift.h"

#include "base/BMLog.h"
#include "base/NumberText.h"
#include "protocol/VLProtocol.pb.h"

namespace {

enum Part { kSgin, kActivity, kVip, kLevel, kLevelsTaken, kInvite, kInvitesTaken, kParts };

void append(std::vector<int>& numbers, const std::string& text) {
    numbers.push_back(string2int(text));
}

}  // namespace

Ref<Gift> Gift::createWithString(const getGiftProgress& progress) {
    auto gift = Ref<Gift>::adopt(new Gift);
    gift->m_CangetAwVec.assign(progress.awardscanget().begin(), progress.awardscanget().end());
    if (!gift->parse(progress.progress())) {
        LOG_WARN("The gifts' progress is not complete: [%s]", progress.progress());
        return nullptr;
    }
    return gift;
}

bool Gift::parse(std::string_view progress) {
    std::vector<std::vector<std::string>> parts;
    for (const std::string& part : splitStr(progress, ":")) parts.push_back(splitStr(part, ","));
    // Sections beyond the known ones are ignored; too few make the text unusable.
    if (parts.size() < kParts) return false;
    for (const Part pair : {kSgin, kActivity, kVip}) {
        if (parts[pair].size() < 2) return false;
    }
    m_SginDate = string2int(parts[kSgin][0]);
    m_SginProcess = string2int(parts[kSgin][1]);
    m_Activity = string2int(parts[kActivity][0]);
    // The boxes have no commas between them: 210 gives the statuses 2, 1 and 0.
    for (const char digit : parts[kActivity][1]) append(m_ActivityProcess, {digit});
    m_VipLevel = string2int(parts[kVip][0]);
    // Two zeros come first, so the first value from the text stands at index 2.
    m_VipProcess = {0, 0};
    for (size_t i = 1; i < parts[kVip].size(); ++i) {
        if (!parts[kVip][i].empty()) append(m_VipProcess, parts[kVip][i]);
    }
    m_Level = string2int(parts[kLevel][0]);
    m_LevelProcess = {0, 0};
    for (const std::string& level : parts[kLevelsTaken]) append(m_LevelProcess, level);
    m_Invite = string2int(parts[kInvite][0]);
    for (const std::string& count : parts[kInvitesTaken]) append(m_InviteProcess, count);
    return true;
}
