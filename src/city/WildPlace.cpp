#include "city/WildPlace.h"

#include "base/Format.h"
#include "base/NodeId.h"
#include "city/RaidSign.h"
#include "model/Records.h"
#include "model/guide/MissionIds.h"
#include "model/world/RebelFight.h"
#include "model/world/WildNode.h"
#include "uikit/BuildingStage.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/maps/WildLook.h"

namespace {

constexpr int kRaidSign = 1;
constexpr float kQuietSign = 0.76f;

/// Camps are larger than other places, and stand a little lower: clear of the mine above them.
constexpr float kCampScale = 1.18f;
constexpr float kVarnsScale = 1.05f;
constexpr float kCampUp = 0.44f;
constexpr int kCastleColumn = 15;
constexpr float kEasternMiddle = 0.37f;
/// A tap on whoever sits at their edge is meant, too.
constexpr float kCampEdge = 0.08f;
constexpr Point kAtFoot{0.5f, 0.08f};
/// Horses betray who sleeps there, and bows who doesn't.
constexpr Point kClue{0.25f, 0.2f};
/// Half of them are behind the rocks.
constexpr Point kStable{0.06f, 0.42f};
constexpr float kClueSize = 0.34f;
/// Of what flies above conquered land.
constexpr float kBannerScale = 0.42f;
/// Beside the house, where no name hides it.
constexpr Point kPole{0.82f, 0.02f};

bool isEastern(int nodeId) {
    return resolve(nodeId).x > kCastleColumn;
}

/// Whoever goes against rebels chooses by what he wins there, and by what he dares.
void addRaidSign(BuildSprite& camp, const Ref<WildNode>& wild) {
    const float size = isWanted(wild->getWildId()) ? 1 : kQuietSign;
    RaidSign* sign =
        camp.add(RaidSign::create(wild, isEastern(wild->getNodeId())),
                 {.at = camp.at(kAtFoot.x, kAtFoot.y), .z = 1, .tag = kRaidSign, .scale = size / camp.getScale()});
    camp.addTouchedToo(*sign);
    if (getRebelMission() != kWinThirdBattle || !isWanted(wild->getWildId())) return;
    if (sleepsCaptain(wild->getLevel()))
        camp.add(Sprite::create("guide/horses.png"),
                 {.at = camp.at(kStable.x, kStable.y), .z = -1, .scale = kClueSize});
    else
        camp.add(Sprite::create("guide/ambush.png"), {.at = camp.at(kClue.x, kClue.y), .scale = kClueSize});
}

}  // namespace

Ref<BuildSprite> createWildPlace(const Ref<WildNode>& wild) {
    const bool isVarns = isVarnsCamp(*wild);
    Ref<BuildSprite> place =
        BuildSprite::create(inSeason(isVarns ? "map/varns_camp.png" : getWildPicture(wild->getWildId())));
    if (place == nullptr) return nullptr;
    place->setUserData(wild);
    if (wild->getIsOccupied()) {
        // The first side's banner, with the animal of his house.
        const std::string banner = formatStr("battle/banner_%d1.png", static_cast<int>(getMyHouse()) + 1);
        place->add(Sprite::create(banner),
                   {.at = place->at(kPole.x, kPole.y), .anchor = {0, 0}, .scale = kBannerScale});
    }
    // The grain belongs to the farm, to its last ear.
    place->setPadding(0);
    if (!isWildBand(wild->getWildId())) return place;
    place->setAnchor({getMiddleOfWild(wild->getNodeId()), kCampUp});
    place->setPadding(kCampEdge);
    place->setScale(isVarns ? kVarnsScale : kCampScale);
    if (!wild->getIsOccupied()) addRaidSign(*place, wild);
    return place;
}

float getMiddleOfWild(int nodeId) {
    return isEastern(nodeId) ? kEasternMiddle : 0.5f;
}

bool isRaided(const Node& place) {
    return place.getChildByTag(kRaidSign) != nullptr && getRebelMission() != 0;
}
