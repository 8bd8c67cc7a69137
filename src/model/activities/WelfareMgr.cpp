#include "model/activities/WelfareMgr.h"

#include <algorithm>
#include <array>
#include <limits>

#include "base/BMLog.h"
#include "engine/core/Scheduler.h"
#include "model/DataModel.h"
#include "model/city/ResourceChange.h"
#include "model/config/CfgObjCache.h"
#include "model/shop/Gains.h"
#include "model/social/Badges.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"

namespace {

// Props that stand for one of the lord's treasures.
constexpr std::pair<int, RsType> kTreasures[] = {
    {15010, RsType::Soul}, {15012, RsType::Coin}, {15013, RsType::Diamond}};
// Props that the inventory lists even when the player holds none.
constexpr std::array kAlwaysListed{15000, 15001, 15002, 15003, 15006, 15029, 15030, 15031};

bool isAlwaysListed(int propId) {
    return std::find(kAlwaysListed.begin(), kAlwaysListed.end(), propId) != kAlwaysListed.end();
}

}  // namespace

WelfareMgr::WelfareMgr() {
    m_oWords.load();
}
WelfareMgr::~WelfareMgr() = default;

int WelfareMgr::getPropertyCount(int id) const {
    for (const Ref<Property>& held : m_vecMyAllProperty) {
        if (held->getId() == id) return held->getCount();
    }
    return 0;
}

bool WelfareMgr::saveProperty(int id, int count, const PropertyChange& change) {
    LOG_DEBUG("Save Props ID[%d] Count[%d]", id, count);
    if (change.animate && count > 0) showGain(id, count, change.quality);
    if (change.onlyShow) return false;
    for (const auto& [propId, treasure] : kTreasures) {
        if (propId != id) continue;
        changeResoure(treasure, count);
        return true;
    }
    const auto held = std::find_if(m_vecMyAllProperty.begin(), m_vecMyAllProperty.end(),
                                   [id](const Ref<Property>& property) { return property->getId() == id; });
    if (held == m_vecMyAllProperty.end()) {
        if (count > 0 || (count == 0 && isAlwaysListed(id))) addProperty(id, count);
        return true;
    }
    const int64_t left = int64_t{(*held)->getCount()} + count;
    if (left < 0) {
        LOG_DEBUG("Props count is wrong!");
        return false;
    }
    (*held)->setCount(static_cast<int>(std::min<int64_t>(left, std::numeric_limits<int>::max())));
    if (left == 0 && !isAlwaysListed(id)) {
        m_vecMyAllProperty.erase(held);
        LOG_DEBUG("Props ID[%d] be removed!", id);
    }
    return true;
}

void WelfareMgr::addProperty(int id, int count) {
    if (CfgObjCache::sharedInstance().getBaseProperty(id) == nullptr) {
        LOG_DEBUG("No have PropsID[%d] in config!", id);
        return;
    }
    auto property = Property::create();
    property->setId(id);
    property->setCount(count);
    m_vecMyAllProperty.push_back(property);
    LOG_DEBUG("New propsid [%d] be add count [%d]", id, count);
}

void WelfareMgr::removeMissionDaliy(int id) {
    const auto last = std::find_if(m_vecDaliyMission.rbegin(), m_vecDaliyMission.rend(),
                                   [id](const Ref<Mission>& mission) { return mission->getId() == id; });
    if (last != m_vecDaliyMission.rend()) m_vecDaliyMission.erase(std::next(last).base());
}

void WelfareMgr::saveFruition(int id, int type, GiftStatus status, int progress) {
    auto fruition = Fruition::create();
    fruition->setId(id);
    fruition->setType(type);
    fruition->setStatus(status);
    fruition->setProgress(progress);
    m_vecFruition.push_back(fruition);
}

std::string WelfareMgr::profileToString() const {
    return formatStr("id=%lld,level=%d,heroid=%lld,gate=%d,troopSize=%d", m_oCopyData.id, m_oCopyData.level,
                     m_oCopyData.heroid, m_oCopyData.gate, m_oCopyData.troopSize);
}

void WelfareMgr::reqGetAllianceRequestInfo() {
    const Role* role = getMyRole();
    const bool isMember = role != nullptr && role->getAllianceId() > 0;
    request(this, "getAllianceRequestInfo", {getMyRoleId(), isMember ? 2 : 1}, &WelfareMgr::respGetAllianceRequestInfo,
            {.wait = false});
}

void WelfareMgr::respGetAllianceRequestInfo(const args& reply) {
    const getAllianceRequestInfo& info = reply.getalliancerequestinfo();
    if (info.operatestatus() != iSUCCESS) return;
    setAllianceRequestCount(info.alliancerequestinfo_size());
    refreshBadges();
    LOG_DEBUG("AllianceRequestCount=[%d]!", m_iAllianceRequestCount);
}
