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

Ref<Node> makeLook(const char* dot, Size size) {
    const Ref<Node> look = Node::create();
    look->setContentSize(size);
    look->add(Sprite::create(dot), {.at = {size.width, size.height / 2}, .anchor = {1, 0.5f}});
    return look;
}

}  // namespace

Ref<MenuItem> makeChoice(std::string_view caption, Size size, const MenuItem::Call& chosen) {
    const Ref<Node> open = makeLook("SecondUIBtn/danxuann02.png", size);
    auto choice = makeButton({.normal = open, .pressed = makeLook("SecondUIBtn/danxuann01.png", size)}, chosen);
    choice->closeAutoMoveLabel();
    const float room = size.width - 1.2f * open->getChildren().front()->getWidth();
    choice->add(Label::create(caption, {.size = 26, .maxWidth = room}),
                {.at = {room, size.height / 2}, .anchor = {1, 0.5f}});
    return choice;
}

Ref<MenuItem> makeTile(std::string_view picture, std::string_view caption, Size size, const MenuItem::Call& chosen) {
    const float foot = std::max(0.22f * size.height, BMLayout::toUnits(28));
    const float edge = BMLayout::toUnits(9);
    const Ref<Node> open = NineSlice::create("SpecialUI/tile.png", size);
    const Ref<Node> amber = NineSlice::create("SpecialUI/tile_chosen.png", size);
    const float room = size.height - foot - 2 * edge;
    for (const Ref<Node>& look : {open, amber}) {
        if (const Ref<Sprite> shown = Sprite::create(picture)) {
            look->add(shown,
                      {.at = {size.width / 2, foot + edge + room / 2}, .scale = 0.96f * room / shown->getHeight()});
        }
    }
    // In front of the picture.
    amber->add(Sprite::create("state/free.png"),
               {.at = {size.width - BMLayout::toUnits(kTickIn), size.height - BMLayout::toUnits(kTickIn)}});
    auto tile = makeButton({.normal = open, .pressed = amber}, chosen);
    tile->closeAutoMoveLabel();
    tile->add(Label::create(caption, {.font = "Title", .size = 24, .maxWidth = 0.78f * size.width}),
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
