/*
 * Shows the people of the main city below a band with population and food upkeep. init places the
 * band first, because its height decides how much is left for the two tabs. One tab parades the
 * heroes and soldiers that are still free, with a button to build a troop from them. The other
 * lists the formed troops out of m_vecTroops, which addTroops fills and fillTroop reads by row
 * index.
 */
#include "empire/OvMilitaryLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Format.h"
#include "empire/Parade.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/ResourceMgr.h"
#include "model/role/Role.h"
#include "model/troops/SoldierKinds.h"
#include "model/troops/TroopHelper.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/SortOrders.h"
#include "uikit/lists/RowList.h"
#include "uikit/lists/TabPages.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/TroopRow.h"
#include "uikit/people/TroopScene.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// In the pixels of pictures.
constexpr float kNumbersHeight = 96;
constexpr float kBetweenParades = 8;
// Height kept free at the foot of the page for the build button; the parades share the rest.
constexpr float kBuildButton = 92;

// Told by the building that the kind of soldier needs. A kind without a row in the table counts as
// an ordinary soldier and is shown.
bool isWallDefence(const Team& team) {
    const Soldier* soldier = rowsOf<Soldier>().find(team.getSoldierType());
    return soldier != nullptr && soldier->getPreBuildingID() == iTYPE_MILITARY_WALL;
}

using People = std::vector<ParadeOptions::Person>;

// Works on its own copy of the hero list, so dropping the grouped ones and sorting leave the
// model's list as it was.
People findFreeHeroes() {
    std::vector<Ref<Hero>> heroes = DataModel::sharedInstance()->getHeroArray();
    std::erase_if(heroes, [](const Ref<Hero>& hero) { return hero->getIsGroup(); });
    std::ranges::sort(heroes, heroLess);
    People people;
    for (const Ref<Hero>& hero : heroes) {
        const TroopScene::Leader leader = TroopScene::describe(hero);
        const Ref<Sprite> figure = Sprite::create(leader.picture);
        // A hero whose picture can't be had is left out, so each person in the parade has a
        // figure.
        if (figure == nullptr) continue;
        people.push_back({figure, leader.name, leader.level});
    }
    return people;
}

/// One stands for all of his kind, as large as he fits into their place.
People findFreeSoldiers(Size place) {
    People people;
    const Troop* garrison = TroopHelper::getTroopUngrouped(getMyCity());
    if (garrison == nullptr) {
        LOG_ERROR("Can't find Ungrouped Troop!");
        return people;
    }
    // Each team gives one group: the number at the foot and a single figure above it. The number
    // is made first, since its height is taken off the room for the figure.
    for (const Ref<Team>& team : garrison->getTeamArray()) {
        if (isWallDefence(*team)) continue;
        const Ref<Node> group = Node::create();
        group->setContentSize(place);
        const Ref<NamePlate> count =
            NamePlate::create(std::to_string(team->getQuantity()), {.size = 28, .maxWidth = place.width});
        group->add(count, {.at = {place.width / 2, 0}, .anchor = {0.5f, 0}});
        // They stand above their number.
        const Size room{place.width, place.height - count->getHeight()};
        group->add(TroopScene::createSoldiers(team->getSoldierType(), 1, room),
                   {.at = {place.width / 2, count->getHeight()}, .anchor = {0.5f, 0}});
        people.push_back({group, getSoldierNameByType(team->getSoldierType())});
    }
    return people;
}

}  // namespace

bool OvMilitaryLayer::init(Size size) {
    // The pages and numbers below are about this city, and addTroops uses it without asking again.
    if (getMyCity() == nullptr) return false;
    setContentSize(size);
    Node* views = add(Node::create());
    // addNumbers builds the band at the top and returns the height below it, which the tabs then
    // fill.
    views->setContentSize({getWidth(), addNumbers()});
    TabPages::addTo(views,
                    {{TranslateUI(Text::FreeUnits), {this, &OvMilitaryLayer::addFreeForces}},
                     {TranslateUI(Text::TroopsOfRealm), {this, &OvMilitaryLayer::addTroops}}},
                    TabPages::Rank::Second);
    return true;
}

