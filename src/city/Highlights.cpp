#include "city/Highlights.h"

#include <algorithm>

#include "engine/render/Pictures.h"
#include "model/DataModel.h"
#include "model/city/CoolingManager.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/troops/Troop.h"
#include "uikit/people/ItemCards.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

bool hasInjured() {
    const Troop* injured = DataModel::sharedInstance()->getTroopInjured();
    return injured != nullptr && !injured->getTeamArray().empty();
}

int countFreeDraws() {
    const CoolingManager& cooling = *CoolingManager::sharedInstance();
    return cooling.getFreeWishCount() + cooling.getFreeRewardCount();
}

/// The newcomer's first deeds call before them.
bool hasFreeDraws() {
    return countFreeDraws() > 0 && Mission::getMissionPrimary()->getId() > kRaiseHallAgain;
}

bool hasNewHeroes() {
    return CoolingManager::sharedInstance()->getTaverCoolingConfig().count > 0;
}

bool always() {
    return true;
}

struct Highlight {
    int building;
    const char* pictures;
    bool (*waits)();
    /// Of the building's picture.
    float height = 0.5f;
    float scale = 1.2f;
    int count = 5;
    float secondsPerPicture = 1 / 6.0f;
    const char* sheet = nullptr;
    /// Null where their number isn't told.
    int (*countWaiting)() = nullptr;
};
constexpr Highlight kHighlights[] = {
    {iTYPE_TOWN_INFIRMARIES, "particles/texiao_shangyuan_0%d.png", hasInjured},
    {.building = iTYPE_TOWN_PLAZA,
     .pictures = "particles/texiao_xuyuan_0%d.png",
     .waits = hasFreeDraws,
     .height = 0.7f,
     .countWaiting = countFreeDraws},
    {iTYPE_TOWN_TAVERN, "particles/texiao_jiuguan_0%d.png", hasNewHeroes},
    {iTYPE_TOWN_SEMINARY, "sphere%03d.png", always, 0.95f, 2, 16, 0.1f, "AdrMain/sphere"},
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
    if (!highlight->waits()) return;
    Sprite* shine = building.add(makeShine(*highlight),
                                 {.at = building.at(0.5f, highlight->height), .tag = type, .scale = highlight->scale});
    if (highlight->countWaiting != nullptr && shine != nullptr)
        showMessageCount(shine, highlight->countWaiting(), kCountX);
}
