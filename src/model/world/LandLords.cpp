/*
 * Fetches the lords of the three lands and puts them into the model as one new LandZhuHouInfo. The
 * reply is copied field by field, each lord into the item that its land number picks.
 */
#include "model/world/LandLords.h"

#include "model/Change.h"
#include "model/DataModel.h"
#include "model/alliance/MyAlliance.h"
#include "model/role/Role.h"
#include "model/world/LandZhuHouInfo.h"
#include "protocol/VLProtocol.pb.h"

namespace {

/// The land's lord in the model; null for a land that has none.
LandZhuHouItem* getLord(const LandZhuHouInfo& lords, int land) {
    // The numbers agree with getZhuHouType, so a change here must be made there too.
    switch (land) {
        case 1:
            return lords.getXueJingZhuHou().get();
        case 2:
            return lords.getPingYuanZhuHou().get();
        case 3:
            return lords.getHuangYuanZhuHou().get();
        default:
            return nullptr;
    }
}

void setLords(const getZhuHouInfo& reply) {
    const auto lords = LandZhuHouInfo::create();
    lords->setGrainRate(reply.grain());
    lords->setIronRate(reply.iron());
    lords->setTexRate(reply.tex());
    lords->setEndTime(reply.endtime());
    lords->setTimeType(reply.isopen());
    for (const auto& one : reply.zhuhouinfo()) {
        LandZhuHouItem* lord = getLord(*lords, one.maptype());
        // An entry for a land other than 1 to 3 is passed over.
        if (lord == nullptr) continue;
        lord->setAllianceId(one.allianceid());
        lord->setAllianceName(one.alliancename());
        lord->setLeaderID(one.roleid());
        lord->setLeaderName(one.rolename());
    }
    DataModel::sharedInstance()->setZhuHouInfo(lords);
    // This comes after setZhuHouInfo, so that the new lords are already in the model by then.
    followLandLords(*getMyRole());
}

}  // namespace

void refreshLandLords(const Callback<int>& answered) {
    requestChange("getZhuHouInfo", {getMyRoleId()}, answered, setLords);
}
