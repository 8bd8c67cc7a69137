#pragma once

#include <map>
#include <set>

#include "base/Names.h"
#include "base/SessionSingleton.h"
#include "engine/core/Callback.h"
#include "model/Experience.h"
#include "model/activities/Gift.h"
#include "model/role/MenuEffects.h"

class BaseVip;

/// Posted with "event_change_self_name".
struct NameChange {
    std::string before;
    std::string now;
};
template <>
inline constexpr std::string_view kNoticesWith<NameChange>[] = {"event_change_self_name"};

/// Recharging leads no further.
inline constexpr int kHighestVip = 9;

/// What concerns the lord and changes between replies: his level, his protection, his purchases and what waits for him
/// behind the menu's buttons.
class RoleInfoMgr : public Object, public SessionSingleton<RoleInfoMgr> {
public:
    /// Asks for the gifts and the daily missions.
    RoleInfoMgr();

    // The lord's name.

    /// In diamonds; nothing while the main line's mission asks for a new name.
    static int getRenamePrice();
    void reqChangeRoleName(const std::string& name, const Callback<int>& answered);

    // The VIP level, which grows with the recharged diamonds.

    void updateVipLevel();
    int getRechargeDiamondRemainingToNextVipLevel() const;
    int getVipProgressBarPercentage() const;
    /// "120 / 500"
    std::string getVipProgressBarInfo() const;

    // The main city's protection.

    bool isNewbieProtectTimeOut() const;
    bool isMoveCityProtectTimeOut() const;

    // Payments, by their order.

    void addFinishedOrderId(const std::string& orderId) { m_setFinishedOrders.insert(orderId); }
    bool isOrderIdExsit(const std::string& orderId) const { return m_setFinishedOrders.contains(orderId); }
    FIELD(bool, IsPurchasing)

    // The welfare centre.

    /// How far the player is there. It is also asked with each day, after each claim and after a lost connection.
    void reqGetGiftInfo();
    /// Null until it is known.
    const Ref<Gift>& getGiftInfo() const { return m_pGift; }
    /// Posts "event_refresh_gifts".
    void setGiftInfo(const Ref<Gift>& gift);
    /// Today's liveness grows.
    void addActivity(int points);

    // The missions of the day, which DailyMissions holds.

    void reqDailyMission(const Callback<int>& answered = {});
    /// Takes the reward of a finished one.
    void reqDailyReward(int missionId, const Callback<int>& answered);
    /// Finishes all of them for diamonds.
    void reqFinishAll(const Callback<int>& answered);

    /// Looks behind which buttons of the top bar something waits, and posts "event_refresh_menu_effects" when that has
    /// changed.
    void refreshMenuEffects();
    /// How much waits behind a button, which glows then. One that isn't listed stays as it is.
    const std::map<int, int>& getMenuEffects() const { return m_oMenuEffects.getButtons(); }

    // Server milliseconds.

    /// A returning player was greeted in this session.
    FIELD(bool, BackAwardIsOpened)

private:
    void refreshCityStatus();
    void respGetGiftInfo(const getGiftProgress& reply);
    void beginDay();

    Ref<Gift> m_pGift;
    /// The day of the game in which the gifts were last asked for.
    int64_t m_lGiftDay = 0;
    MenuEffects m_oMenuEffects;
    std::set<std::string> m_setFinishedOrders;
};
