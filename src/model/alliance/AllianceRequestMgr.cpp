#include "model/alliance/AllianceRequestMgr.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/TimeText.h"
#include "localdb/TextConfig.h"
#include "model/DataModel.h"
#include "model/alliance/WaitingRequests.h"
#include "model/city/ResourceMgr.h"
#include "model/guide/MissionManager.h"
#include "model/social/Badges.h"
#include "model/social/Email.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"

namespace {

// Of the alliance, among the player's technologies.
constexpr int kFirstAllianceTech = 20000;
constexpr int kLastAllianceTech = 20008;

// Grades: a smaller one is higher.
constexpr int kLeader = 1;
constexpr int kSecondLeader = 2;
constexpr int kMember = 5;

// How somebody answered.
constexpr int kAccepted = 0;
constexpr int kRefused = 1;

/// Tells the player in his mailbox; the numbers are those of interface texts.
template <class... Values>
void notify(int title, int content, const Values&... values) {
    Email::storeNotice(TranslateUI(title), formatStr(TranslateUI(content), values...));
}

void setAlliance(int64_t id, const std::string& name) {
    Role* role = getMyRole();
    if (role == nullptr) return;
    role->setAllianceId(id);
    role->setAllianceName(name);
    role->setGradeId(0);
}

/// What a technology adds to the harvest follows its level and status.
void refreshHarvest(const Tech& tech) {
    if (ResourceMgr* resources = ResourceMgr::sharedInstance()) resources->refreshAllianceTech(tech);
}

/// The player has no alliance any more, and nothing of what it gave.
void leaveAlliance() {
    constexpr int kNoAlliance = 11;
    setAlliance(0, TextConfig::getText(TextFile::StrPool, kNoAlliance));
    std::erase_if(DataModel::sharedInstance()->getTechArray(), [](const Ref<Tech>& tech) {
        if (tech->getTechId() < kFirstAllianceTech || tech->getTechId() > kLastAllianceTech) return false;
        tech->setTechStatus(0);
        refreshHarvest(*tech);
        return true;
    });
}

/// Null when the player lacks it.
Tech* findTech(int id) {
    for (const Ref<Tech>& tech : DataModel::sharedInstance()->getTechArray()) {
        if (tech->getTechId() == id) return tech;
    }
    return nullptr;
}

}  // namespace

void AllianceRequestMgr::parseAllianceInvite() {
    WaitingRequests* waiting = WaitingRequests::sharedInstance();
    if (waiting == nullptr) return;
    waiting->setAllianceRequestCount(waiting->getAllianceRequestCount() + 1);
    refreshBadges();
}

void AllianceRequestMgr::parseRequestConfirm(const args& push) {
    const confirmAllianceRequest& answer = push.confirmalliancerequest();
    if (answer.responsetype() == kAccepted) {
        reqUpdateAllianceTechStatus();
        setAlliance(answer.allianceid(), answer.alliancename());
        LOG_DEBUG("alliance:[%s] accept my join alliance require!", answer.alliancename());
        if (MissionManager* missions = MissionManager::sharedInstance()) missions->joinAlliance();
        Email::storeNotice(TextConfig::getText(TextFile::CfgConsts, 11),
                           formatStr(TranslateUI(18018), answer.rolename()));
        if (WaitingRequests* waiting = WaitingRequests::sharedInstance()) waiting->setAllianceRequestCount(0);
        refreshBadges();
    } else if (answer.responsetype() == kRefused) {
        LOG_DEBUG("alliance:[%s] reject my join alliance require!", answer.alliancename());
        Email::storeNotice(TextConfig::getText(TextFile::CfgConsts, 12),
                           formatStr(TranslateUI(18019), answer.rolename()));
    }
}

void AllianceRequestMgr::parseAllianceMemberBeExpel(const args& push) {
    const std::string& officer = push.expelalliance().rolename();
    leaveAlliance();
    LOG_DEBUG("I have drop out alliance by [%s]!", officer);
    post("event_expelled_from_alliance");
    notify(18001, 18002, officer);
}

