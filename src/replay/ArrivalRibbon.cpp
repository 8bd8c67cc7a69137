#include "replay/ArrivalRibbon.h"

#include "base/NumberText.h"
#include "engine/actions/Actions.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"

namespace {

/// In the pixels of pictures.
constexpr float kFaceHeight = 228;
/// On his own side of the band.
constexpr float kFaceX = 0.19f;

}  // namespace

bool ArrivalRibbon::init(const Options& options) {
    const auto& [side, colours, leader, words, men, seconds] = options;
    Sprite* band = add(createInColours("call", colours));
    const TextStyle style{.font = "Title", .size = 42, .maxWidth = 0.58f * band->getWidth()};
    band->add(Label::create(words, style), {.at = band->at(0.37f, 0.5f)});
    const TextStyle number{
        .font = "Title", .size = 48, .color = kOnCloth.caption, .maxWidth = 0.22f * band->getWidth()};
    band->add(Label::create("+" + std::to_string(men), number), {.at = band->at(0.83f, 0.62f)});
    const TextStyle unit{.size = 22, .color = kOnCloth.caption, .maxWidth = 0.2f * band->getWidth()};
    band->add(Label::create(TranslateUI(Text::Soldiers), unit), {.at = band->at(0.83f, 0.2f)});
    if (const Ref<Sprite> face = Sprite::create(getBackgroundFile("CardHero/b_" + std::to_string(leader)))) {
        face->add(Sprite::create("moment/hero06.png"), {.at = face->at(0.5f, 0.5f)});
        band->add(face, {.at = band->at(mirror(side, kFaceX), 1),
                         .z = -1,
                         .anchor = {0.5f, 0},
                         .scale = BMLayout::toUnits(kFaceHeight) / face->getHeight()});
    }
    band->setPassesOpacity(true);
    const float way = 0.4f * BMLayout::size().width;
    band->setPosition({forward(side, -way), 0});
    band->run(sequence(sineOut(moveBy(0.25f, {forward(side, way), 0})), delay(seconds - 0.55f), fadeOut(0.3f)));
    run(sequence(delay(seconds), removeSelf()));
    return true;
}
