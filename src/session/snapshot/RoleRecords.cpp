/*
 * Fills the player's role from the login. Most values are copied, but fields that a login may
 * leave out are set only when they are there, so the role keeps what it had. The VIP level is
 * split in two: the level earned by recharged diamonds and, if the server tells a higher one, the
 * level on trial. The thresholds come from the local BaseVip table.
 */
#include "session/snapshot/RoleRecords.h"

#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseVip.h"
#include "model/alliance/MyAlliance.h"

namespace {

// A level without a row in the table counts as not earned, so the search in readVipLevel passes
// over gaps.
bool isEarned(int vipLevel, int diamonds) {
    const BaseVip* vip = rowsOf<BaseVip>().find(vipLevel);
    return vip != nullptr && diamonds >= vip->getDiamond();
}

/// A level above what the recharged diamonds earn was granted for a trial.
void readVipLevel(const loginToCp_RoleInfo& entry, Role& role) {
    const int told = entry.viplevel();
    role.setVipLevel(told);
    // Cleared first, so that a trial from an earlier login does not last when the function returns
    // early.
    role.setExpVipLevel(0);
    if (!entry.has_rechargedmoney()) return;
    role.setRechargedDiamond(entry.rechargedmoney());
    // A level that the table does not know cannot be judged and is kept as told, as is one that
    // the diamonds cover.
    if (rowsOf<BaseVip>().find(told) == nullptr || isEarned(told, entry.rechargedmoney())) return;
    role.setExpVipLevel(told);
    // Goes down to the highest level that is earned. Told 5 with diamonds enough for 2 gives a
    // trial level of 5 and a VIP level of 2. If not even 0 is earned, the VIP level stays as told.
    int earned = told - 1;
    while (earned >= 0 && !isEarned(earned, entry.rechargedmoney())) --earned;
    if (earned >= 0) role.setVipLevel(earned);
}

}  // namespace

void read(const loginToCp_RoleInfo& entry, Role& role) {
    role.setId(entry.id());
    role.setName(entry.name());
    role.setLevel(entry.level());
    role.setSexType(static_cast<SexType>(entry.sextype()));
    role.setRaceType(static_cast<RaceType>(entry.racetype()));
    role.setExperience(entry.experience());
    role.setMoney(entry.money());
    role.setCoin(entry.coin());
    role.setExploit(entry.exploit());
    role.setAllianceId(entry.allianceid());
    // Has to follow setAllianceId, so that it gets the role with its new alliance.
    followLandLords(role);
    // It can have changed meanwhile, and comes with the alliance.
    role.setGradeId(0);
    // Membership is judged by the name, not by the id; an empty name is replaced by a translated
    // text for display.
    const bool isMember = !entry.alliancename().empty();
    role.setAllianceName(isMember ? entry.alliancename() : TranslateUI(Text::NoAlliance));
    // A login after a lost connection can leave these out.
    if (entry.has_totalexploit()) role.setExploitAnd(entry.totalexploit());
    if (entry.has_currfolklotcosts()) role.setCurrFolkLotCosts(entry.currfolklotcosts());
    if (entry.has_currkindomlotcosts()) role.setCurrKindomLotCosts(entry.currkindomlotcosts());
    if (entry.has_haspreciouscard()) role.setHasZhiZunCard(entry.haspreciouscard());
    role.setCityCount(entry.citycount());
    role.setHeroCount(entry.herocount());
    role.setSoulCount(entry.soulcount());
    role.setInviteNo(entry.inviteno());
    readVipLevel(entry, role);
}