void AllianceRequestMgr::parseAllianceDisband(const args& push) {
    enum Type { kStarted = 1, kRevoked = 2, kDone = 3 };
    const disbandAlliance& disband = push.disbandalliance();
    if (disband.type() == kDone) {
        leaveAlliance();
        post("event_alliance_disbanded");
    } else if (!disband.has_type() || !disband.has_rolename()) {
        LOG_DEBUG("!t_oDisband.has_type() || !t_oDisband.has_rolename()");
    } else if (disband.type() == kStarted || disband.type() == kRevoked) {
        notify(18003, disband.type() == kStarted ? 18005 : 18004, disband.rolename());
    }
}

void AllianceRequestMgr::parseAllianceTransfer(const args& push) {
    const transferAlliance& transfer = push.transferalliance();
    notify(18006, 18007, transfer.rolename(), getDateFormat(transfer.transfertime(), false), transfer.responsename());
    Role* role = getMyRole();
    if (role == nullptr) return;
    const int grade = role->getGradeId();
    if (role->getName() == transfer.rolename() && grade == kLeader) role->setGradeId(kMember);
    if (role->getName() == transfer.responsename() && grade == kSecondLeader) role->setGradeId(kLeader);
}

void AllianceRequestMgr::parseAllianceUpgrade(const args& push) {
    notify(92, 18008, push.allianceupgrade().alliancelevel());
}

void AllianceRequestMgr::parseAllianceTechUpgrade(const args& push) {
    const upgradeAllianceTech& upgrade = push.upgradealliancetech();
    if (!upgrade.has_alliancetechid() || !upgrade.has_techlevel()) {
        LOG_DEBUG("!t_oUpgradeTech.has_alliancetechid() || !t_oUpgradeTech.has_techlevel()");
        return;
    }
    Tech* tech = findTech(upgrade.alliancetechid());
    if (tech == nullptr) {
        LOG_DEBUG("Con't find Alliance techid in the TechArray When be push upgradeAllianceTech!");
        return;
    }
    tech->setTechLevel(upgrade.techlevel());
    refreshHarvest(*tech);
    LOG_DEBUG("Alliance tech[%d] be upgrade to level[%d]!", tech->getTechId(), tech->getTechLevel());
}

void AllianceRequestMgr::parseRegulateGrade(const args& push) {
    constexpr int kPromotion = 0;
    const regulateGrade& change = push.regulategrade();
    const bool isPromotion = change.type() == kPromotion;
    Role* role = getMyRole();
    if (role != nullptr && role->getGradeId() != 0) {
        role->setGradeId(role->getGradeId() + (isPromotion ? -1 : 1));
        LOG_DEBUG("have modify alliance position by %s,now the position ID=[%d]", change.rolename(),
                  role->getGradeId());
    }
    notify(18009, isPromotion ? 18011 : 18010, change.rolename());
}

void AllianceRequestMgr::parseConfirmInvite(const args& push) {
    const confirmAlliancInvite& answer = push.confirmalliancinvite();
    if (answer.requesttype() != kAccepted) return notify(18012, 18013, answer.rolename());
    post("event_refresh_alliance");
    notify(18014, 18015, answer.rolename());
}

void AllianceRequestMgr::reqUpdateAllianceTechStatus() {
    request(nullptr, "getAllianceTechInfo", {getMyRoleId()}, {.wait = false});
}

void AllianceRequestMgr::parseUpdateAllianceTechStatus(const args& reply) {
    for (const auto& info : reply.getalliancetechinfo().alliancetechinfo()) {
        if (!info.has_techid() || !info.has_techlevel() || !info.has_techstatus()) {
            LOG_DEBUG("The structure of t_oTechInfo is invalid");
            continue;
        }
        Ref<Tech> tech = findTech(info.techid());
        if (tech == nullptr) {
            tech = Tech::create();
            tech->setTechId(info.techid());
            tech->setTechLevel(info.techlevel());
            DataModel::sharedInstance()->getTechArray().push_back(tech);
        }
        tech->setTechStatus(info.techstatus());
        refreshHarvest(*tech);
        LOG_DEBUG("Alliance Tech[%d] update status[%d]", info.techid(), info.techstatus());
    }
}
