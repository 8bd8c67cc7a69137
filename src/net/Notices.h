#pragma once

#include <concepts>

#include "engine/core/Notifications.h"
#include "net/RouteTable.h"

/// What the program itself posts, by what comes along. The names of received messages stand with their routes.
inline constexpr std::string_view kOwnNotices[] = {
    // Nothing.
    "event_abandom_weld",
    "event_add_click_event_listenter",
    "event_alert_locate_layer",
    "event_alliance_changed",
    "event_clear_touch_array",
    "event_click_event",
    "event_come_to_foreground",
    "event_del_click_event_listenter",
    "event_get_wild_map_info_defensive",
    "event_go_into_choujiang",
    "event_go_into_market",
    "event_local_mission_is_change",
    "event_local_mission_is_finish",
    "event_locate_city_major",
    "event_locate_focus",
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
    "refresh_MESSAGE_PUSH",
    "refresh_main_task_finish",

    // The id of a node, as int.
    "event_add_burning",
    "event_change_status_chaos",
    "event_refresh_diamond_occupied",
    "event_refresh_finish_brun_city",
    "event_refresh_fire",
    "event_refresh_move_my_city",
    "event_rm_burning",
    "event_rm_occupy_info",
    "event_turn_rebel_to_village",

    // Another number, as int.
    "event_commit_training_local",
    "event_open_object_layer",
    "event_refresh_orders",
    "event_remove_modal_layer",

    // The id of a role, a troop or a place, as int64_t.
    "event_change_declare_war_status",
    "event_change_name_color",
    "event_locate_coord",
    "event_show_route",
    "event_show_route_ex",

    // A text, or two.
    "event_change_self_name",
    "event_open_novice_hint",

    // A record.
    "event_add_new_building",
    "event_insert_fresh_team",
    "event_lcoate_troop",

    // A NodeOccupier.
    "event_node_occupied",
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

private:
    static constexpr bool isKnown(std::string_view name) {
        if (name.empty()) return false;
        for (const std::string_view own : kOwnNotices) {
            if (own == name) return true;
        }
        for (const Route& route : routes::kAll) {
            for (const RouteName& received : route.names) {
                if (received.name == name) return true;
            }
        }
        return false;
    }
    static void noSuchName(std::string_view name);

    std::string_view m_oName;
};

/// observe(this, "event_refresh_wild", &OuterCityLayer::eventRefreshWild): the handler takes nothing, the posted
/// object, or a value that came in a box, such as const args&.
template <class Owner, class Function>
void observe(Owner* owner, Notice notice, Function handler) {
    notifications().observe(notice.getName(), {owner, std::move(handler)});
}
inline void unobserve(const Object* owner, Notice notice) {
    notifications().unobserve(owner, notice.getName());
}
inline void post(Notice notice, Object* object = nullptr) {
    notifications().post(notice.getName(), object);
}
