/*
 * Shows the night picture with the time that protection still lasts, tomorrow's gifts and one
 * building to raise. init() chooses that building once, so that the button and the later tap mean
 * the same one. When the picture is tapped, goOn() opens the upgrade window and notes it in the
 * session's Works, where findCalledWorks() looks up what he has to press next.
 */
#include "guide/TomorrowLayer.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/Format.h"
#include "base/Lifetime.h"
#include "engine/actions/Actions.h"
#include "engine/controls/MenuItem.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBuilding.h"
#include "model/DataModel.h"
#include "model/activities/SignIn.h"
#include "model/city/Building.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/role/Role.h"
#include "model/role/RoleInfoMgr.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Earning.h"
#include "uikit/GameTerms.h"
#include "uikit/Screens.h"
#include "uikit/TextLook.h"
#include "uikit/Things.h"
#include "uikit/boxes/Toast.h"
#include "uikit/outcomes/Prize.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/Shake.h"

namespace {

// Of the window: when he comes, what tomorrow brings, and what he can do next.
constexpr float kWarningY = 0.395f;
constexpr float kWarningWidth = 0.94f;
constexpr float kTomorrowY = 0.315f;
constexpr float kClothTop = 0.3f;
constexpr float kClothWidth = 0.86f;
/// Of the cloth's height.
constexpr float kGiftFoot = 0.42f;
constexpr float kAimY = 0.065f;
/// In the pixels of pictures, and from one to the next in their widths.
constexpr float kGiftSize = 150;
constexpr float kGiftStep = 1.36f;
constexpr size_t kMostGifts = 3;

// Taps count from this moment on, and the picture comes to rest then: init() and pullBack() share
// the value so that both end together.
constexpr float kPullsBack = 1.5f;
/// In the picture.
constexpr Point kVarnsPlace{0.47f, 0.59f};

/// What makes the city strong, the best first.
constexpr int kWorks[] = {iTYPE_MILITARY_WALL, iTYPE_TOWN_HALL, iTYPE_TOWN_HOUSE, iTYPE_TOWN_STORAGE};

/// What the player has begun here.
struct Works {
    Weak<Node> window;
    // Held firmly, while the window is only watched: it may close at any time.
    Ref<Building> building;
    /// Before he raises it.
    int level = 0;
};
Works& getCalledWorks() {
    static Works& works = ofSession<Works>();
    return works;
}

/// The first that can be raised now, or else the town hall. Null in a city without any.
Ref<Building> findWorks() {
    // The order decides, not the level: if the wall can't be raised now but the town hall can, the
    // town hall is taken. If nothing can, the town hall is named all the same, and goOn() tells
    // what stands in the way.
    for (const int type : kWorks) {
        const Ref<Building> building(CityHelper::getBuildingByType(type));
        if (building != nullptr && findDetour(*building).reason == Text::None) return building;
    }
    return CityHelper::getBuildingByType(iTYPE_TOWN_HALL);
}

}  // namespace

// Whole seconds, cut off: 90500 ms give 90, and the last 999 ms give 0 already. After the end it
// turns negative, so callers compare with 0 instead of testing for it.
int64_t getProtectedSeconds() {
    const City* city = getMyCity();
    return city != nullptr ? (city->getNewbieProtectEndTime() - getMillisServer()) / 1000 : 0;
}

// The window is checked first, because goOn() sets window and building together and before that
// the building is null. Opened at level 4, it leads to the confirm button while the level is 4,
// and to the close button once it is 5.
Node* findCalledWorks() {
    const Works& works = getCalledWorks();
    if (works.window == nullptr || !works.window->isRunning()) return nullptr;
    return findThing(works.building->getLevel() > works.level ? Thing::Close : Thing::ConfirmUpgrade);
}

