#include "uikit/outcomes/Conquest.h"

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "uikit/AudioMgr.h"
#include "uikit/GameTerms.h"
#include "uikit/TextLook.h"
#include "uikit/maps/NodePicture.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/PopUp.h"

namespace {

// In heights of the room.
constexpr float kFoot = -0.1f;
constexpr float kPlace = 0.98f;
constexpr float kBeam = 1.5f;

/// The flag is up.
constexpr float kUntilGain = 1.4f;
constexpr float kLetters = 46;

}  // namespace

bool Conquest::init(const TakenLand& land, float room) {
    setPassesOpacity(true);
    if (Sprite* beam = add(Sprite::create("victory/beam.png"), {.anchor = {0.5f, 0.1f}, .height = kBeam * room}))
        beam->setBlend(Blend::Add);
    Sprite* place =
        add(Sprite::create(land.picture), {.at = {0, kFoot * room}, .anchor = {0.5f, 0}, .height = kPlace * room});
    if (place != nullptr) addOwnFlag(*place, OwnFlag::Rises);
    addGain(land, kFoot * room);
    return true;
}

void Conquest::addGain(const TakenLand& land, float y) {
    NamePlate* gain = add(NamePlate::create(land.gain, {.size = kLetters, .color = kOnBoard.good}), {.at = {0, y}});
    if (!land.sign.empty()) gain->setSign(land.sign);
    popUp(*gain, kUntilGain);
    gain->run(sequence(delay(kUntilGain), call({this, [] { AudioMgr::sharedInstance().musicGetCoins(); }})));
}
