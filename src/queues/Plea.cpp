/*
 * Lays out one row for a plea from back to front: the picture of the need, the asker's likeness,
 * the rim around it, then the name. What is added later covers what came before, so the order of
 * the calls matters.
 */
#include "queues/Plea.h"

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/text/Marks.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/BMLayout.h"
#include "uikit/people/LordParts.h"

void uiAddPlea(Node* row, const std::string& who, std::string_view need) {
    row->add(Sprite::create(need), {.at = row->at(0.5f, 0.5f)});
    // In the pixels of pictures.
    constexpr float kEdge = 14;
    constexpr float kRim = 5;
    constexpr float kWidth = 130;
    // Of the row.
    constexpr float kTextWidth = 0.45f;
    constexpr float kNameY = 0.76f;
    const float edge = BMLayout::toUnits(kEdge);
    const float rim = BMLayout::toUnits(kRim);
    // On a row of kPleaHeight this is 130 by 136 pixels, as 164 - 2 * 14 = 136; the likeness, set
    // in by the rim, gets 120 by 126.
    const Rect frame{edge, edge, BMLayout::toUnits(kWidth), row->getHeight() - 2 * edge};
    uiAddLikeness(row, Sprite::create(getFigure(who)), who,
                  {frame.x + rim, frame.y + rim, frame.width - 2 * rim, frame.height - 2 * rim});
    row->add(NineSlice::create("alliance/place_rim.png", {frame.width, frame.height}),
             {.at = {frame.x + frame.width / 2, frame.y + frame.height / 2}});
    row->add(
        Label::create(asWritten(who),
                      {.font = "Title", .size = 36, .color = kOnPanel.value, .maxWidth = kTextWidth * row->getWidth()}),
        {.at = row->at(kPleaText, kNameY), .anchor = {0, 0.5f}});
}
