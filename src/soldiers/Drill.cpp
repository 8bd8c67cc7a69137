/*
 * Puts up to four comrades, the trained soldier and, unless the kind is built, a drummer on a
 * stage. The constructor keeps the pictures the stage gives it as plain pointers, so they have to
 * outlive the Drill. The drummer beats calmly from then on; drum() speeds him up for a while and
 * makes the soldiers hop in turn.
 */
#include "soldiers/Drill.h"

#include <algorithm>
#include <array>
#include <iterator>
#include <string>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/visuals/Animation.h"
#include "model/DataModel.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/OpenStage.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/people/TroopScene.h"

namespace {

/// Of the stage: behind the one in the middle.
constexpr float kComrades[] = {0.1f, 0.9f, 0.3f, 0.7f};
constexpr float kDrummerHeight = 0.6f;
constexpr float kDrummerX = 0.2f;
constexpr float kCalmBeat = 0.45f;
constexpr float kFastBeat = 0.09f;
/// In pixels.
constexpr float kHop = 22;

std::string getDrummer(int stick) {
    return formatStr("camp/drummer_%d%d.png", static_cast<int>(getMyHouse()), stick);
}

Ref<Action> beat(float seconds) {
    const std::array pictures{getDrummer(0), getDrummer(1)};
    return animate(Animation::create(pictures, seconds));
}

}  // namespace

Drill::Drill(OpenStage& stage, int soldierType, int count) {
    const bool isBuilt = SoldierKind{soldierType}.isWallDefend();
    // One of the count is the man in the middle: a count of 3 gives 2 comrades, one of 9 gives the
    // 4 there are places for.
    const int comrades = std::min<int>(count - 1, std::size(kComrades));
    for (int i = 0; i < comrades; ++i) {
        const int who = isBuilt ? soldierType : asNeighbour(soldierType, i + 1);
        const auto step = static_cast<float>(i);
        m_vSoldiers.push_back(
            {stage.stand(TroopScene::getSoldierPicture(who), 0.72f + 0.04f * step, kComrades[i], 0.08f - 0.02f * step),
             who});
    }
    m_vSoldiers.push_back({stage.stand(TroopScene::getSoldierPicture(soldierType), 0.88f), soldierType});
    // drum() uses the pictures unchecked, so men without one are dropped here.
    std::erase_if(m_vSoldiers, [](const Man& man) { return man.picture == nullptr; });
    if (isBuilt) return;
    m_pDrummer = stage.stand(getDrummer(0), kDrummerHeight, kDrummerX);
    if (m_pDrummer != nullptr) m_pDrummer->run(forever(beat(kCalmBeat)));
}

void Drill::drum() const {
    if (m_pDrummer == nullptr) return;
    // A beat shows two pictures, 0.18 s in all; 0.55 / 0.18 is cut to 3 whole beats.
    constexpr int kBeats = static_cast<int>(kDrums / (2 * kFastBeat));
    // The calm beat never ends by itself and would go on changing the picture beside the fast one.
    m_pDrummer->stopAllActions();
    m_pDrummer->run(sequence(repeat(kBeats, beat(kFastBeat)),
                             call({m_pDrummer, [](Node* boy) { boy->run(forever(beat(kCalmBeat))); }})));
    const Point hop{0, BMLayout::toUnits(kHop)};
    float wait = 0;
    for (const Man& soldier : m_vSoldiers) {
        soldier.picture->run(
            sequence(delay(wait), repeat(2, sequence(moveBy(kFastBeat, hop), moveBy(kFastBeat, hop * -1)))));
        wait += kFastBeat;
    }
}
