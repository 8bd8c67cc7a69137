/*
 * Builds a tile from two complete looks of equal size, plain and amber, that the button switches
 * between, and lays one caption over both. The captions can then be evened out across a group of
 * tiles.
 */
#include "uikit/widgets/Choice.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/BMLayout.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/EvenLetters.h"

namespace {

/// Of a tile's tick from its upper right corner, in pixels.
constexpr float kTickIn = 16;
constexpr int kTileCaptionTag = 998'806;

}  // namespace

Ref<MenuItem> makeTile(std::string_view picture, std::string_view caption, Size size, const MenuItem::Call& chosen) {
    // The foot is kept for the name. At a height of 200 with a foot of 44 and an edge of 9, the
    // picture's room is 138 and its middle is at 44 + 9 + 69 = 122.
    const float foot = std::max(0.22f * size.height, BMLayout::toUnits(28));
    const float edge = BMLayout::toUnits(9);
    const Ref<Node> open = NineSlice::create("SpecialUI/tile.png", size);
    const Ref<Node> amber = NineSlice::create("SpecialUI/tile_chosen.png", size);
    const float room = size.height - foot - 2 * edge;
    for (const Ref<Node>& look : {open, amber}) {
        look->add(Sprite::create(picture), {.at = {size.width / 2, foot + edge + room / 2}, .height = 0.96f * room});
    }
    // In front of the picture.
    amber->add(Sprite::create("state/free.png"),
               {.at = {size.width - BMLayout::toUnits(kTickIn), size.height - BMLayout::toUnits(kTickIn)}});
    auto tile = makeButton({.normal = open, .pressed = amber}, chosen);
    tile->closeAutoMoveLabel();
    // It has a tag of its own, so setCaption doesn't take it for a button's caption.
    tile->add(Label::create(caption, {.font = "Title", .size = 24, .maxWidth = 0.92f * size.width}),
              {.at = {size.width / 2, foot}, .tag = kTileCaptionTag});
    return tile;
}

void evenTiles(const std::vector<MenuItem*>& tiles) {
    std::vector<Label*> captions;
    for (const MenuItem* tile : tiles) {
        if (auto* caption = tile->child<Label>(kTileCaptionTag)) captions.push_back(caption);
    }
    evenLetters(captions);
}
