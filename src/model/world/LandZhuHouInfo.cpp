/*
 * Answers whether a role or an alliance is among the lords of the three lands, by comparing ids.
 */
#include "model/world/LandZhuHouInfo.h"

bool LandZhuHouInfo::isShouHu(int64_t roleId) const {
    // Id 0 stands for nobody and must not match a land whose leader id is 0.
    if (roleId == 0) return false;
    return getXueJingZhuHou()->getLeaderID() == roleId || getPingYuanZhuHou()->getLeaderID() == roleId ||
           getHuangYuanZhuHou()->getLeaderID() == roleId;
}

int LandZhuHouInfo::getZhuHouType(int64_t allianceId) const {
    if (allianceId == 0) return 0;
    // An alliance that holds lands 2 and 3 gets 2.
    if (getXueJingZhuHou()->getAllianceId() == allianceId) return 1;
    if (getPingYuanZhuHou()->getAllianceId() == allianceId) return 2;
    return getHuangYuanZhuHou()->getAllianceId() == allianceId ? 3 : 0;
}
