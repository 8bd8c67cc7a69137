#include "uikit/outcomes/Conquest.h"

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "model/world/WildHelper.h"
#include "uikit/AudioMgr.h"
#include "uikit/GameTerms.h"
#include "uikit/TextLook.h"
#include "uikit/maps/NodePicture.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/PopUp.h"

namespace {

// In heights of the room.
constexpr float kFoot = -0.1f;
constexpr float kVillage = 0.98f;
constexpr float kBeam = 1.5f;

/// The flag is up.
constexpr float kUntilGain = 1.4f;
constexpr float kLetters = 46;

}  // namespace

bool Conquest::init(int nodeId, float room) {
    setPassesOpacity(true);
    if (Sprite* beam = add(Sprite::create("victory/beam.png"), {.anchor = {0.5f, 0.1f}, .height = kBeam * room}))
        beam->setBlend(Blend::Add);
    Sprite* village = add(Sprite::create(std::string("vista/") + getVillagePicture(nodeId)),
                          {.at = {0, kFoot * room}, .anchor = {0.5f, 0}, .height = kVillage * room});
    if (village != nullptr) addOwnFlag(*village, OwnFlag::Rises);
    addGain(nodeId, kFoot * room);
    return true;
}

void Conquest::addGain(int nodeId, float y) {
    Node* gain = add(NamePlate::create(WildHelper::getFeatureDesc(nodeId), {.size = kLetters, .color = kOnBoard.good}),
                     {.at = {0, y}});
    popUp(*gain, kUntilGain);
    gain->run(sequence(delay(kUntilGain), call({this, [] { AudioMgr::sharedInstance().musicGetCoins(); }})));
}
