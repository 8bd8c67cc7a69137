#include "city/Highlights.h"

#include <algorithm>

#include "engine/render/Pictures.h"
#include "model/DataModel.h"
#include "model/city/CoolingManager.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopCounts.h"
#include "uikit/people/ItemCards.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

int countInjured() {
    const Troop* injured = DataModel::sharedInstance()->getTroopInjured();
    return injured != nullptr ? countSoldiers(*injured) : 0;
}

/// The newcomer's first deeds call before them.
int countFreeDraws() {
    const CoolingManager& cooling = *CoolingManager::sharedInstance();
    if (Mission::getMissionPrimary()->getId() <= kRaiseHallAgain) return 0;
    return cooling.getFreeWishCount() + cooling.getFreeRewardCount();
}

int countNewHeroes() {
    return CoolingManager::sharedInstance()->getTaverCoolingConfig().count;
}

struct Highlight {
    int building;
    const char* pictures;
    /// What waits there. Null for a light that always shines.
    int (*countWaiting)();
    /// Of the building's picture.
    float height = 0.5f;
    float scale = 1.2f;
    int count = 5;
    float secondsPerPicture = 1 / 6.0f;
    const char* sheet = nullptr;
    /// Whether its sign tells how many wait.
    bool isCounted = true;
};
constexpr Highlight kHighlights[] = {
    {iTYPE_TOWN_INFIRMARIES, "particles/texiao_shangyuan_0%d.png", countInjured},
    {iTYPE_TOWN_PLAZA, "particles/texiao_xuyuan_0%d.png", countFreeDraws, 0.7f},
    {.building = iTYPE_TOWN_TAVERN,
     .pictures = "particles/texiao_jiuguan_0%d.png",
     .countWaiting = countNewHeroes,
     .isCounted = false},
    {iTYPE_TOWN_SEMINARY, "sphere%03d.png", nullptr, 0.95f, 2, 16, 0.1f, "AdrMain/sphere"},
};

/// Of the light, where their number stands.
constexpr float kCountX = 0.8f;

Ref<Sprite> makeShine(const Highlight& highlight) {
    if (highlight.sheet != nullptr) {
        const std::string sheet = highlight.sheet;
        pictures().loadSheet(sheet + ".plist", sheet + ".pvr.ccz");
    }
    return createAnimated(highlight.pictures, highlight.count, highlight.secondsPerPicture);
}

}  // namespace

void refreshHighlight(Node& building) {
    const int type = building.getTag();
    const auto* highlight = std::find_if(std::begin(kHighlights), std::end(kHighlights),
                                         [type](const Highlight& other) { return other.building == type; });
    if (highlight == std::end(kHighlights)) return;
    building.removeByTag(type);
    const int waiting = highlight->countWaiting != nullptr ? highlight->countWaiting() : 0;
    if (highlight->countWaiting != nullptr && waiting == 0) return;
    Sprite* shine = building.add(makeShine(*highlight),
                                 {.at = building.at(0.5f, highlight->height), .tag = type, .scale = highlight->scale});
    if (shine != nullptr && highlight->isCounted) showMessageCount(shine, waiting, kCountX);
}
