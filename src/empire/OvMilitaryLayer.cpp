#include "empire/OvMilitaryLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Format.h"
#include "empire/CardStrip.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/ResourceMgr.h"
#include "model/role/Role.h"
#include "model/troops/SoldierKinds.h"
#include "model/troops/TroopHelper.h"
#include "uikit/Screens.h"
#include "uikit/SortOrders.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/ItemCards.h"
#include "uikit/panels/RowList.h"
#include "uikit/panels/TabPages.h"
#include "uikit/panels/TroopRow.h"
#include "uikit/panels/Vista.h"

namespace {

/// Of a vista's plate.
constexpr float kArmyLeft = 0.08f;
/// Of the page of free heroes and soldiers.
constexpr float kHeroesHeight = 0.35f;
constexpr float kSoldiersHeight = 0.312f;

bool isWallDefence(const Team& team) {
    const Soldier* soldier = rowsOf<Soldier>().find(team.getSoldierType());
    return soldier != nullptr && soldier->getPreBuildingID() == iTYPE_MILITARY_WALL;
}

std::vector<NamedCard> makeFreeHeroes() {
    std::vector<Ref<Hero>> heroes = DataModel::sharedInstance()->getHeroArray();
    std::erase_if(heroes, [](const Ref<Hero>& hero) { return hero->getIsGroup(); });
    std::ranges::sort(heroes, heroLess);
    std::vector<NamedCard> cards;
    for (const Ref<Hero>& hero : heroes) {
        const BaseHero* kind = findHeroKind(hero->getNewId());
        cards.push_back({createHeroItem(*hero), kind != nullptr ? kind->getName() : ""});
    }
    return cards;
}

std::vector<NamedCard> makeFreeSoldiers() {
    std::vector<NamedCard> cards;
    const Troop* garrison = TroopHelper::getTroopUngrouped(getMyCity());
    if (garrison == nullptr) {
        LOG_ERROR("Can't find Ungrouped Troop!");
        return cards;
    }
    for (const Ref<Team>& team : garrison->getTeamArray()) {
        if (!isWallDefence(*team))
            cards.push_back({createTeamCard(*team), getSoldierNameByType(team->getSoldierType())});
    }
    return cards;
}

}  // namespace

bool OvMilitaryLayer::init(Size size) {
    if (getMyCity() == nullptr) return false;
    setContentSize(size);
    Node* views = add(Node::create());
    views->setContentSize({getWidth(), addNumbers()});
    TabPages::addTo(views,
                    {{TranslateUI(Text::FreeUnits), {this, &OvMilitaryLayer::addFreeForces}},
                     {TranslateUI(Text::TroopsOfRealm), {this, &OvMilitaryLayer::addTroops}}},
                    TabPages::Rank::Second);
    return true;
}

float OvMilitaryLayer::addNumbers() {
    Vista* camp = Vista::addTo(this, "vista/flat_camp.png", 1);
    camp->setAnchor({0.5f, 1});
    Node* plate = camp->getPlate();
    const auto addNumber = [plate](float height, IconType icon, Text caption, const std::string& value) {
        uiAddLbl(plate, TranslateUI(caption), kArmyLeft, height, kOnBoard.caption);
        Label* number = uiAddSpIconText(plate, icon, value, kArmyLeft, height - 0.22f);
        number->setColor(kOnBoard.value);
        number->setFont("Title", 32);
        number->setMaxWidth((1 - kArmyLeft) * plate->getWidth() - number->getBoundingBox().x);
    };
    addNumber(0.86f, IconType::Population, Text::RealmPopulation,
              formatStr("%d / %d", CityHelper::getPopuUsed(), CityHelper::getPopuTotal()));
    addNumber(
        0.39f, IconType::Grain, Text::TroopFood,
        formatStr(TranslateUI(Text::UpkeepPerHour), ResourceMgr::sharedInstance()->getTroopConsumeTotalPerHour()));
    return getHeight() - 1.04f * camp->getHeight();
}

void OvMilitaryLayer::addFreeForces(Node* page) {
    const auto addStrip = [page](float top, float height, Text caption, const std::vector<NamedCard>& cards) {
        uiAddLbl(page, TranslateUI(caption), 0.04f, top, kOnBoard.caption);
        page->add(createCardStrip(cards, height * page->getHeight()),
                  {.at = page->at(0.5f, top - 0.04f), .anchor = {0.5f, 1}});
    };
    addStrip(0.955f, kHeroesHeight, Text::FreeHeroes, makeFreeHeroes());
    addStrip(0.53f, kSoldiersHeight, Text::FreeSoldiers, makeFreeSoldiers());
    const auto showAnew = [this, page] {
        page->removeAll();
        addFreeForces(page);
    };
    const auto build = [this, showAnew] {
        openScreen("TroopGroupLayer", {.covers = true, .closed = {this, showAnew}});
    };
    uiAddButton(page, TranslateUI(Text::BuildTroopTitle), 0.5f, 0.09f, {this, build}, ButtonSize::LL, ButtonRank::Main);
}

void OvMilitaryLayer::addTroops(Node* page) {
    m_vecTroops = getMyCity()->getTroopArray();
    std::erase_if(m_vecTroops, [](const Ref<Troop>& troop) { return troop->getType() != TroopType::Formed; });
    auto* list = RowList::addTo(
        page, {.hasBar = false,
               .fill = {this, &OvMilitaryLayer::fillTroop},
               .picture = kTroopRow,
               .nothing = {TranslateUI(Text::NoTroopsYet), TranslateUI(Text::HowToBuildTroop), "emblem/swords.png"}});
    if (list == nullptr) return;
    if (const BaseRoleCfg* grants = rowsOf<BaseRoleCfg>().find(getMyRole()->getLevel())) {
        list->describe(formatStr(TranslateUI(Text::TroopsOutOf), m_vecTroops.size(), grants->getMapTroopMax()),
                       TranslateUI(Text::HowManyTroops));
    }
    list->reload(static_cast<int>(m_vecTroops.size()));
}

void OvMilitaryLayer::fillTroop(TableCell* row, int index) {
    const Troop& troop = *m_vecTroops[static_cast<size_t>(index)];
    uiAddTroop(row, troop.getName(), &troop);
    uiAddWhereabouts(row, troop);
}
