/*
 * Puts lights and small plates on city buildings where something waits for the player. The table
 * kHighlights ties a building's type to its pictures, to a function that counts what waits and,
 * for some, to one that words it. refreshHighlight takes the old light away and builds a new one
 * from the present counts. Nothing here watches those counts, so it has to be called again when
 * they change.
 */
#include "city/Highlights.h"

#include <algorithm>
#include <string>

#include "base/Format.h"
#include "city/PlaceName.h"
#include "engine/render/Pictures.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/CoolingManager.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopCounts.h"
#include "uikit/Novelties.h"
#include "uikit/TextLook.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

int countInjured() {
    // No troop of injured counts as none, which leaves the infirmary dark.
    const Troop* injured = DataModel::sharedInstance()->getTroopInjured();
    return injured != nullptr ? countSoldiers(*injured) : 0;
}

/// A newcomer hears of them when he is led there.
int countFreeDraws() {
    const CoolingManager& cooling = *CoolingManager::sharedInstance();
    // Missions are compared by their numbers: below kDrawFirstPrize the answer is 0, whatever is
    // free, and the plaza stays dark.
    if (Mission::getMissionPrimary()->getId() < kDrawFirstPrize) return 0;
    return cooling.getFreeWishCount() + cooling.getFreeRewardCount();
}

std::string tellOfInjured() {
    return formatStr(TranslateUI(Text::CountInjured), countInjured());
}

/// As the plaza's pages count them.
std::string tellOfDraws() {
    const CoolingManager& cooling = *CoolingManager::sharedInstance();
    const int draws = cooling.getFreeRewardCount();
    // Draws go before wishes. With 2 draws and 3 wishes the light counts 5, but the plate speaks
    // of the 2; wishes are told when no draw is left.
    return draws > 0 ? formatStr(TranslateUI(Text::CountFree), draws)
                     : TranslateUI(Text::FreeWishes) + std::to_string(cooling.getFreeWishCount());
}

int countNewHeroes() {
    return CoolingManager::sharedInstance()->getTaverCoolingConfig().count;
}

// Some rows of the table give their values without names, so the order of these fields must stay
// as it is.
struct Highlight {
    int building;
    const char* pictures;
    /// What waits there. Null for a light that always shines.
    int (*countWaiting)();
    /// Of the building's picture.
    float height = 0.5f;
    float scale = 1.2f;
    // Five pictures of a sixth of a second make a round of 5/6 seconds; the seminary's 16 at 0.1
    // take 1.6.
    int count = 5;
    float secondsPerPicture = 1 / 6.0f;
    const char* sheet = nullptr;
    /// How many wait, where their number matters.
    std::string (*describe)() = nullptr;
};
// One row for a building: the search stops at the first that fits.
constexpr Highlight kHighlights[] = {
    {.building = iTYPE_TOWN_INFIRMARIES,
     .pictures = "particles/texiao_shangyuan_0%d.png",
     .countWaiting = countInjured,
     .describe = tellOfInjured},
    {.building = iTYPE_TOWN_PLAZA,
     .pictures = "particles/texiao_xuyuan_0%d.png",
     .countWaiting = countFreeDraws,
     .height = 0.7f,
     .describe = tellOfDraws},
    {iTYPE_TOWN_TAVERN, "particles/texiao_jiuguan_0%d.png", countNewHeroes},
    {iTYPE_TOWN_SEMINARY, "sphere%03d.png", nullptr, 0.42f, 1.1f, 16, 0.1f, "AdrMain/sphere"},
};

/// Of the light, where their number stands.
constexpr Point kWords{0.5f, 0.85f};
constexpr float kWordsSize = 31;

Ref<Sprite> makeShine(const Highlight& highlight) {
    if (highlight.sheet != nullptr) {
        const std::string sheet = highlight.sheet;
        // Loaded first, since the animation asks for its pictures by their names in the sheet.
        pictures().loadSheet(sheet + ".plist", sheet + ".pvr.ccz");
    }
    return createAnimated(highlight.pictures, highlight.count, highlight.secondsPerPicture);
}

/// What a new level has brought there.
void showNews(BuildSprite& building) {
    // Differs from the tag of the light, which is the building's type, so on the seminary either
    // can be replaced without the other.
    constexpr int kNews = 4712;
    constexpr Point kAboveRoof{0.5f, 0.8f};
    // Removed before the check, so that the sign goes once nothing is new.
    building.removeByTag(kNews);
    if (getNovelties(building.getTag()).empty()) return;
    Node* place = building.add(Node::create(), {.at = building.at(kAboveRoof.x, kAboveRoof.y), .z = 1, .tag = kNews});
    building.addTouchedToo(
        *place->add(PlaceName::create(TranslateUI(Text::IsNew), {.size = kWordsSize, .color = kOnBoard.good})));
}

}  // namespace

void refreshHighlight(BuildSprite& building) {
    const int type = building.getTag();
    if (type == iTYPE_TOWN_SEMINARY || type == iTYPE_MILITARY_CAMP || type == iTYPE_MILITARY_WALL) showNews(building);
    const auto* highlight = std::find_if(std::begin(kHighlights), std::end(kHighlights),
                                         [type](const Highlight& other) { return other.building == type; });
    if (highlight == std::end(kHighlights)) return;
    // Comes before the count, so that a light goes out when nothing waits any more.
    building.removeByTag(type);
    const int waiting = highlight->countWaiting != nullptr ? highlight->countWaiting() : 0;
    if (highlight->countWaiting != nullptr && waiting == 0) return;
    Sprite* shine = building.add(makeShine(*highlight),
                                 {.at = building.at(0.5f, highlight->height), .tag = type, .scale = highlight->scale});
    if (shine == nullptr || highlight->describe == nullptr) return;
    // Undoes the scale of the light: 1.2 * (1 / 1.2) = 1, so the words keep their size whatever
    // the row says.
    Node* plate = shine->add(PlaceName::create(highlight->describe(), {.size = kWordsSize, .color = kOnBoard.value}),
                             {.at = shine->at(kWords.x, kWords.y), .scale = 1 / highlight->scale});
    building.addTouchedToo(*plate);
}
