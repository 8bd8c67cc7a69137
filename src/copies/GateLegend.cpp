/*
 * Builds a plate with one line of signs, each followed by its caption. listSigns gathers the
 * pictures, scaled to suit one height, together with their labels, and leaves out a sign whose
 * picture is missing. createGateLegend then measures them, narrows the captions if the line is too
 * long, and places everything from left to right. The list of gates must not be empty.
 */
#include "copies/GateLegend.h"

#include <algorithm>

#include "copies/Enemies.h"
#include "copies/RoundFace.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "localdb/rows/CopyDataCfg.h"

namespace {

/// Of the legend's height.
constexpr float kPicture = 0.8f;

/// What a sign on the way means.
struct Sign {
    Ref<Node> picture;
    float width;
    Ref<Label> meaning;
};

/// Only of what there is, so high.
std::vector<Sign> listSigns(const std::vector<Ref<CopyDataCfg>>& gates, float size) {
    /// A face's ring reaches beyond its picture.
    constexpr float kWithinRing = 0.72f;
    std::vector<Sign> signs;
    const auto add = [&](const Ref<Node>& picture, Text meaning, float share = 1) {
        if (picture == nullptr) return;
        picture->setScale(share * size / picture->getHeight());
        // The width comes from the full size, without the share, so a face drawn smaller still
        // keeps the room that its ring covers.
        signs.push_back({picture, size * picture->getWidth() / picture->getHeight(),
                         Label::create(TranslateUI(meaning), {.size = 23})});
    };
    add(Sprite::create(kDefendersSign), Text::GateGuards);
    add(Sprite::create(kAttackersSign), Text::GateRaiders);
    // The last gate is left out, as the master's sign below stands for it.
    const auto led = std::find_if(gates.begin(), gates.end() - 1,
                                  [](const Ref<CopyDataCfg>& gate) { return getBoss(*gate) != nullptr; });
    if (led != gates.end() - 1) add(createFace(**led), Text::GateHero, kWithinRing);
    add(Sprite::create("state/lord.png"), Text::GateMaster);
    return signs;
}

}  // namespace

Ref<Node> createGateLegend(const std::vector<Ref<CopyDataCfg>>& gates, Size size) {
    const Ref<Node> plate = NineSlice::create("SecondUIBG/zhanbaodiwen.png", size);
    const float height = kPicture * size.height;
    const std::vector<Sign> signs = listSigns(gates, height);
    const auto count = static_cast<float>(signs.size());
    const float inner = 0.2f * height;
    float pictures = 0;
    float letters = 0;
    for (const Sign& sign : signs) {
        pictures += sign.width + inner;
        letters += sign.meaning->getWidth();
    }
    // Each takes what it needs, and between them all gaps are the same.
    const float room = 0.95f * plate->getWidth();
    const float least = height / 3 * (count - 1);
    // With a height of 50, four signs, a room of 950, pictures of 300 and letters of 800, share is
    // (950 - 300 - 50) / 800 = 0.75. The captions shrink to 600, and each gap becomes 50 / 3, a
    // third of the height.
    if (const float share = (room - pictures - least) / letters; share < 1) {
        letters *= share;
        for (const Sign& sign : signs) sign.meaning->setMaxWidth(share * sign.meaning->getWidth());
    }
    // A lone sign has no gap, and max keeps it from dividing by zero.
    const float gap = (room - pictures - letters) / std::max(count - 1, 1.0f);
    Point place = plate->at(0.025f, 0.5f);
    for (const Sign& sign : signs) {
        plate->add(sign.picture, {.at = place + Point{sign.width / 2, 0}});
        place.x += sign.width + inner;
        plate->add(sign.meaning, {.at = place, .anchor = {0, 0.5f}});
        place.x += sign.meaning->getWidth() + gap;
    }
    return plate;
}
