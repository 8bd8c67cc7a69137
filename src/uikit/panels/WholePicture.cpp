/*
 * Lays out screens that consist of one picture: the picture itself, the clipped room under the
 * title, and the grounds on which texts can be read. The veils and the plate cover the lower share
 * of the screen and are added as further children, so they belong after the picture.
 */
#include "uikit/panels/WholePicture.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/GradientLayer.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/TextLook.h"

Sprite* uiAddWholePicture(Node& screen, std::string_view picture, Point anchor) {
    Sprite* whole = screen.add(Sprite::create(picture), {.at = screen.at(anchor.x, anchor.y), .anchor = anchor});
    // The larger of both factors leaves no gap: a picture of 500 x 600 on a screen of 1000 x 800
    // needs 2 and 1.33, gets 2, and goes 400 beyond in height.
    if (whole != nullptr)
        whole->setScale(std::max(screen.getWidth() / whole->getWidth(), screen.getHeight() / whole->getHeight()));
    return whole;
}

Node* uiAddRoomBelowTitle(Node& page) {
    Node* room = page.add(Node::create());
    room->setContentSize({page.getWidth(), page.getHeight() - kPageHead});
    // Whatever is moved past its edge is cut off instead of running over the title.
    room->setClipping(true);
    return room;
}

namespace {

void addVeilBelow(Node& screen, float share, const ColorAlpha& veil) {
    // Of the screen, on top of the share: with a share of 0.4 the veil has faded out at 0.52.
    constexpr float kFading = 0.12f;
    const float height = share * screen.getHeight();
    screen.add(ColorLayer::create(veil, {screen.getWidth(), height}));
    // The clear end has the veil's own colour with alpha 0, so only the strength changes and no
    // other tint shows on the way.
    screen
        .add(GradientLayer::create({veil.red, veil.green, veil.blue, 0}, veil,
                                   {screen.getWidth(), kFading * screen.getHeight()}))
        ->setPosition({0, height});
}

}  // namespace

void uiAddNightBelow(Node& screen, float share) {
    // One still sees what the picture's ground is like.
    addVeilBelow(screen, share, {10, 12, 30, 190});
}

void uiAddPaperBelow(Node& screen, float share) {
    addVeilBelow(screen, share, paper(240));
}

void uiAddPlateBelow(Node& screen, float share) {
    const Size size{screen.getWidth(), share * screen.getHeight()};
    screen.add(NineSlice::create("AdrMain/duihuakuang.pvr.ccz", size), {.anchor = {0, 0}});
}
