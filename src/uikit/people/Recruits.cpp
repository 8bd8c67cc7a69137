#include "uikit/people/Recruits.h"

#include <algorithm>

#include "base/Format.h"
#include "base/SceneTable.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "localdb/rows/Soldier.h"
#include "model/troops/SoldierKinds.h"
#include "uikit/BMLayout.h"
#include "uikit/ScreenSlides.h"
#include "uikit/TextLook.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/Steps.h"

void showRecruits(int soldierType, int count) {
    constexpr int kMostRunners = 5;
    constexpr float kSeconds = 1.9f;
    constexpr int kSteps = 9;
    constexpr float kBehind = 0.13f;
    // Of the screen: above what the guide says.
    constexpr float kGround = 0.27f;
    constexpr float kTall = 0.12f;
    Node* popup = getPopupLayer();
    if (popup == nullptr || count <= 0) return;
    const Size screen = BMLayout::size();
    Node* parade = popup->add(Node::create(), {.z = iZ_BOX - 1});
    parade->setDecoration(true);
    const bool isBuilt = SoldierKind{soldierType}.isWallDefend();
    for (int i = 0; i < std::min(count, kMostRunners) && !isBuilt; ++i) {
        const int looks = asNeighbour(getUsualLooks(soldierType), i);
        Sprite* man = parade->add(Sprite::create(formatStr("battle/run_%d.png", looks)),
                                  {.anchor = {1, 0}, .height = kTall * screen.height});
        if (man == nullptr) continue;
        const float width = man->getBoundingBox().width;
        man->setPosition({0, kGround * screen.height});
        man->run(sequence(delay(kBehind * static_cast<float>(i)),
                          together(moveBy(kSeconds, {screen.width + width, 0}), takeSteps(kSteps, kSeconds, 12))));
    }
    NamePlate* plate = parade->add(
        NamePlate::create(formatStr("%s +%d", getSoldierNameByType(soldierType), count), {.size = 32}),
        {.at = {screen.width / 2, (kGround + kTall + 0.03f) * screen.height}, .anchor = {0.5f, 0.5f}, .scale = 0.1f});
    plate->run(sequence(delay(0.3f), sineOut(scaleTo(0.25f, 1)), delay(kSeconds)));
    parade->run(sequence(delay(kSeconds + kBehind * kMostRunners), removeSelf()));
}
