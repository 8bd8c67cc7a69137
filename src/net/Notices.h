#pragma once

#include <concepts>
#include <string>

#include "base/Names.h"
#include "engine/core/Notifications.h"
#include "net/Messages.h"

// What the program itself posts, by the type of what comes along. The names of received messages stand with their
// routes.

template <>
inline constexpr std::string_view kNoticesWith<void>[] = {
    "event_add_click_event_listenter",
    "event_alert_locate_layer",
    "event_alliance_changed",
    "event_click_event",
    "event_del_click_event_listenter",
    "event_get_wild_map_info_defensive",
    "event_go_into_choujiang",
    "event_go_into_market",
    "event_local_mission_is_change",
    "event_local_mission_is_finish",
    "event_locate_city_major",
    "event_locate_easy_goal",
    "event_locate_focus",
    "event_locate_rebels",
    "event_message_taken",
    "event_move_forward",
    "event_netbroken_relogin",
    "event_open_novice_mission",
    "event_re_login",
    "event_recharge_refresh",
    "event_refresh_alliance",
    "event_refresh_battle_info",
    "event_refresh_battle_map_icons",
    "event_refresh_building_level",
    "event_refresh_by_force",
    "event_refresh_copy_coun",
    "event_refresh_equipment",
    "event_refresh_event_hint",
    "event_refresh_gifts",
    "event_refresh_heroes",
    "event_refresh_icon_count",
    "event_refresh_marching_troop",
    "event_refresh_menu_effects",
    "event_refresh_military_build_layer",
    "event_refresh_outer_city_layer",
    "event_refresh_property",
    "event_refresh_role_info",
    "event_refresh_troops",
    "event_refresh_try_battle_count",
    "event_refresh_wild",
    "event_refresh_wonder_names",
    "event_reload_march_info",
    "event_rm_protect_cover",
    "event_stop_auto_requester",
    "event_timing_done",
    "event_toast_conn_broken",
    "event_toast_time_out",
    "event_upgrade_account_succeed",
    "event_watch_battle",
    "refresh_MESSAGE_PUSH",
    "refresh_main_task_finish",
};
template <>
inline constexpr std::string_view kNoticesWith<int>[] = {
    // The id of a node.
    "event_add_burning",
    "event_change_status_chaos",
    "event_refresh_diamond_occupied",
    "event_refresh_finish_brun_city",
    "event_refresh_fire",
    "event_refresh_move_my_city",
    "event_rm_burning",
    "event_rm_occupy_info",
    "event_turn_rebel_to_village",

    // The kind of a training, an entry of the bottom bar, a message.
    "event_commit_training_local",
    "event_open_object_layer",
    "event_remove_modal_layer",
};
template <>
inline constexpr std::string_view kNoticesWith<int64_t>[] = {
    // The id of a role.
    "event_change_declare_war_status",
    "event_change_name_color",

    // The id of a node.
    "event_locate_coord",

    // The id of a building whose new level the player has just seen.
    "event_building_was_raised",

    // The id of a troop.
    "event_show_route",
    "event_show_route_ex",
};
/// These bring what is only known further up. The lists of their types stand there.
inline constexpr std::string_view kNoticesWithOthers[] = {
    "event_add_new_building", "event_change_self_name", "event_insert_fresh_team", "event_lcoate_troop",
    "event_node_occupied",    "event_refresh_orders",   "event_soldiers_come",
};

/// The name of a notification. One that stands in no table does not compile; one that is computed is logged as an
/// error.
class Notice {
public:
    template <size_t N>
    consteval Notice(const char (&name)[N]) : m_oName(name, N - 1) {
        if (!isKnown(m_oName)) noSuchName(m_oName);
    }
    template <std::convertible_to<std::string_view> Text>
    Notice(const Text& name) : m_oName(name) {
        if (!isKnown(m_oName)) noSuchName(m_oName);
    }

    std::string_view getName() const { return m_oName; }

protected:
    static constexpr bool isReceived(std::string_view name) {
        return std::ranges::any_of(routes::kAll, [name](const Route& route) { return route.isNamed(name); });
    }

private:
    static constexpr bool isKnown(std::string_view name) {
        return isListed(kNoticesWith<void>, name) || isListed(kNoticesWith<int>, name) ||
               isListed(kNoticesWith<int64_t>, name) || isListed(kNoticesWithOthers, name) || isReceived(name);
    }
    static void noSuchName(std::string_view name);

    std::string_view m_oName;
};

/// The name of a notification that brings a value or an object of this type. Another one does not compile.
template <class T>
class NoticeWith : public Notice {
public:
    template <size_t N>
    consteval NoticeWith(const char (&name)[N]) : Notice(name) {
        if (!brings({name, N - 1})) theNameStandsForAnotherType();
    }
    template <std::convertible_to<std::string_view> Text>
    requires std::is_void_v<T> NoticeWith(const Text& name) : Notice(name) {}

private:
    static constexpr bool brings(std::string_view name) {
        if constexpr (std::is_same_v<T, args>) {
            return isReceived(name);
        } else if constexpr (messages::kRouteOf<T> != nullptr) {
            return messages::kRouteOf<T>->isNamed(name);
        } else {
            return isListed(kNoticesWith<T>, name);
        }
    }
};

/// A handler that takes nothing, or any object, hears every notification.
template <class Handler, class T = std::remove_const_t<std::remove_pointer_t<messages::ExpectedBy<Handler>>>>
using NoticeFor = std::conditional_t<std::is_void_v<T> || std::is_same_v<T, Object>, Notice, NoticeWith<T>>;

/// observe(this, "event_refresh_wild", &OuterCityLayer::eventRefreshWild): the handler takes nothing, what the
/// notification brings, or the message that arrived; see Messages.h.
template <class Owner, class Handler>
void observe(Owner* owner, NoticeFor<Handler> notice, Handler handler) {
    notifications().observe(notice.getName(), makeHearer<Callback<Object*>>(owner, std::move(handler)));
}
inline void unobserve(const Object* owner, Notice notice) {
    notifications().unobserve(owner, notice.getName());
}

inline void post(NoticeWith<void> notice) {
    notifications().post(notice.getName());
}
/// post("event_locate_coord", nodeId): an object or a value of the type that the tables above tell.
template <class T>
void post(NoticeWith<typename Carried<T>::Type> notice, const T& brought) {
    notifications().post(notice.getName(), Carried<T>::pack(brought).get());
}
