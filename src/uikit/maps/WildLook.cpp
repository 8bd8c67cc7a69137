/*
 * Picks the scenery for wild land and battles. The forms of getFieldLook() bring a report, a kind
 * of place or a wild node down to one look: Varn's camp goes before the rest, and land around the
 * player's city follows that city's snow or sand. The other functions turn a look, a wild id or a
 * house into the name of a picture or scene.
 */
#include "uikit/maps/WildLook.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/render/Pictures.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/battle/GateRaid.h"
#include "model/world/WildLand.h"
#include "model/world/WildNode.h"
#include "model/world/Wonders.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/BuildingStage.h"
#include "uikit/people/SoldierLooks.h"

namespace {

/// Wild land lies around the player's city: in snow or sand, where that has moved there. By night one sees little of
/// it.
FieldLook aroundCity(FieldLook look) {
    // Tombs and the camp look the same in each land, so they are kept from turning into snow or
    // sand.
    if (look == FieldLook::Tombs || look == FieldLook::VarnsCamp) return look;
    const int land = getLandIdOfMyCity();
    return land == 1 ? FieldLook::Snow : land == 3 ? FieldLook::Sand : look;
}

}  // namespace

bool isVarnsCamp(const WildNode& wild) {
    const std::vector<WildGuard> guards = getWildGuards(wild);
    // The first guard speaks for all of them, and a place without guards is no camp.
    return !guards.empty() && isVarnsGuard(guards.front().soldierType);
}

std::string getNameOfGuards(bool areVillagers, int soldierType) {
    if (areVillagers) return TranslateUI(Text::Defenders);
    return TranslateUI(isVarnsGuard(soldierType) ? Text::VarnsGuard : Text::RebelTroops);
}

FieldLook getFieldLook(const battleEnd& report) {
    // Unlike isVarnsCamp(), a report is searched through all teams of all troops; one guard of his
    // is enough.
    const auto isHis = [](const auto& troop) {
        return std::ranges::any_of(troop.teaminfo(), [](const auto& team) { return isVarnsGuard(team.soldiertype()); });
    };
    const auto isLedByHim = [&](const auto& role) { return std::ranges::any_of(role.troopinfo(), isHis); };
    // He has no camp at a wonder, nor at the player's gate.
    const bool isElsewhere =
        getBaseWonderLocByNodeId(report.dstnodeid()) != nullptr || NodeType{report.dstnodetype()} == NodeType::City;
    if (!isElsewhere && std::ranges::any_of(report.roleinfo(), isLedByHim)) return FieldLook::VarnsCamp;
    const int place = std::max(report.dstnodeid(), 0);
    // By day, like the city that is seen behind it.
    if (isRaidOnGate(report)) return aroundCity(FieldLook::Ford);
    // The wild id is in the thousands: 5021003 leaves 21003, and that gives 21. With 0 there is no
    // wild land, and the kind of place decides.
    const int wildId = report.basewildid() % 1'000'000 / 1000;
    return wildId != 0 ? aroundCity(getFieldLook(wildId, place)) : getFieldLook(NodeType{report.dstnodetype()}, place);
}

FieldLook getFieldLook(NodeType type, int nodeId) {
    // It brings the winter along.
    if (type == NodeType::WorldBoss) return FieldLook::Snow;
    // The 0 stands for no wild id, so the look comes from the place alone.
    const FieldLook land = getFieldLook(0, nodeId);
    // The trial tower stands there.
    if (isAroundCity(getLandId(nodeId))) return aroundCity(land);
    const bool isGreen = land != FieldLook::Snow && land != FieldLook::Sand;
    // A rebel camp lies in the woods only where the land is neither snow nor sand.
    return type == NodeType::RebelCamp && isGreen ? FieldLook::Woods : land;
}

FieldLook getFieldLook(const WildNode& wild) {
    return isVarnsCamp(wild) ? FieldLook::VarnsCamp : aroundCity(getFieldLook(wild.getWildId(), wild.getNodeId()));
}

std::string getOutlook(FieldLook look) {
    const std::string picture = formatStr("battle/outlook_%d.png", static_cast<int>(look));
    // He always camps by the player's city.
    return look == FieldLook::VarnsCamp ? inSeason(picture) : picture;
}

std::string getBattlePlace(const WildNode& wild) {
    if (isVarnsCamp(wild)) return getBattlePlace(wild.getWildId(), FieldLook::VarnsCamp);
    // For a wild id that getWildPicture() doesn't know, the farm's picture is named as the way
    // out.
    return inSeason(std::string("battle/") + getWildPicture(wild.getWildId(), "outer_wild_nongchang.png"));
}

std::string getBattlePlace(int wildId, FieldLook look) {
    return look == FieldLook::VarnsCamp ? "battle/varns_gate.png"
                                        : inSeason(std::string("battle/") + getWildPicture(wildId));
}

const char* getWildPicture(int wildId, const char* other) {
    constexpr const char* kBands[] = {"outer_wild_yiji.png", "outer_wild_gumu.png", "outer_wild_panjunyingdi.png",
                                      "outer_wild_qiangdaomishi.png"};
    // The four pictures repeat: 21 gives the first, 22 the second and 25 the first again. An id
    // below 21 would give a negative index, so isWildBand() has to be asked before.
    if (isWildBand(wildId)) return kBands[(wildId - 21) % 4];
    if (wildId == 11) return "outer_wild_nongchang.png";
    if (wildId == 12) return "outer_wild_kuangchang.png";
    // An unknown id is logged, and the caller's own choice comes back unchanged.
    LOG_ERROR("Unexpected branch!");
    return other;
}

const char* getWildScene(int wildId) {
    constexpr const char* kBands[] = {"ruins", "tomb", "rebels", "den"};
    // The order matches the pictures in getWildPicture(), so 23 is the rebels' in both. Here an
    // unknown id becomes a farm without a word in the log.
    if (isWildBand(wildId)) return kBands[(wildId - 21) % 4];
    return wildId == 12 ? "wild_mine" : "wild_farm";
}

const char* getCastlePicture(RaceType house) {
    switch (house) {
        case RaceType::Ambrel:
            return "outer_city_ambrel.png";
        case RaceType::Corvane:
            return "outer_city_corvane.png";
        default:
            // An unknown house is logged and then falls through to Sidrath's castle, so there is
            // always a picture to show. That case has to stay right below.
            LOG_ERROR("not the expect family type");
            [[fallthrough]];
        case RaceType::Sidrath:
            return "outer_city_sidrath.png";
    }
}

void loadWildPictures() {
    pictures().loadSheet("AdrMain/sheet_outer_city.plist", "AdrMain/sheet_outer_city.pvr.ccz");
}
