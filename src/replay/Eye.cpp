/*
 * Moves whole layers of a battle scene like a camera, by scaling and shifting the nodes it is
 * given about a point of the window. choose() picks such a point and a closeness for a round, and
 * look() carries both out around the moment of a blow. The other two need no Eye: one opens the
 * scene, the other shrinks and restores it.
 */
#include "replay/Eye.h"

#include "engine/actions/Actions.h"
#include "replay/Arms.h"
#include "replay/Tactics.h"
#include "uikit/BMLayout.h"

Eye Eye::choose(const BattlePiece& piece, int round) {
    constexpr int kFew = 12;
    const BattleSide stronger = getStronger(piece);
    const ItemPiece& winner = getSide(piece, stronger);
    // One looks them in the face.
    if (std::max(piece.attacker.countBefore, piece.defender.countBefore) <= kFew) return {{0.5f, 0.1f}, 1.3f};
    // Along with those who ride.
    if (isOnHorse(winner.soldierType) && round % 2 == 0) return {{mirror(stronger, 0.22f), 0.2f}, 1.24f};
    // Mounted winners have used up the even rounds by now, so that for them rounds 1, 3 and 5 give
    // ways 1, 0 and 2.
    constexpr int kWays = 3;
    switch (round % kWays) {
        // Into the thick of it, over the winner's shoulder, or beside whoever falls.
        case 0:
            return {{0.5f, 0.46f}, 1.2f};
        case 1:
            return {{mirror(stronger, 0.1f), 0.08f}, 1.22f};
        default:
            return {{mirror(stronger, 0.78f), 0.12f}, 1.26f};
    }
}

void Eye::comeNearer(std::span<Node* const> parts, float seconds) {
    constexpr float kAll = 0.86f;
    /// Before the tents of the camps.
    constexpr Point kMiddle{0.5f, 0.445f};
    const Size window = BMLayout::size();
    const Point middle{kMiddle.x * window.width, kMiddle.y * window.height};
    for (Node* part : parts) {
        const Point place = part->getPosition();
        part->setScale(kAll);
        part->setPosition(middle + (place - middle) * kAll);
        part->run(
            sequence(delay(seconds / 2), sineInOut(together(scaleTo(seconds / 2, 1), moveTo(seconds / 2, place)))));
    }
}

void Eye::makeRoom(Node& keeper, std::span<Node* const> parts, Node* land, float groundsEnd, bool isNeeded) {
    constexpr float kSmaller = 0.65f;
    constexpr Point kFocus{0.5f, 0.8f};
    constexpr float kSeconds = 0.35f;
    // It multiplies what the parts have now, so calls must alternate and wait until the last
    // motion is over: two shrinkings in a row would leave 0.65 * 0.65 = 0.42.
    const float factor = isNeeded ? kSmaller : 1 / kSmaller;
    const Size window = BMLayout::size();
    const Point focus{kFocus.x * window.width, kFocus.y * window.height};
    for (Node* part : parts) {
        const Point place = focus + (part->getPosition() - focus) * factor;
        keeper.run(
            on(part, sineInOut(together(scaleTo(kSeconds, factor * part->getScaleX()), moveTo(kSeconds, place)))));
    }
    if (land == nullptr) return;
    // Nothing lies below its lower edge, so that it can only grow.
    const float higher = (kFocus.y - (kFocus.y - groundsEnd) * kSmaller) / groundsEnd;
    // With a ground that ends at 0.4, higher is (0.8 - 0.4 * 0.65) / 0.4 = 1.35.
    const float size = isNeeded ? higher : 1;
    const Point place{(1 - size) * window.width / 2, 0};
    keeper.run(on(land, sineInOut(together(scaleTo(kSeconds, size), moveTo(kSeconds, place)))));
}

void Eye::look(std::span<Node* const> parts, float blow) const {
    constexpr float kComes = 0.5f;
    constexpr float kStays = 0.3f;
    constexpr float kLeaves = 0.26f;
    const Size window = BMLayout::size();
    // Scaling from the origin pushes the focus away, and this shift brings it back: at closeness
    // 1.2 a focus at 500 goes to 600, less 100.
    const Point way = Point{focus.x * window.width, focus.y * window.height} * (1 - closeness);
    for (Node* part : parts)
        part->run(sequence(delay(blow - kComes), sineInOut(together(scaleTo(kComes, closeness), moveBy(kComes, way))),
                           delay(kStays), sineInOut(together(scaleTo(kLeaves, 1), moveBy(kLeaves, way * -1)))));
}
