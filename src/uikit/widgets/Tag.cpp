/*
 * Puts a small picture with a translated caption on a row.
 */
#include "uikit/widgets/Tag.h"

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"

void uiAddTag(Node* row, Text text, Point middle) {
    constexpr float kScale = 0.68f;
    Sprite* tag = row->add(Sprite::create("troop/status0.png"),
                           {.at = row->at(middle.x, middle.y), .z = 2, .anchor = {0.5f, 0.5f}, .scale = kScale});
    if (tag == nullptr) return;
    // As a child of the tag the caption is scaled down with it, to 0.68 of its size.
    tag->add(Label::create(TranslateUI(text), {.font = "Title", .size = 31, .maxWidth = 0.84f * tag->getWidth()}),
             {.at = tag->at(0.5f, 0.5f)});
}
