/*
 * Looks once a second whether the player holds enough souls to raise a hero's star, and tells it
 * in the news. One flag, shared through isTold, keeps the same news from coming again until no
 * hero can be raised any more. The hero isn't stored: the check, the news' own condition and the
 * tap each call findRising afresh, so they follow what the player holds at that moment.
 */
#include "uikit/people/StarNews.h"

#include <algorithm>

#include "base/Format.h"
#include "base/Lifetime.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseHeroLevel.h"
#include "model/DataModel.h"
#include "model/city/ResourceChange.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/HeroRules.h"
#include "model/role/Role.h"
#include "uikit/Screens.h"
#include "uikit/SortOrders.h"
#include "uikit/moments/Announcement.h"
#include "uikit/moments/News.h"
#include "uikit/people/HeroBook.h"

namespace {

/// The strongest hero for whose next star there are enough; null for none.
Ref<Hero> findRising() {
    std::vector<Ref<Hero>> heroes = DataModel::sharedInstance()->getHeroArray();
    // The list is a copy, so erasing leaves the model's heroes alone. Out go those without a next
    // step, those at the top and those who cost more than is held.
    std::erase_if(heroes, [souls = getHeld(RsType::Soul)](const Ref<Hero>& hero) {
        const BaseHeroLevel* step = getStarUpRow(hero->getNewId());
        return step == nullptr || isTopHero(hero->getNewId()) || step->getSoulCost() > souls;
    });
    const auto strongest = std::ranges::min_element(heroes, strongerLess);
    return strongest != heroes.end() ? *strongest : nullptr;
}

void openStars() {
    const Ref<Hero> hero = findRising();
    // The souls may have been spent between the news and the tap.
    if (hero == nullptr) return;
    if (auto* book =
            dynamic_cast<HeroBook*>(openScreen("HeroMainLayer", {.slide = ExitDirection::Down, .covers = true})))
        book->showHero(*hero, HeroBook::Stars);
}

/// The main line's banner calls for a star.
bool isLedThere() {
    return getMyRole()->getLevel() <= kLastGuidedLevel &&
           (isMissionOpen(kRaiseFirstStar) || isMissionOpen(kRaiseNextStar));
}

bool& isTold() {
    static bool& told = ofSession(false);
    return told;
}

}  // namespace

bool StarNews::init() {
    if (!Node::init()) return false;
    schedule({this, &StarNews::look}, {.every = 1});
    return true;
}

void StarNews::look() {
    /// All else is told first.
    constexpr int kCalmSeconds = 8;
    const Ref<Hero> hero = findRising();
    // Once nobody can be raised the flag is cleared, so that the next time there is enough it is
    // told again.
    if (hero == nullptr) isTold() = false;
    m_iCalm = isNewsRoomFree() && !isAnnounced() ? m_iCalm + 1 : 0;
    // The eighth quiet look in a row is the first that may tell. While the banner leads to a star
    // the flag stays unset, so the news can still come afterwards.
    if (hero == nullptr || isTold() || isLedThere() || m_iCalm < kCalmSeconds) return;
    isTold() = true;
    showNews({.text = formatStr(TranslateUI(Text::EnoughForStar), getHeroName(hero->getNewId())),
              .sign = "emblem/star.png",
              .open = openStars,
              .waits = [] { return findRising() != nullptr; }});
}
