/*
 * Builds the row of small, hazy figures that stand for a team's waiting soldiers. One pass over
 * the kinds that getWaiting returns places them, sets their looks and starts their leaps, and
 * nothing changes them afterwards. Places count on from kind to kind, so the row has no breaks
 * between kinds.
 */
#include "replay/Reserve.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "uikit/BMLayout.h"
#include "uikit/widgets/Steps.h"

namespace {

constexpr size_t kMostMen = 7;
constexpr size_t kMostOfAKind = 4;
/// From so far away two of them look like many.
constexpr size_t kLooks = 2;
// In the pixels of pictures.
constexpr float kFirst = 34;
constexpr float kManStep = 44;
constexpr float kUp = 13;
constexpr float kManSize = 0.54f;
/// They are in the haze.
constexpr Color kFar{214, 190, 190};

}  // namespace

bool Reserve::init(BattleSide side, Colours colours, const ItemPiece& team) {
    size_t place = 0;
    for (const ItemSimple& one : getWaiting(team)) {
        if (!isManned(one.soldierType)) continue;
        const auto count = static_cast<size_t>(std::max(one.count, 0));
        // Ten, two and five men of three kinds give 4, 2 and 1 figures, as the row ends at seven.
        for (size_t i = 0; i < std::min(count, kMostOfAKind) && place < kMostMen; ++i, ++place) {
            const int looks =
                getLooks(team.roleName, one.soldierType, colours) + kNeighbour * static_cast<int>(i % kLooks);
            const auto x = static_cast<float>(place);
            Sprite* man = add(Sprite::create(formatStr("battle/warrior_%d.png", looks)), {.anchor = {0.5f, 0}});
            if (man == nullptr) continue;
            const bool isBehind = place % 2 == 1;
            // Odd places stand higher, and are drawn behind their neighbours.
            man->setPosition(Point{forward(side, kFirst + kManStep * x), isBehind ? kUp : 0} * BMLayout::toUnits(1));
            man->setZOrder(isBehind ? 0 : 1);
            man->setScale(kManSize * kSoldierSize);
            man->setFlipX(side == BattleSide::Defence);
            // 5 and 7 share no factor, so the seven places get seven different waits, from 0.2 to
            // 0.98 seconds.
            man->setColor(kFar);
            // Some can't wait.
            man->run(forever(sequence(delay(0.2f + 0.13f * static_cast<float>(place * 5 % 7)),
                                      leap(0.26f, place % 3 == 0 ? 7 : 3))));
        }
    }
    return true;
}
