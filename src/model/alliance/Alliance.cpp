/*
 * Copies the server's description of an alliance into the record that screens read.
 */
#include "model/alliance/Alliance.h"

#include "localdb/Texts.h"
#include "protocol/VLProtocol.pb.h"

// Overwrites every field except the id, so coins, diamonds and contribution that were booked
// locally give way to the server's numbers.
void Alliance::read(const getAllianceInfo_AllianceInfo& info) {
    setName(info.alliancename());
    setLevel(info.alliancelevel());
    setLeaderName(info.allianceleadername());
    setMemberCount(info.allianceroletotal());
    setMemberMax(info.alliancemaxtotal());
    setViceLeaderCount(info.allianceviceleadertotal());
    setOldLeaderCount(info.allianceoldleadertotal());
    setEliteCount(info.allianceelitetotal());
    setMiracleCount(info.alliancemiracletotal());
    setRank(info.alliancerank());
    setPower(info.alliancepowertotal());
    setCoin(info.alliancecoin());
    setDiamond(info.alliancemoney());
    setContribute(info.contributiontotal());
    setNotice(info.has_alliancebulletin() ? info.alliancebulletin() : TranslateUI(Text::NoBulletinYet));
    setStatus(info.alliancestatus());
    setIsAutoApplyAlliance(info.autoapplystatus() != 0);
    setRoleIsShouHu(info.isguardian());
    setZhuHouType(info.zhuhoutype());
}
