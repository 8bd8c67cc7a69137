#include "net/Routes.h"

#include <google/protobuf/descriptor.h>

#include <algorithm>
#include <unordered_map>

#include "protocol/VLProtocol.pb.h"

namespace {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

constexpr auto kEarly = Route::kEarly;
constexpr auto kKeepsWaitLayer = Route::kKeepsWaitLayer;
constexpr auto kNeedsPayload = Route::kNeedsPayload;
constexpr auto kAllNames = Route::kAllNames;

constexpr RouteTest has(std::string_view field) {
    return {RouteTest::Has, field};
}
constexpr RouteTest notEmpty(std::string_view field) {
    return {RouteTest::NotEmpty, field};
}
constexpr RouteTest notZero(std::string_view field) {
    return {RouteTest::NotZero, field};
}

std::vector<Route> findFields(std::vector<Route> routes) {
    for (Route& route : routes) {
        if (!route.message.empty()) route.field = args::descriptor()->FindFieldByName(std::string(route.message));
    }
    return routes;
}

// Service, event, message, marks, and its names: the first one whose test holds is taken. The player's own reply has
// the last one. Names are spelt as everybody observes them.
const std::vector<Route>& allRoutes() {
    // clang-format off
    static const std::vector<Route> routes = findFields({    // Synchronisation.
    {1, 0, "loginToCp", kEarly, {{"event_init_synchron"}, {"event_reco_synchron"}}},
    {1, 1, "", kKeepsWaitLayer, {{"event_get_server_list"}}},
    {1, 2, "getOfflineMsg", 0, {}},
    {1, 3, "loginStatus", 0, {{"event_login_status"}}},
    {1, 4, "microSync", 0, {{"event_back_micro_sync"}}},
    {1, 5, "gameStatus", 0, {{"event_game_status"}}},
    {1, 6, "getNoticeInfo", 0, {{"event_get_notice_info"}}},

    // Buildings, the city and heroes.
    {2, 0, "", 0, {{"event_login"}}},
    {2, 1, "upgrade", 0, {{"event_upgrade"}}},
    {2, 2, "produceStart", 0, {{"event_produce_start"}}},
    {2, 3, "produceEnd", kKeepsWaitLayer, {{"event_produce_end"}}},
    {2, 4, "", 0, {{"event_regist_role"}}},
    {2, 5, "upgradeTech", 0, {{"event_upgrade_tech"}}},
    {2, 6, "backGame", kKeepsWaitLayer, {{"event_back_game"}}},
    {2, 20, "renameCity", 0, {{"event_city_rename"}}},
    {2, 21, "changeCityStatus", 0, {{"event_change_city_status"}}},
    {2, 23, "levy", 0, {{"event_city_levy"}}},
    {2, 24, "treatSoldier", 0, {{"event_treat_soldier"}}},
    {2, 25, "refreshInjuredSoldier", kKeepsWaitLayer, {{"event_refresh_injured_soldier"}}},
    {2, 26, "lottery", 0, {{"event_rewardone"}}},
    {2, 27, "drunkery", 0, {{"event_update_hero"}}},
    {2, 28, "erasureDrunkeryTime", 0, {{"event_update_hero_cd"}}},
    {2, 29, "conscribeHero", 0, {{"event_command_hero"}}},
    {2, 30, "upgradeHero", 0, {{"event_upgrade_hero"}}},
    {2, 31, "train", 0, {{"event_train_hero"}}},
    {2, 32, "quicklyTrain", 0, {{"event_speed_train"}}},
    {2, 33, "dismissalHero", 0, {{"event_dismissal_hero"}}},
    {2, 34, "changeRoleName", 0, {{"event_change_name"}}},
    {2, 35, "getHeroInfo", 0, {{"event_get_hero_info"}}},
    {2, 36, "getRandomSkill", 0, {{"event_random_skill"}}},
    {2, 37, "upgradeLevel", 0, {{"event_upgrade_skill"}}},
    {2, 38, "trainEnd", 0, {{"event_train_hero_end"}}},
    {2, 39, "erasureQucikTrainTimes", 0, {{"event_clear_train_count"}}},
    {2, 40, "clearCoolQueue", 0, {{"event_clear_cool_queue"}}},
    {2, 41, "reduceTrainTime", 0, {{"event_reduce_train_time"}}},
    {2, 42, "troopDesertion", 0, {{"event_troop_desertion"}}},
    {2, 43, "makeAWish", 0, {{"event_get_make_wish"}}},
    {2, 44, "getLotteryConfigInfo", 0, {{"event_get_lottery_config_info"}}},

    // Map, actions, troops and battles.
    {3, 0, "getMapInfo", kKeepsWaitLayer, {{"event_get_map_info"}}},
    {3, 1, "actionStart", kNeedsPayload, {{"event_action_start_dfd", notEmpty("defenderRetInfo")}, {"event_action_start_rep", notEmpty("repatriateRetInfo")}, {"event_action_start_req"}}},
    {3, 2, "getBattleInfo", 0, {{"event_get_battle_info"}}},
    {3, 3, "groupTroop", 0, {{"event_group_troop"}}},
    {3, 4, "getMarchInfo", 0, {{"event_get_march_info"}}},
    {3, 5, "scoutEnd", kKeepsWaitLayer | kNeedsPayload, {{"event_scout_end", has("actionId")}}},
    {3, 6, "marchEnd", kKeepsWaitLayer, {{"event_march_end"}}},
    {3, 7, "battleEnd", kKeepsWaitLayer | kNeedsPayload, {{"event_battle_end", has("battleId")}}},
    {3, 8, "actionWithdraw", 0, {{"event_action_withdraw"}}},
    {3, 9, "regroupTroop", 0, {{"event_regroup_troop"}}},
    {3, 10, "disbandTroop", 0, {{"event_disband_troop"}}},
    {3, 11, "abandonOccupy", 0, {{"event_abandon_occupy"}}},
    {3, 12, "moveCity", 0, {{"event_move_city"}}},
    {3, 13, "moveCityByRandom", 0, {{"event_move_city_random"}}},
    {3, 14, "troopInOutCity", 0, {{"event_troop_in_out_city"}}},
    {3, 15, "troopFeedChange", 0, {{"event_troop_feed_change"}}},
    {3, 16, "playerGarrisonTroopManage", 0, {{"event_player_garrsion_troop_mgr"}}},
    {3, 17, "getPlayerGarrisonTroopInfo", 0, {{"event_get_player_garrison_troop_info"}}},
    {3, 18, "burnCity", kNeedsPayload, {{"event_burn_city_x", has("nodeId")}, {"event_burn_city"}}},
    {3, 19, "endBurnCity", kKeepsWaitLayer, {{"event_end_burn_city"}}},
    {3, 20, "getBurnInfo", 0, {{"event_get_burn_info"}}},
    {3, 21, "getWonderInfo", 0, {{"event_get_wonder_info"}}},
    {3, 22, "getWildMapInfo", kKeepsWaitLayer, {{"event_get_wild_map_info"}}},
    {3, 23, "abandonWildOccupy", 0, {{"event_abandon_wild_occupy"}}},
    {3, 24, "getBattleGroundInfo", 0, {{"event_get_battle_ground_info"}}},
    {3, 25, "worship", 0, {{"event_worship"}}},
    {3, 26, "getWorldMapInfo", 0, {{"event_get_world_map_info"}}},
    {3, 27, "leaveThirdMap", kKeepsWaitLayer, {{"event_leave_third_map"}}},
    {3, 28, "collectDiamond", 0, {{"event_collect_diamond"}}},
    {3, 29, "prepareTryBattle", 0, {{"event_prepare_try_battle"}}},
    {3, 30, "getTryRankList", 0, {{"event_get_try_rank_list"}}},
    {3, 31, "getTryAwards", 0, {{"event_get_try_awards"}}},

    // Communication.
    {4, 0, "sendEmail", kNeedsPayload, {{"event_receive_email", notEmpty("emailInfo")}, {"event_send_email"}}},
    {4, 3, "deleteSidekick", 0, {{"event_delete_sidekick"}}},
    {4, 4, "getSidekickList", 0, {{"event_get_sidekick_list"}}},
    {4, 5, "", 0, {{"event_add_enemy"}}},
    {4, 6, "deleteEnemy", 0, {{"event_delete_enemy"}}},
    {4, 7, "sendMessage", 0, {{"event_say_msg"}}},
    {4, 9, "getRoleInfo", 0, {{"event_look_role_msg"}}},
    {4, 11, "applyAddFriend", kNeedsPayload, {{"event_apply_add_friend", notZero("requesterId")}, {"event_agree_friend_add"}}},
    {4, 12, "searchRole", 0, {{"event_search_friend"}}},
    {4, 13, "confirmAddFriend", kNeedsPayload, {{"event_friend_email", notZero("responserId")}, {"evnet_confirm_add_friend"}}},
    {4, 18, "battleCalling", 0, {{"event_battling_calling"}}},
    {4, 19, "getFriendRequestInfo", kKeepsWaitLayer, {{"event_get_friend_request_info"}}},
    {4, 20, "getZhuHouInfo", kAllNames, {{"event_get_zhuhou_info"}, {"event_get_zhuhou_act_info"}}},
    {4, 22, "getWeekRanking", 0, {{"event_get_activity_mzph_msg"}}},
    {4, 23, "weekRankingAward", 0, {{"event_get_mzph_reward_msg"}}},

    // Market.
    {5, 0, "resourceBuy", kNeedsPayload, {{"event_resource_buy_x", has("buyerName")}, {"event_resource_buy"}}},
    {5, 1, "resourceSell", 0, {{"event_resoutce_sell"}}},
    {5, 2, "cancelSell", 0, {{"event_cancel_sell"}}},
    {5, 3, "getOrdersInfo", 0, {{"event_orders_info"}}},
    {5, 4, "getMyOrders", 0, {{"event_my_orders"}}},
    {5, 5, "blackMarketBuy", 0, {{"event_balck_market_buy"}}},
    {5, 6, "blackMarketSell", 0, {{"event_black_market_sell"}}},
    {5, 7, "useProp", 0, {{"event_use_prop"}}},

    // Tasks, rewards, activities, rankings and payments.
    {6, 0, "getRankInfo", 0, {{"event_get_rank_info"}}},
    {6, 1, "systemMessage", 0, {{"event_ststem_messag"}}},
    {6, 2, "systemCommendRole", 0, {{"event_system_role"}}},
    {6, 3, "informClientTaskFinish", 0, {{"event_mission_is_finish"}}},
    {6, 4, "getDailyTaskAward", 0, {{"event_get_mission_award"}}},
    {6, 5, "getDailyTaskList", kKeepsWaitLayer, {{"event_get_mission_list"}}},
    {6, 6, "", 0, {{"event_buy_diamond"}}},
    {6, 7, "getLivenessAward", 0, {{"event_get_activity_award"}}},
    {6, 9, "getMainTaskAward", 0, {{"event_get_primary_mssion_award"}}},
    {6, 10, "roleSignInGame", 0, {{"event_get_sgin_award"}}},
    {6, 11, "", 0, {{"event_get_vip_award"}}},
    {6, 12, "getRoleLevelAward", 0, {{"event_get_level_award"}}},
    {6, 13, "getAchievementAward", 0, {{"event_get_frituion_award"}}},
    {6, 14, "informClientAchievementFinish", 0, {{"event_fruition_is_finish"}}},
    {6, 15, "getGiftProgress", 0, {{"event_get_gift_process"}}},
    {6, 16, "checkCopyTaskFinish", 0, {{"event_check_mission_finish"}}},
    {6, 17, "paymentInfo", kKeepsWaitLayer, {{"event_payment_info"}}},
    {6, 18, "getRoleFinishAchievement", 0, {{"event_get_gift_frution"}}},
    {6, 19, "getOccupyCityCount", 0, {{"event_get_occupy_city_count"}}},
    {6, 20, "getInviteRoleAward", 0, {{"event_get_invite_role_award"}}},
    {6, 21, "", kKeepsWaitLayer, {{"event_get_activity_progress"}}},
    {6, 22, "getRechargeAward", 0, {{"event_get_recharge_award"}}},
    {6, 23, "getHeroAward", 0, {{"event_get_hero_award"}}},
    {6, 24, "createOrderForm", 0, {{"event_create_order_form"}}},
    {6, 25, "useActivationCode", 0, {{"event_get_gift_props_add"}}},
    {6, 26, "autoAccomplishDailyTask", 0, {{"event_auto_complish_daily_task"}}},
    {6, 27, "sendProps", 0, {{"event_system_send_props"}}},
    {6, 28, "autoChallengeCopy", 0, {{"event_auto_challenge_copy"}}},
    {6, 29, "tensLottery", 0, {{"event_rewardten"}}},
    {6, 30, "getMoonCardInfo", 0, {{"event_get_mooncard_info"}}},
    {6, 31, "getMoonCardAward", 0, {{"event_get_mooncard_award"}}},
    {6, 32, "sendWorldBossAward", 0, {{"event_send_world_boss_award_x"}}},
    {6, 33, "getLoginAward", 0, {{"event_get_login_award"}}},
    {6, 34, "getActivity", 0, {{"event_get_activity_open_ids"}}},
    {6, 35, "getFirstRechargeInfo", 0, {{"event_get_activity_scjl_msg"}}},
    {6, 36, "getRechargeAwardsInfo", 0, {{"event_get_activity_ljcz_msg"}}},
    {6, 37, "getDailyRechargeActivity", 0, {{"event_get_activity_mrcz_msg"}}},
    {6, 38, "getLotteryInfo", 0, {{"event_get_activity_cjsb_msg"}}},
    {6, 39, "getWeeklyRechargeActivity", 0, {{"event_get_activity_mzcz_msg"}}},
    {6, 40, "getWeeklyRechargeAward", 0, {{"event_get_activity_mzcz_reward"}}},
    {6, 41, "changeVipStatus", 0, {{"event_chang_vip_status"}}},
    {6, 42, "getSettingInfo", 0, {{"event_get_vip_status"}}},
    {6, 43, "getPreciousCardInfo", 0, {{"event_get_zhizuncard_info"}}},
    {6, 44, "getPreciousCardAward", 0, {{"event_get_zhizuncard_award"}}},
    {6, 45, "getMpMobile", 0, {{"event_get_bind_number"}}},
    {6, 46, "bindingMpMobile", 0, {{"event_set_bind_number"}}},
    {6, 47, "getLoginMsg", 0, {{"event_get_login_info"}}},
    {6, 48, "getFirstRechargeAmount", 0, {{"event_get_first_recharge_amount"}}},
    {6, 49, "getMoneyConsumeActivity", 0, {{"event_get_activity_ljxf_msg"}}},
    {6, 50, "getMoneyConsumeAward", 0, {{"event_get_ljxf_reward_msg"}}},
    {6, 51, "getBossActivityStartTime", 0, {{"event_refresh_boss"}}},
    {6, 52, "getNearestBoss", 0, {{"event_get_boss_msg"}}},
    {6, 53, "getHeroQuality", 0, {{"event_get_activity_yxbp_msg"}}},
    {6, 54, "getHeroQualityAward", 0, {{"event_get_yxbp_reward_msg"}}},
    {6, 55, "getHeroUpStar", 0, {{"event_get_activity_sxhl_msg"}}},
    {6, 56, "getHeroUpStarAward", 0, {{"event_get_sxhl_reward_msg"}}},

    // Alliances.
    {7, 0, "createAlliance", 0, {{"event_create_alliance"}}},
    {7, 1, "getAllianceInfo", 0, {{"event_get_alliance_info"}}},
    {7, 2, "getAllianceMemberList", 0, {{"event_get_member_list"}}},
    {7, 3, "getAllianceRoleInfo", 0, {{"event_get_member_info"}}},
    {7, 4, "allianceUpgrade", kNeedsPayload, {{"event_alliane_upgrade_x", has("allianceLevel")}, {"event_alliane_upgrade"}}},
    {7, 5, "changeAllianceBulletin", 0, {{"event_change_bulletin"}}},
    {7, 6, "regulateGrade", 0, {{"event_regulate_grade_x", has("roleName")}, {"event_regulate_grade"}}},
    {7, 7, "applyAddAlliance", kNeedsPayload, {{"event_apply_add_alliance_x", has("requestRoleId")}, {"event_apply_add_alliance"}}},
    {7, 8, "expelAlliance", 0, {{"event_expel_alliance_x", has("roleName")}, {"event_expel_alliance"}}},
    {7, 9, "transferAlliance", kNeedsPayload, {{"event_transfer_alliance_x", has("roleName")}, {"event_transfer_alliance"}}},
    {7, 10, "confirmAllianceRequest", kNeedsPayload, {{"event_confirm_request_x", has("roleName")}, {"event_confirm_request"}}},
    {7, 11, "disbandAlliance", kNeedsPayload, {{"event_disband_alliance_x", has("roleName")}, {"event_disband_alliance_x", has("type")}, {"event_disband_alliance"}}},
    {7, 12, "quitAlliance", 0, {{"event_quit_alliance"}}},
    {7, 13, "donateToAlliance", 0, {{"event_donate_alliance"}}},
    {7, 14, "inviteRoleInAlliance", kNeedsPayload, {{"event_invite_role_x", has("allianceId")}, {"event_invite_role"}}},
    {7, 15, "confirmAlliancInvite", kNeedsPayload, {{"event_confirm_invite_x", has("roleName")}, {"event_confirm_invite"}}},
    {7, 16, "upgradeAllianceTech", kNeedsPayload, {{"event_upgrade_alliance_tech_x", has("techLevel")}, {"event_upgrade_alliance_tech"}}},
    {7, 17, "systemCommendAlliance", 0, {{"event_system_commend_alliance"}}},
    {7, 18, "searchAlliance", 0, {{"event_search_alliance"}}},
    {7, 19, "getAllianceEvent", 0, {{"event_get_alliance_event"}}},
    {7, 20, "getAllianceTechInfo", 0, {{"event_get_alliance_tech_info"}}},
    {7, 21, "getAllianceRequestInfo", kKeepsWaitLayer, {{"event_get_alliance_request_info"}}},
    {7, 22, "getCoolingClearInfo", 0, {{"event_get_Cooling_Clear_Info"}}},
    {7, 23, "postCoolingClear", kNeedsPayload, {{"event_post_Cooling_Clear_x", has("roleId")}, {"event_post_Cooling_Clear"}}},
    {7, 24, "helpCoolingClear", kNeedsPayload, {{"event_help_Cooling_Clear_x", has("num")}, {"event_help_Cooling_Clear"}}},
    {7, 25, "helpAllCoolingClear", 0, {{"event_help_All_Cooling_Clear"}}},
    {7, 26, "postResourceTransport", 0, {{"event_post_Resource_Transport"}}},
    {7, 27, "getResourceTransportInfo", 0, {{"event_get_Resource_Transport_Info"}}},
    {7, 28, "helpResourceTransport", kNeedsPayload, {{"event_help_Resource_Transport_x", has("helperId")}, {"event_help_Resource_Transport"}}},
    {7, 29, "cancelResourceTransport", 0, {{"event_cancel_Resource_Transport"}}},
    {7, 30, "commentAlliance", 0, {{"event_comment_alliance"}}},
    {7, 31, "getAllianceComments", 0, {{"event_get_alliance_comment"}}},
    {7, 32, "setAutoApplyAlliance", 0, {{"event_is_auto_apply_alliance"}}},
    {7, 33, "getAllianceMarketInfo", 0, {{"event_get_alliance_goodslist"}}},
    {7, 34, "allianceMarketBuy", 0, {{"event_alliance_buy"}}},

    // Diplomacy, role creation, copies and occupation.
    {9, 0, "declareWar", kNeedsPayload, {{"event_declare_war_x", has("roleName")}, {"event_declare_war"}}},
    {9, 1, "truceRequest", kNeedsPayload, {{"event_truece_request_x", has("roleName")}, {"event_truece_request"}}},
    {9, 2, "conformTruceReponse", kNeedsPayload, {{"event_confirm_truce_x", has("reponserName")}, {"event_confirm_truce"}}},
    {9, 3, "getChallengeType", 0, {{"event_get_copy_difficulty"}}},
    {9, 4, "readyCopy", 0, {{"event_ready_copy"}}},
    {9, 5, "startCopy", 0, {{"event_start_copy"}}},
    {9, 7, "buyCopyTimes", 0, {{"event_buy_copy_times"}}},
    {9, 9, "createRole", kEarly, {{"event_create_role"}}},
    {9, 10, "chooseRace", kEarly, {{"event_choose_race"}}},
    {9, 11, "chooseLand", 0, {{"event_choose_land"}}},
    {9, 12, "", 0, {{"event_register_id"}}},
    {9, 13, "", 0, {{"event_binding_id"}}},
    {9, 14, "", 0, {{"event_login_account"}}},
    {9, 15, "", 0, {{"event_change_psd"}}},
    {9, 16, "getOccupyNode", 0, {{"event_get_occupy_node"}}},
    {9, 17, "levyOccupyCity", 0, {{"event_get_occupy_levy"}}},
    {9, 18, "getOccupyDiamondOre", 0, {{"event_get_occupy_diamond_ore"}}},
    {9, 19, "updateVipLevel", 0, {{"event_update_vip_level"}}},
    {9, 20, "updateRechargeActivities", 0, {{"event_update_recharge_event"}}},
    {9, 21, "getRechargeActivitiesAward", 0, {{"event_get_recharge_event_award"}}},
    {9, 22, "getBindAccountAward", 0, {{"event_get_bind_account_award"}}},
    {9, 23, "getSystemAwardInfo", 0, {{"event_get_system_award_info"}}},
    {9, 24, "informUserGuideStep", 0, {{"inform_user_guide_step"}}},
    {9, 28, "titleChanged", 0, {{"event_update_role_title"}}},

    // Heroes and equipment.
    {10, 0, "getHeroesInfo", 0, {{"event_get_heros_info"}}},
    {10, 1, "getEquipmentsInfo", 0, {{"event_get_weapons_info"}}},
    {10, 2, "wearEquipment", 0, {{"event_wear_equipment"}}},
    {10, 3, "reinforceEquipment", 0, {{"event_streng_equipment"}}},
    {10, 4, "onekeyReinforceEquipment", 0, {{"event_streng_equipmentonekey"}}},
    {10, 5, "upgradeEquipment", 0, {{"event_upgradeEquipment"}}},
    {10, 6, "sellEquipment", 0, {{"event_sell_equipment"}}},

    // Novice training.
    {11, 0, "getNewerTrainingInfo", 0, {{"event_get_newer_training_info"}}},
    {11, 1, "commitTraining", 0, {{"event_commit_traning"}}},
    {11, 2, "getTrainingAward", 0, {{"event_get_training_award"}}},
    });
    // clang-format on
    return routes;
}

const FieldDescriptor* findField(const Message& message, std::string_view name) {
    return message.GetDescriptor()->FindFieldByName(std::string(name));
}

bool holds(const RouteTest& test, const Message& message) {
    const FieldDescriptor* field = findField(message, test.field);
    const auto* reflection = message.GetReflection();
    if (test.kind == RouteTest::NotEmpty) return reflection->FieldSize(message, field) > 0;
    if (!reflection->HasField(message, field)) return false;
    if (test.kind == RouteTest::Has) return true;
    return field->cpp_type() == FieldDescriptor::CPPTYPE_INT64 ? reflection->GetInt64(message, field) != 0
                                                               : reflection->GetInt32(message, field) != 0;
}

/// The message inside the envelope; its default when it is missing.
const Message& getPayload(const args& envelope, const FieldDescriptor* field) {
    return field != nullptr ? envelope.GetReflection()->GetMessage(envelope, field) : envelope;
}

}  // namespace