float OvMilitaryLayer::addNumbers() {
    Node* band = add(Node::create());
    band->setContentSize({getWidth(), BMLayout::toUnits(kNumbersHeight)});
    band->setPosition({0, getHeight() - band->getHeight()});
    const auto addNumber = [band](float x, IconType icon, Text caption, const std::string& value) {
        uiAddLbl(band, TranslateUI(caption), x, 0.76f, kOnPanel.caption);
        Label* number = uiAddSpIconText(band, icon, value, x, 0.3f);
        number->setColor(kOnPanel.value);
        number->setFont("Title", 36);
        // The number may reach 0.46 of the band beyond its caption's left edge: the first one ends
        // at 0.5, before the second column begins at 0.53, and that one ends at 0.99. The room is
        // counted from where the number itself stands, after its icon.
        number->setMaxWidth((x + 0.46f) * band->getWidth() - number->getBoundingBox().x);
    };
    addNumber(0.04f, IconType::Population, Text::RealmPopulation,
              formatStr("%d / %d", CityHelper::getPopuUsed(), CityHelper::getPopuTotal()));
    addNumber(
        0.53f, IconType::Grain, Text::TroopFood,
        formatStr(TranslateUI(Text::UpkeepPerHour), ResourceMgr::sharedInstance()->getTroopConsumeTotalPerHour()));
    return getHeight() - band->getHeight();
}

void OvMilitaryLayer::addFreeForces(Node* page) {
    const float foot = BMLayout::toUnits(kBuildButton);
    const float gap = BMLayout::toUnits(kBetweenParades);
    // Two parades of equal height share what the button leaves, each with a gap above it. With a
    // page of 1000, a foot of 92 and a gap of 8, each is 446 high: soldiers from 92 to 538, heroes
    // from 546 to 992.
    const Size size{0.955f * page->getWidth(), (page->getHeight() - foot) / 2 - gap};
    constexpr size_t kHeroes = 3;
    constexpr size_t kKinds = 4;
    const Point middle{page->getWidth() / 2, foot};
    page->add(createParade({.title = TranslateUI(Text::FreeHeroes),
                            .ground = "raise/wall.png",
                            .people = findFreeHeroes(),
                            .inSight = kHeroes,
                            .size = size}),
              {.at = middle + Point{0, size.height + gap}, .anchor = {0.5f, 0}});
    // Each soldier's place is a quarter of the parade's width, to match the four in sight.
    page->add(createParade({.title = TranslateUI(Text::FreeSoldiers),
                            .ground = "realm/meadow.png",
                            .people = findFreeSoldiers({size.width / kKinds, 0.76f * size.height}),
                            .inSight = kKinds,
                            .size = size}),
              {.at = middle, .anchor = {0.5f, 0}});
    // Building a troop can use up free heroes and soldiers, so the whole page is emptied and
    // filled again, button included. Without removeAll the new parades would lie over the old
    // ones.
    const auto showAnew = [this, page] {
        page->removeAll();
        addFreeForces(page);
    };
    const auto build = [this, showAnew] {
        openScreen("TroopGroupLayer", {.covers = true, .closed = {this, showAnew}});
    };
    leadOn(uiAddButton(page, TranslateUI(Text::BuildTroopTitle), 0.5f, 0.5f * foot / page->getHeight(), {this, build},
                       ButtonSize::LLL, ButtonRank::Main));
}

void OvMilitaryLayer::addTroops(Node* page) {
    // A copy is kept in the member because the rows are filled by index through a callback. It
    // must hold just the formed troops before reload is told its size.
    m_vecTroops = getMyCity()->getTroopArray();
    std::erase_if(m_vecTroops, [](const Ref<Troop>& troop) { return troop->getType() != TroopType::Formed; });
    auto* list = RowList::addTo(
        page, {.hasBar = false,
               .fill = {this, &OvMilitaryLayer::fillTroop},
               .picture = kTroopRow,
               .nothing = {TranslateUI(Text::NoTroopsYet), TranslateUI(Text::HowToBuildTroop), "emblem/swords.png",
                           formatStr("volunteers_%d", static_cast<int>(getMyHouse()))}});
    if (list == nullptr) return;
    // The heading needs the limit for the player's level. If the table has no row for it, the list
    // goes without a heading.
    if (const BaseRoleCfg* grants = rowsOf<BaseRoleCfg>().find(getMyRole()->getLevel())) {
        list->describe(formatStr(TranslateUI(Text::TroopsOutOf), m_vecTroops.size(), grants->getMapTroopMax()),
                       TranslateUI(Text::HowManyTroops));
    }
    list->reload(static_cast<int>(m_vecTroops.size()));
}

void OvMilitaryLayer::fillTroop(TableCell* row, int index) {
    // The index must lie within m_vecTroops; it does as long as the list was last reloaded with
    // that vector's size.
    uiAddOwnTroop(row, *m_vecTroops[static_cast<size_t>(index)]);
}
