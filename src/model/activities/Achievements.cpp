/*
 * Holds the achievements that the server reports and joins them with their table rows for the
 * screen. reqFruition replaces the list; claim adds the diamonds, then moves the entry on to the
 * next achievement or drops it. A type without an entry counts as finished, so the list must have
 * come before getFruitionByType tells anything true.
 */
#include "model/activities/Achievements.h"

#include <algorithm>

#include "base/BMLog.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/city/ResourceChange.h"
#include "protocol/VLProtocol.pb.h"

namespace {

constexpr int kFirstAchievement = 16000;

int getLastOfType(int type) {
    // Types count from 1, and each has a block of ids in a row. If a type had 5 levels, type 1
    // would end at 16004 and type 2 at 16009.
    return kFirstAchievement + type * kAchievementLevels - 1;
}

}  // namespace

void Achievements::saveFruition(int id, int type, GiftStatus status, int progress) {
    auto fruition = Fruition::create();
    fruition->setId(id);
    fruition->setType(type);
    fruition->setStatus(status);
    fruition->setProgress(progress);
    m_vecFruition.push_back(fruition);
}

void Achievements::reqFruition(bool waits, const Callback<int>& answered) {
    request(this, "getRoleFinishAchievement", {getMyRoleId()},
            [this, answered](const getRoleFinishAchievement& reply) { answered(takeFruition(reply)); },
            {.wait = waits, .unanswered = [answered] { answered(kUnanswered); }});
}

int Achievements::takeFruition(const getRoleFinishAchievement& told) {
    if (told.operatestatus() != iSUCCESS) return told.operatestatus();
    // Needed because saveFruition only appends. A refused reply has returned by now and leaves the
    // old list standing.
    m_vecFruition.clear();
    for (const auto& one : told.achievementinfo()) {
        saveFruition(one.achievementid(), getAchievementType(one.achievementid()),
                     static_cast<GiftStatus>(one.status()), one.progress());
    }
    return iSUCCESS;
}

Ref<BaseFruition> Achievements::getFruitionByType(int type) const {
    const auto current =
        std::ranges::find_if(m_vecFruition, [type](const auto& one) { return one->getType() == type; });
    const bool isFinished = current == m_vecFruition.end();
    Ref<BaseFruition> row = BaseFruition::createWithId(isFinished ? getLastOfType(type) : (*current)->getId());
    if (row == nullptr) return nullptr;
    row->setStatus(static_cast<int>(isFinished ? GiftStatus::Got : (*current)->getStatus()));
    // A finished type shows its last level as full: if that needs 50, it reads 50 of 50.
    row->setComplete(isFinished ? row->getNeedNum() : (*current)->getProgress());
    return row;
}

void Achievements::claim(int id, const Callback<int, int>& answered) {
    // The Ref keeps this object alive until the reply has been dealt with.
    requestChange("getAchievementAward", {getMyRoleId(), id}, answered,
                  [self = Ref(this), id](const getAchievementAward& reply) {
                      const Ref<BaseFruition> row = BaseFruition::createWithId(id);
                      // The sum comes from the table, not from the reply; without a row it is 0.
                      const int diamonds = row != nullptr ? row->getMoney() : 0;
                      changeResoure(RsType::Diamond, diamonds);
                      self->goOn(id, reply);
                      return diamonds;
                  });
}

void Achievements::goOn(int claimedId, const getAchievementAward& next) {
    const auto claimed =
        std::ranges::find_if(m_vecFruition, [=](const auto& one) { return one->getId() == claimedId; });
    // The list may have been replaced while the claim was under way.
    if (claimed == m_vecFruition.end()) return;
    const bool hasNext = next.has_nextachievementid() && next.has_nextachievementstatus();
    // The entry is changed in place and keeps its type, by which getFruitionByType finds it.
    if (hasNext && BaseFruition::createWithId(next.nextachievementid()) != nullptr) {
        (*claimed)->setId(next.nextachievementid());
        (*claimed)->setStatus(static_cast<GiftStatus>(next.nextachievementstatus()));
        (*claimed)->setProgress(next.progress());
        return;
    }
    if (hasNext) LOG_ERROR("There is no achievement %d", next.nextachievementid());
    // From here on getFruitionByType takes the type for finished.
    m_vecFruition.erase(claimed);
}
