/*
 * Puts a sign for its state on a prize, and a frame around the chosen one. Old marks are found by
 * their tags and removed first, so a prize can be marked again whenever its state or the choice
 * changes.
 */
#include "welfare/PrizeMarks.h"

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"

namespace {

constexpr int kStateTag = 998'804;
constexpr int kChosenTag = 998'805;

/// Places and sizes are fractions of the prize's width.
struct Mark {
    const char* picture;
    Point at;
    // At 1.5 the ring of a prize 100 wide is 150 wide and shows around it.
    float size;
    // Above the prize unless a mark says otherwise.
    int z = 2;
};
constexpr Mark kChosen{"uiEffects/huodongselect.png", {0.5f, 0.5f}, 1.16f, 1};
/// By the states' order.
constexpr Mark kStates[] = {{"state/padlock.png", {0.88f, 0.86f}, 0.44f},
                            {"uiEffects/huodongquan.png", {0.5f, 0.5f}, 1.5f, -3},
                            {"uiEffects/huodonggou.png", {0.86f, 0.84f}, 0.46f},
                            {"state/missed.png", {0.86f, 0.84f}, 0.46f}};

Node* show(Node* prize, const Mark& mark, int tag) {
    return prize->add(Sprite::create(mark.picture), {.at = prize->at(mark.at.x, mark.at.y),
                                                     .z = mark.z,
                                                     .tag = tag,
                                                     .anchor = {0.5f, 0.5f},
                                                     .width = mark.size * prize->getWidth()});
}

}  // namespace

void markPrize(Node* prize, TargetState state, bool isChosen) {
    prize->removeByTag(kStateTag);
    prize->removeByTag(kChosenTag);
    if (isChosen) show(prize, kChosen, kChosenTag);
    // The state is the index, so kStates needs an entry for each, in the enum's order.
    Node* sign = show(prize, kStates[static_cast<size_t>(state)], kStateTag);
    if (state != TargetState::Ready || sign == nullptr) return;
    sign->setDecoration(true);
    // Only what can be claimed moves.
    sign->run(forever(rotateBy(8, 360)));
}
