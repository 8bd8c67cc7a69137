#include "uikit/widgets/Choice.h"

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/widgets/Buttons.h"

namespace {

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
    constexpr float kPicture = 0.54f;
    const Ref<Node> open = NineSlice::create("SpecialUI/tile.png", size);
    const Ref<Node> amber = NineSlice::create("SpecialUI/tile_chosen.png", size);
    auto tile = makeButton({.normal = open, .pressed = amber}, chosen);
    tile->closeAutoMoveLabel();
    if (const Ref<Sprite> shown = Sprite::create(picture))
        tile->add(shown, {.at = tile->at(0.5f, 0.62f), .scale = kPicture * size.height / shown->getHeight()});
    tile->add(Label::create(caption, {.font = "Title", .size = 24, .maxWidth = 0.84f * size.width}),
              {.at = tile->at(0.5f, 0.22f)});
    return tile;
}
