/*
 * Builds a ribbon with words, a number of men and a leader's face, slides it in from its side's
 * edge, and fades and removes it after the given seconds.
 */
#include "replay/ArrivalRibbon.h"

#include "base/NumberText.h"
#include "engine/actions/Actions.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"

namespace {

/// In the pixels of pictures: hardly higher than the band, which holds it.
constexpr float kFaceHeight = 104;
/// At his own side's end of the band. The words have the rest.
constexpr float kFaceX = 0.09f;
// For the defender both centres move left by 0.14, to 0.27 and 0.66, which frees the other end for
// the mirrored face.
constexpr float kWordsX = 0.41f;
constexpr float kMenX = 0.8f;

}  // namespace

bool ArrivalRibbon::init(const Options& options) {
    const auto& [side, colours, leader, words, men, seconds] = options;
    Sprite* band = add(createInColours("call", colours));
    // They are read from the left on both sides.
    const float aside = side == BattleSide::Attack ? 0 : 2 * kFaceX - 0.04f;
    const TextStyle style{.font = "Title", .size = 40, .maxWidth = 0.42f * band->getWidth()};
    band->add(Label::create(words, style), {.at = band->at(kWordsX - aside, 0.5f)});
    const TextStyle number{
        .font = "Title", .size = 40, .color = kOnCloth.caption, .maxWidth = 0.24f * band->getWidth()};
    band->add(Label::create(men, number), {.at = band->at(kMenX - aside, 0.62f)});
    const TextStyle unit{.size = 22, .color = kOnCloth.caption, .maxWidth = 0.24f * band->getWidth()};
    band->add(Label::create(TranslateUI(Text::Soldiers), unit), {.at = band->at(kMenX - aside, 0.21f)});
    // Without a picture for this leader the ribbon comes with its words and number alone.
    if (const Ref<Sprite> face = Sprite::create(getBackgroundFile("CardHero/b_" + std::to_string(leader)))) {
        face->add(Sprite::create("moment/hero06.png"), {.at = face->at(0.5f, 0.5f)});
        band->add(face, {.at = band->at(mirror(side, kFaceX), 0.5f),
                         .z = 1,
                         .scale = BMLayout::toUnits(kFaceHeight) / face->getHeight()});
    }
    band->setPassesOpacity(true);
    const float way = 0.4f * BMLayout::size().width;
    // It starts as far back as it then moves forward, so it comes to rest at 0.
    band->setPosition({forward(side, -way), 0});
    // The slide, the rest and the fade add up to the given seconds, just when the node removes
    // itself: 2 seconds leave 1.45 for the rest. Less than 0.55 would leave none.
    band->run(sequence(sineOut(moveBy(0.25f, {forward(side, way), 0})), delay(seconds - 0.55f), fadeOut(0.3f)));
    run(sequence(delay(seconds), removeSelf()));
    return true;
}
