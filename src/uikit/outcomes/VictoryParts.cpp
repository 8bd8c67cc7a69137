/*
 * Builds the pieces that screens of victory and defeat share: the ribbon, the leaping, the burning
 * camp and the big word. Both words come from one helper, which differs only in the light, the way
 * the rays turn and, for a defeat, the metal and the swing of the letters.
 */
#include "uikit/outcomes/VictoryParts.h"

#include "engine/actions/Actions.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

// A word that stays for as long as its screen.
constexpr float kTurnSeconds = 20;
/// Paler than the word.
constexpr uint8_t kRaysOpacity = 130;
/// Of the window, from edge to edge.
constexpr float kRaysWidth = 1.5f;
constexpr float kWordWidth = 0.86f;
/// In place of the light, when a battle is lost.
constexpr Color kGloom{150, 32, 26};
constexpr Color kGlory{255, 178, 74};

Ref<Node> createWord(std::string_view word, Color light, bool isGlad) {
    const float width = BMLayout::size().width;
    Ref<Node> moment = Node::create();
    moment->setPassesOpacity(true);
    if (Sprite* rays = moment->add(Sprite::create("moment/rays.png"), {.z = -2, .width = kRaysWidth * width})) {
        rays->setColor(light);
        rays->setOpacity(kRaysOpacity);
        // Gladly by 7.5 degrees a second; after a defeat the other way and slower, by 4.
        rays->run(rotateBy(kTurnSeconds, isGlad ? 150 : -80));
    }
    PanelTitle* letters = moment->add(PanelTitle::create(word, {.size = 120, .maxWidth = kWordWidth * width}));
    if (isGlad) return moment;
    letters->setMetal(kSteelLetters);
    // It sinks to one side, and comes to rest.
    letters->setRotation(-8);
    // From -8 degrees over 4 and -2 to 0, each swing smaller than the last, in 0.59 seconds
    // altogether.
    letters->run(sequence(powerIn(rotateTo(0.35f, 4), 2), rotateTo(0.12f, -2), rotateTo(0.12f, 0)));
    return moment;
}

}  // namespace

Ref<Sprite> createRibbon(float height) {
    constexpr float kWidth = 1.18f;
    Ref<Sprite> ribbon = Sprite::create("WarGuide/wg_mission_complete.png");
    // Width and height are scaled apart, since the ribbon must span 1.18 of the window whatever
    // height is asked for. Without its picture the caller gets null.
    if (ribbon != nullptr)
        ribbon->setScale(kWidth * BMLayout::size().width / ribbon->getWidth(),
                         BMLayout::toUnits(height) / ribbon->getHeight());
    return ribbon;
}

void leapForJoy(Node& man, int place, float height) {
    constexpr float kLeap = 0.14f;
    const Point up{0, BMLayout::toUnits(height)};
    // The pause is part of what repeats, so neighbours never fall into step for long: places 0, 1,
    // 2 and 3 wait 0, 0.4, 0.24 and 0.08 seconds before each leap of 0.28. Place 7 leaps like
    // place 0 again.
    man.run(forever(sequence(delay(0.08f * static_cast<float>(place * 5 % 7)), sineOut(moveBy(kLeap, up)),
                             sineIn(moveBy(kLeap, up * -1)))));
}

void setOnFire(Node* place, FieldLook land) {
    // Lands of other looks, and a place that is null, are left as they are.
    if (place == nullptr || (land != FieldLook::Woods && land != FieldLook::VarnsCamp)) return;
    // They rise behind its walls.
    constexpr std::tuple<float, float, float> kFires[] = {
        {0.14f, 0.42f, 1.7f}, {0.5f, 0.24f, 1.8f}, {0.86f, 0.42f, 1.7f}};
    for (const auto& [x, y, size] : kFires) {
        const Ref<Sprite> flames = createAnimated("city_burning", 0.08f + 0.01f * size);
        if (flames != nullptr)
            place->add(flames, {.at = place->at(x, y), .z = -1, .anchor = {0.45f, 0.5f}, .scale = size});
    }
}

Ref<Node> createVictoryWord(std::string_view word) {
    return createWord(word, kGlory, true);
}

Ref<Node> createDefeatWord(std::string_view word) {
    return createWord(word, kGloom, false);
}
