#include "uikit/panels/WholePicture.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/GradientLayer.h"
#include "engine/visuals/NineSlice.h"

Sprite* uiAddWholePicture(Node& screen, std::string_view picture, Point anchor) {
    Sprite* whole = screen.add(Sprite::create(picture), {.at = screen.at(anchor.x, anchor.y), .anchor = anchor});
    if (whole != nullptr)
        whole->setScale(std::max(screen.getWidth() / whole->getWidth(), screen.getHeight() / whole->getHeight()));
    return whole;
}

Node* uiAddRoomBelowTitle(Node& page) {
    Node* room = page.add(Node::create());
    room->setContentSize({page.getWidth(), page.getHeight() - kPageHead});
    room->setClipping(true);
    return room;
}

void uiAddNightBelow(Node& screen, float share) {
    constexpr ColorAlpha kClear{10, 12, 30, 0};
    // One still sees what the picture's ground is like.
    constexpr ColorAlpha kDark{10, 12, 30, 190};
    constexpr float kFading = 0.12f;
    const float dark = share * screen.getHeight();
    screen.add(ColorLayer::create(kDark, {screen.getWidth(), dark}));
    screen.add(GradientLayer::create(kClear, kDark, {screen.getWidth(), kFading * screen.getHeight()}))
        ->setPosition({0, dark});
}

void uiAddPlateBelow(Node& screen, float share) {
    const Size size{screen.getWidth(), share * screen.getHeight()};
    screen.add(NineSlice::create("AdrMain/duihuakuang.pvr.ccz", size), {.anchor = {0, 0}});
}
