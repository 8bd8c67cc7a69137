/*
 * Hands out what the server gives: props, equipment and the awards of the world boss. Both kinds
 * of gift wait in happenAfterBattle, so that the player doesn't read of them too early, and by
 * then a new login may have counted them. Therefore each checks again, when it finally runs,
 * whether to grant or merely to write the letter. The lists in the letters are built from the
 * tables of props and weapons.
 */
#include "base/BMClock.h"
#include "base/Format.h"
#include "base/GameConfigs.h"
#include "base/NodeId.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseProperty.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/Grant.h"
#include "model/shop/ResourceTradeMgr.h"
#include "model/social/Email.h"
#include "net/Notices.h"
#include "session/LoginTime.h"
#include "session/Responser.h"
#include "session/pushes/OnSuccess.h"
#include "session/pushes/Subjects.h"
#include "session/results/BattleNews.h"
#include "uikit/people/Followers.h"
#include "uikit/people/NewSoldiers.h"

namespace {

// What the server gives away. The login has counted what it gave before.

std::string getSeparator() {
    return GameConfigs::shareConfigs().isEnglish() ? "," : TranslateUI(Text::EnumerationComma);
}

std::string listProps(const sendProps& gift) {
    std::string list;
    for (const auto& prop : gift.props()) {
        const BaseProperty* row = rowsOf<BaseProperty>().find(prop.propid());
        // A prop without a row is left out of the text, but receive grants it all the same. The
        // separator follows each entry, so the equipment can be added straight after.
        if (row != nullptr) list += formatStr("%s *%d", row->getName(), prop.quantity()) + getSeparator();
    }
    return list;
}

/// All pieces of a gift are called as the last one.
std::string listEquipment(const sendProps& gift) {
    if (gift.equipments().empty()) return "";
    const auto& last = *gift.equipments().rbegin();
    const BaseWeapon* row = rowsOf<BaseWeapon>().find(last.baseequipmentid());
    if (row == nullptr) return "";
    // The names of the qualities stand one after another in Text, beginning with quality 1:
    // quality 3 is two further on. Moving those texts apart would break this.
    return TranslateUI(Text::FirstPieceQuality + (row->getQuality() - 1)) +
           formatStr("%s *%d", row->getName(), gift.equipments_size()) + getSeparator();
}

// Grants online gifts and writes the letter. An offline gift was counted by the login and gets the
// letter alone.
void receive(const sendProps& push, bool isOnline) {
    const std::string text = formatStr(TranslateUI(Text::GiftsReceived), listProps(push) + listEquipment(push));
    if (isOnline) {
        // They fly into his bag when he reads of them.
        for (const auto& prop : push.props()) grant({{prop.propid(), prop.quantity()}}, Gain::Quiet);
        for (const auto& piece : push.equipments()) {
            // Each piece brings its own equipId besides its kind, so pieces are granted singly and
            // not as a number.
            grant({{EquipmentReward{piece.baseequipmentid(), piece.equipid()}}}, Gain::Quiet);
        }
        greetFollowers();
        gatherSoldiers();
        // They have joined before he could read of them.
        if (push.props_size() == 1 && areFollowers(push.props(0).propid(), push.props(0).quantity())) return;
    }
    Email::storeNotice(TranslateUI(Text::GiftsReceivedTitle), text);
}

/// A place that he has taken may have brought them.
void respSystemSendProps(const sendProps& push, bool isOnline) {
    // A gift with nothing in it gets no letter. Otherwise the push is copied into the callback
    // together with the time of the login. If that time has changed when the callback runs, the
    // gift is treated as offline.
    if (push.props().empty() && push.equipments().empty()) return;
    // A new login has counted them.
    happenAfterBattle(
        [=, login = LoginTime::sm_lMillisLogin] { receive(push, isOnline && login == LoginTime::sm_lMillisLogin); });
}

// The rewards of those who fought the world boss.

std::string listAwards(const sendWorldBossAward& push) {
    std::string list;
    for (const auto& award : push.awardinfo()) {
        const BaseProperty* row = rowsOf<BaseProperty>().find(award.propid());
        // Left out of the text with a warning. The comma is put before an entry and not after it,
        // so a skipped prop leaves no stray one.
        if (row == nullptr) {
            LOG_WARN("There is no prop %d", award.propid());
            continue;
        }
        if (!list.empty()) list += ", ";
        list += formatStr(TranslateUI(Text::CountedProp), award.quantity(), row->getName());
    }
    return list;
}

// There is one text for each number of heroes from 1 to 3 and one for none, so a longer ranking is
// not reported.
void storeBossReport(const sendWorldBossAward& push, int64_t time) {
    constexpr int kMostHeroes = 3;
    const int heroes = push.rolerankinfo_size();
    if (heroes > kMostHeroes) return LOG_WARN("Nobody tells of %d heroes", heroes);
    const std::string list = listAwards(push);
    std::string text = formatStr(TranslateUI(Text::BossRewardsWithoutPlaces), list);
    if (heroes > 0) {
        const NodePlace place = resolve(push.bossnodeid());
        std::vector<FormatArgument> told{place.x, place.y};
        for (const auto& hero : push.rolerankinfo()) told.emplace_back(hero.rolename());
        told.emplace_back(list);
        // Two heroes take the text one after the first, filled with x, y, two names and the list,
        // five arguments in this order.
        text = fillFormat(TranslateUI(Text::BossRewardsFirstPlace + (heroes - 1)), told, kLongestText);
    }
    Email::storeNotice(TranslateUI(heroes > 0 ? Text::BossHasFallenTitle : Text::BossHasLeftTitle), text, time,
                       EmailType::System);
}

void reward(const sendWorldBossAward& push, bool isOnline, int64_t time) {
    // The report is written for old awards too. If it is left out because of too many heroes, the
    // awards below are still granted.
    storeBossReport(push, time);
    if (!isOnline || isBeforeLogin(time)) {
        return LOG_DEBUG("The award is older than the login");
    }
    for (const auto& award : push.awardinfo()) grant({{award.propid(), award.quantity()}});
}

void respSendWorldBossAward(const sendWorldBossAward& push, bool isOnline) {
    // The time is settled on arrival and not after the battle. An award that waited through a new
    // login is thus seen as older than it and isn't granted again.
    const int64_t time = push.has_awardtime() ? push.awardtime() : getMillisServer();
    happenAfterBattle([=] { reward(push, isOnline, time); });
}

}  // namespace

void observeGifts(Responser* session) {
    observe(session, "event_system_send_props", onSuccess(&respSystemSendProps));
    observe(session, "event_send_world_boss_award_x", onSuccess(&respSendWorldBossAward));
    // The type of the push is named here, as the parser belongs to another class.
    observe(session, "event_resource_buy_x", onSuccess<resourceBuy>(&ResourceTradeMgr::parseResourceBuyArgs));
}