bool Route::hasPayload(const args& envelope) const {
    return field == nullptr || envelope.GetReflection()->HasField(envelope, field);
}

bool Route::isAnswer(const args& envelope) const {
    if (!hasPayload(envelope)) return false;
    const Message& payload = getPayload(envelope, field);
    const FieldDescriptor* status = findField(payload, "operateStatus");
    return status == nullptr || payload.GetReflection()->HasField(payload, status);
}

std::vector<std::string_view> Route::getNames(const args& envelope) const {
    std::vector<std::string_view> fitting;
    if (is(kNeedsPayload) && !hasPayload(envelope)) return fitting;
    for (const RouteName& name : names) {
        if (name.test.kind != RouteTest::Always && !holds(name.test, getPayload(envelope, field))) continue;
        fitting.push_back(name.name);
        if (!is(kAllNames)) break;
    }
    return fitting;
}

const Route* findRoute(int service, int event) {
    static const auto byId = [] {
        std::unordered_map<int, const Route*> map;
        for (const Route& route : allRoutes()) map.emplace(route.getMessageId(), &route);
        return map;
    }();
    const auto isKey = [](int number) { return number >= 0 && number < 1000; };
    const auto found = isKey(service) && isKey(event) ? byId.find(service * 1000 + event) : byId.end();
    return found != byId.end() ? found->second : nullptr;
}

const Route* findRoute(std::string_view message) {
    static const auto byName = [] {
        std::unordered_map<std::string_view, const Route*> map;
        for (const Route& route : allRoutes()) {
            if (!route.message.empty()) map.emplace(route.message, &route);
        }
        return map;
    }();
    const auto found = byName.find(message);
    return found != byName.end() ? found->second : nullptr;
}
