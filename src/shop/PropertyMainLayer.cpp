#include "shop/PropertyMainLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/PropUse.h"
#include "model/heroes/HeroRules.h"
#include "model/role/Role.h"
#include "model/shop/Backpack.h"
#include "model/shop/BoughtAtOnce.h"
#include "net/Notices.h"
#include "shop/PropertyUseLayer.h"
#include "uikit/BMLayout.h"
#include "uikit/KeepLoaded.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PropRow.h"
#include "uikit/panels/RewardIcon.h"
#include "uikit/panels/RowList.h"

namespace {

/// From this level on lords see what they can buy at once.
constexpr int kBuyersLevel = 20;
/// In the pixels of pictures.
constexpr float kBoardEdge = 13;

/// Packs come first, in whose names the player finds more props.
bool comesFirst(int propId) {
    return 15014 <= propId && propId <= 15016;
}

std::vector<Ref<BaseProperty>> listProps() {
    Backpack& backpack = *Backpack::sharedInstance();
    const bool isBuyer = getMyRole()->getLevel() >= kBuyersLevel;
    if (isBuyer) {
        for (const int id : kBoughtAtOnce) backpack.saveProperty(id, 0);
    }
    std::vector<Ref<BaseProperty>> props;
    for (const Ref<Property>& owned : backpack.getMyAllProperty()) {
        if (owned->getCount() <= 0 && !isBuyer) continue;
        if (BaseProperty* prop = rowsOf<BaseProperty>().find(owned->getId())) {
            props.emplace_back(prop);
        } else {
            LOG_ERROR("The prop %d has no row", owned->getId());
        }
    }
    std::ranges::sort(
        props, {}, [](const Ref<BaseProperty>& prop) { return std::pair(!comesFirst(prop->getId()), prop->getId()); });
    return props;
}

/// What can't be used here says where.
void addWayToUse(Node* row, int propId) {
    const bool isForMarch = 15017 <= propId && propId <= 15022;
    const bool isForQueue = (15026 <= propId && propId <= 15028) || (15044 <= propId && propId <= 15046);
    if (!isForMarch && !isForQueue) return;
    const Text text = isForMarch ? Text::UsedWhenSettingOut : Text::UsedInQueues;
    row->add(
        Label::create(TranslateUI(text), {.size = 23, .color = kOnBoard.caption, .box = {0.2f * row->getWidth(), 0}}),
        {.at = row->at(kPropButtonX, 0.5f)});
}

/// What he has stands out from what he could buy.
void showAsLacking(const Node* row) {
    for (const Ref<Node>& part : row->getChildren()) {
        if (dynamic_cast<RewardIcon*>(part.get()) == nullptr) continue;
        for (const Ref<Node>& picture : part->getChildren()) {
            if (auto* sprite = dynamic_cast<Sprite*>(picture.get())) sprite->setGrey(true);
        }
    }
}

int countOwned(const BaseProperty& prop) {
    return Backpack::sharedInstance()->getPropertyCount(prop.getId());
}

}  // namespace

bool PropertyMainLayer::init() {
    if (!Layer::init() || getMyRole() == nullptr) return false;
    setTag(iTAG_BACKPACK);
    const Page page =
        uiAddPage(this, {.cover = Cover::Trade, .title = TranslateUI(Text::Bag), .help = Text::HelpOnBag});
    // The first row leaves the board's upper edge in sight.
    Node* room = page.board->add(Node::create());
    room->setContentSize({page.board->getWidth(), page.board->getHeight() - BMLayout::toUnits(kBoardEdge)});
    m_pRows = RowList::addTo(
        room, {.hasBar = false,
               .fill = {this, &PropertyMainLayer::fillRow},
               .picture = "di003.png",
               .nothing = {TranslateUI(Text::BagIsEmpty), TranslateUI(Text::WhatFillsBag), "P_15014.png", "store"}});
    keepLoaded(this, &PropertyMainLayer::refershUI);
    observe(this, "event_refresh_property", &PropertyMainLayer::refershUI);
    return true;
}

void PropertyMainLayer::refershUI() {
    m_vecProps = listProps();
    m_pRows->reload(static_cast<int>(m_vecProps.size()));
}

void PropertyMainLayer::fillRow(TableCell* row, int index) {
    const Ref<BaseProperty>& prop = m_vecProps[static_cast<size_t>(index)];
    const int owned = countOwned(*prop);
    uiAddProp(row, *prop, owned);
    if (owned < 1) showAsLacking(row);
    if (!prop->getApplyUse()) return addWayToUse(row, prop->getId());
    const bool isHero = prop->getType() == kHeroProp;
    const Text caption = owned < 1 ? Text::BuyItem : isHero ? Text::Combine : Text::Use;
    MenuItem* button = uiAddPropButton(row, *prop, owned, caption, {this, [this, prop] { callUseProperty(prop); }});
    const bool isUsable = owned < 1 ? isBoughtAtOnce(prop->getId()) : !isHero || owned >= prop->getCombine();
    if (!isUsable) ashing(button);
    if (prop->getType() == kSoldierProp) nameThing(*button, Thing::HireSoldiers);
}

void PropertyMainLayer::callUseProperty(const Ref<BaseProperty>& prop) {
    const auto heroes = static_cast<int>(DataModel::sharedInstance()->getHeroArray().size());
    if (prop->getType() == kHeroProp && heroes >= getMostHeroes())
        return showToast(TranslateUI(Text::CantLeadMoreHeroes));
    const Ref<PropertyUseLayer> use = PropertyUseLayer::create(prop);
    if (use == nullptr) return showToast(TranslateUI(Text::ItemNotUsableHere));
    openScreen(use, {.in = this, .closed = {this, &PropertyMainLayer::refershUI}});
}
