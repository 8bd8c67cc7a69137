#include "queues/Plea.h"

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/text/Marks.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/LordParts.h"

void uiAddPlea(Node* row, const std::string& who, std::string_view need) {
    row->add(Sprite::create(need), {.at = row->at(0.5f, 0.5f)});
    // In the pixels of pictures.
    constexpr float kRim = 7;
    constexpr float kWidth = 234;
    // Of the row.
    constexpr float kTextWidth = 0.45f;
    constexpr float kNameY = 0.76f;
    const float rim = BMLayout::toUnits(kRim);
    Node* place = row->add(Node::create(), {.at = {rim, rim}});
    place->setContentSize({BMLayout::toUnits(kWidth), row->getHeight() - 2 * rim});
    place->setClipping(true);
    if (const Ref<Sprite> figure = Sprite::create(getFigure(who))) {
        place->add(
            figure,
            {.at = place->at(0.5f, 1), .anchor = {0.5f, 1}, .scale = 0.94f * place->getWidth() / figure->getWidth()});
    }
    row->add(Label::create(asWritten(who), {.font = "Title", .size = 36, .maxWidth = kTextWidth * row->getWidth()}),
             {.at = row->at(kPleaText, kNameY), .anchor = {0, 0.5f}});
}
