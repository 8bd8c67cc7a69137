#include "login/prologue/CloudCurtain.h"

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"

namespace {

constexpr int kRows = 10;
constexpr float kParts = 0.8f;
// Of the window's width: how broad a cloud is, how far its middle lies from the window's at last, and at first.
constexpr float kBroad = 1.1f;
constexpr float kNear = 0.27f;
constexpr float kFar = 1.1f;
constexpr float kStray = 0.2f;
/// Of its height: from one row down to the next.
constexpr float kRowBelow = 0.115f;

}  // namespace

bool CloudCurtain::init(Size size) {
    setContentSize(size);
    for (int i = 0; i < 2 * kRows; ++i) {
        const float side = i % 2 == 0 ? -1.0f : 1.0f;
        // Scattered, but the same each time.
        const float stray = static_cast<float>(i * 7 % kRows) / kRows - 0.5f;
        const float y = 1 - kRowBelow * (static_cast<float>(i / 2) + stray);
        Sprite* cloud = add(Sprite::create("story/cloud.png"),
                            {.at = at(0.5f + kFar * side, y), .z = i, .width = (kBroad + 0.4f * stray) * size.width});
        if (cloud == nullptr) return true;
        cloud->setFlipX(i % 3 == 0);
        cloud->run(sineOut(moveTo(kCloses, at(0.5f + kNear * side + kStray * stray, y))));
    }
    return true;
}

void CloudCurtain::part() {
    const float middle = getWidth() / 2;
    for (const Ref<Node>& cloud : getChildren()) {
        const Point place = cloud->getPosition();
        const float side = place.x < middle ? -1.0f : 1.0f;
        cloud->stopAllActions();
        cloud->run(sineIn(moveTo(kParts, {middle + kFar * side * getWidth(), place.y})));
    }
    run(sequence(delay(kParts), removeSelf()));
}
