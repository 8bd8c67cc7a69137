#include "uikit/widgets/Choice.h"

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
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