bool TomorrowLayer::init() {
    const int isWoman = getMyRole()->getSexType() == SexType::Female ? 1 : 0;
    // A woman of the house numbered 2 gets night_21.png.
    const std::string scene = formatStr("guide/night_%d%d.png", static_cast<int>(getMyHouse()), isWoman);
    if (!StoryLayer::begin(scene, Text::VarnIsComing, kPullsBack)) return false;
    getGroup()->add(
        Label::create(formatStr(TranslateUI(Text::VarnComesIn), getDuration(getProtectedSeconds())),
                      {.font = "Title", .size = 34, .color = kOnBoard.value, .box = {kWarningWidth * getWidth(), 0}}),
        {.at = getPlace(0.5f, kWarningY)});
    addTomorrow();
    // Null is allowed: the button then says only that he goes on, and the tap just closes the
    // picture.
    m_pWorks = findWorks();
    const BaseBuilding* kind = m_pWorks != nullptr ? rowsOf<BaseBuilding>().find(m_pWorks->getType()) : nullptr;
    const std::string aim =
        kind != nullptr ? formatStr(TranslateUI(Text::RaiseNamed), kind->getBuildingName()) : TranslateUI(Text::GoOn);
    // The picture hears all touches: each does what the button says.
    uiAddButton(getGroup(), aim, 0, 0, {}, ButtonSize::LLL, ButtonRank::Main)->setPosition(getPlace(0.5f, kAimY));
    pullBack();
    // His drums are heard up here, and felt.
    AudioMgr::sharedInstance().musicTroopReady();
    getScene()->run(repeat(3, sequence(shake(7), delay(0.2f))));
    return true;
}

// Needs the picture and the group that begin() has made. The group shows itself after 1.3 of the
// 1.5 seconds, so the texts don't lie over the close view.
void TomorrowLayer::pullBack() {
    constexpr float kNear = 2.7f;
    getGroup()->setVisible(false);
    getGroup()->run(sequence(delay(kPullsBack - 0.2f), ::show()));
    beginNear(kVarnsPlace, kNear, 0, kPullsBack);
}

void TomorrowLayer::addTomorrow() {
    const Ref<Gift>& progress = RoleInfoMgr::sharedInstance()->getGiftInfo();
    Rewards gifts = progress != nullptr ? getTomorrowsRewards(*progress) : Rewards{};
    if (gifts.empty()) return;
    // The smaller number is needed, since resize() alone would fill two gifts up to three with an
    // empty one.
    gifts.resize(std::min(gifts.size(), kMostGifts));
    getGroup()->add(Label::create(TranslateUI(Text::TomorrowForYou),
                                  {.font = "Title", .size = 34, .color = kOnBoard.good, .maxWidth = 0.9f * getWidth()}),
                    {.at = getPlace(0.5f, kTomorrowY)});
    const Sprite* cloth =
        getGroup()->add(Sprite::create("victory/cloth.png"),
                        {.at = getPlace(0.5f, kClothTop), .anchor = {0.5f, 1}, .width = kClothWidth * getWidth()});
    if (cloth == nullptr) return;
    const Rect lies = cloth->getBoundingBox();
    const float side = BMLayout::toUnits(kGiftSize);
    const Point foot{lies.x + lies.width / 2, lies.y + kGiftFoot * lies.height};
    // Centres the row: three gifts have their middle at 1 and stand at -1.36, 0 and 1.36 sides,
    // two have it at 0.5 and stand at -0.68 and 0.68.
    const float middle = static_cast<float>(gifts.size() - 1) / 2;
    for (size_t i = 0; i < gifts.size(); ++i) {
        const float aside = (static_cast<float>(i) - middle) * kGiftStep * side;
        getGroup()
            ->add(Prize::create(gifts[i], side, Prize::Rank::Other), {.at = foot + Point{aside, side / 2}})
            ->writeName(kGiftStep * side);
    }
}

// Runs after leave(), when he lifts his finger. The detour is looked up anew, because the city may
// have changed since init(), and the town hall may have been named without being ready.
void TomorrowLayer::goOn() {
    if (m_pWorks == nullptr) return;
    const Detour detour = findDetour(*m_pWorks);
    if (detour.reason != Text::None) return showToast(describe(detour));
    // The level is noted as the window opens: findCalledWorks() knows by comparing with it that
    // the upgrade is done.
    getCalledWorks() = {openScreen("BuildUpgradeLayer", m_pWorks), m_pWorks, m_pWorks->getLevel()};
}
