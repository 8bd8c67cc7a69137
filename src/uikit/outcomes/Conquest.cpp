#include "uikit/outcomes/Conquest.h"

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "model/world/WildHelper.h"
#include "uikit/AudioMgr.h"
#include "uikit/GameTerms.h"
#include "uikit/TextLook.h"
#include "uikit/maps/BattleSides.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// In heights of the room.
constexpr float kFoot = -0.1f;
constexpr float kVillage = 0.98f;
constexpr float kTower = 0.44f;
constexpr float kFlag = 0.62f;
constexpr float kBeam = 1.5f;

constexpr float kUntilFlag = 0.5f;
constexpr float kRises = 0.9f;
constexpr float kLetters = 46;

}  // namespace

bool Conquest::init(int nodeId, float room) {
    setPassesOpacity(true);
    if (Sprite* beam = add(Sprite::create("victory/beam.png"), {.anchor = {0.5f, 0.1f}, .height = kBeam * room}))
        beam->setBlend(Blend::Add);
    // It comes out from behind the tower.
    raiseFlag(room);
    add(Sprite::create(std::string("vista/") + getVillagePicture(nodeId)),
        {.at = {0, kFoot * room}, .anchor = {0.5f, 0}, .height = kVillage * room});
    addGain(nodeId, kFoot * room);
    return true;
}

void Conquest::raiseFlag(float room) {
    const Role& lord = *getMyRole();
    Sprite* flag = add(createFlags("ensign", Colours::Own, lord.getName(), lord.getRaceType()),
                       {.at = {0, kFoot * room}, .anchor = {0.1f, 0}, .height = kFlag * room});
    if (flag == nullptr) return;
    flag->run(sequence(delay(kUntilFlag), sineOut(moveBy(kRises, {0, kTower * room}))));
}

void Conquest::addGain(int nodeId, float y) {
    Node* gain = add(NamePlate::create(WildHelper::getFeatureDesc(nodeId), {.size = kLetters, .color = kOnBoard.good}),
                     {.at = {0, y}});
    gain->setScale(0);
    gain->run(sequence(delay(kUntilFlag + kRises), call({this, [] { AudioMgr::sharedInstance().musicGetCoins(); }}),
                       scaleTo(0.14f, 1.2f), scaleTo(0.08f, 1)));
}
