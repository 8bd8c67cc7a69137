/*
 * Builds a short animated scene and hands it to showMoment together with its texts. createWar lays
 * out a picture with two portraits, the player's on the left and the other lord's on the right,
 * then two halves of a scroll and a pair of swords. Each piece gets its own timed action at once,
 * so the order on screen comes from shared delays: the halves fall after kUntilTorn, and the
 * swords strike while they are falling.
 */
#include "map/WarMoment.h"

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/moments/Moment.h"
#include "uikit/panels/WholePicture.h"
#include "uikit/people/LordParts.h"
#include "uikit/widgets/Shake.h"

namespace {

// Shares of the window.
constexpr float kLordsFoot = 0.2f;
constexpr float kLordHeight = 0.5f;
constexpr float kLordAside = 0.25f;
constexpr Point kTreaty{0.5f, 0.7f};
constexpr float kTreatyHeight = 0.28f;
constexpr float kSwordsHeight = 0.27f;

constexpr float kUntilTorn = 0.75f;
constexpr float kTears = 0.7f;

/// One half of the treaty, which falls to its side.
void addHalf(Node& place, bool isLeft) {
    const Ref<Sprite> scroll = Sprite::create("emblem/scroll.png");
    if (scroll == nullptr) return;
    const float size = kTreatyHeight * place.getHeight();
    const float side = isLeft ? -1.0f : 1.0f;
    // The box is half as wide as the scroll is high, and its anchor lies on the tear, so both
    // boxes meet at kTreaty without a gap.
    Node* half = place.add(Node::create(),
                           {.at = place.at(kTreaty.x, kTreaty.y), .z = 1, .anchor = {isLeft ? 1.0f : 0.0f, 0.5f}});
    half->setContentSize({size / 2, size});
    half->setClipping(true);
    half->setPassesOpacity(true);
    // The whole scroll goes into each box, centred on the tear: at size / 2 on the left, at 0 on
    // the right. Clipping leaves the matching side.
    half->add(scroll, {.at = {isLeft ? size / 2 : 0, size / 2}, .anchor = {0.5f, 0.5f}, .height = size});
    // The fade takes the last 0.28 of the 0.7 seconds, and reaches the scroll because the box
    // passes its opacity on.
    half->run(sequence(delay(kUntilTorn),
                       together(powerIn(moveBy(kTears, {0.3f * side * size, -1.2f * size}), 2),
                                rotateBy(kTears, 50 * side), sequence(delay(0.6f * kTears), fadeOut(0.4f * kTears))),
                       removeSelf()));
}

Ref<Node> createWar(const std::string& lord) {
    Ref<Node> place = Node::create();
    place->setContentSize(BMLayout::size());
    uiAddWholePicture(*place, "victory/lost.png");
    const auto stand = [&place](const std::string& name, float side) {
        Sprite* figure =
            place->add(Sprite::create(getListener(name)), {.at = place->at(0.5f + kLordAside * side, kLordsFoot),
                                                           .anchor = {0.5f, 0},
                                                           .height = kLordHeight * place->getHeight()});
        if (figure == nullptr) return;
        // They look at each other.
        figure->setFlipX(side > 0);
        // They come up to each other.
        const Point way{0.4f * side * place->getWidth(), 0};
        // Both start further out: the left one belongs at 0.25 of the width and begins at 0.25 -
        // 0.4 = -0.15.
        figure->setPosition(figure->getPosition() + way);
        figure->run(sequence(delay(kGroundThere), sineOut(moveBy(0.4f, -way))));
    };
    stand(getMyRole()->getName(), -1);
    stand(lord, 1);
    addHalf(*place, true);
    addHalf(*place, false);
    Sprite* swords =
        place->add(Sprite::create("emblem/swords.png"),
                   {.at = place->at(kTreaty.x, kTreaty.y), .z = 2, .height = kSwordsHeight * place->getHeight()});
    if (swords == nullptr) return place;
    const float size = swords->getScale();
    swords->setVisible(false);
    swords->setScale(3 * size);
    // They appear after 0.75 + 0.28 = 1.03 seconds at three times their size and shrink in 0.16;
    // sound and shaking wait for that end.
    swords->run(sequence(delay(kUntilTorn + 0.4f * kTears), show(), powerIn(scaleTo(0.16f, size), 2),
                         call({swords, [] { AudioMgr::sharedInstance().musicSwordCollide(); }}), ::shake(10)));
    return place;
}

}  // namespace

void showWar(const std::string& lord) {
    showMoment({.text = TranslateUI(Text::WarDeclared),
                .name = lord,
                .facts = {"\u201c" + TranslateUI(Text::EnemyAnswersWar) + "\u201d"},
                .place = createWar(lord)});
}
