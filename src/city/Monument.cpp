#include "city/Monument.h"

#include <algorithm>
#include <utility>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "localdb/Settings.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/DataModel.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/Hero.h"
#include "uikit/AudioMgr.h"
#include "uikit/SortOrders.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/Raising.h"
#include "uikit/people/Livery.h"
#include "uikit/widgets/TouchSprite.h"

namespace {

/// Whose image it is.
constexpr const char* kHonoured = "honouredHero";

/// On the picture of the town when it is 1024 high, from its upper left corner.
constexpr float kTownHeight = 1024;
constexpr Point kFoot{517, 449};
constexpr float kHigh = 122;
constexpr int kMonumentZ = 1;
constexpr float kLooks = 1;
/// Of the picture: no finger means him there.
constexpr float kBeside = 0.18f;

/// The strongest one, until the player has chosen.
Ref<Hero> findHonoured() {
    const auto& heroes = DataModel::sharedInstance()->getHeroArray();
    const std::string chosen = Settings::sharedInstance().getStringForKey(kHonoured);
    const auto found =
        std::ranges::find(heroes, chosen, [](const Ref<Hero>& hero) { return std::to_string(hero->getId()); });
    if (found != heroes.end()) return *found;
    return heroes.empty() ? nullptr : *std::ranges::min_element(heroes, strongerLess);
}

}  // namespace

void Monument::addTo(Node& map) {
    if (Mission::getMissionPrimary()->getId() > kWinFirstBattle) map.add(make<Monument>(map), {.z = kMonumentZ});
}

bool Monument::init(const Node& map) {
    const float scale = map.getHeight() / kTownHeight;
    setPosition(Point{kFoot.x, kTownHeight - kFoot.y} * scale);
    m_fHeight = kHigh * scale;
    schedule({this, &Monument::look}, {.every = kLooks, .delay = 0});
    look();
    return true;
}

void Monument::look() {
    const Ref<Hero> hero = findHonoured();
    const std::string picture = hero != nullptr ? getOwnLook(*hero).getMonument() : "";
    if (std::exchange(m_strPicture, picture) == picture) return;
    removeAll();
    if (picture.empty()) return;
    const Ref<TouchSprite> image = TouchSprite::create(picture);
    if (add(image, {.anchor = {0.46f, 0.1f}, .height = m_fHeight}) != nullptr) image->setPadding(kBeside);
}

void Monument::turn() {
    const auto& heroes = DataModel::sharedInstance()->getHeroArray();
    const auto now = std::ranges::find(heroes, findHonoured());
    if (now == heroes.end()) return;
    const Ref<Hero> next = now + 1 == heroes.end() ? heroes.front() : *(now + 1);
    Settings::sharedInstance().setValueForKey(std::to_string(next->getId()), kHonoured);
    look();
    stopAllActions();
    setScale(0.8f, 0.4f);
    run(sequence(sineOut(scaleTo(0.14f, 0.94f, 1.16f)), sineInOut(scaleTo(0.12f, 1.04f, 0.95f)),
                 sineInOut(scaleTo(0.1f, 1))));
    addDust(*this, m_fHeight, 1);
    AudioMgr::sharedInstance().musicBuildLevelUp();
    showRemark(formatStr(TranslateUI(Text::PeopleHonourHero), getHeroName(next->getNewId())));
}
