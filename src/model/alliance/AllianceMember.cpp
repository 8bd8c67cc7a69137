/*
 * Builds members from two kinds of server message. The list entry fills in a few fields, the
 * detailed answer many more, and both set the office through setOffice.
 */
#include "model/alliance/AllianceMember.h"

#include "base/BMLog.h"
#include "base/NumberText.h"
#include "model/alliance/Offices.h"
#include "protocol/VLProtocol.pb.h"

namespace {

// Call it after setName, as the warning prints the name. An unknown office keeps its number and
// gets an empty name.
void setOffice(AllianceMember& member, int office) {
    member.setGradeId(office);
    member.setGradeName(getOfficeName(office));
    if (member.getGradeName().empty()) LOG_WARN("%s has the unknown office %d", member.getName(), office);
}

}  // namespace

Ref<AllianceMember> AllianceMember::create(const getAllianceMemberList_RoleList& entry) {
    auto member = create();
    member->setId(entry.roleid());
    member->setName(entry.rolename());
    member->setAfterTime(entry.lastlogintime());
    member->setIsOnline(entry.isonline() != 0);
    // The field is named after what it stands for.
    setOffice(*member, string2int(entry.officialgradename()));
    return member;
}

// Sets neither the online state nor the last login; those come with the list entry.
Ref<AllianceMember> AllianceMember::create(const getAllianceRoleInfo_AllianceRoleInfo& info) {
    auto member = create();
    member->setId(info.roleid());
    member->setName(info.name());
    // 1 is male, and any other number, 0 included, becomes female.
    member->setSexType(info.rolesex() == 1 ? SexType::Male : SexType::Female);
    member->setLevel(info.level());
    member->setVipLevel(info.viplevel());
    // The number is cast as it is, so RaceType has to follow the server's numbering.
    member->setRaceType(static_cast<RaceType>(info.racetype()));
    member->setAllianceName(info.alliancename());
    member->setJoinTime(info.jointime());
    member->setContribution(info.contributiontotal());
    member->setExCityCountDesc(info.excitycount());
    member->setExploit(info.exploittotal());
    member->setHeroCountDesc(info.herocount());
    member->setPower(info.powertotal());
    member->setRank(info.rank());
    setOffice(*member, info.alliancegrade());
    return member;
}
